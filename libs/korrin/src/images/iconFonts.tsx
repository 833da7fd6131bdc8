import type { Icon } from '@expo/vector-icons/build/createIconSet';
import createIconSetFromIcoMoon from '@expo/vector-icons/createIconSetFromIcoMoon';
import FontAwesome from '@expo/vector-icons/FontAwesome';
import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ComponentType } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { selection } from './fonts/selection';
import fontFile from './fonts/tavicons.ttf';

export interface FontIconProps {
  name?: string;
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}

type IconLibrary = 'IonIcon' | 'FontAwesomeIcon' | 'MaterialIcon' | 'MaterialCommunityIcon' | 'IcoMoon';

const OwnGlyphs = createIconSetFromIcoMoon(
  selection,
  selection.preferences.fontPref.metadata.fontFamily,
  fontFile,
);

/** The older names of three glyphs that the published font has renamed since. */
const olderNames: Record<string, string> = {
  'ios-menu': 'menu',
  'md-arrow-down': 'arrow-down',
  'md-arrow-forward': 'arrow-forward',
};

const holds = (font: { getRawGlyphMap: () => object }, name: string) =>
  Object.hasOwn(font.getRawGlyphMap(), name);

const drawn = <Name extends string>(
  Font: Icon<Name, string>,
  aliases: Record<string, string> = {},
): ComponentType<FontIconProps> => {
  const isGlyph = (name: string): name is Name => holds(Font, name);
  return function FontIcon({
    name = '',
    size,
    color = LEGACY_COLORS.defaultIconColor,
    style,
  }: FontIconProps) {
    const glyph = aliases[name] ?? name;
    return isGlyph(glyph) ? <Font name={glyph} size={size} color={color} style={style} /> : null;
  };
};

export const iconLibraryMapping: Record<IconLibrary, ComponentType<FontIconProps>> = {
  IonIcon: drawn(Ionicons, olderNames),
  FontAwesomeIcon: drawn(FontAwesome),
  MaterialIcon: drawn(MaterialIcons),
  MaterialCommunityIcon: drawn(MaterialCommunityIcons),
  IcoMoon: drawn(OwnGlyphs),
};

/** The first font that holds a glyph of exactly this name. */
export const iconLibraryForIconName = (name: string): IconLibrary | null => {
  if (holds(OwnGlyphs, name)) return 'IcoMoon';
  if (holds(MaterialIcons, name)) return 'MaterialIcon';
  if (holds(FontAwesome, name)) return 'FontAwesomeIcon';
  if (holds(Ionicons, olderNames[name] ?? name)) return 'IonIcon';
  return holds(MaterialCommunityIcons, name) ? 'MaterialCommunityIcon' : null;
};
