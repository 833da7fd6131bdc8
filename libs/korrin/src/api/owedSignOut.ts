import { OPENING_LIMIT } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { storage } from '@korrin/platform/storage';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { createHeaders, isLoginPage, Method } from './headers';

/** The storage key for the shard of a session that has ended in this browser, but not yet in the cloud. */
const OWED = 'tavrin.owed-sign-out';

/**
 * Remembers a sign-out that hasn't reached the cloud. A web page can't delete the session's cookie, so the next user of the
 * browser would get the session. A phone deletes its cookies itself.
 */
export const oweSignOut = (shardURL: string): void => {
  if (isWeb()) storage.set(OWED, shardURL);
};

export const forgetOwedSignOut = (): void => storage.delete(OWED);

/** Has a time limit, because other requests wait for the sign-out. */
const post = (url: string, headers?: Record<string, string>): Promise<Response> => {
  const answer = fetch(url, {
    method: Method.post,
    credentials: 'same-origin',
    headers: createHeaders({ method: Method.post, headers }),
  });
  return withTimeLimit(answer, OPENING_LIMIT, () => {
    throw new Error(I18n.t('NETWORK_ERROR'));
  });
};

const readJson = async (answer: Response): Promise<unknown> => {
  const text = await answer.clone().text();
  return text.trim() ? JSON.parse(text) : {};
};

/** Whether the cloud has already ended the session. A hotel's Wi-Fi page has another URL than the cloud's sign-in page. */
const isSessionOver = (answer: Response): boolean => answer.status === 401 || isLoginPage(answer);

/**
 * Signs out in the cloud. If that fails, returns the last response, such as the page of a hotel's Wi-Fi, or throws if there was
 * none.
 */
const signOut = async (shardURL: string): Promise<Response | undefined> => {
  let answer = await post(`${shardURL}/mobile/token`);
  try {
    if (!isSessionOver(answer)) {
      const { csrf_token } = Object(await readJson(answer));
      if (!answer.ok || !csrf_token) return answer;
      answer = await post(`${shardURL}/login/logout`, { 'X-CSRF-Token': String(csrf_token) });
      if (!isSessionOver(answer)) {
        if (!answer.ok) return answer;
        await readJson(answer);
      }
    }
  } catch (failure) {
    // If there was no response, the caller must not take the token for its own data.
    if (!(failure instanceof SyntaxError)) throw failure;
    return answer;
  }
  forgetOwedSignOut();
  return undefined;
};

let paying: Promise<Response | undefined> | undefined;

/**
 * Called before every request to the page's own server, to make up for a sign-out that hasn't reached the cloud. If that fails
 * again, the request isn't sent, and its caller gets the response to the sign-out, or its error. Requests that need no session
 * are sent anyway, because a shard may refuse the sign-out for ever.
 */
export const payOwedSignOut = (): Promise<Response | undefined> | undefined => {
  const shardURL = isWeb() ? storage.getString(OWED) : undefined;
  if (!shardURL) return undefined;
  paying ??= signOut(shardURL).finally(() => {
    paying = undefined;
  });
  return paying.then((refusal) => refusal?.clone());
};
