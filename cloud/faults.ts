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
    /** Another server's page in place of the answer, as behind a hotel's Wi-Fi. */
    | 'page'
    /** The call is carried out, but its answer never arrives. */
    | 'lostAnswer'
    /** The call is carried out, but a filter on the way takes everything out of its answer. */
    | 'emptied'
    | 'error200'
    | 'unsuccessful';
  /** A path without its "/main" or "/shard/1"; "*" stands for anything. */
  path?: string;
  method?: string;
  /** How many calls it meets; all of them when absent. */
  count?: number;
  /** Milliseconds, for "slow". */
  delay?: number;
  /** For "refuse"; 500 when absent. */
  status?: number;
  errors?: string[];
  /** Seconds, for "tooMany". */
  retryAfter?: number;
}

/** Live updates poll all the time, so only a fault that names them meets them. */
const matches = (pattern: string, path: string) =>
  (!path.startsWith('/cometd') || pattern.includes('cometd')) &&
  new RegExp(`^${pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replace(/\*/g, '.*')}$`).test(path);

export const createFaults = () => {
  let faults: Fault[] = [];
  return {
    /** Answers a function that takes the fault away again. */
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
    /** The fault that this call meets, counted down. */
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
