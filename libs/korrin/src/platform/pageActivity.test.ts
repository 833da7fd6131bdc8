// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest';
import { onPageActivity } from './page.web.ts';

afterEach(() => vi.restoreAllMocks());

it.each([
  ['stands', 0],
  ['was set back by a day', -86_400_000],
])('other tabs hear of each use when the clock %s', (_, change) => {
  // Each notice to the other tabs is one `setItem`. The first click sends one; the second does
  // because 20 seconds, or -86,380,000 ms after the change, are further than 10 seconds from it in
  // absolute terms.
  const told = vi.spyOn(Storage.prototype, 'setItem');
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.UTC(2026, 0, 2));
  const stop = onPageActivity(() => {});
  window.dispatchEvent(new MouseEvent('click'));
  clock.mockReturnValue(Date.UTC(2026, 0, 2) + 20_000 + change);
  window.dispatchEvent(new MouseEvent('click'));
  stop();
  expect(told).toHaveBeenCalledTimes(2);
});
