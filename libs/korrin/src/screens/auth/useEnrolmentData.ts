import { showFailure } from '@korrin/domain/dialogs';
import { INVALID_RESPONSE } from '@korrin/domain/failures';
import { type Actions, useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getTwoFactorAuthInfo } from '@korrin/store/selectors/admins';
import { useEffect } from 'react';

/** Loads the account's authenticator key. Throws if there is none, since the set-up can't go on without it. */
export const readKey = async ({ getTwoFactorInfo }: Pick<Actions, 'getTwoFactorInfo'>): Promise<void> => {
  const { response } = await getTwoFactorInfo();
  if (!response.secret) throw new Error(INVALID_RESPONSE);
};

/** Loads the key when a screen opens, and returns whether there is one. The key is kept in memory only. */
export const useEnrolmentData = (setIsBusy: (isBusy: boolean) => void): boolean => {
  const actions = useActions();
  useEffect(() => {
    let hasLeft = false;
    const load = async () => {
      setIsBusy(true);
      try {
        await readKey(actions);
      } catch (failure) {
        if (!hasLeft) void showFailure(failure);
      }
      setIsBusy(false);
    };
    void load();
    return () => {
      hasLeft = true;
    };
  }, []);
  return useAppSelector(getTwoFactorAuthInfo).twoFactorSecret !== '';
};
