// @vitest-environment jsdom
import { render, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import env from 'zrender/lib/core/env';
import { ChartCanvas } from './ChartCanvas';

vi.mock('./engine', () => import('./engine.tsx'));
vi.mock('./ChartKeys', () => import('./ChartKeys.tsx'));
vi.mock('../../../../../node_modules/@wuba/react-native-echarts/lib/module/svg/SVGRenderer.web.js', () =>
  vi.importActual('../../../../../node_modules/@wuba/react-native-echarts/lib/module/svg/SVGRenderer.js'),
);

// The mocked `Text` ignores styles, as on phones: the engine writes them as a string for browsers.
vi.mock('react-native-svg', async (original) => {
  const drawings = await original<typeof import('react-native-svg')>();
  const Text = ({ children }: { children?: ReactNode }) => <text>{children}</text>;
  return { ...drawings, Text };
});

it('draws on phones, which have no page to draw on', async () => {
  Object.assign(env, { worker: true, domSupported: false });
  const data = [1, 5, 3].map((a, hour) => ({ time: 1_700_000_000_000 + hour * 3_600_000, a }));
  const { container } = render(
    <ChartCanvas
      width={400}
      height={240}
      showAnimation={false}
      showLegend
      data={data}
      dimensions={['time', { name: 'a', displayName: 'Clients' }]}
      markAreaColor="negative.bg.medium.active"
    />,
  );
  await waitFor(() => expect(container.textContent).toContain('Clients'));
  expect(container.querySelectorAll('path').length).toBeGreaterThan(5);
});
