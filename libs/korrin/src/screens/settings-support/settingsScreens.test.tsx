// @vitest-environment jsdom

import { CAFE, KIOSK } from '@cloud/world/business';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AccountScreen';
import './LSPPasswordScreen';
import './SettingsScreen';
import './ToggleLocationAnalyticsScreen';
import './TrackedClientsScreen';

type App = Awaited<ReturnType<typeof openScreen>>;
let app: App;
afterEach(() => app.close());

/**
 * Without arguments this gives destinations that reach nobody, which `tellOf` uses as the site's
 * defaults.
 */
const recipients = (...emails: string[]) => ({ allAdmins: false, snmp: false, emails, mobileAdminIds: [] });
type Alert = NonNullable<ReturnType<App['cloud']['world']['alertSettings']['get']>>['alerts'][number];
/**
 * Replaces all alert settings of the café with this one alert, which is why `heldAlert` can read
 * the first entry.
 */
const tellOf = ({ world }: App['cloud'], alert: Alert) =>
  world.alertSettings.set(CAFE, { alerts: [alert], defaultDestinations: recipients() });
/**
 * Looks at `app` when it is called, so after a reopening it reads the cloud of the new app.
 */
const heldAlert = () => app.cloud.world.alertSettings.get(CAFE)?.alerts[0];

it('leads to the screens that the hardware of the site can use', async () => {
  app = await openScreen('Settings');
  await press('Advanced settings');
  await screen.findByText('Port forwarding');
  // The row depends on `isWeb`, and the tests run as a browser.
  expect(screen.queryByText('About')).toBeNull();
  fireEvent.click(await screen.findByText('WiFi network'));
  // This button sits within the row of the support cases. The exact list below shows that pressing
  // it opens the search and not the list of cases as well.
  await press('Open Case');
  await waitFor(() =>
    expect(app.opened).toEqual([
      { name: 'SSIDsList', params: { detailsScreenOverride: { name: 'SSIDConfigure' } } },
      { name: 'SearchSubject' },
    ]),
  );
});

it('sends the alerts to the old address again when the cloud refuses the new one', async () => {
  const alertDestinations = recipients('ada@fernhill.example');
  const alert = { type: 'switchDown' as const, enabled: true, alertDestinations, filters: {} };
  app = await openScreen('Account', undefined, { prepare: (cloud) => void tellOf(cloud, alert) });
  await press('Change email address');
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'viewer@fernhill.example' } });
  await press('Save');
  await press('OK');
  await screen.findByText('Email has already been taken');
  // Comparing the whole alert shows that its destination is the old address again and that nothing
  // else about it was altered.
  expect(heldAlert()).toEqual(alert);
  expect(isAuthenticatedState(store.getState())).toBe(true);
});

it('follows clients no longer that have been away for a month, but none when it could not ask', async () => {
  const prepare = (isCut: boolean) => (cloud: App['cloud']) => {
    // The client that the cloud knows stands between two that it doesn't, so the right one can't
    // be kept merely by its position.
    const macs = ['00:00:00:00:00:01', cloud.world.clients[0].mac, '00:00:00:00:00:02'];
    const filters = { clients: macs.map((mac) => ({ mac, name: mac })) };
    tellOf(cloud, {
      type: 'clientConnectivity',
      enabled: true,
      alertDestinations: recipients('ada@fernhill.example'),
      filters,
    });
    if (isCut) cloud.faults.add({ kind: 'cut', path: '/api/v1/networks/*/clients' });
  };
  app = await openScreen('TrackedClients', undefined, { prepare: prepare(true) });
  await screen.findByText('Network error');
  // An empty object matches any client, so this checks the number only: all three are still
  // followed after the failed request.
  expect(heldAlert()).toMatchObject({ filters: { clients: [{}, {}, {}] } });
  // The hook closes only the app that `app` holds at the end, so the first one has to be closed
  // here.
  await app.close();

  app = await openScreen('TrackedClients', undefined, { prepare: prepare(false) });
  const { mac } = app.cloud.world.clients[0];
  await waitFor(() => expect(heldAlert()).toMatchObject({ filters: { clients: [{ mac }] } }));
  await press('Edit');
  await press('Delete');
  // Removing the last client also switches the alert off, so it isn't left enabled with nobody to
  // follow.
  await waitFor(() => expect(heldAlert()).toMatchObject({ enabled: false, filters: { clients: [] } }));
  await screen.findByText('There are no tracked devices');
});

it('sets the password of the local status page, and never the blanks that stand for the old one', async () => {
  app = await openScreen('LSPPassword');
  const field = await screen.findByLabelText('Password');
  // Eight spaces stand in the field for a password that is already set. Focus clears them, so that
  // they don't mix with what the user types.
  await waitFor(() => expect(field).toHaveProperty('value', ' '.repeat(8)));
  fireEvent.focus(field);
  expect(field).toHaveProperty('value', '');
  // Eight characters are long enough, but none of them is special, so the message appears.
  // `flat-white` below passes with its hyphen.
  fireEvent.change(field, { target: { value: 'letters1' } });
  await press('Save');
  await screen.findByText('Password must be at least 8 characters long and contain a special character');
  await press('OK');
  fireEvent.change(field, { target: { value: 'flat-white' } });
  await press('Save');
  // Searches the settings as one text, so the test doesn't depend on where among them the password
  // is kept.
  const saved = () => JSON.stringify([...app.cloud.world.settings]);
  await waitFor(() => expect(saved()).toContain('"password":"flat-white"'));
});

it('offers no site the name that was typed for another', async () => {
  app = await openScreen('Account');
  const nameField = async () => {
    await press('Change site name');
    return screen.findByRole('textbox');
  };
  fireEvent.change(await nameField(), { target: { value: 'Corner café' } });
  await press('Save');
  await waitFor(() => expect(screen.getByTestId('ACCOUNT.SITE').textContent).toBe('Corner café'));
  // The form has to be gone before the site changes, so that the last step starts from the plain
  // account screen.
  await waitFor(() => expect(screen.queryByRole('textbox')).toBeNull());
  // With `false`, the app doesn't remember this site, so the next sign-in doesn't start there.
  await act(async () => void store.dispatch(setCurrentNetwork(KIOSK, false)));
  // The change of site is expected to close the screen, which leaves no field that could carry the
  // first site's name over to the second.
  await waitFor(() => expect(app.isOpen()).toBe(false));
});
