/*
 * Simulates the tools and settings pages of single devices: uplink addresses, radio, positioning,
 * measurements, neighbours, blinking and restarting. Stored settings are built with `setting`,
 * which supplies their routes and the `read` and `write` that the stricter handlers here use.
 * Measurements aren't stored but computed for the requested time. Handlers look up the device
 * first, and those meant for one kind of product do so through `deviceFor`.
 */
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import { type Device, setStatusLater } from '../world/hardware';
import { busyness, chance, isoTime, nowInSeconds, stepFor, steps } from '../world/rhythm';
import { deviceById, deviceFor, deviceOf, partByEid } from './lookups';
import { setting } from './settings';

const Address = z.ipv4();

/**
 * A VLAN may come as 20 or '20' and ends up as the number 20 either way. The range is checked
 * after the conversion, so '0' and 4095 are both refused, while null and an absent field pass.
 */
const Wan = z.looseObject({
  wanEnabled: z.string().optional(),
  usingStaticIp: z.boolean(),
  // The older screens send this number as a string.
  vlan: z
    .union([z.number(), z.string().regex(/^\d+$/).transform(Number)])
    .pipe(z.number().int().min(1).max(4094))
    .nullable()
    .optional(),
  staticIp: Address.optional(),
  staticSubnetMask: Address.optional(),
  staticGatewayIp: Address.optional(),
  staticDns: z.array(Address).optional(),
});

const DEVICE = '/api/v1/devices/{serial}';

const managementInterface = setting({
  path: `${DEVICE}/managementInterface`,
  initial: (call): { wan1: z.infer<typeof Wan>; wan2?: z.infer<typeof Wan>; ddnsHostnames?: object } => {
    const device = deviceOf(call);
    const wan1 = { wanEnabled: 'enabled', usingStaticIp: false, vlan: null };
    // Only an appliance has a second uplink and dynamic host names. Other devices answer with
    // `wan1` alone, which is why the other two fields are optional in the type.
    if (device.productType !== 'appliance') return { wan1 };
    const name = 'fernhill-harbour';
    return {
      ddnsHostnames: {
        activeDdnsHostname: `${name}.dynamic.lumo.example`,
        ddnsHostnameWan1: `${name}-1.dynamic.lumo.example`,
        ddnsHostnameWan2: `${name}-2.dynamic.lumo.example`,
      },
      wan1,
      wan2: { ...wan1, wanEnabled: 'disabled' },
    };
  },
  change: z.looseObject({ wan1: Wan, wan2: Wan }).partial(),
});

/**
 * Adds a check that the schema can't express on its own, since the addresses are optional there:
 * they are needed only together with `usingStaticIp`. Both interfaces are checked before anything
 * is written, so an error in `wan2` doesn't leave a changed `wan1` behind.
 */
const changeManagementInterface = (call: Call) => {
  const { wan1, wan2 } = call.body(z.looseObject({ wan1: Wan, wan2: Wan }).partial());
  for (const wan of [wan1, wan2]) {
    if (wan?.usingStaticIp && !(wan.staticIp && wan.staticSubnetMask && wan.staticGatewayIp)) {
      throw refuse(400, 'A static address needs an IP, a subnet mask and a gateway');
    }
  }
  // Passes on only the interfaces that were sent, so no key with the value undefined reaches
  // `write`.
  return managementInterface.write(call, { ...(wan1 ? { wan1 } : {}), ...(wan2 ? { wan2 } : {}) });
};

const level = z.number().nullable();
const radio = setting({
  path: `${DEVICE}/wireless/radio/settings`,
  initial: (call) => ({
    serial: deviceFor(call, 'wireless').serial,
    rfProfileId: '1017' as string | null,
    twoFourGhzSettings: { channel: null, targetPower: null } as object | null,
    fiveGhzSettings: { channel: null, channelWidth: null, targetPower: null } as object | null,
  }),
  change: z
    .strictObject({
      serial: z.string(),
      rfProfileId: z.string().nullable(),
      twoFourGhzSettings: z.looseObject({ channel: level, targetPower: level }).partial().nullable(),
      fiveGhzSettings: z
        .looseObject({
          channel: level,
          channelWidth: z.union([z.number(), z.string()]).nullable(),
          targetPower: level,
        })
        .partial()
        .nullable(),
    })
    .partial(),
});

