import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { SESSION_EXPIRED } from '@korrin/domain/failures';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { hashKey, type QueryFunctionContext, type QueryKey } from '@tanstack/react-query';
import { workFor } from './belonging';

/** A request that takes longer no longer holds up the next ones. */
const LONGEST_TURN = 10 * MS_IN_A_SECOND;

interface Turn {
  start: () => void;
  goesFirst: () => boolean;
}

type Reader = <Result>(read: () => Promise<Result>, goesFirst?: () => boolean) => Promise<Result>;

/**
 * Creates a queue for a screen that requests something for each site of a company. Browsers open only about six connections to a
 * host. Live updates use one or two of them, and other screens need some too, so the queue sends four requests at once.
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
      // The user has signed out, or has moved on to another company, which may be on another server.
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

/** Returns the options of one query for `useQueries`. If another screen waits for the same query, it's sent before the others. */
export const queryInTurn = <Variables, Data>(
  readFew: Reader,
  query: Query<Variables, Data>,
  variables: Variables,
) => ({
  queryKey: query.queryKey(variables),
  queryFn: (context: QueryFunctionContext) => {
    // Because `signal` is read here, the cache cancels the query when no screen waits for it any more.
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
