/** Says in short texts what a group policy of the console does. */

import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { isRecord } from '@korrin/domain/guards';
import { formatBits, formatPerSecond } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'GROUP_POLICY' });

/** The keys are flags of a policy. The values are the fields that apply only while the flag is set. */
const FIELDS_BY_FLAG = {
  bandwidth_limits_enabled: ['download_bandwidth_limit', 'upload_bandwidth_limit'],
  bonjour_forwarding_enabled: ['bonjour_forwarding_settings_json'],
  enable_scheduling: ['schedule_json'],
  firewall_enabled: ['firewall_layer7_rules', 'firewall_rules'],
  force_proxy_enabled: ['force_proxy_expr', 'force_proxy_ip', 'force_proxy_port'],
  foreign_ap_alert_enabled: ['foreign_ap_alert_specified'],
  splash_captive_portal_enabled: ['splash_url'],
  splash_enabled: ['splash_url'],
  vlan_tagging_enabled: ['vlan_tag'],
} as const;

/**
 * The union of all field names in the table, so the compiler rejects a `case` in `formatField`
 * that the table doesn't know.
 */
type Field = (typeof FIELDS_BY_FLAG)[keyof typeof FIELDS_BY_FLAG][number];
type Text = string | null | undefined;

/**
 * Empty or missing text gives `undefined` and not an empty string with a bullet, so `withHeading`
 * then shows the heading alone.
 */
const inLines = (text: Text, format: (line: string) => string): string | undefined =>
  text ? text.split('\n').map(format).join('\n') : undefined;

export const formatLayer7 = (text: Text) => inLines(text, (line) => `- ${line}`);

/** The key is the number of words in a rule. The value says at which positions its protocol, destination and port are. */
const PLACES: Readonly<Record<number, { protocol?: number; destination?: number; port?: number }>> = {
  2: {},
  3: { destination: 2 },
  5: { protocol: 1, destination: 4 },
  9: { protocol: 1, destination: 4, port: 8 },
};

const formatLayer3Line = (line: string): string => {
  const [rule, comment] = line.split(' // ');
  const words = rule.split(' ');
  const places = PLACES[words.length];
  // A number of words that the table doesn't list, such as 4, gives this fixed text, as guessing
  // the positions would show a wrong rule.
  if (!places) return 'Unable to show Layer 3 rule details';
  const at = (place: number | undefined) => (place === undefined ? 'Any' : words[place]);
  const protocol = places.protocol === undefined ? 'Any' : words[places.protocol].toUpperCase();
  const target = `destination ${at(places.destination)} port ${at(places.port)}`;
  // Without a comment the text still ends in a space, which the tests expect.
  return `- ${capitalizeFirstLetter(words[0])} ${protocol} ${target} ${comment ? `(${comment})` : ''}`;
};

export const formatLayer3 = (text: Text) => inLines(text, formatLayer3Line);

/** Converts the number of half hours since midnight to a time. */
const timeOf = (slot: unknown): string => {
  // Slot 19 gives 9 whole hours and a remainder of 1, so "9:30". The end of the day, slot 48,
  // becomes "24:00".
  const halves = Number.parseInt(String(slot), 10);
  return `${Math.floor(halves / 2)}:${halves % 2 ? '30' : '00'}`;
};

const formatDay = ({ name, state, start, end }: Record<string, unknown>): string => {
  if (state === 'disabled') return `- ${name} disabled`;
  const isWholeDay = start === '0' && end === '48';
  return `- ${name} enabled${isWholeDay ? '' : ` ${timeOf(start)} -> ${timeOf(end)}`}`;
};

/**
 * Turns a syntax error into `undefined`, so one unreadable schedule doesn't keep the policy's
 * other rules from being shown.
 */
const parse = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};

/**
 * Anything but an array gives an empty text, and items of the array that aren't records are
 * skipped.
 */
export const formatSchedule = (text: string): string => {
  const days = parse(text);
  return Array.isArray(days) ? days.filter(isRecord).map(formatDay).join('\n') : '';
};

/**
 * Dropping an empty text before joining avoids a blank line below the heading.
 */
const withHeading = (heading: string, text: string | undefined) => [heading, text].filter(Boolean).join('\n');
const formatLimit = (title: string, value: unknown) =>
  `${title}: ${formatPerSecond(formatBits(Number(value)))}`;

const formatField = (field: Field, value: unknown): string => {
  switch (field) {
    case 'download_bandwidth_limit':
      return formatLimit(t('DOWNLOAD_LIMIT'), value);
    case 'upload_bandwidth_limit':
      return formatLimit(t('UPLOAD_LIMIT'), value);
    case 'schedule_json':
      return withHeading('Schedule:', formatSchedule(String(value)));
    case 'firewall_layer7_rules':
      return withHeading('Layer 7 firewall:', formatLayer7(String(value)));
    case 'firewall_rules':
      return withHeading('Layer 3 firewall:', formatLayer3(String(value)));
    case 'splash_url':
      return `Splash: ${value}`;
    case 'vlan_tag':
      return `VLAN: ${value}`;
    // Fields without a format of their own appear under their raw name.
    default:
      return `${field}: ${value}`;
  }
};

/** One text for each rule that the policy turns on. */
export const getActiveRules = (policy: Readonly<Record<string, unknown>>): string[] => {
  // The order of the texts follows the table and not the policy, as the flags are looked up in
  // table order.
  const fields = Object.entries(FIELDS_BY_FLAG).flatMap(([flag, names]) => (policy[flag] ? names : []));
  // The set removes the second `splash_url` when both splash flags are on. Only null and undefined
  // values are skipped, so a value of 0 is still shown.
  return [...new Set(fields)]
    .filter((field) => policy[field] !== undefined && policy[field] !== null)
    .map((field) => formatField(field, policy[field]));
};
