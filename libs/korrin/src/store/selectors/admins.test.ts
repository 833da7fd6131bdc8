/*
 * Checks the selectors for administrators, client authorizations and two-factor set-up on states
 * made with `stateWith`, each overriding only the slices that matter to the case.
 */
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import {
  getAuthIdByEmail,
  getAuthsOnNetworkByEmail,
  getTwoFactorAuthInfo,
  isTwoFactorEnabled,
} from './admins';

const admins = {
  ...stateWith().admins,
  items: { 1: { id: '1', email: 'Ann@Example.com', twoFactorAuthEnabled: true } },
  authorizations: { 'x@y': [{ id: 'g', type: 'Guest' }], 'z@y': [{ id: 'v', type: 'Client VPN' }] },
};

it('knows the user in any letter case', () => {
  const preferences = { ...stateWith().preferences, currentUser: 'ann@example.com' };
  expect(isTwoFactorEnabled(stateWith({ admins, preferences }))).toBe(true);
  // Without the admins above, the user isn't found, which must read as false and not as undefined.
  expect(isTwoFactorEnabled(stateWith({ preferences }))).toBe(false);
});

it('finds what a user may do', () => {
  const state = stateWith({ admins });
  const idOf = (email: string) => getAuthIdByEmail(state, { email, authType: 'Client VPN' });
  // x@y exists but holds only a Guest authorization, so it gives an empty id just like the unknown
  // "nobody".
  expect(['x@y', 'z@y', 'nobody'].map(idOf)).toEqual(['', 'v', '']);
  expect(getAuthsOnNetworkByEmail(state)).toEqual({
    'x@y': { clientVPNEnabled: false },
    'z@y': { clientVPNEnabled: true },
  });
});

it('gives one empty record until the set-up data is there', () => {
  // A secret without a username counts as incomplete. `toBe` demands the same object, not just
  // equal content.
  const other = stateWith({ auth: { ...stateWith().auth, twoFactorSecret: 's' } });
  expect(getTwoFactorAuthInfo(other)).toBe(getTwoFactorAuthInfo(stateWith()));
});
