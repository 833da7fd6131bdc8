/*
 * Draws four white corners that mark the edges of a screen.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The corners sit at 3.5 and 20.5, pointing away from the centre.
 */
const FullScreenIcon = ({ size = BUTTON_SIZING.width.narrow }: NamedIconProps) => (
  <LineDrawing size={size} color="white">
    <Path d="M3.5 9V3.5H9M20.5 9V3.5H15M3.5 15v5.5H9M20.5 15v5.5H15" />
  </LineDrawing>
);

export default FullScreenIcon;
