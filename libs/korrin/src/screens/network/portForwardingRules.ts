/** Port forwarding rules have no id and are written as a whole list. */

import { readNow } from '@korrin/api/changes';
import {
  type PortForwardingRule,
  useChangePortForwardingRules,
  usePortForwardingRules,
} from '@korrin/api/resources/applianceFirewall';
import { isEntrySent, placeOf } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'PORT_FORWARDING_RULE' });

/** The entry of `allowedIps` that lets every remote address use a rule. */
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

/** Returns the remote addresses that may use a rule. The list is empty if every address may. */
export const createAllowedIPsTableData = (rule?: { allowedIps?: readonly string[] }): { address: string }[] =>
  (rule?.allowedIps ?? []).filter((ip) => ip !== ALLOWED_IPS_ANY).map((address) => ({ address }));

export const withAllowedIp = (allowedIps: readonly string[], address: string): string[] => [
  ...allowedIps.filter((ip) => ip !== ALLOWED_IPS_ANY),
  address,
];

/** `place` doesn't count the entry "any". After the last address is removed, every address may use the rule again. */
export const withoutAllowedIp = (allowedIps: readonly string[], place: number): string[] => {
  const others = allowedIps.filter((ip) => ip !== ALLOWED_IPS_ANY).filter((_, index) => index !== place);
  return others.length > 0 ? others : [ALLOWED_IPS_ANY];
};

/** Splits a port such as "80" or a range such as "80-90" into the values of the two port fields. */
export const parsePortRangeString = (text = ''): { startingPort?: number; endingPort?: number } => {
  const [startingPort, endingPort] = text.split('-').map((part) => Number.parseInt(part, 10) || undefined);
  return { startingPort, endingPort };
};

/** The reverse of `parsePortRangeString`. An empty field is `undefined`, 0 or NaN. */
export const writePortRange = (start?: number, end?: number): string =>
  `${start || ''}${end ? `-${end}` : ''}`;

const MAX_PORT = 65_535;

/** Returns the first and the last port; `undefined` if the text is no valid port or range. */
const portsOf = (text: string): readonly [first: number, last: number] | undefined => {
  const [first, last = first, ...rest] = text
    .split('-')
    .map((part) => (/^\d+$/.test(part) ? Number(part) : 0));
  return rest.length === 0 && first >= 1 && first <= last && last <= MAX_PORT ? [first, last] : undefined;
};

export const areValidPorts = (text: string): boolean => portsOf(text) !== undefined;

/** Returns an error text if the ports are invalid, or if another rule with this protocol and uplink uses the public port. */
export const findPortFault = (
  rule: PortForwardingRule,
  others: readonly PortForwardingRule[],
): string | undefined => {
  const ports = portsOf(rule.publicPort);
  if (!ports || !areValidPorts(rule.localPort)) return t('INVALID_PORT');
  const [first, last] = ports;
  const holder = others.find(({ protocol, publicPort, uplink }) => {
    const taken = portsOf(publicPort);
    const isSameWay = uplink === rule.uplink || [uplink, rule.uplink].includes('both');
    return taken && protocol === rule.protocol && isSameWay && taken[0] <= last && first <= taken[1];
  });
  return holder && t('PORT_TAKEN', { name: holder.name, port: holder.publicPort });
};

/** A rule and its index, as they were when the list was read. */
export interface HeldRule {
  place: number;
  rule: PortForwardingRule;
}

/** Returns a rule's current index. If another administrator has changed the rule, its public port still identifies it. */
const placeOfRule = (rules: readonly PortForwardingRule[], { rule, place }: HeldRule): number => {
  const atPort = rules.filter(
    ({ protocol, publicPort }) => protocol === rule.protocol && publicPort === rule.publicPort,
  );
  return placeOf(rules, atPort.length === 1 ? atPort[0] : rule, place);
};

interface RuleDraft {
  rule: PortForwardingRule;
  /** The fields that the user has changed. */
  changes: Partial<PortForwardingRule>;
  /** The rule before the user's changes; `undefined` for a new rule. */
  held?: HeldRule;
  /** The rule that an earlier attempt has sent. It may have been saved although the response was lost. */
  sent?: PortForwardingRule;
}

/** Returns the rules with the new or changed rule, and that rule's index. Throws if the changes make its ports unusable. */
export const withRule = (
  rules: readonly PortForwardingRule[],
  { rule, changes, held, sent }: RuleDraft,
): { rules: PortForwardingRule[]; place: number } => {
  const saved = rules.findIndex((other) => [sent, rule].some((one) => isEntrySent(other, one)));
  const place = saved >= 0 ? saved : held ? placeOfRule(rules, held) : rules.length;
  const changed = { ...rule, ...rules[place], ...changes };
  const others = rules.filter((_, index) => index !== place);
  const hasNewPorts = 'publicPort' in changes || 'localPort' in changes || 'protocol' in changes;
  const fault = hasNewPorts ? findPortFault(changed, others) : undefined;
  if (fault) throw new Error(fault);
  return { rules: [...rules.slice(0, place), changed, ...rules.slice(place + 1)], place };
};

/** Returns a function that reads the current rules from the cloud. */
export const useReadRules = () => {
  const networkId = useCurrentNetworkId() ?? '';
  return async (): Promise<PortForwardingRule[]> =>
    (await readNow(usePortForwardingRules, { networkId })).rules;
};

/** Returns a function that changes the rules and returns the new list. */
export const useChangeRules = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync } = useChangePortForwardingRules();
  return async (change: (rules: PortForwardingRule[]) => PortForwardingRule[]) =>
    (await mutateAsync({ networkId, change: ({ rules }) => ({ rules: change(rules) }) })).rules;
};
