/*
 * Fetches the status, the protection settings and the reports of the DNS-security service, and
 * changes the protection. Status and settings come from the cloud, whereas reports come from the
 * service itself and need a token. All report functions work out their query from the state and
 * pass it to `withSkeldraOAuthToken`, which gets the token, sends the request and repeats it once
 * if a redirect within the service made it fail. `checkAndFetchSkeldraAction` ties both halves
 * together: it loads status and settings, and calls for further data only if the store then says
 * that the service is in use.
 */
import { SKELDRA_DOMAIN, skeldraURL } from '@korrin/api/baseUrls';
import { workFor } from '@korrin/api/belonging';
import { isRecord, isString } from '@korrin/domain/guards';
import { URLPrepends } from '@korrin/domain/networks';
import { getPageAddress } from '@korrin/platform/page';
import { ActionTypes, type RequestFamily } from '../actionTypes';
import type { CallFailure } from '../callAnswer';
import type { AppThunk } from '../hooks';
import type { SecurityEvent, SkeldraState } from '../reducers/dnsSecurity';
import {
  calculateFromWithTimespan,
  determineActivityPageQuery,
  SkeldraVerdict,
  shouldShowSkeldraUISelector,
  TOP_IPS_LIMIT,
} from '../selectors/dnsSecurity';
import { getCurrentOrgEid } from '../selectors/organizations';
import { timespanState } from '../selectors/preferences';
import { currentNetworkState, getActivitiesByIp, getSecurityEvents } from '../selectors/root';
import { path, request, requestWithToken, type Success } from './cloudRequest';

/**
 * The store's fields can be empty before anything is loaded. These types describe the loaded
 * values.
 */
type SkeldraStatus = NonNullable<SkeldraState['status']>;
type SkeldraProtection = NonNullable<SkeldraState['protection']>;
type ProtectionJob = NonNullable<SkeldraState['protectionStatus']>;

// Status of the service, and protection settings of the network

/** Asks the cloud whether the organisation's DNS-security account is set up. */
export const getSkeldraStatus =
  (): AppThunk<Promise<Success<SkeldraStatus | undefined>>> => (dispatch, getState) => {
    return dispatch(
      request<SkeldraStatus | undefined>(
        'GET_SKELDRA_STATUS',
        'GET',
        path`/o/${getCurrentOrgEid(getState())}/manage/security/lumo_skeldra_status`,
        // The status is the same for all networks of the organisation.
        { belongsTo: 'organization', mustBeReadable: true },
      ),
    );
  };

/**
 * Serves both reading and changing: `setSkeldraProtection` appends its own last segment to this
 * path.
 */
const protectionPath = (networkId: string | null | undefined) =>
  path`/api/v1/networks/${networkId}/appliance/skeldra/protection`;

export const fetchSkeldraProtection =
  (): AppThunk<Promise<Success<SkeldraProtection | undefined>>> => (dispatch, getState) =>
    dispatch(
      request<SkeldraProtection | undefined>(
        'SKELDRA_PROTECTION_GET',
        'GET',
        protectionPath(currentNetworkState(getState())),
        { belongsTo: 'network' },
      ),
    );

export const setSkeldraProtection =
  (
    skeldraPolicyId: number | string | null,
    excludedDomains: string[] = [],
  ): AppThunk<Promise<Success<ProtectionJob | undefined>>> =>
  async (dispatch, getState) => {
    // `skeldraProtectionEnabled` is fixed to true, so this function can change the policy or the
    // excluded domains but can't switch the protection off. The body is also passed as `meta`, so
    // that the store learns what was asked for.
    const body = { excludedDomains, skeldraPolicyId, skeldraProtectionEnabled: true };
    const endpoint = `${protectionPath(currentNetworkState(getState()))}/applyProtectionAttempts`;
    try {
      return await dispatch(
        requestWithToken<ProtectionJob | undefined>('SKELDRA_PROTECTION_SET', 'POST', endpoint, {
          body,
          meta: body,
          belongsTo: 'network',
        }),
      );
    } catch (failure) {
      // If the failure carries a list under `request`, callers get only its first entry: from a
      // list of "Bad domain" and "Bad policy" they get "Bad domain". Any other failure is passed
      // on unchanged.
      throw isRecord(failure) && Array.isArray(failure.request) ? failure.request[0] : failure;
    }
  };

// Reports, which are fetched from the service itself

const REDIRECTED = 'SKELDRA_REDIRECTION_ERROR';

