// @vitest-environment jsdom

import { createClients } from '@cloud/world/guests';
import { getClients } from '@korrin/store/actions/clients';
import { loadNodes } from '@korrin/store/actions/devices';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { getSsids } from '@korrin/store/actions/ssids';
import { getTrackedClientsList } from '@korrin/store/selectors/health';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './BlockClientScreen';
import './ClientDetailsScreen';
import './ClientsListScreen';

/**
 * Drives the client screens as a user would, against a simulated cloud whose `world` the tests
 * arrange first and inspect at the end. `openLaptop` changes the world, loads the store from it
 * and then opens the blocking screen, so a change made to the world after that is one the app
 * hasn't read. Tests share `app`, which each of them must set because the hook after each test
 * closes it. Policy values are strings: the tests expect '1' where a client is blocked, and a
 * group's id where it is in a group.
 */
type App = Awaited<ReturnType<typeof openScreen>>;
type World = App['cloud']['world'];
let app: App;
afterEach(() => app.close());

/**
 * Returns the client object in the world itself and not a copy, so assigning to its `policies`
 * changes what the cloud answers.
 */
const laptopIn = ({ clients }: Pick<World, 'clients'>) => {
  const laptop = clients.find(({ description }) => description === "Ada's laptop");
  if (!laptop) throw new Error('No laptop');
  return laptop;
};
/**
 * Taken from a separate set of clients, before any world exists. It works because the laptop has
 * the same id in each set.
 */
const LAPTOP = laptopIn({ clients: createClients() }).id;

/** Loads what other screens have usually loaded before this one opens. */
const readNetwork = async ({ world }: App['cloud']) => {
  const [{ id }] = world.networks;
  await Promise.all([store.dispatch(getSsids(id)), store.dispatch(loadNodes(id))]);
  await store.dispatch(getClients());
};

/**
 * `change` has to run before `readNetwork`, or the store would hold the policies from before the
 * change.
 */
const openLaptop = async (change?: (cloud: App['cloud']) => void) => {
  app = await openScreen(
    'BlockClient',
    { id: LAPTOP },
    {
      prepare: async (cloud) => {
        change?.(cloud);
        await readNetwork(cloud);
      },
    },
  );
  // The controls can be missing while the screen loads, and the `getBy` queries of the tests throw
  // at once instead of waiting.
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
};

const unfold = (title: string) => fireEvent.click(screen.getByRole('button', { name: title }));
/**
 * The number at the end of a test id is that of the SSID, so `BLOCK_CLIENT.1` is the switch that
 * sets `policies.ssids[1]`.
 */
const toggle = (testID: string) => fireEvent.click(within(screen.getByTestId(testID)).getByRole('switch'));

// Saving must build on the policies as they are at that time. SSID 2 goes from '8' to '9' after
// the screen has read it, and a save that wrote back what it read would restore the '8'.
it('blocks on one network, and leaves the rights and groups of the others as they are by then', async () => {
  await openLaptop(({ world }) => {
    laptopIn(world).policies = { wired: '7', ssids: { 0: '0', 2: '8' } };
  });
  // Meanwhile, another administrator has changed the client's policy on another Wi-Fi network.
  laptopIn(app.cloud.world).policies.ssids[2] = '9';
  unfold('Device Blocking');
  toggle('BLOCK_CLIENT.1');
  await press('Save');
  await press('Yes, block this device');
  // The screen closes when saving is done, so the world is inspected after that.
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(laptopIn(app.cloud.world).policies).toEqual({ wired: '7', ssids: { 0: '0', 1: '1', 2: '9' } });
});

it('blocks where it was asked to, though another site is chosen meanwhile', async () => {
  await openLaptop(({ world }) => {
    laptopIn(world).policies = { wired: '7', ssids: { 0: '0' } };
  });
  const { world } = app.cloud;
  unfold('Device Blocking');
  toggle('BLOCK_CLIENT.1');
  await press('Save');
  await press('Yes, block this device');
  // Switches the site right after the confirmation, before the test has seen the policy arrive.
  // `void` keeps the callback from returning a promise, which would make `act` asynchronous.
  act(() => void store.dispatch(setCurrentNetwork(world.networks[1].id, false)));
  // Waits for the write itself to reach the world, in the client of the first site, and not for
  // the screen to close.
  await waitFor(() => expect(laptopIn(world).policies.ssids[1]).toBe('1'));
  expect(laptopIn(world).policies).toMatchObject({ wired: '7', ssids: { 0: '0' } });
  // Saving reloads the list of clients. It must not contain the client of the first site.
  await waitFor(() => expect(store.getState().clients.status).toBe('Success'));
  expect(store.getState().clients.items).toEqual({});
});

