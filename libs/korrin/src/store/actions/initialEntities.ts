import { type Work, workForChoice } from '@korrin/api/belonging';
import { Schemas } from '@korrin/api/entities';
import { queryClient } from '@korrin/api/queries';
import { useSkeldraAuthToken } from '@korrin/api/resources/dnsSecurity';
import { useNodeGroups } from '@korrin/api/resources/organizations';
import { DEFAULT_VLAN, MASTER_ID, MAX_SSIDS, MS_IN_A_SECOND } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { notify, setCrashContext, setCrashUser } from '@korrin/platform/crashReports';
import { ActionTypes } from '../actionTypes';
import { fetchCSRFToken, isForbidden } from '../callApi';
import type { AppThunk } from '../hooks';
import type { Organization, OrgNetwork } from '../records';
import type { Normalized } from '../reducerHelpers';
import { currentNetworkSelector } from '../selectors/networkSettings';
import {
  getArrivedNetwork,
  getCurrentOrg,
  getCurrentOrgEid,
  getOrgHasNetworks,
  getOrgsByEid,
} from '../selectors/organizations';
import { currentNetworkState, getSSOAccessOrg, getUserEmail, getUserId } from '../selectors/root';
import {
  setCurrentNetwork as setCoreNetwork,
  setCurrentOrganization,
  setCurrentShardId,
  setHomeSSID,
} from '../session';
import { forgetSkeldraAuthToken } from '../skeldraAuthToken';
import { inBackground, path, request, type Success } from './cloudRequest';
import { getDeviceStatuses } from './devices';
import { getSkeldraStatus } from './dnsSecurity';
import { cometFollowShard } from './liveUpdates';
import { setSelectedVlanId } from './localState';
import { isNewerLayout } from './openRoute';
import {
  fetchNetworkAccessRoles,
  fetchOrg,
  fetchOrgNetworks,
  fetchOrgNFOs,
  fetchOrgs,
  fetchUserData,
  getOrgCookie,
} from './organizations';
import {
  getShardFromPath,
  isAddressVerified,
  type SessionAnswer,
  type SessionUser,
  setCurrentUser,
  setSSOAccessOrg,
} from './sessionAnswers';
import { clearLoginContext } from './signOut';
import { getSsids } from './ssids';

export { clearNestedModalData, clearSearchText, setNestedModalData, setSearchText } from './lists';
export {
  chunkArray,
  clearOnboardingDeviceEdits,
  onboardingTimingStart,
  setClientInfo,
  setDevice,
  setDeviceOnboardingComplete,
  setDeviceOnboardingContinued,
  setHomeSSID,
  setOnboardingDeviceEdits,
  setTimespan,
  setWirelessConfigLaunchedFromAddFlow,
  setWirelessConfigLaunchedFromDetails,
} from './localState';
export {
  changeOrganizationName,
  createLumoOrg,
  createNetwork,
  deleteOrg,
  fetchAllMSPOrgDataByShard,
  fetchNetworkAccessRoles,
  fetchOrg,
  fetchOrgNetworks,
  fetchOrgNFOs,
  fetchOrgs,
  fetchUserData,
  getMSPOrganziationData,
  getTimezones,
  getUserProfileSettings,
  initialOrgChoose,
} from './organizations';

export const loadNodes =
  (networkId: string | undefined): AppThunk<Promise<Success<Normalized>>> =>
  (dispatch) =>
    dispatch(
      request<Normalized>('NODES', 'GET', path`/api/v1/networks/${networkId}/devices`, {
        schema: Schemas.NODE_ARRAY,
        meta: { networkId },
        belongsTo: { network: networkId },
      }),
    );

export const loadNodesAndStatuses =
  (networkId: string | undefined): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await Promise.all([dispatch(loadNodes(networkId)), dispatch(getDeviceStatuses())]);
    } catch {
      return Promise.reject(I18n.t('NETWORK_ERROR'));
    }
  };

/** `remember` makes the network the one that the user finds at the next sign-in. */
export const setCurrentNetwork =
  (networkId: string | null | undefined, remember = true): AppThunk<ReturnType<typeof setCoreNetwork>> =>
  (dispatch, getState) => {
    if (remember) dispatch({ type: ActionTypes.SET_DEFAULT_NETWORK, networkId });
    // Another network has other VLANs.
    if (networkId !== currentNetworkState(getState())) dispatch(setSelectedVlanId(DEFAULT_VLAN));
    return dispatch(setCoreNetwork(networkId));
  };

