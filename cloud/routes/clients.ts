/*
 * Answers questions about the clients of a network and changes their policies and descriptions.
 * The same client is shown in two shapes, as an object for the public API and as a row of columns
 * for the console, and both take their shared fields from `common`. A client holds its policies as
 * ids, one for the cable and one per SSID number, where '-1' or a missing SSID means normal.
 * Requests that set policies replace that whole object, and `wirelessGroups` turns it into the
 * lists of numbers and masks that the console reads.
 */
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import type { World } from '../world';
import type { Network } from '../world/business';
import { type Client, clientsIn, usageOf } from '../world/guests';
import { chance, isoTime, nowInSeconds } from '../world/rhythm';
import { SSID_COUNT } from '../world/wireless';
import { deviceById, networkOf, partByEid } from './lookups';
import { paged } from './paged';

/** How many clients a page contains if the caller doesn't say. */
const SHORT_PAGE = 10;

const NORMAL = '-1';
const ALLOWED = '0';
const BLOCKED = '1';
/**
 * Translates the names used by the public API into the ids stored on a client. `nameOfPolicy`
 * reads it the other way round, so the ids must stay distinct.
 */
const POLICY_IDS: Record<string, string> = { Normal: NORMAL, Allowed: ALLOWED, Blocked: BLOCKED };

/**
 * In seconds, like `nowInSeconds`. An online client is put 20 seconds further back: with
 * `minutesAgo` 0 it was last seen 20 seconds ago, while an offline client with `minutesAgo` 5 was
 * last seen 300 seconds ago.
 */
const lastSeen = (client: Client) => nowInSeconds() - client.minutesAgo * 60 - (client.online ? 20 : 0);

/**
 * `timespan` is in seconds, and a client last seen exactly at its start still counts.
 */
const seenWithin = (clients: Client[], timespan: number) =>
  clients.filter((client) => lastSeen(client) >= nowInSeconds() - timespan);

/**
 * Accepts an id or a MAC address, because `provision` names clients by MAC and the console by id.
 * The search stays within the given network, so a client of another network ends in the same 404
 * as an unknown one.
 */
const clientOf = (call: Call, network: Network, id: string): Client => {
  const client = clientsIn(call.world, network).find((one) => one.id === id || one.mac === id);
  if (!client) throw refuse(404, 'Client not found');
  return client;
};

const deviceFor = (world: World, client: Client) =>
  world.devices.find(({ serial }) => serial === client.deviceSerial);

/**
 * The client's policies on Wi-Fi, as the console writes them: `nums` lists them, and `masks` has a bit for the SSID of each. The
 * mask 1 means all SSIDs.
 */
const wirelessGroups = ({ policies }: Client): { nums: string | null; masks: string | null } => {
  // Normal SSIDs are dropped first, so an SSID set to '-1' and one that isn't listed give the same
  // result.
  const set = Object.entries(policies.ssids).filter(([, policy]) => policy !== NORMAL);
  if (set.length === 0) return { nums: null, masks: null };
  const [[, first]] = set;
  // The short form needs a policy on all SSIDs and the same one on each. If even one SSID is
  // normal, `set` is shorter than `SSID_COUNT` and the long form below is used.
  if (set.length === SSID_COUNT && set.every(([, policy]) => policy === first))
    return { nums: first, masks: '1' };
  // Both lists keep the same order, so the n-th mask belongs to the n-th policy. SSID 0 has the
  // mask 2 and SSID 2 has the mask 8, which leaves 1 free for its special meaning. Policy '1' on
  // SSIDs 0 and 2 therefore gives `nums` '1,1' and `masks` '2,8'.
  return {
    nums: set.map(([, policy]) => policy).join(','),
    masks: set.map(([ssid]) => 2 ** (Number(ssid) + 1)).join(','),
  };
};

const productsOf = ({ ssid }: Client) => (ssid === null ? 's' : 'r');

