// @vitest-environment jsdom
import { recordedReports } from '@korrin/platform/crashReports';
import { act, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { LineChart } from './LineChart';

const connection = vi.hoisted(() => ({ isUp: false }));
vi.mock('./ChartCanvas', () => {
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
vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockImplementation(() => width);

it('fetches the engine again when it comes back into sight', async () => {
  const reports = recordedReports().length;
  const { container } = render(<LineChart testID="CHART" />);
  const beWide = async (pixels: number) => {
    width = pixels;
    act(layOut);
    await waitFor(() => expect(screen.getByTestId('CHART').style.height).toBe(`${pixels * 0.6}px`));
  };
  await beWide(400);
  await waitFor(() => expect(recordedReports()).toHaveLength(reports + 1));
  connection.isUp = true;
  await beWide(0);
  await beWide(400);
  await waitFor(() => expect(container.textContent).toBe('drawn'));
});
