/*
 * Builds the table of named text styles for both apps. Small helpers choose a size, family or
 * weight by app and platform, and a few base styles collect what several names share. Table
 * entries spread a base or a family first and then set their own properties, so the later ones
 * win. All of this is worked out once, when the module loads, and the helpers and bases must
 * therefore stand above the table.
 */
import { LETTER_SPACING } from '@korrin/domain/constants';
import { appSelect, platformSelect } from '@korrin/platform/build';
import { withFallback } from '@korrin/tokens/fonts';
import type { LegacyTheme } from '@korrin/tokens/legacy/themeTable';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS, SECTION_TAB_COLORS, TEXT_COLORS } from '@korrin/tokens/palettes';
import type { TextStyle } from 'react-native';

/**
 * The weights are strings, and `as const` keeps them as exact literals, which the `fontWeight`
 * type of React Native demands.
 */
export const FontWeight = { BOLD: 'bold', W_200: '200', W_300: '300', W_400: '400', W_600: '600' } as const;

/** The font sizes of the older layout. `tokens/fonts` has another table of the same name. */
export const FONT_SIZES = {
  announcement: 32,
  bigNumber: 28,
  heading: 24,
  sectionHeading: 20,
  default: 16,
  subheading: 16,
  medium: 14,
  captionLabel: 13,
  small: 13,
  smaller: 11,
  graphLabel: 9,
} as const;

/**
 * Styles that use this directly name a family in the browser too; those that go through
 * `phoneFamily` don't.
 */
export const FontFamily = { default: withFallback('ziriveduza') } as const;

/**
 * The same object under a second name, so a change to `LETTER_SPACING` shows in both.
 */
export const LetterSpacing = LETTER_SPACING;

/** The font size is fixed in the enterprise app. In Lumo, it depends on the size of the window when the app starts. */
const sized = (enterprise: number, lumo: number) => appSelect({ lumo: normalizedFontSize(lumo), enterprise });

/** Returns a font family for phones, and none in the browser, which uses its own font. */
const phoneFamily = (ios: string, android: string): TextStyle => {
  // Without a family, the key is left out altogether. Spreading `fontFamily: undefined` would wipe
  // out a family set before it.
  const fontFamily = platformSelect({ ios, android });
  return fontFamily ? { fontFamily } : {};
};

/**
 * The enterprise name comes first, and it counts only on Android: on iOS that app takes
 * `FontFamily.default`. For example, `brandFamily('ziriveduza_light', 'proximasoft')` gives Lumo
 * `proximasoft` on Android and `proxima soft` on iOS.
 */
const brandFamily = (enterpriseAndroid: string, lumoAndroid: string, lumoIos = 'proxima soft') =>
  appSelect({
    lumo: phoneFamily(lumoIos, lumoAndroid),
    enterprise: phoneFamily(FontFamily.default, enterpriseAndroid),
  });

/**
 * Takes the enterprise weight first, as `sized` does: `weight('300', '400')` is 300 there and 400
 * in Lumo.
 */
const weight = (enterprise: TextStyle['fontWeight'], lumo: TextStyle['fontWeight']) =>
  appSelect({ lumo, enterprise });

/**
 * The base of many entries, so a change here reaches each one that doesn't override it.
 * `announcement`, for instance, keeps the family and weight but replaces the size with a fixed 32,
 * which no longer depends on the window in Lumo.
 */
const body: TextStyle = {
  ...phoneFamily(FontFamily.default, FontFamily.default),
  fontSize: sized(16, 16),
  fontStyle: 'normal',
  fontWeight: FontWeight.W_400,
  color: LEGACY_COLORS.textColor,
};

/**
 * Unlike `body`, this sets the family on every platform. `unit` builds on it but goes back up to
 * size 16.
 */
const small: TextStyle = {
  fontFamily: FontFamily.default,
  fontSize: sized(13, 13),
  fontStyle: 'normal',
  fontWeight: FontWeight.W_400,
  color: LEGACY_COLORS.textColor,
};

/**
 * Has no colour, so whoever uses it directly has to add one. `activeTab` and `inactiveTab` differ
 * only in that.
 */
export const TAB_STYLE: TextStyle = {
  ...phoneFamily(FontFamily.default, 'ziriveduza_light'),
  fontSize: sized(16, 16),
  fontStyle: 'normal',
  fontWeight: FontWeight.W_300,
};

/**
 * The size is the same in both apps and ignores the window. Each drawer entry adds its colour, and
 * the section header also drops to 13.
 */
const drawer: TextStyle = { fontFamily: FontFamily.default, fontSize: 16, fontStyle: 'normal' };

/**
 * `stepTitleInactive` is this very object, not a copy, while the active title adds a weight of
 * 600. The size and alignment stay equal, so a step keeps its place when it becomes active.
 */
const stepTitle: TextStyle = {
  fontFamily: FontFamily.default,
  fontSize: 14,
  color: TEXT_COLORS.primary,
  textAlign: 'center',
};

/**
 * Calls `normalizedFontSize` directly, so this size is adapted in the enterprise app too, where
 * `sized` would keep it at 13.
 */
const pressable: TextStyle = {
  fontFamily: FontFamily.default,
  fontSize: normalizedFontSize(13),
  fontStyle: 'normal',
};

/**
 * `satisfies` checks each entry but keeps the exact names, from which `TextStyleName` is made; a
 * `Record<string, TextStyle>` annotation would accept any string as a name. Not every entry is a
 * whole style: `error` has only a colour, and the underline entries have only borders and padding,
 * so they are of use only together with another style.
 */
