// @vitest-environment jsdom
import { CAFE, KIOSK } from '@cloud/world/business';
import { appliancePortsOf } from '@cloud/world/ports';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openNewerScreen, openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, describe, expect, it } from 'vitest';
import '../onboarding/LEDColorLegend';
import './details/DeviceDetailsScreen';
import './ports/AppliancePortDetailsScreen';
import './ports/SwitchPortDetailsScreen';
import './ports/VLANConfigurationScreen';

const ACCESS_POINT = 'P6WA-6R5S-D4YF';
const SWITCH = 'P6HW-4N9P-C2XE';
const GATEWAY = 'P6ZF-7K3M-B8TD';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
// Closes only the app that the variable holds at the end of a test. A test that opens a second one
// must close the first itself.
afterEach(() => app.close());
/**
 * Lets queries by role also match elements that are hidden from the accessibility tree.
 */
const hidden = true;
const openTab = async (name: string) => fireEvent.click(await screen.findByRole('tab', { name, hidden }));

/**
 * A current network of null means that all sites are chosen.
 */
const chooseAll = () => void store.dispatch(setCurrentNetwork(null));

it('explains the lights of a device with all sites chosen', async () => {
  app = await openScreen('LEDColorLegend', { model: 'QW15' }, { prepare: chooseAll });
  await screen.findByText('Cannot find uplink');
});

it('deletes a device with all sites chosen', async () => {
  app = await openNewerScreen('DeviceDetails', { serial: ACCESS_POINT }, { prepare: chooseAll });
  await press('Edit', { hidden });
  await press('Delete', { hidden });
  await press('OK', { hidden });
  // The deletion goes on after the press, so the list of devices in the simulated cloud is polled
  // until the access point is gone.
  await waitFor(() =>
    expect(app.cloud.world.devices.some(({ serial }) => serial === ACCESS_POINT)).toBe(false),
  );
});

// Each test runs twice. With null, code that needs a current site has none; with KIOSK, code that
// uses the current site instead of the device's own reaches the wrong one. The devices belong to
// CAFE.
describe.each([
  ['all sites', null],
  ['another site', KIOSK],
])('with %s chosen, a device is managed at its own:', (_, chosen) => {
  const prepare = () => void store.dispatch(setCurrentNetwork(chosen));

  it('its Wi-Fi networks and clients show, and lead there', async () => {
    app = await openNewerScreen('DeviceDetails', { serial: ACCESS_POINT }, { prepare });
    await openTab('Insights');
    fireEvent.click(await screen.findByText('Unique'));
    // The chosen site is null or KIOSK, so CAFE in the parameters must come from the device.
    expect(app.opened.at(-1)).toMatchObject({ name: 'ClientList', params: { networkId: CAFE } });
    // The site's name is shown, because another site may have hardware of the same name.
    await screen.findByText('Harbour Street Café');
    fireEvent.click(await screen.findByText('Fernhill Guests'));
    within(await screen.findByRole('alertdialog', { hidden })).getByText('Harbour Street Café');
    // The dialog only asks. The chosen site must stay as it is until OK is pressed.
    expect(currentNetworkState(store.getState())).not.toBe(CAFE);
    await press('OK', { hidden });
    await waitFor(() => expect(currentNetworkState(store.getState())).toBe(CAFE));
    // After the switch of site, the way to the Wi-Fi network is kept in the store as a pending
    // link.
    expect(store.getState().navigation.pendingAppLink?.screen).toBe('Ssid');
  });

  // The port number is a string for a switch, but a number for a gateway in the next test.
  it('what hangs on a switch is poked', async () => {
    app = await openNewerScreen('SwitchPortDetails', { serial: SWITCH, portNumber: '3' }, { prepare });
    await press('Poke Device');
    await screen.findByText('Till at the counter');
  });

  it('a port of a gateway gets another VLAN', async () => {
    app = await openNewerScreen('AppliancePortDetails', { serial: GATEWAY, portNumber: 3 }, { prepare });
    await openTab('Settings');
    fireEvent.click(await screen.findByText('VLAN Configuration'));
    // The VLAN screen is opened with the very parameters that the port screen passed on, so the
    // test also covers the handover between the two.
    const { params } = app.opened.at(-1) ?? {};
    // Must come before `app` is assigned again, because `afterEach` would no longer reach this
    // first app.
    await app.close();
    app = await openNewerScreen('VLANConfiguration', params as never, { prepare });
    await press('Edit');
    fireEvent.change(await screen.findByLabelText('Access VLAN'), { target: { value: '20' } });
    await press('Save');
    // Looks up port 3 at CAFE in the simulated cloud, so a change saved to the chosen site instead
    // wouldn't pass.
    await waitFor(() =>
      expect(appliancePortsOf(app.cloud.world, CAFE).find(({ number }) => number === 3)?.vlan).toBe(20),
    );
  });
});
