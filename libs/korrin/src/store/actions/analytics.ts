/*
 * Turns what happens in the app into calls on the analytics service: events, screen views and user
 * properties. Milestones, onboarding steps and ratings are sent under a general name from
 * `FIREBASE_CATEGORIES` with the specific name as a parameter, whereas home-screen and swap events
 * go out under their own names. Those senders don't wait for the service, so their callers don't
 * learn of a promise that rejects. The functions for screens, users, organizations and collection
 * return promises that pass a failure on. No state is kept here.
 */
import { config } from '@korrin/domain/buildConfig';
import { MAX_FB_EVENT_LENGTH } from '@korrin/domain/constants';
import { isAllSSIDs } from '@korrin/domain/homeSsid';
import { isApplianceBySerial, isQZ25BySerial } from '@korrin/domain/serials';
import { analytics, perf } from '@korrin/platform/analytics';

type EventParameters = Record<string, unknown>;

/** General events. Each has a parameter, such as `milestone_event`, for the name of the specific event. */
export const FIREBASE_CATEGORIES = {
  milestone: 'milestone',
  onboarding: 'onboarding',
  rating: 'rating',
  hardwareScreenVisit: 'hardware_screen_visit',
} as const;

// Keep the misspelt names: the data collected so far is stored under them.
export const FIREBASE_EVENTS = {
  adminstratorList: 'administrators_list_from_settings',
  adminListView: 'admininistrator_list_view_pressed',
  appErrorBannerRedirect: 'app_errorbanner_redirect',
  appOnboardScanned: 'app_onboard_scanned',
  appOnboardSerial: 'app_onboard_serial',
  appOnboardFlashlight: 'app_onboard_flashlight',
  appOnboardExistingInitiate: 'app_onboard_existing_initiate',
  appOnboardExistingNext: 'app_onboard_existing_next',
  loginSuccess: 'login_success',
  loginFailure: 'login_failure',
  logout: 'logout',
  ssidUpdated: 'ssid_updated',
  hardwareAdded: 'hardware_added',
  hardwareFetched: 'hardware_fetched',
  appLaunch: 'app_launch',
  appForeground: 'app_foreground',
  shareSSIDButtonTap: 'ssid_share_button_tapped',
  shareSSIDShared: 'ssid_share_shared',
  shareSSIDDismissed: 'ssid_share_dismissed',
  // The one entry that is a function, since the stage is part of the name: `skipped('Billing')`
  // gives `skipped_billing`. Code that goes through the values has to allow for it.
  skipped: (stage: string) => `skipped_${stage.toLowerCase()}`,
  successful: 'successful',
  finishedAddHardware: 'finished_add_hardware',
  qzSwap25: 'qz25_swap',
  qzSwap25to55: 'qz25_to_qz55_swap',
  qzSwap55: 'qz55_swap',
  qzSwap55to25: 'qz55_to_qz25_swap',
  resovledIssueWithClick: 'resolved_issue_with_click',
  resourceResultClicked: 'resource_result_clicked',
  openedCaseWithoutClicking: 'opened_case_without_clicking',
  openedCaseWithClicking: 'opened_case_with_clicking',
  setHomeToAllNetworks: 'set_home_to_all_networks',
  setHomeToSSID: 'set_home_to_ssid',
  requestedRating: 'requested_rating',
  sentForRating: 'sent_for_rating',
  ratedPositiveExperience: 'rated_positive_experience',
  ratedNegativeExperience: 'rated_negative_experience',
  sentToSupport: 'sent_to_support',
  createdAccount: 'created_new_account',
  openedDocumentationFromSettings: 'opened_documentation_from_settings',
  openedCommunityFromSettings: 'opened_community_from_settings',
  wirelessOnboardingPreviousErrorFound: 'yf_wirelessonboard_previous_error',
  wirelessOnboardingSucceeded: 'yf_wirelessonboard_succeeded',
  wirelessOnboardingFailed: 'yf_wirelessonboard_failed',
  wirelessOnboardingStart: 'yf_wirelessonboard_start',
  wirelessOnboardingStartContinue: 'yf_wirelessonboard_start_continue',
  wirelessOnboardingStartReset: 'yf_wirelessonboard_start_reset',
  wirelessOnboardingStartCommit: 'yf_wirelessonboard_start_commit',
  bioAuthLogin: 'bio_auth_login',
  bioAuthLoginFailure: 'bio_auth_login_failure',
  bioAuthFailure: 'bio_auth_failure',
  bioAuthCancelFailure: 'bio_auth_cancel_failure',
  bioAuthCredentialsFailure: 'bio_auth_credentials_failure',
  bioAuthLoginNotEnrolled: 'bio_auth_login_not_enrolled',
  bioAuthNotEnrolled: 'bio_auth_not_enrolled',
  regularLogin: 'regular_login',
  ynDeviceProfileGraphToggleAvg: 'yn_deviceprofile_graph_toggle_avg',
  ynDeviceProfileGraphToggleHigh: 'yn_deviceprofile_graph_toggle_high',
  ynDeviceProfileGraphToggleLow: 'yn_deviceprofile_graph_toggle_low',
  ynDeviceProfileGraphToggleThreshold: 'yn_deviceprofile_graph_toggle_threshold',
  ynDeviceProfileGraphTapChart: 'yn_deviceprofile_graph_tap_chart',
  yfMotionFilterTimeQuick: 'yf_motion_filter_time_quick',
  yfMotionFilterTimeStart: 'yf_motion_filter_time_start',
  yfMotionFilterTimeApply: 'yf_motion_filter_time_apply',
  createNetwork: 'create_new_network',
  deleteNetwork: 'delete_new_network',
  createIPSKGroup: 'create_ipsk_group',
  updateIPSKGroup: 'update_ipsk_group',
  deleteIPSKGroup: 'delete_ipsk_group',
} as const;

