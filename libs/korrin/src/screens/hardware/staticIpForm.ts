import type { WAN } from '@korrin/api/resources/deviceOperations';
import { INITIAL_SUBNET_MASK } from '@korrin/components/addressRows';
import { subnetMaskFromDottedDecimal } from '@korrin/domain/ipv4';

/** The addressing of a device as its form has it: texts, and the mask as the length of its prefix. */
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
 * What is written over the addressing that the cloud holds by now. An address, its mask and its gateway belong together, so
 * who has changed one of them sends all as they were on show; who hasn't leaves them to whoever has changed them meanwhile.
 */
export const withOwnChanges = (
  held: StaticIpFields,
  shown: StaticIpFields,
  { vlan = held.vlan, ...addresses }: Partial<StaticIpFields>,
): StaticIpFields => ({ ...(Object.keys(addresses).length > 0 ? shown : held), vlan });
