import { apiURL, shardURL } from '@korrin/api/baseUrls';
import { followPlace, noteSessionEnd, type Place, type Work, workOf } from '@korrin/api/belonging';
import {
  buildAppHeaders,
  IDLE_TIMEOUT_ERROR,
  LOGIN_ERROR_PLEASE_TRY_AGAIN,
  Method,
} from '@korrin/api/headers';
import { mayOnlyLook } from '@korrin/api/rights';
import { showAlert } from '@korrin/domain/dialogs';
import { INVALID_RESPONSE, SESSION_EXPIRED } from '@korrin/domain/failures';
import { isRecord } from '@korrin/domain/guards';
import { URLPrepends } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { notify } from '@korrin/platform/crashReports';
import type { Dispatch, MiddlewareAPI } from 'redux';
import { ActionTypes, requestTypes } from './actionTypes';
import { type CallFailure, readRetryDelay, SESSION_FORBIDDEN } from './callAnswer';
import type { AppThunk, CallAction } from './hooks';
import type { AnswerAction } from './reducerHelpers';
import { isTwoFactorEnabled, userNeedsTFA } from './selectors/admins';
import {
  currentShardIdState,
  getCurrentCluster,
  getCurrentOrganization,
  isAuthenticatedState,
  isUpdateRequired,
  isUserReadOnly,
} from './selectors/root';
import { type CallDescriptor, type CallResult, type CallTarget, callApi, isWholeAddress } from './sendCall';
import { leaveSession, noteSignIn, opensSession, takeSession } from './sharedSession';
import type { RootState } from './state';
import { addNetworkTransaction, TRANSACTIONS_TO_SAVE } from './transactions';

export { type CallFailure, SESSION_FORBIDDEN } from './callAnswer';
export { type CallConfig, type CallDescriptor, callApi } from './sendCall';
export { addNetworkTransaction, getNetworkTransactions, TRANSACTIONS_TO_SAVE } from './transactions';

/** The key under which an action describes a cloud call. */
export const CALL_API = '@@api/Call API';

const LOGIN = '/login/login';
const SIGN_IN_STEPS = /^\/(login|mobile)\//;
const TFA_REQUIRED = 'Please configure SMS two-factor authentication for this user';
/** Whether the cloud has refused a request for good, so that a retry is useless. */
export const isForbidden = (error: unknown): boolean => error === SESSION_FORBIDDEN || error === TFA_REQUIRED;

const UPDATE_APP = 'Update Tavrin Lumo App';

const t = makeTranslator({ scope: 'ENDPOINT_ERRORS' });

/** The cloud's messages after too many sign-in attempts, and the texts that the user sees instead. */
const CAPTCHA_TEXTS: Readonly<Record<string, () => string>> = {
  'Too many login attempts. Enter CAPTCHA.': () => t('LOGIN_ERRORS.CAPTCHA'),
  'Too many login attempts. You need to wait 5 minutes before trying again': () =>
    t('LOGIN_ERRORS.TOO_MANY_ATTEMPTS'),
  'Incorrect CAPTCHA. Please try again.': () => t('LOGIN_ERRORS.CAPTCHA_INCORRECT'),
};

const captchaTextFor = (message: unknown): string | undefined =>
  typeof message === 'string' && Object.hasOwn(CAPTCHA_TEXTS, message) ? CAPTCHA_TEXTS[message]() : undefined;

/** Texts that say more than the cloud's own, by endpoint and status. */
export const ENDPOINTS_TO_ERROR_CODES: Readonly<Record<string, Readonly<Record<number, string>>>> = {
  [LOGIN]: {
    500: t('LOGIN_ERRORS.INVALID_RESPONSE'),
    401: t('LOGIN_ERRORS.INVALID_EMAIL_PASSWORD'),
    422: t('LOGIN_ERRORS.NO_ENTERPRISE_ACCESS'),
    429: t('LOGIN_ERRORS.TOO_MANY_ATTEMPTS'),
    412: t('LOGIN_ERRORS.EMAIL_NOT_VERIFIED'),
    503: t('LOGIN_ERRORS.PLEASE_WAIT'),
  },
};

