/*
 * Fetches an organisation's devices and their statuses with TanStack Query, and describes the
 * shapes of the API's device data with Zod. The narrower device hooks all go through
 * `useOrgDevices`, which adds the current site to the request, while the statuses come from a
 * second endpoint for the whole organisation. `useCurrentOrgDevicesWithStatus` joins the two by
 * serial number. Both fetchers throw if an id they need is absent, so a missing id shows up as the
 * query's error.
 */
import { request } from '@korrin/api/request';
import { type Device, DevicesSchema } from '@korrin/api/resources/devices';
import { preprocessedDate } from '@korrin/api/schemas';
import { buildUrl } from '@korrin/api/urls';
import { ProductTypeSchema, StatusSchema } from '@korrin/domain/deviceSchemas';
import { useAppSelector } from '@korrin/store/hooks';
import { getCurrentNetwork } from '@korrin/store/selectors/organizations';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { type QueryObserverOptions, useQuery } from '@tanstack/react-query';
import { z } from 'zod';

/**
 * In milliseconds, so 20 seconds. `useOrgDeviceStatuses` polls at this pace, while `useOrgDevices`
 * sets no interval of its own.
 */
export const DEFAULT_REFETCH_INTERVAL = 20_000;

type OrganizationId = string | null | undefined;
type Products = readonly z.output<typeof ProductTypeSchema>[];

/**
 * Null is accepted only where a field is `nullable` or `nullish`: `lanIp` may be null or absent,
 * but `gateway` and `ipType` may only be absent. One entry that breaks a rule fails the parsing of
 * the whole list.
 */
export const DeviceStatusSchema = z
  .object({
    name: z.string().nullable(),
    serial: z.string(),
    mac: z.string(),
    publicIp: z.string().nullable(),
    networkId: z.string(),
    status: StatusSchema,
    lastReportedAt: preprocessedDate().nullable(),
    productType: ProductTypeSchema,
    model: z.string(),
    tags: z.array(z.string()),
    lanIp: z.string().nullish(),
    gateway: z.string().optional(),
    ipType: z.string().optional(),
    primaryDns: z.string().nullish(),
    secondaryDns: z.string().nullish(),
  })
  .describe('DeviceStatusSchema');
export type OrgDeviceStatus = z.output<typeof DeviceStatusSchema>;

export const DeviceStatusesSchema = z.array(DeviceStatusSchema).describe('DeviceStatusSchema');

/**
 * The picked fields keep their rules from above, so `name` may still be null. The site is nested
 * here, as `network.id`, instead of the flat `networkId`.
 */
export const DeviceAvailabilitySchema = DeviceStatusSchema.pick({
  name: true,
  mac: true,
  productType: true,
  serial: true,
  status: true,
  tags: true,
})
  .extend({ network: z.object({ id: z.string() }) })
  .describe('DeviceAvailailitySchema');

export const DeviceAvailabilitiesSchema = z
  .array(DeviceAvailabilitySchema)
  .describe('DeviceAvailabilitiesSchema');

export const DeviceAvailabilitiesQueryParamsSchema = z
  .object({
    search: z.string(),
    perPage: z.number(),
    startingAfter: z.string(),
    endingBefore: z.string(),
    networkIds: z.array(z.string()),
    serials: z.array(z.string()),
    tags: z.array(z.string()),
    tagsFilterType: z.string(),
    productTypes: z.array(ProductTypeSchema),
    statuses: z.array(z.string()),
  })
  .partial();

export const DeviceStatusNetworkOverviewSchema = z
  .object({ counts: z.object({ byStatus: z.record(StatusSchema, z.number()) }) })
  .describe('DeviceStatusNetworkOverview');

interface DeviceFilter {
  productTypes?: Products;
  serial?: string;
}

/**
 * The key and the fetcher are left out because `useOrgDevices` spreads the options last, where
 * they would replace its own.
 */
type DeviceQueryOptions<Data> = Omit<
  QueryObserverOptions<Device[], Error, Data>,
  'queryKey' | 'queryFn' | 'queryHash'
>;

/** The organisation's devices at the current site. */
export const useOrgDevices = <Data = Device[]>(
  filters: DeviceFilter,
  organizationId: OrganizationId,
  options?: DeviceQueryOptions<Data>,
) => {
  const networkId = useAppSelector(getCurrentNetwork)?.id;
  // The site and the filters are part of the key, so each combination has its own cache entry and
  // switching the site switches the entry. A filter that is `undefined` drops out of the key's
  // hash: `{ productTypes: undefined }` shares its entry with `{}`.
  return useQuery({
    queryKey: ['organizations', organizationId, 'devices', networkId, filters],
    queryFn: async () => {
      if (!networkId) throw new Error("Can't fetch devices: the current network is not set in the store");
      if (!organizationId) throw new Error('No current organization is set in the store');
      return request(
        DevicesSchema,
        'GET',
        buildUrl('/api/v1/organizations/{organizationId}/devices', { organizationId }),
        { queryParams: { networkIds: [networkId], ...filters } },
      );
    },
    ...options,
  });
};

export const useCurrentOrgDevices = <Data = Device[]>(
  productTypes?: Products,
  options?: DeviceQueryOptions<Data>,
) => useOrgDevices({ productTypes }, useCurrentOrganizationId(), options);

export const useCurrentOrgCameras = <Data = Device[]>(options?: DeviceQueryOptions<Data>) =>
  useCurrentOrgDevices(['camera'], options);

export const useCurrentOrgDeviceBySerial = <Data = Device[]>(
  serial: string,
  options?: DeviceQueryOptions<Data>,
) => useOrgDevices({ serial }, useCurrentOrganizationId(), options);

/** The statuses of the current organisation's devices, at all of its sites. */
export const useOrgDeviceStatuses = () => {
  const organizationId = useCurrentOrganizationId();
  return useQuery({
    queryKey: ['organizations', organizationId, 'deviceStatuses'],
    queryFn: async () => {
      if (!organizationId) throw new Error('Org is not set');
      return request(
        DeviceStatusesSchema,
        'GET',
        buildUrl('/api/v1/organizations/{organizationId}/devices/statuses', { organizationId }),
      );
    },
    refetchInterval: DEFAULT_REFETCH_INTERVAL,
  });
};

export type DeviceWithStatus = Device & { status?: OrgDeviceStatus['status'] };

/** Returns two queries: the devices, with their statuses as soon as these are loaded, and the statuses. */
export const useCurrentOrgDevicesWithStatus = (
  productTypes?: Products,
  transform: (devices: DeviceWithStatus[]) => DeviceWithStatus[] = (devices) => devices,
) => {
  const statuses = useOrgDeviceStatuses();
  // This function is new on each render, which makes TanStack Query run it again and pick up
  // statuses that arrive after the devices. If it's ever memoised, `statuses.data` and `transform`
  // must be among the dependencies. A device without a matching serial gets the status
  // `undefined`, and if a serial occurs twice, the first entry counts.
  const withStatus = (devices: Device[]) =>
    transform(
      devices.map((device) => ({
        ...device,
        status: statuses.data?.find(({ serial }) => serial === device.serial)?.status,
      })),
    );
  return [useCurrentOrgDevices(productTypes, { select: withStatus }), statuses] as const;
};

export default useOrgDevices;
