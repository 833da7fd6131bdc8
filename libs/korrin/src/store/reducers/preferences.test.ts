/*
 * These tests cover the per-user record, the signed-in user's data, the announcements and the
 * usage points. Most of them feed a list of actions through a reducer and compare the end state,
 * because the rules concern what a later action may overwrite. The table rows name the rule, then
 * give the actions and the expected result.
 */
import { describe, expect, it } from 'vitest';
import type { StoreAction } from '../reducerHelpers';
import {
  localeUsage,
  type PreferencesState,
  preferences,
  type UserDataState,
  userData,
  whatsNew,
} from './preferences';

const signedIn = { type: 'SET_CURRENT_USER', user: 'ann@example.com' };
/**
 * Starts from the reducer's own initial state and returns only the record of this one user, so
 * shared values don't appear in the comparison.
 */
const after = (...actions: StoreAction[]) =>
  actions.reduce<PreferencesState | undefined>(preferences, undefined)?.['ann@example.com'];

describe('preferences', () => {
  it('changes nothing before the first sign-in but the timespan', () => {
    const state = preferences(undefined, { type: '' });
    // `toBe` asks for the same object, so an ignored action must not even copy the state.
    expect(preferences(state, { type: 'SET_THEME', theme: 'dark' })).toBe(state);
    expect(preferences(state, { type: 'SET_TIMESPAN', timespan: 7200 }).timespan).toBe(7200);
  });

  const visit = { type: 'INCREASE_HOME_VISITS' };
  const pdf = (ssidNumber: number, orgName: string) => ({
    type: 'UPDATE_PDF_INFO',
    networkId: 'N',
    ssidNumber,
    pdfInfo: { orgName },
  });
  const hide = (id: string) => ({
    type: 'UPDATE_VISIBLE_INLINE_ALERTS',
    visibleInlineAlerts: { [id]: false },
  });
  const scan = { type: 'ADD_ONBOARDING_SCANNED', serial: 'S' };
  // The comparison is exact: a field that an action adds beyond the expected record fails its row.
  // Six visits must stop at 5, and the second sheet 2 must replace the first one.
  it.each([
    ['home visits up to five', Array(6).fill(visit), { numberOfHomeVisits: 5 }],
    [
      'each sheet',
      [pdf(1, 'a'), pdf(2, 'b'), pdf(2, 'c')],
      { pdfInfo: { N: { 1: { orgName: 'a' }, 2: { orgName: 'c' } } } },
    ],
    ['dismissed alerts', [hide('a'), hide('b')], { visibleInlineAlerts: { a: false, b: false } }],
    [
      'no alert dismissed in an earlier session',
      [hide('a'), { type: 'WIPE_REDUX' }],
      { visibleInlineAlerts: {} },
    ],
    [
      'fields of an answer',
      [{ type: 'GET_WIRELESS_SETTINGS_SUCCESS', response: { locationAnalyticsEnabled: true } }],
      { locationAnalyticsEnabled: true },
    ],
    [
      'the offer of biometrics',
      [{ type: 'LOGIN_SUCCESS', meta: { user: 'ann@example.com' } }],
      { promptSetBioAuth: true },
    ],
    [
      'a declined offer',
      [{ type: 'UNPROMPT_SET_BIOAUTH' }, { type: 'LOGIN_SUCCESS', meta: {} }],
      { promptSetBioAuth: false },
    ],
    [
      'scanned hardware until all is configured',
      [scan, { type: 'SET_ONBOARDING_UNCONFIGURED', unconfiguredCount: 0 }],
      {
        unconfiguredCount: 0,
        wireCount: 0,
        meshCount: 0,
        scannedHardware: { serials: [], indoorCount: 0, outdoorCount: 0 },
      },
    ],
  ])('keeps %s', (_, actions, record) => {
    // The sign-in has to come first, since the reducer changes no user record while there is no
    // current user.
    expect(after(signedIn, ...actions)).toEqual(record);
  });

  it('keeps the theme for the phone as well', () => {
    // One action must write the theme twice, once in the shared `lastThemeSet` and once in the
    // user's record.
    const state = preferences(preferences(undefined, signedIn), {
      type: 'SET_THEME',
      theme: 'dark',
      stagedTheme: 'system',
    });
    expect(state).toMatchObject({
      lastThemeSet: 'dark',
      'ann@example.com': { theme: 'dark', stagedTheme: 'system' },
    });
  });
});

