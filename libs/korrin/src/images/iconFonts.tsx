import createIconSetFromIcoMoon from '@expo/vector-icons/createIconSetFromIcoMoon';
import FontAwesome from '@expo/vector-icons/FontAwesome';
import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { notify } from '@korrin/platform/crashReports';
import { fetchFont, isFontThere } from '@korrin/platform/iconFont';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ComponentType, useEffect, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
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

type FontFile = Parameters<typeof fetchFont>[1];

/** What the published icon fonts and our own have in common. */
interface GlyphFont {
  getRawGlyphMap: () => Record<string, number | string>;
  getFontFamily: () => string;
  font: Record<string, FontFile>;
}

const holds = (font: GlyphFont, name: string) => Object.hasOwn(font.getRawGlyphMap(), name);

const plain = { fontWeight: 'normal', fontStyle: 'normal' } as const;

const useFont = (family: string, file: FontFile): boolean => {
  const [isThere, setIsThere] = useState(() => isFontThere(family));
  useEffect(() => {
    if (!isThere) fetchFont(family, file).then(() => setIsThere(true), notify);
  }, [isThere, family, file]);
  return isThere;
};

const drawn = (font: GlyphFont, aliases: Record<string, string> = {}): ComponentType<FontIconProps> => {
  const family = font.getFontFamily();
  return function FontIcon({
    name = '',
    size = 12,
    color = LEGACY_COLORS.defaultIconColor,
    style,
  }: FontIconProps) {
    const isThere = useFont(family, font.font[family]);
    const glyph = aliases[name] ?? name;
    if (!holds(font, glyph)) return null;
    const code = font.getRawGlyphMap()[glyph];
    return (
      <Text
        selectable={false}
        allowFontScaling={false}
        style={[{ fontSize: size, color }, style, { fontFamily: family, ...plain }]}
      >
        {isThere && (typeof code === 'number' ? String.fromCodePoint(code) : code)}
      </Text>
    );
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