const noteUser = (id: string | undefined): void => setCrashUser(id === undefined ? null : { id });

const noteOrganization = async (id: string): Promise<void> => {
  setCrashContext('organization', { id });
  await Promise.all([
    analytics.setUserProperty('organization_id', id),
    analytics.setUserProperty('kvo_org_id', id),
  ]);
};

/** What the small-business screens show first. */
const loadFirstScreens =
  (networkId: string | undefined): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // A new organisation may have no network yet.
    if (!networkId) return;
    await Promise.all([
      dispatch(loadNodesAndStatuses(networkId)),
      dispatch(getSkeldraStatus()),
      dispatch(getSsids(networkId)),
    ]);
    dispatch(setHomeSSID(MAX_SSIDS));
  };

/**
 * The last steps of every sign-in: they open the app with whatever could be loaded. A session that was lost meanwhile
 * has taken the store along, and the user signs in again.
 */
const openApp =
  (isSamlUser: boolean, work: Work): AppThunk =>
  (dispatch) => {
    if (work.hasSessionEnded()) return;
    dispatch({ type: ActionTypes.SET_IS_SAML_USER, isSamlUser });
    dispatch({ type: ActionTypes.FINISHED_ADDITIONAL_LOGIN_REQUESTS });
    dispatch({ type: ActionTypes.ORG_CHOSEN });
  };

/** A failure text has been shown or logged by the request that it comes from. */
const reportError = (failure: unknown): void => {
  if (failure instanceof Error) notify(failure);
};

const recordUser =
  (user: SessionUser): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: ActionTypes.SET_USER_DATA, user });
    const userId = getUserId(getState());
    if (userId)
      await Promise.all([analytics.setUserId(userId), analytics.setUserProperty('kvo_user_id', userId)]);
    noteUser(user.id);
  };

/** What the organisation needs before a network can be chosen. No first screen waits for its feature switches. */
const loadOrganization =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await noteOrganization(id);
    await Promise.all([dispatch(fetchOrgNFOs()).catch(() => undefined), dispatch(fetchOrgNetworks(id))]);
  };

/** Makes the organisation current and loads its first data, unless the user goes elsewhere. */
const enterOrganization =
  ({ id, shardId }: Organization, work: Work): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!work.isWanted()) return;
    // What follows the current organisation asks for its data at once, and only its own shard has them.
    dispatch(setCurrentShardId(shardId ?? MASTER_ID));
    dispatch(setCurrentOrganization(id));
    await dispatch(loadOrganization(id));
    if (!work.isWanted()) return;

    const network = currentNetworkSelector(getState());
    if (!__TAVRIN_LUMO__ && !network) throw new Error('networkId missing');
    dispatch(setCurrentNetwork(network, Boolean(network)));
    dispatch(cometFollowShard());
    if (__TAVRIN_LUMO__) await dispatch(loadFirstScreens(network));
    else await dispatch(fetchNetworkAccessRoles());
  };

/** A change of organisation that broke off must not leave the network of the one before. */
const leaveForeignNetwork = (): AppThunk => (dispatch, getState) => {
  if (currentNetworkState(getState()) && !getArrivedNetwork(getState())) dispatch(setCoreNetwork(null));
};

const FIRST_PAUSE = 2 * MS_IN_A_SECOND;

/**
 * Enters an organisation. The app opens without a network when the cloud refuses a call, and no screen would look for one:
 * so it is tried again, after pauses that grow. An organisation that has no network is no refusal.
 */
const enterPersistently =
  (enter: () => Promise<void>, work: Work): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isRefused = async () => {
      try {
        await enter();
        return false;
      } catch (failure) {
        reportError(failure);
        if (work.isWanted()) dispatch(leaveForeignNetwork());
        return !(failure instanceof Error || isForbidden(failure));
      }
    };
    const tryAgain = async () => {
      for (let pause = FIRST_PAUSE; ; pause *= 2) {
        await new Promise((resolve) => setTimeout(resolve, pause));
        if (!work.isWanted() || currentNetworkState(getState())) return;
        if (!(await isRefused())) return;
      }
    };
    if (await isRefused()) void tryAgain();
  };

