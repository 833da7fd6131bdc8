// @vitest-environment jsdom

import { queryClient } from '@korrin/api/queries';
import type { L3FirewallRule } from '@korrin/api/resources/applianceFirewall';
import { fetchSkeldraProtection } from '@korrin/store/actions/dnsSecurity';
import { isSkeldraEnabledSelector } from '@korrin/store/selectors/dnsSecurity';
import { store } from '@korrin/store/store';
import { onlineManager } from '@tanstack/react-query';
import { firewallRule } from '@test/firewallRule';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import './HardwareSettingsScreen';
import './L3FirewallRuleScreen';
import './L3FirewallRulesListScreen';
import './RadioSettingsListScreen';
import './SkeldraSettingsScreen';
import type { RadioSettingsParams } from './RadioSettingsScreen';
import './StaticIPConfigurationScreen';
import type { SkeldraExcludedURLsParams } from './SkeldraExcludedURLsScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
// By default a failed query is tried again several times with growing pauses, and the error texts
// would appear too late for the tests that wait for them.
beforeAll(() => queryClient.setDefaultOptions({ queries: { retry: false } }));
afterEach(() => app.close());
afterAll(() => queryClient.setDefaultOptions({}));

const GATEWAY = 'P6ZF-7K3M-B8TD';
const ACCESS_POINT = 'P6WA-6R5S-D4YF';

/**
 * Replaces the whole text of the field in a single change event, so an empty text clears it.
 */
const type = (label: string, text: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value: text } });
/**
 * Reads the ARIA attribute, as the button reports its state there.
 */
const isDisabled = (name: string) =>
  screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';

/** The settings that the local cloud has stored under the URL path that ends with `end`. */
const held = (end: string) =>
  [...app.cloud.world.settings].find(([path]) => path.endsWith(end))?.[1] as Record<string, unknown>;

/**
 * All rules here have syslog switched on, so a save that lost this field would show up in the
 * comparison.
 */
const rule = (comment: string, fields: Partial<L3FirewallRule> = {}) =>
  firewallRule(comment, { syslogEnabled: true, ...fields });

const rulesPath = (networkId: string) => `/api/v1/networks/${networkId}/appliance/firewall/l3FirewallRules`;

it('changes one firewall rule in its place, whatever was changed elsewhere meanwhile', async () => {
  const first = rule('First');
  const second = rule('Second', { srcCidr: '10.0.0.0/8' });
  app = await openScreen(
    'L3FirewallRule',
    { rules: [first, second], idx: 1 },
    {
      prepare: ({ world }) => {
        const network = world.networks[0];
        // The cloud's list has moved on from the one handed to the screen. "Second" has index 1 on
        // the screen but 2 in the cloud, where index 1 is now "New". Saving by index alone would
        // overwrite the wrong rule.
        world.settings.set(rulesPath(network.id), { rules: [first, rule('New'), second, rule('Last')] });
      },
    },
  );
  await screen.findByDisplayValue('Second');
  type('Title', 'Corrected');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const { rules } = held('l3FirewallRules') as { rules: ReturnType<typeof rule>[] };
  // The edited rule keeps its place and its other fields, such as the source range. The slice
  // ignores whatever follows the four rules.
  expect(rules.slice(0, 4)).toEqual([first, rule('New'), { ...second, comment: 'Corrected' }, rule('Last')]);
});

it('tells at once that a rule can’t be saved without a connection, and writes nothing later', async () => {
  app = await openScreen('L3FirewallRule', { rules: [] });
  await screen.findByLabelText('Title');
  // Only the title is filled in at first, so the save stops at the missing policy before anything
  // is sent.
  type('Title', 'No printers');
  await press('Save');
  await screen.findByText('Policy: This field is required');
  await press('OK');
  fireEvent.click(screen.getByRole('radio', { name: 'Deny' }));
  fireEvent.click(screen.getAllByRole('radio', { name: 'Any' })[0]);
  // While offline, TanStack Query by default pauses a mutation and resumes it once the connection
  // is back. The user would then see no error, and the rule would be written later unnoticed.
  onlineManager.setOnline(false);
  try {
    await press('Save');
    await screen.findByText('Network error');
    await press('OK');
  } finally {
    // The online state is shared by the whole file, so it is restored even if an assertion above
    // fails. This is also the moment at which a paused save would resume.
    onlineManager.setOnline(true);
  }
  expect(screen.getByDisplayValue('No printers')).toBeTruthy();
  // No entry for the rules may exist in the cloud, while the prompt on screen still has the typed
  // title.
  expect(held('l3FirewallRules')).toBeUndefined();
});

