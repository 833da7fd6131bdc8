import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { Rect } from 'react-native-svg';
import { type SeriesProps, useChartScales } from './ChartFrame';
import { numberIn } from './chartData';

interface ChartBarsProps extends SeriesProps {
  color?: string;
  /** Names of the fields whose bars these stand on. */
  above?: readonly string[];
}

/** The part of its time that a bar fills. */
const BAR_SHARE = 0.7;

/** A bar for each row, in the time that begins with it. */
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
