/*
 * Serves what a network's appliance is set to do and what it reports: ports, firewall, port
 * forwarding, traffic shaping, firmware, subnets and uplinks. Most settings are declared through
 * `setting` with a path, a function for the first value and often a schema for changes, and their
 * routes are spread into the table at the end. Appliance settings and layer 3 rules need more than
 * a schema, so they have PUT handlers here that write through the same `setting`. Subnet use,
 * delegated prefixes and uplink status are computed on each request from the VLANs, clients and
 * devices in `call.world`.
 */
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import { appliancePortsOf } from '../world/ports';
import { isoTime, nowInSeconds } from '../world/rhythm';
import { deviceFor, devicesOf, networkOf, organizationOf } from './lookups';
import { setting } from './settings';
import { layer7Rules, shapingRule } from './ssids';
import { addressNumber } from './vlans';

const APPLIANCE = '/api/v1/networks/{networkId}/appliance';

/**
 * Path parameters are text and port numbers are numeric, so the number is turned into text for the
 * comparison.
 */
const portOf = (call: Call) => {
  const port = appliancePortsOf(call.world, networkOf(call).id).find(
    ({ number }) => String(number) === call.params.portId,
  );
  if (!port) throw refuse(404, 'Port not found');
  return port;
};

/**
 * The range follows 802.1Q, where 0 and 4095 are reserved. `null` is accepted and means that no
 * VLAN is given.
 */
const vlan = z.number().int().min(1).max(4094).nullable();
/** The app sends the port's live status back along with its settings. These fields are accepted and ignored. */
const livePort = {
  carrier: z.unknown(),
  using_poe: z.unknown(),
  speed: z.unknown(),
  is_uplink: z.unknown(),
};
/**
 * The object is strict, so a field that the app starts to send must be added here, or to
 * `livePort` if it is status and should be dropped.
 */
const PortChange = z
  .strictObject({
    ...livePort,
    number: z.number(),
    enabled: z.boolean(),
    type: z.enum(['access', 'trunk']),
    vlan,
    voiceVlan: vlan,
    allowedVlans: z.string(),
    dropUntaggedTraffic: z.boolean(),
    accessPolicy: z.string(),
  })
  .partial();

const changePort = (call: Call) => {
  const port = portOf(call);
  // The number is taken out so that a change cannot renumber the port. The filter below then drops
  // the live status, which would otherwise overwrite the port with values the app merely echoed.
  const { number: _, ...sent } = call.body(PortChange);
  const settings = Object.entries(sent).filter(([name]) => !(name in livePort));
  return Object.assign(port, Object.fromEntries(settings));
};

/**
 * Without a `change` schema, since `url` has to follow `prefix`; `changeSettings` takes care of
 * that.
 */
const applianceSettings = setting({
  path: `${APPLIANCE}/settings`,
  initial: (call) => {
    networkOf(call);
    return {
      clientTrackingMethod: 'MAC address',
      deploymentMode: 'routed',
      dynamicDns: { prefix: 'fernhill-harbour', enabled: true, url: 'fernhill-harbour.dynamic.lumo.example' },
    };
  },
});

const changeSettings = (call: Call) => {
  const { dynamicDns, ...change } = call.body(
    z
      .strictObject({
        clientTrackingMethod: z.enum(['MAC address', 'IP address', 'Unique client identifier']),
        deploymentMode: z.enum(['routed', 'passthrough']),
        dynamicDns: z
          .looseObject({ prefix: z.string().regex(/^[a-z\d-]*$/i), enabled: z.boolean() })
          .partial(),
      })
      .partial(),
  );
  // The held values fill in whatever the request omits, so sending only `{ enabled: false }` keeps
  // the prefix. The address is rebuilt from the prefix each time, and a `url` in the request is
  // not used: prefix "shop" gives "shop.dynamic.lumo.example".
  const held = applianceSettings.read(call).dynamicDns;
  const { prefix = held.prefix, enabled = held.enabled } = dynamicDns ?? {};
  return applianceSettings.write(call, {
    ...change,
    dynamicDns: { prefix, enabled, url: `${prefix}.dynamic.lumo.example` },
  });
};

const Layer3Rule = z.looseObject({
  comment: z.string(),
  policy: z.enum(['allow', 'deny']),
  protocol: z.enum(['tcp', 'udp', 'icmp', 'any']),
  destPort: z.string(),
  destCidr: z.string().min(1),
  srcPort: z.string(),
  srcCidr: z.string().min(1),
  syslogEnabled: z.boolean(),
});

/**
 * Serves both as the closing rule and as the pattern by which `changeLayer3` recognises a copy of
 * it. After an edit here, copies with the old values would count as the user's own rules.
 */
