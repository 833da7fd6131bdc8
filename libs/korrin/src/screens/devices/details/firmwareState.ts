import type { FirmwareUpgrades } from '@korrin/api/resources/appliance';
import type { Device } from '@korrin/api/resources/devices';
import { getMinimalFirmwareMessage } from '@korrin/domain/units';

interface FirmwareState {
  /** The version that the device runs. */
  running: string;
  /**
   * The newer version that is available for the site, or the running one if there is none. `undefined` if the device doesn't run
   * the site's current version.
   */
  latest?: string;
  canUpgrade: boolean;
}

const isManaged = (productType: string): productType is 'appliance' | 'switch' | 'wireless' =>
  ['appliance', 'switch', 'wireless'].includes(productType);

/** Compares the firmware of a device with that of its site. */
export const getFirmwareState = (
  { firmware, model, productType }: Pick<Device, 'firmware' | 'model' | 'productType'>,
  upgrades: FirmwareUpgrades | undefined,
): FirmwareState => {
  const { currentVersion, availableVersions = [] } =
    (isManaged(productType) && upgrades?.products?.[productType]) || {};
  const running = getMinimalFirmwareMessage(firmware, model);
  if (firmware !== currentVersion?.firmware) return { running, canUpgrade: false };

  const [next] = availableVersions.filter(({ id }) => Number(id ?? 0) > Number(currentVersion.id ?? 0));
  const canUpgrade = next?.firmware !== undefined && next.firmware !== firmware;
  const latest = canUpgrade ? getMinimalFirmwareMessage(next.firmware ?? '', model) : running;
  return { running, latest, canUpgrade };
};
