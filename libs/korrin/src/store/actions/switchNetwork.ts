import type { AppThunk } from '../hooks';
import type { Device } from '../records';
import { getOrgNetworkById, getSingleOrgById } from '../selectors/organizations';
import { currentNetworkState, getCurrentOrganization } from '../selectors/root';
import { inBackground } from './cloudRequest';
import { fetchDeviceById } from './devices';
import { setCurrentNetwork, setOrg } from './initialEntities';
import { getNetwork } from './networks';
import { fetchOrg } from './organizations';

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
  (networkId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (networkId === currentNetworkState(getState())) return;
    const network =
      getOrgNetworkById(getState(), networkId) ?? (await dispatch(getNetwork(networkId))).response;
    await dispatch(switchToOrg(network.organizationId));
    dispatch(setCurrentNetwork(networkId));
  };

/** Makes the device's organisation and network current and resolves with the device. */
export const fetchAndSwitchToDeviceNetwork =
  (nodeId: string, nodeGroupEid: string): AppThunk<Promise<Device>> =>
  async (dispatch) => {
    const { response: device } = await dispatch(fetchDeviceById(nodeId, nodeGroupEid));
    await dispatch(switchToNetwork(String(device.networkId)));
    return device;
  };
