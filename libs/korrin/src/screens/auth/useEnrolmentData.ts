import { showAlert } from '@korrin/domain/dialogs';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useEffect } from 'react';

/** Reads the account's authenticator key when a screen opens. It is held in memory only. */
export const useEnrolmentData = (setIsBusy: (isBusy: boolean) => void): void => {
  const { getTwoFactorInfo } = useActions();
  useEffect(() => {
    const load = async () => {
      setIsBusy(true);
      try {
        await getTwoFactorInfo();
      } catch (failure) {
        showAlert(I18n.t('ERROR'), failure || I18n.t('SERVER_ERROR_TEXT'));
      }
      setIsBusy(false);
    };
    void load();
  }, []);
};
