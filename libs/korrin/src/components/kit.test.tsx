// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactNode, useEffect } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { InputModal } from './InputModal';
import { KvoText } from './KvoText';
import { KvoTextInput } from './KvoTextInput';
import {
  type CancelableProps,
  type PendingProps,
  withCancelablePromise,
  withPendingComponent,
} from './pending';
import { RoundedButton } from './RoundedButton';

/**
 * Holds just the theme preference, which is enough for the components drawn with it here.
 */
const store = createStore(() => ({ preferences: { lastThemeSet: 'light' } }));
const inStore = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const draw = (element: ReactNode) => render(element, { wrapper: inStore });

afterEach(cleanup);

describe('text', () => {
  // The order of the steps shows in the first case: straße becomes STRASSE and is cut to STRAS,
  // whereas cutting first would give straß and then STRASS. A text of exactly 5 characters gets no
  // dots at a limit of 5, and a number keeps its 4 digits even at a limit of 1.
  it.each([
    ['upper-cased before it is cut', { uppercase: true, truncation: 5 }, 'straße', 'STRAS...'],
    ['whole at the very limit', { truncation: 5 }, 'abcde', 'abcde'],
    ['in capitals as a label', { textStyle: 'label' }, 'ports', 'PORTS'],
    ['a number, never cut', { uppercase: true, truncation: 1 }, 1234, '1234'],
  ] as const)('is %s', (_, props, text, expected) => {
    expect(draw(<KvoText {...props}>{text}</KvoText>).container.textContent).toBe(expected);
  });

  it.each(['default', 'smallBold', 'header', 'textInput'] as const)(
    'is light on a dark page as %s',
    (name) => {
      // Has a store of its own, since the shared one is fixed to the light theme.
      const dark = createStore(() => ({ preferences: { lastThemeSet: 'dark' } }));
      render(
        <Provider store={dark}>
          <KvoText textStyle={name}>Ports</KvoText>
        </Provider>,
      );
      expect(getComputedStyle(screen.getByText('Ports')).color).toBe('rgb(255, 255, 255)');
    },
  );

  it('follows the device from a light page to a dark one', () => {
    // A minimal media query: an event target with a matches flag. The same object answers each
    // query, so the test can change it after the component has subscribed.
    const device = Object.assign(new EventTarget(), { matches: false });
    vi.stubGlobal('matchMedia', () => device);
    const system = createStore(() => ({ preferences: { lastThemeSet: 'system' } }));
    render(
      <Provider store={system}>
        <KvoText>Ports</KvoText>
      </Provider>,
    );
    // A function, because the colour has to be read again after the change.
    const color = () => getComputedStyle(screen.getByText('Ports')).color;
    expect(color()).not.toBe('rgb(255, 255, 255)');
    // Set before the event, so that a listener which reads the flag finds the new value. The void
    // in the next line keeps the event's boolean result from becoming the result of act.
    device.matches = true;
    act(() => void device.dispatchEvent(new Event('change')));
    expect(color()).toBe('rgb(255, 255, 255)');
    vi.unstubAllGlobals();
  });
});

describe('password field', () => {
  const field = () => screen.getByTestId<HTMLInputElement>('PSK');
  // Leaves the value undefined unless a test passes one, which makes the field uncontrolled.
  const password = (value?: string) => (
    <KvoTextInput testID="PSK" value={value} secureTextEntry revealable showClearButton />
  );

  it('keeps what is typed while nobody controls it', () => {
    draw(password());
    fireEvent.change(field(), { target: { value: 'abc' } });
    expect(field().value).toBe('abc');
  });

  it('is typed on after a look at it', async () => {
    const user = userEvent.setup();
    draw(password());
    await user.type(field(), 'ab');
    await user.click(screen.getByTestId('REVEAL_PASSWORD_BUTTON'));
    // Types into whatever has the focus. The letter reaches the field only if pressing the eye
    // hasn't taken the focus away.
    await user.keyboard('c');
    expect(field().value).toBe('abc');
  });

  it('masks the next password after the last one was emptied by its screen', () => {
    const { rerender } = draw(password('first'));
    fireEvent.click(screen.getByTestId('REVEAL_PASSWORD_BUTTON'));
    expect(field().type).toBe('text');
    // Emptying through the prop is what a screen does after sending the form. The field was
    // revealed before, and the next password must not inherit that.
    rerender(password(''));
    rerender(password('s'));
    expect(field().type).toBe('password');
  });
});

