/*
 * Goes from the usage figures to one application, sets a limit for its category and deletes it
 * again. The page shows each step, and the cloud's stored rules are checked only once the limit
 * has left the page.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn } from './steps';

const app = useApp();

it('sees which applications use the line, limits one, and takes the limit back', async () => {
  // Resets what a failed first try may have changed.
  app.cloud.world.settings.clear();
  const page = await app.visit();
  const text = (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }).first();

  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await page.getByRole('button', { name: /average usage/i }).click();
  // The amount depends on the time of day.
  await page.getByText(/^[\d.]+ GB \(31\.0% of usage\)$/).waitFor();
  await text('Reelbox').click();
  await text('Reelbox compared to all networks').waitFor();
  await text('Window seat laptop').waitFor();

  await shown(page, 'Set usage').click();
  await text('Disable default usage limit rules to set your own usage limits').waitFor();
  await page.getByRole('switch', { name: 'Default usage limits' }).click();
  await page.getByTestId('SECTION_LIST_HEADER_BUTTON.Everywhere').click();
  await shown(page, 'By application category').click();
  await text('Video').click();
  await page.getByRole('checkbox', { name: 'Enforce usage for this category' }).click();
  // The slider takes a position, not a speed: position 3 stands for 5 Mb/s, as the next line
  // checks.
  await page.getByRole('slider', { name: 'Set usage limit' }).fill('3');
  await text('5 Mb/s (High definition video)').waitFor();
  await shown(page, 'Save').click();
  await text('Blogging').waitFor();
  // Saving leads back to the list of categories, where 'Blogging' is in sight; 'Cancel' leaves
  // that list without adding another rule.
  await shown(page, 'Cancel').click();

  // The locator is evaluated at each use, so it can wait for the limit to appear and later for it
  // to vanish.
  const limit = text('5 Mb/s per device');
  await limit.waitFor();
  await shown(page, 'Edit').click();
  await shown(page, 'Delete').click();
  await limit.waitFor({ state: 'detached' });
  // Spreading the map gives pairs of path and value. The search goes by the end of the path, so
  // the network's ID is not needed.
  const rules = [...app.cloud.world.settings].find(([path]) =>
    path.endsWith('/appliance/trafficShaping/rules'),
  );
  // Deleting the limit empties the rules but does not turn the default ones back on.
  expect(rules?.[1]).toMatchObject({ defaultRulesEnabled: false, rules: [] });
});