export const sendMilestoneEvent = (name: string, parameters?: EventParameters): void => {
  // `milestone_event` comes after the spread, so a caller's parameter of the same name can't
  // replace it.
  void analytics.logEvent(FIREBASE_CATEGORIES.milestone, { ...parameters, milestone_event: name });
};

export const sendOnboardingEvent = (name: string, parameters?: EventParameters): void => {
  // As with milestones, the event's own name is written last and wins over one in `parameters`.
  void analytics.logEvent(FIREBASE_CATEGORIES.onboarding, { ...parameters, onboarding_event: name });
};

export const sendRatingEvent = (name: string): void => {
  void analytics.logEvent(FIREBASE_CATEGORIES.rating, { rating_event: name });
};

export const sendSetHomeNetworkEvent = (homeSSID?: number | null): void => {
  // Compares with `undefined` and `null` explicitly, because 0 is the number of a real network and
  // must still send an event.
  if (homeSSID === undefined || homeSSID === null) return;
  const { setHomeToAllNetworks, setHomeToSSID } = FIREBASE_EVENTS;
  void analytics.logEvent(isAllSSIDs(homeSSID) ? setHomeToAllNetworks : setHomeToSSID);
};

/**
 * Sends one event for a swap between two appliances. If either serial is missing or belongs to
 * another kind of device, nothing is sent.
 */
export const sendQZFirebaseSwapEvent = (oldSerial?: string, newSerial?: string): void => {
  if (!isApplianceBySerial(oldSerial) || !isApplianceBySerial(newSerial)) return;
  const { qzSwap25, qzSwap25to55, qzSwap55, qzSwap55to25 } = FIREBASE_EVENTS;
  // The old serial picks the pair of possible events, and the new one then picks from it. From
  // `R7KM-1111-1111` to `R8PB-2222-2222` the pair is `qzSwap25` and `qzSwap25to55`, and the second
  // is sent.
  const [toSmaller, toLarger] = isQZ25BySerial(oldSerial)
    ? [qzSwap25, qzSwap25to55]
    : [qzSwap55to25, qzSwap55];
  void analytics.logEvent(isQZ25BySerial(newSerial) ? toSmaller : toLarger);
};

/**
 * Finds words by their case. A run of capitals gives up its last letter if a small one follows, so
 * `HTTPServer2Gone` splits into `HTTP`, `Server`, `2` and `Gone`. Letters without case and digits
 * form words of their own, and spaces and punctuation match nothing, so they drop out.
 */
const WORDS = /\p{Lu}+(?!\p{Ll})|\p{Lu}?\p{Ll}+|\p{Lo}+|\p{N}+/gu;

/**
 * `match` returns `null` when there is no word, for example in a text of mere punctuation, and the
 * result is then an empty string.
 */
const snakeCase = (text: string): string => (text.match(WORDS) ?? []).join('_').toLowerCase();

/** Makes an event name from any text, no longer than the analytics service allows. */
export const convertStringToFBEvent = (text: string, prefix?: string, suffix?: string): string => {
  const start = prefix ? `${prefix}_` : '';
  const end = suffix ? `_${suffix}` : '';
  // What is left for the body once the prefix and suffix have their underscores. It can be
  // negative if those two are long.
  const room = MAX_FB_EVENT_LENGTH - start.length - end.length;
  const body = snakeCase(text);
  // Only the body is shortened, to one character less than the room: with room for 31, a body of
  // 50 becomes 30. `Math.max` matters because `slice` would take a negative end as counted from
  // the back and keep most of the text.
  return start + (body.length > room ? body.slice(0, Math.max(room - 1, 0)) : body) + end;
};

/**
 * Removes the layout's prefix, so `dm.Clients` and `Clients` are counted as the same screen.
 */
export const trackScreen = async (routeName: string): Promise<void> => {
  const name = routeName.replaceAll('dm.', '');
  // Visits to the newer layout's device screen aren't recorded.
  if (name === 'DeviceDetails') return;
  await analytics.logScreenView({ screen_class: name, screen_name: name });
};

/**
 * Sets the id twice, as the service's own user id and as a property. The calls run in turn, so if
 * the first fails, the property isn't set.
 */
export const setAnalyticsUser = async (userId: string): Promise<void> => {
  await analytics.setUserId(userId);
  await analytics.setUserProperty('kvo_user_id', userId);
};

/**
 * Stores the same id under two property names, so a change to one has to be made to the other as
 * well.
 */
export const setAnalyticsOrg = async (organizationId: string): Promise<void> => {
  await analytics.setUserProperty('kvo_org_id', organizationId);
  await analytics.setUserProperty('organization_id', organizationId);
};

export const isFirebaseEnabled = (): boolean => !config.useEphemeral;

/**
 * Gives analytics and performance monitoring the same setting, one after the other. If the first
 * call fails, the second isn't made and performance collection stays as it was.
 */
export const configureFirebase = async (enable = true): Promise<void> => {
  const collect = isFirebaseEnabled() || enable;
  await analytics.setAnalyticsCollectionEnabled(collect);
  await perf.setPerformanceCollectionEnabled(collect);
};