/**
 * Leaves `wired`, `nums` and `masks` null where the policy is normal. The public API passes these
 * nulls on, but `consoleRow` replaces them with '-1' for the policies and '1' for the masks.
 */
const common = (world: World, client: Client) => {
  const { nums, masks } = wirelessGroups(client);
  return {
    device: deviceFor(world, client),
    ssidName: client.ssid === null ? null : (world.ssids.get(client.networkId)?.[client.ssid]?.name ?? null),
    wired: client.policies.wired === NORMAL ? null : client.policies.wired,
    nums,
    masks,
    connectedBy: client.ssid ?? client.port,
  };
};

const publicClient = (world: World, client: Client, timespan: number) => {
  const { device, ssidName, wired, nums, masks, connectedBy } = common(world, client);
  return {
    id: client.id,
    mac: client.mac,
    description: client.description,
    ip: client.ip,
    ip6: null,
    ip6Local: null,
    user: null,
    firstSeen: isoTime(client.firstSeen),
    lastSeen: isoTime(lastSeen(client)),
    manufacturer: client.manufacturer,
    os: client.os,
    deviceTypePrediction: client.kind,
    recentDeviceSerial: client.deviceSerial,
    recentDeviceName: device?.name,
    recentDeviceMac: device?.mac,
    recentDeviceConnection: client.ssid === null ? 'Wired' : 'Wireless',
    ssidName,
    vlan: client.vlan,
    switchport: client.port,
    usage: usageOf(client, timespan),
    status: client.online ? 'Online' : 'Offline',
    notes: client.notes,
    groupPolicy8021x: null,
    adaptivePolicyGroup: null,
    ovInstalled: false,
    nodeId: device?.id ?? null,
    connectedBy,
    userSrc: null,
    capabilities: client.ssid === null ? null : '802.11ax - 2.4 and 5 GHz',
    clientFeatures: null,
    products: productsOf(client),
    wiredGroupNum: wired,
    wirelessGroupNums: nums,
    ssidMasks: masks,
    clientVpnDetails: null,
    lldp: null,
    blockedMessage: client.blockedMessage,
    physicalPorts: client.port ? [client.port] : [],
    portType: null,
    networkId: client.networkId,
    hashedIp4: client.ip,
    onboardingScore: null,
    performanceScore: null,
  };
};

/** A row of the console's table of clients. The keys are the names of the columns. */
const consoleRow = (world: World, client: Client, timespan: number) => {
  const { device, ssidName, wired, nums, masks, connectedBy } = common(world, client);
  const { sent, recv } = usageOf(client, timespan);
  // `consoleList` sends the keys once, taken from the first row, and then only the values of each
  // row. The keys must therefore be the same and in the same order for all clients: set a field to
  // null rather than leaving it out.
  return {
    id: client.id,
    description: client.description,
    node_id: device?.id,
    connected_by: connectedBy,
    ssid_name: ssidName,
    user: null,
    user_src: null,
    notes: client.notes,
    ip: client.ip,
    ip6: null,
    ip6_local: null,
    os: client.os,
    capabilities: client.ssid === null ? null : '802.11ax - 2.4 and 5 GHz',
    client_features: null,
    vlan: client.vlan,
    named_vlan: null,
    mac: client.mac,
    last_seen: lastSeen(client),
    first_seen: client.firstSeen,
    products: productsOf(client),
    recv,
    sent,
    has_pcc: null,
    wired_group_num: wired ?? NORMAL,
    wireless_group_nums: nums ?? NORMAL,
    ssid_masks: masks ?? '1',
    client_vpn_details: null,
    lldp: null,
    blocked_message: client.blockedMessage,
    group_policy_8021x: null,
    physical_ports: client.port ? [client.port] : [],
    port_type: null,
    device_type_prediction: client.kind,
    network_id: client.networkId,
    hashed_ip4: client.ip,
    onboarding_score: null,
    performance_score: null,
    adaptive_policy_group: null,
  };
};

/**
 * Decides who appears under the console's filter 'listed' and in `policiesByClient`. A policy on
 * the cable or on a single SSID is enough.
 */
