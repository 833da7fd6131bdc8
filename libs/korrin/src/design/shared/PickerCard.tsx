/*
 * Puts a picker behind a list row: the row shows the label of the current choice, and a press
 * opens the sheet with the options. The base card doesn't store the choice; it reports the new
 * value and shows the option that it is given. Two variants build on it: one that supplies a
 * default title, and one for timespans, which makes its own options and works on either the
 * caller's value or the shared one in the store.
 */
import { defaultTimespans } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { useAppDispatch } from '@korrin/store/hooks';
import { setGlobalTimespan, useGlobalTimespan } from '@korrin/store/session';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BottomSheetMethods } from '../BottomSheet';
import { Icon } from '../Icon';
import { List } from '../List';
import { Text } from '../Text';
import { useTheme } from '../theme';
import { OptionPicker, type PickerOption, type PickerProps } from './OptionPicker';

/**
 * The ref is left out because the card needs its own to open the sheet.
 */
export interface PickerCardProps<Value> extends Omit<PickerProps<Value>, 'ref'> {
  title?: string;
  /** Shown when there is nothing to choose from. */
  emptyTitle?: string;
  rightAccessory?: ReactNode;
  disabled?: boolean;
}

const contentHeight = ['CONTENT_HEIGHT'];

/** A row that shows the chosen option. Pressing it opens the picker. */
const Card = <Value,>({
  options = [],
  onSelectOption,
  selectedOption,
  title,
  emptyTitle,
  rightAccessory,
  testID,
  snapPoints = contentHeight,
  disabled = false,
}: PickerCardProps<Value>) => {
  const picker = useRef<BottomSheetMethods>(null);
  const { Size2xs } = useTheme();
  // Without options the sheet isn't rendered at all, and without an `emptyTitle` neither is a row.
  if (options.length === 0) {
    return emptyTitle ? (
      <List testID="EMPTY_PICKER_CARD">
        <List.Item title={emptyTitle} />
      </List>
    ) : null;
  }
  // The sheet opens solely through the ref in the row's press handler, so leaving out that handler
  // is enough to disable the card.
  return (
    <>
      <List testID={testID}>
        <List.Item
          title={title || I18n.t('PICKER_TITLE')}
          onPress={disabled ? undefined : () => picker.current?.present()}
          rightAccessory={
            <View style={[styles.choice, { gap: Size2xs }]}>
              <View style={styles.label}>
                <Text
                  size="p2"
                  numberOfLines={1}
                  color={disabled ? 'interact.text.disabled' : 'interact.text.base'}
                >
                  {selectedOption?.label}
                </Text>
              </View>
              {rightAccessory}
            </View>
          }
        />
      </List>
      <OptionPicker
        ref={picker}
        options={options}
        selectedOption={selectedOption}
        onSelectOption={onSelectOption}
        snapPoints={snapPoints}
      />
    </>
  );
};

/**
 * The props come after the default title, so a given title replaces it.
 */
const FilterCard = <Value,>(props: PickerCardProps<Value>) => (
  <Card title={I18n.t('PICKER_TITLE')} {...props} />
);

export interface TimespanCardProps {
  title?: string;
  /** In seconds. Without it, the card shows and changes the timespan that all screens share. */
  currentCustomTimespan?: number;
  /**
   * Called only if `currentCustomTimespan` is set; otherwise the choice goes to the store.
   */
  onCustomTimespanChange?: (timespan: number) => void;
}

const TimespanCard = ({ title, currentCustomTimespan, onCustomTimespanChange }: TimespanCardProps) => {
  const dispatch = useAppDispatch();
  const globalTimespan = useGlobalTimespan();
  // With `||`, a custom timespan of 0 counts as absent, just as it does when a choice is written
  // below.
  const current = currentCustomTimespan || globalTimespan;
  const options: PickerOption<number>[] = Object.values(defaultTimespans).map(({ label, value }) => ({
    label: I18n.t(label),
    value,
  }));
  // A timespan that isn't among the defaults finds no option, so the row shows an empty label and
  // the sheet ticks nothing.
  const known = options.find(({ value }) => value === current);
  return (
    <Card
      title={title}
      testID="TIMEPICKER_CARD"
      options={options}
      selectedOption={{
        value: current,
        label: known ? I18n.t('TIMEPICKER_PAST_TIMESPAN', { timespan: known.label }) : '',
      }}
      onSelectOption={(timespan) => {
        // This has to be the same test as for `current`, or the card would show one timespan and
        // change the other.
        if (currentCustomTimespan) onCustomTimespanChange?.(timespan);
        else dispatch(setGlobalTimespan(timespan));
      }}
      rightAccessory={title ? undefined : <Icon name="Clock" color="interact.text.base" size={18} />}
    />
  );
};

// A long label is cut off, so that it doesn't push the arrow out of the row.
const styles = StyleSheet.create({
  choice: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  label: { flexShrink: 1 },
});

export const PickerCard = Object.assign(Card, { Filter: FilterCard, Time: TimespanCard });
