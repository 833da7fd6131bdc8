import type { Device } from '@korrin/api/resources/devices';
import { createContext, useContext } from 'react';
import type { CombinedAppliancePort } from './portStatuses';

export type PortTab = 'details' | 'settings';

interface AppliancePortDetails {
  /** Absent outside of a port's screen, like the port. */
  device?: Device;
  appliancePort?: CombinedAppliancePort;
  goToTab: (tab: PortTab) => void;
}

export const AppliancePortDetailsContext = createContext<AppliancePortDetails>({ goToTab: () => {} });

/** The port of a gateway on whose screen a tab lies. */
export const useAppliancePortDetails = (): AppliancePortDetails => useContext(AppliancePortDetailsContext);
