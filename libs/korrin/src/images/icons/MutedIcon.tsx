import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

const MutedIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <LineDrawing size={size} color={color}>
    <Path d="M12 9.25V5L9.9 6.75M6.75 8.75h-2.5a.75.75 0 0 0-.75.75v5c0 .41.34.75.75.75H7.5L12 19v-5M16 9.5v3.25M19.75 7v9.5M3.5 3.5l17 17" />
  </LineDrawing>
);

export default MutedIcon;
