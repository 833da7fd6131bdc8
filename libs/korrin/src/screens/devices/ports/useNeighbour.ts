import { type Client, useClients } from '@korrin/api/resources/clients';
import { useDeviceStatuses } from '@korrin/api/resources/devices';
import type { SwitchPortStatus } from '@korrin/api/resources/switchPorts';
import { useCurrentOrganizationId } from '@korrin/store/session';
import type { PingTarget } from '../details/PingTest';
import { useSwitchPortDetails } from './switchPortDetailsContext';

/** Two missing addresses don't count as the same. */
const isSame = (one?: string | null, other?: string | null): boolean => Boolean(one) && one === other;

/** Returns what has announced itself at a switch port: a device of the company, or else a client of the switch's site. */
export const useNeighbour = (status: SwitchPortStatus | undefined) => {
  const networkId = useSwitchPortDetails().device?.networkId;
  const { lldp, cdp } = status ?? {};
  const options = { enabled: Boolean(lldp ?? cdp) };
  const { data: device } = useDeviceStatuses(
    { organizationId: useCurrentOrganizationId() },
    {
      ...options,
      // IP addresses are only compared within the site, because other sites use the same private ones.
      select: (devices) =>
        devices.find(
          (one) =>
            isSame(one.mac, lldp?.chassisId) ||
            (one.networkId === networkId && isSame(one.lanIp, cdp?.address)),
        ),
    },
  );
  const { data: client } = useClients(
    { networkId },
    {
      ...options,
      select: (clients) =>
        clients.find(({ mac, ip }) => isSame(mac, lldp?.chassisId) || isSame(ip, cdp?.address)),
    },
  );
  return device ? { device } : { client };
};

/**
 * Returns what can be pinged at a port: the neighbour that has announced itself, or else all clients that were seen there, since
 * tills and printers don't announce themselves.
 */
export const usePokeHosts = (
  serial: string | undefined,
  status: SwitchPortStatus | undefined,
): Required<PingTarget>[] => {
  const { device, client } = useNeighbour(status);
  const { data: connected = [] } = useClients(
    { networkId: useSwitchPortDetails().device?.networkId },
    {
      enabled: status !== undefined,
      select: (clients) =>
        clients.filter(
          ({ recentDeviceSerial, switchport }) =>
            isSame(recentDeviceSerial, serial) && isSame(switchport, status?.portId),
        ),
    },
  );
  const nameOf = ({ description, mac }: Client) => description || mac;
  const address = device?.lanIp ?? client?.ip ?? status?.cdp?.address;
  if (address) {
    const name = device ? device.name || device.serial : client && nameOf(client);
    return [{ name: name ?? address, host: address }];
  }
  return connected.flatMap((one) => (one.ip ? [{ name: nameOf(one), host: one.ip }] : []));
};
