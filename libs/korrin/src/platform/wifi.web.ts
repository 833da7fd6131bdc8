/*
 * Gives browser code the same functions as the phone's Wi-Fi module. Calls that need the network
 * or its settings reject, and a connectivity listener is never called.
 */
import type { Connectivity, WifiNetwork } from './wifi.ts';

export type { Connectivity, WifiNetwork } from './wifi.ts';

/** A web page can't read or change the Wi-Fi network of its computer. */
const refuse = async (): Promise<never> => {
  throw new Error('not available');
};

export const getCurrentSsid = (): Promise<string> => refuse();
export const joinNetwork = (_network: WifiNetwork): Promise<void> => refuse();
export const scan = (): Promise<string[]> => refuse();
export const isEnabled = (): Promise<boolean> => refuse();
/**
 * Rejects too, whereas the phone's version turns a failure into false.
 */
export const isConnected = (): Promise<boolean> => refuse();
export const onConnectivityChange =
  (_listener: (report: Connectivity) => void): (() => void) =>
  () => {};
export const openWifiSettings = (): Promise<void> => refuse();
