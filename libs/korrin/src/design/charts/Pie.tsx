import { Path } from 'react-native-svg';
import { ringPaths } from './drawing';

export interface PieProps {
  data: readonly object[];
  /** The name of the field that contains the values. */
  y?: string;
  width: number;
  height: number;
  radius?: number;
  innerRadius?: number;
  /** The colours of the slices. After the last colour, the first is used again. */
  colorScale: readonly string[];
}

/** The slices of a pie or a ring. Must be inside an `Svg`. */
export const Pie = ({
  data,
  y = 'y',
  width,
  height,
  radius = Math.min(width, height) / 2,
  innerRadius = 0,
  colorScale,
}: PieProps) => {
  const values = data.map((datum) => Number(new Map(Object.entries(datum)).get(y)));
  // Either radius may be the larger one.
  const [inner, outer] = [radius, innerRadius].sort((a, b) => a - b);
  const paths = ringPaths(values, { center: width / 2, radius: outer, innerRadius: inner });
  return paths.map(
    (path, index) => path && <Path key={index} d={path} fill={colorScale[index % colorScale.length]} />,
  );
};
