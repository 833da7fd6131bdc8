import { useBackButton } from '@korrin/components/newer/useBackButton';
import { deviceName } from '@korrin/domain/deviceModels';

/** Shows the device's name on the back button of a settings screen. */
export const useDeviceBackButton = (device: { name?: string | null; serial: string }): void =>
  useBackButton(deviceName(device, true));
