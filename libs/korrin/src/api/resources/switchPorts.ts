/*
 * Reads a switch's ports and writes changes to them, either port by port or as one action batch.
 * It also offers two read-only views of the same ports: their current statuses, and the console's
 * record with packet counters over a time window. Writes go through the settings list: the
 * changing hooks receive the wanted list, work out what to send, and drop the fields that can't be
 * written. The hooks for a single port select from the query for the whole list, so they have no
 * fetch of their own.
 */
import { isSameContent } from '@korrin/domain/sameContent';
import { z } from 'zod';
import { actionBatchesUrl, createActionBatchSchema } from '../actionBatches';
import { createChange } from '../changes';
import { createMutation } from '../mutations';
import { sendPortBatch } from '../portBatches';
import { createQuery } from '../queries';
import { request } from '../request';
import { PortVlanSchema } from '../schemas';
import { buildUrl, type MaybeId } from '../urls';

// Ports of a switch

const switchPortsUrl = '/api/v1/devices/{serial}/switch/ports';
/**
 * The placeholder names must equal the property names of the variables given to `buildUrl`, here
 * `serial` and `portId`.
 */
const switchPortUrl = '/api/v1/devices/{serial}/switch/ports/{portId}';

/**
 * The set is closed: a port with any other policy type fails validation, and with it the whole
 * array in `SwitchPortsSchema`.
 */
export const AccessPolicyTypeSchema = z
  .enum(['Open', 'Custom access policy', 'MAC allow list', 'Sticky MAC allow list'])
  .describe('AccessPolicyTypeSchema');

/**
 * `nullable` fields must be present but may be null, while `optional` ones may be missing and may
 * not be null. The MAC lists and storm control are of the second kind, so test them for undefined.
 */
export const SwitchPortSchema = PortVlanSchema.extend({
  portId: z.string(),
  name: z.string().nullable(),
  tags: z.array(z.string()),
  enabled: z.boolean(),
  poeEnabled: z.boolean(),
  isolationEnabled: z.boolean(),
  rstpEnabled: z.boolean(),
  stpGuard: z.string(),
  linkNegotiation: z.string(),
  linkNegotiationCapabilities: z.array(z.string()),
  portScheduleId: z.string().nullable(),
  udld: z.string(),
  accessPolicyType: AccessPolicyTypeSchema,
  macAllowList: z.array(z.string()).optional(),
  stickyMacAllowList: z.array(z.string()).optional(),
  stickyMacAllowListLimit: z.number().optional(),
  stormControlEnabled: z.boolean().optional(),
}).describe('SwitchPortSchema');
export type SwitchPort = z.output<typeof SwitchPortSchema>;

export const SwitchPortsSchema = z.array(SwitchPortSchema);

/** Fields of a port that can't be changed. */
export const IMMUTABLE_SWITCH_PORT_KEYS = ['portId', 'linkNegotiationCapabilities'] as const;

/**
 * The `as const` on the key list is what makes this work: `[number]` then gives the two literal
 * names. With a plain `string[]` it would give `string`, and `Omit` would remove every field.
 */
export type EditableSwitchPort = Omit<SwitchPort, (typeof IMMUTABLE_SWITCH_PORT_KEYS)[number]>;

/**
 * Returns a copy without the two immutable fields and leaves the given port untouched. For
 * example, `{ portId: '3', name: 'Desk', linkNegotiationCapabilities: [] }` becomes `{ name:
 * 'Desk' }`. The two names are written out here and in `StagedSwitchPortSchema`, so a new entry in
 * `IMMUTABLE_SWITCH_PORT_KEYS` has to be added in both places. Unlike that schema, this function
 * validates nothing and keeps every other key.
 */
export const createEditableSwitchPort = <Port extends Partial<SwitchPort>>({
  portId: _,
  linkNegotiationCapabilities: __,
  ...editable
}: Port) => editable;

