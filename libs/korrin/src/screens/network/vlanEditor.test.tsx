// @vitest-environment jsdom

import type { Device } from '@cloud/world/hardware';
import { portsOf } from '@cloud/world/ports';
import { queryClient } from '@korrin/api/queries';
import { useVlans } from '@korrin/api/resources/vlans';
import { navRef } from '@korrin/domain/navRef';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ConfigureVlanScreen';

/**
 * The screen under test and the cloud behind it, replaced by each test through openScreen or
 * openTills. The helpers that read `app` must run after that call, and afterEach closes whatever
 * was opened last.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(async () => {
  // The query client is shared by the tests of this module, so a test that switches retries off
  // would otherwise change the ones after it.
  queryClient.setDefaultOptions({});
  await app.close();
});

/**
 * Replaces the whole value in one change event, so '21' overwrites the octet that was there
 * instead of being appended to it.
 */
const type = async (label: string, text: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value: text } });
const toggle = async (name: string) => fireEvent.click(await screen.findByRole('switch', { name }));

type Cloud = (typeof app)['cloud'];
const cafe = ({ world }: Cloud) => world.networks[0].id;
/**
 * Returns the cloud's own array where there is one, so Object.assign on an element changes the
 * cloud behind the screen's back. The order is that of the ids: index 1 is VLAN 20, index 2 is
 * VLAN 30, and a new VLAN 40 lands at index 3.
 */
const vlansOf = (cloud: Cloud) => cloud.world.vlans.get(cafe(cloud)) ?? [];
const settingsOf = (cloud: Cloud, path: string) =>
  cloud.world.settings.get(`/api/v1/networks/${cafe(cloud)}/appliance/${path}`);

const FIREWALL = 'firewall/l3FirewallRules';
const VPN = 'vpn/siteToSiteVpn';

/**
 * Replaces the whole list instead of adding to it. After openTills, this also removes the
 * isolation rules and ADMINISTRATORS unless they are passed again.
 */
const setRules = (cloud: Cloud, rules: object[]) =>
  cloud.world.settings.set(`/api/v1/networks/${cafe(cloud)}/appliance/${FIREWALL}`, { rules });

const rule = (srcCidr: string, destCidr: string, comment = 'Secure network') => ({
  comment,
  policy: 'deny',
  protocol: 'any',
  destPort: 'any',
  destCidr,
  srcPort: 'any',
  srcCidr,
  syslogEnabled: false,
});
/**
 * Isolation takes one deny rule for each private range, which is why the tests expect the subnet
 * three times from `secured`.
 */
const ownRules = (subnet: string) =>
  ['192.168.0.0/16', '172.16.0.0/12', '10.0.0.0/8'].map((range) => rule(subnet, range));
/**
 * Has the subnet of the tills as its source but a comment of its own. It must follow a move like
 * the isolation rules, yet `secured` doesn't count it.
 */
const ADMINISTRATORS = rule('192.168.20.0/24', '10.9.9.9/32', 'No printers');

/** Returns the subnets that are isolated by firewall rules, once for each rule. */
const secured = (cloud: Cloud) =>
  (settingsOf(cloud, FIREWALL) as { rules: { srcCidr: string; comment: string }[] }).rules
    .filter(({ comment }) => comment === 'Secure network')
    .map(({ srcCidr }) => srcCidr);

const TILLS = {
  id: 20,
  interfaceId: '82020',
  name: 'Tills',
  networkId: '',
  subnet: '192.168.20.0/24',
  applianceIp: '192.168.20.1',
  dhcpHandling: 'Run a DHCP server',
  dnsNameservers: 'google_dns',
  reservedIpRanges: [],
  fixedIpAssignments: { '02:1b:a9:2b:00:21': { ip: '192.168.20.22', name: 'Till 1' } },
  ipv6: {
    enabled: true,
    prefixAssignemtns: [
      {
        autonomous: false,
        staticPrefix: '2001:db8:7:14::/64',
        staticApplianceIp6: '2001:db8:7:14::1',
        origin: { type: 'internet', interfaces: ['wan1'] },
      },
    ],
  },
};