const DEFAULT_RULE = {
  comment: 'Default rule',
  policy: 'allow',
  protocol: 'any',
  destPort: 'any',
  destCidr: 'any',
  srcPort: 'any',
  srcCidr: 'any',
  syslogEnabled: false,
} as const;

const layer3 = setting({
  path: `${APPLIANCE}/firewall/l3FirewallRules`,
  // The default rule allows everything and stands last, the same order that `changeLayer3` keeps,
  // so the rule for guests comes before it.
  initial: (call): { rules: z.infer<typeof Layer3Rule>[] } => {
    networkOf(call);
    return {
      rules: [
        {
          ...DEFAULT_RULE,
          comment: 'Guests stay away from the tills',
          policy: 'deny',
          srcCidr: '192.168.30.0/24',
          destCidr: '192.168.20.0/24',
        },
        DEFAULT_RULE,
      ],
    };
  },
});

/** The cloud adds its default rule at the end, and ignores a copy of that rule in the request. */
const changeLayer3 = (call: Call) => {
  const { rules } = call.body(
    z.strictObject({ rules: z.array(Layer3Rule), syslogDefaultRule: z.boolean().optional() }),
  );
  // One differing field is enough to make a rule the user's own. A rule called "Default rule" with
  // policy "deny" is kept, while an exact copy is dropped, so that sending back the list from a
  // GET does not add a second default.
  const isOwn = (rule: Record<string, unknown>) =>
    Object.entries(DEFAULT_RULE).some(([field, value]) => rule[field] !== value);
  return layer3.write(call, { rules: [...rules.filter(isOwn), DEFAULT_RULE] });
};

const layer7 = setting({
  path: `${APPLIANCE}/firewall/l7FirewallRules`,
  initial: (call): z.infer<typeof layer7Rules> => {
    networkOf(call);
    return { rules: [{ policy: 'deny', type: 'host', value: 'dice-and-cards.example' }] };
  },
  change: layer7Rules,
});

/**
 * A single port is a range of one: "8443" gives 8443 for both ends, and "8000-8010" gives 8000 and
 * 8010.
 */
const portsOf = (text: string) => {
  const [first, last = first] = text.split('-').map(Number);
  return { first, last };
};
/**
 * The pattern settles the form and the refinement the values: both ends lie within 1 to 65535 and
 * the range may not run backwards, so "90-80" fails while "80-80" passes.
 */
const PORTS = z
  .string()
  .regex(/^\d+(-\d+)?$/, 'is no port or range of ports')
  .refine((text) => {
    const { first, last } = portsOf(text);
    return first >= 1 && first <= last && last <= 65_535;
  }, 'is no port or range of ports');
const ForwardingRule = z.looseObject({
  name: z.string(),
  lanIp: z.ipv4(),
  allowedIps: z.array(z.string()).min(1),
  protocol: z.enum(['tcp', 'udp']),
  publicPort: PORTS,
  localPort: PORTS,
  uplink: z.string(),
});

/** Whether both rules forward the same public port, so that traffic from the internet would match both. */
const areRivals = (a: z.infer<typeof ForwardingRule>) => (b: z.infer<typeof ForwardingRule>) => {
  const [one, other] = [a, b].map(({ publicPort }) => portsOf(publicPort));
  // An uplink of "both" clashes with any other uplink.
  const isSameUplink = a.uplink === b.uplink || [a.uplink, b.uplink].includes('both');
  // Two ranges overlap when each begins no later than the other ends. 8000-8010 and 8010-8020
  // share port 8010 and are rivals; 8000-8009 and 8010-8020 are not, as 8010 is above 8009. TCP
  // and UDP rules may use the same port.
  return a.protocol === b.protocol && isSameUplink && one.first <= other.last && other.first <= one.last;
};
/**
 * Each rule is compared with the ones before it, which covers every pair once and never sets a
 * rule against itself.
 */
const Forwarding = z.strictObject({
  rules: z
    .array(ForwardingRule)
    .refine(
      (rules) => rules.every((rule, place) => !rules.slice(0, place).some(areRivals(rule))),
      'forward a public port twice',
    ),
});

const forwarding = setting({
  path: `${APPLIANCE}/firewall/portForwardingRules`,
  initial: (call): z.infer<typeof Forwarding> => {
    networkOf(call);
    return {
      rules: [
        {
          name: 'Door camera',
          lanIp: '192.168.10.33',
          allowedIps: ['any'],
          protocol: 'tcp',
          publicPort: '8443',
          localPort: '443',
          uplink: 'both',
        },
      ],
    };
  },
  change: Forwarding,
});

const limit = z.number().int().nonnegative();
/**
 * A change must carry both limits, as whole numbers from 0 up.
 */
