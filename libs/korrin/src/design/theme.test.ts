/*
 * Checks the lookup of colours by name, and then the themes themselves: they may differ in colours
 * only, and their texts must stand out from the surfaces below them. The contrast is worked out
 * here from the hex values, in three helpers that build on each other.
 */
import { DesignTokens } from '@korrin/tokens/designTokens';
import * as themes from '@korrin/tokens/themes';
import { expect, it } from 'vitest';
import { getColorFromTokenName } from './theme';

const { lumoLegacyDarkTheme: dark, lumoLegacyLightTheme: light } = themes;

it('resolves leaves only', () => {
  expect(getColorFromTokenName('default.text.medium.base', light)).toBe(light.color.default.text.medium.base);
  expect(getColorFromTokenName('transparent', dark)).toBe('#00000000');
  expect(getColorFromTokenName('accent.k.weak', dark)).toMatch(/^#[0-9a-f]{8}$/);
  // These end at a group, at a missing leaf, beyond a leaf, and at an inherited property, which
  // `Object.hasOwn` refuses.
  const unknown = [
    'default.text',
    'default.text.hover',
    'default.text.base.length',
    'toString',
    '',
    undefined,
  ];
  for (const name of unknown) expect(getColorFromTokenName(name, light)).toBeUndefined();
});

it('changes colours with the theme and no size', () => {
  const { color: _, ...lightSizes } = light;
  const { color: __, ...darkSizes } = dark;
  expect(darkSizes).toEqual(lightSizes);
  expect(dark.color.default.text.base).not.toBe(light.color.default.text.base);
});

/**
 * Skips the "#" and ignores an alpha channel: "#049FD9" gives 4, 159 and 217, each divided by 255.
 */
const channels = (color: string) => [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16) / 255);
/**
 * The relative luminance as WCAG defines it, from 0 for black to 1 for white.
 */
const luminance = (color: string) => {
  const [red = 0, green = 0, blue = 0] = channels(color).map((c) =>
    c <= 0.03928 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
};
/**
 * Sorted, so the order of the arguments doesn't matter. The result runs from 1 for equal colours
 * to 21 for black on white.
 */
const contrast = (one: string, other: string) => {
  const [low = 0, high = 0] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (high + 0.05) / (low + 0.05);
};

// Runs for each export of the themes module, so a new theme is checked without a change here.
it.each(Object.entries(themes))('%s can be read', (_, { color }) => {
  for (const surface of [color.default.bg.base, color.default.bg.weak.base, color.control.bg.weak.base]) {
    expect(contrast(color.default.text.base, surface)).toBeGreaterThan(7);
    expect(contrast(color.default.text.medium.base, surface)).toBeGreaterThan(4.5);
    expect(contrast(color.interact.text.base, surface)).toBeGreaterThan(4.5);
    expect(contrast(color.negative.text.base, surface)).toBeGreaterThan(4.5);
  }
  expect(contrast(color.interact.textIn.base, color.interact.bg.base)).toBeGreaterThan(4.5);
  expect(contrast(color.default.textIn.base, color.brandAccent.icon.active)).toBeGreaterThan(3);
});

it('has the whole table of raw values', () => {
  expect(Object.keys(DesignTokens)).toHaveLength(362);
  expect(DesignTokens.ColorsChartHeat10).toBe('#049FD9');
  expect(DesignTokens.ColorsChartHeat9).toBe('#049FD9E6');
});