/** An isolated VLAN that takes part in the VPN. */
const openTills = async () => {
  app = await openScreen(
    'ConfigureVlan',
    { vlan: TILLS },
    {
      prepare: (cloud) => {
        const path = `/api/v1/networks/${cafe(cloud)}/appliance/`;
        const rules = [ADMINISTRATORS, ...ownRules(TILLS.subnet)];
        cloud.world.settings.set(path + FIREWALL, { rules });
        cloud.world.settings.set(path + VPN, { subnets: [{ localSubnet: TILLS.subnet, useVpn: true }] });
        // The empty networkId is left out, because Object.assign would otherwise overwrite the one
        // that the cloud's VLAN may hold.
        const { networkId: _, ...fields } = TILLS;
        Object.assign(vlansOf(cloud)[1], fields);
      },
    },
  );
  // Waits for the filled form, so that the first edit of a test isn't made before the name is
  // shown.
  await screen.findByDisplayValue('Tills');
};

const save = async () => {
  // The button is disabled through ARIA, and a change in the form takes a moment to enable it.
  // Pressing too early would save nothing.
  await waitFor(() => expect(screen.getByTestId('SAVE_BUTTON').ariaDisabled).not.toBe('true'));
  await press('Save');
};

/** Confirms that the Wi-Fi networks and ports that use the old id keep it. */
const confirmId = async () => {
  // The end anchor matters: Terrace Till has to be the one user that is listed, and no further
  // question may follow, since a new id alone moves no addresses.
  await screen.findByText(/stay on VLAN 20 .*new ID:\s+Terrace Till$/);
  await press('Confirm');
};

/** Confirms that the till's reserved address moves to the new subnet. */
const confirmMove = async (subnet: string) => {
  await screen.findByText(new RegExp(`Till 1: 192.168.20.22 → ${subnet}.22$`));
  await press('Confirm');
};

it('leaves a VLAN isolated and in the VPN while its name, its id and its subnet change', async () => {
  await openTills();
  // The question appears while the save is still under way, so `agree` has to run between pressing
  // the button and waiting for the success message. After each change, rules and VPN are compared
  // with the subnet that the cloud holds by then.
  const change = async (label: string, text: string, agree = async () => {}) => {
    await type(label, text);
    await save();
    await agree();
    await screen.findByText('Network settings updated.');
    await press('OK');
    expect(secured(app.cloud)).toEqual(Array(3).fill(vlansOf(app.cloud)[1].subnet));
    expect(settingsOf(app.cloud, VPN)).toMatchObject({
      subnets: expect.arrayContaining([{ localSubnet: vlansOf(app.cloud)[1].subnet, useVpn: true }]),
    });
    return vlansOf(app.cloud)[1];
  };
  const { dnsNameservers, fixedIpAssignments, ipv6 } = TILLS;
  const kept = { dnsNameservers, fixedIpAssignments, ipv6 };
  expect(await change('Name', 'Counter')).toMatchObject({ ...kept, id: 20, name: 'Counter' });
  const replaced = await change('ID', '25', confirmId);
  expect(replaced).toMatchObject({ ...kept, id: 25, name: 'Counter' });
  // Read after the change of id and not taken from TILLS, so the test demands just that the later
  // move keeps the interface, not that the new id did.
  const { interfaceId } = replaced;
  expect(await change('QZ IP Address 3', '21', () => confirmMove('192.168.21'))).toMatchObject({
    dnsNameservers,
    fixedIpAssignments: { '02:1b:a9:2b:00:21': { ip: '192.168.21.22', name: 'Till 1' } },
    id: 25,
    interfaceId,
    subnet: '192.168.21.0/24',
  });
});

it('leaves alone what somebody else has changed of a VLAN since it was opened', async () => {
  await openTills();
  await type('Name', 'Counter');
  // The edit has to be in the form before the cloud changes, because the test is about a form that
  // holds outdated values.
  await waitFor(() => expect(screen.getByTestId('SAVE_BUTTON').ariaDisabled).not.toBe('true'));
  const moved = { subnet: '192.168.22.0/24', applianceIp: '192.168.22.1', fixedIpAssignments: {} };
  Object.assign(vlansOf(app.cloud)[1], moved);
  const path = `/api/v1/networks/${cafe(app.cloud)}/appliance/`;
  app.cloud.world.settings.set(path + FIREWALL, { rules: ownRules(moved.subnet) });
  await save();
  await screen.findByText('Network settings updated.');
  expect(vlansOf(app.cloud)[1]).toMatchObject({ ...moved, name: 'Counter' });
  expect(secured(app.cloud)).toEqual(Array(3).fill(moved.subnet));
});