const styles = {
  default: body,
  secondary: { ...body, color: LEGACY_COLORS.secondaryTextColor },
  defaultBold: { ...body, fontWeight: FontWeight.W_600 },
  defaultSpacedLines: { ...body, lineHeight: 22 },
  title: {
    ...brandFamily('ziriveduza_light', 'proximasoft_medium'),
    fontSize: sized(28, 32),
    fontStyle: 'normal',
    fontWeight: weight('300', '400'),
    color: LEGACY_COLORS.titleColor,
  },
  heading: {
    ...brandFamily('ziriveduza_light', 'proximasoft'),
    fontSize: sized(20, 24),
    fontStyle: 'normal',
    fontWeight: weight('300', '400'),
    color: LEGACY_COLORS.headingColor,
    lineHeight: 30,
  },
  subheading: {
    ...brandFamily('ziriveduza_light', 'proximasoft_medium'),
    fontSize: sized(18, 19),
    fontStyle: 'normal',
    fontWeight: weight('300', '400'),
    color: LEGACY_COLORS.subheadingColor,
  },
  accordianHeader: {
    fontFamily: FontFamily.default,
    fontSize: 18,
    fontStyle: 'normal',
    fontWeight: 'normal',
    color: LEGACY_COLORS.subheadingColor,
  },
  error: { color: LEGACY_COLORS.errorTextColor },
  activeTab: { ...TAB_STYLE, color: SECTION_TAB_COLORS.selected },
  inactiveTab: { ...TAB_STYLE, color: SECTION_TAB_COLORS.unselected },
  activeUnderlineStyle: { borderBottomWidth: 3, borderBottomColor: SECTION_TAB_COLORS.selected },
  inactiveUnderlineStyle: {
    paddingBottom: 8,
    borderBottomWidth: 1,
    borderBottomColor: SECTION_TAB_COLORS.underline,
  },
  announcement: { ...body, fontSize: FONT_SIZES.announcement },
  small,
  smallLight: { ...small, fontWeight: FontWeight.W_300 },
  smallBold: { ...small, fontWeight: FontWeight.W_600 },
  smallSecondary: { ...small, color: LEGACY_COLORS.secondaryTextColor },
  label: {
    fontFamily: FontFamily.default,
    fontSize: sized(13, 11),
    fontStyle: 'normal',
    fontWeight: FontWeight.W_400,
    letterSpacing: LETTER_SPACING.allCaps,
    color: appSelect({ lumo: LEGACY_COLORS.secondaryTextColor, enterprise: TEXT_COLORS.secondary }),
  },
  bigNumber: {
    ...brandFamily('ziriveduza_extralight', 'proximasoft'),
    fontSize: sized(32, 32),
    fontStyle: 'normal',
    fontWeight: weight('300', '600'),
    color: LEGACY_COLORS.displayNumberColor,
  },
  monospace: {
    ...phoneFamily('Courier New', 'monospace'),
    fontSize: sized(13, 13),
    color: appSelect({ lumo: LEGACY_COLORS.secondaryTextColor, enterprise: LEGACY_COLORS.textColor }),
  },
  graphLabel: {
    ...phoneFamily(FontFamily.default, FontFamily.default),
    fontSize: sized(9, 9),
    fontStyle: 'normal',
    fontWeight: FontWeight.W_400,
    color: LEGACY_COLORS.textColor,
  },
  timePicker: {
    ...brandFamily(FontFamily.default, 'proximasoft_medium', 'ProximaSoft-Medium'),
    fontSize: normalizedFontSize(13),
    letterSpacing: LETTER_SPACING.allCaps,
    color: appSelect({ lumo: LEGACY_COLORS.primaryButton, enterprise: TEXT_COLORS.link }),
  },
  header: { ...body, fontSize: FONT_SIZES.heading },
  subheader: { ...body, fontSize: 19, letterSpacing: LetterSpacing.subheaders },
  tableHeader: { fontFamily: FontFamily.default, fontSize: 14, color: TEXT_COLORS.secondary },
  subheaderSuperScript: { ...body, fontSize: 15, lineHeight: 40, color: TEXT_COLORS.red },
  drawerSectionHeader: { ...drawer, fontSize: 13, letterSpacing: 1, color: TEXT_COLORS.secondary },
  drawerRowTitle: { ...drawer, color: TEXT_COLORS.white },
  drawerScreenTitle: { ...drawer, color: TEXT_COLORS.white, textAlign: 'center' },
  instructionsHeader: {
    fontFamily: FontFamily.default,
    fontSize: FONT_SIZES.small,
    textTransform: 'uppercase',
    color: TEXT_COLORS.secondary,
  },
  navigation: { ...body, fontSize: FONT_SIZES.heading, color: TEXT_COLORS.heading },
  formTextInputTitle: {
    fontFamily: FontFamily.default,
    fontSize: FONT_SIZES.small,
    fontStyle: 'normal',
    letterSpacing: 0.5,
    color: TEXT_COLORS.secondary,
  },
  stepTitleActive: { ...stepTitle, fontWeight: FontWeight.W_600 },
  stepTitleInactive: stepTitle,
  textInput: {
    fontFamily: FontFamily.default,
    fontSize: FONT_SIZES.default,
    fontStyle: 'normal',
    color: TEXT_COLORS.textInput,
  },
  unit: { ...small, fontSize: 16, fontWeight: FontWeight.W_300 },
  pressable: { ...pressable, color: TEXT_COLORS.link },
  pressableAdjacent: { ...pressable, color: LEGACY_COLORS.textColor },
} satisfies Record<string, TextStyle>;

/** The named text styles. Their colours don't follow the theme: `KvoText` replaces them with those of the theme. */
export const TEXT_STYLES: Record<keyof typeof styles, TextStyle> = styles;

/** Includes text styles that only a theme defines. They have nothing but a colour. */
export type TextStyleName = keyof typeof styles | keyof LegacyTheme['text'];
