/*
 * Draws usage charts from made-up data covering one week. The rows are computed from a fixed start
 * and plain sine waves, without randomness, so repeated pictures can be compared. All the charts
 * share the same axes, including the one without data.
 */
import { calculateMaxAndDomain, formatBitsAxis } from '@korrin/components/chartData';
import { KvoLineChart, KvoMultilineChart } from '@korrin/components/charts';
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { formatMonthDay } from '@korrin/domain/formatters';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { View } from 'react-native';
import type { Story } from '../story';

const WEEK = 7 * 86_400_000;
/**
 * Months count from 0, so the 2 after the year means March. The hour is local time.
 */
const start = new Date(2026, 2, 2, 9).getTime();

/**
 * 85 points make 84 gaps of two hours, so the last point falls exactly at the week's end.
 */
const rows = Array.from({ length: 85 }, (_, index) => {
  // Follows the clock from 9: index 6 gives 21 and index 8 gives 1, past midnight.
  const hour = (index * 2 + 9) % 24;
  // Hours 9 to 19 count in full and the others at 12%, which makes quiet nights. Hour 7 is still
  // closed.
  const open = hour > 7 && hour < 20 ? 1 : 0.12;
  return {
    timestamp: start + (index * WEEK) / 84,
    Download: open * (3.1e6 + 1.4e6 * Math.sin(index * 1.7) + 0.6e6 * Math.cos(index * 0.6)),
    Upload: open * (0.9e6 + 0.4e6 * Math.cos(index * 1.1)),
  };
});
/**
 * The scale follows Download, the series with the higher peaks: Upload stays at or below 1.3e6, so
 * it fits the same axis.
 */
const { max, domain } = calculateMaxAndDomain(rows, start, start + WEEK, 'Download');
const axes = {
  domain,
  xAxisFormatter: (time: number) => formatMonthDay(time, { milliseconds: true }),
  yAxisFormatter: formatBitsAxis(max),
};
/**
 * The keys must match the fields in `rows`. Their order sets that of the series and the legend.
 */
const colors = { Upload: LEGACY_COLORS.secondaryGraphLine, Download: LEGACY_COLORS.primaryGraphLine };

const stories: Story[] = [
  {
    name: 'usage of a week',
    draw: () => (
      <View>
        <KvoMultilineChart
          {...axes}
          hasFill
          data={rows}
          dataKeys={Object.entries(colors).map(([y, color]) => ({ x: 'timestamp', y, color }))}
        />
        <KvoGraphLegend
          selectedElements={new Set(['Upload'])}
          legendValues={Object.entries(colors).map(([label, color]) => ({ label, colors: [color] }))}
        />
      </View>
    ),
  },
  {
    name: 'two series on top of each other',
    draw: () => (
      <KvoLineChart
        {...axes}
        primaryData={rows}
        primaryDataKeys={{ x: 'timestamp', y: 'Download' }}
        secondaryDataKeys={{ x: 'timestamp', y: 'Upload' }}
      />
    ),
  },
  { name: 'nothing to draw', draw: () => <KvoMultilineChart {...axes} data={[]} /> },
];

export default stories;
