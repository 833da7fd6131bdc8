// @vitest-environment jsdom

import { CAFE, KIOSK } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { navRef } from '@korrin/domain/navRef';
import { StackActions } from '@react-navigation/native';
import { firewallRule } from '@test/firewallRule';
import { openNewerScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import './AddVlanScreen';
import './DnsServerScreen';
import './EditVlanScreen';
import './ReserveIpAddressScreen';
import './VlanDetailsScreen';

/**
 * Each test assigns this, since the clean-up below closes whatever was opened last.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
// The query client is shared by the tests, so its options are put back; otherwise one test's
// `withoutRetries` would hold for those after it.
afterEach(async () => {
  await app.close();
  queryClient.setDefaultOptions({});
});

/**
 * A refused reading then fails at once, instead of being repeated by the query client before the
 * screen learns of it.
 */
const withoutRetries = () => queryClient.setDefaultOptions({ queries: { retry: false } });
/**
 * Looks into the simulated cloud on every call, so it shows what was really saved, not what the
 * app has cached.
 */
const vlans = () => app.cloud.world.vlans.get(CAFE) ?? [];
/**
 * Waits for the field to appear, then sets its whole value in one change, not key by key.
 */
const type = async (label: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value } });

// Both screens read the VLAN by its id, so one refused path covers them.
it.each(['Vlan', 'EditVlan'] as const)('%s offers another try when the VLAN cannot be read', async (name) => {
  app = await openNewerScreen(
    name,
    { vlanId: 20 },
    {
      prepare: ({ faults }) => {
        // This has no count, so it goes on refusing until the faults are cleared below.
        faults.add({ kind: 'refuse', path: '*/vlans/20' });
        withoutRetries();
      },
    },
  );
  await screen.findByText('Network error');
  // The fault has to go before "Retry" is pressed, or the second reading would fail as well.
  app.cloud.faults.clear();
  await press('Retry');
  await waitFor(() => expect(screen.queryByText('Network error')).toBeNull());
});

// The subnet comes with the VLAN itself, whereas the counts come from a request of their own.
// Losing the second must not hide the first.
it('shows what is known of a VLAN whose addresses nobody counts', async () => {
  app = await openNewerScreen(
    'Vlan',
    { vlanId: 1 },
    {
      prepare: ({ faults }) => {
        faults.add({ kind: 'refuse', path: '*/dhcp/subnets' });
        withoutRetries();
      },
    },
  );
  await screen.findByText('192.168.10.0/24');
  // Two figures depend on the refused request. After "Retry", a total with digits shows that it
  // was read again.
  expect(await screen.findAllByText('Unknown')).toHaveLength(2);
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByText(/^Total number: \d+$/);
});

// The rule is left over from a subnet that no VLAN has now. Giving that subnet to a new VLAN would
// make the old rule apply to it.
it.each([0, 1])('gives a VLAN no subnet that a rule still names, after %i failed readings', async (count) => {
  app = await openNewerScreen('AddVlan', undefined, {
    prepare: ({ faults, world }) => {
      const path = `/api/v1/networks/${world.networks[0].id}/appliance/firewall/l3FirewallRules`;
      // Has to be in place before the screen opens, because the screen may read the rules right
      // away.
      world.settings.set(path, { rules: [firewallRule('Staff', { srcCidr: '192.168.129.0/24' })] });
      withoutRetries();
      // With a count of 1, just the first reading of the rules is refused. As the query client
      // does not repeat it, the right subnet shows that the rules were asked for again.
      if (count > 0) faults.add({ kind: 'refuse', path, count });
    },
  });
  await type('Name', 'Workshop');
  await type('ID', '40');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save' }).ariaDisabled).not.toBe('true'));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(vlans().find(({ id }) => id === 40)?.subnet).toBe('192.168.130.0/24');
});

