// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { EditableNameHeader } from './EditableNameHeader';
import { IPAddressTextInput } from './multiPartInput';
import { PickerModal } from './PickerModal';

// Buttons replace the wheel, which turns by scrolling. That doesn't work in jsdom.
vi.mock('./WheelPicker', () => ({
  // Each button reports the index of its entry, so a click stands for turning the wheel to that
  // entry.
  WheelPicker: ({ entries, onTurn }: { entries: { label: string }[]; onTurn: (index: number) => void }) =>
    entries.map(({ label }, index) => (
      <button key={label} type="button" onClick={() => onTurn(index)}>
        {label}
      </button>
    )),
}));

/**
 * The reducer ignores its arguments, so the theme stays light whatever is dispatched.
 */
const store = createStore(() => ({ preferences: { lastThemeSet: 'light' } }));
const inStore = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const draw = (element: ReactNode) => render(element, { wrapper: inStore });

afterEach(cleanup);

describe('address', () => {
  const part = (index: number) => screen.getByTestId<HTMLInputElement>(`IP.UNDERLINE_TEXT_INPUT - ${index}`);
  // Gives the text of each part, with "!" behind a part that can't be edited: "192!" is a fixed
  // 192. With the subnet mask there is a fifth part for the prefix length.
  const parts = (count = 4) =>
    Array.from({ length: count }, (_, index) => `${part(index).value}${part(index).readOnly ? '!' : ''}`);

  // Only whole parts are fixed: /24 fixes three, and /20 fixes two, since it covers just half of
  // the third. /40 is more than an address has and fixes all four. Without a prefix nothing is
  // filled in, not even the given address.
  it.each([
    [undefined, ['', '', '', '']],
    ['192.168.128.7', ['', '', '', '']],
    ['192.168.128.0/24', ['192!', '168!', '128!', '']],
    ['10.20.0.0/20', ['10!', '20!', '', '']],
    ['10.1.2.3/40', ['10!', '1!', '2!', '3!']],
  ])('of the subnet %s leaves open what its prefix does not fix', (cidrAddress, expected) => {
    draw(<IPAddressTextInput testID="IP" cidrAddress={cidrAddress} />);
    expect(parts()).toEqual(expected);
  });

  it('is reported whole with every key, and moves on after a full part', () => {
    const report = vi.fn();
    draw(
      <IPAddressTextInput
        testID="IP"
        cidrAddress="10.0.0.0/8"
        leaveEditableBlank={false}
        includeSubnetMask
        onAddressChange={report}
        name="subnet"
      />,
    );
    // `fireEvent.change` doesn't set the focus, so it's set by hand. Only then does the move to
    // the next part show.
    part(1).focus();
    // The leading zero and the letter are dropped, so "02x" is reported as 2.
    fireEvent.change(part(1), { target: { value: '02x' } });
    expect(document.activeElement).toBe(part(2));
    fireEvent.change(part(4), { target: { value: '' } });
    expect(report.mock.calls).toEqual([
      ['10.2.0.0/8', 'subnet'],
      ['10.2.0.0/', 'subnet'],
    ]);
  });

  // The separators are typed like any other key. ".168.30.0" has an empty first part, so "192." is
  // enough to complete it. Where the prefix has no field, a typed "/24" leaves the address as it
  // was: 10.0.5.1.
  it.each([
    ['192.16.128.5', undefined, '192.16.128.5'],
    ['10.0.5.0', '.168.30.0', '10.0.5.0'],
    ['192.', '.168.30.0', '192.168.30.0'],
    ['10.0.5.1/24', '.168.30.0', '10.0.5.1'],
    ['10.0.5.0/25', '.168.30.0/24', '10.0.5.0/25'],
    ['10.0.5.128/25', '.168.30.0/24', '10.0.5.128/25'],
  ])('can be typed as it is written, also over another: %s over %s', (keys, cidrAddress, expected) => {
    const report = vi.fn();
    const includeSubnetMask = expected.includes('/');
    draw(
      <IPAddressTextInput
        testID="IP"
        cidrAddress={cidrAddress}
        leaveEditableBlank={false}
        includeSubnetMask={includeSubnetMask}
        onAddressChange={report}
      />,
    );
    part(0).focus();
    // Each key goes to the field that has the focus at that moment, as from a real keyboard, so
    // the test relies on the component to move the focus on. The key is added at the end, so an
    // old part that is still there arrives together with the new digit.
    for (const key of keys) {
      const field = document.activeElement;
      if (field instanceof HTMLInputElement)
        fireEvent.change(field, { target: { value: field.value + key } });
    }
    expect(report.mock.lastCall?.[0]).toBe(expected);
    expect(parts(includeSubnetMask ? 5 : 4).join('.')).toBe(expected.replace('/', '.'));
  });

  it('can be corrected where the focus has moved on to', () => {
    draw(<IPAddressTextInput testID="IP" cidrAddress=".16.10.0" leaveEditableBlank={false} />);
    fireEvent.change(part(0), { target: { value: '192' } });
    // The 192 has filled the first part and moved the focus on. Pressing the second part marks
    // what follows as a correction: 16 with an 8 behind it becomes 168, whereas in plain typing
    // the new digits take the place of the old ones.
    fireEvent.mouseDown(part(1));
    fireEvent.change(part(1), { target: { value: '168' } });
    expect(parts()).toEqual(['192', '168', '10', '0']);
  });

  it('takes the digit that a slow phone hands over together with the dot before it', () => {
    draw(<IPAddressTextInput testID="IP" cidrAddress=".168.30.0" leaveEditableBlank={false} />);
    fireEvent.change(part(0), { target: { value: '172' } });
    // The dot was meant to leave the first part, but the focus had already moved on, so ".1" lands
    // behind the old 168. Only the digit after the dot counts. The focus stays, because more
    // digits may follow the 1.
    fireEvent.change(part(1), { target: { value: '168.1' } });
    expect(parts()).toEqual(['172', '1', '30', '0']);
    expect(document.activeElement).toBe(part(1));
  });

  // Spaces around an address are dropped, and without a pasted prefix the 24 stays. Surplus digits
  // at either end are cut off: 1192 gives 192, and 160 gives 16. Two addresses at once or a bare
  // 1234 change nothing.
  it.each([
    ['192.168.30.0/24', '/', ['192', '168', '30', '0', '24']],
    [' 10.0.0.7 ', '', ['10', '0', '0', '7', '24']],
    ['1192.168.30.0/160', '10.0.0.0/24', ['192', '168', '30', '0', '16']],
    ['192.168.30.0/24, 10.0.0.0/8', '10.0.0.0/24', ['10', '0', '0', '0', '24']],
    ['1234', '10.0.0.0/24', ['10', '0', '0', '0', '24']],
  ])('that is pasted fills all parts: %s over %s', (value, cidrAddress, expected) => {
    draw(
      <IPAddressTextInput
        testID="IP"
        cidrAddress={cidrAddress || '.../24'}
        leaveEditableBlank={false}
        includeSubnetMask
      />,
    );
    fireEvent.change(part(0), { target: { value } });
    expect(parts(5)).toEqual(expected);
  });

  it('that is pasted into a subnet has to be one of its own', () => {
    draw(<IPAddressTextInput testID="IP" cidrAddress="192.168.128.0/24" />);
    // The paste is refused as a whole, since 10.0.0 isn't the fixed 192.168.128: its last part, 7,
    // isn't taken over either. The second paste has the same fixed parts and fills the open one.
    fireEvent.change(part(3), { target: { value: '10.0.0.7' } });
    expect(parts()).toEqual(['192!', '168!', '128!', '']);
    fireEvent.change(part(3), { target: { value: '192.168.128.7' } });
    expect(parts()).toEqual(['192!', '168!', '128!', '7']);
  });
});

