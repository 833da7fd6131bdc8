/*
 * Creates the store actions for cameras: cloud requests for settings, Wi-Fi profiles, onboarding,
 * motion, snapshots and exports, and plain actions for the player and the motion search. Requests
 * that need the current network, organization or camera node group read it from the state when
 * they are dispatched, so it has to be chosen by then. The other ids come from the caller. The
 * module keeps no data of its own; results and player state reach the reducers through the action
 * types.
 */
import type { SSIDAuthMode, SSIDEncryptionMode } from '@korrin/api/resources/ssids';
import type { PlaybackRateId, SettingPageId } from '@korrin/domain/enums';
import { FULL_REGION_OF_INTEREST } from '@korrin/domain/playback';
import { formatURLQueryParams } from '@korrin/domain/queryString';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { MotionEvent, VideoStatus } from '../reducers/cameras';
import type { ExportJob } from '../reducers/videoExports';
import { getCameraNodeGroupEid, getTimezoneOffsetMS } from '../selectors/organizations';
import { currentNetworkState, getCurrentOrganization } from '../selectors/root';
import { path, request, requestWithToken, type Success } from './cloudRequest';

type Answer = Record<string, unknown>;

// Video channel and configuration

export const fetchVideoChannel = (networkEid: string, node_id: string) =>
  request<Answer>('VIDEO_CHANNEL', 'GET', path`/n/${networkEid}/manage/video/video_channel`, {
    queryParams: { node_id },
  });

/**
 * The node id is part of the `path` template here, so it is handled like the network id and not
 * passed as `queryParams`.
 */
export const fetchCameraConfig = (networkEid: string, nodeId: string) =>
  request<Answer>(
    'CAMERA_CONFIG_GET',
    'GET',
    path`/n/${networkEid}/manage/cameras/camera_config?node_id=${nodeId}`,
  );

/**
 * `settings` is spread after `id`, so an `id` inside the settings would replace the one given
 * here.
 */
export const updateCameraConfig =
  (id: string, settings: object): AppThunk<Promise<Success<Answer>>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken<Answer>(
        'CAMERA_CONFIG_UPDATE',
        'PUT',
        path`/n/${getCameraNodeGroupEid(getState())}/manage/cameras/update_user_settings`,
        { body: { id, ...settings } },
      ),
    );

// Wireless profiles: the Wi-Fi networks that cameras can join

export interface CameraWirelessProfile {
  /**
   * Optional because a profile that is yet to be created has none. `updateWirelessProfile`
   * requires it through its parameter type.
   */
  id?: string;
  name: string;
  ssidName: string;
  /**
   * The keys that are present tell a shared key from a RADIUS login, so leave `psk` out entirely
   * for a login instead of setting it to undefined.
   */
  auth: { psk?: string } | { username?: string; password?: string };
}

/**
 * The explicit type checks both values against the modes that SSIDs can have, and `RADIUS` reuses
 * it.
 */
const PSK: { authMode: SSIDAuthMode; encryptionMode: SSIDEncryptionMode } = {
  authMode: 'psk',
  encryptionMode: 'wpa',
};
const RADIUS: typeof PSK = { authMode: '8021x-radius', encryptionMode: 'wpa-eap' };

/**
 * Builds the part of the body that creating and updating share. `{ psk: '' }` gives a shared-key
 * profile with an empty key, because `in` tests for the key and not for its value. `{ username:
 * 'ann', password: 'secret' }` gives the RADIUS modes and an `identity`. The `id` is left out, so
 * an update has to add it.
 */
const profileBody = ({ name, ssidName, auth }: CameraWirelessProfile) => {
  if ('psk' in auth) return { name, ssid: { name: ssidName, ...PSK, psk: auth.psk } };
  // Also reached by an `auth` without any keys, which TypeScript won't destructure directly. The
  // result is then a RADIUS profile whose user name and password are undefined.
  const { username, password } = 'username' in auth || 'password' in auth ? auth : {};
  return { name, ssid: { name: ssidName, ...RADIUS }, identity: { username, password } };
};

const profilesPath = (networkId: string | null | undefined) =>
  path`/api/v1/networks/${networkId}/camera/wirelessProfiles`;