// The cloud carries out the request but its answer does not arrive, so the app cannot tell from
// the failure alone whether the VLAN exists.
it('makes a VLAN once, though the first answer was lost', async () => {
  app = await openNewerScreen('AddVlan');
  await type('Name', 'Workshop');
  await type('ID', '40');
  // An enabled button may lack the attribute altogether, so the check is that it is not "true".
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save' }).ariaDisabled).not.toBe('true'));
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/vlans', count: 1 });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The site starts with 1, 20 and 30. A request that was blindly sent again would show up here as
  // a second 40 or as an error that keeps the screen open.
  expect(vlans().map(({ id }) => id)).toEqual([1, 20, 30, 40]);
});

// Here the app cannot even look up whether the VLAN was made. It takes three presses of "Save":
// the first makes the VLAN but ends in an alert, the second fails while reading, and the third
// finds the VLAN and closes the screen.
it('makes a VLAN once, though the connection was lost right after it, and once more', async () => {
  app = await openNewerScreen('AddVlan', undefined, { prepare: withoutRetries });
  const save = async () => {
    await waitFor(() => expect(screen.getByRole('button', { name: 'Save' }).ariaDisabled).not.toBe('true'));
    await press('Save');
  };
  // Waits until the alert has gone, so that the next step does not find the old one.
  const acknowledge = async () => {
    await press('OK');
    await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  };
  await type('Name', 'Workshop');
  await type('ID', '40');
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/vlans', count: 1 });
  // Readings still under way from opening the screen would use up the counted faults below, so
  // they have to end first.
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  // The first request for the VLANs succeeds, later ones fail.
  app.cloud.faults.add({ kind: 'slow', method: 'GET', path: '*/vlans', delay: 0, count: 1 });
  // Without a count this cut lasts until it is lifted, which is why the returned function is kept.
  const reconnect = app.cloud.faults.add({ kind: 'cut', method: 'GET', path: '*/vlans' });
  await save();
  await acknowledge();
  // The VLAN is in the cloud by now, although the user was shown a failure.
  expect(vlans().map(({ id }) => id)).toEqual([1, 20, 30, 40]);
  reconnect();
  // Now a single reading fails, so the second "Save" ends in an alert and the third gets through.
  app.cloud.faults.add({ kind: 'cut', method: 'GET', path: '*/vlans', count: 1 });
  await save();
  await acknowledge();
  await save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
});

// A site without a gateway answers 400 for its appliance paths. That has to count as having no
// subnets, not as a reading still to wait for.
it('lets nobody wait with a new VLAN for a site that has no gateway', async () => {
  app = await openNewerScreen('AddVlan', undefined, {
    prepare: ({ faults, world }) => {
      const kiosk = world.networks.find(({ id }) => id === KIOSK);
      Object.assign(kiosk ?? {}, { productTypes: ['wireless'] });
      faults.add({ kind: 'refuse', path: `*/${KIOSK}/appliance/*`, status: 400 });
    },
  });
  await type('Name', 'Workshop');
  const isAwake = () => expect(screen.getByRole('button', { name: 'Save' }).ariaDisabled).not.toBe('true');
  // The default of one second is too short here, as this test leaves the query client's retries
  // on.
  await waitFor(isAwake, { timeout: 3000 });
});

// The subnets of the other sites arrive 800 ms late, while "Save" is pressed in the question that
// appears on leaving. The choice of a subnet still has to wait for them.
describe('with a "Save" before the subnets of all sites were read', () => {
  const saveAndMove = async (move: () => void) => {
    app = await openNewerScreen('AddVlan', undefined, {
      prepare: ({ faults }) => void faults.add({ kind: 'slow', path: '*/siteToSiteVpn', delay: 800 }),
    });
    await type('Name', 'Workshop');
    await type('ID', '40');
    act(() => navRef.navigate('Start'));
    // Registers what should happen once the question is settled, which lets a test see when
    // leaving was allowed.
    afterExitQuestions(move);
    // The search is limited to the dialog, since the screen behind it has a "Save" button too.
    fireEvent.click(within(await screen.findByRole('alertdialog')).getByText('Save'));
    await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  };

  it('gives a VLAN none that another site has', async () => {
    const move = vi.fn();
    await saveAndMove(move);
    await waitFor(() => expect(move).toHaveBeenCalled(), { timeout: 3000 });
    // The site of the market stall already uses 192.168.128.0/24.
    expect(vlans().find(({ id }) => id === 40)?.subnet).toBe('192.168.129.0/24');
  });

  // The screen is removed while its save is still waiting for the slow reading.
  it('stays away from whoever has given it up meanwhile', async () => {
    await saveAndMove(() => {});
    await act(async () => navRef.dispatch(StackActions.popToTop()));
    // Gives effects and navigation a moment to run, so that a screen that came back would be
    // noticed.
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(app.isOpen()).toBe(false);
  });
});

