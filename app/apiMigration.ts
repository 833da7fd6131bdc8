import { registerFetchErrorListener, safeParseResponseJson } from '@korrin/api/apiFetch';
import { apiURL, lumoPortalURL, makeFullURL, masterURL, shardURL } from '@korrin/api/baseUrls';
import { workFor } from '@korrin/api/belonging';
import {
  buildAppHeaders,
  IDLE_TIMEOUT_ERROR,
  isLoginPage,
  LOGIN_ERROR_PLEASE_TRY_AGAIN,
} from '@korrin/api/headers';
import { setHeadersBuilder, setUriBuilder } from '@korrin/api/request';
import { followRights } from '@korrin/api/rights';
import { MASTER_ID } from '@korrin/domain/constants';
import { SESSION_EXPIRED } from '@korrin/domain/failures';
import { isRecord } from '@korrin/domain/guards';
import { analytics } from '@korrin/platform/analytics';
import { getPageAddress } from '@korrin/platform/page';
import { fetchNetworkAccessRoles } from '@korrin/store/actions/organizations';
import { setAuthFail } from '@korrin/store/actions/signOut';
import { ActionTypes } from '@korrin/store/actionTypes';
import { shardFor } from '@korrin/store/callApi';
import { getCurrentCluster, isAuthenticatedState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';

/** The newer request road sends every path to the shard; the older one knows other hosts too. */
export const buildUrl = (endpoint: string, place = workFor('session').place): string => {
  const state = store.getState();
  return makeFullURL({
    endpoint,
    cluster: getCurrentCluster(state),
    shardId: shardFor(place, state) ?? MASTER_ID,
  });
};

/** Only the cloud knows how the session stands: no device's status page does, and no outside service. */
const isFromCloud = ({ url }: Response): boolean => {
  const cluster = getCurrentCluster(store.getState());
  const shards = Array.from(url.matchAll(/\/(?:\/n|shard\/)(\d+)/g), ([, id]) => shardURL(id, cluster));
  // The browser build's addresses are paths of the page's own server.
  return [masterURL(cluster), apiURL(cluster), lumoPortalURL(cluster), ...shards].some((base) =>
    url.startsWith(new URL(`${base}/`, getPageAddress() ?? undefined).href),
  );
};

/** The steps after the password go on in the session that it began. */
const isSignInStep = ({ url }: Response): boolean => /\/(login\/(?!login\b)|lumo\/email_otp_code)/.test(url);

/** Several calls may bring the same news at once; the first of them ends the session. */
const endOn =
  (error: string, end: (response: Response) => void) =>
  async (response: Response): Promise<void> => {
    if (!isFromCloud(response)) return;
    const { hasSessionEnded } = workFor('session');
    const body = await safeParseResponseJson(response);
    const errors = isRecord(body) && Array.isArray(body.errors) ? body.errors : [];
    if (errors.includes(error) && !hasSessionEnded()) end(response);
  };

/** The sign-in form that follows says why it is there. */
const endSession = (response: Response): void => {
  const hadSession = isAuthenticatedState(store.getState()) || isSignInStep(response);
  store.dispatch({ type: ActionTypes.WIPE_REDUX });
  if (hadSession) store.dispatch(setAuthFail(SESSION_EXPIRED));
};

export const handleIdleTimeoutResponse = endOn(IDLE_TIMEOUT_ERROR, (response) => {
  void analytics.logEvent(IDLE_TIMEOUT_ERROR);
  endSession(response);
  // Also on the way in, when a code took longer than its session lasts.
  store.dispatch(setAuthFail(SESSION_EXPIRED));
  store.dispatch({ type: ActionTypes.IDLE_TIMEOUT_SESSION_EXPIRED });
});

export const handleLoginErrorResponse = endOn(LOGIN_ERROR_PLEASE_TRY_AGAIN, endSession);

/** Ends the session when a newer request was answered by the sign-in page. The older requests see to that themselves. */
export const handleLoginPage = (response: Response): void => {
  if (!isLoginPage(response) || !isFromCloud(response) || !isAuthenticatedState(store.getState())) return;
  void analytics.logEvent('logout_session_expired');
  endSession(response);
};

/** Joins the request layer to the store. The listeners stay for the whole run. */
export default function initApiMigration(): void {
  registerFetchErrorListener(handleIdleTimeoutResponse);
  registerFetchErrorListener(handleLoginErrorResponse);
  registerFetchErrorListener(handleLoginPage);
  setUriBuilder(buildUrl);
  setHeadersBuilder(buildAppHeaders);
  followRights(() => store.dispatch(fetchNetworkAccessRoles()));
}
