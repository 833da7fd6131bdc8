// @vitest-environment jsdom
import { PING_TIMEOUT } from '@korrin/domain/constants';
import { LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import { renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { useRunTimeout } from './useRunTimeout';

afterEach(() => {
  vi.useRealTimers();
});

it('stops a run some time after its first answer, and never one that came after it', () => {
  vi.useFakeTimers();
  const { connecting, running, completed } = LiveToolStatus;
  const stop = vi.fn();
  const { rerender } = renderHook(({ status }) => useRunTimeout(status, stop), {
    initialProps: { status: connecting as LiveToolStatus },
  });
  const pass = (status: LiveToolStatus, time: number) => {
    rerender({ status });
    vi.advanceTimersByTime(time);
  };
  // No timer exists while connecting, so even twice the timeout must not stop anything.
  pass(connecting, 2 * PING_TIMEOUT);
  pass(running, PING_TIMEOUT - 1);
  pass(completed, 0);
  pass(connecting, 0);
  // If the first run's timer had survived the end of that run, it would fire 1 ms into this one.
  pass(running, PING_TIMEOUT - 1);
  expect(stop).not.toHaveBeenCalled();
  // Rerendering with the same status must keep the timer: the second run now reaches exactly
  // PING_TIMEOUT.
  pass(running, 1);
  expect(stop).toHaveBeenCalledOnce();
});