/** The texts by status apply only if the cloud has sent an error text of its own. Otherwise the failure has no `response`. */
export const getErrorMessageForEndpoint = (endpoint: string, { message, response }: CallFailure): unknown => {
  const texts = Object.hasOwn(ENDPOINTS_TO_ERROR_CODES, endpoint) ? ENDPOINTS_TO_ERROR_CODES[endpoint] : {};
  return captchaTextFor(message) ?? texts[Number(response?.status)] ?? message;
};

const CLOUD_BASES: readonly unknown[] = [undefined, URLPrepends.shard, URLPrepends.api, URLPrepends.portal];

const hasCloudBase = ({ endpoint, prepend }: CallDescriptor): boolean =>
  !isWholeAddress(endpoint) && CLOUD_BASES.includes(prepend);

/**
 * Whether a request goes to the cloud. Only the cloud's errors say something about the user's session, not those of a device's
 * status page or an outside service. The cloud's links to further pages of a list are whole URLs with its own host.
 */
const isCloudCall = (descriptor: CallDescriptor, { shardId, cluster }: CallTarget): boolean =>
  hasCloudBase(descriptor) ||
  [shardURL(shardId, cluster), apiURL(cluster)].some((base) => descriptor.endpoint.startsWith(`${base}/`));

/** Returns the shard that a response names. It becomes part of later requests' host, so only a number is accepted. */
const shardIn = (descriptor: CallDescriptor, response: unknown): number | undefined => {
  if (!hasCloudBase(descriptor) || !isRecord(response)) return undefined;
  return /^[1-9]\d{0,9}$/.test(String(response.shard_id)) ? Number(response.shard_id) : undefined;
};

/**
 * Returns the shard for a request. If the user has switched to an organisation on another shard, while a change was waiting for
 * its token, the change is still sent to the shard of its own organisation.
 */
export const shardFor = (place: Place, state: RootState): number | undefined =>
  (place.organization === getCurrentOrganization(state) ? undefined : place.shardId) ??
  currentShardIdState(state);

const checkDescriptor = ({ endpoint, types }: { endpoint: unknown; types: unknown }): void => {
  if (typeof endpoint !== 'string') throw new Error('Specify a string endpoint URL.');
  if (!Array.isArray(types) || types.length !== 3)
    throw new Error('Expected an array of three action types.');
  if (!types.every((type) => typeof type === 'string'))
    throw new Error('Expected action types to be strings.');
};

type Store = MiddlewareAPI<Dispatch, RootState>;

const endSession = ({ dispatch }: Store, reason: string, isUnheard = false): void => {
  void analytics.logEvent(reason);
  dispatch({ type: ActionTypes.WIPE_REDUX, isUnheard });
};

/** Returns an error text if the user has no write access. Shows an alert if the user must set up a second factor first. */
const explainRefusal = async (
  store: Store,
  state: RootState,
  { place, hasSessionEnded }: Work,
  isChange: boolean,
): Promise<string | undefined> => {
  if (!userNeedsTFA(state) || isTwoFactorEnabled(state)) {
    const isReadOnly = isUserReadOnly(state) || (isChange && (await mayOnlyLook(place)));
    return isReadOnly ? I18n.t('ADMIN.READ_ONLY.ERROR') : undefined;
  }
  void showAlert(I18n.t('ERROR'), I18n.t('INTRO_TWO_FACTOR.TFA_REQUIRED.ALERT'), () => {
    if (!hasSessionEnded()) endSession(store, 'logout_tfa_required', true);
  });
  return undefined;
};

