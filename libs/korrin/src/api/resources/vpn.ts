/*
 * Covers four related views of a network's VPN: outages and traffic of its site-to-site peers from
 * the console, the client VPN settings, the site-to-site settings, and the status of each gateway
 * in an organisation. The two groups of settings can be read and written, while the rest is
 * read-only. Fetches first reject a missing id, then build the address and pass on the schema for
 * the answer. A write answers with the full settings, which the changing hooks return as their new
 * content.
 */
import { StatusSchema } from '@korrin/domain/deviceSchemas';
import { z } from 'zod';
import { createChange } from '../changes';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Peers of the site-to-site VPN, as the console sees them

const peerOutagesUrl = '/n/{networkEid}/manage/vpn/peer_outages';
/**
 * The path contains `networkEid` twice, and the one variable has to fill both places.
 */
const vpnDetailsUrl = '/n/{networkEid}/manage/vpn/fetch_details/{networkEid}';

/** Pairs of a time in seconds and the status since then. */
export const VpnOutageSchema = z.array(z.tuple([z.number(), z.number()]));

/** Keyed by the peer network's encrypted id. */
export const PeerOutageSchema = z.record(z.string(), VpnOutageSchema);
export type PeerOutage = z.output<typeof PeerOutageSchema>;

/**
 * `gateway_ip` may be null, but `vlan_id` must be a number.
 */
export const SubnetSchema = z.object({
  name: z.string(),
  subnet: z.string(),
  vlan_id: z.number(),
  vpn_mode: z.string(),
  gateway_ip: z.string().nullable(),
});

/**
 * `good`, `bad` and `none` may be null or missing, and `peer_status` may be missing. Zero is a
 * real value, so test for null rather than for truthiness.
 */
export const VpnDetailsPeerSchema = z.object({
  id: z.string(),
  usage: z.number(),
  avg_lat: z.number(),
  downtime: z.number(),
  peer_status: z.number().optional(),
  good: z.number().nullish(),
  bad: z.number().nullish(),
  none: z.number().nullish(),
});
export type VpnDetailsPeer = z.output<typeof VpnDetailsPeerSchema>;

/**
 * Each row of `details_timeseries` is an array whose items may be numbers or arrays of numbers.
 * The schema does not say which comes where, so check an item's form before using it.
 */
export const VpnDetailsSchema = z.object({
  details: z.object({
    firmware_version: z.object({ major: z.number(), minor: z.number() }),
    ipsec_peer_count: z.number(),
    ipsec_peers: z.array(z.unknown()),
    noun: z.string(),
    peer_count: z.number(),
    peers: z.array(VpnDetailsPeerSchema),
    subnet_count: z.number(),
    subnets: z.array(SubnetSchema),
    supports_ipsec_status: z.boolean(),
    uplink_count: z.number(),
  }),
  details_timeseries: z.array(z.array(z.union([z.number(), z.array(z.number())]))),
  outages: VpnOutageSchema,
});
export type VpnDetails = z.output<typeof VpnDetailsSchema>;

/**
 * The network is both the place in the path and the `source` of the query.
 */
const fetchPeerOutages = async (variables: {
  networkEid: MaybeId;
  timespan?: number;
  peerEids?: string[];
}) => {
  // Without `peerEids` the list is empty, and `ids` is sent as an empty string.
  const { networkEid, timespan, peerEids = [] } = variables;
  if (!networkEid) throw new Error('Undefined networkEid when fetching VPN peer outage data');
  // Each id is encoded by itself and the plus signs are added afterwards: `['a b', 'c+d']` becomes
  // `a%20b+c%2Bd`. A plus inside an id thus stays distinct from the separators. Encoding the
  // joined text instead would turn the separators into %2B as well.
  return request(PeerOutageSchema, 'GET', buildUrl(peerOutagesUrl, variables), {
    queryParams: { timespan, source: networkEid },
    // The console expects the plus signs between the ids unencoded.
    unencodedQueryParams: { ids: peerEids.map(encodeURIComponent).join('+') },
  });
};

