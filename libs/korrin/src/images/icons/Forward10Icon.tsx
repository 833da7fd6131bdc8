/*
 * Draws the mirror image of Backward10Icon's ring and arrowhead around the same drawing from
 * tenSeconds.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { ten } from './tenSeconds';

/**
 * Mirroring is about x = 12, so the arrow's tip at 7.4 becomes 16.6 here.
 */
const Forward10Icon = ({ size = BUTTON_SIZING.width.default }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    <Path
      d="M12 4.25A8.75 8.75 0 1 0 20.75 13h-1.5A7.25 7.25 0 1 1 12 5.75zM11.7 1.3v7.4L16.6 5z"
      fill="white"
    />
    <Path d={ten} fill="white" fillRule="evenodd" />
  </Svg>
);

export default Forward10Icon;
