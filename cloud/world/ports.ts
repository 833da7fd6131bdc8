/*
 * Works out the ports of switches and gateways: their settings, and what seems to happen on them
 * at this moment. Settings are made on first use and then kept in the world's maps, so portsOf and
 * appliancePortsOf return the stored objects, and changes to these last. Live values aren't
 * stored: linkOf derives them from the world's devices and clients, the port's settings and the
 * clock, and trafficOf and liveFields build on the link it returns. Their variation comes from
 * seeded numbers, so equal seeds give equal values.
 */
import type { Device } from './hardware';
import type { World } from './index';
import { amount, busyness, chance, nowInSeconds } from './rhythm';

/** A port of a switch, in the words of the public API. */
export interface SwitchPort {
  /**
   * The port number as text, counted from "1". linkOf turns it into a number, but compares it as
   * text with a client's port.
   */
  portId: string;
  name: string | null;
  tags: string[];
  enabled: boolean;
  poeEnabled: boolean;
  type: 'access' | 'trunk';
  vlan: number | null;
  voiceVlan: number | null;
  allowedVlans: string;
  isolationEnabled: boolean;
  rstpEnabled: boolean;
  stpGuard: string;
  linkNegotiation: string;
  linkNegotiationCapabilities: string[];
  portScheduleId: string | null;
  udld: string;
  accessPolicyType: 'Open' | 'Custom access policy' | 'MAC allow list' | 'Sticky MAC allow list';
  macAllowList?: string[];
  stickyMacAllowList?: string[];
  stickyMacAllowListLimit?: number;
  stormControlEnabled?: boolean;
}

/**
 * The ports share this one array, so don't change it in place. The first entry is also the setting
 * that a new port starts with.
 */
const SPEEDS = [
  'Auto negotiate',
  '1 Gigabit full duplex (forced)',
  '100 Megabit (auto)',
  '100 Megabit half duplex (forced)',
  '100 Megabit full duplex (forced)',
  '10 Megabit (auto)',
  '10 Megabit half duplex (forced)',
  '10 Megabit full duplex (forced)',
];

/** The number of copper ports, as the model's name says. Each switch has two more ports, for fibre. */
const copperPorts = (model: string) => Number(/-(\d+)/.exec(model)?.[1] ?? 8);

/**
 * Names for the ports of the fitted switch. Those of ports 2 and 8 must equal the names of access
 * points in hardware.ts, since linkOf joins the two by name.
 */
const NAMES: Record<string, string> = {
  1: 'To the gateway',
  2: 'Seating area',
  3: 'Till',
  4: 'Receipt printer',
  5: 'Music box',
  6: 'Office',
  7: 'Door camera',
  8: 'Terrace',
};

/**
 * Type and tags depend on the number alone, so ports 1, 2 and 8 become trunks on any switch, named
 * or not.
 */
const newPort = (number: number, name: string | null): SwitchPort => ({
  portId: String(number),
  name,
  tags: number === 3 ? ['till'] : [],
  enabled: true,
  poeEnabled: true,
  type: number <= 2 || number === 8 ? 'trunk' : 'access',
  vlan: 1,
  voiceVlan: null,
  allowedVlans: 'all',
  isolationEnabled: false,
  rstpEnabled: true,
  stpGuard: 'disabled',
  linkNegotiation: 'Auto negotiate',
  linkNegotiationCapabilities: SPEEDS,
  portScheduleId: null,
  udld: 'Alert only',
  accessPolicyType: 'Open',
});

/**
 * The key is the serial, so the ports stay with the switch when it is renamed or moved to another
 * network.
 */
export const portsOf = (world: World, device: Device): SwitchPort[] => {
  const held = world.switchPorts.get(device.serial);
  if (held) return held;
  const fitted = device.name === 'Counter switch';
  // Adds the two fibre ports: QH115-8P gets 8 + 2 = 10 ports, QH115-24P gets 26. Ports beyond the
  // named ones have null for a name.
  const ports = Array.from({ length: copperPorts(device.model) + 2 }, (_, i) =>
    newPort(i + 1, fitted ? (NAMES[i + 1] ?? null) : null),
  );
  world.switchPorts.set(device.serial, ports);
  return ports;
};

export interface PortLink {
  number: number;
  connected: boolean;
  uplink: boolean;
  sfp: boolean;
  /** Megabits a second. */
  speed: number;
  milliwatts: number;
  /** The device or client at the other end of the cable. */
  neighbour?: { mac: string; name: string; model?: string };
  sent: number;
  received: number;
}

