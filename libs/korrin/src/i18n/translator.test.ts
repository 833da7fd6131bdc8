/*
 * Follows a text from the device's language tag to what the user reads: normalizing the tag,
 * loading a table, picking the form and falling back to English. The locale and the loaded tables
 * are state of the translator module. Tests that need another device therefore load the module
 * anew under a mocked tag, and use the functions of that copy.
 */
import { loadBuild } from '@test/loadBuild';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  checkForTranslation,
  getLanguageOptions,
  I18n,
  Locale,
  loadLocale,
  onJapaneseLocale,
  updateLocale,
} from './translator';

/**
 * The translator reads the device's tag while its module is evaluated, so the mock must be in
 * place before the import. `vi.doMock` isn't hoisted, which lets it use the argument.
 */
const onDevice = (tag: string) => {
  vi.doMock('@korrin/platform/deviceLocale', () => ({ getDeviceLocale: () => tag }));
  return loadBuild({}, () => import('./translator'));
};

// This resets the locale only; tables that earlier tests loaded stay in place.
beforeEach(() => updateLocale('en'));
afterEach(() => {
  vi.doUnmock('@korrin/platform/deviceLocale');
});

describe('the device locale', () => {
  // The whole tag is tried first, then its joined lower-case form, then the language alone.
  // "fr-CA" thus becomes "frca" before "fr" is tried, while "zh-Hans-CN" gives the unknown
  // "zhhans-cn" and ends at "zh". The language alone keeps its case, so "EN-us" matches nothing
  // and stays as it is.
  it.each([
    ['fr-CA', 'frca'],
    ['fr_CA', 'frca'],
    ['en-US', 'en'],
    ['pt-BR', 'pt'],
    ['zh-Hans-CN', 'zh'],
    ['fr-BE', 'fr'],
    ['de', 'de'],
    ['sv-SE', 'sv-SE'],
    ['EN-us', 'EN-us'],
  ])('%s is read as %s', async (tag, code) => {
    const { ORIGINAL_LOCALE, I18n: translator } = await onDevice(tag);
    expect(ORIGINAL_LOCALE).toBe(code);
    // The current locale stays the raw tag; it is normalized at each lookup instead.
    expect(translator.currentLocale()).toBe(tag);
    expect(translator.t('OK')).toBe('OK');
  });

  it('tells a Japanese device from a user who chose Japanese', async () => {
    // This constant is fixed when the module loads, whereas `onJapaneseLocale` follows the current
    // locale.
    const { IS_ON_JAPANESE } = await onDevice('ja-JP');
    expect(IS_ON_JAPANESE).toBe(true);
    // Without this wait, the language would arrive in the middle of the next test.
    await loadLocale('ja');
    updateLocale('ja');
    expect(onJapaneseLocale()).toBe(true);
  });

  it('comes back when no locale is chosen', async () => {
    const { updateLocale: update, I18n: translator, loadLocale: load } = await onDevice('fr-CA');
    // Without an argument, `load` takes the device's language, here `frca`.
    await Promise.all([load('de'), load()]);
    update('de');
    update();
    // The default is the normalized code, so the raw "fr-CA" doesn't return.
    expect(translator.currentLocale()).toBe('frca');
  });
});

describe('a text', () => {
  it.each([
    [0, 'No devices connected'],
    [1, '1 device connected'],
    [2, '2 devices connected'],
  ])('has the form for a count of %i', (count, text) => {
    // The form depends on `count` alone; the formatted number is an ordinary placeholder value.
    const formatted_number = I18n.toNumber(count, { precision: 0 });
    expect(I18n.t('CLIENTS_CONNECTED_COUNT', { count, formatted_number })).toBe(text);
  });

  it('has "other" for none where the group has no form of its own, and keys beside its forms', () => {
    expect(I18n.t('PRODUCTS.switch.full', { count: 0 })).toBe('Switches');
    expect(I18n.t('PRODUCT_LINES.QH.FAMILY')).toBe('switch');
  });

  it('takes values as they are, however they look', () => {
    // In a replacement string, `$&` and `$'` would insert parts of the match's surroundings.
    // `fillPlaceholders` passes a function, whose result is inserted literally, and doesn't scan
    // inserted values again.
    const name = "$& {{ssid_names}} $'";
    expect(I18n.t('BLOCK_CLIENT.WARNING.BLOCK', { client_name: name, ssid_names: '$1' })).toBe(
      `Are you sure you want to block ${name} from $1?`,
    );
  });

  it('is found under a scope; none and the empty one are the top', () => {
    expect(I18n.t('PASSWORD.TITLE', { scope: 'SSID_CONFIGURATION.ACCESS_CONTROL' })).toBe('Password');
    expect(I18n.t('UNKNOWN', { scope: null })).toBe('Unknown');
    expect(I18n.t('UNKNOWN', { scope: '' })).toBe('Unknown');
  });

  it('never comes from what every object has', () => {
    // The annotation gets this key past the compile-time check. The lookup accepts own properties
    // only, so the inherited `constructor` isn't found and the path itself comes back.
    const path: string = 'constructor.name';
    expect(I18n.t(path)).toBe(path);
    expect(checkForTranslation(path)).toBe(false);
  });
});

it('reads another language text by text and falls back to English, from the raw device tag too', async () => {
  const french = await onDevice('fr-BE');
  expect(french.I18n.t('CANCEL')).toBe('Cancel');
  // This loads the table of `fr`, though the locale is still "fr-BE".
  await french.loadLocale();
  expect(french.I18n.t('CANCEL')).toBe('Annuler');
  expect(french.I18n.t('RESET')).toBe('Reset');
  const options = french.getLanguageOptions();
  expect(options.find(({ value }) => value === 'fr')).toEqual({
    label: 'Français',
    description: 'Français',
    value: 'fr',
  });
});

it('offers the languages in their order, each with its own name', () => {
  const options = getLanguageOptions();
  expect(options.map(({ value }) => value)).toEqual(Object.values(Locale));
  expect(options[0]).toEqual({ label: 'English', description: 'English', value: 'en' });
  // The label is in the current language, the description in the language's own.
  expect(options[4]).toEqual({ label: 'French Canadian', description: 'Français (Canada)', value: 'frca' });
});
