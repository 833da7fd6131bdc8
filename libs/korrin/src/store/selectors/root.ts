/**
 * The functions by which selectors, thunks and screens read single values from the state. They return the stored objects. So a
 * memoised result is only computed again when its data has changed.
 */
import { PLAYBACK_RATES } from '@korrin/domain/playback';
import { twoHours } from '@korrin/domain/timespans';
import { ORIGINAL_LOCALE } from '@korrin/i18n/translator';
import type { RuleUseblocks } from '../records';
import type { ClientPolicy } from '../reducers/clients';
import type { OnboardingState } from '../reducers/onboarding';
import type { SensorEventsState, SensorStatsState, SensorsState } from '../reducers/sensors';
import type { RootState } from '../state';

// These defaults are always the same objects, because a new empty object would look like a change.
const noPolicies: ClientPolicy[] = [];
/**
 * Like the other objects here, it is shared by all callers, so nobody may write to it.
 */
const noRuleUseblocks: RuleUseblocks = {};
const noSensors: SensorsState = {};
const noSensorStats: SensorStatsState = {};
const noSensorEvents: SensorEventsState = {};
const noOnboarding: OnboardingState = {};
/**
 * The stored type also allows a missing list. `NonNullable` removes that case, so the default has
 * to be a real list.
 */
const noLoginOrgs: NonNullable<RootState['auth']['loginOrgs']> = [];
const noSwitchPorts: RootState['switchPorts'] = {};
const noClients: RootState['clients']['items'] = {};
const noSecurityEvents: RootState['skeldra']['activity'] = [];
const noEventCounts: RootState['skeldra']['eventCountsByIp'] = {};
const noDestinations: RootState['skeldra']['topDestinationsByIp'] = {};
const noActivities: RootState['skeldra']['activitiesByIp'] = {};
const noDeviceDetails: Record<string, unknown> = {};

// Sign-in and second factor

export const errorMessageState = ({ auth }: RootState) => auth.errorMessage;
/**
 * An absent flag counts as false, so callers get a plain boolean.
 */
export const requiresTwoFactorState = ({ auth }: RootState) => auth.requiresTwoFactor ?? false;
export const requiresTwoFactorReset = ({ auth }: RootState) => auth.resetTwoFactor ?? false;
/**
 * Handed out as stored, without a default.
 */
export const isAuthenticatedState = ({ auth }: RootState) => auth.isAuthenticated;
export const isFetchingState = ({ auth }: RootState) => auth.isFetching;
export const isResettingPasswordState = ({ auth }: RootState) => auth.isResettingPassword;
export const smsPrimaryState = ({ auth }: RootState) => auth.smsPrimary;
export const smsSecondaryState = ({ auth }: RootState) => auth.smsSecondary;
export const smsBackupState = ({ auth }: RootState) => auth.smsBackup;
export const isUpdateRequired = ({ auth }: RootState) => auth.updateRequired ?? false;
/**
 * Falls back to a string, so that callers needn't handle a missing value. The two selectors below
 * do the same.
 */
export const getTwoFactorSecret = ({ auth }: RootState) => auth.twoFactorSecret ?? '';
export const getTwoFactorUsername = ({ auth }: RootState) => auth.twoFactorUsername ?? '';
export const getLastTwoDigitOfBackupTFA = ({ auth }: RootState) => auth.lastTwoDigitOfBackup ?? '';
/**
 * Before the organisations arrive, callers get the shared empty list and can loop over it without
 * a check.
 */
export const getLoginOrgs = ({ auth }: RootState) => auth.loginOrgs ?? noLoginOrgs;
export const getLoginSecurity = ({ auth }: RootState) => auth.loginSecurity;
export const showCaptchaState = ({ auth }: RootState) => auth.showCaptcha;
export const getIsIdleTimeout = ({ auth }: RootState) => auth.idleTimeoutSessionExpired;
/**
 * Turns a missing value into false, so "not started" and "finished" look the same to the caller.
 */
export const getIsSSOInProgress = ({ auth }: RootState) => Boolean(auth.isSSOInProgress);
export const getLoginContext = ({ auth }: RootState) => auth.loginContext;

// Current context

