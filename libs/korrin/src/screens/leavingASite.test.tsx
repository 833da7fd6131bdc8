// @vitest-environment jsdom
import { setCurrentOrganization } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import './home/InviteAdministratorScreen';

// Unlike the back key, a change of company closes the form without asking about unsaved changes:
// the test answers no question, though a field was filled in.
it('closes with the company, so that nobody typed for one is let into the next', async () => {
  const app = await openScreen('InviteAdministrator');
  fireEvent.change(await screen.findByTestId('INVITE_ADMIN.EMAIL'), {
    target: { value: 'ida@holm.example' },
  });
  await act(async () => void store.dispatch(setCurrentOrganization('another')));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // `queryBy` returns null where `getBy` would throw, so the absence of the address can be
  // checked.
  expect(screen.queryByDisplayValue('ida@holm.example')).toBeNull();
  await app.close();
});
