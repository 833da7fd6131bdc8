// @vitest-environment jsdom
import { showAlert } from '@korrin/domain/dialogs';
import { devicesState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { openScreen } from './openScreen';

let opened: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => opened.close());

it('opens a screen in the signed-in app, goes back from it, and leaves no alert behind', async () => {
  opened = await openScreen('Troubleshooting', { presentedModally: true });
  // The devices arrive in the store asynchronously, so the test polls until there is at least one.
  await vi.waitFor(() => expect(Object.keys(devicesState(store.getState()))).not.toEqual([]));
  fireEvent.click(await screen.findByText('Contact support'));
  // The target route isn't mounted, so the navigation is only recorded and the first screen stays
  // current, with its close button still there to click.
  expect(opened.opened).toMatchObject([{ name: 'SearchSubject' }]);
  fireEvent.click(screen.getByTestId('CLOSE_BUTTON'));
  expect(opened.isOpen()).toBe(false);

  showAlert('Still there?');
  await screen.findByRole('alertdialog');
  // `afterEach` closes again, so `close` must tolerate a second call.
  await opened.close();
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
