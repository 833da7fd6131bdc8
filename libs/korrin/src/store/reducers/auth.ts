/*
 * Tracks how far a sign-in has come and what its screens need. Requests set `isFetching` and clear
 * the message, answers pass through `signInAnswered`, which asks `fieldsOfMode` what the mode
 * adds, and `ORG_CHOSEN` finally opens the app. A successful call can still carry an error text,
 * so the success handlers read one too. The two-factor flags outlive a single step, so the result
 * of an action depends on what earlier answers have left in the state.
 */
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { ActionTypes } from '../actionTypes';
import type { LoginOrg, LoginSecurity } from '../records';
import { type AnswerAction, createReducer, type FailureAction } from '../reducerHelpers';

export interface AuthState {
  isFetching: boolean;
  isSSOInProgress: boolean;
  isResettingPassword: boolean;
  idleTimeoutSessionExpired: boolean;
  /** An organisation has been chosen after the sign-in, so the app is open. */
  isAuthenticated: boolean;
  /**
   * Stays set through further sign-ins of the same user, until another user signs in or the state
   * is wiped.
   */
  resetTwoFactor: boolean;
  showCaptcha: boolean;
  /**
   * Empty when there is nothing to report.
   */
  errorMessage: string;
  /** Never stored on the phone or computer. */
  twoFactorSecret: string | null;
  twoFactorUsername: string | null;
  lastTwoDigitOfBackup: string | null;
  smsBackup: string | null;
  smsPrimary: string | null;
  smsSecondary: string | null;
  updateRequired: boolean;
  /**
   * Set by an answer with organisations to choose from or by the destination in a token answer.
   * The end of a session clears it.
   */
  requiresTwoFactor: boolean;
  /**
   * Undefined after a sign-in answer without organisations, so readers can't count on a list.
   */
  loginOrgs?: LoginOrg[];
  /** By organisation. */
  loginSecurity: Record<string, LoginSecurity>;
  rememberMe: boolean;
  /**
   * When the user chose to be remembered, in milliseconds since 1970, or 0 without such a choice.
   */
  rememberMeTimestamp: number;
  loginContext?: unknown;
  /** The e-mail address that was used for the latest sign-in. */
  signingIn?: string;
}

export const initialState: AuthState = {
  isFetching: false,
  isSSOInProgress: false,
  isResettingPassword: false,
  idleTimeoutSessionExpired: false,
  isAuthenticated: false,
  resetTwoFactor: false,
  showCaptcha: false,
  errorMessage: '',
  twoFactorSecret: null,
  twoFactorUsername: null,
  lastTwoDigitOfBackup: null,
  smsBackup: null,
  smsPrimary: null,
  smsSecondary: null,
  updateRequired: false,
  requiresTwoFactor: false,
  loginOrgs: [],
  loginSecurity: {},
  rememberMe: false,
  rememberMeTimestamp: 0,
};

/** The fields of a sign-in response that this reducer reads. Which ones are present depends on `mode`. */
export interface LoginAnswerFields {
  mode?: string;
  primary?: string | null;
  secondary?: string | null;
  /**
   * Read for the mode `two_factor`, whereas `sms` has its numbers at the top level.
   */
  data?: { primary?: string | null };
  orgs?: LoginOrg[];
  error?: string;
}

interface TokenAnswer {
  state?: { destination?: string; options?: { error?: string } };
}

interface TwoFactorSecretAnswer {
  secret: string;
  auth_username: string;
  last_two_digits_primary: string;
}

/**
 * 30 days in milliseconds, the unit of `Date.now()`.
 */
const REMEMBER_ME_MS = 30 * 24 * 60 * 60 * 1000;

/**
 * Both parts are needed: the flag itself stays true after the period has run out, and only the
 * time tells that it no longer counts.
 */
const isRemembered = ({ rememberMe, rememberMeTimestamp }: AuthState): boolean =>
  rememberMe && rememberMeTimestamp + REMEMBER_ME_MS > Date.now();

/** What each mode of a sign-in answer adds to the state. */
function fieldsOfMode(state: AuthState, answer: LoginAnswerFields): Partial<AuthState> {
  if (answer.mode === 'sms') {
    return { smsPrimary: answer.primary ?? null, smsSecondary: answer.secondary ?? null };
  }
  // In other builds this mode falls through to the end and adds nothing.
  if (answer.mode === 'two_factor' && __TAVRIN_LUMO__) return { smsBackup: answer.data?.primary ?? null };
  if (answer.mode === 'org_choose') {
    // A missing list counts as no demand. The result replaces the flag in both directions, so an
    // answer without such an organisation also clears an earlier demand.
    const isWanted = answer.orgs?.some((org) => org.two_factor_auth_enabled === true) ?? false;
    return { requiresTwoFactor: isWanted && !isRemembered(state) };
  }
  // Unknown and missing modes leave the numbers and flags of earlier steps as they are.
  return {};
}

