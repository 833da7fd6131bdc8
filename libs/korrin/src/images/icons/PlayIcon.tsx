/*
 * Draws a white disc with a transparent triangle that points right.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * The even-odd rule cuts the triangle out of the disc, whichever way its points run.
 */
const PlayIcon = ({ size = BUTTON_SIZING.width.default }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 28 28" fill="none">
    <Path
      d="M14 1a13 13 0 1 1 0 26 13 13 0 1 1 0-26zM11.25 8.9v10.2L19.5 14z"
      fill="white"
      fillRule="evenodd"
    />
  </Svg>
);

export default PlayIcon;
