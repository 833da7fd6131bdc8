// @vitest-environment jsdom
import { recordedEvents } from '@korrin/platform/analytics';
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { ConnectionDetailHeader } from './ConnectionDetailHeader';
import { InlineNotificationWithHtml } from './InlineNotificationWithHtml';
import type { PickerProps } from './OptionPicker';
import { PhotoSelect } from './PhotoSelect';
import { PickerCard } from './PickerCard';

/**
 * Vitest moves `vi.mock` calls above the imports, so what their factories use has to be created by
 * `vi.hoisted`, or it wouldn't exist yet.
 */
const platform = vi.hoisted(() => ({
  openURL: vi.fn(async (_url: string) => {}),
  takePhoto: vi.fn(),
  pickImage: vi.fn(),
  showAlert: vi.fn(),
}));
vi.mock('@korrin/platform/links', () => ({ openURL: platform.openURL }));
// `pickedPhoto.ts` copies `takePhoto` and `pickImage` into a table when it loads. A test therefore
// has to change what these same mocks do; a new mock put in their place would never be called.
vi.mock('@korrin/platform/images', () => platform);
vi.mock('@korrin/domain/dialogs', () => ({ showAlert: platform.showAlert }));
vi.mock('@korrin/domain/links', () => ({ appSettingsUrl: () => {} }));

// Sheets are tested in a real browser. Here, their content is always visible.
vi.mock('../BottomSheet', () => {
  const Open = ({ children }: { children?: ReactNode }) => <div>{children}</div>;
  return { BottomSheet: { Modal: Open, Header: () => null, Content: Open } };
});
// One plain button per option, so that a test can choose a value by its label, without opening
// anything.
vi.mock('./OptionPicker', () => ({
  OptionPicker: ({ options, onSelectOption }: PickerProps<number>) =>
    options?.map(({ label, value }) => (
      <button key={label} type="button" onClick={() => onSelectOption(value)}>
        {label}
      </button>
    )),
}));

// Forgets the recorded calls, because tests count them from zero. What a mock does stays as it was
// set.
afterEach(() => {
  cleanup();
  vi.clearAllMocks();
});

const textOf = (element: ReactNode) => render(element).container.textContent;

// The texts of neighbouring elements join without a space, as in "4viaSwitch". The wireless row
// shows neither its name nor a node, and while loading, even the title and the alert are left out.
it.each([
  [{ connectionType: 'wired', connectionName: '4', connectionNode: 'Switch' }, 'DeskPort 4viaSwitch'],
  [{ connectionType: 'vpn', connectionName: 'Ann', connectionNode: 'Gate' }, 'DeskAnn (Client VPN)viaGate'],
  [{ connectionType: 'wireless', connectionName: 'Guests' }, 'Desk'],
  [{ loading: true, alert: { message: 'Weak' } }, ''],
] as const)('a header with %j reads "%s"', (props, text) => {
  expect(textOf(<ConnectionDetailHeader title="Desk" {...props} />)).toBe(text);
});

describe('the card for timespans', () => {
  // The reducer returns the same state for every action, so a press can't change what is drawn.
  // What a press does is seen in the spied `dispatch` alone.
  const draw = (timespan: number | null, card: ReactNode) => {
    const store = createStore(() => ({ preferences: { timespan } }));
    const dispatch = vi.spyOn(store, 'dispatch');
    const { container } = render(<Provider store={store}>{card}</Provider>);
    return { text: container.textContent, dispatch };
  };

  it('shows and changes the timespan of all screens', () => {
    expect(draw(null, <PickerCard.Time />).text).toContain('Filter byPast day');
    // Without this, the first card would still be in the document, and `getByRole` would fail
    // because it finds two "month" buttons.
    cleanup();
    const { text, dispatch } = draw(604_800, <PickerCard.Time title="Time" />);
    expect(text).toContain('TimePast week');
    fireEvent.click(screen.getByRole('button', { name: 'month' }));
    // Timespans are in seconds: a month is 30 × 86,400 = 2,592,000, and the week above is 7 ×
    // 86,400 = 604,800.
    expect(dispatch).toHaveBeenCalledWith(expect.objectContaining({ timespan: 2_592_000 }));
  });

  it("shows and changes a screen's own", () => {
    const onChange = vi.fn();
    // The store says a week and the screen says an hour. The screen's own value wins, and a press
    // must reach its callback without touching the value that the other screens share.
    const card = <PickerCard.Time currentCustomTimespan={3600} onCustomTimespanChange={onChange} />;
    const { text, dispatch } = draw(604_800, card);
    expect(text).not.toContain('Past');
    fireEvent.click(screen.getByRole('button', { name: 'day' }));
    expect(onChange).toHaveBeenCalledWith(86_400);
    expect(dispatch).not.toHaveBeenCalled();
  });
});

