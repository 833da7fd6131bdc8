/*
 * Checks the functions behind the landing-page screens with plain objects, without rendering a
 * screen or calling the cloud. Stored settings go in on one side and the editor's staged and
 * applied values on the other, and the results tell what guests see, what is unsaved and what is
 * refused. The functions that submit a prompt take a whole state and return a new one, so values,
 * alerts and open prompts are checked together. Error texts are compared in English, as the
 * translator returns them.
 */
import { expect, it } from 'vitest';
import { SPLASH_PAGE_ID, SplashMethods } from './splashConstants';
import {
  addWalledGardenRange,
  convertFrequency,
  editWalledGardenRange,
  getSplashPage,
  isChangedClickthrough,
  isChangedCustomURL,
  logoS3URL,
  mergeWalledGarden,
  type SplashState,
  validateCustomURLOnSubmit,
  validateRedirectURLOnSubmit,
  validateWalledGardenRange,
} from './splashState';

/**
 * `splashTimeout` is in minutes, whereas the editors count in seconds: 60 here equals the 3600 in
 * the applied values below.
 */
const settings = {
  splashMethod: SplashMethods.clickThrough,
  useSplashUrl: false,
  splashUrl: null,
  splashTimeout: 60,
  redirectUrl: null,
  useRedirectUrl: false,
  welcomeMessage: 'Hello',
};

// Billing gives `undefined` because the app offers no such page. The method is checked first, so
// "None" wins even if `useSplashUrl` is still set.
it.each([
  [undefined, undefined],
  [{ splashMethod: SplashMethods.billing }, undefined],
  [{ splashMethod: SplashMethods.none, useSplashUrl: true }, SPLASH_PAGE_ID.none],
  [settings, SPLASH_PAGE_ID.clickThrough],
  [{ ...settings, useSplashUrl: true }, SPLASH_PAGE_ID.customURL],
])('tells which page guests see: %o', (held, page) => expect(getSplashPage(held)).toBe(page));

it('gives a logo an address only when all of it is known', () => {
  const address = (splashLogo: { md5: string | null; extension?: string }) =>
    logoS3URL({ splashLogo }, 2, { name: 'Tea/Co' }, 'eid');
  // The slash in the name has to be encoded, or it would split the organization into two parts of
  // the path.
  expect(address({ md5: 'abc', extension: 'png' })).toBe(
    '/shard/2/Tea%2FCo/n/eid/public/image/abc?extension=png',
  );
  // Each logo lacks one thing: the MD5, a real MD5 instead of the console's "f", or the extension.
  for (const logo of [{ md5: null }, { md5: 'f', extension: 'png' }, { md5: 'abc', extension: '' }]) {
    expect(address(logo)).toBe('');
  }
  expect(logoS3URL({ splashLogo: { md5: 'abc', extension: 'png' } }, 2, { name: 'Tea' }, undefined)).toBe('');
});

it('names the times that the screens offer, and no others', () => {
  // 1000 seconds isn't among the options, so the result is `undefined` and no translation is
  // looked up.
  expect([convertFrequency(1800), convertFrequency(1800, false), convertFrequency(1000)]).toEqual([
    '30 min',
    'Every half hour',
    undefined,
  ]);
});

it('tells whether there is something to save', () => {
  // Matches `settings` field by field. The comparison is strict, so a missing URL has to be `null`
  // on both sides; `undefined` would count as a change.
  const applied = {
    redirectURL: null,
    redirectURLEnabled: false,
    timeout: 3600,
    welcomeMessage: 'Hello',
    logoURL: '/logo',
    adminSplashURL: null,
    walledGardenRanges: [{ range: 'a.com', isValid: true }],
  };
  // Only the logo and the walled garden are compared between staged and applied values; the other
  // fields are compared with the stored settings.
  const staged = { logoURL: '/logo', walledGardenRanges: [{ range: 'a.com', isValid: true }] };
  expect(isChangedClickthrough(settings, staged, applied)).toBe(false);
  expect(isChangedClickthrough(settings, staged, { ...applied, timeout: 1800 })).toBe(true);
  expect(isChangedClickthrough(settings, { ...staged, logoURL: '' }, applied)).toBe(true);
  // A timeout that isn't stored counts as a change, whatever was applied.
  expect(isChangedClickthrough({ ...settings, splashTimeout: undefined }, staged, applied)).toBe(true);

  // There is something to save, because guests currently see another kind of page.
  expect(isChangedCustomURL(settings, staged, applied)).toBe(true);
  const elsewhere = { ...settings, useSplashUrl: true };
  expect(isChangedCustomURL(elsewhere, staged, applied)).toBe(false);
  // The walled garden counts for this kind of page alone; the test for click-through pages ignores
  // it.
  expect(isChangedCustomURL(elsewhere, staged, { ...applied, walledGardenRanges: [] })).toBe(true);
});

