/*
 * Draws a white ring with an arrowhead pointing left around the shared drawing from tenSeconds.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { ten } from './tenSeconds';

/**
 * The ring leaves its upper left quarter open, and the arrowhead continues it from the top.
 */
const Backward10Icon = ({ size = BUTTON_SIZING.width.default }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    <Path
      d="M12 4.25A8.75 8.75 0 1 1 3.25 13h1.5A7.25 7.25 0 1 0 12 5.75zM12.3 1.3v7.4L7.4 5z"
      fill="white"
    />
    <Path d={ten} fill="white" fillRule="evenodd" />
  </Svg>
);

export default Backward10Icon;
