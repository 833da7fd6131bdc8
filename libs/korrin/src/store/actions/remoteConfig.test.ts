/*
 * Checks how remote settings reach the store, and that start-up doesn't wait for them forever. The
 * first test passes prepared values through the action and the reducer directly, without a store.
 * The second opens a store and makes one step of the fetch hang.
 */
import * as crashReports from '@korrin/platform/crashReports';
import { remoteConfig as service } from '@korrin/platform/remoteConfig';
import { openActionStore } from '@test/actionStore';
import { afterEach, expect, test, vi } from 'vitest';
import { remoteConfig } from '../reducers/remoteConfig';
import { updateRemoteConfig } from './remoteConfig';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/**
 * Imitates a value of the service, which offers the same text in three readings.
 */
const valued = (text: string) => ({
  source: 'remote' as const,
  asString: () => text,
  asBoolean: () => text === 'true',
  asNumber: () => Number(text),
});

test('values are read from their texts, and an empty one leaves what was held', () => {
  const notify = vi.spyOn(crashReports, 'notify');
  const values = {
    performance_tracking: valued('FALSE'),
    rate: valued('0.5'),
    testing_remote_config: valued(''),
  };
  // An unknown action makes the reducer return its initial state, the base for the comparison.
  const before = remoteConfig(undefined, { type: '' });
  vi.spyOn(service, 'getAll').mockReturnValue(values);
  const after = remoteConfig(before, updateRemoteConfig());
  expect(after).toEqual({
    ...before,
    performance_tracking: { value: false, source: 'remote' },
    rate: { value: 0.5, source: 'remote' },
  });
  expect(notify).toHaveBeenCalledExactlyOnceWith(
    'Remote config value testing_remote_config returned an empty string',
  );
  // Signing out keeps the very same object, so remote settings outlast the user.
  expect(remoteConfig(after, { type: 'WIPE_REDUX' })).toBe(after);
});

test.each(['setConfigSettings', 'fetchAndActivate'] as const)(
  'start-up goes on after three seconds when %s hangs',
  async (step) => {
    const { dispatch, types, ...modules } = await openActionStore({}, {}, async () => ({
      ...(await import('./remoteConfig')),
      service: (await import('@korrin/platform/remoteConfig')).remoteConfig,
    }));
    // The store works with its own copy of the module, so a spy on the service imported above
    // would have no effect.
    expect(modules.service).not.toBe(service);
    vi.useFakeTimers();
    vi.spyOn(modules.service, step).mockReturnValue(new Promise<never>(() => {}));
    // The expectation is attached before the clock moves, or the rejection would arrive with
    // nobody handling it.
    const outcome = expect(dispatch(modules.fetchRemoteConfig())).rejects.toBeUndefined();
    await vi.advanceTimersByTimeAsync(3000);
    await outcome;
    expect(types()).toEqual([]);
  },
);
