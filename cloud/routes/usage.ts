/*
 * Answers traffic questions for single clients, a whole site or chosen applications, with figures
 * computed on request. Amounts start from client weights and the length of a time step, and are
 * then shaped by the busyness of the hour and a chance value keyed by text such as a client id and
 * a time. The client routes share one selection by id or MAC, while the site routes sum the
 * weights of the clients they cover. Received and sent are fixed fractions of one total.
 */
import { type Call, type Routes, refuse } from '../router';
import { applications, counterSets } from '../world/applications';
import { type Client, clientsIn, usageOf } from '../world/guests';
import { busyness, chance, isoTime, nowInSeconds, stepFor, steps } from '../world/rhythm';
import { networkOf, partByEid } from './lookups';

const askedClients = (call: Call): Client[] => {
  // The parameter may be repeated, hold a comma-separated list, or both. Filtering the site's
  // clients by these values means that repeats add nothing and unknown ones drop out silently.
  const ids = call.list('clients').flatMap((text) => text.split(','));
  if (ids.length === 0) throw refuse(400, "'clients' is required");
  const ssid = call.text('ssidNumber');
  return clientsIn(call.world, networkOf(call)).filter(
    (client) =>
      (ids.includes(client.id) || ids.includes(client.mac)) &&
      (ssid === undefined || String(client.ssid) === ssid),
  );
};

const identity = ({ id, mac, ip }: Client) => ({ clientId: id, clientMac: mac, clientIp: ip });

const usageHistories = (call: Call) => {
  const timespan = call.timespan();
  const now = nowInSeconds();
  const step = stepFor(timespan);
  return askedClients(call).map((client) => ({
    ...identity(client),
    usageHistory: steps(now - timespan, now, step).map((time) => {
      // Dividing the step by 60 makes weight an amount per minute. With weight 3, a step of 1200,
      // busyness 0.5 and chance 0.5 the total is 60 * 0.52 * 1 = 31.2, giving 27 received and 4
      // sent. The 0.02 keeps some traffic at a busyness of zero.
      const total =
        ((client.weight * step) / 60) * (0.02 + busyness(time)) * (0.5 + chance(`${client.id}${time}`));
      return { ts: isoTime(time), received: Math.round(total * 0.88), sent: Math.round(total * 0.12) };
    }),
  }));
};

const applicationUsage = (call: Call) => {
  const timespan = call.timespan();
  return askedClients(call).map((client) => {
    const { sent, recv } = usageOf(client, timespan);
    return {
      ...identity(client),
      applicationUsage: applications
        .filter(({ key }) => chance(`${key} ${client.id}`) < 0.7)
        .map(({ name, share }) => ({
          application: name,
          received: Math.round(recv * share),
          sent: Math.round(sent * share),
        })),
    };
  });
};

/** Traffic of the whole site, or of one SSID, in blocks of time and by application. */
const useBlocks = (call: Call) => {
  const { network } = partByEid(call);
  const timespan = call.timespan();
  const filter = call.text('filter') ?? '-1';
  // A filter of -1, also the default, takes in clients of every SSID and those without one.
  const clients = clientsIn(call.world, network).filter(
    ({ ssid }) => filter === '-1' || String(ssid) === filter,
  );
  const t1 = nowInSeconds();
  const t0 = t1 - timespan;
  const step = stepFor(timespan);
  // Without matching clients the weight is 0, so the blocks still cover the whole period but hold
  // zeros.
  const weight = clients.reduce((sum, client) => sum + client.weight, 0);
  const netuseblocks = steps(t0, t1, step).map((time) => {
    const total =
      ((weight * step) / 60) * (0.02 + busyness(time)) * (0.6 + 0.8 * chance(`${network.id}${time}`));
    return [time, Math.round(total * 0.87), Math.round(total * 0.13)];
  });
  // Sums the second column of the blocks, so the application figures follow from the received
  // amounts already rounded there.
  const received = netuseblocks.reduce((sum, [, amount]) => sum + amount, 0);
  // Each pair is received, then sent at 15% of it, close to the 13 to 87 split of the blocks. With
  // 1000 received and a share of 0.2 the pair is 200 and 30.
  const rusage = applications.map(({ key, share }) => [
    key,
    [Math.round(received * share), Math.round(received * share * 0.15)],
  ]);
  return {
    t0,
    t1,
    fullt1: null,
    netuseblocks,
    rusage: { 19: Object.fromEntries(clients.length > 0 ? rusage : []), 20: {}, 21: {}, 31: {} },
    rusage_src: {
      19: Object.fromEntries(applications.map(({ key }) => [key, 'node'])),
      20: {},
      21: {},
      31: {},
    },
  };
};

/** Traffic of the applications that are asked for. */
const ruleBlocks = (call: Call) => {
  const { network } = partByEid(call);
  // Keys are separated by spaces, and keys that match no application are left out of the answer.
  const keys = (call.text('csrid') ?? '').split(' ');
  const t1 = call.number('t1', nowInSeconds());
  // Without a start, the period is the day before t1, even when the caller chose t1.
  const t0 = call.number('t0', t1 - 86_400);
  const ssid = call.text('ssid') ?? '-1';
  const weight = clientsIn(call.world, network)
    .filter((client) => ssid === '-1' || String(client.ssid) === ssid)
    .reduce((sum, client) => sum + client.weight, 0);
  const step = stepFor(t1 - t0);
  const blocksOf = ({ key, share }: (typeof applications)[number]) =>
    steps(t0, t1, step).map((time) => {
      // The application's share scales the weight, and its key is part of the chance text, so
      // applications vary separately from each other and from the site's blocks.
      const total =
        ((weight * share * step) / 60) * (0.02 + busyness(time)) * (0.6 + chance(`${key}${time}`));
      return [time, Math.round(total * 0.87), Math.round(total * 0.13)];
    });
  const asked = applications.filter(({ key }) => keys.includes(key));
  return {
    allnode: { nruseblocks: { 19: Object.fromEntries(asked.map((one) => [one.key, blocksOf(one)])) } },
  };
};

export const usageRoutes: Routes = {
  'GET /api/v1/networks/{networkId}/clients/applicationUsage': applicationUsage,
  'GET /api/v1/networks/{networkId}/clients/usageHistories': usageHistories,
  'GET /n/{networkEid}/manage/usage/counter_sets': (call) => {
    partByEid(call);
    return counterSets;
  },
  'GET /n/{networkEid}/manage/usage/network_useblocks': useBlocks,
  'GET /n/{networkEid}/manage/usage/rule_useblocks': ruleBlocks,
};
