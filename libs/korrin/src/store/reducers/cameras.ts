/*
 * Reduces the actions about cameras and their video player into one state. Channels, configs,
 * motion events and motion searches are maps keyed by an id, while `videoStatus` and
 * `videoSettings` exist once and are shared by whichever camera is playing. The handlers go
 * through three small setters, `setSearch`, `setStatus` and `setSettings`, which copy the objects
 * on the way to the changed field; functions such as `statusField` build whole handlers from field
 * names. A stored search holds just the fields that were set, and `defaultMotionSearch` has a
 * value for each of them. Starting live video and releasing the player both put the initial player
 * values back.
 */
import type { PlaybackRateId, SettingPageId } from '@korrin/domain/enums';
import { DEFAULT_MIN_EVENT_LENGTH_SEC, DEFAULT_MOTION_SENSITIVITY } from '@korrin/domain/playback';
import { ActionTypes } from '../actionTypes';
import { type AnswerAction, createReducer, listIn } from '../reducerHelpers';

/** All times are in seconds, except `duration_ms`. */
export interface MotionEvent {
  /**
   * Serves as the identity of an event within its camera's list: `withNewEvents` treats two events
   * with equal `ts` as the same one.
   */
  ts: number;
  duration_ms: number;
  /** From 0 to 1. */
  intensity_roi?: number;
  has_people?: boolean;
}
export interface MotionSearch {
  selectedEventTimestamp: number | null;
  isLoading: boolean;
  searchInterval: {
    startTime: number | null;
    endTime: number | null;
    currentPage: number;
    totalPages: number;
  };
  roi: unknown;
  polygonPoints: unknown;
  /** In seconds. */
  minEventLength: number;
  withPeople: boolean;
  /** In percent. */
  sensitivity: number;
}
/** The search fields that have been set for a camera. */
export type StoredMotionSearch = Partial<Omit<MotionSearch, 'searchInterval'>> & {
  /**
   * Partial at this level too, since the dates and the pages are set by different actions and
   * either may come first.
   */
  searchInterval?: Partial<MotionSearch['searchInterval']>;
};
export interface VideoStatus {
  initialDelta: number;
  offset: number;
  isPlaying: boolean;
  videoMode: 'live' | 'stored';
  isLoading: boolean;
  clockStartTS: number;
  isDewarped: boolean;
  isMuted: boolean;
}
export interface VideoSettings {
  showMenu: boolean;
  rateId: PlaybackRateId;
  currentVideoSettingPageId: SettingPageId;
}
export interface CamerasState {
  channels: Record<string, { node_id: string | number } | undefined>;
  configs: Record<string, { id: string | number } | undefined>;
  wirelessProfiles: { [field: string]: unknown }[];
  motionEvents: Record<string, MotionEvent[] | undefined>;
  motionSearch: Record<string, StoredMotionSearch | undefined>;
  /**
   * Not keyed by camera, so a change made while one camera plays still holds for the next, until
   * PLAY_LIVE_VIDEO or CAMERA_PLAYER_RELEASED resets it.
   */
  videoStatus: VideoStatus;
  videoSettings: VideoSettings;
}

export const initialState: CamerasState = {
  channels: {},
  configs: {},
  wirelessProfiles: [],
  motionEvents: {},
  motionSearch: {},
  videoStatus: {
    initialDelta: 0,
    offset: 0,
    isPlaying: false,
    videoMode: 'live',
    isLoading: true,
    clockStartTS: 0,
    isDewarped: true,
    isMuted: true,
  },
  videoSettings: { showMenu: false, rateId: 1, currentVideoSettingPageId: 0 },
};

/** The search of a camera for which nothing was set. */
export const defaultMotionSearch: MotionSearch = {
  selectedEventTimestamp: null,
  isLoading: false,
  searchInterval: { startTime: null, endTime: null, currentPage: 1, totalPages: 1 },
  roi: null,
  polygonPoints: null,
  minEventLength: DEFAULT_MIN_EVENT_LENGTH_SEC,
  withPeople: false,
  sensitivity: DEFAULT_MOTION_SENSITIVITY,
};

