// @vitest-environment jsdom
import { recordedEvents } from '@korrin/platform/analytics';
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { matchFilters, useFilteredState } from './filterState';
import { CUSTOM_FILTERS, cutOffByReboot } from './filters';
import { getThreshold, highUsageClientFilter } from './highUsage';

const using = (...totals: number[]) => totals.map((total) => ({ usage: { total } }));

it.each([
  [using(0, 0, 900), 0],
  [using(0, 0, 0, 100), 0],
  [using(0, 0, 0, 0, 100), 1],
  [using(0, 0, 0, 0, 3), 1],
  [using(5, 5, 5, 5), 4],
  [using(0, 0, 0, 0), 0],
])('finds the heavy users among %j', (clients, count) => {
  expect(highUsageClientFilter(clients)).toHaveLength(count);
});

it('measures the threshold over all clients', () => {
  expect(getThreshold(using(0, 0, 0, 100))).toBeCloseTo(111.6, 1);
});

it('finds blocked clients by whole policy ids', () => {
  const clients = ['2,1', '11', '1 ,2', '1'].map((wirelessGroupNums) => ({ wirelessGroupNums }));
  expect(CUSTOM_FILTERS.BLOCKED_CLIENT(clients)).toEqual([clients[0], clients[3]]);
  expect(CUSTOM_FILTERS.BLOCKED_CLIENT([{ wiredGroupNum: '1' }])).toHaveLength(1);
});

it('counts the whole site when its gateway reboots', () => {
  const clients = [{ nodeId: 'gateway' }, { nodeId: 'switch' }, { nodeId: 'switch' }];
  const ofDevice = CUSTOM_FILTERS.DEVICE_CLIENTS('gateway');
  expect(cutOffByReboot({ model: 'QZ55' }, clients, ofDevice)).toHaveLength(3);
  expect(cutOffByReboot({ model: 'QH115-24' }, clients, ofDevice)).toHaveLength(1);
});

it('filters by name', () => {
  const devices = ['online', 'alerting', 'dormant'].map((status) => ({ status, model: 'QW15' }));
  expect(CUSTOM_FILTERS.UNCONFIGURED_DEVICE(devices)).toEqual(devices.slice(1));
  expect(CUSTOM_FILTERS.PRODUCT_TYPE_DEVICES([...devices, null], 'wireless')).toEqual(devices);
  expect(CUSTOM_FILTERS.SSID_CLIENTS(1)([{ connectedBy: 1 }, { connectedBy: '1' }])).toHaveLength(1);
  const seen = { a: { lastSeen: new Date(Date.now() - 50_000) }, b: { lastSeen: new Date(0) }, c: {} };
  expect(CUSTOM_FILTERS.TIMESPAN_CLIENTS(60)(seen)).toEqual([seen.a]);
  const managed = [{ is_compliant: { a: true, b: false } }, { is_compliant: { a: true } }, {}];
  expect(CUSTOM_FILTERS.OV_VIOLATING_POLICY_CLIENT(managed)).toEqual([managed[0]]);
});

it('wants one chosen value in every category', () => {
  const configuration = ({ on }: { on: boolean; kind: string }) => ({
    isOnline: { online: on, offline: !on },
  });
  const item = { on: true, kind: 'wired' };
  const matches = (filters: Record<string, string[]>) =>
    matchFilters(item, new Map(Object.entries(filters).map(([k, v]) => [k, new Set(v)])), configuration);
  expect(matches({})).toBe(true);
  expect(matches({ isOnline: ['online'], kind: ['wired', 'vpn'] })).toBe(true);
  expect(matches({ isOnline: ['offline'], kind: ['wired'] })).toBe(false);
  expect(matches({ kind: [] })).toBe(false);
  expect(matches({ other: ['x'] })).toBe(false);
});

it('keeps the chosen filters and logs the new ones', () => {
  const items = [{ a: 'x' }, { a: 'y' }, { a: 'z' }];
  const { result } = renderHook(() => useFilteredState(new Map([['a', new Set(['x'])]]), items));
  expect(result.current.filteredData).toEqual([{ a: 'x' }]);
  act(() => result.current.setFilters(new Map([['a', new Set(['x', 'y'])]])));
  expect(result.current.filteredData).toHaveLength(2);
  expect(recordedEvents()).toMatchObject([
    { name: 'list_filter', params: { filterCategory: 'a', filterValue: 'y' } },
  ]);
  act(() => result.current.removeFilter('a', 'x'));
  act(() => result.current.removeFilter('a', 'y'));
  expect(result.current.filters.size).toBe(0);
});

it('leaves the data to whoever listens to the filters', () => {
  const onFilterChange = vi.fn();
  const { result } = renderHook(() =>
    useFilteredState(new Map([['a', new Set(['x'])]]), [{ a: 'y' }], { onFilterChange }),
  );
  expect(result.current.filteredData).toHaveLength(1);
  act(() => result.current.clearFilters());
  expect(onFilterChange).toHaveBeenCalledExactlyOnceWith(new Map());
});
