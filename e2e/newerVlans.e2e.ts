/*
 * Makes a VLAN in the enterprise flavour, reserves an address in it, and then changes its name and
 * ID together, leaving the form before the cloud has answered. The DNS and DHCP changes that
 * follow show that the open page now works with ID 41 instead of 40. The final checks read `world`
 * and expect the reservation to have moved along.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { shown, signIn } from './steps';

const app = useApp('enterprise');

it('makes a VLAN, changes it, and finds what it reserved under its new id', async () => {
  const { world } = app.cloud;
  const [cafe] = world.networks;
  const vlans = () => world.vlans.get(cafe.id) ?? [];
  // Deletes the VLAN that a failed first try may have left.
  world.vlans.set(
    cafe.id,
    vlans().filter(({ name }) => !['Workshop', 'Studio'].includes(name)),
  );

  const page = await app.visit({ width: 390, height: 844 });
  // Playwright refuses to click when a locator matches several elements. Pages that stay in the
  // document behind the current one can repeat a text, hence the filter and `first`.
  const text = (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }).first();
  const field = (label: string) => page.getByLabel(label, { exact: true }).filter({ visible: true }).first();
  const back = () => page.goBack();

  await signIn(page, 'ada@fernhill.example');
  await shown(page, 'Configure').click();
  await shown(page, 'Add').click();
  await shown(page, 'Add VLAN').click();
  await field('Name').fill('Workshop');
  await field('ID').fill('40');
  await shown(page, 'Save').click();
  await text('VLANs').click();
  await text('Workshop').click();
  await text('Available IP addresses').waitFor();

  await page.getByRole('tab', { name: 'Settings' }).click();
  // The page's other tab, which is hidden, has a row of the same name.
  await page.getByRole('tabpanel').getByText('Reserved IP addresses').click();
  await shown(page, 'Add: Device Reservations').click();
  await shown(page, 'Select a device').click();
  // The device is picked from a list, so its MAC address is never typed. The last check looks it
  // up in `world`.
  await text('Music box').click();
  await field('Reserved IP address').fill('192.168.129.50');
  await shown(page, 'Save').click();
  await text('192.168.129.50').waitFor();
  await back();

  await shown(page, 'Edit').click();
  await field('Name').fill('Studio');
  // An exact label match heeds case, and this form says "id" where the form for a new VLAN says
  // "ID".
  await field('id').fill('41');
  // If the user leaves before the response, the VLAN must still be found under its new ID.
  app.cloud.faults.add({ kind: 'slow', path: '*/actionBatches', delay: 1500, count: 1 });
  await shown(page, 'Save').click();
  // Goes back while the answer is still held up for 1500 ms, so the page behind the form has to
  // learn of the new ID later.
  await back();
  await text('Studio').waitFor();
  await page.getByRole('tab', { name: 'Settings' }).click();
  await page.getByRole('tabpanel').getByText('DNS Server', { exact: true }).click();
  await text('Google DNS').click();
  await shown(page, 'Save').click();
  // Polls the cloud, since no text on the page is awaited after this Save. The `?.` lets the
  // polling go on while there is no VLAN 41 yet.
  await expect.poll(() => vlans().find(({ id }) => id === 41)?.dnsNameservers).toBe('google_dns');
  await back();
  await page.getByRole('tabpanel').getByText('DHCP Server', { exact: true }).click();
  await shown(page, 'Add').click();
  await field('Code').fill('42');
  await field('Value').fill('192.168.129.50');
  // This choice is what makes the option's type 'ip' in the row and in the stored data.
  await text('IP Address').click();
  await shown(page, 'Save').click();
  await text('ip | 192.168.129.50').waitFor();

  // When the user chooses "All networks", the Configure tab must close the VLAN that it shows.
  await shown(page, 'Monitor').click();
  await shown(page, 'Menu').click();
  await page.getByTestId('NETWORK_SELECTOR').getByText('All networks', { exact: true }).last().click();
  await shown(page, 'Configure').click();
  await text('Admins').waitFor();

  const musicBox = world.clients.find(({ description }) => description === 'Music box');
  // A change of ID must replace the VLAN, not copy it: if 40 were left beside 41, there would be
  // five IDs here. The next check relies on this order when it takes index 3.
  expect(vlans().map(({ id }) => id)).toEqual([1, 20, 30, 41]);
  expect(vlans()[3]).toMatchObject({
    name: 'Studio',
    subnet: '192.168.129.0/24',
    dhcpOptions: [{ code: '42', type: 'ip', value: '192.168.129.50' }],
    fixedIpAssignments: { [musicBox?.mac ?? '']: { name: 'Music box', ip: '192.168.129.50' } },
  });
});
