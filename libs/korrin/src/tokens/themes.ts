/*
 * Builds the themes of both flavours when the module loads, from tones that are combined by
 * spreading. `light` or `dark` supplies the neutral and status tones, a purple or blue set adds
 * `interact` and `brand`, and further sets replace single groups. `theme` then turns the result
 * into semantic colours and adds the sizes, which are the same in all themes. Spreads go one level
 * deep and the last one wins, so a set must hold its whole group and stand after the one it
 * replaces.
 */
import { sizeTokens, DesignTokens as T } from './designTokens';
import { type Accents, type SemanticColors, semanticColors, type Tones } from './semanticColors';

/** What a component reads through the design system's `useTheme`. */
export type QuellonTheme = typeof sizeTokens & { color: SemanticColors };

/**
 * `Tones` requires `interact` and `brand`, so a theme that forgets its purple or blue set doesn't
 * compile.
 */
const theme = (tones: Tones): QuellonTheme => ({ ...sizeTokens, color: semanticColors(tones) });

/** The colour at a lower opacity, for tints that work on any dark surface. */
const faded = (color: string, alpha: string) => `${color.slice(0, 7)}${alpha}`;

/**
 * Position matters, because `light` and `dark` pick shades by index: `light` takes the first as
 * `weak` and the third as `base`, `dark` takes the second as `base` and fades the third for
 * `weak`. The neutral greys fill `k`.
 */
const accentTokens = {
  a: [T.ColorAccentA1, T.ColorAccentA2, T.ColorAccentA3],
  b: [T.ColorAccentB1, T.ColorAccentB2, T.ColorAccentB3],
  c: [T.ColorAccentC1, T.ColorAccentC2, T.ColorAccentC3],
  d: [T.ColorAccentD1, T.ColorAccentD2, T.ColorAccentD3],
  e: [T.ColorAccentE1, T.ColorAccentE2, T.ColorAccentE3],
  f: [T.ColorAccentF1, T.ColorAccentF2, T.ColorAccentF3],
  g: [T.ColorAccentG1, T.ColorAccentG2, T.ColorAccentG3],
  h: [T.ColorAccentH1, T.ColorAccentH2, T.ColorAccentH3],
  i: [T.ColorAccentI1, T.ColorAccentI2, T.ColorAccentI3],
  j: [T.ColorAccentJ1, T.ColorAccentJ2, T.ColorAccentJ3],
  k: [T.ColorNeutral4, T.ColorNeutral7, T.ColorNeutral13],
};

/**
 * Applies one choice of shades to each letter. The keys are written out so that the compiler
 * notices a missing one, which a loop over the keys would hide.
 */
const accents = (pick: (shades: string[]) => Accents['a']): Accents => ({
  a: pick(accentTokens.a),
  b: pick(accentTokens.b),
  c: pick(accentTokens.c),
  d: pick(accentTokens.d),
  e: pick(accentTokens.e),
  f: pick(accentTokens.f),
  g: pick(accentTokens.g),
  h: pick(accentTokens.h),
  i: pick(accentTokens.i),
  j: pick(accentTokens.j),
  k: pick(accentTokens.k),
});

/**
 * `interact` and `brand` are left out because they differ by flavour.
 */
const light: Omit<Tones, 'interact' | 'brand'> = {
  surface: {
    page: T.ColorNeutral3,
    raised: T.ColorWhite,
    card: T.ColorWhite,
    well: T.ColorNeutral2,
    rail: T.ColorNeutral8,
    muted: T.ColorNeutral4,
  },
  line: { soft: T.ColorNeutral4, base: T.ColorNeutral5, strong: T.ColorNeutral7 },
  text: {
    strong: T.ColorNeutral16,
    base: T.ColorNeutral15,
    medium: T.ColorNeutral12,
    weak: T.ColorNeutral11,
    disabled: T.ColorNeutral7,
  },
  positive: { base: T.ColorGreen8, on: T.ColorWhite, tag: T.ColorGreen2, banner: T.ColorGreen1 },
  warning: { base: T.ColorYellow5, on: T.ColorNeutral16, tag: T.ColorYellow2, banner: T.ColorYellow1 },
  severeWarning: '#e8833aff',
  negative: {
    base: T.ColorRed8,
    hover: T.ColorRed9,
    text: T.ColorRed9,
    on: T.ColorWhite,
    tag: T.ColorRed2,
    banner: T.ColorRed1,
  },
  info: { fill: T.ColorBlue1, line: T.ColorBlue6 },
  dormant: T.ColorNeutral6,
  accents: accents(([weak = '', , base = '']) => ({ base, weak })),
};

const darkCard = '#1b1f24ff';

/**
 * The tags are faded colours, so the surface beneath shows through, while the banners are opaque.
 * `faded` keeps the first seven characters and appends the alpha: '#1b1f24ff' with '59' becomes
 * '#1b1f2459', about 35% opaque. It needs colours that start as `#rrggbb`.
 */
