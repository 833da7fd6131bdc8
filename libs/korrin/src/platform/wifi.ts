import { Linking } from 'react-native';
import WifiManager from 'react-native-wifi-reborn';
import { onAppStateChange } from './appState.ts';
import { OS } from './build';

export interface WifiNetwork {
  ssid: string;
  password?: string;
  hidden?: boolean;
}

export interface Connectivity {
  type: 'wifi' | 'other';
  ssid?: string;
}

const androidOnly = (): void => {
  if (OS !== 'android') throw new Error('not available');
};

/** Returns the name of the phone's Wi-Fi network. Rejects if there is none or the app may not read the name. */
export const getCurrentSsid = (): Promise<string> => {
  let stopWaiting = () => {};
  // While an iPhone asks the user for access to the location, all calls wait, and at most one is answered afterwards. So read the
  // name again as soon as the app is active.
  const afterQuestion = new Promise<string>((resolve, reject) => {
    stopWaiting = onAppStateChange((activity) => {
      if (activity === 'active') WifiManager.getCurrentWifiSSID().then(resolve, reject);
    });
  });
  return Promise.race([WifiManager.getCurrentWifiSSID(), afterQuestion]).finally(stopWaiting);
};

export const joinNetwork = ({ ssid, password, hidden }: WifiNetwork): Promise<void> =>
  WifiManager.connectToProtectedWifiSSID({ ssid, password: password || null, isHidden: hidden ?? false });

/** Names of the Wi-Fi networks in reach. Rejects on iOS. */
export const scan = async (): Promise<string[]> => {
  androidOnly();
  const found = await WifiManager.reScanAndLoadWifiList();
  // Android allows only a few scans in two minutes. After that it returns a message in place of a list.
  const networks = Array.isArray(found) ? found : await WifiManager.loadWifiList();
  return networks.map(({ SSID }) => SSID);
};

/** Whether Wi-Fi is turned on. Rejects on iOS. */
export const isEnabled = async (): Promise<boolean> => {
  androidOnly();
  return WifiManager.isEnabled();
};

export const isConnected = async (): Promise<boolean> => {
  try {
    return Boolean(await getCurrentSsid());
  } catch {
    return false;
  }
};

const LOOK_EVERY = 2000;

/** Reports the Wi-Fi network at first and on every change. Phones have no event for this, so it's checked every two seconds. */
export const onConnectivityChange = (listener: (report: Connectivity) => void): (() => void) => {
  let last: string | undefined;
  let stopped = false;
  const look = async () => {
    const ssid = await getCurrentSsid().catch(() => '');
    if (stopped || ssid === last) return;
    last = ssid;
    listener(ssid ? { type: 'wifi', ssid } : { type: 'other' });
  };
  const timer = setInterval(look, LOOK_EVERY);
  look();
  return () => {
    stopped = true;
    clearInterval(timer);
  };
};

export const openWifiSettings = async (): Promise<void> => {
  if (OS === 'android') await Linking.sendIntent('android.settings.WIFI_SETTINGS');
  // iPhones have no public URL for their Wi-Fi settings, only for the settings of the app.
  else await Linking.openSettings();
};
