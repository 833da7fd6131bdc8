/** How traffic-shaping rules are built, joined and checked. Limits come in bits per second. */
import { I18n } from '@korrin/i18n/translator';
import type { TrafficShapingRule } from '@korrin/store/records';
import { LAYER_7_GROUPS } from './shaping';
import {
  formatTransferBits,
  KILOBITS_IN_MEGABITS,
  kilobitsToMebibitsInt,
  MEGABITS_TO_MEBIBITS,
} from './traffic';

/** Stands for no limit. */
export const UNLIMITED = 0;

type Limit = number | null | undefined;

const copyRules = <Rules>(rules: Rules): Rules => JSON.parse(JSON.stringify(rules));

const bandwidthLimits = (limit: Limit): TrafficShapingRule['perClientBandwidthLimits'] =>
  limit
    ? { settings: 'custom', bandwidthLimits: { limitDown: limit, limitUp: limit } }
    : { settings: 'network default', bandwidthLimits: {} };

/** `limitDown` is in the cloud's units, not in bits per second. */
export const makeTrafficShapingRule = (
  limitDown: Limit,
  identifier: string,
  name: string,
  dscpTagValue?: TrafficShapingRule['dscpTagValue'],
  priority?: string,
): TrafficShapingRule => ({
  identifier,
  definitions: [{ type: 'applicationCategory', value: { id: identifier, name } }],
  perClientBandwidthLimits: bandwidthLimits(limitDown),
  dscpTagValue,
  priority,
});

/** Returns the rules, with the one for this category changed or added. */
export const makeTrafficShapingRuleSet = <Rule extends TrafficShapingRule>(
  limit: Limit,
  identifier: string,
  name: string,
  rules: readonly Rule[],
  dscpTagValue?: TrafficShapingRule['dscpTagValue'],
  priority?: string,
): (Rule | TrafficShapingRule)[] => {
  const limitDown = kilobitsToMebibitsInt(limit);
  const copy = copyRules<(Rule | TrafficShapingRule)[]>([...rules]);
  const held = copy.find((rule) => rule.identifier === identifier);
  if (held) {
    // The console can free a category from the site's limit. The editor shows this as a rule without a limit.
    const isFree = !limitDown && held.perClientBandwidthLimits?.settings === 'ignore';
    if (!isFree) held.perClientBandwidthLimits = bandwidthLimits(limitDown);
    Object.assign(held, { dscpTagValue, priority });
    return copy;
  }
  return [...copy, makeTrafficShapingRule(limitDown, identifier, name, dscpTagValue, priority ?? 'normal')];
};

/** Returns the client limit, as text, if the application's limit exceeds it. */
export const applicationLimitConflicts = (applicationLimit: Limit, clientLimit: Limit): string | undefined =>
  applicationLimit && Number.isInteger(clientLimit) && applicationLimit > (clientLimit ?? 0)
    ? formatTransferBits(clientLimit ?? 0)
    : undefined;

const limitUpOf = ({ perClientBandwidthLimits }: TrafficShapingRule): number => {
  const { limitUp, limitDown } = perClientBandwidthLimits?.bandwidthLimits ?? {};
  return limitUp && limitDown ? limitUp : UNLIMITED;
};

/** Returns the application or group of a rule; `undefined` if the rule is for a host or a port. */
const applicationOf = ({ definitions }: TrafficShapingRule) => {
  const value = definitions?.[0]?.value;
  return typeof value === 'string' ? undefined : value;
};

/** Returns what a rule from the console applies to: a website, a port, addresses or one application. */
export const targetText = ({ type, value }: TrafficShapingRule['definitions'][number]): string => {
  if (typeof value !== 'string') return value.name ?? value.id;
  return type === 'port' ? I18n.t('PORTS.NUMBER', { port_number: value }) : value;
};

const groupName = (rule: TrafficShapingRule): string => {
  const { identifier = '' } = rule;
  const group = LAYER_7_GROUPS[identifier];
  return group ? I18n.t(group.name) : (applicationOf(rule)?.name ?? identifier);
};

/** Returns the name and limit of the application rule with the highest limit, if that is above the client limit. */
export const clientLimitConflicts = (
  clientLimit: number,
  rules?: readonly TrafficShapingRule[] | null,
): { group: string; limit: string } | undefined => {
  if (!rules?.length) return undefined;
  const highest = rules.reduce((best, rule) => (limitUpOf(rule) >= limitUpOf(best) ? rule : best));
  const limit = limitUpOf(highest) * KILOBITS_IN_MEGABITS * MEGABITS_TO_MEBIBITS;
  return Number.isInteger(limit) && clientLimit < limit
    ? { group: groupName(highest), limit: formatTransferBits(limit) }
    : undefined;
};

/** Returns the security gateway's rules, followed by its global limit. */
export const mergeQZRules = <Rule extends object, Extra extends object>(
  rules?: readonly Rule[] | null,
  extraRule?: Extra | null,
): (Rule | Extra)[] => [
  ...(rules ?? []),
  ...(extraRule && Object.keys(extraRule).length > 0 ? [extraRule] : []),
];

type BySsid<Value> = Readonly<Record<string, Value>>;

/** Returns each SSID's rules, followed by its limits. */
export const mergeSSIDRules = <Rule extends object, Extra extends object>(
  rulesBySsid: BySsid<readonly Rule[] | undefined>,
  perClientLimitBySsid: BySsid<Extra | null | undefined>,
  perSsidLimitBySsid: BySsid<Extra | null | undefined>,
  onlySsid?: number | null,
): Record<string, (Rule | Extra)[]> =>
  Object.fromEntries(
    Object.entries(rulesBySsid)
      .filter(([ssid]) => onlySsid === undefined || onlySsid === null || Number(ssid) === onlySsid)
      .map(([ssid, rules = []]) => {
        const limits = [perClientLimitBySsid[ssid], perSsidLimitBySsid[ssid]];
        return [ssid, [...rules, ...limits.flatMap((limit) => (limit ? [limit] : []))]];
      }),
  );

/**
 * Sets the identifier of each rule from its first definition. This changes the rules themselves, so pass copies of shared ones.
 */
export const setIdentifierOnRules = <
  Rules extends readonly TrafficShapingRule[] | Readonly<Record<string, TrafficShapingRule>>,
>(
  rules: Rules,
): Rules => {
  for (const rule of Object.values<TrafficShapingRule>(rules)) {
    rule.identifier = applicationOf(rule)?.id;
  }
  return rules;
};

export const removeRules = <Rules extends readonly unknown[] | null | undefined>(
  rules: Rules,
  index?: number | null,
): Rules | NonNullable<Rules>[number][] =>
  index === undefined || index === null || !rules
    ? rules
    : copyRules(rules.filter((_, position) => position !== index));
