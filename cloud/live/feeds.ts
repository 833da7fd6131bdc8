/*
 * Produces simulated answers to live requests from the world's devices and clients, the clock and
 * some random numbers. The table maps a request type to a feed, whose `next` gets the scene and
 * the answer's number n, counted from 0, and keeps no state between calls. Whoever runs a feed
 * waits `first` milliseconds, then `every` between answers, and stops once `next` returns
 * undefined. Several feeds announce their end with `completed: true` before that, while others go
 * on for as long as they are asked.
 */
import type { World } from '../world';
import type { Client } from '../world/guests';
import type { Device } from '../world/hardware';
import { applianceLinks, linkOf, liveFields, portsOf, trafficOf } from '../world/ports';
import { busyness, chance, nowInSeconds } from '../world/rhythm';

/** What the app asked for on the channel "/requests". */
export interface FeedRequest {
  type: string;
  [field: string]: unknown;
}

export interface FeedScene {
  world: World;
  request: FeedRequest;
  device?: Device;
  /** The clients of the requested site or node group, or only the requested client. Empty if the request is about a device. */
  clients: Client[];
}

interface Feed {
  /** Milliseconds before the first answer. `every` is the time between two answers. */
  first: number;
  every: number;
  /** The nth answer, or nothing when there are no more. */
  next: (scene: FeedScene, n: number) => object | undefined;
}

/**
 * The pause after the answer of a feed that has only one. `next` is then asked once more, two
 * seconds later, and its undefined ends the feed.
 */
const ENDLESS = 2000;
const PINGS = 12;

/**
 * Returns -1 in place of a time for a host whose name contains "invalid" or "unreachable", and for
 * about three in ten pings of an alerting device.
 */
const latency = (device: Device | undefined, host: string): number => {
  const roll = Math.random();
  if (/invalid|unreachable/.test(host)) return -1;
  if (device?.status === 'alerting' && roll < 0.3) return -1;
  // Squaring the roll makes long delays rarer: a roll of 0.5 adds 6.25, one of 0.9 adds 20.25.
  // Rolls below 0.3 have already left an alerting device's range, so it gets at least 2.25 on top.
  return Math.round(12 + 18 * busyness(nowInSeconds()) + 25 * roll * roll);
};

const ping: Feed = {
  first: 700,
  every: 1000,
  next: ({ device, request }, n) =>
    n < PINGS
      ? { pings: [latency(device, String(request.host ?? ''))], completed: false }
      : n === PINGS
        ? { completed: true }
        : undefined,
};

/**
 * A port that isn't found still gets a result, with the link down, all four pairs open and a
 * length of 0, so the answer has an entry for each port asked about.
 */
const cableOf = ({ world, device }: FeedScene, number: string) => {
  const port = device && portsOf(world, device).find(({ portId }) => portId === number);
  const link = port && device && linkOf(world, device, port);
  const worn = port?.name === 'Terrace';
  // Only pair 3 of a port with this name is reported as short, and only while it is connected,
  // because `state` tests for the missing link first.
  const state = (pair: number) => (!link?.connected ? '1:open' : worn && pair === 3 ? '2:short' : '0:ok');
  const length = link?.connected ? 4 + Math.round(20 * chance(`${device?.serial}${number}`)) : 0;
  return {
    port: number,
    curlink: !link?.connected ? 'down' : link.speed === 100 ? '100Mfdx' : '1Gfdx',
    ...Object.fromEntries(
      [0, 1, 2, 3].flatMap((pair) => [
        [`st${pair}`, state(pair)],
        [`len${pair}`, length],
      ]),
    ),
  };
};

/**
 * Sends one line per answer, numbered by n. The five lines of `route` are answers 0 to 4, answer 5
 * says `completed`, and for 6 there is nothing, which ends the feed.
 */
const stream =
  (lines: (host: string) => string[]) =>
  ({ request }: FeedScene, n: number) => {
    const output = lines(String(request.host ?? 'lumo.example'));
    return n < output.length
      ? { chunk: `${output[n]}\n` }
      : n === output.length
        ? { completed: true }
        : undefined;
  };

const route = (host: string) => [
  `traceroute to ${host}, 30 hops max`,
  ' 1  192.168.10.1  0.6 ms',
  ' 2  203.0.113.1  7.9 ms',
  ' 3  198.51.100.9  11.2 ms',
  ` 4  ${host}  14.8 ms`,
];

