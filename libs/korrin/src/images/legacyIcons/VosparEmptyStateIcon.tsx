/*
 * Draws the shared bolt inside a closed ring in the theme's dormant colour. The ring is a square
 * of 38 with corners of 19, and its stroke of 2 just reaches the edges of the 40-unit grid.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import Svg, { Path, Rect } from 'react-native-svg';
import { bolt } from './powerController';

const VosparEmptyStateIcon = () => {
  const { color } = useThemeColors().status.dormant;
  return (
    <Svg width={40} height={40} viewBox="0 0 40 40" fill="none">
      <Path d={bolt} fill={color} />
      <Rect x={1} y={1} width={38} height={38} rx={19} stroke={color} strokeWidth={2} />
    </Svg>
  );
};

export default VosparEmptyStateIcon;