export const currentNetworkState = ({ kvoconf }: RootState) => kvoconf.currentNetwork;
/**
 * This is also the organisation against which `accessRoles` compares the stored roles. Once it
 * changes, roles loaded for the previous one no longer apply.
 */
export const getCurrentOrganization = ({ kvoconf }: RootState) => kvoconf.currentOrganization;
/**
 * Turns a stored `null` into `undefined`, so callers have a single empty value to deal with.
 */
export const currentShardIdState = ({ kvoconf }: RootState) => kvoconf.currentShardId ?? undefined;
/**
 * The fallback is an ordinary cluster name, so callers can't tell from the result whether one was
 * stored.
 */
export const getCurrentCluster = ({ kvoconf }: RootState) => kvoconf.currentCluster ?? 'default';
/**
 * Until a locale is stored, the translator's original locale applies.
 */
export const getCurrentLocale = ({ kvoconf }: RootState) => kvoconf.currentLocale ?? ORIGINAL_LOCALE;
export const currentNetworkClientTrackingMethod = ({ kvoconf }: RootState) =>
  kvoconf.currentNetworkClientTrackingMethod;
export const getLatestSupportCaseSubmitTime = ({ kvoconf }: RootState) => kvoconf.latestSupportCaseSubmitTime;

// Navigation, preferences and timespans

export const getBottomTabConfig = ({ navigation }: RootState) => navigation.bottomTabBarConfig;
export const getPendingAppLink = ({ navigation }: RootState) => navigation.pendingAppLink;
export const getSelectedVlanId = ({ navigation }: RootState) => navigation.selectedVlanId;
/**
 * Holds the records of the users, each under its user's key, together with values shared by them,
 * such as `timespan` and `lastThemeSet`.
 */
export const preferencesState = ({ preferences }: RootState) => preferences;
/**
 * The key of the current user's record in the same slice. `currentUserPrefsState` combines the
 * two.
 */
export const currentUserState = ({ preferences }: RootState) => preferences.currentUser;
/**
 * The number as stored, in seconds. It can be `null` or a value that isn't offered, so use
 * `timespanState` where a valid timespan is needed.
 */
export const getTimespan = ({ preferences }: RootState) => preferences.timespan;
export const getIsSamlUser = ({ preferences }: RootState) => preferences.isSamlUser;
export const getSsoSubdomain = ({ preferences }: RootState) => preferences.ssoSubdomain;
/**
 * The client list and the wireless hub keep timespans of their own in another slice, so a change
 * to the general timespan doesn't affect them. Both fall back to two hours, 7200 seconds.
 */
export const getClientListTimespan = ({ timespans }: RootState) => timespans.clientsList ?? twoHours;
export const getWirelessHubTimespan = ({ timespans }: RootState) => timespans.wirelessHub ?? twoHours;

// Organisations, networks and their data

export const getOrgsState = ({ api }: RootState) => api.orgs;
/**
 * Reads from the `api` slice, whereas `networksState` below returns a slice of its own. The two
 * aren't interchangeable.
 */
export const getOrgNetworksState = ({ api }: RootState) => api.orgNetworks;
export const getClientsOverview = ({ api }: RootState) => api.clientsOverview;
export const networksState = ({ networks }: RootState) => networks;
export const getNodeGroups = ({ nodeGroups }: RootState) => nodeGroups;
export const ssidsState = ({ ssids }: RootState) => ssids;
export const getWarmSpareSettingsState = ({ warmSpareSettings }: RootState) => warmSpareSettings;
/**
 * The VPN selectors here each read one field of the same slice. A selector built on one of them
 * doesn't run again when only another field, such as the usage, is replaced.
 */
export const getVpns = ({ vpns }: RootState) => vpns.vpns;
export const getPeerStatuses = ({ vpns }: RootState) => vpns.peerStatus;
export const getVpnUsage = ({ vpns }: RootState) => vpns.usageData;
export const getVpnOutageData = ({ vpns }: RootState) => vpns.outageData;
export const getIpsecSettingsByNetworkId = ({ vpns }: RootState) => vpns.ipsecSettings;
export const getSiteToSiteSettingsByNetworkId = ({ vpns }: RootState) => vpns.siteToSiteSettings;
export const getMSPOrgData = ({ mspOrgData }: RootState) => mspOrgData;

// Devices, ports and their data

