/*
 * Offers a list of values in a modal, as a wheel on iOS and as radio buttons elsewhere, and a row
 * that shows the current choice together with that modal. Turning the wheel or pressing an option
 * changes only a pending value; the button hands it to `onValueSelect`. The modal never hides
 * itself: its owner must change `visible` after a choice or an exit. Each change of `visible`
 * resets the pending value to `selectedValue`, so a choice that wasn't applied is dropped.
 */
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { getWindowSize } from '@korrin/platform/window';
import { sizeSelect } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ReactNode, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { Features } from './contextHelpTopics';
import { InfoModal } from './InfoModal';
import { KvoText } from './KvoText';
import { RadioSelectionList, type RadioSelectionListProps } from './RadioSelectionList';
import { RoundedButton } from './RoundedButton';
import { SimpleDisclosureRow } from './SimpleDisclosureRow';
import { WheelPicker } from './WheelPicker';

export interface PickerItem<Value> {
  value: Value;
  label?: string;
  testID?: string;
}

/**
 * An applied value may keep its own type even on iOS: if the wheel wasn't turned, `selectedValue`
 * itself is passed. With numbers as values, the callback must therefore accept both 5 and "5".
 */
export interface PickerModalProps<Value> {
  items: readonly PickerItem<Value>[];
  selectedValue?: Value | null;
  visible?: boolean;
  title?: string;
  subtitle?: ReactNode;
  /** Called with the applied value. On iOS, a value that was chosen with the wheel is passed as text. */
  onValueSelect(value: Value | string | null | undefined): void;
  onExit?: () => void;
  /** In the colours of the sign-up screens. */
  loginStyle?: boolean;
  /** The style of the block around the picker. */
  modalStyles?: StyleProp<ViewStyle>;
  /** The style of the iOS wheel. */
  pickerStyles?: StyleProp<ViewStyle>;
}

/**
 * Fixed for the platform when the module loads, so a modal never changes between wheel and list.
 */
const hasWheel = platformSelect({ ios: true, android: false, web: false });
const doNothing = () => {};

/**
 * 0 and `false` are real values and not blank.
 */
const isBlank = (value: unknown) => value === undefined || value === null || value === '';
/**
 * Gives the wheel a common form for comparing. `undefined`, `null` and the empty string all become
 * the same text. Values in one list must differ as text: 1 and "1" would count as the same choice.
 */
const textOf = (value: unknown) => (isBlank(value) ? '' : String(value));

interface PickerListProps<Value>
  extends Pick<RadioSelectionListProps<Value>, 'options' | 'selectedValue' | 'onSelect' | 'radioTextStyle'> {}

/** Opens with the chosen option in its middle. */
const PickerList = <Value,>(props: PickerListProps<Value>) => {
  const list = useRef<ScrollView>(null);
  // A ref and not state, because setting it must not cause another render. It lasts as long as the
  // list stays mounted.
  const hasOpened = useRef(false);
  // Never higher than half of the window, so that the button below the list stays visible.
  const maxHeight = Math.min(sizeSelect({ default: 300, extraLarge: 500 }), getWindowSize().height / 2);
  // Scrolls only at the first layout of the selected option. Later reports, for example after
  // another option is chosen, must not move the list under the user's finger.
  const showSelected = ({ nativeEvent }: LayoutChangeEvent) => {
    if (hasOpened.current) return;
    hasOpened.current = true;
    // The scroll offset leaves equal room above and below the option. With a `maxHeight` of 300
    // and an option of height 50 at `y` 400, it is 400 - (300 - 50) / 2 = 275, so the option
    // starts 125 below the top edge.
    const { y, height } = nativeEvent.layout;
    list.current?.scrollTo({ y: y - (maxHeight - height) / 2, animated: false });
  };
  return (
    <ScrollView ref={list} nestedScrollEnabled style={{ maxHeight }}>
      <RadioSelectionList {...props} onSelectedLayout={showSelected} />
    </ScrollView>
  );
};