it('takes no presses while it loads, and keeps its name for screen readers', () => {
  const press = vi.fn();
  draw(
    <RoundedButton loading onPress={press}>
      Save
    </RoundedButton>,
  );
  // Finding the button by its name is half of the test: the label has to survive while the button
  // is loading.
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  expect(press).not.toHaveBeenCalled();
});

describe('prompt for one value', () => {
  const failure = { status: 'offline', message: 'Taken' };

  it('shows a failure that comes after it was drawn, and a success in place of the field', () => {
    // The failure is already there at the first drawing, as if left from an earlier attempt, and
    // isn't shown. The same object does appear once the prompt is drawn again with loading set.
    const { rerender } = draw(<InputModal visible alert={failure} />);
    expect(screen.queryByText('Taken')).toBeNull();
    rerender(<InputModal visible loading alert={failure} />);
    expect(screen.getByText('Taken')).toBeTruthy();
    rerender(<InputModal visible alert={{ status: 'online', message: 'Done' }} />);
    // After a success, the confirm button just acknowledges the message, and the field is gone.
    expect(screen.getByTestId('CONFIRM_BUTTON').textContent).toBe('OK');
    expect(screen.queryByTestId('INPUT_MODAL.INPUT')).toBeNull();
  });

  it('hides a password in the enterprise flavour, too', async () => {
    // Imports the modal again under another build flavour, because the usual import at the top has
    // the default one. The field has a different test ID there.
    const enterprise = await loadBuild({ flavour: 'enterprise' }, () => import('./InputModal'));
    draw(<enterprise.InputModal visible secureTextEntry value="secret" />);
    expect(screen.getByTestId<HTMLInputElement>('INPUT_MODAL.FORM').type).toBe('password');
  });
});

describe('a screen that has gone', () => {
  const settled = vi.fn();
  beforeEach(() => settled.mockClear());

  it('hears nothing of its latest call, but of those before it', async () => {
    // Collects the resolvers in the order of the calls. A promise runs its executor at once, so
    // both are in place before the screen is drawn.
    const answer: ((text: string) => void)[] = [];
    const calls = [0, 1].map(() => new Promise<string>((resolve) => answer.push(resolve)));
    const Screen = withCancelablePromise(({ cancelablePromise }: CancelableProps) => {
      useEffect(() => {
        for (const call of calls) cancelablePromise(call).then(settled);
      }, [cancelablePromise]);
      return null;
    });
    // Both calls are still open when the screen goes, so neither has been answered by then.
    draw(<Screen />).unmount();
    answer[0]?.('first');
    answer[1]?.('latest');
    await act(() => Promise.all(calls));
    // Unmounting cancels the call made last and no earlier one. The first answer still arrives, so
    // a screen that makes several calls can't rely on silence.
    expect(settled.mock.calls).toEqual([['first']]);
  });
});

it('lies under a spinner while a request is pending, out of reach of a keyboard, too', async () => {
  const send = vi.fn();
  const Screen = withPendingComponent(({ setReqPending }: PendingProps) => (
    <>
      <KvoTextInput testID="NAME" />
      <RoundedButton
        onPress={() => {
          send();
          setReqPending(true);
        }}
      >
        Send
      </RoundedButton>
    </>
  ));
  draw(<Screen />);
  expect(screen.queryByTestId('KVO_SPINNER')).toBeNull();
  const user = userEvent.setup();
  // Puts the focus on the button itself, which keeps it when the spinner appears. A cover that
  // stops only the pointer would let the next keys through.
  screen.getByRole('button').focus();
  await user.keyboard('{Enter}');
  expect(screen.getByTestId('KVO_SPINNER')).toBeTruthy();
  await user.keyboard('{Enter}[Space]');
  // Neither Enter nor Space has sent the request a second time.
  expect(send).toHaveBeenCalledOnce();
  await user.type(screen.getByTestId('NAME'), 'a b');
  // The space in the text matters: whatever stops the keys of buttons must not swallow those typed
  // into a field.
  expect(screen.getByTestId<HTMLInputElement>('NAME').value).toBe('a b');
});
