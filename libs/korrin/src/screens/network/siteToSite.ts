import {
  type IpSecVPN,
  type ModeType,
  type SiteToSiteVPN,
  SiteToSiteVPNSchema,
} from '@korrin/api/resources/vpn';
import { doesSubnetRangeOverlaps, type SubnetRange } from '@korrin/domain/ipv4';
import { getSubnetRanges } from '@korrin/domain/subnets';

export interface LocalSubnet {
  subnet: string;
  isClientVpn: boolean;
  useVpn: boolean;
}

interface Sources {
  vlans: readonly { subnet: string }[];
  clientVpn?: Pick<IpSecVPN, 'enabled' | 'ipv4'>;
  settings: SiteToSiteVPN;
}

/** What a site can share: its VLANs, the subnet of its client VPN, and whatever else the cloud has in its list. */
export const listLocalSubnets = ({ vlans, clientVpn, settings }: Sources): LocalSubnet[] => {
  const rows = new Map<string, LocalSubnet>();
  const add = (subnet: string, row: Partial<LocalSubnet> = {}) =>
    rows.set(subnet, { subnet, isClientVpn: false, useVpn: false, ...rows.get(subnet), ...row });
  for (const { subnet } of vlans) add(subnet);
  if (clientVpn?.enabled && clientVpn.ipv4.subnet) add(clientVpn.ipv4.subnet, { isClientVpn: true });
  for (const { localSubnet, useVpn } of settings.subnets ?? []) add(localSubnet, { useVpn });
  return [...rows.values()];
};

/** Returns the subnets that the sites share. A site whose settings are missing or invalid is left out. */
export const getSharedRanges = (sites: readonly unknown[]): SubnetRange[] =>
  getSubnetRanges(
    sites
      .flatMap((settings) => SiteToSiteVPNSchema.safeParse(settings).data?.subnets ?? [])
      .flatMap(({ localSubnet, useVpn }) => (useVpn ? [{ subnet: localSubnet }] : [])),
  );

/** Whether one of the subnets overlaps with a range that another site shares. */
export const isTakenElsewhere = (subnets: readonly string[], others: readonly SubnetRange[]): boolean =>
  getSubnetRanges(subnets.map((subnet) => ({ subnet }))).some((own) =>
    others.some((range) => doesSubnetRangeOverlaps(own, range)),
  );

/** Returns the site's mode as the cloud expects it. A spoke would lose its hubs if the request didn't contain them. */
export const partIn = (mode: ModeType, { hubs }: SiteToSiteVPN): Pick<SiteToSiteVPN, 'mode' | 'hubs'> =>
  mode === 'spoke' ? { mode, hubs } : { mode };

/** Returns the site's mode after some subnets were shared or unshared. A site that shares nothing leaves the VPN. */
export const modeAfter = (
  { mode, subnets = [] }: SiteToSiteVPN,
  changed: readonly string[],
  useVpn: boolean,
): ModeType => {
  const isShared = subnets.some((one) => (changed.includes(one.localSubnet) ? useVpn : one.useVpn));
  if (!isShared) return 'none';
  return mode === 'spoke' ? 'spoke' : 'hub';
};