/**
 * The fields of the mode come after the old state so that they win. `isAuthenticated` stays
 * untouched, because an organisation may still have to be chosen.
 */
const signInAnswered = (state: AuthState, { response }: AnswerAction<LoginAnswerFields>): AuthState => ({
  ...state,
  ...fieldsOfMode(state, response),
  loginOrgs: response.orgs,
  errorMessage: response.error || '',
  isFetching: false,
});

/**
 * The action is partial because a failure action comes here too. It has no `response`, which gives
 * an empty message.
 */
const stepAnswered = (
  state: AuthState,
  action: Partial<AnswerAction<{ error?: string } | null>>,
): AuthState => ({
  ...state,
  isFetching: false,
  errorMessage: action.response?.error || '',
});

/** Clears the two-factor flags of an earlier user, which must not affect the next one. */
const nothingToSetUp = { requiresTwoFactor: false, resetTwoFactor: false };

/**
 * Clears the old message at once, so that it doesn't stand beside the new attempt.
 */
const stepStarted = (state: AuthState): AuthState => ({ ...state, isFetching: true, errorMessage: '' });

/**
 * Keeps everything else, such as the organisations and the remembered choice. `WIPE_REDUX` is what
 * resets those.
 */
const sessionEnded = (state: AuthState): AuthState => ({
  ...state,
  isAuthenticated: false,
  requiresTwoFactor: false,
  idleTimeoutSessionExpired: false,
});

/**
 * Makes a handler for a fixed value. Asking for a reset and carrying it out share the one flag, so
 * the end of either clears it.
 */
const resettingPassword =
  (isResettingPassword: boolean) =>
  (state: AuthState): AuthState => ({ ...state, isResettingPassword });

/**
 * The response replaces the organisation's whole entry and leaves those of other organisations
 * alone. Reading and saving the settings both end here.
 */
const securityAnswered = (
  state: AuthState,
  { response, meta }: AnswerAction<LoginSecurity, { organizationId: string }>,
): AuthState => ({
  ...state,
  loginSecurity: { ...state.loginSecurity, [meta.organizationId]: response },
});

/**
 * At a sign-in, the two-factor flags are cleared only if an earlier address is known and differs.
 * Ada after Ada keeps them, Bo after Ada loses them, and a first sign-in keeps what a token answer
 * has already set. When the condition is false, spreading it adds no fields.
 */
