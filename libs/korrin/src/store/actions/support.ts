/*
 * Sends the requests for support cases, administrators, client VPN users and alert settings. The
 * thunks take the network or organisation from the store when they are dispatched, build the URL
 * from it and pass the request on. Support cases go to the console under the network's encrypted
 * ID, the other areas to `/api/v1`. Values that were sent or used for a lookup, such as an email
 * or a case number, often travel in `meta` as well, so that they stay attached to the request.
 * Changing the alert settings is the one task here that needs two requests in a fixed order.
 */
import { Schemas } from '@korrin/api/entities';
import { SENSOR_ALERT } from '@korrin/domain/alertTypes';
import { AuthUserType } from '@korrin/domain/enums';
import type { RequestFamily } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { Admin, AlertSetting } from '../records';
import type { AlertsAnswer, AuthUser, CaseInfo, SupportCase } from '../reducers/support';
import { getAuthIdByEmail } from '../selectors/admins';
import { encryptedNetworkIdSelector } from '../selectors/organizations';
import { currentNetworkState, currentUserState, getCurrentOrganization } from '../selectors/root';
import { path, request, requestWithToken, type Success } from './cloudRequest';

export { request as validatedTavrinRequest } from '@korrin/api/request';
export { NetworkAccessRolesSchema } from './organizations';

// Support cases

const callSupport =
  <Response>(
    family: RequestFamily,
    method: 'GET' | 'POST',
    resource: string,
    { body, meta }: { body?: object; meta?: Record<string, unknown> } = {},
  ): AppThunk<Promise<Success<Response>>> =>
  (dispatch, getState) => {
    // Ends with a slash, so `resource` must not begin with one: `new_case` gives
    // `/n/<id>/manage/support/new_case`. A resource may also bring its own query string.
    const support = path`/n/${encryptedNetworkIdSelector(getState())}/manage/support/`;
    return dispatch(requestWithToken<Response>(family, method, support + resource, { body, meta }));
  };

/**
 * The flag is optional and isn't evaluated here. It reaches the caller as part of the answer.
 */
interface Outcome {
  success?: boolean;
}

export const createSupportCase = (supportCase: object) =>
  callSupport('CREATE_SUPPORT_CASE', 'POST', 'new_case', { body: supportCase });

export const getSupportCases = (): AppThunk<Promise<Success<SupportCase[]>>> => (dispatch, getState) =>
  dispatch(
    callSupport<SupportCase[]>('GET_SUPPORT_CASES', 'GET', 'case_list', {
      meta: { userEmail: currentUserState(getState()) },
    }),
  );

/** Closes a case, or opens it again. */
export const closeSupportCase = (userClosed: boolean, caseNumber: string) =>
  callSupport<Outcome>(
    'UPDATE_SUPPORT_CASE',
    'POST',
    path`update_case?case_number=${caseNumber}&user_closed=${userClosed}`,
    { meta: { userClosed, caseNumber } },
  );

/**
 * The body uses the console's spelling with underscores, while `meta` carries the same two values
 * in camel case.
 */
export const addSupportCaseComment = (comment_text: string, case_number: string) =>
  callSupport<Outcome>('ADD_SUPPORT_CASE_COMMENT', 'POST', 'add_case_comment', {
    body: { comment_text, case_number },
    meta: { commentText: comment_text, caseNumber: case_number },
  });

export const getSupportCaseInfo = (caseNumber: string) =>
  callSupport<CaseInfo>('GET_SUPPORT_CASE_INFO', 'GET', path`case_info?case_number=${caseNumber}`, {
    meta: { caseNumber },
  });

/**
 * `fields` is spread last, so a `page_name` among them replaces the default.
 */
export const createFeedbackCase = (fields: object) =>
  callSupport('CREATE_FEEDBACK_CASE', 'POST', 'wish', { body: { page_name: 'hollenby_app', ...fields } });

// Administrators of the organisation

const adminsPath = (organizationId: string | null | undefined) =>
  path`/api/v1/organizations/${organizationId}/admins`;

/**
 * The state is read once, so the organisation and the user's email come from the same moment.
 */
export const fetchAdmins = (): AppThunk<Promise<Success>> => (dispatch, getState) => {
  const state = getState();
  return dispatch(
    requestWithToken('ADMINS', 'GET', adminsPath(getCurrentOrganization(state)), {
      schema: Schemas.ADMIN_ARRAY,
      meta: { currentUserEmail: currentUserState(state) },
    }),
  );
};

