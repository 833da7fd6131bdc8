import {
  DeviceSchema as AnyDeviceSchema,
  ProductTypeSchema,
  StatusSchema,
} from '@korrin/domain/deviceSchemas';
import { filePart } from '@korrin/platform/uploads';
import { z } from 'zod';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

export { StatusSchema } from '@korrin/domain/deviceSchemas';

// Devices of an organisation

const devicesUrl = '/api/v1/organizations/{organizationId}/devices';

/** What a sensor measures. */
export const SensorMetricsSchema = z.enum([
  'apparentPower',
  'battery',
  'button',
  'co2',
  'current',
  'door',
  'downstreamPower',
  'eco2',
  'energy',
  'frequency',
  'humidity',
  'indoorAirQuality',
  'noise',
  'pm25',
  'powerFactor',
  'realPower',
  'remoteLockoutSwitch',
  'temperature',
  'tvoc',
  'voltage',
  'water',
]);

/** The metrics that a sensor can alert about. Some of them have another name than above. */
export const SensorAlertingMetricsSchema = z.enum([
  'realCo2',
  'iaqIndex',
  'ambientNoise',
  'frequency',
  'humidity',
  'pm25',
  'temperature',
  'tvoc',
  'mainsApparentPower',
  'mainsVoltageRms',
  'mainsFrequency',
  'mainsInstPowerFactor',
  'mainsRealPower',
  'mainsCurrentRms',
  'battery',
  'button',
  'door',
  'water',
]);

export const DeviceTagsSchema = z.array(z.string());

export const BaseDeviceSchema = AnyDeviceSchema.omit({ productType: true });

export const SensorSchema = BaseDeviceSchema.extend({
  productType: z.literal('sensor'),
  sensor: z.object({
    alertProfileIds: z.array(z.number()),
    alertingOn: z.array(SensorAlertingMetricsSchema),
    metrics: z.array(SensorMetricsSchema),
  }),
});

export const DeviceSchema = z
  .discriminatedUnion('productType', [
    BaseDeviceSchema.extend({
      productType: z.enum([
        'wireless',
        'appliance',
        'switch',
        'camera',
        'cellularGateway',
        'cloudGateway',
        'orvanta',
      ]),
    }),
    SensorSchema,
  ])
  .describe('DeviceSchema');
export type Device = z.output<typeof DeviceSchema>;

export const DevicesSchema = z.array(DeviceSchema).describe('DevicesSchema');

const fetchDevices = (variables: {
  organizationId: string;
  networkId?: MaybeId;
  serial?: string;
  productTypes?: Device['productType'][];
}) => {
  const { networkId, serial, productTypes } = variables;
  return request(DevicesSchema, 'GET', buildUrl(devicesUrl, variables), {
    queryParams: { networkIds: networkId ? [networkId] : [], serial: serial || undefined, productTypes },
  });
};

export const useDevices = createQuery({
  baseQueryKey: devicesUrl,
  queryFn: fetchDevices,
  requiredVariables: ['organizationId'],
});

// Statuses of devices

const deviceStatusesUrl = '/api/v1/organizations/{organizationId}/devices/statuses';

export const DeviceStatusSchema = z.object({
  name: z.string(),
  serial: z.string(),
  mac: z.string(),
  publicIp: z.string().nullable(),
  networkId: z.string(),
  status: StatusSchema,
  lastReportedAt: z.string().nullable(),
  lanIp: z.string().nullish(),
  gateway: z.string().optional(),
  ipType: z.string().optional(),
  primaryDns: z.string().optional(),
  secondaryDns: z.string().nullish(),
  productType: ProductTypeSchema,
  components: z.object({ powerSupplies: z.array(z.object({ model: z.string().optional() })) }).optional(),
  model: z.string(),
  tags: z.array(z.string()),
});
export type DeviceStatus = z.output<typeof DeviceStatusSchema>;

export const DeviceStatusesSchema = z.array(DeviceStatusSchema).describe('DeviceStatusSchema');

interface DeviceFilter {
  networkIds?: string[];
  serials?: string[];
  productTypes?: string[];
}

const fetchDeviceStatuses = async ({
  organizationId,
  ...queryParams
}: DeviceFilter & { organizationId: MaybeId }) => {
  if (!organizationId) throw new Error('Undefined organization id when fetching devices');
  return request(DeviceStatusesSchema, 'GET', buildUrl(deviceStatusesUrl, { organizationId }), {
    queryParams,
  });
};

export const useDeviceStatuses = createQuery({
  baseQueryKey: deviceStatusesUrl,
  queryFn: fetchDeviceStatuses,
  requiredVariables: ['organizationId'],
});

// Devices counted by status

const deviceStatsUrl = '/api/v1/organizations/{organizationId}/devices/statuses/overview';
const deviceStatsKey = '/api/v1/organizations/{organizationId}/devices/statuses/overview/{networkId}';

