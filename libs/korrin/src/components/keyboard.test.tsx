// @vitest-environment jsdom
import { holdFocus } from '@korrin/design/windowFocus';
import { store } from '@korrin/store/store';
import { cleanup, render as draw, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { InfoModal } from './InfoModal';
import { InputModal } from './InputModal';
import { KvoTextInput } from './KvoTextInput';
import { RadioSelectionList } from './RadioSelectionList';
import { SearchBar } from './SearchBar';

afterEach(cleanup);

/**
 * Takes the app's real store, unlike a stub with preferences only, and the wrapper stays in place
 * when a test renders again.
 */
const render = (element: ReactElement) =>
  draw(element, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });

it('goes from a field that holds something to the next one', async () => {
  const user = userEvent.setup();
  render(
    <>
      <KvoTextInput testID="EMAIL" value="ada@fernhill.example" showClearButton />
      <SearchBar defaultValue="till" />
      <KvoTextInput testID="PASSWORD" />
    </>,
  );
  // Starts in the first field by hand, so that the next Tab shows where the keyboard goes from a
  // field that has a clear button.
  screen.getByTestId('EMAIL').focus();
  await user.tab();
  expect(document.activeElement).toBe(screen.getByDisplayValue('till'));
  // Both filled fields do have their clear button, so Tab has passed over one rather than found
  // none.
  expect(screen.getAllByRole('button', { name: 'Reset' })).toHaveLength(2);
  await user.tab();
  expect(document.activeElement).toBe(screen.getByTestId('PASSWORD'));
});

it('stops once at a group of choices, where the arrows lead on', async () => {
  const user = userEvent.setup();
  const onSelect = vi.fn();
  // The disabled option sits between the chosen one and the last, so that an arrow key has
  // something to skip.
  const options = ['one', 'two', 'off', 'three'].map((value) => ({
    value,
    label: value,
    disabled: value === 'off',
  }));
  render(<RadioSelectionList options={options} selectedValue="two" onSelect={onSelect} />);
  await user.tab();
  expect(document.activeElement).toBe(screen.getByRole('radio', { name: 'two' }));
  await user.keyboard('{ArrowDown} ');
  // From two at index 1, the arrow skips off at index 2 and lands on three. The reported index 3
  // still counts the disabled option. Arrow and space together may give just one call.
  expect(onSelect).toHaveBeenCalledExactlyOnceWith('three', 3);
  await user.tab();
  // A single Tab leaves the whole group. With nothing else to stop at, the focus falls to the
  // body.
  expect(document.activeElement).toBe(document.body);
});

it('opens a list of choices at the chosen one', async () => {
  const options = ['one', 'two'].map((value) => ({ value, label: value }));
  render(
    <InfoModal visible onExit={() => {}}>
      <RadioSelectionList options={options} selectedValue="two" />
    </InfoModal>,
  );
  // The modal chooses where to put the focus a moment later.
  await new Promise((resolve) => setTimeout(resolve, 50));
  // The second option has the focus although the first comes earlier in the window, so the choice
  // decides and not the order.
  expect(document.activeElement).toBe(screen.getByRole('radio', { name: 'two' }));
});

it('goes back to where a window was opened, although its field takes the focus at once', async () => {
  const user = userEvent.setup();
  // Keeps the open state in a real component, because the window has to open and close by presses
  // for the focus to have a place to return to.
  const Page = () => {
    const [isOpen, setOpen] = useState(false);
    return (
      <>
        <button type="button" onClick={() => setOpen(true)}>
          Rename
        </button>
        <InfoModal visible={isOpen} onExit={() => setOpen(false)}>
          <KvoTextInput testID="NAME" autoFocus />
        </InfoModal>
      </>
    );
  };
  render(<Page />);
  await user.click(screen.getByText('Rename'));
  // The field must have the focus before the window closes. Otherwise the test couldn't tell a
  // return from a focus that never moved.
  await waitFor(() => expect(document.activeElement).toBe(screen.getByTestId('NAME')));
  await user.click(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(document.activeElement).toBe(screen.getByText('Rename')));
});

it('keeps a prompt’s field ready for another Enter, in case the first has failed', async () => {
  const user = userEvent.setup();
  const onSubmit = vi.fn();
  // The handler does nothing and the window stays visible, which is what a failed request looks
  // like to the prompt.
  render(<InputModal visible autoFocus value="Patio" onSubmitEditing={onSubmit} onExit={() => {}} />);
  const field = screen.getByTestId('INPUT_MODAL.INPUT');
  await waitFor(() => expect(document.activeElement).toBe(field));
  await user.keyboard('{Enter}');
  // Wait until the field would have lost the focus.
  await new Promise((resolve) => setTimeout(resolve));
  // Goes to whatever has the focus now, so the second call is counted only if the field still has
  // it.
  await user.keyboard('{Enter}');
  expect(onSubmit).toHaveBeenCalledTimes(2);
});

it('gives the focus to nothing that a second Enter would press while what has opened a sheet is off', async () => {
  const user = userEvent.setup();
  render(
    <>
      <button type="button">Reboot</button>
      <button type="button">Delete</button>
      <div data-testid="SHEET" tabIndex={-1} />
    </>,
  );
  await user.tab();
  // The second Tab reaches Delete, which is the element that has the focus when the sheet takes
  // it.
  await user.tab();
  await user.keyboard('{Enter}');
  const letGo = holdFocus(screen.getByTestId('SHEET'));
  // Disabled while the sheet holds the focus, so the opener can't take it back. Reboot is the
  // neighbour that a fallback might pick, and a second Enter would press it.
  screen.getByText('Delete').setAttribute('disabled', '');
  letGo();
  expect(document.activeElement).toBe(document.body);
});

it('comes back into an open sheet when a button that is off has dropped the focus', async () => {
  const user = userEvent.setup();
  render(
    <>
      <button type="button">Behind</button>
      <div data-testid="SHEET" tabIndex={-1}>
        <button type="button">Cancel</button>
      </div>
    </>,
  );
  const cancel = screen.getByText('Cancel');
  // `holdFocus` skips elements that aren't drawn, and jsdom draws nothing.
  cancel.getClientRects = () => [new DOMRect()] as unknown as DOMRectList;
  const letGo = holdFocus(screen.getByTestId('SHEET'));
  // Stands in for a button that drops the focus by being disabled. From the body, a plain Tab
  // would go to Behind, the first button in the document.
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  await user.tab();
  expect(document.activeElement).toBe(cancel);
  // The hold was started directly and not by a component, so unmounting in the cleanup wouldn't
  // end it.
  letGo();
});
