// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { blankSsid } from '@cloud/world/wireless';
import { ALL_SSIDS } from '@korrin/store/session';
import { openNewerScreen } from '@test/openScreen';
import { press as pressButton } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './BlockWebsiteScreen';
import './ConfigureRoot';
import './WebBlockingScreen';

/**
 * The positions of two Wi-Fi networks in the simulated cloud. The screens show them as Fernhill
 * Guests and Terrace Till.
 */
const GUESTS = 1;
const TILLS = 2;

const host = (value: string) => ({ policy: 'deny', type: 'host', value });
const torrents = { policy: 'deny', type: 'port', value: '6881' };
/**
 * `ALL_SSIDS` gives the path of the gateway's list, and 1 gives `wireless/ssids/1`. The same path
 * serves as the key of the stored settings and as the address of a simulated fault.
 */
const pathOf = (place: number) =>
  `/api/v1/networks/${CAFE}/${place === ALL_SSIDS ? 'appliance' : `wireless/ssids/${place}`}/firewall/l7FirewallRules`;

/**
 * Every test assigns this before anything else, because the helpers below and `afterEach` read it.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

/**
 * Queries by role skip elements that are hidden from assistive technology unless they get this
 * option.
 */
const hidden = true;
const press = (name: string | RegExp) => pressButton(name, { hidden });
const tick = async (name: string) => fireEvent.click(await screen.findByRole('checkbox', { name, hidden }));
const rulesAt = (place: number) => app.cloud.world.settings.get(pathOf(place));
/**
 * `Object.entries` turns the numeric keys into strings. Without `Number`, the strict comparison in
 * `pathOf` would never match `ALL_SSIDS`, and the gateway's rules would end up under a Wi-Fi path.
 */
const holding = (lists: Record<number, object[]>) => ({
  prepare: ({ world }: typeof app.cloud) => {
    for (const [place, rules] of Object.entries(lists)) world.settings.set(pathOf(Number(place)), { rules });
  },
});

// Covers the order of a move: the website has to be blocked at its new places before the gateway
// lets go of it, or a failure in between would leave it free.
it('moves a website from the gateway to some Wi-Fi networks, and keeps it blocked while that fails', async () => {
  const everywhere = [torrents, host('games.example.com')];
  app = await openNewerScreen(
    'BlockWebsite',
    { isAdd: false, isConfiguredEverywhere: true, ssidNumbers: [ALL_SSIDS], url: 'games.example.com' },
    holding({ [ALL_SSIDS]: everywhere, [GUESTS]: [torrents], [TILLS]: [] }),
  );
  fireEvent.click(await screen.findByRole('switch', { name: 'Block everywhere', hidden }));
  await tick('Fernhill Guests');
  await tick('Terrace Till');
  // Refuses a single read of the tills' list, so that the first Save fails halfway and the second
  // one can go through.
  const unread = { path: pathOf(TILLS), method: 'GET', errors: ['Not now'], count: 1 };
  app.cloud.faults.add({ kind: 'refuse', status: 400, ...unread });
  await press('Save');
  await screen.findByText('Not now');
  await press('OK');
  // After the failure the gateway still holds both of its rules, so the website hasn't been freed
  // anywhere.
  expect(rulesAt(ALL_SSIDS)).toEqual({ rules: everywhere });

  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The first attempt may already have reached the guests' list. Saving again must neither
  // complain about that nor add the rule twice, which the exact lists below would reveal.
  expect(screen.queryByText(/already been blocked/)).toBeNull();
  expect([ALL_SSIDS, GUESTS, TILLS].map(rulesAt)).toEqual([
    { rules: [torrents] },
    { rules: [torrents, host('games.example.com')] },
    { rules: [host('games.example.com')] },
  ]);
});

// The corrected address is already blocked at the gateway. That rule has to survive, and the
// guests' list has to swap the old address for the new one instead of holding both.
it('corrects the address of a website wherever it was blocked, and unblocks nothing by adding', async () => {
  app = await openNewerScreen(
    'BlockWebsite',
    { isAdd: false, isConfiguredEverywhere: false, ssidNumbers: [GUESTS], url: 'gmaes.example.com' },
    holding({ [ALL_SSIDS]: [host('games.example.com')], [GUESTS]: [host('gmaes.example.com')] }),
  );
  fireEvent.change(await screen.findByPlaceholderText(/www.example.com/), {
    target: { value: 'games.example.com' },
  });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect([ALL_SSIDS, GUESTS].map(rulesAt)).toEqual([
    { rules: [host('games.example.com')] },
    { rules: [host('games.example.com')] },
  ]);
});