const fetchVpnDetails = async (variables: { networkEid: MaybeId; timespan: number }) => {
  if (!variables.networkEid) throw new Error('Undefined networkEid when fetching VPN details');
  // This window is in milliseconds, so `timespan`, given in seconds, is multiplied by 1000: 3600
  // puts `t0` 3,600,000 before `t1`. The clock is read once, so that both ends belong to the same
  // moment.
  const now = Date.now();
  return request(VpnDetailsSchema, 'GET', buildUrl(vpnDetailsUrl, variables), {
    queryParams: { t0: now - variables.timespan * 1000, t1: now },
  });
};

export const usePeerOutageData = createQuery({
  baseQueryKey: peerOutagesUrl,
  queryFn: fetchPeerOutages,
  requiredVariables: ['networkEid'],
});

export const useVpnDetails = createQuery({
  baseQueryKey: vpnDetailsUrl,
  queryFn: fetchVpnDetails,
  requiredVariables: ['networkEid'],
});

// Client VPN

const clientVpnUrl = '/api/v1/networks/{networkId}/appliance/clientVpn/ipsec';

/**
 * `subnet` and `provider` may be null, but the objects around them must be present. `hostname` and
 * `sharedSecret` may be missing, so don't take their absence for an empty value.
 */
export const IpSecVPNSchema = z
  .object({
    enabled: z.boolean(),
    hostname: z.string().optional(),
    sharedSecret: z.string().optional(),
    ipv4: z.object({
      subnet: z.string().nullable(),
      nameservers: z.object({
        provider: z.string().nullable(),
        // Null for the second server when only one was typed.
        addresses: z.array(z.string().nullable()),
      }),
    }),
  })
  .describe('IpSecVPNSchema');
export type IpSecVPN = z.output<typeof IpSecVPNSchema>;

const fetchIpSecVPN = async (variables: { networkId: MaybeId }) => {
  if (!variables.networkId) throw new Error('Undefined network id when fetching client VPN');
  return request(IpSecVPNSchema, 'GET', buildUrl(clientVpnUrl, variables));
};

/**
 * Sends just the fields in `params`. `Partial` applies to the top level alone: whoever changes the
 * subnet must also give `nameservers`, because both are inside `ipv4`.
 */
const updateIpSecVPN = (variables: { networkId: string; params: Partial<IpSecVPN> }) =>
  request(IpSecVPNSchema, 'PUT', buildUrl(clientVpnUrl, variables), {
    body: JSON.stringify(variables.params),
  });

export const useIpSecVPN = createQuery({
  baseQueryKey: clientVpnUrl,
  queryFn: fetchIpSecVPN,
  requiredVariables: ['networkId'],
});

export const useUpdateIpSecVPN = createMutation({
  baseMutationKey: clientVpnUrl,
  mutationFn: updateIpSecVPN,
  refreshes: () => [useIpSecVPN],
});

/**
 * Sends the given fields without comparing them with the earlier settings, so a call with
 * unchanged values still makes a request. The answer, not `params`, becomes the result.
 */
export const useChangeIpSecVPN = createChange(
  useIpSecVPN,
  ({ networkId }: { networkId: string }, params: Partial<IpSecVPN>) => updateIpSecVPN({ networkId, params }),
);

// Site-to-site VPN

const siteToSiteVpnUrl = '/api/v1/networks/{networkId}/appliance/vpn/siteToSiteVpn';

/**
 * `none` exists for settings alone; `VpnModesSchema`, used for statuses, accepts just the other
 * two.
 */
export const ModeTypeSchema = z.enum(['none', 'spoke', 'hub']);
export type ModeType = z.output<typeof ModeTypeSchema>;

/**
 * `hubs` and `subnets` may be missing, for which readers need a default. A missing list and an
 * empty one are different when written, too: the first is left out of the body, the second is sent
 * as `[]`.
 */
export const SiteToSiteVPNSchema = z
  .object({
    mode: ModeTypeSchema,
    hubs: z.array(z.object({ hubId: z.string(), useDefaultRoute: z.boolean() })).optional(),
    subnets: z.array(z.object({ localSubnet: z.string(), useVpn: z.boolean() })).optional(),
  })
  .describe('SiteToSiteVPNSchema');
