/*
 * Serves the client VPN and the site-to-site VPN: their settings, and the state of the tunnels
 * between an organisation's sites. Site-to-site settings are joined on reading with the present
 * VLANs and the client VPN's subnet, so those remain the source of the subnet list. Peers are
 * worked out from the networks, their gateways and their saved modes, and nothing about them is
 * stored. Reachability follows from whether a peer has a gateway online, while latency and usage
 * are constants or computed figures.
 */
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import type { Network } from '../world/business';
import { busyness, chance, nowInSeconds, stepFor, steps } from '../world/rhythm';
import { devicesOf, networkOf, organizationOf, partByEid } from './lookups';
import { setting } from './settings';

const ipsec = setting({
  path: '/api/v1/networks/{networkId}/appliance/clientVpn/ipsec',
  initial: (call) => {
    const network = networkOf(call);
    return {
      enabled: false,
      hostname: `${network.eid.toLowerCase()}.dynamic.lumo.example`,
      sharedSecret: '',
      ipv4: { subnet: null, nameservers: { provider: 'google_dns', addresses: [] } } as object,
    };
  },
  change: z
    .looseObject({
      enabled: z.boolean(),
      sharedSecret: z.string(),
      ipv4: z.looseObject({
        subnet: z.string().nullable(),
        nameservers: z
          .looseObject({ provider: z.string().nullable(), addresses: z.array(z.string()) })
          .optional(),
      }),
    })
    .partial(),
});

const changeIpsec = (call: Call) => {
  const held = ipsec.read(call);
  const body = call.body(
    z.looseObject({
      enabled: z.boolean().optional(),
      sharedSecret: z.string().optional(),
      ipv4: z.looseObject({ subnet: z.string().nullable().optional() }).optional(),
    }),
  );
  // The ipv4 part is merged one level deeper, so a body with just a subnet keeps the saved name
  // servers. Name servers that are sent replace the saved ones whole.
  const next = { ...held, ...body, ipv4: { ...held.ipv4, ...body.ipv4 } };
  // The merged result is tested, not the body, so sending enabled alone is enough when a secret
  // was saved earlier. Nothing is written before the checks have passed.
  if (next.enabled && !next.sharedSecret) throw refuse(400, 'A shared secret is needed');
  if (next.enabled && !(body.ipv4?.subnet || ('subnet' in held.ipv4 && held.ipv4.subnet))) {
    throw refuse(400, 'A subnet is needed');
  }
  return ipsec.write(call, next);
};

interface SharedSubnet {
  localSubnet: string;
  useVpn: boolean;
}

const siteToSite = setting({
  path: '/api/v1/networks/{networkId}/appliance/vpn/siteToSiteVpn',
  // A site that never saved anything counts as a hub, and modeOf repeats this default for other
  // sites.
  initial: (call): { mode: 'none' | 'spoke' | 'hub'; hubs: object[]; subnets: SharedSubnet[] } => {
    networkOf(call);
    return { mode: 'hub', hubs: [], subnets: [] };
  },
});

/**
 * Returns the settings with the present subnets of the VLANs and of the client VPN, which may have changed since the last save.
 */
const readSiteToSite = (call: Call) => {
  const held = siteToSite.read(call);
  const shared = held.subnets.filter(({ useVpn }) => useVpn).map(({ localSubnet }) => localSubnet);
  const vlans = call.world.vlans.get(networkOf(call).id) ?? [];
  const { enabled, ipv4 } = ipsec.read(call);
  // The client VPN's subnet takes part while that VPN is enabled and has one.
  const ofClients = enabled && 'subnet' in ipv4 && typeof ipv4.subnet === 'string' ? [ipv4.subnet] : [];
  const subnets = [...vlans.map(({ subnet }) => subnet), ...ofClients].map((subnet) => ({
    localSubnet: subnet,
    useVpn: shared.includes(subnet),
  }));
  return { ...held, subnets };
};

