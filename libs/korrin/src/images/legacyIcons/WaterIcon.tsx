/*
 * Draws a drop with a highlight through `SensorIcon`. It passes a grid of 25 units because the
 * drop is centred on x = 12.5.
 */
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { SensorIcon } from './SensorIcon';

const WaterIcon = ({ size }: NamedIconProps) => (
  <SensorIcon size={size} viewBox="0 0 25 25">
    <Path d="M12.5 2.75c4 4.2 6.75 7.7 6.75 11.5a6.75 6.75 0 0 1-13.5 0c0-3.8 2.75-7.3 6.75-11.5z" />
    <Path d="M12.5 17.75a3.4 3.4 0 0 0 3.4-3.4" />
  </SensorIcon>
);

export default WaterIcon;