/** Loads what the app needs after a sign-in or a change of organisation, then opens it. */
export const setInitialEntities =
  (orgEid?: string, user?: SessionUser): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const work = workForChoice();
    let hasOrganizations = true;
    const enter = async () => {
      await dispatch(fetchOrgs());
      const organizations = getOrgsByEid(getState()) ?? {};
      const [first] = Object.values(organizations);
      hasOrganizations = first !== undefined;
      const chosen = orgEid ? organizations[orgEid] : first;
      if (chosen) await dispatch(enterOrganization(chosen, work));
      else if (hasOrganizations) throw new Error('The organization of the session is not in the list');
    };
    dispatch(clearLoginContext());
    if (user) await dispatch(recordUser(user));
    await dispatch(enterPersistently(enter, work));
    dispatch(openApp(false, work));
    if (!hasOrganizations) return Promise.reject();
  };

/** For an app that starts without its network, since a call was refused or the app was closed before it had answered. */
export const findNetwork = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  // The newer layout can show all networks at once.
  if (getArrivedNetwork(state) || (isNewerLayout(state) && getOrgHasNetworks(state))) return;
  const work = workForChoice();
  const enter = async () => {
    await dispatch(fetchOrgs());
    const current = getCurrentOrg(getState());
    if (current) return dispatch(enterOrganization(current, work));
    const [first] = Object.values(getOrgsByEid(getState()) ?? {});
    // The session may be with another one.
    if (first) await dispatch(orgOverview(first.eid));
  };
  await dispatch(enterPersistently(enter, work));
};

/** The organisation as this session can read it; what an earlier session left in the store proves nothing. */
const readOrganization =
  (orgId: string): AppThunk<Promise<Organization | undefined>> =>
  async (dispatch) => {
    const isAsked = ({ id }: Organization) => String(id) === orgId;
    try {
      const { response } = await dispatch(fetchOrg(orgId));
      return isAsked(response) ? response : undefined;
    } catch {
      const { response } = await dispatch(fetchOrgs());
      return response.find(isAsked);
    }
  };

/** Only the cloud knows who came back from the identity provider; until it tells, nobody's settings apply. */
const recordSamlUser =
  (work: Work): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      await dispatch(fetchUserData());
    } finally {
      if (!work.hasSessionEnded()) {
        noteUser(getUserId(getState()));
        dispatch(setCurrentUser(getUserEmail(getState())));
      }
    }
  };

const enterWithSaml =
  ({ id, shardId }: Organization, work: Work): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(setCurrentShardId(shardId ?? MASTER_ID));
    dispatch(setCurrentNetwork(null, false));
    dispatch(setCurrentOrganization(id));
    await dispatch(recordSamlUser(work));
    await dispatch(loadOrganization(id));
    if (!work.isWanted()) return;

    const network = currentNetworkSelector(getState());
    if (!network) throw new Error('networkId missing');
    dispatch(setCurrentNetwork(network));
    await dispatch(fetchNetworkAccessRoles());
    inBackground(dispatch(fetchCSRFToken(shardId ?? undefined)));
    dispatch(cometFollowShard());
    if (__TAVRIN_LUMO__) await dispatch(loadFirstScreens(network));
  };

/**
 * Finishes a single sign-on. It rejects, and nobody is signed in, when the organisation can't be read with the session
 * that the sign-on brought: anybody can make a link that claims one.
 */
export const setInitialSamlLoginEntities =
  (orgId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const organization = await dispatch(readOrganization(orgId));
    if (!organization) return Promise.reject();
    const work = workForChoice();
    await dispatch(enterPersistently(() => dispatch(enterWithSaml(organization, work)), work));
    dispatch(openApp(true, work));
  };

/** Finishes a sign-in whose answer was obtained elsewhere. */
export const dispatchLoginActions =
  (answer: SessionAnswer, user?: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: ActionTypes.LOGIN_SUCCESS, response: answer, meta: { user } });
    if (user) dispatch(setCurrentUser(user));
    await dispatch(fetchCSRFToken(getShardFromPath(answer)));
    await dispatch(setInitialEntities(answer.org_eid, answer.user));
  };

