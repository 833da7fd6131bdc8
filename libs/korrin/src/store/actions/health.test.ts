import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, describe, expect, it, test, vi } from 'vitest';
import type { WirelessHealthOptions } from './health';

afterEach(() => vi.unstubAllGlobals());

const open = async (answers: Answers, ...productTypes: string[]) => {
  const opened = await openActionStore({}, answers, () => import('./health'));
  const ngIds = Object.fromEntries(
    productTypes.map((type, i) => [type, { ngId: `${i}`, ngEid: `e-${type}` }]),
  );
  const network = { id: 'L_1', eid: 'cafe', organizationId: '1', productTypes, ngIds };
  opened.dispatch({ type: 'ORG_GET_SUCCESS', response: [{ id: '1', eid: 'org', name: 'Café' }] });
  opened.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: '1' });
  opened.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: [network] });
  opened.dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'L_1' });
  return opened;
};
const wireless = '/api/v1/networks/L_1/wireless/';

describe('wireless statistics', () => {
  const month = 2_592_000;
  test.each<[string, Omit<WirelessHealthOptions, 'networkId'>, string, string]>([
    ['getConnectionStats', { timespan: month, type: 'nodes' }, 'devices/connectionStats', '?timespan=604800'],
    ['getLatencyStats', { timespan: 86400, type: 'clients' }, 'clients/latencyStats', '?timespan=86400'],
    ['getLatencyStats', { t0: 1, t1: 2, type: 'summary' }, 'latencyStats', '?t0=1&t1=2'],
    ['getFailedConnections', { timespan: 7200, type: 'clients' }, 'failedConnections', '?timespan=7200'],
  ])('%s with %j', async (name, options, path, query) => {
    const { dispatch, sent, ...creators } = await open({ [`GET ${wireless}${path}`]: [] });
    const { getConnectionStats, getLatencyStats, getFailedConnections } = creators;
    const create = { getConnectionStats, getLatencyStats, getFailedConnections }[name];
    if (!create) throw new Error(`No creator is called ${name}`);
    await dispatch(create({ networkId: 'L_1', ...options }));
    expect(sent.map(({ url }) => url.slice(url.indexOf(wireless)))).toEqual([`${wireless}${path}${query}`]);
  });

  it('are stored by access point', async () => {
    const answer = [{ serial: 'P6', connectionStats: { success: 5 } }];
    const cloud = { [`GET ${wireless}devices/connectionStats`]: answer };
    const { dispatch, getConnectionStats, getState } = await open(cloud);
    await dispatch(getConnectionStats({ networkId: 'L_1', timespan: 86400, type: 'nodes' }));
    expect(getState().wirelessHealth.connectionStats).toEqual({ L_1: { nodes: { P6: { success: 5 } } } });
  });
});

test('the health of the network is asked for all its parts', async () => {
  const call = 'POST /o/org/manage/organization/network_health_time_series_bar';
  const cloud = { [call]: { locale: { 3: { up: 1 } }, network: { 4: { up: 2 } } } };
  const { dispatch, getNetworkHealth, getState, sent } = await open(cloud, 'wireless', 'switch');
  await dispatch(getNetworkHealth());
  expect(sent.at(-1)?.body).toMatchObject({ ids: ['0', '1'] });
  expect(getState().entities.networkHealth).toMatchObject({ L_3: { up: 1 }, N_4: { up: 2 } });
});

describe('presence', () => {
  const week = 604_800;
  test.each([
    [0.4, week, `t0=0&t1=${week}&dt=86400`],
    [0.5, week, `t0=1&t1=${week}&dt=3600`],
  ])('from %d to %d', async (from, to, query) => {
    const call = 'GET /nmr/o/1/manage/reports/presence';
    const { dispatch, getPresenceData, getState, sent } = await open({ [call]: [[5, {}]] }, 'wireless');
    await dispatch(getPresenceData(from, to, week));
    expect(sent.at(-1)?.url).toContain(`?${query}&networkId=e-wireless`);
    expect(getState().locationAnalytics.items['e-wireless']?.[week].presenceData).toHaveLength(1);
  });

  it('is nothing without access points', async () => {
    const { dispatch, getPresenceData, calls } = await open({}, 'switch');
    expect(await dispatch(getPresenceData(0, week))).toBeUndefined();
    expect(calls()).toEqual([]);
  });
});