/**
 * An old URL is applied, both prompts are open and the custom URL counts as invalid, so each
 * change that a validator makes, or omits, shows up in the result.
 */
const typed = (stagedStates: SplashState['stagedStates']): SplashState => ({
  customStates: { redirectURL: 'https://old.com', redirectURLEnabled: true },
  stagedStates,
  showModalStates: { redirectURL: true, adminSplashURL: true },
  isCustomURLValid: false,
});

it('takes an address, an empty one as "nowhere", and refuses what is none', () => {
  expect(validateRedirectURLOnSubmit(typed({ redirectURL: 'https://new.com' }))).toMatchObject({
    customStates: { redirectURL: 'https://new.com', redirectURLEnabled: true },
    showModalStates: { redirectURL: false },
  });
  expect(validateRedirectURLOnSubmit(typed({ redirectURL: '' })).customStates).toEqual({
    redirectURL: '',
    redirectURLEnabled: false,
  });
  // Compares the whole state: the old URL stays applied and the prompt stays open, with the alert
  // as the only addition.
  expect(validateRedirectURLOnSubmit(typed({ redirectURL: 'new' }))).toEqual({
    ...typed({ redirectURL: 'new' }),
    redirectURLAlert: { message: 'Not a valid url', status: 'offline' },
  });
});

it('wants an address for a page that is hosted elsewhere', () => {
  const message = (adminSplashURL: string) =>
    validateCustomURLOnSubmit(typed({ adminSplashURL })).customURLAlert?.message;
  expect(message('')).toBe('The external website cannot be blank while the feature is active');
  expect(message('new')).toBe('Not a valid url');
  expect(validateCustomURLOnSubmit(typed({ adminSplashURL: 'https://new.com' }))).toMatchObject({
    customStates: { adminSplashURL: 'https://new.com' },
    showModalStates: { adminSplashURL: false },
    isCustomURLValid: true,
  });
});

// Spaces at the ends are trimmed first, so a blank entry counts as empty. Only entries with a
// slash are checked as subnets: "/33" is too long for IPv4 and "example.com/menu" is no subnet,
// while "*.example.com" passes without that check.
it.each([
  ['  ', 'Entry cannot be empty'],
  ['two words', 'Walled garden entries should not contain any spaces'],
  ['10.0.0.0/33', 'IP address is invalid'],
  ['example.com/menu', 'IP address is invalid'],
  ['10.0.0.0/8', undefined],
  ['2001:db8::/32', undefined],
  ['*.example.com', undefined],
])('checks "%s" before guests may go there', (text, message) =>
  expect(validateWalledGardenRange(text)?.message).toBe(message),
);

it('adds many entries at once, with those to be mended first, and mends them in place', () => {
  const old = { range: 'old.com', isValid: true };
  // The blank line is dropped. The invalid entries are put in front in reverse order, so "word/1"
  // comes before "two words", and the valid one goes to the end.
  const added = addWalledGardenRange({
    stagedRanges: [old],
    showAddModal: true,
    addModalCurrentRanges: 'two words\n10.1.2.3/24\n\nword/1',
    showEditModal: true,
    editModalCurrentRange: ' word.com ',
    editModalCurrentIndex: 0,
  });
  const rest = [{ range: 'two words', isValid: false }, old, { range: '10.1.2.3/24', isValid: true }];
  expect(added.stagedRanges).toEqual([{ range: 'word/1', isValid: false }, ...rest]);
  // Index 0 now points to "word/1", which is replaced where it stands by the trimmed "word.com".
  expect(editWalledGardenRange(added)).toMatchObject({
    stagedRanges: [{ range: 'word.com', isValid: true }, ...rest],
    showEditModal: false,
  });
});

it("keeps what others have changed in the list since it was loaded, beside the user's own changes", () => {
  const loaded = ['stays', 'removed by me', 'removed by others'];
  const edited = ['stays', 'removed by others', 'added by me'];
  const current = ['stays', 'removed by me', 'added by others'];
  // "removed by others" goes because it was loaded but is no longer current, and "removed by me"
  // because it was loaded but is no longer in the edited list. Entries added by others follow the
  // user's own.
  expect(mergeWalledGarden({ loaded, edited, current })).toEqual(['stays', 'added by me', 'added by others']);
});
