// @vitest-environment jsdom
import { recordedEvents } from '@korrin/platform/analytics';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ContextHelp } from './ContextHelp';
import { DropDownRow } from './DropDownRow';
import { KvoTable } from './KvoTable';
import { KvoText } from './KvoText';
import { ListRow } from './ListRow';
import { RadioSelectionList } from './RadioSelectionList';
import { RefreshButton } from './RefreshButton';
import { useRefreshControl } from './refresh';
import { SearchBar } from './SearchBar';
import { SwitchRow } from './switchRows';
import { Table } from './Table';
import type { TableRow } from './tableRows';

/**
 * Calls of vi.mock are moved above the imports, so the mocks they use have to be created earlier
 * still, which vi.hoisted does.
 */
const { showAlert, showFailure } = vi.hoisted(() => ({ showAlert: vi.fn(), showFailure: vi.fn() }));
// Replaces two functions and keeps the rest of the module real, because the components under test
// may import others from it.
vi.mock('@korrin/domain/dialogs', async (original) => ({
  ...(await original<object>()),
  showAlert,
  showFailure,
}));

const store = createStore(() => ({ preferences: { lastThemeSet: 'light' } }));
const inStore = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const draw = (element: ReactNode) => render(element, { wrapper: inStore });

beforeEach(() => vi.useFakeTimers());
// Unmounts while the fake clock is still in place, so that timers started on it are also cleared
// on it.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  showFailure.mockClear();
});

interface Row {
  name: string;
}
const a = { name: 'a' };
const b = { name: 'b' };
/**
 * Shows section, index and name as one text, such as y0b for the first row of section y. A press
 * adds an argument of its own, to show where the table puts it.
 */
const renderRow = ({ name, onPress }: TableRow<Row>, index: number, section?: string) => (
  <button type="button" onClick={() => onPress('extra')}>{`${section ?? ''}${index}${name}`}</button>
);
const rowTexts = () => screen.getAllByRole('button').map(({ textContent }) => textContent);

describe('table', () => {
  it('hands a pressed row over with its place, its section if any, and what the row adds', () => {
    const press = vi.fn();
    const { rerender } = draw(<KvoTable data={[a, b]} renderRow={renderRow} onPress={press} />);
    fireEvent.click(screen.getByText('1b'));
    rerender(<KvoTable data={{ x: [a], y: [b] }} renderRow={renderRow} onPress={press} />);
    fireEvent.click(screen.getByText('y0b'));
    // A plain list passes the row itself and its index. With sections, the row is a copy that also
    // names its section, the index counts from 0 within that section, and the section comes before
    // what the row adds.
    expect(press.mock.calls).toEqual([
      [b, 1, 'extra'],
      [{ ...b, kvoTableSectionId: 'y' }, 0, 'y', 'extra'],
    ]);
  });

  it('does not unfold the row that moves up to the place of an unfolded one', () => {
    const rows = ['a', 'b'].map((id) => ({ id }));
    // Each row keeps its unfolded state in its own component, so the state follows whatever
    // identity the table gives the row.
    const table = (online: typeof rows) => (
      <KvoTable
        data={{ online }}
        renderRow={({ id }) => (
          <DropDownRow title={id}>
            <KvoText>{`about ${id}`}</KvoText>
          </DropDownRow>
        )}
      />
    );
    const { rerender } = draw(table(rows));
    fireEvent.click(screen.getByText('a'));
    expect(screen.getByText('about a')).toBeTruthy();
    // Row b now stands at index 0, where a was unfolded. If rows were told apart by index, b would
    // inherit the open state and show its text.
    rerender(table(rows.slice(1)));
    expect(screen.queryByText(/about/)).toBeNull();
  });

  it('orders sections as they were added, or as it is told', () => {
    // JavaScript lists integer-like keys first, whatever the order in the literal, so 7 precedes b
    // and a. The other two keep the order in which they were added.
    const data = { b: [b], a: [a], 7: [a] };
    const { rerender } = draw(<KvoTable data={data} renderRow={renderRow} />);
    expect(rowTexts()).toEqual(['70a', 'b0b', 'a0a']);
    // Sorts downwards: b is greater than a, and both letters are greater than the digit 7.
    rerender(<KvoTable data={data} renderRow={renderRow} sortKeyComparator={(x, y) => (x < y ? 1 : -1)} />);
    expect(rowTexts()).toEqual(['b0b', 'a0a', '70a']);
  });

  // The replacement appears only when there is no data, and an object without sections counts as
  // empty just like an empty list. Without a replacement, the empty list gets a count, and its
  // wording for 0 is singular.
  it.each([
    [[], undefined, '0 result'],
    [[], 'Nobody', 'Nobody'],
    [{}, 'Nobody', 'Nobody'],
    [[a], 'Nobody', '1 result'],
    [[a, b], undefined, '2 results'],
  ])('heads %j (in place of an empty list: %s) with "%s"', (data, emptyComponent, text) => {
    const empty = emptyComponent && <KvoText>{emptyComponent}</KvoText>;
    draw(<KvoTable reading={[]} data={data} emptyComponent={empty} showResultsCount />);
    expect(screen.getByText(text)).toBeTruthy();
  });
});

