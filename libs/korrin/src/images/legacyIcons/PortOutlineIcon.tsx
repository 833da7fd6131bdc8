/*
 * Draws a socket in the caller's colour. The frame is open at the top between x = 8 and x = 16,
 * and the second path hangs the notch from those two ends.
 */
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from '../icons/LineDrawing';

const PortOutlineIcon = ({ color }: NamedIconProps) => (
  <LineDrawing size={24} color={color}>
    <Path d="M8 4.5H6A2.5 2.5 0 0 0 3.5 7v10A2.5 2.5 0 0 0 6 19.5h12a2.5 2.5 0 0 0 2.5-2.5V7A2.5 2.5 0 0 0 18 4.5h-2" />
    <Path d="M8 4.5V8a1.5 1.5 0 0 0 1.5 1.5h5A1.5 1.5 0 0 0 16 8V4.5" />
  </LineDrawing>
);

export default PortOutlineIcon;
