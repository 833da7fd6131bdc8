/*
 * Describes and fetches organisations, their networks, node groups, features and device counts.
 * Each section pairs a URL template with a Zod schema; a fetch function sends the request through
 * that schema, and a hook uses the template as its base key. The data comes from two kinds of
 * endpoint: '/api/v1' paths that take plain ids, and console paths with snake_case fields, some of
 * which take encrypted ids. Several hooks build on others' data, so a change to the network list
 * also reaches useOrgNetwork and the refresh after a deletion.
 */
import { z } from 'zod';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Organisations

const organizationsUrl = '/api/v1/organizations';
const organizationUrl = '/api/v1/organizations/{organizationId}';

/**
 * api, cloud and management are required, so an organisation without one of them doesn't fit. Only
 * the region's name and shardId may be null.
 */
export const OrganizationSchema = z.object({
  id: z.string(),
  name: z.string(),
  url: z.string(),
  api: z.object({ enabled: z.boolean() }),
  cloud: z.object({ region: z.object({ name: z.string().nullable() }) }),
  management: z.object({ details: z.array(z.object({ name: z.string(), value: z.string() })) }),
  shardId: z.number().nullable(),
  /** The encrypted id, which names the organisation in the console's URLs. */
  eid: z.string(),
});
export type Organization = z.output<typeof OrganizationSchema>;

const fetchOrganizations = () => request(z.array(OrganizationSchema), 'GET', organizationsUrl);

const fetchOrganization = (variables: { organizationId: string }) =>
  request(OrganizationSchema, 'GET', buildUrl(organizationUrl, variables));

/**
 * The fetch function takes no variables, so their type can't be inferred from it and is written
 * out. Record<string, never> means that callers pass an empty object.
 */
export const useOrganizations = createQuery<Organization[], Record<string, never>>({
  baseQueryKey: organizationsUrl,
  queryFn: fetchOrganizations,
});

export const useOrganization = createQuery({
  baseQueryKey: organizationUrl,
  queryFn: fetchOrganization,
  requiredVariables: ['organizationId'],
});

// Networks of an organisation

const orgNetworksUrl = '/api/v1/organizations/{organizationId}/networks';

/**
 * eid and ngIds may be missing, so code that builds a console URL from them has to handle
 * undefined. Product types are free text here, unlike in NetworkSchema.
 */
export const OrgNetworkSchema = z.object({
  /** The encrypted id, which names the network in the console's URLs. */
  eid: z.string().optional(),
  enrollmentString: z.string().nullable(),
  id: z.string(),
  isBoundToConfigTemplate: z.boolean().optional(),
  name: z.string(),
  /** The node groups, keyed by product type. */
  ngIds: z.record(z.string(), z.object({ ngId: z.string(), ngEid: z.string() })).optional(),
  notes: z.string().nullable(),
  organizationId: z.string(),
  productTypes: z.array(z.string()),
  tags: z.array(z.string()),
  timeZone: z.string(),
  url: z.string(),
});
export type OrgNetwork = z.output<typeof OrgNetworkSchema>;

const OrgNetworksSchema = z.array(OrgNetworkSchema).describe('OrgNetworksSchema');

/**
 * Asks for one page of up to 10,000 networks and follows no next page. useOrgNetwork can find only
 * what this page holds.
 */
const fetchOrgNetworks = (variables: { organizationId: string }) =>
  request(OrgNetworksSchema, 'GET', buildUrl(orgNetworksUrl, variables), {
    queryParams: { perPage: 10_000 },
  });

export const useOrgNetworks = createQuery({
  baseQueryKey: orgNetworksUrl,
  queryFn: fetchOrgNetworks,
  requiredVariables: ['organizationId'],
});

/**
 * Picks one network out of the list that useOrgNetworks holds instead of asking for it alone. Only
 * the organisation's id is passed as a variable, so several networks of one organisation can share
 * the same request.
 */
export const useOrgNetwork = ({
  organizationId,
  networkId,
}: {
  organizationId: MaybeId;
  networkId: MaybeId;
}) =>
  useOrgNetworks(
    { organizationId },
    {
      enabled: Boolean(organizationId && networkId),
      // Gives undefined if the list has no such network, so missing data here doesn't always mean
      // that it is still loading.
      select: (networks) => networks.find(({ id }) => id === networkId),
    },
  );

