/**
 * The alerts of a network and their recipients. The cloud replaces whole lists of recipients and clients, so every change starts
 * from the cloud's current data: `useChangeAlertSettings().mutateAsync({ networkId, change })`, where `change` comes from one of
 * the functions below, or runs several such changes in a row.
 */

import { createChange } from '@korrin/api/changes';
import {
  type AlertSettingsItem,
  type AlertSettingsTypes,
  updateAlertSettings,
  useAlertSettings,
} from '@korrin/api/resources/alerts';
import {
  getNewRecipients,
  isEnabledForUser,
  unsubscribeAdminFromAllAlerts,
} from '@korrin/domain/alertSettings';
import { type DestinationTypes, SENSOR_ALERT } from '@korrin/domain/alertTypes';
import { HardwareDownTypes, lumoEnabledAlerts } from '@korrin/domain/healthHelpers';
import { useIsMutating } from '@tanstack/react-query';
import { ActionTypes } from './actionTypes';
import { useAppDispatch } from './hooks';

type Alerts = readonly AlertSettingsItem[];
type Destinations = AlertSettingsItem['alertDestinations'];
/** `defaults` are the recipients of alerts that are on but have no recipients of their own. */
export type AlertChange = (alerts: Alerts, defaults: Destinations) => Alerts;

/**
 * The alerts that the app offers, in the order in which screens show them. `gatewayDown` stands for the alerts about all hardware
 * that can go offline, so `applianceDown` isn't in this list.
 */
export type AlertKind = Exclude<(typeof lumoEnabledAlerts)[number], 'applianceDown'>;
export const alertKinds = lumoEnabledAlerts.filter((type): type is AlertKind => type !== 'applianceDown');

/** Returns the types to save. A single toggle turns on the alerts for all kinds of hardware that can go offline. */
const writtenTypes = (kind: AlertKind): readonly AlertSettingsItem['type'][] =>
  kind === 'gatewayDown' ? Object.values(HardwareDownTypes) : [kind];

const emptyAlert = (type: AlertSettingsTypes): AlertSettingsItem => ({
  type,
  enabled: false,
  alertDestinations: { allAdmins: false, emails: [], mobileAdminIds: [], snmp: false },
  filters: {},
});

/** Returns the alert to show. A network without access points has no `gatewayDown`, so `applianceDown` is shown instead. */
export const alertOf = (alerts: Alerts | undefined, kind: AlertKind): AlertSettingsItem | undefined => {
  const find = (wanted: AlertSettingsTypes) => alerts?.find(({ type }) => type === wanted);
  return find(kind) ?? (kind === 'gatewayDown' ? find('applianceDown') : undefined);
};

export const isToldOf = (
  alert: AlertSettingsItem | undefined,
  destination: DestinationTypes,
  recipient: string,
): boolean => isEnabledForUser(alert?.enabled, alert?.alertDestinations[destination], recipient);

const withAll = <Entry>(some: readonly Entry[] = [], more: readonly Entry[] = []) => [
  ...new Set([...some, ...more]),
];

const changeAlert =
  (
    kind: AlertKind,
    change: (alert: AlertSettingsItem, defaults: Destinations) => Partial<AlertSettingsItem>,
  ): AlertChange =>
  (alerts, defaults) => {
    const types = writtenTypes(kind);
    const changed = (alert: AlertSettingsItem) => ({ ...alert, ...change(alert, defaults) });
    const shown = changed(alertOf(alerts, kind) ?? emptyAlert(kind));
    const addsRecipient = changed(emptyAlert(kind)).enabled;
    const written = (type: AlertSettingsItem['type']): AlertSettingsItem => {
      const held = alerts.find((alert) => alert.type === type);
      if (!held || type === shown.type) return { ...shown, type };
      const own = changed(held);
      // Removing a recipient or changing the alert's delay must not turn on other alerts for the remaining recipients.
      if (!addsRecipient) return own;
      if (!held.enabled) {
        const { alertDestinations, filters } = shown;
        return { ...held, enabled: true, alertDestinations, filters: { ...filters, ...held.filters } };
      }
      // The alert for one kind of hardware may have recipients of its own, who stay.
      const [told, others] = [shown.alertDestinations, own.alertDestinations];
      return {
        ...own,
        alertDestinations: {
          ...others,
          emails: withAll(told.emails, others.emails),
          mobileAdminIds: withAll(told.mobileAdminIds, others.mobileAdminIds),
          allAdmins: told.allAdmins || others.allAdmins,
          snmp: told.snmp || others.snmp,
        },
      };
    };
    return [...alerts.filter(({ type }) => !types.includes(type)), ...types.map(written)];
  };

const isAnybody = ({ emails, mobileAdminIds = [], allAdmins, snmp }: Destinations): boolean =>
  emails.length > 0 || mobileAdminIds.length > 0 || allAdmins || Boolean(snmp);

/**
 * Adds a recipient to an alert, or removes one. The alert is turned off with its last recipient. If a recipient is added to an
 * alert that goes to the default recipients, these become its own recipients, too, and stay when the added one is removed again.
 */