const runCall = (store: Store, descriptor: CallDescriptor): Promise<unknown> => {
  const { dispatch } = store;
  const work = workOf(descriptor.belongsTo);
  const { place, hasSessionEnded, isWanted } = work;
  const { endpoint, types, config, meta = {}, tempShardId, parseError } = descriptor;
  const [requestType, successType, failureType] = types;
  dispatch({ type: requestType, meta });
  const state = store.getState();
  const target: CallTarget = {
    shardId: tempShardId || shardFor(place, state),
    cluster: getCurrentCluster(state),
  };
  const isCloud = isCloudCall(descriptor, target);
  // A request belongs to a session if the user is signed in, or at least has chosen an organisation. The steps of the sign-in
  // itself go on, even if the store is wiped meanwhile.
  const wasSignedIn = place.isSignedIn || (place.organization !== undefined && !SIGN_IN_STEPS.test(endpoint));
  const hasUserLeft = () => wasSignedIn && hasSessionEnded();
  const isElsewhere = () => !isWanted() && (wasSignedIn || !hasSessionEnded());
  const isSaved = TRANSACTIONS_TO_SAVE.includes(requestType);
  const isLiveTool = requestType === ActionTypes.LT_REQUEST;

  /** Sends the request, or a retry. The user may meanwhile have signed out, or moved on to another site or organisation. */
  const send = async (): Promise<unknown> => {
    if (hasUserLeft()) return handleCallApiError(new Error(SESSION_EXPIRED));
    // A change that the user has asked for is still sent after the user has moved on.
    if (config.method === Method.get && isElsewhere()) return dispatch({ meta, type: successType });
    return callApi({ ...descriptor, ...target }).then(handleCallApiSuccess, handleCallApiError);
  };

  const handleCallApiSuccess = ({ response: answer, linkHeader }: CallResult): unknown => {
    // The next user must not see the response for the previous one.
    if (hasUserLeft()) return handleCallApiError(new Error(SESSION_EXPIRED));
    // If the user has moved on, neither the store nor the caller gets the response, but the request still ends.
    const response = isElsewhere() ? undefined : answer;
    if (isSaved) addNetworkTransaction(endpoint, config, response);
    const shardId = shardIn(descriptor, response);
    // An organisation that was chosen meanwhile may be on another shard.
    if (shardId && getCurrentOrganization(store.getState()) === place.organization)
      dispatch({ type: ActionTypes.SET_CURRENT_SHARD_ID, shardId });
    if (isLiveTool && isRecord(response) && (response.success === false || response.success === 0)) {
      return handleCallApiError({ response });
    }
    try {
      return dispatch({ meta, linkHeader, response, type: successType });
    } catch (error) {
      // If a reducer can't handle the response, the request must still end. Otherwise a screen would wait for ever.
      notify(error, successType);
      return handleCallApiError(new Error(INVALID_RESPONSE));
    }
  };

  const handleCallApiError = async (failure: CallFailure): Promise<unknown> => {
    const current = store.getState();
    const error = getErrorMessageForEndpoint(endpoint, failure) || t('GENERIC_ERROR_MESSAGE');
    const { answer } = failure;
    let rejection = parseError ? parseError(failure) : error;
    // Both errors below mean that the session is over, the second one only if there was a session before the request.
    const hadSession = wasSignedIn || (endpoint !== LOGIN && SIGN_IN_STEPS.test(endpoint));
    if (rejection === IDLE_TIMEOUT_ERROR || (hadSession && rejection === LOGIN_ERROR_PLEASE_TRY_AGAIN))
      rejection = SESSION_EXPIRED;
    if (isSaved && !hasUserLeft()) addNetworkTransaction(endpoint, config, { status: answer?.status, error });

    const fail = (): Promise<never> => {
      dispatch({ type: failureType, error, meta });
      return Promise.reject(rejection);
    };
    // Another user may have signed in meanwhile, whom the steps below must not affect.
    if (hasUserLeft()) return fail();

    if (answer?.status === 429 && config.method === Method.get) {
      const delay = readRetryDelay(answer.headers.get('retry-after'));
      return new Promise((resolve) => setTimeout(resolve, delay)).then(send);
    }
    // A request from before the sign-in says nothing about the session that is open now.
    const isOwnSession = wasSignedIn || !isAuthenticatedState(current);
    if (error === SESSION_EXPIRED && isCloud && isOwnSession) {
      endSession(store, 'logout_session_expired');
      // The sign-in form shows this error, so that the user knows why the form has appeared.
      dispatch({ type: ActionTypes.LOGIN_FAILURE, error });
    }
    if (isCloud && !meta.skipTwoFactorCheck && isForbidden(error)) {
      const isChange = error === SESSION_FORBIDDEN && config.method !== Method.get;
      rejection = (await explainRefusal(store, current, work, isChange)) ?? rejection;
      if (hasUserLeft()) return fail();
    }
    if (captchaTextFor(failure.message) || error === ENDPOINTS_TO_ERROR_CODES[LOGIN][429]) {
      dispatch({ type: ActionTypes.SHOW_CAPTCHA });
    }
    if (isUpdateRequired(current) && error !== UPDATE_APP) {
      dispatch({ type: ActionTypes.RESET_UPDATE_REQUIRED });
    } else if (isCloud && answer?.status === 426) {
      endSession(store, 'logout_update_required', true);
      dispatch({ type: ActionTypes.SET_UPDATE_REQUIRED });
    }
    return fail();
  };

  return send();
};

