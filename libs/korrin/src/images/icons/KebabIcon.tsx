/*
 * Draws three white dots in a column, whatever colour is passed.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Circle, G } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * The centres are 6.5 units apart, with the middle one at 12, which keeps the column centred.
 */
const KebabIcon = ({ size = BUTTON_SIZING.width.narrow }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    <G fill="white">
      <Circle cx={12} cy={5.5} r={1.75} />
      <Circle cx={12} cy={12} r={1.75} />
      <Circle cx={12} cy={18.5} r={1.75} />
    </G>
  </Svg>
);

export default KebabIcon;
