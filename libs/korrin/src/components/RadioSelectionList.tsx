/*
 * Draws a group of options, each with a radio button and a text that can both be pressed. The list
 * keeps no selection of its own: a press goes through `select` to `onSelect` with the option's
 * value and index, and the look changes once the parent passes a new `selectedValue`. From that
 * value the list works out which option is chosen and which is the entry, and hands both down.
 * Button and text share their vertical margins, so that they stay level.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { movedByArrows } from '@korrin/design/pressKeys';
import { SPACING } from '@korrin/domain/constants';
import { appSelect, platformSelect } from '@korrin/platform/build';
import { VEXLOR_SANS_FONT } from '@korrin/tokens/fonts';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import {
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableWithoutFeedback,
  View,
  type ViewStyle,
} from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { KvoText } from './KvoText';
import { RadioButton } from './RadioButton';

export interface RadioOption<Value> {
  value: Value;
  label?: string;
  sublabel?: string | null;
  /**
   * A disabled option takes no presses on its text, is passed over as the entry, and looks faded
   * unless `isFaded` says otherwise.
   */
  disabled?: boolean;
  /** Looks disabled, yet can be pressed to learn why. */
  isFaded?: boolean;
  /** Draws something below the option's texts, such as a field. */
  textInputComponent?: () => ReactNode;
  /**
   * With a help topic, the label shares its line with a help button.
   */
  context?: Features;
}

interface RadioStyles {
  /** The style of each option's text, and of the button beside a text of several lines. */
  radioStyle?: StyleProp<ViewStyle>;
  /** The style of each option's label. */
  radioTextStyle?: StyleProp<TextStyle>;
}

/**
 * The value is left out because the text never needs it, which also spares this component a type
 * parameter.
 */
interface RadioTextContainerProps extends RadioStyles, Omit<RadioOption<unknown>, 'value'> {
  onPress: () => void;
  testID?: string;
}

/**
 * `isFaded` falls back to `disabled`, so a disabled option fades by itself. Setting `isFaded`
 * alone changes only the look, and the press still reaches `onPress`.
 */
const RadioTextContainer = ({
  label,
  sublabel,
  onPress,
  textInputComponent,
  radioStyle,
  radioTextStyle,
  disabled = false,
  isFaded = disabled,
  context,
  testID,
}: RadioTextContainerProps) => {
  const { text } = useThemeColors();
  const labelText = (
    <KvoText screenStyles={[styles.label, radioTextStyle, isFaded && text.disabled]}>{label}</KvoText>
  );
  // The text is a second place to press for the same option. It can't be focused, so the keyboard
  // doesn't stop at it besides the radio button.
  return (
    <TouchableWithoutFeedback onPress={onPress} disabled={disabled} focusable={false}>
      <View style={[styles.text, radioStyle]} testID={testID}>
        {context ? (
          <View style={styles.labelLine}>
            {labelText}
            <ContextHelp context={context} />
          </View>
        ) : (
          labelText
        )}
        {sublabel && <KvoText screenStyles={[styles.sublabel, text.subheader]}>{sublabel}</KvoText>}
        {textInputComponent?.()}
      </View>
    </TouchableWithoutFeedback>
  );
};

export interface RadioFormItemProps<Value> extends RadioStyles {
  radioItem: RadioOption<Value>;
  index: number;
  onSelect?(value: Value, index: number): void;
  selected: boolean;
  /**
   * Set by the list for one option at most.
   */
  isEntry?: boolean;
  testID?: string;
}

export const RadioFormItem = <Value,>({
  radioItem,
  index,
  onSelect,
  selected,
  isEntry,
  testID,
  radioStyle,
  radioTextStyle,
}: RadioFormItemProps<Value>) => {
  // The value is split off here, so that the rest can be spread into the text container, whose
  // props don't include it.
  const { value, ...texts } = radioItem;
  const select = () => onSelect?.(value, index);
  // A sublabel or a field makes the text higher than one line, and a centred button would then sit
  // below the label. It moves to the top instead and takes the same vertical margin as the text:
  // `radioStyle` if given, else `textMargin`. An empty sublabel doesn't count.
  const isTall = Boolean(texts.sublabel || texts.textInputComponent);
  return (
    <View style={styles.item} testID={testID}>
      <RadioButton
        selected={selected}
        onPress={select}
        disabled={texts.disabled}
        label={texts.label}
        isEntry={isEntry}
        style={isTall && [styles.atTop, radioStyle ?? styles.textMargin]}
      />
      <RadioTextContainer
        {...texts}
        onPress={select}
        testID={testID}
        radioStyle={radioStyle}
        radioTextStyle={radioTextStyle}
      />
    </View>
  );
};

