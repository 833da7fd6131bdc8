/*
 * Draws a lowercase i inside a circle.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The dot is filled and drops the inherited stroke, which would widen its radius from 1 to 1.75.
 */
const InfoIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Circle cx={12} cy={12} r={9} />
    <Path d="M12 11.25v5" />
    <Circle cx={12} cy={7.9} r={1} fill={color} stroke="none" />
  </LineDrawing>
);

export default InfoIcon;
