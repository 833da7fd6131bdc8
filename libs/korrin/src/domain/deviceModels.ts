/*
 * Answers questions about a device from its record: which product it is, what to call it and what
 * state it is in. Questions about the model go through `getProductType` for the broad kind, or
 * through `getTrueModel` where products sold under two names must count as one. The status comes
 * from one of two readers, picked by the flavour of the build, and `getDeviceLiveStatus` can then
 * correct it by the live connection. That choice and the texts in `DEVICE_CONFIG` are settled
 * once, when the module loads.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { appSelect } from '@korrin/platform/build';
import { MS_IN_A_MIN, NAME_VALIDATION_REGEX } from './constants';
import { DeviceStatus } from './enums';
import { getSwitchLayout } from './frontPanels';
import {
  getDeviceModelPrefix,
  getIndoorOrOutdoor,
  getProductType,
  INDOOR_APS,
  OUTDOOR,
  OUTDOOR_APS,
} from './modelLists';
import { nestedValueExists } from './nested';
import { ProductType } from './networks';
import { getDuplicatesForArray, spaceSeparatedStringToArray } from './text';

type Text = string | null | undefined;

interface WithModel {
  model?: Text;
}

/**
 * One product with its names. `names` must include `model` itself, or a device that already has
 * that name would not be found. A name belongs in a single row, because the search stops at the
 * first match. `withoutPoe` repeats `model` where there is no separate variant without PoE.
 */
interface ModelTwins {
  names: readonly string[];
  model: string;
  withoutPoe: string;
}

// The switches and gateways of the small-business line, with all names under which they are sold.
const MODEL_TWINS: readonly ModelTwins[] = [
  { names: ['YH125-8', 'QH115-8'], model: 'QH115-8', withoutPoe: 'QH115-8' },
  { names: ['YH125-8LP', 'QH115-8P'], model: 'QH115-8P', withoutPoe: 'QH115-8' },
  { names: ['YH125-24', 'QH115-24'], model: 'QH115-24', withoutPoe: 'QH115-24' },
  { names: ['YH125-24P', 'QH115-24P'], model: 'QH115-24P', withoutPoe: 'QH115-24' },
  { names: ['YH125-48', 'QH115-48'], model: 'QH115-48', withoutPoe: 'QH115-48' },
  { names: ['YH125-48LP', 'QH115-48P'], model: 'QH115-48P', withoutPoe: 'QH115-48' },
  { names: ['J6', 'QZ25'], model: 'QZ25', withoutPoe: 'QZ25' },
  { names: ['QZ55'], model: 'QZ55', withoutPoe: 'QZ55' },
];

/** Returns a model's name in the small-business product line. With `noPoe`, switches with PoE get the name of those without. */
export const getTrueModel = (model: Text, noPoe = false): string | undefined => {
  if (!model) return undefined;
  // Access points have no row in the table, so they must be handled before the search, which would
  // give `undefined` for them.
  if (INDOOR_APS.includes(model) || OUTDOOR_APS.includes(model)) return model;
  // YH125-48LP is found in the row of QH115-48P and becomes QH115-48P, or QH115-48 with `noPoe`. A
  // model without a row gives `undefined`.
  const twins = MODEL_TWINS.find(({ names }) => names.includes(model));
  return noPoe ? twins?.withoutPoe : twins?.model;
};

/** Which guide to the status lights fits a model. */
export const getHardwareTypeForLED = (model?: Text) => getIndoorOrOutdoor(model) ?? getProductType(model);

