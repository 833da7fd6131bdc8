// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { openNewerScreen, openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AlertsSettingsScreen';
import './newer/AlertsSettingsScreen';

const ADA = 'ada@fernhill.example';
const BEN = 'ben@fernhill.example';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const networkId = () => app.cloud.world.networks[0].id;
/**
 * Reads the setting from the simulated cloud at the time of the call, so expectations see what is
 * stored there, not what the screen shows. Throwing on an unknown type keeps a typo from passing
 * as an undefined value.
 */
const alert = (wanted: string) => {
  const held = app.cloud.world.alertSettings.get(networkId())?.alerts.find(({ type }) => type === wanted);
  if (!held) throw new Error(`The cloud has no ${wanted}`);
  return held;
};

const HARDWARE = ['gatewayDown', 'repeaterDown', 'applianceDown', 'switchDown'];

it('leaves an alert that goes to everybody as it was when somebody tries its switch', async () => {
  app = await openNewerScreen('AlertsSettings', { networkId: CAFE });
  // A copy under another type, compared at the end to show that saving other alerts leaves it
  // alone.
  const sensors = { ...alert('usageAlert'), type: 'sensorAlert', enabled: true };
  app.cloud.world.alertSettings.get(networkId())?.alerts.push(sensors);
  // Waits for the switch to be enabled before the click, and afterwards for both the new state and
  // an enabled switch, so that a following call doesn't start in the middle of a change. `place`
  // is the index among the switches of that name.
  const tellMe = async (place: number, isOn: boolean) => {
    const email = () =>
      screen.getAllByRole<HTMLInputElement>('switch', { name: 'Email notifications' })[place];
    await waitFor(() => expect(email().disabled).toBe(false));
    fireEvent.click(email());
    await waitFor(() => expect(email()).toMatchObject({ checked: isOn, disabled: false }));
  };
  await screen.findByText('Device offline');
  await tellMe(0, true);
  expect(alert('switchDown').alertDestinations.emails).toEqual([ADA]);
  await tellMe(0, false);
  // Taking the only recipient away again must not turn off the hardware alerts, unlike the usage
  // alert below.
  expect(HARDWARE.filter((type) => !alert(type).enabled)).toEqual([]);
  // An alert that the app doesn't show stays as it was.
  expect(alert('sensorAlert')).toEqual(sensors);

  // The usage alert had no recipients before, so removing the user turns it off again.
  await tellMe(2, true);
  expect(alert('usageAlert').enabled).toBe(true);
  await tellMe(2, false);
  expect(alert('usageAlert').enabled).toBe(false);
});

it('tells one more person of hardware that goes offline, and nobody less', async () => {
  app = await openScreen('AlertsSettings');
  const row = within(await screen.findByRole('group', { name: 'Hardware offline for more than 5 mins' }));
  const email = () => row.getByRole<HTMLInputElement>('switch', { name: 'Email notification' });
  await waitFor(() => expect(email().disabled).toBe(false));

  // Another administrator has changed the recipients since this screen has read them.
  const { alertDestinations } = alert('gatewayDown');
  alert('gatewayDown').alertDestinations = { ...alertDestinations, emails: [BEN] };
  // Just one read is refused, so the first click ends in an error and must change neither the
  // switch nor the recipients, while the second click gets through.
  app.cloud.faults.add({
    kind: 'refuse',
    method: 'GET',
    path: '*/alerts/settings',
    count: 1,
    errors: ['The settings can not be read'],
  });
  fireEvent.click(email());
  await screen.findByText('The settings can not be read');
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  expect(email().checked).toBe(false);
  expect(alert('gatewayDown').alertDestinations.emails).toEqual([BEN]);

  fireEvent.click(email());
  // BEN is kept although the screen was opened before that address was set, so the change has to
  // build on a fresh read. `switchDown` ends up with the same list, as one switch covers several
  // hardware types.
  await waitFor(() => expect(alert('switchDown').alertDestinations.emails).toEqual([BEN, ADA]));
  expect(alert('gatewayDown').alertDestinations.emails).toEqual([BEN, ADA]);
  expect(email().checked).toBe(true);
});
