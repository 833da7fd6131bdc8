// @vitest-environment jsdom

import { navRef } from '@korrin/domain/navRef';
import { deviceState } from '@korrin/store/selectors/devices';
import { currentMaintenanceWindow } from '@korrin/store/selectors/preferences';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import './FirmwareUpgradesScreen';
import './HardwareDetailsScreen';
import './HardwareListScreen';
import { HardwareListRow } from './HardwareListRow';

/**
 * Each test assigns the screen that it opened, so that the hook below closes it even when an
 * assertion fails halfway.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const SWITCH = 'P6HW-4N9P-C2XE';
/**
 * Undefined as long as the tab has no badge text, which is how the tests tell an unmarked tab from
 * one marked "!".
 */
const badge = () => store.getState().navigation.bottomTabBarConfig.tabs?.HardwareStack?.badgeText;
/**
 * Looks at the serial of what the selector returns, so a device that the store doesn't hold counts
 * as not stored.
 */
const isStored = () => deviceState(store.getState(), { serialNumber: SWITCH }).serial !== undefined;

it('shows one product line without headings, and marks the tab once there is no hardware', async () => {
  app = await openScreen('HardwareList', undefined, {
    prepare: ({ world }) => {
      // Clearing the network takes a device out of the site but leaves it in the cloud's list.
      // Only the wireless devices remain, so a single product line is left to show.
      for (const device of world.devices) if (device.productType !== 'wireless') device.networkId = undefined;
    },
  });
  await screen.findByText('Terrace');
  const details = { name: 'HardwareDetails', params: { serialNumber: 'P6WT-8V2U-E6ZG' } };
  // The list mounts its rows again while it loads, so the first click may hit a row that is gone.
  await waitFor(() => {
    fireEvent.click(screen.getByText('Terrace'));
    expect(app.opened).toMatchObject([details]);
  });
  expect(screen.queryByText('wireless')).toBeNull();
  // No mark may be there yet, or the "!" expected after the refresh would prove nothing.
  expect(badge()).toBeUndefined();

  for (const device of app.cloud.world.devices) device.networkId = undefined;
  await press('Refresh');
  await screen.findByText("You don't have any hardware");
  expect(badge()).toBe('!');
});

it('lists hardware of a family that nobody knows yet', async () => {
  app = await openScreen('HardwareList', undefined, {
    prepare: ({ world }) => {
      // One device gets a product type outside the known ones and the others leave the site. If
      // the list dropped unknown families, nothing would remain and the text for an empty site
      // would appear.
      const [only, ...others] = world.devices;
      Object.assign(only, { model: 'XX10', name: 'Novelty', productType: 'novelty' });
      for (const device of others) device.networkId = undefined;
    },
  });
  await screen.findByText('Novelty');
  expect(screen.queryByText("You don't have any hardware")).toBeNull();
});

it('calls no site empty whose hardware could not be read', async () => {
  app = await openScreen('HardwareList', undefined, {
    prepare: ({ faults }) => {
      faults.add({ kind: 'page', path: '*/devices' });
      // Dispatches an answer without any devices before the screen opens, so an empty store and a
      // failing request coincide. That is the case in which a failure could pass for a site
      // without hardware.
      store.dispatch({ type: 'NODES_SUCCESS', response: { entities: {}, result: [] }, meta: {} });
    },
  });
  await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByText("You don't have any hardware")).toBeNull();
  // An unread list must not mark the tab. In the first test, the badge becomes "!" only after a
  // list was read and found empty.
  expect(badge()).toBeUndefined();
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByText('Terrace');
});

it('calls no device updating that is scrolled to after the update', async () => {
  app = await openScreen('HardwareList');
  await screen.findByText('Terrace');
  // The row is given the device's id and not its serial number, so the id is looked up in the
  // store that the opened screen has filled.
  const { id = '' } = deviceState(store.getState(), { serialNumber: SWITCH });
  const row = (timestamp: number) => (
    <Provider store={store}>
      <HardwareListRow deviceId={id} timestamp={timestamp} />
    </Provider>
  );
  // Mounts a row whose update is already five seconds old, as happens when a row is scrolled into
  // view late. The query doesn't wait, so "Online" must be there from the first render.
  const { container, rerender } = render(row(Date.now() - 5000));
  within(container).getByText('Online');
  // The same mounted row now gets a timestamp of this moment, and must switch to "Updating..." at
  // once.
  rerender(row(Date.now()));
  within(container).getByText('Updating...');
});

it.each([
  ['gateway', 'P6ZF-7K3M-B8TD', 'QZPortsList'],
  ['switch', SWITCH, 'SwitchPortsList'],
])('leads from a %s to its ports', async (_, serialNumber, name) => {
  app = await openScreen('HardwareDetails', { serialNumber });
  fireEvent.click(await screen.findByText('SEE ALL PORTS'));
  // An array in toMatchObject must also match in length, so exactly one screen may have been
  // opened.
  expect(app.opened).toMatchObject([{ name, params: { serialNumber } }]);
});

