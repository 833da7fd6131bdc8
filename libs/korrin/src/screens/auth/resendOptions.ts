import { showActionSheet, showAlert, showFailure } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { smsPrimaryState, smsSecondaryState } from '@korrin/store/selectors/root';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH' });

/** The numbers that a code can be sent to again, in the order in which they are offered. */
export const SMSTypes = { primary: 'primary', secondary: 'secondary' } as const;

export const resendOptions = (smsPrimary?: string | null, smsSecondary?: string | null): string[] => [
  t('RESEND.PRIMARY', { smsPrimary }),
  ...(smsSecondary ? [t('RESEND.SECONDARY', { smsSecondary })] : []),
];

/** Returns a function that sends the code again, to a number that the user chooses. */
export const useResendSMS = () => {
  const { resendSMSCode } = useActions();
  const smsPrimary = useAppSelector(smsPrimaryState);
  const smsSecondary = useAppSelector(smsSecondaryState);

  const send = async (isPrimary: boolean) => {
    try {
      await resendSMSCode(isPrimary ? SMSTypes.primary : SMSTypes.secondary);
      void showAlert(t('RESEND.TITLE_SHORT'), t('SMS', { smsNumber: isPrimary ? smsPrimary : smsSecondary }));
    } catch (failure) {
      void showFailure(failure);
    }
  };

  return () =>
    showActionSheet(resendOptions(smsPrimary, smsSecondary), (index) => void send(index === 0), {
      title: t('RESEND.TITLE'),
      message: t('RESEND.MESSAGE'),
    });
};
