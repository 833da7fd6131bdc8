/*
 * Draws a notepad with three binding marks and two lines of text.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The page outline stays open at the top between 6.5 and 17.5; closing it would draw a line across
 * the marks.
 */
const LogsIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M8 3v4M12 3v4M16 3v4M6.5 5h-.25A1.75 1.75 0 0 0 4.5 6.75v12.5A1.75 1.75 0 0 0 6.25 21h11.5a1.75 1.75 0 0 0 1.75-1.75V6.75A1.75 1.75 0 0 0 17.75 5h-.25M8 12h8M8 16h5" />
  </LineDrawing>
);

export default LogsIcon;
