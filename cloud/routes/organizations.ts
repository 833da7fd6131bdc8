/*
 * Serves organisations and their networks, both through the public API and in the formats of the
 * console screens. Handlers resolve the path's id through the lookups, which also check access,
 * and then read or change the objects in call.world directly. A new network gets its Wi-Fi and
 * VLAN records in the same step, and a new organisation gets an admin entry and a first network.
 * Opening an organisation's overview stores its id in the session, and routes without an
 * organisation in their path depend on that.
 */
import { createHash } from 'node:crypto';
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import { newAdmin } from '../world/admins';
import { type Network, newNetwork, newOrganization } from '../world/business';
import type { Device, Status } from '../world/hardware';
import { newVlan } from '../world/vlans';
import { createSsids } from '../world/wireless';
import { devicesOf, networkOf, organizationByEid, organizationOf, partByEid, partById } from './lookups';
import { setting } from './settings';

const STATUSES: Status[] = ['online', 'alerting', 'offline', 'dormant'];
/**
 * Every status gets a number, also when it is 0, so readers needn't handle missing keys. Two
 * online devices give online 2 and 0 for the other three.
 */
export const countByStatus = (devices: Device[]) =>
  Object.fromEntries(
    STATUSES.map((status) => [status, devices.filter((one) => one.status === status).length]),
  );

/**
 * Trimming comes before the length check, so a name made of spaces is refused and the stored name
 * has no spaces at its ends.
 */
const Name = z.string().trim().min(1).max(127);
export const TimeZone = z.string().refine((zone) => {
  try {
    // Intl throws a RangeError for a zone it doesn't know, so building a formatter is the test;
    // the formatter itself isn't used.
    return Boolean(new Intl.DateTimeFormat('en', { timeZone: zone }));
  } catch {
    return false;
  }
}, 'is not a known time zone');

/**
 * Goes by membership alone. A user with helpsAll can open other organisations by id, but doesn't
 * see them in these lists.
 */
const ownOrganizations = ({ world, session }: Call) =>
  world.organizations.filter(({ id }) => session.user.organizationIds.includes(id));

const networksOf = (call: Call, organizationId: string): Network[] =>
  call.world.networks.filter((network) => network.organizationId === organizationId);

/** Returns an id that looks like the encrypted ids of the real cloud. */
const encryptedId = (seed: string) => createHash('sha256').update(seed).digest('base64url').slice(0, 7);

/**
 * Does no access check, so callers must pass an organisation that they have already resolved or
 * just created. Names must be unique within one organisation, and the comparison is exact, so
 * "Office" and "office" can both exist.
 */
const addNetwork = (call: Call, organizationId: string, name: string, timeZone: string): Network => {
  if (networksOf(call, organizationId).some((network) => network.name === name)) {
    throw refuse(400, 'Validation failed: Name has already been taken');
  }
  // All ids of a site grow from these digits. If nextId gives 57, the site is L_641762946957 and
  // its node groups end in 571, 572 and 573 for appliance, switch and wireless.
  const digits = `6417629469${call.world.nextId()}`;
  const part = (n: number) => ({ ngId: `${digits}${n}`, ngEid: encryptedId(`${digits}${n}`) });
  const network = newNetwork({
    id: `L_${digits}`,
    eid: encryptedId(digits),
    organizationId,
    name,
    timeZone,
    productTypes: ['appliance', 'switch', 'wireless'],
    ngIds: { appliance: part(1), switch: part(2), wireless: part(3) },
  });
  call.world.networks.push(network);
  // SSIDs and VLANs are kept in maps keyed by the network's id, so they are filled here, together
  // with the network itself.
  call.world.ssids.set(network.id, createSsids(network));
  call.world.vlans.set(network.id, [newVlan(network.id, 1, 'Default', 128)]);
  return network;
};

const removeNetwork = (call: Call) => {
  const network = networkOf(call);
  // Devices point to their network by id, so the network must be empty before it goes.
  if (devicesOf(call, { network }).length > 0) {
    throw refuse(400, 'Cannot delete a network that still has devices');
  }
  // Comparing by identity works because networkOf returns the very object from this list.
  call.world.networks = call.world.networks.filter((other) => other !== network);
};

/** A new organisation comes with a first site, so that its owner has somewhere to put hardware. */
export const addOrganization = (call: Call, name: string, ownerEmail: string, timeZone: string) => {
  const id = call.world.nextId();
  const organization = newOrganization(id, encryptedId(id), name, 1);
  // The owner may have no account yet. The admin entry is then made with the email address as its
  // name, and no user gains membership.
  const owner = call.world.users.find((user) => user.email === ownerEmail);
  call.world.organizations.push(organization);
  owner?.organizationIds.push(id);
  call.world.admins.push(
    newAdmin({
      id: call.world.nextId(),
      organizationId: id,
      name: owner?.name ?? ownerEmail,
      email: ownerEmail,
      orgAccess: 'full',
    }),
  );
  // The id is new, so the organisation has no networks yet and the check for a taken name can't
  // fail here.
  addNetwork(call, id, name, timeZone);
  return organization;
};

