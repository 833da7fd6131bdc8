import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';

/** The screens of this folder, and what each is opened with. */
export type NewerDevicesRoutes = {
  FirmwareUpgrade: { networkId: string };
  VLANConfiguration: AnyParams;
  DevicesList: AnyParams;
  DeviceDetails: AnyParams;
  WirelessRadioSettings: AnyParams;
  WirelessRadioSettingsEdit: AnyParams;
  DeviceMountLocation: AnyParams;
  AppliancePortsList: AnyParams;
  SwitchPortsList: AnyParams;
  AppliancePortDetails: AnyParams;
  SwitchPortDetails: AnyParams;
  IPConfig: AnyParams;
  AddStaticIP: AnyParams;
  LinkSpeedSettings: AnyParams;
};

export const newerDevicesTable = screenTable<NewerDevicesRoutes>()({
  FirmwareUpgrade: onDemand(() => import('./FirmwareUpgradeScreen')),
});
