/*
 * Checks constants that are computed while their module loads, from the flavour, the platform and
 * the window's height. Cases that vary these load the module through `loadBuild`, with any mock
 * registered first. The country list and the name pattern are imported directly.
 */
import { loadBuild } from '@test/loadBuild';
import { afterEach, expect, it, vi } from 'vitest';
import { NAME_VALIDATION_REGEX } from './constants';
import { COUNTRIES } from './countries';

/**
 * A function, so that the import starts when `loadBuild` calls it and not when the tests are read.
 */
const load = () => import('./constants');

// A mock registered with `doMock` stays in force for later imports, so it would leak into the next
// case.
afterEach(() => vi.doUnmock('@korrin/platform/window'));

it.each([
  ['lumo', 4, 14, 'DEVICE_WORD', 'HARDWARE_WORD', 7],
  ['enterprise', 15, 8, 'CLIENT_WORD', 'DEVICES_WORD', 10],
] as const)('differs in the %s flavour', async (flavour, ssids, radio, client, devices, colours) => {
  const build = await loadBuild({ flavour }, load);
  expect([build.MAX_SSIDS, build.RADIO_BUTTON_SIZE, build.CLIENT, build.DEVICES]).toEqual([
    ssids,
    radio,
    client,
    devices,
  ]);
  expect(build.pieColors).toHaveLength(colours);
});

// The left padding is four spacing steps: 4 × 32 = 128 on the web, 4 × 16 = 64 on phones.
it.each([
  ['web', 300, 128, 34],
  ['ios', 160, 64, 24],
  ['android', 160, 64, 24],
] as const)('gives charts their room on %s', async (os, height, left, bottom) => {
  const build = await loadBuild({ os }, load);
  expect(build.DEFAULT_CHART_HEIGHT).toBe(height);
  expect(build.LINE_CHART_PADDING).toEqual({ left, top: 24, bottom, right: 16 });
  expect(build.FULL_WIDTH_LINE_CHART_PADDING.left).toBe(left);
});

// 600 still counts as a small window. A height of 0 is replaced by the fallback of 667, which
// gives the large margin.
it.each([
  [600, 24],
  [601, 60],
  [0, 60],
])('keeps buttons close to the edge of a window %i high', async (height, margin) => {
  vi.doMock('@korrin/platform/window', () => ({ getWindowSize: () => ({ width: 320, height }) }));
  const { BUTTON_SIZING } = await loadBuild({}, load);
  expect(BUTTON_SIZING.roundedButtonMarginBottom).toBe(margin);
});

it('lists the countries by their names', () => {
  const codes = Object.keys(COUNTRIES);
  expect([codes.length, codes[0], codes.at(-1)]).toEqual([246, 'AF', 'ZW']);
  expect(codes.filter((code) => COUNTRIES[code].region === 'NA')).toEqual(['CA', 'PM', 'US']);
  expect(codes.filter((code) => COUNTRIES[code].phoneCode)).toHaveLength(9);
  expect(COUNTRIES.DE).toEqual({ name: 'GERMANY', region: 'EMEA', phoneCode: '+49', emoji: '🇩🇪' });
  expect(COUNTRIES.MX.region).toBe('SA');
  expect(COUNTRIES.CI.name).toBe('COTE_D\u2019IVOIRE');
});

it('refuses control characters, quotes and markup in names', () => {
  // The pattern accepts an empty name, so it can't serve as a check that a name was entered.
  for (const name of ['', "Zoë's switch 2", 'Büro']) expect(NAME_VALIDATION_REGEX.test(name)).toBe(true);
  for (const character of ['\t', '\n', '\u007f', '\u2028', '\u2029', '"', '&', ';', '<', '>']) {
    expect(NAME_VALIDATION_REGEX.test(`a${character}b`)).toBe(false);
  }
});
