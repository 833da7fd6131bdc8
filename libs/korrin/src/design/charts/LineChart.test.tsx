// @vitest-environment jsdom
import { recordedReports } from '@korrin/platform/crashReports';
import { act, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { LineChart } from './LineChart';

/**
 * Vitest moves `vi.mock` above the imports, so the state that its factory reads must be hoisted
 * too.
 */
const connection = vi.hoisted(() => ({ isUp: false }));
vi.mock('./ChartCanvas', () => {
  // An error in the factory makes the dynamic import fail, like a lost connection. The factory
  // runs again at the next attempt, and then sees the new `isUp`.
  if (!connection.isUp) throw new Error('Loading module failed');
  return { ChartCanvas: () => 'drawn', fontIsReady: undefined };
});

let width = 400;
let layOut = () => {};
vi.stubGlobal(
  'ResizeObserver',
  class {
    constructor(report: (entries: { target: Element }[]) => void) {
      layOut = () => report([{ target: screen.getByTestId('CHART') }]);
    }
    observe() {}
    unobserve() {}
  },
);
// jsdom calculates no layout, so the measured width has to come from here.
vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockImplementation(() => width);

it('fetches the engine again with new data, and when it comes back into sight', async () => {
  // Reports are counted from here, so earlier ones don't matter.
  const reports = recordedReports().length;
  const { container, rerender } = render(<LineChart testID="CHART" />);
  const beWide = async (pixels: number) => {
    width = pixels;
    act(layOut);
    // A hidden chart has no width, so its height follows from the width of the window.
    const ratio = pixels ? 0.6 : 0.3;
    await waitFor(() =>
      expect(Number.parseFloat(screen.getByTestId('CHART').style.aspectRatio)).toBeCloseTo(1 / ratio),
    );
  };
  await beWide(400);
  await waitFor(() => expect(recordedReports()).toHaveLength(reports + 1));
  await waitFor(() => expect(screen.getByRole('alert').textContent).toContain('Try again'));
  // The array is empty, but it's a new value for the effect's dependency, which is enough for a
  // second attempt.
  rerender(<LineChart testID="CHART" data={[]} />);
  await waitFor(() => expect(recordedReports()).toHaveLength(reports + 2));
  connection.isUp = true;
  // The data stays the same here, so only the width's way to 0 and back can start the third
  // attempt.
  await beWide(0);
  await beWide(400);
  await waitFor(() => expect(container.textContent).toBe('drawn'));
});
