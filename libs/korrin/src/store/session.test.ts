/*
 * Runs the reducers for the session, the navigation and the preferences through series of actions
 * and reads the results back with the getters. `run` begins with the state a reducer gives itself
 * and applies the actions in order. The tests fix what outlasts the end of a session, when a state
 * object is kept, and which settings belong to a user.
 */
import { expect, test } from 'vitest';
import type { StoreAction } from './reducerHelpers';
import {
  getCurrentCluster,
  getCurrentShardId,
  getHomeSSID,
  getTimespan,
  setBottomBarTab,
  setCurrentCluster,
  setCurrentShardId,
  setGlobalTimespan,
  setHomeSSID,
} from './session';
import { kvoconf, navigation, preferences } from './sessionSlices';

/**
 * None of the reducers reacts to this type, so it yields the initial state.
 */
const start = { type: '@@start' };
const run = <State>(
  reducer: (state: State | undefined, action: StoreAction) => State,
  ...actions: StoreAction[]
) => actions.reduce<State>(reducer, reducer(undefined, start));

test('the end of a session keeps the language alone', () => {
  const session = run(
    kvoconf,
    setCurrentCluster('china'),
    setCurrentShardId(4),
    { type: 'SET_CURRENT_LOCALE', locale: 'fr' },
    { type: 'SET_LATEST_SUPPORT_SUBMIT_TIME', time: new Date(5) },
  );
  // The date is stored as a number, the milliseconds of `new Date(5)`.
  expect(session).toMatchObject({ currentShardId: 4, latestSupportCaseSubmitTime: 5 });
  const wiped = kvoconf(session, { type: 'WIPE_REDUX' });
  // Apart from the language, the wiped state equals a new one, so the getters fall back to their
  // defaults.
  expect(wiped).toEqual({ ...run(kvoconf), currentLocale: 'fr' });
  expect([getCurrentShardId({ kvoconf: wiped }), getCurrentCluster({ kvoconf: wiped })]).toEqual([
    1,
    'default',
  ]);
});

test('a state stays the same object when nothing changes', () => {
  const session = run(kvoconf, setCurrentShardId(4));
  // The same object, not just an equal one: subscribers compare by identity and would otherwise be
  // told of a change.
  expect(kvoconf(session, setCurrentShardId(4))).toBe(session);
  expect(kvoconf(session, start)).toBe(session);
});

test('a badge leaves the other tabs alone', () => {
  const { bottomTabBarConfig } = run(
    navigation,
    setBottomBarTab('Home', '2'),
    setBottomBarTab('Settings', '!'),
  );
  expect(bottomTabBarConfig.tabs).toEqual({ Home: { badgeText: '2' }, Settings: { badgeText: '!' } });
});

test('settings belong to a user, and nobody changes them before the sign-in', () => {
  const before = run(preferences, setHomeSSID(3), setGlobalTimespan(null), {
    type: 'SET_SHOW_ALERT_BANNER',
    showAlertBanner: true,
  });
  // The timespan isn't tied to a user, so it is accepted before the sign-in, and null is kept as a
  // value. The home SSID and the banner are ignored.
  expect(before).toEqual({ timespan: null, showAlertBanner: false, users: {} });
  expect(getTimespan({ preferences: before })).toBeNull();

  const signIn = (user?: string) => ({ type: 'LOGIN_SUCCESS', meta: { user } });
  // The last sign-in names no user. The one before, `b@x`, stays current, which is why -1 is read
  // next.
  const two = run(preferences, signIn('a@x'), setHomeSSID(3), signIn('b@x'), setHomeSSID(-1), signIn());
  expect(getHomeSSID({ preferences: two })).toBe(-1);
  expect(two.users).toEqual({ 'a@x': { homeSSID: 3 }, 'b@x': { homeSSID: -1 } });
  // Preferences outlast a wipe entirely, unlike the session.
  expect(preferences(two, { type: 'WIPE_REDUX' })).toBe(two);
});
