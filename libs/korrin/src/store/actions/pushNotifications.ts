import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { checkHasAlertNotificationPermissions } from '@korrin/domain/notificationPermission';
import { isDeviceDown, isSensorEventType } from '@korrin/domain/pushEvents';
import { WEEK } from '@korrin/domain/timespans';
import { analytics } from '@korrin/platform/analytics';
import { OS } from '@korrin/platform/build';
import { isEmulator } from '@korrin/platform/deviceInfo';
import { openSettings } from '@korrin/platform/links';
import {
  getLaunchNotification,
  getPushToken,
  onForegroundNotification,
  onNotificationTap,
  type PushPayload,
  requestPermission,
} from '@korrin/platform/push';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import type { AppThunk } from '../hooks';
import { getOrgNetworks, nodeGroupsOf } from '../selectors/organizations';
import { currentNetworkState, isAuthenticatedState } from '../selectors/root';
import type { RootState } from '../state';
import { setPendingAppLink } from './localState';
import { deviceRoute, isNewerLayout, openDevice, openPlace, openRoute } from './openRoute';
import { fetchAndSwitchToDeviceNetwork } from './switchNetwork';

const TOKEN_LIMIT = 10 * MS_IN_A_SECOND;

let isAsking = false;

/** Asks for the permission, unless the user was asked before. If the user refused, `offerSettings` opens the system settings. */
export const setupAlertPermissions = async (offerSettings = false): Promise<void> => {
  const permission = await checkHasAlertNotificationPermissions();
  if (isAsking) return;
  if (permission === 'denied' && offerSettings) await openSettings();
  if (permission !== 'none') return;
  isAsking = true;
  try {
    if ((await requestPermission()) !== 'granted') throw new Error('Alert push permissions denied');
  } finally {
    isAsking = false;
  }
};

/** Without a connection the push service may never answer, and the app must open all the same. */
const waitForToken = async (): Promise<string> => {
  if (OS === 'ios' && isEmulator()) throw new Error('Token is not generated when using the iOS simulator');
  const token = await withTimeLimit(getPushToken(), TOKEN_LIMIT, () => null);
  if (!token) throw new Error('No push token');
  return token;
};

/** Resolves with the token by which the cloud can push to this phone. */
export const setupNotifications = async (offerSettings = false): Promise<string> => {
  try {
    await setupAlertPermissions(offerSettings);
  } catch (refusal) {
    // Android hands out a token without the permission.
    if (OS !== 'android') throw refusal;
  }
  return waitForToken();
};

/** Shows a device that may belong to another site or organisation. */
export const navigateToDeviceDetails =
  (
    networkEid: string,
    nodeId: string,
    timestamp?: unknown,
    source = 'push_notification',
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const networkBefore = currentNetworkState(getState());
    const { serial } = await dispatch(fetchAndSwitchToDeviceNetwork(nodeId, networkEid));
    void analytics.logEvent('app_deeplink_redirect', { source });
    const link = { serial, timestamp };
    // The change of site remounts the navigators. The pending link opens the device once they are ready.
    if (currentNetworkState(getState()) === networkBefore) dispatch(openDevice(link));
    else dispatch(setPendingAppLink(...deviceRoute(getState(), link)));
  };

/** Returns the id of the site that has this eid, or that has a node group with this eid. */
const siteAt = (state: RootState, eid: unknown): string | undefined =>
  getOrgNetworks(state)?.find(
    (network) =>
      network.eid === eid || Object.values(nodeGroupsOf(network) ?? {}).some((part) => part?.ngEid === eid),
  )?.id;

/** A notification that was tapped while the user was signed out. It opens after the next sign-in. */
let waiting: PushPayload | null = null;

const openNotification =
  (payload: PushPayload): AppThunk =>
  (dispatch, getState) => {
    const { event_type, ng_eid, node_id, timestamp } = payload;
    const type = String(event_type);
    const isNewer = isNewerLayout(getState());
    const openOfSite = (place: 'LocationAnalytics' | 'TrackedClients') => {
      const networkId = siteAt(getState(), ng_eid) ?? currentNetworkState(getState());
      // If the site is unknown, open the alerts of all sites.
      return networkId ? openPlace(place, { networkId }) : openPlace('Alerts');
    };
    if (type === 'weekly_presence') {
      const params = { initialTimespan: WEEK.value };
      // In the older layout, every tab has this screen, so it opens on the current tab.
      dispatch(isNewer ? openOfSite('LocationAnalytics') : openRoute('LocationAnalytics', params));
    } else if (type === 'client_connectivity') {
      dispatch(isNewer ? openOfSite('TrackedClients') : openPlace('TrackedClients'));
    } else if (node_id && ng_eid && (isSensorEventType(type) || isDeviceDown(type))) {
      dispatch(navigateToDeviceDetails(String(ng_eid), String(node_id), timestamp)).catch(() => {
        // This request has shown that the session is over, so open the notification after the next sign-in.
        if (!isAuthenticatedState(getState())) waiting = payload;
      });
    }
  };

const logReceived = ({ event_type }: PushPayload): void => {
  void analytics.logEvent('app_received_push_notification', { event_type });
};

let stopListening: (() => void) | undefined;

/** Opens notifications that the user taps, including the one that started the app. */
export const listenToNotifications = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  stopListening?.();
  const stops = [
    onNotificationTap((payload) => {
      logReceived(payload);
      if (isAuthenticatedState(getState())) dispatch(openNotification(payload));
      else waiting = payload;
    }),
    onForegroundNotification(logReceived),
  ];
  stopListening = () => {
    for (const stop of stops) stop();
  };
  const launched = await getLaunchNotification();
  if (launched) logReceived(launched);
  const tapped = launched ?? waiting;
  waiting = null;
  if (tapped) dispatch(openNotification(tapped));
};
