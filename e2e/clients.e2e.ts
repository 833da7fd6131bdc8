/*
 * Finds one client among thousands, then renames, tracks, blocks and limits it, and takes all of
 * that back. letGuestsIn puts the crowd straight into the cloud's data, and scroll measures
 * whether the list keeps up with the mouse wheel. The second half of the test presses the same
 * switches again, so it builds on what the first half saved. Results are read from the page and
 * from the cloud's data.
 */
import { createClients } from '@cloud/world/guests';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn, text } from './steps';

const app = useApp();

const COUNT = 5000;

/** Adds thousands of clients to those that the café always has. */
const letGuestsIn = () => {
  const { world } = app.cloud;
  // Starts from a newly created list, so a second call replaces the crowd instead of doubling it.
  const own = createClients();
  // Serves as the pattern for all visitors, who differ from it only in the fields set below.
  const guest = own.find(({ ssid, online }) => ssid === 1 && online);
  if (!guest) throw new Error('No guest');
  const pair = (value: number) => value.toString(16).padStart(2, '0');
  world.clients = [
    ...own,
    ...Array.from({ length: COUNT }, (_, i) => ({
      ...guest,
      id: `kfa${i.toString(16)}`,
      mac: `02:00:00:00:${pair(i >> 8)}:${pair(i & 255)}`,
      ip: `10.1.${i >> 8}.${i & 255}`,
      description: `Visitor ${i}`,
      policies: { wired: '-1', ssids: {} },
    })),
  ];
};

/** Scrolls the list with the mouse wheel. Returns how often a place in the list had no row. */
const scroll = async (page: Page, turns: number, distance: number) => {
  const list = await page.getByTestId('CLIENTS_LIST').boundingBox();
  if (!list) throw new Error('No list');
  const x = list.x + 80;
  // Wheel events go to whatever is under the pointer, so it has to rest on the list.
  await page.mouse.move(x, list.y + 300);
  let gaps = 0;
  for (let turn = 0; turn < turns; turn += 1) {
    await page.mouse.wheel(0, distance);
    gaps += await page.evaluate(
      async ([left, top, bottom]) => {
        // Gives the list just until the next frame to bring rows to the new position. Waiting
        // longer would hide gaps that a user sees.
        await new Promise(requestAnimationFrame);
        const isRow = (y: number) => document.elementFromPoint(left, y)?.closest('[role="button"]');
        // A line between two rows is no gap.
        return [top, (top + bottom) / 2, bottom].filter((y) => !isRow(y) && !isRow(y + 8)).length;
      },
      [x, list.y + 160, list.y + list.height - 40],
    );
  }
  // Each turn looks at three heights, so 40 turns can give at most 120.
  return gaps;
};

const rename = async (page: Page, name: string) => {
  await page.getByTestId('CLIENT_NAME.EDIT').filter({ visible: true }).click();
  const prompt = page.getByTestId('INPUT_MODAL.INPUT');
  await prompt.fill(name);
  await prompt.press('Enter');
  // The prompt must be gone first, or the wait for the name could be met too early.
  await prompt.waitFor({ state: 'detached' });
  await text(page, name).waitFor();
};

const settings = (page: Page) => page.getByTestId('CLIENT_SETTINGS_BUTTON').filter({ visible: true });
/**
 * Flips the switch whatever its position, so the result depends on what was saved before.
 */
const toggle = (page: Page, name: string) => page.getByTestId(`${name}.SWITCH`).click();
/**
 * The answer confirms the question that follows saving. The settings button belongs to the
 * client's page, so seeing it again means that the settings have closed.
 */
const save = async (page: Page, answer: string) => {
  await shown(page, 'Save').click();
  await text(page, answer).click();
  await settings(page).waitFor();
};

it('finds one of 5,000 clients, and renames, blocks, limits and follows it, and back', async () => {
  const { world } = app.cloud;
  world.clients = createClients();
  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await text(page, 'Unique devices').waitFor();
  // The crowd arrives after the home page has loaded and before the list is opened, so the list is
  // what has to cope with it.
  letGuestsIn();
  await text(page, 'Unique devices').click();
  await text(page, /^Visitor \d+$/).waitFor();
  // 40 turns of 500 pixels go 20,000 pixels down, and the next line goes the same way back up.
  expect(await scroll(page, 40, 500)).toBe(0);
  expect(await scroll(page, 40, -500)).toBe(0);

  const search = page.getByPlaceholder('Search by name, MAC, IP, or OS').filter({ visible: true });
  await search.fill('10.1.9.77');
  await text(page, 'Visitor 2381').waitFor();
  // A piece from the middle of 'Visitor 4321' must be enough to find it.
  await search.fill('tor 4321');
  await text(page, 'Visitor 4321').click();
  await text(page, 'Chatterbird').waitFor();
  await text(page, /^Total usage: /).waitFor();

  await settings(page).click();
  await rename(page, 'Loud tablet');
  await toggle(page, 'TRACK_CLIENT');
  await text(page, 'Device Blocking').click();
  // The number at the end is that of the Wi-Fi network: 1 is Fernhill Guests, and 0, used for the
  // limit below, is Fernhill Staff.
  await toggle(page, 'BLOCK_CLIENT.1');
  await text(page, 'Limit device usage').click();
  await page.getByRole('slider', { name: 'Usage limit' }).press('ArrowRight');
  await text(page, '1 Mb/s (Basic web browsing)').waitFor();
  await toggle(page, 'THROTTLE_CLIENT.0');
  await save(page, 'Yes, block this device');
  await text(page, /accessing Fernhill Guests\n.* limited on Fernhill Staff$/).waitFor();
  await text(page, 'Loud tablet').waitFor();
  // The same object is checked again after the undoing, so this counts on the cloud changing
  // clients in place.
  const visitor = world.clients.find(({ description }) => description === 'Loud tablet');
  const limit = world.groupPolicies.get(world.networks[0].id)?.find(({ name }) => name.endsWith('- 1 Mb'));
  // A limit is stored as the id of a group policy, here the one whose name ends in '- 1 Mb'. '1'
  // stands for blocked and '-1' for no restriction.
  expect(visitor?.policies).toMatchObject({ wired: '-1', ssids: { 0: limit?.groupPolicyId, 1: '1' } });

  await settings(page).click();
  await page.getByTestId('TRACK_CLIENT').getByRole('switch', { checked: true }).waitFor();
  await rename(page, 'Visitor 4321');
  await toggle(page, 'TRACK_CLIENT');
  await toggle(page, 'BLOCK_CLIENT.1');
  await toggle(page, 'THROTTLE_CLIENT.0');
  await save(page, 'Yes, unblock this device');
  await expect.poll(() => text(page, /accessing Fernhill Guests/).count()).toBe(0);
  expect(visitor).toMatchObject({
    description: 'Visitor 4321',
    policies: { wired: '-1', ssids: { 0: '-1', 1: '-1' } },
  });
  const followed = world.alertSettings
    .get(world.networks[0].id)
    ?.alerts.find(({ type }) => type === 'clientConnectivity');
  // An exact comparison: the till must still be followed, and the visitor no longer.
  expect(followed?.filters).toEqual({ clients: [expect.objectContaining({ name: 'Till at the counter' })] });
});
