import { workFor } from '@korrin/api/belonging';
import { ResponseError, request as typedRequest } from '@korrin/api/request';
import { config } from '@korrin/domain/buildConfig';
import { COUNTRIES } from '@korrin/domain/countries';
import { URLPrepends } from '@korrin/domain/networks';
import { isWeb } from '@korrin/platform/build';
import { setCrashTag } from '@korrin/platform/crashReports';
import { z } from 'zod';
import { ActionTypes } from '../actionTypes';
import { isForbidden } from '../callApi';
import type { AppThunk } from '../hooks';
import type { FeatureSwitch, LoginOrg, Organization, OrgNetwork } from '../records';
import { getNFOs, NfoFeatureKeys } from '../selectors/features';
import {
  getCameraNodeGroupEid,
  getCurrentNetwork,
  getOrgNetworks,
  getSensorNodeGroupEid,
} from '../selectors/organizations';
import { accessRoles, getCurrentOrganization, getLoginOrgs } from '../selectors/root';
import { path, readList, request, requestWithToken, type Success } from './cloudRequest';
import type { LoginAnswer } from './sessionAnswers';

const ALL_NETWORKS = 10_000;
const XML_HTTP_REQUEST = { 'X-Requested-With': 'XMLHttpRequest' };

export const fetchOrgs = () =>
  request<Organization[]>('ORG_GET', 'GET', '/api/v1/organizations', { callback: readList });

export const fetchOrg =
  (orgId: string): AppThunk<Promise<Success<Organization>>> =>
  (dispatch) =>
    dispatch(request<Organization>('ORG_BY_ID_GET', 'GET', path`/api/v1/organizations/${orgId}`));

export const changeOrganizationName = (orgId: string, name: string) =>
  requestWithToken<Organization>('SET_ORGANIZATION_NAME', 'PUT', path`/api/v1/organizations/${orgId}`, {
    body: { name },
  });

/** Whether the organisation is gone for certain: false after a lost connection, or if a hotel's Wi-Fi has answered. */
const isOrgGone =
  (orgId: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    let isGone = false;
    const call = request<Organization>('ORG_BY_ID_GET', 'GET', path`/api/v1/organizations/${orgId}`, {
      parseError: ({ message, answer }) => {
        isGone = answer?.status === 404 || (answer?.status === 403 && !isForbidden(message));
        return message;
      },
    });
    await dispatch(call).catch(() => undefined);
    return isGone;
  };

/** Returns the user's remaining organisations if the given one is gone; `undefined` if it isn't, or if that is unclear. */
export const fetchOrgsWithout =
  (orgId: string): AppThunk<Promise<Organization[] | undefined>> =>
  async (dispatch) => {
    const { response: own } = await dispatch(fetchOrgs());
    if (own.some(({ id }) => id === orgId)) return undefined;
    // An organisation that was opened by a link can be missing from the list, although it exists.
    return (await dispatch(isOrgGone(orgId))) ? own : undefined;
  };

/** Deletes the organisation and ends the session. If the request fails, only its response may have been lost, so check. */
export const deleteOrg =
  (orgId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { hasSessionEnded } = workFor('session');
    try {
      await dispatch(requestWithToken('DELETE_ORGANIZATION', 'DELETE', path`/api/v1/organizations/${orgId}`));
    } catch (failure) {
      // Another user may have signed in, whose list never contained this organisation.
      if (hasSessionEnded()) throw failure;
      const left = await dispatch(fetchOrgsWithout(orgId)).catch(() => undefined);
      if (!left) throw failure;
      dispatch({ type: ActionTypes.DELETE_ORGANIZATION_SUCCESS });
    }
  };

export const createLumoOrg = (name: string, time_zone: string, country: keyof typeof COUNTRIES) =>
  request<{ eid?: string; marketo_api_token?: string }>(
    'CREATE_LUMO_ORG',
    'POST',
    '/lumo/create_organization',
    {
      prepend: URLPrepends.portal,
      headers: { Accept: 'application/json', 'Tavrin-Lumo-Proxy-Region': COUNTRIES[country].region },
      body: { name, time_zone },
    },
  );

