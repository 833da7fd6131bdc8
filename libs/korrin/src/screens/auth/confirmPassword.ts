import { I18n } from '@korrin/i18n/translator';
import type { Actions } from '@korrin/store/actions/index';

interface Outcome {
  success: boolean;
  message?: string;
  error?: string;
}

/** Throws an error text if a request has failed: the cloud's reason, or a general text if there was no response. */
export const checkOutcome = (outcome: Outcome | null | undefined): void => {
  if (!outcome) throw I18n.t('ERROR');
  if (!outcome.success) throw outcome.message ?? outcome.error;
};

/** Checks the password again, which the cloud requires before the second factor can be changed. */
export const confirmPassword = async (actions: Actions, password: string): Promise<void> => {
  const answer = await actions.reauthforTwoFactor(password);
  checkOutcome(answer?.response);
};
