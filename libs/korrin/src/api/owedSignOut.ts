import { OPENING_LIMIT } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { storage } from '@korrin/platform/storage';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { createHeaders, isLoginPage, Method } from './headers';

/** Where the session is that was left on the device alone. */
const OWED = 'tavrin.owed-sign-out';

/**
 * Remembers a sign-out that the cloud hasn't heard of. A page can't take the session's cookie away, so whoever came next
 * would have the session. A phone deletes its cookies itself.
 */
export const oweSignOut = (shardURL: string): void => {
  if (isWeb()) storage.set(OWED, shardURL);
};

export const forgetOwedSignOut = (): void => storage.delete(OWED);

/** Ends by itself after a while: every other call waits for the sign-out. */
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

/** The cloud may have ended the session by itself. Its sign-in page says so, and a hotel's page lies elsewhere. */
const isSessionOver = (answer: Response): boolean => answer.status === 401 || isLoginPage(answer);

/** Gives the answer that kept the sign-out from being heard: the page of a hotel's Wi-Fi, a refusal, an error. */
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
  } catch {
    return answer;
  }
  forgetOwedSignOut();
  return undefined;
};

let paying: Promise<Response | undefined> | undefined;

/**
 * Goes before every call to the cloud. The call that can't go out yet gets the answer that held it up. Only what needs no
 * session goes out all the same: a shard may refuse for good.
 */
export const payOwedSignOut = (): Promise<Response | undefined> | undefined => {
  const shardURL = isWeb() ? storage.getString(OWED) : undefined;
  if (!shardURL) return undefined;
  paying ??= signOut(shardURL).finally(() => {
    paying = undefined;
  });
  return paying.then((refusal) => refusal?.clone());
};
