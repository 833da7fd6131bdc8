/*
 * Draws three rows, each a short dash followed by a long line, at a fixed size of 30.
 */
import { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from './LineDrawing';

const ListIcon = ({ color }: NamedIconProps) => (
  <LineDrawing size={30} color={color} viewBox="0 0 23 24">
    <Path d="M3 6h1.25M8 6h12M3 12h1.25M8 12h12M3 18h1.25M8 18h12" />
  </LineDrawing>
);

export default ListIcon;
