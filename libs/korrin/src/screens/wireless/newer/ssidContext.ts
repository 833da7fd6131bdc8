import type { Ssid } from '@korrin/api/resources/ssids';
import { createContext, useContext } from 'react';

export interface SSIDContextValue {
  /** `undefined` while loading. */
  ssid?: Ssid;
  isLoading: boolean;
  goToTab: (key: string) => void;
}

/** The Wi-Fi network that a screen shows, for everything in it. */
export const SSIDContext = createContext<SSIDContextValue>({ isLoading: false, goToTab: () => {} });

export const useSSIDContext = (): SSIDContextValue => useContext(SSIDContext);