/** What is plugged into a port, with its present speed, power and traffic. */
export const linkOf = (world: World, device: Device, port: SwitchPort): PortLink => {
  const number = Number(port.portId);
  // Finds a device in the same network that bears the port's name and has the given model prefix.
  const near = (model: string) =>
    world.devices.find(
      (one) => one.networkId === device.networkId && one.name === port.name && one.model.startsWith(model),
    );
  const gateway = world.devices.find(
    (one) => one.networkId === device.networkId && one.productType === 'appliance',
  );
  const client = world.clients.find((one) => one.deviceSerial === device.serial && one.port === port.portId);
  // Port 1 leads to the network's gateway whatever the port is called; other ports can only lead
  // to an access point.
  const other = number === 1 ? gateway : near('QW');
  // A device goes before a client. The client's weight and kind still count below if both are
  // found.
  const plugged = other ?? client;
  const connected = port.enabled && device.status !== 'offline' && plugged !== undefined;
  const poe =
    connected && port.poeEnabled && (other?.productType === 'wireless' || client?.kind === 'Camera');
  // Ties the figures to this switch and port, so that repeated calls in the same period agree. The
  // power adds the current ten seconds to it, and so moves between 5200 and 6600 milliwatts at
  // that pace.
  const seed = `${device.serial}${number}`;
  const weight = client?.weight ?? 1500;
  return {
    number,
    connected,
    uplink: number === 1,
    sfp: number > copperPorts(device.model),
    speed: client?.kind === 'Printer' ? 100 : 1000,
    milliwatts: poe ? Math.round(5200 + 1400 * chance(`${seed}${Math.floor(nowInSeconds() / 10)}`)) : 0,
    neighbour: connected
      ? {
          mac: plugged.mac,
          name: other?.name ?? client?.description ?? client?.kind ?? '',
          model: other?.model,
        }
      : undefined,
    sent: connected ? amount(seed, weight, 86_400) : 0,
    received: connected ? amount(`${seed}r`, weight / 6, 86_400) : 0,
  };
};

/** Kilobits a second that cross the port just now. */
export const trafficOf = (link: PortLink): { sent: number; recv: number; total: number } => {
  const now = nowInSeconds();
  // The seed holds the second, so the rate changes each second but is the same for calls within
  // it. At the busiest hour it lies between 210 and 630.
  const rate = link.connected ? 400 * (0.05 + busyness(now)) * (0.5 + chance(`${link.number}${now}`)) : 0;
  const sent = Math.round(rate * 10) / 10;
  // Received traffic is 18 % of the sent, to one decimal. A rate of 100 gives sent 100, recv 180 /
  // 10 = 18 and total 118.
  const recv = Math.round(rate * 1.8) / 10;
  return { sent, recv, total: Math.round((sent + recv) * 10) / 10 };
};

/**
 * The codes stay below 16, so they can be joined with the flags by a bitwise or. A copper link at
 * 1000 gives 3 | 16 = 19, and one over fibre 19 | 1024 = 1043.
 */
const SPEED_CODES: Record<number, number> = { 10: 1, 100: 2, 1000: 3, 2500: 4, 5000: 5, 10000: 6 };
const FULL_DUPLEX = 16;
const USING_SFP = 1024;
const STP_FORWARDING_TO_ONE = 2 | 32;

/** The console's fields of a port that change by themselves. */
export const liveFields = (link: PortLink) => ({
  curr_status: link.connected ? SPEED_CODES[link.speed] | FULL_DUPLEX | (link.sfp ? USING_SFP : 0) : 0,
  stp_flags: link.connected ? STP_FORWARDING_TO_ONE : 0,
  usageStatus: 0,
  is_uplink: link.uplink,
  using_poe: link.milliwatts > 0,
  power_consumption_mw: link.milliwatts,
  // These counters grow by a day's traffic each day, and start anew each week.
  tx_bytes: Math.round(link.sent * 1024 * (1 + (nowInSeconds() % 604_800) / 86_400)),
  rx_bytes: Math.round(link.received * 1024 * (1 + (nowInSeconds() % 604_800) / 86_400)),
});

export interface AppliancePort {
  number: number;
  enabled: boolean;
  type: 'access' | 'trunk';
  vlan?: number | null;
  allowedVlans?: string;
  voiceVlan?: number | null;
  dropUntaggedTraffic: boolean;
  accessPolicy?: string;
}

/** Port 1 is left out: it is the uplink, not a port of the local network. */
const createAppliancePorts = (): AppliancePort[] =>
  [2, 3, 4, 5].map((number) => ({
    number,
    enabled: number !== 5,
    type: number === 2 ? 'trunk' : 'access',
    vlan: 1,
    allowedVlans: 'all',
    dropUntaggedTraffic: false,
    accessPolicy: 'open',
  }));

/**
 * Creates the ports on the first call for a network and hands out the stored array from then on.
 */
export const appliancePortsOf = (world: World, networkId: string): AppliancePort[] => {
  const held = world.appliancePorts.get(networkId) ?? createAppliancePorts();
  world.appliancePorts.set(networkId, held);
  return held;
};

/** The live status of the gateway's own ports, uplink first. */
export const applianceLinks = (world: World, device: Device) => {
  const up = device.status !== 'offline';
  return [
    { carrier: up, using_poe: false, speed: '1 Gbps', is_uplink: true },
    ...appliancePortsOf(world, device.networkId ?? '').map((port) => {
      // Only ports 2 and 3 can have a link. Ports 4 and 5 stay dark even when they are enabled.
      const carrier = up && port.enabled && port.number <= 3;
      return { carrier, using_poe: false, speed: carrier ? '1 Gbps' : '', is_uplink: false };
    }),
  ];
};
