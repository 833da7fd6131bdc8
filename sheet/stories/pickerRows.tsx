/*
 * Builds example pictures of rows for time spans, dates, segmented choices and network addresses.
 * Small wrapper components hold the state that the pickers need, so that a choice made in a
 * picture is kept and shown. The last entry goes further and clicks a row after mounting, which
 * leaves the date picker open in a browser.
 */
import { IPAddressInputRow, SubnetMaskSelectionRow } from '@korrin/components/addressRows';
import { type DateTimePickerModes, KvoDatePicker } from '@korrin/components/KvoDatePicker';
import { KvoSegmentedControl } from '@korrin/components/KvoSegmentedControl';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { TimePicker } from '@korrin/components/TimePicker';
import { SPACING } from '@korrin/domain/constants';
import { DAY, WEEK } from '@korrin/domain/timespans';
import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { Story } from '../story';

const ignore = () => {};
/**
 * Months count from zero in this constructor, so 4 is May: the 18th, at 9:15 local time. A fixed
 * moment keeps the pictures equal from day to day, and minute 15 fits the rows' 15-minute step.
 */
const opening = new Date(2026, 4, 18, 9, 15);

/** Clicks on its content, so that the picture shows what opens. */
const Pressed = ({ testID, children }: { testID: string; children: ReactNode }) => {
  // Phones have no `document`, so nothing opens there.
  useEffect(
    () => globalThis.document?.querySelector<HTMLElement>(`[data-testid="${testID}"]`)?.click(),
    [testID],
  );
  // The children are rendered as they are, and React puts them in the page before the effect runs,
  // so the lookup can find them. An id that matches nothing ends quietly through the `?.` chain.
  return children;
};

/**
 * The mode doubles as the test id, which is how the last story finds its row by "datetime". Two
 * rows with one mode on a page would share the id, and the lookup takes the first. The mode also
 * picks the text format from the inline table, so a new mode needs an entry there.
 */
const DateRow = ({ mode }: { mode: keyof typeof DateTimePickerModes }) => {
  const [date, setDate] = useState(opening);
  return (
    <KvoDatePicker
      testID={mode}
      accessibilityLabel="Opens"
      mode={mode}
      date={date}
      dateLabel={date}
      format={{ date: 'MMM D, YYYY', time: 'h:mm a', datetime: 'MMM D, YYYY, HH:mm' }[mode]}
      minuteInterval={15}
      onConfirm={setDate}
    />
  );
};

/**
 * The caller's props are spread last and override the state. Passing `timespan={null}` therefore
 * keeps the picker at null whatever is chosen, while a Span without that prop starts at a week and
 * follows the user.
 */
const Span = (props: Partial<Parameters<typeof TimePicker>[0]>) => {
  const [timespan, setTimespan] = useState<number | null>(WEEK.value);
  return <TimePicker timespan={timespan} setTimespan={setTimespan} {...props} />;
};

const stories: Story[] = [
  {
    name: 'timespans',
    draw: () => (
      <View>
        <Span showCustom />
        <Span timespan={null} showCustom />
        <Span timespan={DAY.value} disabled />
      </View>
    ),
  },
  {
    name: 'dates and times',
    draw: () => (
      <View style={{ paddingHorizontal: SPACING.default }}>
        <DateRow mode="date" />
        <DateRow mode="time" />
        <DateRow mode="datetime" />
        <KvoDatePicker onConfirm={ignore} icon={<TavrinIcon name="edit" size="s" />} />
        <KvoDatePicker dateLabel={opening} onConfirm={ignore} disabled />
      </View>
    ),
  },
  {
    name: 'choices side by side',
    // One index drives both controls, so a tap in either moves the other. It starts at 1, which is
    // "Day" above and "Static IP" below, since the radio values are the array positions 0 and 1.
    draw: () => {
      const [chosen, setChosen] = useState(1);
      return (
        <View style={{ paddingHorizontal: SPACING.default }}>
          <KvoSegmentedControl
            values={['2 hours', 'Day', 'Week', 'Month']}
            selectedIndex={chosen}
            onTabPress={setChosen}
          />
          <RadioSelectionRow
            title="Type"
            formHorizontal
            options={['DHCP', 'Static IP'].map((label, value) => ({ label, value }))}
            selectedValue={chosen}
            onSelect={setChosen}
          />
        </View>
      );
    },
  },
  {
    name: 'addresses',
    draw: () => (
      <View>
        <IPAddressInputRow title="Gateway" cidrAddress="192.168.128.1" leaveEditableBlank={false} />
        <IPAddressInputRow title="IP Address" cidrAddress="192.168.128.0/24" />
        <SubnetMaskSelectionRow onApplySubnetMask={ignore} />
      </View>
    ),
  },
  {
    name: 'picking a date and a time',
    alone: true,
    // `Pressed` needs the same id that `DateRow` takes from its mode; change one and the other has
    // to follow.
    draw: () => (
      <Pressed testID="datetime">
        <DateRow mode="datetime" />
      </Pressed>
    ),
  },
];

export default stories;
