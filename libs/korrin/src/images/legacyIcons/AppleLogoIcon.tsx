/*
 * Draws the outline of an apple and its stalk in the caller's colour. The box is fixed at 16 by 16
 * and only `color` is read, so a `size` has no effect here.
 */
import Svg, { G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

const AppleLogoIcon = ({ color }: NamedIconProps) => (
  <Svg width={16} height={16} viewBox="0 0 16 16" fill="none">
    <G stroke={color} strokeWidth={1} strokeLinecap="round" strokeLinejoin="round">
      <Path d="M8.1 4.2c0-1.5.9-2.6 2.3-2.9" />
      <Path d="M12.9 5.6c-1-1.1-2.6-1.3-3.6-.8-.8.4-1.6.4-2.4 0-1.4-.7-4.3-.1-4.3 3.7 0 3 2 6 3.7 6 .8 0 1.2-.5 2.1-.5s1.3.5 2.1.5c1.2 0 2.4-1.7 3-3.5-1.2-.5-1.9-1.5-1.9-2.7 0-1.1.4-2 1.3-2.7z" />
    </G>
  </Svg>
);

export default AppleLogoIcon;
