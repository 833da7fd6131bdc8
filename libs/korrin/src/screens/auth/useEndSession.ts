import { useActions } from '@korrin/store/actions/index';

/** Signs out, on this device at least: what is left of a session could be used again. */
export const useEndSession = () => {
  const { logoutUser, wipeRedux } = useActions();
  return async () => {
    try {
      await logoutUser();
    } catch {
      wipeRedux();
    }
  };
};
