/*
 * Works out which alert settings to write when a user flips a toggle, and derives display values
 * such as counts and statuses from settings. A toggle is looked up in tables that give its alert
 * types and default filters, while the recipient list of its channel is recomputed. Where the
 * e-mail and the push toggle of an alert change together, the result of `getChangedAlertSettings`
 * for e-mail goes into `addPushRecipientsToSettings`, so that one entry per type carries both
 * lists. Nothing here keeps state or modifies its arguments.
 */
import { AlertSeverities, DestinationTypes, DownAlertID, LumoAlertTypes } from './alertTypes';
import { GeneralStatus } from './enums';
import { isSameEmail } from './strings';

/**
 * `DestinationTypes` holds the names of the two lists as values, and `getChangedAlertSettings`
 * uses them as computed keys, so a rename has to happen in both places.
 */
export interface AlertDestinations {
  emails?: string[];
  mobileAdminIds?: string[];
  allAdmins?: boolean;
  snmp?: boolean;
}

export interface TrackedClient {
  mac: string;
  name?: string;
}

export type WrittenAlertType =
  DownAlertID | 'usageAlert' | 'weeklyPresence' | 'weeklySkeldra' | 'clientConnectivity';

/** A change to an alert's settings. The cloud keeps the values of missing fields. */
export interface ChangedAlertSetting {
  type: WrittenAlertType;
  enabled?: boolean;
  alertDestinations?: AlertDestinations;
  /**
   * `timeout` is in minutes but `period` is in seconds.
   */
  filters?: { timeout?: number; period?: number; clients?: TrackedClient[] };
}

type Recipients = readonly string[] | null | undefined;

/** How many minutes a device must be down before an alert is sent. */
export const DOWN_ALERT_TIMEOUT = 5;
/** Seconds over which usage is counted. */
export const USAGE_ALERT_PERIOD = 1200;

/** The toggles for alerts by e-mail. All other toggles are for alerts on administrators' phones. */
export const EMAIL_ALERTS: readonly LumoAlertTypes[] = [
  LumoAlertTypes.downEmail,
  LumoAlertTypes.usage,
  LumoAlertTypes.guestInsightsEmail,
  LumoAlertTypes.weeklySkeldraEmail,
  LumoAlertTypes.clientConnectivityEmail,
];

const downTypes = Object.values(DownAlertID);

/**
 * The e-mail and push toggles of a pair lead to the same types, and so share one `enabled` flag in
 * the cloud. That is why the functions below look at both recipient lists before they turn an
 * alert off.
 */
const writtenTypes: Readonly<Record<LumoAlertTypes, readonly WrittenAlertType[]>> = {
  downEmail: downTypes,
  downPush: downTypes,
  usage: ['usageAlert'],
  guestInsightsEmail: ['weeklyPresence'],
  guestInsightsPush: ['weeklyPresence'],
  weeklySkeldraEmail: ['weeklySkeldra'],
  weeklySkeldraPush: ['weeklySkeldra'],
  clientConnectivityEmail: ['clientConnectivity'],
  clientConnectivityPush: ['clientConnectivity'],
};

const defaultFilters: Partial<Record<LumoAlertTypes, ChangedAlertSetting['filters']>> = {
  downEmail: { timeout: DOWN_ALERT_TIMEOUT },
  downPush: { timeout: DOWN_ALERT_TIMEOUT },
  usage: { period: USAGE_ALERT_PERIOD },
};

/** Returns the recipients with `value` added or removed; an empty list if `recipients` is missing. */
export const getNewRecipients = (enabled: boolean, recipients: Recipients, value: string): string[] => {
  if (!recipients) return [];
  const isOwn = (recipient: string) => isSameEmail(recipient, value);
  // Drops every match, so a recipient that was listed twice is gone after one call.
  if (!enabled) return recipients.filter((recipient) => !isOwn(recipient));
  // Turning a toggle on twice doesn't add a second entry: with "b", both ["a"] and ["a", "b"] give
  // ["a", "b"].
  return recipients.some(isOwn) ? [...recipients] : [...recipients, value];
};

