/*
 * Reads and changes the settings of single devices, sends them commands and reads their
 * measurements. Most functions put a serial number into the URL and parse the answer with a
 * schema; the connection statistics instead cover a whole network, and the local status comes
 * straight from an access point. Writes send JSON and name in `refreshes` the queries that they
 * make outdated. `createChange` additionally couples a query with the function that writes the
 * same resource.
 */
import { lspWirelesshURL } from '@korrin/domain/links';
import { z } from 'zod';
import { createChange } from '../changes';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Uplinks and dynamic DNS names of a device

const managementInterfaceUrl = '/api/v1/devices/{serial}/managementInterface';

/**
 * The static fields are optional whatever `usingStaticIp` says, so check them before use.
 * `wanEnabled` is a text, not a boolean: compare its value, as any non-empty text is truthy.
 */
export const WANSchema = z.object({
  wanEnabled: z.string().optional(),
  usingStaticIp: z.boolean(),
  vlan: z.number().nullable(),
  staticIp: z.string().optional(),
  staticSubnetMask: z.string().optional(),
  staticGatewayIp: z.string().optional(),
  staticDns: z.array(z.string()).optional(),
});
export type WAN = z.output<typeof WANSchema>;

export const ManagementInterfaceSchema = z.object({
  ddnsHostnames: z
    .object({
      activeDdnsHostname: z.string(),
      ddnsHostnameWan1: z.string(),
      ddnsHostnameWan2: z.string(),
    })
    .optional(),
  wan1: WANSchema.optional(),
  wan2: WANSchema.optional(),
});
export type ManagementInterface = z.output<typeof ManagementInterfaceSchema>;

/** `vlan` is the text that the user typed, or the value from the cloud. */
type NewWAN = Partial<Omit<WAN, 'vlan'>> & { vlan?: WAN['vlan'] | string };

/**
 * Either uplink may be left out. `{ wan1: { vlan: '20' } }` is sent without `wan2`, because
 * `JSON.stringify` omits undefined properties; a `vlan` of null, however, is sent as null.
 */
interface NewManagementInterface {
  wan1?: NewWAN;
  wan2?: NewWAN;
}

const fetchManagementInterface = (variables: { serial: MaybeId }) =>
  request(ManagementInterfaceSchema, 'GET', buildUrl(managementInterfaceUrl, variables));

/**
 * Sends the entire body, so it can change other uplink settings as well as the VLAN. The mutation
 * and the change hook below both write through it.
 */
export const putVlanID = (variables: { serial: string; body: NewManagementInterface }) =>
  request(ManagementInterfaceSchema, 'PUT', buildUrl(managementInterfaceUrl, variables), {
    body: JSON.stringify(variables.body),
  });

export const useManagementInterface = createQuery({
  baseQueryKey: managementInterfaceUrl,
  queryFn: fetchManagementInterface,
});

export const useMutateManagementInterface = createMutation({
  baseMutationKey: managementInterfaceUrl,
  mutationFn: putVlanID,
  refreshes: () => [useManagementInterface],
});

/**
 * Rearranges the arguments: `createChange` passes the query's variables and the new values
 * separately, while `putVlanID` expects them in one object.
 */
export const useChangeManagementInterface = createChange(
  useManagementInterface,
  ({ serial }: { serial: string }, body: NewManagementInterface) => putVlanID({ serial, body }),
);

// Commands to a device

const blinkLedsUrl = '/api/v1/devices/{serial}/blinkLeds';
const rebootUrl = '/api/v1/devices/{serial}/reboot';

/**
 * Optional as a whole, so the command can be sent without a body and an empty result is accepted.
 * If the object is present, all three numbers are needed.
 */
export const BlinkLEDSchema = z
  .object({ duration: z.number(), period: z.number(), duty: z.number() })
  .optional();
export type BlinkLED = z.output<typeof BlinkLEDSchema>;

