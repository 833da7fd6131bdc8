/*
 * Serves a network's alert settings, its alert history and the health alerts of an organization.
 * The settings are the one part that is stored: the first request for a network creates them in
 * `call.world.alertSettings`, and later changes are merged into that same object. History is a
 * fixed set of events attached to the network's own devices, with times counted back from now, and
 * health alerts are worked out from device status on each request.
 */
import { z } from 'zod';
import type { Call, Routes } from '../router';
import { isoTime, nowInSeconds } from '../world/rhythm';
import { devicesOf, networkOf, organizationOf } from './lookups';

/**
 * The order matters for output, as a new network gets one setting per entry in this sequence. The
 * types of `ON` and `AlertSetting` derive from this list too.
 */
const TYPES = [
  'trxMalwareDetected',
  'trxMalwareBlocked',
  'applianceDown',
  'dhcpNoLeases',
  'rogueDhcp',
  'ipConflict',
  'ip6Conflict',
  'dhcp6naRenumber',
  'dhcp6pdRenumber',
  'cellularUpDown',
  'clientConnectivity',
  'settingsChanged',
  'usageAlert',
  'weeklySkeldra',
  'prefixStarvation',
  'portDown',
  'powerSupplyDown',
  'rpsBackup',
  'udldError',
  'portError',
  'portSpeed',
  'switchDown',
  'switchCriticalTemperature',
  'gatewayDown',
  'gatewayToRepeater',
  'repeaterDown',
  'snr',
  'highWirelessUsage',
  'onboarding',
  'weeklyPresence',
  'uplinkIp6Conflict',
  'failoverEvent',
  'portScheduleSuppression',
  'newDhcpServer',
] as const;

const Destinations = z.looseObject({
  allAdmins: z.boolean(),
  emails: z.array(z.string()),
  mobileAdminIds: z.array(z.string()).optional(),
  snmp: z.boolean().optional(),
});

/**
 * With `partial` each filter may be missing, so a request can send a single one. Fields not named
 * here pass through and end up in the stored filters.
 */
const Filters = z
  .looseObject({
    timeout: z.number(),
    selector: z.string(),
    period: z.number(),
    threshold: z.number(),
    clients: z.array(z.looseObject({ mac: z.string(), name: z.string().default('') })),
  })
  .partial();

/** The alert type of sensors. A site has it only while it has sensors. */
const SENSOR_ALERT = 'sensorAlert';

interface AlertSetting {
  type: (typeof TYPES)[number] | typeof SENSOR_ALERT;
  enabled: boolean;
  alertDestinations: z.infer<typeof Destinations>;
  filters: z.infer<typeof Filters>;
}

/** What a change leaves out stays as it is. */
const AlertChange = z.looseObject({
  // Only a site with cameras lists "cameraDown", but every site accepts it.
  type: z.enum([...TYPES, 'cameraDown', SENSOR_ALERT]),
  enabled: z.boolean().optional(),
  alertDestinations: Destinations.partial().optional(),
  filters: Filters.optional(),
});

const SETTINGS = '/api/v1/networks/{networkId}/alerts/settings';
/**
 * The fresh settings all point to this one object, so it must never be edited in place.
 * `changeAlerts` builds new destinations for an alert instead, and the default destinations start
 * as a copy.
 */
const nobody = { allAdmins: false, emails: [], mobileAdminIds: [], snmp: false };

/**
 * Being a key here is what switches an alert on at the start, even with empty filters as for
 * `weeklyPresence`. The filter objects are shared between networks, so they too are replaced on
 * change and not edited.
 */
const ON: Partial<Record<(typeof TYPES)[number], z.infer<typeof Filters>>> = {
  applianceDown: { timeout: 5 },
  switchDown: { timeout: 5 },
  gatewayDown: { timeout: 5 },
  repeaterDown: { timeout: 5 },
  weeklyPresence: {},
  clientConnectivity: { clients: [{ mac: '3e:06:30:1a:00:11', name: 'Till at the counter' }] },
};

/**
 * `usageAlert` begins switched off but already has its filters, since it is missing from `ON`.
 * Other types outside `ON` begin with none.
 */
const freshAlerts = (): AlertSetting[] =>
  TYPES.map((type) => ({
    type,
    enabled: type in ON,
    alertDestinations: nobody,
    filters: ON[type] ?? (type === 'usageAlert' ? { period: 1200, threshold: 1_048_576 } : {}),
  }));

const alertSettings = (call: Call) => {
  const { id } = networkOf(call);
  const held = call.world.alertSettings.get(id) ?? {
    alerts: freshAlerts(),
    defaultDestinations: { ...nobody, allAdmins: true },
  };
  // Storing on a read as well means that the caller holds the live object: what `changeAlerts`
  // edits is what the next GET returns.
  call.world.alertSettings.set(id, held);
  return held;
};

