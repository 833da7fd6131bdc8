import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { SESSION_EXPIRED } from '@korrin/domain/failures';
import { isSameContent } from '@korrin/domain/sameContent';
import { I18n } from '@korrin/i18n/translator';
import { afterOtherTabs } from '@korrin/platform/page';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { onlineManager, type QueryFunctionContext, type QueryKey } from '@tanstack/react-query';
import { workFor } from './belonging';
import { createMutation, type MutationHook } from './mutations';
import { queryClient } from './queries';

interface Query<Variables, Data> {
  queryKey: (variables: Variables) => QueryKey;
  queryFn: (variables: Variables) => (context: QueryFunctionContext) => Promise<Data>;
}

/** By default, the longest time that a change can hold up the next one. `readNow` always gives up after this time. */
const LONGEST_TURN = 30 * MS_IN_A_SECOND;

/**
 * Returns the cloud's current data, never the cached data. Use this before a decision, or before a write that replaces more than
 * the user has changed.
 */
export const readNow = async <Variables, Data>(query: Query<Variables, Data>, variables: Variables) => {
  // Without a connection, the cache would wait for one, and the write would follow when the user no longer expects it.
  if (!onlineManager.isOnline()) throw new Error(I18n.t('NETWORK_ERROR'));
  const queryKey = query.queryKey(variables);
  // The response to a query in flight may be older than the last change. Callers that wait for it get the new response instead.
  void queryClient.cancelQueries({ queryKey, exact: true }, { silent: true, revert: false });
  const { hasSessionEnded } = workFor('session');
  const answer = queryClient
    // With a `staleTime` of 0, the cached data would count as fresh after the user's clock was set back.
    .fetchQuery({ queryKey, queryFn: query.queryFn(variables), staleTime: -Infinity })
    .catch((reason: unknown) => {
      // The end of a session cancels its queries. Callers must not show that as a failure.
      throw hasSessionEnded() ? new Error(SESSION_EXPIRED) : reason;
    });
  return withTimeLimit(answer, LONGEST_TURN, () => {
    throw new Error(I18n.t('NETWORK_ERROR'));
  });
};

interface Resource {
  queryKeyRoot: QueryKey;
}

/** The last change of each resource, by network or device. */
const lastChanges = new Map<string, Promise<unknown>>();

/**
 * For resources that the cloud only accepts as a whole. Waits for the earlier changes to the same resource of the same network or
 * device, and then runs `change`, which reads and writes the resource. `createChange` calls this itself.
 */
export const inTurn = <Result>(
  { queryKeyRoot }: Resource,
  networkOrSerial: string | null | undefined,
  change: () => Promise<Result>,
  longestTurn = LONGEST_TURN,
): Promise<Result> => {
  const id = `${queryKeyRoot} ${networkOrSerial}`;
  const { hasSessionEnded } = workFor('session');
  const before = lastChanges.get(id) ?? Promise.resolve();
  const changed = before.then(() =>
    afterOtherTabs(id, longestTurn, async () => {
      // Another user may have signed in meanwhile.
      if (hasSessionEnded()) throw new Error(SESSION_EXPIRED);
      return change();
    }),
  );
  // A call that never ends must not hold up the later ones for ever.
  const ended = before.then(() =>
    withTimeLimit<unknown, void>(
      changed.catch(() => {}),
      longestTurn,
      () => {},
    ),
  );
  lastChanges.set(id, ended);
  return changed;
};

interface Whereabouts {
  networkId?: string | null;
  serial?: string | null;
  serialNumber?: string | null;
}

/**
 * Wraps a write for `createChange`: what was written is shown at once. Otherwise, if the query after the write failed, a
 * successful change would look undone.
 */
export const shownAtOnce =
  <Place, Held>(reads: Query<Place, Held>, write: (place: Place, next: Held) => Promise<Held>) =>
  async (place: Place, next: Held): Promise<Held> => {
    const answer = await write(place, next);
    queryClient.setQueryData(reads.queryKey(place), next);
    return answer;
  };

/**
 * Creates a hook that changes data which the cloud only accepts as a whole, such as a list of rules. Callers pass the change, not
 * the list: `useChangeRules().mutateAsync({ networkId, change: (rules) => ... })`. The hook reads the data, calls `change` and
 * writes the result, one change after the other. Nothing is written if reading fails, if `change` throws, or if the data stays
 * the same. The mutation returns the data that the cloud has in the end. `Next` is the result of `change`, for data of which the
 * cloud also accepts a part. `write` also gets the data from before the change, so that it can send only the differences.
 */
export const createChange = <Place extends Whereabouts, Held, Next = Held>(
  reads: Query<Place, Held> & Resource,
  write: (place: Place, next: Next, before: Held) => Promise<Held>,
  /** Other resources that the change makes stale. */
  others: () => readonly Resource[] = () => [],
  longestTurn = LONGEST_TURN,
): MutationHook<Place & { change: (held: Held) => Next }, Held> =>
  createMutation({
    baseMutationKey: ['change', ...reads.queryKeyRoot],
    refreshes: () => [reads, ...others()],
    mutationFn: ({ change, ...place }) => {
      // Without `change`, the variables are a `Place`, but TypeScript can't tell.
      const where = place as unknown as Place;
      const work = async () => {
        const held = await readNow(reads, where);
        const next = change(held);
        return isSameContent(next, held) ? held : write(where, next, held);
      };
      return inTurn(reads, where.serial ?? where.serialNumber ?? where.networkId, work, longestTurn);
    },
  });
