import type { Device } from '@korrin/api/resources/devices';
import { createContext, useContext } from 'react';

export type DeviceTab = 'details' | 'insight' | 'settings';

interface DeviceDetails {
  /** Absent outside of a device's screen. */
  device?: Device;
  goToTab: (tab: DeviceTab) => void;
}

export const DeviceDetailsContext = createContext<DeviceDetails>({ goToTab: () => {} });

/** Returns the device of the screen that contains the calling tab or sheet. */
export const useDeviceDetails = (): DeviceDetails => useContext(DeviceDetailsContext);
