import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { SESSION_EXPIRED } from '@korrin/domain/failures';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { hashKey, type QueryFunctionContext, type QueryKey } from '@tanstack/react-query';
import { workFor } from './belonging';

/** What isn't answered by then holds up the next ones no longer. */
const LONGEST_TURN = 10 * MS_IN_A_SECOND;

interface Turn {
  start: () => void;
  goesFirst: () => boolean;
}

type Reader = <Result>(read: () => Promise<Result>, goesFirst?: () => boolean) => Promise<Result>;

/**
 * Makes a queue for whoever reads something of each site of a company. Browsers open some six connections to a host. Live
 * updates hold one or two, and other screens want theirs: so no screen should take more than four.
 */
export const fewAtATime = (atOnce = 4): Reader => {
  const waiting: Turn[] = [];
  let running = 0;
  const goOn = () => {
    while (running < atOnce && waiting.length > 0) {
      const first = waiting.findIndex(({ goesFirst }) => goesFirst());
      const [next] = waiting.splice(Math.max(first, 0), 1);
      running += 1;
      next.start();
    }
  };
  return (read, goesFirst = () => false) => {
    const { isWanted } = workFor('organization');
    const readIfWanted = async () => {
      // Another company may be on another server, and nobody waits for this one any more.
      if (!isWanted()) throw new Error(SESSION_EXPIRED);
      return read();
    };
    return new Promise((resolve, reject) => {
      const start = () => {
        const reading = readIfWanted();
        reading.then(resolve, reject);
        const end = () => {};
        void withTimeLimit(reading.then(end, end), LONGEST_TURN, end).then(() => {
          running -= 1;
          goOn();
        });
      };
      waiting.push({ start, goesFirst });
      goOn();
    });
  };
};

interface Query<Variables, Data> {
  queryKey: (variables: Variables) => QueryKey;
  queryFn: (variables: Variables) => (context: QueryFunctionContext) => Promise<Data>;
}

/** Describes one of many for `useQueries`. What another screen waits for as well has its turn next. */
export const queryInTurn = <Variables, Data>(
  readFew: Reader,
  query: Query<Variables, Data>,
  variables: Variables,
) => ({
  queryKey: query.queryKey(variables),
  queryFn: (context: QueryFunctionContext) => {
    // Whoever asks for the signal has the cache drop a reading that no screen waits for any more.
    const { client, queryKey, signal } = context;
    const own = client.getQueryCache().get(hashKey(queryKey));
    return readFew(
      async () => {
        if (signal.aborted) throw new Error(SESSION_EXPIRED);
        return query.queryFn(variables)(context);
      },
      () => own !== undefined && own.getObserversCount() > 1,
    );
  },
});
