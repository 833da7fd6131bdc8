import { notify } from '@korrin/platform/crashReports';
import { getSystemName, getUniqueId } from '@korrin/platform/deviceInfo';
import type { AppThunk } from '../hooks';
import { requestWithToken } from './cloudRequest';
import { listenToNotifications, setupNotifications } from './pushNotifications';

export { removePendingAppLink, setPendingAppLink, setSelectedVlanId } from './localState';

/** Lets the cloud push to this phone for as long as the session lasts. */
export const registerSession = (device_token: string) =>
  requestWithToken('REGISTER_SESSION', 'POST', '/mobile/register_session', {
    body: { device_token, device_type: getSystemName().toLowerCase(), udid: getUniqueId() },
  });

/** Sets up push notifications, then starts the app links whatever came of it. */
export const initAppLinking =
  (startLinks: () => Promise<void>, withPush = true): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (withPush) {
      try {
        await dispatch(listenToNotifications());
        await dispatch(registerSession(await setupNotifications()));
      } catch {
        notify('Failed to setup push notifications, insufficient permissions');
      }
    }
    await startLinks();
  };
