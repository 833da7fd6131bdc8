/*
 * Keeps what users choose in the app, facts about the signed-in user and some smaller pieces of
 * state, in separate reducers. `preferences` takes an action through the core reducer, then
 * through the values stored once, and then through the change to the current user's own record,
 * which it looks up by action type. Without a current user it stops after the core step.
 * `userData` combines data from several answers and decides which source wins. The reducers hold
 * no common state, but several react to the same WIPE_REDUX, and each decides what outlasts it.
 */
import { isPlainRecord } from '@korrin/domain/sameContent';
import { getIndoorOrOutdoorFromSerial } from '@korrin/domain/serials';
import { isSameEmail } from '@korrin/domain/strings';
import { twoHours } from '@korrin/domain/timespans';
import { ActionTypes } from '../actionTypes';
import type { Admin, Organization } from '../records';
import { type AnswerAction, createReducer, type Normalized, type StoreAction } from '../reducerHelpers';
import {
  type CorePreferencesState,
  preferences as corePreferences,
  preferencesInitialState,
} from '../sessionSlices';
import { type Announcement, FEATURE_KEYS, type FeatureKey } from '../whatsNewFeatures';

export interface PdfInfo {
  orgName?: string;
  logoURL?: string;
  base64Logo?: string;
  customMessage?: string;
  fontWeight?: 'lighter' | 'normal' | 'bold';
}

interface ScannedHardware {
  serials: string[];
  indoorCount: number;
  outdoorCount: number;
}

/** One user's settings in this app, and a few settings of the current site. */
export interface UserPreferences {
  promptSetBioAuth?: boolean;
  biometricAuth?: { enabled?: boolean };
  defaultNetwork?: string;
  homeSSID?: number | null;
  numberOfHomeVisits?: number;
  appSurveyDismissals?: number;
  theme?: string;
  stagedTheme?: string;
  expandableCards?: Record<string, boolean>;
  /** By network, then by SSID number. */
  pdfInfo?: Record<string, Record<string, PdfInfo>>;
  askForBioAuthType?: string;
  hideAskForBioAuth?: boolean;
  hideMessageBanner?: boolean;
  cameraGridPreferred?: boolean;
  homeScreenCardsOrder?: string[];
  visibleInlineAlerts?: Record<string, boolean>;
  locationAnalyticsEnabled?: boolean;
  upgradeWindow?: Record<string, unknown>;
  onboardingStep?: string | number;
  wireCount?: number;
  meshCount?: number;
  unconfiguredCount?: number;
  scannedHardware?: ScannedHardware;
}

/**
 * User records lie directly beside the shared fields, under the e-mail address as key. The index
 * signature makes them `unknown`, so read them through `userPreferences`.
 */
export interface PreferencesState extends CorePreferencesState {
  isSamlUser: boolean;
  lastThemeSet: string;
  ssoSubdomain?: string;
  /** The settings of each user, by e-mail address. */
  [email: string]: unknown;
}

export function userPreferences(
  state: PreferencesState,
  email: string | undefined,
): UserPreferences | undefined {
  const record = email ? state[email] : undefined;
  // The check turns anything that isn't a plain record into undefined, so a caller doesn't take a
  // shared value such as a string for settings.
  return isPlainRecord(record) ? record : undefined;
}

/**
 * A change returns only the fields to overwrite, and `preferences` lays them over the held record.
 * The action is typed `never` so that handlers with different action shapes fit into one map.
 */
type UserChange = (held: UserPreferences, action: never) => UserPreferences;

/**
 * Returns the answer whole, so its fields all land in the user's record under their own names.
 */
const mergeAnswer = (_: UserPreferences, { response }: AnswerAction<UserPreferences>): UserPreferences =>
  response;

