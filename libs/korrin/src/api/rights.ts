import { OPENING_LIMIT } from '@korrin/domain/constants';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { type Place, workFor } from './belonging';

let readRights = async (): Promise<unknown> => undefined;

/** Sets the function that reads the user's rights from the cloud. The app calls this, since the rights are in its store. */
export const followRights = (read: () => Promise<unknown>): void => {
  readRights = read;
};

/**
 * Whether the user has read-only access, which would explain why the cloud refused a change without an error text. The rights may
 * have been reduced since they were last read, so they are read again.
 */
export const mayOnlyLook = async (place: Place): Promise<boolean> => {
  if (place.isReadOnly) return true;
  await withTimeLimit(readRights(), OPENING_LIMIT, () => undefined).catch(() => undefined);
  const now = workFor('session').place;
  return now.organization === place.organization && now.isReadOnly === true;
};
