/*
 * Draws the picture as an SVG that fills its parent and takes its colours from a palette chosen by
 * the theme mode. Shapes are painted in the order they are written, so that order creates the
 * depth. The device comes after the opening of the box, which spans y = 118 to 168, and hides its
 * back part down to y = 144 (82 + 62).
 */
import { useThemeMode } from '@korrin/design/legacyThemeHooks';
import { Circle, Ellipse, G, Path, Rect, Svg } from 'react-native-svg';
import { lightGray, plain } from '../auth/art/palette';

/** An access point that comes out of its box. */
export const UnboxPicture = () => {
  // Both palettes must provide these six colours. The shapes are mirrored around x = 160: the
  // box's corners at 82 and 238 are each 78 away.
  const { line, paper, shade, accent, accentSoft, wave } = useThemeMode() === 'dark' ? lightGray : plain;
  return (
    <Svg width="100%" height="100%" viewBox="0 0 320 260" aria-hidden>
      <Circle cx={160} cy={130} r={118} fill={shade} />
      <G fill="none" stroke={wave} strokeWidth={5} strokeLinecap="round">
        <Path d="M124 48a52 52 0 0 1 72 0" />
        <Path d="M138 64a32 32 0 0 1 44 0" />
      </G>
      <Path d="M82 142l78 26 78 -26 -78 -24z" fill={accentSoft} stroke={line} strokeWidth={3} />
      <Rect x={106} y={82} width={108} height={62} rx={16} fill={paper} stroke={line} strokeWidth={3} />
      <Circle cx={160} cy={110} r={7} fill={wave} />
      <Path d="M138 128h44" stroke={accentSoft} strokeWidth={5} strokeLinecap="round" />
      <G stroke={line} strokeWidth={3} strokeLinejoin="round">
        <Path d="M82 142l78 26v66l-78 -26z" fill={accent} />
        <Path d="M238 142l-78 26v66l78 -26z" fill={accentSoft} />
        <Path d="M82 142l-30 20 78 27 30 -21z" fill={paper} />
        <Path d="M238 142l30 20 -78 27 -30 -21z" fill={paper} />
      </G>
      <Ellipse cx={160} cy={246} rx={96} ry={5} fill={shade} />
    </Svg>
  );
};

export default UnboxPicture;
