import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { SESSION_EXPIRED } from '@korrin/domain/failures';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import type { QueryFunctionContext, QueryKey } from '@tanstack/react-query';
import { workFor } from './belonging';

/** What isn't answered by then holds up the next ones no longer. */
const LONGEST_TURN = 10 * MS_IN_A_SECOND;

type Start = () => void;
/** The second function hears how to begin at once. */
type Reader = <Result>(read: () => Promise<Result>, hurry?: (start: Start) => void) => Promise<Result>;

/**
 * Makes a queue for whoever reads something of each site of a company. Browsers open some six connections to a host. Live
 * updates hold one or two, and other screens want theirs: so no screen should take more than four.
 */
export const fewAtATime = (atOnce = 4): Reader => {
  const waiting = new Set<Start>();
  let running = 0;
  const goOn = () => {
    for (const start of waiting) if (running < atOnce) start();
  };
  return (read, hurry) => {
    const { isWanted } = workFor('organization');
    const readIfWanted = async () => {
      // Another company may be on another server, and nobody waits for this one any more.
      if (!isWanted()) throw new Error(SESSION_EXPIRED);
      return read();
    };
    return new Promise((resolve, reject) => {
      const start = () => {
        if (!waiting.delete(start)) return;
        running += 1;
        const reading = readIfWanted();
        reading.then(resolve, reject);
        const end = () => {};
        void withTimeLimit(reading.then(end, end), LONGEST_TURN, end).then(() => {
          running -= 1;
          goOn();
        });
      };
      waiting.add(start);
      hurry?.(start);
      goOn();
    });
  };
};

interface Query<Variables, Data> {
  queryKey: (variables: Variables) => QueryKey;
  queryFn: (variables: Variables) => (context: QueryFunctionContext) => Promise<Data>;
}

/** Describes one of many for `useQueries`. Another screen that wants the same doesn't wait until its turn has come. */
export const queryInTurn = <Variables, Data>(
  inTurn: Reader,
  query: Query<Variables, Data>,
  variables: Variables,
) => ({
  queryKey: query.queryKey(variables),
  queryFn: (context: QueryFunctionContext) => {
    const cache = context.client.getQueryCache();
    const own = cache.find({ queryKey: context.queryKey, exact: true });
    let stopWatching = () => {};
    const hurry = (start: Start) => {
      const startIfShared = () => own && own.getObserversCount() > 1 && start();
      stopWatching = cache.subscribe(({ type, query: { queryHash } }) => {
        if (type === 'observerAdded' && queryHash === own?.queryHash) startIfShared();
      });
      startIfShared();
    };
    return inTurn(() => query.queryFn(variables)(context), hurry).finally(() => stopWatching());
  },
});