it('draws a card without options only if it has a word for that', () => {
  expect(textOf(<PickerCard options={[]} onSelectOption={() => {}} />)).toBe('');
  render(<PickerCard emptyTitle="None" onSelectOption={() => {}} />);
  expect(screen.getByTestId('EMPTY_PICKER_CARD').textContent).toBe('None');
});

it('opens a link in a message and logs it', () => {
  render(
    <InlineNotificationWithHtml messageWithPossibleHtml='Taken. <a href="https://a.example/b">Why</a>' />,
  );
  fireEvent.click(screen.getByRole('link', { name: 'Why' }));
  expect(platform.openURL).toHaveBeenCalledWith('https://a.example/b');
  expect(recordedEvents().at(-1)).toMatchObject({ name: 'app_errorbanner_redirect', params: {} });
  cleanup();
  expect(textOf(<InlineNotificationWithHtml messageWithPossibleHtml="<p></p>" />)).toBe('');
});

describe('a photo', () => {
  // `hasErrorCode` looks for a `code` that is a string. This error has one and leads to an alert;
  // a plain `Error` has none and leads to no alert.
  const coded = Object.assign(new Error('no'), { code: 'E_PICKER_NO_CAMERA_PERMISSION' });
  // The URI has no extension and the MIME type says JPEG, so the expected "shelf" can only come
  // from the name, which is what `photoOf` reads in a browser.
  const file = { uri: 'blob:x/y', base64: 'AAAA', mime: 'image/jpeg', name: 'my.shelf' };

  // Each row holds the title, the picker's answer, the number of alerts and the photos handed
  // over. An empty name has no extension to find, so "png" and "SelectedImage" step in.
  it.each([
    ['is cancelled', () => Promise.resolve(null), 0, []],
    ['fails without a code', () => Promise.reject(new Error('no')), 0, []],
    ['lacks a permission', () => Promise.reject(coded), 1, []],
    ['is taken', () => Promise.resolve(file), 0, [{ content: 'AAAA', extension: 'shelf', name: 'my.shelf' }]],
    [
      'has a plain name',
      () => Promise.resolve({ ...file, name: '' }),
      0,
      [{ content: 'AAAA', extension: 'png', name: 'SelectedImage' }],
    ],
  ])('that %s', async (_, answer, alerts, photos) => {
    platform.takePhoto.mockImplementation(answer);
    const onPhotoSelect = vi.fn();
    render(<PhotoSelect onPhotoSelect={onPhotoSelect} />);
    const camera = screen.getByRole('button', { name: 'Camera' });
    // A hurried second press opens no second camera.
    fireEvent.click(camera);
    fireEvent.click(camera);
    await waitFor(() => expect(platform.takePhoto).toHaveBeenCalledOnce());
    await Promise.resolve();
    // `flat` joins the arguments of all calls into one list. A cancelled photo must give an empty
    // list; a call with null would show up as `[null]`.
    expect(onPhotoSelect.mock.calls.flat()).toEqual(photos);
    expect(platform.showAlert).toHaveBeenCalledTimes(alerts);
  });
});
