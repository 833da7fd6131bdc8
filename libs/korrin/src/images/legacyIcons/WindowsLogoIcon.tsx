/*
 * Draws a window of four slanted panes in the caller's colour, at a fixed 16 by 16. One path holds
 * all four as separate closed shapes.
 */
import Svg, { G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

const WindowsLogoIcon = ({ color }: NamedIconProps) => (
  <Svg width={16} height={16} viewBox="0 0 16 16" fill="none">
    <G stroke={color} strokeWidth={1} strokeLinecap="round" strokeLinejoin="round">
      <Path d="M2 3.9l5-.7v4.3H2zM8.8 3l5.2-.8v5.3H8.8zM2 9.3h5v4.3l-5-.7zM8.8 9.3H14v5.3l-5.2-.8z" />
    </G>
  </Svg>
);

export default WindowsLogoIcon;
