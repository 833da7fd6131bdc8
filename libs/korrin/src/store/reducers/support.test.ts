/*
 * Checks the reducers for support cases, administrators, alert settings and documentation search
 * by passing them plain actions and comparing the state that comes back. No store is set up: a
 * state is either written out by hand or obtained by calling the reducer with undefined.
 */
import { expect, test } from 'vitest';
import { ActionTypes } from '../actionTypes';
import type { StoreAction } from '../reducerHelpers';
import { admins, alertSettings, documentation, supportCases } from './support';

const mine = { caseNumber: '1', suppliedEmail: 'ann@cafe.example' };

test('the case list keeps the user’s own cases with their comments', () => {
  const comment = { commentBody: 'Hello', createdByName: 'Ann' };
  // Case 3 is held but not in the answer, so it must disappear, while case 1 must gain a status
  // without losing its comment.
  const held = { 1: { ...mine, comments: [comment] }, 3: { ...mine, caseNumber: '3' } };
  const state = supportCases(held, {
    type: ActionTypes.GET_SUPPORT_CASES_SUCCESS,
    response: [
      { ...mine, status: 'New' },
      { caseNumber: '2', suppliedEmail: 'bob@cafe.example' },
    ],
    meta: { userEmail: mine.suppliedEmail },
  });
  expect(state).toEqual({ 1: { ...mine, status: 'New', comments: [comment] } });
});

test('a comment that was taken stands first, a refused one nowhere', () => {
  const add = (success: boolean) =>
    supportCases(
      {},
      {
        type: ActionTypes.ADD_SUPPORT_CASE_COMMENT_SUCCESS,
        response: { success },
        meta: { caseNumber: '1', commentText: 'Hi' },
      },
    );
  expect(add(true)).toEqual({ 1: { comments: [{ commentBody: 'Hi', createdByName: 'Zadudozaz' }] } });
  expect(add(false)).toEqual({});
});

test('the accounts of one e-mail are joined, and client VPN comes and goes alone', () => {
  const email = 'ann@cafe.example';
  const user = (id: string, accountType: string, ...ssidNumbers: number[]) => ({
    id,
    email,
    accountType,
    authorizations: ssidNumbers.map((ssidNumber) => ({ ssidNumber })),
  });
  // Runs the actions in order from the starting state and reduces the result to the account types
  // under the one address.
  const types = (...actions: StoreAction[]) =>
    actions.reduce(admins, admins(undefined, { type: '' })).authorizations[email]?.map(({ type }) => type);
  const list = {
    type: ActionTypes.GET_AUTH_USERS_SUCCESS,
    response: [user('7', 'Client VPN', 0), user('8', 'Guest', 1, 2)],
  };
  const disable = { type: ActionTypes.DISABLE_CLIENT_VPN_AUTH_SUCCESS, meta: { email } };
  const enable = {
    type: ActionTypes.ENABLE_CLIENT_VPN_AUTH_SUCCESS,
    response: user('9', 'Client VPN', 0),
    meta: { email },
  };
  // Each SSID counts as one authorisation, so the guest account with SSIDs 1 and 2 appears twice.
  expect(types(list)).toEqual(['Client VPN', 'Guest', 'Guest']);
  expect(types(list, disable)).toEqual(['Guest', 'Guest']);
  expect(types(list, disable, enable)).toEqual(['Guest', 'Guest', 'Client VPN']);
  // Once the last authorisation is gone, the address itself must be missing, not left with an
  // empty list.
  expect(types(enable, disable)).toBeUndefined();
});

test('alerts of sensors are left to their own screens', () => {
  const response = { alerts: [{ type: 'usageAlert' }, { type: 'sensorAlert' }, { type: 'weeklyPresence' }] };
  const state = alertSettings(undefined, {
    type: ActionTypes.ALERT_SETTINGS_SUCCESS,
    response,
    meta: { networkId: 'N_1' },
  });
  expect(Object.keys(state.items.N_1 ?? {})).toEqual(['usageAlert', 'weeklyPresence']);
});

// A single hit must be wrapped in a list, and a missing result must stay undefined although the
// starting state has an empty list.
test.each([
  [{ title: 'One' }, [{ title: 'One' }]],
  [[{ title: 'One' }], [{ title: 'One' }]],
  [undefined, undefined],
])('the documentation search answered with %j', (result, hits) => {
  const action = { type: ActionTypes.DOCUMENTATION_SEARCH_SUCCESS, response: { result } };
  expect(documentation(undefined, action).result).toEqual(hits);
});
