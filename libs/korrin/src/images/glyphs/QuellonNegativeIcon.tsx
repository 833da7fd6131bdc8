/*
 * Draws a white exclamation mark on a red hexagon with rounded corners.
 */
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

const QuellonNegativeIcon = ({ width, height }: NamedIconProps) => {
  // Each side falls back to 16 on its own, but just for null or undefined, so a 0 is kept.
  const [w, h] = [width ?? 16, height ?? 16];
  return (
    <Svg width={w} height={h} viewBox={`0 0 ${w} ${h}`} fill="none">
      <Path
        d="M6.61.9Q8 .1 9.39.9L13.46 3.25Q14.84 4.05 14.84 5.65L14.84 10.35Q14.84 11.95 13.46 12.75L9.39 15.1Q8 15.9 6.61 15.1L2.54 12.75Q1.16 11.95 1.16 10.35L1.16 5.65Q1.16 4.05 2.54 3.25z"
        fill="#E05843"
      />
      <Rect x={7.2} y={4} width={1.6} height={5} rx={0.8} fill="white" />
      <Circle cx={8} cy={11.2} r={1} fill="white" />
    </Svg>
  );
};

export default QuellonNegativeIcon;
