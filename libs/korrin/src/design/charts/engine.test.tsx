// @vitest-environment jsdom
import { render, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { ChartCanvas } from './ChartCanvas';

vi.mock('./engine', () => import('./engine.tsx'));
vi.mock(
  '../../../../../node_modules/@wuba/react-native-echarts/lib/module/svg/SVGRenderer.web.js',
  () =>
    // @ts-expect-error the package has no types for its inner modules
    import('../../../../../node_modules/@wuba/react-native-echarts/lib/module/svg/SVGRenderer.js'),
);

it('draws on phones, which have no page to draw on', async () => {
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