/** What each action changes in the record of the current user. */
const userChanges = new Map<string, UserChange>(
  Object.entries<UserChange>({
    // The default applies only while nothing is stored. A user who declined has false here, and a
    // later login keeps it.
    [ActionTypes.LOGIN_SUCCESS]: ({ promptSetBioAuth = true }) => ({ promptSetBioAuth }),
    [ActionTypes.SET_BIOMETRIC_AUTH]: (_, { biometricAuth }: UserPreferences) => ({ biometricAuth }),
    [ActionTypes.SET_DEFAULT_NETWORK]: (_, { networkId }: { networkId: string }) => ({
      defaultNetwork: networkId,
    }),
    [ActionTypes.SET_HOME_SSID]: (_, { homeSSID }: UserPreferences) => ({ homeSSID }),
    [ActionTypes.GET_FIRMWARE_UPGRADES_SUCCESS]: mergeAnswer,
    [ActionTypes.SET_FIRMWARE_UPGRADES_SUCCESS]: mergeAnswer,
    [ActionTypes.GET_WIRELESS_SETTINGS_SUCCESS]: mergeAnswer,
    [ActionTypes.SET_LOCATION_ANALYTICS_ENABLED_SUCCESS]: mergeAnswer,
    // The rating prompt shows at exactly four visits. So the count goes on to five, and stays there.
    [ActionTypes.INCREASE_HOME_VISITS]: ({ numberOfHomeVisits = 0 }) => ({
      numberOfHomeVisits: Math.min(numberOfHomeVisits + 1, 5),
    }),
    // Adds the given count to the held one: 2 held and 3 more give 5.
    [ActionTypes.INCREASE_APP_SURVEY_DISMISSALS]: (
      { appSurveyDismissals = 0 },
      { dismissalCount }: { dismissalCount: number },
    ) => ({ appSurveyDismissals: appSurveyDismissals + dismissalCount }),
    // `changeShared` handles the same action for `lastThemeSet`. An action without `stagedTheme`
    // clears the staged one here, since undefined is written too.
    [ActionTypes.SET_THEME]: (_, { theme, stagedTheme }: UserPreferences) => ({ theme, stagedTheme }),
    [ActionTypes.UPDATE_EXPANDABLE_CARDS]: (held, { expandableCards }: UserPreferences) => ({
      expandableCards: { ...held.expandableCards, ...expandableCards },
    }),
    // Other networks and other sheets of this network are kept, but the sheet itself is replaced.
    // A field missing from the new `pdfInfo` is therefore gone, and not taken from the old sheet.
    [ActionTypes.UPDATE_PDF_INFO]: (
      held,
      { networkId, ssidNumber, pdfInfo }: { networkId: string; ssidNumber: number; pdfInfo: PdfInfo },
    ) => ({
      pdfInfo: {
        ...held.pdfInfo,
        [networkId]: { ...held.pdfInfo?.[networkId], [ssidNumber]: { ...pdfInfo } },
      },
    }),
    [ActionTypes.ASK_FOR_BIO_AUTH]: (_, { payload }: { payload: { biometryType?: string } }) => ({
      askForBioAuthType: payload.biometryType,
    }),
    [ActionTypes.HIDE_ASK_FOR_BIO_AUTH]: () => ({ hideAskForBioAuth: true }),
    [ActionTypes.PROMPT_SET_BIOAUTH]: () => ({ promptSetBioAuth: true }),
    [ActionTypes.UNPROMPT_SET_BIOAUTH]: () => ({ promptSetBioAuth: false }),
    [ActionTypes.HIDE_MESSAGE_BANNER]: () => ({ hideMessageBanner: true }),
    [ActionTypes.SET_CAMERA_GRID_PREFERRED]: () => ({ cameraGridPreferred: true }),
    [ActionTypes.SET_CAMERA_LIST_PREFERRED]: () => ({ cameraGridPreferred: false }),
    [ActionTypes.SET_HOME_SCREEN_CARDS_ORDER]: (_, { homeScreenCardsOrder }: UserPreferences) => ({
      homeScreenCardsOrder,
    }),
    // Merges by alert id, so dismissing one alert leaves those dismissed before it.
    [ActionTypes.UPDATE_VISIBLE_INLINE_ALERTS]: (held, { visibleInlineAlerts }: UserPreferences) => ({
      visibleInlineAlerts: { ...held.visibleInlineAlerts, ...visibleInlineAlerts },
    }),
    [ActionTypes.SET_ONBOARDING_STEP]: (_, { onboardingStep }: UserPreferences) => ({ onboardingStep }),
    [ActionTypes.SET_ONBOARDING_WIRE_VS_MESH]: (_, { wireCount, meshCount }: UserPreferences) => ({
      wireCount,
      meshCount,
    }),
    // A count of 0 ends the onboarding round: the wire and mesh counts and the scanned serials
    // start afresh. With another count the scanned hardware stays, or gets its empty form if there
    // was none.
    [ActionTypes.SET_ONBOARDING_UNCONFIGURED]: (held, { unconfiguredCount }: UserPreferences) =>
      unconfiguredCount === 0
        ? { unconfiguredCount, wireCount: 0, meshCount: 0, scannedHardware: nothingScanned }
        : { unconfiguredCount, scannedHardware: held.scannedHardware ?? nothingScanned },
    // A serial that is neither indoor nor outdoor is listed but not counted, so the two counts can
    // add up to less than the number of serials.
    [ActionTypes.ADD_ONBOARDING_SCANNED]: (held, { serial }: { serial: string }) => {
      const { serials, indoorCount, outdoorCount } = held.scannedHardware ?? nothingScanned;
      const place = getIndoorOrOutdoorFromSerial(serial);
      return {
        scannedHardware: {
          serials: [...serials, serial],
          indoorCount: indoorCount + (place === 'indoor' ? 1 : 0),
          outdoorCount: outdoorCount + (place === 'outdoor' ? 1 : 0),
        },
      };
    },
    // Only the dismissed alerts are reset. The other settings stay in the record for the user's
    // next session.
    [ActionTypes.WIPE_REDUX]: () => ({ visibleInlineAlerts: {} }),
  }),
);

