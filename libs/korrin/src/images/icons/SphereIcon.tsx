/*
 * Draws a white circle with a flat ellipse as its equator.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Circle, Ellipse, G } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * Both shapes have a horizontal radius of 9.25, so they touch at the left and right; change these
 * values together.
 */
const SphereIcon = ({ size = BUTTON_SIZING.width.narrow }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    <G stroke="white" strokeWidth={1.5} strokeMiterlimit={10}>
      <Circle cx={12} cy={12} r={9.25} />
      <Ellipse cx={12} cy={12} rx={9.25} ry={3.5} />
    </G>
  </Svg>
);

export default SphereIcon;
