import { appSelect } from '@korrin/platform/build';
import { getColorScheme, getWindowSize } from '@korrin/platform/window';
import type { LegacyTheme } from '@korrin/tokens/legacy/themeTable';
import { createContext } from 'react';
import { enterpriseThemes, lumoThemes } from './legacyThemes';
import { BASE_PALETTE } from './palettes';
import { THEMES } from './themeNames';

export { THEMES, type ThemeName } from './themeNames';

/** Up to these window widths, in points, a window counts as small, medium or large. */
export const DEVICE_WIDTH = { small: 320, default: 375, large: 768 };
const DEVICE_HEIGHT = { small: 600, default: 700, large: 1000 };

export const ThemeContext = createContext<{ backgroundColor?: string }>({});

type ThemeTables<T> = Record<'light' | 'lightDtmaly' | 'dark' | 'darkDtmaly' | 'amoled', T>;

export const colorSchemeSelect = <T>(tables: ThemeTables<T>, theme?: string | null): T => {
  switch (theme === THEMES.system ? getColorScheme() : theme) {
    case THEMES.amoled:
      return tables.amoled;
    case THEMES.dark:
      return tables.dark;
    case THEMES.darkDtmaly:
      return tables.darkDtmaly;
    case THEMES.lightDtmaly:
      return tables.lightDtmaly;
    default:
      return tables.light;
  }
};

/** The colours of the older screens for a theme name. */
export const themeColors = (theme?: string | null): LegacyTheme =>
  colorSchemeSelect(appSelect({ lumo: lumoThemes, enterprise: enterpriseThemes }), theme);

export const themeMode = (theme?: string | null): 'dark' | 'light' =>
  themeColors(theme).navigation.backgroundPrimary === BASE_PALETTE.white ? 'light' : 'dark';

/** A font size for the width of the window: larger phones and tablets show larger text. */
export const normalizedFontSize = (size: number): number => {
  const { width } = getWindowSize();
  if (width >= DEVICE_WIDTH.large) return Math.round(size * 1.33);
  if (width > DEVICE_WIDTH.default) return Math.round(size * 1.15);
  return size;
};

type Band = 'small' | 'medium' | 'large' | 'extraLarge';
type SizeOptions<T> = Partial<Record<Band | 'default', T>>;

const sizeSelectHelper = <T>(
  value: number,
  limits: typeof DEVICE_WIDTH,
  options: SizeOptions<T>,
): T | undefined => {
  let band: Band = 'extraLarge';
  if (value <= limits.small) band = 'small';
  else if (value <= limits.default) band = 'medium';
  else if (value <= limits.large) band = 'large';
  return options[band] === undefined ? options.default : options[band];
};

/** Returns the option for the height of the window. If it's `undefined`, but not if it's null, `default` takes its place. */
export function sizeSelect<T>(options: SizeOptions<T> & { default: T }): T;
export function sizeSelect<T>(options: SizeOptions<T>): T | undefined;
export function sizeSelect<T>(options: SizeOptions<T>): T | undefined {
  return sizeSelectHelper(getWindowSize().height, DEVICE_HEIGHT, options);
}

/** The option for the width of the window. */
export function sizeSelectWidth<T>(options: SizeOptions<T> & { default: T }): T;
export function sizeSelectWidth<T>(options: SizeOptions<T>): T | undefined;
export function sizeSelectWidth<T>(options: SizeOptions<T>): T | undefined {
  return sizeSelectHelper(getWindowSize().width, DEVICE_WIDTH, options);
}

/** A style with one field, or an empty one when there is no value. */
export const defineStyleKey = <K extends string, V>(key: K, value: V): Partial<Record<K, NonNullable<V>>> => {
  const style: Partial<Record<K, NonNullable<V>>> = {};
  if (value !== null && value !== undefined) style[key] = value;
  return style;
};
