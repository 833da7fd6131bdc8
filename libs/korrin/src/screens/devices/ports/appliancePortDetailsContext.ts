import type { Device } from '@korrin/api/resources/devices';
import { createContext, useContext } from 'react';
import type { CombinedAppliancePort } from './portStatuses';

export type PortTab = 'details' | 'settings';

interface AppliancePortDetails {
  /** Like `appliancePort`, `undefined` outside of a port's screen. */
  device?: Device;
  appliancePort?: CombinedAppliancePort;
  goToTab: (tab: PortTab) => void;
}

export const AppliancePortDetailsContext = createContext<AppliancePortDetails>({ goToTab: () => {} });

/** Returns the gateway port of the screen that contains the calling tab. */
export const useAppliancePortDetails = (): AppliancePortDetails => useContext(AppliancePortDetailsContext);
