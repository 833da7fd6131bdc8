/*
 * Draws the outline of a gear with eight teeth around a circular hub.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

/**
 * The outline runs clockwise around 12,12, with arcs of radius 9.25 on the teeth and 6.9 between
 * them. Half the stroke adds 0.75, so the gear reaches a radius of 10 and stays inside the box.
 */
const SettingsIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M18.7 10.33L21.16 10.71A9.25 9.25 0 0 1 21.16 13.29L18.7 13.67A6.9 6.9 0 0 1 17.91 15.55L19.39 17.57A9.25 9.25 0 0 1 17.57 19.39L15.55 17.91A6.9 6.9 0 0 1 13.67 18.7L13.29 21.16A9.25 9.25 0 0 1 10.71 21.16L10.33 18.7A6.9 6.9 0 0 1 8.45 17.91L6.43 19.39A9.25 9.25 0 0 1 4.61 17.57L6.09 15.55A6.9 6.9 0 0 1 5.3 13.67L2.84 13.29A9.25 9.25 0 0 1 2.84 10.71L5.3 10.33A6.9 6.9 0 0 1 6.09 8.45L4.61 6.43A9.25 9.25 0 0 1 6.43 4.61L8.45 6.09A6.9 6.9 0 0 1 10.33 5.3L10.71 2.84A9.25 9.25 0 0 1 13.29 2.84L13.67 5.3A6.9 6.9 0 0 1 15.55 6.09L17.57 4.61A9.25 9.25 0 0 1 19.39 6.43L17.91 8.45A6.9 6.9 0 0 1 18.7 10.33z" />
    <Circle cx={12} cy={12} r={3} />
  </LineDrawing>
);

export default SettingsIcon;
