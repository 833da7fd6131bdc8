import type { WAN } from '@korrin/api/resources/deviceOperations';
import { INITIAL_SUBNET_MASK } from '@korrin/components/addressRows';
import { subnetMaskFromDottedDecimal } from '@korrin/domain/ipv4';

/** Returns the addressing of a device as the form shows it: the VLAN as a text, and the subnet mask as a prefix length. */
export const staticIpFormOf = ({
  usingStaticIp = false,
  vlan,
  staticIp = '',
  staticSubnetMask,
  staticGatewayIp = '',
  staticDns = [],
}: Partial<WAN>) => ({
  usingStaticIp,
  vlan: vlan ? String(vlan) : '',
  staticIp,
  staticSubnetMask: staticSubnetMask
    ? String(subnetMaskFromDottedDecimal(staticSubnetMask))
    : INITIAL_SUBNET_MASK,
  staticGatewayIp,
  primaryStaticDns: staticDns[0] ?? '',
  secondaryStaticDns: staticDns[1] ?? '',
});

export type StaticIpFields = ReturnType<typeof staticIpFormOf>;

/**
 * Returns the addressing to save. All fields except the VLAN belong together: if the user has changed one of them, all are saved
 * as the form shows them. Otherwise they stay as the cloud has them now (`held`).
 */
export const withOwnChanges = (
  held: StaticIpFields,
  shown: StaticIpFields,
  { vlan = held.vlan, ...addresses }: Partial<StaticIpFields>,
): StaticIpFields => ({ ...(Object.keys(addresses).length > 0 ? shown : held), vlan });
