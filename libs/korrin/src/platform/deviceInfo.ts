import { applicationId, getAndroidId, nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { randomUUID } from 'expo-crypto';
import { deviceName, isDevice, modelName, osVersion } from 'expo-device';
import { getIpAddressAsync } from 'expo-network';
import { OS } from './build';
import { storage } from './storage';

const ID_KEY = 'deviceId';

/** The same text on every start of this installation. */
export const getUniqueId = (): string => {
  if (OS === 'android') return getAndroidId();
  const kept = storage.getString(ID_KEY);
  if (kept) return kept;
  const id = randomUUID();
  storage.set(ID_KEY, id);
  return id;
};

export const getSystemName = (): string => (OS === 'android' ? 'Android' : 'iOS');
export const getSystemVersion = (): string => osVersion ?? '';
export const getVersion = (): string => nativeApplicationVersion ?? '';
export const getBuildNumber = (): string => nativeBuildVersion ?? '';
export const getBundleId = (): string => applicationId ?? '';
export const getDeviceName = (): string => deviceName ?? '';
export const getModel = (): string => modelName ?? '';
export const isEmulator = (): boolean => !isDevice;

let address: string | undefined;

/** The phone's IP address in its Wi-Fi network; `undefined` while unknown. */
export const getIpAddress = (): string | undefined => {
  // The system answers later, so this request updates the address for the next call.
  getIpAddressAsync().then(
    (found) => {
      // Without Wi-Fi, the system reports an address of zeros.
      address = found === '0.0.0.0' ? undefined : found;
    },
    () => {
      address = undefined;
    },
  );
  return address;
};
getIpAddress();
