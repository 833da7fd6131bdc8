// @vitest-environment jsdom
import { cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, expect, it } from 'vitest';
import { KvoChart } from './charts';
import { KvoPieChart } from './KvoPieChart';
import { UsageRow } from './UsageRow';

afterEach(cleanup);

const store = createStore(() => ({ preferences: {} }));
const draw = (element: React.ReactNode) => render(<Provider store={store}>{element}</Provider>).container;

it('writes the usage with its unit, or with a word in its place', () => {
  // 2048 becomes 2 MB, so the usage is counted in kilobytes. `usageSuffix` replaces only the unit,
  // while the number is scaled as before: "2 used".
  expect(draw(<UsageRow usage={2048} />).textContent).toBe('Unknown application2 MB');
  expect(screen.getByTestId('SINGLE_BAR_GRAPH').style).toMatchObject({ width: '120px', height: '12px' });
  cleanup();
  expect(
    draw(
      <UsageRow usage={2048} usageSuffix="used">
        Mail
      </UsageRow>,
    ).textContent,
  ).toBe('Mail2 used');
});

it('names every slice of a ring', () => {
  // The second entry has no `app`, which the legend shows as "Unknown".
  const data = [{ app: 'Mail', share: 2 }, { share: 1 }];
  expect(draw(<KvoPieChart data={data} x="app" y="share" />).textContent).toBe('MailUnknown');
  cleanup();
  const ring = draw(<KvoPieChart data={data} y="share" showLegend={false} innerText="3" />);
  // Without the legend only the inner text is left, but each entry still has its own path.
  expect(ring.textContent).toBe('3');
  expect(ring.querySelectorAll('path')).toHaveLength(2);
});

it('says once that a chart has no data', () => {
  draw(<KvoChart data={[]} />);
  // Elements hidden from screen readers are ignored. `getByText` throws if it finds more than one
  // match, so exactly one may remain.
  expect(screen.getByText('No data', { ignore: '[aria-hidden=true]' })).toBeTruthy();
});
