import { showAlert } from '@korrin/domain/dialogs';
import { navRef } from '@korrin/domain/navRef';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { getInitialURL, onURL } from '@korrin/platform/links';
import { clearPageAddress } from '@korrin/platform/page';
import { normalizeAuthData } from '@korrin/screens/auth/normalizeAuthData';
import { setPendingAppLink } from '@korrin/store/actions/appLinking';
import { setInitialSamlLoginEntities } from '@korrin/store/actions/initialEntities';
import {
  confirmEmail,
  fetchResetPasswordShard,
  resendConfirmationEmail,
  resendVerificationEmail,
  verifyEmail,
} from '@korrin/store/actions/registration';
import { setSSOInProgress } from '@korrin/store/actions/signOut';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';

const verification = makeTranslator({ scope: 'EMAIL_VERIFICATION' });
const change = makeTranslator({ scope: 'EMAIL_CHANGE_CONFIRMATION' });
const reset = makeTranslator({ scope: 'PASSWORD_RESET' });

const SSO_DELAY_MS = 500;

const textOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Opens a screen now, or as soon as there are navigators that can. */
export const openOrKeep = (screen: string, params?: object): void => {
  if (navRef.isReady() && navRef.getCurrentRoute()) navRef.navigate(screen, params);
  else store.dispatch(setPendingAppLink(screen, params));
};

const resend = (send: () => Promise<unknown>, failed: string) => () => {
  send().catch((error: unknown) => showAlert(failed, textOf(error)));
};

const verifyByLink = async (url: string) => {
  try {
    await store.dispatch(verifyEmail(url));
    showAlert(verification('THANKS'), verification('CONFIRMED'));
  } catch (error) {
    const failed = verification('FAILED');
    const messages: Record<string, string> = {
      invalid_request: verification('INVALID'),
      already_verified: verification('ALREADY_VERIFIED'),
      invalid_token: verification('INVALID_TOKEN'),
      expired_token: verification('EXPIRED'),
    };
    const reason = textOf(error);
    const again = resend(() => store.dispatch(resendVerificationEmail(url)), failed);
    if (reason === 'expired_token')
      showAlert(failed, messages[reason], again, { positiveText: verification('RESEND') });
    else showAlert(failed, messages[reason]);
  }
};

const confirmByLink = async (url: string) => {
  try {
    await store.dispatch(confirmEmail(url));
    showAlert(change('CONFIRMED'), change('DESCRIPTION'));
  } catch (error) {
    const failed = change('FAILED');
    const messages: Record<string, string> = {
      invalid_request: verification('INVALID'),
      already_confirmed: change('ALREADY_CONFIRMED'),
      invalid_token: verification('INVALID_TOKEN'),
      expired_token: verification('EXPIRED'),
    };
    const reason = textOf(error);
    const again = resend(() => store.dispatch(resendConfirmationEmail(url)), failed);
    if (reason === 'expired_token')
      showAlert(failed, messages[reason], again, { positiveText: change('RESEND') });
    else showAlert(failed, messages[reason]);
  }
};

const resetPasswordByLink = async (url: string) => {
  try {
    await store.dispatch(fetchResetPasswordShard(url));
    openOrKeep('PasswordReset', { url });
  } catch {
    showAlert(reset('FAILED'), reset('INVALID_TOKEN'));
  }
};

const finishSingleSignOn = async (url: string) => {
  const { auth, shardId, orgId } = normalizeAuthData(url);
  if (auth || !shardId || !orgId) {
    showAlert(I18n.t('ERROR'), I18n.t('SPSAML.REDIRECT_ERROR'));
    return;
  }
  store.dispatch(setSSOInProgress(true));
  try {
    await store.dispatch(setInitialSamlLoginEntities(orgId));
  } catch {
    showAlert(I18n.t('ERROR'), I18n.t('SPSAML.REDIRECT_ERROR'));
  } finally {
    store.dispatch(setSSOInProgress(false));
  }
};

const screens: Record<string, [string, object]> = {
  Alerts: ['SettingsStack', { screen: 'Alerts' }],
  Home: ['HomeStack', { screen: 'Home' }],
  LocationAnalytics: ['SettingsStack', { screen: 'LocationAnalytics' }],
};

const openScreen = (url: string) => {
  if (!isAuthenticatedState(store.getState())) return;
  const name = url.slice(url.lastIndexOf('/app/') + '/app/'.length).replace('Screen', '');
  const target = screens[name.charAt(0).toUpperCase() + name.slice(1)];
  if (target) openOrKeep(...target);
  else showAlert('Screen not found');
};

const kinds: readonly { fragment: string; open: (url: string) => unknown; once?: boolean }[] = [
  { fragment: '/verify_email', open: verifyByLink, once: true },
  { fragment: '/confirm_email_change', open: confirmByLink, once: true },
  { fragment: '/password_reset', open: resetPasswordByLink, once: true },
  {
    // Phones come back from single sign-on through the browser session; only the web returns by its address.
    fragment: '/sso/success',
    open: (url) => isWeb() && setTimeout(() => void finishSingleSignOn(url), SSO_DELAY_MS),
    once: true,
  },
  { fragment: '/app/', open: openScreen },
];

const handledAtLaunch = new Set<string>();

export const handleAppLink = (url: string): void => {
  clearPageAddress();
  kinds.find(({ fragment }) => url.includes(fragment))?.open(url);
};

let stopListening: (() => void) | undefined;

export const initAppLinkListener = async (handler: (url: string) => void): Promise<void> => {
  const launchURL = await getInitialURL();
  if (launchURL) {
    // The listener starts more than once in a run, but a link with a token works only once.
    const isOneTime = kinds.some(({ fragment, once }) => once && launchURL.includes(fragment));
    if (!isOneTime || !handledAtLaunch.has(launchURL)) handler(launchURL);
    if (isOneTime) handledAtLaunch.add(launchURL);
  }
  stopListening?.();
  stopListening = onURL(handler);
};