// One network

const networkUrl = '/api/v1/networks/{networkId}';

/**
 * The product types are a closed list: a value outside it fails this schema, though
 * OrgNetworkSchema would accept it. There is no eid here, so code that needs the encrypted id must
 * take it from OrgNetworkSchema.
 */
export const NetworkSchema = z
  .object({
    enrollmentString: z.string().nullable(),
    id: z.string(),
    isBoundToConfigTemplate: z.boolean().optional(),
    name: z.string(),
    notes: z.string().nullable(),
    organizationId: z.string(),
    productTypes: z.array(
      z.enum([
        'wireless',
        'appliance',
        'switch',
        'camera',
        'cellularGateway',
        'sensor',
        'orvanta',
        'plavetto',
      ]),
    ),
    tags: z.array(z.string()),
    timeZone: z.string(),
    url: z.string(),
  })
  .describe('NetworkSchema');
export type Network = z.output<typeof NetworkSchema>;

const fetchNetwork = (variables: { networkId: string }) =>
  request(NetworkSchema, 'GET', buildUrl(networkUrl, variables));

const deleteNetwork = (variables: { networkId: string }) =>
  request(NetworkSchema, 'DELETE', buildUrl(networkUrl, variables));

export const useNetwork = createQuery({
  baseQueryKey: networkUrl,
  queryFn: fetchNetwork,
  requiredVariables: ['networkId'],
});

/**
 * Takes only the network's id; the organisation it belonged to isn't needed for the request.
 */
export const useDeleteNetwork = createMutation({
  baseMutationKey: networkUrl,
  mutationFn: deleteNetwork,
  // The organisation's list would otherwise go on showing the deleted network, and so would
  // useOrgNetwork, which selects from it.
  refreshes: () => [useOrgNetworks],
});

// All organisations and networks that the user administers, from the console

const administeredOrgsUrl = '/n/{nodeGroupEncryptedId}/manage/organization/administered_orgs';

/**
 * The encrypted id goes into the path: 'hArb0ac' gives
 * '/n/hArb0ac/manage/organization/administered_orgs'.
 */
export const buildAdministeredOrgUrl = (variables: { nodeGroupEncryptedId: MaybeId }) =>
  buildUrl(administeredOrgsUrl, variables);

/**
 * The network types are spelled differently from the product types in NetworkSchema, for instance
 * 'cellular_gateway' here and 'cellularGateway' there, so the two can't be compared directly. A
 * type outside the list fails the schema.
 */
export const AdministeredOrgNodeGroupSchema = z
  .object({
    id: z.string(),
    n: z.string(),
    t: z.string(),
    eid: z.string(),
    locale_id: z.string(),
    config_template_ng_id: z.string().nullable(),
    network_type: z.enum(['camera', 'cellular_gateway', 'sensor', 'switch', 'wired', 'wireless']),
    network_tags: z.string().nullable(),
    time_zone: z.string(),
    node_group_mtime: z.number(),
    node_group_ctime: z.number(),
    can_read: z.boolean(),
    can_write: z.boolean(),
    has_wireless: z.boolean(),
    has_wired: z.boolean(),
    has_vm_concentrator: z.boolean(),
    has_pcc: z.boolean(),
    has_switch: z.boolean(),
    has_phone: z.boolean(),
    is_virtual: z.boolean(),
    is_config_template: z.boolean(),
    has_sensor: z.boolean(),
    has_cellular_gateway: z.boolean(),
    is_template_child: z.boolean(),
  })
  .describe('AdministeredOrgNodeGroupSchema');
export type AdministeredOrgNodeGroup = z.output<typeof AdministeredOrgNodeGroupSchema>;

/**
 * The fields for the kinds of device are all optional, so a locale may have any mixture of them.
 */
export const LocaleSchema = z
  .object({
    id: z.string(),
    name: z.string(),
    is_config_template: z.boolean(),
    switch: z.string().optional(),
    camera: z.string().optional(),
    wireless: z.string().optional(),
    wired: z.string().optional(),
    sensor: z.string().optional(),
    tag: z.string().optional(),
    is_template_child: z.boolean(),
  })
  .describe('LocaleSchema');

