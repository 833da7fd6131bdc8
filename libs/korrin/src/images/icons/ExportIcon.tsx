/*
 * Draws an arrow that rises out of an open box, white unless the caller passes a colour.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The box's top edge is left open between 8 and 16 for the arrow.
 */
const ExportIcon = ({ size = BUTTON_SIZING.width.narrow, color = 'white' }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M12 15V3.5M8 7.5l4-4 4 4M8 10.5H6A1.5 1.5 0 0 0 4.5 12v7A1.5 1.5 0 0 0 6 20.5h12a1.5 1.5 0 0 0 1.5-1.5v-7a1.5 1.5 0 0 0-1.5-1.5h-2" />
  </LineDrawing>
);

export default ExportIcon;
