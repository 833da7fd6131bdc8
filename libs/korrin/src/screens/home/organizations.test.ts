/*
 * Checks the rules behind the lists of organisations, time zones, administrators and VPN users.
 * All of them are plain functions, called with small made-up lists.
 */
import type { AuthUser } from '@korrin/api/resources/admins';
import { expect, it } from 'vitest';
import {
  filterNetworks,
  getDisplayOrgAccess,
  getOrgAccess,
  normalizeToDisplayAccess,
  normalizeToRequestAccess,
} from './adminAccess';
import { filterAuthUsersByEmail } from './authUsers';
import { getStatus, withCurrentFirst } from './orgStatuses';
import { getRegionTimezonesSorted } from './timezones';

// Offline devices make the whole organisation offline once they outnumber the dormant ones. With 1
// offline and none dormant that is so. With 1 of each it isn't, and the remaining devices decide.
it.each([
  [0, 0, 0, 0, 'dormant'],
  [5, 5, 0, 0, 'dormant'],
  [5, 2, 3, 0, 'offline'],
  [5, 0, 1, 0, 'offline'],
  [5, 2, 1, 1, 'alerting'],
  [5, 1, 1, 0, 'online'],
  [5, 0, 0, 0, 'online'],
])('of %i devices %i dormant, %i offline, %i alerting: %s', (total, dormant, offline, alerting, status) =>
  expect(getStatus(total, dormant, offline, alerting)).toBe(status),
);

it('lists the current organisation first', () => {
  const orgs = ['a', 'b', 'c'].map((id) => ({ id }));
  expect(withCurrentFirst(orgs, 'b').map(({ id }) => id)).toEqual(['b', 'a', 'c']);
});

it('lists the time zones of the region first, either group in its order', () => {
  const zones = ['Europe/Rome', 'Asia/Tokyo', 'America/Lima', 'Pacific/Fiji'].map((value) => ({
    value,
    label: value,
  }));
  const sorted = getRegionTimezonesSorted(zones, 'APAC').map(({ value }) => value);
  // Tokyo and Fiji belong to the region and move up. Rome still comes before Lima, as in the
  // input.
  expect(sorted).toEqual(['Asia/Tokyo', 'Pacific/Fiji', 'Europe/Rome', 'America/Lima']);
  // Without a region the very same array comes back, not a copy.
  expect(getRegionTimezonesSorted(zones)).toBe(zones);
});

// The columns are the stored access, its display name, the text shown for an organisation, and the
// text offered as a choice. The last two differ just for "none".
it.each([
  ['full', 'Full', 'Org Write', 'Org Write'],
  ['read-only', 'Read Only', 'Org Read', 'Org Read'],
  ['none', 'None', 'Network Only', 'None (Network Only)'],
] as const)('words the access "%s"', (access, display, shown, choice) => {
  expect(normalizeToDisplayAccess(access)).toBe(display);
  expect(normalizeToRequestAccess(display)).toBe(access);
  expect(getDisplayOrgAccess(access, false)).toBe(shown);
  expect(getDisplayOrgAccess(access, true)).toBe(choice);
});

it('reads a chosen privilege, and takes an unknown one for the lesser', () => {
  const texts = ['Full', 'Read Only', 'None (Network Only)', 'Tout'];
  expect(texts.map(getOrgAccess)).toEqual(['full', 'read-only', 'none', 'read-only']);
});

// Network a is held with another access than in the second list, so it stays. Network b agrees in
// both and drops out.
it('tells networks by id and access', () => {
  const held = [
    { id: 'a', access: 'full' },
    { id: 'b', access: 'full' },
  ];
  expect(filterNetworks(held, [{ id: 'a', access: 'none' }, held[1]])).toEqual([held[0]]);
});

// The guest account comes after the VPN account of the same person and must not reset the flag. An
// account of another type alone gives false.
it('finds VPN access whatever other accounts the person has', () => {
  const user = (email: string, accountType: AuthUser['accountType']) => ({ email, accountType }) as AuthUser;
  const users = [user('a@b.c', 'Client VPN'), user('a@b.c', 'Guest'), user('d@e.f', '802.1X')];
  expect(filterAuthUsersByEmail(users)).toEqual({
    'a@b.c': { clientVPNEnabled: true },
    'd@e.f': { clientVPNEnabled: false },
  });
});
