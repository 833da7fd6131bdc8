/*
 * Draws a rising line between two chart axes, at a fixed size of 30.
 */
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The 23 by 24 view box is scaled by 1.25 and centred in the square.
 */
const ChartIcon = ({ color }: NamedIconProps) => (
  <LineDrawing size={30} color={color} viewBox="0 0 23 24">
    <Path d="M3 3.5V19a1.5 1.5 0 0 0 1.5 1.5H20M6.75 15.75l3.75-5 3.5 3 5-7" />
  </LineDrawing>
);

export default ChartIcon;