/**
 * `updateSwitchPorts` parses whole ports with this and relies on zod dropping the keys a schema
 * doesn't list, which removes `portId` and the capabilities from the body.
 */
export const StagedSwitchPortSchema = SwitchPortSchema.omit({
  portId: true,
  linkNegotiationCapabilities: true,
}).describe('StagedSwitchPortSchema');

/**
 * Every field may be missing here, and `vlan` may also be null, so a port that carries just some
 * of its settings still passes.
 */
export const BatchUpdateSwitchPortsSchema = createActionBatchSchema(
  SwitchPortSchema.partial().extend({ vlan: z.number().nullish() }).describe('SwitchPortSchema'),
);

const fetchSwitchPorts = (variables: { serial: string }) =>
  request(SwitchPortsSchema, 'GET', buildUrl(switchPortsUrl, variables));

/**
 * `switchPort` may hold just the fields to change. `JSON.stringify` leaves out those that are
 * undefined, but sends null, so the two are not interchangeable.
 */
const updateSwitchPort = (variables: {
  serial: string;
  portId: number | string;
  switchPort: Partial<SwitchPort>;
}) =>
  request(SwitchPortSchema, 'PUT', buildUrl(switchPortUrl, variables), {
    body: JSON.stringify(variables.switchPort),
  });

/**
 * Turns each port into one update action and sends them together. The port's id goes into the
 * action's `resource`, and the rest of the port, changed or not, goes into its body. An empty list
 * still leads to a call, with no actions in it.
 */
const updateSwitchPorts = async (variables: {
  organizationId: string;
  serial: string;
  switchPorts: SwitchPort[];
}) => {
  const { organizationId, serial, switchPorts } = variables;
  // All bodies are parsed before anything is sent, so one port that doesn't fit the schema rejects
  // the whole call and leaves the switch as it was. The resource path has no `/api/v1` prefix,
  // unlike the addresses used for direct requests.
  const actions = switchPorts.map((port) => ({
    resource: buildUrl('/devices/{serial}/switch/ports/{portId}', { serial, portId: port.portId }),
    operation: 'update',
    body: StagedSwitchPortSchema.parse(port),
  }));
  return sendPortBatch(BatchUpdateSwitchPortsSchema, 'switch', { organizationId, actions });
};

export const useSwitchPorts = createQuery({
  baseQueryKey: switchPortsUrl,
  queryFn: fetchSwitchPorts,
  requiredVariables: ['serial'],
});

/**
 * Picks one port out of the list query, so it shares that query's variables and has no request of
 * its own. The result is undefined when no port has this id. The comparison is strict and `portId`
 * is a string in the schema, so the number 3 would not find port '3'.
 */
export const useSwitchPort = (serial: MaybeId, portId: MaybeId) =>
  useSwitchPorts({ serial }, { select: (ports) => ports.find((port) => port.portId === portId) });

export const useUpdateSwitchPort = createMutation({
  baseMutationKey: switchPortUrl,
  mutationFn: updateSwitchPort,
  // Naming the list is enough for `useSwitchPort` as well, because that hook reads from it.
  refreshes: () => [useSwitchPorts],
});

export const useUpdateSwitchPorts = createMutation({
  baseMutationKey: actionBatchesUrl,
  mutationFn: updateSwitchPorts,
  // A batch can touch many ports, but they all live in the one list query.
  refreshes: () => [useSwitchPorts],
});

/**
 * The presence of `organizationId` decides how `useChangeSwitchPorts` writes; `serial` is needed
 * either way.
 */
interface ChangedSwitch {
  serial: string;
  /** If given, one batch changes either all ports or none. Otherwise each port is written separately. */
  organizationId?: string;
}

/**
 * `next` is the whole wanted list and `before` the list it started from. Just the ports that
 * differ are written, and `next` is returned as the new content of the list.
 */