export const devicesState = ({ devices }: RootState) => devices;
export const deviceClientsState = ({ deviceClients }: RootState) => deviceClients;
export const getUplinkState = ({ uplink }: RootState) => uplink;
export const getQzPorts = ({ qzPorts }: RootState) => qzPorts;
/**
 * Here the slice itself can be missing, not just a field in it.
 */
export const getSwitchPorts = ({ switchPorts }: RootState) => switchPorts ?? noSwitchPorts;
export const getFloorPlansState = ({ floorPlans }: RootState) => floorPlans;
export const eventsState = ({ events }: RootState) => events;
/**
 * Each search has its own key, so several screens can keep their texts side by side. The result is
 * `undefined` for a key under which nothing is stored.
 */
export const searchText = ({ search }: RootState, searchKey: string) => search[searchKey];

// Clients, usage and loading flags

export const clientsState = ({ clients }: RootState) => clients.items ?? noClients;
/**
 * The shared empty list means that no policies are stored. It doesn't tell whether they were
 * requested.
 */
export const getClientPolicies = ({ clients }: RootState) => clients.clientPolicies ?? noPolicies;
export const getClientUsageHistories = ({ clients }: RootState) => clients.usageHistories;
export const getClientApplicationUsages = ({ clients }: RootState) => clients.applicationUsages;
export const getClientRequestStatus = ({ clients }: RootState) => clients.status;
/**
 * Only this selector of the `entities` group has a default. The ones below return the field as it
 * is.
 */
export const ruleUseblocksState = ({ entities }: RootState) => entities.ruleUseblocks ?? noRuleUseblocks;
export const nestedModalDataState = ({ entities }: RootState) => entities.nestedModalData;
export const deviceUsageState = ({ entities }: RootState) => entities.deviceUsage;
export const networkHealthState = ({ entities }: RootState) => entities.networkHealth;
export const groupPoliciesState = ({ entities }: RootState) => entities.groupPolicies;
export const networkUseblocksState = ({ networkUseblocks }: RootState) => networkUseblocks;
/**
 * The slice has the same name as this function, so destructuring it in the parameter would hide
 * the function inside its own body.
 */
export const ssidUseblocks = (state: RootState) => state.ssidUseblocks;
/**
 * The loading flags live in one slice, apart from the data. A flag that flips therefore doesn't
 * make selectors of the data run again.
 */
export const networkUseblocksLoadingState = ({ loading }: RootState) => loading.networkUseblocksFetching;
export const clientsLoadingState = ({ loading }: RootState) => loading.clientsFetching;
export const ssidUseblocksLoadingState = ({ loading }: RootState) => loading.ssidUseblocksFetching;
export const applicationUseblocksLoadingState = ({ loading }: RootState) =>
  loading.applicationUseblocksFetching;
export const getFetchingNodes = ({ loading }: RootState) => loading.fetchingNodes;
/**
 * Returns only the devices. The state of their request is read separately by `getOvRequestStatus`.
 */
export const ovState = ({ orvanta }: RootState) => orvanta.devices;
export const getOvRequestStatus = ({ orvanta }: RootState) => orvanta.status;

// The signed-in user

export const getUserData = ({ userData }: RootState) => userData;
export const getUserId = ({ userData }: RootState) => userData.id;
export const getUserEmail = ({ userData }: RootState) => userData.email;
/**
 * Until the user's data contains a unit, temperatures are shown in Fahrenheit.
 */
export const getTemperatureUnit = ({ userData }: RootState) => userData.temperature_unit ?? 'fahrenheit';
/**
 * Both the group of features and the single feature can be missing, and either way the feature is
 * off. The next two selectors work alike.
 */
export const getAlphaTappableChartsFeature = ({ userData }: RootState) =>
  userData.alphaFeatures?.tappableCharts ?? false;
export const getAlphaQuellonThemeFeature = ({ userData }: RootState) =>
  userData.alphaFeatures?.quellonTheme ?? false;
export const getThumbnailScrubbingFeature = ({ userData }: RootState) =>
  userData.alphaFeatures?.thumbnailScrubbing ?? false;
/** Returns `undefined` if the stored roles apply to another organisation. */
export const accessRoles = ({ userData, kvoconf }: RootState) =>
  userData.accessRolesOrganization === kvoconf.currentOrganization ? userData.networkAccessRoles : undefined;
