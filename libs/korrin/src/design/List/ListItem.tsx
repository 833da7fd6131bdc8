/*
 * Draws one row of a list: title and description on the left, value and accessory on the right,
 * and optional content below. `ListItem` handles presses, analytics and copying, and leaves the
 * layout to `ListItemInternal`, which only learns whether the row is pressable. `RadioListItem`
 * builds on `ListItem` and puts a radio button in the left accessory. `RowTitleContext` hands the
 * title to whatever is drawn inside the row.
 */
import type { ReactNode } from 'react';
import { type PressableProps, View, type ViewProps } from 'react-native';
import { Box } from '../Box';
import { Icon } from '../Icon';
import { PressArea } from '../PressArea';
import { RadioButton } from '../RadioButton';
import { RowTitleContext } from '../rowTitle';
import { Text } from '../Text';
import { type AnalyticsConfig, useAnalytics } from '../useAnalytics';
import { copyValue } from './copyValue';

type OnPress = Exclude<PressableProps['onPress'], null>;

export interface ListItemProps extends Omit<ViewProps, 'style' | 'children'> {
  title?: string;
  description?: string | readonly string[];
  value?: ReactNode | readonly string[];
  children?: ReactNode;
  /**
   * The last row of a card draws no divider.
   */
  last?: boolean;
  leftAccessory?: ReactNode;
  rightAccessory?: ReactNode;
  /**
   * Hides only the caret. The row can still be pressed.
   */
  hidePressable?: boolean;
  minHeight?: number;
  onPress?: OnPress;
  onLongPress?: OnPress;
  analytics?: AnalyticsConfig;
  /**
   * On unless set to false: a long press then copies the row's value.
   */
  copyable?: boolean;
  copyableValue?: string | number;
  /** Set this for a row that is one of several options. */
  selected?: boolean;
  /** A control inside the row does what a press on the row does, so the keyboard and screen readers skip the row itself. */
  isSpokenFor?: boolean;
}

/**
 * An array of strings becomes one line per string, and any other content stays a single line.
 * `['a', 'b']` gives two lines, an element gives one.
 */
const linesOf = (content: ReactNode | readonly string[]): ReactNode[] => {
  if (!content) return [];
  return Array.isArray(content) && typeof content[0] === 'string' ? content : [content];
};

const ACCESSORY_HEIGHT = 22;

/**
 * An estimate of a letter's width, not a measurement. `roomFor('Serial number')` finds 6 letters
 * in the longest word and returns 60. A word of 20 letters is capped at 13 and returns 130, and a
 * missing title returns 0.
 */
const LETTER_WIDTH = 10;
/** Longer words may be broken, since a name without spaces can be longer than the row. */
const LONGEST_WHOLE = 13;

/** The width that the title keeps beside a long value: that of its longest word, so that the word isn't broken. */
const roomFor = (title = ''): number =>
  Math.min(LONGEST_WHOLE, Math.max(...title.split(/\s/).map(({ length }) => length))) * LETTER_WIDTH;

interface RowProps
  extends Omit<
    ListItemProps,
    'onPress' | 'onLongPress' | 'analytics' | 'copyable' | 'copyableValue' | 'selected' | 'isSpokenFor'
  > {
  /**
   * Stands in for the press handlers, which stay in `ListItem`. Here it only decides whether the
   * caret is drawn.
   */
  pressable: boolean;
}

/**
 * With `children`, both the divider and `minHeight` move from the row to the box below it, so that
 * the line is drawn under the whole item and not between its two parts.
 */
