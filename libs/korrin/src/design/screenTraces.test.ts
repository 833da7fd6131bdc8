/*
 * Runs the screen traces against a mocked performance service and a mocked store. Both live in the
 * shared `cloud` object, whose state the tests change between starting and stopping a trace. The
 * module is loaded through `load` for a chosen platform, because traces behave differently in a
 * browser.
 */
import { loadBuild } from '@test/loadBuild';
import { beforeEach, expect, it, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` above the imports, so the object that the mocks use has to be created by
 * `vi.hoisted`.
 */
const cloud = vi.hoisted(() => ({
  state: { tracing: true, org: undefined as string | undefined },
  trace: { putAttribute: vi.fn(), putMetric: vi.fn(), stop: vi.fn(async () => {}) },
  startTrace: vi.fn(),
}));
vi.mock('@korrin/platform/analytics', () => ({ perf: { startTrace: cloud.startTrace } }));
vi.mock('@korrin/store/store', () => ({ store: { getState: () => cloud.state } }));
vi.mock('@korrin/store/selectors/features', () => ({
  getRemoteConfigByParam: ({ tracing }: typeof cloud.state) => tracing,
}));
vi.mock('@korrin/store/selectors/root', () => ({
  getCurrentOrganization: ({ org }: typeof cloud.state) => org,
  currentNetworkState: () => 'N_1',
}));

beforeEach(() => {
  vi.clearAllMocks();
  // A new state object undoes what the previous test changed. The mocked selectors get it at the
  // time of each call.
  cloud.state = { tracing: true, org: undefined };
  cloud.startTrace.mockResolvedValue(cloud.trace);
});

const load = (os: 'android' | 'web') => loadBuild({ os }, () => import('./screenTraces'));

it('tells the screen, organisation and network of the moment when it stops', async () => {
  const { ScreenTrace, TraceTypes } = await load('android');
  const { stopTime } = new ScreenTrace('x'.repeat(120), TraceTypes.totalLoad);
  expect(cloud.startTrace).toHaveBeenCalledWith('screen_total_load');
  await stopTime();
  // The name of 120 characters is cut to 100, and `org_id` is left out because no organisation is
  // set yet.
  expect(cloud.trace.putAttribute.mock.calls).toEqual([
    ['screen_name', 'x'.repeat(100)],
    ['network_id', 'N_1'],
  ]);
  cloud.state.org = 'O_1';
  await stopTime();
  expect(cloud.trace.putAttribute).toHaveBeenCalledWith('org_id', 'O_1');
  expect(cloud.trace.stop).toHaveBeenCalledTimes(2);
});

it('does nothing in the browser, nor while tracing is off', async () => {
  const web = await load('web');
  await new web.ScreenTrace('Home', 'screen_total_load').stopTime();
  const { ScreenTrace } = await load('android');
  // Tracing is off only while the constructor runs: switching it on afterwards must not start a
  // trace late.
  cloud.state.tracing = false;
  const early = new ScreenTrace('Home', 'screen_total_load');
  cloud.state.tracing = true;
  await early.stopTime();
  expect(cloud.startTrace).not.toHaveBeenCalled();
  const late = new ScreenTrace('Home', 'screen_total_load');
  cloud.state.tracing = false;
  await late.stopTime();
  expect(cloud.trace.stop).not.toHaveBeenCalled();
});
