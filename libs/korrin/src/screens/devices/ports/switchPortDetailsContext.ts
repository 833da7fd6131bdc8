import type { Device } from '@korrin/api/resources/devices';
import type { SwitchPort } from '@korrin/api/resources/switchPorts';
import { createContext, useContext } from 'react';
import type { PortTab } from './appliancePortDetailsContext';

interface SwitchPortDetails {
  /** Absent outside of a port's screen, like the port. */
  device?: Device;
  switchPort?: SwitchPort;
  goToTab: (tab: PortTab) => void;
  openAddTagBottomSheet: () => void;
  openDeletTagBottomSheet: () => void;
}

const nothing = () => {};

export const SwitchPortDetailsContext = createContext<SwitchPortDetails>({
  goToTab: nothing,
  openAddTagBottomSheet: nothing,
  openDeletTagBottomSheet: nothing,
});

/** The port of a switch on whose screen a tab or a sheet lies. */
export const useSwitchPortDetails = (): SwitchPortDetails => useContext(SwitchPortDetailsContext);
