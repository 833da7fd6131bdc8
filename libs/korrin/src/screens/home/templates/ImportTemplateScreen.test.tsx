// @vitest-environment jsdom

import { CAFE, KIOSK } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { addVlanSecurity, fetchL3FirewallRules, updateL3FirewallRules } from '@korrin/store/actions/vlans';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ImportTemplateScreen';

/**
 * Each test stores its opened screen here, and the hook closes it afterwards. A test must
 * therefore assign `app` before it can fail, or the hook would close the screen of the test before
 * it.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * `findByTestId` waits for the card to be rendered, so a test can tick a network directly after
 * opening the screen.
 */
const tick = async (testID: string) => fireEvent.click(await screen.findByTestId(testID));
/** Waits until the site's networks are loaded. Before that, the page is covered, and a chosen network gets no free slot. */
const untilRead = () => waitFor(() => expect(queryClient.isFetching()).toBe(0));

/**
 * The café's own VLAN 20 and the template's VLAN both use this subnet. Ticking the template's VLAN
 * therefore produces an address error, and the card offers "Suggest IP".
 */
const TILLS = '192.168.20.0/24';
/**
 * A rule that the user wrote by hand. Its source is the subnet of the VLAN to be replaced, so it
 * has to follow that VLAN to the new subnet just like the generated rules.
 */
const ownRule = {
  comment: 'No printing',
  policy: 'deny',
  protocol: 'any',
  srcCidr: TILLS,
  srcPort: 'any',
  destCidr: '192.168.10.22/32',
  destPort: 'any',
  syslogEnabled: false,
};
/**
 * The `number` of an SSID is its slot in the template, counted from 0, and appears in the test ID
 * of its card. It doesn't decide the target: this network has number 2 but goes to the café's free
 * slot 3, which the messages call SSID-4.
 */
const template = {
  ssids: [
    {
      name: 'Summer fair',
      number: 2,
      enabled: true,
      availableOnAllAps: true,
      authMode: 'open' as const,
      visible: true,
    },
  ],
  vlans: [{ id: 20, name: 'Fair tills', subnet: TILLS }],
};

// Runs one import twice. The first try succeeds only for the VLAN itself, so the second has to
// work with a site that is already half changed.
it('tells what failed and stays open, then replaces a VLAN without losing its firewall rules', async () => {
  app = await openScreen(
    'ImportTemplate',
    { importedNetworks: template },
    {
      prepare: async () => {
        // The list with the user's rule is stored before the VLAN is secured. The final check
        // relies on this order: own rule, three generated rules, default rule.
        await store.dispatch(updateL3FirewallRules([ownRule]));
        await store.dispatch(addVlanSecurity(TILLS));
      },
    },
  );
  const { cloud } = app;
  await untilRead();
  await tick('SSID_NETWORK_CARD.2.ROW');
  await tick('VLAN_NETWORK_CARD.20.ROW');
  await press('Suggest IP');

  // Refuses to save the Wi-Fi network and the firewall rules. Only the VLAN can be saved.
  for (const path of ['*/ssids/*', '*/l3FirewallRules']) {
    // Two error texts show how they are reported: the Wi-Fi network's are joined with a comma.
    cloud.faults.add({ kind: 'refuse', method: 'PUT', path, status: 422, errors: ['Not now', 'Nor later'] });
  }
  await press('Import');
  // The VLAN counts as failed although its own PUT went through, because its firewall rules could
  // not be moved with it.
  await screen.findByText(/Summer fair -> Not now, Nor later\s+Fair tills -> Not now/);
  await press('OK');
  cloud.faults.clear();
  expect(app.isOpen()).toBe(true);

  // The alert has to be gone before "Import" is pressed again, as the next step waits for the text
  // of a new one.
  await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  await press('Import');
  await screen.findByText(/SSID-4 -> Summer fair, VLAN-20 -> Fair tills/);
  await press('OK');
  await waitFor(() => expect(app.isOpen()).toBe(false));

  // Index 3 is the last of the four slots. The network gets that slot's number in place of the 2
  // that it has in the template.
  expect(cloud.world.ssids.get(CAFE)?.[3]).toMatchObject({ name: 'Summer fair', number: 3 });
  expect(cloud.world.vlans.get(CAFE)?.find(({ id }) => id === 20)).toMatchObject({
    name: 'Fair tills',
    // Another site, the market stall, already uses 192.168.128.0/24.
    subnet: '192.168.129.0/24',
    applianceIp: '192.168.129.1',
  });
  // Reads the rules again through the store, so the check sees what the cloud holds and not what
  // the screen has cached.
  const { response } = await store.dispatch(fetchL3FirewallRules());
  // The rules that isolate the VLAN have moved, too.
  const own = ['No printing', ...Array(3).fill('Secure network')];
  expect(response.rules?.map(({ comment }) => comment)).toEqual([...own, 'Default rule']);
  // The first four rules are the user's own and the three generated ones. The default rule at the
  // end belongs to no VLAN, so it is left out.
  expect(response.rules?.slice(0, 4).map(({ srcCidr }) => srcCidr)).toEqual(
    Array(4).fill('192.168.129.0/24'),
  );
});

