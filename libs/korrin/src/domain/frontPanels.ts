/*
 * Turns a model's name into a drawing of its front panel, and port settings with live data into
 * the state each port is drawn in. For a switch, the port count is read from the name first, then
 * the first rule with a fitting prefix builds the blocks from that count, or a plain copper layout
 * stands in. Gateways use a single pattern and rows of five. The state functions are independent
 * of the layouts and return maps keyed by port, in which the order of the checks decides which
 * state wins.
 */
import { notify } from '@korrin/platform/crashReports';
import { type SwitchPortStatus, switchportIsAlerting, switchportIsConnected } from './portStatus';
import { startsWith } from './text';

export enum DeviceChassis {
  rack = 0,
  desktop = 1,
}

export const PortTypes = {
  ethernet: 'ethernet',
  qsfp: 'QSFP',
  sfp: 'SFP',
  stacking: 'stacking',
  rj45: 'rj45',
  access: 'access',
  trunk: 'trunk',
} as const;
export type PortTypes = (typeof PortTypes)[keyof typeof PortTypes];
export default PortTypes;

/** The state in which a port is drawn. */
export enum PortStatus {
  disabled = 0,
  active = 1,
  alerting = 2,
  poe = 3,
  uplink = 4,
  disconnected = 5,
}

export interface PortBlockSpec {
  type: PortTypes;
  /**
   * Counts the ports of the whole block, not of one row: 12 with two rows means six above six.
   */
  num: number;
  rows: 1 | 2;
}

export interface SwitchLayout {
  chassis: DeviceChassis;
  blocks: PortBlockSpec[];
}

type Rows = PortBlockSpec['rows'];

/** Divides ports into blocks of equal size. */
export const generatePortBlock = (
  type: PortTypes,
  totalPorts: number,
  portsPerBlock: number,
  rows: Rows,
): PortBlockSpec[] => {
  const count = totalPorts / portsPerBlock;
  // 24 ports by 12 give two blocks, while 10 by 12 are refused. NaN, the result of a name without
  // a count, is stopped here too.
  if (!Number.isInteger(count) || count < 0) {
    throw new RangeError(`Can't draw ${totalPorts} ports in blocks of ${portsPerBlock}`);
  }
  return Array.from({ length: count }, () => ({ type, num: portsPerBlock, rows }));
};

/** A layout with a single row of five ports. */
export const standard5PortLayout = (portType: PortTypes) => [
  { topRow: {}, bottomRow: { portType, portRange: [1, 2, 3, 4, 5] } },
];

const block =
  (type: PortTypes) =>
  (num: number, rows: Rows): PortBlockSpec => ({ type, num, rows });
const rj45 = block(PortTypes.rj45);
const sfp = block(PortTypes.sfp);
const qsfp = block(PortTypes.qsfp);
/**
 * This one object is shared by the layouts of several series, so changing it in a returned layout
 * would change the others.
 */
const stacking = block(PortTypes.stacking)(2, 2);

const copperBy12 = (ports: number) => generatePortBlock(PortTypes.rj45, ports, 12, 2);
const { desktop, rack } = DeviceChassis;

/**
 * The last element receives the port count from the model's name. Rules for a single model ignore
 * it and list their blocks outright.
 */
type LayoutRule = [
  prefixes: readonly string[],
  chassis: DeviceChassis,
  blocks: (ports: number) => PortBlockSpec[],
];

// The first matching rule is used, so single models come before their series.
const LAYOUT_RULES: readonly LayoutRule[] = [
  [['YH125-8', 'QH115-8'], desktop, (n) => [rj45(n, 1), sfp(2, 1)]],
  [['YH135-8'], rack, (n) => [rj45(n, 1), sfp(2, 1)]],
  [['YH225-8'], desktop, (n) => [rj45(n, 1), sfp(2, 2)]],
  [['YH125', 'YH130'], rack, (n) => [...copperBy12(n), sfp(4, 2)]],
  [['QH115'], desktop, (n) => [...copperBy12(n), sfp(2, 2)]],
  [['YH355-24X'], rack, () => [rj45(16, 2), rj45(8, 2), rj45(4, 1), stacking]],
  [['YH215', 'YH230', 'YH255', 'YH355'], rack, (n) => [...copperBy12(n), sfp(4, 1), stacking]],
  [['YH360-24X2'], rack, () => [rj45(8, 2), rj45(16, 2), sfp(4, 2), qsfp(2, 2), stacking]],
  [['YH360-24X'], rack, () => [rj45(16, 2), rj45(8, 2), sfp(4, 2), qsfp(2, 2), stacking]],
  [
    ['YH360-48X', 'YH360-48X2'],
    rack,
    () => [rj45(16, 2), rj45(8, 2), rj45(8, 2), rj45(16, 2), sfp(4, 2), qsfp(2, 2), stacking],
  ],
  [['YH395', 'U9305'], rack, (n) => [...copperBy12(n), stacking]],
  [['YH415-16'], rack, (n) => [sfp(n, 2), sfp(2, 1), stacking]],
  [['YH415-32'], rack, (n) => [...generatePortBlock(PortTypes.sfp, n, 16, 2), sfp(4, 1), stacking]],
  [['YH425'], rack, (n) => generatePortBlock(PortTypes.sfp, n, 12, 2)],
  [['YH430'], rack, (n) => [...generatePortBlock(PortTypes.sfp, n, 16, 2), qsfp(2, 1)]],
  [['YH455-12'], rack, (n) => [sfp(n, 2), qsfp(4, 1), qsfp(4, 1), qsfp(4, 1), qsfp(2, 2), stacking]],
  [['YH27', 'YH47', 'YH325', 'YH225'], rack, (n) => [...copperBy12(n), sfp(4, 1)]],
];

