// @vitest-environment jsdom

import { navRef } from '@korrin/domain/navRef';
import { openNewerScreen, openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './devices/details/DeviceDetailsScreen';
import './hardware/SkeldraExcludeURLScreen';
import './home/InviteAdministratorScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const QUESTION = 'You have unsaved changes. Would you like to save them?';
/** Android's key does no more than this. */
const pressBack = () => act(async () => navRef.goBack());
/** The question lies over the form, which may have a button of the same name. */
const answer = async (name: string) => {
  await screen.findByText(QUESTION);
  const [button] = screen.getAllByRole('button', { name }).slice(-1);
  fireEvent.click(button);
};
const type = (text: string) =>
  fireEvent.change(screen.getAllByRole('textbox')[0], { target: { value: text } });

it("asks before Android's back key throws an invitation away, and not without one", async () => {
  app = await openScreen('InviteAdministrator');
  type('Noor');
  await pressBack();
  expect(app.isOpen()).toBe(true);
  await answer('Discard');
  await waitFor(() => expect(app.isOpen()).toBe(false));

  await act(async () => navRef.navigate('InviteAdministrator'));
  await pressBack();
  expect(app.isOpen()).toBe(false);
});

it("saves a website that Android's back key would have thrown away", async () => {
  const addEditURL = vi.fn();
  app = await openScreen('SkeldraExcludeURL', { addEditURL });
  type('news.example.org');
  await pressBack();
  await answer('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(addEditURL.mock.calls).toEqual([[undefined, 'news.example.org']]);
});

it('asks before the back key closes a sheet in which something was typed', async () => {
  const hidden = true;
  app = await openNewerScreen('DeviceDetails', { serial: 'Q2WA-6R5S-D4YF' });
  await screen.findByRole('heading', { name: 'Seating area', hidden });
  fireEvent.click(await screen.findByRole('button', { name: 'Edit', hidden }));
  fireEvent.change(await screen.findByLabelText('Name'), { target: { value: 'Window seats' } });
  // The browser's back key of sheets.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await answer('Save');
  await screen.findByRole('heading', { name: 'Window seats', hidden });
});