it('reports the text to search for at once, and then after each pause in typing', () => {
  const report = vi.fn();
  draw(<SearchBar defaultValue="a" onChangeText={report} testID="FIELD" />);
  expect(report.mock.calls).toEqual([['a']]);
  // Both changes happen at the same moment of the fake clock, so the second one restarts the wait
  // and ab is never reported.
  for (const value of ['ab', 'abc']) fireEvent.change(screen.getByTestId('FIELD'), { target: { value } });
  // One millisecond short of the pause of 333, which pins the limit from both sides together with
  // the next step.
  act(() => vi.advanceTimersByTime(332));
  expect(report).toHaveBeenCalledTimes(1);
  act(() => vi.advanceTimersByTime(1));
  expect(report.mock.calls).toEqual([['a'], ['abc']]);
});

it('offers to refresh again after a refresh has failed, and does not call that an update', async () => {
  // The first refresh succeeds and all later ones fail.
  const refresh = vi.fn().mockResolvedValueOnce(undefined).mockRejectedValue(new Error('offline'));
  draw(<RefreshButton onRefresh={refresh} />);
  // The asynchronous act lets the promise of the refresh settle before the label is read.
  const press = () => act(async () => fireEvent.click(screen.getByRole('button')));
  await press();
  expect(screen.getByRole('button').textContent).toContain('Updated!');
  await press();
  expect(screen.getByRole('button').textContent).not.toContain('Updated!');
  // A third press counts only if the failure has made the button usable again.
  await press();
  expect(refresh).toHaveBeenCalledTimes(3);
});

/**
 * Passes the fetchers as separate arguments, so the array around them is new to the hook at each
 * render.
 */
const Screen = ({ fetchers }: { fetchers: (() => unknown)[] }) => useRefreshControl(...fetchers);

describe('fetchers of a screen', () => {
  it('run once while they stay the same, and tell of a failure', async () => {
    const fetchers = [vi.fn(), vi.fn(() => Promise.reject('No answer'))];
    const { rerender } = draw(<Screen fetchers={fetchers} />);
    // A new array with the same functions. The hook has to compare the functions, or each render
    // would fetch again.
    await act(async () => rerender(<Screen fetchers={[...fetchers]} />));
    expect(fetchers[0]).toHaveBeenCalledTimes(1);
    // The reason for the rejection is handed on unchanged, and just once in spite of the second
    // render.
    expect(showFailure.mock.calls).toEqual([['No answer']]);
  });

  it('are forgotten when their screen has gone', async () => {
    // Goes before the rejection has been delivered. The empty act then gives it time to arrive, so
    // the silence isn't merely a matter of timing.
    draw(<Screen fetchers={[() => Promise.reject('No answer')]} />).unmount();
    await act(async () => {});
    expect(showFailure).not.toHaveBeenCalled();
  });
});

