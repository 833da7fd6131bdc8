/*
 * Describes the cloud's data about the clients of a network as zod schemas and wraps the endpoints
 * in query and mutation hooks. A fetch function builds the URL from its variables, picks the query
 * parameters and hands a schema to `request` or `requestAllPages`; `createQuery` or
 * `createMutation` then ties that function to a key. Clients come from two sources: the public
 * API, and the console's list of bare rows, which `mapFromPrivateToPublicEndpoint` converts to the
 * public field names. Mutations name the queries that their change makes outdated, so a new query
 * for the same data belongs in those lists too.
 */
import { INVALID_RESPONSE } from '@korrin/domain/failures';
import { isAllSSIDs } from '@korrin/domain/homeSsid';
import { getIpAddress } from '@korrin/platform/deviceInfo';
import { z } from 'zod';
import { createMutation } from '../mutations';
import { requestAllPages } from '../pages';
import { createQuery } from '../queries';
import { request } from '../request';
import { preprocessedDate } from '../schemas';
import { buildUrl, type MaybeId } from '../urls';

/**
 * Applies to the client list and to application usage when the caller gives no `perPage`. Null
 * counts as not given, but 0 is sent as 0, because `??` replaces only null and undefined.
 */
const PAGE_SIZE = 1000;

// Clients of a network

const clientsUrl = '/api/v1/networks/{networkId}/clients';
/**
 * Spells its placeholder `{network_id}`, unlike the URL above. It's passed only as the base query
 * key; the request needs `clientsUrl`, whose placeholder has the name of the variable `networkId`.
 */
const clientsKey = '/api/v1/networks/{network_id}/clients';

export const ClientStatusSchema = z.enum(['Online', 'Offline']).describe('ClientStatusSchema');

/**
 * A pair in which either part may be a number or a text. Being a tuple, it rejects arrays with
 * fewer or more than two parts.
 */
const NeighbourOptionSchema = z.tuple([z.union([z.number(), z.string()]), z.union([z.number(), z.string()])]);

/** What the client reports about itself to neighbouring devices. */
export const ClientLLdpSchema = z.object({
  lldp: z
    .object({
      opts: z.array(NeighbourOptionSchema),
      device: z.string().optional(),
      port: z.string().optional(),
    })
    .nullable(),
});

/**
 * Shared by the public client and the console's client, so a change here affects both. Times and
 * address are optional: a connection with `connected_at` but no `disconnected_at` is valid.
 */
const ClientVpnDetailsSchema = z.object({
  user: z.string(),
  connections: z.record(
    z.string(),
    z.object({
      connected_at: z.number().optional(),
      disconnected_at: z.number().optional(),
      remote_ip: z.string().optional(),
    }),
  ),
});

/**
 * The choice between `nullable`, `optional` and `nullish` matters. A `nullable` field such as `ip`
 * may be null but must be present, an `optional` one such as `usage` may be missing but not null,
 * and `nullish` allows both. One client that breaks this makes the array around it fail as well,
 * so loosen a field here if the server may leave it out.
 */
export const ClientSchema = z
  .object({
    id: z.string(),
    mac: z.string(),
    description: z.string().nullable(),
    ip: z.string().nullable(),
    ip6: z.string().nullable(),
    ip6Local: z.string().nullable(),
    user: z.string().nullable(),
    firstSeen: preprocessedDate(),
    lastSeen: preprocessedDate(),
    manufacturer: z.string().nullish(),
    os: z.string().nullable(),
    deviceTypePrediction: z.string().nullable(),
    recentDeviceSerial: z.string().optional(),
    recentDeviceName: z.string().nullish(),
    recentDeviceMac: z.string().nullish(),
    recentDeviceConnection: z.string().nullish(),
    ssidName: z.string().nullish(),
    vlan: z.string(),
    switchport: z.string().nullish(),
    usage: z.object({ sent: z.number(), recv: z.number(), total: z.number() }).optional(),
    status: ClientStatusSchema.nullish(),
    notes: z.string().nullable(),
    groupPolicy8021x: z.string().nullable(),
    adaptivePolicyGroup: z.string().nullable(),
    ovInstalled: z.boolean().optional(),
    nodeId: z.string().nullable(),
    connectedBy: z.union([z.number(), z.string()]).nullish(),
    userSrc: z.string().nullable(),
    capabilities: z.string().nullable(),
    clientFeatures: z.string().nullable(),
    products: z.string(),
    wiredGroupNum: z.string().nullable(),
    wirelessGroupNums: z.string().nullable(),
    ssidMasks: z.string().nullable(),
    clientVpnDetails: ClientVpnDetailsSchema.nullable(),
    lldp: ClientLLdpSchema.nullish(),
    blockedMessage: z.string().nullish(),
    physicalPorts: z.array(z.string()),
    portType: z.string().nullable(),
    networkId: z.string(),
    hashedIp4: z.string(),
    onboardingScore: z.number().nullable(),
    performanceScore: z.number().nullable(),
  })
  .describe('ClientSchema');
