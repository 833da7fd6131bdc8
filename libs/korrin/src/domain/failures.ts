import { I18n } from '@korrin/i18n/translator';
import { isRecord, isString } from './guards';

/** What every call fails with whose session has ended. People get to read it in their language. */
export const SESSION_EXPIRED = 'Session expired';
/** What the older requests fail with when an answer can't be read, such as the page of a hotel's Wi-Fi. */
export const INVALID_RESPONSE = 'Invalid response';

const inWords = (text: string): string => {
  if (text === SESSION_EXPIRED) return I18n.t('LOGIN.SESSION_EXPIRED');
  return text === INVALID_RESPONSE ? I18n.t('ENDPOINT_ERRORS.LOGIN_ERRORS.INVALID_RESPONSE') : text;
};

/** The newer requests reject with the cloud's texts, the older ones with a text or a message, a bug with anything. */
const textsOf = (failure: unknown): string[] => {
  const { errors, message, name } = isRecord(failure) ? failure : { message: failure };
  if (Array.isArray(errors)) return errors.filter(isString).filter(Boolean);
  // An error with a name of its own, such as a TypeError, speaks to developers.
  const isForUsers = !(failure instanceof Error) || name === 'Error';
  return isString(message) && message && isForUsers ? [message] : [];
};

/** Whether the sign-in form that follows tells of it, so that nobody else has to. */
export const isSessionEnd = (failure: unknown): boolean =>
  textsOf(failure).some((text) => inWords(text) === inWords(SESSION_EXPIRED));

/**
 * The words for any failure, whatever a `catch` or an `onError` was given. Without words of its own it gets the fallback.
 * To show it in an alert, take `showFailure`.
 */
export const failureText = (failure: unknown, fallback: string = I18n.t('SERVER_ERROR_TEXT')): string =>
  textsOf(failure).map(inWords).join('\n') || fallback;

/** Of several texts the first, or all with the separator between them. Nothing for no failure. */
export const errorMessageParser = (failure: unknown, separator?: string): string | undefined => {
  if (!failure) return undefined;
  const texts = textsOf(failure).map(inWords);
  return (separator === undefined ? texts[0] : texts.join(separator)) || I18n.t('SERVER_ERROR_TEXT');
};
