import type { HotspotManager } from './cameraHotspot.ts';

/** A web page can't choose the Wi-Fi network of its computer. */
const refuse = async (): Promise<never> => {
  throw new Error('1007');
};

export const connectTo: HotspotManager['connectTo'] = refuse;
export const disconnectFrom: HotspotManager['disconnectFrom'] = refuse;
export const encrypt: HotspotManager['encrypt'] = refuse;