const hasPolicy = ({ policies }: Client) =>
  policies.wired !== NORMAL || Object.values(policies.ssids).some((policy) => policy !== NORMAL);

const consoleList = (call: Call) => {
  const { network } = partByEid(call);
  // '-1' stands for all clients here, not for a policy. Other values are 'listed' or the number of
  // an SSID.
  const filter = call.text('filter') ?? '-1';
  const timespan = call.timespan();
  const all = clientsIn(call.world, network);
  // The filter 'listed' ignores the timespan, so a client with a policy stays visible however long
  // ago it was seen. With an SSID number such as '2', wired clients drop out because their `ssid`
  // is null.
  const clients =
    filter === 'listed'
      ? all.filter(hasPolicy)
      : seenWithin(all, timespan).filter(({ ssid }) => filter === '-1' || String(ssid) === filter);
  const rows = clients.map((client) => consoleRow(call.world, client, timespan));
  // Without rows there is no first row to take the names from, so `fields` is empty too. `ouis` is
  // keyed by the first eight characters of the MAC address, and clients that share them share one
  // entry.
  return {
    fields: Object.keys(rows[0] ?? {}),
    clients: rows.map((row) => Object.values(row)),
    ouis: Object.fromEntries(clients.map(({ mac, manufacturer }) => [mac.slice(0, 8), manufacturer])),
  };
};

const overview = (call: Call) => {
  const timespan = call.timespan();
  const usages = seenWithin(clientsIn(call.world, networkOf(call)), timespan).map(
    (client) => usageOf(client, timespan).total,
  );
  // Returns 0 for an empty list, which would otherwise divide by zero and give NaN. This happens
  // when no client was seen or none had heavy usage.
  const mean = (list: number[]) =>
    list.length === 0 ? 0 : Math.round(list.reduce((sum, one) => sum + one, 0) / list.length);
  // Heavy means more than three times the rounded mean of all clients, the heavy ones included.
  // Usages of 1, 1, 1, 1 and 16 have the mean 4, so the limit is 12 and only the 16 is heavy.
  const heavy = usages.filter((usage) => usage > 3 * mean(usages));
  return {
    counts: { total: usages.length, withHeavyUsage: heavy.length },
    usages: { average: mean(usages), withHeavyUsageAverage: mean(heavy) },
  };
};

/**
 * Looks among the built-in policies first, then among the group policies of this network. An id
 * found in neither is returned as the name, so a client whose group policy is gone can still be
 * listed.
 */
const nameOfPolicy = (call: Call, network: Network, id: string): string => {
  const builtIn = Object.entries(POLICY_IDS).find(([, policy]) => policy === id)?.[0];
  return (
    builtIn ?? call.world.groupPolicies.get(network.id)?.find((one) => one.groupPolicyId === id)?.name ?? id
  );
};

/** The built-in policies (normal, allowed, blocked) aren't group policies, so the response has no id for them. */
const assignment = (call: Call, network: Network, policy: string) => ({
  name: nameOfPolicy(call, network, policy),
  ...(!Object.values(POLICY_IDS).includes(policy) && { groupPolicyId: policy }),
});

const policiesByClient = (call: Call) => {
  const network = networkOf(call);
  // Unlike the console's filter 'listed', this leaves out clients that weren't seen within the
  // timespan, even if they have a policy.
  return seenWithin(clientsIn(call.world, network), call.timespan())
    .filter(hasPolicy)
    .map((client) => ({
      clientId: client.id,
      mac: client.mac,
      name: client.description ?? client.mac,
      assigned: [
        ...(client.policies.wired === NORMAL
          ? []
          : [{ type: 'appliance', ...assignment(call, network, client.policies.wired) }]),
        ...Object.entries(client.policies.ssids)
          .filter(([, policy]) => policy !== NORMAL)
          .map(([ssid, policy]) => ({
            type: 'ssid',
            ...assignment(call, network, policy),
            ssid: { number: Number(ssid) },
          })),
      ],
    }));
};