/** The error for a response that came from another URL than the requested one, after a redirect. */
interface Redirection {
  /**
   * The literal type lets `isRedirection` tell this error from others by its message.
   */
  message: typeof REDIRECTED;
  endpoint: string;
}

/**
 * A caught failure can be anything, such as a plain text, so its shape is checked before
 * `endpoint` is read.
 */
const isRedirection = (failure: unknown): failure is Redirection =>
  isRecord(failure) && failure.message === REDIRECTED && isString(failure.endpoint);

/** Returns the whole URL of the service. In the browser, `skeldraURL()` is only a path on the web app's own server. */
const reportingBase = (): string => {
  // A response's `url` is a full address, so the path has to be resolved against the page before
  // `findRedirection` can compare the two. Without a page, `skeldraURL()` is used as it is.
  const page = getPageAddress();
  return page ? new URL(skeldraURL(), page).href : skeldraURL();
};

/**
 * Used as `parseError` of a report, so its result becomes the failure that `withSkeldraOAuthToken`
 * catches. An answer with an empty `url`, or with one that begins with the expected base, keeps
 * its ordinary message.
 */
const findRedirection = ({ message, response }: CallFailure): unknown =>
  isString(response?.url) && response.url && !response.url.startsWith(reportingBase())
    ? ({ message: REDIRECTED, endpoint: response.url } satisfies Redirection)
    : message;

/** Whether a URL belongs to the service. The token must not be sent anywhere else. */
const mayHaveToken = (address: string): boolean => {
  const { protocol, hostname } = new URL(address);
  // The dot before the domain matters: without it, a foreign host whose name merely ends in the
  // same letters would pass. Plain http is refused even for the right host.
  return protocol === 'https:' && (hostname === SKELDRA_DOMAIN || hostname.endsWith(`.${SKELDRA_DOMAIN}`));
};

/**
 * Each report asks for a new token, as no copy is kept here.
 */
const getSkeldraOAuthToken = (): AppThunk<Promise<string>> => async (dispatch) => {
  const { response } = await dispatch(
    request<{ token: string }>('SKELDRA_OAUTH_TOKEN', 'GET', '/manage/security/skeldra_oauth2_token', {
      queryParams: { api_key_name: 'reporting' },
    }),
  );
  return response.token;
};

/**
 * The service wraps each result in `data`.
 */
interface Report<Data> {
  data: Data;
}

const withSkeldraOAuthToken =
  <Data>(
    family: RequestFamily,
    report: string,
    queryParams: object,
    meta?: Record<string, unknown>,
  ): AppThunk<Promise<Success<Report<Data> | undefined>>> =>
  async (dispatch) => {
    // Remember the site and period before waiting for the token: the user may choose others meanwhile.
    const belongsTo = workFor('period');
    // If the token can't be fetched, the error leaves the function here, outside the `try`, and no
    // report is requested.
    const headers = { Authorization: `Bearer ${await dispatch(getSkeldraOAuthToken())}` };
    try {
      // The `await` is needed: without it, a rejected request would bypass the `catch` below.
      return await dispatch(
        request<Report<Data> | undefined>(family, 'GET', `/reports/v2${report}`, {
          prepend: URLPrepends.skeldra,
          headers,
          queryParams,
          meta,
          belongsTo,
          parseError: findRedirection,
        }),
      );
    } catch (failure) {
      // Only a redirect to an address that may have the token leads to a second attempt. That
      // attempt takes the final address as a whole, hence without prefix or query parameters. It
      // also has no `parseError`, so a further redirect isn't followed up again.
      if (!isRedirection(failure) || !mayHaveToken(failure.endpoint)) throw failure;
      // A redirect drops the token, so send the whole request again, directly to the final URL.
      return dispatch(
        request<Report<Data> | undefined>(family, 'GET', failure.endpoint, { headers, meta, belongsTo }),
      );
    }
  };

/**
 * Both ends are in milliseconds. For a week that ends at 1,000,000,000, `from` is 395,200,000.
 */
const windowUntil = (to: number, timespan: number) => ({
  from: calculateFromWithTimespan(to, timespan),
  to,
});
/**
 * Renamed so that the shorthand in the queries below yields the parameter `verdict`.
 */
const { blocked: verdict } = SkeldraVerdict;

/**
 * The period is read from the state at dispatch, while the caller sets its end. Callers can thus
 * give several reports the same end.
 */
export const getTotalRequestCount =
  (to: number): AppThunk<Promise<Success<Report<{ count: number }> | undefined>>> =>
  (dispatch, getState) =>
    dispatch(
      withSkeldraOAuthToken<{ count: number }>('SKELDRA_TOTAL_REQUESTS', '/total-requests', {
        ...windowUntil(to, timespanState(getState())),
        verdict,
      }),
    );