it('limits by a group policy that is made once, and writes nothing when it cannot read', async () => {
  await openLaptop();
  const { faults, world } = app.cloud;
  unfold('Limit device usage');
  toggle('THROTTLE_CLIENT.0');
  // Refuses reads of the client list until `stop` is called. Saving needs that read, so the first
  // attempt has to fail before it writes: neither a group policy nor a policy of the client may
  // appear.
  const stop = faults.add({ kind: 'refuse', method: 'GET', path: '*/client_list_json' });
  await press('Save');
  await press('Yes, limit this device');
  await press('OK');
  expect(world.groupPolicies.get(world.networks[0].id) ?? []).toEqual([]);
  expect(laptopIn(world).policies.ssids).toEqual({});

  stop();
  // The switch isn't pressed again: the failed attempt left the screen open with the choice
  // intact.
  await press('Save');
  await press('Yes, limit this device');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // `others` must be empty, which shows that the failed attempt and the second one together made a
  // single policy.
  const [policy, ...others] = world.groupPolicies.get(world.networks[0].id) ?? [];
  expect(others).toEqual([]);
  // The limit is in units of 1024: 500,000 / 1024 is 488.28, rounded down to 488. In the same way,
  // 10 Mb becomes 9765.
  expect(policy).toMatchObject({
    name: 'Usage limit - 500 Kb',
    bandwidth: { settings: 'custom', bandwidthLimits: { limitUp: 488, limitDown: 488 } },
  });
  expect(laptopIn(world).policies.ssids[0]).toBe(policy.groupPolicyId);
});

/**
 * Builds a group policy. Without `limit`, the spread adds nothing, and the policy has no
 * `bandwidth` at all.
 */
const policy = (groupPolicyId: string, name: string, limit?: number) => ({
  groupPolicyId,
  name,
  ...(limit && {
    bandwidth: { settings: 'custom' as const, bandwidthLimits: { limitUp: limit, limitDown: limit } },
  }),
});

it('keeps a limit beside a group that has none when it blocks elsewhere', async () => {
  await openLaptop(({ world }) => {
    // Staff has no limit and Quick has one. Blocking on SSID 2 must leave the client in both
    // groups, on SSID 0 and SSID 1.
    world.groupPolicies.set(world.networks[0].id, [policy('102', 'Staff'), policy('103', 'Quick', 9765)]);
    laptopIn(world).policies = { wired: '-1', ssids: { 0: '102', 1: '103' } };
  });
  unfold('Device Blocking');
  toggle('BLOCK_CLIENT.2');
  await press('Save');
  await press('Yes, block this device');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(laptopIn(app.cloud.world).policies.ssids).toEqual({ 0: '102', 1: '103', 2: '1' });
});

it('keeps the limit that somebody else has changed meanwhile when it blocks elsewhere', async () => {
  await openLaptop(({ world }) => {
    world.groupPolicies.set(world.networks[0].id, [policy('101', 'Slow', 976), policy('103', 'Quick', 9765)]);
    laptopIn(world).policies = { wired: '-1', ssids: { 0: '101' } };
  });
  // Moves the client from the slower to the quicker limit while the screen still knows '101'. As
  // the user didn't touch the limit, the save has to keep '103'.
  laptopIn(app.cloud.world).policies.ssids[0] = '103';
  unfold('Device Blocking');
  toggle('BLOCK_CLIENT.2');
  await press('Save');
  await press('Yes, block this device');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(laptopIn(app.cloud.world).policies.ssids).toMatchObject({ 0: '103', 2: '1' });
});

it('moves a limit to another step on all networks that have one, and no other group', async () => {
  await openLaptop(({ world }) => {
    // Staff has the same limit as Quick, but also a VLAN, so it is more than a limit. The new
    // limit must therefore use '103' and not '104', and SSID 2 must stay in '104'.
    const staff = { ...policy('104', 'Staff', 9765), vlanTagging: { settings: 'custom', vlanId: '20' } };
    const policies = [policy('101', 'Slow', 976), policy('103', 'Quick', 9765), staff];
    world.groupPolicies.set(world.networks[0].id, policies);
    laptopIn(world).policies = { wired: '1', ssids: { 0: '101', 2: '104' } };
  });
  const slider = screen.getByRole('slider', { name: 'Usage limit' });
  expect(slider).toHaveProperty('value', '1');
  // Position 1 stands for the 976 of Slow, and position 4 for the 9765 of Quick.
  fireEvent.change(slider, { target: { value: '4' } });
  // A new slider position alone can't be saved.
  expect(screen.getByRole('button', { name: 'Save' }).getAttribute('aria-disabled')).toBe('true');
  // Limiting SSID 1 as well makes the change one that can be saved. SSID 0 then moves along from
  // '101' to '103', since it already had a plain limit.
  toggle('THROTTLE_CLIENT.1');
  // Turns the wired block off, which takes the policy from '1' to '-1'.
  toggle('BLOCK_CLIENT.WIRED');
  await press('Save');
  await press('Yes, limit this device');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(laptopIn(app.cloud.world).policies).toEqual({
    wired: '-1',
    ssids: { 0: '103', 1: '103', 2: '104' },
  });
});

