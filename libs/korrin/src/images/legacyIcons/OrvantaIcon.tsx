/*
 * Draws a screen on its stand with a smaller device in front. The screen's outline is left open
 * from (18, 6) round to (11, 16), so that it doesn't run through the device that starts at x = 14.
 */
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from '../icons/LineDrawing';

const OrvantaIcon = ({ color }: NamedIconProps) => (
  <LineDrawing size={24} color={color}>
    <Path d="M15.75 9h3.5A1.75 1.75 0 0 1 21 10.75v8a1.75 1.75 0 0 1-1.75 1.75h-3.5A1.75 1.75 0 0 1 14 18.75v-8A1.75 1.75 0 0 1 15.75 9z" />
    <Path d="M7 19.5h4M9 16v3.5" />
    <Path d="M11 16H4.5A1.5 1.5 0 0 1 3 14.5V5.5A1.5 1.5 0 0 1 4.5 4h12A1.5 1.5 0 0 1 18 5.5V6" />
    <Path d="M17.25 17.6h.5" strokeWidth={2} />
  </LineDrawing>
);

export default OrvantaIcon;