export const changeRecipient = (
  kind: AlertKind,
  destination: DestinationTypes,
  recipient: string,
  isOn: boolean,
): AlertChange =>
  changeAlert(kind, ({ enabled, alertDestinations: own }, defaults) => {
    const isDefault = enabled && !isAnybody(own);
    // The alert goes to the default recipients, so it has none of its own to remove.
    if (isDefault && !isOn) return {};
    const told = isDefault ? { ...own, ...defaults } : own;
    const recipients = getNewRecipients(isOn, told[destination] ?? [], recipient);
    const alertDestinations = { ...told, [destination]: recipients };
    return { alertDestinations, enabled: isOn || (enabled && isAnybody(alertDestinations)) };
  });

/** Changes when the alert is sent. Filters that `changes` doesn't contain stay. */
export const changeFilters = (kind: AlertKind, changes: AlertSettingsItem['filters']): AlertChange =>
  changeAlert(kind, ({ filters }) => ({ filters: { ...filters, ...changes } }));

/** In kibibytes. */
export const changeUsageLimit = (threshold: number): AlertChange =>
  changeFilters('usageAlert', { threshold });

// Clients that cause an alert when they connect or disconnect

type FollowedClient = NonNullable<NonNullable<AlertSettingsItem['filters']>['clients']>[number];

export const followedClients = (alerts: Alerts | undefined): readonly FollowedClient[] =>
  alertOf(alerts, 'clientConnectivity')?.filters?.clients ?? [];

/** Adds a client, and turns the alert on. */
export const followClient = (client: FollowedClient): AlertChange =>
  changeAlert('clientConnectivity', ({ filters }) => {
    const others = filters?.clients?.filter(({ mac }) => mac !== client.mac) ?? [];
    return { enabled: true, filters: { clients: [...others, client] } };
  });

/** Removes clients. The alert is turned off with its last client, unless `staysOn` is true. */
export const unfollowClients = (macs: readonly string[], { staysOn = false } = {}): AlertChange =>
  changeAlert('clientConnectivity', ({ filters, enabled }) => {
    const clients = filters?.clients?.filter(({ mac }) => !macs.includes(mac)) ?? [];
    return { enabled: enabled && (staysOn || clients.length > 0), filters: { clients } };
  });

/** Sends the changed alerts, and those of the sensors, which the cloud deletes if a request lacks them. It keeps all others. */
const useChange = createChange(
  useAlertSettings,
  async ({ networkId }: { networkId: string }, next: Alerts, before) => {
    const changed = next.filter((alert) => !before.alerts.includes(alert));
    if (changed.length === 0) return before;
    const ofSensors = next.filter((alert) => alert.type === SENSOR_ALERT && !changed.includes(alert));
    return updateAlertSettings({ networkId, alertSettings: { alerts: [...changed, ...ofSensors] } });
  },
);

interface Variables {
  networkId: string | null | undefined;
  change: AlertChange;
}

/** Changes the alerts that the cloud has now, and updates the store's copy for the older screens. */
export const useChangeAlertSettings = () => {
  const dispatch = useAppDispatch();
  const { mutateAsync, isLoading } = useChange({
    onSuccess: (response, { networkId }, _context, client) => {
      client.setQueryData(useAlertSettings.queryKey({ networkId }), response);
      dispatch({ type: ActionTypes.SET_ALERT_SETTINGS_SUCCESS, response, meta: { networkId } });
    },
  });
  return {
    isLoading,
    mutateAsync: async ({ networkId, change }: Variables) => {
      if (!networkId) throw new Error('No network to change the alerts of');
      return mutateAsync({
        networkId,
        change: ({ alerts, defaultDestinations }) => change(alerts, defaultDestinations),
      });
    },
  };
};

/** True until the change is saved and the alerts are loaded again. */
export const useIsChangingAlerts = () => useIsMutating({ mutationKey: useChange.mutationKey }) > 0;

/**
 * Removes an administrator from all alerts of the network, then calls `work`, which deletes the account or changes its email
 * address. If `work` fails, the alerts are restored.
 */
export const useUnsubscribed = () => {
  const { mutateAsync: changeAlerts } = useChangeAlertSettings();
  return async (
    networkId: string | undefined,
    admin: { email: string; id: string } | undefined,
    work: () => Promise<unknown>,
  ): Promise<void> => {
    let former: Alerts = [];
    const unsubscribe: AlertChange = (alerts) => {
      if (alerts.length === 0) return alerts;
      // An unknown administrator can't be removed from the alerts, so the account must not be deleted or changed either.
      if (!admin) throw new Error();
      const left = unsubscribeAdminFromAllAlerts(admin, alerts);
      former = alerts.filter((alert) => !left.includes(alert));
      return left;
    };
    const restore: AlertChange = (alerts) =>
      alerts.map((alert) => former.find(({ type }) => type === alert.type) ?? alert);

    if (networkId) await changeAlerts({ networkId, change: unsubscribe });
    try {
      await work();
    } catch (failure) {
      // If this fails as well, the caller still gets the first error.
      if (networkId && former.length > 0)
        await changeAlerts({ networkId, change: restore }).catch(() => undefined);
      throw failure;
    }
  };
};