/** The organisation whose networks were requested last. The store can hold the networks of only one organisation. */
let lastAskedFor: string | undefined;

/** Rejects if the networks of another organisation have been requested meanwhile. */
export const fetchOrgNetworks = (orgId: string) => {
  lastAskedFor = orgId;
  return request<OrgNetwork[]>(
    'ORG_NETWORKS_GET',
    'GET',
    path`/api/v1/organizations/${orgId}/networks?perPage=${ALL_NETWORKS}`,
    {
      callback: (networks: OrgNetwork[]) => {
        if (orgId !== lastAskedFor) throw new Error('Another organization was chosen');
        return readList(networks);
      },
    },
  );
};

/** Loads which features the cloud has turned on for the organisation. Does nothing if no organisation is chosen yet. */
export const fetchOrgNFOs =
  (): AppThunk<Promise<Success<{ features: FeatureSwitch[] }> | undefined>> => async (dispatch, getState) => {
    const organizationId = getCurrentOrganization(getState());
    if (config.useEphemeral || !organizationId) return undefined;
    const answer = await dispatch(
      request<{ features: FeatureSwitch[] }>(
        'GET_NFOS',
        'GET',
        path`/testbed/api/v0/organizations/${organizationId}/nfos/org_nfos`,
        { meta: { organizationId } },
      ),
    );
    const isAlpha = getNFOs(getState()).has(NfoFeatureKeys.hasMobileAlphaFeatures);
    setCrashTag('alpha_nfo', String(isAlpha));
    return answer;
  };

export const initialOrgChoose =
  (eid: string): AppThunk<Promise<Success<LoginAnswer>>> =>
  (dispatch) =>
    dispatch(
      request<LoginAnswer>('INITIAL_ORG_CHOOSE', 'GET', '/login/org_choose', { queryParams: { eid } }),
    );

/** Switches the session to the organisation, by the cookies of the response. */
export const getOrgCookie =
  (orgEid: string): AppThunk<Promise<Success>> =>
  (dispatch) =>
    dispatch(request('ORG_OVERVIEW', 'GET', path`/o/${orgEid}/manage/organization/overview`));

export interface UserAnswer {
  id?: string;
  email?: string;
  [field: string]: unknown;
}

export const fetchUserData = (): AppThunk<Promise<Success<UserAnswer>>> => (dispatch) =>
  dispatch(request<UserAnswer>('FETCH_USER_DATA', 'GET', '/users', { headers: XML_HTTP_REQUEST }));

export const getUserProfileSettings = () =>
  request('USER_DATA_PROFILE_SETTINGS_GET', 'GET', '/manage/users/user_profile_settings');

export const createNetwork = (orgEid: string, body: Record<string, unknown>) =>
  requestWithToken('CREATE_NETWORK', 'POST', path`/o/${orgEid}/manage/organization/create_network`, { body });

/** The console expects a form. In the browser the form must be URL-encoded, because the web app's proxy accepts no other kind. */
const organizationForm = (ids: readonly string[]) => {
  const field = 'org_ids[]';
  if (isWeb()) {
    return {
      type: 'application/x-www-form-urlencoded',
      body: new URLSearchParams(ids.map((id) => [field, id])).toString(),
    };
  }
  const body = new FormData();
  for (const id of ids) body.append(field, id);
  return { type: 'multipart/form-data', body };
};

/** Fetches the name of each organisation, and how many networks and devices it has. */
export const getMSPOrganziationData = (orgEid: string, organizationIds: readonly string[]) => {
  const { type, body } = organizationForm(organizationIds);
  return requestWithToken(
    'GET_MSP_ORGANIZATION_DATA',
    'POST',
    path`/o/${orgEid}/manage/msp_portal/get_msp_organization_data`,
    {
      headers: { Accept: 'application/json', 'Content-Type': type },
      noHeaderFill: true,
      body,
      meta: { skipTwoFactorCheck: true },
    },
  );
};

