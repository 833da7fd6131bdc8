import { appSelect, platformSelect } from '@korrin/platform/build';
import { getWindowSize } from '@korrin/platform/window';

// Time and units

export const MS_IN_A_SECOND = 1000;
export const MS_IN_A_MIN = 60 * MS_IN_A_SECOND;
export const MS_IN_A_DAY = 24 * 60 * MS_IN_A_MIN;
export const SECONDS_IN_A_MINUTE = 60;
export const SECONDS_IN_AN_HOUR = 3600;
export const SECONDS_IN_A_DAY = 86_400;
export const SECONDS_IN_A_WEEK = 604_800;
export const BITS_IN_A_BYTE = 8;
export const UTC_TIMEZONE = 'UTC';
export const TIMESTAMP_KEY = 'timestamp';

// Time-outs, delays, limits and ids, with times in milliseconds

/** How long a single request may hold up the opening of the app or of a company, or another request. */
export const OPENING_LIMIT = 10 * MS_IN_A_SECOND;
export const PING_TIMEOUT = 30_000;
export const CABLE_TEST_TIMEOUT = 30_000;
export const MODAL_DISMISS_DURATION = 600;
export const CHANGE_TEXT_TIME_SPACER = 333;
export const WEB_TIMEOUT_LIMIT = 15 * MS_IN_A_MIN;
export const LATENCY_LIMIT = 150;
export const LOSS_LIMIT = 10;
export const MAX_SSIDS = appSelect({ lumo: 4, enterprise: 15 });
export const DEFAULT_PAGE_SIZE = 25;
export const MAX_FB_EVENT_LENGTH = 40;
export const MASTER_ID = 1;
/** Every gateway has this VLAN. It can't be deleted, nor isolated from the others. */
export const DEFAULT_VLAN = 1;

// Texts that the code, the platform or the cloud compares, so they are never translated

export const TIMEOUT_ERROR_KEY = 'Poor internet connection';
export const PERMISSIONS_ERRORS = {
  locationDenied: 'User denied location access',
  androidOnly: 'This method is available on Android only',
} as const;
export const DISCONNECTED_STATUS = 'disconnected';
export const NETWORK_TYPE_ABBREVIATIONS = { wireless: 'r', switch: 's', wired: 'x' } as const;
export const BASE_POLICIES: readonly string[] = ['-1', '0', '1'];
export const SUPPORT_CASE_DEFAULT_NAME = 'Zadudozaz';
export const BAND_SELECTIONS = {
  dualBandOperation: 'Dual band operation',
  fiveGHzOnly: '5 GHz band only',
  twoGHzOnly: '2.4 GHz band only',
  dualBandWithBandSteering: 'Dual band operation with Band Steering',
} as const;
export const RETURN_KEY = { go: 'go', next: 'next', done: 'done' } as const;
export const KEYBOARD_TYPE = {
  default: 'default',
  decimalPad: 'decimal-pad',
  emailAddress: 'email-address',
  numeric: 'numeric',
  phonePad: 'phone-pad',
  url: 'url',
  numbersAndPunctuation: 'numbers-and-punctuation',
} as const;
export const WINDOW = 'window';

/** Matches names without the characters that the cloud refuses: control characters, line separators, and " & ; < or >. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what this rule is about
export const NAME_VALIDATION_REGEX = /^[^\u0000-\u001f"&;<>\u007f\u2028\u2029]*$/;

// Translation keys of the flavour's words: the small-business app calls a client a device, and a device hardware.
export const CLIENT = appSelect({ lumo: 'DEVICE_WORD', enterprise: 'CLIENT_WORD' } as const);
export const CLIENTS = appSelect({ lumo: 'DEVICES_WORD', enterprise: 'CLIENTS_WORD' } as const);
export const SINGLE_DEVICE = appSelect({ lumo: 'HARDWARE_WORD', enterprise: 'DEVICE_WORD' } as const);
export const DEVICES = appSelect({ lumo: 'HARDWARE_WORD', enterprise: 'DEVICES_WORD' } as const);

// Sizes and distances in density-independent points, and an opacity

export const SPACING = {
  tiny: 2,
  meager: 4,
  small: 8,
  medium: 12,
  default: 16,
  large: 24,
  extraLarge: 32,
  extraExtraLarge: 48,
} as const;
export const BORDER_RADIUS = { default: 8, bannerAlert: 5, round: 20 } as const;
export const BOX_BORDER_RADIUS = 4;

const SMALL_WINDOW_HEIGHT = 600;
const FALLBACK_WINDOW_HEIGHT = 667;
const startHeight = getWindowSize().height || FALLBACK_WINDOW_HEIGHT;

export const BUTTON_SIZING = {
  borderRadius: { default: 6, medium: 12, large: 20, small: 4 },
  borderWidth: 1,
  paddingVertical: { primary: 14, default: 9 },
  width: { narrower: 16, narrow: 24, default: 32, wide: 88 },
  roundedButtonMarginBottom: startHeight <= SMALL_WINDOW_HEIGHT ? SPACING.large : 60,
  helplink: { default: 18 },
} as const;
export const LINE_HEIGHT = { default: 22 } as const;
export const LETTER_SPACING = { default: 0, smallText: 0.2, subheaders: 1, allCaps: 1.18 } as const;
export const DISABLED_OPACITY = 0.5;
export const PICKER_WHEEL_SIZE = { default: 134 } as const;
export const CHECKMARK_SIZE = 25;
export const ICON_HEADER_SIZE = 32;
export const ICON_BANNER_SIZE = 19;
export const RADIO_BUTTON_SIZE = appSelect({ lumo: 14, enterprise: SPACING.small });
export const DOT = { size: 8, spacing: 3 } as const;
export const KEYBOARD_SCROLL_OFFSET = 15;
export const NAV_BAR_HEIGHT = 128;
export const SWITCH_PANEL_WIDTH = 365;
export const DEFAULT_CARD_PADDING_HORIZONTAL = SPACING.default * 2;
export const DEFAULT_CHART_HEIGHT = platformSelect({ mobile: 160, web: 300 });
export const LINE_CHART_PADDING = {
  left: platformSelect({ mobile: SPACING.default * 4, web: SPACING.extraLarge * 4 }),
  top: 24,
  bottom: platformSelect({ mobile: 24, web: 34 }),
  right: 16,
};
export const FULL_WIDTH_LINE_CHART_PADDING = {
  left: LINE_CHART_PADDING.left,
  top: SPACING.small,
  bottom: SPACING.default,
  right: SPACING.default,
};

// Keys of the theme's graph colours; charts look the colour up when they draw.
export const pieColors: readonly string[] = appSelect({
  lumo: ['pie1', 'pie2', 'pie3', 'pie4', 'pie5', 'pie6', 'pie7'],
  enterprise: [
    'lblue',
    'lpink',
    'lgreen',
    'mblue',
    'lpurple',
    'morange',
    'lorange',
    'mpink',
    'mgreen',
    'mpurple',
  ],
});
export const UPTIME_COLOR_STATUSES = [
  'offlineBar',
  'offline',
  'alerting',
  'lightGreenWarningStatus',
  'goodBar',
] as const;
export const LUMO_HEALTH_COLOR_STATUSES = { bad: 'offline', good: 'goodBar', offline: 'offlineBar' } as const;
