/*
 * Draws a white disc with two transparent bars.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * The bars run against the disc's direction, which makes them holes under the default fill rule.
 */
const PauseIcon = ({ size = BUTTON_SIZING.width.default }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 28 28" fill="none">
    <Path d="M14 1a13 13 0 1 1 0 26 13 13 0 1 1 0-26zM10 9v10h2.5V9zM15.5 9v10H18V9z" fill="white" />
  </Svg>
);

export default PauseIcon;