export const setAdmin =
  (admin: Partial<Admin>): AppThunk<Promise<Success<Admin>>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken<Admin>('SET_ADMIN', 'POST', adminsPath(getCurrentOrganization(getState())), {
        body: admin,
      }),
    );

/**
 * The ID is also put in `meta`, which keeps the removed administrator identifiable apart from the
 * URL.
 */
export const deleteAdmin =
  (id: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken(
        'DELETE_ADMIN',
        'DELETE',
        adminsPath(getCurrentOrganization(getState())) + path`/${id}`,
        { meta: { id } },
      ),
    );

// Users of the network's client VPN

const authUsersPath = (networkId: string | null | undefined) =>
  path`/api/v1/networks/${networkId}/tavrinAuthUsers`;

export const getAuthUsers = (): AppThunk<Promise<Success<AuthUser[]>>> => (dispatch, getState) =>
  dispatch(
    requestWithToken<AuthUser[]>('GET_AUTH_USERS', 'GET', authUsersPath(currentNetworkState(getState())), {
      belongsTo: 'network',
    }),
  );

/**
 * `ownNetworkId` takes precedence, and the current network is used only if it is null or
 * undefined. The email is kept in `meta` in addition to the body.
 */
export const enableClientVPNAuth =
  (email: string, ownNetworkId?: string): AppThunk<Promise<Success<AuthUser>>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken<AuthUser>(
        'ENABLE_CLIENT_VPN_AUTH',
        'POST',
        authUsersPath(ownNetworkId ?? currentNetworkState(getState())),
        {
          body: {
            email,
            accountType: AuthUserType.CLIENT_VPN,
            isAdmin: true,
            authorizations: [{ ssidNumber: 0 }],
          },
          meta: { email },
        },
      ),
    );

/**
 * The URL needs the user's ID, but callers know only the email. The ID is looked up in the store,
 * so the user must already be there, for example after `getAuthUsers`.
 */
export const disableClientVPNAuth =
  (email: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) => {
    const state = getState();
    const authId = getAuthIdByEmail(state, { email, authType: AuthUserType.CLIENT_VPN });
    // Without an ID there is no user to address, so the call rejects without a reason and sends
    // nothing.
    if (!authId) return Promise.reject();
    return dispatch(
      requestWithToken(
        'DISABLE_CLIENT_VPN_AUTH',
        'DELETE',
        authUsersPath(currentNetworkState(state)) + path`/${authId}`,
        { meta: { email } },
      ),
    );
  };

// Alert settings

const alertsPath = (networkId: string | null | undefined) =>
  path`/api/v1/networks/${networkId}/alerts/settings`;

/**
 * Takes the network as an argument instead of reading the store, so that `updateAlertSettings` can
 * read and write the same network.
 */
const fetchAlertSettingsOf = (networkId: string | null | undefined) =>
  request<AlertsAnswer>('ALERT_SETTINGS', 'GET', alertsPath(networkId), { meta: { networkId } });

export const fetchAlertSettings = (): AppThunk<Promise<Success<AlertsAnswer>>> => (dispatch, getState) =>
  dispatch(fetchAlertSettingsOf(currentNetworkState(getState())));

/** The cloud deletes the sensors' alerts if a change lacks them. They aren't in the store, so they are fetched and sent along. */
export const updateAlertSettings =
  (alerts: AlertSetting[]): AppThunk<Promise<Success<AlertsAnswer>>> =>
  async (dispatch, getState) => {
    // Read once, before the first wait. If the user switches networks while the settings are being
    // fetched, the PUT still goes to the network that the alerts belong to.
    const networkId = currentNetworkState(getState());
    // If this read fails, the function rejects before the PUT, so the sensors' alerts can't be
    // lost through an incomplete list.
    const { response } = await dispatch(fetchAlertSettingsOf(networkId));
    // An answer without `alerts` counts as one with no sensor alerts.
    const ofSensors = (response.alerts ?? []).filter(({ type }) => type === SENSOR_ALERT);
    // With `[a, b]` given and `[a, s]` fetched, where only `s` is of the sensor type, the body
    // holds `[a, b, s]`. The given alerts thus win for the other types, and they should contain no
    // sensor alerts themselves.
    return dispatch(
      requestWithToken<AlertsAnswer>('SET_ALERT_SETTINGS', 'PUT', alertsPath(networkId), {
        body: { alerts: [...alerts, ...ofSensors] },
        meta: { networkId },
      }),
    );
  };
