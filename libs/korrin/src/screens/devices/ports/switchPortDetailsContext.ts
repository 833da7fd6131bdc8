import type { Device } from '@korrin/api/resources/devices';
import type { SwitchPort } from '@korrin/api/resources/switchPorts';
import { createContext, useContext } from 'react';
import type { PortTab } from './appliancePortDetailsContext';

interface SwitchPortDetails {
  /** Like `switchPort`, `undefined` outside of a port's screen. */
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

/** Returns the switch port of the screen that contains the calling tab or sheet. */
export const useSwitchPortDetails = (): SwitchPortDetails => useContext(SwitchPortDetailsContext);
