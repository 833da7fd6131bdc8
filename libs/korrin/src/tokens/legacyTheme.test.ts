/*
 * Checks which table each flavour shows for a theme name, how sizes follow the window, and how a
 * style key is left out. Each test loads the theme module through `loadBuild` for one flavour. The
 * window size and colour scheme come from the shared `device` object, which the mocked platform
 * module reads at every call, so a test can change the device after loading.
 */
import { loadBuild } from '@test/loadBuild';
import { beforeEach, describe, expect, it, vi } from 'vitest';

/**
 * Vitest moves `vi.mock` above the imports, and `vi.hoisted` takes this object along so that the
 * mock can refer to it. The cast lets tests assign 'dark' or null later.
 */
const device = vi.hoisted(() => ({ width: 375, height: 667, scheme: 'light' as 'light' | 'dark' | null }));
vi.mock('@korrin/platform/window', () => ({
  getWindowSize: () => ({ width: device.width, height: device.height }),
  getColorScheme: () => device.scheme,
}));

const load = (flavour: 'lumo' | 'enterprise') => loadBuild({ flavour }, () => import('./legacyTheme'));

// Changes the object in place, because the mock holds on to this one. Without the reset, a null
// scheme or another width would leak into the next test.
beforeEach(() => Object.assign(device, { width: 375, height: 667, scheme: 'light' }));

describe('theme tables', () => {
  // A missing name and the unknown 'blue' both reach the default branch, so they give the light
  // table. Colours are compared as strings, so letter case counts.
  it.each([
    ['lumo', undefined, '#FFFFFF', 'light', '#16E4D8'],
    ['lumo', 'blue', '#FFFFFF', 'light', '#16E4D8'],
    ['lumo', 'darkDtmaly', '#1B1B1E', 'dark', '#16E4D8'],
    ['lumo', 'amoled', '#000000', 'dark', '#16E4D8'],
    ['enterprise', 'light', '#FFFFFF', 'light', '#67B346'],
    ['enterprise', 'lightDtmaly', '#FFFFFF', 'light', '#67b2fc'],
    ['enterprise', 'darkDtmaly', '#161716', 'dark', '#67b2fc'],
    ['enterprise', 'amoled', '#000000', 'dark', '#79CE4E'],
  ] as const)('%s %s', async (flavour, theme, background, mode, online) => {
    const { themeColors, themeMode } = await load(flavour);
    expect(themeColors(theme).navigation.backgroundPrimary).toBe(background);
    expect(themeMode(theme)).toBe(mode);
    expect(themeColors(theme).status.online.color).toBe(online);
  });

  // `toBe` asks for the same object, not equal colours: one table stands under both keys.
  it('has no colour-blind tables of its own in the small-business flavour', async () => {
    const { themeColors } = await load('lumo');
    expect(themeColors('lightDtmaly')).toBe(themeColors('light'));
    expect(themeColors('darkDtmaly')).toBe(themeColors('dark'));
  });

  it('follows the device for "system"', async () => {
    const { themeColors } = await load('enterprise');
    device.scheme = 'dark';
    expect(themeColors('system')).toBe(themeColors('dark'));
    device.scheme = null;
    expect(themeColors('system')).toBe(themeColors('light'));
  });

  // `status` must be the same object in both themes, while the amoled navigation differs from the
  // dark one. That shows that only the replaced branch was copied.
  it('derives a theme without touching the one beneath it', async () => {
    const { themeColors } = await load('enterprise');
    const dark = themeColors('dark');
    const amoled = themeColors('amoled');
    expect(amoled.modal.background).toBe('#161716');
    expect(amoled.status).toBe(dark.status);
    expect(themeColors('darkDtmaly').status.offline).toBe(dark.status.offline);
  });
});

describe('sizes', () => {
  // The middle step multiplies by 1.15 and the top one by 1.33, then rounds: 16 gives 18.4, so 18,
  // and 21.28, so 21. Up to a width of 375 the size comes back unrounded, as 12.5 shows.
  it.each([
    [16, 375, 16],
    [16, 376, 18],
    [16, 767, 18],
    [16, 768, 21],
    [10, 400, 12],
    [12.5, 320, 12.5],
  ])('font size %d in a window %d wide is %d', async (size, width, expected) => {
    const { normalizedFontSize } = await load('lumo');
    device.width = width;
    expect(normalizedFontSize(size)).toBe(expected);
  });

  it('chooses by the height and by the width of the window', async () => {
    const { sizeSelect, sizeSelectWidth } = await load('lumo');
    // `Parameters` reads the last overload, the one in which `default` may be missing. The call
    // with just `small` depends on that.
    const byHeight = (height: number, options: Parameters<typeof sizeSelect>[0]) => {
      device.height = height;
      return sizeSelect(options);
    };
    expect(byHeight(600, { default: 230, small: 160 })).toBe(160);
    expect(byHeight(601, { default: 230, small: 160 })).toBe(230);
    // A height of 1000 is still 'large', which has no option here, so the null default is
    // returned. At 1001 the null of `extraLarge` counts as a choice and isn't replaced by 1.
    expect(byHeight(1000, { default: null, extraLarge: '60%' })).toBeNull();
    expect(byHeight(1001, { default: 1, extraLarge: null })).toBeNull();
    expect(byHeight(800, { small: 8 })).toBeUndefined();
    const bands = { small: 'small', medium: 'medium', large: 'large', extraLarge: 'extraLarge' };
    // Upper limits belong to their band, so 768 is still 'large' here, although
    // `normalizedFontSize` already takes its biggest step at 768.
    const byWidth = [320, 375, 376, 768, 769].map((width) => {
      device.width = width;
      return sizeSelectWidth(bands);
    });
    expect(byWidth).toEqual(['small', 'medium', 'large', 'large', 'extraLarge']);
  });
});

it('keeps 0 and leaves out nothing in a style key', async () => {
  const { defineStyleKey } = await load('lumo');
  expect(defineStyleKey('height', 0)).toEqual({ height: 0 });
  expect(defineStyleKey('height', null)).toEqual({});
});
