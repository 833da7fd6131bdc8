/*
 * Gives fixed names to colours, largely from the enterprise palette, grouped by the control or
 * screen they are meant for. Everything is worked out once, when the module loads, and nothing
 * here looks at the current theme; where dark and light differ, both sets are present and the
 * caller picks one. Order matters, because later constants use hexToRGBA, TEXT_COLORS and
 * SCREEN_BACKGROUND_COLORS, which must be defined above them.
 */
import ENTERPRISE_PALETTE from './enterprisePalette';

/**
 * Turns #RRGGBB into an rgba() string: #213A44 with 0.2 gives rgba(33, 58, 68, 0.2). It needs the
 * # and six digits, since a short form such as #FFF would yield 255, 15 and NaN.
 */
const hexToRGBA = (hex: string, alpha?: number) => {
  // The offsets 1, 3 and 5 skip the # and start the red, green and blue pairs.
  const channels = [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)).join(', ');
  return alpha ? `rgba(${channels}, ${alpha})` : `rgba(${channels})`;
};

/**
 * The literal types are kept, so a value can index SEARCH_BARS, SECTION_HEADERS or
 * SCREEN_BACKGROUND_COLORS without a cast.
 */
export const ColorTheme = { dark: 'dark', light: 'light' } as const;

export const TEXT_COLORS = {
  primary: ENTERPRISE_PALETTE.gray20,
  secondary: ENTERPRISE_PALETTE.gray40Darker,
  row: ENTERPRISE_PALETTE.gray30,
  heading: ENTERPRISE_PALETTE.gray30,
  link: ENTERPRISE_PALETTE.purple,
  placeholder: ENTERPRISE_PALETTE.gray40Darker,
  textInput: ENTERPRISE_PALETTE.gray30,
  white: ENTERPRISE_PALETTE.white,
  red: ENTERPRISE_PALETTE.red,
};

export const BORDER_COLORS = {
  light: ENTERPRISE_PALETTE.gray90Darker,
  regular: ENTERPRISE_PALETTE.gray90Darker,
  highlighted: ENTERPRISE_PALETTE.purple,
};

/**
 * Partly see-through, so the result on screen depends on what lies beneath.
 */
export const BANNER_COLORS = {
  green: hexToRGBA(ENTERPRISE_PALETTE.green, 0.2),
  yellow: hexToRGBA(ENTERPRISE_PALETTE.yellow, 0.3),
  red: hexToRGBA(ENTERPRISE_PALETTE.red, 0.2),
};

export const CHART_COLORS = {
  lineDefault: ENTERPRISE_PALETTE.blue,
  lineSecondary: ENTERPRISE_PALETTE.lpink,
  lineTertiary: ENTERPRISE_PALETTE.lorange,
  threshold: ENTERPRISE_PALETTE.redDarker,
};

export const DRAWER_ORG_INITIAL_CIRCLE_BG = hexToRGBA(ENTERPRISE_PALETTE.white, 0.26);

export const SPINNER = { background: hexToRGBA(ENTERPRISE_PALETTE.white, 0.3) };

export const SECTION_TAB_COLORS = {
  selected: ENTERPRISE_PALETTE.purple,
  unselected: ENTERPRISE_PALETTE.gray40Darker,
  underline: ENTERPRISE_PALETTE.gray90Darker,
};

export const BUTTON_COLORS = {
  primary: {
    background: ENTERPRISE_PALETTE.purple,
    border: ENTERPRISE_PALETTE.purple,
    text: ENTERPRISE_PALETTE.white,
  },
  secondary: {
    background: ENTERPRISE_PALETTE.white,
    border: ENTERPRISE_PALETTE.purple,
    text: ENTERPRISE_PALETTE.purple,
  },
  tertiary: {
    background: hexToRGBA(ENTERPRISE_PALETTE.blue, 0.05),
    border: ENTERPRISE_PALETTE.purple,
    text: ENTERPRISE_PALETTE.purple,
  },
  warning: {
    background: hexToRGBA(ENTERPRISE_PALETTE.red, 0.05),
    border: ENTERPRISE_PALETTE.red,
    text: ENTERPRISE_PALETTE.red,
  },
  success: {
    background: ENTERPRISE_PALETTE.green,
    border: ENTERPRISE_PALETTE.green,
    text: ENTERPRISE_PALETTE.white,
  },
};

export const RADIO_COLORS = {
  selected: ENTERPRISE_PALETTE.purple,
  unselected: ENTERPRISE_PALETTE.gray40Darker,
};

export const SLIDER_COLORS = { default: ENTERPRISE_PALETTE.purple };

/**
 * These match graphColors in the enterprise themes, but the colour-blind variants change lgreen
 * and mgreen there and not here.
 */
