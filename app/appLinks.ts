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

/** What the cloud says of a link that it refuses, as far as there is more to tell than that. */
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
  /** Has a fresh link sent. */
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
 * Anybody can send such a link, and what it found would be the session that somebody has left, or another company of the
 * user's own. So it counts in a tab alone that left for the identity provider, and once.
 */
const returnFromSingleSignOn = (url: string): void => {
  if (!claimAuthReturn()) {
    if (!isAuthenticatedState(store.getState())) showAlert(I18n.t('ERROR'), I18n.t('SPSAML.REDIRECT_ERROR'));
    return;
  }
  // Somebody may have signed in in another tab meanwhile. The session is no longer theirs.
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
  // Visitors are counted site by site. The alerts of all sites tell of them.
  if (place) store.dispatch(openPlace(place === 'LocationAnalytics' && showsAllSites ? 'Alerts' : place));
  else if (isAuthenticatedState(state)) showAlert('Screen not found');
};

const flows: Record<AppLinkKind, (url: string) => unknown> = {
  verifyEmail: verifyByLink,
  confirmEmail: confirmByLink,
  resetPassword: resetPasswordByLink,
  // Phones come back from single sign-on through the browser session; only the web returns by its address.
  finishSingleSignOn: (url) => isWeb() && returnFromSingleSignOn(url),
  openScreen,
};

/** Does what a link from outside asks for; any other address is ignored. */
export const handleAppLink = (url: string): void => {
  clearPageAddress();
  const kind = appLinkKind(url);
  if (kind) flows[kind](url);
};