const shaping = setting({
  path: `${APPLIANCE}/trafficShaping`,
  initial: (call) => {
    networkOf(call);
    return { globalBandwidthLimits: { limitUp: 0, limitDown: 0 } };
  },
  change: z.strictObject({ globalBandwidthLimits: z.strictObject({ limitUp: limit, limitDown: limit }) }),
});

/**
 * Either field may be left out of a change, but `partial` does not reach inside: each rule that is
 * sent has to be complete.
 */
const shapingRules = setting({
  path: `${APPLIANCE}/trafficShaping/rules`,
  initial: (call): { defaultRulesEnabled: boolean; rules: z.infer<typeof shapingRule>[] } => {
    networkOf(call);
    return { defaultRulesEnabled: true, rules: [] };
  },
  change: z.strictObject({ defaultRulesEnabled: z.boolean(), rules: z.array(shapingRule) }).partial(),
});

const destinations = setting({
  path: `${APPLIANCE}/connectivityMonitoringDestinations`,
  initial: (call) => {
    networkOf(call);
    return { destinations: [{ ip: '198.51.100.53', description: 'Lumo', default: true }] };
  },
});

/**
 * In the change schema the given fields are spread after the defaults, so a request that says
 * `enabled: false` still turns authentication off.
 */
const networkSettings = setting({
  path: '/api/v1/networks/{networkId}/settings',
  initial: (call) => {
    networkOf(call);
    return {
      localStatusPageEnabled: true,
      remoteStatusPageEnabled: true,
      localStatusPage: { authentication: { enabled: false, username: 'admin' } } as object,
      securePort: { enabled: false } as object,
    };
  },
  change: z
    .looseObject({
      localStatusPageEnabled: z.boolean(),
      remoteStatusPageEnabled: z.boolean(),
      localStatusPage: z.looseObject({
        // Setting a password also turns authentication on, with the user name "admin".
        authentication: z
          .looseObject({ password: z.string().min(1).optional() })
          .transform((given) => ({ enabled: true, username: 'admin', ...given })),
      }),
      securePort: z.looseObject({ enabled: z.boolean() }),
    })
    .partial(),
});

/**
 * Days are matched by their first three letters in any case, so "Sun", "sunday" and "SUNDAY" are
 * all accepted.
 */
const DAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;

const firmware = setting({
  path: '/api/v1/networks/{networkId}/firmwareUpgrades',
  initial: (call) => {
    const network = networkOf(call);
    // The short name swaps the first hyphen for a space: "wireless-17-2" becomes "wireless 17-2".
    const version = (name: string, id: string) => ({
      id,
      firmware: name,
      shortName: name.replace(/^(\w+)-/, (_, product: string) => `${product} `),
      releaseType: 'stable',
      releaseDate: '2026-09-14T00:00:00Z',
    });
    // Builds pairs of product type and versions for `Object.fromEntries`. Where several devices
    // share a type, the last one decides the version shown.
    const products = devicesOf(call, { network }).map((device) => {
      const current = version(device.firmware, `18${device.id.slice(-3)}`);
      // Only the access points have an upgrade available.
      const newer = device.productType === 'wireless' ? [version('wireless-17-2', '19000')] : [];
      return [
        device.productType,
        {
          currentVersion: current,
          availableVersions: [current, ...newer],
          lastUpgrade: {},
          nextUpgrade: {},
        },
      ];
    });
    return {
      products: Object.fromEntries(products) as object,
      timezone: network.timeZone,
      upgradeWindow: { dayOfWeek: 'Sun', hourOfDay: '3:00' },
    };
  },
  change: z
    .looseObject({
      upgradeWindow: z.strictObject({
        dayOfWeek: z
          .string()
          .refine(
            (day) => DAYS.some((short) => day.toLowerCase().startsWith(short)),
            'is no day of the week',
          ),
        hourOfDay: z.string().regex(/^\d{1,2}:00$/),
      }),
    })
    .partial(),
});

const USABLE_ADDRESSES = 253;

/** Reserved addresses count as used, whether a client has them or not. */
const subnets = (call: Call) => {
  const { networkId = '' } = deviceFor(call, 'appliance');
  const vlans = call.world.vlans.get(networkId) ?? [];
  return vlans.map(({ id, subnet, reservedIpRanges, fixedIpAssignments }) => {
    const fixed = Object.keys(fixedIpAssignments);
    // Clients with a fixed assignment are left out here because `fixed.length` already counts
    // them. The VLAN id is turned into text to match the one on the client.
    const leased = call.world.clients.filter(
      ({ mac, ...client }) =>
        client.networkId === networkId && client.vlan === String(id) && !fixed.includes(mac),
    );
    // Both ends belong to a range, hence the 1: from .10 to .19 is 19 - 10 + 1 = 10 addresses.
    const inRanges = reservedIpRanges.reduce(
      (sum, { start, end }) => sum + addressNumber(end) - addressNumber(start) + 1,
      0,
    );
    // With 4 leased, 2 fixed and 10 reserved addresses, 16 are used and 253 - 16 = 237 are free.
    const usedCount = leased.length + fixed.length + inRanges;
    return { subnet, vlanId: id, usedCount, freeCount: USABLE_ADDRESSES - usedCount };
  });
};