it('puts the firewall rules back when the VLAN could not be moved', async () => {
  await openTills();
  await type('QZ IP Address 3', '30');
  await save();
  await confirmMove('192.168.30');
  await screen.findByText('Subnet overlaps with the one of VLAN 30');
  expect(secured(app.cloud)).toEqual(Array(3).fill(TILLS.subnet));
  expect(settingsOf(app.cloud, FIREWALL)).toMatchObject({ rules: expect.arrayContaining([ADMINISTRATORS]) });
});

it('leaves a VLAN isolated that moves while another site is chosen', async () => {
  await openTills();
  const { cloud } = app;
  await type('QZ IP Address 3', '21');
  await save();
  await screen.findByText(/Till 1: 192.168.20.22/);
  // The site changes while the question is open, so the rest of the save must stick to the network
  // it began with. `void` makes the callback return nothing, which keeps this act call
  // synchronous.
  act(() => void store.dispatch(setCurrentNetwork(cloud.world.networks[1].id, false)));
  await confirmMove('192.168.21');
  // The save is over when the cached VLANs are marked as stale.
  const vlans = useVlans.queryKey({ networkId: cafe(cloud) });
  await waitFor(() => expect(queryClient.getQueryState(vlans)?.isInvalidated).toBe(true));
  expect(vlansOf(cloud)[1].subnet).toBe('192.168.21.0/24');
  expect(secured(cloud)).toEqual(Array(3).fill('192.168.21.0/24'));
});

it('does not create a VLAN twice when its firewall rules failed', async () => {
  app = await openScreen('ConfigureVlan');
  await type('Name', 'Cameras');
  await type('ID', '40');
  await toggle('Secure this network');
  // Has no count, so it refuses each write of the firewall rules until `mend` is called. The VLAN
  // itself can still be created.
  const mend = app.cloud.faults.add({
    kind: 'refuse',
    method: 'PUT',
    path: `*${FIREWALL}`,
    errors: ['Too busy'],
  });
  await save();
  await screen.findByText(/Network settings updated\.\s+Secure this network: Too busy/);
  mend();
  await press('OK');
  // The VLAN exists by now, so this save has to add the missing rules to it. Creating it again
  // would clash with id 40.
  await save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const [, , , cameras] = vlansOf(app.cloud);
  expect(cameras).toMatchObject({ id: 40, name: 'Cameras', subnet: '192.168.129.0/24' });
  expect(secured(app.cloud)).toEqual(Array(3).fill(cameras.subnet));
});

it('gives a new VLAN no subnet that a rule still names', async () => {
  app = await openScreen('ConfigureVlan', undefined, {
    prepare: (cloud) => void setRules(cloud, [rule('192.168.129.0/24', 'any', 'Staff, who are gone')]),
  });
  await type('Name', 'Guests');
  await type('ID', '40');
  await save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(vlansOf(app.cloud)[3].subnet).toBe('192.168.130.0/24');
});

it('isolates a new VLAN though the answer to its creation was lost', async () => {
  app = await openScreen('ConfigureVlan');
  await type('Name', 'Cameras');
  await type('ID', '40');
  await toggle('Secure this network');
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/vlans', count: 1 });
  await save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The cloud did carry out the request, so a blind second attempt could fail or leave a
  // duplicate. The list must show 40 exactly once.
  expect(vlansOf(app.cloud).map(({ id }) => id)).toEqual([1, 20, 30, 40]);
  expect(secured(app.cloud)).toEqual(Array(3).fill(vlansOf(app.cloud)[3].subnet));
});