it('lets nobody add a firewall rule to a list that could not be read', async () => {
  app = await openScreen('L3FirewallRulesList', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: '*l3FirewallRules' }),
  });
  await screen.findByText('Network error');
  // The header's button is what adds a rule. It is absent until the list has been read, since a
  // rule added to an unread list could replace the rules that exist.
  expect(screen.queryByTestId('SECTION_LIST_HEADER_BUTTON')).toBeNull();
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByText('Guests stay away from the tills');
  expect(screen.getByTestId('SECTION_LIST_HEADER_BUTTON')).toBeTruthy();
});

it('saves no address before the present one is known, and then leaves blank servers out', async () => {
  const wan1 = {
    usingStaticIp: true,
    vlan: 5,
    staticIp: '192.168.10.9',
    staticSubnetMask: '255.255.0.0',
    staticGatewayIp: '192.168.10.1',
    staticDns: ['192.168.10.1', '9.9.9.9'],
  };
  app = await openScreen(
    'StaticIPConfiguration',
    { serialNumber: ACCESS_POINT },
    {
      prepare: ({ faults, world }) => {
        world.settings.set(`/api/v1/devices/${ACCESS_POINT}/managementInterface`, { wan1 });
        // Refuses reading only, so the form opens without knowing the address that the cloud
        // holds.
        faults.add({ kind: 'refuse', method: 'GET', path: '*managementInterface' });
      },
    },
  );
  await screen.findByText('Network error');
  expect(isDisabled('Save')).toBe(true);
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByDisplayValue('5');
  expect(screen.getByText('16')).toBeTruthy();
  // An address is entered in four separate fields. With all four blank, the second server must
  // disappear from the list and not be sent as an empty entry.
  for (const part of [1, 2, 3, 4]) type(`Secondary DNS ${part}`, '');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // Everything that was not touched comes back as it was read, with the mask in its dotted form
  // again.
  expect(held('managementInterface').wan1).toEqual({ ...wan1, staticDns: ['192.168.10.1'] });
});

it('lets nobody save an address over one that the answer leaves out', async () => {
  const path = `/api/v1/devices/${ACCESS_POINT}/managementInterface`;
  app = await openScreen(
    'StaticIPConfiguration',
    { serialNumber: ACCESS_POINT },
    { prepare: ({ world }) => void world.settings.set(path, { wan1: undefined }) },
  );
  await screen.findByText('Network error');
  expect(isDisabled('Save')).toBe(true);
  // With the entry gone, the cloud answers from its own defaults, and the retry shows the device
  // on DHCP.
  app.cloud.world.settings.delete(path);
  await press('Retry');
  await screen.findByText('DHCP');
});

it('changes the VLAN alone of a device that a colleague has given an address meanwhile', async () => {
  const path = `/api/v1/devices/${ACCESS_POINT}/managementInterface`;
  app = await openScreen('StaticIPConfiguration', { serialNumber: ACCESS_POINT });
  const vlan = await screen.findByPlaceholderText(/^Default/);
  const wan1 = {
    usingStaticIp: true,
    vlan: null,
    staticIp: '192.168.10.9',
    staticSubnetMask: '255.255.255.0',
    staticGatewayIp: '192.168.10.1',
    staticDns: ['192.168.10.1'],
  };
  // The address changes in the cloud after the screen has read the old state. Saving the whole
  // form would undo the colleague's change, so only the VLAN may differ afterwards.
  app.cloud.world.settings.set(path, { wan1 });
  fireEvent.change(vlan, { target: { value: '7' } });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The VLAN is left open here because it may be stored as text or as a number. The next line
  // compares it as a number.
  expect(held('managementInterface').wan1).toMatchObject({ ...wan1, vlan: expect.anything() });
  expect(Number((held('managementInterface').wan1 as typeof wan1).vlan)).toBe(7);
});

it('keeps the radio settings on show when they could not be saved', async () => {
  app = await openScreen('RadioSettingsList', { serialNumber: ACCESS_POINT });
  fireEvent.click(await screen.findByRole('button', { name: /5 GHz band/ }));
  await waitFor(() => expect(app.opened).toHaveLength(1));
  // The list hands the screen that it opens a callback for its draft. The test calls it directly
  // in place of that screen, within act because it changes the state of the mounted list.
  const { updateSettings } = app.opened[0].params as RadioSettingsParams;
  act(() => updateSettings('fiveGhzSettings', { channel: 44, channelWidth: 40, targetPower: null }));
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', status: 422, errors: ['Not in this country'] });
  await press('Save');
  await screen.findByText('Not in this country');
  await press('OK');
  expect(app.isOpen()).toBe(true);
  // The text comes from the draft, as the cloud has refused the change. Losing it would make the
  // user enter everything again.
  expect(screen.getByText('Channel: 44, Channel width: 40 MHz')).toBeTruthy();
});

