/*
 * Draws a bolt with a gear at its upper right, in the caller's colour. The bolt's outline stays
 * open on the side of the gear. The gear has six teeth around (18, 6), with tips at radius 5.1 and
 * gaps at 3.7, and its group sets a stroke width of its own.
 */
import { Circle, G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from '../icons/LineDrawing';

const VosparPowerControlIcon = ({ color }: NamedIconProps) => (
  <LineDrawing size={24} color={color}>
    <Path d="M10.25 3.75L3.25 13.25h5.75L8 20.5l6-7.6" />
    <G strokeWidth={1}>
      <Circle cx={18} cy={6} r={2.25} />
      <Path d="M16.33 2.7L16.63 1.09A5.1 5.1 0 0 1 19.37 1.09L19.67 2.7A3.7 3.7 0 0 1 20.03 2.9L21.57 2.36A5.1 5.1 0 0 1 22.94 4.73L21.69 5.79A3.7 3.7 0 0 1 21.69 6.21L22.94 7.27A5.1 5.1 0 0 1 21.57 9.64L20.03 9.1A3.7 3.7 0 0 1 19.67 9.3L19.37 10.91A5.1 5.1 0 0 1 16.63 10.91L16.33 9.3A3.7 3.7 0 0 1 15.97 9.1L14.43 9.64A5.1 5.1 0 0 1 13.06 7.27L14.31 6.21A3.7 3.7 0 0 1 14.31 5.79L13.06 4.73A5.1 5.1 0 0 1 14.43 2.36L15.97 2.9A3.7 3.7 0 0 1 16.33 2.7z" />
    </G>
  </LineDrawing>
);

export default VosparPowerControlIcon;