/** Lets the user choose one value. The choice takes effect when the user applies it. */
export const PickerModal = <Value,>({
  items,
  selectedValue,
  visible = true,
  title,
  subtitle,
  onValueSelect,
  onExit = doNothing,
  loginStyle = false,
  modalStyles,
  pickerStyles,
}: PickerModalProps<Value>) => {
  const { text } = useThemeColors();
  const isDark = useThemeMode() === 'dark';
  // The choice that isn't applied yet. The argument counts only for the first render; later
  // changes of `selectedValue` arrive through the reset below.
  const [pending, setPending] = useState<Value | string | null | undefined>(selectedValue);
  const [wasVisible, setWasVisible] = useState(visible);
  // Setting state during the render makes React render again at once, before the children are
  // drawn, so the modal doesn't open with the old pending value for a moment. `wasVisible` must be
  // updated too, or the condition would stay true and the render would repeat without end. A new
  // `selectedValue` while `visible` stays the same doesn't touch the pending value.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    setPending(selectedValue);
  }

  // After a turn the pending value is text while the entries keep their types, so both sides are
  // compared as text: an entry with 5 matches a pending "5". If no entry matches, `selectedIndex`
  // is -1.
  const wheel = () => (
    <WheelPicker
      testID="PICKER_MODAL"
      style={[styles.wheel, pickerStyles]}
      entries={items}
      selectedIndex={items.findIndex(({ value }) => textOf(value) === textOf(pending))}
      onTurn={(index) => {
        const { value } = items[index];
        // A blank value is kept as it is, since `String(null)` would turn it into the word "null".
        setPending(isBlank(value) ? value : String(value));
      }}
    />
  );
  // Unlike the wheel, the list stores the option's value with its type unchanged. Test ids of the
  // items aren't passed on here.
  const list = () => (
    <PickerList<Value | string | null | undefined>
      options={items.map(({ value, label }) => ({ value, label }))}
      selectedValue={pending}
      onSelect={(value) => setPending(value)}
      radioTextStyle={loginStyle && text.heading}
    />
  );
  return (
    <InfoModal visible={visible} onExit={onExit}>
      <View style={styles.heading}>
        <KvoText textStyle="subheading" screenStyles={loginStyle && !isDark && styles.loginTitle}>
          {title}
        </KvoText>
        {subtitle}
      </View>
      <View style={modalStyles}>{hasWheel ? wheel() : list()}</View>
      <View style={styles.buttonRow}>
        <RoundedButton
          testID="PICKER_MODAL.BUTTON"
          onPress={() => onValueSelect(pending)}
          containerStyles={styles.button}
          screenStyles={styles.buttonBody}
        >
          {I18n.t('SPLASH_CONFIG.PROMPT_BUTTON')}
        </RoundedButton>
      </View>
    </InfoModal>
  );
};

/**
 * `visible` goes to the modal as it is, and there it defaults to true. A row whose modal should
 * start closed must pass `false`, and usually sets it to `true` in `onPress`.
 */
export interface PickerModalRowProps<Value>
  extends Pick<
    PickerModalProps<Value>,
    'items' | 'selectedValue' | 'visible' | 'title' | 'onValueSelect' | 'onExit' | 'loginStyle'
  > {
  label?: ReactNode;
  /** The current choice. */
  subtitle?: string | readonly string[];
  icon?: ReactNode;
  context?: Features;
  onPress?: () => void;
  heading?: string;
  subheading?: string;
  headingContainerStyles?: StyleProp<ViewStyle>;
  headingTextStyle?: StyleProp<TextStyle>;
  /**
   * Puts a spinner in place of the pressable row. The heading and the modal stay.
   */
  loading?: boolean;
  disableBottomBorder?: boolean;
  /**
   * Changes only the colour of the bottom border, so it needs that border to be drawn. Its style
   * follows the normal border's in the list and therefore wins.
   */
  isError?: boolean;
  containerStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Shows the current choice, and the modal in which to change it. */
export const PickerModalRow = <Value,>({
  label,
  subtitle,
  icon,
  context,
  onPress,
  heading,
  subheading,
  headingContainerStyles,
  headingTextStyle,
  loading = false,
  disableBottomBorder = false,
  isError = false,
  containerStyles,
  testID,
  ...modalProps
}: PickerModalRowProps<Value>) => {
  const { backgroundPrimary } = useThemeColors().navigation;
  return (
    <View
      testID={testID}
      style={[
        styles.column,
        { backgroundColor: backgroundPrimary },
        !disableBottomBorder && styles.bottomBorder,
        isError && styles.error,
        containerStyles,
      ]}
    >
      <PickerModal {...modalProps} />
      {heading && (
        <View style={[styles.rowHeading, headingContainerStyles]}>
          <KvoText textStyle="subheading" screenStyles={headingTextStyle}>
            {heading}
          </KvoText>
          {subheading && (
            <KvoText textStyle="small" screenStyles={styles.subheading}>
              {subheading}
            </KvoText>
          )}
        </View>
      )}
      {loading ? (
        <KvoSpinner style={styles.spinner} />
      ) : (
        <SimpleDisclosureRow
          icon={icon}
          subtitle={subtitle}
          onPress={onPress}
          context={context}
          testID={`${testID ?? 'PICKER_MODAL'}_ROW`}
        >
          {label}
        </SimpleDisclosureRow>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  heading: { marginBottom: SPACING.default },
  // Only for light themes: this colour is hardly visible on a dark card.
  loginTitle: { color: LEGACY_COLORS.headingColor },
  wheel: { paddingHorizontal: SPACING.default },
  buttonRow: { flexDirection: 'row', justifyContent: 'center' },
  button: { marginTop: SPACING.default },
  buttonBody: { paddingHorizontal: SPACING.large },
  column: { marginTop: SPACING.small },
  bottomBorder: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: LEGACY_COLORS.borderColor,
  },
  error: { borderBottomColor: LEGACY_COLORS.errorTextColor },
  rowHeading: { marginTop: SPACING.default, marginLeft: SPACING.default },
  subheading: { marginTop: SPACING.tiny, color: LEGACY_COLORS.secondaryTextColor },
  spinner: { alignSelf: 'center', marginVertical: SPACING.large },
});

export default PickerModal;
