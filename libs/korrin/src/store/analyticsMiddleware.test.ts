/*
 * Checks the timer tracker directly, with a spy in place of the tracing service, and then the
 * whole middleware through `send`, which returns the events that one action caused. The tracker's
 * map and the mocks outlive a single test, so they are reset before each.
 */
import { perf, recordedEvents } from '@korrin/platform/analytics';
import { stateWith } from '@test/rootState';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { analyticsMiddleware, TimerTracker } from './analyticsMiddleware';
import type { StoreAction } from './reducerHelpers';
import type { OnboardingRecord } from './reducers/onboarding';

const stop = vi.fn(async () => {});
const startTrace = vi.spyOn(perf, 'startTrace');

beforeEach(() => {
  // The second row of the traces leaves one `SSIDS` trace running. Without this, the failure in
  // the third row would stop it, where no stop is expected.
  TimerTracker.traces.clear();
  stop.mockClear();
  startTrace.mockReset().mockResolvedValue({ putAttribute: () => {}, putMetric: () => {}, stop });
});

/**
 * The timer fires only after the pending promise callbacks have run, so the work that `trackTimer`
 * starts without returning its promise is done by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

const send = (action: StoreAction, record: OnboardingRecord = {}) => {
  const state = stateWith({
    preferences: { ...stateWith().preferences, currentUser: 'a@b' },
    onboarding: { 'a@b': record },
    devices: { S: { serial: 'S', model: 'QH120-8' } },
  });
  const next = vi.fn((passed: unknown) => passed);
  // Events of earlier rows may still be recorded, so only those past this count belong to the
  // action.
  const before = recordedEvents().length;
  const result = analyticsMiddleware({ getState: () => state, dispatch: vi.fn() })(next)(action);
  expect([result, next.mock.calls]).toEqual([action, [[action]]]);
  return recordedEvents().slice(before);
};

describe('traces', () => {
  it.each([
    ['one call', ['SSIDS_REQUEST', 'SSIDS_SUCCESS'], ['SSIDS'], 1],
    [
      'two calls of which one is answered',
      ['SSIDS_REQUEST', 'SSIDS_REQUEST', 'SSIDS_FAILURE'],
      ['SSIDS', 'SSIDS'],
      1,
    ],
    ['an answer to nothing', ['SSIDS_FAILURE'], [], 0],
    ['a family with an ending of its own', ['VLANS_GET_REQUEST', 'VLANS_GET_FAIL'], ['VLANS_GET'], 0],
    ['what only sounds like a call', ['FINISHED_ADDITIONAL_LOGIN_REQUESTS'], [], 0],
  ])('%s', async (_, types, started, stopped) => {
    for (const type of types) {
      TimerTracker.trackTimer({ type });
      // A trace is stored only once `startTrace` has resolved. An answer sent before that would
      // find nothing to stop.
      await settle();
    }
    expect(startTrace.mock.calls.flat()).toEqual(started);
    expect(stop).toHaveBeenCalledTimes(stopped);
  });

  it('does without a service that fails', async () => {
    startTrace.mockRejectedValue(new Error('blocked'));
    TimerTracker.trackTimer({ type: 'SSIDS_REQUEST' });
    await settle();
    expect(TimerTracker.traces.size).toBe(0);
  });
});

describe('events', () => {
  const models = (...names: string[]) => ({
    type: 'NODES_SUCCESS',
    response: { entities: { nodes: Object.fromEntries(names.map((model, serial) => [serial, { model }])) } },
  });
  const fetched = (customMetrics: object) => ({
    milestone_event: 'hardware_fetched',
    customDimensions: { 2: 'model' },
    customMetrics,
  });
  const stage = (name: string) => ({ type: 'ONBOARDING_SET_STAGE', stage: name });
  const skip = { type: 'ONBOARDING_SET_SKIPPED', skipped: true };
  // Lies 90.5 seconds back when the tests are collected. `closeTo(90.5, 0)` allows a difference of
  // less than 0.5, which covers the time until a row runs.
  const started: OnboardingRecord = { onboardingStartTime: Date.now() - 90_500, stage: 'plugIn' };

  // Undefined as the last entry means that no event is sent. In the first row, `QW15` occurs twice
  // and `QW65` once, which gives `{ 3: 1, 4: 2 }`, while `QH` has no metric.
  it.each<[StoreAction, OnboardingRecord, object | undefined]>([
    [models('QW15', 'QW65', 'QW15', 'QH'), {}, fetched({ 3: 1, 4: 2 })],
    [models('QH'), {}, fetched({})],
    [{ type: 'NODES_SUCCESS' }, {}, fetched({})],
    [{ type: 'LOGIN_SUCCESS', meta: {} }, {}, { milestone_event: 'login_success' }],
    [{ type: 'ONBOARDING_ADD_NODE', serial: 'unknown' }, {}, undefined],
    [skip, started, { onboarding_event: 'skipped_plugin', customMetrics: { 1: expect.closeTo(90.5, 0) } }],
    [{ ...skip, skipped: false }, started, undefined],
    [stage('scannedHardware'), {}, { onboarding_event: 'finished_add_hardware', customMetrics: { 2: 0 } }],
    [stage('scannedHardware'), { isComplete: true }, undefined],
    [stage('exit'), {}, undefined],
    [
      stage('exit'),
      started,
      { onboarding_event: 'successful', customMetrics: { 1: expect.closeTo(90.5, 0) } },
    ],
    [stage('wifiSetup'), started, undefined],
  ])('%j of %j', (action, record, params) => {
    expect(send(action, record).map((event) => event.params)).toEqual(params ? [params] : []);
  });
});