/**
 * False also while the roles are unknown or apply to another organisation, so a false result
 * doesn't prove that the user has wider access.
 */
export const isCameraOnlyAdmin = (state: RootState) => accessRoles(state)?.is_camera_only_admin ?? false;
export const isSensorOnlyAdmin = (state: RootState) => accessRoles(state)?.is_sensor_only_admin ?? false;
/**
 * Whether the user is known to have read-only access. Both layouts load the roles, but only the older one loads the list of
 * administrators, which sets `isReadOnly`. False while neither is known, unlike `getIsReadOnlyUser`.
 */
export const isUserReadOnly = (state: RootState) =>
  state.userData.isReadOnly || accessRoles(state)?.can_write === false;
/**
 * Taken straight from the user's data and not from the roles, so it doesn't depend on the current
 * organisation.
 */
export const getIsTavrinSSOAdmin = ({ userData }: RootState) => userData.is_tavrin_sso_admin ?? false;
export const getSSOAccessOrg = ({ userData }: RootState) => userData.ssoAccessOrg;
/**
 * Tells whether the list of administrators is being loaded, which lets a screen keep a pending
 * list apart from an empty one.
 */
export const isFetchingAdmins = ({ admins }: RootState) => admins.isFetching;
export const adminsState = ({ admins }: RootState) => admins.items;
export const authorizationsState = ({ admins }: RootState) => admins.authorizations;
export const getVerifiedEmail = ({ registration }: RootState) => registration.verifiedEmail;

/** True for users with read-only access, and until the user's roles are known. */
export const getIsReadOnlyUser = (state: RootState) => accessRoles(state)?.can_write !== true;
/**
 * Unknown roles make the first condition true but the second false, so the result is false until
 * the roles of the current organisation are there.
 */
export const isReadOnlySensorAdmin = (state: RootState) =>
  getIsReadOnlyUser(state) && isSensorOnlyAdmin(state);

/**
 * The flag is part of the slice that `alertSettingsSelector` returns whole. Callers that need
 * nothing else avoid depending on the settings.
 */
export const alertSettingsFetching = ({ alertSettings }: RootState) => alertSettings.isFetching;
export const hasUpdatedWhatsNew = ({ whatsNew }: RootState) => whatsNew.updated;

// DNS security

export const getSkeldraState = ({ skeldra }: RootState) => skeldra;
export const getSecurityEvents = ({ skeldra }: RootState) => skeldra.activity ?? noSecurityEvents;
/**
 * A number that hasn't been loaded reads as 0, the same as a day on which nothing was blocked.
 */
export const getTotalBlockedRequests = ({ skeldra }: RootState) => skeldra.totalBlockedRequests ?? 0;
/**
 * This and the next two are lookup tables by IP address. An address without data has no entry, so
 * callers must expect `undefined` for it.
 */
export const getEventCountsByIp = ({ skeldra }: RootState) => skeldra.eventCountsByIp ?? noEventCounts;
export const getTopDestinationsByIp = ({ skeldra }: RootState) =>
  skeldra.topDestinationsByIp ?? noDestinations;
export const getActivitiesByIp = ({ skeldra }: RootState) => skeldra.activitiesByIp ?? noActivities;
/**
 * No default here or for the status below, so callers see a value that isn't there as `undefined`.
 */
export const getSkeldraProtection = ({ skeldra }: RootState) => skeldra.protection;
export const getSkeldraProtectionStatus = ({ skeldra }: RootState) => skeldra.protectionStatus;

// Sensors

export const getSensors = ({ sensors }: RootState) => sensors ?? noSensors;
/**
 * Returns the whole slice, which also holds the loading flag read below. Code that walks through
 * its keys meets that flag as well.
 */
export const getAllSensorStats = ({ sensorStats }: RootState) => sensorStats ?? noSensorStats;
export const getIsFetchingLatestWaterDetectionStat = ({ sensorStats }: RootState) =>
  sensorStats.isFetchingLatestWaterDetectionStat;
/**
 * The two flags that follow lie in this slice too, beside the events themselves.
 */
export const getAllSensorEvents = ({ sensorEvents }: RootState) => sensorEvents ?? noSensorEvents;
export const getIsFetchingWaterRelatedEvents = ({ sensorEvents }: RootState) =>
  sensorEvents.isFetchingWaterRelatedEvents;
