/*
 * Converts, names and merges switch ports. Two converters map between the store's private field
 * names and the public API's, sharing the tables of link speeds and STP guards. Live data takes
 * its own path: one port's sample is cut out of a switch's message, mergePortData lays it over the
 * stored port by age and adds the port's clients, and mergeSwitchData does so for a list. Traffic
 * samples pass from a short rolling window through an average to a label with a unit. The last
 * functions use the neighbour's chassis id to find hosts to ping.
 */
import { I18n } from '@korrin/i18n/translator';
import { TIMESTAMP_KEY } from './constants';
import { convertTagsToArray, deviceName, tagsAsArray, tagsAsString } from './deviceModels';
import { PortTypes } from './frontPanels';
import { stringEqualsNumber } from './strings';

/** What a switch knows about its neighbour at a port. */
interface PortNeighbour {
  /**
   * Each option is a name followed by its value; getChassisId skips entries of another length.
   */
  lldp?: { opts?: readonly (readonly unknown[])[] | null } | null;
}

/** A switch port in the console's private field names, as the store keeps it. */
export interface PrivateSwitchPort {
  /** The switch's id, "_" and the port's number. */
  id?: string;
  /** The port's number is the first element. */
  num?: number[];
  switch_id?: number | string;
  switch?: string;
  name?: string | null;
  /** As a text, the tags are separated by spaces. */
  tags?: string | readonly string[] | null;
  enabled?: boolean;
  type?: string;
  is_uplink?: boolean;
  is_trunk?: boolean | null;
  /**
   * Takes precedence over native_vid when the port is converted to public names.
   */
  vid?: number | null;
  native_vid?: number | null;
  voice_vid?: number | null;
  allowed_vlans?: string;
  use_poe?: boolean;
  using_poe?: boolean;
  power_consumption_mw?: number;
  is_isolated?: boolean;
  use_stp?: boolean;
  /**
   * Can hold a short form such as "loopguard" until normalizeSTPGuard has been applied.
   */
  stp_guard?: string;
  link_negotiation?: string;
  curr_status?: number;
  stp_flags?: number;
  usageStatus?: number;
  isAdmin?: boolean;
  isStackport?: boolean;
  lldp_infos?: Readonly<Record<string, PortNeighbour>> | null;
  /**
   * Parsed as a date and compared with the time of a live sample; a missing one counts as 1970.
   */
  updated_at?: string;
  [field: string]: unknown;
}

/** The fields of a switch port in the public API's names. */
export interface PublicSwitchPortFields {
  allowedVlans?: string;
  enabled?: boolean;
  isolationEnabled?: boolean;
  linkNegotiation?: string;
  name?: string | null;
  vlan?: number | null;
  poeEnabled?: boolean;
  voiceVlan?: number | null;
  rstpEnabled?: boolean;
  stpGuard?: string;
  tags?: readonly string[] | null;
  type?: string | null;
}

export const DASH = '-';

export const STPGuard = {
  bpduGuard: 'bpdu guard',
  disabled: 'disabled',
  loopGuard: 'loop guard',
  rootGuard: 'root guard',
} as const;
export type STPGuard = (typeof STPGuard)[keyof typeof STPGuard];

export const SwitchPortType = { trunk: 'trunk', access: 'access' } as const;
/**
 * The type is made from the keys, so each key must stay equal to its value.
 */
export type SwitchPortType = keyof typeof SwitchPortType;

export const STP_GUARD_OPTIONS: readonly { label: string; value: STPGuard }[] = [
  { label: 'Disabled', value: STPGuard.disabled },
  { label: 'BPDU Guard', value: STPGuard.bpduGuard },
  { label: 'Loop Guard', value: STPGuard.loopGuard },
  { label: 'Root Guard', value: STPGuard.rootGuard },
];

/**
 * The literal names also form the EditableAttribute type, so a name added here appears in the
 * result of getUniqueEditableAttributeValues.
 */
export const SWITCH_PORTS_EDITABLE_ATTRIBUTES = [
  'enabled',
  'link_negotiation',
  'use_poe',
  'is_trunk',
  'allowed_vlans',
  'vid',
  'native_vid',
  'voice_vid',
  'is_isolated',
  'use_stp',
  'stp_guard',
] as const;

