/*
 * Draws three gusts of wind inside the shared SensorIcon frame, which also receives a missing size
 * unchanged.
 */
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { SensorIcon } from './SensorIcon';

const AirIcon = ({ size }: NamedIconProps) => (
  <SensorIcon size={size}>
    <Path d="M3 9h11a3 3 0 1 0-2.6-4.5M3 12.75h15.25a2.9 2.9 0 1 1-2.5 4.35M3 16.5h8" />
  </SensorIcon>
);

export default AirIcon;