/**
 * The type after zod's conversions, which matters for `firstSeen` and `lastSeen`, as they pass
 * through a preprocessing step.
 */
export type Client = z.output<typeof ClientSchema>;

export const ClientsSchema = z.array(ClientSchema).describe('ClientSchema');

/**
 * `networkId` fills the path, while the query parameters are copied one by one. A new variable
 * therefore becomes a query parameter only once it's listed here.
 */
const fetchClients = (variables: { networkId: string; timespan?: number; perPage?: number | null }) =>
  requestAllPages(ClientsSchema, buildUrl(clientsUrl, variables), {
    queryParams: {
      getInternalData: true,
      timespan: variables.timespan,
      perPage: variables.perPage ?? PAGE_SIZE,
    },
  });

/**
 * `useClientByIp` narrows the result of this hook, and the mutations that provision or name
 * clients list it in `refreshes`.
 */
export const useClients = createQuery({
  baseQueryKey: clientsKey,
  queryFn: fetchClients,
  requiredVariables: ['networkId'],
});

/** Returns the client with this IP address, by default this phone. `undefined` if none has it, false if there are no clients. */
export const useClientByIp = (networkId: MaybeId, ip?: string) =>
  useClients(
    { networkId },
    {
      // Works on the list that `useClients` delivers, so the search needs no endpoint of its own.
      // It compares with `ip` alone; a client known only by `ip6` isn't found by that address.
      select: (clients) => {
        // Callers must tell false from `undefined`: both are falsy, but only false says that the
        // list itself was empty.
        if (clients.length === 0) return false;
        // With `||`, an empty text falls back to the phone's address just as a missing one does.
        const address = ip || getIpAddress();
        // `client.ip` can be null, so comparing it with an address of null would pick the first
        // client without an IP address. The check prevents that match.
        return address ? clients.find((client) => client.ip === address) : undefined;
      },
    },
  );

// Number of clients, and of those with heavy usage

const clientsOverviewUrl = '/api/v1/networks/{networkId}/clients/overview';

export const ClientsOverviewSchema = z
  .object({
    counts: z.object({ total: z.number(), withHeavyUsage: z.number() }),
    usages: z.object({ average: z.number(), withHeavyUsageAverage: z.number() }),
  })
  .describe('ClientsOverviewSchema');

/**
 * The response is one object with totals and averages, not a list, so a single `request` is
 * enough.
 */
export const fetchClientsOverview = (variables: { networkId: string; timespan?: number }) =>
  request(ClientsOverviewSchema, 'GET', buildUrl(clientsOverviewUrl, variables), {
    queryParams: { timespan: variables.timespan },
  });

export const useClientsOverview = createQuery({
  baseQueryKey: clientsOverviewUrl,
  queryFn: fetchClientsOverview,
  requiredVariables: ['networkId'],
});

// Usage of clients, by application and over time

const applicationUsageUrl = '/api/v1/networks/{networkId}/clients/applicationUsage';
/**
 * Differs from the URL in the spelling of the placeholder, as `clientsKey` does.
 */
const applicationUsageKey = '/api/v1/networks/{network_id}/clients/applicationUsage';
const usageHistoriesUrl = '/api/v1/networks/{networkId}/clients/usageHistories';