describe('picker', () => {
  const items = [0, 1].map((value) => ({ value, label: `Slot ${value}` }));
  const apply = () => fireEvent.click(screen.getByTestId('PICKER_MODAL.BUTTON'));

  it('forgets a choice that was not applied', () => {
    const select = vi.fn();
    const modal = (visible: boolean) => (
      <PickerModal items={items} selectedValue={1} visible={visible} onValueSelect={select} />
    );
    const { rerender } = draw(modal(true));
    fireEvent.click(screen.getByText('Slot 0'));
    apply();
    // `selectedValue` is 1 all the time, also after 0 was handed over. Hiding and showing the
    // modal starts the choice from that prop again, so the second press gives 1.
    rerender(modal(false));
    rerender(modal(true));
    apply();
    expect(select.mock.calls).toEqual([[0], [1]]);
  });

  it('hands what the wheel was turned to back as text, the number 0 too', async () => {
    const select = vi.fn();
    const ios = await loadBuild({ os: 'ios' }, () => import('./PickerModal'));
    draw(<ios.PickerModal items={items} selectedValue={1} onValueSelect={select} />);
    apply();
    fireEvent.click(screen.getByText('Slot 0'));
    apply();
    // An untouched wheel hands back `selectedValue` as it came, the number 1. After a turn the
    // value is text, and 0 must arrive as "0" and not pass for a missing choice.
    expect(select.mock.calls).toEqual([[1], ['0']]);
  });
});

