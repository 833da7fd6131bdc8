// @vitest-environment jsdom
import './AddHardwareScreen';
import { navRef } from '@korrin/domain/navRef';
import { removeDevice } from '@korrin/store/actions/devices';
import { setCurrentNetwork } from '@korrin/store/actions/initialEntities';
import { claimDeviceToNetwork } from '@korrin/store/actions/onboarding';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import type { AddHardwareParams } from './AddHardwareScreen';

const ACCESS_POINT = 'Q2WN-7G8H-J5DL';
const GATEWAY = 'R7KM-2B4C-G1BJ';
const ELSEWHERE = 'Q2WR-3J7L-F9AH';
/** What a new network gets when no other site has it. */
const FIRST_CHOICE = '192.168.128.0/24';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const open = async (params: AddHardwareParams, prepare?: Parameters<typeof openScreen>[2]) => {
  app = await openScreen('AddHardware', params, prepare);
  fireEvent.click(await screen.findByText('Add device by serial number'));
};

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

const fill = (text: string, button = 'Save') => {
  fireEvent.change(screen.getByTestId('INPUT_MODAL.INPUT'), { target: { value: text } });
  press(button);
};

const addSerial = (serial: string, button?: string) => {
  press('Enter serial #');
  fill(serial, button);
};

const vlanOf = (network: string, { networks, vlans } = app.cloud.world) => {
  const { id } = networks.find(({ name }) => name === network) ?? {};
  const [first] = vlans.get(id ?? '') ?? [];
  return first;
};

it('claims what was gathered once, and gives a first gateway addresses that no other site has', async () => {
  const before = '192.168.10.0/24';
  await open(
    {},
    {
      prepare: async ({ world, faults }) => {
        await store.dispatch(removeDevice('Q2ZF-7K3M-B8TD'));
        vlanOf('Station kiosk', world).subnet = FIRST_CHOICE;
        faults.add({ kind: 'slow', path: '*siteToSiteVpn', delay: 1500 });
        faults.add({ kind: 'slow', path: '*add_nodes*', delay: 100 });
      },
    },
  );
  for (const [serial, name] of [
    [ACCESS_POINT, 'Loft'],
    [GATEWAY, 'Door'],
    [ELSEWHERE, 'Kiln'],
  ]) {
    addSerial(serial);
    fill(name);
  }
  press('Next: Review scanned hardware');
  press('Next: Review scanned hardware');
  await waitFor(() => expect(app.opened).toHaveLength(1));
  expect(app.opened[0].params).toMatchObject({ screen: 'ScannedHardware' });
  expect(store.getState().onboarding['ada@fernhill.example'].batchClaimResult).toEqual({
    [ACCESS_POINT]: 'success',
    [GATEWAY]: 'success',
    [ELSEWHERE]: expect.stringContaining('already claimed'),
  });

  await waitFor(() => expect(vlanOf('Harbour Street Café').subnet).not.toBe(before), { timeout: 6000 });
  expect(vlanOf('Harbour Street Café').subnet).not.toBe(FIRST_CHOICE);
});

it('claims nothing twice when the user goes back during a claim and comes again', async () => {
  await open(
    {},
    { prepare: ({ faults }) => void faults.add({ kind: 'slow', path: '*add_nodes*', delay: 500 }) },
  );
  addSerial(ACCESS_POINT);
  fill('Loft');
  press('Next: Review scanned hardware');
  await act(async () => navRef.goBack());
  await act(async () => navRef.navigate('AddHardware'));
  press('Next: Review scanned hardware');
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
  await open({}, { prepare: async () => void (await store.dispatch(removeDevice('Q2ZF-7K3M-B8TD'))) });
  addSerial(GATEWAY);
  fill('Door');
  const { networkId } = app.cloud.world.devices.find(({ name }) => name === 'Terrace') ?? {};
  await store.dispatch(claimDeviceToNetwork(networkId ?? '', GATEWAY));
  const before = vlanOf('Harbour Street Café').subnet;
  press('Next: Review scanned hardware');
  await waitFor(() => expect(app.opened).toHaveLength(1));
  const change = vi.waitUntil(() => vlanOf('Harbour Street Café').subnet !== before);
  await expect(change).rejects.toThrow();
});

it('leaves the next network alone when the user goes there before the gateway is claimed', async () => {
  await open(
    { isOnboarding: false },
    {
      prepare: async ({ faults }) => {
        await store.dispatch(removeDevice('Q2ZF-7K3M-B8TD'));
        faults.add({ kind: 'slow', path: '*devices/claim', delay: 500 });
      },
    },
  );
  const before = vlanOf('Harbour Street Café').subnet;
  const other = { ...vlanOf('Station kiosk') };
  const kiosk = app.cloud.world.networks.find(({ name }) => name === 'Station kiosk');
  addSerial(GATEWAY);
  await act(async () => void store.dispatch(setCurrentNetwork(kiosk?.id ?? '')));
  await waitFor(() => expect(vlanOf('Harbour Street Café').subnet).not.toBe(before), { timeout: 4000 });
  expect(vlanOf('Station kiosk')).toEqual(other);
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
  fill(ACCESS_POINT, 'Add');
  await screen.findByText('It is on the case');
  press('Done');
  press('Finish adding hardware');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(given).toEqual([GATEWAY, ACCESS_POINT]);
  expect(app.cloud.world.devices.some(({ serial }) => given.includes(serial))).toBe(false);
});
