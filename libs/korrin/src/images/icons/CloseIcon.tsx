/*
 * Draws a cross from two diagonal strokes that meet in the centre of the box.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The colour has no default, so callers must pass one.
 */
const CloseIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M5.5 5.5l13 13M18.5 5.5l-13 13" />
  </LineDrawing>
);

export default CloseIcon;
