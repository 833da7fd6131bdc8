// @vitest-environment jsdom

import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AlertsSettingsScreen';

const ADA = 'ada@fernhill.example';
const BEN = 'ben@fernhill.example';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const networkId = () => app.cloud.world.networks[0].id;
const alert = (wanted: string) => {
  const held = app.cloud.world.alertSettings.get(networkId())?.alerts.find(({ type }) => type === wanted);
  if (!held) throw new Error(`The cloud has no ${wanted}`);
  return held;
};

it('tells one more person of hardware that goes offline, and nobody less', async () => {
  app = await openScreen('AlertsSettings');
  const row = within(await screen.findByRole('group', { name: 'Hardware offline for more than 5 mins' }));
  const email = () => row.getByRole<HTMLInputElement>('switch', { name: 'Email notification' });
  await waitFor(() => expect(email().disabled).toBe(false));

  // Somebody else has changed them since this screen has read them.
  const { alertDestinations } = alert('gatewayDown');
  alert('gatewayDown').alertDestinations = { ...alertDestinations, emails: [BEN] };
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
  await waitFor(() => expect(alert('switchDown').alertDestinations.emails).toEqual([BEN, ADA]));
  expect(alert('gatewayDown').alertDestinations.emails).toEqual([BEN, ADA]);
  expect(email().checked).toBe(true);
});
