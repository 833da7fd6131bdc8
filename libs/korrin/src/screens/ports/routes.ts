import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type PortsRoutes = {
  QZPortsList: AnyParams;
  QZPortDetails: AnyParams;
  AppliancePortSettings: AnyParams;
  AppliancePortsVlan: AnyParams;
  MACAllowList: AnyParams;
  DeviceMACAddress: AnyParams;
  SwitchPortsList: AnyParams;
  SwitchPortSettings: AnyParams;
  SwitchPortsDetails: AnyParams;
  Selection: AnyParams;
  SwitchPortsVlan: AnyParams;
};

export const portsTable = screenTable<PortsRoutes>()({});