/** Opens the organisation that the user picked at sign-in; resolves with an answer whose e-mail is unconfirmed. */
export const orgChoose =
  (eid: string): AppThunk<Promise<SessionAnswer | undefined>> =>
  async (dispatch) => {
    const { response } = await dispatch(
      request<SessionAnswer>('ORG_CHOOSE', 'GET', '/login/org_choose', {
        queryParams: { eid, remember_user: 1 },
      }),
    );
    if (response.success !== true) return Promise.reject();
    if (!(await dispatch(isAddressVerified(response)))) return response;
    inBackground(dispatch(setInitialEntities(eid, response.user)));
    return undefined;
  };

type Destination = Pick<Organization, 'id' | 'eid' | 'shardId'>;

/** What the cloud answers for the organisation of the session, whose id these calls don't name. */
const answersOfSession = [useSkeldraAuthToken.queryKeyRoot, useNodeGroups.queryKeyRoot];

/**
 * Makes the organisation current, carries the session over to it and goes on with `arrive`. When that fails, all is as
 * before. Whoever chooses another organisation meanwhile hears no more of this one.
 */
const switchOrganization =
  <Result>(
    { id, eid, shardId }: Destination,
    arrive: () => Promise<Result>,
  ): AppThunk<Promise<Result | undefined>> =>
  async (dispatch, getState) => {
    const { currentOrganization, currentShardId, currentNetwork } = getState().kvoconf;
    const accessOrg = getSSOAccessOrg(getState());
    const { isWanted, hasSessionEnded } = workForChoice();
    dispatch(setCurrentShardId(shardId ?? MASTER_ID));
    dispatch(setCurrentOrganization(id));
    try {
      await dispatch(getOrgCookie(eid));
      forgetSkeldraAuthToken();
      for (const queryKey of answersOfSession) void queryClient.resetQueries({ queryKey });
      if (!isWanted()) return undefined;
      // One that a search found would go on before the organisation that is current now.
      if (accessOrg && accessOrg.id !== id) dispatch(setSSOAccessOrg());
      return await arrive();
    } catch (failure) {
      if (hasSessionEnded()) throw failure;
      if (!isWanted()) return undefined;
      dispatch(setCurrentOrganization(currentOrganization));
      dispatch(setCurrentShardId(currentShardId));
      dispatch(setCoreNetwork(currentNetwork));
      if (accessOrg) dispatch(setSSOAccessOrg(accessOrg));
      if (getState().liveBroker.initialized) dispatch(cometFollowShard());
      throw failure;
    }
  };

/** Switches to another organisation of the list. */
export const orgOverview =
  (orgEid: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const organization = getOrgsByEid(getState())?.[orgEid];
    if (!organization || orgEid === getCurrentOrgEid(getState())) return;
    const arrive = async () => inBackground(dispatch(setInitialEntities(orgEid)));
    try {
      await dispatch(switchOrganization(organization, arrive));
    } catch (failure) {
      return Promise.reject(failure || I18n.t('ORG_OVERVIEW.ERROR'));
    }
  };

/** Switches the organisation and leaves the choice of a network to the caller. */
export const setOrg =
  (org: Destination): AppThunk<Promise<Success<OrgNetwork[]> | undefined>> =>
  async (dispatch) => {
    const arrive = () => {
      dispatch(cometFollowShard());
      return dispatch(fetchOrgNetworks(org.id));
    };
    try {
      const switched = dispatch(switchOrganization(org, arrive));
      // At once: the caller may choose a network before the organisation has answered.
      dispatch(setCurrentNetwork(null, false));
      inBackground(noteOrganization(org.id));
      return await switched;
    } catch {
      return Promise.reject(I18n.t('ORG_OVERVIEW.ERROR'));
    }
  };

/** Switches to an organisation that the chooser lists without an address. */
export const setEntitiesAdmin =
  (
    orgId: string,
    orgEid: string,
    shardId?: number | null,
    networkId?: string | null,
    done?: () => void,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const arrive = async () => {
      await dispatch(fetchOrgNetworks(orgId));
      dispatch(setCurrentNetwork(networkId || currentNetworkSelector(getState())));
      if (getState().liveBroker.initialized) dispatch(cometFollowShard());
      done?.();
    };
    setCrashContext('organization', { id: orgId });
    try {
      await dispatch(switchOrganization({ id: orgId, eid: orgEid, shardId }, arrive));
    } catch (failure) {
      reportError(failure);
    }
  };
