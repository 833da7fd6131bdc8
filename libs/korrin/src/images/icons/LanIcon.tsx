/*
 * Draws a white line that turns downwards and ends in an arrowhead.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * In this 12-unit box, the shared stroke looks twice as heavy as in a 24-unit one.
 */
const LanIcon = ({ size = BUTTON_SIZING.width.narrower }: NamedIconProps) => (
  <LineDrawing size={size} color="white" viewBox="0 0 12 12">
    <Path d="M1.5 2.5h4.25a2 2 0 0 1 2 2V10M5 7.25L7.75 10l2.75-2.75" />
  </LineDrawing>
);

export default LanIcon;