export const DeviceStatusOverviewByStatusSchema = z.object({
  online: z.number(),
  alerting: z.number(),
  offline: z.number(),
  dormant: z.number(),
});

export const OrganizationDeviceStatsOverviewSchema = z.object({
  counts: z.object({ byStatus: DeviceStatusOverviewByStatusSchema }),
});

const fetchDeviceStats = (variables: { organizationId: string; networkId?: MaybeId }) =>
  request(OrganizationDeviceStatsOverviewSchema, 'GET', buildUrl(deviceStatsUrl, variables), {
    queryParams: { networkIds: variables.networkId ? [variables.networkId] : [] },
  });

export const useOrganizationDeviceStatsOverview = createQuery({
  baseQueryKey: deviceStatsKey,
  queryFn: fetchDeviceStats,
  requiredVariables: ['organizationId'],
});

// Uplink addresses of devices

const deviceUplinksUrl = '/api/v1/organizations/{organizationId}/devices/uplinks/addresses/byDevice';

export const UplinkSchema = z.object({
  interface: z.string(),
  addresses: z.array(
    z.object({
      address: z.string(),
      assignmentMode: z.string(),
      gateway: z.string().nullable(),
      protocol: z.string(),
      public: z.object({ address: z.string().nullable() }),
    }),
  ),
});

export const DeviceUplinkSchema = z
  .object({
    mac: z.string(),
    name: z.string(),
    network: z.object({ id: z.string() }),
    productType: z.string(),
    serial: z.string(),
    tags: z.array(z.string()),
    uplinks: z.array(UplinkSchema),
  })
  .describe('DeviceUplinkSchema');

export const DeviceUplinksSchema = z.array(DeviceUplinkSchema).describe('DeviceUplinksSchema');

const fetchDeviceUplinks = ({ organizationId, ...queryParams }: DeviceFilter & { organizationId: string }) =>
  request(DeviceUplinksSchema, 'GET', buildUrl(deviceUplinksUrl, { organizationId }), { queryParams });

export const useDeviceUplinks = createQuery({
  baseQueryKey: deviceUplinksUrl,
  queryFn: fetchDeviceUplinks,
  requiredVariables: ['organizationId'],
});

// Changes of devices between online and offline

const deviceChangeHistoryUrl = '/api/v1/organizations/{organizationId}/devices/availabilities/changeHistory';

const ChangeDetailsSchema = z.array(z.object({ name: z.string(), value: z.string() }));

export const DeviceChangeHistorySchemas = z.array(
  z.object({
    category: z.string(),
    ts: z.string(),
    details: z.object({ new: ChangeDetailsSchema, old: ChangeDetailsSchema }),
    device: z.object({ serial: z.string() }),
    network: z.object({ id: z.string() }),
  }),
);

const fetchDeviceChangeHistory = ({
  organizationId,
  ...queryParams
}: DeviceFilter & { organizationId: string; timespan?: number }) =>
  request(DeviceChangeHistorySchemas, 'GET', buildUrl(deviceChangeHistoryUrl, { organizationId }), {
    queryParams,
  });

export const useDeviceChangeHistory = createQuery({
  baseQueryKey: deviceChangeHistoryUrl,
  queryFn: fetchDeviceChangeHistory,
  requiredVariables: ['organizationId'],
});

// One device

const deviceUrl = '/api/v1/devices/{serial}';

export const DeviceBySerialSchema = z
  .object({
    id: z.union([z.string(), z.number()]).transform(String),
    name: z.string().nullable(),
    lat: z.number(),
    lng: z.number(),
    address: z.string(),
    tags: z.array(z.string()),
    networkId: z.string(),
    serial: z.string(),
    model: z.string(),
    mac: z.string(),
    lanIp: z.string().nullish(),
    firmware: z.string(),
    networkEid: z.string(),
    imei: z.number().optional(),
  })
  .describe('DeviceBySerialSchema');
export type DeviceBySerial = z.output<typeof DeviceBySerialSchema>;

export const UpdateDeviceBySerialSchema = z
  .object({
    address: z.string(),
    floorPlanId: z.string().nullable(),
    name: z.string(),
    notes: z.string(),
    lat: z.number(),
    lng: z.number(),
    tags: z.array(z.string()),
    firmware: z.string(),
  })
  .partial()
  .describe('UpdateBySerialSchema');

/** With `moveMapMarker`, the cloud looks up the coordinates of a new address. */
export type UpdateDeviceBySerial = z.output<typeof UpdateDeviceBySerialSchema> & { moveMapMarker?: boolean };

export const UpdateDeviceBySerialResponseSchema = DeviceBySerialSchema.omit({
  id: true,
  networkEid: true,
  imei: true,
})
  .extend({ floorPlanId: z.string().nullish(), url: z.string().nullish() })
  .describe('UpdateBySerialSchema');

export const fetchDeviceBySerial = (variables: { serial: string }) =>
  request(DeviceBySerialSchema, 'GET', buildUrl(deviceUrl, variables));

