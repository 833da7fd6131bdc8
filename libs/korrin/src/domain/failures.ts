import { I18n } from '@korrin/i18n/translator';
import { isRecord, isString } from './guards';

/** The error of every request whose session has ended. Users see a translation of it. */
export const SESSION_EXPIRED = 'Session expired';
/** The error of a request whose response can't be read, such as the page of a hotel's Wi-Fi. */
export const INVALID_RESPONSE = 'Invalid response';

const inWords = (text: string): string => {
  if (text === SESSION_EXPIRED) return I18n.t('LOGIN.SESSION_EXPIRED');
  return text === INVALID_RESPONSE ? I18n.t('ENDPOINT_ERRORS.LOGIN_ERRORS.INVALID_RESPONSE') : text;
};

/** Newer requests reject with a list of texts, older ones with a text or a message. Bugs can throw anything. */
const textsOf = (failure: unknown): string[] => {
  const { errors, message, name } = isRecord(failure) ? failure : { message: failure };
  if (Array.isArray(errors)) return errors.filter(isString).filter(Boolean);
  // The message of an error with a name of its own, such as a TypeError, is meant for developers.
  const isForUsers = !(failure instanceof Error) || name === 'Error';
  return isString(message) && message && isForUsers ? [message] : [];
};

/** Whether the session has ended. The sign-in form that follows says so, so screens needn't show this failure. */
export const isSessionEnd = (failure: unknown): boolean =>
  textsOf(failure).some((text) => inWords(text) === inWords(SESSION_EXPIRED));

/**
 * Returns the text for any failure that a `catch` or an `onError` gets, or the fallback if the failure has no text for users. To
 * show it in an alert, use `showFailure`.
 */
export const failureText = (failure: unknown, fallback: string = I18n.t('SERVER_ERROR_TEXT')): string =>
  textsOf(failure).map(inWords).join('\n') || fallback;

/** Returns the first text of a failure, or all texts if there is a separator to join them; `undefined` without a failure. */
export const errorMessageParser = (failure: unknown, separator?: string): string | undefined => {
  if (!failure) return undefined;
  const texts = textsOf(failure).map(inWords);
  return (separator === undefined ? texts[0] : texts.join(separator)) || I18n.t('SERVER_ERROR_TEXT');
};
