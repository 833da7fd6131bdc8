// biome-ignore lint/correctness/useReactNativePlatformComponents: asked on Android alone.
import { type Permission, PermissionsAndroid, Platform } from 'react-native';
import { OS } from './build';
import { errorCode } from './errorCode';
import { getCurrentSsid } from './wifi.ts';

export type PermissionAnswer = 'granted' | 'denied' | 'blocked' | 'unavailable';

const answers = { granted: 'granted', denied: 'denied', never_ask_again: 'blocked' } as const;

const askAndroid = async (permission: Permission): Promise<PermissionAnswer> =>
  answers[await PermissionsAndroid.request(permission)];

/** On Android the user chooses between the exact and the approximate location, so the app must ask for both. */
const askAndroidForLocation = async (): Promise<PermissionAnswer> => {
  const { ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION } = PermissionsAndroid.PERMISSIONS;
  const given = await PermissionsAndroid.requestMultiple([ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION]);
  return answers[given[ACCESS_FINE_LOCATION]];
};

/** Asks for access to the location while the app is in use. Without it, phones don't report the name of a Wi-Fi network. */
export const requestLocation = async (): Promise<PermissionAnswer> => {
  if (OS === 'android') return askAndroidForLocation();
  try {
    // iOS asks the user when the app reads the name of the Wi-Fi network for the first time.
    await getCurrentSsid();
    return 'granted';
  } catch (error) {
    return errorCode(error).startsWith('locationPermission') ? 'blocked' : 'granted';
  }
};

// The API level of Android 10. Since Android 11, an app writes its own files without asking.
const LAST_ANDROID_THAT_ASKS = 29;

export const requestStorage = async (): Promise<PermissionAnswer> =>
  OS === 'android' && Number(Platform.Version) <= LAST_ANDROID_THAT_ASKS
    ? askAndroid(PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE)
    : 'granted';
