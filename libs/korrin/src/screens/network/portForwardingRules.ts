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

const MAX_PORT = 65_535;

/** The first and the last port; nothing for a text that no gateway could follow. */
const portsOf = (text: string): readonly [first: number, last: number] | undefined => {
  const [first, last = first, ...rest] = text
    .split('-')
    .map((part) => (/^\d+$/.test(part) ? Number(part) : 0));
  return rest.length === 0 && first >= 1 && first <= last && last <= MAX_PORT ? [first, last] : undefined;
};

export const areValidPorts = (text: string): boolean => portsOf(text) !== undefined;

/** Why a rule can't work beside the others, in words: its ports are none, or another one has them. */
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

/** A rule as it stood in the list when that was read. */
export interface HeldRule {
  place: number;
  rule: PortForwardingRule;
}

/** Where a rule stands by now. By its public port it is still known when somebody else has changed the rest of it. */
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
  /** Nothing for a new rule. */
  held?: HeldRule;
  /** As an earlier attempt has sent it, whose answer may have been lost. */
  sent?: PortForwardingRule;
}

/** The rules with one that is new or changed, and where it stands then. Fails, with the reason in words, when it can't work. */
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
