import type { Actions } from '@korrin/store/actions/index';

let ending: Promise<void> | undefined;

/**
 * Signs out. If that fails, deletes at least the session that the app has stored, which could be used again. A second call joins
 * the first sign-out. Otherwise it could sign out the next user.
 */
export const endSession = ({ logoutUser, wipeRedux }: Actions): Promise<void> => {
  ending ??= logoutUser()
    .catch(() => {
      wipeRedux();
    })
    .finally(() => {
      ending = undefined;
    });
  return ending;
};
