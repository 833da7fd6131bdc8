/*
 * Draws one set of bars per data key, all from the same rows and in one chart. Each set is told
 * which keys come before it, so the order of dataKeys decides the stacking: for keys a, b and c, c
 * gets a and b.
 */
import { ChartBars } from '@korrin/components/ChartBars';
import { type ChartDataKey, KvoChart, type KvoChartProps } from '@korrin/components/charts';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';

interface KvoStackedBarChartProps extends Omit<KvoChartProps, 'children'> {
  dataKeys?: readonly ChartDataKey[];
}

/** A bar for each time, with a part for each series. */
export const KvoStackedBarChart = ({ data, dataKeys = [], ...chartProps }: KvoStackedBarChartProps) => (
  <KvoChart {...chartProps} data={data}>
    {dataKeys.map(({ x, y, color = LEGACY_COLORS.primaryGraphLine }, index) => (
      <ChartBars
        key={y}
        data={data ?? []}
        x={x}
        y={y}
        color={color}
        above={dataKeys.slice(0, index).map((below) => below.y)}
      />
    ))}
  </KvoChart>
);
