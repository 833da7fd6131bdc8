/*
 * Covers three advanced settings: port forwarding, the VPN between two sites, and access for a
 * guest from outside. Each test calls `start`, which clears the stored settings, signs in and
 * opens one row of the advanced settings. Each ends by comparing the cloud's records with what was
 * entered on the page, mostly through `held`. Data that `start` does not reset is prepared by the
 * test before that call.
 */
import { CAFE, KIOSK } from '@cloud/world/business';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn, text } from './steps';

const app = useApp();

/**
 * Expects a screen on which 'Settings' is in sight; `start` and the change of site both wait for
 * Home first.
 */
const openAdvanced = async (page: Page, row: string) => {
  await shown(page, 'Settings').click();
  await text(page, 'Advanced settings').click();
  await text(page, row).click();
};

const start = async (row: string) => {
  // Resets what a failed first try may have changed.
  app.cloud.world.settings.clear();
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await openAdvanced(page, row);
  return page;
};

/**
 * What the cloud has stored for a network under this path, or undefined if nothing was saved since
 * `start` cleared the settings.
 */
const held = (networkId: string, resource: string) =>
  app.cloud.world.settings.get(`/api/v1/networks/${networkId}/appliance/${resource}`);

it('forwards a port to a device, which keeps its address from then on', async () => {
  const page = await start('Port forwarding');
  await text(page, 'Door camera').waitFor();
  await page.getByTestId('SECTION_LIST_HEADER_BUTTON.TOUCHABLE').filter({ visible: true }).click();

  await page.getByLabel('Name').fill('Radio');
  await page.getByRole('radio', { name: 'UDP' }).click();
  // Two local ports make a range, 5000 to 5010, while a single public port, 6000, is given. The
  // saved row has to show exactly that.
  await page.getByLabel('Local Port 1').fill('5000');
  await page.getByLabel('Local Port 2').fill('5010');
  await page.getByTestId('PUBLIC_PORT.UNDERLINE_TEXT_INPUT - 0').fill('6000');
  await shown(page, 'Select device').click();
  await shown(page, 'Select from list of devices').click();
  // While the list loads, it accepts neither a search nor a click.
  const search = page.getByPlaceholder('Search by name, MAC, IP, or OS').filter({ visible: true });
  await search.fill('printer');
  await text(page, 'Receipt printer').click();
  // The label '4' is the last part of the address, which turns the printer's address into
  // 192.168.10.77. Without `exact`, other labels that contain a 4 would match too.
  await page.getByLabel('4', { exact: true }).fill('77');
  await shown(page, 'Add').click();
  await text(page, '192.168.10.77').waitFor();

  await page.getByTestId('SECTION_LIST_HEADER_BUTTON.TOUCHABLE').filter({ visible: true }).click();
  await shown(page, 'Single IP address').click();
  const dialog = page.getByRole('dialog');
  // The fields are labelled from 1 and the index counts from 0, so '203' goes into field 1 and '9'
  // into field 4.
  for (const [index, part] of ['203', '0', '113', '9'].entries()) {
    await dialog.getByLabel(String(index + 1), { exact: true }).fill(part);
  }
  await page.getByTestId('INPUT_MODAL.BUTTON').click();
  await text(page, '203.0.113.9').waitFor();
  await shown(page, 'Save').click();
  await text(page, 'Local port 5000-5010 → Public port 6000, UDP').waitFor();

  // `toMatchObject` wants arrays of the same length, so there have to be exactly two rules: the
  // one that was there before and the new one. Fields that are not named here may have any value.
  expect(held(CAFE, 'firewall/portForwardingRules')).toMatchObject({
    rules: [{ name: 'Door camera' }, { name: 'Radio', lanIp: '192.168.10.77', allowedIps: ['203.0.113.9'] }],
  });
  // The test never opens the address settings. The reservation has to come from adding the rule,
  // and it is looked up by its values, since the keys do not matter here.
  const reserved = Object.values(app.cloud.world.vlans.get(CAFE)?.[0].fixedIpAssignments ?? {});
  expect(reserved).toContainEqual({ name: 'Receipt printer', ip: '192.168.10.77' });
});

it('connects two sites', async () => {
  const kiosk = app.cloud.world.devices.find(({ networkId }) => networkId === KIOSK);
  // Changes the model in the cloud before `start` opens the app, so the app meets the kiosk's
  // device with this model from the beginning.
  Object.assign(kiosk ?? {}, { model: 'QZ55' });
  const page = await start('Site-to-site VPN settings');
  // Opens the subnet's row and saves. The subnet leaves the page when its editor closes, and only
  // then does the test go on.
  const share = async (subnet: string) => {
    await text(page, subnet).click();
    await shown(page, 'Save').click();
    await text(page, subnet).waitFor({ state: 'detached' });
  };
  await share('192.168.10.0/24');
  await text(page, 'Change site').click();
  await text(page, 'Station kiosk').click();
  // Changing the site leads back to Home, so the way through the settings has to be taken again
  // for the kiosk.
  await home(page).waitFor();
  await openAdvanced(page, 'Site-to-site VPN settings');
  await share('192.168.40.0/24');
  // Both sites have to be stored as hubs with their own subnet shared. `arrayContaining` lets
  // further subnets stand beside it.
  for (const [networkId, localSubnet] of [
    [CAFE, '192.168.10.0/24'],
    [KIOSK, '192.168.40.0/24'],
  ]) {
    expect(held(networkId, 'vpn/siteToSiteVpn')).toMatchObject({
      mode: 'hub',
      subnets: expect.arrayContaining([{ localSubnet, useVpn: true }]),
    });
  }
});

it('gives somebody access from home, and takes it away', async () => {
  // Guests are not part of the settings that `start` clears. Without this, one left by an earlier
  // try would still be listed.
  app.cloud.world.authUsers.clear();
  const page = await start('Client VPN settings');
  await page.getByRole('switch', { name: 'Toggle client VPN' }).click();
  await page.getByLabel('Shared secret').fill('espresso-at-7');
  await shown(page, 'Save').click();
  // Saving closes the editor, so the same row is opened a second time to reach the users.
  await text(page, 'Client VPN settings').click();
  await text(page, 'Users').click();

  await page.getByRole('button', { name: 'add' }).filter({ visible: true }).click();
  await shown(page, 'Invite Guest').click();
  // Typed with capitals on purpose: the guest's page further down has to show the address in lower
  // case.
  await page.getByLabel('Email').fill('Mia@Example.org');
  await page.getByLabel('Name').fill('Mia Lind');
  await page.getByLabel('Password', { exact: true }).fill('ristretto-8');
  // The button that opened the form has the same name. The last visible one belongs to the form.
  await page.getByRole('button', { name: 'Invite Guest' }).filter({ visible: true }).last().click();
  await page.getByRole('button', { name: 'Done' }).click();
  await text(page, 'Guests').click();
  await text(page, 'Mia Lind').click();
  await text(page, 'mia@example.org').waitFor();
  await shown(page, 'Delete Guest').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await text(page, 'Mia Lind').waitFor({ state: 'detached' });
  // Deleting the guest leaves the VPN itself switched on. The subnet was not typed in by the test.
  expect(held(CAFE, 'clientVpn/ipsec')).toMatchObject({ enabled: true, ipv4: { subnet: '172.16.10.0/24' } });
  // The café keeps its entry with an empty list, which is not the same as having no entry.
  expect(app.cloud.world.authUsers.get(CAFE)).toEqual([]);
});
