import { readNow } from '@korrin/api/changes';
import { fewAtATime } from '@korrin/api/fewAtATime';
import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import { type Device, useDevices } from '@korrin/api/resources/devices';
import { useSsids } from '@korrin/api/resources/ssids';
import { useSwitchPorts } from '@korrin/api/resources/switchPorts';
import type { PortVlan } from '@korrin/api/schemas';
import { deviceName } from '@korrin/domain/deviceModels';
import { toList } from '@korrin/domain/formatters';
import { isUnconfiguredSSID } from '@korrin/domain/ssidHelpers';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { switchPortTitle } from '../devices/ports/switchPortTitle';

/** Whether the VLANs that a trunk port carries, such as "1,20-29", include the id. False for "all". */
const isAmong = (allowedVlans: string, vlanId: number): boolean =>
  allowedVlans.split(',').some((part) => {
    const [first, last = first] = part.split('-').map(Number);
    return first <= vlanId && vlanId <= last;
  });

/** Whether a port loses a VLAN that gets another id. A trunk that allows both ids loses it only if it's the native VLAN. */
const losesVlan = (
  { type, vlan, voiceVlan, allowedVlans = '' }: Partial<PortVlan>,
  vlanId: number,
  nextId: number,
): boolean =>
  [vlan, voiceVlan].includes(vlanId) ||
  (type === 'trunk' && isAmong(allowedVlans, vlanId) && !isAmong(allowedVlans, nextId));

const readPorts = async ({ productType, serial }: Device, networkId: string) => {
  if (productType === 'appliance') {
    const ports = await readNow(useAllAppliancePorts, { networkId });
    return ports.map((port) => ({ ...port, title: switchPortTitle(String(port.number)) }));
  }
  if (productType !== 'switch') return [];
  const ports = await readNow(useSwitchPorts, { serial });
  return ports.map((port) => ({ ...port, title: switchPortTitle(port.portId, port.name) }));
};

/**
 * Returns a function that finds the Wi-Fi networks and ports of the site that lose a VLAN when its id changes. The result is a
 * list of names, with one line for each device.
 */
export const useFindVlanUsers = () => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId() ?? '';
  return async (vlanId: number, nextId: number): Promise<string[]> => {
    const devices = await readNow(useDevices, { organizationId, networkId });
    // A site without access points has no Wi-Fi networks to ask for.
    const hasWifi = devices.some(({ productType }) => productType === 'wireless');
    const readFew = fewAtATime();
    const [ssids, ...lines] = await Promise.all([
      hasWifi ? readNow(useSsids, { networkId }) : [],
      ...devices.map(async (device) => {
        const ports = (await readFew(() => readPorts(device, networkId))).filter((port) =>
          losesVlan(port, vlanId, nextId),
        );
        return ports.length > 0 ? [`${deviceName(device)}: ${toList(ports.map(({ title }) => title))}`] : [];
      }),
    ]);
    const tagged = ssids.filter(
      (ssid) => ssid.useVlanTagging && ssid.defaultVlanId === vlanId && !isUnconfiguredSSID(ssid),
    );
    return [...tagged.map(({ name }) => name), ...lines.flat()];
  };
};
