import { Path, Rect } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { SensorIcon } from './SensorIcon';

const ButtonIcon = ({ size }: NamedIconProps) => (
  <SensorIcon size={size}>
    <Path d="M6.5 13V9.5A2.5 2.5 0 0 1 9 7h6a2.5 2.5 0 0 1 2.5 2.5V13" />
    <Rect x={3} y={13} width={18} height={5} rx={2.5} />
  </SensorIcon>
);

export default ButtonIcon;
