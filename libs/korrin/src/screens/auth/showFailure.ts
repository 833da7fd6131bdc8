import { showAlert } from '@korrin/domain/dialogs';
import { isString } from '@korrin/domain/guards';
import { I18n } from '@korrin/i18n/translator';

/** Says why a request failed. Some fail without a word, and an empty alert would say no more. */
export const showFailure = (failure: unknown): void => {
  if (isString(failure) && failure) showAlert(I18n.t('ERROR'), failure);
};