export const useChangeSwitchPorts = createChange(
  useSwitchPorts,
  async ({ serial, organizationId }: ChangedSwitch, next, before) => {
    // Ports are compared by position, so `next` must keep the order and length of `before`. If the
    // first port were removed, the second would be compared with the old first one, and each later
    // port with its former neighbour. With three ports in place and just the second renamed,
    // `switchPorts` holds that one port.
    const switchPorts = next.filter((port, place) => !isSameContent(port, before[place]));
    // An empty string counts as not given and leads to the separate writes.
    if (organizationId) await updateSwitchPorts({ organizationId, serial, switchPorts });
    else {
      // The immutable fields are removed here because this path does not go through
      // `StagedSwitchPortSchema`, which does it for the batch.
      const write = (port: SwitchPort) =>
        updateSwitchPort({ serial, portId: port.portId, switchPort: createEditableSwitchPort(port) });
      // The writes run at the same time. The first failure rejects the whole call, but requests
      // already started are not undone, so some ports may have changed. When nothing differs the
      // array is empty and this resolves without a request.
      await Promise.all(switchPorts.map(write));
    }
    // The result is the wanted list, not the answers of the writes.
    return next;
  },
);

/** Changes the tags of one port. Each write replaces all of its tags. */
export const useChangeSwitchPortTags = createChange(
  useSwitchPorts,
  async ({ serial, portId }: { serial: string; portId: string }, next) => {
    // Just the tags are taken from `next`; other differences in the list are not sent. If the port
    // isn't in the list, `tags` is undefined and the body becomes `{}`.
    const tags = next.find((port) => port.portId === portId)?.tags;
    await updateSwitchPort({ serial, portId, switchPort: { tags } });
    return next;
  },
);

// Current status of the ports

const portStatusesUrl = '/api/v1/devices/{serialNumber}/switch/ports/statuses';
/**
 * Used just as the query key. It differs from the address in the placeholder's name, whereas the
 * address must say `serialNumber` to match the variable given to `buildUrl`.
 */
const portStatusesKey = '/api/v1/devices/{serial}/switch/ports/statuses';

const TrafficAmountsSchema = z.object({ recv: z.number(), sent: z.number(), total: z.number() });

/**
 * `cdp` and `lldp` are optional as a whole and partial inside, so a port may have no neighbour
 * data, or a neighbour that reported just some fields. Check both levels before reading, for
 * example, `lldp.systemName`. The `portId` inside them is separate from the port's own `portId` at
 * the top.
 */
export const SwitchPortStatusSchema = z.object({
  portId: z.string(),
  status: z.string(),
  enabled: z.boolean(),
  errors: z.array(z.string()),
  warnings: z.array(z.string()),
  powerUsageInWh: z.number().optional(),
  speed: z.string().optional(),
  isUplink: z.boolean(),
  usageInKb: TrafficAmountsSchema,
  trafficInKbps: TrafficAmountsSchema,
  cdp: z
    .object({
      nativeVlan: z.number(),
      address: z.string(),
      capabilities: z.string(),
      deviceId: z.string(),
      managementAddress: z.string(),
      platform: z.string(),
      portId: z.string(),
      systemName: z.string(),
      version: z.string(),
      vtpManagementDomain: z.string(),
    })
    .partial()
    .optional(),
  lldp: z
    .object({
      managementVlan: z.number(),
      portVlan: z.number(),
      chassisId: z.string(),
      managementAddress: z.string(),
      portDescription: z.string(),
      portId: z.string(),
      systemCapabilities: z.string(),
      systemDescription: z.string(),
      systemName: z.string(),
    })
    .partial()
    .optional(),
});
export type SwitchPortStatus = z.output<typeof SwitchPortStatusSchema>;

export const SwitchPortsStatusesSchema = z.array(SwitchPortStatusSchema);

const fetchSwitchPortStatuses = (variables: { serialNumber: string }) =>
  request(SwitchPortsStatusesSchema, 'GET', buildUrl(portStatusesUrl, variables));

export const useSwitchPortStatuses = createQuery({
  baseQueryKey: portStatusesKey,
  queryFn: fetchSwitchPortStatuses,
  requiredVariables: ['serialNumber'],
});

