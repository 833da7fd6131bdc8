/*
 * Answers the monitoring screens with health bars, an event log and visitor numbers, none of which
 * are stored. Each handler first checks access through the lookups, then walks over time steps and
 * draws values with chance, keyed by the time of the step. Health bars and presence take times in
 * seconds, while the event log works in milliseconds and answers with ISO dates.
 */
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import type { Network } from '../world/business';
import { busyness, chance, steps } from '../world/rhythm';
import { devicesOf, networkOf, organizationByEid, organizationOf, partById } from './lookups';

const HEALTHY = 4;
const POOR = 2;

/** A health level for each part of the period, from 0 (no data) to 4 (healthy). */
const healthBars = (call: Call) => {
  // Only checks that the user can reach the organisation in the path; the networks come from the
  // ids.
  organizationByEid(call);
  const Window = z.looseObject({
    ids: z.array(z.string()).min(1),
    t0: z.coerce.number(),
    t1: z.coerce.number(),
  });
  // The newer screens send these fields in the URL, the older ones in the body.
  const { ids, t0, t1 } = call.parts.payload
    ? call.body(Window)
    : { ids: call.list('ids'), t0: call.number('t0', 0), t1: call.number('t1', 0) };
  if (t1 <= t0) throw refuse(400, "'t1' must be later than 't0'");
  // One unknown or unreachable id makes partById throw, which fails the whole request.
  const parts = ids.map((id) => partById(call, id));
  const bars = (network: Network) => {
    const active = devicesOf(call, { network }).length > 0;
    // The window is cut into about 48 bars, but none shorter than 600 seconds. A day gives 86400 /
    // 48 = 1800 seconds a bar; two hours would give 150 and are raised to 600.
    return steps(t0, t1, Math.max(600, Math.round((t1 - t0) / 48))).map((time) => [
      time * 1000,
      active ? (chance(`${network.id}health${time}`) > 0.93 ? POOR : HEALTHY) : 0,
    ]);
  };
  // The same bars are keyed twice: by the id that was asked for and by the site's id without its
  // two-character prefix. Several node groups of one site therefore share a single locale entry.
  return {
    network: Object.fromEntries(parts.map(({ network }, i) => [ids[i], bars(network)])),
    locale: Object.fromEntries(parts.map(({ network }) => [network.id.slice(2), bars(network)])),
  };
};

const EVENTS = [
  { type: 'dhcp_lease', description: 'DHCP lease', data: { vlan: '1', ip: '192.168.10.24' } },
  { type: 'client_connectivity', description: 'Client connectivity', data: { connected: true } },
  { type: 'client_connectivity', description: 'Client connectivity', data: { connected: false } },
  { type: 'dhcp_no_leases', description: 'DHCP: no free addresses', data: { vlan: '40' } },
  { type: 'port_status', description: 'Port status change', data: { port: '3', carrier: 'true' } },
  { type: 'dhcp_problem', description: 'DHCP problem', data: { vlan: '30', extra: 'no_offers_received' } },
  {
    type: 'vpn_connectivity_change',
    description: 'VPN connectivity change',
    data: { connectivity: 'true', vpn_type: 'site-to-site' },
  },
];

