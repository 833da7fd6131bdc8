import type { Vlan } from '@korrin/api/resources/vlans';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { getDNSSettings } from '../../ports/vlanRecords';

const SHOWN_SERVERS = 2;

/** Returns a VLAN's custom servers after the first two. The forms only show two, and must not remove the others. */
export const otherServersOf = (vlan: Pick<Vlan, 'dnsNameservers'>): string[] =>
  getDNSSettings(vlan).dnsServer === DNSServers.custom
    ? vlan.dnsNameservers.split('\n').slice(SHOWN_SERVERS)
    : [];

/** Returns the value to save in a VLAN. */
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