/** Subnets that a change doesn't name stay as they are. */
const changeSiteToSite = (call: Call) => {
  const { subnets = [], ...fields } = call.body(
    z
      .strictObject({
        mode: z.enum(['none', 'spoke', 'hub']),
        hubs: z.array(z.looseObject({ hubId: z.string(), useDefaultRoute: z.boolean().optional() })),
        subnets: z.array(z.looseObject({ localSubnet: z.string(), useVpn: z.boolean() })),
      })
      .partial(),
  );
  // Held are the present subnets, so saved entries for subnets that no longer exist disappear with
  // this write.
  const held = readSiteToSite(call).subnets;
  // One unknown subnet refuses the whole change before anything is written.
  const unknown = subnets.find(({ localSubnet }) => !held.some((one) => one.localSubnet === localSubnet));
  if (unknown) throw refuse(400, `${unknown.localSubnet} is no subnet of this network`);
  siteToSite.write(call, {
    ...fields,
    subnets: held.map((one) => subnets.find(({ localSubnet }) => localSubnet === one.localSubnet) ?? one),
  });
  // Reading again reduces each subnet to its two known fields, even if the body carried more.
  return readSiteToSite(call);
};

/**
 * Looks up the saved mode of a network other than the one in the request, which is why it builds
 * the settings key itself. The key must stay equal to the path of siteToSite with the id filled
 * in, or each site would seem to be a hub.
 */
const modeOf = (call: Call, network: Network) => {
  const held = call.world.settings.get(`/api/v1/networks/${network.id}/appliance/vpn/siteToSiteVpn`);
  return held && typeof held === 'object' && 'mode' in held ? held.mode : 'hub';
};

/** The organisation's other sites that have a gateway and take part in the VPN. */
const peersOf = (call: Call, network: Network): Network[] =>
  call.world.networks.filter(
    (other) =>
      other !== network &&
      other.organizationId === network.organizationId &&
      devicesOf(call, { network: other, product: 'appliance' }).length > 0 &&
      modeOf(call, other) !== 'none',
  );

/**
 * One online gateway is enough. With none online, or no gateway at all, the site is unreachable.
 */
const isReachable = (call: Call, network: Network) =>
  devicesOf(call, { network, product: 'appliance' }).some(({ status }) => status === 'online');

/**
 * Pairs each site of the organisation with its first gateway. Sites without a gateway vanish in
 * the flatMap, those with mode none in the last filter, and an empty networkIds list selects all
 * sites.
 */
const gateways = (call: Call) => {
  const { id } = organizationOf(call);
  const ids = call.list('networkIds');
  return call.world.networks
    .filter((network) => network.organizationId === id && (ids.length === 0 || ids.includes(network.id)))
    .flatMap((network) =>
      devicesOf(call, { network, product: 'appliance' })
        .slice(0, 1)
        .map((device) => ({ network, device })),
    )
    .filter(({ network }) => modeOf(call, network) !== 'none');
};

const statuses = (call: Call) =>
  gateways(call).map(({ network, device }) => ({
    networkId: network.id,
    networkName: network.name,
    deviceSerial: device.serial,
    deviceStatus: device.status,
    uplinks: [{ interface: 'wan1', publicIp: device.publicIp }],
    vpnMode: modeOf(call, network),
    exportedSubnets: (call.world.vlans.get(network.id) ?? []).map(({ subnet, name }) => ({ subnet, name })),
    tavrinVpnPeers: peersOf(call, network).map((peer) => ({
      networkId: peer.id,
      networkName: peer.name,
      reachability: isReachable(call, peer) ? 'reachable' : 'unreachable',
    })),
    thirdPartyVpnPeers: [],
  }));

/**
 * The figures are the same for each pair of sites, so the answer varies just in which sites and
 * peers it lists.
 */
const stats = (call: Call) =>
  gateways(call).map(({ network }) => ({
    networkId: network.id,
    networkName: network.name,
    tavrinVpnPeers: peersOf(call, network).map((peer) => ({
      networkId: peer.id,
      networkName: peer.name,
      usageSummary: { receivedInKilobytes: 48_120, sentInKilobytes: 12_870 },
      latencySummaries: [{ senderUplink: 'wan1', receiverUplink: 'wan1', avgLatencyMs: 24 }],
      lossPercentageSummaries: [],
      jitterSummaries: [],
      mosSummaries: [],
    })),
  }));

/**
 * The id under which details and outages report a peer. Both have to use it so that a caller can
 * match the two answers. Networks without a separate appliance id fall back to their own eid.
 */
const gatewayEid = (network: Network) => network.ngIds?.appliance?.ngEid ?? network.eid;

