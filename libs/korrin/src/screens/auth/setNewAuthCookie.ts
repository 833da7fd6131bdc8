import { cookieDomain, shardURL, ssoAuthCookie } from '@korrin/api/baseUrls';
import { dayjs } from '@korrin/domain/dateLibrary';
import { setCookie } from '@korrin/platform/cookies';

const LIFETIME_DAYS = 31;

/** Stores the session cookie from single sign-on, so that the app's own requests send it. */
export const setNewAuthCookie = async (auth: string, shardId: string, cluster: string): Promise<void> => {
  const isStored = await setCookie(shardURL(shardId, cluster), {
    name: ssoAuthCookie(cluster),
    value: auth,
    domain: cookieDomain(cluster),
    path: '/',
    expires: dayjs().add(LIFETIME_DAYS, 'day').format('YYYY-MM-DDTHH:mm:ss.SSSZ'),
  });
  if (!isStored) throw new Error('The session cookie was refused');
};
