import { registerFetchErrorListener, safeParseResponseJson } from '@korrin/api/apiFetch';
import { apiURL, lumoPortalURL, makeFullURL, masterURL, shardURL } from '@korrin/api/baseUrls';
import { buildAppHeaders, IDLE_TIMEOUT_ERROR, LOGIN_ERROR_PLEASE_TRY_AGAIN } from '@korrin/api/headers';
import { setHeadersBuilder, setUriBuilder } from '@korrin/api/request';
import { MASTER_ID } from '@korrin/domain/constants';
import { analytics } from '@korrin/platform/analytics';
import { getPageAddress } from '@korrin/platform/page';
import { setAuthFail } from '@korrin/store/actions/signOut';
import { ActionTypes } from '@korrin/store/actionTypes';
import { SESSION_EXPIRED } from '@korrin/store/callAnswer';
import { currentShardIdState, getCurrentCluster } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';

/** The newer request road sends every path to the shard; the older one knows other hosts too. */
export const buildUrl = (endpoint: string): string => {
  const state = store.getState();
  return makeFullURL({
    endpoint,
    cluster: getCurrentCluster(state),
    shardId: currentShardIdState(state) ?? MASTER_ID,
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

const reports = async (response: Response, error: string): Promise<boolean> => {
  if (!isFromCloud(response)) return false;
  const body: unknown = await safeParseResponseJson(response);
  if (typeof body !== 'object' || body === null || !('errors' in body)) return false;
  return Array.isArray(body.errors) && body.errors.includes(error);
};

export const handleIdleTimeoutResponse = async (response: Response): Promise<void> => {
  if (!(await reports(response, IDLE_TIMEOUT_ERROR))) return;
  void analytics.logEvent(IDLE_TIMEOUT_ERROR);
  store.dispatch({ type: ActionTypes.WIPE_REDUX });
  store.dispatch({ type: ActionTypes.IDLE_TIMEOUT_SESSION_EXPIRED });
  store.dispatch(setAuthFail(SESSION_EXPIRED));
};

export const handleLoginErrorResponse = async (response: Response): Promise<void> => {
  if (!(await reports(response, LOGIN_ERROR_PLEASE_TRY_AGAIN))) return;
  const { isAuthenticated, errorMessage } = store.getState().auth;
  store.dispatch({ type: ActionTypes.WIPE_REDUX });
  // The sign-in form that follows says why it is there, however many calls bring the news.
  if (isAuthenticated || errorMessage === SESSION_EXPIRED) store.dispatch(setAuthFail(SESSION_EXPIRED));
};

/** Joins the request layer to the store. Both listeners stay for the whole run. */
export default function initApiMigration(): void {
  registerFetchErrorListener(handleIdleTimeoutResponse);
  registerFetchErrorListener(handleLoginErrorResponse);
  setUriBuilder(buildUrl);
  setHeadersBuilder(buildAppHeaders);
}
