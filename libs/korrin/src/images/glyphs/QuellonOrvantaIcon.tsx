/*
 * Draws an upright panel before a paler screen with a foot. The screen is cut away 1.5 units
 * around the panel, and the even-odd rule makes the panel's round hole.
 */
import { G, Path } from 'react-native-svg';
import { FamilyGlyph } from './FamilyGlyph';

const QuellonOrvantaIcon = () => (
  <FamilyGlyph>
    <Path
      d="M15.75 8h4.5A1.75 1.75 0 0 1 22 9.75v10a1.75 1.75 0 0 1-1.75 1.75h-4.5A1.75 1.75 0 0 1 14 19.75v-10A1.75 1.75 0 0 1 15.75 8zM18 18a1 1 0 1 0 0 2a1 1 0 1 0 0-2z"
      fillRule="evenodd"
    />
    <G opacity={0.4}>
      <Path d="M3.75 3h14.5c.97 0 1.75.78 1.75 1.75V6.5h-4.25A3.25 3.25 0 0 0 12.5 9.75V16H3.75A1.75 1.75 0 0 1 2 14.25v-9.5C2 3.78 2.78 3 3.75 3z" />
      <Path d="M7.75 17.5h4.75V20H6.75a.75.75 0 0 1-.75-.75c0-.97.78-1.75 1.75-1.75z" />
    </G>
  </FamilyGlyph>
);

export default QuellonOrvantaIcon;
