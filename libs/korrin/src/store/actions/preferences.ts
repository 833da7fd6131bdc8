/*
 * Builds the actions that change the user's preferences, some of which also act on the page, the
 * translator or the cloud. The simple ones return a plain object that the caller has to dispatch,
 * while the others are thunks that dispatch for themselves. Reads and writes of network settings
 * share one helper, which picks the method by whether there is a body. Changing the language is
 * asynchronous and relies on a variable shared by all calls, so that the latest choice wins.
 * Changing the theme in the browser has effects as soon as the action is built, so that action
 * must be dispatched at once.
 */
import { loadLocale, updateLocale } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { reloadPage } from '@korrin/platform/page';
import { writePageCookie } from '@korrin/platform/pageCookies';
import { getColorScheme } from '@korrin/platform/window';
import { THEMES } from '@korrin/tokens/themeNames';
import { ActionTypes, type RequestFamily } from '../actionTypes';
import type { AppThunk } from '../hooks';
import { startIdleWatch } from '../idleWatch';
import { flushStore } from '../persistence';
import type { PdfInfo } from '../reducers/preferences';
import { getCurrentLocale } from '../selectors/root';
import type { FeatureKey } from '../whatsNewFeatures';
import { ANNOUNCEMENTS } from './announcements';
import { getBioAuthType } from './biometrics';
import { inBackground, path, request, requestWithToken, type Success } from './cloudRequest';
import { setMomentLocale } from './dateLocale';
import { logoutUser, wipeRedux } from './signOut';

export { setCurrentCluster } from '../session';
export { setMomentLocale } from './dateLocale';

export const hideAskForBioAuth = () => ({ type: ActionTypes.HIDE_ASK_FOR_BIO_AUTH });
export const hideMessageBanner = () => ({ type: ActionTypes.HIDE_MESSAGE_BANNER });
export const increaseHomeVisits = () => ({ type: ActionTypes.INCREASE_HOME_VISITS });
export const setCameraGridPreferred = () => ({ type: ActionTypes.SET_CAMERA_GRID_PREFERRED });
export const setCameraListPreferred = () => ({ type: ActionTypes.SET_CAMERA_LIST_PREFERRED });
export const unpromptSetBioAuth = () => ({ type: ActionTypes.UNPROMPT_SET_BIOAUTH });
export const readWhatsNew = () => ({ type: ActionTypes.READ_WHATS_NEW });

/**
 * The map holds just the one alert: the id "a" gives { a: false }.
 */
export const hidelineAlert = (alertId: string) => ({
  type: ActionTypes.UPDATE_VISIBLE_INLINE_ALERTS,
  visibleInlineAlerts: { [alertId]: false },
});

/**
 * A missing count and a count of 0 both become 1, while 3 stays 3. The action therefore can't
 * carry a zero.
 */
export const increaseAppSurveyDismissals = (count?: number) => ({
  type: ActionTypes.INCREASE_APP_SURVEY_DISMISSALS,
  dismissalCount: count || 1,
});

export const setHomeScreenCardsOrder = (homeScreenCardsOrder: string[]) => ({
  type: ActionTypes.SET_HOME_SCREEN_CARDS_ORDER,
  homeScreenCardsOrder,
});

export const setIsSamlUser = (isSamlUser: boolean) => ({ type: ActionTypes.SET_IS_SAML_USER, isSamlUser });

export const setValidSsoSubdomain = (ssoSubdomain: string) => ({
  type: ActionTypes.SET_SSO_SUBDOMAIN,
  ssoSubdomain,
});

export const updateExpandableCards = (expandableCards: Record<string, boolean>) => ({
  type: ActionTypes.UPDATE_EXPANDABLE_CARDS,
  expandableCards,
});

export const setCurrentSupportSubmitTime = (time: Date) => ({
  type: ActionTypes.SET_LATEST_SUPPORT_SUBMIT_TIME,
  time,
});

export const setSpeedTestAgreement = (agreement: boolean) => ({
  type: ActionTypes.SET_SPEED_TEST_AGREEMENT,
  agreement,
});

/**
 * Carries the whole list of announcements, so the reducer needs no import of its own to know what
 * was read.
 */
export const readInWhatsNew = () => ({ type: ActionTypes.READ_IN_WHATS_NEW, whatsNew: ANNOUNCEMENTS });

export const readNewFeature = (feature: FeatureKey) => ({ type: ActionTypes.READ_NEW_FEATURE, feature });

/**
 * The thunk returns nothing, so callers can't use the dispatched action as a result.
 */
export const updatePDFInfo =
  (networkId: string, ssidNumber: number, pdfInfo: PdfInfo): AppThunk =>
  (dispatch) => {
    dispatch({ type: ActionTypes.UPDATE_PDF_INFO, networkId, ssidNumber, pdfInfo });
  };

export const setClientListTimespan =
  (timespan: number): AppThunk =>
  (dispatch) => {
    dispatch({ type: ActionTypes.SET_CLIENTS_LIST_TIMESPAN, timespan });
  };

export const setWirelessProductHubTimespan =
  (timespan: number): AppThunk =>
  (dispatch) => {
    dispatch({ type: ActionTypes.SET_WIRELESS_TIMESPAN, timespan });
  };

