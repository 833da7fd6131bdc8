import createIconSetFromIcoMoon from '@expo/vector-icons/createIconSetFromIcoMoon';
import { notify } from '@korrin/platform/crashReports';
import { fetchFont, isFontThere, untilFetched } from '@korrin/platform/iconFont';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ComponentType, useEffect, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { selection } from './fonts/selection';
import fontFile from './fonts/tavicons.ttf';
import { iconsInUse } from './iconsInUse';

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

type GlyphFonts = Partial<Record<IconLibrary, GlyphFont>>;

const holds = (font: GlyphFont | undefined, name: string) =>
  font !== undefined && Object.hasOwn(font.getRawGlyphMap(), name);

/** Fonts whose glyphs are known from the start. For any other glyph, the published fonts are loaded first. */
const fontsAtHand: GlyphFonts = { IcoMoon: OwnGlyphs, ...iconsInUse };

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
  const [fetched, setFetched] = useState<string>();
  const isThere = family !== undefined && (fetched === family || isFontThere(family));
  useEffect(() => {
    if (font && family && !isThere)
      fetchFont(family, font.font[family]).then(() => setFetched(family), notify);
  }, [isThere, family, font]);
  return isThere;
};

const glyphIn = (library: IconLibrary, name: string) =>
  library === 'IonIcon' ? (olderNames[name] ?? name) : name;

const drawn = (library: IconLibrary): ComponentType<FontIconProps> =>
  function FontIcon({ name = '', size = 12, color = LEGACY_COLORS.defaultIconColor, style }: FontIconProps) {
    const glyph = glyphIn(library, name);
    const isAtHand = library === 'IcoMoon' || holds(fontsAtHand[library], glyph);
    const fonts: GlyphFonts | undefined = usePublishedFonts(!isAtHand);
    const font = (isAtHand ? fontsAtHand : fonts)?.[library];
    const isThere = useFont(font);
    if (font && !holds(font, glyph)) return null;
    const code = font?.getRawGlyphMap()[glyph];
    return (
      <Text
        aria-hidden
        selectable={false}
        allowFontScaling={false}
        style={[
          { fontSize: size, color },
          // Keeps the icon's place until its font has loaded, so that nothing moves and a button can already be pressed.
          !isThere && { width: size, height: size },
          style,
          { fontFamily: font?.getFontFamily(), ...plain },
        ]}
      >
        {isThere && (typeof code === 'number' ? String.fromCodePoint(code) : code)}
      </Text>
    );
  };

export const iconLibraryMapping: Record<IconLibrary, ComponentType<FontIconProps>> = {
  IonIcon: drawn('IonIcon'),
  FontAwesomeIcon: drawn('FontAwesomeIcon'),
  MaterialIcon: drawn('MaterialIcon'),
  MaterialCommunityIcon: drawn('MaterialCommunityIcon'),
  IcoMoon: drawn('IcoMoon'),
};

/** If several fonts contain a glyph, the first font in this list is used. */
const libraries = ['IcoMoon', 'MaterialIcon', 'FontAwesomeIcon', 'IonIcon', 'MaterialCommunityIcon'] as const;

const libraryIn = (fonts: GlyphFonts, name: string) =>
  libraries.find((library) => holds(fonts[library], glyphIn(library, name)));

/** Returns the name of the first font that contains this glyph; null if none of the loaded fonts does. */
export const iconLibraryForIconName = (name: string, fonts = published): IconLibrary | null =>
  libraryIn(fontsAtHand, name) ?? libraryIn(fonts ?? {}, name) ?? null;

/** Keeps the place of a glyph until the published fonts have loaded. */
const PendingGlyph = ({ size = 12, style }: FontIconProps) => (
  <Text style={[{ fontSize: size, width: size, height: size }, style]} />
);

/** Returns the component that draws the glyph of this name; `undefined` if no font contains the glyph. */
export const useGlyph = (name = ''): ComponentType<FontIconProps> | undefined => {
  const isMissing = name !== '' && !libraryIn(fontsAtHand, name);
  const fonts = usePublishedFonts(isMissing);
  if (isMissing && !fonts) return PendingGlyph;
  const library = iconLibraryForIconName(name, fonts);
  return library ? iconLibraryMapping[library] : undefined;
};