/**
 * Sends nothing and resolves to undefined while no single network is chosen, so callers have to
 * expect an empty result.
 */
export const fetchWirelessProfiles =
  (): AppThunk<Promise<Success<Answer[]> | undefined>> => async (dispatch, getState) => {
    const networkId = currentNetworkState(getState());
    return networkId
      ? dispatch(
          request<Answer[]>('CAMERA_WIRELESS_PROFILES_GET', 'GET', profilesPath(networkId), {
            belongsTo: 'network',
          }),
        )
      : undefined;
  };

/**
 * An `id` in the profile has no effect here, because `profileBody` doesn't copy it.
 */
export const createWirelessProfile =
  (profile: CameraWirelessProfile): AppThunk<Promise<Success<Answer>>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken<Answer>(
        'CAMERA_WIRELESS_PROFILE_CREATE',
        'POST',
        profilesPath(currentNetworkState(getState())),
        { body: profileBody(profile) },
      ),
    );

/**
 * The id goes into both the path and the body. Name, SSID and login are all rebuilt from the
 * profile, so pass the complete profile and not just the changed fields.
 */
export const updateWirelessProfile =
  (profile: CameraWirelessProfile & { id: string }): AppThunk<Promise<Success<Answer>>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken<Answer>(
        'CAMERA_WIRELESS_PROFILE_UPDATE',
        'PUT',
        profilesPath(currentNetworkState(getState())) + path`/${profile.id}`,
        { body: { id: profile.id, ...profileBody(profile) } },
      ),
    );

/**
 * The position decides the role: the first profile is the primary one, the second the secondary
 * one, and further ones are ignored. A list with only `{ id: '7' }` gives `primary: '7'` and
 * `secondary: null`. For an empty list, `primary` is undefined, while `secondary` is still an
 * explicit null.
 */
export const assignCameraWirelessProfilesInZadudozaz = (
  serial: string,
  [primary, secondary]: readonly { id?: string }[],
) =>
  requestWithToken<Answer>(
    'CAMERA_WIRELESS_PROFILES_UPDATE',
    'PUT',
    path`/api/v1/devices/${serial}/camera/wirelessProfiles`,
    { body: { ids: { primary: primary?.id, secondary: secondary?.id ?? null } } },
  );

// Wireless onboarding

const onboardingPath = (organizationId: string | null | undefined) =>
  path`/api/v1/organizations/${organizationId}/camera/onboarding/statuses`;

/**
 * Reports the credentials as sent without checking it, so dispatch this only after the camera has
 * received them.
 */
export const setOnboardingStartedInZadudozaz =
  (serial: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken('SET_ONBOARDING_STARTED', 'PUT', onboardingPath(getCurrentOrganization(getState())), {
        body: { serial, wireless_credentials_sent: true },
      }),
    );

/**
 * Reads from the path that `setOnboardingStartedInZadudozaz` writes to. The query takes a list, so
 * the single serial number is wrapped in one.
 */
export const fetchOnboardingStatusInZadudozaz =
  (serial: string): AppThunk<Promise<Success>> =>
  (dispatch, getState) =>
    dispatch(
      requestWithToken('FETCH_ONBOARDING_STATUS', 'GET', onboardingPath(getCurrentOrganization(getState())), {
        queryParams: { serials: [serial] },
      }),
    );

// Motion events and snapshots

interface MotionOptions {
  /**
   * Options that aren't given stay undefined instead of becoming false, and undefined parameters
   * are left out of the address.
   */
  withImages?: boolean;
  withPeople?: boolean;
  unconsolidateMotion?: boolean;
  /** Adds the events to those in the store instead of replacing them. */
  update?: boolean;
}

/** A region of null means the whole picture. */
export const fetchMotionEvents =
  (
    nodeId: string,
    start: number | undefined,
    end: number | undefined,
    region?: unknown,
    { withImages, withPeople, unconsolidateMotion, update }: MotionOptions = {},
  ): AppThunk<Promise<Success<MotionEvent[]>>> =>
  (dispatch, getState) =>
    dispatch(
      request<MotionEvent[]>(
        'MOTION_EVENTS',
        'GET',
        path`/n/${getCameraNodeGroupEid(getState())}/manage/cameras/motion_search`,
        {
          queryParams: {
            id: nodeId,
            start,
            end,
            roiArr: region === null ? FULL_REGION_OF_INTEREST : region,
            with_images: withImages,
            with_people: withPeople,
            unconsolidate_motion: unconsolidateMotion,
          },
          meta: { nodeId, update },
        },
      ),
    );

