// @vitest-environment jsdom

import { unfilteredSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './VlanTaggingScreen';

/**
 * Assigned by each test, because `afterEach` closes whichever screen the last one opened.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * Replaces the whole text of the field. The search waits, since the field appears only after the
 * switch has been turned on.
 */
const type = async (text: string) =>
  fireEvent.change(await screen.findByPlaceholderText('e.g. 123'), { target: { value: text } });
const stored = () => unfilteredSsidsByIdSelector(store.getState())[0];

it('asks before changes are lost, tells what is wrong with them, and saves them', async () => {
  app = await openScreen('VlanTagging', { ssidNumber: 0 });
  fireEvent.click(await screen.findByRole('switch', { name: 'Use VLAN tagging' }));
  // 4097 is one more than the highest id that the message allows, so it tests the upper edge of
  // the range.
  await type('4097');
  await press('Cancel');
  await screen.findByText('You have unsaved changes. Would you like to save them?');
  // The header has a Save button too. The last one belongs to the question, which is drawn after
  // the screen.
  fireEvent.click(screen.getAllByRole('button', { name: 'Save' }).at(-1) as HTMLElement);
  await screen.findByText('Invalid VLAN ID (must be in range of 1 - 4096)');
  await press('OK');
  expect(app.isOpen()).toBe(true);

  await type('30');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The id was typed as the text '30' but is held as a number.
  expect(stored()).toMatchObject({ useVlanTagging: true, defaultVlanId: 30 });
});

it('keeps what was typed when it could not be saved', async () => {
  app = await openScreen('VlanTagging', { ssidNumber: 0 });
  fireEvent.click(await screen.findByRole('switch', { name: 'Use VLAN tagging' }));
  await type('40');
  // Added only after the screen has loaded, so that just the save is refused.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', status: 422, errors: ['The VLAN is taken'] });
  await press('Save');
  await screen.findByText('The VLAN is taken');
  await press('OK');
  expect(screen.getByDisplayValue('40')).toBeTruthy();
  expect(app.isOpen()).toBe(true);
});