const describesCall = (action: unknown): action is CallAction =>
  isRecord(action) && Boolean(action[CALL_API]);

/** Sends the requests that actions describe, and dispatches their results. Also records when a session starts or ends. */
export const apiMiddleware = (store: Store) => {
  followPlace(() => {
    const state = store.getState();
    const { auth, kvoconf, preferences } = state;
    return {
      isSignedIn: auth.isAuthenticated,
      isReadOnly: isUserReadOnly(state),
      organization: kvoconf.currentOrganization,
      shardId: kvoconf.currentShardId ?? undefined,
      network: kvoconf.currentNetwork,
      timespan: preferences.timespan,
    };
  });
  return (next: (action: unknown) => unknown) => (action: unknown) => {
    if (describesCall(action)) {
      const descriptor = action[CALL_API];
      checkDescriptor(descriptor);
      return runCall(store, descriptor);
    }
    if (isRecord(action) && action.type === ActionTypes.WIPE_REDUX) {
      const state = store.getState();
      noteSessionEnd();
      leaveSession(state, action.isUnheard ? shardURL(currentShardIdState(state)) : undefined);
    }
    const result = next(action);
    if (isRecord(action)) {
      if (opensSession(action.response)) store.dispatch(takeSession());
      else noteSignIn(action.response);
    }
    return result;
  };
};

/** An action that describes a call; `Response` is the type of the answer that its creator expects. */
export const callApiAction = <Response = unknown>(descriptor: CallDescriptor): CallAction<Response> => ({
  [CALL_API]: descriptor,
});

export interface CSRFTokenAnswer {
  csrf_token: string;
  /** Says whether the user has yet to set up SMS codes. */
  state?: { destination?: string; options?: { xhr_text?: string; error?: string } };
}

/** Rejects a response without a token, so that the change isn't sent. A server on the way may have emptied the response. */
const checkToken = (answer: CSRFTokenAnswer): CSRFTokenAnswer => {
  if (!answer.csrf_token) throw new Error(INVALID_RESPONSE);
  return answer;
};

export const fetchCSRFToken = (tempShardId?: number | string): CallAction<CSRFTokenAnswer> =>
  callApiAction({
    endpoint: '/mobile/token',
    types: requestTypes('CSRF_TOKEN'),
    callback: checkToken,
    tempShardId: tempShardId === undefined ? undefined : String(tempShardId),
    config: {
      method: Method.post,
      headers: { ...buildAppHeaders(), 'X-Requested-With': 'XMLHttpRequest' },
    },
  });

/** Makes the described call with a fresh token, without which the cloud refuses writes. */
export const wrapApiActionWithCSRF =
  <Response = unknown>(descriptor: CallDescriptor): AppThunk<Promise<AnswerAction<Response>>> =>
  async (dispatch, getState) => {
    const work = workOf(descriptor.belongsTo);
    const { response } = await dispatch(fetchCSRFToken(shardFor(work.place, getState())));
    const headers = { ...descriptor.config.headers, 'X-CSRF-Token': response.csrf_token };
    const config = { ...descriptor.config, headers };
    return dispatch(callApiAction<Response>({ ...descriptor, config, belongsTo: work }));
  };
