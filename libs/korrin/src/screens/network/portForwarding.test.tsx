// @vitest-environment jsdom

import type { PortForwardingRule } from '@korrin/api/resources/applianceFirewall';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import type { DeviceChoiceParams } from './deviceChoice';
import './PortForwardingRuleScreen';
import './PortForwardingScreen';
import { parsePortRangeString, writePortRange } from './portForwardingRules';

type App = Awaited<ReturnType<typeof openScreen>>;
let app: App | undefined;
afterEach(async () => {
  await app?.close();
  app = undefined;
});

const rule = (name: string, port: string, allowedIps = ['any']): PortForwardingRule => ({
  name,
  lanIp: '192.168.10.33',
  allowedIps,
  protocol: 'tcp',
  publicPort: port,
  localPort: port,
  uplink: 'both',
});
const [camera, till, printer] = [rule('Camera', '8443'), rule('Till', '9000-9010'), rule('Printer', '631')];

const pathOf = ({ world }: App['cloud']) =>
  `/api/v1/networks/${world.networks[0].id}/appliance/firewall/portForwardingRules`;
const hold = (cloud: App['cloud'], ...rules: PortForwardingRule[]) => {
  cloud.world.settings.set(pathOf(cloud), { rules });
};
const press = async (name: string) => {
  await waitFor(() => expect(screen.getByRole('button', { name }).ariaDisabled).not.toBe('true'));
  fireEvent.click(screen.getByRole('button', { name }));
};
const type = (label: string, text: string, place = 0) =>
  fireEvent.change(screen.getAllByLabelText(label)[place], { target: { value: text } });

it.each([
  ['80', 80, undefined],
  ['80-90', 80, 90],
  ['-90', undefined, 90],
  ['', undefined, undefined],
])('reads and writes the ports "%s"', (text, startingPort, endingPort) => {
  expect(parsePortRangeString(text)).toEqual({ startingPort, endingPort });
  expect(writePortRange(startingPort, endingPort)).toBe(text);
});

it('deletes one rule of the list as it is by now, however often it is pressed', async () => {
  const opened = await openScreen('PortForwarding', undefined, {
    prepare: (cloud) => hold(cloud, camera, till),
  });
  app = opened;
  await screen.findByText('Local ports 9000-9010 → Public ports 9000-9010, TCP');
  hold(opened.cloud, printer, camera, till);
  await press('Edit');
  const [first, second] = screen.getAllByRole('button', { name: 'Delete' });
  fireEvent.click(first);
  fireEvent.click(second);
  await screen.findByText('Printer');
  await waitFor(() => expect(screen.queryByText('Camera')).toBeNull());
  expect(opened.cloud.world.settings.get(pathOf(opened.cloud))).toEqual({ rules: [printer, till] });
});

it('adds a rule once, also when its address could not be reserved at first', async () => {
  const opened = await openScreen('PortForwardingRule', undefined, {
    prepare: (cloud) => hold(cloud, camera),
  });
  app = opened;
  await screen.findByText('Rule Definition');
  type('Name', 'Web shop');
  fireEvent.click(screen.getByRole('radio', { name: 'TCP' }));
  type('Local Port 1', '80');
  type('1', '8080');
  expect(screen.getByRole('button', { name: 'Save' }).getAttribute('aria-disabled')).toBe('true');
  await press('Select device');
  await press('Enter manually');
  await waitFor(() => expect(opened.opened).toHaveLength(1));
  const { onAddClient } = opened.opened[0].params as DeviceChoiceParams;
  act(() =>
    onAddClient('192.168.10.60', { manualIpReservation: '192.168.10.60', reservedClientDetails: null }),
  );

  opened.cloud.faults.add({ kind: 'refuse', method: 'PUT', path: '*/vlans/1', errors: ['Busy'], count: 1 });
  await press('Save');
  await screen.findByText(/Network settings updated\.\s+Reserve IP Address: Busy/);
  await press('OK');
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  expect(opened.cloud.world.settings.get(pathOf(opened.cloud))).toEqual({
    rules: [camera, { ...rule('Web shop', ''), lanIp: '192.168.10.60', localPort: '80', publicPort: '8080' }],
  });
  const [vlan] = opened.cloud.world.vlans.get(opened.cloud.world.networks[0].id) ?? [];
  expect(vlan.reservedIpRanges.slice(1)).toEqual([
    { comment: 'Web shop', start: '192.168.10.60', end: '192.168.10.60' },
  ]);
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
  expect(screen.getAllByDisplayValue('9010')).toHaveLength(2);
  await press('add');
  await press('IP address range');
  for (const [index, part] of ['198', '51', '100', '0', '24'].entries())
    type(`${index + 1}`, part, index < 2 ? 1 : 0);
  fireEvent.click(screen.getByTestId('INPUT_MODAL.BUTTON'));
  await screen.findByText('198.51.100.0/24');
  // Somebody else has moved it, and the till has another address by now.
  const moved = { ...till, lanIp: '192.168.10.44' };
  hold(opened.cloud, moved, printer);
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  expect(opened.cloud.world.settings.get(pathOf(opened.cloud))).toEqual({
    rules: [{ ...moved, allowedIps: ['198.51.100.0/24'] }, printer],
  });
});