it('draws the rows of a plain table anew only for other content, elements included', () => {
  const renderEntry = vi.fn(({ icon }: { icon: ReactNode }) => icon);
  // Builds new arrays, objects and elements at each call, so a comparison by reference would
  // always find a difference.
  const entries = (text: string) => [{ icon: <KvoText>{text}</KvoText>, press: renderEntry }];
  const { rerender } = draw(<Table entries={entries('one')} renderRow={renderEntry} />);
  rerender(<Table entries={entries('one')} renderRow={renderEntry} />);
  expect(renderEntry).toHaveBeenCalledTimes(1);
  // Only the text inside the element differs, so the comparison has to look into elements too.
  rerender(<Table entries={entries('two')} renderRow={renderEntry} />);
  expect(screen.getByText('two')).toBeTruthy();
});

it('explains a topic, and notes that somebody asked', () => {
  draw(<ContextHelp context="defaultQoS" />);
  fireEvent.click(screen.getByRole('button'));
  expect(showAlert.mock.calls[0][0]).toBe('Default usage limits');
  // Looks at the last event alone, since the recording may contain earlier ones.
  expect(recordedEvents().at(-1)).toMatchObject({ name: 'context_help', params: { context: 'defaultQoS' } });
});

describe('rows', () => {
  it('leave out a value of 0', () => {
    // A bare 0 is something React does render, so a plain check for truthiness in JSX would give
    // Ports0 or 0Ports.
    expect(draw(<ListRow value={0}>Ports</ListRow>).container.textContent).toBe('Ports');
  });

  it('are not pressed by the switch in them', () => {
    const [press, turn] = [vi.fn(), vi.fn()];
    draw(
      <SwitchRow onPress={press} onValueChange={turn}>
        Splash page
      </SwitchRow>,
    );
    fireEvent.click(screen.getByRole('switch'));
    // The switch reports its new value once and the row hears nothing, although the click happens
    // inside it.
    expect([press.mock.calls.length, turn.mock.calls]).toEqual([0, [[true]]]);
    fireEvent.click(screen.getByText('Splash page'));
    expect(press).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['a row with a button in it', 'Enter', 'button'],
    ['an option', ' ', 'radio'],
    ['a text', 'Enter', 'link'],
  ])('can be pressed on a keyboard: %s', (_, key, role) => {
    // All three elements share this mock, so the count of 1 also shows that no neighbour has
    // reacted to the key.
    const press = vi.fn();
    draw(
      <>
        <ListRow context="usageLimits" onPress={press}>
          Usage limit
        </ListRow>
        <RadioSelectionList options={[{ value: 'a' }]} onSelect={press} />
        <KvoText accessibilityRole="link" onPress={press}>
          Port 5
        </KvoText>
      </>,
    );
    // Takes the first match in document order, which puts an outer element before a button inside
    // it.
    const [target] = screen.getAllByRole(role);
    // Sends both halves of the key press. A component may act on either of them, but acting on
    // both would count twice.
    fireEvent.keyDown(target, { key });
    fireEvent.keyUp(target, { key });
    expect(press).toHaveBeenCalledTimes(1);
  });

  it('are check boxes where they switch a choice, for the space bar as well', () => {
    const press = vi.fn();
    draw(
      <ListRow isChecked onPress={press}>
        Terrace
      </ListRow>,
    );
    const row = screen.getByRole('checkbox', { name: 'Terrace', checked: true });
    // No key release follows, so the row has to act when the space bar goes down.
    fireEvent.keyDown(row, { key: ' ' });
    expect(press).toHaveBeenCalledOnce();
  });

  it('unfold and fold, and begin open when they can never be opened', () => {
    const change = vi.fn();
    draw(
      <>
        <DropDownRow title="More" onChange={change}>
          <KvoText>Folded</KvoText>
        </DropDownRow>
        <DropDownRow title="Fixed" alwaysExpanded>
          <KvoText>Always there</KvoText>
        </DropDownRow>
      </>,
    );
    expect(screen.queryByText('Folded')).toBeNull();
    fireEvent.click(screen.getByText('More'));
    // A press on the fixed row must not fold it, as the check of its text further down shows.
    fireEvent.click(screen.getByText('Fixed'));
    expect(screen.getByText('Folded')).toBeTruthy();
    expect(screen.getByText('Always there')).toBeTruthy();
    // The callback receives false when the row unfolds, so its argument must not be read as a flag
    // for being open.
    expect(change.mock.calls).toEqual([[false]]);
  });
});