const Provision = z.strictObject({
  clients: z
    .array(z.looseObject({ mac: z.string(), clientId: z.string().optional(), name: z.string().nullish() }))
    .min(1),
  devicePolicy: z.enum(['Allowed', 'Blocked', 'Normal', 'Group Policy', 'Per connection']),
  groupPolicyId: z.string().optional(),
  policiesBySecurityAppliance: z
    .strictObject({ devicePolicy: z.enum(['Allowed', 'Blocked', 'Normal']) })
    .optional(),
  policiesBySsid: z
    .record(
      z.string().regex(/^\d+$/),
      z.strictObject({
        devicePolicy: z.enum(['Allowed', 'Blocked', 'Normal', 'Group Policy']),
        groupPolicyId: z.string().optional(),
      }),
    )
    .optional(),
});

/**
 * Writes an entry for each SSID from 0 to `SSID_COUNT` - 1. That complete set is what lets
 * `wirelessGroups` recognise a policy for all SSIDs and answer with the mask '1'.
 */
const everywhere = (policy: string): Client['policies'] => ({
  wired: policy,
  ssids: Object.fromEntries(Array.from({ length: SSID_COUNT }, (_, ssid) => [ssid, policy])),
});

/**
 * Only 'Group Policy' uses `groupPolicyId`, which must belong to a group policy of this network. A
 * missing or unknown id is refused with 400, so it never reaches a client.
 */
const policyId = (call: Call, network: Network, name: string, groupPolicyId?: string): string => {
  if (name !== 'Group Policy') return POLICY_IDS[name] ?? NORMAL;
  const known = call.world.groupPolicies.get(network.id)?.some((one) => one.groupPolicyId === groupPolicyId);
  if (!known || !groupPolicyId) throw refuse(400, 'Unknown group policy');
  return groupPolicyId;
};

const provision = (call: Call) => {
  const network = networkOf(call);
  const body = call.body(Provision);
  const { policiesBySecurityAppliance: onCable } = body;
  // With 'Per connection', the cable keeps its policy if the request doesn't mention the security
  // appliance. The SSIDs are handled differently: the new set replaces the old one, so an SSID
  // that the request leaves out becomes normal.
  const policiesFor = ({ policies: { wired } }: Client): Client['policies'] =>
    body.devicePolicy === 'Per connection'
      ? {
          wired: onCable ? POLICY_IDS[onCable.devicePolicy] : wired,
          ssids: Object.fromEntries(
            Object.entries(body.policiesBySsid ?? {}).map(([ssid, { devicePolicy, groupPolicyId }]) => [
              Number(ssid),
              policyId(call, network, devicePolicy, groupPolicyId),
            ]),
          ),
        }
      : everywhere(policyId(call, network, body.devicePolicy, body.groupPolicyId));
  return {
    ...body,
    clients: body.clients.map(({ mac, name }) => {
      const client = clientOf(call, network, mac);
      client.policies = policiesFor(client);
      // An empty, null or absent name keeps the present description.
      if (name) client.description = name;
      return { mac, clientId: client.id, name: client.description ?? undefined };
    }),
  };
};

const ManyPolicies = z.looseObject({
  ids: z.array(z.string()).min(1),
  access: z.enum(['normal', 'allowed', 'blocked', 'group', 'custom']),
  group_policy: z.union([z.string(), z.number()]).optional(),
  custom_policy: z.record(z.string(), z.union([z.string(), z.number()])).optional(),
  blocked_msg: z.string().optional(),
});

