// @vitest-environment jsdom
import { ask, removeWebAlertComponent, showActionSheet, showAlert } from '@korrin/domain/dialogs';
import { store } from '@korrin/store/store';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { registerWebDialogs } from './webDialogs';

// Without this, the names of the two dialogs aren't registered and the alert functions have
// nothing to render.
beforeAll(registerWebDialogs);
// An alert left open by the previous test goes first, and then the page is built anew. The button
// `Behind` plays the part of the app below the dialog, which the focus must not reach.
beforeEach(() => {
  removeWebAlertComponent();
  document.body.innerHTML = '<button>Behind</button><div id="web-alert"></div>';
});

/**
 * `queryByRole` gives `null` for a missing dialog instead of throwing, so `waitFor` can repeat the
 * check until the alert has gone.
 */
const isClosed = () => waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());

it('reads itself out, keeps the focus and answers to Enter', async () => {
  const user = userEvent.setup();
  const onPositive = vi.fn();
  showAlert('Delete it?', 'It will be gone.', onPositive, { positiveText: 'Delete', negativeText: 'Cancel' });
  const dialog = await screen.findByRole('alertdialog', { name: 'Delete it?' });
  expect(dialog.getAttribute('aria-describedby')).toBe(screen.getByText('It will be gone.').id);

  const main = screen.getByRole('button', { name: 'Delete' });
  await waitFor(() => expect(document.activeElement).toBe(main));
  // The alert has two buttons, so four presses of Tab run past the last one. They would reach
  // `Behind` if the dialog didn't hold the focus.
  for (let presses = 0; presses < 4; presses += 1) {
    await user.tab();
    expect(document.activeElement).not.toBe(screen.queryByText('Behind'));
  }
  // The loop may have left the focus on another element, and Enter presses whichever button has
  // it.
  main.focus();
  await user.keyboard('{Enter}');
  expect(onPositive).toHaveBeenCalledOnce();
  await isClosed();
});

// The rows follow the branches of `leave` in `WebAlert`. A lone OK button takes Escape as OK,
// Cancel takes it as Cancel, a negative button with another text ignores it, and a neutral button
// lets it close the alert without an answer.
it.each([
  [{}, 'positive'],
  [{ negativeText: 'Cancel' }, 'negative'],
  [{ negativeText: 'Discard' }, undefined],
  [{ negativeText: 'Discard', neutralText: 'Later' }, 'closed'],
])('with the buttons %j takes Escape for: %s', async (options, answer) => {
  const answers: string[] = [];
  showAlert('Title', 'text', () => answers.push('positive'), {
    ...options,
    onNegativePress: () => answers.push('negative'),
  });
  const main = await screen.findByRole('button', { name: 'OK' });
  // Key presses go to the focused element, so Escape has to wait until the dialog has taken the
  // focus.
  await waitFor(() => expect(document.activeElement).toBe(main));
  await userEvent.keyboard('{Escape}');
  if (answer) await isClosed();
  else expect(screen.getByRole('alertdialog')).toBeTruthy();
  // Two rows expect no callback: `closed`, where the alert has gone, and `undefined`, where it's
  // still open. The check above tells them apart.
  expect(answers).toEqual(answer && answer !== 'closed' ? [answer] : []);
});

it('wears the theme of the app', async () => {
  store.dispatch({ type: 'SET_CURRENT_USER', user: 'ada@fernhill.example' });
  const colors: string[] = [];
  for (const theme of ['light', 'dark']) {
    // The dialogs read the theme from the store while they render, so it must be set before the
    // alert is shown.
    store.dispatch({ type: 'SET_THEME', theme, stagedTheme: theme });
    showAlert(theme, 'text');
    const dialog = await screen.findByRole('alertdialog', { name: theme });
    colors.push(getComputedStyle(dialog).backgroundColor);
  }
  expect(colors[0]).not.toBe(colors[1]);
});

it('opens the next alert from a button of the last one', async () => {
  // This works because the first alert is removed before its callback runs. In the opposite order,
  // the removal would take the second alert away.
  showAlert('First', 'text', () => showAlert('Second', 'text'));
  await userEvent.click(await screen.findByRole('button', { name: 'OK' }));
  expect(await screen.findByRole('alertdialog', { name: 'Second' })).toBeTruthy();
  expect(screen.queryByRole('alertdialog', { name: 'First' })).toBeNull();
});

it('a question has no answer when another alert takes its place', async () => {
  const answer = ask('First');
  const next = ask('Second');
  expect(await answer).toBeUndefined();
  await userEvent.click(await screen.findByRole('button', { name: 'OK' }));
  expect(await next).toBe('positive');
});

it('lets choose from a sheet', async () => {
  const onSelect = vi.fn();
  showActionSheet(['One', 'Two'], onSelect, { title: 'Which?' });
  const first = await screen.findByRole('button', { name: 'One' });
  await waitFor(() => expect(document.activeElement).toBe(first));
  await userEvent.click(screen.getByRole('button', { name: 'Two' }));
  showActionSheet(['One', 'Two'], onSelect);
  await userEvent.click(await screen.findByRole('button', { name: 'Cancel' }));
  // There is one call although two sheets were shown: "Two" reports its index 1, and Cancel
  // reports nothing.
  expect(onSelect.mock.calls).toEqual([[1]]);
});
