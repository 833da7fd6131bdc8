/*
 * Draws three arcs over a dot in the caller's colour. The dot is filled and has no stroke, so its
 * radius stays exactly 1.125.
 */
import { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from '../icons/LineDrawing';

const WirelessIcon = ({ color }: NamedIconProps) => (
  <LineDrawing size={24} color={color}>
    <Path d="M9.1 15.6a4.1 4.1 0 0 1 5.8 0M6.1 12.3a8.35 8.35 0 0 1 11.8 0M3.1 9a12.6 12.6 0 0 1 17.8 0" />
    <Circle cx={12} cy={18.75} r={1.125} fill={color} stroke="none" />
  </LineDrawing>
);

export default WirelessIcon;
