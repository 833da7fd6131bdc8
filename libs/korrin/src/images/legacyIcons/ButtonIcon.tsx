/*
 * Draws a push button on its base through `SensorIcon`, which adds the theme's colour and, when
 * `size` is undefined, its own default size.
 */
import { Path, Rect } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { SensorIcon } from './SensorIcon';

const ButtonIcon = ({ size }: NamedIconProps) => (
  <SensorIcon size={size}>
    <Path d="M6.75 12.5V10A2.25 2.25 0 0 1 9 7.75h6A2.25 2.25 0 0 1 17.25 10v2.5" />
    <Rect x={3} y={12.5} width={18} height={4.25} rx={1.5} />
  </SensorIcon>
);

export default ButtonIcon;
