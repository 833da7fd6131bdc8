/*
 * Makes another network current, together with its organisation, and can find both from a device.
 * Each step returns early if its target is already current, and it asks the cloud only for what
 * the store lacks. The organisation has to change before the network, because `setOrg` clears the
 * current network.
 */
import { MASTER_ID } from '@korrin/domain/constants';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { isSessionEnd } from '@korrin/domain/failures';
import type { AppThunk } from '../hooks';
import type { Device } from '../records';
import { getOrgNetworkById, getOrgs, getSingleOrgById } from '../selectors/organizations';
import { currentNetworkState, currentShardIdState, getCurrentOrganization } from '../selectors/root';
import type { RootState } from '../state';
import { inBackground } from './cloudRequest';
import { fetchDeviceById } from './devices';
import { setCurrentNetwork } from './localState';
import { getNetwork } from './networks';
import { fetchOrg } from './organizations';
import { setOrg } from './switchOrganization';

export const switchToOrg =
  (organizationId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (organizationId === getCurrentOrganization(getState())) return;
    const organization =
      getSingleOrgById(getState(), organizationId) ?? (await dispatch(fetchOrg(organizationId))).response;
    // The organisation is current at once; its data may arrive later.
    inBackground(dispatch(setOrg(organization)));
  };

export const switchToNetwork =
  (networkId: string, tempShardId?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (networkId === currentNetworkState(getState())) return;
    const network =
      getOrgNetworkById(getState(), networkId) ??
      (await dispatch(getNetwork(networkId, tempShardId))).response;
    // Waits for the exit questions before anything is switched, so the old network stays current
    // until then.
    await new Promise<void>(afterExitQuestions);
    await dispatch(switchToOrg(network.organizationId));
    dispatch(setCurrentNetwork(networkId));
  };

/** The shards of the user's other organisations. */
const otherShards = (state: RootState): string[] => {
  // The set removes duplicates, and a missing shard counts as the master. The current shard is
  // then taken out, because the search below begins with a try that names no shard.
  const shards = new Set((getOrgs(state) ?? []).map(({ shardId }) => shardId ?? MASTER_ID));
  shards.delete(currentShardIdState(state) ?? MASTER_ID);
  return [...shards].map(String);
};

/** Makes the device's organisation and network current and resolves with the device. */
export const fetchAndSwitchToDeviceNetwork =
  (nodeId: string, nodeGroupEid: string): AppThunk<Promise<Device>> =>
  async (dispatch, getState) => {
    let failure: unknown;
    // A notification doesn't name the device's organisation, and each shard knows only its own organisations. So try all shards.
    for (const shardId of [undefined, ...otherShards(getState())]) {
      // A rejection is turned into undefined, so that the loop can go on with the next shard.
      const device = await dispatch(fetchDeviceById(nodeId, nodeGroupEid, shardId)).then(
        ({ response }) => response,
        (reason: unknown) => {
          // Keeps the first failure, which is the one thrown at the end.
          failure ??= reason;
        },
      );
      if (device) {
        await dispatch(switchToNetwork(String(device.networkId), shardId));
        return device;
      }
      // Once the session has ended, trying further shards is pointless.
      if (isSessionEnd(failure)) break;
    }
    throw failure;
  };
