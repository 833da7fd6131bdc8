/*
 * Draws two slider tracks with hollow knobs at different positions.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * Each track has a gap as wide as its knob, such as 6.25 to 11.25 for the one centred at 8.75.
 */
const SlidersIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M3 7.5h3.25M11.25 7.5H21M3 16.5h9.75M17.75 16.5H21" />
    <Circle cx={8.75} cy={7.5} r={2.5} />
    <Circle cx={15.25} cy={16.5} r={2.5} />
  </LineDrawing>
);

export default SlidersIcon;