// Only the firewall rules are refused here, so a single import has both kinds of outcome: the
// Wi-Fi network and VLAN 40 arrive, while VLAN 20 remains to be finished.
it('stays open until the firewall rules of a VLAN have moved, too, though the Wi-Fi network was imported', async () => {
  // Neither the id nor the subnet is in use at the café, so this VLAN can be imported without any
  // suggestion.
  const garden = { id: 40, name: 'Garden', subnet: '192.168.40.0/24' };
  app = await openScreen(
    'ImportTemplate',
    { importedNetworks: { ...template, vlans: [...template.vlans, garden] } },
    { prepare: () => store.dispatch(addVlanSecurity(TILLS)).then(() => undefined) },
  );
  const { faults } = app.cloud;
  await untilRead();
  await tick('SSID_NETWORK_CARD.2.ROW');
  await tick('VLAN_NETWORK_CARD.20.ROW');
  await press('Suggest IP');
  await tick('VLAN_NETWORK_CARD.40.ROW');
  faults.add({ kind: 'refuse', method: 'PUT', path: '*/l3FirewallRules', status: 422 });
  await press('Import');
  // The anchor at the start proves that the list of failures begins with the VLAN, so the Wi-Fi
  // network isn't listed before it.
  await screen.findByText(/^Fair tills -> /);
  await press('OK');
  // A second alert follows with the successes. VLAN 20 must be missing between the two names, as
  // its rules still have the old subnet.
  await screen.findByText(/SSID-4 -> Summer fair, VLAN-40 -> Garden$/);
  await press('OK');
  faults.clear();
  await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  // The warning on the card is worked out from the site's networks, so it means something only
  // once they have been read again.
  await untilRead();
  // The Wi-Fi network is there already, so its card no longer asks for a network that it could replace.
  expect(screen.queryByText(/You can't have more than 4 wireless networks/)).toBeNull();
  await press('Import');
  // The choice survives the first try, so VLAN 40 is sent and reported again although it exists by
  // now.
  await screen.findByText(/VLAN-20 -> Fair tills, VLAN-40 -> Garden$/);
  const { response } = await store.dispatch(fetchL3FirewallRules());
  // Leaves only the generated rules. All three must have the new subnet, or the VLAN would be
  // isolated only in part.
  const secured = response.rules?.filter(({ comment }) => comment === 'Secure network');
  expect(secured?.map(({ srcCidr }) => srcCidr)).toEqual(Array(3).fill('192.168.129.0/24'));
});

// The second try meets a VLAN 40 that already exists with the very subnet staged on the card. That
// must count neither as a clash nor as a failure.
it('accepts a VLAN at the second try that the first one created, though its answer was lost', async () => {
  const garden = { id: 40, name: 'Garden', subnet: '192.168.40.0/24' };
  // The template has no `ssids` at all, which also exercises the screen's default of an empty
  // list.
  app = await openScreen('ImportTemplate', { importedNetworks: { vlans: [garden] } });
  await untilRead();
  await tick('VLAN_NETWORK_CARD.40.ROW');
  // With a `count` of 1 the fault affects only the first POST, so it needn't be cleared before the
  // second try.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/appliance/vlans', count: 1 });
  await press('Import');
  await press('OK');
  await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  // Once the site is read again, its list contains the VLAN that the first try created. Without
  // this wait, the second try could still start from the old list.
  await untilRead();
  await press('Import');
  await screen.findByText(/VLAN-40 -> Garden$/);
});

it('takes no slot that a colleague has filled, and leaves a VLAN secured that it could not replace', async () => {
  app = await openScreen(
    'ImportTemplate',
    { importedNetworks: template },
    { prepare: () => store.dispatch(addVlanSecurity(TILLS)).then(() => undefined) },
  );
  const { cloud } = app;
  // Fetches the rules anew at each call, so the lists from before and after the import can be
  // compared.
  const comments = async () => {
    const { response } = await store.dispatch(fetchL3FirewallRules());
    return response.rules?.map(({ comment }) => comment);
  };
  const securedBy = await comments();
  await untilRead();
  await tick('SSID_NETWORK_CARD.2.ROW');
  await tick('VLAN_NETWORK_CARD.20.ROW');
  await press('Suggest IP');

  // This is the cloud's own object, not a copy. Changing it fills the slot behind the screen's
  // back, as the screen still has the earlier reading in which slot 3 is free.
  const slot = cloud.world.ssids.get(CAFE)?.[3];
  Object.assign(slot ?? {}, { name: 'Till printers' });
  // Refuses the replacement of the VLAN itself, so its subnet stays as it was and its rules have
  // to stay, too.
  cloud.faults.add({ kind: 'refuse', method: 'PUT', path: '/api/v1/networks/*/appliance/vlans/20' });
  await press('Import');
  await screen.findByText(/Summer fair -> You can't have more than 4 wireless networks/);
  await press('OK');

  // The card of the Wi-Fi network asks for another slot.
  await screen.findByText('Replace Ssid');
  // `slot` still points into the cloud's data, so this shows that the import didn't overwrite the
  // colleague's network.
  expect(slot?.name).toBe('Till printers');
  expect(await comments()).toEqual(securedBy);
});

it('takes the firewall rules along of a VLAN that a colleague has moved since', async () => {
  app = await openScreen('ImportTemplate', { importedNetworks: template });
  await untilRead();
  await tick('VLAN_NETWORK_CARD.20.ROW');
  await press('Suggest IP');
  const moved = { subnet: '192.168.25.0/24', applianceIp: '192.168.25.1', fixedIpAssignments: {} };
  Object.assign(app.cloud.world.vlans.get(CAFE)?.[1] ?? {}, moved);
  // The colleague's rule already names the new subnet. It has to be stored before "Import" is
  // pressed, so that the import finds it.
  await store.dispatch(updateL3FirewallRules([{ ...ownRule, srcCidr: moved.subnet }]));
  await press('Import');
  await screen.findByText(/VLAN-20 -> Fair tills/);
  const { response } = await store.dispatch(fetchL3FirewallRules());
  expect(response.rules?.[0].srcCidr).toBe('192.168.129.0/24');
});

it('puts a Wi-Fi network on the air that some access points of another site alone have sent', async () => {
  const [ssid] = template.ssids;
  // The two networks differ in their tag: the café keeps "outdoor", while "garden" is dropped.
  // They also have different numbers, so each gets a card of its own.
  const limited = { ...ssid, availableOnAllAps: false, availabilityTags: ['garden'] };
  const known = { ...limited, name: 'Winter fair', number: 3, availabilityTags: ['outdoor'] };
  app = await openScreen(
    'ImportTemplate',
    { importedNetworks: { ssids: [limited, known] } },
    {
      prepare: ({ world }) => {
        // Two networks need two free slots, so the one at index 2 is emptied before the screen
        // opens. Its name counts from 1, hence "SSID 3".
        Object.assign(world.ssids.get(CAFE)?.[2] ?? {}, { name: 'Unconfigured SSID 3', enabled: false });
      },
    },
  );
  const { world } = app.cloud;
  await untilRead();
  await tick('SSID_NETWORK_CARD.2.ROW');
  await tick('SSID_NETWORK_CARD.3.ROW');
  await press('Import');
  await screen.findByText(/-> Summer fair, .*-> Winter fair/);
  // Searches by name, so the checks don't depend on which network got which slot.
  const sentBy = (name: string) => world.ssids.get(CAFE)?.find((one) => one.name === name);
  // With the tag dropped, the network would be sent by no access point if it stayed limited, so it
  // is made available on all of them.
  expect(sentBy('Summer fair')).toMatchObject({ availableOnAllAps: true, availabilityTags: [] });
  expect(sentBy('Winter fair')).toMatchObject({ availableOnAllAps: false, availabilityTags: ['outdoor'] });
});

it('goes on when its user looks at another site meanwhile, and says how it went', async () => {
  app = await openScreen('ImportTemplate', { importedNetworks: template });
  const { cloud } = app;
  await untilRead();
  await tick('SSID_NETWORK_CARD.2.ROW');
  await tick('VLAN_NETWORK_CARD.20.ROW');
  await press('Suggest IP');
  // The delay keeps the import running long enough for the change of site to fall in the middle of
  // it.
  cloud.faults.add({ kind: 'slow', method: 'PUT', path: '*/ssids/*', delay: 300 });
  await press('Import');
  act(() => void store.dispatch(setCurrentNetwork(KIOSK, false)));
  await screen.findByText(/SSID-4 -> Summer fair, VLAN-20 -> Fair tills/);
  expect(cloud.world.vlans.get(CAFE)?.find(({ id }) => id === 20)?.name).toBe('Fair tills');
  // The kiosk still has its single VLAN, so nothing was written to the site that became current
  // during the import.
  expect(cloud.world.vlans.get(KIOSK)).toHaveLength(1);
});

it('suggests no subnet that a rule names, however late the rules come', async () => {
  app = await openScreen(
    'ImportTemplate',
    { importedNetworks: template },
    {
      prepare: async ({ faults }) => {
        await store.dispatch(updateL3FirewallRules([{ ...ownRule, srcCidr: '192.168.129.0/24' }]));
        // Added after the rule is stored, so it delays the screen's reading of the rules and not
        // the preparation.
        faults.add({ kind: 'slow', path: '*/l3FirewallRules', delay: 800 });
      },
    },
  );
  // There is deliberately no wait for the site's networks here, as the card has to be used while
  // the rules are still on their way.
  await tick('VLAN_NETWORK_CARD.20.ROW');
  const button = await screen.findByTestId('SUGGEST_BUTTON_IP');
  // The rules take 800 ms, which comes close to the usual one second of `waitFor`, hence the
  // longer timeout.
  await waitFor(() => expect(button.ariaDisabled).not.toBe('true'), { timeout: 3000 });
  await press('Suggest IP');
  await screen.findByDisplayValue('192.168.130.0/24');
});

it('keeps a Wi-Fi network in its own VLAN when that comes under another id', async () => {
  const [ssid] = template.ssids;
  const fair = { ...ssid, useVlanTagging: true, defaultVlanId: 20 };
  app = await openScreen('ImportTemplate', { importedNetworks: { ...template, ssids: [fair] } });
  await untilRead();
  await tick('SSID_NETWORK_CARD.2.ROW');
  await tick('VLAN_NETWORK_CARD.20.ROW');
  await press('Suggest IP');
  // The card has one button for both suggestions. It offers an id only after the address error is
  // solved, so the order of these two presses matters.
  await press('Suggest ID');
  await press('Import');
  // The café's own tills already have VLAN 20, so the imported one gets another id.
  await screen.findByText(/SSID-4 -> Summer fair, VLAN-2 -> Fair tills/);
  // The tag follows the VLAN from 20 to 2. With 20 the network would end up in the café's own
  // tills VLAN.
  expect(app.cloud.world.ssids.get(CAFE)?.[3]).toMatchObject({ name: 'Summer fair', defaultVlanId: 2 });
});

// After the first try the Wi-Fi network is at the site, tagged with VLAN 20, while its VLAN was
// refused. The second try has to correct that tag.
it('moves a Wi-Fi network that the first try has brought when its VLAN comes under another id at the second', async () => {
  const fair = { ...template.ssids[0], useVlanTagging: true, defaultVlanId: 20 };
  app = await openScreen('ImportTemplate', { importedNetworks: { ...template, ssids: [fair] } });
  const { faults, world } = app.cloud;
  await untilRead();
  await tick('SSID_NETWORK_CARD.2.ROW');
  await tick('VLAN_NETWORK_CARD.20.ROW');
  await press('Suggest IP');
  faults.add({ kind: 'refuse', method: 'PUT', path: '/api/v1/networks/*/appliance/vlans/20' });
  await press('Import');
  await press('OK');
  await screen.findByText(/SSID-4 -> Summer fair$/);
  await press('OK');
  faults.clear();
  await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  await untilRead();
  // Only now does the VLAN get the id 2, after the Wi-Fi network has already been sent with 20.
  await press('Suggest ID');
  await press('Import');
  await screen.findByText(/SSID-4 -> Summer fair, VLAN-2 -> Fair tills/);
  // The network is still in slot 3, so the second try updated it in place.
  expect(world.ssids.get(CAFE)?.[3]).toMatchObject({ name: 'Summer fair', defaultVlanId: 2 });
});
