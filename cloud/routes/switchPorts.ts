/*
 * Shows and changes switch ports, in the public API's form and in the console's wider one, and
 * serves the QoS rules, switch settings and link topology of a network. A port's configuration
 * comes from portsOf and its live state from linkOf; statusOf and consolePort combine the two anew
 * for each request. changePort edits the port object in place, while QoS rules are kept as one
 * list per network that is replaced on each change. The topology isn't stored: it is worked out
 * from the devices, the ports' names and the hardware that is plugged in but not yet claimed.
 */
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import { type Device, shelf } from '../world/hardware';
import { linkOf, liveFields, type PortLink, portsOf, type SwitchPort, trafficOf } from '../world/ports';
import { isoTime, nowInSeconds } from '../world/rhythm';
import { deviceById, deviceFor, devicesOf, networkOf, partByEid } from './lookups';
import { setting } from './settings';

/**
 * Null stands for no VLAN. The range leaves out 0 and 4095, which the VLAN standard reserves.
 */
const vlan = z.number().int().min(1).max(4094).nullable();

/** Callers may send a whole port back, so its fixed fields are taken and ignored. */
const Change = z
  .strictObject({
    portId: z.string(),
    linkNegotiationCapabilities: z.array(z.string()),
    name: z.string().nullable(),
    tags: z.array(z.string()),
    enabled: z.boolean(),
    poeEnabled: z.boolean(),
    type: z.enum(['access', 'trunk']),
    vlan,
    voiceVlan: vlan,
    allowedVlans: z.string().regex(/^(all|[\d,\s-]+)$/i),
    isolationEnabled: z.boolean(),
    rstpEnabled: z.boolean(),
    stpGuard: z.enum(['disabled', 'root guard', 'bpdu guard', 'loop guard']),
    linkNegotiation: z.string(),
    portScheduleId: z.string().nullable(),
    udld: z.string(),
    accessPolicyType: z.enum(['Open', 'Custom access policy', 'MAC allow list', 'Sticky MAC allow list']),
    macAllowList: z.array(z.string()),
    stickyMacAllowList: z.array(z.string()),
    stickyMacAllowListLimit: z.number(),
    stormControlEnabled: z.boolean(),
  })
  .partial();

const portOf = (call: Call): SwitchPort => {
  const port = portsOf(call.world, deviceFor(call, 'switch')).find(
    ({ portId }) => portId === call.params.portId,
  );
  if (!port) throw refuse(404, 'Port not found');
  return port;
};

/**
 * Checks the link speed before anything is written, so a refused request leaves the port
 * unchanged.
 */
const changePort = (call: Call) => {
  const port = portOf(call);
  // If these two stayed in the change, Object.assign would overwrite the port's identity and the
  // list of speeds that the next check relies on.
  const { portId: _, linkNegotiationCapabilities: __, ...change } = call.body(Change);
  // The speed is compared with what this port can do, so the same label may pass on one port and
  // fail on another. A body without a speed skips the check.
  if (change.linkNegotiation && !port.linkNegotiationCapabilities.includes(change.linkNegotiation)) {
    throw refuse(400, 'The port does not support this link speed');
  }
  // Fields that weren't sent keep their values. The merge has to come before the policy check
  // below, which must see the resulting policy: a list sent together with the policy "Open" is
  // deleted again.
  Object.assign(port, change);
  // Only the policy "MAC allow list" uses this list, so any other policy deletes it.
  if (port.accessPolicyType !== 'MAC allow list') delete port.macAllowList;
  return port;
};

/**
 * Speeds are in Mbps: 2500 gives "2.5 Gbps", 100 gives "100 Mbps". A port without a link gives
 * empty text.
 */
const speedText = ({ connected, speed }: PortLink) =>
  connected ? (speed >= 1000 ? `${speed / 1000} Gbps` : `${speed} Mbps`) : '';

/**
 * Builds the public status of a port. A disabled port reports just "Port disabled", even if it has
 * no link either. The factor 0.024 turns milliwatts into watt-hours over 24 hours: 5000 mW × 0.024
 * = 120 Wh. The lldp field is present only if the neighbour has a model.
 */