/**
 * Selects one status from the list query of the switch, or undefined when the port isn't in it.
 * The strict comparison needs the id as a string.
 */
export const useSwitchPortStatus = (variables: { serialNumber: MaybeId; portId: MaybeId }) =>
  useSwitchPortStatuses(
    { serialNumber: variables.serialNumber },
    {
      enabled: Boolean(variables.portId),
      // The inner `portId` belongs to the status and hides nothing, since the wanted one is read
      // through `variables`.
      select: (statuses) => statuses.find(({ portId }) => portId === variables.portId),
    },
  );

// The console's record of the ports, with their counters

const portsJsonUrl = '/n/{eid}/manage/nodes/ports_json';

/**
 * `opts` is a list of pairs, and either half may be a string or a number. It stays a list, so its
 * order and any repeated first halves are kept.
 */
const NeighbourSchema = z.object({
  device: z.string(),
  opts: z.array(z.tuple([z.union([z.string(), z.number()]), z.union([z.string(), z.number()])])),
  port: z.string(),
});

/**
 * A tuple accepts exactly five numbers; four or six fail. It describes `first_status` and each
 * entry of `status`.
 */
const FiveNumbersSchema = z.tuple([z.number(), z.number(), z.number(), z.number(), z.number()]);

/**
 * The same ports as in `SwitchPortSchema`, but with other names and forms, so the two types can't
 * be exchanged. `tags` may be an array, a single string or null, and readers must handle all
 * three. `sticky_whitelist_limit` is a string here, while `stickyMacAllowListLimit` is a number
 * there. Fields of type `unknown` must be narrowed before use.
 */