/**
 * Has no `change` schema. `changePositioning` checks the body with `Positioning` instead, because
 * the nested objects need merging.
 */
const positioning = setting({
  path: `${DEVICE}/wireless/radio/afc/positioning`,
  initial: (call) => {
    const { name, serial, networkId = '' } = deviceFor(call, 'wireless');
    return {
      name: name ?? serial,
      network: { id: networkId },
      serial,
      elevation: { height: null as number | null, uncertainty: 1 },
      gps: { antenna: { cableLength: 0 } },
    };
  },
});

const Positioning = z
  .strictObject({
    name: z.string(),
    network: z.strictObject({ id: z.string() }),
    serial: z.string(),
    elevation: z.strictObject({ height: level, uncertainty: z.number() }).partial(),
    gps: z.strictObject({ antenna: z.strictObject({ cableLength: z.number() }).partial() }).partial(),
  })
  .partial();

/** Fields that a change leaves out keep their values, also those inside `elevation` and `gps`. */
const changePositioning = (call: Call) => {
  const { elevation, gps, ...others } = call.body(Positioning);
  const held = positioning.read(call);
  // Each nested object is spread over the held one. If only `elevation.height` is sent as 3, an
  // `uncertainty` of 1 stays, and so does the cable length.
  return positioning.write(call, {
    ...others,
    elevation: { ...held.elevation, ...elevation },
    gps: { antenna: { ...held.gps.antenna, ...gps?.antenna } },
  });
};

const powerLimits = (call: Call) => {
  const { name, serial, networkId, lat, lng } = deviceFor(call, 'wireless');
  // One reading of the clock serves both times, so the limits always seem to be halfway through a
  // day: updated 12 hours ago and expiring in 12 hours.
  const now = nowInSeconds();
  return {
    name: name ?? serial,
    serial,
    network: { id: networkId },
    expiresAt: isoTime(now + 43_200),
    lastUpdatedAt: isoTime(now - 43_200),
    limits: [1, 5, 9, 13].map((channel) => ({ channel, limit: { inPsd: 22.9, inDbm: 36 } })),
    status: 'SUCCESS',
    location: { lat, lng, uncertainty: 25, type: 'gps' },
  };
};

const lossAndLatency = (call: Call) => {
  const device = deviceFor(call, 'appliance');
  // The parameter must be present, but its value doesn't change the figures.
  if (!call.text('uplink')) throw refuse(400, "'uplink' is required");
  const timespan = call.timespan();
  const now = nowInSeconds();
  // Samples are at least a minute apart, however short the timespan is.
  const step = Math.max(60, stepFor(timespan));
  return steps(now - timespan, now, step).map((time) => {
    const luck = chance(`${device.serial}${time}`);
    // `lossPercent` is 0 unless `luck` exceeds 0.96. Latency and jitter are rounded to one
    // decimal: with a busyness of 0.5 and a `luck` of 0.25, the latency is 9 + 6 + 1 = 16 ms and
    // the jitter 0.3.
    return {
      startTs: isoTime(time),
      endTs: isoTime(time + step),
      lossPercent: luck > 0.96 ? 2.5 : 0,
      latencyMs: Math.round(10 * (9 + 12 * busyness(time) + 4 * luck)) / 10,
      goodput: Math.round(48_000 + 9000 * luck),
      jitter: Math.round(10 * luck) / 10,
    };
  });
};

const usageGraph = (call: Call) => {
  partByEid(call);
  const device = deviceById(call, call.text('id') ?? '');
  const timespan = call.timespan(604_800);
  const t1 = nowInSeconds();
  const t0 = t1 - timespan;
  // The graph repeats the present status over the whole span, so a device that is offline now
  // shows 0 throughout. An alerting or dormant device counts as up.
  return {
    t0,
    t1,
    upseries: steps(t0, t1, stepFor(timespan)).map((time) => [time, device.status === 'offline' ? 0 : 1]),
  };
};

