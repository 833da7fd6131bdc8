// @vitest-environment jsdom

import { store } from '@korrin/store/store';
import { openOwnScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import { SwitchPortEditScreen } from './SwitchPortEditScreen';

const SWITCH = 'P6HW-4N9P-C2XE';
/**
 * Kept outside the test so that `afterEach` can close the app even when an expectation fails
 * halfway.
 */
let app: Awaited<ReturnType<typeof openOwnScreen>>;
afterEach(() => app.close());

it('asks for rights that could not be read, lets an owner save, and locks whoever the cloud refuses', async () => {
  const Editor = () => <SwitchPortEditScreen serialNumber={SWITCH} portIds={['3']} />;
  // Brings the store into the state after a sign-in during which the request for the user's rights failed.
  const forgetRights = () => void store.dispatch({ type: 'GET_NETWORK_ACCESS_ROLES_SUCCESS', meta: {} });
  app = await openOwnScreen('Editor', Editor, undefined, { prepare: forgetRights });
  const { world } = app.cloud;
  const name = await screen.findByPlaceholderText('Custom switch port name');
  // The banner can only go away once the rights have been fetched again, so this waits for the
  // screen's own request.
  await waitFor(() => expect(screen.queryByText('Read-Only View')).toBeNull());
  fireEvent.change(name, { target: { value: 'Till by the door' } });
  // The rights change in the test cloud alone. The store still holds the old ones, so Save stays
  // available and the refusal has to come from the cloud's answer.
  for (const user of world.users) user.readOnly = true;
  await press('Save');
  await screen.findByText('Changes cannot be made from a read-only account');
  await press('OK');
  await screen.findByText('Read-Only View');
});
