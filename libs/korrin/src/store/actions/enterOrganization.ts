import { type Work, workForChoice } from '@korrin/api/belonging';
import { MASTER_ID, MAX_SSIDS, MS_IN_A_SECOND, OPENING_LIMIT } from '@korrin/domain/constants';
import { analytics } from '@korrin/platform/analytics';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { notify, setCrashContext, setCrashUser } from '@korrin/platform/crashReports';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { ActionTypes } from '../actionTypes';
import { fetchCSRFToken, isForbidden } from '../callApi';
import type { AppThunk } from '../hooks';
import type { Organization } from '../records';
import { currentNetworkSelector } from '../selectors/networkSettings';
import { getArrivedNetwork, getOrgNetworkById, getOrgsByEid } from '../selectors/organizations';
import { currentNetworkState, getUserEmail, getUserId } from '../selectors/root';
import {
  setCurrentNetwork as setCoreNetwork,
  setCurrentOrganization,
  setCurrentShardId,
  setHomeSSID,
} from '../session';
import { inBackground, request } from './cloudRequest';
import { loadNodesAndStatuses } from './devices';
import { getSkeldraStatus } from './dnsSecurity';
import { cometFollowShard } from './liveUpdates';
import { setCurrentNetwork } from './localState';
import {
  fetchNetworkAccessRoles,
  fetchOrg,
  fetchOrgNetworks,
  fetchOrgNFOs,
  fetchOrgs,
  fetchUserData,
} from './organizations';
import {
  getShardFromPath,
  isAddressVerified,
  type SessionAnswer,
  type SessionUser,
  setCurrentUser,
} from './sessionAnswers';
import { clearLoginContext } from './signOut';
import { getSsids } from './ssids';

const noteUser = (id: string | undefined): void => setCrashUser(id === undefined ? null : { id });

export const noteOrganization = async (id: string): Promise<void> => {
  setCrashContext('organization', { id });
  await Promise.all([
    analytics.setUserProperty('organization_id', id),
    analytics.setUserProperty('kvo_org_id', id),
  ]);
};

/** Loads what the small-business app shows first. */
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
 * The last step of every sign-in: opens the app, even if some data couldn't be loaded. If the session has ended meanwhile, the
 * app stays closed, and the user has to sign in again.
 */
const openApp =
  (isSamlUser: boolean, work: Work): AppThunk =>
  (dispatch) => {
    if (work.hasSessionEnded()) return;
    dispatch({ type: ActionTypes.SET_IS_SAML_USER, isSamlUser });
    dispatch({ type: ActionTypes.FINISHED_ADDITIONAL_LOGIN_REQUESTS });
    dispatch({ type: ActionTypes.ORG_CHOSEN });
  };

/** Reports only `Error` objects. Any other failure is an error text, which the request has already put into the store. */
export const reportError = (failure: unknown): void => {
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

/** Waits for this work only for a limited time, because the app can open without its result. */
const inOpeningTime = (work: Promise<unknown>): Promise<unknown> =>
  withTimeLimit(work, OPENING_LIMIT, () => undefined);

/** Loads the features that are on for the organisation. The first screens don't need them, so errors are ignored. */
const loadSwitches = (): AppThunk<Promise<unknown>> => (dispatch) =>
  inOpeningTime(dispatch(fetchOrgNFOs()).catch(() => undefined));

/**
 * Loads only what is needed to choose a network, because screens show the previous organisation's network until one is chosen.
 */
const loadOrganization =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await noteOrganization(id);
    await dispatch(fetchOrgNetworks(id));
  };

/**
 * Makes the organisation current and loads its first data, unless the user switches to another one meanwhile. If `own` is the id
 * of one of its networks, that network becomes the current one.
 */
export const enterOrganization =
  ({ id, shardId }: Organization, work: Work, own = ''): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!work.isWanted()) return;
    // Set the shard first: the change of organisation triggers requests at once, and only its own shard has the data.
    dispatch(setCurrentShardId(shardId ?? MASTER_ID));
    dispatch(setCurrentOrganization(id));
    const switches = dispatch(loadSwitches());
    await dispatch(loadOrganization(id));
    if (!work.isWanted()) return;

    const network = getOrgNetworkById(getState(), own)?.id ?? currentNetworkSelector(getState());
    if (!__TAVRIN_LUMO__ && !network) throw new Error('networkId missing');
    dispatch(setCurrentNetwork(network, Boolean(network)));
    dispatch(cometFollowShard());
    await inOpeningTime(
      __TAVRIN_LUMO__ ? dispatch(loadFirstScreens(network)) : dispatch(fetchNetworkAccessRoles()),
    );
    await switches;
  };

/** If a switch to another organisation fails, the network of the previous organisation must not stay the current one. */
const leaveForeignNetwork = (): AppThunk => (dispatch, getState) => {
  if (currentNetworkState(getState()) && !getArrivedNetwork(getState())) dispatch(setCoreNetwork(null));
};

const FIRST_PAUSE = 2 * MS_IN_A_SECOND;

/**
 * Enters an organisation. If a failed request leaves the app without a network, this retries in the background, after growing
 * pauses, because no screen would load one. There is no retry if the user has no access, or if the organisation has no network.
 */
export const enterPersistently =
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

/** Fetches the organisation with the current session. The store's copy may come from an earlier session. */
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

/** Asks the cloud which user the identity provider has signed in. If that fails, no user's settings apply. */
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
    const switches = dispatch(loadSwitches());
    await dispatch(loadOrganization(id));
    if (!work.isWanted()) return;

    const network = currentNetworkSelector(getState());
    if (!network) throw new Error('networkId missing');
    dispatch(setCurrentNetwork(network));
    await inOpeningTime(dispatch(fetchNetworkAccessRoles()));
    inBackground(dispatch(fetchCSRFToken(shardId ?? undefined)));
    dispatch(cometFollowShard());
    if (__TAVRIN_LUMO__) await inOpeningTime(dispatch(loadFirstScreens(network)));
    await switches;
  };

/**
 * Finishes a single sign-on. Rejects, without signing the user in, if the new session can't read the organisation: anybody can
 * make a link that names any organisation.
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

/** Finishes a sign-in for which the caller already has the cloud's response. */
export const dispatchLoginActions =
  (answer: SessionAnswer, user?: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: ActionTypes.LOGIN_SUCCESS, response: answer, meta: { user } });
    if (user) dispatch(setCurrentUser(user));
    await dispatch(fetchCSRFToken(getShardFromPath(answer)));
    await dispatch(setInitialEntities(answer.org_eid, answer.user));
  };

/** Opens the organisation chosen at sign-in. Resolves with the cloud's response if the e-mail address isn't confirmed. */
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