/**
 * `received` may be missing while `sent` may not. Code that adds them needs a default: 5 plus
 * `undefined` gives NaN, not 5.
 */
export const ApplicationUsageSchema = z.object({
  application: z.string().nullable(),
  received: z.number().optional(),
  sent: z.number(),
});
export type ApplicationUsage = z.output<typeof ApplicationUsageSchema>;

export const ClientsApplicationUsageSchema = z
  .object({
    clientId: z.string(),
    clientIp: z.string().nullable(),
    clientMac: z.string(),
    applicationUsage: z.array(ApplicationUsageSchema),
  })
  .describe('ClientsApplicationUsageSchema');

export const ClientsApplicationUsageArraySchema = z.array(ClientsApplicationUsageSchema);

/**
 * `ts` remains a text after parsing, so code that needs a date has to convert it.
 */
export const ClientUsageHistorySchema = z.object({
  ts: z.string(),
  received: z.number(),
  sent: z.number(),
});

/**
 * `clientIp` must be a text here, whereas application usage also accepts null.
 */
export const NetworkClientsUsageHistorySchema = z.object({
  clientId: z.string(),
  clientIp: z.string(),
  clientMac: z.string(),
  usageHistory: z.array(ClientUsageHistorySchema),
});

export const NetworkClientsUsageHistoriesSchema = z.array(NetworkClientsUsageHistorySchema);

const fetchApplicationUsage = (variables: {
  networkId: string;
  /** Client ids. */
  clients?: string | string[];
  timespan?: number;
  perPage?: number | null;
}) => {
  const { clients, timespan, perPage } = variables;
  // The two defaults treat 0 differently. A `timespan` of 0 becomes `undefined` because of `||`,
  // but a `perPage` of 0 is kept by `??`; a `perPage` of null becomes 1000.
  return request(ClientsApplicationUsageArraySchema, 'GET', buildUrl(applicationUsageUrl, variables), {
    queryParams: { clients, timespan: timespan || undefined, perPage: perPage ?? PAGE_SIZE },
  });
};

/**
 * Takes `networkId` out for the path and sends whatever else the variables contain as query
 * parameters. A new variable thus reaches the server without a change to the function's body.
 */
const fetchUsageHistories = ({
  networkId,
  ...queryParams
}: {
  networkId: string;
  clients: string | string[];
  timespan?: number;
}) =>
  request(NetworkClientsUsageHistoriesSchema, 'GET', buildUrl(usageHistoriesUrl, { networkId }), {
    queryParams,
  });

export const useNetworkClientsApplicationUsage = createQuery({
  baseQueryKey: applicationUsageKey,
  queryFn: fetchApplicationUsage,
  requiredVariables: ['networkId'],
});

/**
 * `clients` is mandatory here, both in the type and in `requiredVariables`; application usage can
 * be requested without it.
 */
export const useNetworkClientsUsageHistories = createQuery({
  baseQueryKey: usageHistoriesUrl,
  queryFn: fetchUsageHistories,
  requiredVariables: ['networkId', 'clients'],
});

// Policies of clients

const policiesByClientUrl = '/api/v1/networks/{networkId}/policies/byClient';

const ApplianceAssignmentSchema = z.object({
  type: z.literal('appliance'),
  name: z.string(),
  groupPolicyId: z.string().optional(),
});

/**
 * Inherits the appliance's fields, so a field added there appears here too, and replaces `type`.
 * That literal separates the two shapes: after a check for `'ssid'`, TypeScript allows access to
 * `ssid`.
 */
const SsidAssignmentSchema = ApplianceAssignmentSchema.extend({
  type: z.literal('ssid'),
  ssid: z.object({ number: z.number() }),
});

/**
 * `assigned` may be empty, and may mix entries for the appliance with entries for SSIDs. The
 * literal `type` lets an entry match only one member of the union.
 */
export const PolicyByClientSchema = z
  .object({
    clientId: z.string(),
    mac: z.string(),
    name: z.string(),
    assigned: z.array(z.union([ApplianceAssignmentSchema, SsidAssignmentSchema])),
  })
  .describe('PolicyByClientSchema');