describe('userData', () => {
  // The two addresses differ in the case of the first letter, so these rows also check that the
  // administrator is found regardless of case.
  const admins = (id: string, orgAccess: string) => ({
    type: 'ADMINS_SUCCESS',
    response: { entities: { admins: { [id]: { id, email: 'ann@example.com', orgAccess } } }, result: [id] },
    meta: { currentUserEmail: 'Ann@example.com' },
  });
  const toggled = { type: 'USER_DATA_TEMPERATURE_UNIT_PREFERENCE_TOGGLED', temperatureUnit: 'celsius' };
  const fetched = {
    type: 'USER_DATA_PROFILE_SETTINGS_GET_SUCCESS',
    response: { temperature_unit: 'fahrenheit' },
  };
  // Both features are on, so the rows can show that a change of user or a wipe keeps
  // `quellonTheme` and drops `tappableCharts`.
  const alpha = { alphaFeatures: { tappableCharts: true, quellonTheme: true } };
  const helper = { is_tavrin_sso_admin: true, ssoAccessOrg: { id: 'O', eid: 'o', name: 'Café' } };
  const chosen = { temperature_unit: 'celsius', temperatureUnitSetBy: 'ClientDevice' };
  // The second row drops the name, which belonged to the former id, and keeps the values that the
  // administrators' list lacks. In the third row the fetched unit comes after the choice and must
  // still lose.
  it.each<[string, UserDataState, StoreAction[], object]>([
    [
      'the same administrator',
      { id: '1', name: 'Ann' },
      [admins('1', 'full')],
      { id: '1', name: 'Ann', isReadOnly: false },
    ],
    [
      'another administrator',
      { id: '9', name: 'Ann', accessRolesOrganization: 'O', ...alpha, ...helper },
      [admins('1', 'read-only')],
      { id: '1', isReadOnly: true, accessRolesOrganization: 'O', ...alpha, ...helper },
    ],
    ['the unit chosen here', {}, [toggled, fetched], chosen],
    ['the cloud’s unit', {}, [fetched], { temperature_unit: 'fahrenheit', temperatureUnitSetBy: 'Api' }],
    [
      'a new user',
      alpha,
      [{ type: 'SET_USER_DATA', user: { id: '2' } }],
      { id: '2', alphaFeatures: { quellonTheme: true } },
    ],
    ['nobody', { ...alpha, id: '1' }, [{ type: 'WIPE_REDUX' }], { alphaFeatures: { quellonTheme: true } }],
  ])('%s', (_, state, actions, expected) => {
    expect(actions.reduce(userData, state)).toEqual(expected);
  });
});

it('tells of features that are new to this phone, and keeps what was read', () => {
  const readIn = { type: 'READ_IN_WHATS_NEW', whatsNew: { ipsk: { title: 't', message: 'm' } } };
  const fresh = whatsNew(undefined, readIn);
  expect(fresh.updated).toBe(true);
  // The same announcements are read in again at the end. They must neither raise `updated` a
  // second time nor remove the `read` mark.
  const seen = [{ type: 'READ_WHATS_NEW' }, { type: 'READ_NEW_FEATURE', feature: 'ipsk' }, readIn].reduce(
    whatsNew,
    fresh,
  );
  expect(seen).toMatchObject({ updated: false, ipsk: { title: 't', read: true } });
  // The earlier state must stay as it was, so marking a feature as read has to work on a copy.
  expect(fresh.ipsk?.read).toBeUndefined();
});

it('reads usage points', () => {
  // The time of 5000 milliseconds must become 5 seconds, and the points of network M must stay
  // beside the new ones.
  const action = {
    type: 'LOCALE_USAGE_SUCCESS',
    response: { usage_points: [[5000, 5, 9]] },
    meta: { networkId: 'N' },
  };
  expect(localeUsage({ isFetching: true, items: { M: [] } }, action)).toEqual({
    isFetching: false,
    items: { M: [], N: [{ timestamp: 5, download: 5, total: 9 }] },
  });
});
