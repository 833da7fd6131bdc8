/** Shared by the landing-page screens: reads the stored settings and the responses, and changes and checks the edit state. */

import { shardURL } from '@korrin/api/baseUrls';
import { SECONDS_IN_A_MINUTE } from '@korrin/domain/constants';
import { isAddressOrSubnet } from '@korrin/domain/ipv4';
import { isSameContent } from '@korrin/domain/sameContent';
import { isWebAddress, stringIsURL, stringToList } from '@korrin/domain/strings';
import { I18n } from '@korrin/i18n/translator';
import type { SplashSettings } from '@korrin/store/records';
import {
  errorAlerts,
  SPLASH_F,
  SPLASH_FEATURE_ID,
  SPLASH_PAGE_ID,
  SPLASH_TIMEOUT_OPTIONS,
  type SplashAlert,
  type SplashFeatureId,
  SplashMethods,
  type SplashPageId,
} from './splashConstants';

/** An address, a subnet or a domain that guests reach before they have passed the page. */
export interface WalledGardenRange {
  range: string;
  isValid: boolean;
}

export interface SplashValues {
  welcomeMessage?: string | null;
  redirectURLEnabled?: boolean;
  redirectURL?: string | null;
  logoURL?: string;
  logoMD5?: string | null;
  logoExtension?: string;
  /** In seconds. */
  timeout?: number;
  adminSplashURL?: string | null;
  walledGardenEnabled?: boolean;
  walledGardenRanges?: WalledGardenRange[];
}

export interface SplashState {
  /** What a save would send. */
  customStates: SplashValues;
  /** What is being typed in the prompts. */
  stagedStates: SplashValues;
  showModalStates: Partial<Record<SplashFeatureId, boolean>>;
  redirectURLAlert?: SplashAlert;
  customURLAlert?: SplashAlert;
  isCustomURLValid: boolean;
}

export interface WalledGardenState {
  stagedRanges: WalledGardenRange[];
  showAddModal: boolean;
  /** One entry per line. */
  addModalCurrentRanges: string;
  showEditModal: boolean;
  editModalCurrentRange: string;
  editModalCurrentIndex?: number;
  editModalAlert?: SplashAlert;
}

// Stored settings

export const getSplashPage = (settings: SplashSettings | undefined): SplashPageId | undefined => {
  if (settings?.splashMethod === SplashMethods.none) return SPLASH_PAGE_ID.none;
  if (settings?.splashMethod !== SplashMethods.clickThrough) return undefined;
  return settings.useSplashUrl ? SPLASH_PAGE_ID.customURL : SPLASH_PAGE_ID.clickThrough;
};

export const isLogoEmpty = (field: string | boolean | null | undefined): boolean =>
  !field || field === SPLASH_F;

/** Returns the URL of the stored logo; an empty text if there is no logo, or if its URL isn't known yet. */
export const logoS3URL = (
  settings: SplashSettings | undefined,
  shardId: number | string | null | undefined,
  organization: { name?: string } | null | undefined,
  networkEid: string | null | undefined,
): string => {
  const { md5, extension } = settings?.splashLogo ?? {};
  if (isLogoEmpty(md5) || isLogoEmpty(extension) || !organization?.name || !networkEid) return '';
  return `${shardURL(shardId)}/${encodeURIComponent(organization.name)}/n/${networkEid}/public/image/${md5}?extension=${extension}`;
};

/** Returns the URL that guests are sent to after the page, or "None" if it's missing or turned off. */
export const redirectText = ({ redirectURL, redirectURLEnabled }: SplashValues = {}): string =>
  (redirectURLEnabled !== false && redirectURL) || I18n.t('SPLASH_CONFIG.NONE_OPT');

/** Returns the redirect URL for an editor; empty if it's turned off, because saving a URL would turn it on again. */
export const redirectOf = ({ redirectUrl, useRedirectUrl }: SplashSettings): string =>
  (useRedirectUrl !== false && redirectUrl) || '';

// Frequency of the landing page

