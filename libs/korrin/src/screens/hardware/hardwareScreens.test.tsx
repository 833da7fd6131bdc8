// @vitest-environment jsdom

import { navRef } from '@korrin/domain/navRef';
import { deviceState } from '@korrin/store/selectors/devices';
import { currentMaintenanceWindow } from '@korrin/store/selectors/preferences';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import './FirmwareUpgradesScreen';
import './HardwareDetailsScreen';
import './HardwareListScreen';
import { HardwareListRow } from './HardwareListRow';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const SWITCH = 'Q2HW-4N9P-C2XE';
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }));
const badge = () => store.getState().navigation.bottomTabBarConfig.tabs?.HardwareStack?.badgeText;
const isStored = () => deviceState(store.getState(), { serialNumber: SWITCH }).serial !== undefined;

it('shows one product line without headings, and marks the tab once there is no hardware', async () => {
  app = await openScreen('HardwareList', undefined, {
    prepare: ({ world }) => {
      for (const device of world.devices) if (device.productType !== 'wireless') device.networkId = undefined;
    },
  });
  await screen.findByText('Terrace');
  const details = { name: 'HardwareDetails', params: { serialNumber: 'Q2WT-8V2U-E6ZG' } };
  // The rows are made anew once the list is known to be a short one.
  await waitFor(() => {
    fireEvent.click(screen.getByText('Terrace'));
    expect(app.opened).toMatchObject([details]);
  });
  expect(screen.queryByText('wireless')).toBeNull();
  expect(badge()).toBeUndefined();

  for (const device of app.cloud.world.devices) device.networkId = undefined;
  await press('Refresh');
  await screen.findByText("You don't have any hardware");
  expect(badge()).toBe('!');
});

it('calls no device updating that is scrolled to after the update', async () => {
  app = await openScreen('HardwareList');
  await screen.findByText('Terrace');
  const { id = '' } = deviceState(store.getState(), { serialNumber: SWITCH });
  const row = (timestamp: number) => (
    <Provider store={store}>
      <HardwareListRow deviceId={id} timestamp={timestamp} />
    </Provider>
  );
  const { container, rerender } = render(row(Date.now() - 5000));
  within(container).getByText('Online');
  rerender(row(Date.now()));
  within(container).getByText('Updating...');
});

it('says so when a deleted device stays claimed, and leaves its page', async () => {
  const reload = vi.fn();
  app = await openScreen('HardwareDetails', { serialNumber: SWITCH, loadHardwareListData: reload });
  app.cloud.faults.add({ kind: 'refuse', path: '*/unclaim_devices' });
  await press('Delete');
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' })).at(-1) as HTMLElement);
  await screen.findByText(/still claimed to your company/);
  expect(app.isOpen()).toBe(false);
  expect(reload).toHaveBeenCalledOnce();
  expect(app.cloud.world.devices.find(({ serial }) => serial === SWITCH)?.networkId).toBeUndefined();
});

it('keeps a device that could not be removed', async () => {
  app = await openScreen('HardwareDetails', { serialNumber: SWITCH });
  app.cloud.faults.add({ kind: 'refuse', path: '*/devices/remove', count: 1 });
  await press('Delete');
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' })).at(-1) as HTMLElement);
  await waitFor(() => expect(app.cloud.faults.list()).toEqual([]));
  await waitFor(() =>
    expect(screen.getByTestId('DELETE_HARDWARE_BUTTON').getAttribute('aria-disabled')).not.toBe('true'),
  );
  expect(app.isOpen() && isStored()).toBe(true);
});

it('saves no maintenance window before the stored one was read', async () => {
  app = await openScreen('FirmwareUpgrades', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: '*/firmwareUpgrades' }),
  });
  await screen.findByText('Network error');
  const choose = async (what: RegExp, option: string) => {
    fireEvent.click(screen.getByRole('button', { name: what }));
    fireEvent.click(await screen.findByRole('radio', { name: option }));
    await press('Apply');
  };
  expect(screen.getByTestId('SAVE_BUTTON').getAttribute('aria-disabled')).toBe('true');
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByRole('button', { name: 'Select day: Sunday' });
  await choose(/Select time/, '11 PM');
  await press('Save');
  await waitFor(() => expect(navRef.getCurrentRoute()?.name).toBe('Start'));
  expect(currentMaintenanceWindow(store.getState())).toEqual({ dayOfWeek: 'Sun', hourOfDay: '23:00' });
});
