import { getDeviceLiveStatus, getDeviceStatus, getIsMeshAccessPoint } from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';

type DeviceWithAddress = Partial<Device> & {
  /** Whether the cloud is in contact with the device right now. */
  isLive?: boolean;
  wan1Ip?: string | null;
};

/** Returns the IP address of a device, or the text to show in its place. */
export const getIpAddressText = (device: DeviceWithAddress): string => {
  const status = getDeviceLiveStatus(device.isLive, getDeviceStatus(device)) ?? DeviceStatus.dormant;
  if (status === DeviceStatus.dormant) return I18n.t('NONE');
  if (getIsMeshAccessPoint(device)) return I18n.t('MESHED_QW_STATUS.AP_DESCRIPTION');
  return device.wan1Ip || device.lanIp || device.ip || I18n.t('NONE');
};