it('leaves a client in the group of the staff whose limit was turned off and on again', async () => {
  await openLaptop(({ world }) => {
    const staff = { ...policy('104', 'Staff', 4882), vlanTagging: { settings: 'custom', vlanId: '20' } };
    world.groupPolicies.set(world.networks[0].id, [staff]);
    laptopIn(world).policies = { wired: '-1', ssids: { 0: '104' } };
  });
  expect(screen.getByRole('slider', { name: 'Usage limit' })).toHaveProperty('value', '3');
  // Off and on again with the slider untouched, which has to lead back to the staff group and not
  // to a new policy with the same limit.
  toggle('THROTTLE_CLIENT.0');
  toggle('THROTTLE_CLIENT.0');
  unfold('Device Blocking');
  // Blocks the wired network so that there is a change to save, as the two presses before cancel
  // each other out.
  toggle('BLOCK_CLIENT.WIRED');
  await press('Save');
  await press('Yes, block this device');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(laptopIn(app.cloud.world).policies).toMatchObject({ wired: '1', ssids: { 0: '104' } });
});

it('limits everywhere else, by a policy of its own, a client that is in the group of the staff', async () => {
  const vlanTagging = { settings: 'custom', vlanId: '20' };
  await openLaptop(({ world }) => {
    // The console has added a VLAN to the app's own limit.
    const groups = [policy('104', 'Staff', 4882), policy('105', 'Usage limit - 10 Mb', 9765)];
    // Both groups get the VLAN, so neither will do as a plain limit, although '105' has the right
    // name and the right 9765.
    world.groupPolicies.set(
      world.networks[0].id,
      groups.map((group) => ({ ...group, vlanTagging })),
    );
    laptopIn(world).policies = { wired: '-1', ssids: { 0: '104' } };
  });
  fireEvent.change(screen.getByRole('slider', { name: 'Usage limit' }), { target: { value: '4' } });
  fireEvent.click(screen.getByRole('checkbox', { name: 'Select all wireless networks' }));
  await press('Save');
  await press('Yes, limit this device');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const { world } = app.cloud;
  // The policy made last is at the end of the list. Its name gets a "(2)" because '105' already
  // has the plain one.
  const made = world.groupPolicies.get(world.networks[0].id)?.at(-1);
  expect(made?.name).toBe('Usage limit - 10 Mb (2)');
  expect(laptopIn(world).policies.ssids).toMatchObject({ 0: '104', 1: made?.groupPolicyId });
});

it('limits everywhere but in the group of the staff, however often "Select all" is pressed', async () => {
  await openLaptop(({ world }) => {
    const staff = { ...policy('104', 'Staff', 4882), vlanTagging: { settings: 'custom', vlanId: '20' } };
    // The slider doesn't have the limit of 25 Mb.
    const groups = [staff, policy('101', 'Console', 24414), policy('102', 'Slow', 976)];
    world.groupPolicies.set(world.networks[0].id, groups);
    laptopIn(world).policies = { wired: '-1', ssids: { 0: '104', 1: '101' } };
  });
  // Position 1 is the 976 of Slow, so SSID 1 has to leave '101' for '102', and SSID 2 joins it
  // there.
  fireEvent.change(screen.getByRole('slider', { name: 'Usage limit' }), { target: { value: '1' } });
  // An odd number of presses, so that the box ends up selected. The presses in between must not
  // pull SSID 0 out of the staff group.
  for (let count = 0; count < 3; count += 1)
    fireEvent.click(screen.getByRole('checkbox', { name: 'Select all wireless networks' }));
  await press('Save');
  await press('Yes, limit this device');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(laptopIn(app.cloud.world).policies.ssids).toMatchObject({ 0: '104', 1: '102', 2: '102' });
});

