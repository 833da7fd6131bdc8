/*
 * Checks the cards of the home screen: that they fill with figures, that dragging changes their
 * order, and that the new order outlasts a reload. The order is read from the test IDs of the
 * cards as they stand in the document, and drag moves the mouse by hand between two measured
 * cards.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn } from './steps';

const app = useApp();

const cards = (page: Page) => page.locator('[data-testid^="HOME_CARD."]');
/**
 * Takes the part after the first dot, so "HOME_CARD.QUICK_ACTIONS" becomes "QUICK_ACTIONS". It
 * doesn't wait for cards, so the callers wait or poll.
 */
const order = (page: Page) =>
  cards(page).evaluateAll((all) => all.map((card) => card.getAttribute('data-testid')?.split('.')[1]));

/** Drags a card by its handle to the upper half of another card. */
const drag = async (page: Page, from: string, to: string) => {
  const handle = await page.getByTestId(`HOME_CARD.${from}`).getByTestId('DRAG_HANDLE').boundingBox();
  const goal = await page.getByTestId(`HOME_CARD.${to}`).boundingBox();
  // boundingBox gives null for an element that isn't visible.
  if (!handle || !goal) throw new Error('The cards are not there');
  const x = handle.x + handle.width / 2;
  await page.mouse.move(x, handle.y + handle.height / 2);
  await page.mouse.down();
  // Moves straight up or down to 10 pixels below the goal's upper edge. The 15 steps send moves in
  // between, as a hand would, where a single jump might not count as dragging.
  await page.mouse.move(x, goal.y + 10, { steps: 15 });
  await page.mouse.up();
};

it('shows how the site does, with its cards in the order that their user gave them', async () => {
  const page = await app.visit({ height: 1000 });
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  const devices = page.getByTestId('HOME_CARD.CLIENTS_OVERVIEW');
  await devices.getByText('Unique devices').waitFor();
  await page.getByTestId('HOME_CARD.APPLICATION_USAGE').getByText('Video').waitFor();
  expect((await order(page)).slice(0, 3)).toEqual(['SECURITY_MEASURES', 'QUICK_ACTIONS', 'CLIENTS_OVERVIEW']);

  await drag(page, 'CLIENTS_OVERVIEW', 'SECURITY_MEASURES');
  const changed = ['CLIENTS_OVERVIEW', 'SECURITY_MEASURES', 'QUICK_ACTIONS'];
  // The cards take their new places some time after the mouse is released. Only the first three
  // are compared, which are the ones that the drag affects.
  await expect.poll(async () => (await order(page)).slice(0, 3)).toEqual(changed);

  await page.getByText("What's new?").click();
  await page.getByText('Dark mode theme is now available').click();
  await shown(page, 'Open feature in app').click();
  await page.getByText('Color theme', { exact: true }).filter({ visible: true }).first().waitFor();

  await page.reload();
  await shown(page, 'Home').click();
  // The locator is looked up again at each use, so it also works on the reloaded page.
  await devices.getByText('Unique devices').waitFor();
  expect((await order(page)).slice(0, 3)).toEqual(changed);
});
