/*
 * Draws the outline of a wrench lying diagonally, with its jaws open to the upper right.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The arc of radius 2.1 rounds off the handle, whose width is about 4.2.
 */
const ToolsIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M3.87 17.17L9.43 11.6A4.9 4.9 0 0 1 15.85 5.4L12.88 8.36L15.64 11.12L18.6 8.15A4.9 4.9 0 0 1 12.4 14.57L6.83 20.13A2.1 2.1 0 0 1 3.87 17.17z" />
  </LineDrawing>
);

export default ToolsIcon;