const neighbours = (call: Call) => {
  const device = deviceOf(call);
  const { world } = call;
  // The first switch in the device's network counts as the centre that its other devices are
  // plugged into.
  const center = world.devices.find(
    ({ networkId, productType }) => networkId === device.networkId && productType === 'switch',
  );
  // The port follows from the device's name: 2 for 'Seating area', 8 for 'Terrace' and 1 for other
  // names or none.
  const port = { 'Seating area': '2', Terrace: '8' }[device.name ?? ''] ?? '1';
  // The centre has no neighbour to report, nor has a device in a network without a switch. Both
  // get an empty `ports`.
  const other: Device | undefined = device === center ? undefined : center;
  return {
    sourceMac: device.mac,
    ports: other
      ? {
          wired0: {
            deviceMac: other.mac,
            cdp: { deviceId: other.mac.replace(/:/g, ''), portId: `Port ${port}`, sourcePort: 'wired0' },
            lldp: { systemName: `${other.name} - ${other.model}`, portId: port, sourcePort: 'wired0' },
          },
        }
      : {},
  };
};

const Blink = z.strictObject({ duration: z.number(), period: z.number(), duty: z.number() }).partial();

const blinkFromConsole = (call: Call) => {
  const device = deviceById(call);
  return { success: device.status !== 'offline', duration: call.number('duration', 20) };
};

const restart = (call: Call) => {
  const device = deviceOf(call);
  if (device.status === 'offline') return { success: false };
  // Must come before the status changes, because it passes on the present status as the one to
  // return to. An alerting device is thus alerting again after the restart.
  setStatusLater(call.world, device.serial, device.status, 15_000);
  device.status = 'offline';
  return { success: true };
};

/**
 * The spread routes come before the handlers written out for the same path. For equal keys the
 * later entry wins, so moving a spread below them would bypass the checks in
 * `changeManagementInterface` and the merging in `changePositioning`.
 */
export const deviceToolRoutes: Routes = {
  ...managementInterface.routes,
  [`PUT ${DEVICE}/managementInterface`]: changeManagementInterface,
  [`POST ${DEVICE}/blinkLeds`]: (call) => {
    deviceOf(call);
    // The request overrides the defaults field by field: a body with only `duration` 5 keeps the
    // period 160 and the duty 50. The body may also be missing.
    return { duration: 20, period: 160, duty: 50, ...call.body(Blink.optional()) };
  },
  [`POST ${DEVICE}/reboot`]: restart,
  [`GET ${DEVICE}/lossAndLatencyHistory`]: lossAndLatency,
  [`GET ${DEVICE}/lldpCdp`]: neighbours,
  [`GET ${DEVICE}/clients`]: (call) => {
    const { serial } = deviceOf(call);
    return call.world.clients
      .filter((client) => client.deviceSerial === serial && client.online)
      .map(({ id, mac, description, ip, vlan, port, ssid }) => ({
        id,
        mac,
        description,
        ip,
        vlan,
        switchport: port,
        ssidNumber: ssid,
        usage: { sent: 0, recv: 0 },
      }));
  },
  ...radio.routes,
  [`GET ${DEVICE}/wireless/radio/status`]: (call) => {
    deviceFor(call, 'wireless');
    return [
      { band: 2.4, channelSettings: { baseChannel: 6, width: 20 }, powerSettings: { transmitPower: 15 } },
      { band: 5, channelSettings: { baseChannel: 44, width: 40 }, powerSettings: { transmitPower: 18 } },
    ];
  },
  ...positioning.routes,
  [`PUT ${DEVICE}/wireless/radio/afc/positioning`]: changePositioning,
  [`POST ${DEVICE}/wireless/radio/afc/refresh`]: (call) => {
    deviceFor(call, 'wireless');
    return null;
  },
  [`GET ${DEVICE}/wireless/radio/afc/powerLimits`]: powerLimits,
  'GET /n/{networkEid}/manage/nodes/show3_graph_data': usageGraph,
  'POST /manage/nodes/blink_leds_data/{nodeId}': blinkFromConsole,
  'POST /n/{networkEid}/manage/nodes/blink_leds_data/{nodeId}': (call) => {
    partByEid(call);
    return blinkFromConsole(call);
  },
};
