import type { Actions } from '@korrin/store/actions/index';

let ending: Promise<void> | undefined;

/**
 * Signs out, on this device at least: what is left of a session could be used again. A second press joins the first
 * sign-out, for one of its own could hit whoever signs in next.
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
