import { workFor } from '@korrin/api/belonging';
import { isOneTimeLink } from '@korrin/domain/appLinks';
import { OPENING_LIMIT } from '@korrin/domain/constants';
import { notify } from '@korrin/platform/crashReports';
import { getSystemName, getUniqueId } from '@korrin/platform/deviceInfo';
import { getInitialURL, onURL } from '@korrin/platform/links';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import type { AppThunk } from '../hooks';
import { requestWithToken } from './cloudRequest';
import { listenToNotifications, setupNotifications } from './pushNotifications';

export { removePendingAppLink, setPendingAppLink, setSelectedVlanId } from './localState';

/** Lets the cloud send push notifications to this phone until the session ends. */
export const registerSession = (device_token: string) =>
  requestWithToken('REGISTER_SESSION', 'POST', '/mobile/register_session', {
    body: { device_token, device_type: getSystemName().toLowerCase(), udid: getUniqueId() },
  });

type LinkHandler = (url: string) => void;

let stopListening: (() => void) | undefined;
const usedAtLaunch = new Set<string>();

/** Calls the handler with the link that started the app, then with every later link. A new call replaces the old listener. */
export const initAppLinkListener = async (handler: LinkHandler): Promise<void> => {
  const launchURL = await getInitialURL();
  // This function runs more than once while the app is open, and a one-time link would fail the second time.
  if (launchURL && !usedAtLaunch.has(launchURL)) {
    if (isOneTimeLink(launchURL)) usedAtLaunch.add(launchURL);
    handler(launchURL);
  }
  stopListening?.();
  stopListening = onURL(handler);
};

/** Sets up push notifications, then listens for app links, even if push notifications failed. */
export const initAppLinking =
  (handler: LinkHandler, withPush = true): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (withPush) {
      const work = workFor('session');
      try {
        await dispatch(listenToNotifications());
        const token = await setupNotifications();
        // The user may have signed out while the system asked for the permission.
        if (work.isWanted()) await withTimeLimit(dispatch(registerSession(token)), OPENING_LIMIT, () => {});
      } catch {
        notify('Failed to setup push notifications, insufficient permissions');
      }
    }
    await initAppLinkListener(handler);
  };
