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

/** These requests don't name an organisation, so the cloud answers for the session's. The data is stale when that changes. */
const answersOfSession = [useSkeldraAuthToken.queryKeyRoot, useNodeGroups.queryKeyRoot];

/**
 * Makes the organisation current, switches the session to it and calls `arrive`. If that fails, the previous organisation is
 * restored. If the user chooses another organisation meanwhile, `arrive` is no longer called, and errors are dropped.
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
      // Leave the organisation that was opened from the global search, because it would still be shown in place of this one.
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
      // Reset the network before waiting for the switch, because the caller may choose a new one meanwhile.
      dispatch(setCurrentNetwork(null, false));
      inBackground(noteOrganization(org.id));
      return await switched;
    } catch {
      return Promise.reject(I18n.t('ORG_OVERVIEW.ERROR'));
    }
  };

/** Switches to an organisation that was found by a search and isn't in the user's list. */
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

/** Returns the open organisation. One from the maker's global search may be missing from the user's list. */
const getOpenOrg = (state: RootState) => getSSOAccessOrg(state) ?? getCurrentOrg(state);

/**
 * Switches the session back to the open organisation, and fetches its networks again. Another tab of the browser may have
 * switched the session, and the stored networks may come from that tab or be outdated.
 */
const returnToOrganization = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const organization = getOpenOrg(getState());
  if (!organization || getOrgNetworksState(getState()).length === 0) return;
  const readNetworks = () => dispatch(fetchOrgNetworks(organization.id));
  // If this fails, `findNetwork` tries again.
  await dispatch(switchOrganization(organization, readNetworks)).catch(() => undefined);
};

/**
 * Finds a network if the app has none, such as after a refused request, or if the current one was deleted. If `tellsChange` is
 * true, the user is told when it isn't the same network as before.
 */
export const findNetwork =
  (tellsChange?: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isThere = () => {
      const state = getState();
      // The newer layout can show all networks at once.
      return Boolean(getArrivedNetwork(state)) || (isNewerLayout(state) && getOrgHasNetworks(state));
    };
    // Read this first, because a refused request removes the network from the store.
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
          // If the organisation no longer exists, every retry would fail, too.
          await dispatch(leaveLostOrganization()).catch(() => undefined);
          throw failure;
        });
        const network = getArrivedNetwork(getState());
        if (tellsChange && own && network && network.id !== own && work.isWanted())
          void ask(I18n.t('NETWORK_CHOOSE.HEADER.TITLE'), network.name);
        return;
      }
      const [first] = Object.values(getOrgsByEid(getState()) ?? {});
      // This also switches the session to the organisation, since the session may be in another one.
      if (first) await dispatch(orgOverview(first.eid));
    };
    await dispatch(enterPersistently(enter, work));
  };

/** Switches to another organisation if another administrator has deleted the current one, or has removed the user from it. */
export const leaveLostOrganization = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const id = getCurrentOrganization(getState());
  const isThere = () => getCurrentOrganization(getState()) === id && !getSSOAccessOrg(getState());
  if (!id || !isThere()) return;
  const left = await dispatch(fetchOrgsWithout(id));
  if (!left || !isThere()) return;
  const name = getCurrentOrg(getState())?.name ?? '';
  // Without any organisation, the user can't stay signed in.
  if (left.length === 0) dispatch(wipeRedux());
  else await dispatch(orgOverview(left[0].eid));
  void showFailure(I18n.t('ORGANIZATION.LOST', { name }));
};
