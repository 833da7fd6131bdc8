// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, expect, it, vi } from 'vitest';
import { KvoDatePicker } from './KvoDatePicker';
import { TimePicker } from './TimePicker';

/**
 * Vitest moves `vi.mock` above the imports, so the functions its factories use have to exist by
 * then. `vi.hoisted` creates them at that early point.
 */
const { navigate, showActionSheet } = vi.hoisted(() => ({ navigate: vi.fn(), showActionSheet: vi.fn() }));
vi.mock('@react-navigation/native', () => ({ useNavigation: () => ({ navigate }) }));
// Replaces one function and keeps the rest of the module, so a test can read the texts and the
// callback given to the sheet.
vi.mock('@korrin/domain/dialogs', async (original) => ({
  ...(await original<object>()),
  showActionSheet,
}));

/**
 * The reducer returns the same preferences for each action, so the theme stays as given for the
 * whole test.
 */
const draw = (element: ReactNode, theme = 'light') => {
  const store = createStore(() => ({ preferences: { lastThemeSet: theme } }));
  return render(<Provider store={store}>{element}</Provider>);
};

// Tests here read `lastCall` or expect no call at all, so calls left over from an earlier test
// would mislead them.
afterEach(() => {
  cleanup();
  vi.clearAllMocks();
});

const field = () => screen.getByLabelText<HTMLInputElement>('Opens', { selector: 'input' });

// Both callbacks write to one list, which is what makes their order testable. Closing without
// applying must leave it empty.
it('hands a chosen time over, first to what follows the picker', () => {
  const calls: unknown[][] = [];
  const note = (name: string) => (date: Date) => calls.push([name, date]);
  const date = new Date(2026, 4, 18, 9, 0);
  draw(
    <KvoDatePicker
      mode="time"
      date={date}
      accessibilityLabel="Opens"
      onHide={note('hide')}
      onConfirm={note('confirm')}
    />,
  );
  fireEvent.click(screen.getByText('Select date'));
  fireEvent.click(screen.getByLabelText('Close'));
  expect(calls).toEqual([]);
  fireEvent.click(screen.getByText('Select date'));
  fireEvent.change(field(), { target: { value: '18:30' } });
  fireEvent.click(screen.getByText('Apply'));
  // Only the time changes: 9:00 becomes 18:30 on the same day. Months count from 0, so 4 is May.
  const chosen = new Date(2026, 4, 18, 18, 30);
  expect(calls).toEqual([
    ['hide', chosen],
    ['confirm', chosen],
  ]);
  expect(screen.queryByText('Apply')).toBeNull();
});

it('offers no date that is incomplete or too early', () => {
  const confirm = vi.fn();
  const date = new Date(2026, 4, 18);
  draw(<KvoDatePicker date={date} minimumDate={date} accessibilityLabel="Opens" onConfirm={confirm} />);
  fireEvent.click(screen.getByText('Select date'));
  // An empty value is incomplete, and May 17 is one day before the minimum. The second round also
  // needs the picker to be still open after the first refusal.
  for (const value of ['', '2026-05-17']) {
    fireEvent.change(field(), { target: { value } });
    fireEvent.click(screen.getByText('Apply'));
  }
  expect(confirm).not.toHaveBeenCalled();
});

it('opens nothing while it is disabled', () => {
  draw(<KvoDatePicker disabled dateLabel={new Date(2026, 4, 18)} onConfirm={() => {}} />);
  fireEvent.click(screen.getByText('May 18, 2026'));
  expect(screen.queryByText('Apply')).toBeNull();
});

// Only the exact name `dark` gives a dark picker: `darkDtmaly` begins with it and still gets a
// light one.
it.each([
  ['dark', 'dark'],
  ['amoled', 'light'],
  ['darkDtmaly', 'light'],
])('in the theme %s the picker is %s', (theme, scheme) => {
  draw(<KvoDatePicker accessibilityLabel="Opens" onConfirm={() => {}} />, theme);
  fireEvent.click(screen.getByText('Select date'));
  expect(field().style.colorScheme).toBe(scheme);
});

it('offers the timespans, and a range of the user’s own where the screen has one', () => {
  const setTimespan = vi.fn();
  const { rerender } = draw(<TimePicker timespan={604_800} setTimespan={setTimespan} />);
  fireEvent.click(screen.getByText('PAST WEEK'));
  const [texts, choose] = showActionSheet.mock.lastCall ?? [];
  expect(texts).toEqual(['Past 2 hours', 'Past day', 'Past week', 'Past month']);
  // Index 3 is the past month, 30 × 86,400 = 2,592,000 seconds. Index 4 lies past the four texts
  // and must set nothing.
  choose(3);
  choose(4);
  expect(setTimespan.mock.calls).toEqual([[2_592_000]]);

  // `rerender` replaces the whole tree, including the provider from `draw`, so it needs a store of
  // its own.
  const store = createStore(() => ({ preferences: { lastThemeSet: 'light' } }));
  rerender(
    <Provider store={store}>
      <TimePicker showCustom timespan={null} setTimespan={setTimespan} />
    </Provider>,
  );
  fireEvent.click(screen.getByText('CUSTOM'));
  // The index that was ignored above is now the custom range, handed over as null.
  showActionSheet.mock.lastCall?.[1](4);
  expect(setTimespan).toHaveBeenLastCalledWith(null);
});

it('opens the sheet of the phones there', async () => {
  const phone = await loadBuild({ os: 'ios' }, () => import('./TimePicker'));
  // A provider reaches only components that use the same React context object, so it is imported
  // after the picker instead of taken from the top.
  const { Provider: PhoneProvider } = await import('react-redux');
  const store = createStore(() => ({ preferences: { lastThemeSet: 'light' } }));
  render(
    <PhoneProvider store={store}>
      <phone.TimePicker timespan={86_400} setTimespan={() => {}} />
    </PhoneProvider>,
  );
  fireEvent.click(screen.getByText('PAST DAY'));
  expect(navigate).toHaveBeenCalledWith('ActionSheet', {
    data: expect.arrayContaining(['Past month']),
    onPress: expect.any(Function),
  });
});
