/*
 * Draws a robot's head in a fixed 16 by 16 box: a half-dome, two antennae and two eyes. The inner
 * group swaps the stroke for a fill in the same colour, so the eyes are solid dots.
 */
import Svg, { Circle, G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

const AndroidLogoIcon = ({ color }: NamedIconProps) => (
  <Svg width={16} height={16} viewBox="0 0 16 16" fill="none">
    <G stroke={color} strokeWidth={1} strokeLinecap="round" strokeLinejoin="round">
      <Path d="M2 12a6 6 0 0 1 12 0z" />
      <Path d="M4.9 6.9L3.6 4.6M11.1 6.9l1.3-2.3" />
      <G fill={color} stroke="none">
        <Circle cx={5.7} cy={9.7} r={0.75} />
        <Circle cx={10.3} cy={9.7} r={0.75} />
      </G>
    </G>
  </Svg>
);

export default AndroidLogoIcon;
