/** Rules and look-ups for Wi-Fi networks: their slots, names, passwords and modes, their access points, and blocked websites. */

import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { MAX_SSIDS } from './constants';
import { isString } from './guards';
import { NetworkUtils } from './networks';
import { isSameContent } from './sameContent';

export const IP_ASSIGNMENT = { NAT: 'NAT mode', BRIDGE: 'Bridge mode' } as const;

export const WPA_ENCRYPTION_MODE = {
  WPA2: 'WPA2 only',
  WPA2_3: 'WPA3 Transition Mode',
  WPA3: 'WPA3 only',
} as const;

/** What an SSID needs before its WPA mode may be chosen. */
export const WPA3_ALLOWED = { AUTH_MODE: 'psk', ENCRYPTION_MODE: 'wpa' } as const;

/** WPA3 requires that the frames which manage a connection are protected. */
export const wpaChanges = (wpaEncryptionMode?: string) => ({
  wpaEncryptionMode,
  dot11w: {
    enabled: wpaEncryptionMode !== WPA_ENCRYPTION_MODE.WPA2,
    required: wpaEncryptionMode === WPA_ENCRYPTION_MODE.WPA3,
  },
});

const IDENTITY_PSK_MODELS: readonly unknown[] = ['QW17', 'QW67', 'YW41H'];
const MAX_NAME_LENGTH = 32;
const PSK_LENGTH = { min: 8, max: 63 };
const MAX_VLAN_ID = 4096;

/**
 * Returns all changes that make an SSID a guest network. Guests must neither be in the shop's own network nor reach each other.
 */
export const guestNetworkChanges = ({ c2cEnabled }: { c2cEnabled?: boolean }) => ({
  isGuestNetwork: true,
  ipAssignmentMode: IP_ASSIGNMENT.NAT,
  ...(c2cEnabled && { c2cEnabled: false }),
});

/** Returns the shared password of an SSID; `undefined` if it isn't in use, in which case the cloud still sends the old one. */
export const sharedPassword = ({ authMode, psk }: { authMode?: string; psk?: string | null } = {}) =>
  (authMode === 'psk' && psk) || undefined;

interface Slot {
  number: number;
  name?: string;
}
type Slots = readonly Slot[];

// Validation

export const validateName = (
  name?: string,
  others: readonly { name?: string }[] = [],
): string | undefined => {
  if (!name) return I18n.t('SSID_NAME_ERRORS.NAME_EMPTY');
  if (name.length > MAX_NAME_LENGTH) return I18n.t('SSID_NAME_ERRORS.NAME_LENGTH');
  if (others.some((other) => other.name === name)) return I18n.t('SSID_NAME_ERRORS.NAME_UNIQUE');
  return undefined;
};

export const validatePSK = (psk?: string): string | undefined => {
  if (!psk) return I18n.t('PSK_ERRORS.PSK_EMPTY');
  if (psk.length < PSK_LENGTH.min || psk.length > PSK_LENGTH.max) return I18n.t('PSK_ERRORS.PSK_LENGTH');
  if (psk.length === PSK_LENGTH.min && psk.endsWith(' ')) return I18n.t('PSK_ERRORS.PSK_END_SPACE');
  return undefined;
};

/** Like `validatePSK`, for the newer layout. Also allows a final space, and 64 characters, the length of the key itself. */
export const passphraseFault = ({ length }: string): string | undefined =>
  length >= PSK_LENGTH.min && length <= 64
    ? undefined
    : I18n.t('SSID_SCREEN.TABS.PREFERENCES.PASSWORD.PASSWORD_PLACEHOLDER');

export const validateVlanId = (vlanId?: string | number): string | undefined => {
  // biome-ignore lint/correctness/useParseIntRadix: an id may be typed in hexadecimal form
  const id = Number.parseInt(String(vlanId));
  return id >= 1 && id <= MAX_VLAN_ID ? undefined : I18n.t('VLAN_TAGGING.VLAN_ID.INVALID');
};

// Slots: each site has a fixed number of SSIDs, used or free

/** The cloud gives a free slot this name, whatever the language. */
export const isUnconfiguredSSID = ({ name, number }: Slot): boolean =>
  name === `Unconfigured SSID ${number + 1}`;

/** The newer layout's lists leave out every SSID with such a name. */
export const UNCONFIGURED_REGEX = /Unconfigured SSID \d/;

export const getNumberAvailableSSIDs = (ssids: Slots): number =>
  ssids.slice(0, MAX_SSIDS).filter(isUnconfiguredSSID).length;

/** Returns the SSIDs that a list shows, starting with those that are on. */
export const listedSsids = <Ssid extends Slot & { enabled: boolean }>(ssids: readonly Ssid[]): Ssid[] =>
  ssids
    .slice(0, MAX_SSIDS)
    .filter((ssid) => !isUnconfiguredSSID(ssid))
    .sort((a, b) => Number(b.enabled) - Number(a.enabled));

/** The number of the first free slot, or -1 when all are taken. */
export const getSSIDtoAdd = (ssids: Slots): number => ssids.slice(0, MAX_SSIDS).findIndex(isUnconfiguredSSID);

export const maxSsidsMessage = (): string => I18n.t('MAX_SSIDS_ERROR.MESSAGE', { max: MAX_SSIDS });

