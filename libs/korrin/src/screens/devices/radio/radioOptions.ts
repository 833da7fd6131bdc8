/*
 * Supplies the choices, defaults, power ranges and label texts for the two wireless bands. The
 * `bands` table gathers them under the same two keys that `WirelessBand` allows, so code that
 * holds a band's key can look up the rest. The label functions turn a stored value into text and
 * share one fallback for a value that isn't set.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'RADIO_SETTINGS' });

export const WirelessBandTypesArray = ['twoFourGhzSettings', 'fiveGhzSettings'] as const;
export type WirelessBand = (typeof WirelessBandTypesArray)[number];

/** What a band is set to; null lets the access point choose. */
export interface BandSettings {
  channel: number | null;
  targetPower: number | null;
  /** Only the 5 GHz band has this setting. */
  channelWidth?: number | string | null;
}

export const DEFAULT_TWO_FOUR_SETTINGS = { targetPower: null, channel: null };
export const DEFAULT_FIVE_SETTINGS = { targetPower: null, channel: null, channelWidth: null };

/**
 * The unit goes into the label alone: with ' MHz', 20 becomes `{ label: '20 MHz', value: 20 }`.
 */
const optionsOf = (values: readonly number[], unit = '') =>
  values.map((value) => ({ label: `${value}${unit}`, value }));

/** Channel 14 is only allowed in Japan. */
export const TWO_GHZ_CHANNELS = optionsOf([
  ...[1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11],
  ...(I18n.currentLocale().includes('ja') ? [14] : []),
]);
export const FIVE_GHZ_CHANNELS = optionsOf([
  ...[36, 40, 44, 48, 52, 56, 60, 64, 100, 104, 108, 112],
  ...[132, 136, 140, 144, 149, 153, 157, 161],
]);
export const FIVE_GHZ_CHANNEL_WIDTHS = optionsOf([20, 40, 80], ' MHz');

/** In dBm. */
export const TWO_GHZ_POWER_LIMITS = { min: 5, max: 30 };
export const FIVE_GHZ_POWER_LIMITS = { min: 8, max: 30 };

/**
 * The titles are functions, so their texts are translated when asked for, not when the module
 * loads.
 */
export const bands = {
  twoFourGhzSettings: {
    title: () => t('HARDWARE.TWO_GHZ.LABEL'),
    defaults: DEFAULT_TWO_FOUR_SETTINGS,
    channels: TWO_GHZ_CHANNELS,
    widths: [],
    power: TWO_GHZ_POWER_LIMITS,
    analyticsName: '2.4',
  },
  fiveGhzSettings: {
    title: () => t('HARDWARE.FIVE_GHZ.LABEL'),
    defaults: DEFAULT_FIVE_SETTINGS,
    channels: FIVE_GHZ_CHANNELS,
    widths: FIVE_GHZ_CHANNEL_WIDTHS,
    power: FIVE_GHZ_POWER_LIMITS,
    analyticsName: '5',
  },
} as const;

type Setting = number | string | null | undefined;

/**
 * Treats every falsy value as automatic, so 0 and an empty text get the same label as null. A
 * width of 40 gives '40 MHz'.
 */
const orAuto = (value: Setting, unit = ''): string => (value ? `${value}${unit}` : t('VARAz3.AUTO'));

export const getChannelLabel = (channel: Setting): string => orAuto(channel);
export const getChannelWidthLabel = (width: Setting): string => orAuto(width, ' MHz');
export const getPowerLabel = (power: Setting): string => orAuto(power, ' dBm');
