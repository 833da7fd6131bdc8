/*
 * Draws a magnifying glass inside four rounded corner brackets.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The handle starts at 14,14, which is where the lens of radius 4.25 around 11,11 ends on the
 * diagonal.
 */
const MotionSearchIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M3 7.5V5a2 2 0 0 1 2-2h2.5M16.5 3H19a2 2 0 0 1 2 2v2.5M21 16.5V19a2 2 0 0 1-2 2h-2.5M7.5 21H5a2 2 0 0 1-2-2v-2.5M14 14l3 3" />
    <Circle cx={11} cy={11} r={4.25} />
  </LineDrawing>
);

export default MotionSearchIcon;
