// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { Icon } from './Icon';
import { Input } from './Input';
import { List } from './List';
import { SearchBar } from './SearchBar';
import { Text } from './Text';
import { Toggle } from './Toggle';
import { Heading } from './Text';
import { Tag } from './Tag';
import { ViewSwitcher } from './ViewSwitcher';
afterEach(cleanup);
it('icon in text', () => {
  // The spy still passes the messages on to the real console, and keeps them for the output below.
  const error = vi.spyOn(console, 'error');
  render(<Text>a <Icon name="Check" /> <Tag>x</Tag><>frag</></Text>);
  console.log(error.mock.calls.map((c) => c.join(' ').slice(0, 200)), document.body.innerHTML.slice(0, 600));
});
it('value to null', () => {
  const error = vi.spyOn(console, 'error');
  const { rerender } = render(<Input testID="F" value="abc" onChangeText={() => {}} errored />);
  // The same DOM field goes from "abc" to null. React treats a null value as uncontrolled and
  // would leave the old text in the field, so `Input` has to turn null into an empty text.
  rerender(<Input testID="F" value={null} onChangeText={() => {}} errored />);
  expect(screen.getByTestId<HTMLInputElement>('F').value).toBe('');
  expect(screen.getByTestId<HTMLInputElement>('F').getAttribute('aria-invalid')).toBe('true');
  rerender(<SearchBar testID="G" value="abc" onChangeText={() => {}} />);
  // The same for `undefined`, which React also takes as uncontrolled.
  rerender(<SearchBar testID="G" value={undefined} onChangeText={() => {}} />);
  expect(screen.getByTestId<HTMLInputElement>('G').value).toBe('');
  console.log(error.mock.calls.map((c) => c.join(' ').slice(0, 300)));
});
it('toggle in row', () => {
  const onPress = vi.fn();
  const change = vi.fn();
  // The toggle gets no label of its own, yet it is found by the row's title below.
  render(<List.Item title="Guest network" onPress={onPress} rightAccessory={<Toggle onValueChange={change} />} />);
  fireEvent.click(screen.getByRole('switch', { name: 'Guest network' }));
  expect(change).toHaveBeenCalledTimes(1);
  // The switch lies inside a row that can be pressed, and its press must not count as one on the
  // row.
  expect(onPress).not.toHaveBeenCalled();
  // `fireEvent.keyDown` sends no click after it, unlike a browser's Enter on a button, so the
  // second change comes from handling the key itself.
  fireEvent.keyDown(screen.getByRole('switch'), { key: 'Enter' });
  expect(change).toHaveBeenCalledTimes(2);
});
it('radio row', () => {
  const change = vi.fn();
  render(<List.RadioItem title="NAT" radioValue="a" onRadioValueChange={change} testID="R" />);
  fireEvent.click(screen.getByRole('radio', { name: 'NAT' }));
  expect(change).toHaveBeenCalledTimes(1);
  // A press on the title has to choose the row as well, once per press.
  fireEvent.click(screen.getByText('NAT'));
  expect(change).toHaveBeenCalledTimes(2);
  expect(screen.queryByRole('button')).toBeNull();
});