export type SiteToSiteVPN = z.output<typeof SiteToSiteVPNSchema>;

const fetchSiteToSiteVPNSettings = async (variables: { networkId: MaybeId }) => {
  if (!variables.networkId) throw new Error('Undefined network id when fetching site-to-site VPN settings');
  return request(SiteToSiteVPNSchema, 'GET', buildUrl(siteToSiteVpnUrl, variables));
};

/**
 * Sends `params` as they are and returns the whole settings from the answer.
 */
const updateSiteToSiteVPNSettings = (variables: { networkId: string; params: Partial<SiteToSiteVPN> }) =>
  request(SiteToSiteVPNSchema, 'PUT', buildUrl(siteToSiteVpnUrl, variables), {
    body: JSON.stringify(variables.params),
  });

export const useSiteToSiteVPNSettings = createQuery({
  baseQueryKey: siteToSiteVpnUrl,
  queryFn: fetchSiteToSiteVPNSettings,
  requiredVariables: ['networkId'],
});

export const useUpdateSiteToSiteVPNSettings = createMutation({
  baseMutationKey: siteToSiteVpnUrl,
  mutationFn: updateSiteToSiteVPNSettings,
  refreshes: () => [useSiteToSiteVPNSettings],
});

/** The cloud changes only the subnets that are sent. */
export const useChangeSiteToSiteVPN = createChange(
  useSiteToSiteVPNSettings,
  ({ networkId }: { networkId: string }, params: Partial<SiteToSiteVPN>) =>
    updateSiteToSiteVPNSettings({ networkId, params }),
);

// VPN status of the organisation's gateways

const vpnStatusesUrl = '/api/v1/organizations/{organizationId}/appliance/vpn/statuses';

export const VpnModesSchema = z.enum(['spoke', 'hub']);
/**
 * `unknown` is a state of its own. A test for anything but `reachable` would count it as a
 * failure.
 */
export const ReachabilitySchema = z.enum(['reachable', 'unreachable', 'unknown']);

export const PeerSchema = z.object({
  networkId: z.string(),
  networkName: z.string(),
  reachability: ReachabilitySchema,
});

/**
 * These peers have no network id, so they are described by name and public address, and can't be
 * looked up like those in `PeerSchema`.
 */
export const ThirdPartyPeerSchema = z.object({
  name: z.string(),
  publicIp: z.string(),
  reachability: ReachabilitySchema,
});

export const ExportedSubnetSchema = z.object({ subnet: z.string(), name: z.string() });
export const VpnUplinkSchema = z.object({ interface: z.string(), publicIp: z.string() });

/**
 * One entry for each gateway, with both kinds of peers in separate lists. To judge the whole VPN,
 * go through both; they share the `reachability` field but not their identifying ones.
 */
export const VpnStatusSchema = z.object({
  deviceSerial: z.string(),
  deviceStatus: StatusSchema,
  exportedSubnets: z.array(ExportedSubnetSchema),
  /** The organisation's other sites. */
  tavrinVpnPeers: z.array(PeerSchema),
  networkId: z.string(),
  networkName: z.string(),
  thirdPartyVpnPeers: z.array(ThirdPartyPeerSchema),
  uplinks: z.array(VpnUplinkSchema),
  vpnMode: VpnModesSchema,
});
export type VpnStatus = z.output<typeof VpnStatusSchema>;

export const VpnStatusesSchema = z.array(VpnStatusSchema);

/**
 * Takes an organisation's id rather than a network's, so one answer covers several networks; use
 * `networkId` to find the entry for one of them.
 */
const fetchVpnStatuses = async (variables: { organizationId: MaybeId }) => {
  if (!variables.organizationId) throw new Error('Undefined org id when fetching VPN statuses');
  return request(VpnStatusesSchema, 'GET', buildUrl(vpnStatusesUrl, variables));
};

export const useVpnStatuses = createQuery({
  baseQueryKey: vpnStatusesUrl,
  queryFn: fetchVpnStatuses,
  requiredVariables: ['organizationId'],
});
