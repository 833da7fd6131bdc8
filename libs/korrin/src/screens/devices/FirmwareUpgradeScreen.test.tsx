// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { fetchFirmwareUpgrades } from '@korrin/api/resources/appliance';
import { openNewerScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './FirmwareUpgradeScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

/**
 * Throws if there is no Save button, so it is of use only while the screen is open.
 */
const canSave = () => !screen.getByRole('button', { name: 'Save' }).hasAttribute('disabled');

it('saves the day that was chosen, and says so', async () => {
  app = await openNewerScreen('FirmwareUpgrade', { networkId: CAFE });
  fireEvent.click(await screen.findByRole('button', { name: 'Select day: Sunday' }));
  fireEvent.click(await screen.findByText('Monday'));
  // The button is enabled once the edit has reached the draft, so pressing Save right after
  // choosing could come too early.
  await waitFor(() => expect(canSave()).toBe(true));
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await screen.findByText('Firmware upgrade window changed successfully!');
  // The screen closes itself after a successful save.
  expect(app.isOpen()).toBe(false);
  // Reads the setting back from the API to prove that it was stored. Monday is stored by its first
  // three letters.
  expect((await fetchFirmwareUpgrades(CAFE)).upgradeWindow?.dayOfWeek).toBe('Mon');
});
