/** Port forwarding rules have no id and are written as a whole list. */

import { readNow } from '@korrin/api/changes';
import {
  type PortForwardingRule,
  useChangePortForwardingRules,
  usePortForwardingRules,
} from '@korrin/api/resources/applianceFirewall';
import { placeOf } from '@korrin/domain/sameContent';
import { useCurrentNetworkId } from '@korrin/store/session';

/** The entry that lets everybody use a rule. */
export const ALLOWED_IPS_ANY = 'any';

export const newPortForwardingRule = (): PortForwardingRule => ({
  name: '',
  protocol: '',
  lanIp: '',
  localPort: '',
  publicPort: '',
  allowedIps: [ALLOWED_IPS_ANY],
  uplink: 'both',
});

/** The remote addresses that alone may use a rule; none when everybody may. */
export const createAllowedIPsTableData = (rule?: { allowedIps?: readonly string[] }): { address: string }[] =>
  (rule?.allowedIps ?? []).filter((ip) => ip !== ALLOWED_IPS_ANY).map((address) => ({ address }));

export const withAllowedIp = (allowedIps: readonly string[], address: string): string[] => [
  ...allowedIps.filter((ip) => ip !== ALLOWED_IPS_ANY),
  address,
];

/** `place` is the one in the table. Without an address left, everybody may use the rule again. */
export const withoutAllowedIp = (allowedIps: readonly string[], place: number): string[] => {
  const others = allowedIps.filter((ip) => ip !== ALLOWED_IPS_ANY).filter((_, index) => index !== place);
  return others.length > 0 ? others : [ALLOWED_IPS_ANY];
};

/** One port or the first and the last of several, as the two fields show them. */
export const parsePortRangeString = (text = ''): { startingPort?: number; endingPort?: number } => {
  const [startingPort, endingPort] = text.split('-').map((part) => Number.parseInt(part, 10) || undefined);
  return { startingPort, endingPort };
};

/** The same backwards: an empty field gives nothing, zero or no number. */
export const writePortRange = (start?: number, end?: number): string =>
  `${start || ''}${end ? `-${end}` : ''}`;

/** A rule as it stood in the list when that was read. */
export interface HeldRule {
  place: number;
  rule: PortForwardingRule;
}

/** Where a rule stands by now. By its public port it is still known when somebody else has changed the rest of it. */
export const placeOfRule = (rules: readonly PortForwardingRule[], { rule, place }: HeldRule): number => {
  const atPort = rules.filter(
    ({ protocol, publicPort }) => protocol === rule.protocol && publicPort === rule.publicPort,
  );
  return placeOf(rules, atPort.length === 1 ? atPort[0] : rule, place);
};

export const withoutRule = (
  rules: readonly PortForwardingRule[],
  { rule, place }: HeldRule,
): PortForwardingRule[] => {
  const current = placeOf(rules, rule, place);
  return rules.filter((_, index) => index !== current);
};

/** Reads the rules as the cloud holds them by now. */
export const useReadRules = () => {
  const networkId = useCurrentNetworkId() ?? '';
  return async (): Promise<PortForwardingRule[]> =>
    (await readNow(usePortForwardingRules, { networkId })).rules;
};

/** Changes the rules, and gives them as they are then. */
export const useChangeRules = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync } = useChangePortForwardingRules();
  return async (change: (rules: PortForwardingRule[]) => PortForwardingRule[]) =>
    (await mutateAsync({ networkId, change: ({ rules }) => ({ rules: change(rules) }) })).rules;
};
