import { getDeviceStatus, getIsMeshAccessPoint } from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';

export interface HardwareDetails {
  description: string;
  deviceStatus: DeviceStatus;
}

type Hardware = Partial<Device> | null;

const describe = (deviceStatus: DeviceStatus, device?: Hardware): string => {
  switch (deviceStatus) {
    case DeviceStatus.alerting:
      return I18n.t('ALERTING');
    case DeviceStatus.online:
      return I18n.t(getIsMeshAccessPoint(device) ? 'MESHED_QW_STATUS.AP_DESCRIPTION' : 'ONLINE');
    case DeviceStatus.offline:
      return I18n.t('OFFLINE');
    default:
      return '';
  }
};

/** Returns a device's status, and its description for a list. A dormant device has an empty description. */
export const determineHardwareDetails = (device?: Hardware): HardwareDetails => {
  const deviceStatus = getDeviceStatus(device) ?? DeviceStatus.offline;
  return { description: describe(deviceStatus, device), deviceStatus };
};

/** Like `determineHardwareDetails`, but with a fallback if the device has no status. Describes a dormant device as offline. */
export const determineHardwareDetailsByStatus = (
  fallbackStatus?: DeviceStatus | null,
  device?: Hardware,
): HardwareDetails => {
  const deviceStatus = getDeviceStatus(device) ?? (fallbackStatus || DeviceStatus.offline);
  const described = deviceStatus === DeviceStatus.dormant ? DeviceStatus.offline : deviceStatus;
  return { description: describe(described, device), deviceStatus };
};
