// @vitest-environment jsdom
import './AddHardwareScreen';
import { CAFE, KIOSK } from '@cloud/world/business';
import { newVlan } from '@cloud/world/vlans';
import { navRef } from '@korrin/domain/navRef';
import { loadNodes, removeDevice } from '@korrin/store/actions/devices';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { claimDeviceToNetwork } from '@korrin/store/actions/onboarding';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import type { AddHardwareParams } from './AddHardwareScreen';

const ACCESS_POINT = 'P6WN-7G8H-J5DL';
const GATEWAY = 'R7KM-2B4C-G1BJ';
/**
 * This serial belongs to someone already: the cloud refuses to claim it.
 */
const ELSEWHERE = 'P6WR-3J7L-F9AH';
/** The first subnet of every new site. */
const FIRST_SUBNET = '192.168.128.0/24';

/**
 * `open` sets this variable and the helpers below read it, so a test has to call `open` before it
 * uses them. Closing the app after each test keeps it from reaching into the next one.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * The click comes after `findByText` has found the entry, because the screen may still be loading
 * when it opens.
 */
const open = async (params: AddHardwareParams, prepare?: Parameters<typeof openScreen>[2]) => {
  app = await openScreen('AddHardware', params, prepare);
  fireEvent.click(await screen.findByText('Add device by serial number'));
};

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

/**
 * The same dialog field takes serials and names. A test that adds a named device therefore calls
 * `addSerial` and then `fill`.
 */
const fill = (text: string, button = 'Save') => {
  fireEvent.change(screen.getByTestId('INPUT_MODAL.INPUT'), { target: { value: text } });
  press(button);
};

const addSerial = (serial: string, button?: string) => {
  press('Enter serial #');
  fill(serial, button);
};

const subnetOf = (network: string) => app.cloud.world.vlans.get(network)?.[0].subnet;

/** Makes the café a new site without a gateway. Another site already uses the first subnet. */
const makeNew = async ({ world }: typeof app.cloud) => {
  // Without its gateway, the café can get a first one again. Both networks then receive the same
  // subnet, so the café's addresses collide with the kiosk's until they are changed.
  await store.dispatch(removeDevice('P6ZF-7K3M-B8TD'));
  for (const network of [CAFE, KIOSK]) world.vlans.set(network, [newVlan(network, 1, 'Default', 128)]);
};

it('claims what was gathered once, and gives a first gateway addresses that no other site has', async () => {
  await open(
    {},
    {
      prepare: async (cloud) => {
        await makeNew(cloud);
        const { faults } = cloud;
        faults.add({ kind: 'slow', path: '*siteToSiteVpn', delay: 1500 });
        // The slow claim leaves time for the second press further down, while the first is still
        // being worked on.
        faults.add({ kind: 'slow', path: '*add_nodes*', delay: 100 });
      },
    },
  );
  for (const [serial, name] of [
    [ACCESS_POINT, 'Loft'],
    [GATEWAY, 'Door'],
    [ELSEWHERE, 'Kiln'],
  ]) {
    // The space at the end is deliberate: the results below are listed under the serials without
    // it.
    addSerial(`${serial} `);
    fill(name);
  }
  // Two presses in a row must lead to one claim and one opened screen. The refused device doesn't
  // hold the others back, and the wizard still moves on.
  press('Next: Review scanned hardware');
  press('Next: Review scanned hardware');
  await waitFor(() => expect(app.opened).toHaveLength(1));
  expect(app.opened[0].params).toMatchObject({ screen: 'ScannedHardware' });
  expect(store.getState().onboarding['ada@fernhill.example'].batchClaimResult).toEqual({
    [ACCESS_POINT]: 'success',
    [GATEWAY]: 'success',
    [ELSEWHERE]: expect.stringContaining('already claimed'),
  });

  // The subnet changes after the slow VPN request of 1500 ms, which is longer than the 1000 ms
  // that `waitFor` allows by default.
  await waitFor(() => expect(subnetOf(CAFE)).not.toBe(FIRST_SUBNET), { timeout: 6000 });
});

it('claims nothing twice when the user goes back during a claim and comes again', async () => {
  await open(
    {},
    { prepare: ({ faults }) => void faults.add({ kind: 'slow', path: '*add_nodes*', delay: 500 }) },
  );
  addSerial(ACCESS_POINT);
  fill('Loft');
  press('Next: Review scanned hardware');
  // The claim takes 500 ms, so the user leaves and returns while it is still running.
  await act(async () => navRef.goBack());
  await act(async () => navRef.navigate('AddHardware'));
  press('Next: Review scanned hardware');
  // `waitFor` repeats its callback until it passes, so the button is pressed on each attempt.
  // However many presses that takes, the access point must end up as a success and not as already
  // claimed.
  await waitFor(() => {
    press('Next: Review scanned hardware');
    expect(app.opened).not.toHaveLength(0);
  });
  expect(store.getState().onboarding['ada@fernhill.example']).toMatchObject({
    batchClaimResult: { [ACCESS_POINT]: 'success' },
    scanned: {},
  });
});

