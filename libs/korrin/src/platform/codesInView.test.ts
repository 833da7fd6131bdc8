// @vitest-environment jsdom
import { cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useCodesInView } from './codesInView';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

it('tells once of each code, and when it has gone from a camera that looks', () => {
  const told: string[] = [];
  const { result, rerender } = renderHook(
    ({ isActive }) => useCodesInView(isActive, (codes) => told.push(codes.map(({ text }) => text).join())),
    { initialProps: { isActive: true } },
  );
  /** The camera reports each code in its picture ten times a second. */
  const look = (seconds: number, ...codes: string[]) => {
    for (let i = 0; i < seconds * 10; i += 1) {
      for (const code of codes) result.current(code, 'qr');
      vi.advanceTimersByTime(100);
    }
  };
  look(3, 'A', 'B');
  expect(told.splice(0)).toEqual(['A', 'A,B']);
  look(2, 'B');
  expect(told.splice(0)).toEqual(['B']);

  // A code that was in view before the camera paused isn't reported again when the camera resumes.
  rerender({ isActive: false });
  vi.advanceTimersByTime(60_000);
  rerender({ isActive: true });
  look(2, 'B');
  expect(told).toEqual([]);
  look(2);
  look(1, 'B');
  expect(told).toEqual(['', 'B']);
});