/**
 * The user's toggle is on only if the alert itself is on and the user is among its recipients. A
 * missing flag counts as off.
 */
export const isEnabledForUser = (enabled: boolean | undefined, recipients: Recipients, user: string) =>
  enabled === true && (recipients ?? []).some((recipient) => isSameEmail(recipient, user));

/** Returns the settings to write when a toggle is turned on or off for one user. */
export const getChangedAlertSettings = (
  lumoAlertType: LumoAlertTypes,
  enabled: boolean,
  emailRecipients: Recipients,
  pushRecipients: Recipients,
  value: string,
  clients: readonly TrackedClient[] = [],
): ChangedAlertSetting[] => {
  // Decides what `value` has to be: an e-mail address for the toggles in this list, an
  // administrator's id for the others.
  const isEmail = EMAIL_ALERTS.includes(lumoAlertType);
  const changed = getNewRecipients(enabled, isEmail ? emailRecipients : pushRecipients, value);
  const others = (isEmail ? pushRecipients : emailRecipients) ?? [];
  // Only the toggle's own channel is written. The other list is left out, so the cloud keeps it.
  const alertDestinations = { [isEmail ? DestinationTypes.email : DestinationTypes.push]: changed };
  const filters = defaultFilters[lumoAlertType];

  // Gives one entry per type, so `downEmail` yields five. Turning a toggle off leaves the alert on
  // while either channel has a recipient: with no e-mails left and one phone, `enabled` stays
  // true. Client connectivity gets no flag here; `getChangedTrackedClients` writes that one.
  return (writtenTypes[lumoAlertType] ?? []).map((type) =>
    type === 'clientConnectivity'
      ? { type, filters: { clients: [...clients] }, alertDestinations }
      : {
          type,
          enabled: enabled || changed.length > 0 || others.length > 0,
          alertDestinations,
          ...(filters && { filters }),
        },
  );
};

/** `entries` is the change of an alert's e-mail toggle. Adds the change of its push toggle, from the other arguments. */
export const addPushRecipientsToSettings = (
  entries: readonly ChangedAlertSetting[] | null | undefined,
  lumoAlertType: LumoAlertTypes,
  enabled: boolean,
  emailRecipients: Recipients,
  pushRecipients: Recipients,
  adminId: string,
): ChangedAlertSetting[] => {
  // Without an e-mail change, the push change is built from scratch. Only this branch uses
  // `lumoAlertType`, which must then be the push toggle.
  if (!entries?.length) {
    return getChangedAlertSettings(lumoAlertType, enabled, emailRecipients, pushRecipients, adminId);
  }
  const mobileAdminIds = getNewRecipients(enabled, pushRecipients, adminId);
  return entries.map((entry) => {
    // The list in the entry already contains the e-mail change, so it takes precedence over the
    // stored one.
    const emails = entry.alertDestinations?.emails ?? emailRecipients ?? [];
    // The flag has to be worked out again, because the e-mail step still counted the old push
    // recipients. If the last address and then the last phone are removed, the entry arrives with
    // `enabled` true and leaves with false.
    const hasRecipients = emails.length > 0 || mobileAdminIds.length > 0;
    return {
      ...entry,
      enabled: (entry.enabled || enabled) && hasRecipients,
      alertDestinations: { ...entry.alertDestinations, mobileAdminIds },
    };
  });
};

export const getChangedTrackedClients = (
  enabled: boolean,
  clients: readonly TrackedClient[],
): ChangedAlertSetting[] => [{ type: 'clientConnectivity', enabled, filters: { clients: [...clients] } }];

interface AlertSetting {
  enabled?: boolean;
  alertDestinations?: AlertDestinations;
}