const statusOf = (call: Call, device: Device, port: SwitchPort) => {
  const link = linkOf(call.world, device, port);
  return {
    portId: port.portId,
    status: link.connected ? 'Connected' : 'Disconnected',
    enabled: port.enabled,
    errors: port.enabled ? (link.connected ? [] : ['Port disconnected']) : ['Port disabled'],
    warnings: [],
    powerUsageInWh: Math.round(link.milliwatts * 0.024) / 1,
    speed: speedText(link),
    isUplink: link.uplink,
    usageInKb: { sent: link.sent, recv: link.received, total: link.sent + link.received },
    trafficInKbps: trafficOf(link),
    ...(link.neighbour?.model
      ? {
          lldp: {
            systemName: `${link.neighbour.name} - ${link.neighbour.model}`,
            chassisId: link.neighbour.mac,
            portId: '0',
          },
        }
      : {}),
  };
};

/**
 * Maps the public API's labels for link speeds to the console's codes, and also supplies the
 * console's list of choices. A label that a port supports but that is missing here would give an
 * undefined link_negotiation.
 */
const NEGOTIATION: Record<string, string> = {
  'Auto negotiate': 'auto',
  '1 Gigabit full duplex (forced)': '1Gfdx',
  '100 Megabit (auto)': '100M-auto',
  '100 Megabit half duplex (forced)': '100Mhdx',
  '100 Megabit full duplex (forced)': '100Mfdx',
  '10 Megabit (auto)': '10M-auto',
  '10 Megabit half duplex (forced)': '10Mhdx',
  '10 Megabit full duplex (forced)': '10Mfdx',
};

