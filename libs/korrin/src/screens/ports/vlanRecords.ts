import type { Vlan } from '@korrin/api/resources/vlans';
import { dottedDecimalFromSubnetMask, extractNetworkPrefix, extractSubnetMask } from '@korrin/domain/ipv4';
import { DNSServers } from '@korrin/store/selectors/networkSettings';

type Maybe<T> = T | null | undefined;

interface DNSSettings {
  dnsServer: DNSServers;
  primaryDNSServer: string;
  secondaryDNSServer?: string;
}

const noServers = { primaryDNSServer: '', secondaryDNSServer: '' };

/** Returns the DNS servers of a VLAN: the name of a service, or up to two addresses, which the cloud returns one per line. */
export const getDNSSettings = (vlan: Maybe<Pick<Partial<Vlan>, 'dnsNameservers'>>): DNSSettings => {
  const servers = vlan?.dnsNameservers;
  if (!servers) return { dnsServer: DNSServers.custom, ...noServers };
  const service = Object.values(DNSServers).find((name) => name === servers);
  if (service) return { dnsServer: service, ...noServers };
  const [primaryDNSServer, secondaryDNSServer] = servers.split('\n');
  return { dnsServer: DNSServers.custom, primaryDNSServer, secondaryDNSServer };
};

export const getGatewaySubnetAndMask = (vlan: Maybe<Pick<Vlan, 'applianceIp' | 'subnet'>>) =>
  vlan
    ? {
        gatewayIp: vlan.applianceIp,
        subnetBase: extractNetworkPrefix(vlan.subnet),
        subnetMask: dottedDecimalFromSubnetMask(extractSubnetMask(vlan.subnet)),
      }
    : { gatewayIp: '', subnetBase: '', subnetMask: '' };

/** The index of a VLAN in a list in which the ids are numbered from 1. */
export const vlanIndexForId = (id: number): number => id - 1;
export const vlanIdForIndex = (index: number): number => index + 1;