/** Returns the error in the name for a slot. Names that the newer layout's lists would leave out aren't allowed, either. */
export const nameFaultIn = (ssids: Slots, slot: number, name: string): string | undefined =>
  UNCONFIGURED_REGEX.test(name)
    ? I18n.t('SSID_NAME_ERRORS.NAME_UNIQUE')
    : validateName(
        name,
        ssids.filter(({ number }) => number !== slot),
      );

interface NewNetwork {
  name: string;
  enabled: boolean;
  authMode: 'open' | 'psk';
  psk?: string;
}

/**
 * Returns the number of the slot for a new SSID, or -1 if all are taken. If an earlier attempt succeeded and only its response
 * was lost, this is the slot that already contains the SSID.
 */
export const slotForNew = (ssids: Slots, wanted: NewNetwork): number =>
  ssids.find((ssid) => !isUnconfiguredSSID(ssid) && isSameContent({ ...ssid, ...wanted }, ssid))?.number ??
  getSSIDtoAdd(ssids);

/** Returns why a new SSID can't be created in a slot; `undefined` if it can. */
export const newNetworkFault = (
  ssids: Slots,
  slot: number,
  { name, authMode, psk }: NewNetwork,
): string | undefined => {
  if (slot < 0) return maxSsidsMessage();
  return (authMode === 'psk' ? validatePSK(psk) : undefined) ?? nameFaultIn(ssids, slot, name);
};

/** Returns the next position, and starts again after the last. The position after the last slot stands for all SSIDs together. */
export const nextSSID = (position: number, step: number = 1): number => {
  const next = position + step;
  if (next > MAX_SSIDS) return 0;
  return next < 0 ? MAX_SSIDS : next;
};

// Look-ups

export const getSsidNameFromNum = (number: number, ssids: readonly (Slot | null | undefined)[]): string =>
  ssids.find((ssid) => ssid?.number === number)?.name ?? '';

export const getSSIDNameByNodeGroupId = (
  ssids: Readonly<Record<number, { name?: string } | undefined>>,
  key: string | number,
): string | undefined => ssids[Number(key)]?.name;

export const getSsidNamesForBlockedMac = (
  ssids: readonly { name: string; blockedMacs?: readonly string[] }[],
  mac: string,
): string[] => ssids.filter(({ blockedMacs }) => blockedMacs?.includes(mac)).map(({ name }) => name);

/** Where a client's policy applies. */
export interface PolicyScopes {
  wired?: boolean;
  ssids?: Readonly<Record<string, boolean | undefined>>;
}

export const getPolicyAffectedNetworkNames = (
  ssids: readonly { number: number; name: string }[],
  appliance: { name?: string | null; serial: string } | null | undefined,
  scopes: PolicyScopes,
): string[] => [
  ...(appliance && scopes.wired ? [appliance.name || appliance.serial] : []),
  ...ssids.filter(({ number }) => scopes.ssids?.[number]).map(({ name }) => name),
];

/** Returns the domain of a website, from the URL of any of its pages. */
const siteOf = (address: string): string | undefined =>
  NetworkUtils.getDomainFromUrl(address.replace(/^(?:\w+:)?\/\//, '').replace(/[:/?#].*$/s, ''));

/** Whether a website is already blocked, whichever of its pages the rule contains. */
export const hasDuplicateUrls = (url: string, rules: readonly { value?: unknown }[]): boolean =>
  rules.flatMap(({ value }) => (isString(value) ? [siteOf(value)] : [])).includes(siteOf(url));

export const hasDuplicateDomain = (
  url: string,
  key: string | number,
  rulesByKey: Readonly<Record<string, readonly { value?: unknown }[] | undefined>>,
): boolean => hasDuplicateUrls(url, rulesByKey[key] ?? []);

// Access points

/** Whether the device has a private address, which means that it is behind a router with NAT. */
export const hasNATRouter = (device: { lanIp?: string | null; ip?: string | null }): boolean => {
  const [first, second] = (device.lanIp || device.ip || '').split('.').map(Number);
  if (first === 10) return true;
  if (first === 192) return second === 168;
  return first === 172 && second >= 16 && second <= 31;
};

/** Whether all access points of an SSID support identity PSKs, which are passwords for single users. */
export const supportsIpsk = (accessPoints?: readonly { model?: string }[] | null): boolean =>
  Boolean(accessPoints?.length) &&
  accessPoints?.every(({ model }) => IDENTITY_PSK_MODELS.includes(model)) === true;

// Naming

const t = makeTranslator({ scope: 'SSID_CONFIGURATION' });

/** The longest default name that an organisation's own name leaves room for. */
export const generateSSIDName = (organizationName: string): string => {
  const tavrin = t('NAMES.TAVRIN');
  const lumo = t('NAMES.LUMO');
  const wifi = t('NAMES.WIFI');
  const withoutOrganization = [tavrin, lumo, wifi].join(' ');
  const candidates = [[tavrin, lumo, wifi], [lumo, wifi], [wifi], [lumo], []].map((words) =>
    [organizationName, ...words].join(' '),
  );
  return candidates.find((name) => name.length <= MAX_NAME_LENGTH) ?? withoutOrganization;
};
