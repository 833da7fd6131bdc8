/*
 * Turns a device's record and some data about its site into the labelled rows of an info card. The
 * main function puts the rows together in order and leaves the addresses and the firmware to two
 * helpers, which return an empty list where there is nothing to show. Both the product type and
 * whether the node group has described the device decide which rows appear. The message functions
 * are pure and are exported for use on their own. Nothing is fetched here, so what the caller
 * doesn't pass in is left out or shown as unknown.
 */
import type { ApplianceSettings, FirmwareUpgrades } from '@korrin/api/resources/appliance';
import { makeTimeString } from '@korrin/domain/dates';
import { isDeviceWithNodeGroupInfo, tagsAsString } from '@korrin/domain/deviceModels';
import { isString } from '@korrin/domain/guards';
import { getDeviceModelPrefix, getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { noneIfFalsey } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__, appSelect } from '@korrin/platform/build';
import type { Device } from '@korrin/store/records';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import type { StyleProp, TextStyle } from 'react-native';

type Text = string | null | undefined;

/** The console's codes for whether a device has fetched its latest settings. */
export const ConfigStatus = {
  upToDate: '0',
  presumedUpToDate: '1',
  outOfDateSafe: '2',
  outOfDateOther: '3',
} as const;

export interface InfoRow {
  label: string;
  value?: string | null;
  disableBottomBorder?: boolean;
  /** Shows a button that opens the firmware upgrades. */
  isButton?: boolean;
  /** The button opens the support search instead. */
  requiresSupport?: boolean;
  rightTextStyle?: StyleProp<TextStyle>;
}

/** A device's record, with the fields that the console and the node group add. */
export interface InfoDevice extends Partial<Device> {
  wan1Ip?: Text;
  wan2Ip?: Text;
  /**
   * Entries can be null or 0 for a radio without a channel; such entries are filtered out before
   * the row is made.
   */
  channels?: readonly (string | number | null | undefined)[] | null;
  config_status?: Text;
  'config_new_at#'?: unknown;
  'config_fetch_at#'?: unknown;
  firmwareDetails?: Readonly<Record<string, unknown>>;
  /** Whether the device's firmware is locked. */
  hasEco?: boolean;
}

/**
 * Everything is optional. Without a time zone there is no row for the settings, and without
 * firmware information the alpha view can't recognize the installed version.
 */
interface InfoSources {
  timezone?: string;
  imei?: string | number | null;
  applianceSettings?: Partial<ApplianceSettings>;
  firmwareInfo?: FirmwareUpgrades;
  hasAlphaFeatures?: boolean;
}

const t = makeTranslator({ scope: 'NODE_INFO' });
const config = makeTranslator({ scope: 'CONFIG_MESSAGE' });
const firmwareText = makeTranslator({ scope: 'FIRMWARE' });
const updates = makeTranslator({ scope: 'FIRMWARE_UPDATES' });

/**
 * Number(null) is 0, which would pass for a real time. A missing value becomes NaN instead, which
 * the caller tests for.
 */
const timeOf = (value: unknown): number =>
  value === null || value === undefined ? Number.NaN : Number(value);

/**
 * Codes 2 and 3 decide the message by themselves. For any other code the two times decide, so even
 * "up to date" is reported only if the last fetch came after the last change.
 */
export const getConfigMessage = (
  status: Text,
  changedAt: unknown,
  fetchedAt: unknown,
  timezone?: string,
): string => {
  if (!status) return I18n.t('UNKNOWN');
  if (status === ConfigStatus.outOfDateSafe) return config('OUT_OF_DATE');
  if (status === ConfigStatus.outOfDateOther) return config('OUT_OF_DATE_OTHER');
  const changed = timeOf(changedAt);
  const fetched = timeOf(fetchedAt);
  // NaN is falsy, so the second test covers a missing fetch time as well as 0. A change time of 0
  // is accepted as a time.
  if (Number.isNaN(changed) || !fetched) return config('NEVER_FETCHED');
  // Equal times count as out of date: only a fetch later than the change surely has it.
  return fetched > changed
    ? config('UP_TO_DATE')
    : config('OUT_OF_DATE_CHANGED', { time: makeTimeString(fetched, timezone) });
};