const setManyPolicies = (call: Call) => {
  const { network } = partByEid(call);
  const { ids, access, group_policy, custom_policy = {}, blocked_msg } = call.body(ManyPolicies);
  const base = {
    normal: NORMAL,
    allowed: ALLOWED,
    blocked: BLOCKED,
    group: String(group_policy),
    custom: NORMAL,
  };
  // The key `wired` sits among the SSID numbers in `custom_policy` and is split off here. `{
  // wired: 1, '0': 101 }` becomes the wired policy '1' and the policy '101' on SSID 0. The ids are
  // turned into strings because they are compared strictly with constants such as '-1', which the
  // number -1 wouldn't equal.
  const { wired = NORMAL, ...ssids } = custom_policy;
  const policies: Client['policies'] =
    access === 'custom'
      ? {
          wired: String(wired),
          ssids: Object.fromEntries(
            Object.entries(ssids).map(([ssid, policy]) => [Number(ssid), String(policy)]),
          ),
        }
      : everywhere(base[access]);
  // Looks up all clients before the loop changes the first one, so an unknown id is refused with
  // nothing changed.
  const clients = ids.map((id) => clientOf(call, network, id));
  for (const client of clients) {
    // The clients share this one object. Later changes must replace it, as `provision` does,
    // because changing it in place would affect the others too.
    client.policies = policies;
    client.blockedMessage = blocked_msg || null;
  }
  // The schema asks for at least one id, so there is a first client. It can speak for the rest
  // because they have all just received the same policies.
  const { nums, masks } = wirelessGroups(clients[0]);
  return {
    wiredGroupNum: policies.wired,
    wirelessGroupNums: nums ?? NORMAL,
    ssidMasks: masks ?? '1',
    blockedMessage: blocked_msg ?? null,
  };
};

const connectivityEvents = (call: Call) => {
  const client = clientOf(call, networkOf(call), call.params.clientId);
  // These are Wi-Fi events, so a wired client has none.
  if (client.ssid === null) return [];
  const band = chance(client.id) < 0.3 ? '2.4' : '5';
  // The events are 1200 seconds apart, newest first. The first lies 20 minutes before the client
  // was last seen, the second 40 minutes.
  return Array.from({ length: call.number('perPage', 10) }, (_, i) => ({
    occurredAt: isoTime(lastSeen(client) - 1200 * (i + 1)),
    band,
    type: 'connection',
    subtype: 'success',
    severity: 'good',
    ssidNumber: client.ssid,
    deviceSerial: client.deviceSerial,
    channel: band === '5' ? 44 : 6,
    rssi: 31,
  }));
};

export const clientRoutes: Routes = {
  'GET /api/v1/networks/{networkId}/clients': (call) => {
    const timespan = call.timespan();
    const clients = seenWithin(clientsIn(call.world, networkOf(call)), timespan);
    const rows = clients.map((client) => publicClient(call.world, client, timespan));
    return paged(call, rows, ({ id }) => id, SHORT_PAGE);
  },
  'GET /api/v1/networks/{networkId}/clients/overview': overview,
  'GET /api/v1/networks/{networkId}/clients/policies': policiesByClient,
  'GET /api/v1/networks/{networkId}/policies/byClient': (call) =>
    paged(call, policiesByClient(call), ({ clientId }) => clientId, SHORT_PAGE),
  'POST /api/v1/networks/{networkId}/clients/provision': provision,
  'GET /api/v1/networks/{networkId}/wireless/clients/{clientId}/connectivityEvents': connectivityEvents,
  'GET /n/{networkEid}/manage/usage/client_list_json': consoleList,
  'POST /n/{networkEid}/manage/usage/update_lcd': (call) => {
    const { id, desc } = call.body(z.looseObject({ id: z.string(), desc: z.string().nullable() }));
    clientOf(call, partByEid(call).network, id).description = desc;
    return { success: true };
  },
  'POST /n/{networkEid}/manage/usage/set_many_policies': setManyPolicies,
  'POST /n/{networkEid}/manage/nodes/clientarping_data/{nodeId}': (call) => {
    const { network } = partByEid(call);
    // Called only to check the node in the path: the answer depends on the client alone.
    deviceById(call);
    const { online } = clientOf(call, network, call.text('client') ?? '');
    return { success: true, reachable: online, latency: online ? 4 : null };
  },
};
