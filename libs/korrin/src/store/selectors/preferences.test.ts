/*
 * Checks the preference selectors on whole states: the defaults first, then one user's stored
 * record, the visit on which a rating is due, and the mapping of a timespan to its seconds and
 * name. `withUser` files the record under the current user's key, so the per-user selectors have
 * to find it there.
 */
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import type { UserPreferences } from '../reducers/preferences';
import * as read from './preferences';

/**
 * `shared` is spread last and sets values beside the records, such as `timespan`.
 */
const withUser = (record: UserPreferences, shared: object = {}) =>
  stateWith({ preferences: { ...stateWith().preferences, currentUser: 'a@b', 'a@b': record, ...shared } });

it('has a default for whoever set nothing', () => {
  const state = stateWith();
  expect(read.homeSSIDState(state)).toBe(4);
  expect([read.getUserTheme(state), read.currentTheme(state)]).toEqual(['system', 'system']);
  expect(read.getVisibleInlineAlertForID(state, 'x')).toBe(true);
  expect(read.getHomeScreenCardsOrder(state)).toHaveLength(6);
  expect(read.getCameraGridPreferred(state)).toBe(true);
});

it('reads what the user has set', () => {
  const state = withUser({
    theme: 'dark',
    stagedTheme: 'system',
    visibleInlineAlerts: { x: false },
    homeSSID: 0,
  });
  expect([read.getUserTheme(state), read.currentTheme(state)]).toEqual(['system', 'dark']);
  // A stored `false` or 0 must come through, since only a missing value may give way to the
  // default.
  expect([read.getVisibleInlineAlertForID(state, 'x'), read.homeSSIDState(state)]).toEqual([false, 0]);
  expect(read.homeSSIDState(withUser({ homeSSID: -1 }))).toBe(-1);
});

it.each([
  [3, false],
  [4, true],
  [5, false],
])('asks for a rating after visit %i: %s', (numberOfHomeVisits, isDue) => {
  expect(read.getShouldAskForRating(withUser({ numberOfHomeVisits }))).toBe(isDue);
});

// An hour and `null` match no offered timespan, so both are read as a week of 604800 seconds.
it.each([
  [7200, 7200, '2 hours'],
  [3600, 604800, 'week'],
  [null, 604800, 'week'],
])('reads the timespan %s', (timespan, seconds, name) => {
  const state = withUser({}, { timespan });
  expect([read.timespanState(state), read.timespanNameSelector(state)]).toEqual([seconds, name]);
});
