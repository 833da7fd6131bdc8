// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { openNewerScreen } from '@test/openScreen';
import { press as pressButton } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ClickThroughScreen';
import './ExternallyHostedScreen';
import './LandingPageScreen';

const ssidNumber = 1;
/**
 * Makes role queries include elements that the accessibility tree leaves out, which the controls
 * of the bottom sheet need.
 */
const hidden = true;

/**
 * Set by each test and closed after it, so the helpers below must not be called before a screen is
 * open.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

/**
 * Reads the simulated cloud afresh on each call, so a test sees what has been written so far.
 */
const ssid = () => app.cloud.world.ssids.get(CAFE)?.[ssidNumber] ?? {};
const settingsPath = `/api/v1/networks/${CAFE}/wireless/ssids/${ssidNumber}/splash/settings`;
const settings = () => app.cloud.world.settings.get(settingsPath);
const press = (name: string | RegExp) => pressButton(name, { hidden });
/**
 * Waits for the field, since the form isn't rendered until the settings are read. The event
 * replaces the whole value instead of typing key by key.
 */
const type = async (label: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value } });
/**
 * Save is disabled until the screen has read what it needs, and a press before that would do
 * nothing. `getByRole` throws while there is no button yet, and `waitFor` then tries again.
 */
const untilRead = () =>
  waitFor(() =>
    expect(screen.getByRole('button', { name: 'Save' }).getAttribute('aria-disabled')).not.toBe('true'),
  );

it('lets guests in directly, and leads to the pages that they can meet', async () => {
  app = await openNewerScreen('LandingPage', { ssidNumber });
  const theSwitch = (name: string) => screen.getByRole<HTMLInputElement>('switch', { name });
  await waitFor(() => expect(theSwitch('Click through').checked).toBe(true));
  fireEvent.click(theSwitch('Externally hosted'));
  // Turning on this switch opens the set-up screen and leaves the current page in force. That is
  // why the next click turns click-through off, which leads to direct access.
  expect(app.opened).toEqual([{ name: 'ExternallyHosted', params: { ssidNumber } }]);
  fireEvent.click(theSwitch('Click through'));
  await waitFor(() => expect(theSwitch('Direct access').checked).toBe(true));
  expect(ssid()).toMatchObject({ splashPage: 'None' });
});

it('sets up the page of the cloud, and sends no address when guests are not sent on', async () => {
  app = await openNewerScreen(
    'ClickThrough',
    { ssidNumber },
    {
      prepare: ({ world }) => {
        Object.assign(world.ssids.get(CAFE)?.[ssidNumber] ?? {}, { splashPage: 'None' });
        // The cloud still has the URL that guests were sent to before.
        world.settings.set(settingsPath, { redirectUrl: 'https://old.example', useRedirectUrl: false });
      },
    },
  );
  await type('Custom message', 'Be our guest');
  await untilRead();
  // Another administrator changes how often guests see the page. Saving must keep that change.
  app.cloud.world.settings.set(settingsPath, { useRedirectUrl: false, splashTimeout: 240 });
  await press('Save');
  // The screen closes after a successful save, so the cloud can be examined from here on.
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(ssid()).toMatchObject({ splashPage: 'Click-through splash page' });
  // The form was filled before the timeout became 240, so this value can't come from the form. It
  // shows that untouched fields are taken from the cloud at the time of saving.
  expect(settings()).toMatchObject({
    welcomeMessage: 'Be our guest',
    useSplashUrl: false,
    useRedirectUrl: false,
    splashTimeout: 240,
  });
});

it('writes none of its own beginnings in place of settings that it could not read', async () => {
  const unread = { splashTimeout: undefined };
  app = await openNewerScreen(
    'ClickThrough',
    { ssidNumber },
    { prepare: ({ world }) => void world.settings.set(settingsPath, unread) },
  );
  await untilRead();
  await press('Save');
  await screen.findByText(/There was a problem/);
  // `toEqual` treats an undefined property like a missing one, so this fails as soon as the save
  // has written any field with a value.
  expect(settings()).toEqual(unread);
});

