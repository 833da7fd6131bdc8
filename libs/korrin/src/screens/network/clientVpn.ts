/** What the client VPN's forms in onboarding and settings share: defaults, checks, and the conversion for the cloud. */

import type { IpSecVPN } from '@korrin/api/resources/vpn';
import {
  ALLOWED_SUBNET_MASK_MAX,
  ALLOWED_SUBNET_MASK_MIN,
  extractSubnetMask,
  isBlankAddress,
  isSubnetValid,
  type SubnetRange,
} from '@korrin/domain/ipv4';
import { isSameContent } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { findServerFault } from './dnsServers';

const t = makeTranslator({ scope: 'CLIENT_VPN.ERROR' });

const SHORTEST_SECRET = 8;

export const DEFAULT_CLIENT_VPN_SUBNET = '172.16.10.0/24';
export const SUBNET_PLACEHOLDER: readonly string[] = ['172', '16', '10', '0', '24'];
export const VPN_TYPE = 'L2TP/IPSec PSK';

export const DNS_PROVIDER_OPTIONS: readonly { label: string; value: string }[] = [
  { label: 'Google', value: DNSServers.google_dns },
  { label: 'Varno DNS', value: DNSServers.varnodns },
  { label: 'Custom', value: DNSServers.custom },
];

/** The form's fields as the user has typed them. */
export interface ClientVpnFields {
  subnet: string;
  provider: string;
  /** The first and the second of the user's own DNS servers, if there are any. */
  addresses: readonly (string | null | undefined)[];
  sharedSecret: string;
}

/** Returns why the client VPN can't have the subnet, for example because a VLAN uses it; `undefined` if it can. */
export const findSubnetFault = (subnet: string, usedRanges: readonly SubnetRange[]): string | undefined => {
  const mask = extractSubnetMask(subnet);
  if (mask < ALLOWED_SUBNET_MASK_MIN || mask > ALLOWED_SUBNET_MASK_MAX) return t('INVALID_SUBNET_MASK');
  return isSubnetValid(subnet, usedRanges) ? undefined : t('INVALID_SUBNET');
};

/** Returns why the DNS servers or the secret can't be saved, or `undefined`. Saved values (`counts`) are accepted. */
export const findClientFault = (
  { provider, addresses, sharedSecret }: ClientVpnFields,
  counts?: ClientVpnFields,
): string | undefined => {
  const [first, second] = addresses;
  const servers = { dnsServer: provider, primaryDNSServer: first ?? '', secondaryDNSServer: second ?? '' };
  const areServersKept = isSameContent([provider, addresses], [counts?.provider, counts?.addresses]);
  const isSecretRight =
    sharedSecret.length >= SHORTEST_SECRET || (sharedSecret !== '' && sharedSecret === counts?.sharedSecret);
  return (
    (areServersKept ? undefined : findServerFault(servers)) ??
    (isSecretRight ? undefined : I18n.t('CLIENT_VPN.SHARED_SECRET.DESCRIPTION'))
  );
};

/** Returns the settings as the cloud expects them. An empty server is sent as null. */
export const ipv4SettingsOf = ({
  subnet,
  provider,
  addresses,
}: Omit<ClientVpnFields, 'sharedSecret'>): IpSecVPN['ipv4'] => ({
  subnet,
  nameservers: {
    provider,
    addresses:
      provider === DNSServers.custom
        ? Array.from(addresses, (address) => (isBlankAddress(address) ? null : (address ?? null)))
        : [],
  },
});