/**
 * A response with `success: false` parses as well as one with true, so callers must read the field
 * instead of relying on the request having succeeded.
 */
export const RebootSchema = z.object({ success: z.boolean() });

const blinkLeds = (variables: { serial: string; body?: BlinkLED }) =>
  request(BlinkLEDSchema, 'POST', buildUrl(blinkLedsUrl, variables), {
    body: variables.body && JSON.stringify(variables.body),
  });

const reboot = (variables: { serial: string }) =>
  request(RebootSchema, 'POST', buildUrl(rebootUrl, variables));

export const useCreateBlinkLED = createMutation({
  baseMutationKey: blinkLedsUrl,
  mutationFn: blinkLeds,
});

export const useReboot = createMutation({
  baseMutationKey: rebootUrl,
  mutationFn: reboot,
});

// Subnets for which a security gateway assigns the addresses

const dhcpSubnetsUrl = '/api/v1/devices/{serial}/appliance/dhcp/subnets';

export const DHCPSubnetSchema = z
  .object({
    subnet: z.string(),
    vlanId: z.number(),
    usedCount: z.number(),
    freeCount: z.number(),
  })
  .describe('DHCPSubnetSchema');
export type DHCPSubnet = z.output<typeof DHCPSubnetSchema>;

export const DHCPSubnetsSchema = z.array(DHCPSubnetSchema).describe('DHCPSubnetsSchema');

const fetchDHCPSubnets = (variables: { serial: string }) =>
  request(DHCPSubnetsSchema, 'GET', buildUrl(dhcpSubnetsUrl, variables));

export const useDHCPSubnets = createQuery({
  baseQueryKey: dhcpSubnetsUrl,
  queryFn: fetchDHCPSubnets,
  requiredVariables: ['serial'],
});

// Loss and latency of an uplink

const lossAndLatencyUrl = '/api/v1/devices/{serial}/lossAndLatencyHistory';

/**
 * Each measurement can be null, which isn't the same as 0: a `lossPercent` of 0 is a period
 * without loss, while null gives no value at all.
 */
const LossAndLatencySchema = z.array(
  z.object({
    startTs: z.string(),
    endTs: z.string(),
    lossPercent: z.number().nullable(),
    latencyMs: z.number().nullable(),
    goodput: z.number().nullable(),
    jitter: z.number().nullable(),
  }),
);

const fetchLossAndLatency = (variables: {
  serial: string;
  uplink: string;
  ip?: string;
  timespan?: number;
}) => {
  // `serial` belongs to the path, so only the other three are picked out as query parameters.
  const { ip, uplink, timespan } = variables;
  return request(LossAndLatencySchema, 'GET', buildUrl(lossAndLatencyUrl, variables), {
    queryParams: { ip, uplink, timespan },
  });
};

export const useLossAndLatency = createQuery({
  baseQueryKey: lossAndLatencyUrl,
  queryFn: fetchLossAndLatency,
  requiredVariables: ['serial', 'uplink'],
});

// Connection statistics of access points

const deviceConnectionStatsUrl = '/api/v1/networks/{networkId}/wireless/devices/connectionStats';

export const DeviceBySerialConnectionStatSchema = z.object({
  serial: z.string(),
  connectionStats: z.object({
    assoc: z.number(),
    auth: z.number(),
    dhcp: z.number(),
    dns: z.number(),
    success: z.number(),
  }),
});

export const DeviceConnectionStatsSchema = z.array(DeviceBySerialConnectionStatSchema);

/**
 * Everything except `networkId` becomes a query parameter, so a variable added to the type is sent
 * without further changes.
 */
const fetchDeviceConnectionStats = ({
  networkId,
  ...queryParams
}: {
  networkId: string;
  timespan?: number;
}) =>
  request(DeviceConnectionStatsSchema, 'GET', buildUrl(deviceConnectionStatsUrl, { networkId }), {
    queryParams,
  });

