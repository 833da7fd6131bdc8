import { useTheme } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { type DateValue, formatDate } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { openingDate } from '@korrin/platform/dateFields';
import { askForDate, type DateChoice, DateField } from '@korrin/platform/datePicker';
import { THEMES } from '@korrin/tokens/themeNames';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { InfoModal } from './InfoModal';
import { KvoText } from './KvoText';
import PressableOpacity from './PressableOpacity';
import { RoundedButton } from './RoundedButton';

export const DateTimePickerModes = { time: 'time', date: 'date', datetime: 'datetime' } as const;

export interface KvoDatePickerProps extends Partial<Omit<DateChoice, 'value'>> {
  /** The date at which the picker opens. Default: now. */
  date?: Date | null;
  /** The date that the row shows. */
  dateLabel?: DateValue;
  /** The pattern in which the row shows `dateLabel`. */
  format?: string;
  /** Shown instead of `dateLabel`. */
  customLabel?: ReactNode;
  icon?: ReactNode;
  onPress?: () => void;
  onConfirm: (date: Date) => void;
  /** Called before `onConfirm`, not when the user leaves without a choice. */
  onHide?: (date: Date) => void;
  disabled?: boolean;
  containerStyles?: StyleProp<ViewStyle>;
  disabledContainerStyles?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** The current theme when absent. */
  theme?: string | null;
  testID?: string;
  accessibilityLabel?: string;
}

// Computed when the module loads, so that a later change of the language doesn't change the format.
const DEFAULT_FORMAT = I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR');

interface PickerCardProps extends DateChoice {
  isDark: boolean;
  label?: string;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
}

const PickerCard = ({ isDark, label, onConfirm, onCancel, ...choice }: PickerCardProps) => {
  const [picked, setPicked] = useState<Date | undefined>(choice.value);
  return (
    <InfoModal visible onExit={onCancel} screenStyles={styles.backdrop}>
      {label && <KvoText textStyle="subheading">{label}</KvoText>}
      {/* Only the theme "dark" has a dark date field. In other dark themes, the field needs a light background. */}
      <View style={[styles.field, !isDark && styles.lightField]}>
        <DateField
          {...choice}
          isDark={isDark}
          accessibilityLabel={label ?? I18n.t('SELECT_DATE')}
          onChange={setPicked}
        />
      </View>
      <RoundedButton
        disabled={!picked}
        onPress={() => picked && onConfirm(picked)}
        containerStyles={styles.button}
        screenStyles={styles.buttonBody}
        testID="DATE_PICKER.CONFIRM"
      >
        {I18n.t('SPLASH_CONFIG.PROMPT_BUTTON')}
      </RoundedButton>
    </InfoModal>
  );
};

/** Shows a date or a time, and opens the picker in which to change it. */
export const KvoDatePicker = ({
  mode = DateTimePickerModes.date,
  date,
  dateLabel,
  format = DEFAULT_FORMAT,
  customLabel,
  icon,
  onPress,
  onConfirm,
  onHide,
  disabled = false,
  containerStyles,
  disabledContainerStyles,
  textStyle,
  theme,
  testID,
  accessibilityLabel,
  ...bounds
}: KvoDatePickerProps) => {
  const currentTheme = useTheme();
  // The date when the picker was opened. Later changes of `date` must not move an open picker.
  const [opened, setOpened] = useState<Date>();
  const label = dateLabel ? formatDate(dateLabel, format) : I18n.t('SELECT_DATE');

  const confirm = (picked: Date) => {
    setOpened(undefined);
    onHide?.(picked);
    onConfirm(picked);
  };
  const open = async () => {
    const value =
      mode === 'date'
        ? (date ?? new Date())
        : openingDate(date ?? new Date(), bounds.minuteInterval, bounds.minimumDate);
    onPress?.();
    if (!askForDate) return setOpened(value);
    const picked = await askForDate({ mode, value, ...bounds });
    if (picked) confirm(picked);
  };
  return (
    <>
      <PressableOpacity
        onPress={open}
        disabled={disabled}
        testID={testID}
        accessibilityLabel={accessibilityLabel && `${accessibilityLabel}, ${label}`}
        style={[styles.row, containerStyles]}
      >
        <View style={[styles.content, disabled && styles.disabled, disabled && disabledContainerStyles]}>
          {customLabel ?? <KvoText screenStyles={textStyle}>{label}</KvoText>}
          {icon}
        </View>
      </PressableOpacity>
      {opened && (
        <PickerCard
          {...bounds}
          mode={mode}
          value={opened}
          isDark={(theme ?? currentTheme) === THEMES.dark}
          label={accessibilityLabel}
          onConfirm={confirm}
          onCancel={() => setOpened(undefined)}
        />
      )}
    </>
  );
};

const styles = StyleSheet.create({
  row: { paddingVertical: SPACING.small },
  content: { flexDirection: 'row', alignItems: 'center' },
  disabled: { opacity: 0.5 },
  backdrop: platformSelect<ViewStyle>({
    ios: { backgroundColor: 'rgba(36, 36, 36, 0.4)' },
    android: {},
    web: {},
  }),
  field: { marginTop: SPACING.default, borderRadius: 6 },
  lightField: { backgroundColor: 'white' },
  button: { alignSelf: 'center', marginTop: SPACING.default },
  buttonBody: { paddingHorizontal: SPACING.large },
});

export default KvoDatePicker;
