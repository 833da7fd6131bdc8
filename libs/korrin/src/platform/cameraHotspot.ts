import { NativeModules } from 'react-native';

/** The phone's native module for a camera's own Wi-Fi hotspot, over which the camera is set up. */
export interface HotspotManager {
  connectTo: (hotspot: unknown, passphrase: unknown) => Promise<unknown>;
  disconnectFrom: (hotspot: unknown) => Promise<unknown>;
  /** Makes a text that only the camera can read. */
  encrypt: (secret: string, first: unknown, second: unknown) => Promise<string>;
}

/** The native module's own error where there is no Wi-Fi to control, as in a simulator. */
const NOT_SUPPORTED = '1007';

const manager = (): HotspotManager => {
  const { HotspotManager: found }: { HotspotManager?: HotspotManager } = NativeModules;
  if (!found) throw new Error(NOT_SUPPORTED);
  return found;
};

export const connectTo: HotspotManager['connectTo'] = async (hotspot, passphrase) =>
  manager().connectTo(hotspot, passphrase);

export const disconnectFrom: HotspotManager['disconnectFrom'] = async (hotspot) =>
  manager().disconnectFrom(hotspot);

export const encrypt: HotspotManager['encrypt'] = async (secret, first, second) =>
  manager().encrypt(secret, first, second);
