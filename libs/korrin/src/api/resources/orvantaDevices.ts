/*
 * Lists the Orvanta devices of a network and renames one of them. The query asks for a fixed set
 * of extra fields and checks the reply against the list schema, while the mutation PUTs to a
 * separate fields URL and checks a differently shaped reply. Each hook pairs a key with a request
 * function, and a rename refreshes the device query.
 */
import { z } from 'zod';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl } from '../urls';

// Phones and computers that Orvanta manages

const orvantaDevicesUrl = '/api/v1/networks/{networkId}/ov/devices';
/**
 * The key spells its placeholder differently from the URL, and buildUrl never gets it, so the two
 * constants can't be swapped.
 */
const orvantaDevicesKey = '/api/v1/networks/{network_id}/ov/devices';
const orvantaFieldsUrl = '/api/v1/networks/{networkId}/ov/devices/fields';
const orvantaFieldsKey = '/api/v1/networks/{network_id}/ov/devices/fields';

export const OrvantaDeviceSchema = z.object({
  batteryEstCharge: z.unknown().optional(),
  bestLat: z.union([z.string(), z.number()]).optional(),
  bestLon: z.union([z.string(), z.number()]).optional(),
  hasChromeMdm: z.boolean(),
  id: z.string(),
  imei: z.string().nullable(),
  ip: z.string().nullable(),
  lastConnected: z.number(),
  location: z.string().optional(),
  name: z.string(),
  osName: z.string(),
  ownerUsername: z.string().nullable(),
  phoneNumber: z.string().nullable(),
  publicIp: z.string(),
  serialNumber: z.string(),
  ssid: z.string().nullable(),
  systemModel: z.string(),
  tags: z.array(z.string()),
  uuid: z.string(),
  wifiMac: z.string().nullable(),
});
export type OrvantaDevice = z.output<typeof OrvantaDeviceSchema>;

export const OrvantaDevicesSchema = z.array(OrvantaDeviceSchema);

/**
 * The reply to a rename calls the serial number `serial`, not `serialNumber`, so it can't stand in
 * for a listed device.
 */
export const UpdateOrvantaSchema = z.object({
  id: z.string(),
  name: z.string(),
  notes: z.string(),
  serial: z.string(),
  wifiMac: z.string().nullable(),
});

/** The response contains these fields only if the request asks for them. */
const extraFields = [
  'ip',
  'batteryEstCharge',
  'ownerUsername',
  'location',
  'imei',
  'lastConnected',
  'phoneNumber',
  'publicIp',
  'bestLat',
  'bestLon',
];

const fetchOrvantaDevices = (variables: { networkId: string }) =>
  request(OrvantaDevicesSchema, 'GET', buildUrl(orvantaDevicesUrl, variables), {
    queryParams: { fields: extraFields },
  });

const updateOrvantaDevice = async (variables: {
  networkId: string;
  device: Pick<OrvantaDevice, 'id' | 'name'>;
}) => {
  const { id, name } = variables.device;
  // An empty id rejects the promise here, before a request goes out.
  if (!id) throw new Error('OV Device missing id');
  // Device o1 renamed to Till goes out as {"id":"o1","deviceFields":{"name":"Till"}}.
  return request(UpdateOrvantaSchema, 'PUT', buildUrl(orvantaFieldsUrl, variables), {
    body: JSON.stringify({ id, deviceFields: { name } }),
  });
};

export const useOrvantaDevices = createQuery({
  baseQueryKey: orvantaDevicesKey,
  queryFn: fetchOrvantaDevices,
  requiredVariables: ['networkId'],
});
export default useOrvantaDevices;

export const useUpdateOrvantaDevice = createMutation({
  baseMutationKey: orvantaFieldsKey,
  mutationFn: updateOrvantaDevice,
  refreshes: () => [useOrvantaDevices],
});
