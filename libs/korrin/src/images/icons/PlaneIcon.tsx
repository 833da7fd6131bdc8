/*
 * Draws a white tilted panel crossed by a horizontal line.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * With its round caps of 0.75, the line reaches exactly from 0 to 24.
 */
const PlaneIcon = ({ size = BUTTON_SIZING.width.narrow }: NamedIconProps) => (
  <LineDrawing size={size} color="white">
    <Path d="M5.5 8.25L18.5 4.5v15l-13-3.75zM.75 12h22.5" />
  </LineDrawing>
);

export default PlaneIcon;
