import type { Vlan } from '@korrin/api/resources/vlans';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { getDNSSettings } from '../../ports/vlanRecords';

const SHOWN_SERVERS = 2;

/** What a VLAN is to hold. Its own servers may be more than the two that the form shows: the others stay. */
export const dnsNameserversOf = (
  { dnsServer, primaryDNSServer, secondaryDNSServer = '' }: ReturnType<typeof getDNSSettings>,
  newest: Pick<Vlan, 'dnsNameservers'>,
): string => {
  if (dnsServer !== DNSServers.custom) return dnsServer;
  const isList = getDNSSettings(newest).dnsServer === DNSServers.custom;
  const others = isList ? newest.dnsNameservers.split('\n').slice(SHOWN_SERVERS) : [];
  return [primaryDNSServer, secondaryDNSServer, ...others]
    .map((server) => server.trim())
    .filter(Boolean)
    .join('\n');
};
