import {
  type AppLinkKind,
  appLinkKind,
  EmailVerificationErrors,
  screenOfAppLink,
} from '@korrin/domain/appLinks';
import { showAlert } from '@korrin/domain/dialogs';
import { failureText } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { claimAuthReturn } from '@korrin/platform/inAppBrowser';
import { clearPageAddress } from '@korrin/platform/page';
import { normalizeAuthData } from '@korrin/screens/auth/normalizeAuthData';
import { setInitialSamlLoginEntities } from '@korrin/store/actions/enterOrganization';
import { isNewerLayout, openPlace, openRoute } from '@korrin/store/actions/openRoute';
import {
  confirmEmail,
  fetchResetPasswordShard,
  resendConfirmationEmail,
  resendVerificationEmail,
  verifyEmail,
} from '@korrin/store/actions/registration';
import { setSSOInProgress } from '@korrin/store/actions/signOut';
import { ActionTypes } from '@korrin/store/actionTypes';
import { currentNetworkState, isAuthenticatedState } from '@korrin/store/selectors/root';
import { takeSession } from '@korrin/store/sharedSession';
import { store } from '@korrin/store/store';

const verification = makeTranslator({ scope: 'EMAIL_VERIFICATION' });
const change = makeTranslator({ scope: 'EMAIL_CHANGE_CONFIRMATION' });
const reset = makeTranslator({ scope: 'PASSWORD_RESET' });

const SSO_DELAY_MS = 500;

/** The messages for the cloud's reasons to refuse a link. For any other reason, only the title is shown. */
const refusals = (alreadyUsed: Record<string, string>): ReadonlyMap<string, string> =>
  new Map(
    Object.entries({
      [EmailVerificationErrors.invalidRequest]: verification('INVALID'),
      [EmailVerificationErrors.invalidToken]: verification('INVALID_TOKEN'),
      [EmailVerificationErrors.expiredToken]: verification('EXPIRED'),
      ...alreadyUsed,
    }),
  );

interface Refused {
  title: string;
  messages: ReadonlyMap<string, string>;
  /** Asks the cloud to send a new link. */
  resend: () => Promise<unknown>;
  resendText: string;
}

const tellRefusal = (reason: string, { title, messages, resend, resendText }: Refused): void => {
  const sendAgain = () => {
    resend().catch((error: unknown) => showAlert(title, failureText(error)));
  };
  if (reason === EmailVerificationErrors.expiredToken)
    showAlert(title, messages.get(reason), sendAgain, { positiveText: resendText });
  else showAlert(title, messages.get(reason));
};

const verifyByLink = async (url: string) => {
  try {
    await store.dispatch(verifyEmail(url));
    showAlert(verification('THANKS'), verification('CONFIRMED'));
  } catch (error) {
    tellRefusal(failureText(error), {
      title: verification('FAILED'),
      messages: refusals({ [EmailVerificationErrors.alreadyVerified]: verification('ALREADY_VERIFIED') }),
      resend: () => store.dispatch(resendVerificationEmail(url)),
      resendText: verification('RESEND'),
    });
  }
};

const confirmByLink = async (url: string) => {
  try {
    await store.dispatch(confirmEmail(url));
    showAlert(change('CONFIRMED'), change('DESCRIPTION'));
  } catch (error) {
    tellRefusal(failureText(error), {
      title: change('FAILED'),
      messages: refusals({ [EmailVerificationErrors.alreadyConfirmed]: change('ALREADY_CONFIRMED') }),
      resend: () => store.dispatch(resendConfirmationEmail(url)),
      resendText: change('RESEND'),
    });
  }
};

const resetPasswordByLink = async (url: string) => {
  try {
    await store.dispatch(fetchResetPasswordShard(url));
  } catch {
    showAlert(reset('FAILED'), reset('INVALID_TOKEN'));
    return;
  }
  store.dispatch(openRoute('PasswordReset', { url }));
};

/**
 * Anybody can forge the link that completes a single sign-on. It could open a session that another user has left behind, or
 * another company of this user. So only a tab that left for the identity provider accepts one, and only once.
 */
const returnFromSingleSignOn = (url: string): void => {
  if (!claimAuthReturn()) {
    if (!isAuthenticatedState(store.getState())) showAlert(I18n.t('ERROR'), I18n.t('SPSAML.REDIRECT_ERROR'));
    return;
  }
  // Another user may have signed in in another tab meanwhile. The single sign-on has replaced that session.
  if (isAuthenticatedState(store.getState())) store.dispatch({ type: ActionTypes.WIPE_REDUX });
  store.dispatch(takeSession());
  setTimeout(() => void finishSingleSignOn(url), SSO_DELAY_MS);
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

const linkedPlaces = ['Alerts', 'Home', 'LocationAnalytics'] as const;

const openScreen = (url: string) => {
  const name = screenOfAppLink(url);
  const place = linkedPlaces.find((one) => one === name);
  const state = store.getState();
  const showsAllSites =
    isAuthenticatedState(state) && isNewerLayout(state) && currentNetworkState(state) == null;
  // Visitors are counted for one site only. With all sites shown, the link opens the alerts, which report on visitors too.
  if (place) store.dispatch(openPlace(place === 'LocationAnalytics' && showsAllSites ? 'Alerts' : place));
  else if (isAuthenticatedState(state)) showAlert('Screen not found');
};

const flows: Record<AppLinkKind, (url: string) => unknown> = {
  verifyEmail: verifyByLink,
  confirmEmail: confirmByLink,
  resetPassword: resetPasswordByLink,
  // On phones, the in-app browser returns the result of a single sign-on. Only the web app gets it by URL.
  finishSingleSignOn: (url) => isWeb() && returnFromSingleSignOn(url),
  openScreen,
};

/** Does what a link from outside asks for; any other address is ignored. */
export const handleAppLink = (url: string): void => {
  clearPageAddress();
  const kind = appLinkKind(url);
  if (kind) flows[kind](url);
};
