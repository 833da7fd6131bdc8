import { SENSOR_ALERT } from '@korrin/domain/alertTypes';
import { ProductTypeSchema } from '@korrin/domain/deviceSchemas';
import { healthAlertTypes } from '@korrin/domain/healthAlertTypes';
import { z } from 'zod';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

export { AlertSeverities } from '@korrin/domain/alertTypes';

// Alert settings of a network

const alertSettingsUrl = '/api/v1/networks/{networkId}/alerts/settings';

export const AlertSettingsTypesSchema = z.enum([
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
]);

export const AlertSettingsTypes = AlertSettingsTypesSchema.enum;
export type AlertSettingsTypes = z.output<typeof AlertSettingsTypesSchema>;

// Loose objects, because a change writes the whole alert back, including fields that only the console uses.
export const AlertDestinationsSchema = z.looseObject({
  allAdmins: z.boolean(),
  emails: z.array(z.string()),
  /** Administrators who get a push notification. */
  mobileAdminIds: z.array(z.string()).optional(),
  snmp: z.boolean().optional(),
});

export const AlertClientSchema = z.object({ mac: z.string(), name: z.string() });

const AlertFiltersSchema = z
  .looseObject({
    timeout: z.number(),
    selector: z.string(),
    period: z.number(),
    threshold: z.number(),
    clients: z.array(AlertClientSchema),
  })
  .partial();

export const AlertSettingsItemSchema = z.looseObject({
  alertDestinations: AlertDestinationsSchema,
  enabled: z.boolean(),
  filters: AlertFiltersSchema.optional(),
  type: AlertSettingsTypesSchema.or(z.literal(SENSOR_ALERT)),
});
export type AlertSettingsItem = z.output<typeof AlertSettingsItemSchema>;

export const AlertSettingsSchema = z
  .object({ alerts: z.array(AlertSettingsItemSchema), defaultDestinations: AlertDestinationsSchema })
  .describe('AlertSettingsSchema');
export type AlertSettings = z.output<typeof AlertSettingsSchema>;

export const AlertSettingsPayloadSchema = z
  .object({
    alerts: z.array(AlertSettingsItemSchema),
    defaultDestinations: AlertDestinationsSchema.optional(),
  })
  .describe('AlertSettingsPayloadSchema');
export type AlertSettingsPayload = z.output<typeof AlertSettingsPayloadSchema>;

export const fetchAlertSettings = async ({ networkId }: { networkId: MaybeId }) => {
  if (!networkId) throw new Error('Undefined network id when fetching the alert settings');
  return request(AlertSettingsSchema, 'GET', buildUrl(alertSettingsUrl, { networkId }));
};

/** Replaces the given alerts' settings. Screens use `useChangeAlertSettings`, which reads the current ones first. */
export const updateAlertSettings = async ({
  networkId,
  alertSettings,
}: {
  networkId: MaybeId;
  alertSettings: AlertSettingsPayload;
}) => {
  if (!networkId) throw new Error('Undefined network id when updating the alert settings');
  return request(AlertSettingsSchema, 'PUT', buildUrl(alertSettingsUrl, { networkId }), {
    body: JSON.stringify(alertSettings),
  });
};

export const useAlertSettings = createQuery({
  baseQueryKey: alertSettingsUrl,
  queryFn: fetchAlertSettings,
  requiredVariables: ['networkId'],
});

export const useUpdateAlertSettings = createMutation({
  baseMutationKey: alertSettingsUrl,
  mutationFn: updateAlertSettings,
  refreshes: () => [useAlertSettings],
});

// Alert history of a network

const alertHistoryUrl = '/api/v1/networks/{networkId}/alerts/history';

const SentSchema = z.object({ sentAt: z.string() });

export const NetworkEventSchema = z
  .object({
    alertTypeId: z.string(),
    alertData: z.looseObject({}).nullable(),
    alertType: z.string(),
    occurredAt: z.string(),
    device: z
      .object({
        name: z.string(),
        productType: ProductTypeSchema,
        serial: z.string(),
        mac: z.string(),
        model: z.string(),
      })
      .partial(),
    destinations: z
      .object({ email: SentSchema, push: SentSchema, sms: SentSchema, webhook: SentSchema })
      .partial(),
  })
  .describe('NetworkEventSchema');
