import type { ClientTrackingMethod } from '@korrin/store/sessionSlices';
import { z } from 'zod';
import { createInfiniteQuery } from '../queries';
import { request } from '../request';
import { buildUrl } from '../urls';

// Event log of a network's devices

const eventsUrl = '/api/v1/networks/{networkId}/events';

const PortGroupSchema = z.object({
  agg_group_id: z.string(),
  agg_group: z.record(z.string(), z.array(z.number())),
});

/** Which fields there are depends on the type of the event. */
export const EventDataSchema = z
  .object({
    ip: z.string(),
    mac: z.string(),
    /** A number written as text. */
    vlan: z.string(),
    port: z.union([z.string(), z.array(z.union([z.string(), PortGroupSchema]))]),
    vap: z.string(),
    msg: z.string(),
    carrier: z.string(),
    device: z.string(),
    connectivity: z.string(),
    vpn_type: z.string(),
    contending_mac: z.string(),
    pvd_id: z.string(),
    extra: z.string(),
    connected: z.union([z.boolean(), z.string()]),
  })
  .partial()
  .describe('EventDataSchema');

export const EventSchema = z
  .object({
    description: z.string().nullable(),
    clientId: z.string().nullable(),
    clientDescription: z.string().nullable(),
    clientMac: z.string().nullable(),
    deviceSerial: z.string(),
    occurredAt: z.string(),
    deviceName: z.string(),
    eventData: EventDataSchema,
    type: z.string(),
    networkId: z.string(),
  })
  .describe('EventSchema');
export type DeviceEvent = z.output<typeof EventSchema>;

export const EventsSchema = z.array(EventSchema).describe('EventSchema');

export const EventsResponseSchema = z
  .object({
    events: z.array(EventSchema),
    message: z.string().nullable(),
    pageStartAt: z.string(),
    pageEndAt: z.string(),
  })
  .describe('EventsResponseSchema');

interface EventsVariables {
  networkId: string;
  productType: string;
  perPage?: number;
  trackingMethod?: ClientTrackingMethod;
  /** Ask for the events of one client. */
  clientMac?: string;
  clientIp?: string;
  /** Asks for events before this time. */
  endingBefore?: string;
}

/** A network identifies its clients either by MAC or by IP address. The cloud refuses a query with the wrong one. */
export const getResolvedEventsParams = (
  { clientMac, clientIp, ...others }: EventsVariables,
  trackingMethod: ClientTrackingMethod | undefined,
): EventsVariables => ({
  ...others,
  ...(trackingMethod !== 'IP address' && { clientMac }),
  ...((!trackingMethod || trackingMethod === 'IP address') && { clientIp }),
});

export const fetchDeviceEvents = async (variables: EventsVariables) => {
  if (!variables.networkId) throw new Error('Missing network id');
  if (!variables.productType) throw new Error('Missing product type');
  return request(EventsResponseSchema, 'GET', buildUrl(eventsUrl, variables), {
    queryParams: { ...getResolvedEventsParams(variables, variables.trackingMethod) },
  });
};

/** The log of the network's devices of one product type, newest first. */
export const useDeviceEvents = createInfiniteQuery({
  baseQueryKey: 'events',
  queryFn: (variables: EventsVariables, { pageParam }: { pageParam?: string }) =>
    fetchDeviceEvents(pageParam ? { ...variables, endingBefore: pageParam } : variables),
  getNextPageParam: ({ pageStartAt }) => pageStartAt,
});
