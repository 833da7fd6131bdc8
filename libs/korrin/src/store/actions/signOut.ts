/*
 * Signs the user out, manages passwords, two-factor authentication and login security, and creates
 * small actions for the auth state. Most functions only describe a request, which runs when the
 * caller dispatches it. Signing out and verifying a code do more: the first must not touch a
 * session that began meanwhile, and the second sorts failures by whether the code was really
 * refused. The login security thunks take the current organisation from the state on dispatch.
 */
import { workFor } from '@korrin/api/belonging';
import { failureText, INVALID_RESPONSE, isSessionEnd } from '@korrin/domain/failures';
import { removeSpaces } from '@korrin/domain/units';
import { analytics } from '@korrin/platform/analytics';
import { isWeb } from '@korrin/platform/build';
import { clearCookies, clearSavedCookies } from '@korrin/platform/cookies';
import { setCrashUser } from '@korrin/platform/crashReports';
import { openPopup, replaceLocation } from '@korrin/platform/page';
import { deletePageCookie } from '@korrin/platform/pageCookies';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { LoginSecurity } from '../records';
import { getCurrentOrganization } from '../selectors/root';
import { path, request, requestWithToken, type Success } from './cloudRequest';
import { cometDisconnect } from './liveUpdates';

/** Ends the session in the cloud, then deletes the app's data of the session. Saved credentials stay. */
export const logoutUser = (): AppThunk<Promise<void>> => async (dispatch) => {
  // Taken before the request, so that the later checks concern the session that was open when the
  // sign-out began.
  const { hasSessionEnded } = workFor('session');
  try {
    await dispatch(requestWithToken('LOGOUT', 'POST', '/login/logout'));
  } catch (failure) {
    // A failure matters only while that session is still open, and then nothing is deleted. If it
    // has ended anyway, the error is dropped and the check below returns.
    if (!hasSessionEnded()) throw failure;
  }
  // If the response was late, another user may have signed in meanwhile.
  if (hasSessionEnded()) return;
  void analytics.logEvent('logout_manual');
  setCrashUser(null);
  if (isWeb()) deletePageCookie('theme');
  // The live connection is closed before the wipe, while the state is still intact.
  dispatch(cometDisconnect());
  dispatch({ type: ActionTypes.WIPE_REDUX });
  // Awaited, so the sign-out resolves only after the cookies are cleared. If clearing fails, the
  // saved cookies aren't cleared either, and the promise rejects.
  await clearCookies();
  clearSavedCookies();
};

/** Signs out in the app only. In a browser, the cloud is notified before the next request. */
export const wipeRedux = () => ({ type: ActionTypes.WIPE_REDUX, isUnheard: true });

export const updateLumoPassword = (
  old_password: string,
  new_password: string,
  new_password_confirmation: string,
) =>
  requestWithToken('UPDATE_PASSWORD', 'POST', '/lumo/update_password', {
    body: { old_password, new_password, new_password_confirmation },
  });

export interface TwoFactorInfo {
  secret: string;
  auth_username: string;
  /**
   * May be missing or null, so check it before showing the digits.
   */
  last_two_digits_primary?: string | null;
}

export const getTwoFactorInfo = () =>
  request<TwoFactorInfo>('GET_TWO_FACTOR_SECRET', 'GET', '/manage/users/sms_auth_app', {
    mustBeReadable: true,
  });

/** The keys of the response's `one_time_codes` are the recovery codes, which the user sees only once. */
export const enableTwoFactor = () =>
  requestWithToken<{ one_time_codes: Record<string, unknown> }>(
    'ENABLE_TWO_FACTOR',
    'POST',
    '/manage/users/sms_auth_app',
    { body: { verify_continue: true, disable_sms: 'true' } },
  );

/** Thrown if the cloud couldn't check the code, which may well be correct. */
export class UncheckedCode extends Error {}

/**
 * Sends a code and separates a refusal from a check that didn't take place. A 400 response
 * rethrows the original failure, because the code was refused. A 503, no response at all, or a
 * successful status with an unreadable body throws `UncheckedCode`, so the user can try the same
 * code again.
 */
export const verifyTwoFactorWorks =
  (code: string, phone = 'app', primary = false): AppThunk<Promise<Success>> =>
  async (dispatch) => {
    // Set by `parseError` while the request is handled and read in the catch block below, since
    // the failure alone doesn't tell the two cases apart.
    let isRefused = false;
    const call = requestWithToken('VERIFY_TWO_FACTOR', 'POST', '/manage/users/sms_auth_verify', {
      body: { code: removeSpaces(code), phone, which: primary ? 'primary' : 'app' },
      parseError: ({ message, answer }) => {
        isRefused =
          answer !== undefined && answer.status < 500 && !(answer.ok && message === INVALID_RESPONSE);
        return message;
      },
    });
    try {
      // The `await` is needed: without it, a rejection would leave the function without passing
      // through the catch block.
      return await dispatch(call);
    } catch (failure) {
      // The end of a session keeps its own failure, so that callers can still recognise it.
      throw isRefused || isSessionEnd(failure) ? failure : new UncheckedCode(failureText(failure));
    }
  };