it('waits for nothing live of a gateway that is offline', async () => {
  const GATEWAY = 'P6ZF-7K3M-B8TD';
  app = await openScreen(
    'HardwareDetails',
    { serialNumber: GATEWAY },
    {
      prepare: ({ world }) => {
        // The status is set before the screen opens, so the page meets the gateway offline from
        // its first request.
        for (const device of world.devices) if (device.serial === GATEWAY) device.status = 'offline';
      },
    },
  );
  await screen.findByTestId('APPLIANCE_FRONT');
  await within(screen.getByTestId('LIVE_USAGE_CHART')).findByText('Download');
  // Indicators may show while the page loads, hence the wait. One that waited for live data of the
  // offline gateway would stay and fail the test.
  await waitFor(() => expect(screen.queryAllByRole('progressbar')).toEqual([]));
});

it('says so when a deleted device stays claimed, and leaves its page', async () => {
  const reload = vi.fn();
  app = await openScreen('HardwareDetails', { serialNumber: SWITCH, loadHardwareListData: reload });
  // Only the unclaiming is refused. The removal from the network before it succeeds, which is why
  // the device ends up without a network but still in the cloud's list.
  app.cloud.faults.add({ kind: 'refuse', path: '*/unclaim_devices' });
  await press('Delete');
  // The page and its prompt can both have a button named "Delete". The last one in document order
  // is taken to confirm.
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' })).at(-1) as HTMLElement);
  await screen.findByText(/still claimed to your company/);
  expect(app.isOpen()).toBe(false);
  expect(reload).toHaveBeenCalledOnce();
  expect(app.cloud.world.devices.find(({ serial }) => serial === SWITCH)?.networkId).toBeUndefined();
});

it('says why a device could not be removed, and keeps it', async () => {
  app = await openScreen('HardwareDetails', { serialNumber: SWITCH });
  // Here the first step itself fails, so nothing has changed in the cloud, and both the page and
  // the stored device must stay.
  app.cloud.faults.add({ kind: 'refuse', path: '*/devices/remove', count: 1, errors: ['Not by you'] });
  await press('Delete');
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' })).at(-1) as HTMLElement);
  await screen.findByText('Not by you');
  expect(app.isOpen() && isStored()).toBe(true);
});

it('finishes the removal of a device of which the answer was lost', async () => {
  app = await openScreen('HardwareDetails', { serialNumber: SWITCH });
  // The fault concerns the answer to the removal. The flow has to go on regardless and close the
  // page.
  app.cloud.faults.add({ kind: 'lostAnswer', path: '*/devices/remove' });
  await press('Delete');
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' })).at(-1) as HTMLElement);
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The device must be gone from the cloud's list altogether, unlike in the test with the refused
  // unclaiming, where it stays without a network.
  expect(app.cloud.world.devices.some(({ serial }) => serial === SWITCH)).toBe(false);
});

it('keeps a new name that could not be saved in its prompt', async () => {
  app = await openScreen('HardwareDetails', { serialNumber: SWITCH });
  await press('Edit device name');
  const field = screen.getByTestId<HTMLInputElement>('INPUT_MODAL.INPUT');
  fireEvent.change(field, { target: { value: 'Bar switch' } });
  // Refuses one PUT only, so the second "Save" succeeds with the text that was kept, without
  // typing it again.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', count: 1, errors: ['Name is taken'] });
  await press('Save');
  await screen.findByText('Name is taken');
  // The field was looked up before the refusal, so this also shows that the prompt was not
  // replaced by a new one.
  expect(field.value).toBe('Bar switch');
  await press('Save');
  await screen.findByText('Bar switch');
  expect(screen.queryByTestId('INPUT_MODAL.INPUT')).toBeNull();
});

it('loads the hardware for whoever comes straight to a device', async () => {
  app = await openScreen(
    'HardwareDetails',
    { serialNumber: SWITCH },
    {
      prepare: ({ faults }) => {
        store.dispatch({ type: 'NODES_SUCCESS', response: { entities: {}, result: [] }, meta: {} });
        // Without a count the fault stays until it is cleared, so the page can't recover before
        // "Retry" is pressed.
        faults.add({ kind: 'refuse', path: '*/devices' });
      },
    },
  );
  await screen.findByText('Network error');
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByText('Counter switch');
});

it('saves no maintenance window before the stored one was read', async () => {
  app = await openScreen('FirmwareUpgrades', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: '*/firmwareUpgrades' }),
  });
  await screen.findByText('Network error');
  // Opens a picker by its button, chooses one option and applies it. This changes the form only;
  // the window is stored by a separate "Save".
  const choose = async (what: RegExp, option: string) => {
    fireEvent.click(screen.getByRole('button', { name: what }));
    fireEvent.click(await screen.findByRole('radio', { name: option }));
    await press('Apply');
  };
  expect(screen.getByTestId('SAVE_BUTTON').getAttribute('aria-disabled')).toBe('true');
  app.cloud.faults.clear();
  await press('Retry');
  // The day in the button's name shows that the stored window has arrived. Only the hour is
  // changed after this, so the "Sun" expected at the end comes from what was read.
  await screen.findByRole('button', { name: 'Select day: Sunday' });
  await choose(/Select time/, '11 PM');
  await press('Save');
  await waitFor(() => expect(navRef.getCurrentRoute()?.name).toBe('Start'));
  // The label "11 PM" stands for the value "23:00", since the store keeps hours on a 24-hour clock
  // whatever the labels say.
  expect(currentMaintenanceWindow(store.getState())).toEqual({ dayOfWeek: 'Sun', hourOfDay: '23:00' });
});
