/*
 * Draws four white corners that point towards the centre, the counterpart of FullScreenIcon.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The corners sit at 9 and 15, which leaves the middle empty.
 */
const ExitFullScreenIcon = ({ size = BUTTON_SIZING.width.narrow }: NamedIconProps) => (
  <LineDrawing size={size} color="white">
    <Path d="M9 3.5V9H3.5M15 3.5V9h5.5M9 20.5V15H3.5M15 20.5V15h5.5" />
  </LineDrawing>
);

export default ExitFullScreenIcon;
