/*
 * Checks the camera selectors on states made with stateWith. One test pins the fallbacks for a
 * camera with nothing stored. The other sends six events through the filter and then through hour
 * grouping and range cutting, so a change in the filter shows up in all three results.
 */
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import { defaultMotionSearch, initialState } from '../reducers/cameras';
import {
  getFilteredMotionEvents,
  getMotionEventsByCameraId,
  getMotionEventsInRangeForCameraId,
  getMotionSearchFilters,
  getRegionOfInterest,
  getSectionedMotionEvents,
} from './hardware';

const nodeId = '7';
/**
 * ts is in seconds but duration_ms in milliseconds. The defaults pass the length and sensitivity
 * used below, yet carry no has_people.
 */
const event = (ts: number, fields: object = {}) => ({ ts, duration_ms: 2000, intensity_roi: 0.3, ...fields });

it('a camera for which nothing was set shows everything', () => {
  const state = stateWith();
  expect(getMotionSearchFilters(state, { nodeId })).toEqual(defaultMotionSearch);
  expect(getRegionOfInterest(state, { nodeId })).toEqual({ 0: { top: 0, left: 0, width: 60, height: 34 } });
  // toBe compares identity: both cameras must get the same empty array, or memoized selectors
  // would recompute for nothing.
  expect(getMotionEventsByCameraId(state, { nodeId })).toBe(
    getMotionEventsByCameraId(state, { nodeId: 'x' }),
  );
});

it('events are filtered, cut to a range and put under their hour', () => {
  const hour = 3600;
  const state = stateWith({
    cameras: {
      ...initialState,
      motionEvents: {
        [nodeId]: [
          event(hour, { has_people: true }),
          event(2 * hour, { has_people: true }),
          event(2 * hour + 60, { has_people: true }),
          event(3 * hour),
          event(4 * hour, { has_people: true, intensity_roi: 0.2 }),
          event(5 * hour, { has_people: true, duration_ms: 900 }),
        ],
      },
      motionSearch: { [nodeId]: { withPeople: true, minEventLength: 1, sensitivity: 80 } },
    },
  });
  const times = (found: { ts: number }[]) => found.map(({ ts }) => ts / hour);
  // Hour 3 lacks people, hour 4 has 0.2, which is not above (100 - 80) / 100, and hour 5 lasts 900
  // ms where 1000 are needed.
  expect(times(getFilteredMotionEvents(state, { nodeId })).map(Math.floor)).toEqual([2, 2, 1]);

  const { eventCount, motionEvents } = getSectionedMotionEvents(state, { nodeId });
  expect([eventCount, ...motionEvents.map(({ data }) => data.length)]).toEqual([3, 2, 1]);

  // The second event starts exactly at networkEndTs, which lies outside the range.
  const range = { nodeId, networkStartTs: hour * 1000, networkEndTs: 2 * hour * 1000 };
  expect(times(getMotionEventsInRangeForCameraId(state, range))).toEqual([1]);
});