const loginSecurity = setting({
  path: '/api/v1/organizations/{organizationId}/loginSecurity',
  // The lookup is there for its access check. The casts widen the types, since a bare null or an
  // empty array would otherwise be inferred too narrowly for later numbers and ranges.
  initial: (call) => {
    organizationOf(call);
    return {
      accountLockoutAttempts: null as number | null,
      idleTimeoutMinutes: null as number | null,
      numDifferentPasswords: 0,
      passwordExpirationDays: null as number | null,
      enforceAccountLockout: false,
      enforceDifferentPasswords: false,
      enforceIdleTimeout: false,
      enforceLoginIpRanges: false,
      enforcePasswordExpiration: false,
      enforceStrongPasswords: true,
      enforceTwoFactorAuth: false,
      loginIpRanges: [] as string[],
      apiAuthentication: { ipRestrictionsForKeys: { enabled: false, ranges: [] as string[] } },
    };
  },
  change: z
    .strictObject({
      accountLockoutAttempts: z.number().nullable(),
      idleTimeoutMinutes: z.number().nullable(),
      numDifferentPasswords: z.number(),
      passwordExpirationDays: z.number().nullable(),
      enforceAccountLockout: z.boolean(),
      enforceDifferentPasswords: z.boolean(),
      enforceIdleTimeout: z.boolean(),
      enforceLoginIpRanges: z.boolean(),
      enforcePasswordExpiration: z.boolean(),
      enforceStrongPasswords: z.boolean(),
      enforceTwoFactorAuth: z.boolean(),
      loginIpRanges: z.array(z.string()),
      apiAuthentication: z.object({
        ipRestrictionsForKeys: z.object({ enabled: z.boolean(), ranges: z.array(z.string()) }),
      }),
    })
    .partial(),
});

/**
 * Describes either one node group or a whole site, depending on what the id matches in partById.
 * With a product, the eid, firmware and has_ flags are about that product; without one, the tag is
 * 'combined' and they cover the site.
 */
const nodeGroup = (call: Call, id: string) => {
  const { network, product } = partById(call, id);
  // A node group has only its own product, while a whole site has all those listed in
  // productTypes.
  const has = (type: string) => (product ? product === type : network.productTypes.includes(type));
  return {
    id,
    name: network.name,
    type: 'node_group',
    country_code: 'GB',
    organization_id: network.organizationId,
    locale_id: network.id.slice(2),
    tag: product ?? 'combined',
    eid: product ? network.ngIds?.[product]?.ngEid : network.eid,
    txpow_control: 'auto',
    config_template_node_group_id: '',
    time_zone: network.timeZone,
    ap_port_profile_id: '',
    is_config_template: false,
    has_firmware_eco: false,
    has_hollenby: true,
    push_url_enabled: false,
    has_wireless: has('wireless'),
    has_wired: has('appliance'),
    has_switch: has('switch'),
    has_vm_concentrator: false,
    has_pcc: false,
    supports_ap_port_profiles: false,
    supports_usb_configs: false,
    has_6ghz_capability: false,
    is_missing_floorplans: true,
    ipv6_enabled: false,
    has_ipv6_support: true,
    ipv6_capable: true,
    has_adaptive_policy_enabled: false,
    has_yz_ipv6_internal: false,
    has_phone: null,
    ipv6_enabled_node: null,
    ap_port_profiles: [],
    pcc_ad_config: {
      active_directory_servers: [],
      active_directory_available: false,
      active_directory_groups: [],
      active_directory_enabled: false,
    },
    firmware: {
      has_pending_upgrade: false,
      has_available_upgrade: false,
      current_version: devicesOf(call, { network, product })[0]?.firmware ?? 'none',
      pending_version: null,
      has_staggered_nodes: null,
      staggered_by_tavrin: null,
      firmware_upgrade_batch_id: null,
    },
  };
};

/**
 * Gives the ids under which nodeGroup can find the parts of a site: one for each node group, or
 * the site's own id without its prefix if it has none.
 */
const partIds = (network: Network) =>
  network.ngIds ? Object.values(network.ngIds).map(({ ngId }) => ngId) : [network.id.slice(2)];

/**
 * The console's names for the products. administeredOrganizations and deviceOverview both use
 * them, and deviceOverview also goes through the keys to list the products.
 */
const NETWORK_TYPES: Record<string, string> = { appliance: 'wired', switch: 'switch', wireless: 'wireless' };