/** The store keeps these settings by user, not by network, so only a response for the current network may be stored. */
const networkSettings =
  (
    family: RequestFamily,
    networkId: string,
    settings: 'firmwareUpgrades' | 'wireless/settings',
    body?: object,
  ): AppThunk<Promise<Success>> =>
  (dispatch) => {
    // Reading and writing use the same endpoint. Network "12" with "wireless/settings" gives
    // /api/v1/networks/12/wireless/settings.
    const endpoint = `${path`/api/v1/networks/${networkId}`}/${settings}`;
    const belongsTo = { network: networkId };
    // The presence of a body decides, not its content: an empty object still makes a PUT, and only
    // a missing body makes a GET.
    return body
      ? dispatch(requestWithToken(family, 'PUT', endpoint, { body, belongsTo }))
      : dispatch(request(family, 'GET', endpoint, { belongsTo }));
  };

export const getFirmwareUpgrades = (networkId: string) =>
  networkSettings('GET_FIRMWARE_UPGRADES', networkId, 'firmwareUpgrades');

export const getWirelessSettings = (networkId: string) =>
  networkSettings('GET_WIRELESS_SETTINGS', networkId, 'wireless/settings');

/**
 * Has the endpoint of getFirmwareUpgrades but its own request family, so that reducers can tell a
 * write from a read.
 */
export const setFirmwareUpgrades = (networkId: string, settings: object) =>
  networkSettings('SET_FIRMWARE_UPGRADES', networkId, 'firmwareUpgrades', settings);

/**
 * Sends this one setting and no other wireless settings. Since the flag is wrapped in an object,
 * false also leads to a PUT.
 */
export const setLocationAnalyticsEnabled = (networkId: string, locationAnalyticsEnabled: boolean) =>
  networkSettings('SET_LOCATION_ANALYTICS_ENABLED', networkId, 'wireless/settings', {
    locationAnalyticsEnabled,
  });

/** The page gets its theme when it loads, so a new theme needs a reload. */
const reloadInTheme = (theme: string): void => {
  // The cookie is written immediately, while the reload waits for a timer. The reload follows even
  // if saving the store fails, because it hangs on `finally`.
  writePageCookie('theme', theme);
  // Wait until the new theme is in the store: the reloaded page reads it from the saved copy of the store.
  setTimeout(() => inBackground(flushStore().finally(reloadPage)));
};

/**
 * In the browser, building this action already writes the cookie and schedules the reload. The
 * caller has to dispatch the result in the same turn: the timer can't fire before the running code
 * ends, but after an await it might, and the page would then load with the old theme in its store.
 */
export const setTheme = (stagedTheme: string) => {
  // "system" is resolved to the present scheme, so on a dark system the action has the theme
  // "dark" and the staged theme "system". The staged one preserves what the user picked.
  const theme = stagedTheme === THEMES.system ? (getColorScheme() ?? undefined) : stagedTheme;
  // If the system reports no scheme, the cookie gets an empty text while the theme in the action
  // stays undefined.
  if (isWeb()) reloadInTheme(theme ?? '');
  return { type: ActionTypes.SET_THEME, theme, stagedTheme };
};

/**
 * Returns before the kind of biometry is known, so a caller can't wait for the question. The
 * action goes out only once the lookup has succeeded, and in the browser there is none.
 */
export const askForBioAuth = (): AppThunk => (dispatch) => {
  if (isWeb()) return;
  const ask = async () => {
    const biometryType = await getBioAuthType();
    dispatch({ type: ActionTypes.ASK_FOR_BIO_AUTH, payload: { biometryType } });
  };
  inBackground(ask());
};

/**
 * The most recent choice, shared by all calls of setCurrentLocale so that a slower, earlier call
 * can find out that it has been overtaken.
 */
let lastChosen: string | undefined;

/** Sets the language of the app and of its dates. Without `locale`, it's the earlier choice or the system's language. */
export const setCurrentLocale =
  (locale?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const chosen = locale ?? getCurrentLocale(getState());
    // This has to happen before the wait. If "fr" is chosen and then "de" while the French texts
    // load, the first call finds "de" here and stops without changing anything.
    lastChosen = chosen;
    // If the texts can't be loaded, the app shows English ones.
    await loadLocale(chosen)?.catch(notify);
    // The user may have chosen another language while these texts were loading.
    if (chosen !== lastChosen) return;
    // The translator goes first: setMomentLocale takes no argument and runs before the store has
    // the new locale, so it depends on this call. The store comes last, when texts and dates
    // already agree.
    updateLocale(chosen);
    setMomentLocale();
    dispatch({ type: ActionTypes.SET_CURRENT_LOCALE, locale: chosen });
  };

/** In the browser, signs the user out after a time without any activity. */
export const detectIdleTimeInWeb = (): AppThunk<{ type: string } | undefined> => (dispatch) => {
  // Outside the browser no watch starts and no action is dispatched, which the caller sees as
  // undefined.
  if (!isWeb()) return undefined;
  startIdleWatch(() => {
    // If the sign-out request fails, for example without a connection, the local store is wiped
    // all the same, so the session doesn't stay open on an abandoned screen.
    dispatch(logoutUser()).catch(() => dispatch(wipeRedux()));
  });
  return dispatch({ type: ActionTypes.DETECTING_IDLE_TIME });
};