it('makes none at a site without a gateway', async () => {
  app = await openNewerScreen('AddVlan', undefined, {
    prepare: ({ world }) => {
      // Takes the gateways out of the simulated world; the networks and their VLANs stay.
      world.devices = world.devices.filter(({ productType }) => productType !== 'appliance');
    },
  });
  await type('Name', 'Workshop');
  await type('ID', '40');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save' }).ariaDisabled).not.toBe('true'));
  await press('Save');
  await screen.findByText('VLANs need a security gateway at this site');
});

it.each([
  ['192.168.10.60', '192.168.10.50', 'The first IP address has to come before the last one.'],
  ['192.168.10.50', '192.168.11.60', 'The address 192.168.11.60 is not in the subnet 192.168.10.0/24.'],
])('reserves no range from %s to %s', async (first, last, reason) => {
  app = await openNewerScreen('ReserveIpAddress', { vlanId: 1 });
  await type('Name', 'Printers');
  await type('First IP Address', first);
  await type('Last IP Address', last);
  await press('Save');
  await screen.findByText(reason);
  // VLAN 1 starts with one reserved range, so a length of one means that nothing was added.
  expect(vlans()[0].reservedIpRanges).toHaveLength(1);
});

// 9.9.9 has three parts where an IPv4 address needs four.
it('takes no half an address for a name server', async () => {
  app = await openNewerScreen('DnsServer', { vlanId: 1 });
  fireEvent.click(await screen.findByText('Custom DNS'));
  await type('Primary DNS Server', '9.9.9');
  await press('Save');
  await screen.findByText('That IP address is not valid.');
  // The value from before is still there, so the form was stopped before saving.
  expect(vlans()[0].dnsNameservers).toBe('upstream_dns');
});

// A request that carried the whole VLAN would put back the old reserved ranges. This holds only if
// the change of name server leaves them out.
it('leaves what a colleague changes of a VLAN while its new name server is on the way', async () => {
  app = await openNewerScreen('DnsServer', { vlanId: 1 });
  fireEvent.click(await screen.findByText('Google DNS'));
  // This is the cloud's own object and not a copy, so the change below acts like another user's
  // save.
  const [vlan] = vlans();
  const range = { start: '192.168.10.90', end: '192.168.10.95', comment: 'Tills' };
  app.cloud.faults.add({ kind: 'slow', method: 'PUT', path: '*/vlans/*', delay: 300 });
  await press('Save');
  // Half of the 300 ms delay: the request has been sent but not yet applied.
  await new Promise((resolve) => setTimeout(resolve, 150));
  vlan.reservedIpRanges = [range];
  await waitFor(() => expect(vlan.dnsNameservers).toBe('google_dns'));
  expect(vlan.reservedIpRanges).toEqual([range]);
});

it.each([
  [1, true],
  [20, false],
])('VLAN %i keeps its id: %s', async (vlanId, isKept) => {
  app = await openNewerScreen('EditVlan', { vlanId });
  const field = await screen.findByLabelText<HTMLInputElement>('id');
  expect(field.value).toBe(String(vlanId));
  // Either way of locking the field will do. VLAN 1 must keep its id, while that of VLAN 20 can be
  // edited.
  expect(field.readOnly || field.disabled).toBe(isKept);
});
