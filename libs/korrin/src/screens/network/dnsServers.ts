import { isBlankAddress, isIPValid } from '@korrin/domain/ipv4';
import { I18n } from '@korrin/i18n/translator';
import { DNSServers } from '@korrin/store/selectors/networkSettings';

interface Servers {
  /** The id of a DNS service, or `DNSServers.custom` for the user's own servers. */
  dnsServer: string;
  primaryDNSServer: string;
  secondaryDNSServer?: string;
}

/** Returns an error text if one of the user's own servers has an invalid address, or if there are none. */
export const findServerFault = ({
  dnsServer,
  primaryDNSServer,
  secondaryDNSServer = '',
}: Servers): string | undefined => {
  if (dnsServer !== DNSServers.custom) return undefined;
  const servers = [primaryDNSServer, secondaryDNSServer].filter((server) => !isBlankAddress(server));
  const areWhole = servers.length > 0 && servers.every((server) => isIPValid(server.trim()));
  return areWhole ? undefined : I18n.t('PORT_FORWARDING_RULE.INVALID_IP');
};
