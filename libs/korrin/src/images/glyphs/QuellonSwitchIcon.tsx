/*
 * Draws one shape three times, each 6.5 units lower and paler. The shape is 5.5 high, so gaps of 1
 * remain.
 */
import { Path } from 'react-native-svg';
import { FamilyGlyph } from './FamilyGlyph';

/**
 * The circle runs against the outline, which makes it a hole.
 */
const unit =
  'M4.5 0h15A1.5 1.5 0 0 1 21 1.5v2.5a1.5 1.5 0 0 1-1.5 1.5h-15A1.5 1.5 0 0 1 3 4V1.5A1.5 1.5 0 0 1 4.5 0zM6.5 1.75a1 1 0 1 0 0 2a1 1 0 1 0 0-2z';

const QuellonSwitchIcon = () => (
  <FamilyGlyph>
    <Path d={unit} transform="translate(0 2.75)" />
    <Path d={unit} transform="translate(0 9.25)" opacity={0.7} />
    <Path d={unit} transform="translate(0 15.75)" opacity={0.4} />
  </FamilyGlyph>
);

export default QuellonSwitchIcon;