interface PayloadAction<Payload> {
  payload: Payload;
}
/**
 * Without a type argument `Field` is `never`, so `Pick` adds nothing and the payload is just the
 * `nodeId`.
 */
type CameraPayload<Field extends keyof MotionSearch = never> = { nodeId: string } & Pick<MotionSearch, Field>;
type IntervalField = keyof MotionSearch['searchInterval'];

/**
 * Merges one level deep: the other fields of the search stay, but a `searchInterval` in `changes`
 * replaces the held one as a whole. For a camera without a search, spreading `undefined` adds
 * nothing, so its new entry has only the changes.
 */
const setSearch = (state: CamerasState, nodeId: string, changes: StoredMotionSearch): CamerasState => ({
  ...state,
  motionSearch: { ...state.motionSearch, [nodeId]: { ...state.motionSearch[nodeId], ...changes } },
});

/** Copies these fields from an action's payload to the search of its camera. */
const searchFields =
  <Field extends 'isLoading' | 'minEventLength' | 'withPeople' | 'sensitivity'>(...fields: Field[]) =>
  (state: CamerasState, { payload }: PayloadAction<CameraPayload<Field>>): CamerasState =>
    setSearch(state, payload.nodeId, Object.fromEntries(fields.map((field) => [field, payload[field]])));

/**
 * Merges into the held interval before calling `setSearch`, which would otherwise lose the fields
 * that aren't named. With `{ startTime: 10, endTime: 20 }` held, setting page 2 of 5 gives `{
 * startTime: 10, endTime: 20, currentPage: 2, totalPages: 5 }`. A named field that the payload
 * lacks is written as `undefined`.
 */
const intervalFields =
  <Field extends IntervalField>(...fields: Field[]) =>
  (
    state: CamerasState,
    { payload }: PayloadAction<{ nodeId: string } & Pick<MotionSearch['searchInterval'], Field>>,
  ): CamerasState =>
    setSearch(state, payload.nodeId, {
      searchInterval: {
        ...state.motionSearch[payload.nodeId]?.searchInterval,
        ...Object.fromEntries(fields.map((field) => [field, payload[field]])),
      },
    });

const setStatus = (state: CamerasState, changes: Partial<VideoStatus>): CamerasState => ({
  ...state,
  videoStatus: { ...state.videoStatus, ...changes },
});
/**
 * The payload must use the same name for the value as `VideoStatus` does. Just that one field is
 * read, so anything else in the payload is ignored.
 */
const statusField =
  <Field extends keyof VideoStatus>(field: Field) =>
  (state: CamerasState, { payload }: PayloadAction<Pick<VideoStatus, Field>>): CamerasState =>
    setStatus(state, { [field]: payload[field] });

const setSettings = (state: CamerasState, changes: Partial<VideoSettings>): CamerasState => ({
  ...state,
  videoSettings: { ...state.videoSettings, ...changes },
});

/**
 * Three actions share this handler. The answer's own `id` is the key, and the new config replaces
 * the former one instead of being merged into it.
 */
const storeConfig = (
  state: CamerasState,
  { response }: AnswerAction<{ id: string | number }>,
): CamerasState => ({ ...state, configs: { ...state.configs, [response.id]: { ...response } } });

/**
 * Gives a new outer object with the same contents: a comparison of the whole state by reference
 * sees a change, while one of a single field, such as `motionEvents`, doesn't.
 */
const copied = (state: CamerasState): CamerasState => ({ ...state });
/**
 * Drops the data of all cameras along with the player's state, and returns the `initialState`
 * object itself, not a copy.
 */
const emptied = (): CamerasState => initialState;