export type PolicyByClient = z.output<typeof PolicyByClientSchema>;

export const PoliciesByClientSchema = z.array(PolicyByClientSchema).describe('PoliciesByClientSchema');

/**
 * `||` turns empty texts and zeros into `undefined`, so `startingAfter: ''` or `timespan: 0`
 * counts as not given. Unlike the client list, this request has no default page size.
 */
const fetchPoliciesByClient = (variables: {
  networkId: string;
  perPage?: number;
  startingAfter?: string;
  endingBefore?: string;
  t0?: number | string;
  timespan?: number;
}) =>
  requestAllPages(PoliciesByClientSchema, buildUrl(policiesByClientUrl, variables), {
    queryParams: {
      perPage: variables.perPage || undefined,
      startingAfter: variables.startingAfter || undefined,
      endingBefore: variables.endingBefore || undefined,
      t0: variables.t0 || undefined,
      timespan: variables.timespan || undefined,
    },
  });

export const usePoliciesByClient = createQuery({
  baseQueryKey: policiesByClientUrl,
  queryFn: fetchPoliciesByClient,
  requiredVariables: ['networkId'],
});

// Assignment of policies to clients

const provisionClientsUrl = '/api/v1/networks/{networkId}/clients/provision';

/**
 * `as const` keeps the names as literals, from which `z.enum` derives a union instead of plain
 * `string`. The schemas for SSIDs and devices spread this list, so a name added here is accepted
 * in all three.
 */
export const BuiltInPolicyNames = ['Allowed', 'Blocked', 'Normal'] as const;
export const CustomGroupPolicyName = 'Group Policy';

const BuiltInPolicySchema = z.enum(BuiltInPolicyNames);
const SsidPolicySchema = z.enum([...BuiltInPolicyNames, CustomGroupPolicyName]);
/**
 * The widest of the three sets. 'Per connection' is valid only for the client as a whole, not
 * within the entry for an SSID or for the security appliance.
 */
const DevicePolicySchema = z.enum([...BuiltInPolicyNames, CustomGroupPolicyName, 'Per connection']);

/**
 * Only the MAC address is required, so a client without an id can be provisioned too.
 */
export const ClientProvisionInfoSchema = z.object({
  mac: z.string(),
  clientId: z.string().optional(),
  name: z.string().optional(),
  message: z.string().nullish(),
});

/**
 * Describes both the body that is sent and the response that is accepted, so a change affects both
 * directions. In `policiesBySsid`, `{ '3': { devicePolicy: 'Blocked' } }` concerns the SSID with
 * number 3 and needs no `groupPolicyId`.
 */
export const ProvisionClientsSchema = z
  .object({
    clients: z.array(ClientProvisionInfoSchema),
    devicePolicy: DevicePolicySchema,
    groupPolicyId: z.string().optional(),
    policiesBySecurityAppliance: z.object({ devicePolicy: BuiltInPolicySchema }).optional(),
    /** Keyed by the SSID's number. */
    policiesBySsid: z
      .record(z.string(), z.object({ devicePolicy: SsidPolicySchema, groupPolicyId: z.string().optional() }))
      .optional(),
  })
  .describe('ProvisionClientsSchema');
export type ProvisionClients = z.output<typeof ProvisionClientsSchema>;

const provisionClients = (variables: { networkId: string; body: ProvisionClients }) =>
  request(ProvisionClientsSchema, 'POST', buildUrl(provisionClientsUrl, variables), {
    body: JSON.stringify(variables.body),
  });

export const useCreateProvisionClients = createMutation({
  baseMutationKey: provisionClientsUrl,
  mutationFn: provisionClients,
  // The policies and the clients are separate queries with separate keys, so each has to be named
  // to be refreshed.
  refreshes: () => [usePoliciesByClient, useClients],
});

// The console's list of clients, which contains rows of values and the names of the columns

const clientListUrl = '/n/{networkEid}/manage/usage/client_list_json';