/** The event log of one product, newest first. A page starts after or ends before a given time. */
const events = (call: Call) => {
  const network = networkOf(call);
  const productType = call.text('productType');
  if (!productType) throw refuse(400, "'productType' is required");
  // The first device of the product is named as the source of all events. Without one the loop
  // below never starts and the page is empty.
  const device = devicesOf(call, { network }).find((one) => one.productType === productType);
  const perPage = call.number('perPage', 10);
  const wanted = call.list('includedEventTypes');
  const [mac, ip] = [call.text('clientMac')?.toLowerCase(), call.text('clientIp')];
  // A missing or unreadable date parses to NaN and falls back to seven days ago; the end falls
  // back to now.
  const after = Date.parse(call.text('startingAfter') ?? '') || Date.now() - 604_800_000;
  const before = Date.parse(call.text('endingBefore') ?? '') || Date.now();
  const clients = call.world.clients.filter(({ networkId }) => networkId === network.id);
  const found = [];
  const step = 1_140_000;
  // Both limits are exclusive. Taking 1 from the end leaves out a slot that falls exactly on it,
  // so a caller can pass pageStartAt as the next endingBefore without getting the last event
  // again.
  for (
    let time = Math.floor((before - 1) / step) * step;
    device && time > after && found.length < perPage;
    time -= step
  ) {
    const event = EVENTS[Math.floor(chance(`event${time}`) * EVENTS.length)];
    // In a network without clients this is undefined. The event is still listed with null client
    // fields, unless a client filter is set, which then drops it.
    const client = clients[Math.floor(chance(`client${time}`) * clients.length)];
    if (wanted.length > 0 && !wanted.includes(event.type)) continue;
    if ((mac && client?.mac !== mac) || (ip && client?.ip !== ip)) continue;
    found.push({
      occurredAt: new Date(time).toISOString(),
      networkId: network.id,
      type: event.type,
      description: event.description,
      clientId: client?.id ?? null,
      clientDescription: client?.description ?? null,
      clientMac: client?.mac ?? null,
      deviceSerial: device.serial,
      deviceName: device.name ?? device.serial,
      eventData: { ...event.data, mac: client?.mac.toUpperCase() },
    });
  }
  return {
    message: null,
    pageStartAt: found.at(-1)?.occurredAt ?? new Date(after).toISOString(),
    pageEndAt: found[0]?.occurredAt ?? new Date(before).toISOString(),
    events: found,
  };
};

/** Visitors by the hour or the day: who walked by, who came in, who used the Wi-Fi. */
const presence = (call: Call) => {
  organizationOf(call);
  const t0 = call.number('t0', 0);
  const t1 = call.number('t1', 0);
  const dt = call.number('dt', 3600);
  if (![3600, 86_400].includes(dt) || t1 <= t0) throw refuse(400, 'The window is not valid');
  return steps(t0, t1 - 1, dt).map((time) => {
    // An hourly step follows busyness, while a daily step gets a crowd of 6 to 9, standing for the
    // sum of its hours.
    const crowd = dt === 3600 ? busyness(time) : 6 + 3 * chance(`day${time}`);
    const luck = 0.8 + 0.4 * chance(`presence${time}`);
    const visitors = Math.round(26 * crowd * luck);
    const stay = (from: number, to: number, share: number) => {
      const count = Math.round(visitors * share);
      // The fourth value is the total stay in seconds, from a typical stay in whole minutes. For 5
      // to 20 minutes that is (5 + 15) / 2 = 10, so 600 seconds a visitor; the 2 * from + 5 limit
      // stops wide ranges from giving very long stays.
      return [from, to, count, count * 60 * Math.round((from + Math.min(to, 2 * from + 5)) / 2), count];
    };
    return [
      time,
      {
        proximity: {
          passerby: Math.round(90 * crowd * luck),
          visitors,
          connected: Math.round(visitors * 0.6),
        },
        sessions: [stay(5, 20, 0.45), stay(20, 60, 0.35), stay(60, 360, 0.17), stay(360, 1440, 0.03)],
        visitors: {
          first_timers: Math.round(visitors * 0.42),
          daily: Math.round(visitors * 0.12),
          weekly: Math.round(visitors * 0.2),
          monthly: Math.round(visitors * 0.16),
          occasional: Math.round(visitors * 0.1),
        },
      },
    ];
  });
};

export const healthRoutes: Routes = {
  'GET /api/v1/networks/{networkId}/events': events,
  'POST /o/{orgEid}/manage/organization/network_health_time_series_bar': { reads: true, handle: healthBars },
  'GET /nmr/o/{organizationId}/manage/reports/presence': presence,
};
