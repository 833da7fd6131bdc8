import { Circle, G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from '../icons/LineDrawing';

const VosparPowerControlIcon = ({ color }: NamedIconProps) => (
  <LineDrawing size={24} color={color}>
    <Path d="M10.75 3.5L3.5 13.25h5.75L8.25 20.5l7.5-9.5" />
    <G strokeWidth={1}>
      <Circle cx={18} cy={6} r={2.25} />
      <Path d="M21.68 5.05L22.89 5.23A4.95 4.95 0 0 1 22.89 6.77L21.68 6.95A3.8 3.8 0 0 1 21.27 7.93L22 8.91A4.95 4.95 0 0 1 20.91 10L19.93 9.27A3.8 3.8 0 0 1 18.95 9.68L18.77 10.89A4.95 4.95 0 0 1 17.23 10.89L17.05 9.68A3.8 3.8 0 0 1 16.07 9.27L15.09 10A4.95 4.95 0 0 1 14 8.91L14.73 7.93A3.8 3.8 0 0 1 14.32 6.95L13.11 6.77A4.95 4.95 0 0 1 13.11 5.23L14.32 5.05A3.8 3.8 0 0 1 14.73 4.07L14 3.09A4.95 4.95 0 0 1 15.09 2L16.07 2.73A3.8 3.8 0 0 1 17.05 2.32L17.23 1.11A4.95 4.95 0 0 1 18.77 1.11L18.95 2.32A3.8 3.8 0 0 1 19.93 2.73L20.91 2A4.95 4.95 0 0 1 22 3.09L21.27 4.07A3.8 3.8 0 0 1 21.68 5.05z" />
    </G>
  </LineDrawing>
);

export default VosparPowerControlIcon;
