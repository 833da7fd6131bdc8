// @vitest-environment jsdom

import { CAFE, KIOSK } from '@cloud/world/business';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './BlockContentScreen';
import './BlockWebsiteScreen';

const ssidNumber = 1;
/**
 * The same string seeds the simulated cloud, aims faults at its requests and reads back what was
 * stored.
 */
const path = `/api/v1/networks/${CAFE}/wireless/ssids/${ssidNumber}/firewall/l7FirewallRules`;
const site = (value: string) => ({ policy: 'deny', type: 'host', value });

/**
 * Each test has to assign this, because `afterEach` closes whatever it holds.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * Reads the cloud's list and not the screen's, so the expectations check what was really saved.
 */
const rules = () => app.cloud.world.settings.get(path);
const saveAs = async (url: string) => {
  fireEvent.change(await screen.findByPlaceholderText(/www.example.com/), { target: { value: url } });
  await press('Save');
};

it('blocks a website beside those that the app has never seen, and none when they cannot be read', async () => {
  app = await openScreen(
    'BlockWebsite',
    { ssidNumber },
    {
      prepare: ({ world }) => {
        world.settings.set(path, { rules: [site('games.example.com')] });
      },
    },
  );
  // Refuses a single read, so later attempts get through. The stored list must stay as it was: a
  // save writes the whole list, and writing without having read it would lose `games.example.com`.
  app.cloud.faults.add({ kind: 'refuse', path, method: 'GET', status: 400, errors: ['Not now'], count: 1 });
  await saveAs('news.example.org');
  await screen.findByText('Not now');
  await press('OK');
  expect(rules()).toEqual({ rules: [site('games.example.com')] });

  const refused = [
    ['https://news.example.org', 'https://news.example.org is not a valid domain'],
    ['www.example.com', 'This website has already been blocked on Fernhill Guests.'],
  ];
  for (const [url, text] of refused) {
    await saveAs(url);
    await screen.findByText(text);
    await press('OK');
  }
  // The website is saved, but the response is lost. The second attempt must not report the website as already blocked.
  app.cloud.faults.add({ kind: 'lostAnswer', path, method: 'PUT', count: 1 });
  // The trailing space must be gone from the stored value, while the capital letter is kept.
  await saveAs('News.example.org ');
  await press('OK');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The new site appears once, although two attempts were made to save it.
  expect(rules()).toEqual({ rules: [site('games.example.com'), site('News.example.org')] });
});

it('lets a website pass again, whatever place it has by then', async () => {
  app = await openScreen(
    'BlockContent',
    { ssidNumber },
    {
      prepare: ({ world }) => {
        world.settings.set(path, { rules: [site('games.example.com'), site('news.example.org')] });
      },
    },
  );
  await screen.findByText('news.example.org');
  // The list changes in the cloud after the screen has shown it: `news.example.org` moves from
  // place 1 to place 0. The second Delete button still belongs to it on the screen, so deleting by
  // place would remove `shop.example.net` instead.
  app.cloud.world.settings.set(path, { rules: [site('news.example.org'), site('shop.example.net')] });
  await press('Edit');
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' }))[1]);
  await screen.findByText('Block EXAMPLE');
  await waitFor(() => expect(screen.queryByText('news.example.org')).toBeNull());
  expect(rules()).toEqual({ rules: [site('shop.example.net')] });
});

it('calls a blocked port what it is, and opens none as a website', async () => {
  app = await openScreen(
    'BlockContent',
    { ssidNumber },
    {
      prepare: ({ world }) => {
        const port = { policy: 'deny', type: 'port', value: '25' };
        world.settings.set(path, { rules: [port, site('games.example.com')] });
      },
    },
  );
  fireEvent.click(await screen.findByText('Block Port 25'));
  fireEvent.click(screen.getByText('Block EXAMPLE'));
  // Pressing the port opened nothing, so there is a single entry. `ruleNumber` is 1 because it
  // counts the place in the whole list, where the port has place 0.
  expect(app.opened.map(({ params }) => params)).toEqual([{ ssidNumber, isQZ: false, ruleNumber: 1 }]);
});

it('leaves the list of another site alone, where the user has gone meanwhile', async () => {
  const there = path.replace(CAFE, KIOSK);
  app = await openScreen(
    'BlockWebsite',
    { ssidNumber },
    {
      prepare: ({ world }) => {
        world.settings.set(path, { rules: [site('games.example.com')] });
        world.settings.set(there, { rules: [site('shop.example.net')] });
      },
    },
  );
  // The slow read leaves time to switch to the other network while the save is still under way.
  // The new rule must still end up in the network where the save began.
  app.cloud.faults.add({ kind: 'slow', path, method: 'GET', delay: 300, count: 1 });
  await saveAs('news.example.org');
  await act(async () => void store.dispatch(setCurrentNetwork(KIOSK)));
  await waitFor(() =>
    expect(rules()).toEqual({ rules: [site('games.example.com'), site('news.example.org')] }),
  );
  expect(app.cloud.world.settings.get(there)).toEqual({ rules: [site('shop.example.net')] });
});