const idOf = ({ id }: LoginOrg): string[] => (id === undefined ? [] : [String(id)]);

export const fetchAllMSPOrgDataByShard =
  (orgEid: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(getMSPOrganziationData(orgEid, getLoginOrgs(getState()).flatMap(idOf)));

export const getTimezones = () =>
  request<{ options: { label: string; value: string }[] }>('TIMEZONE_GET', 'GET', '/lumo/tz_data', {
    prepend: URLPrepends.portal,
  });

export const NetworkAccessRolesSchema = z
  .object({
    can_write: z.boolean(),
    is_camera_only_admin: z.boolean(),
    is_scoped_admin: z.boolean(),
    is_sensor_only_admin: z.boolean(),
    monitor_only: z.boolean(),
  })
  .describe('NetworkAccessRolesSchema');
export type NetworkAccessRoles = z.output<typeof NetworkAccessRolesSchema>;

const NO_ROLES: NetworkAccessRoles = {
  can_write: false,
  is_camera_only_admin: false,
  is_scoped_admin: false,
  is_sensor_only_admin: false,
  monitor_only: false,
};

/** Returns `undefined` if the request failed. A 403 without an error text is no failure: it means that the user has no role. */
const fetchAccessRole = async (eid: string): Promise<NetworkAccessRoles | undefined> => {
  try {
    return await typedRequest(NetworkAccessRolesSchema, 'GET', path`/n/${eid}/manage/users/access_role`, {
      headers: XML_HTTP_REQUEST,
    });
  } catch (failure) {
    const isRefused =
      failure instanceof ResponseError && failure.status === 403 && failure.errors.length === 0;
    return isRefused ? NO_ROLES : undefined;
  }
};

let readings = 0;
/** The number of the latest reading of the user's roles that the cloud has answered. */
let lastHeard = 0;

/**
 * Fetches the user's roles in the current network. A role in one of its node groups counts for the whole network. If a node group
 * can't be read, its last known roles count, or else the previous network's. The cloud checks each change itself.
 */
export const fetchNetworkAccessRoles =
  (): AppThunk<Promise<Partial<NetworkAccessRoles> | undefined>> => async (dispatch, getState) => {
    const state = getState();
    const eids = [
      getSensorNodeGroupEid(state),
      getCameraNodeGroupEid(state),
      // While all networks are shown, the roles in the first one count.
      (getCurrentNetwork(state) ?? getOrgNetworks(state)?.[0])?.eid,
    ].filter((eid) => typeof eid === 'string');
    if (eids.length === 0) return Promise.reject('Could not find an eid');

    const organizationId = getCurrentOrganization(state);
    const { isWanted } = workFor('network');
    readings += 1;
    const reading = readings;
    dispatch({ type: ActionTypes.GET_NETWORK_ACCESS_ROLES_REQUEST });
    const answers = await Promise.all(eids.map(fetchAccessRole));
    const isHeard = answers.some((answer) => answer !== undefined);
    const known = accessRoles(getState());
    // Ignore the answers if the user has opened another site or organisation, or if a later reading was answered first.
    const isLate =
      !isWanted() || getCurrentOrganization(getState()) !== organizationId || reading < lastHeard;
    if (isLate || !(isHeard || known)) return known;
    if (isHeard) lastHeard = reading;

    const parts = { ...known?.parts };
    for (const [index, eid] of eids.entries()) {
      const answer = answers[index];
      if (answer) parts[eid] = answer;
    }
    const holds = (role: keyof NetworkAccessRoles) =>
      eids.some((eid) => (parts[eid] ?? known)?.[role] === true);
    const roles = {
      can_write: holds('can_write'),
      is_camera_only_admin: holds('is_camera_only_admin'),
      is_scoped_admin: holds('is_scoped_admin'),
      is_sensor_only_admin: holds('is_sensor_only_admin'),
      monitor_only: holds('monitor_only'),
    };
    const response = { ...roles, parts };
    dispatch({ type: ActionTypes.GET_NETWORK_ACCESS_ROLES_SUCCESS, response, meta: { organizationId } });
    return roles;
  };