/** The requested period, in seconds. Some callers send its start and end, in seconds or milliseconds, others only its length. */
const windowOf = (call: Call): { from: number; to: number } => {
  const now = nowInSeconds();
  if (call.text('t0') === undefined) return { from: now - call.timespan(), to: now };
  // Present times are about 1.7e9 in seconds and 1.7e12 in milliseconds, so 1e11 separates them:
  // 1700000000000 becomes 1700000000, and 1700000000 stays as it is.
  const seconds = (time: number) => Math.floor(time > 1e11 ? time / 1000 : time);
  return { from: seconds(call.number('t0', now)), to: seconds(call.number('t1', now)) };
};

const REACHABLE = 4;
const UNREACHABLE = 1;

const details = (call: Call) => {
  // The path names the network twice, and the two must agree.
  if (call.params.networkEid !== call.params.sameEid) throw refuse(404, 'Network not found');
  const { network } = partByEid(call);
  const { from, to } = windowOf(call);
  const peers = peersOf(call, network).map((peer) => {
    const reachable = isReachable(call, peer);
    return {
      id: gatewayEid(peer),
      usage: reachable ? 60_990 : 0,
      avg_lat: reachable ? 24 : 0,
      downtime: reachable ? 0 : to - from,
      peer_status: reachable ? REACHABLE : UNREACHABLE,
      good: reachable ? 1 : 0,
      bad: 0,
      none: reachable ? 0 : 1,
    };
  });
  const vlans = call.world.vlans.get(network.id) ?? [];
  return {
    details: {
      firmware_version: { major: 18, minor: 211 },
      ipsec_peer_count: 0,
      ipsec_peers: [],
      noun: 'network',
      peer_count: peers.length,
      peers,
      subnet_count: vlans.length,
      subnets: vlans.map(({ id, name, subnet, applianceIp }) => ({
        name,
        subnet,
        vlan_id: id,
        vpn_mode: 'enabled',
        gateway_ip: applianceIp,
      })),
      supports_ipsec_status: true,
      uplink_count: 1,
    },
    details_timeseries: [],
    outages: [[from, REACHABLE]],
  };
};

/**
 * Gives each requested peer one state for the whole window, taken from its gateways as they are
 * now. Peers can be asked for by either eid, but the answer is keyed by gatewayEid. Ids that
 * belong to no peer are ignored, and no ids give an empty object.
 */
const outages = (call: Call) => {
  const { network } = partByEid(call);
  const { from } = windowOf(call);
  // In a URL's query, the "+" between the ids arrives as a space.
  const ids = (call.text('ids') ?? '').split(/[ +]/).filter(Boolean);
  return Object.fromEntries(
    peersOf(call, network)
      .filter((peer) => ids.includes(gatewayEid(peer)) || ids.includes(peer.eid))
      .map((peer) => [gatewayEid(peer), [[from, isReachable(call, peer) ? REACHABLE : UNREACHABLE]]]),
  );
};

const graphs = (call: Call) => {
  const { network } = partByEid(call);
  const timespan = call.number('ts', 86_400);
  const now = nowInSeconds();
  const series = steps(now - timespan, now, stepFor(timespan)).map((time) => {
    const luck = chance(`${network.id}vpn${time}`);
    // With a busyness of 0.45 and a luck of 0.5 the row is the time, 900 * 0.5 * 0.5 = 225, 20 + 3
    // = 23 and the constant 34.
    return [time, Math.round(900 * (0.05 + busyness(time)) * luck), 20 + Math.round(6 * luck), 34];
  });
  // The requested ids share one series, which depends on this network and the time, and they
  // aren't checked against the peers.
  return Object.fromEntries((call.text('ids') ?? '').split(/[ +,]/).map((id) => [id, series]));
};

export const vpnRoutes: Routes = {
  ...ipsec.routes,
  'PUT /api/v1/networks/{networkId}/appliance/clientVpn/ipsec': changeIpsec,
  'GET /api/v1/networks/{networkId}/appliance/vpn/siteToSiteVpn': readSiteToSite,
  'PUT /api/v1/networks/{networkId}/appliance/vpn/siteToSiteVpn': changeSiteToSite,
  'GET /api/v1/organizations/{organizationId}/appliance/vpn/statuses': statuses,
  'GET /api/v1/organizations/{organizationId}/appliance/vpn/stats': stats,
  'GET /n/{networkEid}/manage/vpn/fetch_details/{sameEid}': details,
  'GET /n/{networkEid}/manage/vpn/peer_outages': outages,
  'GET /n/{networkEid}/manage/vpn/network_graphs': graphs,
};
