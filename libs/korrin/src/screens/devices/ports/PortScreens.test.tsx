// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { appliancePortsOf } from '@cloud/world/ports';
import { readNow } from '@korrin/api/changes';
import { queryClient } from '@korrin/api/queries';
import type { AppliancePort } from '@korrin/api/resources/appliance';
import { type SwitchPort, useSwitchPorts } from '@korrin/api/resources/switchPorts';
import { currentToast } from '@korrin/design/toast';
import { openNewerScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './LinkSpeedSettingsScreen';
import type { PortStatuses, StatusFilter } from './portStatuses';
import './SwitchPortDetailsScreen';
import { useFoundPorts } from './useFoundPorts';
import './VLANConfigurationScreen';

/**
 * Set by open and closed after each test, even one that failed midway. The tests that only render
 * a hook leave it undefined.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>> | undefined;
afterEach(async () => {
  await app?.close();
  app = undefined;
});

const type = (label: string, text: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value: text } });
/**
 * Waits until the message is gone, so that the next step doesn't meet the old one.
 */
const acknowledge = async (text: string) => {
  await screen.findByText(text);
  await press('OK');
  await waitFor(() => expect(screen.queryByText(text)).toBeNull());
};

const SWITCH = 'P6HW-4N9P-C2XE';

/**
 * Opens a screen and adds helpers bound to its cloud. refuse makes a single PUT fail with the
 * given text, so the next try goes through. portInCloud looks the port up anew on each call and
 * returns the cloud's own object, so a test can assign to it to play another administrator.
 */
const open = async (...args: Parameters<typeof openNewerScreen>) => {
  const opened = await openNewerScreen(...args);
  app = opened;
  const { world, faults } = opened.cloud;
  const refuse = (error: string) =>
    faults.add({ kind: 'refuse', method: 'PUT', status: 400, errors: [error], count: 1 });
  const portInCloud = (id: string) => {
    const port = world.switchPorts.get(SWITCH)?.find(({ portId }) => portId === id);
    if (!port) throw new Error(`The switch has no port ${id}`);
    return port;
  };
  return { ...opened, world, refuse, portInCloud };
};

it('takes the name of a port away', async () => {
  const { refuse, portInCloud } = await open('SwitchPortDetails', { serial: SWITCH, portNumber: '3' });
  await screen.findByRole('heading', { name: 'Till' });
  await press('Edit');
  await screen.findByLabelText('Port name');
  type('Port name', '');
  // Only the first Save fails. The second is pressed without typing again, so the sheet has to
  // keep the emptied text.
  refuse('Read only');
  await press('Save');
  await acknowledge('Read only');
  await press('Save');
  await waitFor(() => expect(portInCloud('3').name).toBeNull());
  await waitFor(() => expect(screen.queryByRole('heading', { name: 'Till' })).toBeNull());
});

it('tags a port beside what others have tagged it with meanwhile', async () => {
  const { portInCloud } = await open('SwitchPortDetails', { serial: SWITCH, portNumber: '3' });
  await screen.findByRole('heading', { name: 'Till' });
  // Changes the cloud without telling the app. "theirs" survives only if the new tags are added to
  // those in the cloud, not to those last read.
  portInCloud('3').tags = ['till', 'theirs'];
  await press('Add Tags');
  await screen.findByLabelText('New Tags');
  // Two spaces and a tab separate the tags, and the double space must not produce an empty one.
  type('New Tags', 'a  b\tc');
  await press('Save');
  await waitFor(() => expect(portInCloud('3').tags).toEqual(['till', 'theirs', 'a', 'b', 'c']));
});

it('takes only the chosen tag away when somebody adds another meanwhile', async () => {
  const { portInCloud } = await open('SwitchPortDetails', { serial: SWITCH, portNumber: '3' });
  await screen.findByRole('heading', { name: 'Till' });
  portInCloud('3').tags = ['till', 'old'];
  // Makes the app read the ports again, since "old" must be on the screen before it can be
  // pressed.
  await queryClient.invalidateQueries();
  fireEvent.click((await screen.findAllByText('old'))[0] as HTMLElement);
  await screen.findByRole('button', { name: 'Save' });
  // The text is now on the page more than once. The last match is the one in the sheet, and
  // pressing it marks the tag for removal.
  fireEvent.click(screen.getAllByText('old').at(-1) as HTMLElement);
  // The other tag arrives while the sheet is open. The test waits until it is on the screen, so
  // Save has to combine the removal with a newer list.
  portInCloud('3').tags = ['till', 'old', 'theirs'];
  await queryClient.invalidateQueries();
  await screen.findAllByText('theirs');
  await press('Save');
  await waitFor(() => expect(portInCloud('3').tags).toEqual(['till', 'theirs']));
});

it('pokes a till, which announces itself to nobody', async () => {
  await open('SwitchPortDetails', { serial: SWITCH, portNumber: '3' });
  const poke = await screen.findByRole('button', { name: 'Poke Device' });
  // The button appears before it can be used, so finding it isn't enough.
  await waitFor(() => expect(poke.hasAttribute('disabled')).toBe(false));
  await press('Poke Device');
  await screen.findByText('Till at the counter');
});

it('moves a switch back that the cloud refuses', async () => {
  const { refuse, portInCloud, world } = await open('SwitchPortDetails', { serial: SWITCH, portNumber: '2' });
  fireEvent.click(await screen.findByRole('tab', { name: 'Settings' }));
  const poe = await screen.findByRole<HTMLInputElement>('switch', { name: /Power over Ethernet/ });
  refuse('No');
  fireEvent.click(poe);
  await waitFor(() => expect(currentToast()?.text).toContain('There was a problem'));
  // Each pair is the switch on the screen and the value in the cloud. After the refusal both are
  // still on, and after the second click both are off.
  expect([poe.checked, portInCloud('2').poeEnabled]).toEqual([true, true]);
  fireEvent.click(poe);
  await waitFor(() => expect(currentToast()?.text).toBe('Power over Ethernet settings updated.'));
  expect([poe.checked, portInCloud('2').poeEnabled]).toEqual([false, false]);
  // Another administrator makes the account read-only.
  for (const user of world.users) user.readOnly = true;
  fireEvent.click(poe);
  await waitFor(() => expect(currentToast()?.text).toBe('Changes cannot be made from a read-only account'));
});

/**
 * Stands for the port that navigation hands to a screen. Its two capabilities give the link speed
 * test its radio buttons, and the VLAN test turns it into an access port.
 */
const switchPort: SwitchPort = {
  portId: '2',
  name: 'Seating area',
  tags: [],
  enabled: true,
  poeEnabled: true,
  type: 'trunk',
  vlan: 1,
  voiceVlan: null,
  allowedVlans: 'all',
  isolationEnabled: false,
  rstpEnabled: true,
  stpGuard: 'disabled',
  linkNegotiation: 'Auto negotiate',
  linkNegotiationCapabilities: ['Auto negotiate', '1 Gigabit full duplex (forced)'],
  portScheduleId: null,
  udld: 'Alert only',
  accessPolicyType: 'Open',
};

it('shows a switch as the port was changed elsewhere', async () => {
  const { portInCloud } = await open('SwitchPortDetails', { serial: SWITCH, portNumber: '2' });
  fireEvent.click(await screen.findByRole('tab', { name: 'Settings' }));
  const enabled = await screen.findByRole<HTMLInputElement>('switch', { name: 'Port is enabled' });
  // Changed in the cloud only. After the new reading, the switch element found before must turn
  // off without a click.
  portInCloud('2').enabled = false;
  await queryClient.invalidateQueries();
  await waitFor(() => expect(enabled.checked).toBe(false));
});

it('goes back to the link speed that was saved last', async () => {
  const { refuse, portInCloud } = await open('LinkSpeedSettings', { port: switchPort, serial: SWITCH });
  const radio = (name: RegExp) => screen.findByRole('radio', { name });
  fireEvent.click(await radio(/1 Gbps/));
  await waitFor(() => expect(currentToast()?.text).toBe('Link speed settings updated!'));
  // The forced speed has been saved by now, so the refusal must lead back to it and not to "Auto
  // negotiate", with which the screen was opened.
  refuse('Too slow');
  fireEvent.click(await radio(/Auto negotiate/));
  await acknowledge('Too slow');
  expect((await radio(/1 Gbps/)).getAttribute('aria-checked')).toBe('true');
  expect(portInCloud('2').linkNegotiation).toBe('1 Gigabit full duplex (forced)');
});

/**
 * The ports differ only in number and enabled, and all start in VLAN 1, so a changed VLAN stands
 * out below.
 */
const gatewayPort = (number: number, enabled: boolean): AppliancePort => ({
  number,
  enabled,
  type: 'access',
  vlan: 1,
  allowedVlans: 'all',
  dropUntaggedTraffic: false,
  accessPolicy: 'open',
});

it('puts ports into a VLAN, and says when the cloud did not', async () => {
  const { world } = await open('VLANConfiguration', {
    appliancePorts: [gatewayPort(3, true), gatewayPort(5, true)],
    networkId: CAFE,
  });
  // Port 5 is disabled while the screen is open.
  for (const port of appliancePortsOf(world, CAFE)) if (port.number === 5) port.enabled = false;
  await press('Edit');
  await screen.findByLabelText('Access VLAN');
  // One above the highest number allowed, so the form must ask again.
  type('Access VLAN', '4095');
  await press('Save');
  await screen.findByText('Please enter a valid number between 1 and 4094.');
  type('Access VLAN', '20');
  await press('Save');
  await acknowledge('Port is disabled');
  // The save succeeds in part. Port 3 moves to VLAN 20, the disabled port 5 is refused and stays
  // in 1, and the typed number remains for another try.
  expect(screen.getByLabelText<HTMLInputElement>('Access VLAN').value).toBe('20');
  expect(appliancePortsOf(world, CAFE).map(({ number, vlan }) => [number, vlan])).toEqual([
    [2, 1],
    [3, 20],
    [4, 1],
    [5, 1],
  ]);
});

it('leaves a port off that was switched off before its VLAN is saved', async () => {
  const { portInCloud } = await open('VLANConfiguration', {
    switchPorts: [{ ...switchPort, type: 'access' }],
    serial: SWITCH,
  });
  // The local cloud creates the ports of a switch at the first request for them, so port 2 exists only after this line.
  await readNow(useSwitchPorts, { serial: SWITCH });
  // The screen was opened with a copy of the port that is still enabled. Writing that copy back
  // whole would switch the port on again.
  portInCloud('2').enabled = false;
  await press('Edit');
  await screen.findByLabelText('Access VLAN');
  type('Access VLAN', '20');
  await press('Save');
  await waitFor(() => expect(portInCloud('2')).toMatchObject({ vlan: 20, enabled: false }));
});

it('filters once more when the device first tells how its ports are, and then leaves the rows alone', () => {
  const wanted: StatusFilter[] = ['online'];
  const down: PortStatuses = { 1: { state: 'disconnected' }, 2: { state: 'disconnected' } };
  const up: PortStatuses = { ...down, 2: { state: 'fullSpeed' } };
  // The state before anything has been read: no statuses, neither from the cloud nor live.
  const first = { filters: wanted, statuses: {}, isRead: false, isLive: false };
  const { result, rerender } = renderHook(({ filters, ...state }) => useFoundPorts(filters, state), {
    initialProps: first,
  });
  // The first reading has both ports down, so none is online.
  rerender({ ...first, statuses: down, isRead: true });
  expect(result.current).toEqual([]);
  const live = { ...first, isRead: true, isLive: true };
  // The first live status makes the hook filter again, and now port 2 is up.
  rerender({ ...live, statuses: up });
  expect(result.current).toEqual(['2']);
  // Port 2 is down again, but a later live status must not take its row away.
  rerender({ ...live, statuses: down });
  expect(result.current).toEqual(['2']);
  // The copy has the same content but is a new array, which counts as a new choice of filters.
  // Port 2 now drops out.
  rerender({ ...live, statuses: down, filters: [...wanted] });
  expect(result.current).toEqual([]);
});

it('filters the ports that a second reading gives after the first has failed', () => {
  const wanted: StatusFilter[] = ['online'];
  // Live from the start but never read, as after a failed first reading. isLive doesn't change
  // afterwards, so isRead alone must set off the filtering.
  const unread = { statuses: {} as PortStatuses, isRead: false, isLive: true };
  const { result, rerender } = renderHook((ports) => useFoundPorts(wanted, ports), { initialProps: unread });
  rerender({ ...unread, statuses: { 2: { state: 'fullSpeed' } }, isRead: true });
  expect(result.current).toEqual(['2']);
});
