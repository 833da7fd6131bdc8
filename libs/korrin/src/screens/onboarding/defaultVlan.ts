import { readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import { useL3FirewallRules, usePortForwardingRules } from '@korrin/api/resources/applianceFirewall';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useUpdateVlan, useVlans } from '@korrin/api/resources/vlans';
import { DEFAULT_VLAN } from '@korrin/domain/constants';
import {
  DEFAULT_VLAN_SUBNET,
  getApplianceIpFromSubnet,
  getNamedRanges,
  getNextValidIPv4Subnet,
  namesAddressOf,
} from '@korrin/domain/subnets';
import { updateVlan } from '@korrin/store/actions/vlans';
import type { AppThunk } from '@korrin/store/hooks';
import { readSharedSubnets } from '../network/sharedSubnets';

type SiteToSiteSettings = Parameters<typeof getNextValidIPv4Subnet>[0];

/**
 * Returns the first VLAN of a new gateway. Its subnet overlaps neither those that other sites share over the VPN nor
 * `usedRanges`.
 */
export const getUpdatedDefaultVLANPayload = (
  orgSiteToSiteSettings: SiteToSiteSettings,
  usedRanges?: ReturnType<typeof getNamedRanges>,
) => {
  const { subnet, applianceIp } = getNextValidIPv4Subnet(orgSiteToSiteSettings, usedRanges);
  return { name: 'Default', applianceIp, subnet };
};

/** Whether the site still has the cloud's default settings. Otherwise, clients and rules may rely on its addresses. */
const isUntouched = async (networkId: string): Promise<boolean> => {
  const [[first, ...others], forwarding, firewall] = await Promise.all([
    readNow(useVlans, { networkId }),
    readNow(usePortForwardingRules, { networkId }),
    readNow(useL3FirewallRules, { networkId }),
  ]);
  const named = [
    ...forwarding.rules.map(({ lanIp }) => lanIp),
    ...firewall.rules.flatMap(({ srcCidr, destCidr }) => [srcCidr, destCidr]),
  ];
  return (
    others.length === 0 &&
    first?.id === DEFAULT_VLAN &&
    first.subnet === DEFAULT_VLAN_SUBNET &&
    // If the gateway's address was changed, clients with a fixed address may have it in their settings.
    first.applianceIp === getApplianceIpFromSubnet(first.subnet) &&
    first.reservedIpRanges.length === 0 &&
    Object.keys(first.fixedIpAssignments).length === 0 &&
    !named.some((networks) => namesAddressOf(networks, first.subnet))
  );
};

/**
 * Gives the VLAN of a site's first gateway a subnet that no other site shares over the VPN. A site that was already set up keeps
 * its addresses, even if it gets a new gateway.
 */
export const updateDefaultVlan =
  ({ organizationId, networkId }: Record<'organizationId' | 'networkId', string>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const sites = await readNow(useOrgNetworks, { organizationId });
    const shared = await readSharedSubnets(sites.filter(({ id }) => id !== networkId));
    if (!(await isUntouched(networkId))) return;
    const { rules } = await readNow(useL3FirewallRules, { networkId });
    const payload = getUpdatedDefaultVLANPayload(shared, getNamedRanges(rules));
    await dispatch(updateVlan(DEFAULT_VLAN, payload, networkId));
    await refreshAfter(useUpdateVlan);
  };
