/*
 * Turns the raw messages of live feeds into the values that components show, and joins the values
 * of feeds that answer in parts. Message data is of unknown type, so the formatters check its
 * shape first and return `undefined` if they can't read it. Pings and command output are then
 * added to the earlier result by an aggregator, which returns a new value and leaves the old one
 * as it was. The functions keep no state, and those exported here have a fixed identity, which the
 * caching in `useCachedFormatter` relies on.
 */
import { isNumber, isRecord, isString } from '@korrin/domain/guards';
import type { NewerSwitchPortStatus } from '@korrin/domain/newerPortStatus';
import type { CometMessage } from '@korrin/platform/cometd';

type Fields = Record<string, unknown>;

/**
 * Anything but a record counts as no data. `formatGatewayPorts` doesn't use this, because its data
 * is an array.
 */
const dataOf = ({ data }: CometMessage): Fields | undefined => (isRecord(data) ? data : undefined);

const textOf = (value: unknown): string | undefined => (isString(value) ? value : undefined);
const numberOf = (value: unknown): number | undefined => (isNumber(value) ? value : undefined);

/**
 * Throws on `undefined`, so callers must check first. An empty text stays empty.
 */
export const capitalizeFirstLetter = (text: string | undefined): string => {
  if (text === undefined) throw new Error('Paramater str is undefined!');
  return text.charAt(0).toUpperCase() + text.slice(1);
};

/** One field of the latest message, as it came. */
const formatField = (field: string) => (message: CometMessage) => dataOf(message)?.[field];

/**
 * Keeps "not said" apart from "not live": a missing or null field gives `undefined`, while 0 or an
 * empty text gives `false`.
 */
export const formatLive = (message: CometMessage): boolean | undefined => {
  const live = dataOf(message)?.live;
  return live === undefined || live === null ? undefined : Boolean(live);
};
export const formatRebootControl = formatField('ok');
export const formatWakeOnLan = formatField('failure');
export const formatData = dataOf;

/**
 * A port without a status, or with an empty one, is still accepted. Only a filled status that
 * isn't a number rules it out.
 */
const isSwitchPort = (value: unknown): value is NewerSwitchPortStatus =>
  isRecord(value) && (isNumber(value.curr_status) || !value.curr_status);

/** The ports of a switch by their ids. */
export const formatSwitchPorts = (
  message: CometMessage,
): Readonly<Record<string, NewerSwitchPortStatus>> | undefined => {
  const ports = dataOf(message)?.ports;
  if (!isRecord(ports)) return undefined;
  // Unreadable ports are left out. No placeholder is needed, since the others are found by id and
  // not by position.
  return Object.fromEntries(
    Object.entries(ports).flatMap(([id, port]) => (isSwitchPort(port) ? [[id, port]] : [])),
  );
};

/** The ports of a security gateway, in the order of their numbers. An unreadable port keeps its place as an empty record. */
export const formatGatewayPorts = ({ data }: CometMessage): Fields[] | undefined =>
  Array.isArray(data) ? data.map((port) => (isRecord(port) ? port : {})) : undefined;

/** A piece of a command's output. */
export const formatChunk = (message: CometMessage) => textOf(dataOf(message)?.chunk);

export const formatAssociation = (message: CometMessage) => {
  const data = dataOf(message);
  return (
    data && {
      channel: data.channel,
      rssi: data.rssi,
      associated: data.associated,
      associatedAt: data.assoc_at,
      deviceId: data.node_id,
      associationBand: data.band,
    }
  );
};

/**
 * A missing `connection_failed` counts as `false`, whereas `status` is passed on unchecked.
 */
export const formatSiteToSiteVPN = (message: CometMessage) => {
  const data = dataOf(message);
  return data && { connectionFailed: Boolean(data.connection_failed), status: data.registry_status };
};

// Cable test

export interface CableTestResult {
  status: boolean;
  linkType?: string;
  pair1: boolean;
  pair2: boolean;
  pair3: boolean;
  pair4: boolean;
  /**
   * The rounded length per good pair. For fibre, or without a good pair, it only repeats `status`
   * as 1 or 0.
   */
  length: number;
}

const FIBRE = 'sfp';
const GOOD_PAIR = '0:ok';
const PAIRS = [0, 1, 2, 3];

/**
 * A link that is down fails even if all pairs are good. `1Gfdx` and fibre need all four pairs, and
 * any other link, also an unknown one, needs the first two.
 */
const passes = (link: string | undefined, [first, second, third, fourth]: boolean[]): boolean => {
  if (link === 'down') return false;
  // Links below 1 Gbit/s use only two of the four pairs.
  return first && second && ((link !== FIBRE && link !== '1Gfdx') || (third && fourth));
};

export const formatCableTest = (message: CometMessage): CableTestResult | undefined => {
  const ports = dataOf(message)?.ports;
  // `ports` may be a list or a record. Only its first entry is read, so a test of several ports
  // reports one of them.
  const port: unknown = Object.values(ports ?? {})[0];
  if (!isRecord(port)) return undefined;
  const link = textOf(port.curlink);
  const pairs = PAIRS.map((pair) => port[`st${pair}`] === GOOD_PAIR);
  const status = passes(link, pairs);
  const good = pairs.filter(Boolean).length;
  // Adds up all four pairs, with 0 for a missing length, but the sum is divided by the number of
  // good pairs. Lengths of 10, 12, 0 and 0 with three good pairs give 22 / 3, shown as 7. The
  // check for `good > 0` below prevents a division by zero.
  const total = PAIRS.reduce((sum, pair) => sum + (numberOf(port[`len${pair}`]) ?? 0), 0);
  const [pair1, pair2, pair3, pair4] = pairs;
  return {
    status,
    linkType: link && capitalizeFirstLetter(link),
    pair1,
    pair2,
    pair3,
    pair4,
    length: link !== FIBRE && good > 0 ? Math.round(total / good) : Number(status),
  };
};