export type NetworkEvent = z.output<typeof NetworkEventSchema>;

export const NetworkEventsSchema = z.array(NetworkEventSchema);

const fetchNetworkEvents = async (variables: { networkId: MaybeId }) => {
  if (!variables.networkId) throw new Error('Undefined networkId when fetching notifications');
  return request(NetworkEventsSchema, 'GET', buildUrl(alertHistoryUrl, variables));
};

export const useNetworkEvent = createQuery({
  baseQueryKey: alertHistoryUrl,
  queryFn: fetchNetworkEvents,
  requiredVariables: ['networkId'],
});

// Current problems of an organisation

const healthAlertsUrl = '/api/v1/organizations/{organizationId}/health/alerts';

const HealthAlertSchema = z.object({
  id: z.string(),
  category: z.string(),
  type: z.enum(healthAlertTypes),
  severity: z.string().nullable(),
  scope: z.object({
    devices: z.array(
      z.object({
        url: z.string(),
        name: z.string(),
        productType: ProductTypeSchema,
        serial: z.string(),
        mac: z.string(),
        lldp: z.object({ portId: z.string() }).optional(),
        clients: z.array(z.object({ mac: z.string() })).optional(),
        order: z.number().optional(),
      }),
    ),
    applications: z.array(z.object({ url: z.string(), name: z.string() })),
    peers: z.array(
      z.object({
        url: z.string().nullable(),
        network: z.object({ name: z.string(), id: z.string().nullable() }),
      }),
    ),
  }),
});

export const HealthAlertsSchema = z.array(HealthAlertSchema).describe('HealthAlertsSchema');

export const OrgHealthAlertsSchema = z
  .array(
    HealthAlertSchema.extend({
      network: z.object({ name: z.string(), id: z.string() }).nullable(),
      startedAt: z.string(),
      dismissedAt: z.string().nullable(),
      scopeCategory: z.string().nullable(),
      troubleshooting: z.object({ hasGuidance: z.boolean() }),
      isVisibleOnlyToTavrinAdmins: z.boolean(),
      typeCode: z.string().optional(),
      title: z.string().optional(),
    }),
  )
  .describe('OrgHealthAlertsSchema');

const fetchOrgHealthAlerts = async (variables: { organizationId: MaybeId; networkId: MaybeId }) => {
  const { organizationId, networkId } = variables;
  if (!organizationId || !networkId) {
    throw new Error('Undefined organization and/or network id when fetching health alerts');
  }
  return request(OrgHealthAlertsSchema, 'GET', buildUrl(healthAlertsUrl, variables), {
    queryParams: { networkIds: [networkId], isTavrinMobileClientNeedsAlphaResponse: true },
  });
};

export const useOrgHealthAlert = createQuery({
  baseQueryKey: healthAlertsUrl,
  queryFn: fetchOrgHealthAlerts,
  requiredVariables: ['organizationId'],
});

// Health of networks over time

const networkHealthUrl = '/o/{encryptedOrgId}/manage/organization/network_health_time_series_bar';

/**
 * Keyed by the id of a site (in `locale`) or a node group (in `network`). Each entry is a time in milliseconds and a level from 0
 * (no data) to 4 (healthy).
 */
const HealthSeriesSchema = z.record(z.string(), z.array(z.tuple([z.number(), z.number()])));

export const NetworkHealthSchema = z.object({ locale: HealthSeriesSchema, network: HealthSeriesSchema });
export type NetworkHealth = z.output<typeof NetworkHealthSchema>;

/** This only reads, but the console requires a POST. */
const fetchNetworkHealth = ({
  encryptedOrgId,
  ...queryParams
}: {
  encryptedOrgId: string;
  /** Ids of node groups. */
  ids?: string[];
  /** In seconds. */
  t0?: number;
  t1?: number;
}) => request(NetworkHealthSchema, 'POST', buildUrl(networkHealthUrl, { encryptedOrgId }), { queryParams });

export const useNetworkHealth = createQuery({
  baseQueryKey: networkHealthUrl,
  queryFn: fetchNetworkHealth,
  requiredVariables: ['encryptedOrgId'],
});
