/*
 * Chooses the icon for a client, either from the text of its operating system's name or from how
 * it is connected. Names go through one ordered table of lower-case fragments, while the other
 * lookups ask the domain guards first, then the VPN details, then `connectedBy`. Where a lookup
 * can return null, no icon fits and the caller has to cope with that.
 */
import {
  isString,
  verifyIsNetworkClient,
  verifyIsNetworkClientOV,
  verifyIsOVDevice,
} from '@korrin/domain/guards';

/** The icons that `ClientIcon` shows. */
export const ClientIconType = {
  android: 'android-logo',
  chrome: 'chrome',
  port: 'wired',
  vpn: 'vpn',
  windows: 'windows-logo',
  wireless: 'wireless',
  phone: 'phone',
  linux: 'linux',
  apple: 'apple-logo',
  google: 'google',
  ov: 'orvanta',
} as const;
export type ClientIconType = (typeof ClientIconType)[keyof typeof ClientIconType];

/** What the names of operating systems contain, in lower case. */
export const ClientOS = {
  android: 'android',
  chrome: 'chrome',
  ios: 'ios',
  ipad: 'ipados',
  mac: 'mac',
  osx: 'os x',
  port: 'port',
  vpn: 'vpn',
  windows: 'windows',
  wireless: 'wireless',
  voip: 'voip',
  linux: 'linux',
  apple: 'apple',
  google: 'google',
} as const;
export type ClientOS = (typeof ClientOS)[keyof typeof ClientOS];

/** The first match wins: "Google Chrome OS" gets the icon of Chrome, not of Google. */
const ICONS_BY_OS: readonly (readonly [icon: ClientIconType, ...fragments: ClientOS[]])[] = [
  [ClientIconType.android, ClientOS.android],
  [ClientIconType.chrome, ClientOS.chrome],
  [ClientIconType.apple, ClientOS.ios, ClientOS.mac, ClientOS.osx, ClientOS.apple, ClientOS.ipad],
  [ClientIconType.windows, ClientOS.windows],
  [ClientIconType.linux, ClientOS.linux],
  [ClientIconType.google, ClientOS.google],
  [ClientIconType.phone, ClientOS.voip],
];

/**
 * Compares by substring and ignores case: "Mac OS X" becomes "mac os x", which contains "mac" from
 * the Apple row, so the result is 'apple-logo'. A value that is no string, or a name that fits no
 * row, gives null.
 */
export const getClientIconTypeByOS = (os: unknown): ClientIconType | null => {
  if (!isString(os) || !os) return null;
  const name = os.toLowerCase();
  // The first element of a row is its icon, so the destructuring skips it and compares the
  // fragments alone.
  const match = ICONS_BY_OS.find(([, ...fragments]) => fragments.some((fragment) => name.includes(fragment)));
  return match?.[0] ?? null;
};

interface ClientLook {
  clientType?: string;
  osName?: string | null;
  clientVpnDetails?: object | null;
  connectedBy?: number | string | null;
  wireless?: boolean;
  yzWireless?: boolean;
}

const isManaged = (client: ClientLook): boolean =>
  verifyIsOVDevice(client) || verifyIsNetworkClientOV(client);

/**
 * A managed client is judged by its operating system alone: if that is unknown the result is null,
 * even when its VPN or connection is known.
 */
export const getClientIconType = (client?: ClientLook | null): ClientIconType | null => {
  if (!client) return null;
  if (isManaged(client)) return getClientIconTypeByOS(client.osName);
  if (client.clientVpnDetails) return ClientIconType.vpn;
  // A number means wireless straight away, but a string leaves it open: '1' gives 'wireless' with
  // `yzWireless` set and 'wired' without it.
  if (typeof client.connectedBy === 'number') return ClientIconType.wireless;
  if (!isString(client.connectedBy)) return null;
  return client.yzWireless ? ClientIconType.wireless : ClientIconType.port;
};

/**
 * Has no null result, unlike `getClientIconType`: a client without any sign of VPN or wireless
 * counts as wired, even if `connectedBy` is missing.
 */
export const getClientTypeIcon = (client: ClientLook): ClientIconType => {
  if (verifyIsOVDevice(client)) return ClientIconType.ov;
  if (client.clientVpnDetails) return ClientIconType.vpn;
  const isWireless = client.yzWireless || client.wireless || typeof client.connectedBy === 'number';
  return isWireless ? ClientIconType.wireless : ClientIconType.port;
};

export const getClientOSIcon = (client: ClientLook): ClientIconType | null =>
  verifyIsNetworkClient(client) ? null : getClientIconTypeByOS(client.osName);

export const isClientOVMac = (client: ClientLook): boolean =>
  isManaged(client) && (client.osName ?? '').toLowerCase().includes(ClientOS.mac);
