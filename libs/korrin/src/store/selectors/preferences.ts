/*
 * Derives settings from the preferences slice, mostly from the record of the current user.
 * `currentUserPrefsState` picks that record, or an empty one, and the per-user selectors read one
 * field of it and often put a default in place of a missing value. The timespan and the last theme
 * lie beside the records, so they don't depend on who is signed in.
 */
import { MAX_SSIDS } from '@korrin/domain/constants';
import { defaultTimespans, WEEK } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { createSelector } from 'reselect';
import { type UserPreferences, userPreferences } from '../reducers/preferences';
import type { RootState } from '../state';
import { currentUserState, getTimespan, preferencesState } from './root';

export enum ExpandableCardKeys {
  securityMeasures = 'SECURITY_MEASURES',
  quickActions = 'QUICK_ACTIONS',
  clientsOverview = 'CLIENTS_OVERVIEW',
  usageChart = 'USAGE_CHART',
  applicationUsage = 'APPLICATION_USAGE',
  locationAnalytics = 'LOCATION_ANALYTICS',
}

/**
 * Follows the order in which the enum declares its members, so moving a member also moves its card
 * for users without an order of their own.
 */
export const DEFAULT_HOME_SCREEN_CARDS_ORDER: string[] = Object.values(ExpandableCardKeys);

/**
 * A shared object keeps the reference stable while a user has no record, so the selectors built on
 * it don't run again.
 */
const noPreferences: UserPreferences = {};
const noBiometricAuth: NonNullable<UserPreferences['biometricAuth']> = {};
const noCards: NonNullable<UserPreferences['expandableCards']> = {};

export const currentUserPrefsState = createSelector(
  [preferencesState, currentUserState],
  (preferences, user) => userPreferences(preferences, user) ?? noPreferences,
);

export const defaultNetworkState = (state: RootState) => currentUserPrefsState(state).defaultNetwork;
/** The SSID that the home screen shows. Several numbers stand for all SSIDs, so check it with `isAllSSIDs`. */
export const homeSSIDState = (state: RootState): number => currentUserPrefsState(state).homeSSID ?? MAX_SSIDS;

/**
 * Strict comparison with the offered values. A stored number that isn't among them, `null` and
 * `undefined` all end up as a week.
 */
const timespanOf = (seconds: number | null | undefined) =>
  Object.values(defaultTimespans).find(({ value }) => value === seconds) ?? WEEK;

/**
 * May differ from the stored number, because only the value of an offered timespan is returned.
 */
export const timespanState = createSelector([getTimespan], (seconds): number => timespanOf(seconds).value);
// Not memoised, because the language can change.
export const timespanNameSelector = (state: RootState): string =>
  I18n.t(timespanOf(getTimespan(state)).label);

export const biometricAuthState = createSelector(
  [currentUserPrefsState],
  ({ biometricAuth }) => biometricAuth ?? noBiometricAuth,
);
export const isUserBioAuthEnabled = createSelector([biometricAuthState], ({ enabled }) => Boolean(enabled));
/**
 * Has no default, so callers can tell a question that was never answered from a refusal.
 */
export const getPromptSetBioAuth = createSelector(
  [currentUserPrefsState],
  ({ promptSetBioAuth }) => promptSetBioAuth,
);
export const getAskForBioAuthType = createSelector(
  [currentUserPrefsState],
  ({ askForBioAuthType }) => askForBioAuthType ?? false,
);
export const getHideAskForBioAuth = createSelector(
  [currentUserPrefsState],
  ({ hideAskForBioAuth }) => hideAskForBioAuth ?? false,
);

export const isLocationAnalyticsEnabled = createSelector(
  [currentUserPrefsState],
  ({ locationAnalyticsEnabled }) => Boolean(locationAnalyticsEnabled),
);
export const currentMaintenanceWindow = createSelector(
  [currentUserPrefsState],
  ({ upgradeWindow }) => upgradeWindow,
);

export const getNumberOfHomeVisits = createSelector(
  [currentUserPrefsState],
  ({ numberOfHomeVisits }) => numberOfHomeVisits ?? 0,
);
/** True between the fourth and the fifth visit, so that each user is asked only once. */
export const getShouldAskForRating = createSelector([getNumberOfHomeVisits], (visits) => visits === 4);
export const getAppSurveyDismissals = createSelector(
  [currentUserPrefsState],
  ({ appSurveyDismissals }) => appSurveyDismissals ?? 0,
);

const lastThemeSet = (state: RootState) => preferencesState(state).lastThemeSet;
/**
 * A staged theme has no effect here: with `theme` 'dark' and `stagedTheme` 'system' the result is
 * 'dark', while `getUserTheme` gives 'system'.
 */
export const currentTheme = createSelector(
  [currentUserPrefsState, lastThemeSet],
  ({ theme }, lastTheme) => theme || lastTheme,
);
export const getUserTheme = createSelector(
  [currentUserPrefsState, lastThemeSet],
  ({ stagedTheme }, lastTheme) => stagedTheme || lastTheme || 'system',
);

/**
 * The second argument of the call reaches the second input selector. An alert stays visible until
 * `false` is stored under its ID.
 */
export const getVisibleInlineAlertForID = createSelector(
  [currentUserPrefsState, (_: RootState, alertId: string) => alertId],
  ({ visibleInlineAlerts }, alertId) => visibleInlineAlerts?.[alertId] ?? true,
);
export const getExpandableCards = createSelector(
  [currentUserPrefsState],
  ({ expandableCards }) => expandableCards ?? noCards,
);
/**
 * A stored order replaces the default as a whole. Nothing is merged, so a card that the stored
 * list lacks isn't added here.
 */
export const getHomeScreenCardsOrder = createSelector(
  [currentUserPrefsState],
  ({ homeScreenCardsOrder }) => homeScreenCardsOrder ?? DEFAULT_HOME_SCREEN_CARDS_ORDER,
);
export const getPdfInfo = createSelector([currentUserPrefsState], ({ pdfInfo }) => pdfInfo);
export const getHideMessageBanner = createSelector(
  [currentUserPrefsState],
  ({ hideMessageBanner }) => hideMessageBanner ?? false,
);
/**
 * With `??` a stored `false` is kept, so the grid can be turned off although it is on by default.
 */
export const getCameraGridPreferred = createSelector(
  [currentUserPrefsState],
  ({ cameraGridPreferred }) => cameraGridPreferred ?? true,
);
