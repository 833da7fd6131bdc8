/*
 * Draws a dot with two pairs of arcs that get paler outwards. The arcs of a pair mirror each other
 * through the centre at 12, 12, one at the upper right and one at the lower left.
 */
import { Circle, Path } from 'react-native-svg';
import { FamilyGlyph } from './FamilyGlyph';

const QuellonEnvironmentalIcon = () => (
  <FamilyGlyph>
    <Circle cx={12} cy={12} r={3} />
    <Path
      d="M13.42 5.3A6.85 6.85 0 0 1 18.7 10.58A.95 .95 0 0 1 16.84 10.97A4.95 4.95 0 0 0 13.03 7.16A.95 .95 0 0 1 13.42 5.3zM10.58 18.7A6.85 6.85 0 0 1 5.3 13.42A.95 .95 0 0 1 7.16 13.03A4.95 4.95 0 0 0 10.97 16.84A.95 .95 0 0 1 10.58 18.7z"
      opacity={0.7}
    />
    <Path
      d="M14.15 1.88A10.35 10.35 0 0 1 22.12 9.85A.95 .95 0 0 1 20.27 10.24A8.45 8.45 0 0 0 13.76 3.73A.95 .95 0 0 1 14.15 1.88zM9.85 22.12A10.35 10.35 0 0 1 1.88 14.15A.95 .95 0 0 1 3.73 13.76A8.45 8.45 0 0 0 10.24 20.27A.95 .95 0 0 1 9.85 22.12z"
      opacity={0.4}
    />
  </FamilyGlyph>
);

export default QuellonEnvironmentalIcon;
