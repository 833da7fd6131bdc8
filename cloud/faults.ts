export interface Fault {
  kind:
    | 'slow'
    | 'refuse'
    | 'tooMany'
    | 'updateRequired'
    | 'lostSession'
    | 'idleTimeout'
    | 'brokenJson'
    | 'cut'
    /** Another server's page in place of the response, as behind a hotel's Wi-Fi. */
    | 'page'
    /** The call is carried out, but its response never arrives. */
    | 'lostAnswer'
    /** The call is carried out, but its response arrives empty, as behind a web filter. */
    | 'emptied'
    | 'error200'
    | 'unsuccessful';
  /** A path without its "/main" or "/shard/1"; "*" stands for anything. */
  path?: string;
  method?: string;
  /** How many calls the fault affects. All if absent. */
  count?: number;
  /** Milliseconds, for "slow". */
  delay?: number;
  /** For "refuse"; 500 when absent. */
  status?: number;
  errors?: string[];
  /** Seconds, for "tooMany". */
  retryAfter?: number;
}

/** Live updates poll all the time, so a fault affects them only if its path contains "cometd". */
const matches = (pattern: string, path: string) =>
  (!path.startsWith('/cometd') || pattern.includes('cometd')) &&
  new RegExp(`^${pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replace(/\*/g, '.*')}$`).test(path);

export const createFaults = () => {
  let faults: Fault[] = [];
  return {
    /** Returns a function that removes the fault. */
    add(fault: Fault) {
      const own = { ...fault };
      faults.push(own);
      return () => {
        faults = faults.filter((other) => other !== own);
      };
    },
    clear() {
      faults = [];
    },
    list: (): readonly Fault[] => faults,
    /** Returns the fault for this call, if any, and counts the call. */
    take(method: string, path: string): Fault | undefined {
      const fault = faults.find(
        (one) => (!one.method || one.method === method) && matches(one.path ?? '*', path),
      );
      if (fault?.count !== undefined) {
        fault.count -= 1;
        if (fault.count <= 0) faults = faults.filter((other) => other !== fault);
      }
      return fault;
    },
  };
};

export type Faults = ReturnType<typeof createFaults>;