// Pings

const LOST = -1;

interface PingCount {
  /** Milliseconds of the answered pings. */
  pings: number[];
  /**
   * Equals the length of `pings`, because lost pings are counted only in `numLost`.
   */
  numSuccess: number;
  numLost: number;
}

export interface PingMessage {
  latencyV4: PingCount;
  latencyV6: PingCount;
}

export interface PingStats extends PingCount {
  /** Percent. */
  lossRate: number;
  /** Milliseconds. */
  averageLatency: number;
}

const countPings = (latencies: readonly number[]): PingCount => {
  const pings = latencies.filter((latency) => latency !== LOST);
  return { pings, numSuccess: pings.length, numLost: latencies.length - pings.length };
};

/** The latency of one ping. Some devices send only a number, others one for IPv4 and one for IPv6. */
export const latencyOf = (entry: unknown, field: 'latencyV4' | 'latencyV6'): unknown =>
  isRecord(entry) ? (entry[field] ?? LOST) : entry;

export const formatPings = (message: CometMessage): PingMessage | undefined => {
  const entries = dataOf(message)?.pings;
  // An empty list is treated as no message. Otherwise `aggregatePingStats` could divide by a total
  // of zero.
  if (!Array.isArray(entries) || entries.length === 0) return undefined;
  const records = entries.filter(isRecord);
  // A bare number counts as IPv4 only, since `records` leaves it out of the IPv6 count. In a
  // record, a missing latency counts as lost.
  return {
    latencyV4: countPings(entries.map((entry) => Number(latencyOf(entry, 'latencyV4')))),
    latencyV6: countPings(records.map((entry) => Number(latencyOf(entry, 'latencyV6')))),
  };
};

const noPings: PingStats = { pings: [], numSuccess: 0, numLost: 0, lossRate: 0, averageLatency: 0 };

/**
 * The default applies at the start of a run, when `joinMessage` passes `undefined` for the earlier
 * result.
 */
export const aggregatePingStats = (previous = noPings, message?: PingMessage): PingStats | undefined => {
  if (!message) return undefined;
  const { latencyV4 } = message;
  // Copies the list, as `noPings` is shared by all runs and `previous` may still be on display.
  const pings = [...previous.pings, ...latencyV4.pings];
  const numSuccess = previous.numSuccess + latencyV4.numSuccess;
  const numLost = previous.numLost + latencyV4.numLost;
  // The rates are computed from the totals and not from earlier rates. After `[12, -1, 20]` and
  // `[-1]`, 2 of 4 are lost, so the loss is 50 percent and the average 32 / 2 = 16.
  return {
    pings,
    numSuccess,
    numLost,
    lossRate: (numLost * 100) / (numLost + numSuccess),
    averageLatency: numSuccess ? pings.reduce((sum, latency) => sum + latency, 0) / numSuccess : 0,
  };
};

/**
 * An empty chunk is still a chunk and leaves the output as it is. Only a missing one gives
 * `undefined`.
 */
export const aggregateTracerouteChunks = (previous = '', chunk?: string): string | undefined =>
  chunk === undefined ? undefined : previous + chunk;

// Throughput

const STEP = 1024;
/**
 * The letter at index n belongs to 1024 to the power of n, so an amount below 1024 is already
 * shown in `Kbps`.
 */
const UNITS = 'KMGTP';

/**
 * A speed of 1000 gives 8000, which is one step up: 8000 / 1024 is shown as `7.81 Mbps`. The step
 * is held within `UNITS`, so that amounts below 1 stay in `Kbps` and huge ones in `Pbps`. Zero is
 * handled first, or it would read `0.00 Kbps`.
 */
export const formatThroughput = (message: CometMessage): string | undefined => {
  const speed = numberOf(dataOf(message)?.['dl_speed#']);
  if (speed === undefined) return undefined;
  const bits = speed * 8;
  if (bits === 0) return '0 bps';
  const step = Math.floor(Math.log(bits) / Math.log(STEP));
  const shown = Math.min(Math.max(step, 0), UNITS.length - 1);
  return `${(bits / STEP ** shown).toFixed(2)} ${UNITS[shown]}bps`;
};

// Camera pictures

export const formatImageSettings = (message: CometMessage): Fields | undefined => {
  const data = dataOf(message);
  // A message with a `failed` field is handed on whole, whatever the field's value, so that the
  // caller can show the reason. Callers must therefore expect two shapes.
  if (!data || 'failed' in data) return data;
  const settings = data.image_settings;
  if (!isRecord(settings)) return undefined;
  return {
    aperture: settings.aperture,
    cropX: settings.crop_x,
    cropY: settings.crop_y,
    cropW: settings.crop_w,
    cropH: settings.crop_h,
    hdr: settings.hdr,
    focus: settings.focus,
    overlayRectanges: settings.overlay_rectangles,
    rotation: settings.rotation,
    zoom: settings.zoom,
  };
};