export const getIsFetchingLastWaterDetected = ({ sensorEvents }: RootState) =>
  sensorEvents.isFetchingLastWaterDetected;
export const getSensorRoles = ({ sensorRoles }: RootState) => sensorRoles;
export const getSensorAlertProfilesState = ({ sensorAlertProfiles }: RootState) => sensorAlertProfiles;

// Cameras and video export

export const getChannels = ({ cameras }: RootState) => cameras.channels;
export const getWirelessProfiles = ({ cameras }: RootState) => cameras.wirelessProfiles;
export const getVideoStatus = ({ cameras }: RootState) => cameras.videoStatus;
/**
 * The settings can be absent, in which case the result is `undefined`. Treat that like a hidden
 * menu.
 */
export const getVideoSettingMenuVisibility = ({ cameras }: RootState) => cameras.videoSettings?.showMenu;
export const getCurrentVideoSettingPageId = ({ cameras }: RootState) =>
  cameras.videoSettings?.currentVideoSettingPageId;
/**
 * A key into `PLAYBACK_RATES`, not the speed itself. `getPlaybackRate` does the lookup.
 */
export const getPlaybackRateId = ({ cameras }: RootState) => cameras.videoSettings?.rateId;
/**
 * Goes from the stored key to the table entry and then to its rate, which is 1 in a fresh store. A
 * key that the table lacks gives `undefined` instead of throwing.
 */
export const getPlaybackRate = (state: RootState) => PLAYBACK_RATES[getPlaybackRateId(state)]?.rate;
/**
 * `undefined` as long as no permission check is stored, which is not the same as false, the answer
 * for a user who isn't an administrator.
 */
export const getIsOrgAdmin = ({ videoExport }: RootState) => videoExport.checkExportPermission?.isOrgAdmin;
/**
 * The list and its loading flag come from the same part of the slice, and both are `undefined`
 * while that part is absent.
 */
export const getExportList = ({ videoExport }: RootState) => videoExport.fetchAllExports?.exportList;
export const getIsExportDataFetching = ({ videoExport }: RootState) =>
  videoExport.fetchAllExports?.isInitialFetch;
/**
 * Starting an export is tracked apart from fetching the list, so a failed start doesn't touch the
 * exports already shown.
 */
export const getExportTriggered = ({ videoExport }: RootState) => videoExport.initiateExport?.exportTriggered;
export const getExportFailureMessage = ({ videoExport }: RootState) =>
  videoExport.initiateExport?.failureMessage;

// Other features

export const getOnboardingState = ({ onboarding }: RootState) => onboarding ?? noOnboarding;
/**
 * The fallback is typed as a record of unknown values, so callers have to check a detail before
 * they use it.
 */
export const getOnboardingDeviceDetails = ({ deviceOnboarding }: RootState) =>
  deviceOnboarding.deviceDetails ?? noDeviceDetails;
export const getIsDeviceOnboardingContinued = ({ deviceOnboarding }: RootState) =>
  deviceOnboarding.isDeviceOnboardingContinued;
/**
 * The stored field has a slightly different name, so search for
 * `isWirelessConfigLaunchedFromAddFlow` to find where it is set.
 */
export const getIsWirelessConfigLaunchedFromAddDevice = ({ deviceOnboarding }: RootState) =>
  deviceOnboarding.isWirelessConfigLaunchedFromAddFlow;
export const alertSettingsSelector = ({ alertSettings }: RootState) => alertSettings;
export const getNFOsState = ({ nfos }: RootState) => nfos;
export const getWhatsNewState = ({ whatsNew }: RootState) => whatsNew;
export const getRemoteConfig = ({ remoteConfig }: RootState) => remoteConfig;
/**
 * The reports lie under `items`, keyed by node group. `getNetworkLocationAnalytics` picks the one
 * for the current network.
 */
export const getLocationAnalyticsState = ({ locationAnalytics }: RootState) => locationAnalytics;
/**
 * A missing answer counts as not agreed, so consent is never assumed.
 */
export const getSpeedTestAgreement = ({ speedTest }: RootState) => speedTest.agreement ?? false;
export const getUserSupportCases = ({ supportCases }: RootState) => supportCases;
