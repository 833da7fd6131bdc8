/*
 * Checks analytics, remote configuration and feature flags against a fake `fetch` and a fake
 * clock. The modules are imported inside each test, after the environment is set up, because their
 * settings are read while they load. Advancing the clock then releases whatever they have delayed,
 * and the recorded `fetch` calls show what was sent.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

// Stands in for all outside services. Each test loads the modules for a build with or without the keys of these services.
const fetching = vi.fn<(url: string, options?: RequestInit) => Promise<Response>>();
const answer = (body: unknown) => Promise.resolve(new Response(JSON.stringify(body)));

const keys = {
  EXPO_PUBLIC_ANALYTICS_URL: 'https://events.example.com/batch',
  EXPO_PUBLIC_ANALYTICS_KEY: 'k1',
  EXPO_PUBLIC_REMOTE_CONFIG_URL: 'https://config.example.com',
  EXPO_PUBLIC_FLAG_URL: 'https://flags.example.com',
};

beforeEach(() => {
  // Without this, a later test would get the modules, settings and state that an earlier one had
  // loaded.
  vi.resetModules();
  vi.useFakeTimers();
  fetching.mockReset();
  vi.stubGlobal('fetch', fetching);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
});

/**
 * Must run before the test's first import, or the modules load with these settings empty.
 */
const withKeys = () => {
  for (const [name, value] of Object.entries(keys)) vi.stubEnv(name, value);
};

it('without keys nothing is sent and every caller goes on', async () => {
  const { analytics, perf, recordedEvents } = await import('./analytics');
  const { remoteConfig } = await import('./remoteConfig');
  const { createFlagService } = await import('./flagService');

  await analytics.logEvent('app_launch', { milestone: true });
  const trace = await perf.startTrace('NODES');
  await trace.stop();
  // Stopping a trace a second time must do no harm.
  await trace.stop();
  await remoteConfig.setDefaults({ tracking: false });
  expect(await remoteConfig.fetchAndActivate()).toBe(false);
  const flags = createFlagService('a key without an address');
  await flags.start({ kind: 'user', anonymous: true }, 5000);

  // Lets any delayed sending happen first, since otherwise the next check could pass too early.
  await vi.runAllTimersAsync();
  expect(fetching).not.toHaveBeenCalled();
  expect(recordedEvents()).toMatchObject([{ name: 'app_launch', params: { milestone: true } }]);
  expect(remoteConfig.getAll().tracking?.source).toBe('default');
  expect(flags.variation('beta', 'fallback')).toBe('fallback');
});

it('events leave together and a service that fails disturbs nobody', async () => {
  withKeys();
  fetching.mockRejectedValue(new Error('blocked'));
  const { analytics } = await import('./analytics');
  await analytics.setUserId('7');
  await analytics.logEvent('one');
  await analytics.logEvent('two');
  // Events wait for a timer, so nothing has gone out yet.
  expect(fetching).not.toHaveBeenCalled();
  await vi.runAllTimersAsync();
  // One call covers all three entries and also shows that the rejected request isn't repeated.
  expect(fetching).toHaveBeenCalledOnce();
  const { writeKey, batch } = JSON.parse(String(fetching.mock.calls[0]?.[1]?.body));
  expect(writeKey).toBe('k1');
  // The first entry comes from `setUserId` and has no event name.
  expect(batch.map((entry: { event?: string; userId: string }) => [entry.event, entry.userId])).toEqual([
    [undefined, '7'],
    ['one', '7'],
    ['two', '7'],
  ]);

  // Once collection is off, a new event must not cause a second request.
  await analytics.setAnalyticsCollectionEnabled(false);
  await analytics.logEvent('three');
  await vi.runAllTimersAsync();
  expect(fetching).toHaveBeenCalledOnce();
});

it('remote values replace the defaults and are fetched once in an interval', async () => {
  withKeys();
  // Builds a new response for each call, because a response's body can be read only once.
  fetching.mockImplementation(() => answer({ tracking: true, rate: 0.5 }));
  const { remoteConfig } = await import('./remoteConfig');
  await remoteConfig.setConfigSettings({ minimumFetchIntervalMillis: 60_000 });
  await remoteConfig.setDefaults({ tracking: false, name: 'x' });
  expect(await remoteConfig.fetchAndActivate()).toBe(true);
  // The fake clock hasn't moved, so this call falls within the 60,000 ms interval and fetches
  // nothing.
  expect(await remoteConfig.fetchAndActivate()).toBe(false);
  expect(fetching).toHaveBeenCalledOnce();
  // The remote record has no `name`, so its default 'x' must survive, while `tracking` changes
  // from false to true.
  const { tracking, rate, name } = remoteConfig.getAll();
  expect([tracking?.asBoolean(), rate?.asNumber(), name?.asString()]).toEqual([true, 0.5, 'x']);
  expect([tracking?.source, name?.source]).toEqual(['remote', 'default']);
});

it('flags follow the user, and a late answer for the one before is dropped', async () => {
  withKeys();
  const { createFlagService } = await import('./flagService');
  const service = createFlagService('mob-1');
  // A placeholder until the promise below puts its `resolve` here, which lets the test choose when
  // the first answer arrives.
  let answerLate = (_response: Response): void => {};
  fetching.mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve;
    }),
  );
  const started = service.start({ kind: 'user', key: 'ann' }, 5000);
  // The first request is still open, so `start` can only finish through its 5000 ms limit, and
  // variations give their fallback.
  await vi.advanceTimersByTimeAsync(5000);
  await started;
  expect(service.variation('beta', false)).toBe(false);

  const changed = vi.fn();
  service.onChange(changed);
  fetching.mockReturnValueOnce(answer({ beta: true, text: 3 }));
  await service.identify({ kind: 'user', key: 'bob' });
  // Index 1 is the request for bob; index 0 was the one for ann.
  const [url, options] = fetching.mock.calls[1];
  expect([url, JSON.parse(String(options?.body))]).toEqual([
    'https://flags.example.com',
    { key: 'mob-1', context: { kind: 'user', key: 'bob' } },
  ]);
  // Ann's answer arrives after bob's. If it were accepted, `beta` would turn false and `changed`
  // would be called again.
  answerLate(await answer({ beta: false }));
  await vi.runAllTimersAsync();
  expect(service.variation('beta', false)).toBe(true);
  // The flag's value is the number 3, but the fallback is a text, so the fallback wins.
  expect(service.variation('text', 'a text')).toBe('a text');
  expect(changed).toHaveBeenCalledExactlyOnceWith(['beta', 'text']);
  service.stop();
});
