/** Action creators that change the store without a request to the cloud. */

import { DEFAULT_VLAN } from '@korrin/domain/constants';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { Device, NetworkClient } from '../records';
import { timespanState } from '../selectors/preferences';
import { currentNetworkState, currentUserState } from '../selectors/root';
import { setCurrentNetwork as setCoreNetwork, setGlobalTimespan } from '../session';

export { setHomeSSID } from '../session';

export const setTimespan =
  (timespan: number, skipReload = false): AppThunk =>
  (dispatch, getState) => {
    // Choosing the timespan that is already set dispatches nothing, so `skipReload` matters only
    // when the value changes.
    if (timespan !== timespanState(getState())) dispatch(setGlobalTimespan(timespan, skipReload));
  };

/**
 * The user and the network are copied into the action when it is dispatched, so a later switch to
 * another network doesn't alter what `startedFor` says. The start time is in milliseconds.
 */
export const onboardingTimingStart = (): AppThunk => (dispatch, getState) => {
  dispatch({
    type: ActionTypes.ONBOARDING_TIMING_START,
    user: currentUserState(getState()),
    onboardingStartTime: Date.now(),
    startedFor: currentNetworkState(getState()),
  });
};

/** Saves a screen that opens as soon as the navigators are mounted. */
export const setPendingAppLink = (screen: string, params?: object) => ({
  type: ActionTypes.SET_PENDING_APP_LINK,
  payload: { screen, params },
});

export const removePendingAppLink = () => ({ type: ActionTypes.REMOVE_PENDING_APP_LINK });

export const setSelectedVlanId = (vlanId: number) => ({
  type: ActionTypes.SET_SELECTED_VLAN_ID,
  payload: { vlanId },
});

/** If `remember` is true, the app also opens with this network after the next sign-in. */
export const setCurrentNetwork =
  (networkId: string | null | undefined, remember = true): AppThunk<ReturnType<typeof setCoreNetwork>> =>
  (dispatch, getState) => {
    // A null or undefined `networkId` is passed on as well, and then replaces the remembered
    // default.
    if (remember) dispatch({ type: ActionTypes.SET_DEFAULT_NETWORK, networkId });
    // Another network has other VLANs.
    if (networkId !== currentNetworkState(getState())) dispatch(setSelectedVlanId(DEFAULT_VLAN));
    // This has to come after the comparison above. Once the session holds the new network, the two
    // ids would be equal and the selected VLAN would stay that of the old network.
    return dispatch(setCoreNetwork(networkId));
  };

export const setOnboardingDeviceEdits = (deviceDetails: Record<string, unknown>) => ({
  type: ActionTypes.SET_ONBOARDING_DEVICE_EDITS,
  deviceDetails,
});

export const clearOnboardingDeviceEdits = () => ({ type: ActionTypes.CLEAR_ONBOARDING_DEVICE_EDITS });
export const setDeviceOnboardingComplete = () => ({ type: ActionTypes.SET_DEVICE_ONBOARDING_COMPLETE });
export const setDeviceOnboardingContinued = () => ({ type: ActionTypes.SET_DEVICE_ONBOARDING_CONTINUED });

export const setWirelessConfigLaunchedFromAddFlow = () => ({
  type: ActionTypes.WIRELESS_CONFIG_LAUNCH_FROM_ADD_FLOW,
});

export const setWirelessConfigLaunchedFromDetails = () => ({
  type: ActionTypes.WIRELESS_CONFIG_LAUNCHED_FROM_DETAILS,
});

export const setDevice = (device: Partial<Device>) => ({ type: ActionTypes.SET_DEVICE, device });

export const setClientInfo = (client: Partial<NetworkClient>) => ({
  type: ActionTypes.SET_CLIENT_INFO,
  client,
});

/**
 * Splits a list into parts of `size` items, in order, and leaves the list itself unchanged. Five
 * items with size 2 give ceil(5 / 2) = 3 parts, cut at 0 to 2, 2 to 4 and 4 to 6. `slice` stops at
 * the end of the list, so the last part has one item. An empty list gives no parts. `size` must be
 * a positive whole number, as it divides the length.
 */
export const chunkArray = <T>(list: readonly T[], size: number): T[][] =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, chunk) =>
    list.slice(chunk * size, (chunk + 1) * size),
  );
