// @vitest-environment jsdom
import { recordedEvents } from '@korrin/platform/analytics';
import { lumoLegacyLightTheme as theme } from '@korrin/tokens/themes';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { mapSpacingPropsToStyles } from './Box';
import { Button } from './Button';
import { Card } from './Card';
import { Collapse } from './Collapse';
import { Input } from './Input';
import { List } from './List';
import { Modal } from './Modal';
import { Numeral } from './Numeral';
import { getScreenStyles } from './Screen';
import { Heading, Text } from './Text';
import { Toggle } from './Toggle';
import { ViewSwitcher } from './ViewSwitcher';

/**
 * Vitest moves vi.mock above the imports, so the object that its factory returns must be created
 * in vi.hoisted to exist by then.
 */
const clipboard = vi.hoisted(() => ({ setString: vi.fn(async (_text: string) => {}) }));
vi.mock('@korrin/platform/clipboard', () => clipboard);

// Without this, elements of an earlier test would stay on the page, and queries for a single
// element could find several.
afterEach(cleanup);

const eventNames = () => recordedEvents().map(({ name }) => name);

describe('spacing', () => {
  // toEqual treats an undefined key like a missing one. The undefined padding may therefore stay
  // in the style as undefined, but must not become 0 as 'none' does.
  it('tells "none" from nothing at all', () => {
    expect(mapSpacingPropsToStyles({ gap: 'none', padding: undefined, testID: 'X' }, theme)).toEqual({
      style: { gap: 0 },
      rest: { testID: 'X' },
    });
  });

  // Naming only the top replaces the whole vertical default, so paddingVertical disappears while
  // the horizontal padding and the gap stay. Without default padding, only the given gap is left.
  it.each([
    [{}, true, { paddingHorizontal: 16, paddingVertical: 16, gap: 12 }],
    [{ paddingTop: 'none' }, true, { paddingHorizontal: 16, paddingTop: 0, gap: 12 }],
    [{ gap: 'none' }, false, { gap: 0 }],
  ] as const)('of a screen with %o and default padding %s is %o', (props, addDefaultPadding, style) => {
    expect(getScreenStyles(props, addDefaultPadding, theme).style).toEqual(style);
  });
});

describe('Text', () => {
  it('leaves to a run inside it what the run does not name', () => {
    render(
      <Text>
        Eleven guests, <Text weight="bold">two new</Text>
      </Text>,
    );
    const paragraph = getComputedStyle(screen.getByText(/Eleven/));
    expect([paragraph.fontSize, paragraph.lineHeight, paragraph.fontWeight]).toEqual(['14px', '20px', '400']);
    // This compares the complete inline style. If the inner run also set its default size or line
    // height, it would override what it should inherit from the paragraph.
    expect(screen.getByText('two new').style.cssText).toBe('font-weight: 700;');
  });

  it('draws the smallest heading in capitals', () => {
    render(<Heading size="h4">Details</Heading>);
    const { textTransform, letterSpacing } = getComputedStyle(screen.getByText('Details'));
    expect([textTransform, letterSpacing]).toEqual(['uppercase', '1px']);
  });
});

describe('presses', () => {
  it('are logged before the handler runs, in the order of the configuration', () => {
    const seen: string[][] = [];
    const analytics = [
      { event: ['onPress', 'onLongPress'], eventName: 'first' },
      { event: 'onChange', eventName: 'never' },
      { event: 'onPress', eventName: 'second' },
    ] as const;
    // The handler notes the last two event names at the moment it runs, so events logged after it
    // would be missing from the note.
    render(<Card testID="CARD" analytics={analytics} onPress={() => seen.push(eventNames().slice(-2))} />);
    fireEvent.click(screen.getByTestId('CARD'));
    expect(seen).toEqual([['first', 'second']]);
  });

  it('of a button are logged without a handler, but not while it loads', () => {
    const analytics = { event: 'onPress', eventName: 'saved' } as const;
    const { rerender } = render(<Button text="Save" analytics={analytics} loading />);
    fireEvent.click(screen.getByRole('button'));
    const before = eventNames().length;
    // No handler is passed here, so the event depends on the analytics configuration alone.
    rerender(<Button text="Save" analytics={analytics} />);
    fireEvent.click(screen.getByRole('button'));
    expect(eventNames().slice(before)).toEqual(['saved']);
  });

  // The pressed option is 'Day' and the configured view is 'x'. The handler must still get 'Day',
  // while the event keeps 'x'.
  it('let a configured parameter win over the control', () => {
    const onChange = vi.fn();
    const analytics = { event: 'onChange', eventName: 'view', params: { view: 'x' } } as const;
    render(<ViewSwitcher options={['Day', 'Week']} value="Day" onChange={onChange} analytics={analytics} />);
    fireEvent.click(screen.getByTestId('Day_view'));
    expect(onChange).toHaveBeenCalledWith('Day');
    expect(recordedEvents().at(-1)).toMatchObject({ name: 'view', params: { view: 'x' } });
  });
});

