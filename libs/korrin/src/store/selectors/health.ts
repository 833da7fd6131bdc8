/** The current network's alert settings, for the older screens. */
import { USAGE_ALERT_PERIOD } from '@korrin/domain/alertSettings';
import { DownAlertID } from '@korrin/domain/alertTypes';
import {
  downAlertEnabled,
  findSliderIndexForKB,
  GuestInsightsAlertID,
  getEmailRecipients,
  getPushRecipients,
  getTrackedClients,
  UsageAlertID,
} from '@korrin/domain/healthHelpers';
import { createSelector } from 'reselect';
import type { AlertSetting } from '../records';
import type { RootState } from '../state';
import { hasQHDevices, hasQWDevices, hasQZDevices } from './devices';
import { alertSettingsSelector, currentNetworkState } from './root';

type AlertSettings = Record<string, AlertSetting | undefined>;
/**
 * These empty values are shared so that repeated reads return the same reference and don't trigger
 * recomputation.
 */
const noSettings: AlertSettings = {};
const noRecipients: string[] = [];

/**
 * Without a current network, without loaded items or without an entry for the network, the result
 * is the shared empty record. The readers below can therefore index it by type without a check.
 */
export const alertSettingsState = createSelector(
  [alertSettingsSelector, currentNetworkState],
  ({ items }, networkId): AlertSettings => (networkId ? items?.[networkId] : undefined) ?? noSettings,
);

const makeEntrySelector = (type: string) => (state: RootState) => alertSettingsState(state)[type];

/**
 * Undefined means that no list is stored, whereas an empty list is an answer in itself. The
 * selectors below depend on this difference.
 */
type RecipientsReader = (entry: AlertSetting | undefined) => string[] | undefined;
/**
 * ?? replaces a missing list but keeps an empty one as stored.
 */
const makeRecipientsSelector = (type: string, read: RecipientsReader) => (state: RootState) =>
  read(alertSettingsState(state)[type]) ?? noRecipients;

// Hardware that goes offline

export const isDownAlertEnabledForId = (state: RootState, type: string): boolean =>
  downAlertEnabled(alertSettingsState(state)[type]);

/** The alert types that matter for the hardware that the network has. */
const downAlertTypes = createSelector(
  [hasQWDevices, hasQZDevices, hasQHDevices],
  (hasAccessPoints, hasGateway, hasSwitches): DownAlertID[] => [
    ...(hasAccessPoints ? [DownAlertID.repeaterDown, DownAlertID.gatewayDown] : []),
    ...(hasGateway ? [DownAlertID.applianceDown] : []),
    ...(hasSwitches ? [DownAlertID.switchDown] : []),
  ],
);
/**
 * The length check is needed because every() is true for an empty list: a network without hardware
 * would otherwise read as enabled. With access points alone, both repeaterDown and gatewayDown
 * must be on.
 */
export const isDownEnabled = createSelector(
  [alertSettingsState, downAlertTypes],
  (settings, types) => types.length > 0 && types.every((type) => downAlertEnabled(settings[type])),
);

/**
 * Takes the recipients from one alert type and doesn't merge lists. The order in downAlertTypes
 * sets the priority, so reordering that list can change whose addresses are shown.
 */
const makeDownRecipientsSelector = (read: RecipientsReader) =>
  createSelector([alertSettingsState, downAlertTypes], (settings, types) => {
    // An empty array is truthy, so an emptied list ends the search. If repeaterDown holds [] and
    // gatewayDown one address, the result is [].
    const type = types.find((candidate) => read(settings[candidate]));
    return (type && read(settings[type])) ?? noRecipients;
  });
/**
 * Emails and pushes are searched separately, so the two lists can come from different alert types.
 */
export const getDownEmailRecipients = makeDownRecipientsSelector(getEmailRecipients);
export const getDownPushRecipients = makeDownRecipientsSelector(getPushRecipients);

// Tracked clients

const CLIENT_CONNECTIVITY = 'clientConnectivity';
const clientConnectivity = makeEntrySelector(CLIENT_CONNECTIVITY);

/** Only a gateway can detect when a client comes and goes. */
export const isClientConnectivitySupported = (state: RootState): boolean => Boolean(hasQZDevices(state));
/**
 * Reads the stored switch alone and doesn't look at the hardware, so it can be true where
 * isClientConnectivitySupported is false.
 */
export const isClientConnectivityEnabled = (state: RootState): boolean =>
  Boolean(clientConnectivity(state)?.enabled);
export const getTrackedClientsList = (state: RootState) => getTrackedClients(clientConnectivity(state));
export const getTrackingEmailRecipients = makeRecipientsSelector(CLIENT_CONNECTIVITY, getEmailRecipients);
export const getTrackingPushRecipients = makeRecipientsSelector(CLIENT_CONNECTIVITY, getPushRecipients);

// Usage of the network

const usageAlert = makeEntrySelector(UsageAlertID.usageAlert);

/**
 * An enabled entry with another period counts as off: the tests expect true for 1200 seconds and
 * false for 3600.
 */
export const isUsageEnabled = (state: RootState): boolean => {
  const { enabled, filters } = usageAlert(state) ?? {};
  return Boolean(enabled) && filters?.period === USAGE_ALERT_PERIOD;
};
export const getUsageEmailRecipients = makeRecipientsSelector(UsageAlertID.usageAlert, getEmailRecipients);
/** Kibibytes. */
export const getUsageThreshold = (state: RootState) => usageAlert(state)?.filters?.threshold;
/**
 * A network without a threshold passes undefined on, for which the tests expect index 0;
 * 10,485,760 kibibytes give index 1.
 */
export const getSliderIndexForUsageThreshold = (state: RootState): number =>
  findSliderIndexForKB(getUsageThreshold(state));

// Weekly summaries

const { weeklyPresence } = GuestInsightsAlertID;
/**
 * Must equal the type under which the entry is stored. A mismatch raises no error; the summary
 * would just read as disabled, without recipients.
 */
const WEEKLY_SKELDRA = 'weeklySkeldra';

const guestInsights = makeEntrySelector(weeklyPresence);
/**
 * A network without this entry counts as disabled.
 */
export const isGuestInsightsEnabled = (state: RootState): boolean => Boolean(guestInsights(state)?.enabled);
export const getGuestInsightsEmailRecipients = makeRecipientsSelector(weeklyPresence, getEmailRecipients);
export const getGuestInsightsPushRecipients = makeRecipientsSelector(weeklyPresence, getPushRecipients);

const weeklySkeldra = makeEntrySelector(WEEKLY_SKELDRA);
export const isWeeklySkeldraEnabled = (state: RootState): boolean => Boolean(weeklySkeldra(state)?.enabled);
export const getWeeklySkeldraEmailRecipients = makeRecipientsSelector(WEEKLY_SKELDRA, getEmailRecipients);
export const getWeeklySkeldraPushRecipients = makeRecipientsSelector(WEEKLY_SKELDRA, getPushRecipients);
