import { OPENING_LIMIT } from '@korrin/domain/constants';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { type Place, workFor } from './belonging';

let readRights = async (): Promise<unknown> => undefined;

/** Called by the app, whose store keeps the rights that the cloud names. */
export const followRights = (read: () => Promise<unknown>): void => {
  readRights = read;
};

/**
 * Whether that is why the cloud refuses a change without a word. Somebody's rights may have been reduced since they were
 * read, so they are read again.
 */
export const mayOnlyLook = async (place: Place): Promise<boolean> => {
  if (place.isReadOnly) return true;
  await withTimeLimit(readRights(), OPENING_LIMIT, () => undefined).catch(() => undefined);
  const now = workFor('session').place;
  return now.organization === place.organization && now.isReadOnly === true;
};