// When a press starts and ends on different elements, the browser sends the click to their common
// ancestor. A dialog that closes on any click arriving there would close by mistake, for example
// after selecting text.
it('keeps a dialog open when the mouse is pressed inside and let go beside it', async () => {
  const user = userEvent.setup();
  const close = vi.fn();
  render(<Modal visible title="Delete guest?" onClose={close} />);
  const title = screen.getByText('Delete guest?');
  // The area beside the dialog is found by its position, three levels above the title and then the
  // first child. A change to the nesting of Modal also needs a change here.
  const beside = title.parentElement?.parentElement?.parentElement?.firstElementChild as Element;
  await user.pointer([
    { keys: '[MouseLeft>]', target: title },
    { keys: '[/MouseLeft]', target: beside },
  ]);
  expect(close).not.toHaveBeenCalled();
  // A press that both starts and ends beside the dialog must close it, and only once.
  await user.click(beside);
  expect(close).toHaveBeenCalledOnce();
});

it('shows one placeholder for all contents of a loading card', () => {
  const { container } = render(
    <Card loading>
      Plain text
      <Card.Header title="Clients" />
      <Card.Content>One</Card.Content>
      <Card.Well>Two</Card.Well>
    </Card>,
  );
  // Four children lead to only two busy elements, so the parts don't each draw a placeholder of
  // their own.
  expect(container.querySelectorAll('[aria-busy=true]')).toHaveLength(2);
  expect(container.textContent).toBe('');
});

describe('a number field', () => {
  // The parent keeps only the number and passes it back, as a real form would. This is what could
  // overwrite the typed text.
  const Field = ({ onNumber }: { onNumber: (value: number) => void }) => {
    const [value, setValue] = useState(5);
    return (
      <Input
        testID="FIELD"
        value={value}
        onChangeText={(next) => {
          setValue(next);
          onNumber(next);
        }}
      />
    );
  };

  it('hands out numbers and keeps showing what was typed', () => {
    const onNumber = vi.fn();
    render(<Field onNumber={onNumber} />);
    const field = screen.getByTestId<HTMLInputElement>('FIELD');
    // Each text is read back after the parent has rendered again. For '1.' the parent holds 1, so
    // a field that showed the bare number would lose the point and nobody could type 1.5.
    const shown = ['57', '1.', '', '1x', '12'].map((text) => {
      fireEvent.change(field, { target: { value: text } });
      return field.value;
    });
    expect(shown).toEqual(['57', '1.', '', '1x', '12']);
    // An empty field gives 0 and a text that is no number gives NaN, so callers must expect both.
    expect(onNumber.mock.calls.flat()).toEqual([57, 1, 0, Number.NaN, 12]);
  });
});

it('empties a field whose value goes away', () => {
  const { rerender } = render(<Input testID="FIELD" value="Bar" />);
  // If null reached the element as undefined, React would no longer control the field, and 'Bar'
  // would stay in it.
  rerender(<Input testID="FIELD" value={null} />);
  expect(screen.getByTestId<HTMLInputElement>('FIELD').value).toBe('');
});

// 'Café' has 4 characters and 'Garden' has 6. A caret position kept from typing and restored on
// focus would destroy the selection of the whole new text.
it('leaves the selection alone in a field that has got another value since it was typed in', () => {
  const Field = () => {
    const [value, setValue] = useState('Bar');
    return (
      <>
        <Input testID="FIELD" value={value} onChangeText={setValue} />
        <Button text="Load" onPress={() => setValue('Garden')} />
      </>
    );
  };
  render(<Field />);
  const field = screen.getByTestId<HTMLInputElement>('FIELD');
  act(() => field.focus());
  fireEvent.change(field, { target: { value: 'Café' } });
  // The field must lose focus first, since focusing a field that already has it sends no focus
  // event.
  act(() => field.blur());
  fireEvent.click(screen.getByText('Load'));
  field.select();
  act(() => field.focus());
  expect(field.value.slice(field.selectionStart ?? 0, field.selectionEnd ?? 0)).toBe('Garden');
});