export interface RadioSelectionListProps<Value> extends RadioStyles {
  options?: readonly RadioOption<Value>[];
  selectedValue?: Value | null;
  /** Also called when the chosen option is pressed again. */
  onSelect?(value: Value, index: number): void;
  /** Called with the position of the chosen option. */
  onSelectedLayout?(event: LayoutChangeEvent): void;
  /**
   * Puts the options side by side with equal shares of the width, instead of one on each line.
   */
  formHorizontal?: boolean;
  /**
   * Must give each option a different key. The default turns the value into a string, so objects
   * would all become "[object Object]", and 1 and "1" would collide.
   */
  keyExtractor?(option: RadioOption<Value>): string | number;
  screenStyles?: StyleProp<ViewStyle>;
  /**
   * Also the stem of the options' IDs: with "band", the chosen option at index 2 gets "band -
   * 2.SELECTED", so an option's ID changes with the selection.
   */
  testID?: string;
}

/** A list of options with radio buttons. */
export const RadioSelectionList = <Value,>({
  options = [],
  selectedValue,
  onSelect,
  onSelectedLayout,
  formHorizontal = false,
  keyExtractor = ({ value }) => String(value),
  screenStyles,
  radioStyle,
  radioTextStyle,
  testID,
}: RadioSelectionListProps<Value>) => {
  // The entry is the chosen option if it can be pressed, else the first one that can. With A
  // disabled and B and C open, choosing C makes C the entry, while choosing A makes it B. If all
  // are disabled, there is none.
  const open = options.filter(({ disabled }) => !disabled);
  const entry = open.find(({ value }) => value === selectedValue) ?? open[0];
  return (
    <View
      {...movedByArrows}
      role="radiogroup"
      testID={testID}
      style={[styles.form, formHorizontal && styles.row, screenStyles]}
    >
      {options.map((option, index) => {
        // Compared by identity, so an object must be the very one in `options`, not an equal copy.
        const selected = option.value === selectedValue;
        return (
          <View
            key={keyExtractor(option)}
            style={formHorizontal ? styles.share : styles.line}
            onLayout={selected ? onSelectedLayout : undefined}
          >
            <RadioFormItem
              radioItem={option}
              index={index}
              selected={selected}
              isEntry={option === entry}
              onSelect={onSelect}
              testID={testID && `${testID} - ${index}${selected ? '.SELECTED' : ''}`}
              radioStyle={radioStyle}
              radioTextStyle={radioTextStyle}
            />
          </View>
        );
      })}
    </View>
  );
};

/**
 * Kept apart from the style sheet because it is used twice there: inside `text`, and alone for the
 * button of a tall option. Changing only one of them would put button and label out of line.
 */
const textMargin = { marginVertical: appSelect({ lumo: 26, enterprise: SPACING.default }) };

const styles = StyleSheet.create({
  form: { alignItems: 'flex-start' },
  row: { flexDirection: 'row' },
  line: { width: '100%' },
  share: { flex: 1 },
  item: { flexDirection: 'row', alignItems: 'center', width: '100%' },
  atTop: { alignSelf: 'flex-start' },
  textMargin,
  text: { flex: 1, marginLeft: SPACING.default, ...textMargin },
  labelLine: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    ...platformSelect<ViewStyle>({ ios: { marginVertical: -SPACING.small }, android: {}, web: {} }),
  },
  label: { ...VEXLOR_SANS_FONT, fontSize: normalizedFontSize(16), flexShrink: 1 },
  sublabel: {
    ...VEXLOR_SANS_FONT,
    fontSize: normalizedFontSize(13),
    marginTop: SPACING.small,
    marginRight: SPACING.large,
    color: LEGACY_COLORS.secondaryTextColor,
  },
});

export default RadioSelectionList;
