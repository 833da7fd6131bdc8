/*
 * Ties the name of each port screen to the params it is opened with and to the module that
 * contains it. The imports of the params are types only and vanish when compiled, so loading this
 * table doesn't load the screens. Each module is named in a function that imports it when called.
 */
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { AppliancePortSettingsParams } from './AppliancePortSettingsScreen';
import type { DeviceMACParams } from './DeviceMACScreen';
import type { MACAllowListParams } from './MACAllowListScreen';
import type { PortsVlanParams } from './PortsVlanScreen';
import type { QZPortDetailsParams } from './QZPortDetailsScreen';
import type { QZPortsListParams } from './QZPortsListScreen';
import type { SwitchPortSettingsParams } from './SwitchPortEditWrapper';
import type { SwitchPortsDetailsParams } from './SwitchPortsDetailsScreen';
import type { SwitchPortsListParams } from './SwitchPortsListScreen';
import type { SelectionParams } from './useSelection';

/** The older layout's screens of this folder, and what each is opened with. */
export type PortsRoutes = {
  QZPortsList: QZPortsListParams;
  QZPortDetails: QZPortDetailsParams;
  AppliancePortSettings: AppliancePortSettingsParams;
  /**
   * Shares its params and its module with `SwitchPortsVlan`. The two names remain separate routes.
   */
  AppliancePortsVlan: PortsVlanParams;
  MACAllowList: MACAllowListParams;
  DeviceMACAddress: DeviceMACParams;
  SwitchPortsList: SwitchPortsListParams;
  SwitchPortSettings: SwitchPortSettingsParams;
  SwitchPortsDetails: SwitchPortsDetailsParams;
  Selection: SelectionParams;
  SwitchPortsVlan: PortsVlanParams;
};

/**
 * The first call takes the route type and the second the table, because TypeScript can't infer
 * some type arguments of a call when others are given explicitly.
 */
export const portsTable = screenTable<PortsRoutes>()({
  QZPortsList: onDemand(() => import('./QZPortsListScreen')),
  QZPortDetails: onDemand(() => import('./QZPortDetailsScreen')),
  AppliancePortSettings: onDemand(() => import('./AppliancePortSettingsScreen')),
  AppliancePortsVlan: onDemand(() => import('./PortsVlanScreen')),
  MACAllowList: onDemand(() => import('./MACAllowListScreen')),
  DeviceMACAddress: onDemand(() => import('./DeviceMACScreen')),
  SwitchPortsList: onDemand(() => import('./SwitchPortsListScreen')),
  SwitchPortsDetails: onDemand(() => import('./SwitchPortsDetailsScreen')),
  SwitchPortSettings: onDemand(() => import('./SwitchPortEditWrapper')),
  Selection: onDemand(() => import('./SelectionScreen')),
  SwitchPortsVlan: onDemand(() => import('./PortsVlanScreen')),
});