// A save can be rejected with a text, with an Error or with an object that lists `errors`. In the
// last case the first of the `errors` goes before `message`.
it.each([
  ['Name is taken', 'Name is taken'],
  [new Error('No connection'), 'No connection'],
  [{ errors: ['Too long'], message: 'Bad request' }, 'Too long'],
])('shows why a name was not saved: %s', async (reason, text) => {
  draw(<EditableNameHeader title="Till" save={() => Promise.reject(reason)} testID="NAME" />);
  fireEvent.click(screen.getByText('Till'));
  const field = screen.getByTestId<HTMLInputElement>('INPUT_MODAL.INPUT');
  fireEvent.change(field, { target: { value: 'Bar' } });
  // The awaited `act` lets the rejected promise settle, so that the reason is on the screen before
  // the checks.
  await act(async () => fireEvent.click(screen.getByTestId('INPUT_MODAL.BUTTON')));
  expect(screen.getByText(text)).toBeTruthy();
  // The typed name stays in the field, so it can be corrected without typing it again.
  expect(field.value).toBe('Bar');
});

it('starts each edit of a name from the current one, or from the last that was not empty', async () => {
  const header = (title: string) => (
    <EditableNameHeader title={title} save={() => Promise.resolve()} testID="NAME" />
  );
  const { rerender } = draw(header('Till'));
  const open = () => fireEvent.click(screen.getByTestId('NAME.EDIT.TOUCHABLE'));
  const field = () => screen.getByTestId<HTMLInputElement>('INPUT_MODAL.INPUT');
  open();
  fireEvent.change(field(), { target: { value: 'Bar' } });
  fireEvent.click(screen.getByTestId('INPUT_MODAL.BUTTON'));
  // The screen passes the new name before `save` has resolved.
  await act(async () => rerender(header('Bar')));
  expect(screen.queryByTestId('INPUT_MODAL.INPUT')).toBeNull();
  rerender(header(''));
  open();
  expect(field().value).toBe('Bar');
});

it('saves a name once, and leaves the next edit alone when an earlier one ends', async () => {
  // Each call of `save` leaves its resolver here. The length therefore counts the saves, and the
  // test decides when each of them ends.
  const answers: (() => void)[] = [];
  const save = () => new Promise<void>((resolve) => answers.push(resolve));
  draw(<EditableNameHeader title="Till" save={save} />);
  const type = (value: string) =>
    fireEvent.change(screen.getByTestId('INPUT_MODAL.INPUT'), { target: { value } });
  fireEvent.click(screen.getByText('Till'));
  type('Bar');
  // The second Enter comes while the first save is still running, and must not start another.
  for (let press = 0; press < 2; press += 1) {
    fireEvent.keyDown(screen.getByTestId('INPUT_MODAL.INPUT'), { key: 'Enter' });
  }
  expect(answers).toHaveLength(1);
  fireEvent.click(screen.getByLabelText('Close'));
  fireEvent.click(screen.getByText('Till'));
  type('Terrace');
  // The first save ends only now, after its modal was closed and opened again. It must neither
  // close the new edit nor replace the text typed there.
  await act(async () => answers[0]());
  expect(screen.getByTestId<HTMLInputElement>('INPUT_MODAL.INPUT').value).toBe('Terrace');
});
