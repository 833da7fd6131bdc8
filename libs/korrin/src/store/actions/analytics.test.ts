/*
 * Checks the names and parameters of events by reading back what the platform's analytics module
 * has recorded. The record grows from test to test, so a test looks either at the last entry or at
 * the position where the next one would be. The home-screen cases load the modules again for each
 * build flavour.
 */
import { recordedEvents } from '@korrin/platform/analytics';
import { loadBuild } from '@test/loadBuild';
import { describe, expect, test } from 'vitest';
import {
  convertStringToFBEvent,
  sendMilestoneEvent,
  sendQZFirebaseSwapEvent,
  trackScreen,
} from './analytics';

const lastEvent = () => recordedEvents().at(-1);

// The prefix and its underscore take 9 characters. A body of 31 still fits whole, while one of 50
// is cut to 30.
test.each([
  ['userFallback', 'bio_auth_user_fallback'],
  ['Touch ID: locked, 5 tries', 'bio_auth_touch_id_locked_5_tries'],
  ['HTTPServer2Gone', 'bio_auth_http_server_2_gone'],
  ['a'.repeat(31), `bio_auth_${'a'.repeat(31)}`],
  ['a'.repeat(50), `bio_auth_${'a'.repeat(30)}`],
])('the event of "%s"', (text, event) => {
  expect(convertStringToFBEvent(text, 'bio_auth')).toBe(event);
});

test('the name of a milestone wins over a parameter of the caller', () => {
  sendMilestoneEvent('app_launch', { milestone_event: 'other', count: 1 });
  expect(lastEvent()).toMatchObject({
    name: 'milestone',
    params: { milestone_event: 'app_launch', count: 1 },
  });
});

test.each([
  ['R7KM-1111-1111', 'R8PB-2222-2222', 'qz25_to_qz55_swap'],
  ['R8PB-2222-2222', 'R7KM-1111-1111', 'qz55_to_qz25_swap'],
  ['R7KM-1111-1111', 'R7KM-3333-3333', 'qz25_swap'],
  ['R8PB-2222-2222', 'R8PB-4444-4444', 'qz55_swap'],
  ['R8PB-2222-2222', 'A111-4444-4444', undefined],
])('swapping the gateway %s for %s', (oldSerial, newSerial, event) => {
  // Remembers where the next event would go. For a pair that sends none, that place stays empty,
  // whereas the last entry would be an earlier test's event.
  const before = recordedEvents().length;
  sendQZFirebaseSwapEvent(oldSerial, newSerial);
  expect(recordedEvents()[before]?.name).toBe(event);
});

test('screens are recorded without the prefix of their layout, the device screen not at all', async () => {
  await trackScreen('dm.Clients');
  expect(lastEvent()?.params).toEqual({ screen_class: 'Clients', screen_name: 'Clients' });
  const before = recordedEvents().length;
  await trackScreen('dm.DeviceDetails');
  expect(recordedEvents()).toHaveLength(before);
});

describe('the choice of the home screen', () => {
  test.each([
    ['lumo', 4, 'set_home_to_all_networks'],
    ['lumo', -1, 'set_home_to_all_networks'],
    ['lumo', 0, 'set_home_to_ssid'],
    ['enterprise', 4, 'set_home_to_ssid'],
    ['enterprise', undefined, undefined],
  ] as const)('%s, %s', async (flavour, homeSSID, event) => {
    // The sender and the record come from the same load, so that the test reads the events of this
    // build and not those of the import above.
    const { sendSetHomeNetworkEvent, recordedEvents: events } = await loadBuild({ flavour }, async () => ({
      ...(await import('./analytics')),
      ...(await import('@korrin/platform/analytics')),
    }));
    sendSetHomeNetworkEvent(homeSSID);
    expect(events().at(-1)?.name).toBe(event);
  });
});
