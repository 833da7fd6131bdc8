/** Constants of the guests' landing pages: the cloud's names, the options and fields of the screens, and their error texts. */

import type { SplashMethods as SplashMethod } from '@korrin/api/resources/ssids';
import { GeneralStatus } from '@korrin/domain/enums';
import { SPLASH_THEME_ID } from '@korrin/domain/links';
import { I18n } from '@korrin/i18n/translator';

/** The cloud's names for what guests have to do before they are let in. */
export const SplashMethods = {
  none: 'None',
  clickThrough: 'Click-through splash page',
  billing: 'Billing',
  radiusTavrin: 'Password-protected with Tavrin RADIUS',
  radiusCustom: 'Password-protected with custom RADIUS',
  activeDirectory: 'Password-protected with Active Directory',
  ldap: 'Password-protected with LDAP',
  sms: 'SMS authentication',
  pcc: 'Orvanta Sentry',
  facebook: 'Facebook Wi-Fi',
  oauth: 'Google OAuth',
  sponsor: 'Sponsored guest',
  vexlorNRQ: 'Vexlor NRQ',
} as const satisfies Record<string, SplashMethod>;

/** The kinds of landing page that the app offers. */
export const SPLASH_PAGE_ID = {
  none: 'none',
  clickThrough: 'clickThrough',
  /** A click-through page that is hosted elsewhere. */
  customURL: 'customURL',
} as const;
export type SplashPageId = keyof typeof SPLASH_PAGE_ID;

export const SPLASH_TYPES = {
  customURL: 'admin-splash-with-clickthrough',
  clickThrough: 'splash2',
  none: 'off',
} as const satisfies Record<SplashPageId, string>;

export const CAPTIVE_PORTAL_METHODS = { none: 'none', clickThrough: 'click-through' } as const;

/** The theme of pages of the type "splash2". */
export const splash2themeId = SPLASH_THEME_ID;

/** The console writes this in place of a logo that isn't there. */
export const SPLASH_F = 'f';

/** The size to which a chosen logo is cropped, in pixels. */
export const SPLASH_IMAGE_DIMENSIONS = { width: 200, height: 100 } as const;

/** The options for the time after which guests see the landing page again, in seconds. */
export const SPLASH_TIMEOUT_OPTIONS: readonly number[] = [
  1800, 3600, 7200, 14_400, 28_800, 86_400, 259_200, 604_800, 2_592_000, 7_776_000,
];

/** The parts of the landing-page editors' state: what is being typed, what a save would send, and which prompts are open. */
export const STATE_TYPES = {
  staged: 'stagedStates',
  custom: 'customStates',
  modal: 'showModalStates',
} as const;

export const SPLASH_FEATURE_ID = {
  welcomeMessage: 'welcomeMessage',
  redirectURLEnabled: 'redirectURLEnabled',
  redirectURL: 'redirectURL',
  logoURL: 'logoURL',
  logoMD5: 'logoMD5',
  logoExtension: 'logoExtension',
  timeout: 'timeout',
  customURL: 'adminSplashURL',
  walledGardenEnabled: 'walledGardenEnabled',
  walledGardenRanges: 'walledGardenRanges',
} as const;
export type SplashFeatureId = (typeof SPLASH_FEATURE_ID)[keyof typeof SPLASH_FEATURE_ID];

export interface SplashAlert {
  message: string;
  status: GeneralStatus;
}

const errorAlert = (message: string): SplashAlert => ({ message, status: GeneralStatus.bad });

export const errorAlerts = () => ({
  incorrectURLError: errorAlert(I18n.t('SPLASH_CONFIG.INCORRECT_URL')),
  emptyCustomURLError: errorAlert(I18n.t('SPLASH_CONFIG.CONFIGURE.CUSTOM_URL.EMPTY_CUSTOM_URL')),
  emptyRedirectURLError: errorAlert(I18n.t('SPLASH_CONFIG.CONFIGURE.REDIRECT_URL.EMPTY_REDIRECT_URL')),
  walledGardenWhitespaceError: errorAlert(I18n.t('SPLASH_CONFIG.CONFIGURE.WALLED_GARDEN.WHITESPACE_ERROR')),
  walledGardenIPError: errorAlert(I18n.t('SPLASH_CONFIG.CONFIGURE.WALLED_GARDEN.INVALID_URL')),
  walledGardenNoValueError: errorAlert(I18n.t('SPLASH_CONFIG.CONFIGURE.WALLED_GARDEN.NO_VALUE')),
});
