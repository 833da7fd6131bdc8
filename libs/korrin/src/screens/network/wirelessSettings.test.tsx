// @vitest-environment jsdom

import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './WirelessSettingsScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * Reads what the switch shows now, which may differ from what the cloud holds while a request is
 * under way.
 */
const isOn = (name: string) => screen.getByRole<HTMLInputElement>('switch', { name }).checked;

it('hides the access points by their lights, and moves a switch back that the cloud refused', async () => {
  app = await openScreen('WirelessSettings');
  fireEvent.click(await screen.findByRole('switch', { name: 'Stealth Mode' }));
  await waitFor(() =>
    expect([...app.cloud.world.settings.values()]).toContainEqual(
      expect.objectContaining({ ledLightsOn: false, meshingEnabled: true }),
    ),
  );
  // The switch is the reverse of the stored field: it's on when `ledLightsOn` is false.
  await waitFor(() => expect(isOn('Stealth Mode')).toBe(true));
  // The next toggle can't be changed until the first one is saved.
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  // Refuses just one PUT, so that reading the settings still works.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', errors: ['Not now'], count: 1 });
  fireEvent.click(screen.getByRole('switch', { name: 'Enable meshing' }));
  await screen.findByText('Not now');
  // Meshing was on, the tap turned it off, and the refusal has to bring it back.
  expect(isOn('Enable meshing')).toBe(true);
});
