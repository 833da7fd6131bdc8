/*
 * Draws four nodes on a broken ring around a central shape, all filled with the theme's heading
 * colour. The caller's `style` goes to the surrounding view, while the drawing itself stays 20 by
 * 20.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * Each arc is a closed shape to be filled, not a line to be stroked. It lies between the radii
 * 7.75 and 9.25 around (12, 12), so it is 1.5 wide, with ends rounded by 0.75. The four strings
 * must differ, as they also serve as React keys.
 */
const arcs = [
  'M15.76 3.55A9.25 9.25 0 0 1 20.45 8.24A.75 .75 0 0 1 19.08 8.85A7.75 7.75 0 0 0 15.15 4.92A.75 .75 0 0 1 15.76 3.55z',
  'M20.45 15.76A9.25 9.25 0 0 1 15.76 20.45A.75 .75 0 0 1 15.15 19.08A7.75 7.75 0 0 0 19.08 15.15A.75 .75 0 0 1 20.45 15.76z',
  'M8.24 20.45A9.25 9.25 0 0 1 3.55 15.76A.75 .75 0 0 1 4.92 15.15A7.75 7.75 0 0 0 8.85 19.08A.75 .75 0 0 1 8.24 20.45z',
  'M3.55 8.24A9.25 9.25 0 0 1 8.24 3.55A.75 .75 0 0 1 8.85 4.92A7.75 7.75 0 0 0 4.92 8.85A.75 .75 0 0 1 3.55 8.24z',
];
const centre =
  'M10 9.8a2 2 0 0 1 2-2a2 2 0 0 1 2.2 2.2a2 2 0 0 1 2 2a2 2 0 0 1 -2.2 2.2a2 2 0 0 1 -2 2a2 2 0 0 1 -2.2-2.2a2 2 0 0 1 -2-2a2 2 0 0 1 2.2-2.2z';

const NetworkIcon = ({ style }: NamedIconProps) => {
  const { text } = useThemeColors();
  return (
    <View style={style}>
      <Svg width={20} height={20} viewBox="0 0 24 24" fill="none">
        <G fill={text.heading.color}>
          {arcs.map((arc) => (
            <Path key={arc} d={arc} />
          ))}
          <Circle cx={12} cy={3.5} r={2} />
          <Circle cx={20.5} cy={12} r={2} />
          <Circle cx={12} cy={20.5} r={2} />
          <Circle cx={3.5} cy={12} r={2} />
          <Path d={centre} fillRule="evenodd" clipRule="evenodd" />
        </G>
      </Svg>
    </View>
  );
};

export default NetworkIcon;
