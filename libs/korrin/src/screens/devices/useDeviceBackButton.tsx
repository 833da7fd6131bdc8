import { useBackButton } from '@korrin/components/newer/useBackButton';
import { deviceName } from '@korrin/domain/deviceModels';

/** The way back to a device from its settings says which device that is. */
export const useDeviceBackButton = (device: { name?: string | null; serial: string }): void =>
  useBackButton(deviceName(device, true));