export const ListItemInternal = ({
  title,
  description,
  value,
  children,
  last = false,
  leftAccessory,
  rightAccessory,
  hidePressable = false,
  minHeight,
  pressable,
  ...others
}: RowProps) => {
  const hasCaret = pressable && !hidePressable;
  const hasValue = value !== undefined && value !== null;
  return (
    <RowTitleContext value={title}>
      <Box flexDirection="row" padding="sm" paddingRight="none" paddingBottom="none" gap="xs">
        {leftAccessory ? (
          <Box minHeight={ACCESSORY_HEIGHT} justifyContent="center" alignSelf="flex-start">
            {leftAccessory}
          </Box>
        ) : null}
        <Box
          {...others}
          flex={1}
          flexDirection="row"
          paddingBottom="sm"
          paddingRight="sm"
          gap="xs"
          bottomDividerBorder={!last && !children}
          minHeight={children ? undefined : minHeight}
        >
          <View
            style={{
              flex: 1,
              minWidth: hasValue ? roomFor(title) : 0,
              justifyContent: value === undefined ? 'center' : 'flex-start',
            }}
          >
            {title ? <Text size="p1">{title}</Text> : null}
            {linesOf(description).map((line, index) => (
              <Text key={index} size="p3" color="light">
                {line}
              </Text>
            ))}
          </View>
          {(hasValue || rightAccessory || hasCaret) && (
            <View style={{ maxWidth: '70%', flexShrink: hasValue ? 1 : 0 }}>
              <Box flexDirection="row" gap="xs">
                {hasValue && (
                  <View style={{ flexShrink: 1 }}>
                    {linesOf(value).map((line, index) => (
                      <Text key={index} size="p1" color="light" textAlign="right">
                        {line}
                      </Text>
                    ))}
                  </View>
                )}
                {(rightAccessory || hasCaret) && (
                  // A long value gets narrower, so that the accessory beside it keeps its width.
                  <View style={{ flexShrink: hasValue ? 0 : 1 }}>
                    <Box minHeight={ACCESSORY_HEIGHT} flexDirection="row" alignItems="center" gap="2xs">
                      {rightAccessory}
                      {hasCaret && <Icon name="CaretRight" size={22} />}
                    </Box>
                  </View>
                )}
              </Box>
            </View>
          )}
        </Box>
      </Box>
      {children ? (
        <Box
          marginLeft="sm"
          paddingRight="sm"
          paddingBottom="sm"
          minHeight={minHeight}
          bottomDividerBorder={!last}
        >
          {children}
        </Box>
      ) : null}
    </RowTitleContext>
  );
};

export const ListItem = ({
  onPress,
  onLongPress,
  analytics,
  copyable = true,
  copyableValue,
  isSpokenFor = false,
  selected,
  ...row
}: ListItemProps) => {
  // One logger serves both kinds of press, and the event name tells them apart.
  const log = useAnalytics(analytics);
  const { value } = row;
  // A plain text or number is copied as it is. Any other value, such as an element or an array of
  // lines, can only be copied if the caller passes `copyableValue`.
  const copied =
    copyableValue ?? (typeof value === 'string' || typeof value === 'number' ? value : undefined);

  // Stays undefined without `onPress`, because `PressArea` treats an area without a handler as
  // plain content.
  const press: OnPress =
    onPress &&
    ((event) => {
      log('onPress');
      onPress(event);
    });
  // Passed on even if the row has no handlers, so that a row that only shows a value can still be
  // copied. The explicit comparisons let the number 0 be copied, while an empty string isn't.
  // Copying doesn't replace the caller's `onLongPress`, which runs as well.
  const longPress: OnPress = (event) => {
    if (copyable && copied !== undefined && copied !== '') copyValue(copied);
    if (!onLongPress) return;
    log('onLongPress');
    onLongPress(event);
  };
  return (
    <PressArea
      onPress={press}
      onLongPress={longPress}
      accessible={Boolean(onPress) && !isSpokenFor}
      selected={selected}
    >
      <ListItemInternal {...row} pressable={Boolean(onPress)} />
    </PressArea>
  );
};

/**
 * The omitted props are those that `RadioListItem` sets itself.
 */
export interface RadioListItemProps<Value>
  extends Omit<ListItemProps, 'onPress' | 'leftAccessory' | 'hidePressable' | 'isSpokenFor'> {
  radioValue: Value;
  checkedRadioValue?: Value | null;
  onRadioValueChange?: (value: Value) => void;
}

/**
 * The row and its radio button report the same value, so a press anywhere in the row selects the
 * option. `isSpokenFor` leaves the button as the one control for the keyboard and screen readers,
 * and `testID` goes to the button too. A press on the row reports its value even if it is already
 * checked.
 */
export const RadioListItem = <Value,>({
  radioValue,
  checkedRadioValue,
  onRadioValueChange,
  testID,
  ...row
}: RadioListItemProps<Value>) => (
  <ListItem
    {...row}
    hidePressable
    isSpokenFor
    onPress={() => onRadioValueChange?.(radioValue)}
    leftAccessory={
      <RadioButton
        testID={testID}
        value={radioValue}
        checkedValue={checkedRadioValue}
        onValueChange={onRadioValueChange}
      />
    }
  />
);
