// @vitest-environment jsdom

import { KIOSK } from '@cloud/world/business';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './SSIDRadioSettingsScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
// Runs after a failed test as well, so no open screen is left behind.
afterEach(() => app.close());

// Switches the site while an unsaved choice is on the screen. The screen has to close, because a
// draft that stayed open could be saved for the other site.
it('offers no site the radio band that was chosen for another', async () => {
  app = await openScreen('SSIDRadioSettings', { ssidNumber: 0 });
  const isChosen = (name: string) =>
    screen.queryByRole('radio', { name })?.getAttribute('aria-checked') === 'true';
  // The stored band has to be shown before the click, or the test wouldn't prove that the click
  // changed it.
  await waitFor(() => expect(isChosen('Dual band operation')).toBe(true));
  fireEvent.click(screen.getByRole('radio', { name: '5 GHz band only' }));
  expect(isChosen('5 GHz band only')).toBe(true);
  await act(async () => void store.dispatch(setCurrentNetwork(KIOSK, false)));
  await waitFor(() => expect(app.isOpen()).toBe(false));
});
