/*
 * Draws a play symbol in a ring, with a cross at the lower right, all in one fixed grey.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * The ring lies between radii 34 and 28, so its thickness of 6 matches the strokes.
 */
const FailedToLoadIcon = ({ size = BUTTON_SIZING.width.default }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 77 77" fill="none">
    <Path d="M42.9 70.48A34 34 0 1 1 70.48 42.9L64.57 41.86A28 28 0 1 0 41.86 64.57z" fill="#E0E0E0" />
    <G stroke="#E0E0E0" strokeWidth={6}>
      <Path d="M30 25v24l19-12z" strokeLinejoin="round" />
      <Path d="M55 55l15 15M70 55L55 70" strokeLinecap="round" />
    </G>
  </Svg>
);

export default FailedToLoadIcon;
