/*
 * Takes one VLAN through its whole life in a phone-sized page: it is made with ID 40, gets a
 * reserved address, moves to ID 41, gets a DHCP option and a DNS choice, and is deleted. The steps
 * go through the page, but the checks read `world`, the cloud's own state. Each step builds on the
 * one before: the reservation is made under 40 and must turn up under 41.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, home, shown, signIn } from './steps';

const app = useApp();

it('makes a wired network, reserves an address in it, and finds all of it under a new id', async () => {
  const { world } = app.cloud;
  const [cafe] = world.networks;
  // Reads the map anew on each call, because the list is replaced just below and changes again
  // during the test.
  const vlans = () => world.vlans.get(cafe.id) ?? [];
  // Deletes the VLAN that a failed first try may have left.
  world.vlans.set(
    cafe.id,
    vlans().filter(({ name }) => name !== 'Workshop'),
  );

  const page = await app.visit({ width: 390, height: 844 });
  const text = (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }).first();
  const field = (label: string) => page.getByLabel(label, { exact: true }).filter({ visible: true }).first();
  const edit = async (choice: string) => {
    await shown(page, 'Edit').click();
    await shown(page, choice).click();
  };

  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Networks').click();
  await page.getByTestId('ADD_BUTTON').filter({ visible: true }).click();
  await shown(page, 'Wired network').click();
  await field('Name').fill('Workshop');
  await field('ID').fill('40');
  await page.getByRole('switch', { name: 'Secure this network' }).click();
  await shown(page, 'Save').click();

  await text('Workshop').click();
  await text('ID: 40').waitFor();
  await page.getByRole('button', { name: 'Reserved IP addresses' }).click();
  await page.getByTestId('SECTION_LIST_HEADER_BUTTON.DEVICES').click();
  await shown(page, 'Enter manually').click();
  await field('Device Name').fill('Laser cutter');
  await field('Device MAC Address').fill('bc:ad:0c:12:34:56');
  await field('IP Address 4').fill('50');
  await shown(page, 'Save').click();
  await text('Laser cutter').waitFor();
  await page.goBack();

  await edit('Configure VLAN');
  await field('ID').fill('41');
  await shown(page, 'Save').click();
  await dismiss(page, 'Network settings updated.');
  await shown(page, 'Cancel').click();
  await text('ID: 41').waitFor();

  await edit('Enable/disable DHCP server');
  await page.getByTestId('SECTION_LIST_HEADER_BUTTON').filter({ visible: true }).click();
  // Only the value is filled in. The code '2' and the type 'text' that the test expects later are
  // what the form starts with.
  await field('Value').fill('3600');
  await shown(page, 'Save').click();
  await text('Time offset').waitFor();
  // The first Save only brings the option into the list as "Time offset". This second one must
  // follow before the network's page counts it.
  await shown(page, 'Save').click();
  await text('Options: 1').waitFor();

  await edit('Change DNS server');
  await text('Google DNS').click();
  await shown(page, 'Save').click();
  await text('Options: 1').waitFor();

  const workshop = vlans().find(({ name }) => name === 'Workshop');
  expect(workshop).toMatchObject({
    id: 41,
    dnsNameservers: 'google_dns',
    dhcpOptions: [{ code: '2', type: 'text', value: '3600' }],
    fixedIpAssignments: { 'bc:ad:0c:12:34:56': { name: 'Laser cutter', ip: '192.168.129.50' } },
  });
  const rules = JSON.stringify([...world.settings].find(([path]) => path.endsWith('l3FirewallRules')));
  // Splitting gives one piece more than there are matches, so 4 pieces mean that exactly three
  // firewall rules have this subnet as their source. This must run before the network is deleted.
  expect(rules.split(`"srcCidr":"${workshop?.subnet}"`)).toHaveLength(4);

  await edit('Delete network');
  await shown(page, 'Delete network').click();
  await text('Workshop').waitFor({ state: 'detached' });
  expect(vlans().map(({ id }) => id)).toEqual([1, 20, 30]);
});