it('says once that a Wi-Fi network has been deleted meanwhile, and frees the website in the others', async () => {
  const url = 'games.example.com';
  app = await openNewerScreen(
    'BlockWebsite',
    { isAdd: false, isConfiguredEverywhere: false, ssidNumbers: [GUESTS, TILLS], url },
    holding({ [GUESTS]: [host(url)], [TILLS]: [host(url)] }),
  );
  // Kept so that the test can tell later when this very checkbox has left the page.
  const tills = await screen.findByRole('checkbox', { name: 'Terrace Till', hidden });
  // Blanks the network in the cloud after the screen has loaded it, so the screen still offers a
  // network that is gone. `Object.assign` changes the stored object in place, without replacing
  // it.
  Object.assign(app.cloud.world.ssids.get(CAFE)?.[TILLS] ?? {}, blankSsid(TILLS));
  const remove = async () => {
    await press('Remove website');
    await press('OK');
  };
  await remove();
  await screen.findByText('This WiFi network no longer exists.');
  await press('OK');
  // Waits until the screen has dropped the deleted network. Removing again before that could still
  // include it and fail in the same way.
  await waitFor(() => expect(tills.isConnected).toBe(false));
  await remove();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(rulesAt(GUESTS)).toEqual({ rules: [] });
});

// Opened for the tills, the screen lists what the gateway blocks as well as what the tills block,
// but nothing that is blocked only for the guests.
it('tells where a website is blocked', async () => {
  app = await openNewerScreen(
    'WebBlocking',
    { ssid: { name: 'Terrace Till', number: TILLS } },
    holding({
      [ALL_SSIDS]: [host('games.example.com')],
      [GUESTS]: [host('only-guests.example')],
      [TILLS]: [torrents, host('games.example.com'), host('news.example.org')],
    }),
  );
  await screen.findByText('All SSIDs and VLANs');
  await screen.findByText('Terrace Till');
  expect(screen.queryByText('only-guests.example')).toBeNull();
  // This website is blocked only at the tills, so the editor has to open with that one place and
  // without the gateway.
  await press('Edit: news.example.org');
  expect(app.opened).toEqual([
    expect.objectContaining({
      name: 'BlockWebsite',
      params: { isAdd: false, isConfiguredEverywhere: false, ssidNumbers: [TILLS], url: 'news.example.org' },
    }),
  ]);
});

// Three lists hold the website, but the row says 2: one for the gateway and one for both Wi-Fi
// networks together. The port rule isn't a website and adds nothing.
it('counts a website once for all Wi-Fi networks, and once for the gateway', async () => {
  const rules = [host('games.example.com')];
  app = await openNewerScreen(
    'Configure',
    undefined,
    holding({ [ALL_SSIDS]: [torrents, ...rules], [GUESTS]: rules, [TILLS]: rules }),
  );
  const row = await screen.findByRole('button', { name: /^Web blocking/, hidden });
  expect(row.textContent).toContain('2 rules');
});

it('blocks and frees nothing while no place is chosen', async () => {
  app = await openNewerScreen('BlockWebsite', {
    isAdd: false,
    isConfiguredEverywhere: true,
    ssidNumbers: [ALL_SSIDS],
    url: 'chess.intranet',
  });
  const save = await screen.findByRole('button', { name: 'Save', hidden });
  // A button can be switched off through either attribute, so both are checked.
  const isOff = () => save.getAttribute('aria-disabled') === 'true' || save.hasAttribute('disabled');
  // Save has to be usable first. Otherwise the check after the switch could pass merely because
  // the screen was still loading.
  await waitFor(() => expect(isOff()).toBe(false));
  fireEvent.click(await screen.findByRole('switch', { name: 'Block everywhere', hidden }));
  await waitFor(() => expect(isOff()).toBe(true));
  // The form accepts `chess.intranet` here, although it wouldn't accept it as a new website.
  await tick('Terrace Till');
  // Choosing a single Wi-Fi network is enough to make Save usable again.
  await waitFor(() => expect(isOff()).toBe(false));
  await press('Save');
  await waitFor(() => expect(rulesAt(TILLS)).toMatchObject({ rules: [host('chess.intranet')] }));
});
