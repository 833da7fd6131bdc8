import type { Device } from '@korrin/api/resources/devices';
import { createContext, useContext } from 'react';

export type DeviceTab = 'details' | 'insight' | 'settings';

interface DeviceDetails {
  /** Absent outside of a device's screen. */
  device?: Device;
  goToTab: (tab: DeviceTab) => void;
}

export const DeviceDetailsContext = createContext<DeviceDetails>({ goToTab: () => {} });

/** The device on whose screen a tab or a sheet lies. */
export const useDeviceDetails = (): DeviceDetails => useContext(DeviceDetailsContext);