/** Returns what kind of hardware was scanned. Throws for an unknown model of switch. */
export const getDescriptionByDeviceModel = (model?: Text): string => {
  const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.SCANNED_HARDWARE' });
  // A missing model, and a kind of product without a case here, such as a sensor, end in the
  // default and give an empty text.
  switch (model ? getProductType(model) : undefined) {
    case ProductType.wireless:
      // An access point that isn't known as an outdoor model is described as an indoor one.
      return t(getIndoorOrOutdoor(model) === OUTDOOR ? 'OUTDOOR_AP' : 'INDOOR_AP');
    case ProductType.switch:
      // The ports are counted from the layout of the front panel, not read from the model's name:
      // the blocks of a QH115-24P add up to 26. The layout is also what throws for an unknown
      // switch.
      return t('SWITCH', {
        ports: getSwitchLayout(model ?? '').blocks.reduce((sum, { num }) => sum + num, 0),
      });
    case ProductType.appliance:
      return t('SECURITY_GATEWAY');
    default:
      return '';
  }
};

export const isSwitchOrAppliance = (model?: Text): boolean => {
  const productType = getProductType(model);
  return productType === ProductType.switch || productType === ProductType.appliance;
};

/**
 * The comparison uses the true model, so a J6 counts as a QZ25 too.
 */
export const isQZ25 = (device?: WithModel | null): boolean => getTrueModel(device?.model) === 'QZ25';
export const isQZ55 = (device?: WithModel | null): boolean => getTrueModel(device?.model) === 'QZ55';
/**
 * Goes by the product type and so covers more than the two models above: vYZ, which has no row in
 * `MODEL_TWINS`, is an appliance as well.
 */
export const isQZModel = (device: WithModel): boolean =>
  getProductType(device.model) === ProductType.appliance;

const FIRST_IPV6_FIRMWARE = 17;

export const isIPv6Capable = (device?: (WithModel & { firmware?: Text }) | null): boolean => {
  if (!isQZ55(device) || !device?.firmware) return false;
  // "wired-17-1" splits into "wired", "17" and "1", and the second part is compared. "custom" has
  // no second part and counts as 0. A part that isn't a number becomes `NaN`, for which the
  // comparison is false.
  const [, version = '0'] = device.firmware.split('-');
  return Number.parseInt(version, 10) >= FIRST_IPV6_FIRMWARE;
};

/** Whether an access point is connected through another access point, and not by cable. */
export const getIsMeshAccessPoint = (
  device?: (WithModel & { is_gateway?: boolean | null; lanIp?: Text }) | null,
): boolean => {
  if (!device || getProductType(device.model) !== ProductType.wireless) return false;
  // The presence of the field decides, not its value: a record with `is_gateway: null` counts as
  // mesh, whatever its `lanIp`. The address is consulted only for records that lack the field.
  return 'is_gateway' in device ? !device.is_gateway : !device.lanIp;
};

/** Whether a device's record contains data of its node group. Only those records have the field `images`. */
export const isDeviceWithNodeGroupInfo = (device: object): boolean => Object.hasOwn(device, 'images');

export const isDeviceNameCharactersValid = (name: string): boolean => NAME_VALIDATION_REGEX.test(name);

type Tags = string | readonly string[] | null | undefined;

export const convertTagsToArray = (text?: Text): string[] => spaceSeparatedStringToArray(text?.trim());

/**
 * An array is returned as it is, not copied, so callers share it with the device's record and must
 * not change it.
 */
export const tagsAsArray = (tags: Tags): readonly string[] =>
  typeof tags === 'string' || !tags ? convertTagsToArray(tags) : tags;

/**
 * The overloads let callers with definite tags get a definite string. Null and undefined are
 * passed through, so "no tags known" stays distinct from an empty list, which becomes an empty
 * string.
 */
export function tagsAsString(tags: readonly string[] | string): string;
export function tagsAsString(tags: Tags): string | null | undefined;
export function tagsAsString(tags: Tags): string | null | undefined {
  return typeof tags === 'string' || !tags ? tags : tags.join(' ');
}

/**
 * Tags are valid when none occurs twice: "a b" passes, "a b a" does not, and a device without tags
 * passes.
 */
export const isDeviceDetailsValid = (device: { tags?: Tags }): boolean =>
  getDuplicatesForArray(tagsAsArray(device.tags)).length === 0;

/**
 * The longest name that is shown whole. It doesn't limit the result: a name of 16 characters is
 * cut to 14 and gets three dots, which makes 17.
 */
