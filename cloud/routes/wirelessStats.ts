/*
 * Produces wireless health figures for a site, its clients and its access points: connection
 * attempts, latency, failed connections and channel use. Nothing is measured; the numbers come
 * from formulas fed with a chance value, whose text key is usually an id, a MAC or a serial. Most
 * routes pick their subjects first, then apply the shared formula for attempts or latency to each.
 * Failures and channel use also follow the busyness of the time.
 */
import { type Call, type Routes, refuse } from '../router';
import { busyness, chance, isoTime, nowInSeconds, steps } from '../world/rhythm';
import { devicesOf, networkOf, organizationOf } from './lookups';

const WIRELESS = '/api/v1/networks/{networkId}/wireless';

const attempts = (seed: string, timespan: number) => {
  // Scales by days: one day with a chance of 0.5 gives 140 + 30 = 170 successes, and half a day
  // gives 85.
  const busy = Math.round((timespan / 86_400) * (140 + 60 * chance(seed)));
  // The share is part of the key, so each kind of failure gets its own chance value. Of 170
  // successes, a share of 0.02 and a chance of 0.5 give 1.7, rounded to 2.
  const part = (share: number) => Math.round(busy * share * chance(`${seed}${share}`));
  return { assoc: part(0.02), auth: part(0.05), dhcp: part(0.03), dns: part(0.01), success: busy };
};

const wirelessSpan = (call: Call): number => {
  const t0 = call.text('t0');
  // An explicit start takes precedence over timespan, and a missing end means now.
  const span = t0 ? call.number('t1', nowInSeconds()) - Number(t0) : call.timespan();
  // The limit is seven days in seconds, and exactly seven days still passes.
  if (span > 604_800) throw refuse(400, "'timespan' must be at most 604800");
  return span;
};

const wirelessClients = (call: Call) => {
  const { id } = networkOf(call);
  // Clients whose ssid is null are not on wireless and don't count here.
  return call.world.clients.filter(({ networkId, ssid }) => networkId === id && ssid !== null);
};

const accessPoints = (call: Call) => devicesOf(call, { network: networkOf(call), product: 'wireless' });

const BUCKETS = [0, 1, 2, 4, 8, 16, 32, 64, 128, 256, 512, 1024, 2048];
const traffic = (seed: string, mean: number) => ({
  avg: Math.round(10 * mean * (0.8 + 0.4 * chance(seed))) / 10,
  rawDistribution: Object.fromEntries(
    BUCKETS.map((bucket) => [
      bucket,
      Math.round(4000 * Math.exp(-(((Math.log2(bucket + 1) - Math.log2(mean + 1)) / 1.4) ** 2))),
    ]),
  ),
});
/**
 * The letter added to the seed gives each traffic class its own chance value; without it the four
 * would rise and fall together.
 */
const latency = (seed: string) => ({
  backgroundTraffic: traffic(`${seed}b`, 22),
  bestEffortTraffic: traffic(`${seed}e`, 14),
  videoTraffic: traffic(`${seed}v`, 9),
  voiceTraffic: traffic(`${seed}o`, 5),
});

const STEPS = ['assoc', 'auth', 'dhcp', 'dns'];
const failures = (call: Call) => {
  const span = wirelessSpan(call);
  const clients = wirelessClients(call);
  const now = nowInSeconds();
  // Tries one moment every four hours and keeps the busier ones, so there is at most one failure
  // per moment. A site without wireless clients yields an empty list, which also protects the pick
  // below.
  return steps(now - span, now, 14_400)
    .filter((time) => clients.length > 0 && busyness(time) > 0.3)
    .map((time) => {
      // Chance picks an index, so 0.6 with four clients gives 2, the third client.
      const client = clients[Math.floor(chance(`fail${time}`) * clients.length)];
      const step = STEPS[Math.floor(chance(`step${time}`) * STEPS.length)];
      return {
        clientMac: client.mac,
        failureStep: step,
        radio: chance(client.id) < 0.3 ? 0 : 1,
        serial: client.deviceSerial,
        ssidNumber: client.ssid,
        ts: isoTime(time),
        type: `802.11 ${step === 'assoc' ? 'association' : step}`,
        vlan: Number(client.vlan),
      };
    })
    .reverse();
};

const utilization = (call: Call) => {
  const { id } = organizationOf(call);
  const networks = call.list('networkIds');
  const serials = call.list('serials');
  const span = call.timespan();
  const interval = call.number('interval', 3600);
  const now = nowInSeconds();
  return call.world.devices
    .filter(
      ({ organizationId, productType, networkId = '', serial }) =>
        organizationId === id &&
        productType === 'wireless' &&
        (networks.length === 0 || networks.includes(networkId)) &&
        (serials.length === 0 || serials.includes(serial)),
    )
    .flatMap(({ serial, mac, networkId }) =>
      steps(now - span, now, interval).map((time) => ({
        startTs: isoTime(time - interval),
        endTs: isoTime(time),
        mac,
        serial,
        network: { id: networkId },
        byBand: ['2.4', '5'].map((band) => {
          const most = band === '5' ? 28 : 55;
          // At 5 GHz, a busyness of 0.4 and a chance of 0 give 28 * 0.5 * 0.7 = 9.8.
          const wifi =
            Math.round(10 * most * (0.1 + busyness(time)) * (0.7 + 0.3 * chance(`${serial}${band}${time}`))) /
            10;
          // The key has no band in it, so at one moment both bands share a chance value and differ
          // by their factor of 6 to 1.
          const nonWifi = Math.round(10 * (band === '5' ? 1 : 6) * chance(`${serial}n${time}`)) / 10;
          return {
            band,
            wifi: { percentage: wifi },
            nonWifi: { percentage: nonWifi },
            total: { percentage: Math.round(10 * (wifi + nonWifi)) / 10 },
          };
        }),
      })),
    );
};

export const wirelessStatsRoutes: Routes = {
  [`GET ${WIRELESS}/connectionStats`]: (call) => attempts(networkOf(call).id, wirelessSpan(call)),
  [`GET ${WIRELESS}/clients/connectionStats`]: (call) => {
    const span = wirelessSpan(call);
    // The shortened span gives a single client lower counts than the site. These are drawn
    // separately, so they don't add up to the site's figures.
    return wirelessClients(call).map(({ mac }) => ({ mac, connectionStats: attempts(mac, span / 12) }));
  },
  [`GET ${WIRELESS}/devices/connectionStats`]: (call) => {
    const span = wirelessSpan(call);
    return accessPoints(call).map(({ serial }) => ({ serial, connectionStats: attempts(serial, span / 2) }));
  },
  // Latency takes no period into account, so a timespan in the request has no effect on this
  // answer.
  [`GET ${WIRELESS}/latencyStats`]: (call) => latency(networkOf(call).id),
  [`GET ${WIRELESS}/clients/latencyStats`]: (call) =>
    wirelessClients(call).map(({ mac }) => ({ mac, latencyStats: latency(mac) })),
  [`GET ${WIRELESS}/devices/latencyStats`]: (call) =>
    accessPoints(call).map(({ serial }) => ({ serial, latencyStats: latency(serial) })),
  [`GET ${WIRELESS}/failedConnections`]: failures,
  'GET /api/v1/organizations/{organizationId}/wireless/devices/channelUtilization/history/byDevice/byInterval':
    utilization,
};
