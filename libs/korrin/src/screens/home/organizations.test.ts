import { expect, it } from 'vitest';
import { getStatus, withCurrentFirst } from './orgStatuses';
import { getRegionTimezonesSorted } from './timezones';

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
  expect(sorted).toEqual(['Asia/Tokyo', 'Pacific/Fiji', 'Europe/Rome', 'America/Lima']);
  expect(getRegionTimezonesSorted(zones)).toBe(zones);
});
