import { isConnectionFailure } from '@korrin/api/apiFetch';
import type { RequestFailure } from '@korrin/api/request';
import { showAlert } from '@korrin/domain/dialogs';
import { isString } from '@korrin/domain/guards';
import { I18n } from '@korrin/i18n/translator';

/** What the cloud says of a failed request. One that never got there has no texts at all. */
export const failureText = ({ errors }: RequestFailure): string =>
  errors ? errors.join('\n') || I18n.t('ENDPOINT_ERRORS.GENERIC_ERROR_MESSAGE') : I18n.t('NETWORK_ERROR');

/** The same for the older requests, whose text is then the browser's or the phone's own. */
export const readable = <Failure>(failure: Failure): Failure | string =>
  isConnectionFailure(failure) ? I18n.t('NETWORK_ERROR') : failure;

/** Says why a request failed. Some fail without a word, and an empty alert would say no more. */
export const showFailure = (failure: unknown): void => {
  if (isString(failure) && failure) showAlert(I18n.t('ERROR'), readable(failure));
};
