import type { LiveToolCommand } from '@korrin/store/liveTools/liveTool';
import type { Device } from '@korrin/store/records';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type LiveToolsRoutes = {
  PingHost: { device: Device };
  PingWebsite: { device: Device };
  /** `id` is the device's id in the console. */
  BlinkLED: { id?: string; serialNumber: string };
  Restart: { device: Device; customFilter?: (clients: readonly MergedClient[]) => MergedClient[] };
  CableTest: { deviceId: string; portNumber: number | string; initialCommand?: LiveToolCommand };
  Troubleshooting: { device?: Partial<Device>; presentedModally?: boolean };
  /** A stack. Its params contain the name and the params of an inner screen. */
  PokeDeviceStack: AnyParams;
};

export const liveToolsTable = screenTable<LiveToolsRoutes>()({
  PingHost: onDemand(() => import('./PingHost')),
  PingWebsite: onDemand(() => import('./PingWebsiteScreen')),
  BlinkLED: onDemand(() => import('./BlinkLEDModal')),
  Restart: onDemand(() => import('./RestartModal')),
  CableTest: onDemand(() => import('./CableTestScreen')),
  Troubleshooting: onDemand(() => import('./Troubleshooting')),
  PokeDeviceStack: onDemand(() => import('./poke-device/PokeDeviceStack')),
});
