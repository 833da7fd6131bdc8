/*
 * Draws a shield from two halves that meet at x 12, the right one paler.
 */
import { Path } from 'react-native-svg';
import { FamilyGlyph } from './FamilyGlyph';

const QuellonSecurityIcon = () => (
  <FamilyGlyph>
    <Path d="M12 2.5v19C6.9 19.4 4 15.9 4 11V6.2a1 1 0 0 1 .66-.94z" />
    <Path d="M12 2.5v19c5.1-2.1 8-5.6 8-10.5V6.2a1 1 0 0 0-.66-.94z" opacity={0.4} />
  </FamilyGlyph>
);

export default QuellonSecurityIcon;
