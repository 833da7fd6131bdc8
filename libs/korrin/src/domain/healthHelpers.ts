/** The alert settings that the app itself handles: types, order, the scale of usage limits, and the fields of one alert. */
import { type AlertDestinations, DOWN_ALERT_TIMEOUT, type TrackedClient } from './alertSettings';

export const UsageAlertID = { usageAlert: 'usageAlert' } as const;
export const GuestInsightsAlertID = { weeklyPresence: 'weeklyPresence' } as const;

/** The alert types that the app's single toggle for offline devices controls. */
export const HardwareDownTypes = {
  gatewayDown: 'gatewayDown',
  repeaterDown: 'repeaterDown',
  applianceDown: 'applianceDown',
  switchDown: 'switchDown',
} as const;
export type HardwareDownTypes = (typeof HardwareDownTypes)[keyof typeof HardwareDownTypes];

/** The small-business alerts in the order of the screens. */
export const lumoEnabledAlerts = [
  'gatewayDown',
  'applianceDown',
  'clientConnectivity',
  'usageAlert',
  'weeklyPresence',
  'weeklySkeldra',
] as const;

const order: readonly string[] = lumoEnabledAlerts;
const position = (type: string): number => order.indexOf(type);

export const sortLumoAlertsByType = (a: string, b: string): number => position(a) - position(b);

// The scale of usage limits

const KIBIBYTES_IN_A_GIGABYTE = 1_048_576;

export const USAGE_ALERT_THRESHOLD_VALUES: readonly { kb: number; gb: number }[] = [
  1, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100,
].map((gb) => ({ kb: gb * KIBIBYTES_IN_A_GIGABYTE, gb }));
export const THRESHOLD_INDEX_STEPS = 1;
export const MAX_THRESHOLD_INDEX = USAGE_ALERT_THRESHOLD_VALUES.length - 1;

type Amount = number | null | undefined;

const makeIndexFinder = (unit: 'kb' | 'gb') => (amount?: Amount) =>
  Math.max(
    USAGE_ALERT_THRESHOLD_VALUES.findIndex((row) => row[unit] === amount),
    0,
  );
/** Returns the slider's position for a limit. A limit that isn't on the scale gets the lowest position. */
export const findSliderIndexForGB = makeIndexFinder('gb');
export const findSliderIndexForKB = makeIndexFinder('kb');

export const getGBForSliderIndex = (index?: Amount): number | undefined =>
  USAGE_ALERT_THRESHOLD_VALUES[index ?? -1]?.gb;
export const getKBForSliderIndex = (index?: Amount): number | undefined =>
  index === undefined || index === null ? 0 : USAGE_ALERT_THRESHOLD_VALUES[index]?.kb;

// The settings of one alert

interface AlertEntry {
  enabled?: boolean;
  alertDestinations?: AlertDestinations;
  filters?: { timeout?: number; clients?: TrackedClient[] };
}
type Entry = AlertEntry | null | undefined;

/** Whether an alert for offline hardware is on and has the app's own waiting time. */
export const downAlertEnabled = (entry: Entry): boolean =>
  entry?.enabled === true && entry.filters?.timeout === DOWN_ALERT_TIMEOUT;

const noClients: TrackedClient[] = [];
export const getTrackedClients = (entry: Entry): TrackedClient[] => entry?.filters?.clients ?? noClients;
export const getEmailRecipients = (entry: Entry): string[] | undefined => entry?.alertDestinations?.emails;
export const getPushRecipients = (entry: Entry): string[] | undefined =>
  entry?.alertDestinations?.mobileAdminIds;
