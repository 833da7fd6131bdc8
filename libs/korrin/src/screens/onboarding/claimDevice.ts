import { deviceName } from '@korrin/domain/deviceModels';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { Device } from '@korrin/store/records';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.ADD_HARDWARE' });

interface Claim {
  networkId: string;
  serial: string;
  /** The gateway that makes room for a new one: a network has no more than one. */
  replaced?: Pick<Device, 'name' | 'serial'>;
}

interface ClaimActions {
  claimDeviceToNetwork: (networkId: string, serial: string) => Promise<unknown>;
  loadNodesAndStatuses: (networkId: string) => Promise<unknown>;
  removeDevice: (serial: string) => Promise<unknown>;
}

/** Claims a device at once. A gateway that was removed for it comes back when the claim fails. */
export const claimDevice = async (
  { claimDeviceToNetwork, loadNodesAndStatuses, removeDevice }: ClaimActions,
  { networkId, serial, replaced }: Claim,
): Promise<void> => {
  const claimAndReload = async (claimed: string) => {
    await claimDeviceToNetwork(networkId, claimed);
    // The device is claimed, whether or not the list can be read right now; the hardware screens read it again.
    await loadNodesAndStatuses(networkId).catch(() => {});
  };

  if (replaced) await removeDevice(replaced.serial);
  try {
    await claimAndReload(serial);
  } catch (failure) {
    if (!replaced || isSessionEnd(failure)) throw failure;
    try {
      await claimAndReload(replaced.serial);
    } catch {
      const lost = { device_name: deviceName(replaced), serial: replaced.serial };
      throw new Error(`${failureText(failure)}\n\n${t('NEW_QZ.NOT_RESTORED', lost)}`);
    }
    throw failure;
  }
};