/**
 * Two levels of records: organisations on the outside, and in each one its node groups, keyed by
 * their ids. getNodeGroupFromAdministeredOrgs relies on those inner keys.
 */
export const AdministeredOrgsSchema = z
  .record(
    z.string(),
    z.object({
      id: z.string(),
      eid: z.string(),
      uid: z.string(),
      org_admin_type: z.string().nullable(),
      name: z.string(),
      num_networks: z.number(),
      num_visible_networks: z.number(),
      shard_id: z.number(),
      block_tavrin_admins: z.boolean(),
      is_demo: z.boolean(),
      node_groups: z.record(z.string(), AdministeredOrgNodeGroupSchema),
      locales: z.record(z.string(), LocaleSchema),
    }),
  )
  .describe('AdministeredOrgsSchema');
export type AdministeredOrgs = z.output<typeof AdministeredOrgsSchema>;

export const fetchAdministeredOrgs = (variables: { nodeGroupEncryptedId: MaybeId }) =>
  request(AdministeredOrgsSchema, 'GET', buildAdministeredOrgUrl(variables));

/**
 * Sets no requiredVariables, and the type lets the id be missing, so a caller has to see to it
 * that there is one.
 */
export const useAdministeredOrgs = createQuery({
  baseQueryKey: administeredOrgsUrl,
  queryFn: fetchAdministeredOrgs,
});

/**
 * Looks for the first organisation whose node_groups has the id as a key, then reads the group
 * from it. Object.hasOwn ignores inherited names, so an id such as 'constructor' finds nothing. If
 * no organisation has the group, the result is undefined.
 */
export const getNodeGroupFromAdministeredOrgs = (
  organizations: AdministeredOrgs,
  nodeGroupId: string,
): AdministeredOrgNodeGroup | undefined =>
  Object.values(organizations).find(({ node_groups }) => Object.hasOwn(node_groups, nodeGroupId))
    ?.node_groups[nodeGroupId];

// Node groups

const nodeGroupsUrl = '/node_groups/';
const nodeGroupUrl = '/node_groups/{nodeGroupId}';

/**
 * Ids are kept as text. One like '641762946900443002' is larger than 9,007,199,254,740,991, the
 * last integer up to which a JavaScript number is exact, so converting it would change its final
 * digits. Lists typed as unknown are accepted with any content and need a check before use.
 */
export const NodeGroupSchema = z.object({
  id: z.string(),
  name: z.string(),
  type: z.string(),
  country_code: z.string(),
  organization_id: z.string(),
  locale_id: z.string(),
  tag: z.string(),
  eid: z.string(),
  txpow_control: z.string(),
  config_template_node_group_id: z.string(),
  time_zone: z.string(),
  ap_port_profile_id: z.string(),
  is_config_template: z.boolean(),
  has_firmware_eco: z.boolean(),
  has_hollenby: z.boolean(),
  push_url_enabled: z.boolean(),
  has_wireless: z.boolean(),
  has_wired: z.boolean(),
  has_switch: z.boolean(),
  has_vm_concentrator: z.boolean(),
  has_pcc: z.boolean(),
  supports_ap_port_profiles: z.boolean(),
  supports_usb_configs: z.boolean(),
  has_6ghz_capability: z.boolean(),
  is_missing_floorplans: z.boolean(),
  ipv6_enabled: z.boolean(),
  has_ipv6_support: z.boolean(),
  ipv6_capable: z.boolean(),
  has_adaptive_policy_enabled: z.boolean(),
  has_yz_ipv6_internal: z.boolean(),
  has_phone: z.boolean().nullable(),
  ipv6_enabled_node: z.boolean().nullable(),
  ap_port_profiles: z.array(z.unknown()),
  pcc_ad_config: z.object({
    active_directory_servers: z.array(z.unknown()),
    active_directory_available: z.boolean(),
    active_directory_groups: z.array(z.unknown()),
    active_directory_enabled: z.boolean(),
  }),
  firmware: z
    .object({
      has_pending_upgrade: z.boolean(),
      has_available_upgrade: z.boolean(),
      current_version: z.string(),
      pending_version: z.string().nullable(),
      has_staggered_nodes: z.boolean().nullable(),
      staggered_by_tavrin: z.boolean().nullable(),
      firmware_upgrade_batch_id: z.string().nullable(),
    })
    .optional(),
});
export type NodeGroup = z.output<typeof NodeGroupSchema>;

