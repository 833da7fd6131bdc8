/*
 * Shows two date fields that together make up a range, and keeps no state: each confirmed date is
 * reported as a whole new range, which the parent has to pass back in. Without a comparison, each
 * date limits the other. With one, only the start can be chosen, and the end is worked out from
 * it.
 */
import { KvoDatePicker } from '@korrin/components/KvoDatePicker';
import { KvoText } from '@korrin/components/KvoText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import {
  addTimespanToDate,
  getEndOfYesterdayAsDate,
  getOneYearAgoAsDate,
  subtractTimespanFromDate,
} from '@korrin/domain/dates';
import type { DateRange } from '@korrin/domain/presenceCards';
import { defaultTimespans } from '@korrin/domain/timespans';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'DATE_PICKER' });

interface KvoDateRangePickerProps {
  /**
   * Either date may be missing. The limits then fall back to a year ago and to yesterday.
   */
  dateRange: DateRange;
  onDateRangeChange: (range: DateRange) => void;
  /** The length of both ranges in a comparison. The end date then follows from the start date. */
  comparisonTimespan?: keyof typeof defaultTimespans;
  testID?: string;
}

/** The first and the last day of a range, within the past year. */
export const KvoDateRangePicker = ({
  dateRange: { startDate, endDate },
  onDateRangeChange,
  comparisonTimespan,
  testID,
}: KvoDateRangePickerProps) => {
  const { borderColor } = useThemeColors().border;
  // Stays undefined without a comparison, which leaves the end date free to choose.
  const length = comparisonTimespan && defaultTimespans[comparisonTimespan].value;
  const yesterday = getEndOfYesterdayAsDate();
  const earliest = getOneYearAgoAsDate();
  // In a comparison the latest start is yesterday minus the length, so that the end worked out
  // from it doesn't pass yesterday: for a week, that is one week before yesterday. Otherwise the
  // start may go up to the end date, and the end may go back to the start date, so the range can't
  // be reversed.
  return (
    <View style={[styles.fields, length !== undefined && [styles.line, { borderColor }]]} testID={testID}>
      <View style={styles.field}>
        <KvoText textStyle="smallSecondary">{t('START_DATE')}</KvoText>
        <KvoDatePicker
          testID={`${testID} Start`}
          accessibilityLabel={t('START_DATE')}
          date={startDate}
          dateLabel={startDate}
          minimumDate={earliest}
          maximumDate={length ? subtractTimespanFromDate(yesterday, length) : (endDate ?? yesterday)}
          onConfirm={(start) =>
            onDateRangeChange({
              startDate: start,
              endDate: length ? addTimespanToDate(start, length) : endDate,
            })
          }
        />
      </View>
      <View style={styles.field}>
        <KvoText textStyle="smallSecondary">{t('END_DATE')}</KvoText>
        <KvoDatePicker
          testID={`${testID} End`}
          accessibilityLabel={t('END_DATE')}
          date={endDate}
          dateLabel={endDate}
          minimumDate={startDate ?? earliest}
          maximumDate={yesterday}
          disabled={length !== undefined}
          onConfirm={(end) => onDateRangeChange({ startDate, endDate: end })}
        />
      </View>
    </View>
  );
};

/**
 * `line` is added only in a comparison, where it draws a thin border below the fields.
 */
const styles = StyleSheet.create({
  fields: {
    flexDirection: 'row',
    marginHorizontal: SPACING.default,
    paddingVertical: SPACING.small,
  },
  field: { flex: 1 },
  line: { borderBottomWidth: StyleSheet.hairlineWidth },
});
