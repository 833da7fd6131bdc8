/*
 * Ties the names of the device screens to their parameters and to the code that loads them.
 * `NewerDevicesRoutes` holds the parameter types, and `newerDevicesTable` wraps a dynamic import
 * for each name, so that listing a screen here doesn't load its module. Both must use the same
 * names, because the table is built against the route type.
 */
import type { WirelessRadioSettings } from '@korrin/api/resources/deviceOperations';
import type { Device } from '@korrin/api/resources/devices';
import type { SwitchPort } from '@korrin/api/resources/switchPorts';
import type { NumberedPort } from '@korrin/domain/appliancePorts';
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { StatusFilter } from './ports/portStatuses';
import type { WirelessBand } from './radio/radioOptions';

/** The screens of this folder, and what each is opened with. */
export type NewerDevicesRoutes = {
  FirmwareUpgrade: { networkId: string };
  /** The ports are those of a site's gateway, or those of one switch. */
  VLANConfiguration:
    | { appliancePorts: NumberedPort[]; networkId: string }
    | { switchPorts: SwitchPort[]; serial: string };
  /**
   * The `undefined` lets callers open the list without a parameter object.
   */
  DevicesList: { productTypeFilters?: Device['productType'][] } | undefined;
  DeviceDetails: { serial: string };
  WirelessRadioSettings: { device: Device };
  WirelessRadioSettingsEdit: {
    /**
     * One of the two keys of `bands` in `radioOptions`.
     */
    radioBand: WirelessBand;
    radioSettings: WirelessRadioSettings;
    serial: string;
  };
  /**
   * Named `serialNumber` here, while the other routes that take a serial call it `serial`.
   */
  DeviceMountLocation: { serialNumber: string };
  AppliancePortsList: { device: Device; statusFilters?: StatusFilter[] };
  SwitchPortsList: { device: Device; statusFilters?: StatusFilter[] };
  /**
   * A number, whereas `SwitchPortDetails` takes a string, so the two can't share a parameter
   * object.
   */
  AppliancePortDetails: { serial: string; portNumber: number };
  /** `portNumber` is the id that the cloud gives the port. */
  SwitchPortDetails: { serial: string; portNumber: string };
  IPConfig: { device: Device };
  AddStaticIP: { device: Device };
  LinkSpeedSettings: { port: SwitchPort; serial: string };
};

/**
 * TypeScript can't infer one type argument of a call while another is written out. So the first
 * call names the routes, and the second takes the table.
 */
export const newerDevicesTable = screenTable<NewerDevicesRoutes>()({
  FirmwareUpgrade: onDemand(() => import('./FirmwareUpgradeScreen')),
  DevicesList: onDemand(() => import('./DevicesListScreen')),
  DeviceDetails: onDemand(() => import('./details/DeviceDetailsScreen')),
  WirelessRadioSettings: onDemand(() => import('./radio/WirelessRadioSettingsScreen')),
  WirelessRadioSettingsEdit: onDemand(() => import('./radio/WirelessRadioSettingsEditScreen')),
  DeviceMountLocation: onDemand(() => import('./DeviceMountLocationScreen')),
  IPConfig: onDemand(() => import('./ip-config/IPConfigScreen')),
  AddStaticIP: onDemand(() => import('./ip-config/AddStaticIPScreen')),
  AppliancePortsList: onDemand(() => import('./ports/AppliancePortsListScreen')),
  AppliancePortDetails: onDemand(() => import('./ports/AppliancePortDetailsScreen')),
  SwitchPortsList: onDemand(() => import('./ports/SwitchPortsListScreen')),
  SwitchPortDetails: onDemand(() => import('./ports/SwitchPortDetailsScreen')),
  VLANConfiguration: onDemand(() => import('./ports/VLANConfigurationScreen')),
  LinkSpeedSettings: onDemand(() => import('./ports/LinkSpeedSettingsScreen')),
});
