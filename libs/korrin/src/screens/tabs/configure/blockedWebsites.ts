import type { ApplianceL7FirewallRule } from '@korrin/api/resources/applianceFirewall';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { getHostFromUrl } from '@korrin/domain/units';
import { I18n } from '@korrin/i18n/translator';

type Rules = readonly ApplianceL7FirewallRule[];

export interface RuleList {
  /** `ALL_SSIDS` for the gateway's list, which applies to the whole site. */
  ssidNumber: number;
  rules?: Rules;
}

export interface BlockedWebsite {
  value: string;
  ssidNumbers: number[];
}

/** Every blocked website once, with the places where it is blocked. */
export const mergeRuleLists = (lists: readonly RuleList[]): BlockedWebsite[] => {
  const places = new Map<string, Set<number>>();
  for (const { ssidNumber, rules = [] } of lists) {
    for (const { type, value } of rules) {
      if (type === 'host') places.set(value, (places.get(value) ?? new Set()).add(ssidNumber));
    }
  }
  return [...places].map(([value, ssidNumbers]) => ({ value, ssidNumbers: [...ssidNumbers] }));
};

export const isBlocked = (rules: Rules, website?: string): boolean =>
  rules.some(({ type, value }) => type === 'host' && value === website);

export const unblock = (rules: Rules, website?: string): Rules =>
  rules.filter(({ type, value }) => type !== 'host' || value !== website);

/** Blocks a website, in place of the `former` one if there was one. */
export const block = (rules: Rules, website: string, former?: string): Rules => {
  const others = former === website ? rules : unblock(rules, former);
  return isBlocked(others, website) ? others : [...others, { policy: 'deny', type: 'host', value: website }];
};

/** Returns "Example" for "www.example.com". */
export const websiteName = (url: string): string =>
  capitalizeFirstLetter((getHostFromUrl(url) ?? I18n.t('BLOCK_CONTENT.DEFAULT_DOMAIN')).toLowerCase());