export const PIE_COLORS = {
  lblue: ENTERPRISE_PALETTE.lblue,
  lpink: ENTERPRISE_PALETTE.lpink,
  lgreen: ENTERPRISE_PALETTE.lgreen,
  mblue: ENTERPRISE_PALETTE.mblue,
  lpurple: ENTERPRISE_PALETTE.lpurple,
  morange: ENTERPRISE_PALETTE.morange,
  lorange: ENTERPRISE_PALETTE.lorange,
  mpink: ENTERPRISE_PALETTE.mpink,
  mgreen: ENTERPRISE_PALETTE.mgreen,
  mpurple: ENTERPRISE_PALETTE.mpurple,
  unknown: ENTERPRISE_PALETTE.gray70Lighter,
};

export const NAV_BAR_BUTTON_TINT = ENTERPRISE_PALETTE.purple;

export const SCREEN_BACKGROUND_COLORS = {
  dark: ENTERPRISE_PALETTE.gray30,
  light: ENTERPRISE_PALETTE.white,
};

/**
 * The dark background is gray30, as in SCREEN_BACKGROUND_COLORS.dark, so the bar blends into the
 * screen.
 */
export const SEARCH_BARS = {
  dark: {
    background: ENTERPRISE_PALETTE.gray30,
    clearIcon: ENTERPRISE_PALETTE.gray30,
    clearIconBackground: ENTERPRISE_PALETTE.gray40Darker,
    iconColor: ENTERPRISE_PALETTE.white,
    inputBackground: ENTERPRISE_PALETTE.gray30,
    placeholder: ENTERPRISE_PALETTE.gray70Lighter,
    text: ENTERPRISE_PALETTE.white,
  },
  light: {
    background: ENTERPRISE_PALETTE.white,
    clearIcon: ENTERPRISE_PALETTE.gray40Darker,
    clearIconBackground: ENTERPRISE_PALETTE.white,
    iconColor: ENTERPRISE_PALETTE.gray40Darker,
    inputBackground: ENTERPRISE_PALETTE.white,
    placeholder: TEXT_COLORS.secondary,
    text: TEXT_COLORS.primary,
  },
};

export const SECTION_HEADERS = {
  dark: { backgroundColor: SCREEN_BACKGROUND_COLORS.dark },
  light: { backgroundColor: SCREEN_BACKGROUND_COLORS.light },
};

export const EXPORT_ITEM = {
  yellow: ENTERPRISE_PALETTE.yellowLighter,
  darkGray: ENTERPRISE_PALETTE.gray40Darker,
  darkerGray: ENTERPRISE_PALETTE.gray20,
  lightGray: ENTERPRISE_PALETTE.gray70Lighter,
  faint: ENTERPRISE_PALETTE.gray30,
  fill: ENTERPRISE_PALETTE.neonGreen,
  background: ENTERPRISE_PALETTE.white,
  blue: ENTERPRISE_PALETTE.blue,
  faintGreen: ENTERPRISE_PALETTE.lgreen,
  red: ENTERPRISE_PALETTE.red,
  darkWhite: ENTERPRISE_PALETTE.gray90Darker,
};

export const SNACKBAR_COLORS = {
  message: ENTERPRISE_PALETTE.white,
  errorMessage: ENTERPRISE_PALETTE.red,
  button: ENTERPRISE_PALETTE.green,
  backGround: ENTERPRISE_PALETTE.gray90Darker,
};

export const STATUS_BAR_BACKGROUND = ENTERPRISE_PALETTE.white;
export const LOGIN_SCREEN_BACKGROUND = ENTERPRISE_PALETTE.gray90;
export const PLACEHOLDER = ENTERPRISE_PALETTE.gray70Lighter;
/**
 * Written out, not taken from the palette, so palette edits don't reach it.
 */
export const DISCLOSURE_ICON_ALERT = '#706E6B';
export const CLITextBackground = hexToRGBA(ENTERPRISE_PALETTE.gray90Darker, 0.3);
export const DRAWER_ACCORDION = '#353538';
export const DRAWER_PRESSED = '#4f4f52';
/**
 * The same entry as BORDER_COLORS.regular, so a border in that colour can't be seen against a
 * pressed row.
 */
export const ROW_PRESSED = ENTERPRISE_PALETTE.gray90Darker;
export const DRAWER_INDICATOR = '#67b346';
export const CHECKBOX_COLOR = ENTERPRISE_PALETTE.purple;
export const NO_INTERNET_ICON_COLOR = ENTERPRISE_PALETTE.gray40Darker;

/** Indoor-air-quality levels of sensors. */
export const IAQ_COLORS = {
  excellent: '#41B840',
  good: '#8EBC42',
  fair: '#FFBF3F',
  poor: '#FF9000',
  inadequate: '#DA0000',
};

/** The region of interest drawn over a camera's picture. */
export const ROI_COLORS = { point: '#FFFFFF', shape: 'rgba(77, 190, 255, 0.5)', line: '#FFFFFF' };