/**
 * Several records can point to this one object, so changes must build new arrays and objects and
 * never write into it.
 */
const nothingScanned: ScannedHardware = { serials: [], indoorCount: 0, outdoorCount: 0 };

/** The values that are stored once, and not for each user. */
const changeShared = createReducer<PreferencesState>(
  { ...preferencesInitialState, isSamlUser: false, lastThemeSet: 'system' },
  {
    [ActionTypes.SET_IS_SAML_USER]: (state, { isSamlUser }: { isSamlUser: unknown }) => ({
      ...state,
      isSamlUser: Boolean(isSamlUser),
    }),
    [ActionTypes.SET_SSO_SUBDOMAIN]: (state, { ssoSubdomain }: { ssoSubdomain?: string }) => ({
      ...state,
      ssoSubdomain,
    }),
    // Keeps the last theme outside the user records, so it can be read without knowing whose it
    // was.
    [ActionTypes.SET_THEME]: (state, { theme }: { theme: string }) => ({ ...state, lastThemeSet: theme }),
  },
);

/**
 * One run on an undefined state yields the starting values, which `preferences` then uses as its
 * default.
 */
const initialPreferences = changeShared(undefined, { type: '' });

export function preferences(
  state: PreferencesState = initialPreferences,
  action: StoreAction,
): PreferencesState {
  // Taken from the state before the action. If the core reducer changes the current user, this
  // action still goes to the record of the previous one.
  const user = state.currentUser;
  const core = corePreferences(state, action);
  // An unchanged core result keeps the same object, so ignored actions give back the same state.
  // Otherwise the core fields are laid over the full state, which keeps the user records.
  const next: PreferencesState = core === state ? state : { ...state, ...core };
  // Before a sign-in the shared values don't change either: SET_THEME leaves even `lastThemeSet`
  // as it was.
  if (!user) return next;
  const shared = changeShared(next, action);
  const change = userChanges.get(action.type);
  if (!change) return shared;
  const held = userPreferences(state, user) ?? {};
  // The held fields come first, so the change wins. The cast is needed because the map has lost
  // the action type of each handler.
  return { ...shared, [user]: { ...held, ...change(held, action as never) } };
}

/**
 * Records where the temperature unit came from. A choice made on the device has priority over the
 * one from the service.
 */
export enum TemperatureUnitSetBy {
  Api = 'Api',
  ClientDevice = 'ClientDevice',
}

interface AlphaFeatures {
  tappableCharts?: boolean;
  quellonTheme?: boolean;
  thumbnailScrubbing?: boolean;
}

interface AccessRoles {
  can_write?: boolean;
  is_camera_only_admin?: boolean;
  is_scoped_admin?: boolean;
  is_sensor_only_admin?: boolean;
  monitor_only?: boolean;
}

/** The signed-in user. */
export interface UserDataState {
  id?: string;
  email?: string;
  name?: string;
  isReadOnly?: boolean;
  is_tavrin_sso_admin?: boolean;
  networkAccessRoles?: AccessRoles & {
    /** The latest roles in each node group of a network, by its eid. */
    parts?: Record<string, AccessRoles>;
  };
  /** The organisation to which `networkAccessRoles` apply. */
  accessRolesOrganization?: string;
  temperature_unit?: string;
  temperatureUnitSetBy?: TemperatureUnitSetBy;
  alphaFeatures?: AlphaFeatures;
  ssoAccessOrg?: Organization;
}