export const useDeviceConnectionStats = createQuery({
  baseQueryKey: deviceConnectionStatsUrl,
  queryFn: fetchDeviceConnectionStats,
  requiredVariables: ['networkId'],
});

// Radio settings of an access point. Two queries read them, each with its own schema and query key.

const radioSettingsUrl = '/api/v1/devices/{serial}/wireless/radio/settings';
/**
 * The same path as above with another placeholder name. The difference matters because the URLs
 * double as base query keys: with identical texts, results of two different schemas would share
 * one base key. The placeholder also has to match the variable, `serialNumber` here and `serial`
 * above.
 */
const wirelessRadioSettingsUrl = '/api/v1/devices/{serialNumber}/wireless/radio/settings';

export const twoFourGhzSettingsSchema = z.object({
  channel: z.number().nullable(),
  targetPower: z.number().nullable(),
});

/**
 * The width may also be a text, so check its type before calculating with it.
 */
export const fiveAndSixGhzSettingsSchema = twoFourGhzSettingsSchema.extend({
  channelWidth: z.union([z.number(), z.string()]).nullable(),
});

/**
 * Stricter than `WirelessRadioSettingsSchema`: both bands must be present, and the 5 GHz width
 * must be a number or null. A response without `fiveGhzSettings`, or with a text as its width, is
 * accepted only by the other schema.
 */
const RadioSettingsSchema = z
  .object({
    serial: z.string(),
    rfProfileId: z.string().nullable(),
    twoFourGhzSettings: twoFourGhzSettingsSchema,
    fiveGhzSettings: twoFourGhzSettingsSchema.extend({ channelWidth: z.number().nullable() }),
  })
  .describe('RadioSettingsSchema');

export const WirelessRadioSettingsSchema = z.object({
  serial: z.string(),
  rfProfileId: z.string().nullable(),
  twoFourGhzSettings: twoFourGhzSettingsSchema.nullish(),
  fiveGhzSettings: fiveAndSixGhzSettingsSchema.nullish(),
});
export type WirelessRadioSettings = z.output<typeof WirelessRadioSettingsSchema>;

const fetchRadioSettings = (variables: { serial: string }) =>
  request(RadioSettingsSchema, 'GET', buildUrl(radioSettingsUrl, variables));

const fetchWirelessRadioSettings = (variables: { serialNumber: string }) =>
  request(WirelessRadioSettingsSchema, 'GET', buildUrl(wirelessRadioSettingsUrl, variables));

/**
 * `Partial` applies only to the top level. A body may leave out a band, but a band that it
 * contains needs all its fields: `fiveGhzSettings` requires `channel`, `targetPower` and
 * `channelWidth`, each of which may be null.
 */
const updateWirelessRadioSettings = (variables: {
  serialNumber: string;
  body: Partial<WirelessRadioSettings>;
}) =>
  request(WirelessRadioSettingsSchema, 'PUT', buildUrl(wirelessRadioSettingsUrl, variables), {
    body: JSON.stringify(variables.body),
  });

export const useRadioSettings = createQuery({
  baseQueryKey: radioSettingsUrl,
  queryFn: fetchRadioSettings,
  requiredVariables: ['serial'],
});

export const useWirelessRadioSettings = createQuery({
  baseQueryKey: wirelessRadioSettingsUrl,
  queryFn: fetchWirelessRadioSettings,
  requiredVariables: ['serialNumber'],
});

export const useUpdateWirelessRadioSettings = createMutation({
  baseMutationKey: wirelessRadioSettingsUrl,
  mutationFn: updateWirelessRadioSettings,
  // Both queries read the resource that the PUT changes but have separate keys, so refreshing just
  // one would leave the old settings in the other.
  refreshes: () => [useWirelessRadioSettings, useRadioSettings],
});

export const useChangeWirelessRadioSettings = createChange(
  useWirelessRadioSettings,
  ({ serialNumber }, body) => updateWirelessRadioSettings({ serialNumber, body }),
);

// Current channel and power of the radios

