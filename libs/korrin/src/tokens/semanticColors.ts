/*
 * Spreads a small set of tones over the full tree of colours that components use. `semanticColors`
 * does no colour arithmetic: it places each tone under one or more keys, so changing one tone
 * changes all its places together. The types follow from the returned object: `SemanticColors` is
 * its shape and `ColorTokenName` the dotted path to each colour. A key added to the tree therefore
 * becomes a valid name without further work.
 */
import { DesignTokens as T } from './designTokens';

/** The tones of a theme, from which its semantic colours follow. */
export interface Tones {
  /**
   * `card` lies behind weak buttons and controls, and `well` behind focused controls and disabled
   * weak ones. `muted` serves disabled states, both as background and as the border of medium
   * controls.
   */
  surface: { page: string; raised: string; card: string; well: string; rail: string; muted: string };
  /**
   * `strong` also colours the icon in a disabled strong control, so it has to show up against
   * `interact.disabled`.
   */
  line: { soft: string; base: string; strong: string };
  text: { strong: string; base: string; medium: string; weak: string; disabled: string };
  /** Buttons, links and selected items. */
  interact: { base: string; hover: string; text: string; tint: string; tintHover: string; disabled: string };
  /**
   * Feeds `brandAccent` alone. Buttons and links take their colour from `interact`, so a theme can
   * have a green brand and blue buttons.
   */
  brand: { base: string; weak: string; medium: string };
  positive: StatusTones;
  warning: StatusTones;
  severeWarning: string;
  /**
   * `tag` doubles as the hover background of weak negative buttons and as the active medium one.
   * `text` stays the same on hover.
   */
  negative: StatusTones & { hover: string; text: string };
  info: { fill: string; line: string };
  dormant: string;
  /**
   * Passed through unchanged, so its keys become part of the colour names, such as
   * "accent.a.weak".
   */
  accents: Accents;
}

interface StatusTones {
  /** For icons, borders and strong backgrounds. */
  base: string;
  /** The colour of text on `base`. */
  on: string;
  /** `tag` and `banner` are backgrounds for text in the ordinary colour. */
  tag: string;
  banner: string;
}

/**
 * These letters are the keys of every `Accents` record. A new one fails to compile until the
 * themes supply its shades.
 */
type AccentLetter = 'a' | 'b' | 'c' | 'd' | 'e' | 'f' | 'g' | 'h' | 'i' | 'j' | 'k';
export type Accents = Record<AccentLetter, { base: string; weak: string }>;

/** Returns all colours of a theme. Components name a colour by its keys in this object, such as "default.text.medium.base". */
export const semanticColors = (tones: Tones) => {
  // Text on `interact.base` and `interact.hover` is white in all themes, so both tones must be
  // dark enough for it, in dark themes too. `interact.text` serves links, icons and borders alike,
  // with the same value on hover.
  const { surface, line, text, interact, brand, positive, warning, negative, info, dormant } = tones;
  return {
    default: {
      bg: {
        base: surface.page,
        weak: { base: surface.raised },
        medium: { base: surface.well },
        strong: { base: surface.rail, disabled: surface.muted },
      },
      border: { base: line.base, medium: { base: line.base }, strong: { base: line.strong } },
      text: {
        base: text.base,
        medium: { base: text.medium },
        strong: { base: text.strong },
        weak: { base: text.weak },
        disabled: text.disabled,
      },
      textIn: { base: T.ColorWhite },
    },
    interact: {
      text: {
        base: interact.text,
        hover: interact.text,
        disabled: text.disabled,
        weak: { active: interact.text },
      },
      textIn: { base: T.ColorWhite, hover: T.ColorWhite },
      icon: {
        weak: { base: text.medium, hover: text.strong },
        active: interact.text,
        focus: interact.text,
      },
      bg: {
        base: interact.base,
        hover: interact.hover,
        weak: { base: surface.card, hover: interact.tintHover },
      },
      border: { base: interact.text, hover: interact.text },
    },
    control: {
      bg: {
        weak: { base: surface.card, disabled: surface.well },
        medium: { disabled: surface.muted, active: interact.tint },
        strong: { base: interact.base, disabled: interact.disabled },
        active: interact.tint,
        disabled: surface.muted,
        focus: surface.well,
      },
      border: {
        weak: { base: line.soft },
        medium: { disabled: surface.muted, active: interact.text },
        strong: { base: interact.base },
        base: line.strong,
        active: interact.text,
        disabled: line.soft,
      },
      icon: { weak: { base: text.weak } },
      iconIn: { base: T.ColorWhite, active: T.ColorWhite, strong: { disabled: line.strong } },
    },
    positive: {
      bg: { base: positive.base, medium: { base: positive.tag }, strong: { base: positive.banner } },
      border: { base: positive.base },
      icon: { base: positive.base },
      textIn: { base: positive.on },
    },
    warning: {
      bg: { base: warning.base, medium: { base: warning.tag }, strong: { base: warning.banner } },
      border: { base: warning.base },
      textIn: { base: warning.on },
    },
    severeWarning: { bg: { base: tones.severeWarning } },
    negative: {
      bg: {
        base: negative.base,
        hover: negative.hover,
        weak: { base: surface.card, hover: negative.tag },
        medium: { base: negative.tag, active: negative.tag },
        strong: { base: negative.banner },
      },
      border: { base: negative.base, hover: negative.hover },
      icon: { base: negative.base },
      text: { base: negative.text, hover: negative.text },
      textIn: { base: negative.on, hover: negative.on },
    },
    info: { bg: { strong: { base: info.fill } }, border: { base: info.line } },
    inverse: { text: { base: T.ColorWhite }, icon: { strong: { base: T.ColorWhite } } },
    dormant: { bg: { base: dormant }, icon: { base: dormant }, border: { base: dormant } },
    brandAccent: {
      icon: { active: brand.base, weak: { active: brand.weak }, medium: { active: brand.medium } },
      border: { active: brand.base },
    },
    accent: tones.accents,
    transparent: '#00000000',
  };
};

/**
 * Taken from the return value, so the tree is written once. Removing or renaming a key there
 * breaks its users at compile time.
 */
export type SemanticColors = ReturnType<typeof semanticColors>;

/**
 * Walks the tree: a string ends a path, an object adds its key and a dot before the paths within.
 * So `{ text: { base: string; weak: { base: string } } }` gives "text.base" and "text.weak.base",
 * but not "text". The index at the end turns the mapped object into a union of those paths. A
 * value that may be undefined wouldn't count as a string and would break the recursion.
 */
type Leaves<Tree> = {
  [Key in keyof Tree & string]: Tree[Key] extends string ? Key : `${Key}.${Leaves<Tree[Key]>}`;
}[keyof Tree & string];

/** The names of a theme's colours, such as "default.text.medium.base". */
export type ColorTokenName = Leaves<SemanticColors>;