/**
 * The checks go from strongest to weakest: a lock hides all versions, and without a current
 * version there is nothing to compare. A scheduled update then takes precedence over one that is
 * merely available.
 */
export const getFirmwareMessage = (
  isUpgradeAvailable: unknown,
  pending: unknown,
  current: unknown,
  isLocked?: boolean,
): string => {
  if (isLocked) return firmwareText('LOCKED');
  if (!current) return firmwareText('UNKNOWN');
  // A pending version that equals the current one is already installed, so with "1" and "1"
  // nothing is scheduled.
  const isScheduled = Boolean(pending) && pending !== current;
  const notScheduled = isUpgradeAvailable ? 'STATUS.AVAILABLE' : 'STATUS.UP_TO_DATE';
  return [
    firmwareText(isScheduled ? 'STATUS.SCHEDULED' : notScheduled),
    firmwareText('VERSION', { version: current }),
    ...(isScheduled ? [firmwareText('PENDING', { version: pending })] : []),
  ].join('\n');
};

/** Whether a firmware version was made for one customer. The names of these versions have no hyphens. */
export const versionIsCustom = (version: Text): boolean => !version?.includes('-');

/** Shortens "wireless-16-9" to "16.9", or to "QW 16.9" if the model is given. */
export const getMinimalFirmwareMessage = (version: Text, model?: Text): Text => {
  // A missing version comes back unchanged. A custom name has no hyphen to split at, so shortening
  // it would leave an empty text.
  if (!version || versionIsCustom(version)) return version;
  const short = version.split('-').slice(1).join('.');
  return model ? `${getDeviceModelPrefix(model)} ${short}` : short;
};

/**
 * Ids made of digits are compared by value, since as text "998" would come after "1001". BigInt
 * keeps long ids exact, where Number would round them. If either id is missing or has other
 * characters, both are compared as text.
 */
const isNewer = (id = '', than = ''): boolean =>
  [id, than].every((one) => /^\d+$/.test(one)) ? BigInt(id) > BigInt(than) : id > than;

const addressRows = (device: InfoDevice, productType?: ProductType): InfoRow[] => {
  if (!isDeviceWithNodeGroupInfo(device)) return [];
  const { wan1Ip, wan2Ip, ip, lanIp } = device;
  const isGateway = productType === ProductType.appliance;
  const publicIp = ip ? [{ label: t('PUBLIC_IP'), value: ip }] : [];
  if (isGateway && wan1Ip) {
    return [
      { label: t(appSelect({ lumo: 'WAN_IP', enterprise: 'WAN_1_IP' })), value: wan1Ip },
      ...(wan2Ip ? [{ label: t('WAN_2_IP'), value: wan2Ip }] : []),
      ...(ip === wan1Ip ? [] : publicIp),
    ];
  }
  if (productType === ProductType.sensor) return [];
  return [...(isGateway ? [] : [{ label: t('LAN_IP'), value: noneIfFalsey(lanIp) }]), ...publicIp];
};

/**
 * Returns at the first source that applies: a lock, then the details from the node group, then the
 * version in the device's own record. Only the Lumo build with alpha features goes on to compare
 * that version with the network's.
 */
