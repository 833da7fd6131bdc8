import { makeTranslator } from '@korrin/i18n/scoped';
import { IS_ON_JAPANESE } from '@korrin/i18n/translator';
import {
  FIVE_GHZ_CHANNEL_WIDTHS,
  FIVE_GHZ_CHANNELS,
  FIVE_GHZ_POWER_LIMITS,
  TWO_GHZ_POWER_LIMITS,
} from '../devices/radio/radioOptions';

const t = makeTranslator({ scope: 'RADIO_SETTINGS.HARDWARE' });

/** The bands of an access point, named as in its settings. */
export const RadioSettingsBands = {
  twoFourGhzSettings: 'twoFourGhzSettings',
  fiveGhzSettings: 'fiveGhzSettings',
} as const;
export type RadioBand = keyof typeof RadioSettingsBands;

type Setting = number | string | null | undefined;

const orAuto = (value: Setting, unit = ''): string => (value ? `${value}${unit}` : t('AUTO'));

export const getChannelLabel = (channel: Setting): string => orAuto(channel);
export const getChannelWidthLabel = (width: Setting): string => orAuto(width, ' MHz');
export const getPowerLabel = (power: Setting): string => orAuto(power, ' dBm');

interface Option {
  label: string;
  value: number | null;
}

const withAuto = (options: readonly Option[]): Option[] => [{ label: t('AUTO'), value: null }, ...options];

/**
 * Only Japan allows channel 14. It's offered if the phone or the browser is set to Japanese, whatever language the app is set to.
 */
const TWO_GHZ_CHANNELS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, ...(IS_ON_JAPANESE ? [14] : [])];

export const getChannelOptions = (band: RadioBand): Option[] =>
  withAuto(
    band === RadioSettingsBands.twoFourGhzSettings
      ? TWO_GHZ_CHANNELS.map((value) => ({ label: String(value), value }))
      : FIVE_GHZ_CHANNELS,
  );

export const getFiveGhzChannelWidthOptions = (): Option[] => withAuto(FIVE_GHZ_CHANNEL_WIDTHS);

export const getRadioPowerLimits = (band: RadioBand) =>
  band === RadioSettingsBands.twoFourGhzSettings ? TWO_GHZ_POWER_LIMITS : FIVE_GHZ_POWER_LIMITS;

/** Finds the option for a stored value, which the cloud may return as text. */
export const optionOf = (options: readonly Option[], value: Setting): Option | undefined =>
  options.find((option) => String(option.value ?? '') === String(value ?? ''));