/**
 * Merges the payload into the held features. The callers below pass one named feature each, so
 * other fields of their payload don't get in.
 */
const toggleAlpha = (state: UserDataState, { payload }: { payload: AlphaFeatures }): UserDataState => ({
  ...state,
  alphaFeatures: { ...state.alphaFeatures, ...payload },
});

/** The newer design also stays on for the next user. */
const keptAlpha = ({ alphaFeatures }: UserDataState): Pick<UserDataState, 'alphaFeatures'> =>
  alphaFeatures?.quellonTheme === true ? { alphaFeatures: { quellonTheme: true } } : {};

const noUser: UserDataState = {};
export const userData = createReducer<UserDataState>(noUser, {
  [ActionTypes.USER_DATA_TEMPERATURE_UNIT_PREFERENCE_TOGGLED]: (
    state,
    { temperatureUnit }: { temperatureUnit: string },
  ) => ({
    ...state,
    temperature_unit: temperatureUnit,
    temperatureUnitSetBy: TemperatureUnitSetBy.ClientDevice,
  }),
  // Replaces the former user entirely. The kept feature comes last, so when it is on, it also
  // replaces the `alphaFeatures` of the new user.
  [ActionTypes.SET_USER_DATA]: (state, { user }: { user: UserDataState }) => ({
    ...user,
    ...keptAlpha(state),
  }),
  [ActionTypes.FETCH_USER_DATA_SUCCESS]: (state, { response }: AnswerAction<UserDataState>) => ({
    ...state,
    ...response,
  }),
  [ActionTypes.ADMINS_SUCCESS]: (
    state,
    {
      response,
      meta,
    }: AnswerAction<Normalized<{ admins?: Record<string, Admin> }>, { currentUserEmail?: string }>,
  ) => {
    const admins = Object.values(response.entities.admins ?? {});
    const admin = admins.find(({ email }) => isSameEmail(email, meta.currentUserEmail));
    const isReadOnly = admin?.orgAccess === 'read-only';
    // For the id already held, or with no match in the list, the other data stay and only the flag
    // changes. A different id means another person, whose record is built anew below.
    if (!admin || admin.id === state.id) return { ...state, isReadOnly };
    // Keep these values, which the list of administrators doesn't contain. The last two are for the maker's staff, who can open
    // other organisations.
    const { networkAccessRoles, accessRolesOrganization, alphaFeatures } = state;
    const { is_tavrin_sso_admin, ssoAccessOrg } = state;
    const kept = {
      networkAccessRoles,
      accessRolesOrganization,
      alphaFeatures,
      is_tavrin_sso_admin,
      ssoAccessOrg,
    };
    // Fields not named here, such as the name and the temperature unit, are dropped with the
    // former user.
    return { id: admin.id, isReadOnly, ...kept };
  },
  [ActionTypes.USER_DATA_PROFILE_SETTINGS_GET_SUCCESS]: (
    state,
    { response }: AnswerAction<{ temperature_unit?: string }>,
  ) => {
    const isChosenHere = state.temperatureUnitSetBy === TemperatureUnitSetBy.ClientDevice;
    // The fetched unit is ignored only if a unit was chosen on this device and is really there.
    if (isChosenHere && state.temperature_unit) return state;
    return {
      ...state,
      temperature_unit: response.temperature_unit,
      temperatureUnitSetBy: TemperatureUnitSetBy.Api,
    };
  },
  [ActionTypes.USER_TOGGLED_TAPPABLE_CHARTS_ALPHA_FEATURE]: (
    state,
    { payload: { tappableCharts } }: { payload: AlphaFeatures },
  ) => toggleAlpha(state, { payload: { tappableCharts } }),
  [ActionTypes.USER_TOGGLED_QUELLON_ALPHA_FEATURE]: (
    state,
    { payload: { quellonTheme } }: { payload: AlphaFeatures },
  ) => toggleAlpha(state, { payload: { quellonTheme } }),
  [ActionTypes.USER_TOGGLED_THUMBNAIL_SCRUBBING_FEATURE]: (
    state,
    { payload: { thumbnailScrubbing } }: { payload: AlphaFeatures },
  ) => toggleAlpha(state, { payload: { thumbnailScrubbing } }),
  // The roles and their organisation are written together, so that roles are never paired with the
  // organisation of an earlier answer.
  [ActionTypes.GET_NETWORK_ACCESS_ROLES_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<UserDataState['networkAccessRoles'], { organizationId?: string }>,
  ) => ({ ...state, networkAccessRoles: response, accessRolesOrganization: meta.organizationId }),
  [ActionTypes.SET_SSO_ACCESS_ORG]: (state, { organization }: { organization?: Organization }) => ({
    ...state,
    ssoAccessOrg: organization,
  }),
  [ActionTypes.WIPE_REDUX]: keptAlpha,
});