/** The console's record of a port, which has far more fields than the public API's. */
const consolePort = (call: Call, device: Device, port: SwitchPort, profile: number) => {
  const link = linkOf(call.world, device, port);
  // An access port has null as its native VLAN, while vid is filled for both types and falls back
  // to 1 if the port has no VLAN.
  const trunk = port.type === 'trunk';
  // A neighbour without a model is still listed under its MAC, but with null for lldp. This
  // differs from statusOf, which leaves such a neighbour out.
  const { neighbour } = link;
  // These fields are spread into the record after the configuration, so they win over an earlier
  // field of the same name. Their curr_status is also used for the two status histories.
  const live = liveFields(link);
  // The id joins device and port, such as "12_3", and consolePorts uses it as the key. PoE is
  // reported for ports that aren't SFP on models whose name ends in "P". Many of the remaining
  // fields are constants that don't depend on the port.
  return {
    id: `${device.id}_${port.portId}`,
    num: [link.number],
    switch_id: device.id,
    switch: device.mac,
    switch_model: device.model,
    name: port.name,
    tags: port.tags.join(' '),
    enabled: port.enabled,
    type: link.sfp ? 'SFP' : 'RJ45',
    is_trunk: trunk,
    vid: port.vlan ?? 1,
    native_vid: trunk ? port.vlan : null,
    voice_vid: port.voiceVlan,
    allowed_vlans: port.allowedVlans,
    use_poe: port.poeEnabled,
    has_poe: !link.sfp && device.model.endsWith('P'),
    is_isolated: port.isolationEnabled,
    use_stp: port.rstpEnabled,
    stp_guard: port.stpGuard,
    link_negotiation: NEGOTIATION[port.linkNegotiation],
    link_negotiation_options: Object.entries(NEGOTIATION).map(([label, value]) => ({ label, value })),
    ...live,
    lldp_infos: neighbour
      ? {
          [neighbour.mac]: {
            mac: neighbour.mac,
            device_name: neighbour.name,
            device_description: neighbour.model ?? '',
            tavrin_port_identifier: '0',
            updated_at: isoTime(nowInSeconds() - 30),
            cdp: null,
            lldp: neighbour.model
              ? {
                  device: neighbour.mac,
                  port: '0',
                  opts: [
                    ['Chassis ID', neighbour.mac],
                    ['System name', neighbour.name],
                  ],
                }
              : null,
          },
        }
      : {},
    access_policy: null,
    access_policy_number: null,
    adaptive_policy_group_id: null,
    can_use_trunk_mac_policies: false,
    created_at: device.claimedAt,
    updated_at: isoTime(nowInSeconds() - 30),
    dai_trusted: false,
    expose_stp_topology_count: false,
    expose_trusted: false,
    first_status: [nowInSeconds() - 86_400, live.curr_status, 0, 0, 0],
    status: [[nowInSeconds(), live.curr_status, 0, 0, 0]],
    has_isolation_display: true,
    has_loopguard: true,
    has_storm_control: true,
    has_stp: true,
    has_udld: true,
    is_configurable_stack_port: false,
    is_dedicated_stack_port: false,
    is_dual_media: false,
    is_mirror_dest_port: false,
    is_mirror_src_port: false,
    is_durvane_switch: false,
    is_read_only: false,
    is_stackport: false,
    local_overrides: null,
    mac_whitelist: port.macAllowList ?? null,
    module_type: null,
    node_profile_id: String(profile),
    node_profile_id_of_parent_node: String(profile),
    peer_sgt_capable: null,
    port_schedule_id: port.portScheduleId ?? '',
    profile: '',
    rx_bcast_pkts: 0,
    rx_crc_align_err: 0,
    rx_drops: 0,
    rx_frags: 0,
    rx_jabbers: 0,
    rx_mcast_pkts: 0,
    rx_oversize_pkts: 0,
    rx_pkts: link.received,
    schedule: null,
    scheduled_outage: null,
    secureConnectStatus: 0,
    stack: '',
    stack_id: null,
    static_switchport_profile_enabled: false,
    static_switchport_profile_id: '',
    static_switchport_profile_name: null,
    sticky_whitelist_limit: null,
    storm_control: port.stormControlEnabled ?? false,
    supports_switchport_profiles: false,
    tx_bcast_pkts: 0,
    tx_collisions: 0,
    tx_drops: 0,
    tx_mcast_pkts: 0,
    tx_pkts: link.sent,
    udld_mode: port.udld,
    use_sticky_whitelist: port.accessPolicyType === 'Sticky MAC allow list',
    use_whitelist: port.accessPolicyType === 'MAC allow list',
  };
};

/**
 * Returns an object keyed by record id and not a list. The switch is chosen by the node_id
 * parameter, not by the path.
 */
const consolePorts = (call: Call) => {
  partByEid(call);
  const device = deviceById(call, call.text('node_id') ?? '');
  // The id may belong to a device of another kind, so the type is checked before its ports are
  // read.
  if (device.productType !== 'switch') throw refuse(400, 'This device has no switch ports');
  return Object.fromEntries(
    portsOf(call.world, device).map((port, i) => {
      // The position in the list serves as the profile number, so the first port gets "0",
      // whatever its portId is.
      const record = consolePort(call, device, port, i);
      return [record.id, record];
    }),
  );
};

/**
 * A field may be left out or sent as null; both pass, and the rule is stored with whichever was
 * sent.
 */
const number = z.number().nullable().optional();
const range = z.string().nullable().optional();
/**
 * The protocol is accepted in both spellings and kept as sent: "tcp" isn't turned into "TCP".
 * Unknown fields are refused.
 */
const QosRule = z.strictObject({
  vlan: number,
  protocol: z.enum(['ANY', 'TCP', 'UDP', 'any', 'tcp', 'udp']),
  srcPort: number,
  srcPortRange: range,
  dstPort: number,
  dstPortRange: range,
  dscp: number,
});

/**
 * Gathers what the QoS routes share. Without a ruleId in the path, "rule" is undefined; with one,
 * an unknown id ends in a 404. Handlers pass a whole new list to save and don't edit the old one.
 */
