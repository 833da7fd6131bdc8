// @vitest-environment jsdom

import { useEditorExit } from '@korrin/components/useEditorExit';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { navRef } from '@korrin/domain/navRef';
import { openNewerScreen, openOwnScreen, openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './devices/details/DeviceDetailsScreen';
import './hardware/SkeldraExcludeURLScreen';
import './home/InviteAdministratorScreen';

/**
 * Each test assigns the app it opens, and the hook below closes it even if an expectation fails,
 * so that no open screen is left for the next test.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const QUESTION = 'You have unsaved changes. Would you like to save them?';
/** Android's back key calls the same function. */
const pressBack = () => act(async () => navRef.goBack());
/** The dialog is drawn over the form, which may have a button of the same name, so press the last one. */
const answer = async (name: string) => {
  // Wait for the question first: until it is drawn, the last button of that name could be the
  // form's own.
  await screen.findByText(QUESTION);
  const [button] = screen.getAllByRole('button', { name }).slice(-1);
  fireEvent.click(button);
};
/**
 * Fills the first text box on the screen, whichever it is. Where a certain field matters, the
 * tests look it up by test id or label instead.
 */
const type = (text: string) =>
  fireEvent.change(screen.getAllByRole('textbox')[0], { target: { value: text } });

it("asks before Android's back key throws an invitation away, and not without one", async () => {
  app = await openScreen('InviteAdministrator');
  type('Noor');
  await pressBack();
  expect(app.isOpen()).toBe(true);
  await answer('Discard');
  await waitFor(() => expect(app.isOpen()).toBe(false));

  // The same app opens the form again, this time with nothing typed. No question is answered here,
  // so the back key alone has to close it.
  await act(async () => navRef.navigate('InviteAdministrator'));
  await pressBack();
  expect(app.isOpen()).toBe(false);
});

it('sends an invitation on the way elsewhere, and goes on', async () => {
  app = await openScreen('InviteAdministrator');
  // With only a name the invitation can't be sent yet, so the first "Save" ends in a message that
  // is confirmed with "OK".
  fireEvent.change(screen.getByTestId('INVITE_ADMIN.NAME'), { target: { value: 'Noor' } });
  const go = vi.fn();
  afterExitQuestions(go);
  await answer('Save');
  await press('OK');
  // A failed save must not let the user go on, or the invitation would be lost on the way.
  expect(go).not.toHaveBeenCalled();
  fireEvent.change(screen.getByTestId('INVITE_ADMIN.EMAIL'), { target: { value: 'noor@fernhill.example' } });
  afterExitQuestions(go);
  await answer('Save');
  await press('Done');
  // Once in all, although `go` was handed over twice: the exit that failed isn't made up for
  // later.
  await waitFor(() => expect(go).toHaveBeenCalledOnce());
});

it("saves a website that Android's back key would have thrown away", async () => {
  const addEditURL = vi.fn();
  app = await openScreen('SkeldraExcludeURL', { addEditURL });
  type('news.example.org');
  await pressBack();
  await answer('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // Comparing the whole list of calls also rules out a second save. The screen was opened with
  // nothing but the callback, so there is no earlier value as the first argument.
  expect(addEditURL.mock.calls).toEqual([[undefined, 'news.example.org']]);
});

it('takes no second "Save" while the screen closes', async () => {
  const save = vi.fn(async () => true);
  // Every render of `Editor` puts its latest `save` here. The variable keeps that function after
  // the screen has closed, which is how the test can press once more.
  let pressSave = () => {};
  const Editor = () => {
    pressSave = useEditorExit({ isChanged: true, isSaving: false, save }).save;
    return null;
  };
  app = await openOwnScreen('Editor', Editor);
  await act(async () => pressSave());
  expect(app.isOpen()).toBe(false);
  // A phone still shows the screen while the closing animation runs.
  await act(async () => pressSave());
  // The second press came after a successful save, so it must not reach `save` again.
  expect(save).toHaveBeenCalledOnce();
});

it('asks before the back key closes a sheet in which something was typed', async () => {
  // Role queries normally skip elements that are hidden from assistive technology. With this
  // option, they also find those that an open sheet hides.
  const hidden = true;
  app = await openNewerScreen('DeviceDetails', { serial: 'P6WA-6R5S-D4YF' });
  await screen.findByRole('heading', { name: 'Seating area', hidden });
  fireEvent.click(await screen.findByRole('button', { name: 'Edit', hidden }));
  fireEvent.change(await screen.findByLabelText('Name'), { target: { value: 'Window seats' } });
  // In the browser, the Escape key closes a sheet.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await answer('Save');
  await screen.findByRole('heading', { name: 'Window seats', hidden });

  // If the user was going elsewhere, the app continues there after saving.
  fireEvent.click(await screen.findByRole('button', { name: 'Edit', hidden }));
  fireEvent.change(await screen.findByLabelText('Name'), { target: { value: 'Sunny seats' } });
  // Here the exit is started by going elsewhere, not by closing the sheet, so both must happen:
  // `go` runs once, and the new name is shown.
  const go = vi.fn();
  afterExitQuestions(go);
  await answer('Save');
  await waitFor(() => expect(go).toHaveBeenCalledOnce());
  await screen.findByRole('heading', { name: 'Sunny seats', hidden });
});
