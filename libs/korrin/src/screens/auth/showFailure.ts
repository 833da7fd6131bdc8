import type { RequestFailure } from '@korrin/api/request';
import { showAlert } from '@korrin/domain/dialogs';
import { isString } from '@korrin/domain/guards';
import { I18n } from '@korrin/i18n/translator';
import { readable, SESSION_EXPIRED } from '@korrin/store/callAnswer';

/** What the cloud says of a failed request. One that never got there has no texts at all. */
export const failureText = ({ errors }: RequestFailure): string =>
  errors ? errors.join('\n') || I18n.t('ENDPOINT_ERRORS.GENERIC_ERROR_MESSAGE') : I18n.t('NETWORK_ERROR');

/**
 * Says why a request failed. Some fail without a word, and an empty alert would say no more. The end of a session is told
 * by the sign-in form that follows.
 */
export const showFailure = (failure: unknown): void => {
  if (isString(failure) && failure && failure !== SESSION_EXPIRED)
    showAlert(I18n.t('ERROR'), readable(failure));
};