it('leaves the addresses alone that a colleague gave the gateway who claimed it first', async () => {
  await open({}, { prepare: makeNew });
  addSerial(GATEWAY);
  fill('Door');
  // The claim goes through the store and not through the screen, as if somebody else had made it
  // after the serial was gathered here.
  await store.dispatch(claimDeviceToNetwork(CAFE, GATEWAY));
  press('Next: Review scanned hardware');
  await waitFor(() => expect(app.opened).toHaveLength(1));
  // `waitUntil` rejects when the condition isn't met in time. The rejection is the expected
  // result: the subnet stayed the same for as long as the test watched.
  const change = vi.waitUntil(() => subnetOf(CAFE) !== FIRST_SUBNET);
  await expect(change).rejects.toThrow();
});

it('claims what a switch has found for the site where that was asked, though another one is chosen meanwhile', async () => {
  await open({ isOnboarding: false }, { prepare: async () => void (await store.dispatch(loadNodes(CAFE))) });
  press('Scan new hardwares on your QH');
  await screen.findByText(/ready to be added/);
  // The found serials aren't known in advance, so the test remembers the devices from before and
  // treats the rest as added.
  const before = app.cloud.world.devices.map(({ serial }) => serial);
  act(() => void store.dispatch(setCurrentNetwork(KIOSK, false)));
  press('Claim all');
  const added = () => app.cloud.world.devices.filter(({ serial }) => !before.includes(serial));
  await waitFor(() => expect(added()).not.toEqual([]));
  // Sets drop duplicates, so the check holds for any number of added devices, as long as all of
  // them are in the café's network.
  expect(new Set(added().map(({ networkId }) => networkId))).toEqual(new Set([CAFE]));
});

it('leaves the next network alone when the user goes there before the gateway is claimed', async () => {
  await open(
    { isOnboarding: false },
    {
      prepare: async (cloud) => {
        await makeNew(cloud);
        cloud.faults.add({ kind: 'slow', path: '*devices/claim', delay: 500 });
      },
    },
  );
  // Outside the onboarding the serial alone starts the claim: no name is filled in and no next
  // button is pressed.
  addSerial(GATEWAY);
  await act(async () => void store.dispatch(setCurrentNetwork(KIOSK)));
  await waitFor(() => expect(subnetOf(CAFE)).not.toBe(FIRST_SUBNET), { timeout: 4000 });
  // The kiosk is checked after the café's subnet has changed. Checked earlier, it would pass even
  // if the new addresses were about to go to the wrong network.
  expect(subnetOf(KIOSK)).toBe(FIRST_SUBNET);
});

it('takes a serial that is typed with the hyphens of the device, or without them', async () => {
  const given: string[] = [];
  await open({
    onSupportSerial: (serial) => {
      given.push(serial);
      return { status: 'offline', message: 'Nobody knows it' };
    },
  });
  press('Enter serial #');
  const field = screen.getByTestId<HTMLInputElement>('INPUT_MODAL.INPUT');
  const change = (value: string) => fireEvent.change(field, { target: { value } });
  // Each row holds the text before the correction, the text after it, and what two hyphens in a
  // row turn into. The dash in the second row imitates a keyboard that replaces them while the
  // user types.
  for (const [start, end, twoHyphens] of [
    ['P6WN-7G8H', '-J5DL', '--'],
    ['P6WN-7G8H', '-J5DL', '—'],
    ['P6WN7G8H', 'J5DL', '--'],
  ]) {
    const type = (text: string) => {
      // Each letter is appended to the field's current value, so hyphens that the field has added
      // itself are kept. If the value ends in a hyphen and another is typed, the pair becomes the
      // row's third entry.
      for (const letter of text) change((field.value + letter).replace('--', twoHyphens));
    };
    // The dialog stays open after an unknown serial, so the field has to be emptied for the next
    // row.
    change('');
    type(start);
    // The user removes the hyphen that was added last.
    change(field.value.slice(0, -1));
    type(end);
    press('Add');
    await screen.findByText('Nobody knows it');
  }
  expect(given).toEqual([ACCESS_POINT, ACCESS_POINT, ACCESS_POINT]);
});

it('hands serials to a support case, and claims nothing', async () => {
  const given: string[] = [];
  await open({
    onSupportSerial: (serial) => {
      given.push(serial);
      return serial === ACCESS_POINT
        ? { status: 'online', message: 'It is on the case' }
        : { status: 'offline', message: 'Nobody knows it' };
    },
  });
  addSerial(GATEWAY, 'Add');
  await screen.findByText('Nobody knows it');
  // The dialog is still open after the refused serial, so this one is typed without pressing
  // "Enter serial #" again.
  fill(ACCESS_POINT, 'Add');
  await screen.findByText('It is on the case');
  press('Done');
  press('Finish adding hardware');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The callback receives both serials, the refused one included. The cloud's list of devices must
  // contain neither, since this mode hands them over without a claim.
  expect(given).toEqual([GATEWAY, ACCESS_POINT]);
  expect(app.cloud.world.devices.some(({ serial }) => given.includes(serial))).toBe(false);
});
