/*
 * Checks the camera slice through sequences of actions: how motion events accumulate, what a
 * return to live video resets, and how a failure empties the slice. The state is kept by node, so
 * the helpers put the same `nodeId` into payloads and metadata.
 */
import { expect, it } from 'vitest';
import type { StoreAction } from '../reducerHelpers';
import { cameras, defaultMotionSearch, initialState } from './cameras';

const nodeId = '7';
const run = (...actions: StoreAction[]) => actions.reduce(cameras, initialState);
const set = (type: string, payload: object) => ({ type, payload: { nodeId, ...payload } });
const event = (ts: number, fields: object = {}) => ({ ts, duration_ms: 2000, intensity_roi: 0.3, ...fields });
/**
 * With `update`, the events join those already held.
 */
const events = (response: object[], update = false) => ({
  type: 'MOTION_EVENTS_SUCCESS',
  response,
  meta: { nodeId, update },
});

it('an update adds the events that are new', () => {
  const { motionEvents } = run(
    events([event(2), event(1)]),
    events([event(2), event(3), event(3), event(4)], true),
  );
  // The repeated 2 and the second 3 are dropped. New events go to the end in the order of the
  // answer, and the list isn't sorted by time.
  expect(motionEvents[nodeId]?.map(({ ts }) => ts)).toEqual([2, 1, 3, 4]);
});

it('the player goes back to live video and keeps what was searched for', () => {
  const searched = run(
    { type: 'PLAY_HISTORICAL_VIDEO', payload: { videoMode: 'stored', isLoading: false } },
    { type: 'SET_PLAYBACK_RATE', payload: { rateId: 2 } },
    { type: 'UPDATE_OFFSET', payload: { offset: 5 } },
    { type: 'UPDATE_OFFSET', payload: { offset: 5 } },
    set('SET_SELECTED_MOTION_EVENT_TIMESTAMP', { timestamp: 9 }),
    set('SET_REGION_OF_INTEREST', { roiArr: ['roi'], polygonPoints: ['points'] }),
    set('SET_MOTION_SEARCH_INTERVAL', { startTime: 1, endTime: 2 }),
    set('MOTION_SEARCH_FILTER_SET', { withPeople: true, minEventLength: 3, sensitivity: 80 }),
  );
  // Offsets add up: 5 and 5 give 10.
  expect(searched.videoStatus).toMatchObject({ videoMode: 'stored', isLoading: false, offset: 10 });

  const live = cameras(searched, set('PLAY_LIVE_VIDEO', {}));
  // Live video resets the player and the selected event, but the search interval stays.
  expect(live).toMatchObject({
    videoStatus: initialState.videoStatus,
    videoSettings: initialState.videoSettings,
    motionSearch: { [nodeId]: { selectedEventTimestamp: null, searchInterval: { startTime: 1 } } },
  });

  // Releasing the player also resets the interval. The region and the filters remain.
  expect(cameras(live, set('CAMERA_PLAYER_RELEASED', {})).motionSearch[nodeId]).toEqual({
    ...defaultMotionSearch,
    roi: ['roi'],
    polygonPoints: ['points'],
    withPeople: true,
    minEventLength: 3,
    sensitivity: 80,
  });
});

it('a refused change of the wireless profiles empties the slice', () => {
  const filled = run(events([event(1)]));
  // `toBe` asks for the initial object itself, not a copy.
  expect(cameras(filled, { type: 'CAMERA_WIRELESS_PROFILES_UPDATE_FAILURE' })).toBe(initialState);
});
