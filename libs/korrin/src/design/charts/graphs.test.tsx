// @vitest-environment jsdom

import { isNumber } from '@korrin/domain/guards';
import { recordedReports } from '@korrin/platform/crashReports';
import { cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import { getIndexToGraphColorToken } from './graphColors';
import { PieChartGraph } from './PieChartGraph';
import { SegmentedBar } from './SegmentedBar';
import { SignalBars } from './SignalBars';

afterEach(cleanup);

// The list has 11 colours, so 10 is the last and 11 % 11 = 0 starts again. The remainders of -1
// and 0.5 are -1 and 0.5, which match no entry, so both get the fallback.
it.each([
  [0, 'accent.a.base'],
  [10, 'accent.k.base'],
  [11, 'accent.a.base'],
  [-1, 'dormant.icon.base'],
  [0.5, 'dormant.icon.base'],
])('gives position %d the colour %s', (index, token) => {
  expect(getIndexToGraphColorToken(index)).toBe(token);
});

it.each([
  [3, 'Good', ['4px', '8px', '12px', '1px', '1px']],
  [0, 'No signal detected', ['1px', '1px', '1px', '1px', '1px']],
  [7, 'No signal detected', ['4px', '8px', '12px', '16px', '20px']],
])('shows %i bars as "%s"', (bars, text, heights) => {
  const { container } = render(<SignalBars bars={bars} />);
  expect(screen.getByText(text)).toBeTruthy();
  const drawn = [...container.querySelectorAll<HTMLElement>('[aria-hidden] > div')];
  expect(drawn.map(({ style }) => style.height)).toEqual(heights);
});

// NaN has the type number, so the newer check rejects only the datum without a share. isNumber
// rejects NaN as well, which makes 2 reports per bar instead of 1.
it.each([
  ['newer', (value: unknown) => typeof value === 'number', 1],
  ['older', isNumber, 2],
] as const)('the %s bar draws data without a share as thin pieces and reports them', (_, isValid, count) => {
  // The record can already hold reports from earlier cases, so only those after this position are
  // counted.
  const before = recordedReports().length;
  const data = [{ percentage: 0.25 }, {}, { percentage: Number.NaN }, { percentage: 0.5 }];
  const bar = (
    <SegmentedBar {...{ data, isValid }} width={200} height={12} radius={6} colorOf={() => 'red'} />
  );
  const { container } = render([bar, bar].map((each, index) => <div key={index}>{each}</div>));
  const widths = [...container.querySelectorAll('[fill=red]')].map((piece) => piece.getAttribute('width'));
  // Of a width of 200, 0.25 is 50 and 0.5 is 100. The two data between them get a width of 1, even
  // where the check lets NaN through.
  expect(widths.slice(0, 4)).toEqual(['50', '1', '1', '100']);
  const messages = recordedReports().slice(before);
  expect(messages).toHaveLength(2 * count);
  expect(String(messages[0].error)).toContain('Invalid datum percentage');
  const masks = [...container.querySelectorAll('clipPath')].map(({ id }) => id);
  // Both bars are on one page, where a shared mask id would make the second bar use the mask of
  // the first.
  expect(new Set(masks).size).toBe(2);
});

it('puts the ring beside its legend', () => {
  render(<PieChartGraph testID="APPS" data={[{ x: 'Mail', y: 1 }]} />);
  expect(screen.getByTestId('APPS_PIE_CHART_LEGEND').textContent).toBe('Mail');
  expect(screen.getByTestId('APPS_PIE_CHART').querySelectorAll('path')).toHaveLength(1);
});
