/*
 * Draws a light back arrow on a translucent black disc, always at 44 by 44.
 */
import Svg, { Path, Rect } from 'react-native-svg';

/**
 * The corner radius of 22 is half the side, which turns the square into a circle.
 */
const ArrowBackIcon = () => (
  <Svg width={44} height={44} viewBox="0 0 44 44" fill="none">
    <Rect width={44} height={44} rx={22} fill="black" opacity={0.7} />
    <Path
      d="M29 22H15.5M21.5 16l-6 6 6 6"
      stroke="#EEEEEE"
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

export default ArrowBackIcon;