/**
 * Null, an empty string and 0 all count as no timestamp, because `||` turns each of them into
 * undefined.
 */
export const generateSnapshot = (serial: string, timestamp?: string | number | null, fullFrame?: boolean) =>
  requestWithToken<{ url?: string }>(
    'GENERATE_SNAPSHOT',
    'POST',
    path`/api/v1/devices/${serial}/camera/generateSnapshot`,
    { queryParams: { timestamp: timestamp || undefined, fullFrame } },
  );

// Export of recorded video

export const checkExportPermission =
  (networkEid: string): AppThunk<Promise<Success<Answer>>> =>
  (dispatch) =>
    dispatch(
      request<Answer>('ORG_ADMIN_CHECK', 'GET', path`/n/${networkEid}/manage/organization/administered_orgs`),
    );

/**
 * Only the `id` of the channel is sent, so the object may hold anything else. The times go out as
 * given, without conversion.
 */
export const initiateExport = (
  t0: number,
  t1: number,
  scheduledForTs: number,
  networkEid: string,
  videoChannel: { id?: unknown },
) =>
  requestWithToken('INITIATE_EXPORT', 'POST', path`/n/${networkEid}/manage/video/export`, {
    body: { t0, t1, scheduledForTs, video_channel_id: videoChannel.id },
  });

/**
 * Limits the listing only; a request for one job needs no limit.
 */
const MAX_EXPORTS = '100';

/** With a `jobId`, fetches only the progress of that export. */
export const fetchAllExports = (networkEid: string, jobId?: string | number) => {
  // Compares with undefined, so a job id of 0 still asks for a single job. The flag also travels
  // in `meta`, where a reducer can tell the progress of one job from a whole list.
  const forPolling = jobId !== undefined;
  // The id is wrapped in a list because the parameter is one: job 12 becomes `job_ids%5B%5D=12`,
  // the encoded form of `job_ids[]=12`.
  const query = forPolling
    ? { job_action: 'fetch', job_ids: [jobId] }
    : { job_action: 'find', job_class: 'VideoExportJob', limit: MAX_EXPORTS };
  const jobs = path`/n/${networkEid}/manage/zadudozaz/job_data`;
  return request<(ExportJob | null)[]>(
    'FETCH_EXPORTS',
    'GET',
    `${jobs}?&scope=ng&${formatURLQueryParams(query)}`,
    { meta: { forPolling } },
  );
};

export const resetExportTriggered = (): AppThunk => (dispatch) => {
  dispatch({ type: ActionTypes.SET_EXPORT_TRIGGERED_TO_IDLE });
};

// The player

export const storedVideoRequested =
  (timestamp: number): AppThunk =>
  (dispatch, getState) => {
    // The player starts paused and loading, with both offsets at zero, so no position of an
    // earlier video carries over. The clock start is moved by the time zone: a timestamp of
    // 10,000,000 with an offset of 3,600,000 gives 6,400,000. Both must be in milliseconds for
    // this to work.
    const payload: Partial<VideoStatus> = {
      offset: 0,
      isPlaying: false,
      isLoading: true,
      videoMode: 'stored',
      clockStartTS: timestamp - getTimezoneOffsetMS(getState()),
      initialDelta: 0,
    };
    dispatch({ type: ActionTypes.PLAY_HISTORICAL_VIDEO, payload });
  };

/**
 * Makes plain actions that need no state. The payload type is inferred, so each creator below
 * keeps the exact type of its own payload.
 */
const action = <Payload>(type: string, payload: Payload) => ({ type, payload });

export const playLiveVideo = (nodeId: string) => action(ActionTypes.PLAY_LIVE_VIDEO, { nodeId });
export const resetCameraStatus = (nodeId: string) => action(ActionTypes.CAMERA_PLAYER_RELEASED, { nodeId });
/**
 * From here to `setPlaybackRate`, the payloads name no camera, so these actions can't address one
 * player among several.
 */
