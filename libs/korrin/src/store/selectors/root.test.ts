/*
 * Pins what the root selectors answer for a store that holds only its starting values, so that
 * screens can rely on these defaults before anything is loaded.
 */
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import * as read from './root';

it('has an answer for a fresh store', () => {
  const state = stateWith();
  expect(read.getCurrentCluster(state)).toBe('default');
  expect(read.currentShardIdState(state)).toBeUndefined();
  // Two hours in seconds, for both lists.
  expect([read.getClientListTimespan(state), read.getWirelessHubTimespan(state)]).toEqual([7200, 7200]);
  // The general timespan starts at a week of 604800 seconds instead.
  expect([read.getTimespan(state), read.getSelectedVlanId(state), read.getPlaybackRate(state)]).toEqual([
    604800, 1, 1,
  ]);
  expect(read.getTemperatureUnit(state)).toBe('fahrenheit');
  expect([read.getTwoFactorSecret(state), read.getLoginOrgs(state)]).toEqual(['', []]);
  // While the roles are unknown, the user can't change anything, but isn't reported as read-only either.
  expect([read.getIsReadOnlyUser(state), read.isUserReadOnly(state)]).toEqual([true, false]);
});
