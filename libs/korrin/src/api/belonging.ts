/**
 * What a call, or a longer piece of work, belongs to. Whoever asked for it may have signed out or gone elsewhere by the
 * time that its turn or its answer comes. Calls ask by themselves, and for no more than the session unless they say so;
 * whoever goes on after an `await` asks again.
 */

/**
 * "period" stands for the network and the past period that the user has chosen for all screens. A network can be asked about
 * right before it becomes current: `{ network: id }` takes it for the current one.
 */
export type Owner =
  'session' | 'organization' | 'network' | 'period' | { network: string | null | undefined };

export interface Place {
  isSignedIn: boolean;
  /** The user may look at the organisation and change nothing. */
  isReadOnly?: boolean;
  organization?: string | null;
  /** The server that holds the organisation. */
  shardId?: number;
  network?: string | null;
  timespan?: number | null;
}

export interface Work {
  /** Where the user was when it began. */
  readonly place: Place;
  /** Nothing of it may be sent any more, and nobody may hear how it went. */
  hasSessionEnded: () => boolean;
  /** Whether the user is still signed in, and still there. */
  isWanted: () => boolean;
}

let readPlace = (): Place => ({ isSignedIn: false });

/** Called by the store, which knows where the user is. */
export const followPlace = (read: () => Place): void => {
  readPlace = read;
};

let endedSessions = 0;
let choices = 0;

export const noteSessionEnd = (): void => {
  endedSessions += 1;
};

const isStillAt = (owner: Owner, before: Place): boolean => {
  if (owner === 'session') return true;
  const now = readPlace();
  const isSameOrganization = now.organization === before.organization;
  if (owner === 'organization') return isSameOrganization;
  if (owner === 'period' && !(isSameOrganization && now.timespan === before.timespan)) return false;
  return now.network === before.network || (typeof owner === 'object' && now.network === owner.network);
};

/** Begins a piece of work. */
export const workFor = (owner: Owner): Work => {
  const endedBefore = endedSessions;
  const place = readPlace();
  const hasSessionEnded = () => endedSessions > endedBefore;
  return { place, hasSessionEnded, isWanted: () => !hasSessionEnded() && isStillAt(owner, place) };
};

/** Begins the change to an organisation. The next one puts an end to it, even when it leads to the same place. */
export const workForChoice = (): Work => {
  choices += 1;
  const own = choices;
  const { isWanted, ...work } = workFor('session');
  return { ...work, isWanted: () => own === choices && isWanted() };
};

/** What a call says of itself: an owner, or the longer piece of work that it is a part of. */
export type BelongsTo = Owner | Work;

export const workOf = (belongsTo: BelongsTo = 'session'): Work =>
  typeof belongsTo === 'object' && 'isWanted' in belongsTo ? belongsTo : workFor(belongsTo);
