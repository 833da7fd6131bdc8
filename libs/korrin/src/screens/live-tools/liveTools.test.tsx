// @vitest-environment jsdom

import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './BlinkLEDModal';
import './PingWebsiteScreen';
import './RestartModal';

/**
 * Each test stores the screen it opened here, so that the hook below closes it even if the test
 * fails.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const gateway = { id: '149624921787001', serial: 'P6ZF-7K3M-B8TD', model: 'QZ55' };

it('counts the whole site when its gateway reboots, and calls no reboot harmless without the clients', async () => {
  // Refusing the request for the clients leaves the screen without a count to show.
  app = await openScreen(
    'Restart',
    { device: gateway },
    { prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: '*client_list_json' }) },
  );
  await screen.findByRole('button', { name: 'Confirm reboot' });
  // The spinner must be gone first. While the request is running the sentence is missing anyway,
  // so its absence would prove nothing about a failed request.
  await waitFor(() => expect(screen.queryByTestId('KVO_SPINNER')).toBeNull());
  expect(screen.queryByText(/^Rebooting this hardware will/)).toBeNull();

  // Closed by hand, because `app` is about to be overwritten and `afterEach` closes only the last
  // one.
  await app.close();
  app = await openScreen('Restart', { device: gateway });
  const { clients, networks } = app.cloud.world;
  const online = clients.filter(({ networkId, online }) => networkId === networks[0].id && online);
  // The sentence contains a single number, so removing everything but digits leaves the count:
  // "affect 12 devices:" gives 12.
  const { textContent } = await screen.findByText(/^Rebooting this hardware will affect \d+ devices:$/);
  // Clients that have just gone offline may count as well.
  expect(Number(textContent.replace(/\D/g, ''))).toBeGreaterThanOrEqual(online.length);
});

it('speaks of a flashing light while there is one', async () => {
  const { id, serial } = gateway;
  app = await openScreen('BlinkLED', { id, serialNumber: serial });
  const sentence = /^You should see .* flashing/;
  await screen.findByText(sentence);
  await press('Stop');
  expect(screen.queryByText(sentence)).toBeNull();
  // Added after the first run has begun, so that only the restarted run is refused. The sentence
  // must not return for a run that never started.
  app.cloud.faults.add({ kind: 'refuse', path: '*blink_leds_data*', errors: ['It is asleep'] });
  await press('Restart');
  await screen.findByText('It is asleep');
  expect(screen.queryByText(sentence)).toBeNull();
});

it('pings the host of an address that was pasted', async () => {
  app = await openScreen('PingWebsite', { device: gateway });
  fireEvent.change(await screen.findByRole('textbox'), {
    target: { value: 'https://www.example.com/shop?x=1' },
  });
  await press('Test');
  await screen.findByText('Testing connection to www.example.com');
});
