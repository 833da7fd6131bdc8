import FontAwesome from '@expo/vector-icons/FontAwesome';
import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';

/** Icon fonts with thousands of named glyphs. A browser only fetches them for a glyph that `iconsInUse` doesn't contain. */
export const publishedFonts = {
  MaterialIcon: MaterialIcons,
  FontAwesomeIcon: FontAwesome,
  IonIcon: Ionicons,
  MaterialCommunityIcon: MaterialCommunityIcons,
};
