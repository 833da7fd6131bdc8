/*
 * Draws a white cloud at 70 percent opacity, whatever colour is passed.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * Three arcs form the top, and closing the path draws the flat base.
 */
const CloudIcon = ({ size = BUTTON_SIZING.width.narrower }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 12 12" fill="none">
    <Path
      d="M3.1 9.8a2.35 2.35 0 0 1-.35-4.67 3.4 3.4 0 0 1 6.5-.62A2.68 2.68 0 0 1 8.9 9.8z"
      fill="white"
      opacity={0.7}
    />
  </Svg>
);

export default CloudIcon;