const radioStatusUrl = '/api/v1/devices/{serial}/wireless/radio/status';

/**
 * `band` is a number here, while the local status page gives it as a text, so the two can't be
 * compared directly.
 */
export const RadioStatusSchema = z.object({
  band: z.number(),
  channelSettings: z.object({ baseChannel: z.number(), width: z.number() }),
  powerSettings: z.object({
    transmitPower: z.number(),
    /** On 6 GHz: standard power, or low power for indoors. */
    mode: z.enum(['sp', 'lpi']).optional(),
  }),
});
export type RadioStatus = z.output<typeof RadioStatusSchema>;

export const RadioStatusResponseSchema = z.array(RadioStatusSchema).describe('RadioStatusSchema');

const fetchRadioStatus = (variables: { serial: MaybeId }) =>
  request(RadioStatusResponseSchema, 'GET', buildUrl(radioStatusUrl, variables));

export const useRadioStatus = createQuery({
  baseQueryKey: radioStatusUrl,
  queryFn: fetchRadioStatus,
});

// Automated frequency coordination: the location of a 6 GHz radio decides how strongly it may transmit

const afcPositioningUrl = '/api/v1/devices/{serial}/wireless/radio/afc/positioning';
const afcRefreshUrl = '/api/v1/devices/{serial}/wireless/radio/afc/refresh';
const afcPowerLimitsUrl = '/api/v1/devices/{serial}/wireless/radio/afc/powerLimits';

/**
 * `height` may be null, but its `uncertainty` must always be a number.
 */
export const AFCPositioningSchema = z
  .object({
    name: z.string(),
    network: z.object({ id: z.string() }),
    serial: z.string(),
    elevation: z.object({ height: z.number().nullable(), uncertainty: z.number() }),
    gps: z.object({ antenna: z.object({ cableLength: z.number() }) }),
  })
  .describe('AFCPositioningSchema');
export type AFCPositioning = z.output<typeof AFCPositioningSchema>;

/**
 * A status that isn't listed makes the whole settings response fail, so a new value from the
 * server has to be added here first.
 */
export const AFCStatusSchema = z.enum([
  'LOCATION_NOT_FOUND',
  'AFC_GENERAL_ERROR',
  'DEVICE_DISALLOWED',
  'INVALID_VALUE',
  'HEIGHT_UNDEFINED',
  'NEVER_REQUESTED',
  'SUCCESS',
]);

/**
 * `limits` states the permitted power for each channel in two units, so read the one that fits the
 * value it's compared with. The two times remain texts after parsing.
 */
export const AFCSettingsSchema = z
  .object({
    name: z.string(),
    serial: z.string(),
    network: z.object({ id: z.string() }),
    expiresAt: z.string(),
    lastUpdatedAt: z.string(),
    limits: z.array(
      z.object({ channel: z.number(), limit: z.object({ inPsd: z.number(), inDbm: z.number() }) }),
    ),
    status: AFCStatusSchema,
    location: z.object({
      lat: z.number(),
      lng: z.number(),
      uncertainty: z.number(),
      type: z.enum(['gps', 'propagation']),
    }),
  })
  .describe('AFCSettingsSchema');

/**
 * Makes properties optional at every depth. `{ elevation: { height: 3 } }` is therefore a valid
 * update, whereas `Partial` would still demand `uncertainty`. Values that aren't objects are
 * returned unchanged, which ends the recursion.
 */
type AnyPart<T> = T extends object ? { [K in keyof T]?: AnyPart<T[K]> } : T;

const fetchAFCPositioning = (variables: { serial: MaybeId }) =>
  request(AFCPositioningSchema, 'GET', buildUrl(afcPositioningUrl, variables));

const updateAFCPositioning = (variables: { serial: string; body: AnyPart<AFCPositioning> }) =>
  request(AFCPositioningSchema, 'PUT', buildUrl(afcPositioningUrl, variables), {
    body: JSON.stringify(variables.body),
  });

