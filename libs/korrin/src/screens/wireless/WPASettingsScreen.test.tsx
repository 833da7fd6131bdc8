// @vitest-environment jsdom

import { unfilteredSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './WPASettingsScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const stored = () => unfilteredSsidsByIdSelector(store.getState())[0];
/**
 * Reads the state from the accessibility attribute. Throws if no option has that name, so a
 * missing option doesn't pass for one that isn't chosen.
 */
const isChosen = (name: string) =>
  screen.getByRole('radio', { name }).getAttribute('aria-checked') === 'true';

it('saves a choice at once, and goes back to what the cloud holds when that fails', async () => {
  app = await openScreen('WPASettings', { ssidNumber: 0 });
  fireEvent.click(await screen.findByRole('radio', { name: 'WPA3 Only' }));
  await waitFor(() => expect(stored()?.wpaEncryptionMode).toBe('WPA3 only'));
  expect(stored()?.dot11w).toEqual({ enabled: true, required: true });
  // The first save must be over before the connection is cut, so that the failure concerns the
  // second choice alone.
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());

  app.cloud.faults.add({ kind: 'cut', method: 'PUT' });
  fireEvent.click(screen.getByRole('radio', { name: 'WPA2 Only' }));
  // Checked without waiting: the new choice must show before the cloud has answered.
  expect(isChosen('WPA2 Only')).toBe(true);
  await screen.findByText('Network error');
  // WPA3 is what the first save left in the cloud.
  expect(isChosen('WPA3 Only')).toBe(true);
});
