/*
 * Draws a panel whose top and bottom edges bend inwards, divided by two upright lines.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { G, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * The uprights run from 9.5 to 22.5, where they meet the curved edges; change both paths together.
 */
const DewarpIcon = ({ size = BUTTON_SIZING.width.narrow, color }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
    <G stroke={color} strokeWidth={1.5} strokeLinecap="round">
      <Path d="M3 7.5q13 4.5 26 0v17q-13-4.5-26 0z" strokeLinejoin="round" />
      <Path d="M11.5 9.5v13M20.5 9.5v13" />
    </G>
  </Svg>
);

export default DewarpIcon;