// The two changes travel differently: other addresses are a PUT to the VLAN itself, while another
// id is a POST of an action batch. The path and method of the fault have to match the one under
// test, and each change asks its own question.
it.each([
  ['other addresses', 'QZ IP Address 3', '21', '*/vlans/20', { id: 20, subnet: '192.168.21.0/24' }],
  ['another id', 'ID', '25', '*/actionBatches', { id: 25, subnet: TILLS.subnet }],
])('isolates a VLAN that got %s though the answer was lost', async (_, label, text, path, expected) => {
  await openTills();
  await type(label, text);
  app.cloud.faults.add({ kind: 'lostAnswer', path, method: label === 'ID' ? 'POST' : 'PUT', count: 1 });
  await save();
  await (label === 'ID' ? confirmId() : confirmMove('192.168.21'));
  await screen.findByText('Network settings updated.');
  await press('OK');
  expect(vlansOf(app.cloud)[1]).toMatchObject(expected);
  expect(secured(app.cloud)).toEqual(Array(3).fill(expected.subnet));
});

/** The next POST succeeds, but its response is lost, and the query after it fails. */
const loseConnection = (path: string) => {
  // Both faults count to one. The first hides that the POST worked, the second cuts the query that
  // could have revealed it, and the next save then finds the connection working.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path, count: 1 });
  app.cloud.faults.add({ kind: 'cut', method: 'GET', path: '*/vlans', count: 1 });
};

it('goes on with a VLAN that got another id before the connection was lost', async () => {
  await openTills();
  await type('ID', '25');
  loseConnection('*/actionBatches');
  await save();
  await confirmId();
  await screen.findByText('Network error');
  await press('OK');
  // The cloud already has VLAN 25, so this save must recognise it instead of looking for 20. No
  // question is confirmed this time, as the id no longer has to change.
  await save();
  await screen.findByText('Network settings updated.');
  await press('OK');
  expect(vlansOf(app.cloud).map(({ id }) => id)).toEqual([1, 25, 30]);
  expect(secured(app.cloud)).toEqual(Array(3).fill(TILLS.subnet));
});

it('goes on with a new VLAN that was made before the connection was lost, and once more', async () => {
  // With retries, a query that is cut once could be repeated and succeed, which would hide the
  // failure that this test needs to see.
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openScreen('ConfigureVlan');
  await type('Name', 'Cameras');
  await type('ID', '40');
  await toggle('Secure this network');
  loseConnection('*/vlans');
  await save();
  const acknowledge = async () => {
    await screen.findByText('Network error');
    await press('OK');
    // Waits until the dialog is gone. Otherwise the second call could find the text of the first
    // error and press its button again.
    await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  };
  await acknowledge();
  // The VLAN was created, so its subnet is taken, and the form proposes the next one.
  await screen.findByDisplayValue('130');
  app.cloud.faults.add({ kind: 'cut', method: 'GET', path: '*/vlans', count: 1 });
  await save();
  await acknowledge();
  await save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // Compares with the subnet in the cloud and not with the 130 that the form proposed later,
  // because the VLAN was made by the first save.
  expect(secured(app.cloud)).toEqual(Array(3).fill(vlansOf(app.cloud)[3].subnet));
});

it('offers to delete the port forwards of a VLAN that moves, and moves it with the next save', async () => {
  const rules = [
    { name: 'Till', lanIp: '192.168.20.22' },
    { name: 'Door', lanIp: '192.168.10.33' },
  ].map((one) => ({
    ...one,
    allowedIps: ['any'],
    protocol: 'tcp',
    publicPort: '80',
    localPort: '80',
    uplink: 'both',
  }));
  await openTills();
  const path = `/api/v1/networks/${cafe(app.cloud)}/appliance/firewall/portForwardingRules`;
  app.cloud.world.settings.set(path, { rules });
  await type('QZ IP Address 3', '21');
  await save();
  await screen.findByText(/no longer work and to be removed:\s+Till\s+The reserved addresses/);
  await confirmMove('192.168.21');
  await waitFor(() => expect(app.cloud.world.settings.get(path)).toEqual({ rules: [rules[1]] }));
  expect(vlansOf(app.cloud)[1].subnet).toBe(TILLS.subnet);
  // The first save deleted the rule and stopped there, since the check returns false after a
  // deletion. Now no rule is lost, and the remaining questions were already agreed to, so the VLAN
  // moves without asking again.
  await save();
  await screen.findByText('Network settings updated.');
  expect(vlansOf(app.cloud)[1].subnet).toBe('192.168.21.0/24');
});

