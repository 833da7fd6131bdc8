import { useClients } from '@korrin/api/resources/clients';
import { useDeviceStatuses } from '@korrin/api/resources/devices';
import type { SwitchPortStatus } from '@korrin/api/resources/switchPorts';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';

/** Two records without an address are no match. */
const isSame = (one?: string | null, other?: string | null): boolean => Boolean(one) && one === other;

/** The device of the company, or else the client of the site, that a switch has heard at one of its ports. */
export const useNeighbour = (status: SwitchPortStatus | undefined) => {
  const { lldp, cdp } = status ?? {};
  const options = { enabled: Boolean(lldp ?? cdp) };
  const { data: device } = useDeviceStatuses(
    { organizationId: useCurrentOrganizationId() },
    {
      ...options,
      select: (devices) =>
        devices.find(({ mac, lanIp }) => isSame(mac, lldp?.chassisId) || isSame(lanIp, cdp?.address)),
    },
  );
  const { data: client } = useClients(
    { networkId: useCurrentNetworkId() },
    {
      ...options,
      select: (clients) =>
        clients.find(({ mac, ip }) => isSame(mac, lldp?.chassisId) || isSame(ip, cdp?.address)),
    },
  );
  return device ? { device } : { client };
};
