/*
 * Draws a thermometer through `SensorIcon`: a tube that widens into a bulb, a small circle in the
 * bulb, and a line rising from that circle's top edge at y = 15.9.
 */
import { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { SensorIcon } from './SensorIcon';

const TemperatureIcon = ({ size }: NamedIconProps) => (
  <SensorIcon size={size}>
    <Path d="M9 13.7V5.5a3 3 0 0 1 6 0v8.2a4.75 4.75 0 1 1-6 0z" />
    <Circle cx={12} cy={17.4} r={1.5} />
    <Path d="M12 15.9V8.5" />
  </SensorIcon>
);

export default TemperatureIcon;