/**
 * 24 ports become two blocks of 12, but 10 ports become one block of 10.
 */
const fallbackBlocks = (ports: number): PortBlockSpec[] =>
  ports % 12 === 0 ? copperBy12(ports) : generatePortBlock(PortTypes.rj45, ports, ports, 2);

// Models whose names don't contain their number of ports.
const FIXED_COUNTS: Readonly<Record<string, number>> = {
  YH27: 24,
  YH27P: 24,
  YH47: 48,
  YH47P: 48,
  'U9805-L-C-E7': 6,
  'U9805-L-F-E7': 4,
};

const getNumPorts = (model: string): number => {
  const name = model.toUpperCase();
  // YH125-24P yields 24. The first pattern also accepts a name without a count, such as YH395, and
  // then captures an empty text that parses to NaN.
  const match = /[Y|Q]H\d+\w?-*(\d*)\w*/.exec(name) ?? /U\w+-*(\d+)\w*/.exec(name);
  if (!match) {
    const problem = `Unsupported switch model: ${name}`;
    notify(problem, name);
    throw new Error(problem);
  }
  // The table must come before the captured number: for U9805-L-C-E7 the second pattern backtracks
  // and captures the 5 of 9805, while the table says 6.
  return FIXED_COUNTS[name] ?? Number.parseInt(match[1], 10);
};

/**
 * Returns how the front of a switch looks. Throws if the model's name tells no number of ports, or one that doesn't fit its
 * series.
 */
export const getSwitchLayout = (model: string): SwitchLayout => {
  const ports = getNumPorts(model);
  // YH360-24X2 also begins with YH360-24X, so with those two rules swapped it would get the other
  // model's block order.
  const rule = LAYOUT_RULES.find(([prefixes]) => startsWith(model, prefixes));
  if (!rule) return { chassis: rack, blocks: fallbackBlocks(ports) };
  const [, chassis, blocks] = rule;
  return { chassis, blocks: blocks(ports) };
};

interface SwitchPort {
  portId: string;
  enabled?: boolean | null;
}

/**
 * The first check that applies wins, so a disabled port stays disabled whatever its live data
 * says, and an alert hides an uplink. Live data that fits no state gives undefined.
 */
const drawnStatus = (port: SwitchPort, live?: SwitchPortStatus | null): PortStatus | undefined => {
  if (!port.enabled) return PortStatus.disabled;
  if (!live) return PortStatus.disconnected;
  if (switchportIsAlerting(live)) return PortStatus.alerting;
  if (live.is_uplink) return PortStatus.uplink;
  if (live.using_poe) return PortStatus.poe;
  return switchportIsConnected(live) ? PortStatus.active : undefined;
};

/** Returns the states by port id. A port without an entry is drawn as disconnected. */
export const deriveSwitchPortStatuses = (
  ports: readonly SwitchPort[],
  statusByPortId?: Readonly<Record<string, SwitchPortStatus | undefined>> | null,
): Record<string, PortStatus> => {
  const statuses: Record<string, PortStatus> = {};
  for (const port of ports) {
    const status = drawnStatus(port, statusByPortId?.[port.portId]);
    // Compares with undefined because `disabled` is 0, and a test for truthiness would drop
    // disabled ports.
    if (status !== undefined) statuses[port.portId] = status;
  }
  return statuses;
};

/** Returns how the front of a security gateway looks. Throws if its number of ports is unknown, or no multiple of five. */
export const getApplianceLayout = (model: string): SwitchLayout => {
  const name = model.toUpperCase();
  const match = /[YQ]Z\d+(?:-+(\d+))?/.exec(name);
  if (!match) {
    const problem = `Unsupported appliance model: ${name}`;
    notify(problem, name);
    throw new Error(problem);
  }
  // The models named here have five ports without saying so. Elsewhere YZ100-10 gives 10, and YZ68
  // gives NaN, which generatePortBlock refuses.
  const ports = startsWith(model, ['QZ25', 'QZ55']) ? 5 : Number.parseInt(match[1], 10);
  return { chassis: desktop, blocks: generatePortBlock(PortTypes.rj45, ports, 5, 1) };
};

/** Returns the state of each port of a gateway. Port 1 leads to the internet, and is only in `livePorts`. */
export const deriveAppliancePortStatuses = (
  ports: readonly { number: number; enabled?: boolean }[] = [],
  livePorts: readonly Readonly<Record<string, unknown>>[] = [],
): Record<string, PortStatus> => {
  const statusOf = (number: number, enabled?: boolean): PortStatus => {
    // Port numbers start at 1 and the list at 0. A number beyond its end finds nothing and counts
    // as disconnected.
    const live = livePorts[number - 1];
    if (!enabled) return PortStatus.disabled;
    if (!live || live.speed === 'down') return PortStatus.disconnected;
    if (live.using_poe === true) return PortStatus.poe;
    return live.carrier === true ? PortStatus.active : PortStatus.disconnected;
  };
  // The spread comes second, so an entry for port 1 in `ports` would replace the uplink state.
  return {
    1: livePorts[0]?.carrier === true ? PortStatus.uplink : PortStatus.disconnected,
    ...Object.fromEntries(ports.map(({ number, enabled }) => [number, statusOf(number, enabled)])),
  };
};
