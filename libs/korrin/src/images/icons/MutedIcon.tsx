/*
 * Draws a loudspeaker with two sound bars, all crossed by a diagonal line.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The slash belongs to the same path, so it shares the speaker's colour.
 */
const MutedIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M12 5L7.5 8.75H4.25a.75.75 0 0 0-.75.75v5c0 .41.34.75.75.75H7.5L12 19zM16 9.5v5M19.75 7v10M3.5 3.5l17 17" />
  </LineDrawing>
);

export default MutedIcon;