/**
 * The answer must be null and so contains no new limits; those have to be read with
 * `useAFCSettings` afterwards.
 */
const refreshAFC = (variables: { serial: string }) =>
  request(z.null(), 'POST', buildUrl(afcRefreshUrl, variables));

const fetchAFCSettings = (variables: { serial: MaybeId }) =>
  request(AFCSettingsSchema, 'GET', buildUrl(afcPowerLimitsUrl, variables));

export const useAFCPositioning = createQuery({
  baseQueryKey: afcPositioningUrl,
  queryFn: fetchAFCPositioning,
});

export const useUpdateAFCPositioning = createMutation({
  baseMutationKey: afcPositioningUrl,
  mutationFn: updateAFCPositioning,
  refreshes: () => [useAFCPositioning],
});

export const useAFCRefresh = createMutation({
  baseMutationKey: afcRefreshUrl,
  mutationFn: refreshAFC,
  // This has to be a function. `useAFCSettings` is a constant declared further down, so a plain
  // array would read it before its initialisation and throw a ReferenceError while the module
  // loads.
  refreshes: () => [useAFCPositioning, useAFCSettings],
});

export const useAFCSettings = createQuery({
  baseQueryKey: afcPowerLimitsUrl,
  queryFn: fetchAFCSettings,
});

// The page that every access point serves on its own Wi-Fi

const localStatusUrl = '/index.json';

/**
 * The schema and its type share one name, so a single import provides both. The client's `channel`
 * and `rssi` are texts, but the `channel` in `radio_stats` is a number: convert before comparing,
 * as `'36' === 36` is false. All fields are required, so an access point that omits one fails the
 * parsing.
 */
export const LocalStatus = z.object({
  client: z.object({
    ip: z.string(),
    mac: z.string(),
    radio: z.string(),
    band: z.string(),
    channel: z.string(),
    rssi: z.string(),
    channel_width: z.string(),
    wireless_mode: z.string(),
    max_device_bitrate: z.string(),
  }),
  config: z.object({
    mac: z.string(),
    iswireless: z.boolean(),
    iswired: z.boolean(),
    iswd: z.boolean(),
    isswitch: z.boolean(),
    isywhollenby: z.boolean(),
    iscellulargateway: z.boolean(),
    node_name: z.string(),
    network_name: z.string(),
    product_model: z.string(),
    claimed: z.boolean(),
  }),
  connection_state: z.object({
    config_fetched: z.boolean(),
    is_wired_gateway: z.boolean(),
    state: z.string(),
    wired_ip: z.string(),
    wired_ip6: z.string(),
    upgrading: z.boolean(),
    dns: z.boolean(),
    inet: z.boolean(),
    wan_inet: z.boolean(),
    using_nextunnel: z.boolean(),
    mtun: z.boolean(),
    nextunnel: z.boolean(),
    lan: z.boolean(),
    ipconflict: z.boolean(),
  }),
  radio_stats: z.array(
    z.object({
      radio_number: z.number(),
      band: z.string(),
      channel: z.number(),
      prof_tf: z.number(),
      prof_rf: z.number(),
      prof_rc: z.number(),
      prof_cc: z.number(),
      prof_ec: z.number(),
    }),
  ),
  local_ssids: z.object({ local_ssids: z.string() }),
});
export type LocalStatus = z.output<typeof LocalStatus>;

/**
 * The base URL directs the request to the access point instead of the cloud. It takes no
 * variables, because the answer depends on which access point the phone is connected to.
 */
const fetchLocalStatus = () => request(LocalStatus, 'GET', localStatusUrl, { baseUrl: lspWirelesshURL });

/** Neither retried nor cached, because the phone may have left the access point's Wi-Fi. */
export const useLocalStatus = createQuery({
  baseQueryKey: `${lspWirelesshURL}${localStatusUrl}`,
  queryFn: fetchLocalStatus,
  gcTime: 0,
  retry: 0,
});
