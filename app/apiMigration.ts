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

/** Requests of `api/` that name no other server go to the organisation's shard. The older `callApi` chooses among more hosts. */
export const buildUrl = (endpoint: string, place = workFor('session').place): string => {
  const state = store.getState();
  return makeFullURL({
    endpoint,
    cluster: getCurrentCluster(state),
    shardId: shardFor(place, state) ?? MASTER_ID,
  });
};

/** Only the cloud's responses can end the session, not those of a device's status page or an outside service. */
const isFromCloud = ({ url }: Response): boolean => {
  const cluster = getCurrentCluster(store.getState());
  const shards = Array.from(url.matchAll(/\/(?:\/n|shard\/)(\d+)/g), ([, id]) => shardURL(id, cluster));
  // In the browser build, these base URLs are paths on the page's own server.
  return [masterURL(cluster), apiURL(cluster), lumoPortalURL(cluster), ...shards].some((base) =>
    url.startsWith(new URL(`${base}/`, getPageAddress() ?? undefined).href),
  );
};

/**
 * Whether the response is to any sign-in request but the one with the password. Most of the others, such as sending a code, need
 * a session.
 */
const isSignInStep = ({ url }: Response): boolean => /\/(login\/(?!login\b)|lumo\/email_otp_code)/.test(url);

/** Several responses may report the same error at once. Only the first one ends the session. */
const endOn =
  (error: string, end: (response: Response) => void) =>
  async (response: Response): Promise<void> => {
    if (!isFromCloud(response)) return;
    const { hasSessionEnded } = workFor('session');
    const body = await safeParseResponseJson(response);
    const errors = isRecord(body) && Array.isArray(body.errors) ? body.errors : [];
    if (errors.includes(error) && !hasSessionEnded()) end(response);
  };

/** Signs the user out. If there was a session, the sign-in form then says that it has expired. */
const endSession = (response: Response): void => {
  const hadSession = isAuthenticatedState(store.getState()) || isSignInStep(response);
  store.dispatch({ type: ActionTypes.WIPE_REDUX });
  if (hadSession) store.dispatch(setAuthFail(SESSION_EXPIRED));
};

export const handleIdleTimeoutResponse = endOn(IDLE_TIMEOUT_ERROR, (response) => {
  void analytics.logEvent(IDLE_TIMEOUT_ERROR);
  endSession(response);
  // Shown even before the sign-in is complete: the session may expire while the user waits for a code.
  store.dispatch(setAuthFail(SESSION_EXPIRED));
  store.dispatch({ type: ActionTypes.IDLE_TIMEOUT_SESSION_EXPIRED });
});

export const handleLoginErrorResponse = endOn(LOGIN_ERROR_PLEASE_TRY_AGAIN, endSession);

/** Ends the session when the cloud answers a request with its sign-in page. The older `callApi` handles that itself. */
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
