import { useActions } from '@korrin/store/actions/index';
import { useEffect } from 'react';
import { showFailure } from './showFailure';

/** Reads the account's authenticator key when a screen opens. It is held in memory only. */
export const useEnrolmentData = (setIsBusy: (isBusy: boolean) => void): void => {
  const { getTwoFactorInfo } = useActions();
  useEffect(() => {
    let hasLeft = false;
    const load = async () => {
      setIsBusy(true);
      try {
        await getTwoFactorInfo();
      } catch (failure) {
        if (!hasLeft) showFailure(failure);
      }
      setIsBusy(false);
    };
    void load();
    return () => {
      hasLeft = true;
    };
  }, []);
};
