import { formatAndParseKibibytes } from './traffic';

/** Names of the cloud's catch-all applications. */
export const ApplicationTypes = {
  miscSecWeb: 'Miscellaneous secure web',
  miscWeb: 'Miscellaneous web',
  other: 'Other',
} as const;

/** Download and upload, keyed by application id, which may be followed by a comma and a sub-item. */
export type UsageMap = Readonly<Record<string, readonly (number | null | undefined)[] | null | undefined>>;

export interface ApplicationRule {
  name: string;
  group?: string | null;
  guid?: string;
  color?: string;
}

type RuleMap = Readonly<Record<string, ApplicationRule | undefined>>;

export interface UsageEntry {
  label: string;
  totalUsage: number;
  group?: string | null;
  /** The first application with this label. */
  hiUse: { hiUseAppId?: string; hiUseApp?: string; hiUseAppData?: number };
}

interface RusageOptions {
  noGroup?: boolean;
  numSections?: number;
}

/**
 * Returns the usage by application or group, largest first. If there are more than `numSections`, the last one is "Other", with
 * the sum of the rest.
 */
export const processRusage = (
  usage: UsageMap,
  rules: RuleMap,
  { noGroup, numSections }: RusageOptions = {},
): UsageEntry[] => {
  const byLabel = new Map<string, UsageEntry>();
  for (const [key, amounts] of Object.entries(usage)) {
    const [hiUseAppId, ...parts] = key.split(',');
    const rule = rules[hiUseAppId] ?? { name: '', group: '' };
    const name = noGroup ? rule.name : (rule.group ?? rule.name);
    const label = parts.length ? `${name} - ${parts.at(-1)}` : name;
    const total = (amounts?.[0] ?? 0) + (amounts?.[1] ?? 0);

    const known = byLabel.get(label);
    if (known) known.totalUsage += total;
    else {
      byLabel.set(label, {
        label,
        totalUsage: total,
        group: rule.group,
        hiUse: { hiUseAppId, hiUseApp: rule.name, hiUseAppData: total },
      });
    }
  }

  const entries = [...byLabel.values()].sort((a, b) => b.totalUsage - a.totalUsage);
  if (!numSections || numSections < 0 || numSections >= entries.length) return entries;
  const rest = entries.splice(numSections - 1);
  const totalUsage = rest.reduce((sum, entry) => sum + entry.totalUsage, 0);
  return [...entries, { label: ApplicationTypes.other, totalUsage, hiUse: {} }];
};

/** The counter set that counts by application. */
export const RUSAGE_KEY = 19;

interface UsageBlocks {
  rusage?: Readonly<Record<string | number, UsageMap | undefined>> | null;
}
type CounterSets = Readonly<Record<string | number, { rules?: RuleMap | null } | undefined>>;

export interface RuleUsage extends ApplicationRule {
  download: number;
  upload: number;
}

/** Returns the usage, keyed by the name of its rule. Rules of the same name, such as "Unknown", are added up. */
export const formatUseNetblocksRusageWithCounterSet = (
  usageBlocks?: UsageBlocks | null,
  counterSets?: CounterSets | null,
): Record<string, RuleUsage> => {
  const usage = usageBlocks?.rusage?.[RUSAGE_KEY];
  if (!usage || !counterSets) return {};
  const byName = new Map<string, RuleUsage>();
  for (const [ruleId, amounts] of Object.entries(usage)) {
    const rule = counterSets[RUSAGE_KEY]?.rules?.[ruleId] ?? { name: 'Unknown', guid: '0' };
    const known = byName.get(rule.name);
    byName.set(rule.name, {
      ...rule,
      download: (known?.download ?? 0) + (amounts?.[0] ?? 0),
      upload: (known?.upload ?? 0) + (amounts?.[1] ?? 0),
    });
  }
  return Object.fromEntries(byName);
};

export interface ClientApplicationUsage {
  application?: string | null;
  sent: number;
  received?: number | null;
}

/** A client's usage by application, largest first, with its share in percent. */
export const processClientRusage = (rows?: readonly ClientApplicationUsage[] | null) => {
  const usages = (rows ?? []).map(({ application, sent, received }) => ({
    applicationName: application || ApplicationTypes.other,
    usagePerApplication: sent + (received ?? 0),
  }));
  const total = usages.reduce((sum, { usagePerApplication }) => sum + usagePerApplication, 0);
  return usages
    .map((usage) => {
      const { value, unit } = formatAndParseKibibytes(usage.usagePerApplication);
      const share = total ? (usage.usagePerApplication / total) * 100 : 0;
      return { ...usage, formattedUsage: value, unit, percentUsage: Number(share.toPrecision(2)) };
    })
    .sort((a, b) => b.usagePerApplication - a.usagePerApplication);
};

export const getTotalUsage = ({ sent, recv }: { sent: number; recv: number }): number => sent + recv;