describe('rows', () => {
  // The fake clock must be in place before the mouse goes down, or the timer of the press would
  // run on the real one. The real clock returns at the end for the tests that follow.
  const hold = (row: HTMLElement) => {
    vi.useFakeTimers();
    fireEvent.mouseDown(row, { button: 0, buttons: 1 });
    vi.advanceTimersByTime(1000);
    fireEvent.mouseUp(row);
    vi.useRealTimers();
  };

  // The copied text can differ from the shown one: 0 is copied as '0' although the row doesn't
  // show it, and copyableValue is copied without being shown. A list of values copies nothing.
  it.each([
    ['a text', { value: '10.0.0.12' }, ['10.0.0.12']],
    ['a nought, which is not shown', { value: 0 }, ['0']],
    ['no list', { value: ['10.0.0.12', '10.0.0.13'] }, []],
    ['what is not shown', { copyableValue: 'secret' }, ['secret']],
    ['nothing if told so', { value: 'x', copyable: false }, []],
  ])('copy %s on a long press', (_, props, copied) => {
    // All cases share one mock, so calls from the case before must be removed first.
    clipboard.setString.mockClear();
    render(<List.Item title="Address" {...props} />);
    hold(screen.getByText('Address'));
    expect(clipboard.setString.mock.calls.flat()).toEqual(copied);
  });

  // The switch is inside the row, so its click would normally bubble up and press the row too. The
  // role query also checks that the switch takes its name from the row's title.
  it('are not pressed by the switch that they hold, which has their name', () => {
    const onPress = vi.fn();
    const onValueChange = vi.fn();
    const toggle = <Toggle onValueChange={onValueChange} />;
    render(<List.Item title="Guest network" onPress={onPress} rightAccessory={toggle} />);
    fireEvent.click(screen.getByRole('switch', { name: 'Guest network' }));
    expect(onValueChange).toHaveBeenCalledWith(true);
    expect(onPress).not.toHaveBeenCalled();
  });
});

describe('sections', () => {
  // Looks for the bodies in the page, so a closed section must remove its body and not just hide
  // it.
  const openBodies = () => ['One', 'Two', 'Three'].filter((body) => screen.queryByText(body));
  // The false stands for a section left out by a condition. It must not take an index: with [0,
  // 2], the third section opens, whereas counting the false would open the second.
  const sections = [
    <Collapse key="1" title="First">
      <Text>One</Text>
    </Collapse>,
    false,
    <Collapse key="2" title="Second">
      <Text>Two</Text>
    </Collapse>,
    <Collapse key="3" title="Third">
      <Text>Three</Text>
    </Collapse>,
  ];

  it('of a group open by themselves', () => {
    render(<Collapse.Group initialOpenIndexes={[0, 2]}>{sections}</Collapse.Group>);
    expect(openBodies()).toEqual(['One', 'Three']);
    fireEvent.click(screen.getByText('First'));
    expect(openBodies()).toEqual(['Three']);
  });

  it('of an accordion close each other', () => {
    render(<Collapse.AccordionGroup initialOpenIndex={1}>{sections}</Collapse.AccordionGroup>);
    fireEvent.click(screen.getByText('First'));
    expect(openBodies()).toEqual(['One']);
    // A second press closes the open section, so an accordion may have none open.
    fireEvent.click(screen.getByText('First'));
    expect(openBodies()).toEqual([]);
  });
});

// 0 is a value and is written, while a missing value or NaN becomes '-' with the unit kept. With
// showNoData off, nothing is written, not even the unit. Percentages are given as fractions and
// rounded, so 0.456 becomes 46%.
it.each([
  [<Numeral key="" value={0} units="GB" />, '0GB'],
  [<Numeral key="" units="GB" />, '-GB'],
  [<Numeral key="" value={0} units="GB" showNoData={false} />, ''],
  [<Numeral.Percent key="" value={0.456} />, '46%'],
  [<Numeral.Percent key="" value={Number.NaN} />, '-%'],
  [<Numeral.Time key="" value={3} units="minute" />, '3m'],
])('writes figure %#', (figure, text) => {
  expect(render(figure).container.textContent).toBe(text);
});
