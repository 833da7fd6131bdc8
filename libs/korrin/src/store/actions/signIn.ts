/*
 * Carries a sign-in from the password, a code or biometrics to an open session or to the next
 * step. `loginUser` sends the credentials, and its response goes either to `openSession` or, by
 * its `mode`, to `goOnByMode`; the two code thunks share `finishCode` instead. All of them resolve
 * to a `SignInOutcome` and reject when the sign-in can't go on. Biometric sign-in only unlocks the
 * saved password and then runs `loginUser` again. Work that the user needn't wait for is started
 * in the background.
 */
import { removeSpaces } from '@korrin/domain/units';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { authenticate, isEnrolled } from '@korrin/platform/biometrics';
import { __TAVRIN_LUMO__, isNightly, isWeb } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { getUniqueId } from '@korrin/platform/deviceInfo';
import { secureStore } from '@korrin/platform/secureStore';
import { ActionTypes } from '../actionTypes';
import { fetchCSRFToken } from '../callApi';
import type { AppThunk } from '../hooks';
import { userNeedsTFA } from '../selectors/admins';
import { currentUserState, getLoginOrgs } from '../selectors/root';
import { FIREBASE_EVENTS } from './analytics';
import { inBackground, path, request, requestWithToken, type Success } from './cloudRequest';
import { setInitialEntities } from './enterOrganization';
import { initialOrgChoose } from './organizations';
import {
  getShardFromPath,
  isAddressVerified,
  isSessionAnswer,
  type LoginAnswer,
  type ModeAnswer,
  type SessionAnswer,
  setCurrentUser,
  setShardFromPath,
} from './sessionAnswers';
import { setAuthFail } from './signOut';

export { BioAuthFailures, BioAuthTypes, getBioAuthType, handleBioAuthFailure } from './biometrics';
export {
  setCurrentUser,
  setShardFromDeeplinkPath,
  setShardFromPath,
  setSSOAccessOrg,
} from './sessionAnswers';

export interface Credentials {
  email: string;
  password: string;
  /** Further fields, from a solved captcha. */
  [field: string]: unknown;
}

/**
 * The result of a sign-in step: `undefined` if the session is open, the `mode` of the next step, or the cloud's response if the
 * user has yet to confirm the e-mail address.
 */
export type SignInOutcome = { mode: string } | SessionAnswer | undefined;

const deviceHeader = () => ({ 'X-Mobile-Device-Id': getUniqueId() });

/**
 * Sends the credentials, with `remember_user` set after the spread so that a field of that name in
 * the credentials can't override it. Outside the browser, the request goes out without fetching a
 * token first.
 */
const sendLogin =
  (credentials: Credentials): AppThunk<Promise<Success<LoginAnswer>>> =>
  async (dispatch) => {
    const options = {
      headers: deviceHeader(),
      body: { ...credentials, remember_user: 0 },
      meta: { user: credentials.email },
    };
    if (!isWeb()) return dispatch(request<LoginAnswer>('LOGIN', 'POST', '/login/login', options));
    // Without a token, the sign-in request isn't sent and can't report an error. So report the error to the form here.
    const token = await dispatch(fetchCSRFToken()).catch((error: unknown) => {
      dispatch(setAuthFail(I18n.t('NETWORK_ERROR')));
      throw error;
    });
    // Copies the device header, because the new `headers` replace those in `options` as a whole.
    const headers = { ...options.headers, 'X-CSRF-Token': token.response.csrf_token };
    return dispatch(request<LoginAnswer>('LOGIN', 'POST', '/login/login', { ...options, headers }));
  };

export const requestResetPasswordEnterprise = (email: string) =>
  request('REQUEST_PASSWORD_RESET', 'POST', '/login/reset_password_submit', {
    headers: deviceHeader(),
    body: { email },
  });

export const resendOTPCode = () =>
  requestWithToken('OTP_AUTH_RETRY', 'POST', '/login/otp_auth_retry', {
    body: { retry: 'email' },
  });

export const resendSMSCode = (retry: 'primary' | 'secondary') =>
  requestWithToken('SMS_AUTH_RETRY', 'POST', '/login/sms_auth_retry', {
    body: { retry },
  });

export const sendLastLoginToMarketo = () =>
  requestWithToken('SEND_LAST_LOGIN_TO_MARKETO', 'POST', '/mobile/send_last_login_to_marketo');

export const getOrgSpIdp = (subdomain: string) =>
  request('GET_ORG_SP_IDP', 'GET', path`/login/sso/${subdomain}`);