it('adds a site that guests reach before, beside those that were added elsewhere meanwhile', async () => {
  // Changes the SSID in the cloud directly, as if someone else had done it while the screen is
  // open.
  const addresses = (...walledGardenRanges: string[]) => Object.assign(ssid(), { walledGardenRanges });
  app = await openNewerScreen(
    'ExternallyHosted',
    { ssidNumber },
    {
      prepare: ({ world }) => {
        Object.assign(world.ssids.get(CAFE)?.[ssidNumber] ?? {}, {
          splashPage: 'None',
          walledGardenRanges: ['old.example'],
        });
      },
    },
  );
  await screen.findByText('old.example');
  await press('Delete old.example');
  await press('Add');
  const field = await screen.findByRole('textbox', { name: 'Walled Garden', hidden });
  fireEvent.change(field, { target: { value: 'https://menu.example.com/today' } });
  await press('Enter');
  await screen.findByText('Please enter a valid address');
  // Besides domains, the list takes IP addresses, such as that of the shop's own server, and wildcards.
  for (const address of ['menu.example.com', '192.168.20.5', '*.pay.example.com']) {
    // The sheet is still open after the refused address, so the first valid one goes straight into
    // it. Each accepted address closes the sheet, and the next needs it opened again.
    if (address !== 'menu.example.com') await press('Add');
    fireEvent.change(screen.getByRole('textbox', { name: 'Walled Garden', hidden }), {
      target: { value: address },
    });
    await press('Enter');
  }
  // The screen has already read the list without `elsewhere.example`. A save that sent the list as
  // first read would drop it.
  addresses('old.example', 'elsewhere.example');

  // Without a valid URL, guests would see no page that lets them in.
  await untilRead();
  for (const [url, fault] of [
    ['', /cannot be blank/],
    ['hello.example.com', 'Not a valid url'],
  ] as const) {
    await type('External url', url);
    await press('Save');
    await screen.findByText(fault);
  }
  // Both faults must stop the save before its first write, which is the one to the SSID.
  expect(ssid()).toMatchObject({
    splashPage: 'None',
    walledGardenRanges: ['old.example', 'elsewhere.example'],
  });

  await type('External url', ' https://hello.example.com ');
  // Refuses a single write of the settings. The SSID is written before them, so its addresses are
  // already saved when the error appears, and the second press succeeds.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', path: settingsPath, count: 1, errors: ['Not now'] });
  await press('Save');
  await screen.findByText('Not now');
  // The addresses that were saved before the failure stay, and aren't added twice.
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // `old.example` is gone because the user deleted it, `elsewhere.example` comes from the cloud,
  // and the three entered addresses follow in their order.
  expect(ssid()).toMatchObject({
    walledGardenEnabled: true,
    walledGardenRanges: ['elsewhere.example', 'menu.example.com', '192.168.20.5', '*.pay.example.com'],
  });
  expect(settings()).toMatchObject({ useSplashUrl: true, splashUrl: 'https://hello.example.com' });
});

it.each([
  ['ClickThrough', 'Redirect url'],
  ['ExternallyHosted', 'Redirect to website'],
] as const)('%s sends guests to pages alone, and on to where they went before', async (route, label) => {
  // The redirect address has no scheme. It must still be accepted when typed again below, because
  // it is the stored one.
  const stored = {
    useSplashUrl: true,
    splashUrl: 'http://192.168.20.5/welcome',
    useRedirectUrl: true,
    redirectUrl: 'fernhill.example/menu',
  };
  app = await openNewerScreen(
    route,
    { ssidNumber },
    { prepare: ({ world }) => void world.settings.set(settingsPath, stored) },
  );
  // The script contains a complete web address, so a check that merely searched the text for one
  // would let it through.
  await type(label, "javascript:open('https://example.com')");
  await untilRead();
  await press('Save');
  await screen.findByText('Not a valid url');
  await type(label, stored.redirectUrl);
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The click-through screen turns `useSplashUrl` off but sends no `splashUrl`, so the stored
  // address of the other page survives.
  expect(settings()).toMatchObject({ ...stored, useSplashUrl: route === 'ExternallyHosted' });
});
