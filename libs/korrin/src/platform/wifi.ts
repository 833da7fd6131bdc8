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

/** The network that the phone is in; rejects when there is none or the phone may not tell. */
export const getCurrentSsid = (): Promise<string> => {
  let stopWaiting = () => {};
  // An iPhone that has to ask its user for the location first answers one caller at most; afterwards it answers all.
  const afterQuestion = new Promise<string>((resolve, reject) => {
    stopWaiting = onAppStateChange((activity) => {
      if (activity === 'active') WifiManager.getCurrentWifiSSID().then(resolve, reject);
    });
  });
  return Promise.race([WifiManager.getCurrentWifiSSID(), afterQuestion]).finally(stopWaiting);
};

export const joinNetwork = ({ ssid, password, hidden }: WifiNetwork): Promise<void> =>
  WifiManager.connectToProtectedWifiSSID({ ssid, password: password || null, isHidden: hidden ?? false });

/** Names of the networks in reach; Android only. */
export const scan = async (): Promise<string[]> => {
  androidOnly();
  const found = await WifiManager.reScanAndLoadWifiList();
  // Android lets an app look only a few times in two minutes; in between it gives an excuse in place of a list.
  const networks = Array.isArray(found) ? found : await WifiManager.loadWifiList();
  return networks.map(({ SSID }) => SSID);
};

/** Whether Wi-Fi is switched on; Android only. */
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

/** Reports the network at first and on every change. Phones don't announce it, so this looks every two seconds. */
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
  // iPhones have no public address for their Wi-Fi settings, only for the settings of the app.
  else await Linking.openSettings();
};
