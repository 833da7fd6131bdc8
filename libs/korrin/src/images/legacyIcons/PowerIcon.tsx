/*
 * Draws a lightning bolt as one closed outline, with colour and default size left to `SensorIcon`.
 */
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { SensorIcon } from './SensorIcon';

const PowerIcon = ({ size }: NamedIconProps) => (
  <SensorIcon size={size}>
    <Path d="M13 2.75L4.75 13.5h6.5L10 21.25l9.25-11.5h-7z" />
  </SensorIcon>
);

export default PowerIcon;
