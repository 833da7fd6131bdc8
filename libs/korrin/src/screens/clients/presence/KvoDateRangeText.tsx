/*
 * Shows a pressable block with the chosen dates and, below them, the dates they are compared with.
 * Both ranges go through the same formatting, in the timezone of the network from the store rather
 * than that of the device. If the main range is missing or empty, a prompt to select one takes the
 * place of the dates, and the compared range stays hidden too.
 */
import { KvoText } from '@korrin/components/KvoText';
import PressableOpacity from '@korrin/components/PressableOpacity';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { MS_IN_A_SECOND, SPACING } from '@korrin/domain/constants';
import { formatDate } from '@korrin/domain/formatters';
import { type DateRange, isDateRangeEmpty } from '@korrin/domain/presenceCards';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import { StyleSheet } from 'react-native';

/**
 * A Date counts in milliseconds while formatDate gets seconds here, hence the division. A missing
 * date gives an empty string, so the parts can be joined without a check.
 */
const formatDateForComparison = (date: Date | null | undefined, tz: string | null | undefined): string =>
  date ? formatDate(date.getTime() / MS_IN_A_SECOND, I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR'), { tz }) : '';

interface KvoDateRangeTextProps {
  dateRange?: DateRange;
  comparedDateRange?: DateRange;
  onPress: () => void;
  testID?: string;
}

/** Says which days the figures cover, and opens the screen on which to change them. */
export const KvoDateRangeText = ({
  dateRange,
  comparedDateRange,
  onPress,
  testID,
}: KvoDateRangeTextProps) => {
  const { navigation, border } = useThemeColors();
  const timezone = useAppSelector(getNetworkTimezone);
  const textOf = ({ startDate, endDate }: DateRange) =>
    [startDate, endDate].map((date) => formatDateForComparison(date, timezone)).join(' - ');
  // Undefined when no range was passed, which the JSX below treats like false.
  const isComplete = dateRange && !isDateRangeEmpty(dateRange);
  return (
    <PressableOpacity
      testID={testID}
      onPress={onPress}
      style={[styles.block, { borderColor: border.borderColor }]}
    >
      <KvoText screenStyles={{ color: navigation.primary }}>
        {isComplete ? textOf(dateRange) : I18n.t('SELECT_DATE_RANGE')}
      </KvoText>
      {isComplete && comparedDateRange && !isDateRangeEmpty(comparedDateRange) && (
        <KvoText textStyle="smallSecondary">
          {`${I18n.t('VERSUS_ABBR')} ${textOf(comparedDateRange)}`}
        </KvoText>
      )}
    </PressableOpacity>
  );
};

const styles = StyleSheet.create({
  block: {
    marginHorizontal: SPACING.default,
    paddingVertical: SPACING.default,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