const PROVIDERS_PREFIX = '2001:db8:7::/56';
/**
 * Used as a test and not to reject input: a VLAN without `ipv6`, or with it switched off, fails
 * the parse and is left out of the list.
 */
const usesIpv6 = z.looseObject({ ipv6: z.looseObject({ enabled: z.literal(true) }) });

/** Each VLAN with IPv6 has a part of the provider's prefix. */
const prefixAssignments = (call: Call) => {
  const { networkId = '' } = deviceFor(call, 'appliance');
  return (call.world.vlans.get(networkId) ?? [])
    .filter((vlan) => usesIpv6.safeParse(vlan).success)
    .map(({ id, name }) => {
      // Groups of an IPv6 address are hexadecimal, so VLAN 20 becomes 14. Its prefix is
      // "2001:db8:7:14::/64" and its own address "2001:db8:7:14::1".
      const prefix = `2001:db8:7:${id.toString(16)}::`;
      return {
        vlan: { id, name },
        origin: { interface: 'wan1', prefix: PROVIDERS_PREFIX },
        ipv6: {
          prefix: `${prefix}/64`,
          address: `${prefix}1`,
          linkLocal: { address: 'fe80::1' },
          solicitedNodeMulticast: { address: 'ff02::1:ff00:1' },
        },
        status: 'active',
      };
    });
};

/**
 * Later keys win in an object literal. The PUT handlers written out here follow the spread of
 * their setting's routes, so they hold even if that spread has a route with the same key.
 */
export const applianceRoutes: Routes = {
  [`GET ${APPLIANCE}/ports`]: (call) => appliancePortsOf(call.world, networkOf(call).id),
  [`GET ${APPLIANCE}/ports/{portId}`]: portOf,
  [`PUT ${APPLIANCE}/ports/{portId}`]: changePort,
  ...applianceSettings.routes,
  [`PUT ${APPLIANCE}/settings`]: changeSettings,
  ...layer3.routes,
  [`PUT ${APPLIANCE}/firewall/l3FirewallRules`]: changeLayer3,
  ...layer7.routes,
  ...forwarding.routes,
  ...shaping.routes,
  ...shapingRules.routes,
  ...destinations.routes,
  ...networkSettings.routes,
  ...firmware.routes,
  [`GET ${APPLIANCE}/warmSpare`]: (call) => {
    // Takes the first appliance of the network; without one, the primary serial is null.
    const gateway = devicesOf(call, { network: networkOf(call), product: 'appliance' })[0];
    return { enabled: false, primarySerial: gateway?.serial ?? null, spareSerial: null };
  },
  'GET /api/v1/devices/{serial}/appliance/dhcp/subnets': subnets,
  'GET /api/v1/devices/{serial}/appliance/prefixes/delegated': (call) => {
    // A /56 leaves 8 bits before the /64 of a VLAN, which makes 256 prefixes. With 3 assigned, 253
    // remain. Counting the list of the assignments route keeps both answers in agreement.
    const assigned = prefixAssignments(call).length;
    return [
      {
        origin: { interface: 'wan1' },
        counts: { assigned, available: 256 - assigned },
        prefix: PROVIDERS_PREFIX,
        method: 'auto',
        description: 'WAN 1',
        isPreferred: true,
        expiresAt: isoTime(nowInSeconds() + 86_400),
      },
    ];
  },
  'GET /api/v1/devices/{serial}/appliance/prefixes/delegated/vlanAssignments': prefixAssignments,
  'GET /api/v1/organizations/{organizationId}/appliance/uplink/statuses': (call) => {
    const { id } = organizationOf(call);
    // An empty list means no filter here, so all appliances of the organization are returned.
    const serials = call.list('serials');
    return call.world.devices
      .filter(
        (device) =>
          device.organizationId === id &&
          device.productType === 'appliance' &&
          (serials.length === 0 || serials.includes(device.serial)),
      )
      .map(({ serial, model, networkId, wan1Ip, publicIp }) => ({
        serial,
        model,
        networkId,
        lastReportedAt: isoTime(nowInSeconds() - 40),
        uplinks: [{ interface: 'wan1', status: 'active', ip: wan1Ip, publicIp, ipAssignedBy: 'dhcp' }],
      }));
  },
};
