// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { pickImage } from '@korrin/platform/images';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './SplashCustomURLSetupScreen';
import './SplashPageSetupScreen';
import './SplashSelectScreen';
import './SplashWalledGardenScreen';
import type { SplashWalledGardenParams } from './SplashWalledGardenScreen';

// Only `pickImage` is replaced; the rest of the module stays real. Vitest moves this call above
// the imports, so the screens imported above already get the stub.
vi.mock('@korrin/platform/images', async (load) => ({ ...(await load<object>()), pickImage: vi.fn() }));

/**
 * Each test assigns this before doing anything else, because the helpers and `afterEach` read it.
 * The app is closed after a failed test too, so its screen can't leak into the next one.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const GUESTS = { ssidNumber: 1 };
/**
 * A text has to match the whole accessible name, whereas a pattern may match a part. Rows that
 * also show their current value are therefore found by how they begin.
 */
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.click(await button(name));
/**
 * Replaces the whole content of the prompt in one event, so nothing has to be cleared before
 * typing again.
 */
const type = async (text: string) =>
  fireEvent.change(await screen.findByTestId('INPUT_MODAL.INPUT'), { target: { value: text } });
/**
 * Looks the network up again on each call, so that an expectation after a save doesn't read a
 * record from before it.
 */
const ssid = () => {
  const found = [...app.cloud.world.ssids.values()].flat().find(({ name }) => name === 'Fernhill Guests');
  if (!found) throw new Error('The guests have no network');
  return found;
};
const isRead = () => waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
const isClosed = () => waitFor(() => expect(app.isOpen()).toBe(false));

it('switches the landing page off, and shows what the cloud says', async () => {
  app = await openScreen('SplashSelect', GUESTS);
  await isRead();
  // With `count: 1` only the first PUT is refused. The same press succeeds further down without
  // any change to the setup.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', count: 1, errors: ['Not today'] });
  await press(/^None/);
  await screen.findByText('Not today');
  await press('OK');
  expect(ssid().splashPage).toBe('Click-through splash page');
  await press(/^None/);
  await waitFor(() => expect(ssid().splashPage).toBe('None'));
});

it('keeps an address that was refused out of the page, and what was typed after a failure', async () => {
  app = await openScreen('SplashPageSetup', GUESTS);
  await isRead();
  await press(/^Redirect to Website/);
  await type('nowhere');
  await press('Apply');
  await screen.findByText('Not a valid url');
  await press('Close');
  // The refused text stays in the prompt's staged value, so the row still says "None". The pattern
  // allows for spaces between title and value.
  await button(/^Redirect to Website *None/);
  await press(/^Redirect to Website/);
  // The space at the end is deliberate: the saved URL below is expected without it.
  await type('https://example.com/menu ');
  await press('Apply');

  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', count: 1, errors: ['Not today'] });
  await press('Save');
  await screen.findByText('Not today');
  await press('OK');
  // After the refusal the row still shows the new URL, and the second save sends it without any
  // retyping.
  await button(/^Redirect to Website *https:\/\/example.com\/menu/);
  await press('Save');
  await isClosed();
  const saved = [...app.cloud.world.settings.values()];
  expect(saved).toContainEqual(
    expect.objectContaining({ redirectUrl: 'https://example.com/menu', useRedirectUrl: true }),
  );
});

it('takes no guest off the internet by a page without an address', async () => {
  app = await openScreen('SplashCustomURLSetup', GUESTS);
  await isRead();
  await press('Save');
  await screen.findByText(/cannot be blank/);
  await press('OK');
  // An empty map proves that no settings were written at all, not merely that the URL was left
  // out.
  expect([...app.cloud.world.settings.values()]).toEqual([]);
});