/** Alert types that the request's `alerts` leaves out stay as they are, except the sensors' type, which is removed. */
const changeAlerts = (call: Call) => {
  const held = alertSettings(call);
  const { alerts, defaultDestinations } = call.body(
    z.strictObject({
      alerts: z.array(AlertChange).optional(),
      defaultDestinations: Destinations.partial().optional(),
    }),
  );
  for (const change of alerts ?? []) {
    const alert = held.alerts.find(({ type }) => type === change.type);
    // A type that the network does not hold is skipped without an error. For example, "cameraDown"
    // passes the schema but is not among the fresh settings.
    if (!alert) continue;
    const alertDestinations = { ...alert.alertDestinations, ...change.alertDestinations };
    // The merged objects come after `change` because its own `alertDestinations` and `filters` may
    // be partial and would otherwise replace the full ones. Sending `{ timeout: 10 }` thus keeps
    // the other filters. Lists such as `emails` are replaced whole.
    Object.assign(alert, change, { alertDestinations, filters: { ...alert.filters, ...change.filters } });
  }
  const isSent = alerts?.some(({ type }) => type === SENSOR_ALERT);
  // An empty `alerts` list removes the sensors' type, but a request without `alerts`, such as one
  // that changes just the default destinations, leaves it alone.
  if (alerts && !isSent) held.alerts = held.alerts.filter(({ type }) => type !== SENSOR_ALERT);
  Object.assign(held.defaultDestinations, defaultDestinations);
  return held;
};

/**
 * Takes fractions: 1.2 hours is 4320 seconds ago.
 */
const hours = (count: number) => isoTime(nowInSeconds() - count * 3600);

const history = (call: Call) => {
  const network = networkOf(call);
  const devices = devicesOf(call, { network });
  // The events name particular devices. On a network without a device of that name the first
  // device stands in, so the history still has valid serials.
  const about = (name: string) => {
    const device = devices.find((one) => one.name === name) ?? devices[0];
    const { serial, mac, model, productType } = device;
    return { name: device.name ?? serial, serial, mac, model, productType };
  };
  // Has to come before the events are built, because `about` would take fields from an undefined
  // device.
  if (devices.length === 0) return [];
  const event = (
    alertTypeId: string,
    alertType: string,
    age: number,
    device: string,
    alertData: object | null,
  ) => ({
    alertTypeId,
    alertType,
    alertData,
    occurredAt: hours(age),
    device: about(device),
    destinations: { push: { sentAt: hours(age) } },
  });
  // Listed newest first. The ages tell a story: "Terrace" went down 9.6 hours ago and came back at
  // 9, so it was away for 36 minutes.
  return [
    event('client_connectivity', 'Client connectivity', 1.2, 'Back office gateway', {
      mac: '3E:06:30:1A:00:11',
      connected: 'true',
    }),
    event('client_connectivity', 'Client connectivity', 1.4, 'Back office gateway', {
      mac: '3E:06:30:1A:00:11',
      connected: 'false',
    }),
    event('started_reporting', 'Device came back', 9, 'Terrace', {}),
    event('stopped_reporting', 'Device went down', 9.6, 'Terrace', {}),
    event('usage_alert', 'Usage', 27, 'Back office gateway', { usageThreshold: '1048576' }),
    event('weekly_presence', 'Weekly presence', 60, 'Seating area', { change: '41' }),
    event('weekly_skeldra', 'Weekly security', 61, 'Back office gateway', { Phishing: 12, Malware: 3 }),
  ];
};

const orgAlerts = (call: Call) => {
  const { id } = organizationOf(call);
  // A device counts when its network is among these ids, so an empty list gives no alerts. Devices
  // without a network are left out as well.
  const ids = call.list('networkIds');
  return call.world.devices
    .filter(
      ({ organizationId, networkId, status }) =>
        organizationId === id && networkId && ids.includes(networkId) && status !== 'online',
    )
    .map((device) => {
      // A device yields at most one alert, with an id built from its own, so the id stays the same
      // between requests. Any status other than "online" or "offline" becomes a warning of device
      // health.
      const offline = device.status === 'offline';
      return {
        id: `9${device.id}`,
        category: offline ? 'connectivity' : 'device_health',
        type: offline ? 'unreachable' : 'high_interference',
        severity: offline ? 'critical' : 'warning',
        scope: {
          devices: [
            {
              url: '',
              name: device.name ?? device.serial,
              productType: device.productType,
              serial: device.serial,
              mac: device.mac,
            },
          ],
          applications: [],
          peers: [],
        },
        network: {
          id: device.networkId,
          name: call.world.networks.find((network) => network.id === device.networkId)?.name ?? '',
        },
        startedAt: hours(2),
        dismissedAt: null,
        scopeCategory: null,
        troubleshooting: { hasGuidance: false },
        isVisibleOnlyToTavrinAdmins: false,
      };
    });
};

export const alertRoutes: Routes = {
  [`GET ${SETTINGS}`]: alertSettings,
  [`PUT ${SETTINGS}`]: changeAlerts,
  'GET /api/v1/networks/{networkId}/alerts/history': history,
  'GET /api/v1/organizations/{organizationId}/health/alerts': orgAlerts,
};