/**
 * Appends the received events whose `ts` isn't held yet. On a tie the held event wins, and nothing
 * is sorted: held times 1, 2 and received times 2, 3, 3 give 1, 2, 3.
 */
const withNewEvents = (held: readonly MotionEvent[], received: readonly MotionEvent[]): MotionEvent[] => {
  const times = new Set(held.map(({ ts }) => ts));
  const added = received.filter(({ ts }) => {
    // The test has to come before the `add`, or every event would count as known. Adding the time
    // here also drops repeats within the received list itself.
    const isNew = !times.has(ts);
    times.add(ts);
    return isNew;
  });
  return [...held, ...added];
};

/**
 * The initial player values, taken out once so that the handlers below can put them back under the
 * same names.
 */
const { videoStatus, videoSettings } = initialState;

export const cameras = createReducer<CamerasState>(initialState, {
  [ActionTypes.VIDEO_CHANNEL_SUCCESS]: (state, { response }: AnswerAction<{ node_id: string | number }>) => ({
    ...state,
    channels: { ...state.channels, [response.node_id]: { ...response } },
  }),
  [ActionTypes.HISTORICAL_VIDEO_FILE_SUCCESS]: storeConfig,
  [ActionTypes.CAMERA_CONFIG_GET_SUCCESS]: storeConfig,
  [ActionTypes.CAMERA_CONFIG_UPDATE_SUCCESS]: storeConfig,

  [ActionTypes.CAMERA_WIRELESS_PROFILES_GET_SUCCESS]: (
    state,
    { response }: AnswerAction<CamerasState['wirelessProfiles'] | undefined>,
    // There is no response if the user has opened another site meanwhile.
  ) => (response ? { ...state, wirelessProfiles: listIn(response) } : state),
  [ActionTypes.CAMERA_WIRELESS_PROFILES_UPDATE_REQUEST]: copied,
  [ActionTypes.CAMERA_WIRELESS_PROFILES_UPDATE_SUCCESS]: copied,
  [ActionTypes.CAMERA_WIRELESS_PROFILES_UPDATE_FAILURE]: emptied,

  [ActionTypes.MOTION_EVENTS_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<MotionEvent[], { nodeId: string; update?: boolean }>,
  ) => {
    const received = listIn(response);
    // Without `update` the answer replaces the camera's list. With it the held events stay in
    // front, and a camera without a list starts from an empty one.
    const events = meta.update ? withNewEvents(state.motionEvents[meta.nodeId] ?? [], received) : received;
    return { ...state, motionEvents: { ...state.motionEvents, [meta.nodeId]: events } };
  },
  // The payload calls the region `roiArr` and the search calls it `roi`, so `searchFields`, which
  // keeps names, can't do this. The region and its polygon are set together, so that neither stays
  // behind from an earlier choice.
  [ActionTypes.SET_REGION_OF_INTEREST]: (
    state,
    {
      payload: { nodeId, roiArr, polygonPoints },
    }: PayloadAction<{ nodeId: string; roiArr: unknown; polygonPoints: unknown }>,
  ) => setSearch(state, nodeId, { roi: roiArr, polygonPoints }),
  [ActionTypes.SET_MOTION_SEARCH_INTERVAL]: intervalFields('startTime', 'endTime'),
  [ActionTypes.SET_MOTION_SEARCH_PAGE]: intervalFields('currentPage', 'totalPages'),
  [ActionTypes.SET_MOTION_EVENTS_LOADING_STATUS]: searchFields('isLoading'),
  [ActionTypes.MOTION_SEARCH_FILTER_SET]: searchFields('withPeople', 'minEventLength', 'sensitivity'),
  // The camera's id is called `deviceId` here. The value ends up in the same field that
  // MOTION_SEARCH_FILTER_SET writes, so the later of the two actions wins.
  [ActionTypes.PEOPLE_DETECTION_SET]: (
    state,
    { payload }: PayloadAction<{ deviceId: string; withPeople: boolean }>,
  ) => setSearch(state, payload.deviceId, { withPeople: payload.withPeople }),
  // A `timestamp` of `null` clears the selection.
  [ActionTypes.SET_SELECTED_MOTION_EVENT_TIMESTAMP]: (
    state,
    { payload }: PayloadAction<{ nodeId: string; timestamp: number | null }>,
  ) => setSearch(state, payload.nodeId, { selectedEventTimestamp: payload.timestamp }),

  // Opening and closing both go back to the initial page, so the menu doesn't reopen on the page
  // where it was left. The playback rate stays.
  [ActionTypes.SET_VIDEO_SETTING_MENU_VISIBILITY]: (
    state,
    { payload }: PayloadAction<{ visible: boolean }>,
  ) =>
    setSettings(state, {
      showMenu: payload.visible,
      currentVideoSettingPageId: videoSettings.currentVideoSettingPageId,
    }),
  [ActionTypes.SET_CURRENT_VIDEO_SETTING_PAGE]: (
    state,
    { payload }: PayloadAction<{ pageId: SettingPageId }>,
  ) => setSettings(state, { currentVideoSettingPageId: payload.pageId }),
  [ActionTypes.SET_PLAYBACK_RATE]: (state, { payload }: PayloadAction<{ rateId: PlaybackRateId }>) =>
    setSettings(state, { rateId: payload.rateId }),

  [ActionTypes.SET_VIDEO_MODE]: statusField('videoMode'),
  [ActionTypes.SET_PLAYBACK_STATUS]: statusField('isPlaying'),
  [ActionTypes.SET_OFFSET]: statusField('offset'),
  // Adds to the held offset, where SET_OFFSET replaces it: 30 held and -10 in the payload give 20.
  [ActionTypes.UPDATE_OFFSET]: (state, { payload }: PayloadAction<{ offset: number }>) =>
    setStatus(state, { offset: state.videoStatus.offset + payload.offset }),
  [ActionTypes.SET_CLOCK_START_TS]: statusField('clockStartTS'),
  [ActionTypes.SET_INITIAL_DELTA]: statusField('initialDelta'),
  [ActionTypes.SET_VIDEO_IS_LOADING]: statusField('isLoading'),
  [ActionTypes.DEWARPED_TOGGLED]: statusField('isDewarped'),
  [ActionTypes.VIDEO_MUTE_TOGGLED]: statusField('isMuted'),
  // Only the selected event is cleared from the search; its interval, region and filters stay. The
  // player values are spread last and replace the held ones whole, so the mode is 'live' again,
  // the rate is 1 and the menu is closed.
  [ActionTypes.PLAY_LIVE_VIDEO]: (state, { payload }: PayloadAction<CameraPayload>) => ({
    ...setSearch(state, payload.nodeId, { selectedEventTimestamp: null }),
    videoStatus,
    videoSettings,
  }),
  // The payload itself is the set of changes, so one action can set several status fields at once.
  // Fields it leaves out keep their values, including `videoMode`.
  [ActionTypes.PLAY_HISTORICAL_VIDEO]: (state, { payload }: PayloadAction<Partial<VideoStatus>>) =>
    setStatus(state, payload),
  // Goes further than PLAY_LIVE_VIDEO: the interval and the loading flag return to their defaults
  // as well. The region, the filters and the loaded events stay for the next time this camera is
  // opened. The default interval is complete, so it may replace the held one whole.
  [ActionTypes.CAMERA_PLAYER_RELEASED]: (state, { payload }: PayloadAction<CameraPayload>) => {
    const { isLoading, searchInterval, selectedEventTimestamp } = defaultMotionSearch;
    return {
      ...setSearch(state, payload.nodeId, { isLoading, searchInterval, selectedEventTimestamp }),
      videoStatus,
      videoSettings,
    };
  },
  [ActionTypes.WIPE_REDUX]: emptied,
});