export const convertFrequency = (seconds: number, short = true): string | undefined => {
  if (!SPLASH_TIMEOUT_OPTIONS.includes(seconds)) return undefined;
  const length = short ? 'SECONDS_SHORTHAND' : 'SECONDS_LONGHAND';
  return I18n.t(String(seconds), { scope: `SPLASH_TIMEOUT_OPTIONS.${length}` });
};

export const getTimeoutOptions = () =>
  SPLASH_TIMEOUT_OPTIONS.map((value) => ({ label: convertFrequency(value, false), value }));

// Updaters for the edit state

export const updateCustomStates =
  <Key extends SplashFeatureId>(key: Key, value: SplashValues[Key]) =>
  ({ customStates }: Pick<SplashState, 'customStates'>) => ({
    customStates: { ...customStates, [key]: value },
  });

export const updateStagedStates =
  <Key extends SplashFeatureId>(key: Key, value: SplashValues[Key]) =>
  ({ stagedStates }: Pick<SplashState, 'stagedStates'>) => ({
    stagedStates: { ...stagedStates, [key]: value },
  });

export const updateShowModalStates =
  (key: SplashFeatureId, isOpen: boolean) =>
  ({ showModalStates }: Pick<SplashState, 'showModalStates'>) => ({
    showModalStates: { ...showModalStates, [key]: isOpen },
  });

export const openModal = (key: SplashFeatureId) => updateShowModalStates(key, true);
export const exitModal = (key: SplashFeatureId) => updateShowModalStates(key, false);

export const applyStagedStates =
  (key: SplashFeatureId, close = true) =>
  (state: Pick<SplashState, 'customStates' | 'stagedStates' | 'showModalStates'>) => ({
    ...updateCustomStates(key, state.stagedStates[key])(state),
    ...updateShowModalStates(key, !close)(state),
  });

// Tests for unsaved changes

type ChangeTest = (
  settings: SplashSettings | undefined,
  staged: SplashValues,
  applied: SplashValues,
) => boolean;

export const isChangedConfigure = (
  settings: SplashSettings | undefined,
  staged: SplashValues,
  applied: SplashValues,
  page: SplashPageId,
): boolean =>
  settings?.redirectUrl !== applied.redirectURL ||
  settings?.useRedirectUrl !== applied.redirectURLEnabled ||
  settings?.splashTimeout === undefined ||
  settings.splashTimeout * SECONDS_IN_A_MINUTE !== applied.timeout ||
  (page === SPLASH_PAGE_ID.customURL &&
    !isSameContent(staged.walledGardenRanges, applied.walledGardenRanges));

export const isChangedCustomize: ChangeTest = (settings, staged, applied) =>
  settings?.welcomeMessage !== applied.welcomeMessage || staged.logoURL !== applied.logoURL;

/** If guests currently see another kind of page, there is always something to save. */
export const isChangedClickthrough: ChangeTest = (settings, staged, applied) =>
  isChangedConfigure(settings, staged, applied, SPLASH_PAGE_ID.clickThrough) ||
  isChangedCustomize(settings, staged, applied) ||
  getSplashPage(settings) !== SPLASH_PAGE_ID.clickThrough;

export const isChangedCustomURL: ChangeTest = (settings, staged, applied) =>
  isChangedConfigure(settings, staged, applied, SPLASH_PAGE_ID.customURL) ||
  settings?.splashUrl !== applied.adminSplashURL ||
  getSplashPage(settings) !== SPLASH_PAGE_ID.customURL;

// URL of a page that is hosted elsewhere, and URL that guests are sent to after a page

type Address = string | null | undefined;

/** How newer screens check a URL. The stored URL is always accepted, because the other settings couldn't be saved otherwise. */
export const isWebAddressOr = (stored: Address) => (address: string) =>
  address === stored || isWebAddress(address);

/** Returns what is wrong with the URL of a page that is hosted elsewhere. Without a valid URL, guests can't be let in. */
export const pageAddressFault = (address: Address, isRight = stringIsURL): SplashAlert | undefined => {
  if (!address) return errorAlerts().emptyCustomURLError;
  return isRight(address) ? undefined : errorAlerts().incorrectURLError;
};