const firmwareRows = (
  device: InfoDevice,
  productType: ProductType | undefined,
  { firmwareInfo, hasAlphaFeatures }: InfoSources,
): InfoRow[] => {
  const { firmware, firmwareDetails, hasEco, has_firmware_eco, has_tagged_firmware_eco, model } = device;
  const label = firmwareText('TITLE');
  const isLocked = hasEco || has_firmware_eco || has_tagged_firmware_eco;
  if (isLocked) return [{ label, value: firmwareText('LOCKED') }];
  if (isDeviceWithNodeGroupInfo(device) && firmwareDetails) {
    const { has_available_upgrade, pending_version, current_version } = firmwareDetails;
    return [{ label, value: getFirmwareMessage(has_available_upgrade, pending_version, current_version) }];
  }
  if (!firmware) return [];
  if (!__TAVRIN_LUMO__ || !hasAlphaFeatures) return [{ label, value: firmware }];

  const installed = getMinimalFirmwareMessage(firmware, model);
  // Without firmware information the map is empty, and the lookup below falls through to the row
  // for the support.
  const products = new Map(Object.entries(firmwareInfo?.products ?? {}));
  const { currentVersion, availableVersions } = products.get(productType ?? '') ?? {};
  // Firmware other than the network's current version can't be placed in the list of available
  // ones, so no update is offered, only the way to the support.
  if (!currentVersion || firmware !== currentVersion.firmware) {
    return [
      { label, value: installed, disableBottomBorder: true },
      { label: I18n.t('RESOURCES_RESULTS.OPEN_CASE_BUTTON'), isButton: true, requiresSupport: true },
    ];
  }
  // Nothing newer leaves this undefined, and the current version is then shown as the latest,
  // without a button.
  const newer = availableVersions?.find(({ id }) => isNewer(id, currentVersion.id));
  const latest = {
    label: updates('LATEST'),
    value: getMinimalFirmwareMessage((newer ?? currentVersion).firmware, model),
  };
  // Rows that continue in the next one have no border, so only the last row of the group closes
  // it.
  return [
    { label: updates('CURRENT'), value: installed, disableBottomBorder: true },
    ...(newer
      ? [
          { ...latest, disableBottomBorder: true },
          { label: updates('SCHEDULE'), isButton: true },
        ]
      : [latest]),
  ];
};

/** The facts about a device, in the order in which they are shown. */
export const nodeInfoCardContentForDevice = (device: InfoDevice, sources: InfoSources = {}): InfoRow[] => {
  const { timezone, imei, applianceSettings } = sources;
  const { model, serial, mac, channels, tags, notes, config_status } = device;
  const productType = getProductType(model);
  const hasNodeInfo = isDeviceWithNodeGroupInfo(device);
  const isCellular = productType === ProductType.cellularGateway;
  // Drops null and 0, so [6, null, 0, 44] is shown as "6, 44". If nothing remains, the row is left
  // out.
  const usedChannels = hasNodeInfo ? (channels ?? []).filter(Boolean) : [];
  const dynamicDns = isCellular ? undefined : applianceSettings?.dynamicDns;
  const tagText = __TAVRIN_LUMO__ ? '' : tagsAsString(tags);
  return [
    { label: t('MODEL'), value: model },
    { label: t('SERIAL'), value: serial },
    { label: t('MAC_ADDRESS'), value: mac },
    ...(isCellular ? [{ label: t('IMEI'), value: imei ? String(imei) : I18n.t('NONE') }] : []),
    ...addressRows(device, productType),
    ...(usedChannels.length > 0 ? [{ label: t('CHANNELS'), value: usedChannels.join(', ') }] : []),
    ...(tagText ? [{ label: t('TAGS'), value: tagText }] : []),
    ...(notes ? [{ label: t('NOTES'), value: notes }] : []),
    ...(hasNodeInfo && isString(config_status) && config_status && timezone
      ? [
          {
            label: t('CONFIG'),
            value: getConfigMessage(
              config_status,
              device['config_new_at#'],
              device['config_fetch_at#'],
              timezone,
            ),
          },
        ]
      : []),
    ...firmwareRows(device, productType, sources),
    ...(dynamicDns ? [{ label: t('HOSTNAME'), value: dynamicDns.url, rightTextStyle: hostName }] : []),
  ];
};

/**
 * Stands below the function that uses it, which works because that function is called only after
 * the module has been evaluated.
 */
const hostName: TextStyle = { fontSize: normalizedFontSize(14), textAlign: 'left' };

export default nodeInfoCardContentForDevice;
