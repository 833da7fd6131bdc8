import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { Rect } from 'react-native-svg';
import { type SeriesProps, useChartScales } from './ChartFrame';
import { numberIn } from './chartData';

interface ChartBarsProps extends SeriesProps {
  color?: string;
  /** The fields whose bars are drawn below these bars. */
  above?: readonly string[];
}

/** A bar's width, as a share of the distance between two points in time. */
const BAR_SHARE = 0.7;

/** Draws a bar for each row of data, to the right of the row's time. */
export const ChartBars = ({
  data = [],
  x = 'x',
  y = 'y',
  color = LEGACY_COLORS.pie1,
  above = [],
}: ChartBarsProps) => {
  const scales = useChartScales();
  const [first, second] = data.map((row) => scales.x(numberIn(row, x) ?? 0));
  const step = second === undefined ? 0 : second - first;
  const width = Math.max(step * BAR_SHARE, 2);
  return data.map((row, index) => {
    const base = above.reduce((sum, field) => sum + (numberIn(row, field) ?? 0), 0);
    const top = scales.y(base + (numberIn(row, y) ?? 0));
    return (
      <Rect
        key={index}
        x={scales.x(numberIn(row, x) ?? 0) + (step - width) / 2}
        y={top}
        width={width}
        height={Math.max(scales.y(base) - top, 0)}
        fill={color}
      />
    );
  });
};
