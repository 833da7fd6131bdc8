/*
 * Shows the chosen timespan in a row and opens a sheet of choices when the row is pressed. The
 * component keeps no state: the caller owns the timespan and gets the new one through a callback.
 * The sheet receives plain texts and reports an index, which is turned back into a timespan, so
 * texts and options must keep the same order.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { defaultTimespans, defaultTimespansWithCustom, type Timespan } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { appSelect, isWeb } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useNavigation } from '@react-navigation/native';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import type { AnyNavigation } from './navigation';
import PressableOpacity from './PressableOpacity';
import { TavrinIcon } from './TavrinIcon';

export interface TimePickerProps {
  /** In seconds. Without a value, the user has chosen a custom range. */
  timespan: number | null | undefined;
  /**
   * Gets seconds, or null for an option that has no fixed length.
   */
  setTimespan: (timespan: number | null) => void;
  /** Also offers a custom range. */
  showCustom?: boolean;
  disabled?: boolean;
  screenStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * An option with a value is put into the phrase for a past period. One without a value, such as a
 * custom range, shows its label alone.
 */
const textOf = ({ label, value }: Timespan): string =>
  value ? I18n.t('TIMEPICKER_PAST_TIMESPAN', { timespan: I18n.t(label) }) : I18n.t(label);

/** Says which past period the figures of a screen cover, and lets the user choose another. */
export const TimePicker = ({
  timespan,
  setTimespan,
  showCustom = false,
  disabled = false,
  screenStyle,
  testID = 'TIME_PICKER',
}: TimePickerProps) => {
  // Renamed because `navigation` is needed for the navigator below.
  const { navigation: colors, border } = useThemeColors();
  const navigation = useNavigation<AnyNavigation>();
  // The order of the keys in the timespan object is the order of the choices in the sheet.
  const options: readonly Timespan[] = Object.values(
    showCustom ? defaultTimespansWithCustom : defaultTimespans,
  );
  // Options mark a custom range with null, so undefined has to become null before the comparison.
  // If no option matches, the row shows no text.
  const current = options.find(({ value }) => value === (timespan ?? null));

  // Keeps the options and the callback of the render in which the sheet was opened.
  const choose = (index: number) => {
    const option = options[index];
    // An index without an option, such as -1, changes nothing.
    if (option) setTimespan(option.value);
  };
  // On the web the choices open through a dialog function, on phones as a screen of the navigator.
  // Both get the same texts and the same callback.
  const open = () => {
    const texts = options.map(textOf);
    if (isWeb()) showActionSheet(texts, choose);
    else navigation.navigate('ActionSheet', { data: texts, onPress: choose });
  };
  return (
    <PressableOpacity
      testID={testID}
      disabled={disabled}
      onPress={open}
      style={[
        styles.row,
        { backgroundColor: colors.backgroundPrimary, borderColor: border.borderColor },
        screenStyle,
      ]}
    >
      <View style={[styles.content, disabled && styles.disabled]}>
        <TavrinIcon
          name="schedule"
          size="xxs"
          color={appSelect({ lumo: LEGACY_COLORS.primaryButton, enterprise: colors.primary })}
          containerStyle={styles.clock}
        />
        <KvoText textStyle="timePicker" uppercase screenStyles={[styles.text, { color: colors.primary }]}>
          {current && textOf(current)}
        </KvoText>
        <TavrinIcon name="caret-down" size="xxs" color={LEGACY_COLORS.secondaryTextColor} />
      </View>
    </PressableOpacity>
  );
};

const styles = StyleSheet.create({
  row: {
    height: 48,
    justifyContent: 'center',
    ...appSelect<ViewStyle, ViewStyle>({
      lumo: {
        marginTop: SPACING.default,
        marginHorizontal: SPACING.default,
        borderTopWidth: StyleSheet.hairlineWidth,
        borderBottomWidth: StyleSheet.hairlineWidth,
      },
      enterprise: { paddingRight: 14, borderBottomWidth: 1 },
    }),
  },
  content: { flexDirection: 'row', alignItems: 'center' },
  disabled: { opacity: 0.5 },
  clock: appSelect<ViewStyle, ViewStyle>({
    lumo: { marginRight: SPACING.small },
    enterprise: { marginLeft: 14, marginRight: 22 },
  }),
  text: { flex: 1 },
});
