/** What nearly every request and screen needs to know about the session, with the actions that change it. */

import { MASTER_ID, SECONDS_IN_A_DAY } from '@korrin/domain/constants';
import { ALL_SSIDS, isAllSSIDs } from '@korrin/domain/homeSsid';
import type { ClusterName } from '@korrin/domain/networks';
import { useSelector } from 'react-redux';
import { ActionTypes } from './actionTypes';
import type {
  BottomTab,
  BottomTabBarConfig,
  CorePreferencesState,
  KvoconfState,
  NavigationState,
} from './sessionSlices';

export { ALL_SSIDS } from '@korrin/domain/homeSsid';
export * from '@korrin/domain/timespans';
export { ActionTypes } from './actionTypes';
export * from './sessionSlices';

export const setCurrentCluster = (cluster: ClusterName) => ({
  type: ActionTypes.SET_CURRENT_CLUSTER,
  cluster,
});

/**
 * Null clears the shard, and `getCurrentShardId` then answers with `MASTER_ID`.
 */
export const setCurrentShardId = (shardId: number | null) => ({
  type: ActionTypes.SET_CURRENT_SHARD_ID,
  shardId,
});

export const setCurrentOrganization = (organization: string | undefined) => ({
  type: ActionTypes.SET_CURRENT_ORGANIZATION,
  organization,
});

export const setCurrentNetwork = (networkId: string | null | undefined) => ({
  type: ActionTypes.SET_CURRENT_NETWORK,
  networkId,
});

/**
 * Sets the badge of the named tab and leaves those of the others. Text and style travel together
 * in the payload, so a call without them passes both as undefined.
 */
export const setBottomBarTab = (
  tabName: string,
  badgeText?: BottomTab['badgeText'],
  badgeStyle?: BottomTab['badgeStyle'],
) => ({ type: ActionTypes.SET_BOTTOM_TAB_BAR, payload: { tabName, badgeText, badgeStyle } });

export const setBottomBarVisibility = (value: BottomTabBarConfig['visibility']) => ({
  type: ActionTypes.TOGGLE_BOTTOM_TAB_VISIBILITY,
  payload: { value },
});

/**
 * Saved under the user who is signed in. Before the first sign-in there is nobody to save it for,
 * and the action changes nothing.
 */
export const setHomeSSID = (homeSSID: number) => ({ type: ActionTypes.SET_HOME_SSID, homeSSID });

/** `skipReload` keeps the clients that are loaded; without it their list starts empty again. */
export const setGlobalTimespan = (timespan: number | null, skipReload = false) => ({
  type: ActionTypes.SET_TIMESPAN,
  timespan,
  meta: { skipReload },
});

/**
 * The getters ask only for the slice that they read, so they accept the whole state as well as an
 * object with just that slice.
 */
interface WithKvoconf {
  kvoconf: KvoconfState;
}
interface WithNavigation {
  navigation: NavigationState;
}
interface WithPreferences {
  preferences: CorePreferencesState;
}

export const getCurrentNetworkId = ({ kvoconf }: WithKvoconf) => kvoconf.currentNetwork;
export const getCurrentShardId = ({ kvoconf }: WithKvoconf): number => kvoconf.currentShardId ?? MASTER_ID;
/**
 * The cluster is empty in a new or wiped session, and requests then go by the name `default`.
 */
export const getCurrentCluster = ({ kvoconf }: WithKvoconf): ClusterName =>
  kvoconf.currentCluster ?? 'default';
export const getCurrentOrganizationId = ({ kvoconf }: WithKvoconf) => kvoconf.currentOrganization;
export const getBottomTabConfig = ({ navigation }: WithNavigation) => navigation.bottomTabBarConfig;
/**
 * May be null, unlike the result of `useGlobalTimespan`, which puts one day in its place.
 */
export const getTimespan = ({ preferences }: WithPreferences) => preferences.timespan;
/**
 * Undefined if nobody has signed in or the user hasn't chosen an SSID. Code that needs a number
 * should use `useHomeSSID`.
 */
export const getHomeSSID = ({ preferences }: WithPreferences) =>
  preferences.users?.[preferences.currentUser ?? '']?.homeSSID;
export const getShowAlertBanner = ({ preferences }: WithPreferences) => preferences.showAlertBanner;

/**
 * Each of these hooks renders its component again only when the selected value changes, not on
 * every action.
 */
export const useCurrentNetworkId = () => useSelector(getCurrentNetworkId);
export const useCurrentShardId = () => useSelector(getCurrentShardId);
export const useCurrentCluster = () => useSelector(getCurrentCluster);
export const useCurrentOrganizationId = () => useSelector(getCurrentOrganizationId);
export const useBottomTabConfig = () => useSelector(getBottomTabConfig);
/**
 * Gives an empty string before the first sign-in, so callers needn't handle undefined.
 */
export const useCurrentUserEmail = (): string =>
  useSelector(({ preferences }: WithPreferences) => preferences.currentUser) ?? '';
export const useGlobalTimespan = (): number => useSelector(getTimespan) ?? SECONDS_IN_A_DAY;
/**
 * No choice means all SSIDs. Whatever stored value `isAllSSIDs` accepts is also turned into the
 * one constant, so callers can simply compare with `ALL_SSIDS`.
 */
export const useHomeSSID = (): number => {
  const stored = useSelector(getHomeSSID) ?? ALL_SSIDS;
  return isAllSSIDs(stored) ? ALL_SSIDS : stored;
};
