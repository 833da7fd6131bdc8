// @vitest-environment jsdom

import { KIOSK } from '@cloud/world/business';
import { type Client, createClients } from '@cloud/world/guests';
import { queryClient } from '@korrin/api/queries';
import { useClients } from '@korrin/api/resources/clients';
import { setGlobalTimespan } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { press as pressButton } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import './ClientDetailsScreen';

/**
 * Opened anew before each test and closed after it, so changes to its simulated cloud don't reach
 * the next test.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

/**
 * Role queries skip elements that are hidden from the accessibility tree unless this option is
 * set.
 */
const hidden = true;
const press = (name: string | RegExp) => pressButton(name, { hidden });
const save = async () => {
  const button = await screen.findByRole('button', { name: 'Save', hidden });
  // The button can be there before saving is possible. A click at that moment could be lost, so
  // this waits until the button is enabled.
  await waitFor(() => expect(button.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(button);
};
/**
 * Refuses the next matching POST with "Busy". With a count of 1, a second try goes through.
 */
const refuseOnce = (path: string) =>
  app.cloud.faults.add({ kind: 'refuse', method: 'POST', path, errors: ['Busy'], count: 1 });
const LAPTOP = "Ada's laptop";
/**
 * Finds the laptop by MAC address, because one test changes its name. Returns the record itself
 * and not a copy, so a test can change the cloud's data through it.
 */
const laptopIn = (clients: Client[]): Client => {
  const client = clients.find(({ mac }) => mac === 'a6:83:e7:4d:00:41');
  if (!client) throw new Error('There is no laptop');
  return client;
};

/** Opens a client of a site that isn't the current one. */
beforeEach(async () => {
  // This list serves just to learn the ID. The laptop that the app reads is the one in
  // `world.clients`, which must have the same ID.
  const { id } = laptopIn(createClients());
  app = await openNewerScreen(
    'ClientDetails',
    { id, networkId: KIOSK },
    {
      prepare: ({ world }) => {
        const [ssid] = world.ssids.get(KIOSK) ?? [];
        ssid.name = 'Platform 1';
        // The tests below expect `'1'` where a block was saved. The entry on SSID 3 is there to
        // show that saving another SSID doesn't drop it.
        const policies = { wired: '0', ssids: { 3: '0' } };
        Object.assign(laptopIn(world.clients), { networkId: KIOSK, policies });
      },
    },
  );
  await screen.findByRole('heading', { name: LAPTOP, hidden });
});

it('blocks a client on its own site, at the second try, and leaves its other rights alone', async () => {
  await press('Block device');
  fireEvent.click(await screen.findByRole('switch', { name: 'Block device', hidden }));
  fireEvent.click(await screen.findByRole('checkbox', { name: 'Platform 1', hidden }));
  // The sheet must offer the SSIDs of the client's own site and not those of another one.
  expect(screen.queryByRole('checkbox', { name: 'Fernhill Staff', hidden })).toBeNull();

  const question = `Are you sure you want to block ${LAPTOP} from Platform 1?`;
  // The refusal is set up before the first save. The second save asks the same question without a
  // new tick, which shows that the choice outlives the failure.
  refuseOnce('*/provision');
  await save();
  await screen.findByText(question);
  await press('OK');
  await screen.findByText('Busy');
  await press('OK');
  await save();
  await screen.findByText(question);
  await press('OK');
  await press('Unblock device');
  // SSID 0 was added. The cable and SSID 3 are as they were.
  expect(laptopIn(app.cloud.world.clients).policies).toEqual({ wired: '0', ssids: { 0: '1', 3: '0' } });
});

it('blocks a client on the cable that it hangs on, and never frees one by a block that holds nowhere', async () => {
  const laptop = laptopIn(app.cloud.world.clients);
  const blocking = () => screen.findByRole('switch', { name: 'Block device', hidden });
  const saveButton = () => screen.findByRole('button', { name: 'Save', hidden });
  await press('Block device');
  fireEvent.click(await blocking());
  await screen.findByRole('checkbox', { name: 'Platform 1', hidden });
  // The switch is on but no place is chosen, so there is nothing to save. Waiting for the checkbox
  // first makes sure that the SSIDs have loaded.
  expect((await saveButton()).getAttribute('aria-disabled')).toBe('true');
  await press('Cancel');

  // Moves the laptop from Wi-Fi to a port of the gateway. The app doesn't notice a change made
  // directly in the cloud's data, so the clients have to be read again.
  Object.assign(laptop, { ssid: null, port: '3' });
  await act(() => queryClient.invalidateQueries({ queryKey: useClients.queryKeyRoot }));
  await press('Block device');
  fireEvent.click(await blocking());
  await save();
  // No checkbox was ticked. For a wired client, turning on the switch is enough to choose the
  // gateway.
  await screen.findByText(/^Are you sure you want to block Ada's laptop from Kiosk gateway\?$/);
  await press('OK');
  await press('Unblock device');
  expect(laptop.policies).toEqual({ wired: '1', ssids: { 3: '0' } });
  fireEvent.click(await blocking());
  await save();
  await press('OK');
  await press('Block device');
  // Lifting the block sends "Normal" for the cable, which is stored as `'-1'`. It doesn't bring
  // back the `'0'` from before the block.
  expect(laptop.policies).toEqual({ wired: '-1', ssids: { 3: '0' } });
});

it('limits a client on one network, and leaves it in the group of the staff on another', async () => {
  const { world } = app.cloud;
  // The staff policy limits the speed but also sets a VLAN. It must be treated as a group to keep
  // and not as a limit to replace.
  const bandwidth = { settings: 'custom', bandwidthLimits: { limitUp: 4882, limitDown: 4882 } };
  const vlanTagging = { settings: 'custom', vlanId: '20' };
  world.groupPolicies.set(KIOSK, [{ groupPolicyId: '7', name: 'Staff', bandwidth, vlanTagging }]);
  Object.assign(world.ssids.get(KIOSK)?.[1] ?? {}, { name: 'Platform 2' });
  const laptop = laptopIn(world.clients);
  laptop.policies.ssids = { 0: '7' };
  // SSIDs, group policies and the client have all changed, so every query is read again.
  await act(() => queryClient.invalidateQueries());
  await press('Limit usage');
  fireEvent.click(await screen.findByRole('checkbox', { name: 'Platform 2', hidden }));
  fireEvent.change(screen.getByRole('slider', { hidden }), { target: { value: '3' } });
  await save();
  // Platform 1 is ticked too, because the client has a group policy there. The question leaves it
  // out, since that policy stays.
  await screen.findByText(`Are you sure you want to limit ${LAPTOP} on Platform 2?`);
  await press('OK');
  await waitFor(() => expect(Object.keys(laptop.policies.ssids)).toHaveLength(2));
  // Saving creates this policy, so its ID isn't known beforehand and is looked up by name. The
  // name matches step 3 of the slider.
  const limit = world.groupPolicies.get(KIOSK)?.find(({ name }) => name === 'Usage limit - 5 Mb');
  expect(laptop.policies.ssids).toEqual({ 0: '7', 1: limit?.groupPolicyId });
});

it('keeps a name that was refused', async () => {
  await press('Edit');
  const field = await screen.findByLabelText<HTMLInputElement>('Edit device name');
  fireEvent.change(field, { target: { value: 'Travel laptop' } });
  refuseOnce('*/update_lcd');
  await save();
  await screen.findByText('Busy');
  await press('OK');
  expect(field.value).toBe('Travel laptop');
  // Saves again without typing, so the new heading proves that the refused name was still in the
  // draft.
  await save();
  await screen.findByRole('heading', { name: 'Travel laptop', hidden });
});

it('keeps a name that is being typed while another time range is read', async () => {
  await press('Edit');
  // Looks the field up anew each time, because the element could be replaced when the screen
  // renders again.
  const field = () => screen.findByLabelText<HTMLInputElement>('Edit device name');
  fireEvent.change(await field(), { target: { value: 'Travel laptop' } });
  const timespan = 7200;
  await act(async () => void store.dispatch(setGlobalTimespan(timespan)));
  // Waits for the reading of the new time range. Without this, the last check could pass before
  // the new data had a chance to overwrite the draft.
  const reading = useClients.queryKey({ networkId: KIOSK, timespan });
  await waitFor(() => expect(queryClient.getQueryState(reading)?.status).toBe('success'));
  expect((await field()).value).toBe('Travel laptop');
});

it('still shows a client that was not there in a shorter time range, and keeps its other rights', async () => {
  // 2000 minutes are 120,000 seconds, which is more than the 86,400 of the range chosen below. The
  // laptop is therefore missing from the new list.
  laptopIn(app.cloud.world.clients).minutesAgo = 2000;
  const timespan = 86_400;
  await act(async () => void store.dispatch(setGlobalTimespan(timespan)));
  const reading = useClients.queryKey({ networkId: KIOSK, timespan });
  // The empty list must have arrived first. From here on, the screen has to work with a client
  // that the current reading doesn't contain.
  await waitFor(() => expect(queryClient.getQueryData(reading)).toEqual([]));
  await press('Block device');
  fireEvent.click(await screen.findByRole('switch', { name: 'Block device', hidden }));
  fireEvent.click(await screen.findByRole('checkbox', { name: 'Platform 1', hidden }));
  await save();
  await press('OK');
  await press('Unblock device');
  // SSID 3 is still there, so the client's policies were known when the block was saved.
  expect(laptopIn(app.cloud.world.clients).policies.ssids).toEqual({ 0: '1', 3: '0' });
});