/**
 * Rows of the list aren't parsed with this schema. `OldClient` takes its types from here and the
 * rows are cast to it, so these types are assumptions about the server, not checks at run time.
 */
export const OldClientSchema = z.object({
  id: z.string(),
  description: z.string(),
  node_id: z.string(),
  connected_by: z.string(),
  ssid_name: z.string(),
  user: z.string(),
  user_src: z.string(),
  notes: z.string(),
  ip: z.string(),
  ip6: z.string(),
  ip6_local: z.string(),
  os: z.string(),
  capabilities: z.string(),
  client_features: z.string(),
  vlan: z.string(),
  named_vlan: z.string(),
  mac: z.string(),
  last_seen: z.number(),
  first_seen: z.number(),
  products: z.string(),
  recv: z.number(),
  sent: z.number(),
  has_pcc: z.string(),
  wired_group_num: z.string(),
  wireless_group_nums: z.string(),
  ssid_masks: z.string(),
  client_vpn_details: ClientVpnDetailsSchema.nullable(),
  lldp: ClientLLdpSchema,
  blocked_message: z.string(),
  group_policy_8021x: z.string(),
  physical_ports: z.array(z.string()),
  port_type: z.string(),
  device_type_prediction: z.string(),
  network_id: z.string(),
  hashed_ip4: z.string(),
  onboarding_score: z.number().nullable(),
  performance_score: z.number().nullable(),
  adaptive_policy_group: z.string(),
  adaptive_policy_sgt_src: z.string(),
  ov_serial_number: z.string(),
  ov_os_version: z.string(),
  ov_last_mdm_checkin: z.string(),
  ov_brelvin_app_version: z.string(),
  ov_owner_username: z.string(),
  ov_owner_email: z.string(),
  ov_owner_full_name: z.string(),
  is_trusted_access_device: z.string(),
});

export const OldClientsSchema = z.array(OldClientSchema).describe('OldClientsSchema');

/**
 * Checks only the outer shape. The meaning of a cell depends on `fields`, so cells are `unknown`
 * and a cell with an unexpected value still passes.
 */
const ClientListSchema = z.object({
  clients: z.array(z.array(z.unknown())),
  /** Manufacturers, keyed by the first three bytes of the MAC address. */
  ouis: z.record(z.string(), z.string().nullable()).optional(),
  fields: z.array(z.string()),
});
type ClientList = z.output<typeof ClientListSchema>;

/** The response may lack some columns. */
type OldClient = Partial<z.output<typeof OldClientSchema>> & { id: string; mac: string };

/** A client that was blocked before its first connection has no times. */
const fromSeconds = (seconds: number | null | undefined) =>
  seconds === undefined || seconds === null ? undefined : new Date(seconds * 1000);

/** Ids of group policies and bit masks of SSIDs may arrive as numbers, but the app compares and splits them as texts. */
const asText = <Value>(value: Value): Value | string => (typeof value === 'number' ? String(value) : value);

/**
 * The keys include the colons: '00:11:22:33:44:55' is looked up as '00:11:22'. The match is exact,
 * so upper and lower case must agree. The result is null for an empty address, and `undefined` if
 * the table is missing or lacks the prefix.
 */
const manufacturerOf = (mac: string, ouis: ClientList['ouis']) => (mac ? ouis?.[mac.slice(0, 8)] : null);

/**
 * Renames the columns and drops those without a public counterpart, such as `named_vlan`; a new
 * column has to be added here to get through. Missing columns stay `undefined`, except that
 * missing counts become 0: with `sent` 300 and no `recv`, `total` is 300. The result isn't parsed
 * with `ClientSchema`, so fields that are mandatory there can be `undefined` here.
 */
