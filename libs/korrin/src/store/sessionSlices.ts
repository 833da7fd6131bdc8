import type { ClusterName } from '@korrin/domain/networks';
import { WEEK } from '@korrin/domain/timespans';
import { createReducer, type StoreAction } from './reducerHelpers';

/** The ways in which a network tells its clients apart. */
export const ClientTrackingMethod = {
  mac: 'MAC address',
  ip: 'IP address',
  tbuci: 'Unique client identifier',
} as const;
export type ClientTrackingMethod = (typeof ClientTrackingMethod)[keyof typeof ClientTrackingMethod];

/** Returns the same object if the fields already have these values, so that nothing is rendered again. */
const changed = <State extends object>(state: State, fields: Partial<State>): State =>
  Object.entries(fields).every(([name, value]) => Reflect.get(state, name) === value)
    ? state
    : { ...state, ...fields };

export interface KvoconfState {
  currentCluster: ClusterName;
  /** Null until the account's shard is known. */
  currentShardId: number | null;
  currentOrganization?: string;
  currentNetwork?: string;
  currentLocale?: string;
  currentNetworkClientTrackingMethod: ClientTrackingMethod;
  /** Milliseconds since the epoch. */
  latestSupportCaseSubmitTime?: number;
  /** Distinguishes this session from others in the same browser. */
  sessionMark?: string;
}

const kvoconfInitialState: KvoconfState = {
  currentCluster: 'default',
  currentShardId: null,
  currentNetworkClientTrackingMethod: ClientTrackingMethod.mac,
};

/** Where the session is, such as its cluster (an installation of the cloud), shard, organisation and network. */
export const kvoconf = createReducer<KvoconfState>(kvoconfInitialState, {
  SET_CURRENT_CLUSTER: (state, { cluster }: { cluster: ClusterName }) =>
    changed(state, { currentCluster: cluster }),
  SET_CURRENT_SHARD_ID: (state, { shardId }: { shardId: number | null }) =>
    changed(state, { currentShardId: shardId }),
  SET_CURRENT_ORGANIZATION: (state, { organization }: { organization?: string }) =>
    changed(state, { currentOrganization: organization }),
  SET_CURRENT_NETWORK: (state, { networkId }: { networkId?: string | null }) =>
    changed(state, { currentNetwork: networkId ?? undefined }),
  SET_SESSION_MARK: (state, { mark }: { mark?: string }) => changed(state, { sessionMark: mark }),
  SET_CURRENT_LOCALE: (state, { locale }: { locale?: string }) => changed(state, { currentLocale: locale }),
  NETWORK_TRACK_SETTINGS_SUCCESS: (
    state,
    { response }: { response: { clientTrackingMethod: ClientTrackingMethod } },
  ) => changed(state, { currentNetworkClientTrackingMethod: response.clientTrackingMethod }),
  SET_LATEST_SUPPORT_SUBMIT_TIME: (state, { time }: { time: Date }) =>
    changed(state, { latestSupportCaseSubmitTime: time.valueOf() }),
  WIPE_REDUX: ({ currentLocale }) => ({ ...kvoconfInitialState, currentLocale }),
});

export interface BottomTab {
  badgeText?: string;
  badgeStyle?: object;
}

export interface BottomTabBarConfig {
  visibility?: boolean | string;
  tabs?: Record<string, BottomTab>;
}

export interface PendingAppLink {
  screen: string;
  params?: Record<string, unknown>;
}

export interface NavigationState {
  selectedVlanId: number;
  bottomTabBarConfig: BottomTabBarConfig;
  /** A screen that opens as soon as the navigators are mounted. */
  pendingAppLink?: PendingAppLink;
}

const navigationInitialState: NavigationState = { selectedVlanId: 1, bottomTabBarConfig: {} };

export const navigation = createReducer<NavigationState>(navigationInitialState, {
  SET_SELECTED_VLAN_ID: (state, { payload }: { payload: { vlanId: number } }) =>
    changed(state, { selectedVlanId: payload.vlanId }),
  TOGGLE_BOTTOM_TAB_VISIBILITY: (
    state,
    { payload }: { payload: { value: BottomTabBarConfig['visibility'] } },
  ) => ({ ...state, bottomTabBarConfig: { ...state.bottomTabBarConfig, visibility: payload.value } }),
  SET_BOTTOM_TAB_BAR: (state, { payload }: { payload: BottomTab & { tabName: string } }) => {
    const { tabName, badgeText, badgeStyle } = payload;
    const { tabs } = state.bottomTabBarConfig;
    const tab = { ...tabs?.[tabName], badgeText, badgeStyle };
    return {
      ...state,
      bottomTabBarConfig: { ...state.bottomTabBarConfig, tabs: { ...tabs, [tabName]: tab } },
    };
  },
  SET_PENDING_APP_LINK: (state, { payload }: { payload: PendingAppLink }) => ({
    ...state,
    pendingAppLink: { screen: payload.screen, params: payload.params },
  }),
  REMOVE_PENDING_APP_LINK: (state) => changed(state, { pendingAppLink: undefined }),
  WIPE_REDUX: () => navigationInitialState,
});

export interface CorePreferencesState {
  /** E-mail of the signed-in user; outlives the session. */
  currentUser?: string;
  /** Seconds; null for a range that the user picks. */
  timespan: number | null;
  showAlertBanner: boolean;
  /** Settings by the e-mail of their user. */
  users: Record<string, { homeSSID?: number | null }>;
}

export const preferencesInitialState: CorePreferencesState = {
  timespan: WEEK.value,
  showAlertBanner: false,
  users: {},
};

const changePreferences = createReducer<CorePreferencesState>(preferencesInitialState, {
  LOGIN_SUCCESS: (state, { meta }: { meta: { user?: string } }) =>
    meta.user ? changed(state, { currentUser: meta.user }) : state,
  SET_CURRENT_USER: (state, { user }: { user?: string }) => changed(state, { currentUser: user }),
  SET_TIMESPAN: (state, { timespan }: { timespan: number | null }) => changed(state, { timespan }),
  SET_SHOW_ALERT_BANNER: (state, { showAlertBanner }: { showAlertBanner: boolean }) =>
    changed(state, { showAlertBanner }),
  SET_HOME_SSID: (state, { homeSSID }: { homeSSID: number | null }) => {
    const { currentUser = '', users } = state;
    return { ...state, users: { ...users, [currentUser]: { ...users[currentUser], homeSSID } } };
  },
});

const COUNT_WITHOUT_USER = new Set(['LOGIN_SUCCESS', 'SET_CURRENT_USER', 'SET_TIMESPAN']);

/** The part of the preferences that the session needs; the store's slice adds the user's other settings. */
export const preferences = (
  state: CorePreferencesState = preferencesInitialState,
  action: StoreAction,
): CorePreferencesState =>
  state.currentUser || COUNT_WITHOUT_USER.has(action.type) ? changePreferences(state, action) : state;