export const getHighUsageIps =
  (to: number): AppThunk<Promise<Success<Report<{ ip: string; count: number }[]> | undefined>>> =>
  (dispatch, getState) =>
    dispatch(
      withSkeldraOAuthToken<{ ip: string; count: number }[]>('SKELDRA_HIGH_USAGE_IPS', '/top-ips/internal', {
        ...windowUntil(to, timespanState(getState())),
        limit: TOP_IPS_LIMIT,
        verdict,
      }),
    );

export const getSkeldraActivity =
  (to: number, resetActivity = false): AppThunk<Promise<Success<Report<SecurityEvent[]> | undefined>>> =>
  (dispatch, getState) => {
    const state = getState();
    // The events already in the store go into the query, so it must be worked out before the
    // request changes them.
    const query = determineActivityPageQuery(
      timespanState(state),
      resetActivity,
      to,
      getSecurityEvents(state),
    );
    // `resetActivity` goes into `meta` as well, because the store has to know whether the caller
    // wanted to start afresh.
    return dispatch(
      withSkeldraOAuthToken<SecurityEvent[]>('SKELDRA_ACTIVITY', '/activity', query, { resetActivity }),
    );
  };

export const getActivitiesForIp =
  (
    to: number,
    resetActivity: boolean | undefined,
    ip: string,
  ): AppThunk<Promise<Success<Report<SecurityEvent[]> | undefined>>> =>
  (dispatch, getState) => {
    const state = getState();
    const reset = resetActivity ?? false;
    // Undefined as long as nothing has been loaded for this address.
    const held = getActivitiesByIp(state)[ip];
    const query = determineActivityPageQuery(timespanState(state), reset, to, held, ip);
    return dispatch(
      withSkeldraOAuthToken<SecurityEvent[]>('SKELDRA_ACTIVITIES_FOR_IP', '/activity', query, {
        resetActivity: reset,
        ip,
      }),
    );
  };

/**
 * Unlike the other reports, this one has no `to` parameter: the period ends at the moment of
 * dispatch. The offset stays 0, so only the first entries up to the limit are requested.
 */
export const getTopDestinationsForIp =
  (ip: string): AppThunk<Promise<Success<Report<unknown[]> | undefined>>> =>
  (dispatch, getState) =>
    dispatch(
      withSkeldraOAuthToken<unknown[]>(
        'SKELDRA_TOP_DESTINATIONS_BY_IP',
        '/top-destinations/dns',
        {
          ...windowUntil(Date.now(), timespanState(getState())),
          limit: TOP_IPS_LIMIT,
          verdict,
          offset: 0,
          ip,
        },
        { ip },
      ),
    );

// Data of the home screen

export const fetchSkeldraForHomeScreen = (): AppThunk<Promise<void>> => async (dispatch) => {
  // One shared end, so that the count and the list of addresses cover the same period.
  const to = Date.now();
  await Promise.all([dispatch(getTotalRequestCount(to)), dispatch(getHighUsageIps(to))]);
};

/**
 * `checkAndFetchSkeldraAction` dispatches this one first and then exactly one of the next two, so
 * the loading state comes to an end in either case.
 */
export const skeldraFetchingRequest = () => ({ type: ActionTypes.SKELDRA_FETCHING_REQUEST });
export const skeldraFetchingSuccess = () => ({ type: ActionTypes.SKELDRA_FETCHING_SUCCESS });
export const skeldraFetchingFailure = () => ({ type: ActionTypes.SKELDRA_FETCHING_FAILURE });

/** Calls `fetchMore` only if the service is set up and switched on. Never rejects: errors are only put into the store. */
export const checkAndFetchSkeldraAction =
  (fetchMore: () => Promise<unknown>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(skeldraFetchingRequest());
    try {
      // One after the other: if the status can't be loaded, the protection isn't requested.
      await dispatch(getSkeldraStatus());
      await dispatch(fetchSkeldraProtection());
      // The state is read only now, because the two requests above fill in what the selector looks
      // at. `fetchMore` is awaited inside the `try`, so its failure counts as a failure of the
      // whole check.
      if (shouldShowSkeldraUISelector(getState())) await fetchMore();
      // Also reached when the service isn't in use: success means that the check is complete, not
      // that there is data.
      dispatch(skeldraFetchingSuccess());
    } catch {
      dispatch(skeldraFetchingFailure());
    }
  };