const GUESTS = '192.168.30.0/24';
/**
 * Shows each rule as "source destination" in the order of the list, so a test can check the order
 * and the unnamed rules as well.
 */
const rulesOf = (cloud: Cloud) =>
  (settingsOf(cloud, FIREWALL) as { rules: ReturnType<typeof rule>[] }).rules.map(
    ({ srcCidr, destCidr }) => `${srcCidr} ${destCidr}`,
  );

it('takes the rules along that name its subnet or an address there, also when they could be written only afterwards', async () => {
  await openTills();
  const { cloud } = app;
  const toTills = rule(GUESTS, `192.168.10.0/24, ${TILLS.subnet}`, 'Guests stay out');
  const toServer = rule(GUESTS, '192.168.20.22/32', 'Not to the till');
  setRules(cloud, [toTills, toServer, ADMINISTRATORS]);
  // With status 400 the VLAN moves first and the rules are left for later. Compare the test
  // further down, where a refusal without this status keeps the VLAN in place.
  const mend = cloud.faults.add({ kind: 'refuse', status: 400, method: 'PUT', path: `*${FIREWALL}` });
  await type('QZ IP Address 3', '21');
  await save();
  await screen.findByText(/change .*:\s+Guests stay out\s+Not to the till\s+No printers\s+The reserved/);
  await confirmMove('192.168.21');
  await screen.findByText(/Network settings updated\.\s+L3 firewall rules: /);
  mend();
  await press('OK');
  // The fields are saved, but the rules still name the old subnet. Leaving now must count as
  // having unsaved changes, or they would stay behind.
  await press('Cancel');
  await screen.findByText(/You have unsaved changes/);
  // The header has a Save button, too. The last one is in the dialog.
  fireEvent.click(screen.getAllByRole('button', { name: 'Save' }).slice(-1)[0]);
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(rulesOf(cloud).slice(0, 3)).toEqual([
    `${GUESTS} 192.168.10.0/24,192.168.21.0/24`,
    `${GUESTS} 192.168.21.22/32`,
    '192.168.21.0/24 10.9.9.9/32',
  ]);
});

it('opens a VLAN that was moved with the same save, though its rules could follow only afterwards', async () => {
  await openTills();
  const { cloud } = app;
  const mend = cloud.faults.add({ kind: 'refuse', status: 400, method: 'PUT', path: `*${FIREWALL}` });
  await type('QZ IP Address 3', '21');
  // The VLAN is isolated when it opens, so this switches isolation off. In the end its three rules
  // are gone, while the administrators' rule has moved along.
  await toggle('Secure this network');
  // Another administrator renames the VLAN, and this screen hasn't read it since.
  Object.assign(vlansOf(cloud)[1], { name: 'Counter' });
  await save();
  await confirmMove('192.168.21');
  await screen.findByText(/Network settings updated\.\s+L3 firewall rules: /);
  mend();
  await press('OK');
  await save();
  await screen.findByText('Network settings updated.');
  expect(rulesOf(cloud)).toEqual(['192.168.21.0/24 10.9.9.9/32', 'any any']);
  expect(vlansOf(cloud)[1].name).toBe('Counter');
});