const dark: Omit<Tones, 'interact' | 'brand'> = {
  surface: {
    page: T.ColorNeutral17,
    raised: T.ColorNeutral16,
    card: darkCard,
    well: '#15191dff',
    rail: T.ColorNeutral13,
    muted: T.ColorNeutral15,
  },
  line: { soft: '#2c3238ff', base: T.ColorNeutral14, strong: T.ColorNeutral12 },
  text: {
    strong: T.ColorWhite,
    base: T.ColorNeutral4,
    medium: T.ColorNeutral7,
    weak: T.ColorNeutral8,
    disabled: T.ColorNeutral12,
  },
  positive: {
    base: T.ColorGreen6,
    on: T.ColorNeutral17,
    tag: faded(T.ColorGreen7, '59'),
    banner: '#1f3018ff',
  },
  warning: {
    base: T.ColorYellow5,
    on: T.ColorNeutral17,
    tag: faded(T.ColorYellow7, '59'),
    banner: '#332b12ff',
  },
  severeWarning: '#e8833aff',
  negative: {
    base: T.ColorRed7,
    hover: T.ColorRed8,
    text: T.ColorRed5,
    on: T.ColorWhite,
    tag: faded(T.ColorRed7, '59'),
    banner: '#3a1f1bff',
  },
  info: { fill: '#1c2a42ff', line: T.ColorBlue6 },
  dormant: T.ColorNeutral10,
  accents: accents(([, base = '', full = '']) => ({ base, weak: faded(full, '59') })),
};

const purpleOnLight = {
  interact: {
    base: T.ColorPurple8,
    hover: T.ColorPurple9,
    text: T.ColorPurple8,
    tint: T.ColorPurple2,
    tintHover: T.ColorPurple2,
    disabled: T.ColorPurple4,
  },
  brand: { base: T.ColorPurple8, weak: T.ColorPurple6, medium: T.ColorPurple8 },
};

/**
 * `text` is much lighter than `base`: it has to be read on a dark surface, while `base` lies
 * behind white text. The alpha '66' is 102 of 255, so a disabled button is 40% opaque.
 */
const purpleOnDark = {
  interact: {
    base: T.ColorPurple7,
    hover: T.ColorPurple8,
    text: T.ColorPurple4,
    tint: faded(T.ColorPurple7, '59'),
    // Opaque, because a pressed button has this colour in its background and border. A tint would be stronger where they overlap.
    tintHover: '#3a3764ff',
    disabled: faded(T.ColorPurple7, '66'),
  },
  brand: { base: T.ColorPurple6, weak: T.ColorPurple8, medium: T.ColorPurple5 },
};

/**
 * Here the brand is green while the controls are blue, unlike the purple sets, where both share a
 * hue.
 */
const blueOnLight = {
  interact: {
    base: T.ColorBlue8,
    hover: T.ColorBlue9,
    text: T.ColorBlue9,
    tint: T.ColorBlue2,
    tintHover: T.ColorBlue2,
    disabled: T.ColorBlue4,
  },
  brand: { base: T.ColorGreen8, weak: T.ColorGreen7, medium: T.ColorGreen8 },
};

/**
 * `tintHover` is opaque for the same reason as in `purpleOnDark`.
 */
const blueOnDark = {
  interact: {
    base: T.ColorBlue8,
    hover: T.ColorBlue9,
    text: T.ColorBlue5,
    tint: faded(T.ColorBlue7, '59'),
    tintHover: '#2a4167ff',
    disabled: faded(T.ColorBlue7, '66'),
  },
  brand: { base: T.ColorGreen7, weak: T.ColorGreen8, medium: T.ColorGreen5 },
};

/** Blue in place of green for "good", because red-green colour-blind users can tell blue from red. */
const blueForGood = {
  light: {
    positive: { base: T.ColorBlue8, on: T.ColorWhite, tag: T.ColorBlue2, banner: T.ColorBlue1 },
  },
  dark: {
    positive: {
      base: T.ColorBlue6,
      on: T.ColorNeutral17,
      tag: faded(T.ColorBlue7, '59'),
      banner: '#1c2a42ff',
    },
  },
};
/**
 * Replaces the green brand of the blue sets. The purple themes have no green in their brand and
 * don't use it.
 */
const blueBrand = {
  light: { brand: { base: T.ColorBlue8, weak: T.ColorBlue7, medium: T.ColorBlue8 } },
  dark: { brand: { base: T.ColorBlue7, weak: T.ColorBlue8, medium: T.ColorBlue5 } },
};

/**
 * Copies the other dark surfaces because this `surface` replaces the earlier one whole. Cards,
 * raised areas and the rail keep their dark greys and so stand out from the black page.
 */
const trueBlack = { surface: { ...dark.surface, page: T.ColorBlack, well: T.ColorBlack } };

/**
 * The "Legacy" themes keep green for `positive`. Their counterparts without that word show it in
 * blue.
 */
export const lumoLegacyLightTheme = theme({ ...light, ...purpleOnLight });
export const lumoLightTheme = theme({ ...light, ...purpleOnLight, ...blueForGood.light });
export const lumoLegacyDarkTheme = theme({ ...dark, ...purpleOnDark });
export const lumoDarkTheme = theme({ ...dark, ...purpleOnDark, ...blueForGood.dark });
/**
 * Made from the same sets as the legacy dark theme, so "good" is green here too.
 */
export const lumoAmoledTheme = theme({ ...dark, ...purpleOnDark, ...trueBlack });

export const enterpriseLegacyLightTheme = theme({ ...light, ...blueOnLight });
/**
 * `blueBrand` has to come after `blueOnLight`, or the green brand would win.
 */
export const enterpriseLightTheme = theme({
  ...light,
  ...blueOnLight,
  ...blueForGood.light,
  ...blueBrand.light,
});
export const enterpriseLegacyDarkTheme = theme({ ...dark, ...blueOnDark });
export const enterpriseDarkTheme = theme({
  ...dark,
  ...blueOnDark,
  ...blueForGood.dark,
  ...blueBrand.dark,
});
/**
 * Keeps both the green brand and the green `positive`, as neither blue replacement is spread here.
 */
export const enterpriseAmoledTheme = theme({ ...dark, ...blueOnDark, ...trueBlack });
