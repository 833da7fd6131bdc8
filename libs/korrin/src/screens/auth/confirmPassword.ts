import { I18n } from '@korrin/i18n/translator';
import type { Actions } from '@korrin/store/actions/index';

interface Outcome {
  success: boolean;
  message?: string;
  error?: string;
}

/** Fails with the cloud's reason when an answer came that says no. */
export const checkOutcome = (outcome: Outcome | null | undefined): void => {
  if (!outcome) throw I18n.t('ERROR');
  if (!outcome.success) throw outcome.message ?? outcome.error;
};

/** A change of the second factor takes the password again. */
export const confirmPassword = async (actions: Actions, password: string): Promise<void> => {
  const answer = await actions.reauthforTwoFactor(password);
  checkOutcome(answer?.response);
};