it('leaves a VLAN isolated and in the VPN that has moved before its rules, though the line was lost right after it', async () => {
  queryClient.setDefaultOptions({ queries: { retry: false } });
  await openTills();
  const { cloud } = app;
  const mend = cloud.faults.add({ kind: 'refuse', status: 400, method: 'PUT', path: `*${FIREWALL}` });
  await type('QZ IP Address 3', '21');
  await save();
  // The reads that lead to the question must succeed, so the faults below are added after it has
  // appeared.
  await screen.findByText(/Till 1: 192.168.20.22/);
  const reconnect = ['*/vlans', `*${VPN}`].map((path) => {
    // Lets the first query through, which comes before the move. Only the later ones fail.
    cloud.faults.add({ kind: 'slow', method: 'GET', path, delay: 0, count: 1 });
    return cloud.faults.add({ kind: 'cut', method: 'GET', path });
  });
  await confirmMove('192.168.21');
  await screen.findByText(/Network settings updated\.\s+L3 firewall rules: /);
  expect(vlansOf(cloud)[1].subnet).toBe('192.168.21.0/24');
  mend();
  for (const goOn of reconnect) goOn();
  await press('OK');
  // A browser does this when its connection is back.
  await act(() => queryClient.refetchQueries());
  await save();
  await screen.findByText('Network settings updated.');
  expect(secured(cloud)).toEqual(Array(3).fill('192.168.21.0/24'));
  expect(settingsOf(cloud, VPN)).toMatchObject({
    subnets: expect.arrayContaining([{ localSubnet: '192.168.21.0/24', useVpn: true }]),
  });
});

it.each([
  ['with its own rules', ownRules(TILLS.subnet)],
  ['without any', []],
])(
  'isolates a VLAN that has moved before its rules, though another one has moved in behind it %s',
  async (_, rules) => {
    await openTills();
    const { cloud } = app;
    const mend = cloud.faults.add({ kind: 'refuse', status: 400, method: 'PUT', path: `*${FIREWALL}` });
    await type('QZ IP Address 3', '21');
    await save();
    await confirmMove('192.168.21');
    await screen.findByText(/Network settings updated\.\s+L3 firewall rules: /);
    mend();
    Object.assign(vlansOf(cloud)[2], { subnet: TILLS.subnet, applianceIp: TILLS.applianceIp });
    setRules(cloud, rules);
    await press('OK');
    await save();
    await screen.findByText('Network settings updated.');
    expect(secured(cloud).filter((subnet) => subnet !== TILLS.subnet)).toEqual(
      Array(3).fill('192.168.21.0/24'),
    );
    // Three rules or none, just as the newcomer had them: the save neither takes them away nor
    // adds to them.
    expect(secured(cloud).filter((subnet) => subnet === TILLS.subnet)).toHaveLength(rules.length);
  },
);

it('adds no rule that the owner has taken away when a move is finished with a second save', async () => {
  await openTills();
  const { cloud } = app;
  // The owner has deleted the rule for the first range, because the printer is there.
  setRules(cloud, ownRules(TILLS.subnet).slice(1));
  await type('QZ IP Address 3', '21');
  await save();
  const mend = cloud.faults.add({ kind: 'refuse', status: 500, method: 'PUT', path: `*${VPN}` });
  await confirmMove('192.168.21');
  await screen.findByText(/Network settings updated\.\s+Include in VPN: /);
  mend();
  await press('OK');
  await save();
  await screen.findByText('Network settings updated.');
  expect(rulesOf(cloud)).toEqual(['192.168.21.0/24 172.16.0.0/12', '192.168.21.0/24 10.0.0.0/8', 'any any']);
});

it.each(['refuse', 'cut', 'lostAnswer'] as const)(
  'stays where it is while the firewall takes no rules (%s)',
  async (kind) => {
    await openTills();
    const { cloud } = app;
    const toTills = rule(GUESTS, TILLS.subnet, 'Guests stay out');
    setRules(cloud, [toTills]);
    // In the case 'lostAnswer' the cloud has stored the new rules although the app sees an error,
    // so they have to be put back. The count of one lets that second write through.
    const mend = cloud.faults.add({ kind, method: 'PUT', path: `*${FIREWALL}`, count: 1 });
    await type('QZ IP Address 3', '21');
    await save();
    await confirmMove('192.168.21');
    await screen.findByText('Error');
    expect(vlansOf(cloud)[1].subnet).toBe(TILLS.subnet);
    expect(rulesOf(cloud)[0]).toBe(`${GUESTS} ${TILLS.subnet}`);
    mend();
    await press('OK');
    await save();
    await screen.findByText('Network settings updated.');
    expect(rulesOf(cloud)[0]).toBe(`${GUESTS} 192.168.21.0/24`);
  },
);