export const setVideoMode = (videoMode: VideoStatus['videoMode']) =>
  action(ActionTypes.SET_VIDEO_MODE, { videoMode });
export const setPlaybackStatus = (isPlaying: boolean) =>
  action(ActionTypes.SET_PLAYBACK_STATUS, { isPlaying });
export const setOffset = (offset: number) => action(ActionTypes.SET_OFFSET, { offset });
/**
 * Carries the same payload as `setOffset` under another type, so any difference between the two
 * lies with whatever handles them.
 */
export const updateOffset = (offset: number) => action(ActionTypes.UPDATE_OFFSET, { offset });
/**
 * Stores the value as given. Unlike `storedVideoRequested`, it doesn't subtract the time zone
 * offset, so the caller has to do that if it is needed.
 */
export const setClockStartTS = (clockStartTS: number) =>
  action(ActionTypes.SET_CLOCK_START_TS, { clockStartTS });
export const setInitialDelta = (initialDelta: number) =>
  action(ActionTypes.SET_INITIAL_DELTA, { initialDelta });
export const setIsLoading = (isLoading: boolean) => action(ActionTypes.SET_VIDEO_IS_LOADING, { isLoading });
/**
 * Takes the new value and not a request to flip the old one, so sending it twice changes nothing
 * more. The same goes for `videoMuteToggled`.
 */
export const dewarpedToggled = (isDewarped: boolean) => action(ActionTypes.DEWARPED_TOGGLED, { isDewarped });
export const videoMuteToggled = (isMuted: boolean) => action(ActionTypes.VIDEO_MUTE_TOGGLED, { isMuted });

export const setVideoSettingMenuVisibility = (visible: boolean) =>
  action(ActionTypes.SET_VIDEO_SETTING_MENU_VISIBILITY, { visible });
export const setCurrentVideoSettingPage = (pageId: SettingPageId) =>
  action(ActionTypes.SET_CURRENT_VIDEO_SETTING_PAGE, { pageId });
export const setPlaybackRate = (rateId: PlaybackRateId) => action(ActionTypes.SET_PLAYBACK_RATE, { rateId });

// The motion search of a camera

export const setRegionOfInterest = (nodeId: string, roiArr: unknown, polygonPoints: unknown) =>
  action(ActionTypes.SET_REGION_OF_INTEREST, { nodeId, roiArr, polygonPoints });
/**
 * Either end can be null, and both are sent each time, so pass the unchanged end again when only
 * one moves.
 */
export const setMotionSearchInterval = (nodeId: string, startTime: number | null, endTime: number | null) =>
  action(ActionTypes.SET_MOTION_SEARCH_INTERVAL, { nodeId, startTime, endTime });
export const setMotionEventsPage = (nodeId: string, currentPage: number, totalPages: number) =>
  action(ActionTypes.SET_MOTION_SEARCH_PAGE, { nodeId, currentPage, totalPages });
export const setMotionEventsLoadingStatus = (nodeId: string, isLoading: boolean) =>
  action(ActionTypes.SET_MOTION_EVENTS_LOADING_STATUS, { nodeId, isLoading });
export const setSelectedMotionEventTimestamp = (nodeId: string, timestamp: number | null) =>
  action(ActionTypes.SET_SELECTED_MOTION_EVENT_TIMESTAMP, { nodeId, timestamp });
/**
 * The filters travel together, so a caller that changes one has to pass the current values of the
 * others too.
 */
export const setMotionSearchFilters = (
  nodeId: string,
  withPeople: boolean,
  minEventLength: number,
  sensitivity: number,
) => action(ActionTypes.MOTION_SEARCH_FILTER_SET, { nodeId, withPeople, minEventLength, sensitivity });
/**
 * Identifies the camera by `deviceId`, unlike the motion search actions above, which use `nodeId`.
 */
export const setPeopleDetection = (deviceId: string, withPeople: boolean) =>
  action(ActionTypes.PEOPLE_DETECTION_SET, { deviceId, withPeople });