/** The value in the console's API, and the label in the public API. */
const LINK_NEGOTIATIONS: readonly (readonly [value: string, label: string])[] = [
  ['auto', 'Auto negotiate'],
  ['1Gfdx', '1 Gigabit full duplex (forced)'],
  ['100M-auto', '100 Megabit (auto)'],
  ['100Mhdx', '100 Megabit half duplex (forced)'],
  ['100Mfdx', '100 Megabit full duplex (forced)'],
  ['10M-auto', '10 Megabit (auto)'],
  ['10Mhdx', '10 Megabit half duplex (forced)'],
  ['10Mfdx', '10 Megabit full duplex (forced)'],
];

/**
 * Matches the whole label exactly. An unknown label gives undefined, which leaves the setting
 * alone in a merge that skips undefined.
 */
export const getLinkNegotiationValue = (wanted?: string | null): string | undefined =>
  LINK_NEGOTIATIONS.find(([, label]) => label === wanted)?.[0];
export const getLinkNegotiationLabel = (wanted?: string | null): string | undefined =>
  LINK_NEGOTIATIONS.find(([value]) => value === wanted)?.[1];

/**
 * The beginnings are short enough to match both "loopguard" and "loop guard", so normalizing a
 * guard twice changes nothing.
 */
const GUARDS_BY_BEGINNING = [
  ['loop', STPGuard.loopGuard],
  ['root', STPGuard.rootGuard],
  ['bpdu', STPGuard.bpduGuard],
] as const;

/**
 * The comparison is case-sensitive, and whatever matches no beginning, a missing text included,
 * becomes "disabled".
 */
export const normalizeSTPGuard = (text?: string | null): STPGuard =>
  GUARDS_BY_BEGINNING.find(([beginning]) => text?.startsWith(beginning))?.[1] ?? STPGuard.disabled;

/** Changes the given ports themselves. */
export const normalizeSwitchPort = <Ports extends Record<string, PrivateSwitchPort>>(ports: Ports): Ports => {
  for (const port of Object.values(ports)) port.stp_guard = normalizeSTPGuard(port.stp_guard);
  return ports;
};

/**
 * Only null and undefined count as missing, so false, 0 and an empty text are still converted.
 * is_trunk: false depends on this to become "access".
 */
const isGiven = <T>(value: T): value is NonNullable<T> => value !== undefined && value !== null;

/** Missing fields become `undefined`, so that a deep merge doesn't change them. */
export const convertToPrivateAPIPort = (port: PublicSwitchPortFields): PrivateSwitchPort => ({
  allowed_vlans: port.allowedVlans,
  enabled: port.enabled,
  is_isolated: port.isolationEnabled,
  link_negotiation: getLinkNegotiationValue(port.linkNegotiation),
  name: port.name,
  native_vid: port.vlan,
  vid: port.vlan,
  use_poe: port.poeEnabled,
  voice_vid: port.voiceVlan,
  use_stp: port.rstpEnabled,
  stp_guard: isGiven(port.stpGuard) ? normalizeSTPGuard(port.stpGuard) : undefined,
  tags: tagsAsString(port.tags) ?? undefined,
  ...(isGiven(port.type) && { is_trunk: port.type === SwitchPortType.trunk }),
});

/**
 * The private record has two VLAN fields and the public one has a single field: vid 10 with
 * native_vid 20 gives 10, and vid null with native_vid 20 gives 20. The type is left out
 * altogether when is_trunk is unknown, because false would wrongly read as "access".
 */
export const convertToPublicAPIPort = (port: PrivateSwitchPort): PublicSwitchPortFields => ({
  allowedVlans: port.allowed_vlans,
  enabled: port.enabled,
  isolationEnabled: port.is_isolated,
  linkNegotiation: getLinkNegotiationLabel(port.link_negotiation),
  name: port.name,
  poeEnabled: port.use_poe,
  rstpEnabled: port.use_stp,
  stpGuard: port.stp_guard,
  voiceVlan: port.voice_vid,
  ...(isGiven(port.is_trunk) && { type: port.is_trunk ? SwitchPortType.trunk : SwitchPortType.access }),
  vlan: port.vid ?? port.native_vid ?? undefined,
  tags: isGiven(port.tags) ? tagsAsArray(port.tags) : undefined,
});