/** Every organisation that the user administers, in the console's format. */
const administeredOrganizations = (call: Call) => {
  // Only checks that the network in the path can be reached. The answer covers all organisations
  // of the user, whichever network was named.
  partByEid(call);
  return Object.fromEntries(
    ownOrganizations(call).map((organization) => {
      const networks = networksOf(call, organization.id);
      // A site without node groups is shown as a single group under its first product type, with
      // the site's own id and eid. All groups of a site carry the same locale_id, which ties them
      // to the entry in locales.
      const groups = networks.flatMap((network) =>
        Object.entries(
          network.ngIds ?? { [network.productTypes[0]]: { ngId: network.id.slice(2), ngEid: network.eid } },
        ).map(([product, { ngId, ngEid }]) => [
          ngId,
          {
            id: ngId,
            n: network.name,
            t: product,
            eid: ngEid,
            locale_id: network.id.slice(2),
            config_template_ng_id: null,
            network_type: NETWORK_TYPES[product],
            network_tags: null,
            time_zone: network.timeZone,
            node_group_mtime: 1_772_442_720,
            node_group_ctime: 1_772_442_720,
            can_read: true,
            can_write: !call.session.user.readOnly,
            has_wireless: product === 'wireless',
            has_wired: product === 'appliance',
            has_vm_concentrator: false,
            has_pcc: false,
            has_switch: product === 'switch',
            has_phone: false,
            is_virtual: false,
            is_config_template: false,
            has_sensor: false,
            has_cellular_gateway: false,
            is_template_child: false,
          },
        ]),
      );
      // One entry for each site, pointing back to its node groups by product. For a site without
      // ngIds these three are undefined and drop out of the JSON.
      const locales = networks.map((network) => [
        network.id.slice(2),
        {
          id: network.id.slice(2),
          name: network.name,
          is_config_template: false,
          is_template_child: false,
          wired: network.ngIds?.appliance?.ngId,
          switch: network.ngIds?.switch?.ngId,
          wireless: network.ngIds?.wireless?.ngId,
        },
      ]);
      // The inner lists are pairs of id and value, which Object.fromEntries turns into maps.
      // num_networks counts sites, so a site with three node groups counts once.
      return [
        organization.id,
        {
          id: organization.id,
          eid: organization.eid,
          uid: call.session.user.id,
          org_admin_type: call.session.user.readOnly ? 'read_only' : 'full',
          name: organization.name,
          num_networks: networks.length,
          num_visible_networks: networks.length,
          shard_id: organization.shardId,
          block_tavrin_admins: false,
          is_demo: false,
          node_groups: Object.fromEntries(groups),
          locales: Object.fromEntries(locales),
        },
      ];
    }),
  );
};

const deviceOverview = (call: Call) => ({
  errors: [],
  result: ownOrganizations(call).map((organization) => {
    // Devices that are not in a network are left out of all the counts below.
    const devices = call.world.devices.filter(
      (device) => device.organizationId === organization.id && device.networkId,
    );
    // The number of online devices is removed from the overall statuses only; the counts by
    // product type keep it.
    const { online: _, ...statuses } = countByStatus(devices);
    // Products without devices are left out, and the rest go by their console names, so appliances
    // appear under 'wired'.
    const products = Object.entries(NETWORK_TYPES)
      .map(([product, type]) => [type, devices.filter((device) => device.productType === product)] as const)
      .filter(([, own]) => own.length > 0);
    return {
      counts: {
        networks: networksOf(call, organization.id).length,
        total: devices.length,
        statuses: {
          ...statuses,
          byProductType: Object.fromEntries(products.map(([type, own]) => [type, countByStatus(own)])),
        },
      },
      organization: { id: organization.id, isRestricted: false, isShutdown: false, name: organization.name },
    };
  }),
});

/**
 * In the list of node groups, the shard filter must run before nodeGroup. The lookup there throws
 * a 404 for an organisation on another shard, so a single one would fail the whole list.
 */