describe('events', () => {
  const EVENTS = 'GET /api/v1/networks/L_1/events';
  const SETTINGS = 'GET /api/v1/networks/L_1/appliance/settings';
  const params = { networkId: 'L_1', clientMac: 'aa', clientIp: '10.0.0.1' };

  test.each([
    ['IP address', 'clientIp=10.0.0.1'],
    ['MAC address', 'clientMac=aa'],
    ['Unique client identifier', 'clientMac=aa'],
  ])('of clients that are known by %s', async (clientTrackingMethod, query) => {
    const cloud = { [EVENTS]: { events: [] }, [SETTINGS]: { clientTrackingMethod } };
    const { dispatch, getNetworkEvents, sent } = await open(cloud, 'appliance');
    await dispatch(getNetworkEvents(params));
    expect(sent.at(-1)?.url).toMatch(new RegExp(`\\?networkId=L_1&${query}$`));
  });

  it('need the method only where a gateway has one', async () => {
    const { dispatch, getNetworkEvents, calls, types } = await open({ [EVENTS]: { events: [] } }, 'wireless');
    await dispatch(getNetworkEvents(params, true));
    expect(calls()).toEqual([EVENTS]);
    expect(types().at(-1)).toBe('CONNECTIVITY_DATA_SUCCESS');
    const gateway = await open({ [EVENTS]: { events: [] } }, 'appliance');
    await expect(gateway.dispatch(gateway.getNetworkEvents(params))).rejects.toBe(
      'Failed to fetch the network client tracking method',
    );
    expect(gateway.calls()).not.toContain(EVENTS);
  });
});

describe('managed devices', () => {
  const DEVICES = '/api/v1/networks/L_1/ov/devices';

  it('are listed where the network has them', async () => {
    const { dispatch, getOVDevices, getState, sent } = await open(
      { [`GET ${DEVICES}`]: [{ id: '1' }] },
      'orvanta',
    );
    await dispatch(getOVDevices());
    expect(sent[0].url).toContain('?fields%5B%5D=ip&fields%5B%5D=batteryEstCharge&');
    expect(getState().orvanta).toEqual({ status: 'Success', devices: { 1: { id: '1' } } });

    const without = await open({}, 'wireless');
    expect(await without.dispatch(without.getOVDevices())).toBeUndefined();
    expect(without.calls()).toEqual([]);
    expect(without.types().at(-1)).toBe('CLEAR_OV_DEVICES');
  });

  it('take a name and commands', async () => {
    const paths = [
      `${DEVICES}/fields`,
      `${DEVICES}/checkin`,
      `${DEVICES}/lock`,
      '/api/v1/networks/L_1/ov/device/wipe',
    ];
    const cloud = Object.fromEntries(paths.map((path) => [`PUT ${path}`, {}]));
    const { dispatch, updateOVClient, checkin, lock, wipe, sent, getState } = await open(cloud);
    await dispatch(updateOVClient({ id: '1', name: 'Till' }));
    await dispatch(checkin(['1']));
    await dispatch(lock(['1'], ''));
    await dispatch(lock(['1'], '123456'));
    await dispatch(wipe('1'));
    const bodies = sent.filter(({ call }) => call.startsWith('PUT')).map(({ body }) => body);
    expect(bodies).toEqual([
      { id: '1', deviceFields: { name: 'Till' } },
      { ids: ['1'] },
      { ids: ['1'] },
      { ids: ['1'], pin: '123456' },
      { id: '1' },
    ]);
    expect(getState().orvanta.devices).toEqual({ 1: { name: 'Till' } });
  });
});
