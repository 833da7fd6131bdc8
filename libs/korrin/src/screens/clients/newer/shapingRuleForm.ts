/** Traffic-shaping rules as the newer screens list, edit and write them. */
import type { RulePriorityTypes } from '@korrin/api/resources/applianceFirewall';
import type { SSIDTrafficShapingRule } from '@korrin/api/resources/ssidPolicies';
import {
  getLimitIndex,
  LAYER_7_GROUPS,
  PRIORITY_TO_NUM,
  rateOfLimit,
  TRAFFIC_SHAPING_LIMIT_VALUES,
} from '@korrin/domain/shaping';
import { targetText } from '@korrin/domain/shapingRules';
import { formatTransferBitsPerSecond, kilobitsToMebibitsInt } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'CONFIGURE.TRAFFIC_SHAPING' });

/** A gateway's rule has a priority, an SSID's rule has a PCP tag. */
export type ShapingRule = SSIDTrafficShapingRule & { priority?: RulePriorityTypes };

export interface ShapingRuleSet {
  defaultRulesEnabled: boolean;
  trafficShapingEnabled: boolean;
  /** Sorted by priority, or by PCP tag for an SSID, highest first. */
  rules: ShapingRule[];
}

const DEFAULT_PCP_WEIGHT = 1;

export const orderRulesByPriority = <Rule extends Pick<ShapingRule, 'priority'>>(
  rules: readonly Rule[],
): Rule[] => {
  const weightOf = ({ priority = 'normal' }: Rule) => PRIORITY_TO_NUM[priority];
  return [...rules].sort((a, b) => weightOf(b) - weightOf(a));
};

export const orderRulesByPcPTag = <Rule extends Pick<ShapingRule, 'pcpTagValue'>>(
  rules: readonly Rule[],
): Rule[] => {
  const weightOf = ({ pcpTagValue }: Rule) => pcpTagValue ?? DEFAULT_PCP_WEIGHT;
  return [...rules].sort((a, b) => weightOf(b) - weightOf(a));
};

type Definition = ShapingRule['definitions'][number];
type CategoryDefinition = Extract<Definition, { value: object }>;

const isCategory = (definition: Definition): definition is CategoryDefinition =>
  definition.type === 'applicationCategory';

const categoriesOf = ({ definitions }: ShapingRule): string[] =>
  definitions.filter(isCategory).map(({ value }) => value.id);

/** Returns the short name of a category, or `undefined` if the app doesn't know the category. */
export const categoryName = (id: string): string | undefined => {
  const name = LAYER_7_GROUPS[id]?.name;
  return name && I18n.t(name);
};

const isKnown = (name: string | undefined): name is string => name !== undefined;

/** Returns the names of a rule's categories. If the app knows none, names everything that the rule is for, such as a host. */
export const ruleTitle = (rule: ShapingRule): string => {
  const categories = categoriesOf(rule).map(categoryName).filter(isKnown);
  return (categories.length > 0 ? categories : rule.definitions.map(targetText)).join(', ');
};

export const getLimitTranslation = ({ perClientBandwidthLimits }: ShapingRule): string => {
  const limit = perClientBandwidthLimits.bandwidthLimits?.limitDown;
  return limit ? formatTransferBitsPerSecond(rateOfLimit(limit)) : t('USAGE_LIMITS.NO_LIMIT');
};

export interface ShapingRuleForm {
  /** Ids of categories. */
  applications: string[];
  /** The position on the slider; -1 for no limit, and for a limit that the slider doesn't have. */
  limitIndex: number;
  dscpTag: number | null;
  pcpTag: number | null;
  priority: RulePriorityTypes | null;
}

export const readRule = (rule?: ShapingRule): ShapingRuleForm => ({
  applications: rule ? categoriesOf(rule) : [],
  limitIndex: getLimitIndex(rule?.perClientBandwidthLimits.bandwidthLimits?.limitDown) ?? -1,
  dscpTag: rule?.dscpTagValue ?? null,
  pcpTag: rule?.pcpTagValue ?? null,
  priority: rule?.priority ?? null,
});

const writeLimit = (limitIndex: number): ShapingRule['perClientBandwidthLimits'] => {
  const limit = kilobitsToMebibitsInt(TRAFFIC_SHAPING_LIMIT_VALUES[limitIndex]);
  return limit === undefined
    ? { settings: 'network default' }
    : { settings: 'custom', bandwidthLimits: { limitUp: limit, limitDown: limit } };
};

/** Returns the rule to save. What the editor can't show of the old rule stays, such as a host or a limit between two steps. */
export const writeRule = (
  { applications, limitIndex, dscpTag, pcpTag, priority }: ShapingRuleForm,
  isForSsid: boolean,
  old?: ShapingRule,
): ShapingRule => {
  const held = old?.definitions ?? [];
  return {
    ...old,
    definitions: [
      ...applications.map(
        (id): Definition =>
          held.filter(isCategory).find(({ value }) => value.id === id) ?? {
            type: 'applicationCategory',
            value: { id, name: LAYER_7_GROUPS[id]?.keyName },
          },
      ),
      ...held.filter((definition) => !isCategory(definition)),
    ],
    perClientBandwidthLimits:
      old && limitIndex === readRule(old).limitIndex ? old.perClientBandwidthLimits : writeLimit(limitIndex),
    dscpTagValue: dscpTag,
    ...(isForSsid ? { pcpTagValue: pcpTag } : priority && { priority }),
  };
};

/** Returns an error text that names the categories which other rules already have; `undefined` if there are none. */
export const categoryConflict = (
  applications: readonly string[],
  otherRules: readonly ShapingRule[],
): string | undefined => {
  const taken = new Set(otherRules.flatMap(categoriesOf));
  const conflicts = applications
    .filter((id) => taken.has(id))
    .map(categoryName)
    .filter(isKnown);
  return conflicts.length > 0
    ? t('RULE.APP_CATEGORY.CONFLICTING_CATEGORIES', { conflicts: conflicts.join(', ') })
    : undefined;
};