/**
 * The response has its own `success` flag, which isn't examined here, so callers must read it and
 * not rely on the promise having resolved.
 */
export const reauthforTwoFactor = (password: string) =>
  requestWithToken<{ success: boolean; message?: string }>(
    'REAUTHENTICATE_FOR_TWO_FACTOR',
    'POST',
    '/manage/zadudozaz/reauthenticate',
    { body: { password, format: 'json' } },
  );

/**
 * The cloud's word for the backup phone is `primary`, here as well as in the `remove_primary` of
 * `removeBackup`.
 */
export const sendTwoFactorBackupCode = (phone: string) =>
  requestWithToken('SEND_TWO_FACTOR_CODE_TO_BACKUP', 'POST', '/manage/users/send_code_xhr', {
    body: { which: 'primary', phone },
  });

export const enableBackup = () =>
  requestWithToken<{ success: boolean; error?: string }>(
    'ENABLE_TWO_FACTOR_BACKUP',
    'POST',
    '/manage/users/sms_auth_enable',
  );

export const removeBackup = () =>
  requestWithToken('DISABLE_TWO_FACTOR_BACKUP', 'POST', '/manage/users/sms_auth_config', {
    body: { sms_auth_state: 'remove_primary' },
  });

export const disableTwoFactor = () =>
  requestWithToken('DISABLE_TWO_FACTOR', 'POST', '/manage/users/sms_auth_disable');

const loginSecurityPath = (organizationId: string | undefined) =>
  path`/api/v1/organizations/${organizationId}/loginSecurity`;

export const fetchLoginSecurity = (): AppThunk<Promise<Success<LoginSecurity>>> => (dispatch, getState) => {
  // The same id goes into the path and `meta`, so the response can be matched to its organisation
  // even if the user has switched since.
  const organizationId = getCurrentOrganization(getState());
  return dispatch(
    request<LoginSecurity>('GET_LOGIN_SECURITY', 'GET', loginSecurityPath(organizationId), {
      meta: { organizationId },
    }),
  );
};

/**
 * Sends the settings as they are given, without merging them with those in the state.
 */
export const updateLoginSecurity =
  (settings: LoginSecurity): AppThunk<Promise<Success<LoginSecurity>>> =>
  (dispatch, getState) => {
    const organizationId = getCurrentOrganization(getState());
    return dispatch(
      requestWithToken<LoginSecurity>('SET_LOGIN_SECURITY', 'PUT', loginSecurityPath(organizationId), {
        body: settings,
        meta: { organizationId },
      }),
    );
  };

export const showUpdateAlert = () => ({ type: ActionTypes.SET_UPDATE_REQUIRED });
export const resetUpdateAlert = () => ({ type: ActionTypes.RESET_UPDATE_REQUIRED });

export const setResetTFAFlow = (): AppThunk => (dispatch) => {
  dispatch({ type: ActionTypes.SET_RESET_TFA });
};

/**
 * Puts a message on the login page. The sign-in code uses it for failures that the login request
 * doesn't report itself, such as a missing token.
 */
export const setAuthFail = (error: string) => ({ type: ActionTypes.LOGIN_FAILURE, error });

export const setSSOInProgress = (isInProgress: boolean) => ({
  type: ActionTypes.SET_SSO_IN_PROGRESS,
  isInProgress,
});

/**
 * This action and the next use literal type names instead of `ActionTypes`, so a reducer has to
 * match these exact strings.
 */
export const storeLoginContext = (context: unknown) => ({ type: 'STORE_VERIFY_EMAIL_CONTEXT', context });
export const clearLoginContext = () => ({ type: 'CLEAR_VERIFY_EMAIL_CONTEXT' });

/** Returns a text that deletes the cookie when it's assigned to `document.cookie`. */
export const generateDeleteCookieString = (name: string): string =>
  `${name}=; expires=Thu, 01 Jan 1970 00:00:00 UTC;`;

/** Opens the demonstration in this page, and the app in a new window. */
export const openWebAppLiveDemo = (url: string): void => {
  // The window is opened first, because the script of this page may not run on once its location
  // is replaced.
  openPopup('/', 'Tavrin Lumo Demo');
  replaceLocation(url);
};
