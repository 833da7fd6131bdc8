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

/** How long one change may take before the next one has its turn, and no longer may its reading take. */
const LONGEST_TURN = 30 * MS_IN_A_SECOND;

/** What the cloud holds now: for a decision, or for a write that replaces more than the user has changed. */
export const readNow = async <Variables, Data>(query: Query<Variables, Data>, variables: Variables) => {
  // The cache would wait for a connection, and the write would follow when nobody expects it any more.
  if (!onlineManager.isOnline()) throw new Error(I18n.t('NETWORK_ERROR'));
  const queryKey = query.queryKey(variables);
  // An answer that is still on its way may be older than the last change. Whoever waits for it gets the new one.
  void queryClient.cancelQueries({ queryKey, exact: true }, { silent: true, revert: false });
  const { hasSessionEnded } = workFor('session');
  const answer = queryClient
    // With 0 the answer before would do once the device's clock was set back.
    .fetchQuery({ queryKey, queryFn: query.queryFn(variables), staleTime: -Infinity })
    .catch((reason: unknown) => {
      // The end of a session cancels its readings, which is no failure to tell.
      throw hasSessionEnded() ? new Error(SESSION_EXPIRED) : reason;
    });
  return withTimeLimit(answer, LONGEST_TURN, () => {
    throw new Error(I18n.t('NETWORK_ERROR'));
  });
};

interface Resource {
  queryKeyRoot: QueryKey;
}

/** The last change of each resource at each place. */
const lastChanges = new Map<string, Promise<unknown>>();

/**
 * Reads and writes what the cloud takes whole, once the changes before have ended that were made to the same resource of the
 * same network or device. `createChange` does it by itself; this is for a write of another kind.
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
      // Somebody else may have signed in meanwhile.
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
 * A write for `createChange` that shows what it has written whole: the reading that follows may fail, and a good change would
 * look undone.
 */
export const shownAtOnce =
  <Place, Held>(reads: Query<Place, Held>, write: (place: Place, next: Held) => Promise<Held>) =>
  async (place: Place, next: Held): Promise<Held> => {
    const answer = await write(place, next);
    queryClient.setQueryData(reads.queryKey(place), next);
    return answer;
  };

/**
 * For what the cloud takes whole, such as a list of rules. Whoever changes it hands in the change and never the list:
 * `useChangeRules().mutateAsync({ networkId, change: (rules) => ... })`. It is read, changed and written, one change after the
 * other. Nothing is written when it can't be read, when `change` throws, or when it stays as it is. Gives what is held then.
 * Where the cloud takes a part of it as well, `Next` is what a change gives. `write` also gets what was held before, for those
 * who send only what differs.
 */
export const createChange = <Place extends Whereabouts, Held, Next = Held>(
  reads: Query<Place, Held> & Resource,
  write: (place: Place, next: Next, before: Held) => Promise<Held>,
  /** What else becomes stale. */
  others: () => readonly Resource[] = () => [],
  longestTurn = LONGEST_TURN,
): MutationHook<Place & { change: (held: Held) => Next }, Held> =>
  createMutation({
    baseMutationKey: ['change', ...reads.queryKeyRoot],
    refreshes: () => [reads, ...others()],
    mutationFn: ({ change, ...place }) => {
      // What is left without the change is the place.
      const where = place as unknown as Place;
      const work = async () => {
        const held = await readNow(reads, where);
        const next = change(held);
        return isSameContent(next, held) ? held : write(where, next, held);
      };
      return inTurn(reads, where.serial ?? where.serialNumber ?? where.networkId, work, longestTurn);
    },
  });