export type WhatsNewState = { updated: boolean } & { [Key in FeatureKey]?: Announcement };

export const whatsNew = createReducer<WhatsNewState>(
  { updated: false },
  {
    // A feature without an entry counts as new. Afterwards all known features have one, if only an
    // empty object, so the same read-in doesn't raise `updated` again. An `updated` that is
    // already true stays so until READ_WHATS_NEW. New texts are laid over the held entry, which
    // keeps its `read` mark.
    [ActionTypes.READ_IN_WHATS_NEW]: (
      state,
      { whatsNew: announcements }: { whatsNew: Partial<Record<FeatureKey, Announcement>> },
    ) => ({
      updated: state.updated || FEATURE_KEYS.some((key) => !state[key]),
      ...Object.fromEntries(FEATURE_KEYS.map((key) => [key, { ...state[key], ...announcements[key] }])),
    }),
    // A feature that was never read in has no entry to mark, and the state stays the same object.
    [ActionTypes.READ_NEW_FEATURE]: (state, { feature }: { feature: FeatureKey }) => {
      const entry = state[feature];
      return entry ? { ...state, [feature]: { ...entry, read: true } } : state;
    },
    // Clears only the common flag. The single features keep their own `read` marks.
    [ActionTypes.READ_WHATS_NEW]: (state) => ({ ...state, updated: false }),
  },
);

export interface UsagePoint {
  /** Seconds. */
  timestamp: number;
  download: number;
  total: number;
}
export interface LocaleUsageState {
  isFetching: boolean;
  /** By network. */
  items: Record<string, UsagePoint[] | undefined>;
}

const noUsage: LocaleUsageState = { isFetching: false, items: {} };
export const localeUsage = createReducer<LocaleUsageState>(noUsage, {
  [ActionTypes.LOCALE_USAGE_REQUEST]: (state) => ({ ...state, isFetching: true }),
  [ActionTypes.LOCALE_USAGE_FAILURE]: (state) => ({ ...state, isFetching: false }),
  [ActionTypes.LOCALE_USAGE_SUCCESS]: (
    state,
    {
      response,
      meta,
    }: AnswerAction<{ usage_points?: [number, number, number][] } | undefined, { networkId: string }>,
  ) => {
    // The points arrive as time, download and total, with the time in milliseconds: [5000, 5, 9]
    // becomes timestamp 5, download 5, total 9.
    const points = response?.usage_points?.map(([time, download, total]) => ({
      timestamp: time / 1000,
      download,
      total,
    }));
    // An answer without points ends the fetching but leaves the points held for this network.
    const items = points ? { ...state.items, [meta.networkId]: points } : state.items;
    return { isFetching: false, items };
  },
  [ActionTypes.WIPE_REDUX]: () => noUsage,
});

/** Seconds. */
export interface TimespansState {
  clientsList: number;
  wirelessHub: number;
}

/**
 * There is no handler for WIPE_REDUX, so the chosen timespans stay after it, unlike the usage
 * points above.
 */
export const timespans = createReducer<TimespansState>(
  { clientsList: twoHours, wirelessHub: twoHours },
  {
    [ActionTypes.SET_CLIENTS_LIST_TIMESPAN]: (state, { timespan }: { timespan: number }) => ({
      ...state,
      clientsList: timespan,
    }),
    [ActionTypes.SET_WIRELESS_TIMESPAN]: (state, { timespan }: { timespan: number }) => ({
      ...state,
      wirelessHub: timespan,
    }),
  },
);

export interface SpeedTestState {
  agreement: boolean;
}

export const speedTest = createReducer<SpeedTestState>(
  { agreement: false },
  {
    [ActionTypes.SET_SPEED_TEST_AGREEMENT]: (_, { agreement }: { agreement: boolean }) => ({ agreement }),
    // The agreement has to be given again after a wipe.
    [ActionTypes.WIPE_REDUX]: () => ({ agreement: false }),
  },
);