/** Removes an administrator from all alerts. An alert that loses its last recipient is turned off. */
export const unsubscribeAdminFromAllAlerts = <T extends AlertSetting>(
  admin: { email: string; id: string },
  alerts: Readonly<Record<string, T>> | readonly T[],
): T[] =>
  Object.values(alerts).map((alert) => {
    const { emails, mobileAdminIds, ...others } = alert.alertDestinations ?? {};
    // The alert may contain the address in capitals, if the user typed it like that when signing in.
    const isOwn = (email: string) => isSameEmail(email, admin.email);
    // An alert that doesn't name the administrator is returned as the same object, with its flag
    // untouched.
    if (!emails?.some(isOwn) && !mobileAdminIds?.includes(admin.id)) return alert;
    const left = {
      ...others,
      ...(emails && { emails: emails.filter((email) => !isOwn(email)) }),
      ...(mobileAdminIds && { mobileAdminIds: mobileAdminIds.filter((id) => id !== admin.id) }),
    };
    // `allAdmins` and `snmp` count as recipients too, so an alert that loses its only address but
    // has `snmp` set stays on.
    const hasRecipients = Boolean(
      left.emails?.length || left.mobileAdminIds?.length || left.allAdmins || left.snmp,
    );
    return { ...alert, enabled: Boolean(alert.enabled) && hasRecipients, alertDestinations: left };
  });

const categories = {
  numNetworkWideEnabled: ['vpnConnectivityChange', 'settingsChanged', 'rogueAp', 'usageAlert'],
  numSecurityApplianceEnabled: [
    'applianceDown',
    'failoverEvent',
    'dhcpNoLeases',
    'ipConflict',
    'ip6Conflict',
    'dhcp6naRenumber',
    'dhcp6pdRenumber',
    'cellularUpDown',
    'rogueDhcp',
    'vrrp',
    'trxMalwareBlocked',
    'trxMalwareDetected',
    'clientConnectivity',
    'prefixStarvation',
  ],
  numSwitchEnabled: [
    'switchDown',
    'newDhcpServer',
    'portDown',
    'portError',
    'portSpeed',
    'powerSupplyDown',
    'rpsBackup',
    'udldError',
  ],
  numSensorEnabled: [
    'sensorBatteryPercentage',
    'sensorProbeCable',
    'sensorWaterCable',
    'sensorMagneticTampering',
    'sensorBatteryCover',
    'sensorUsbPowerCable',
  ],
  numCameraEnabled: ['cameraDown'],
  numWirelessEnabled: [
    'gatewayDown',
    'repeaterDown',
    'gatewayToRepeater',
    'highWirelessUsage',
    'onboarding',
    'uplinkIp6Conflict',
  ],
} as const satisfies Record<string, readonly string[]>;

/**
 * Derived from the table's keys, so a category added there causes a type error below until its
 * count is returned as well.
 */
export type AlertCounts = Record<keyof typeof categories, number>;

export const getNumberOfAlertsEnabledByCategory = (settings: {
  alerts: readonly { type: string; enabled?: boolean }[];
}): AlertCounts => {
  const enabledTypes = settings.alerts.filter(({ enabled }) => enabled === true).map(({ type }) => type);
  // Counts entries, not distinct types: two enabled "portDown" entries add 2. Types that are in no
  // category, such as "weeklyPresence", are not counted.
  const count = (types: readonly string[]) => enabledTypes.filter((type) => types.includes(type)).length;
  return {
    numNetworkWideEnabled: count(categories.numNetworkWideEnabled),
    numSecurityApplianceEnabled: count(categories.numSecurityApplianceEnabled),
    numSwitchEnabled: count(categories.numSwitchEnabled),
    numSensorEnabled: count(categories.numSensorEnabled),
    numCameraEnabled: count(categories.numCameraEnabled),
    numWirelessEnabled: count(categories.numWirelessEnabled),
  };
};

/**
 * Any other severity, including a missing one, becomes `alerting`; the result is never a good
 * status.
 */
export const mapAlertSeverityToStatus = (severity?: string | null): GeneralStatus =>
  severity === AlertSeverities.error || severity === AlertSeverities.critical
    ? GeneralStatus.bad
    : GeneralStatus.alerting;