export const auth = createReducer<AuthState>(initialState, {
  // Codes must go to the numbers of the user who signs in now, so clear those of the previous user.
  [ActionTypes.LOGIN_REQUEST]: (state, { meta }: { meta?: { user?: string } }) => ({
    ...stepStarted(state),
    ...(state.signingIn !== undefined && state.signingIn !== meta?.user && nothingToSetUp),
    signingIn: meta?.user,
    showCaptcha: false,
    smsBackup: null,
    smsPrimary: null,
    smsSecondary: null,
  }),
  [ActionTypes.OTP_AUTH_REQUEST]: stepStarted,
  [ActionTypes.TWO_FACTOR_REQUEST]: stepStarted,

  [ActionTypes.LOGIN_SUCCESS]: signInAnswered,
  [ActionTypes.OTP_AUTH_SUCCESS]: signInAnswered,
  [ActionTypes.TWO_FACTOR_SUCCESS]: signInAnswered,

  [ActionTypes.LOGIN_FAILURE]: (state, { error }: FailureAction) => ({
    ...state,
    isFetching: false,
    isAuthenticated: false,
    errorMessage: error,
  }),
  // Leaves `errorMessage` as it is, unlike a failed login.
  [ActionTypes.OTP_AUTH_FAILURE]: (state) => ({ ...state, isFetching: false, isAuthenticated: false }),
  [ActionTypes.TWO_FACTOR_FAILURE]: stepAnswered,
  [ActionTypes.SMS_AUTH_RETRY_SUCCESS]: stepAnswered,
  [ActionTypes.OTP_AUTH_RETRY_SUCCESS]: stepAnswered,

  // The `||` makes the demand stick: once true, a destination such as "home" can't undo it. The
  // message has no such memory and is emptied by an answer without an error.
  [ActionTypes.CSRF_TOKEN_SUCCESS]: (state, { response }: AnswerAction<TokenAnswer | null>) => ({
    ...state,
    requiresTwoFactor: state.requiresTwoFactor || response?.state?.destination === 'sms_auth_config',
    errorMessage: response?.state?.options?.error || '',
  }),
  [ActionTypes.SHOW_CAPTCHA]: (state) => ({ ...state, showCaptcha: true }),
  // Choosing again restarts the 30 days.
  [ActionTypes.STORE_TFA_REMEMBER_ME]: (state, { response }: { response: boolean }) => ({
    ...state,
    rememberMe: response,
    rememberMeTimestamp: response ? Date.now() : 0,
  }),

  // The one place that sets `isAuthenticated` to true. A successful sign-in alone doesn't.
  [ActionTypes.ORG_CHOSEN]: (state) => ({ ...state, isAuthenticated: true }),
  [ActionTypes.FINISHED_ADDITIONAL_LOGIN_REQUESTS]: (state) => ({ ...state, isFetching: false }),
  // Differs from the end of a session in that it keeps `idleTimeoutSessionExpired`, so the notice
  // about the timeout survives a restart of the sign-in.
  [ActionTypes.RESET_LOGIN_STATE]: (state) => ({
    ...state,
    isFetching: false,
    isAuthenticated: false,
    requiresTwoFactor: false,
  }),
  [ActionTypes.LOGOUT_SUCCESS]: sessionEnded,
  [ActionTypes.DELETE_ORGANIZATION_SUCCESS]: sessionEnded,

  [ActionTypes.REQUEST_PASSWORD_RESET_REQUEST]: resettingPassword(true),
  [ActionTypes.REQUEST_PASSWORD_RESET_SUCCESS]: resettingPassword(false),
  [ActionTypes.REQUEST_PASSWORD_RESET_FAILURE]: resettingPassword(false),
  [ActionTypes.PASSWORD_RESET_REQUEST]: resettingPassword(true),
  [ActionTypes.PASSWORD_RESET_SUCCESS]: resettingPassword(false),
  [ActionTypes.PASSWORD_RESET_FAILURE]: resettingPassword(false),

  [ActionTypes.GET_TWO_FACTOR_SECRET_SUCCESS]: (
    state,
    { response }: AnswerAction<TwoFactorSecretAnswer>,
  ) => ({
    ...state,
    twoFactorSecret: response.secret,
    twoFactorUsername: response.auth_username,
    lastTwoDigitOfBackup: response.last_two_digits_primary,
  }),
  [ActionTypes.GET_LOGIN_SECURITY_SUCCESS]: securityAnswered,
  [ActionTypes.SET_LOGIN_SECURITY_SUCCESS]: securityAnswered,
  [ActionTypes.SET_RESET_TFA]: (state) => ({ ...state, resetTwoFactor: true }),

  [ActionTypes.SET_UPDATE_REQUIRED]: (state) => ({ ...state, updateRequired: true }),
  [ActionTypes.RESET_UPDATE_REQUIRED]: (state) => ({ ...state, updateRequired: false }),
  [ActionTypes.IDLE_TIMEOUT_SESSION_EXPIRED]: (state) => ({ ...state, idleTimeoutSessionExpired: true }),
  [ActionTypes.RESET_IDLE_TIMEOUT_SESSION_EXPIRED]: (state) => ({
    ...state,
    idleTimeoutSessionExpired: false,
  }),
  [ActionTypes.SET_SSO_IN_PROGRESS]: (state, { isInProgress }: { isInProgress: boolean }) => ({
    ...state,
    isSSOInProgress: isInProgress,
  }),

  STORE_VERIFY_EMAIL_CONTEXT: (state, { context }: { context: unknown }) => ({
    ...state,
    loginContext: context,
  }),
  // Takes the field out instead of setting it to undefined, so the state has the same keys as
  // `initialState` again.
  CLEAR_VERIFY_EMAIL_CONTEXT: ({ loginContext: _, ...state }) => state,

  // Keep what the sign-in page shows about the end of the session, and whether the user wants to be remembered.
  [ActionTypes.WIPE_REDUX]: (state) => ({
    ...initialState,
    updateRequired: state.updateRequired,
    idleTimeoutSessionExpired: state.idleTimeoutSessionExpired,
    rememberMe: state.rememberMe,
    rememberMeTimestamp: state.rememberMeTimestamp,
  }),
});