it('turns to a page whose address was set in the newer layout', async () => {
  const splashUrl = 'https://fernhill.restaurant/menu';
  app = await openScreen('SplashCustomURLSetup', GUESTS, {
    prepare: ({ world }) => {
      // Only the URL is stored and guests still see the click-through page, so `useSplashUrl:
      // true` can only come from the save. It has to be sent although nobody edited the URL.
      world.settings.set(`/api/v1/networks/${CAFE}/wireless/ssids/1/splash/settings`, { splashUrl });
    },
  });
  await isRead();
  await press('Save');
  await isClosed();
  const saved = [...app.cloud.world.settings.values()];
  expect(saved).toContainEqual(expect.objectContaining({ splashUrl, useSplashUrl: true }));
});

it('uploads a logo at once, whether or not the rest is saved', async () => {
  app = await openScreen('SplashPageSetup', GUESTS);
  await isRead();
  vi.mocked(pickImage).mockResolvedValue({
    uri: 'blob:1',
    base64: 'bG9nbw==',
    mime: 'image/png',
    name: 'logo',
  });
  await press('Logo');
  // "Save" hasn't been pressed yet, so the logo can only have been sent by choosing it.
  await waitFor(() => expect(app.cloud.world.logos.size).toBe(1));
  const [[md5]] = app.cloud.world.logos;
  // The stored logo's URL contains its MD5, which shows that the screen has moved on to the
  // uploaded picture.
  await waitFor(() => expect(document.querySelector(`img[src*="${md5}"]`)).toBeTruthy());
  await press('Cancel');
  await press('Discard');
  await isClosed();
  const saved = [...app.cloud.world.settings.values()];
  expect(saved).toContainEqual(expect.objectContaining({ splashLogo: { md5, extension: 'png' } }));
});

// The user removes "a.com" in both cases. In the first nothing is left, so the walled garden is
// turned off; in the second "b.com" was added meanwhile, so it stays and keeps the garden on.
it.each([
  { meanwhile: ['a.com'], walledGardenRanges: [], walledGardenEnabled: false },
  { meanwhile: ['a.com', 'b.com'], walledGardenRanges: ['b.com'], walledGardenEnabled: true },
])('closes the last open website, but none that others have opened: %o', async ({ meanwhile, ...closed }) => {
  app = await openScreen('SplashCustomURLSetup', GUESTS, {
    prepare: ({ world }) => {
      for (const one of [...world.ssids.values()].flat()) one.walledGardenRanges = ['a.com'];
    },
  });
  await isRead();
  await press(/^Website/);
  // A page that is hosted elsewhere can't be saved without a URL, so one is needed before the
  // walled garden can be tested.
  await type('https://example.com/welcome');
  await press('Apply');
  await press(/^Walled Garden/);
  // The editor for the entries isn't operated here. The test takes the parameters it was opened
  // with and calls its callback, as if the user had removed the last entry.
  const garden = await waitFor(() => {
    const params = app.opened.at(-1)?.params;
    if (!params) throw new Error('Nothing was opened');
    return params as SplashWalledGardenParams;
  });
  expect(garden.currentRanges).toEqual([{ range: 'a.com', isValid: true }]);
  garden.updateWalledGardenRanges([]);

  // Has to happen after loading and before saving, to stand for another administrator's change
  // that this screen hasn't seen.
  ssid().walledGardenRanges = meanwhile;
  await press('Save');
  await isClosed();
  expect(ssid()).toMatchObject(closed);
});

it('hands back the valid entries alone, after a warning', async () => {
  const updateWalledGardenRanges = vi.fn();
  app = await openScreen('SplashWalledGarden', { ssidName: 'Guests', updateWalledGardenRanges });
  await screen.findByText('There are no walled garden entries for this network');
  fireEvent.click(await screen.findByTestId('SECTION_LIST_HEADER_BUTTON.TOUCHABLE'));
  // Each line is an entry of its own. "not a site" is invalid because it contains spaces.
  await type('a.com\nnot a site');
  await press('Submit');
  await button('not a site Invalid');
  // Closing with an invalid entry in the list asks first; "Save" in that prompt drops the entry
  // and hands back the others.
  await press('Close');
  await screen.findByText('Invalid entries will be removed if you continue.');
  await press('Save');
  await isClosed();
  expect(updateWalledGardenRanges).toHaveBeenLastCalledWith([{ range: 'a.com', isValid: true }]);
});
