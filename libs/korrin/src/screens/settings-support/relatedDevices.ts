import { useReading } from '@korrin/components/useReading';
import { deviceName, findDeviceBySerial, getDeviceStatus } from '@korrin/domain/deviceModels';
import { DeviceStatus, GeneralStatus } from '@korrin/domain/enums';
import { isApplianceBySerial } from '@korrin/domain/serials';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { devicesSelector } from '@korrin/store/selectors/devices';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef, useState } from 'react';

const t = makeTranslator({ scope: 'SUPPORT' });

/** A device that a support case is about, or could be. */
export interface RelatedDevice {
  device: Device;
  isGateway: boolean;
  label: string;
  selected: boolean;
  status: DeviceStatus;
}

/** What the scanner shows after a serial was scanned. */
export interface SerialOutcome {
  status: GeneralStatus;
  message: string;
}

/** The hardware of the current site, and which of it the user has chosen. `initialSerials` are chosen from the start. */
export const useRelatedDevices = (initialSerials: readonly string[] = []) => {
  const devices = useAppSelector(devicesSelector);
  const { loadNodesAndStatuses } = useActions();
  const networkId = useCurrentNetworkId();
  // The newer layout doesn't load the hardware into the store, so it may have to be loaded here.
  const reading = useReading(() => loadNodesAndStatuses(networkId), networkId, devices.length > 0);
  const [serials, setSerials] = useState(initialSerials);

  // The scanner keeps the first `onSerial` that it gets. Through this ref, that function knows the serials chosen since.
  const latest = useRef(serials);
  const choose = (next: readonly string[]) => {
    latest.current = next;
    setSerials(next);
  };

  const formatDevice = (device: Device): RelatedDevice => ({
    device,
    isGateway: isApplianceBySerial(device.serial),
    label: deviceName(device),
    selected: serials.includes(device.serial),
    status: getDeviceStatus(device) ?? DeviceStatus.offline,
  });

  const onSerial = (serial: string): SerialOutcome => {
    if (!findDeviceBySerial(devices, serial))
      return { status: GeneralStatus.bad, message: t('DEVICE_NOT_FOUND') };
    if (latest.current.includes(serial))
      return { status: GeneralStatus.bad, message: t('DEVICE_ALREADY_ADDED') };
    choose([...latest.current, serial]);
    return { status: GeneralStatus.good, message: t('DEVICE_ADDED') };
  };

  return {
    reading,
    candidates: devices.map(formatDevice),
    related: serials.flatMap((serial) => {
      const device = findDeviceBySerial(devices, serial);
      return device ? [formatDevice(device)] : [];
    }),
    choose,
    remove: (serial: string) => choose(latest.current.filter((one) => one !== serial)),
    onSerial,
  };
};