/** Starts the set-up of two-factor authentication, on the shard of an organisation that requires it. */
const forceTwoFactorSetup = (): AppThunk<Promise<SignInOutcome>> => async (dispatch, getState) => {
  // Takes the first organisation that requires two-factor authentication. If there is none, the
  // promise rejects without a reason.
  const demanding = getLoginOrgs(getState()).find((org) => org.two_factor_auth_enabled === true);
  if (!demanding) return Promise.reject();
  const { response } = await dispatch(initialOrgChoose(demanding.eid));
  // The shard is learnt only if the choice opened a session; the set-up is returned as the next
  // step either way.
  if (isSessionAnswer(response)) dispatch(setShardFromPath(response));
  return { mode: 'two_factor_onboarding' };
};

const openSession =
  (answer: SessionAnswer): AppThunk<Promise<SignInOutcome>> =>
  async (dispatch, getState) => {
    // An answer with `success: false` also counts as a session answer, so it must be refused here.
    if (answer.success !== true) return Promise.reject();
    // Returning the answer itself, before any session data is loaded, tells the caller that the
    // address is still unconfirmed.
    if (!(await dispatch(isAddressVerified(answer)))) return answer;
    // The shard is passed along explicitly, because in the `__TAVRIN_LUMO__` build the address
    // check above hasn't stored it.
    inBackground(dispatch(fetchCSRFToken(getShardFromPath(answer))));
    // A user who still has to set up two-factor authentication stops here with the shard stored,
    // and the organisation's data isn't loaded.
    if (__TAVRIN_LUMO__ && userNeedsTFA(getState())) {
      dispatch(setShardFromPath(answer));
      return { mode: 'two_factor_onboarding' };
    }
    // Not awaited, so the sign-in resolves while the entities may still be loading.
    inBackground(dispatch(setInitialEntities(answer.org_eid, answer.user)));
    return undefined;
  };

/** Whether the response has neither a session nor a next step. Callers report that, or the button would seem to do nothing. */
const isBrokenOff = (answer: LoginAnswer): boolean => !isSessionAnswer(answer) && !answer.mode;

/** Whether the account no longer belongs to any organisation, so that there is nothing to sign in to. */
const needsCompany = (answer: LoginAnswer): answer is ModeAnswer =>
  !isSessionAnswer(answer) && answer.mode === 'signup';

/**
 * A function rather than a constant, so that the text is looked up when it is needed and not when
 * the module loads.
 */
const invalidResponse = () => I18n.t('ENDPOINT_ERRORS.LOGIN_ERRORS.INVALID_RESPONSE');
const noCompany = () => I18n.t('ENDPOINT_ERRORS.LOGIN_ERRORS.NO_COMPANY');

/**
 * Chooses the next step after a password. For example, `two_factor` with the error "Wrong code"
 * rejects with that text, while an empty or missing error resolves to the mode. A mode without a
 * case of its own, such as `captcha`, rejects without a reason.
 */
const goOnByMode =
  ({ mode, error }: ModeAnswer): AppThunk<Promise<SignInOutcome>> =>
  async (dispatch, getState) => {
    switch (mode) {
      case 'two_factor':
        return error ? Promise.reject(error) : { mode };
      case 'sms':
      case 'one_time_password':
        return { mode };
      case 'org_choose':
        // Only in this build, and not on the nightly channel, does the need for two-factor
        // authentication replace the user's choice of an organisation.
        return __TAVRIN_LUMO__ && !isNightly() && userNeedsTFA(getState())
          ? dispatch(forceTwoFactorSetup())
          : { mode };
      case 'two_factor_onboarding':
        return dispatch(forceTwoFactorSetup());
      default:
        return Promise.reject();
    }
  };

export const loginUser =
  (credentials: Credentials): AppThunk<Promise<SignInOutcome>> =>
  async (dispatch) => {
    const { email, password } = credentials;
    // If this rejects, nothing below runs: neither the user nor the password is stored.
    const { response } = await dispatch(sendLogin(credentials));
    dispatch(setCurrentUser(email));
    // The write isn't awaited, and a failure is only reported, so it can't stop the sign-in. It
    // comes before the answer is judged, so the password is also kept when a code is still to
    // follow. The e-mail address is the key under which `tryLoginWithSavedCredentials` looks for
    // it.
    if (!isWeb()) secureStore.write(email, password).catch(notify);
    if (isBrokenOff(response)) {
      // The login page reads its message from the auth state, so the text is stored there and the
      // rejection stays empty.
      dispatch(setAuthFail(invalidResponse()));
      return Promise.reject();
    }
    if (needsCompany(response)) {
      // `||` also replaces an empty error text with the general one.
      dispatch(setAuthFail(response.error || noCompany()));
      return Promise.reject();
    }
    if (__TAVRIN_LUMO__) inBackground(dispatch(sendLastLoginToMarketo()));
    return dispatch(isSessionAnswer(response) ? openSession(response) : goOnByMode(response));
  };

