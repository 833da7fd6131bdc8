import createIconSet from '@expo/vector-icons/createIconSet';
import fontAwesome from './fonts/FontAwesomeIcon.woff2';
import glyphs from './fonts/glyphsInUse.json';
import ion from './fonts/IonIcon.woff2';
import materialCommunity from './fonts/MaterialCommunityIcon.woff2';
import material from './fonts/MaterialIcon.woff2';

/** Small fonts with only those published glyphs that the app uses. `scripts/iconsInUse.mjs` creates them. */
export const iconsInUse = {
  MaterialIcon: createIconSet(glyphs.MaterialIcon, 'material-in-use', material),
  FontAwesomeIcon: createIconSet(glyphs.FontAwesomeIcon, 'fontawesome-in-use', fontAwesome),
  IonIcon: createIconSet(glyphs.IonIcon, 'ionicons-in-use', ion),
  MaterialCommunityIcon: createIconSet(
    glyphs.MaterialCommunityIcon,
    'material-community-in-use',
    materialCommunity,
  ),
};
