/** Connects the phone itself to a Wi-Fi network. A web page can't do that for its computer. */

import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { isString } from '@korrin/domain/guards';
import { nestedValueExists } from '@korrin/domain/nested';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb, OS } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { getSystemVersion, isEmulator } from '@korrin/platform/deviceInfo';
import { errorCode } from '@korrin/platform/errorCode';
import { requestLocation } from '@korrin/platform/permissions';
import {
  getCurrentSsid,
  isEnabled,
  joinNetwork,
  onConnectivityChange,
  openWifiSettings,
  scan,
} from '@korrin/platform/wifi';

const t = makeTranslator({ scope: 'WIFI_UTILS' });

const LOCATION_DENIED = 'User denied location access';
const EMULATED_SSID = 'dev current ssid';
const JOIN_PAUSE = 2 * MS_IN_A_SECOND;

const isAndroid = OS === 'android';
/** The first iOS that lets an app join a network. */
const JOINING_IOS = 11;
/** The first Android that reports whether Wi-Fi is on. */
const TELLING_ANDROID = 10;

/** The name of the network that the phone is in. */
export const getSsid = async (): Promise<string> => {
  if (isEmulator()) return EMULATED_SSID;
  if (!isAndroid) return getCurrentSsid();
  const ssid = await getCurrentSsid().catch(() => '');
  return ssid || Promise.reject(t('ERRORS.NOT_CONNECTED_TO_SSID'));
};

/** Whether the app can put the phone into a network, or the user has to. */
export const canAutoConnectToWifi = (): boolean => {
  const [version] = /^\d+\.?\d*/.exec(getSystemVersion()) ?? [];
  return !isWeb() && version !== undefined && (isAndroid || Number(version) >= JOINING_IOS);
};

const joinOnAndroid = async (ssid: string, password?: string): Promise<void> => {
  if ((await requestLocation()) !== 'granted') {
    showAlert(t('LOCATION_REASON.TITLE'), t('LOCATION_REASON.MESSAGE'));
    return Promise.reject(LOCATION_DENIED);
  }
  await scan().catch(() => Promise.reject(t('ERRORS.SCAN_FAILED')));
  await joinNetwork({ ssid, password }).catch(() => Promise.reject(t('ERRORS.SSID_NOT_FOUND')));
};

/** Makes a single attempt to join. When the promise resolves, the phone may not be in the network yet. */
export const connectToSSID = (ssid: string, passphrase?: string): Promise<void> => {
  if (isAndroid) return joinOnAndroid(ssid, passphrase);
  if (!canAutoConnectToWifi()) throw t('ERRORS.OLD_IOS');
  return joinNetwork({ ssid, password: passphrase });
};

/** Whether joining failed because the user didn't want it. */
export const isUserDenialError = (error: unknown): boolean =>
  error === LOCATION_DENIED ||
  // Checks the code as well, since the message is in the phone's language, which may be another than the app's.
  errorCode(error) === 'userDenied' ||
  nestedValueExists(error, ['userInfo', 'NSLocalizedDescription'], undefined) === t('ERRORS.USER_DENIED');

interface WaitOptions {
  /** In milliseconds. Without it, the wait has no time limit, but a call without any options waits for 30 seconds. */
  maxWait?: number;
  /** Ends the wait, which then never settles. */
  signal?: AbortSignal;
}

/** Waits until the phone is in the network. If the app can, it makes the phone join. */
export const waitForConnection = (
  ssid: string,
  passphrase?: string,
  { maxWait, signal }: WaitOptions = { maxWait: 30 * MS_IN_A_SECOND },
): Promise<string> =>
  new Promise((resolve, reject) => {
    let isOver = false;
    let nextJoin: ReturnType<typeof setTimeout> | undefined;
    let deadline: ReturnType<typeof setTimeout> | undefined;
    let unsubscribe = () => {};
    const end = (settle: () => void) => {
      if (isOver) return;
      isOver = true;
      clearTimeout(nextJoin);
      clearTimeout(deadline);
      unsubscribe();
      settle();
    };
    signal?.addEventListener('abort', () => end(() => {}));

    const join = async () => {
      try {
        await connectToSSID(ssid, passphrase);
      } catch (error) {
        if (isUserDenialError(error)) end(() => reject(error));
        else if (!isOver) nextJoin = setTimeout(join, JOIN_PAUSE);
      }
    };
    try {
      if (canAutoConnectToWifi()) void join();
      unsubscribe = onConnectivityChange(async ({ type }) => {
        if (type !== 'wifi') return;
        const current = await getSsid().catch(() => undefined);
        if (current === ssid) end(() => resolve(current));
      });
      if (maxWait) {
        deadline = setTimeout(() => end(() => reject(t('ERRORS.MAX_WAIT_EXCEEDED'))), maxWait);
      }
    } catch (error) {
      if (isString(error)) notify(error);
      end(() => reject(error));
    }
  });

/** Opens the phone's own Wi-Fi settings. */
export const openSettings = (): void => {
  openWifiSettings().catch(notify);
};

/** Whether Wi-Fi is switched on. Older systems don't report it, so they count as if it were. */
export const checkAndroidWifiStatus = async (): Promise<boolean> =>
  Number.parseInt(getSystemVersion(), 10) >= TELLING_ANDROID ? isEnabled() : true;