/** Handles the response to a code: opens the session, returns the next step, or rejects with the reason for the refusal. */
const finishCode =
  (answer: LoginAnswer, { learnShard }: { learnShard: boolean }): AppThunk<Promise<SignInOutcome>> =>
  async (dispatch) => {
    // Unlike `loginUser`, this puts the text into the rejection and leaves the auth state alone.
    if (isBrokenOff(answer)) return Promise.reject(invalidResponse());
    if (needsCompany(answer)) return Promise.reject(answer.error || noCompany());
    // After a code, choosing an organisation is the only further step that is accepted. Other
    // modes reject, with a reason only for `two_factor` with an error.
    if (!isSessionAnswer(answer)) {
      const { mode, error } = answer;
      if (mode === 'org_choose') return { mode };
      return Promise.reject(mode === 'two_factor' && error ? error : undefined);
    }
    if (answer.success !== true) return Promise.reject();
    // Must come before the address check, which asks the organisation's own shard. The enterprise
    // app stores the shard in that check anyway.
    if (learnShard) dispatch(setShardFromPath(answer));
    if (!(await dispatch(isAddressVerified(answer)))) return answer;
    inBackground(dispatch(setInitialEntities(answer.org_eid, answer.user)));
    return undefined;
  };

/** Sends the code from the e-mail. Users may type or paste a code with its space: "123 456". */
export const submitOTPAuth =
  (code: string): AppThunk<Promise<SignInOutcome>> =>
  async (dispatch) => {
    const { response } = await dispatch(
      requestWithToken<LoginAnswer>('OTP_AUTH', 'POST', '/login/do_otp_auth', {
        body: { code: removeSpaces(code) },
      }),
    );
    return dispatch(finishCode(response, { learnShard: true }));
  };

/** Sends the code of a text message or an authenticator app. */
export const submitTwoFactorAuth =
  (code: string, remember = false): AppThunk<Promise<SignInOutcome>> =>
  async (dispatch) => {
    // "123 456" is sent as "123456". The `remember` key is left out entirely when the user didn't
    // ask for it, rather than sent as false.
    const body = { code: removeSpaces(code), remember_user: '1', ...(remember && { remember: '1' }) };
    const { response } = await dispatch(
      requestWithToken<LoginAnswer>('TWO_FACTOR', 'POST', '/login/do_sms_auth', { body }),
    );
    return dispatch(finishCode(response, { learnShard: false }));
  };

export const storeTFARememberMe =
  (remember: boolean): AppThunk =>
  (dispatch) => {
    dispatch({ type: ActionTypes.STORE_TFA_REMEMBER_ME, response: remember });
  };

export const resetLoginState = () => ({ type: ActionTypes.RESET_LOGIN_STATE });

export const setBiometricAuth = (biometricAuth: unknown) => ({
  type: ActionTypes.SET_BIOMETRIC_AUTH,
  biometricAuth,
});

export const resetIdleTimeoutState = () => ({ type: ActionTypes.RESET_IDLE_TIMEOUT_SESSION_EXPIRED });

export const tryLoginWithSavedCredentials =
  (): AppThunk<Promise<SignInOutcome>> => async (dispatch, getState) => {
    // The address that `loginUser` stored last. Without it there is no key to look up a password
    // with.
    const email = currentUserState(getState());
    if (!email) throw new Error('No last logged in user');
    const password = await secureStore.read(email);
    // Only null means that nothing is saved.
    if (password === null) throw new Error('No saved credentials');
    return dispatch(loginUser({ email, password }));
  };

/**
 * With `login` false, this merely confirms the user's identity and resolves to undefined. With
 * true, it goes on to a full sign-in, whose outcome it returns.
 */
export const tryBioAuthLogin =
  (login = false): AppThunk<Promise<SignInOutcome>> =>
  async (dispatch) => {
    // Checked first, so that a phone without enrolled biometrics shows no prompt.
    if (!(await isEnrolled())) {
      void analytics.logEvent(FIREBASE_EVENTS.bioAuthNotEnrolled);
      throw new Error('Bioauth not enrolled');
    }
    const { success } = await authenticate('Authenticate');
    if (!success) {
      // Resets the login state before throwing, so both happen when the prompt is cancelled or
      // fails.
      dispatch(resetLoginState());
      throw new Error('Failed to login via bioauth');
    }
    return login ? dispatch(tryLoginWithSavedCredentials()) : undefined;
  };
