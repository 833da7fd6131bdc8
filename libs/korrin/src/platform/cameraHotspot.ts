import { NativeModules } from 'react-native';

/** The phone's own code for the Wi-Fi hotspot over which a camera is set up. It says what it wants to be given. */
export interface HotspotManager {
  connectTo: (hotspot: unknown, passphrase: unknown) => Promise<unknown>;
  disconnectFrom: (hotspot: unknown) => Promise<unknown>;
  /** Makes a text that only the camera can read. */
  encrypt: (secret: string, first: unknown, second: unknown) => Promise<string>;
}

/** How the module itself fails where there is no Wi-Fi to control, as in a simulator. */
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
