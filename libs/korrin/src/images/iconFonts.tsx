import createIconSetFromIcoMoon from '@expo/vector-icons/createIconSetFromIcoMoon';
import { notify } from '@korrin/platform/crashReports';
import { fetchFont, isFontThere, untilFetched } from '@korrin/platform/iconFont';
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

type PublishedFonts = typeof import('./publishedFonts').publishedFonts;
type IconLibrary = keyof PublishedFonts | 'IcoMoon';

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

let published: PublishedFonts | undefined;

export const fetchPublishedFonts = async (): Promise<PublishedFonts> => {
  published ??= (await untilFetched(() => import('./publishedFonts'))).publishedFonts;
  return published;
};

const usePublishedFonts = (isNeeded: boolean): PublishedFonts | undefined => {
  const [fonts, setFonts] = useState(() => published);
  const isMissing = isNeeded && !fonts;
  useEffect(() => {
    if (isMissing) fetchPublishedFonts().then(setFonts, notify);
  }, [isMissing]);
  return fonts;
};

const useFont = (font?: GlyphFont): boolean => {
  const family = font?.getFontFamily();
  const [isThere, setIsThere] = useState(() => family !== undefined && isFontThere(family));
  useEffect(() => {
    if (font && family && !isThere) fetchFont(family, font.font[family]).then(() => setIsThere(true), notify);
  }, [isThere, family, font]);
  return isThere;
};

const drawn = (library: IconLibrary, aliases: Record<string, string> = {}): ComponentType<FontIconProps> =>
  function FontIcon({ name = '', size = 12, color = LEGACY_COLORS.defaultIconColor, style }: FontIconProps) {
    const fonts = usePublishedFonts(library !== 'IcoMoon');
    const font: GlyphFont | undefined = library === 'IcoMoon' ? OwnGlyphs : fonts?.[library];
    const isThere = useFont(font);
    const glyph = aliases[name] ?? name;
    if (font && !holds(font, glyph)) return null;
    const code = font?.getRawGlyphMap()[glyph];
    return (
      <Text
        aria-hidden
        selectable={false}
        allowFontScaling={false}
        style={[{ fontSize: size, color }, style, { fontFamily: font?.getFontFamily(), ...plain }]}
      >
        {isThere && (typeof code === 'number' ? String.fromCodePoint(code) : code)}
      </Text>
    );
  };

export const iconLibraryMapping: Record<IconLibrary, ComponentType<FontIconProps>> = {
  IonIcon: drawn('IonIcon', olderNames),
  FontAwesomeIcon: drawn('FontAwesomeIcon'),
  MaterialIcon: drawn('MaterialIcon'),
  MaterialCommunityIcon: drawn('MaterialCommunityIcon'),
  IcoMoon: drawn('IcoMoon'),
};

/** The first font that holds a glyph of exactly this name. Before the published fonts are there it's only our own. */
export const iconLibraryForIconName = (name: string, fonts = published): IconLibrary | null => {
  if (holds(OwnGlyphs, name)) return 'IcoMoon';
  if (!fonts) return null;
  if (holds(fonts.MaterialIcon, name)) return 'MaterialIcon';
  if (holds(fonts.FontAwesomeIcon, name)) return 'FontAwesomeIcon';
  if (holds(fonts.IonIcon, olderNames[name] ?? name)) return 'IonIcon';
  return holds(fonts.MaterialCommunityIcon, name) ? 'MaterialCommunityIcon' : null;
};

/** The place of a glyph whose font isn't known yet. */
const PendingGlyph = ({ size = 12, style }: FontIconProps) => <Text style={[{ fontSize: size }, style]} />;

/** What draws the glyph of this name, if any font holds it. */
export const useGlyph = (name?: string): ComponentType<FontIconProps> | undefined => {
  const isOurs = name !== undefined && holds(OwnGlyphs, name);
  const isAsked = Boolean(name) && !isOurs;
  const fonts = usePublishedFonts(isAsked);
  if (isAsked && !fonts) return PendingGlyph;
  const library = name ? iconLibraryForIconName(name, fonts) : null;
  return library ? iconLibraryMapping[library] : undefined;
};