const LONGEST_NAME = 15;

export const deviceName = (
  { name, serial }: { name?: Text; serial?: Text },
  truncate: boolean = false,
): string => {
  // An empty name counts as none, so the serial takes its place.
  const shown = name || serial || '';
  return truncate && shown.length > LONGEST_NAME ? `${shown.slice(0, LONGEST_NAME - 1)}...` : shown;
};

export const enterpriseDeviceName = ({ name, mac }: { name?: Text; mac?: Text }): string => name || mac || '';

export const findDeviceBySerial = <D extends { serial?: Text }>(
  devices: readonly D[],
  serial: Text,
): D | undefined => devices.find((device) => device.serial === serial);
export const findDeviceBySerial_Deprecated = findDeviceBySerial;

/** Removes the console's HTML tags from the text of an alert. */
export const stripAlertTags = (text: string): string => text.replace(/<\/?[\w\s="/.':;#-/]+>/gi, '');

export const isATT = (text: string): boolean => text.toLowerCase() === 'at&t';

/** The device alerts that the app knows, with the key of their text where they have one. */
export const validNodeAlertMap: Readonly<Record<string, string | undefined>> = {
  unreachable: 'NODE_ALERTS.UNREACHABLE',
  unseen: undefined,
  bad_gateway: undefined,
  gateway: 'NODE_ALERTS.GATEWAY',
  dns_down: undefined,
  bad_connectivity: undefined,
  node_check: undefined,
  ip_conflict: undefined,
  asymmetry: undefined,
  bad_ipconf: undefined,
  bad_vlanconf: undefined,
  using_mtun_http: undefined,
  firewall: undefined,
  config: undefined,
  eapol_test_failed: undefined,
  reboot_count: undefined,
  reboot_count_panic: undefined,
  reboot_count_no_xmit_mon: undefined,
  high_interference: undefined,
  odd_upstream_gateway: undefined,
  vpn_outage: undefined,
  firmware_version: undefined,
  disassociation: undefined,
  reg_dom_mismatch: undefined,
  country_mismatch: undefined,
  mps_down: undefined,
  rps_down: undefined,
  rps_backup: undefined,
  fan_down: undefined,
  vrrp_failover: undefined,
  vlan_disconnect: undefined,
  l3_dynamic_routes_overflow: undefined,
  l3_hosts_overflow: undefined,
  stack_misconfigured: undefined,
  stack_not_configured: undefined,
  switch_not_setup_as_stack: undefined,
  radar_detection: undefined,
  cellular_failover: undefined,
};

/**
 * Asks for the key and not for the value, because many known alerts have `undefined` as their
 * value. `Object.hasOwn` also keeps inherited names such as "toString" from passing as alerts.
 */
export const validateNodeAlertName = (name: string): boolean => Object.hasOwn(validNodeAlertMap, name);

/**
 * Builds the entry for one state. A state without a time limit has no `timeout` field at all,
 * since spreading `false` adds nothing. The limit is in milliseconds.
 */
const onboardingState = (key: string, timeout?: number) => ({
  title: I18n.t(`ONBOARDING.DEVICE_STATUSES.${key}.TITLE`),
  message: I18n.t(`ONBOARDING.DEVICE_STATUSES.${key}.MESSAGE`),
  ...(timeout !== undefined && { timeout }),
});

/** The texts and time limits for the states of a new device. The texts don't follow a later change of the app's language. */
export const DEVICE_CONFIG: Readonly<
  Record<
    | 'unstarted'
    | 'initializing'
    | 'initializingFailed'
    | 'upgrading'
    | 'upgradingFailed'
    | 'connecting'
    | 'connectingFailed'
    | 'finished',
    { title: string; message: string; timeout?: number }
  >
> = {
  unstarted: onboardingState('UNSTARTED', 5 * MS_IN_A_MIN),
  initializing: onboardingState('INITIALIZING'),
  initializingFailed: onboardingState('INITIALIZING_FAILED'),
  upgrading: onboardingState('UPGRADING', 7 * MS_IN_A_MIN),
  upgradingFailed: onboardingState('UPGRADE_FAILED'),
  connecting: onboardingState('CONNECTING', 5 * MS_IN_A_MIN),
  connectingFailed: onboardingState('CONNECTING_FAILED'),
  finished: onboardingState('FINISHED'),
};

interface WithStatus {
  status?: Text;
  alerts?: readonly { name?: Text }[] | null;
}

/**
 * Narrows free text to the known statuses. The match is exact, and text outside the enum, such as
 * "strange", gives `undefined`.
 */
const statusNamed = (status: string): DeviceStatus | undefined =>
  Object.values(DeviceStatus).find((known) => known === status);

/**
 * Relies on the status field alone; alerts play no part in this flavour.
 */
export const getDeviceStatusEnterprise = (device?: WithStatus | null): DeviceStatus | undefined =>
  device?.status ? statusNamed(device.status) : undefined;

export const getDeviceStatusLumo = (device?: WithStatus | null): DeviceStatus | undefined => {
  if (!device) return undefined;
  // A status that is present settles the matter, even an unknown one: the result is then
  // `undefined`, and the alerts are not consulted.
  if (device.status) return statusNamed(device.status);
  if (!device.alerts) return undefined;
  // Only the first alert is read. With "gateway" in first place the device is alerting, while
  // "unreachable" there leaves its status unknown, whatever follows.
  const firstAlert = nestedValueExists<string>(device, ['alerts', 0, 'name'], '');
  return firstAlert === 'unreachable' ? undefined : DeviceStatus.alerting;
};

/**
 * Picked once at load, so callers needn't know the flavour. A test of the other flavour has to
 * load the module again.
 */
export const getDeviceStatus = appSelect({
  lumo: getDeviceStatusLumo,
  enterprise: getDeviceStatusEnterprise,
});

/** Whether a device sends no live data, so that screens needn't wait for it. */
export const isDeviceOffline = (device?: WithStatus | null): boolean => {
  // An unknown status is not offline, so the result is false for it.
  const status = getDeviceStatus(device);
  return status === DeviceStatus.offline || status === DeviceStatus.dormant;
};

/** Returns the status, corrected by whether the live connection is up. `liveConnected` is `undefined` while unknown. */
export const getDeviceLiveStatus = <S extends string | undefined>(
  liveConnected: boolean | null | undefined,
  status: S,
): S | DeviceStatus => {
  // This has to come before the next check, which would take `undefined` for a lost connection.
  // `null` does count as lost and gives "dormant".
  if (liveConnected === undefined) return status;
  if (!liveConnected) return DeviceStatus.dormant;
  // With the connection up, "offline" is the one status that survives. Any other, including
  // "alerting", becomes "online".
  return status === DeviceStatus.offline ? DeviceStatus.offline : DeviceStatus.online;
};

/**
 * The position in this list is the rank. A prefix that isn't listed gets -1 and sorts before the
 * listed ones.
 */
const FAMILY_ORDER = ['QZ', 'QH', 'QW'];

interface Sortable extends WithModel {
  name?: Text;
  serial?: Text;
}

/** Sorts gateways (QZ) before switches (QH), and those before access points (QW). Within each group, named devices come first. */
export const sortLumoDeviesByProduct = (a: Sortable, b: Sortable): number => {
  const familyOf = (device: Sortable) => FAMILY_ORDER.indexOf(getDeviceModelPrefix(device.model));
  const byFamily = familyOf(a) - familyOf(b);
  if (byFamily) return byFamily;
  // Reached only within one family. It decides when exactly one of the two has a name, before the
  // texts are compared; otherwise an unnamed device with serial "A" would precede one named "Bar".
  if (Boolean(a.name) !== Boolean(b.name)) return a.name ? -1 : 1;
  // Compares names, or serials where both names are missing. The order is that of character codes,
  // so "Bar" comes before "alpha".
  return deviceName(a) < deviceName(b) ? -1 : 1;
};