export const putDeviceBySerial = (variables: { serial: string; body: UpdateDeviceBySerial }) =>
  request(UpdateDeviceBySerialResponseSchema, 'PUT', buildUrl(deviceUrl, variables), {
    body: JSON.stringify(variables.body),
  });

export const useDeviceBySerial = createQuery({
  baseQueryKey: deviceUrl,
  queryFn: fetchDeviceBySerial,
  requiredVariables: ['serial'],
});

export const useUpdateDeviceBySerial = createMutation({
  baseMutationKey: deviceUrl,
  mutationFn: putDeviceBySerial,
  refreshes: () => [useDeviceBySerial, useDevices, useDeviceStatuses],
});

// Taking a device out of its network, and then out of the organisation

const removeDeviceUrl = '/api/v1/networks/{networkId}/devices/remove';
const unclaimDeviceUrl = '/api/v1/organizations/{organizationId}/inventory/release';

export const RemoveDeviceSchema = z.undefined().describe('RemoveDeviceSchema');
export const UnclaimDeviceSchema = z.object({ serials: z.array(z.string()) }).describe('UnclaimDeviceSchema');

const removeDevice = (variables: { networkId: string; serial: string }) =>
  request(RemoveDeviceSchema, 'POST', buildUrl(removeDeviceUrl, variables), {
    body: JSON.stringify({ serial: variables.serial }),
  });

const unclaimDevice = (variables: { organizationId: string; serials: string[] }) =>
  request(UnclaimDeviceSchema, 'POST', buildUrl(unclaimDeviceUrl, variables), {
    body: JSON.stringify({ serials: variables.serials }),
  });

export const useRemoveDevice = createMutation({
  baseMutationKey: removeDeviceUrl,
  mutationFn: removeDevice,
  refreshes: () => [useDevices, useDeviceStatuses],
});

export const useUnclaimDevice = createMutation({
  baseMutationKey: unclaimDeviceUrl,
  mutationFn: unclaimDevice,
  refreshes: () => [useDevices, useDeviceStatuses],
});

// The console's record of a device, with the fields that are asked for

const nodesUrl = '/n/{nodeGroupEncryptedId}/manage/nodes/json';

const NodesSchema = z.object({
  nodes: z.record(z.string(), z.object({ serial: z.string().optional() })),
});

export const fetchNodesJSON = (variables: {
  nodeGroupEncryptedId: MaybeId;
  id: MaybeId;
  fields?: string[];
}) =>
  request(NodesSchema, 'GET', buildUrl(nodesUrl, variables), {
    queryParams: { f: variables.fields ?? [], ids: variables.id },
  });

export const useDeviceById = createQuery({
  baseQueryKey: nodesUrl,
  queryFn: fetchNodesJSON,
});

// The photo of where a device is mounted

const nodeImagesUrl = '/nodes/{nodeId}/node_images';
const nodeImageUrl = '/nodes/{nodeId}/node_images/{imageId}';

export const WithNodeImagesSchema = z.object({
  id: z.string(),
  image_urls: z.object({ large: z.string(), medium: z.string(), thumbnail: z.string() }),
  node_id: z.string(),
  image_content_type: z.string(),
  image_file_name: z.string(),
  image_file_size: z.number(),
  image_md5: z.string(),
  image_metadata: z.null(),
});

export const NoNodeImageSchema = z.object({ errors: z.array(z.string()), success: z.boolean() });

export const NodeImagesSchema = z
  .union([WithNodeImagesSchema, NoNodeImageSchema])
  .describe('NodeImagesSchema');
export type NodeImages = z.output<typeof NodeImagesSchema>;

export const NodeImagesDeleteResponseSchema = z.looseObject({}).nullish();

const fetchNodeImages = (variables: { nodeId: string }) =>
  request(NodeImagesSchema, 'GET', buildUrl(nodeImagesUrl, variables));

const updateNodeImages = async (variables: {
  nodeId: string;
  image: { content: string; extension: string };
}) => {
  const { nodeId, image } = variables;
  const file = await filePart(image.content, `${nodeId}-mounting-photo.jpg`, `image/${image.extension}`);
  const body = new FormData();
  body.append('image', file);
  return request(NodeImagesSchema, 'POST', buildUrl(nodeImagesUrl, variables), { body });
};

const deleteNodeImages = (variables: { nodeId: string; imageId: string }) =>
  request(NodeImagesDeleteResponseSchema, 'DELETE', buildUrl(nodeImageUrl, variables));

export const useNodeImages = createQuery({
  baseQueryKey: nodeImagesUrl,
  queryFn: fetchNodeImages,
  requiredVariables: ['nodeId'],
});

export const useUpdateNodeImages = createMutation({
  baseMutationKey: nodeImagesUrl,
  mutationFn: updateNodeImages,
  refreshes: () => [useNodeImages],
});

export const useDeleteNodeImages = createMutation({
  baseMutationKey: nodeImagesUrl,
  mutationFn: deleteNodeImages,
  refreshes: () => [useNodeImages],
});
