/*
 * Draws a box with two paler antennas, which end 1.5 units above it.
 */
import { Path, Rect } from 'react-native-svg';
import { FamilyGlyph } from './FamilyGlyph';

const QuellonCellularGatewayIcon = () => (
  <FamilyGlyph>
    <Rect x={2.5} y={11.5} width={19} height={9.5} rx={3} />
    <Path d="M5.5 3.75a1 1 0 0 1 2 0V10h-2zM16.5 3.75a1 1 0 0 1 2 0V10h-2z" opacity={0.4} />
  </FamilyGlyph>
);

export default QuellonCellularGatewayIcon;
