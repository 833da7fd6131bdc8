// @vitest-environment jsdom

import type { PortForwardingRule } from '@korrin/api/resources/applianceFirewall';
import { navRef } from '@korrin/domain/navRef';
import { getClients } from '@korrin/store/actions/clients';
import { setSelectedVlanId } from '@korrin/store/actions/localState';
import { clientsState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { firewallRule } from '@test/firewallRule';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import type { DeviceChoiceParams } from './deviceChoice';
import '../hardware/L3FirewallRulesListScreen';
import './PortForwardingRuleScreen';
import './PortForwardingScreen';
import { findPortFault, parsePortRangeString, writePortRange } from './portForwardingRules';

type App = Awaited<ReturnType<typeof openScreen>>;
/**
 * Held outside the tests so that a test which fails halfway still gets its screen closed. It stays
 * undefined in the tests of plain functions, which open none.
 */
let app: App | undefined;
afterEach(async () => {
  await app?.close();
  app = undefined;
});

/**
 * Uses one text for both the public and the local port. Tests that need different ports override
 * them.
 */
const rule = (name: string, port: string, allowedIps = ['any']): PortForwardingRule => ({
  name,
  lanIp: '192.168.10.33',
  allowedIps,
  protocol: 'tcp',
  publicPort: port,
  localPort: port,
  uplink: 'both',
});
/**
 * Their public ports don't overlap, so none of them is in another's way.
 */
const [camera, till, printer] = [rule('Camera', '8443'), rule('Till', '9000-9010'), rule('Printer', '631')];

/**
 * The same path serves as the key of the cloud's settings and, by its last part, as the pattern
 * for faults.
 */
const pathOf = ({ world }: App['cloud'], list = 'portForwardingRules') =>
  `/api/v1/networks/${world.networks[0].id}/appliance/firewall/${list}`;
/**
 * Replaces the whole list in the cloud without the app's knowledge. Called in the middle of a
 * test, it plays another administrator.
 */
const hold = (cloud: App['cloud'], ...rules: PortForwardingRule[]) => {
  cloud.world.settings.set(pathOf(cloud), { rules });
};
/**
 * `place` picks one of several fields with the same label, counted from 0.
 */
const type = (label: string, text: string, place = 0) =>
  fireEvent.change(screen.getAllByLabelText(label)[place], { target: { value: text } });

// An absent port is `undefined` and not 0 or NaN: "-90" splits into "" and "90", and the empty
// part has no number.
it.each([
  ['80', 80, undefined],
  ['80-90', 80, 90],
  ['-90', undefined, 90],
  ['', undefined, undefined],
])('reads and writes the ports "%s"', (text, startingPort, endingPort) => {
  expect(parsePortRangeString(text)).toEqual({ startingPort, endingPort });
  expect(writePortRange(startingPort, endingPort)).toBe(text);
});

// "8000-8500" collides because 8443 lies within it. "-80" is invalid because its empty first part
// counts as 0, which is below the lowest port.
it.each([
  ['8443', 'The rule "Camera" already uses public port 8443.'],
  ['8000-8500', 'The rule "Camera" already uses public port 8443.'],
  ['8444', undefined],
  ['70000', 'A port is a number from 1 to 65535. A range begins with the lower port.'],
  ['90-80', 'A port is a number from 1 to 65535. A range begins with the lower port.'],
  ['-80', 'A port is a number from 1 to 65535. A range begins with the lower port.'],
])('the public port "%s" is told to be wrong: %s', (port, fault) => {
  expect(findPortFault(rule('Shop', port), [camera])).toBe(fault);
  // The camera's rule is for TCP, so over UDP the collision disappears. Invalid ports stay wrong,
  // since they are checked before the other rules are looked at.
  expect(findPortFault({ ...rule('Shop', port), protocol: 'udp' }, [camera])).toBe(
    fault?.includes('Camera') ? undefined : fault,
  );
});

it.each([
  ['PortForwarding', 'portForwardingRules', [camera, till, printer]],
  ['L3FirewallRulesList', 'l3FirewallRules', [camera, till, printer].map(({ name }) => firewallRule(name))],
] as const)('%s: a deletion is not undone by the next one on a slow line', async (name, list, rules) => {
  const opened = await openScreen(name, undefined, {
    prepare: (cloud) => {
      cloud.world.settings.set(pathOf(cloud, list), { rules });
      // Keeps each deletion under way long enough for the next one to begin before the cloud has
      // stored it.
      cloud.faults.add({ kind: 'slow', method: 'PUT', path: `*${list}`, delay: 300 });
    },
  });
  app = opened;
  // `which` is only waited for. The rule to delete is chosen by `place`, its position among the
  // Delete buttons.
  const remove = async (which: string, place: number) => {
    await screen.findByText(which);
    fireEvent.click(screen.getAllByTestId('EDIT_BUTTON').at(-1) ?? screen.getByText('Edit'));
    fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' }))[place]);
  };
  await remove('Camera', 0);
  // Leaves the screen while the deletion is still being sent, so the second one starts from a
  // newly opened screen that can't rely on the first one's state.
  act(() => navRef.goBack());
  await waitFor(() => expect(screen.queryByText('Camera')).toBeNull());
  act(() => navRef.navigate(name));
  // Deletes the till's rule. It's still the second one, because the camera's slow deletion hasn't reached the cloud yet.
  await remove('Camera', 1);
  await waitFor(() => expect(screen.queryByText('Till')).toBeNull());
  // Had the second deletion written the list it first saw, the camera would be back. The L3 list
  // also ends with a default rule, which wasn't among the prepared ones.
  expect(opened.cloud.world.settings.get(pathOf(opened.cloud, list))).toMatchObject({
    rules: list === 'l3FirewallRules' ? [rules[2], { comment: 'Default rule' }] : [rules[2]],
  });
});

it('deletes one rule of the list as it is by now, however often it is pressed', async () => {
  const opened = await openScreen('PortForwarding', undefined, {
    prepare: (cloud) => hold(cloud, camera, till),
  });
  app = opened;
  await screen.findByText('Local ports 9000-9010 → Public ports 9000-9010, TCP');
  // The screen still shows Camera and Till, but index 0 in the cloud is now Printer. A deletion by
  // index alone would remove the wrong rule.
  hold(opened.cloud, printer, camera, till);
  await press('Edit');
  const [first, second] = screen.getAllByRole('button', { name: 'Delete' });
  fireEvent.click(first);
  // Pressed while the first deletion is under way, so it must do nothing: Till is still expected
  // below.
  fireEvent.click(second);
  await screen.findByText('Printer');
  await waitFor(() => expect(screen.queryByText('Camera')).toBeNull());
  expect(opened.cloud.world.settings.get(pathOf(opened.cloud))).toEqual({ rules: [printer, till] });
});

/**
 * Fills in everything but the device. The field labelled "1" is the first public port, so the rule
 * leads from 8080 to 80.
 */
const nameWebShop = async () => {
  await screen.findByText('Rule Definition');
  type('Name', 'Web shop');
  fireEvent.click(screen.getByRole('radio', { name: 'TCP' }));
  type('Local Port 1', '80');
  type('1', '8080');
};

/** Opens the screen in which the user types a client's address, and returns that screen's parameters. */
const chooseDevice = async ({ opened }: App) => {
  await press('Select device');
  await press('Enter manually');
  await waitFor(() => expect(opened).toHaveLength(1));
  return opened[0].params as DeviceChoiceParams;
};

it('adds a rule once, though its answer was lost and its address could not be reserved at first', async () => {
  const opened = await openScreen('PortForwardingRule', undefined, {
    prepare: (cloud) => hold(cloud, camera),
  });
  app = opened;
  await nameWebShop();
  // The rule has no address yet, so it can't be saved.
  expect(screen.getByRole('button', { name: 'Save' }).getAttribute('aria-disabled')).toBe('true');
  const { onAddClient } = await chooseDevice(opened);
  // Calls what the address screen would call on its own. Without details of a client, the address
  // gets reserved as a range.
  act(() =>
    onAddClient('192.168.10.60', { manualIpReservation: '192.168.10.60', reservedClientDetails: null }),
  );

  // The cloud stores the rule, but the app sees a failure. The next attempt must recognise the
  // rule as its own, or it would find port 8080 taken by itself.
  opened.cloud.faults.add({ kind: 'lostAnswer', method: 'PUT', path: '*portForwardingRules', count: 1 });
  await press('Save');
  await press('OK');
  // Now the rule goes through and only the reservation fails, so the message reports both. The
  // third attempt has just the reservation left to achieve.
  opened.cloud.faults.add({ kind: 'refuse', method: 'PUT', path: '*/vlans/1', errors: ['Busy'], count: 1 });
  await press('Save');
  await screen.findByText(/Network settings updated\.\s+Reserve IP Address: Busy/);
  await press('OK');
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  expect(opened.cloud.world.settings.get(pathOf(opened.cloud))).toEqual({
    rules: [camera, { ...rule('Web shop', ''), lanIp: '192.168.10.60', localPort: '80', publicPort: '8080' }],
  });
  // The first range was there from the start. Exactly one may follow, and it begins and ends with
  // the same address.
  const [vlan] = opened.cloud.world.vlans.get(opened.cloud.world.networks[0].id) ?? [];
  expect(vlan.reservedIpRanges.slice(1)).toEqual([
    { comment: 'Web shop', start: '192.168.10.60', end: '192.168.10.60' },
  ]);
});

it('reserves the address in the VLAN of the device, whichever was looked at before', async () => {
  const opened = await openScreen('PortForwardingRule', undefined, {
    prepare: async () => {
      // Selects a VLAN other than the device's. If the screen went by this selection, the address
      // would end up in the wrong VLAN.
      store.dispatch(setSelectedVlanId(30));
      await store.dispatch(getClients());
    },
  });
  app = opened;
  await nameWebShop();
  const { onAddClient } = await chooseDevice(opened);
  const client = Object.values(clientsState(store.getState())).find(({ vlan }) => vlan === '1') ?? null;
  // With a client's details, the address is assigned to its MAC address instead of being reserved
  // as a range.
  act(() => onAddClient('192.168.10.77', { manualIpReservation: null, reservedClientDetails: client }));
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  const vlans = opened.cloud.world.vlans.get(opened.cloud.world.networks[0].id) ?? [];
  expect(vlans[0].fixedIpAssignments[client?.mac ?? '']).toMatchObject({ ip: '192.168.10.77' });
  expect(vlans[2].fixedIpAssignments).toEqual({});
});

it('changes the rule that was opened, and who may use it', async () => {
  const opened = await openScreen(
    'PortForwardingRule',
    { ruleIndex: 1 },
    {
      prepare: (cloud) => hold(cloud, camera, till, printer),
    },
  );
  app = opened;
  await screen.findByDisplayValue('Till');
  // Till has the range 9000-9010 on both sides, so its last port appears twice.
  expect(screen.getAllByDisplayValue('9010')).toHaveLength(2);
  await press('add');
  await press('IP address range');
  // The port fields are labelled "1" and "2" as well and come first, so these two parts of the
  // address need the second match. The fifth part is the prefix length.
  for (const [index, part] of ['198', '51', '100', '0', '24'].entries())
    type(`${index + 1}`, part, index < 2 ? 1 : 0);
  fireEvent.click(screen.getByTestId('INPUT_MODAL.BUTTON'));
  await screen.findByText('198.51.100.0/24');
  // Meanwhile, another administrator has deleted the rule above this one, and changed this one's address.
  const moved = { ...till, lanIp: '192.168.10.44' };
  // Till moves from index 1 to 0, and Printer takes its old place. Saving by the opened index
  // would overwrite Printer.
  hold(opened.cloud, moved, printer);
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  // The new address from the cloud survives, because only the field that the user changed is
  // written over it. The entry "any" gives way to the first address.
  expect(opened.cloud.world.settings.get(pathOf(opened.cloud))).toEqual({
    rules: [{ ...moved, allowedIps: ['198.51.100.0/24'] }, printer],
  });
});
