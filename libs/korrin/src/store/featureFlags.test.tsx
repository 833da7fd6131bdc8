// @vitest-environment jsdom
import { act, cleanup, render, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { GatedFeature, useBoolFlag, useStringFlag } from './featureFlagHooks';
import { Client, featureFlagClient, getIdentityContext } from './featureFlags';
import { NfoFeatureKeys } from './selectors/features';

/**
 * Mock factories run before the imports of this module, so what they use has to be hoisted as
 * well. All the tests share this one service, whatever key it is created with, and flags set in
 * one test stay set for the next.
 */
const service = vi.hoisted(() => {
  const flags: Record<string, unknown> = {};
  const listeners = new Set<(changed: string[]) => void>();
  return {
    start: vi.fn(async () => {}),
    identify: vi.fn(async () => {}),
    variation: (flag: string, fallback: unknown) => flags[flag] ?? fallback,
    onChange: (listener: (changed: string[]) => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    // The value is stored before the listeners run, because a watched hook reads the flag again as
    // soon as it is told of a change.
    set: (flag: string, value: unknown) => {
      flags[flag] = value;
      for (const listener of listeners) listener([flag]);
    },
  };
});
vi.mock('@korrin/platform/flagService', () => ({ createFlagService: () => service }));

const fetchNFOs = vi.hoisted(() => vi.fn());
vi.mock('@korrin/api/resources/organizations', () => ({ fetchNFOs }));

/**
 * Builds an answer that lists each known feature, with only the named ones enabled. The disabled
 * entries matter: they show that being listed isn't enough.
 */
const features = (...names: (keyof typeof NfoFeatureKeys)[]) => ({
  features: Object.entries(NfoFeatureKeys).map(([name, feature]) => ({
    feature,
    enabled: names.some((one) => one === name),
  })),
});

// The reset also clears the call count, which `toHaveBeenCalledOnce` relies on, and the rejection
// that one of the tests sets.
beforeEach(() => {
  fetchNFOs.mockReset().mockResolvedValue(features('hasMobileAlphaFeatures'));
});
// Unmounting runs the cleanup of the effects, so a watched flag's listener doesn't outlive its
// test.
afterEach(cleanup);

describe('the switches of an organisation', () => {
  const has = (client: Client, name: string) => client.getBool('nfo', name);

  it('are those that it has on, loaded once, and gone without an organisation', async () => {
    const client = new Client();
    expect(await has(client, 'hasMobileAlphaFeatures')).toBe(false);
    client.setContext({ userId: '1', organizationId: 'a' });
    // The organisation is the same, so `fetchData` returns before it sends a request. A change of
    // user alone loads nothing.
    client.setContext({ userId: '2', organizationId: 'a' });
    // `setContext` returns no promise to await, so the test has to poll until the answer has been
    // stored.
    await vi.waitFor(async () => expect(await has(client, 'hasMobileAlphaFeatures')).toBe(true));
    expect(await has(client, 'hasCameraScrub')).toBe(false);
    // Plain objects inherit this name, so a careless lookup could take it for a feature.
    expect(await has(client, 'toString')).toBe(false);
    expect(fetchNFOs).toHaveBeenCalledOnce();
    client.setContext({ userId: '2' });
    expect(await has(client, 'hasMobileAlphaFeatures')).toBe(false);
  });

  it('are never those of an organisation that the user has left', async () => {
    const client = new Client();
    let answerLate = (_answer: unknown) => {};
    // Only the first request, for 'a', gets this open promise. The request for 'b' falls back to
    // the answer from `beforeEach` and so finishes first.
    fetchNFOs.mockReturnValueOnce(
      new Promise((resolve) => {
        answerLate = resolve;
      }),
    );
    client.setContext({ organizationId: 'a' });
    client.setContext({ organizationId: 'b' });
    await vi.waitFor(async () => expect(await has(client, 'hasMobileAlphaFeatures')).toBe(true));
    // By now 'b' is the current organisation, so `fetchData` must drop this answer instead of
    // replacing the features of 'b'.
    answerLate(features('hasCameraScrub'));
    await Promise.resolve();
    expect(await has(client, 'hasCameraScrub')).toBe(false);
  });

  it('stay as they were when they cannot be loaded', async () => {
    const client = new Client();
    fetchNFOs.mockRejectedValue(new Error('offline'));
    client.setContext({ organizationId: 'a' });
    await Promise.resolve();
    expect(await has(client, 'hasMobileAlphaFeatures')).toBe(false);
  });
});

// In the last case the organisation is known, but an empty user id counts as missing, so the
// result is anonymous.
it.each([
  [
    { userId: '7', organizationId: '9' },
    { kind: 'multi', user: { key: '7' }, organization: { key: '9' } },
  ],
  [{ userId: '7' }, { kind: 'user', anonymous: true }],
  [
    { userId: '', organizationId: '9' },
    { kind: 'user', anonymous: true },
  ],
])('%o is known to the flag service as %o', (context, identity) => {
  expect(getIdentityContext(context)).toEqual(identity);
});

describe('a flag on a screen', () => {
  beforeEach(() => featureFlagClient.init({ key: 'mobile-key' }));

  it('has its default first, then what the service says', async () => {
    service.set('quellon-halt-full-rollout', true);
    const seen: unknown[] = [];
    renderHook(() => seen.push(useBoolFlag('ld', 'quellon-halt-full-rollout')));
    // An empty `act` lets the promise of the read settle and flushes the render that follows from
    // it.
    await act(async () => {});
    expect([seen[0], seen.at(-1)]).toEqual([
      { value: false, isLoading: true },
      { value: true, isLoading: false },
    ]);
    // No test sets this flag, so the service hands back the default that it was given. An answer
    // equal to the default still ends the loading.
    const { result } = renderHook(() => useStringFlag('ld', 'ab-testing'));
    await act(async () => {});
    expect(result.current).toEqual({ value: 'default value', isLoading: false });
  });

  it('opens a gated feature, and closes it at once only where it is watched', async () => {
    service.set('motion-search-v2', true);
    const { container } = render(
      <>
        <GatedFeature provider="ld" flag="motion-search-v2" watched>
          watched
        </GatedFeature>
        <GatedFeature provider="ld" flag="motion-search-v2">
          , read once
        </GatedFeature>
      </>,
    );
    expect(container.textContent).toBe('');
    await act(async () => {});
    expect(container.textContent).toBe('watched, read once');
    // Only the first gate has registered a listener. The second one keeps the true that it read
    // when it was mounted.
    await act(async () => service.set('motion-search-v2', false));
    expect(container.textContent).toBe(', read once');
  });
});