const toPublicClient = (client: OldClient, ouis: ClientList['ouis']) => ({
  id: client.id,
  mac: client.mac,
  description: client.description,
  ip: client.ip,
  ip6: client.ip6,
  ip6Local: client.ip6_local,
  user: client.user,
  firstSeen: fromSeconds(client.first_seen),
  lastSeen: fromSeconds(client.last_seen),
  manufacturer: manufacturerOf(client.mac, ouis),
  os: client.os,
  deviceTypePrediction: client.device_type_prediction,
  ssidName: client.ssid_name,
  vlan: client.vlan,
  usage: {
    sent: client.sent ?? 0,
    recv: client.recv ?? 0,
    total: (client.sent ?? 0) + (client.recv ?? 0),
  },
  notes: client.notes,
  groupPolicy8021x: client.group_policy_8021x,
  adaptivePolicyGroup: client.adaptive_policy_group,
  nodeId: client.node_id,
  connectedBy: client.connected_by,
  userSrc: client.user_src,
  capabilities: client.capabilities,
  clientFeatures: client.client_features,
  products: client.products,
  wiredGroupNum: asText(client.wired_group_num),
  wirelessGroupNums: asText(client.wireless_group_nums),
  ssidMasks: asText(client.ssid_masks),
  clientVpnDetails: client.client_vpn_details,
  lldp: client.lldp,
  blockedMessage: client.blocked_message,
  physicalPorts: client.physical_ports,
  portType: client.port_type,
  networkId: client.network_id,
  hashedIp4: client.hashed_ip4,
  onboardingScore: client.onboarding_score,
  performanceScore: client.performance_score,
});

/** Converts the console's list to the fields of the public API, keyed by id. Throws if the response contains no list. */
export const mapFromPrivateToPublicEndpoint = ({ clients, ouis, fields }: Partial<ClientList>) => {
  // An empty `clients` array is valid and gives an empty object; only a missing list or missing
  // column names are an error.
  if (!clients || !fields) throw new Error(INVALID_RESPONSE);
  // If two rows have the same id, the later one replaces the earlier, as `Object.fromEntries`
  // keeps the last value of a key.
  return Object.fromEntries(
    clients.map((row) => {
      // Pairs each column name with the cell at the same position: fields `['id', 'mac']` and row
      // `['k1', '00:11:22:33:44:55']` give `{ id: 'k1', mac: '00:11:22:33:44:55' }`. A short row
      // leaves its last columns `undefined`, and surplus cells are dropped. The cast relies on
      // `fields` containing `id` and `mac`, as the id becomes the key of the result.
      const client = Object.fromEntries(fields.map((name, i) => [name, row[i]])) as OldClient;
      return [client.id, toPublicClient(client, ouis)];
    }),
  );
};

const fetchPrivateClientList = (variables: {
  networkEid: MaybeId;
  /** Only clients that are blocked, limited or always allowed. */
  filter?: 'listed';
}) =>
  request(ClientListSchema, 'GET', buildUrl(clientListUrl, variables), {
    queryParams: { filter: variables.filter },
  });

/**
 * Delivers the rows as they arrived. Whoever needs the public field names has to pass the data
 * through `mapFromPrivateToPublicEndpoint`.
 */
export const usePrivateClientListJson = createQuery({
  baseQueryKey: clientListUrl,
  queryFn: fetchPrivateClientList,
});

// Naming a client

const clientNameUrl = '/n/{encryptedNetworkId}/manage/usage/update_lcd';

/**
 * Being `async`, it reports a missing network id as a rejected promise rather than an exception at
 * the call, so it fails in the same way as a failed request.
 */
const updateClientName = async (variables: {
  encryptedNetworkId: MaybeId;
  clientId: string;
  name: string;
}) => {
  if (!variables.encryptedNetworkId) throw new Error('Invalid network id');
  // `z.unknown()` accepts whatever the server answers, so the result tells nothing about the new
  // name; callers see it through the refreshed queries.
  return request(z.unknown(), 'POST', buildUrl(clientNameUrl, variables), {
    body: JSON.stringify({ id: variables.clientId, desc: variables.name }),
  });
};

export const useUpdateClientName = createMutation({
  baseMutationKey: clientNameUrl,
  mutationFn: updateClientName,
  // Both lists carry a description of the client, so either would keep showing the old name if it
  // were left out.
  refreshes: () => [useClients, usePrivateClientListJson],
});

// Rules that sort traffic by application

const counterSetsUrl = '/n/{encryptedNetworkId}/manage/usage/counter_sets';

