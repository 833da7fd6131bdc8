import { describe, expect, it, test } from 'vitest';
import { ActionTypes } from '../actionTypes';
import type { NetworkEvent } from '../records';
import { events, locationAnalytics, orvanta, wirelessHealth } from './health';

const fresh = wirelessHealth(undefined, { type: '' });
const meta = { networkId: 'N_1' };

describe('wireless statistics', () => {
  const byClient = (mac: string) => ({
    type: 'CONNECTION_STATS_SUCCESS',
    response: { entities: { clients: { [mac]: { mac, connectionStats: { success: 1 } } } }, result: [mac] },
    meta,
  });

  it('add up by client', () => {
    const both = wirelessHealth(wirelessHealth(fresh, byClient('a')), byClient('b'));
    expect(both.connectionStats).toEqual({ N_1: { clients: { a: { success: 1 }, b: { success: 1 } } } });
    expect(wirelessHealth(both, { type: 'WIPE_REDUX' })).toEqual(fresh);
  });

  const nodes = { P6: { serial: 'P6', latencyStats: { voiceTraffic: { avg: 1 } } } };
  test.each([
    ['LATENCY_STATS', { entities: { nodes }, result: ['P6'] }, { nodes: { P6: nodes.P6.latencyStats } }],
    [
      'LATENCY_STATS',
      { entities: { nodes: { P6: { serial: 'P6', latencyStats: null } } }, result: ['P6'] },
      { nodes: { P6: undefined } },
    ],
    ['LATENCY_STATS', { entities: {}, result: [] }, { clients: {} }],
    ['LATENCY_STATS', { voiceTraffic: { avg: 1 } }, { summary: { voiceTraffic: { avg: 1 } } }],
    ['FAILED_CONNECTIONS', [{ serial: 'P6' }], { raw: [{ serial: 'P6' }] }],
  ])('%s with %j', (family, response, expected) => {
    const state = wirelessHealth(fresh, { type: `${family}_SUCCESS`, response, meta });
    expect(family === 'LATENCY_STATS' ? state.latencyStats : state.failedConnections).toEqual({
      N_1: expected,
    });
  });
});

test('a presence report lies under its timespan, or on the entry when the user picked the range', () => {
  const report = (timespan?: number) => ({
    type: 'PRESENCE_DATA_SUCCESS',
    response: [[5, { sessions: [] }], [6]],
    meta: { t0: 1, t1: 2, networkId: 'cafe', timespan },
  });
  const presenceData = [
    { timestamp: 5, data: { sessions: [] } },
    { timestamp: 6, data: {} },
  ];
  const stored = { t0: 1, t1: 2, presenceData };
  const state = locationAnalytics(locationAnalytics(undefined, report(604_800)), report());
  expect(state.items).toEqual({ cafe: { ...stored, 604800: stored } });
});

describe('events', () => {
  const event = (mac: string, connected: unknown = 'true', clientDescription: string | undefined = 'Till') =>
    ({ type: 'client_connectivity', clientDescription, eventData: { mac, connected } }) as NetworkEvent;

  it('are held once', () => {
    const add = (...added: NetworkEvent[]) => ({ type: 'EVENT_DATA_SUCCESS', response: { events: added } });
    const state = events(events([], add(event('A'), event('B'))), add(event('B'), event('C')));
    expect(state).toEqual([event('A'), event('B'), event('C')]);
  });

  it('of tracked clients replace the others', () => {
    const answer = [event('A'), event('B', 'false'), event('C', 'true', '')];
    const action = { type: 'CONNECTIVITY_DATA_SUCCESS', response: { events: answer } };
    expect(events([event('D')], action)).toEqual([event('A', true), event('B', false)]);
    expect(answer[0]).toEqual(event('A', 'true'));
  });

  it('go with the client that is no longer tracked', () => {
    const action = { type: ActionTypes.DELETE_CONNECTIVITY_EVENTS, payload: { mac: 'AA' } };
    expect(events([event('AA'), event('aa')], action)).toEqual([event('aa')]);
  });
});

test('managed devices', () => {
  const till = { id: '1', name: 'Till', osName: 'iOS' };
  const loaded = orvanta(undefined, { type: 'OV_DEVICE_LIST_JSON_SUCCESS', response: [till] });
  expect(loaded).toEqual({ status: 'Success', devices: { 1: till } });
  const renamed = orvanta(loaded, {
    type: 'SET_OV_CLIENT_INFO',
    client: { id: '1', name: 'Bar', osName: 'x' },
  });
  expect(renamed.devices).toEqual({ 1: { ...till, name: 'Bar' } });
  const asked = orvanta(loaded, { type: 'OV_DEVICE_LIST_JSON_REQUEST' });
  expect(orvanta(asked, { type: 'OV_DEVICE_LIST_JSON_FAILURE' })).toEqual({ ...loaded, status: 'Failure' });
  expect(orvanta(loaded, { type: 'WIPE_REDUX' })).toBe(loaded);
  expect(orvanta(loaded, { type: 'CLEAR_OV_DEVICES' })).toEqual({ status: 'Never Run', devices: {} });
});