// Numbers, names and fields of ports

export const portNumberOfSwitchPort = (port?: PrivateSwitchPort | null): number | undefined => port?.num?.[0];

const numberedPort = (port_number: number): string => I18n.t('PORTS.NUMBER', { port_number });

export const portTitle = (isUplink: boolean | undefined, portNumber: number): string =>
  isUplink ? I18n.t('PORTS.INTERNET_CONNECTION') : numberedPort(portNumber);

export const portDisplayName = (portNumber?: number | null, name?: string | null): string => {
  // Port numbers start at 1, so 0 is treated like a missing number and gives an empty text.
  if (!portNumber) return '';
  return name ? `${numberedPort(portNumber)}: ${name}` : numberedPort(portNumber);
};

export const isSFPPortType = (portType?: string | null): boolean =>
  portType?.toLowerCase() === PortTypes.sfp.toLowerCase();

export const switchPortHasTags = (port?: PrivateSwitchPort | null): boolean => {
  const tags = port?.tags;
  // Tags come as one text or as a list, and a text has to be split before its tags can be counted.
  return (typeof tags === 'string' ? convertTagsToArray(tags) : (tags ?? [])).length > 0;
};

/**
 * Keeps the serials as keys; a serial without ports gets an empty list.
 */
export const switchPortsToArray = <Port>(
  portsBySerial: Readonly<Record<string, Readonly<Record<string, Port>> | undefined>>,
): Record<string, Port[]> =>
  Object.fromEntries(
    Object.entries(portsBySerial).map(([serial, ports]) => [serial, Object.values(ports ?? {})]),
  );

type EditableAttribute = (typeof SWITCH_PORTS_EDITABLE_ATTRIBUTES)[number];

/** Returns the different values that the ports have in each editable field. */
export const getUniqueEditableAttributeValues = (
  ports?: readonly PrivateSwitchPort[] | null,
): Partial<Record<EditableAttribute, unknown[]>> =>
  ports?.length
    ? Object.fromEntries(
        SWITCH_PORTS_EDITABLE_ATTRIBUTES.map((name) => [name, [...new Set(ports.map((port) => port[name]))]]),
      )
    : {};

// Live data

interface LivePortEntry {
  status?: string;
  [field: string]: unknown;
}

/** Live data of all ports of a switch. `ts` is the time in seconds. */
export interface LivePortMessage {
  ts: number;
  ports?: Readonly<Record<string, LivePortEntry | undefined>> | null;
}

export interface LivePortSample {
  liveStatus?: string;
  timestamp?: number;
  tx_bytes?: number;
  rx_bytes?: number;
  [field: string]: unknown;
}

/**
 * Renames status to liveStatus and stamps the sample with the message's time, which mergePortData
 * later needs to judge its age. A port that the message doesn't mention gives undefined, and
 * mergePortData accepts that as "no sample".
 */
export const processLiveSwitchPortDataForPortNumber = (
  { ts, ports }: LivePortMessage,
  portNumber: number | string,
): LivePortSample | undefined => {
  const entry = ports?.[portNumber];
  if (!entry) return undefined;
  const { status, ...rest } = entry;
  return { ...rest, liveStatus: status, [TIMESTAMP_KEY]: ts };
};

/** Seconds, sent bytes and received bytes. */
export type TrafficSample = readonly [time: number, sent: number, received: number];

const LONGEST_TRAFFIC = 5;

/**
 * Returns a new list of at most five samples. slice(-4) keeps the last four, or all if there are
 * fewer, and the new one goes to the end, so the oldest comes first as calculateSwitchPortTraffic
 * expects.
 */
export const rollingLiveTraffic = (
  samples: readonly TrafficSample[],
  time: number,
  sent: number,
  received: number,
): TrafficSample[] => [...samples.slice(1 - LONGEST_TRAFFIC), [time, sent, received]];

/**
 * One shared object is returned for each case without traffic, so callers must not change it.
 */
const NO_TRAFFIC = { sent: 0, received: 0, total: 0 };