it('follows a client beside those that are followed already, and no longer', async () => {
  await openLaptop();
  // Looks the settings up anew on each call, so that `waitFor` sees them change.
  const followed = () => {
    const { alertSettings, networks } = app.cloud.world;
    const entry = alertSettings.get(networks[0].id)?.alerts.find(({ type }) => type === 'clientConnectivity');
    return entry?.filters;
  };
  const till = { name: 'Till at the counter' };
  toggle('TRACK_CLIENT');
  // `toMatchObject` compares the length of an array too, so the last expectation, with the till
  // alone, proves that the laptop is gone.
  await waitFor(() => expect(followed()).toMatchObject({ clients: [till, { name: "Ada's laptop" }] }));
  // The next press asks for the opposite of what the switch shows, so the switch has to show the
  // saved state first.
  await waitFor(() =>
    expect(within(screen.getByTestId('TRACK_CLIENT')).getByRole('switch')).toHaveProperty('checked', true),
  );
  toggle('TRACK_CLIENT');
  await waitFor(() => expect(followed()).toMatchObject({ clients: [till] }));
});

it('opens a client and takes a search while the list is read anew, and learns who is followed', async () => {
  app = await openScreen('ClientList', undefined, {
    prepare: async (cloud) => {
      await readNetwork(cloud);
      // Added after `readNetwork`, so the store already has clients while the screen's own request
      // for them stays open for the whole test.
      cloud.faults.add({ kind: 'slow', path: '*/client_list_json', delay: 60_000 });
    },
  });
  fireEvent.click(await screen.findByText("Ada's laptop"));
  expect(app.opened).toEqual([{ name: 'ClientDetails', params: { id: LAPTOP } }]);
  // The icons of tracked clients depend on this list.
  await waitFor(() => expect(getTrackedClientsList(store.getState())).toHaveLength(1));
  const search = (value: string) => fireEvent.change(screen.getByRole('searchbox'), { target: { value } });
  search('counter');
  await waitFor(() => expect(screen.queryByText("Ada's laptop")).toBeNull());
  // The response in flight may contain new clients, so the list must not say yet that there are none.
  search('newcomer');
  // Waits until the search has taken effect. Without this, the check below would pass simply
  // because the till was still listed.
  await waitFor(() => expect(screen.queryByText('Till at the counter')).toBeNull());
  expect(screen.queryByText('There are no clients in this network.')).toBeNull();
});

it('shows what a client used whose hardware is gone, and that nobody has read before', async () => {
  // Opens the screen without `readNetwork`, so it has to load by itself what it shows.
  app = await openScreen(
    'ClientDetails',
    { id: LAPTOP },
    {
      prepare: ({ world }) => {
        laptopIn(world).deviceSerial = 'P6ZZ-ZZZZ-ZZZZ';
      },
    },
  );
  expect(await screen.findByText('Deleted hardware')).toBeTruthy();
  expect(await screen.findByText(/^Total usage: /)).toBeTruthy();
  expect(await screen.findByText('Application usage')).toBeTruthy();
});

it('names the Wi-Fi network of a client, also the one with the number 0', async () => {
  app = await openScreen('ClientDetails', { id: LAPTOP });
  // Secures the premise: the number 0 is falsy, and a check for truthiness would take the client
  // for one without an SSID.
  expect(laptopIn(app.cloud.world).ssid).toBe(0);
  await screen.findByText('Fernhill Staff');
});

it.each([
  ['at once', true, ''],
  ['with the address to reserve', false, '192.168.10.77'],
])('hands one client to its opener %s, and closes once', async (_, skipModal, ip) => {
  const onPressSave = vi.fn(async () => {});
  app = await openScreen('ClientListModal', { skipModal, onPressSave, subnet: '192.168.10.0/24' });
  const row = await screen.findByText("Ada's laptop");
  fireEvent.click(row);
  // The second click comes before the first has closed the screen, and must not lead to a second
  // call.
  fireEvent.click(row);
  if (!skipModal) {
    await screen.findByText("Reserve IP address for Ada's laptop");
    // The last text box takes the final part of the address. The rest comes from the subnet, so 77
    // gives 192.168.10.77.
    const lastPart = screen.getAllByRole('textbox').slice(-1)[0];
    fireEvent.change(lastPart, { target: { value: '77' } });
    fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  }
  // Allows more than the default of one second for the screen to close.
  await waitFor(() => expect(app.isOpen()).toBe(false), { timeout: 3000 });
  // Comparing the whole list of calls also proves that there was just one. Without the step for
  // the address, the third argument is an empty string.
  expect(onPressSave.mock.calls).toEqual([['a6:83:e7:4d:00:41', "Ada's laptop", ip]]);
});