const qosRules = (call: Call) => {
  const { id } = networkOf(call);
  const list = call.world.qosRules.get(id) ?? [];
  const rule = list.find((one) => one.id === call.params.ruleId);
  if (call.params.ruleId && !rule) throw refuse(404, 'QoS rule not found');
  return { list, rule, save: (next: typeof list) => call.world.qosRules.set(id, next) };
};

const switchSettings = setting({
  path: '/api/v1/networks/{networkId}/switch/settings',
  initial: (call) => {
    // The network itself isn't used; the call is there for the lookup's check of the path.
    networkOf(call);
    return { vlan: 1, useCombinedPower: false, powerExceptions: [] };
  },
});

/** How the devices of a site are connected. The gateway is the root. */
const topology = (call: Call) => {
  // Draws the site as a star around its first switch: nodes are the site's devices and the
  // unclaimed neighbours, and links join each of them to that switch. Nodes and links refer to
  // each other by derivedId, so both sides have to build it in the same way.
  const { world } = call;
  const network = networkOf(call);
  const devices = devicesOf(call, { network });
  const gateway = devices.find(({ productType }) => productType === 'appliance');
  // These are devices plugged in at this network that nobody has claimed. Once a serial turns up
  // in world.devices, the device leaves this list, so it can't appear twice.
  const strangers = shelf.filter(
    ({ serial, pluggedInAt }) =>
      pluggedInAt === network.id && !world.devices.some((device) => device.serial === serial),
  );
  // A "0" is appended to the device's id: "12" becomes "120". Both deviceNodes and end use this
  // function, which keeps links pointing at existing nodes.
  const idOf = (device: Device) => `${device.id}0`;
  // If the site has no switch, the topology has nodes but no links, and no device gets a count of
  // active ports.
  const center = devices.find(({ productType }) => productType === 'switch');
  // One end of a link. A device without a name is shown by its serial, as in the node list.
  const end = (device: Device, portId: string) => ({
    node: { derivedId: idOf(device), type: 'device' },
    device: { serial: device.serial, name: device.name ?? device.serial },
    discovered: { lldp: { portId, portDescription: `Port ${portId}` }, cdp: null },
  });
  const ports = center ? portsOf(world, center) : [];
  // Only the central switch gets the count of active ports. A device's uplink shows its WAN
  // address, or its LAN address if it has none. The gateway itself points to a fixed upstream
  // router, while the other devices point to the gateway, with null if the site has none.
  const deviceNodes = devices.map((device) => ({
    derivedId: idOf(device),
    mac: device.mac,
    type: 'device',
    root: device.productType === 'appliance',
    device: {
      serial: device.serial,
      name: device.name ?? device.serial,
      model: device.model,
      productType: device.productType,
      status: device.status,
      lastReportedAt: isoTime(nowInSeconds() - 40),
      clients: {
        counts: { total: world.clients.filter((one) => one.deviceSerial === device.serial).length },
      },
      ...(device === center
        ? {
            switch: {
              ports: {
                counts: {
                  byStatus: {
                    active: ports.filter((port) => linkOf(world, device, port).connected).length,
                  },
                },
              },
            },
          }
        : {}),
      uplinks: [
        {
          vlanId: null,
          ipv4: {
            address: device.wan1Ip ?? device.lanIp,
            gateway:
              device === gateway
                ? { address: '203.0.113.1', mac: null }
                : { address: gateway?.lanIp ?? null, mac: gateway?.mac ?? null },
            nameservers: { addresses: [] },
          },
        },
      ],
    },
  }));
  // An unclaimed device is identified by its MAC and not through idOf. strangerLinks has to use
  // the same value, or its links would lead nowhere.
  const strangerNodes = strangers.map(({ serial, model, mac }) => ({
    derivedId: mac,
    mac,
    type: 'discovered',
    discovered: {
      lldp: {
        systemName: `${model} - ${serial}`,
        chassisId: mac,
        serial,
        systemDescription: model,
        systemCapabilities: ['WLAN Access Point'],
        managementAddress: null,
      },
      cdp: null,
    },
  }));
  // Unclaimed devices are all shown on port 7 of the switch.
  const strangerLinks = (switchDevice: Device) =>
    strangers.map(({ mac }) => ({
      ends: [
        end(switchDevice, '7'),
        {
          node: { derivedId: mac, type: 'discovered' },
          discovered: { lldp: { portId: '0', portDescription: 'Port 0' }, cdp: null },
        },
      ],
      lastReportedAt: isoTime(nowInSeconds() - 60),
    }));
  return {
    nodes: [...deviceNodes, ...strangerNodes],
    links: center
      ? [
          ...devices
            .filter((device) => device !== center)
            .map((device) => {
              // The port is found by its name: a port called "Lobby" is taken as the one to which
              // the device "Lobby" is connected. If no port has the device's name, port 1 is
              // shown.
              const port = ports.find(({ name }) => name === device.name)?.portId ?? '1';
              // The far end is port 3 on an appliance and port 0 on other devices.
              return {
                ends: [end(center, port), end(device, device.productType === 'appliance' ? '3' : '0')],
                lastReportedAt: isoTime(nowInSeconds() - 60),
              };
            }),
          ...strangerLinks(center),
        ]
      : [],
  };
};

