/*
 * Changes ports of one switch on a narrow page and compares the result with the cloud's
 * `switchPorts`. The first test edits two ports together; the second gives one port a list of
 * addresses and then empties it. Both reach the port list through the hardware screen, and both
 * wait for a sign on the page that saving is over before they look into the cloud.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { shown, signIn, text } from './steps';

const app = useApp();

/**
 * The key of the switch in `switchPorts`; both tests read its ports by it.
 */
const SWITCH = 'P6HW-4N9P-C2XE';

const panel = (page: Page) => page.getByTestId('SWITCH_FRONT').filter({ visible: true });

it('changes several ports of a switch at once, and each keeps what was not changed', async () => {
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await shown(page, 'Hardware').click();
  await text(page, 'Counter switch').click();
  await text(page, 'SEE ALL PORTS').click();

  const headerButton = page.getByTestId('TEXT_BUTTON').filter({ visible: true });
  await text(page, 'Till').waitFor();
  // After this button, a click on a port adds it to a selection, which 'Settings (2)' counts
  // further down.
  await headerButton.click();
  await text(page, 'Till').click();
  // The panel works by keyboard too: the arrow keys move from port to port.
  await panel(page)
    .getByRole('button', { name: /^Port 5,/ })
    .focus();
  // The arrow moves the focus on from port 5, and Enter then selects the port it reached. Together
  // with 'Till' that makes two.
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await page.getByText('Settings (2)').click();

  // Builds new objects at each call, so `before` keeps the old `enabled` values even if the cloud
  // changes its ports in place.
  const ports = () =>
    (app.cloud.world.switchPorts.get(SWITCH) ?? []).map(({ name, tags, enabled }) => ({
      name,
      tags,
      enabled,
    }));
  const before = ports();
  await page.getByRole('switch', { name: 'Enabled' }).filter({ visible: true }).click();
  await shown(page, 'Save').click();
  await text(page, 'Receipt printer').waitFor();
  // The expected list is the old one with `enabled` off for 'Till' and 'Office' alone. Names, tags
  // and the order of all ports have to be as before.
  expect(ports()).toEqual(
    before.map((port) => (['Till', 'Office'].includes(port.name ?? '') ? { ...port, enabled: false } : port)),
  );
});

const MAC = '0a:6c:1e:00:11:22';

it('locks a port to a list of hardware addresses, and opens it again', async () => {
  const page = await app.visit({ width: 390 });
  const till = () => app.cloud.world.switchPorts.get(SWITCH)?.find(({ name }) => name === 'Till');
  await signIn(page, 'ada@fernhill.example');
  await shown(page, 'Hardware').click();
  await text(page, 'Counter switch').click();
  await text(page, 'SEE ALL PORTS').click();
  await text(page, 'Till').click();

  const openAllowList = async () => {
    await page.getByTestId('SETTINGS_BUTTON').filter({ visible: true }).click();
    await text(page, 'Advanced Settings').click();
    await text(page, 'MAC Address Allow List').click();
  };
  // The list is closed first, because 'Save' for the port lies beneath it. 'Port Information'
  // shows that the editor has been left.
  const save = async () => {
    await shown(page, 'Close').click();
    await shown(page, 'Save').click();
    await text(page, 'Port Information').waitFor();
  };
  await openAllowList();
  await page.getByTestId('SECTION_LIST_HEADER_BUTTON').filter({ visible: true }).click();
  await shown(page, 'Enter manually').click();
  await page.getByLabel('Device MAC Address').fill(MAC);
  await shown(page, 'Save').click();
  await text(page, MAC).waitFor();
  await save();
  // Entering an address has to switch the policy as well; the test never picks a policy itself.
  expect(till()).toMatchObject({ accessPolicyType: 'MAC allow list', macAllowList: [MAC] });

  await openAllowList();
  await shown(page, 'Edit').click();
  await shown(page, 'Delete').click();
  await text(page, 'No Devices Found').waitFor();
  await save();
  expect(till()?.accessPolicyType).toBe('Open');
  // With its last address gone, the port has no list at all, rather than an empty one.
  expect(till()?.macAllowList).toBeUndefined();
});