export const feeds: Record<string, Feed> = {
  PingAP: ping,
  PingHost: ping,
  NodeStatus: {
    first: 200,
    every: 5000,
    // An alerting device counts as live too; only "offline" or a missing device gives false.
    next: ({ device }) => ({ live: device !== undefined && device.status !== 'offline' }),
  },
  CableTest: {
    first: 2500,
    every: ENDLESS,
    // String() turns a list such as ["3", "4"] into "3,4", so `ports` may arrive as a list or as
    // text with commas.
    next: (scene, n) =>
      n === 0
        ? {
            ports: String(scene.request.ports ?? '')
              .split(',')
              .map((port) => cableOf(scene, port)),
          }
        : undefined,
  },
  SwitchPortStats: {
    first: 200,
    every: 2000,
    // Ports and links are read anew for each answer, so changes in the world show in the next one.
    // Without a device the result is undefined, and the feed ends before its first answer.
    next: ({ world, device }) =>
      device && {
        ts: nowInSeconds(),
        ports: Object.fromEntries(
          portsOf(world, device).map((port) => {
            const link = linkOf(world, device, port);
            const speed = link.speed === 1000 ? '1 Gbps' : `${link.speed} Mbps`;
            return [
              port.portId,
              {
                ...liveFields(link),
                enabled: port.enabled,
                status: link.connected ? speed : 'Disconnected',
                traffic_kbps: trafficOf(link).total,
              },
            ];
          }),
        ),
      },
  },
  PortStatusJson: {
    first: 200,
    every: 3000,
    next: ({ world, device }) => device && applianceLinks(world, device),
  },
  WanUsageTrafficSplit: {
    first: 200,
    every: 2000,
    next: () => {
      // Each answer covers 30 samples, two seconds apart, from 60 to 2 seconds ago, so consecutive
      // answers overlap.
      const now = nowInSeconds();
      // Returns the traffic at a time, in kibibytes a second.
      const sample = (time: number) => {
        // The key for `chance` is the sample's own time, not the answer's, so overlapping answers
        // use the same key for the same moment. With a busyness of 0.47 and a chance of 0.5 the
        // rate is 110 * 0.5 * 1 = 55, which gives 55 in and 7.9 out.
        const rate = 110 * (0.03 + busyness(time)) * (0.5 + chance(`wan${time}`));
        return [1000 * time, { in: Math.round(10 * rate) / 10, out: Math.round((10 * rate) / 7) / 10 }];
      };
      return { wan0: Array.from({ length: 30 }, (_, i) => sample(now - 60 + i * 2)) };
    },
  },
  DBClients: {
    first: 300,
    every: 5000,
    // The comparison with null keeps an SSID numbered 0, which a test for truth would drop.
    next: ({ clients }) => ({
      clients: Object.fromEntries(
        clients
          .filter(({ online }) => online)
          .map(({ id, mac, ssid }) => [id, { mac, ...(ssid === null ? {} : { ssid_number: ssid }) }]),
      ),
    }),
  },
  Association2: {
    first: 300,
    every: 3000,
    // Uses only the first client of the scene; if there is none, the feed ends. `band` and
    // `channel` must pass the same key and limit to `chance`, or a client could be on channel 44
    // in the 2.4 band.
    next: ({ clients: [client], world }) =>
      client && {
        associated: client.online && client.ssid !== null,
        assoc_at: nowInSeconds() - 1800 - Math.round(3600 * chance(client.mac)),
        band: chance(client.id) < 0.3 ? '2.4' : '5',
        channel: chance(client.id) < 0.3 ? 6 : 44,
        rssi: Math.round(22 + 25 * Math.random()),
        node_id: world.devices.find(({ serial }) => serial === client.deviceSerial)?.id,
      },
  },
  SiteToSiteVPNPoder: {
    first: 400,
    every: 5000,
    next: () => ({
      registry_status: {
        all_reg_connected: true,
        nat_type: 'friendly',
        contact_registry1: '198.51.100.20:9350',
        contact_registry2: '198.51.100.21:9351',
        private_contact: '192.168.178.20:50112',
        public_contact: '203.0.113.20:50112',
      },
    }),
  },
  Throughput: {
    first: 800,
    every: 1000,
    // Sends ten figures between 6000 and 10000, then `completed`, then nothing.
    next: (_, n) =>
      n < 10
        ? { 'dl_speed#': Math.round(6000 + 4000 * Math.random()) }
        : n === 10
          ? { completed: true }
          : undefined,
  },
  CommandFetch: {
    first: 600,
    every: 500,
    next: stream((host) => [`${host} has address 198.51.100.80`]),
  },
  CommandStream: { first: 600, every: 700, next: stream(route) },
  RebootControl: {
    first: 500,
    every: ENDLESS,
    next: (_, n) => (n === 0 ? { ok: true, completed: true } : undefined),
  },
  WakeOnLan: {
    first: 500,
    every: ENDLESS,
    next: (_, n) => (n === 0 ? { failure: false, completed: true } : undefined),
  },
  ReadImageSettings: {
    first: 500,
    every: ENDLESS,
    next: (_, n) => (n === 0 ? { failed: 'This device takes no pictures', completed: true } : undefined),
  },
};