export const switchPortRoutes: Routes = {
  'GET /api/v1/devices/{serial}/switch/ports': (call) => portsOf(call.world, deviceFor(call, 'switch')),
  'GET /api/v1/devices/{serial}/switchPorts': (call) => portsOf(call.world, deviceFor(call, 'switch')),
  'GET /api/v1/devices/{serial}/switch/ports/statuses': (call) => {
    const device = deviceFor(call, 'switch');
    return portsOf(call.world, device).map((port) => statusOf(call, device, port));
  },
  'GET /api/v1/devices/{serial}/switch/ports/{portId}': portOf,
  'PUT /api/v1/devices/{serial}/switch/ports/{portId}': changePort,
  'POST /api/v1/devices/{serial}/switch/ports/cycle': (call) => {
    const known = portsOf(call.world, deviceFor(call, 'switch')).map(({ portId }) => portId);
    // Ports may be sent as numbers or text. They are compared and returned as text, so 3 and "3"
    // mean the same port.
    const { ports } = call.body(z.strictObject({ ports: z.array(z.union([z.string(), z.number()])).min(1) }));
    // One unknown port refuses the whole request. Otherwise the ports are just echoed back, and
    // their state doesn't change.
    if (!ports.every((port) => known.includes(String(port)))) throw refuse(400, 'Unknown port');
    return { ports: ports.map(String) };
  },
  'GET /n/{networkEid}/manage/nodes/ports_json': consolePorts,
  'GET /api/v1/networks/{networkId}/switch/qosRules': (call) => qosRules(call).list,
  'GET /api/v1/networks/{networkId}/switch/qosRules/{ruleId}': (call) => qosRules(call).rule,
  'POST /api/v1/networks/{networkId}/switch/qosRules': (call) => {
    const { list, save } = qosRules(call);
    // The schema is strict and has no id, so a caller who sends one is refused; the id is given
    // here.
    const rule = { ...call.body(QosRule), id: call.world.nextId() };
    save([...list, rule]);
    return rule;
  },
  // The rule is replaced: fields that aren't sent are gone.
  'PUT /api/v1/networks/{networkId}/switch/qosRules/{ruleId}': (call) => {
    const { list, rule, save } = qosRules(call);
    // Here an id is accepted, so that a rule can be sent back as it was read, but the one in the
    // path replaces it.
    const changed = {
      ...call.body(QosRule.extend({ id: z.string().optional() })),
      id: call.params.ruleId,
    };
    // The new rule takes the place of the old one, so the order of the list stays the same.
    save(list.map((one) => (one === rule ? changed : one)));
    return changed;
  },
  'DELETE /api/v1/networks/{networkId}/switch/qosRules/{ruleId}': (call) => {
    const { list, rule, save } = qosRules(call);
    save(list.filter((other) => other !== rule));
  },
  ...switchSettings.routes,
  'GET /api/v1/networks/{networkId}/topology/linkLayer': topology,
};
