import { capitalizeFirstLetter } from './formatters';

/** What a link to the app asks for. The first entry whose text occurs anywhere in the URL counts. */
const fragments = [
  ['verifyEmail', '/verify_email'],
  ['confirmEmail', '/confirm_email_change'],
  ['resetPassword', '/password_reset'],
  ['finishSingleSignOn', '/sso/success'],
  ['openScreen', '/app/'],
] as const;

export type AppLinkKind = (typeof fragments)[number][0];

export const appLinkKind = (url: string): AppLinkKind | undefined =>
  fragments.find(([, fragment]) => url.includes(fragment))?.[0];

/** Why the cloud refuses a link that confirms an e-mail address. */
export const EmailVerificationErrors = {
  invalidRequest: 'invalid_request',
  alreadyVerified: 'already_verified',
  alreadyConfirmed: 'already_confirmed',
  expiredToken: 'expired_token',
  invalidToken: 'invalid_token',
} as const;

/** Whether a link works only once. Links of all kinds above do, except those to screens. */
export const isOneTimeLink = (url: string): boolean => {
  const kind = appLinkKind(url);
  return kind !== undefined && kind !== 'openScreen';
};

/** The screen that an "/app/" link names: "/app/alertsScreen" means "Alerts". */
export const screenOfAppLink = (url: string): string =>
  capitalizeFirstLetter(url.slice(url.lastIndexOf('/app/') + '/app/'.length).replace('Screen', ''));