/** Returns the average in bits per second, from the first sample to the last. */
export const calculateSwitchPortTraffic = (samples: readonly TrafficSample[]): typeof NO_TRAFFIC => {
  const first = samples[0];
  const last = samples.at(-1);
  // An average needs two samples, and both ends must have all three numbers.
  if (samples.length < 2 || first?.length !== 3 || last?.length !== 3) return NO_TRAFFIC;
  const span = last[0] - first[0];
  // Two samples of the same second would lead to a division by zero.
  if (span === 0) return NO_TRAFFIC;
  // The counters are running totals in bytes, so only the difference between the ends matters: 0
  // to 1000 bytes is 8000 bits, over 2 seconds 4000 per second.
  const sentBits = (last[1] - first[1]) * 8;
  const receivedBits = (last[2] - first[2]) * 8;
  return {
    sent: Math.trunc(sentBits / span),
    received: Math.trunc(receivedBits / span),
    total: Math.trunc((sentBits + receivedBits) / span),
  };
};

/**
 * Must stay in falling order, because renderBps takes the first threshold that the rate reaches.
 */
const RATE_UNITS = [
  [2 ** 40, 'Tbps'],
  [2 ** 30, 'Gbps'],
  [2 ** 20, 'Mbps'],
  [1024, 'Kbps'],
  [1, 'bps'],
] as const;

export const renderBps = (rate: number, decimals?: number): { value?: string; unit?: string } => {
  // Written as a negation so that NaN is turned away together with zero and negative rates.
  if (!(rate > 0)) return {};
  const row = RATE_UNITS.find(([threshold]) => rate >= threshold);
  // Only a rate between 0 and 1 gets here; it has a unit but no value worth showing.
  if (!row) return { unit: 'bps' };
  const [threshold, unit] = row;
  // A rate of 1536 reaches the 1024 row and becomes 1.5, or "1.50" with two decimals. Without a
  // given number of decimals there is one.
  const value = (rate / threshold).toFixed(decimals || 1);
  return { value: unit === 'bps' ? value.split('.')[0] : value, unit };
};

export const currentTrafficLabels = (
  samples: readonly TrafficSample[],
): { curTraffic?: string; units?: string } => {
  const { total } = calculateSwitchPortTraffic(samples);
  // A dash stands both for an idle port and for too few samples, since both have a total of 0.
  if (total === 0) return { curTraffic: DASH };
  const { value, unit } = renderBps(total, 1);
  return { curTraffic: value, units: unit };
};

// Clients and neighbours

/** The fields of a client that port screens need. */
export interface PortClient {
  mac: string;
  ip?: string | null;
  description?: string | null;
  switchport?: string | number | null;
}
type ByMac<T> = Readonly<Record<string, T | undefined>>;

/**
 * The switchport is compared as a text, so '2' and 2 both match port 2. Without a port number no
 * client matches.
 */
export const portConnectedClientsArray = <Client extends { switchport?: unknown }>(
  clientsByMac: Readonly<Record<string, Client>> | null | undefined,
  portNumber: number | undefined,
): Client[] =>
  portNumber === undefined
    ? []
    : Object.values(clientsByMac ?? {}).filter(({ switchport }) =>
        stringEqualsNumber(String(switchport), portNumber),
      );

/**
 * The result is keyed by each client's own mac and not by the key it had in the input; of two
 * clients with the same mac the later one stays.
 */
export const portConnectedClientsByMac = <Client extends { mac: string; switchport?: unknown }>(
  clientsByMac: Readonly<Record<string, Client>> | null | undefined,
  portNumber: number | undefined,
): Record<string, Client> =>
  Object.fromEntries(
    portConnectedClientsArray(clientsByMac, portNumber).map((client) => [client.mac, client]),
  );

/** Merges two records. If both have a field, the value from the later update is used. */
export const mergeObjectsByUpdatedTimestamp = <A extends object, B extends object>(
  a: A,
  timeOfA: number,
  b: B,
  timeOfB: number,
): A & B => (timeOfA > timeOfB ? { ...b, ...a } : { ...a, ...b });

export type MergedSwitchPort<Client> = PrivateSwitchPort & LivePortSample & { connectedClients: Client[] };

/**
 * This overload comes first so that a port that is surely there gives a result without undefined,
 * which mergeSwitchData relies on.
 */
