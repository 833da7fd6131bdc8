/*
 * Draws a dot with two arcs above it that get paler outwards. Both arcs are 2.5 units thick, so
 * their round ends have a radius of 1.25.
 */
import { Circle, Path } from 'react-native-svg';
import { FamilyGlyph } from './FamilyGlyph';

const QuellonWirelessIcon = () => (
  <FamilyGlyph>
    <Circle cx={12} cy={18.5} r={2.5} />
    <Path
      d="M5.97 12.87A8.25 8.25 0 0 1 18.03 12.87A1.25 1.25 0 0 1 16.21 14.58A5.75 5.75 0 0 0 7.79 14.58A1.25 1.25 0 0 1 5.97 12.87z"
      opacity={0.7}
    />
    <Path
      d="M2.16 9.33A13.45 13.45 0 0 1 21.84 9.33A1.25 1.25 0 0 1 20.01 11.03A10.95 10.95 0 0 0 3.99 11.03A1.25 1.25 0 0 1 2.16 9.33z"
      opacity={0.4}
    />
  </FamilyGlyph>
);

export default QuellonWirelessIcon;
