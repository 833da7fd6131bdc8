/*
 * Turns raw values of devices, charts and websites into short texts, and checks website names. The
 * functions keep no state of their own: the chart formatters and the firmware translator are
 * created once, when the module loads, and shared by all callers.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { SECONDS_IN_A_DAY } from './constants';
import { dayjs } from './dateLibrary';
import { getDeviceModelPrefix } from './modelLists';
import { splitDomain } from './publicSuffix';
import { defaultTimespans } from './timespans';

export { toList } from './formatters';

type TimestampFormatter = (timestamp: number | string | Date) => string;

/**
 * `Number` makes a text of digits count as milliseconds; otherwise it would be parsed as a written
 * date.
 */
const timestampFormatter =
  (pattern: string): TimestampFormatter =>
  (timestamp) =>
    dayjs(Number(timestamp)).locale('en').format(pattern);

// Charts render again when their formatter changes, so each formatter is created only once.
const formatAsDay = timestampFormatter('MM/DD');
const formatAsTime = timestampFormatter('h:mm A');
/** For charts of live data. */
export const formatAsSecond = timestampFormatter('h:mm:ss');

/**
 * A timespan of exactly one day still shows times; only longer ones show dates.
 */
export const useCachedTimestampFormatter = (timespan: number): TimestampFormatter =>
  timespan > SECONDS_IN_A_DAY ? formatAsDay : formatAsTime;

const firmware = makeTranslator({ scope: 'FIRMWARE' });

/** Returns the text about a device's firmware: its state, its version and the scheduled version. */
export const getFirmwareMessage = (
  hasAvailableUpgrade?: boolean | null,
  pendingVersion?: string | null,
  currentVersion?: string | null,
  isLocked?: boolean | null,
): string => {
  // The lock is checked first, so a locked device gets this text even if its version is missing.
  if (isLocked) return firmware('LOCKED');
  if (!currentVersion) return firmware('UNKNOWN');
  // A pending version that is already installed is not an upgrade.
  const isScheduled = Boolean(pendingVersion) && pendingVersion !== currentVersion;
  const available = hasAvailableUpgrade ? 'STATUS.AVAILABLE' : 'STATUS.UP_TO_DATE';
  return [
    firmware(isScheduled ? 'STATUS.SCHEDULED' : available),
    firmware('VERSION', { version: currentVersion }),
    ...(isScheduled ? [firmware('PENDING', { version: pendingVersion ?? '' })] : []),
  ].join('\n');
};

/**
 * A missing version counts as custom too, as does any without a hyphen.
 */
export const versionIsCustom = (version?: string | null): boolean => !version?.includes('-');

/** A firmware version in short: "QH 14.32". */
export function getMinimalFirmwareMessage(version: string, model?: string | null): string;
export function getMinimalFirmwareMessage(
  version?: string | null,
  model?: string | null,
): string | null | undefined;
export function getMinimalFirmwareMessage(version?: string | null, model?: string | null) {
  if (!version || versionIsCustom(version)) return version;
  // Drops the part before the first hyphen: "switch-14-32" becomes "14.32".
  const short = version.split('-').slice(1).join('.');
  return model ? `${getDeviceModelPrefix(model)} ${short}` : short;
}

/**
 * Only the scheme is removed here; `splitDomain` gets the rest, and its label is undefined for
 * "localhost".
 */
export const getHostFromUrl = (url: string): string | undefined =>
  splitDomain(url.replace(/^https?:\/\//, '')).label;

/** Whether a text is the name of a website, without scheme, path or port. */
export const isValidUrl = (text: string): boolean => {
  const { domain, isListed } = splitDomain(text);
  return Boolean(domain && isListed);
};

/**
 * Only an exact match has a name: 7200 gives "2 hours", 3600 gives undefined.
 */
export const getTimespanName = (seconds?: number | null): string | undefined => {
  const timespan = Object.values(defaultTimespans).find(({ value }) => value === seconds);
  return timespan && I18n.t(timespan.label);
};

export const removeSpaces = (text: string): string => text.replace(/\s/g, '');
/**
 * Spaces after a comma go with it, so that no new line begins with one.
 */
export const addNewlinesWhereCommaDetected = (text: string): string => text.replace(/,\s*/g, '\n');