export const RuleSchema = z.object({
  guid: z.string(),
  name: z.string(),
  color: z.string().optional(),
  group: z.string().optional(),
});

export const CounterSetRulesetSchema = z.object({
  name: z.string(),
  rules: z.record(z.string(), RuleSchema),
});

/**
 * All four sets are required, and zod strips sets with other keys. `RUsageSchema` and
 * `RUsageSrcSchema` use the same keys, so keep the three in step when a set is added.
 */
export const CounterSetsSchema = z.object({
  '19': CounterSetRulesetSchema,
  '20': CounterSetRulesetSchema,
  '21': CounterSetRulesetSchema,
  '31': CounterSetRulesetSchema,
});
export type CounterSets = z.output<typeof CounterSetsSchema>;

const fetchCounterSets = (variables: { encryptedNetworkId: string }) =>
  request(CounterSetsSchema, 'GET', buildUrl(counterSetsUrl, variables));

export const useCounterSets = createQuery({
  baseQueryKey: counterSetsUrl,
  queryFn: fetchCounterSets,
  requiredVariables: ['encryptedNetworkId'],
});

// Traffic of a network, over time and by rule

const networkUseblocksUrl = '/n/{encryptedNetworkId}/manage/usage/network_useblocks';

/**
 * Must equal the name of the field in `NetworkUsageblocksSchema`.
 */
export const RUSAGE_SOURCE = 'rusage_src';

/** Kibibytes downloaded and uploaded, keyed by rule. */
export const ApplicationUsageUploadDownloadSchema = z
  .record(z.string(), z.tuple([z.number(), z.number()]))
  .optional();

/**
 * Unlike the sets of rules, each entry may be missing, so check it before reading a rule. The pair
 * `[2048, 512]` means 2 MiB downloaded and 0.5 MiB uploaded.
 */
export const RUsageSchema = z.object({
  '19': ApplicationUsageUploadDownloadSchema,
  '20': ApplicationUsageUploadDownloadSchema,
  '21': ApplicationUsageUploadDownloadSchema,
  '31': ApplicationUsageUploadDownloadSchema,
});

const SourcesSchema = z.record(z.string(), z.string()).optional();

export const RUsageSrcSchema = z.object({
  '19': SourcesSchema,
  '20': SourcesSchema,
  '21': SourcesSchema,
  '31': SourcesSchema,
});

/** The end of a period in Unix seconds, and the kibibytes received and sent in that period. */
export const NetUseBlocksSchema = z.tuple([z.number(), z.number(), z.number()]);
export type NetUseBlocks = z.output<typeof NetUseBlocksSchema>;

/**
 * `fullt1` must be present even when it's null. In `netuseblocks` the position gives the meaning:
 * `[1700000000, 10, 4]` is a period that ended at that second, with 10 KiB received and 4 KiB
 * sent.
 */
export const NetworkUsageblocksSchema = z.object({
  t0: z.number(),
  t1: z.number(),
  rusage: RUsageSchema,
  rusage_src: RUsageSrcSchema,
  fullt1: z.number().nullable(),
  netuseblocks: z.array(NetUseBlocksSchema),
});
export type NetworkUsageblocks = z.output<typeof NetworkUsageblocksSchema>;

const fetchNetworkUsageblocks = (variables: {
  encryptedNetworkId: string;
  timespan?: number;
  /** The number of one SSID, or `ALL_SSIDS`. */
  ssid?: number;
}) => {
  const { timespan, ssid } = variables;
  // `filter` is left `undefined` for all SSIDs. The test is `isAllSSIDs` rather than truthiness,
  // since a number of 0 is falsy too.
  return request(NetworkUsageblocksSchema, 'GET', buildUrl(networkUseblocksUrl, variables), {
    queryParams: { timespan, filter: isAllSSIDs(ssid) ? undefined : ssid },
  });
};

export const useNetworkUsageblocks = createQuery({
  baseQueryKey: networkUseblocksUrl,
  queryFn: fetchNetworkUsageblocks,
  requiredVariables: ['encryptedNetworkId'],
});