export const NodeGroupsSchema = z.array(NodeGroupSchema);

/**
 * Sent with both node group requests, for one group and for all, so that they ask for the same
 * details. firmware is still optional in the schema, so readers must allow for its absence.
 */
const withFirmware = { 'with[with_firmware]': true };

const fetchNodeGroups = () => request(NodeGroupsSchema, 'GET', nodeGroupsUrl, { queryParams: withFirmware });

const fetchNodeGroup = (variables: { nodeGroupId: MaybeId }) =>
  request(NodeGroupSchema, 'GET', buildUrl(nodeGroupUrl, variables), { queryParams: withFirmware });

/**
 * Takes no variables at all; callers pass undefined, not the empty object that useOrganizations
 * expects.
 */
export const useNodeGroups = createQuery({
  baseQueryKey: nodeGroupsUrl,
  queryFn: fetchNodeGroups,
});

export const useNodeGroup = createQuery({
  baseQueryKey: nodeGroupUrl,
  queryFn: fetchNodeGroup,
});

// Features that are on or off for an organisation

const featuresUrl = '/testbed/api/v0/organizations/{organizationId}/nfos/org_nfos';

/**
 * The features come as a list of pairs, not as an object keyed by name. To learn whether one is
 * on, find its entry by feature and read enabled; a name that isn't listed gives no entry.
 */
export const NFOsSchema = z.object({
  features: z.array(z.object({ enabled: z.boolean(), feature: z.string() })),
});
export type NFOs = z.output<typeof NFOsSchema>;

export const fetchNFOs = (variables: { organizationId: MaybeId }) =>
  request(NFOsSchema, 'GET', buildUrl(featuresUrl, variables));

export const useNFOs = createQuery({
  baseQueryKey: featuresUrl,
  queryFn: fetchNFOs,
});

// Devices of all organisations, counted by status

const deviceOverviewUrl = '/api/v1/administered/global/overview/organizations/devices/overview';

/**
 * The counts that an organisation's total and its products have in common. There is no online
 * here, because the organisation's own statuses are described without it.
 */
const StatusCountsSchema = z.object({
  alerting: z.number(),
  dormant: z.number(),
  offline: z.number(),
});

/**
 * Only the counts of a single product have online. For a whole organisation they have to be added
 * up: 2 cameras and 3 switches online make 5.
 */
const ProductStatusCountsSchema = StatusCountsSchema.extend({ online: z.number() });

/**
 * Has one result for each organisation, with its devices counted in total, by status and by
 * product. Each product is optional, so a sum over them must treat a missing one as none.
 */
export const GlobalOrgDeviceOverviewSchema = z
  .object({
    errors: z.array(z.string()),
    result: z.array(
      z.object({
        counts: z.object({
          networks: z.number(),
          total: z.number(),
          statuses: StatusCountsSchema.extend({
            byProductType: z.object({
              camera: ProductStatusCountsSchema.optional(),
              cellularGateway: ProductStatusCountsSchema.optional(),
              sensor: ProductStatusCountsSchema.optional(),
              switch: ProductStatusCountsSchema.optional(),
              wired: ProductStatusCountsSchema.optional(),
              wireless: ProductStatusCountsSchema.optional(),
            }),
          }),
        }),
        organization: z.object({
          id: z.string(),
          isRestricted: z.boolean(),
          isShutdown: z.boolean(),
          name: z.string(),
        }),
      }),
    ),
  })
  .describe('GlobalOrgDeviceOverviewSchema');
export type GlobalOrgDeviceOverview = z.output<typeof GlobalOrgDeviceOverviewSchema>;

const fetchGlobalOrgDeviceOverview = () => request(GlobalOrgDeviceOverviewSchema, 'GET', deviceOverviewUrl);

/**
 * As with useOrganizations, the types are written out because the fetch function has no variables,
 * and callers pass an empty object.
 */
export const useGlobalOrgDeviceOverview = createQuery<GlobalOrgDeviceOverview, Record<string, never>>({
  baseQueryKey: deviceOverviewUrl,
  queryFn: fetchGlobalOrgDeviceOverview,
});
