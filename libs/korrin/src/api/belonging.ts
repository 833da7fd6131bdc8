/**
 * A request, or a longer piece of work, belongs to a session, an organisation or a site. By the time that it's sent or answered,
 * the user may have signed out or moved on. `request` checks only whether the session has ended. The store's requests also check
 * whether the user has left the organisation or site in `belongsTo`. Code that goes on after an `await` has to check again.
 */

/**
 * "period" is the site together with the past period that the user has chosen for all screens. `{ network: id }` is for work that
 * starts just before that site becomes the current one.
 */
export type Owner =
  'session' | 'organization' | 'network' | 'period' | { network: string | null | undefined };

export interface Place {
  isSignedIn: boolean;
  /** The user may see the organisation's settings, but not change them. */
  isReadOnly?: boolean;
  organization?: string | null;
  /** The server that holds the organisation. */
  shardId?: number;
  network?: string | null;
  timespan?: number | null;
}

export interface Work {
  /** Where the user was when the work began. */
  readonly place: Place;
  /** If true, nothing more of this work may be sent, and its result must not be shown. */
  hasSessionEnded: () => boolean;
  /** Whether the user is still signed in, and still in the organisation, site or period that the work belongs to. */
  isWanted: () => boolean;
}

let readPlace = (): Place => ({ isSignedIn: false });

/** Sets the function that returns where the user is. The store calls this. */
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

export const workFor = (owner: Owner): Work => {
  const endedBefore = endedSessions;
  const place = readPlace();
  const hasSessionEnded = () => endedSessions > endedBefore;
  return { place, hasSessionEnded, isWanted: () => !hasSessionEnded() && isStillAt(owner, place) };
};

/** The work of moving to another organisation. It's no longer wanted when the user moves again, even to the same organisation. */
export const workForChoice = (): Work => {
  choices += 1;
  const own = choices;
  const { isWanted, ...work } = workFor('session');
  return { ...work, isWanted: () => own === choices && isWanted() };
};

/** What a request belongs to: an owner, or the longer piece of work that the request is a part of. */
export type BelongsTo = Owner | Work;

export const workOf = (belongsTo: BelongsTo = 'session'): Work =>
  typeof belongsTo === 'object' && 'isWanted' in belongsTo ? belongsTo : workFor(belongsTo);
