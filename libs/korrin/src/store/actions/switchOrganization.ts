import { workFor, workForChoice } from '@korrin/api/belonging';
import { queryClient } from '@korrin/api/queries';
import { useSkeldraAuthToken } from '@korrin/api/resources/dnsSecurity';
import { useNodeGroups } from '@korrin/api/resources/organizations';
import { MASTER_ID } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { ask } from '@korrin/domain/platformAlerts';
import { I18n } from '@korrin/i18n/translator';
import { setCrashContext } from '@korrin/platform/crashReports';
import type { AppThunk } from '../hooks';
import type { Organization, OrgNetwork } from '../records';
import { currentNetworkSelector } from '../selectors/networkSettings';
import {
  getArrivedNetwork,
  getCurrentOrg,
  getCurrentOrgEid,
  getOrgHasNetworks,
  getOrgsByEid,
} from '../selectors/organizations';
import {
  currentNetworkState,
  getCurrentOrganization,
  getOrgNetworksState,
  getSSOAccessOrg,
} from '../selectors/root';
import { setCurrentNetwork as setCoreNetwork, setCurrentOrganization, setCurrentShardId } from '../session';
import { forgetSkeldraAuthToken } from '../skeldraAuthToken';
import type { RootState } from '../state';
import { inBackground, type Success } from './cloudRequest';
import {
  enterOrganization,
  enterPersistently,
  noteOrganization,
  reportError,
  setInitialEntities,
} from './enterOrganization';
import { cometFollowShard } from './liveUpdates';
import { setCurrentNetwork } from './localState';
import { isNewerLayout } from './openRoute';
import { fetchOrgNetworks, fetchOrgs, fetchOrgsWithout, getOrgCookie } from './organizations';
import { setSSOAccessOrg } from './sessionAnswers';
import { wipeRedux } from './signOut';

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
      // An organisation that was opened from the maker's search counts before the current one until it is forgotten.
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

/** One that was opened from the maker's search is in no list. */
const getOpenOrg = (state: RootState) => getSSOAccessOrg(state) ?? getCurrentOrg(state);

/**
 * The networks that are stored can be another browser tab's, which has taken the session to another organisation or doesn't know a
 * new network yet.
 */
const returnToOrganization = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const organization = getOpenOrg(getState());
  if (!organization || getOrgNetworksState(getState()).length === 0) return;
  const readNetworks = () => dispatch(fetchOrgNetworks(organization.id));
  // Whoever looks for a network then asks again.
  await dispatch(switchOrganization(organization, readNetworks)).catch(() => undefined);
};

/**
 * For an app that starts without its network, since a call was refused or the app was closed before it had answered. On a page
 * that doesn't name the network, the user is told of another one in its place.
 */
export const findNetwork =
  (tellsChange?: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isThere = () => {
      const state = getState();
      // The newer layout can show all networks at once.
      return Boolean(getArrivedNetwork(state)) || (isNewerLayout(state) && getOrgHasNetworks(state));
    };
    // A refused call takes it out of the state.
    const own = currentNetworkState(getState());
    if (isThere() && (!own || getArrivedNetwork(getState()))) return;
    const { isWanted } = workFor('organization');
    await dispatch(returnToOrganization());
    if (isThere() || !isWanted()) return;
    const work = workForChoice();
    const enter = async () => {
      await dispatch(fetchOrgs());
      const current = getOpenOrg(getState());
      if (current) {
        await dispatch(enterOrganization(current, work, own)).catch(async (failure) => {
          // One that is gone would be refused for ever.
          await dispatch(leaveLostOrganization()).catch(() => undefined);
          throw failure;
        });
        const network = getArrivedNetwork(getState());
        if (tellsChange && own && network && network.id !== own && work.isWanted())
          void ask(I18n.t('NETWORK_CHOOSE.HEADER.TITLE'), network.name);
        return;
      }
      const [first] = Object.values(getOrgsByEid(getState()) ?? {});
      // Carries the session over to the organisation: it may be with another one.
      if (first) await dispatch(orgOverview(first.eid));
    };
    await dispatch(enterPersistently(enter, work));
  };

/** Goes on to another organisation when a colleague has deleted the one on show, or has taken the user out of it. */
export const leaveLostOrganization = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const id = getCurrentOrganization(getState());
  const isThere = () => getCurrentOrganization(getState()) === id && !getSSOAccessOrg(getState());
  if (!id || !isThere()) return;
  const left = await dispatch(fetchOrgsWithout(id));
  if (!left || !isThere()) return;
  const name = getCurrentOrg(getState())?.name ?? '';
  // Nobody is signed in without an organisation.
  if (left.length === 0) dispatch(wipeRedux());
  else await dispatch(orgOverview(left[0].eid));
  void showFailure(I18n.t('ORGANIZATION.LOST', { name }));
};
