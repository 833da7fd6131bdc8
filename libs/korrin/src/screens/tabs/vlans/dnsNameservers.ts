import type { Vlan } from '@korrin/api/resources/vlans';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { getDNSSettings } from '../../ports/vlanRecords';

const SHOWN_SERVERS = 2;

/** A VLAN's own servers may be more than the two that the forms show: the others stay. */
export const otherServersOf = (vlan: Pick<Vlan, 'dnsNameservers'>): string[] =>
  getDNSSettings(vlan).dnsServer === DNSServers.custom
    ? vlan.dnsNameservers.split('\n').slice(SHOWN_SERVERS)
    : [];

/** What a VLAN is to hold. */
export const dnsNameserversOf = (
  { dnsServer, primaryDNSServer, secondaryDNSServer = '' }: ReturnType<typeof getDNSSettings>,
  newest: Pick<Vlan, 'dnsNameservers'>,
): string => {
  if (dnsServer !== DNSServers.custom) return dnsServer;
  return [primaryDNSServer, secondaryDNSServer, ...otherServersOf(newest)]
    .map((server) => server.trim())
    .filter(Boolean)
    .join('\n');
};
