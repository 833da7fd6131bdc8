import { isSameContent } from '@korrin/domain/sameContent';
import { z } from 'zod';
import { actionBatchesUrl, createActionBatchSchema } from '../actionBatches';
import { createChange } from '../changes';
import { createMutation } from '../mutations';
import { sendPortBatch } from '../portBatches';
import { createQuery } from '../queries';
import { request } from '../request';
import { PortVlanSchema } from '../schemas';
import { buildUrl, type MaybeId } from '../urls';

// Ports of the security gateway

const appliancePortsUrl = '/api/v1/networks/{networkId}/appliance/ports';
const appliancePortUrl = '/api/v1/networks/{networkId}/appliance/ports/{portId}';

export const buildSingleUrl = (variables: { networkId: MaybeId; portId: number | MaybeId }) =>
  buildUrl(appliancePortUrl, variables);

export const AppliancePortSchema = PortVlanSchema.partial()
  .extend({
    vlan: z.number().nullish(),
    allowedVlans: z.string().optional(),
    number: z.number(),
    enabled: z.boolean(),
    dropUntaggedTraffic: z.boolean(),
    accessPolicy: z.string().optional(),
  })
  .describe('AppliancePortSchema');
export type AppliancePort = z.output<typeof AppliancePortSchema>;

export const AppliancePortsSchema = z.array(AppliancePortSchema);

export const UpdateAppliancePortsSchema = AppliancePortSchema.partial().describe('AppliancePortSchema');

export const StagedAppliancePortSchema = AppliancePortSchema.omit({ number: true }).describe(
  'StagedAppliancePortSchema',
);

export const DisabledAppliancePortSchema = z
  .object({ enabled: z.literal(false) })
  .describe('DisabledAppliancePortSchema');

export const BatchUpdateAppliancePortsSchema = createActionBatchSchema(UpdateAppliancePortsSchema);

/** Returns the fields of a port that can be changed. Throws if a required one is missing. */
export const createEditableAppliancePort = (port: unknown) => StagedAppliancePortSchema.parse(port);
export const createDisabledAppliancePort = (port: unknown) => DisabledAppliancePortSchema.parse(port);

const fetchAppliancePorts = (variables: { networkId: string }) =>
  request(AppliancePortsSchema, 'GET', buildUrl(appliancePortsUrl, variables));

const fetchAppliancePort = (variables: { networkId: string; portId: number | string }) =>
  request(AppliancePortSchema, 'GET', buildSingleUrl(variables));

const updateAppliancePort = (variables: {
  networkId: string;
  portId: number | string;
  appliancePort: Partial<AppliancePort>;
}) =>
  request(AppliancePortSchema, 'PUT', buildSingleUrl(variables), {
    body: JSON.stringify(variables.appliancePort),
  });

const updateAppliancePorts = async (variables: {
  organizationId: string;
  networkId: string;
  appliancePorts: (Partial<AppliancePort> & { number: number })[];
}) => {
  const { organizationId, networkId, appliancePorts } = variables;
  const actions = appliancePorts.map((port) => ({
    resource: buildUrl('/networks/{networkId}/appliance/ports/{number}', { networkId, number: port.number }),
    operation: 'update',
    body: port.enabled ? createEditableAppliancePort(port) : createDisabledAppliancePort(port),
  }));
  return sendPortBatch(BatchUpdateAppliancePortsSchema, 'appliance', { organizationId, actions });
};

export const useAllAppliancePorts = createQuery({
  baseQueryKey: appliancePortsUrl,
  queryFn: fetchAppliancePorts,
  requiredVariables: ['networkId'],
});

export const useAppliancePort = createQuery({
  baseQueryKey: appliancePortUrl,
  queryFn: fetchAppliancePort,
  requiredVariables: ['networkId', 'portId'],
});

export const useUpdateAppliancePort = createMutation({
  baseMutationKey: appliancePortUrl,
  mutationFn: updateAppliancePort,
  refreshes: () => [useAllAppliancePorts, useAppliancePort],
});

export const useUpdateAppliancePorts = createMutation({
  baseMutationKey: actionBatchesUrl,
  mutationFn: updateAppliancePorts,
  refreshes: () => [useAllAppliancePorts, useAppliancePort],
});

export const useChangeAppliancePorts = createChange(
  useAllAppliancePorts,
  async ({ organizationId, networkId }: { organizationId: string; networkId: string }, next, before) => {
    const appliancePorts = next.filter((port, place) => !isSameContent(port, before[place]));
    await updateAppliancePorts({ organizationId, networkId, appliancePorts });
    return next;
  },
);

// Settings of the security gateway

const applianceSettingsUrl = '/api/v1/networks/{networkId}/appliance/settings';

export const UpdateDynamicDnsSchema = z
  .object({ prefix: z.string(), enabled: z.boolean() })
  .describe('UpdateDynamicDnsSchema');

export const DynamicDnsSchema = z
  .object({ prefix: z.string(), enabled: z.boolean(), url: z.string() })
  .describe('DynamicDnsSchema');

export const ApplianceSettingsSchema = z
  .object({
    clientTrackingMethod: z.string(),
    deploymentMode: z.string(),
    dynamicDns: DynamicDnsSchema,
  })
  .describe('ApplianceSettingsSchema');
