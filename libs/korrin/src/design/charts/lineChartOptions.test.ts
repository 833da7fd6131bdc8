/*
 * Checks the chart options as plain objects, without drawing a chart. Widths and value extents go
 * through the size helpers, while look, content and ranges each go through their own builder
 * together with a theme. Larger results are matched only in part, so an option that no test names
 * can change without a failure here.
 */
import { lumoLegacyDarkTheme as dark, lumoLegacyLightTheme as theme } from '@korrin/tokens/themes';
import { describe, expect, it } from 'vitest';
import {
  type ChartLook,
  contentOptions,
  defaultYAxisMax,
  defaultYAxisMin,
  getAspectRatio,
  getNumberOfXAxisTicks,
  getNumberOfYAxisTicks,
  lookOptions,
  rangeOptions,
} from './lineChartOptions';

const look: ChartLook = { showAnimation: true, showLegend: true };
/**
 * Twelve lines after the time, two more than there are colours.
 */
const names = ['time', ...'abcdefghijkl'];

describe('size', () => {
  // At exactly 480 the height already uses the wide ratio (0.5 × 480 = 240), but the divisions are
  // still the narrow 5 and 3. Likewise, 768 still gets 6 and 6.
  it.each([
    [400, 'md', 240, 5, 3],
    [800, 'md', 240, 10, 7],
    [480, 'lg', 240, 5, 3],
    [768, 'sm', 115.2, 6, 6],
    [479, 'sm', 143.7, 5, 3],
  ] as const)('%i wide, %s: %d high with %i and %i divisions', (width, size, height, xTicks, yTicks) => {
    expect(width * getAspectRatio(width, size)).toBeCloseTo(height);
    expect(getNumberOfXAxisTicks(width)).toBe(xTicks);
    expect(getNumberOfYAxisTicks(width)).toBe(yTicks);
  });
});

// The padding is the extent, but at most 10: from 2 to 5 it is 3, from 0 to 100 it is 10, and for
// equal values it is 0.
it.each([
  [2, 5, -1, 8],
  [0, 100, -10, 110],
  [4, 4, 4, 4],
])('pads values from %i to %i to an axis from %i to %i', (min, max, from, to) => {
  expect([defaultYAxisMin({ min, max }), defaultYAxisMax({ min, max })]).toEqual([from, to]);
});

it('lowers the plot when there is a legend, and keeps a bound that is 0', () => {
  expect(lookOptions(look, 400, theme)).toMatchObject({ grid: { top: 25 }, legend: { show: true } });
  // The missing upper bound must be the function itself, which the engine calls with the extent of
  // the values.
  expect(lookOptions({ ...look, showLegend: false, yAxisMin: 0 }, 400, theme)).toMatchObject({
    grid: { top: 10 },
    legend: { show: false },
    yAxis: { min: 0, max: defaultYAxisMax },
  });
});

it('draws ten lines at most, in the accent colours', () => {
  const { series } = contentOptions(
    { data: [], dimensions: names, markAreaColor: 'negative.bg.medium.active' },
    theme,
  );
  const { accent } = theme.color;
  expect(series).toHaveLength(10);
  // The empty objects match any line, so only the first and the tenth are compared in detail.
  expect(series).toMatchObject([
    { color: accent.a.base, encode: { x: 'time', y: 'a' }, lineStyle: { type: 'solid' } },
    ...'bcdefghi'.split('').map(() => ({})),
    { color: accent.j.base, encode: { y: 'j' } },
  ]);
});

// The last two digits are half opacity: 0.5 × 255 rounds to 128, which is 80 in hexadecimal. The
// digits before them are the token's colour already blended with the theme's background.
it.each([
  ['light', theme, '#fce2de80'],
  ['dark', dark, '#65393580'],
])(
  'shades an area in the %s theme no stronger than a tag, however many lines there are',
  (_, mode, color) => {
    const { series } = contentOptions(
      { dimensions: ['time', 'a'], markAreaColor: 'negative.bg.medium.active' },
      mode,
    );
    expect(series).toMatchObject([{ markArea: { itemStyle: { color } } }]);
  },
);

it('colours every line by its own values, and none without ranges', () => {
  expect(rangeOptions([], names, theme)).toEqual({ visualMap: [] });
  expect(rangeOptions([{ gte: 5, color: 'negative.icon.base' }], ['time', 'a', 'b'], theme)).toMatchObject({
    visualMap: {
      show: false,
      seriesTargets: [
        { seriesIndex: 0, dimension: 1 },
        { seriesIndex: 1, dimension: 2 },
      ],
      pieces: [{ gte: 5, color: theme.color.negative.icon.base }],
      outOfRange: { color: theme.color.accent.a.base },
    },
  });
});