export const SwitchPortJsonSchema = z
  .object({
    access_policy: z.string().nullable(),
    access_policy_number: z.number().nullable(),
    adaptive_policy_group_id: z.string().nullable(),
    all_child_overrides: z.record(z.string(), z.unknown()).optional(),
    allowed_vlans: z.string().optional(),
    can_use_durvane_access_mac_policies: z.boolean().optional(),
    can_use_trunk_mac_policies: z.boolean(),
    created_at: z.string(),
    /** Bit flags. */
    curr_status: z.number(),
    dai_trusted: z.boolean(),
    dedicated_stack_port_num: z.number().nullish(),
    dual_media_preference: z.string().optional(),
    enabled: z.boolean(),
    expose_stp_topology_count: z.boolean(),
    expose_trusted: z.boolean(),
    first_status: FiveNumbersSchema,
    has_isolation_display: z.boolean(),
    has_loopguard: z.boolean(),
    has_poe: z.boolean(),
    has_storm_control: z.boolean(),
    has_stp: z.boolean(),
    has_udld: z.boolean(),
    id: z.string(),
    is_configurable_stack_port: z.boolean(),
    is_dedicated_stack_port: z.boolean(),
    is_dual_media: z.boolean(),
    is_isolated: z.boolean(),
    is_mirror_dest_port: z.boolean(),
    is_mirror_src_port: z.boolean(),
    is_durvane_switch: z.boolean(),
    is_read_only: z.boolean(),
    is_stackport: z.boolean(),
    is_trunk: z.boolean(),
    is_uplink: z.boolean(),
    link_negotiation: z.string(),
    link_negotiation_options: z.array(z.object({ label: z.string(), value: z.string() })),
    lldp_infos: z
      .record(
        z.string(),
        z.object({
          cdp: NeighbourSchema.nullable(),
          device_description: z.string(),
          device_name: z.string(),
          lldp: NeighbourSchema.nullable(),
          mac: z.string(),
          tavrin_port_identifier: z.string(),
          updated_at: z.string(),
        }),
      )
      .optional(),
    local_overrides: z.unknown(),
    mac_whitelist: z.unknown(),
    module_type: z.string().nullable(),
    name: z.string().nullable(),
    native_vid: z.number().nullable(),
    node_profile_id: z.string(),
    node_profile_id_of_parent_node: z.string(),
    num: z.array(z.number()),
    peer_sgt_capable: z.unknown(),
    port_schedule_id: z.string(),
    profile: z.string(),
    rx_bcast_pkts: z.number(),
    rx_bytes: z.number(),
    rx_crc_align_err: z.number(),
    rx_drops: z.number(),
    rx_frags: z.number(),
    rx_jabbers: z.number(),
    rx_mcast_pkts: z.number(),
    rx_oversize_pkts: z.number(),
    rx_pkts: z.number(),
    schedule: z.unknown(),
    scheduled_outage: z.unknown(),
    secureConnectStatus: z.number(),
    secure_connect: z
      .object({
        auth_status: z.string(),
        enabled: z.boolean(),
        is_connected_to_compatible_device: z.boolean(),
        overrides: z
          .object({
            allowed_vlans: z.string(),
            is_configurable_stack_port: z.boolean(),
            is_trunk: z.boolean(),
            native_vid: z.number().nullable(),
            vid: z.number().nullable(),
            voice_vid: z.number().nullable(),
          })
          .nullable(),
      })
      .optional(),
    stack: z.string(),
    stack_id: z.string().nullable(),
    static_switchport_profile_enabled: z.boolean(),
    static_switchport_profile_id: z.string(),
    static_switchport_profile_name: z.string().nullable(),
    status: z.array(FiveNumbersSchema),
    sticky_whitelist_limit: z.string().nullable(),
    storm_control: z.boolean(),
    /** Bit flags. */
    stp_flags: z.number(),
    stp_guard: z.string(),
    supports_switchport_profiles: z.boolean(),
    switch: z.string(),
    switch_id: z.string(),
    switch_model: z.string(),
    tags: z.union([z.array(z.string()), z.string()]).nullable(),
    tx_bcast_pkts: z.number(),
    tx_bytes: z.number(),
    tx_collisions: z.number(),
    tx_drops: z.number(),
    tx_mcast_pkts: z.number(),
    tx_pkts: z.number(),
    type: z.string(),
    udld_mode: z.string(),
    updated_at: z.string(),
    /** Bit flags of errors and warnings. */
    usageStatus: z.number(),
    use_poe: z.boolean(),
    use_sticky_whitelist: z.boolean(),
    use_stp: z.boolean(),
    use_whitelist: z.boolean(),
    vid: z.number(),
    voice_vid: z.number().nullable(),
  })
  .describe('SwitchPortJsonSchema');
export type SwitchPortJson = z.output<typeof SwitchPortJsonSchema>;

/**
 * The answer is an object of ports, not an array, so take `Object.values` to loop over them.
 */
export const SwitchPortsJsonSchema = z
  .record(z.string(), SwitchPortJsonSchema)
  .describe('SwitchPortJsonSchema');

/**
 * Asks for the counters of the last `timespan` seconds. `eid` fills the path, while the node is
 * chosen by the query parameter `node_id`.
 */
const fetchSwitchPortJson = (variables: { eid: MaybeId; nodeId: MaybeId; timespan: number }) => {
  // `Date.now()` gives milliseconds and is divided to match `timespan`. It is read once, so that
  // the window is exactly as long as asked: at 1700000000.5 with a timespan of 3600, `t0` is
  // 1699996400.5. The fraction is kept.
  const now = Date.now() / 1000;
  return request(SwitchPortsJsonSchema, 'GET', buildUrl(portsJsonUrl, variables), {
    queryParams: { node_id: variables.nodeId, t0: now - variables.timespan, t1: now, aggregates: false },
  });
};

/**
 * The time window is worked out in the fetch and is not part of the variables, so the variables
 * stay equal from one moment to the next and each new fetch gets a fresh window.
 */
export const useSwitchPortJson = createQuery({
  baseQueryKey: portsJsonUrl,
  queryFn: fetchSwitchPortJson,
});