it('cuts nobody off by a new name, and isolates a VLAN that its owner denies a single service', async () => {
  await openTills();
  const { cloud } = app;
  // Has the source and destination of an isolation rule, but denies a single port. It must not
  // pass for isolation, so the switch starts off and turning it on adds the three full rules.
  const own = {
    ...rule(TILLS.subnet, '192.168.0.0/16', 'No file sharing'),
    protocol: 'tcp',
    destPort: '445',
  };
  setRules(cloud, [own]);
  await type('Name', 'Counter');
  await save();
  await screen.findByText('Network settings updated.');
  expect(vlansOf(cloud)[1].name).toBe('Counter');
  // The list is exactly as it was, without the 'any any' that ends it in the tests where the rules
  // are written.
  expect(rulesOf(cloud)).toEqual([`${TILLS.subnet} 192.168.0.0/16`]);
  await press('OK');
  await toggle('Secure this network');
  await save();
  await screen.findByText('Network settings updated.');
  expect(secured(cloud)).toEqual(Array(3).fill(TILLS.subnet));
});

it('keeps its id while nobody can say which ports use it', async () => {
  await openTills();
  const { cloud } = app;
  const counter = cloud.world.devices.find(({ name }) => name === 'Counter switch');
  // Without the ports the app can't tell who would lose the VLAN, so the save has to stop with the
  // error instead of changing the id.
  const mend = cloud.faults.add({ kind: 'refuse', path: '*/switch/ports', errors: ['Too busy'] });
  await type('ID', '25');
  await save();
  await screen.findByText('Too busy');
  await press('OK');
  mend();
  await waitFor(() => expect(screen.queryByText('Too busy')).toBeNull());
  const ports = portsOf(cloud.world, counter as Device);
  Object.assign(ports[2], { vlan: 20 });
  // Allows 20 but not 25, so this trunk would lose the VLAN and is listed as Port 9. The next one,
  // with 10-29, allows both, and the anchored text below proves that it isn't listed.
  Object.assign(ports[8], { type: 'trunk', allowedVlans: '1,10-24' });
  // This trunk also allows the new id, so it doesn't lose the VLAN.
  Object.assign(ports[9], { type: 'trunk', allowedVlans: '1,10-29' });
  await save();
  await screen.findByText(/Terrace Till\s+Counter switch: Till, Port 9$/);
  // The header has a Cancel button, too. The last one is in the dialog.
  fireEvent.click(screen.getAllByRole('button', { name: 'Cancel' }).slice(-1)[0]);
  await waitFor(() => expect(screen.queryByText(/Terrace Till/)).toBeNull());
  expect(vlansOf(cloud).map(({ id }) => id)).toEqual([1, 20, 30]);
});

it('gives the gateway an address of its own when that of the whole subnet was pasted', async () => {
  await openTills();
  await type('QZ IP Address 1', '192.168.78.0/24');
  await save();
  await confirmMove('192.168.78');
  await screen.findByText('Network settings updated.');
  expect(vlansOf(app.cloud)[1]).toMatchObject({ applianceIp: '192.168.78.1', subnet: '192.168.78.0/24' });
});

it('asks nobody to save a new VLAN of which nothing is typed', async () => {
  app = await openScreen('ConfigureVlan');
  await type('Name', 'Cameras');
  await press('Cancel');
  await press('Discard');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // Opens the form a second time in the same app. The discarded name must be gone, and the
  // proposed values must not count as edits, so Cancel closes it without a question.
  await act(async () => navRef.navigate('ConfigureVlan'));
  await screen.findByLabelText('Name');
  await press('Cancel');
  await waitFor(() => expect(app.isOpen()).toBe(false));
});

it('has the other VLANs ask a name server at its new address', async () => {
  await openTills();
  const { cloud } = app;
  Object.assign(vlansOf(cloud)[2], { dnsNameservers: '192.168.20.22\n8.8.8.8' });
  await type('QZ IP Address 3', '21');
  await save();
  await confirmMove('192.168.21');
  await screen.findByText('Network settings updated.');
  expect(vlansOf(cloud)[2].dnsNameservers).toBe('192.168.21.22\n8.8.8.8');
});
