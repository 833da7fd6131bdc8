import { isBlankAddress, isIPValid } from '@korrin/domain/ipv4';
import { I18n } from '@korrin/i18n/translator';
import { DNSServers } from '@korrin/store/selectors/networkSettings';

interface Servers {
  /** A service, or servers of one's own. */
  dnsServer: string;
  primaryDNSServer: string;
  secondaryDNSServer?: string;
}

/** Why devices would find nothing by their names, in words: servers of one's own need at least one whole address. */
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