export const organizationRoutes: Routes = {
  'GET /api/v1/organizations': ownOrganizations,
  'GET /api/v1/organizations/{organizationId}': (call) => organizationOf(call),
  'PUT /api/v1/organizations/{organizationId}': (call) => {
    const organization = organizationOf(call);
    // The lookup returns the stored object, so assigning to it is what saves the change. The body
    // is parsed first, so a refused name leaves the organisation as it was.
    return Object.assign(organization, call.body(z.strictObject({ name: Name })));
  },
  'DELETE /api/v1/organizations/{organizationId}': (call) => {
    const organization = organizationOf(call);
    // Checked before anything is removed, so a refusal changes nothing.
    if (call.world.devices.some((device) => device.organizationId === organization.id)) {
      throw refuse(400, 'Cannot delete an organization that still has devices');
    }
    const { world } = call;
    world.organizations = world.organizations.filter((other) => other !== organization);
    world.networks = world.networks.filter((network) => network.organizationId !== organization.id);
    // Users hold organisation ids of their own, so the id is also taken out of each list.
    for (const user of world.users) {
      user.organizationIds = user.organizationIds.filter((id) => id !== organization.id);
    }
  },
  'GET /api/v1/organizations/{organizationId}/networks': (call) => {
    const perPage = call.number('perPage', 1000);
    // Returns the first networks up to perPage, 1000 unless the caller asks otherwise.
    return networksOf(call, organizationOf(call).id).slice(0, perPage);
  },
  ...loginSecurity.routes,
  'GET /testbed/api/v0/organizations/{organizationId}/nfos/org_nfos': (call) => {
    const { id } = organizationOf(call);
    return { features: call.world.features.get(id) ?? [] };
  },
  'GET /api/v1/administered/global/overview/organizations/devices/overview': deviceOverview,
  'GET /api/v1/networks/{networkId}': (call) => networkOf(call),
  'PUT /api/v1/networks/{networkId}': (call) =>
    Object.assign(
      networkOf(call),
      call.body(
        z
          .strictObject({
            name: Name,
            timeZone: TimeZone,
            tags: z.array(z.string()),
            notes: z.string().nullable(),
          })
          .partial(),
      ),
    ),
  'DELETE /api/v1/networks/{networkId}': removeNetwork,
  'POST /lumo/create_network': (call) => {
    const { name, time_zone } = call.body(z.strictObject({ name: Name, time_zone: TimeZone }));
    // The path names no organisation, so it comes from the session, where the overview route below
    // puts it. organizationOf still checks that the user may use it.
    const { organizationId = '' } = call.session;
    return addNetwork(call, organizationOf(call, organizationId).id, name, time_zone);
  },
  'POST /o/{orgEid}/manage/organization/create_network': (call) => {
    // Accepts further fields, unlike the strict route above, and the time zone may be missing.
    const { name, time_zone } = call.body(z.looseObject({ name: Name, time_zone: TimeZone.optional() }));
    return addNetwork(call, organizationByEid(call).id, name, time_zone ?? 'Europe/London');
  },
  'GET /o/{orgEid}/manage/organization/overview': (call) => {
    const organization = organizationByEid(call);
    // This read has a lasting effect: the console's create_network route and the report token for
    // DNS security take their organisation from here.
    call.session.organizationId = organization.id;
    return { id: organization.id, name: organization.name };
  },
  'GET /n/{networkEid}/manage/organization/administered_orgs': administeredOrganizations,
  'GET /node_groups': (call) =>
    ownOrganizations(call)
      .filter(({ shardId }) => call.shard === undefined || call.shard === shardId)
      .flatMap(({ id }) => networksOf(call, id))
      .flatMap(partIds)
      .map((id) => nodeGroup(call, id)),
  'GET /node_groups/{nodeGroupId}': (call) => nodeGroup(call, call.params.nodeGroupId),
  'POST /o/{orgEid}/manage/msp_portal/get_msp_organization_data': {
    reads: true,
    handle: (call) => {
      organizationByEid(call);
      // Both defaults make a missing body or a missing list mean that no organisations are asked
      // for.
      const { org_ids } = call.body(
        z.object({ org_ids: z.array(z.string()).default([]) }).default({ org_ids: [] }),
      );
      // Ids of organisations that the user doesn't administer are dropped without an error.
      const known = ownOrganizations(call).filter(({ id }) => org_ids.includes(id));
      return Object.fromEntries(
        known.map((organization) => [
          organization.id,
          {
            id: organization.id,
            name: organization.name,
            num_networks: networksOf(call, organization.id).length,
            num_nodes: call.world.devices.filter((device) => device.organizationId === organization.id)
              .length,
          },
        ]),
      );
    },
  },
  'GET /lumo/org_search': (call) => {
    if (!call.session.user.helpsAll) throw refuse(403, 'Only Tavrin administrators can search companies');
    // The id must match in full, while any part of a name is enough, whatever its case. Without a
    // query every company matches.
    const text = (call.text('query') ?? '').toLowerCase();
    // Each company is returned with its first network, so that the caller has a place to open. A
    // company without networks yields nothing and so is missing from the results.
    return call.world.organizations
      .filter(({ id, name }) => id === text || name.toLowerCase().includes(text))
      .flatMap(({ id, name, shardId, eid }) =>
        networksOf(call, id)
          .slice(0, 1)
          .map((network) => ({ id, name, shardId, eid, networkId: network.id })),
      );
  },
};
