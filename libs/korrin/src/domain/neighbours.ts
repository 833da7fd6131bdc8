import { isString } from './guards';

export const MAC_ADDRESS_REGEX = /^([0-9A-Fa-f]{2}[:-]){5}([0-9A-Fa-f]{2})$/;

/** What a device knows about its neighbour at one port. */
export interface NeighbourEntry {
  cdp?: { deviceId?: string | number | null } | null;
  lldp?: { portId?: unknown; sourcePort?: unknown; systemName?: string | null } | null;
  deviceMac?: string | null;
}

/** In some responses, the entry is nested once more, under an empty key. */
type MaybeWrapped = NeighbourEntry & { ''?: NeighbourEntry };

type PortMap = Record<string, MaybeWrapped>;

export interface NeighbourData {
  ports?: PortMap | null;
}

export interface Neighbour {
  deviceMac?: string | null;
  deviceId?: string;
  portId?: string;
  sourcePort?: string;
  systemName?: string | null;
}

const isEmpty = (record?: object | null): boolean => !record || Object.keys(record).length === 0;

/** Whether a text contains one or two groups of six hex digits, as MAC addresses and their halves do. */
export const isValidMacAddress = (text?: string | null): boolean => {
  const runs = (text ?? '').replace(/[:-]/g, '').match(/[0-9A-Fa-f]{6}/g)?.length ?? 0;
  return runs === 1 || runs === 2;
};

export const lldpDeviceIdToMac = (id?: string | number | null): string | undefined => {
  if (!id) return undefined;
  const text = String(id);
  if (MAC_ADDRESS_REGEX.test(text)) return text.replace(/-/g, ':');
  return isValidMacAddress(text) ? text.replace(/..(?=.)/gs, '$&:') : text;
};

const digitsOf = (value: unknown): string | undefined =>
  isString(value) ? value.replace(/[^0-9]/g, '') : undefined;

export const mergeCDPLLDP = (entry?: NeighbourEntry | null): Neighbour => {
  if (!entry || isEmpty(entry)) return {};
  const { cdp, lldp, deviceMac } = entry;
  return {
    deviceMac,
    deviceId: lldpDeviceIdToMac(cdp?.deviceId),
    portId: digitsOf(lldp?.portId),
    sourcePort: digitsOf(lldp?.sourcePort),
    systemName: lldp?.systemName,
  };
};

/** Returns the ports, keyed by the digits in their names. */
export const normalizePortNames = (ports?: PortMap | null): PortMap =>
  Object.fromEntries(
    Object.entries(ports ?? {})
      .map(([name, entry]) => [digitsOf(name) ?? '', entry] as const)
      .filter(([digits]) => digits !== ''),
  );

// Used if the data contains other ports, but not the uplink
const SILENT_UPLINK: NeighbourEntry = { deviceMac: undefined };

/** The neighbour of a device with one uplink, such as an access point. */
export const lldpNormalizer = (data?: NeighbourData | null): Neighbour => {
  const ports = normalizePortNames(data?.ports);
  if (isEmpty(ports)) return {};
  const uplink = ports['0'] ?? SILENT_UPLINK;
  return mergeCDPLLDP(uplink[''] ?? uplink);
};

/** The neighbour at one port of a switch or a security gateway. */
export const lldpWithPortNormalizer = (
  data: NeighbourData | null | undefined,
  portNumber: string | number,
): Neighbour => mergeCDPLLDP(normalizePortNames(data?.ports)[portNumber]);
