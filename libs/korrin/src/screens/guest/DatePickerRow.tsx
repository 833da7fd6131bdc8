/*
 * Renders a controlled date and time picker: the parent holds `expiresAt` and gets the chosen date
 * through `onConfirm`, and no copy of the date is kept here.
 */
import { DateTimePickerModes, KvoDatePicker } from '@korrin/components/KvoDatePicker';
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { formatDate } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'CONFIGURE_IPSK.EXPIRATION' });

interface DatePickerRowProps {
  expiresAt: Date | null;
  onConfirm: (date: Date) => void;
}

/** Shows an expiry time. Without one, the row shows the format of such a time. */
export const DatePickerRow = ({ expiresAt, onConfirm }: DatePickerRowProps) => {
  // One translated pattern goes to the picker, to `formatDate` and to the placeholder, so the
  // three show the same layout. When `expiresAt` is null, the pattern itself becomes the label, in
  // the secondary style, and the picker receives null for both its date and its label.
  const pattern = I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR_HOUR_MINUTE_24_HOUR');
  return (
    <KvoDatePicker
      mode={DateTimePickerModes.datetime}
      date={expiresAt}
      dateLabel={expiresAt}
      format={pattern}
      customLabel={
        <KvoText textStyle={expiresAt ? 'default' : 'secondary'} screenStyles={styles.label}>
          {expiresAt ? formatDate(expiresAt, pattern) : pattern}
        </KvoText>
      }
      icon={<TavrinIcon name="edit" size="s" color={LEGACY_COLORS.secondaryButton} />}
      minimumDate={new Date()}
      minuteInterval={30}
      onConfirm={onConfirm}
      accessibilityLabel={t('TITLE')}
    />
  );
};

const styles = StyleSheet.create({ label: { flex: 1 } });