export function mergePortData<Client extends { switchport?: unknown }>(
  port: PrivateSwitchPort,
  sample?: LivePortSample,
  clientsByMac?: Readonly<Record<string, Client>> | null,
): MergedSwitchPort<Client>;
export function mergePortData<Client extends { switchport?: unknown }>(
  port: PrivateSwitchPort | null | undefined,
  sample?: LivePortSample,
  clientsByMac?: Readonly<Record<string, Client>> | null,
): MergedSwitchPort<Client> | undefined;
export function mergePortData<Client extends { switchport?: unknown }>(
  port: PrivateSwitchPort | null | undefined,
  sample: LivePortSample = {},
  clientsByMac?: Readonly<Record<string, Client>> | null,
): MergedSwitchPort<Client> | undefined {
  if (!port) return undefined;
  // Both times must be in milliseconds, hence the factor 1000 for the sample's seconds. On a tie
  // the sample wins; an empty sample has no fields and so overrides nothing.
  const merged = mergeObjectsByUpdatedTimestamp(
    port,
    new Date(port.updated_at ?? 0).getTime(),
    sample,
    (sample[TIMESTAMP_KEY] ?? 0) * 1000,
  );
  return {
    ...merged,
    connectedClients: portConnectedClientsArray(clientsByMac, portNumberOfSwitchPort(merged)),
  };
}

/**
 * Live samples are looked up by position, the first port taking key 1, so the list must be ordered
 * by port number without gaps. Clients are matched by the port's own number instead.
 */
export const mergeSwitchData = <Client extends { switchport?: unknown }>(
  ports: readonly PrivateSwitchPort[],
  liveByPortNumber: Readonly<Record<string, LivePortSample | undefined>> | null | undefined,
  clientsByMac?: Readonly<Record<string, Client>> | null,
): MergedSwitchPort<Client>[] =>
  ports.map((port, i) => mergePortData(port, liveByPortNumber?.[i + 1], clientsByMac));

const CHASSIS_ID = 'Chassis ID';

/** The MAC address of the neighbour. */
export const getChassisId = ({ lldp_infos }: PrivateSwitchPort): string | undefined => {
  // Gathers the options of all neighbour records and takes the last complete pair named "Chassis
  // ID", so a later record overrides an earlier one.
  const option = Object.values(lldp_infos ?? {})
    .flatMap(({ lldp }) => lldp?.opts ?? [])
    .findLast((pair) => pair.length === 2 && pair[0] === CHASSIS_ID);
  // Option values are untyped, and one that isn't a text counts as no chassis id.
  return typeof option?.[1] === 'string' ? option[1] : undefined;
};

export interface PokeHost {
  ip?: string | null;
  name?: string;
}

interface PortDevice {
  ip?: string | null;
  name?: string | null;
  serial?: string;
}

/**
 * Uses || so that an empty description also gives way to the MAC address.
 */
const nameOfClient = ({ description, mac }: PortClient): string => description || mac;

/** Returns the hosts that a port's ping tool can reach: the neighbour, or the port's clients if its address is unknown. */
export const getPokeHosts = (
  chassisId: string | undefined,
  connectedClients: readonly PortClient[] | null | undefined,
  clientsByMac: ByMac<PortClient>,
  devicesByMac: ByMac<PortDevice>,
): PokeHost[] | null => {
  // A known device comes before a client with the same MAC address, but either is used only if it
  // has an IP address.
  const device = devicesByMac[chassisId ?? ''];
  if (device?.ip) return [{ ip: device.ip, name: deviceName(device) || chassisId }];
  const client = clientsByMac[chassisId ?? ''];
  if (client?.ip) return [{ ip: client.ip, name: nameOfClient(client) || chassisId }];
  // Null tells the caller that there is nobody to ping, as distinct from a list.
  if (!connectedClients?.length) return null;
  return connectedClients.map((connected) => ({
    ip: connected.ip,
    name: nameOfClient(connected) || chassisId,
  }));
};

/**
 * Here the client wins over the device, the reverse of the order in getPokeHosts.
 */
export const connectedClientOrNodeForMac = <Client, Device>(
  mac: string,
  clientsByMac: ByMac<Client>,
  devicesByMac: ByMac<Device>,
): Client | Device | undefined => clientsByMac[mac] ?? devicesByMac[mac];