it('keeps a stricter policy when a site is excluded, and tells when the change fails after all', async () => {
  const STRICTEST = 9107;
  app = await openScreen('SkeldraSettings', undefined, {
    prepare: ({ world }) => {
      const path = `/api/v1/networks/${world.networks[0].id}/appliance/skeldra/protection`;
      // The policy is stored before the screen opens. The test changes only the excluded sites, so
      // the save must pass this number on unchanged.
      world.settings.set(path, { skeldraPolicyId: STRICTEST });
    },
  });
  await press('Excluded URLs');
  await waitFor(() => expect(app.opened).toHaveLength(1));
  const { updateURLs } = app.opened[0].params as SkeldraExcludedURLsParams;
  // No fault is added for this site: the local cloud fails the change by itself, and the screen
  // has to report that and stay open.
  act(() => updateURLs(['refused-later.example']));
  await press('Save');
  await screen.findByText(/There was a problem making that request/);
  await press('OK');
  expect(app.isOpen()).toBe(true);
  // The callback taken before the failed save is used again, so it must keep working after an
  // error.
  act(() => updateURLs(['good.example']));
  await press('Save');
  // Allows more than the default second, since the screen closes only once the change has gone
  // through.
  await waitFor(() => expect(app.isOpen()).toBe(false), { timeout: 5000 });
  expect(held('skeldra/protection')).toMatchObject({
    skeldraPolicyId: STRICTEST,
    excludedDomains: ['good.example'],
  });
});

it('tells the home screen when the protection is switched off', async () => {
  app = await openScreen('SkeldraSettings', undefined, {
    // Loads the protection into the store first, because the home screen's selector reads from
    // there and must start out as on.
    prepare: async () => void (await store.dispatch(fetchSkeldraProtection())),
  });
  const isOn = () => isSkeldraEnabledSelector(store.getState());
  expect(isOn()).toBe(true);
  fireEvent.click(await screen.findByRole('switch'));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false), { timeout: 5000 });
  // The store may follow shortly after the screen has closed, so this waits separately.
  await waitFor(() => expect(isOn()).toBe(false));
});

it('keeps what others have changed of the protection since it was read', async () => {
  const protection = { skeldraProtectionEnabled: true, skeldraPolicyId: 9101 };
  // Replaces the whole stored protection with the common fields and the given changes, both before
  // the screen opens and later as the work of someone else.
  const hold = ({ world }: typeof app.cloud, changes: object) =>
    void world.settings.set(`/api/v1/networks/${world.networks[0].id}/appliance/skeldra/protection`, {
      ...protection,
      ...changes,
    });
  app = await openScreen('SkeldraSettings', undefined, {
    prepare: (cloud) => hold(cloud, { excludedDomains: ['kept.example', 'mine.example', 'theirs.example'] }),
  });
  await press('Excluded URLs');
  await waitFor(() => expect(app.opened).toHaveLength(1));
  const { updateURLs } = app.opened[0].params as SkeldraExcludedURLsParams;
  hold(app.cloud, {
    skeldraPolicyId: 9107,
    excludedDomains: ['kept.example', 'mine.example', 'new.example'],
  });
  // Three lists meet here. Against the list first read, the user drops "mine" and adds "added",
  // while others drop "theirs" and add "new". The result must have both changes: "theirs" stays
  // away although the user's list still has it, and the policy is the others' 9107.
  act(() => updateURLs(['kept.example', 'theirs.example', 'added.example']));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false), { timeout: 5000 });
  expect(held('skeldra/protection')).toMatchObject({
    skeldraPolicyId: 9107,
    excludedDomains: ['kept.example', 'added.example', 'new.example'],
  });
});

it('says in the prompt why a setting was refused, and begins afresh at the next opening', async () => {
  app = await openScreen('HardwareSettings', { serialNumber: GATEWAY });
  await screen.findByText('fernhill-harbour.dynamic.lumo.example');
  fireEvent.click(screen.getByText('Dynamic DNS'));
  // Looks the field up anew at each call, as the prompt may have a new one after it was closed and
  // opened again.
  const prefix = () => screen.getByLabelText<HTMLInputElement>('Change DDNS prefix');
  type('Change DDNS prefix', 'taken');
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', status: 422, errors: ['Taken'], count: 1 });
  await press('Save');
  await screen.findByText('Taken');
  expect(prefix().value).toBe('taken');
  type('Change DDNS prefix', 'free');
  await press('Save');
  await screen.findByText('free.dynamic.lumo.example');
  fireEvent.click(screen.getByText('Dynamic DNS'));
  // The second opening starts from the saved prefix, with nothing left of the refused one.
  expect(prefix().value).toBe('free');
});
