// @vitest-environment jsdom

import { createClients } from '@cloud/world/guests';
import { queryClient } from '@korrin/api/queries';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';

/**
 * Each test assigns this, so that the hook below can close the app even when an expectation has
 * failed.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
// With retries on, the query library repeats a failed request after growing delays, and the wait
// for the error text could run out first.
beforeAll(() => queryClient.setDefaultOptions({ queries: { retry: false } }));
afterEach(() => app.close());
// The call replaces the defaults as a whole, so an empty object also removes the `retry` setting.
afterAll(() => queryClient.setDefaultOptions({}));

const GATEWAY = 'P6ZF-7K3M-B8TD';
const SWITCH = 'P6HW-4N9P-C2XE';

/**
 * Each key names a test, and its function opens the screen with the params it is tested with.
 * Opening waits until the test runs.
 */
const refreshed = {
  Home: () => openScreen('Home'),
  NetworksList: () => openScreen('NetworksList'),
  Health: () => openScreen('Health'),
  HardwareList: () => openScreen('HardwareList'),
  HardwareDetails: () => openScreen('HardwareDetails', { serialNumber: GATEWAY }),
  SSIDsList: () => openScreen('SSIDsList', {}),
  SSIDDetails: () => openScreen('SSIDDetails', { ssidNumber: 0 }),
  SSIDSchedules: () => openScreen('SSIDSchedules', { ssidNumber: 0 }),
  SplashSelect: () => openScreen('SplashSelect', { ssidNumber: 1 }),
  PortForwarding: () => openScreen('PortForwarding'),
  VlansList: () => openScreen('VlansList'),
  LocalAddressing: () => openScreen('LocalAddressing'),
  SwitchPortsList: () => openScreen('SwitchPortsList', { serialNumber: SWITCH }),
  ClientList: () => openScreen('ClientList', {}),
  ClientDetails: () => openScreen('ClientDetails', { id: createClients()[0].id }),
  ApplicationUsageDetails: () => openScreen('ApplicationUsageDetails', { applicationId: '101' }),
  ApplicationUsageList: () => openScreen('ApplicationUsageList', {}),
  LocationAnalytics: () => openScreen('LocationAnalytics', {}),
  TrackedClients: () => openScreen('TrackedClients'),
  AlertsSettings: () => openScreen('AlertsSettings', {}),
  NetworkEventsList: () => openScreen('NetworkEventsList'),
  SecurityEventsList: () => openScreen('SecurityEventsList', {}),
  FailedWirelessConnectionsList: () => openScreen('FailedWirelessConnectionsList', {}),
  SupportCasesList: () => openScreen('SupportCasesList'),
};

// A user who checks whether the shop is online again must not see "Updated!" after a failed refresh.
it.each(Object.entries(refreshed))('tells of a refresh of "%s" that has failed', async (_, open) => {
  app = await open();
  // Looks the button up again on each call, since a render may have replaced the element. It
  // throws while there is none, which makes `waitFor` try again.
  const button = () => screen.getAllByRole('button', { name: 'Refresh', hidden: true })[0];
  fireEvent.click(await waitFor(button));
  // The success text has to appear first, or the last check would pass without proving that it
  // goes away.
  await screen.findByText('Updated!');
  app.cloud.faults.add({ kind: 'refuse' });
  fireEvent.click(await waitFor(button));
  // Reads the text around the button, so an error shown elsewhere on the screen doesn't count.
  await waitFor(() => expect(button().parentElement?.textContent).toContain('Network error'));
  // `queryByText` returns null where `findByText` would fail. The check comes after the wait, when
  // the second refresh has ended.
  expect(screen.queryByText('Updated!')).toBeNull();
});