/** Returns what is wrong with the URL that guests are sent to after the page. This URL can be left out. */
export const redirectFault = (address: Address, isRight = stringIsURL): SplashAlert | undefined =>
  address && !isRight(address) ? errorAlerts().incorrectURLError : undefined;

export const validateRedirectURLOnSubmit = <State extends SplashState>(state: State): State => {
  const { redirectURL } = state.stagedStates;
  const redirectURLAlert = redirectFault(redirectURL);
  if (redirectURLAlert) return { ...state, redirectURLAlert };
  return {
    ...state,
    customStates: { ...state.customStates, redirectURL, redirectURLEnabled: Boolean(redirectURL) },
    ...exitModal(SPLASH_FEATURE_ID.redirectURL)(state),
    redirectURLAlert: undefined,
  };
};

export const validateCustomURLOnSubmit = <State extends SplashState>(state: State): State => {
  const { adminSplashURL } = state.stagedStates;
  const customURLAlert = pageAddressFault(adminSplashURL);
  if (customURLAlert) return { ...state, customURLAlert };
  return {
    ...state,
    ...applyStagedStates(SPLASH_FEATURE_ID.customURL)(state),
    customURLAlert: undefined,
    isCustomURLValid: true,
  };
};

// Addresses that guests can reach before they have passed the page

export const validateWalledGardenRange = (text: string): SplashAlert | undefined => {
  const range = text.trim();
  const { walledGardenNoValueError, walledGardenWhitespaceError, walledGardenIPError } = errorAlerts();
  if (!range) return walledGardenNoValueError;
  if (range.includes(' ')) return walledGardenWhitespaceError;
  return range.includes('/') && !isAddressOrSubnet(range) ? walledGardenIPError : undefined;
};

export const getWalledGardenRanges = (ranges: readonly string[] | undefined): WalledGardenRange[] =>
  (ranges ?? []).map((range) => ({ range, isValid: !validateWalledGardenRange(range) }));

export const editWalledGardenRange = <State extends WalledGardenState>(state: State): State => {
  const editModalAlert = validateWalledGardenRange(state.editModalCurrentRange);
  if (editModalAlert) return { ...state, editModalAlert };
  const edited = { range: state.editModalCurrentRange.trim(), isValid: true };
  const stagedRanges = state.stagedRanges.map((entry, index) =>
    index === state.editModalCurrentIndex ? edited : entry,
  );
  return { ...state, stagedRanges, editModalAlert, showEditModal: false };
};

/** Adds the typed entries. Invalid ones come first in the list, because the user has to correct them. */
export const addWalledGardenRange = <State extends WalledGardenState>(state: State): State => {
  const added = getWalledGardenRanges(stringToList(state.addModalCurrentRanges));
  const invalid = added.filter(({ isValid }) => !isValid).reverse();
  const valid = added.filter(({ isValid }) => isValid);
  return { ...state, stagedRanges: [...invalid, ...state.stagedRanges, ...valid], showAddModal: false };
};

/** Returns the current list with the user's changes. What other administrators have changed since it was loaded stays. */
export const mergeWalledGarden = ({
  loaded,
  edited,
  current,
}: Record<'loaded' | 'edited' | 'current', readonly string[]>): string[] => [
  ...edited.filter((range) => current.includes(range) || !loaded.includes(range)),
  ...current.filter((range) => !loaded.includes(range) && !edited.includes(range)),
];

// The cloud's responses

export const formatErrorMessage = (message: string | readonly string[]): string | undefined => {
  if (typeof message === 'string') return message;
  return message.length > 1 ? `• ${message.join('\n• ')}` : message[0];
};

export const parseUpdateResponse = <Answer>(
  answer: Answer | readonly Answer[],
): Answer | Answer[] | undefined => {
  if (!Array.isArray(answer)) return answer as Answer;
  const [first, ...rest]: Answer[] = answer;
  return rest.length > 0 ? [...new Set(rest)] : first;
};