export type ApplianceSettings = z.output<typeof ApplianceSettingsSchema>;

export const UpdateApplianceSettingsSchema = z
  .object({
    clientTrackingMethod: z.string(),
    deploymentMode: z.string(),
    dynamicDns: UpdateDynamicDnsSchema,
  })
  .describe('UpdateApplianceSettingsSchema');
export type UpdateApplianceSettings = z.output<typeof UpdateApplianceSettingsSchema>;

export const fetchApplianceSettings = (variables: { networkId: string }) =>
  request(ApplianceSettingsSchema, 'GET', buildUrl(applianceSettingsUrl, variables));

export const updateApplianceSettings = (variables: {
  networkId: string;
  body: Partial<UpdateApplianceSettings>;
}) =>
  request(ApplianceSettingsSchema, 'PUT', buildUrl(applianceSettingsUrl, variables), {
    body: JSON.stringify(variables.body),
  });

export const useApplianceSettings = createQuery({
  baseQueryKey: applianceSettingsUrl,
  queryFn: fetchApplianceSettings,
  requiredVariables: ['networkId'],
});

export const useUpdateApplianceSettings = createMutation({
  baseMutationKey: applianceSettingsUrl,
  mutationFn: updateApplianceSettings,
  refreshes: () => [useApplianceSettings],
});

export const useChangeApplianceSettings = createChange(
  useApplianceSettings,
  ({ networkId }, body: UpdateApplianceSettings) => updateApplianceSettings({ networkId, body }),
);

// Addresses that the security gateway contacts to check whether it is online

const monitoringDestinationsUrl = '/api/v1/networks/{networkId}/appliance/connectivityMonitoringDestinations';

const ConnectivityMonitoringDestinationsSchema = z
  .object({
    destinations: z.array(z.object({ ip: z.string(), description: z.string(), default: z.boolean() })),
  })
  .describe('ConnectivityMonitoringDestinationsSchema');

const fetchMonitoringDestinations = (variables: { networkId: string }) =>
  request(ConnectivityMonitoringDestinationsSchema, 'GET', buildUrl(monitoringDestinationsUrl, variables));

export const useConnectivityMonitoringDestinations = createQuery({
  baseQueryKey: monitoringDestinationsUrl,
  queryFn: fetchMonitoringDestinations,
  requiredVariables: ['networkId'],
});

// Firmware of a network's devices, and when it may be upgraded

const firmwareUpgradesUrl = '/api/v1/networks/{networkId}/firmwareUpgrades';

export const FirmwareDetailsSchema = z
  .object({
    firmware: z.string(),
    id: z.string(),
    releaseDate: z.string(),
    releaseType: z.string(),
    shortName: z.string(),
  })
  .partial();

export const PerProductFirmwareSchema = z
  .object({
    availableVersions: z.array(FirmwareDetailsSchema),
    currentVersion: FirmwareDetailsSchema,
    lastUpgrade: z
      .object({ fromVersion: FirmwareDetailsSchema, time: z.string(), toVersion: FirmwareDetailsSchema })
      .partial(),
    nextUpgrade: z.object({ time: z.string(), toVersion: FirmwareDetailsSchema }).partial(),
  })
  .partial();

export const FirmwareUpgradesSchema = z
  .object({
    products: z
      .object({
        appliance: PerProductFirmwareSchema,
        camera: PerProductFirmwareSchema,
        cellularGateway: PerProductFirmwareSchema,
        cloudGateway: PerProductFirmwareSchema,
        sensor: PerProductFirmwareSchema,
        switch: PerProductFirmwareSchema,
        wireless: PerProductFirmwareSchema,
        orvanta: PerProductFirmwareSchema,
      })
      .partial(),
    timezone: z.string(),
    upgradeWindow: z.object({ dayOfWeek: z.string(), hourOfDay: z.string() }).partial(),
  })
  .partial();
export type FirmwareUpgrades = z.output<typeof FirmwareUpgradesSchema>;

export const fetchFirmwareUpgrades = async (networkId: MaybeId) => {
  if (!networkId) throw new Error('Undefined network id when fetching firmware upgrades');
  return request(FirmwareUpgradesSchema, 'GET', buildUrl(firmwareUpgradesUrl, { networkId }));
};

const updateFirmwareUpgrades = (variables: { networkId: string; firmwareUpgrades: FirmwareUpgrades }) =>
  request(FirmwareUpgradesSchema, 'PUT', buildUrl(firmwareUpgradesUrl, variables), {
    body: JSON.stringify(variables.firmwareUpgrades),
  });

export const useFirmwareUpgrades = createQuery({
  baseQueryKey: firmwareUpgradesUrl,
  queryFn: ({ networkId }: { networkId: string }) => fetchFirmwareUpgrades(networkId),
  requiredVariables: ['networkId'],
});

export const useUpdateFirmwareUpgrades = createMutation({
  baseMutationKey: firmwareUpgradesUrl,
  mutationFn: updateFirmwareUpgrades,
  refreshes: () => [useFirmwareUpgrades],
});
