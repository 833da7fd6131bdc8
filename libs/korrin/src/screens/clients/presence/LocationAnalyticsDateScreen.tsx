/*
 * Edits a draft of the date ranges that the caller passed in. The switch, tabs and pickers change
 * only local state; the result leaves the screen through onConfirm when the user applies it, and
 * cancelling goes back without that call. The initial values are kept apart from the draft,
 * because the apply button is enabled by comparing the two. While a comparison interval is set, a
 * second picker appears and both pickers get that interval.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoSegmentedControl } from '@korrin/components/KvoSegmentedControl';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SwitchRow } from '@korrin/components/switchRows';
import { FEATURE_FLAGS } from '@korrin/domain/buildConfig';
import { SPACING } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { isDateRangeEmpty, makeDateRangeValid } from '@korrin/domain/presenceCards';
import { defaultTimespans } from '@korrin/domain/timespans';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoDateRangePicker } from './KvoDateRangePicker';
import {
  type ChosenRanges,
  type ComparisonTimespan,
  getYesterday,
  type LocationAnalyticsDateParams,
  timeRangeIsValidAndUpdated,
} from './ranges';

const t = makeTranslator({ scope: 'LOCATION_ANALYTICS.CUSTOM_DATE' });

/**
 * The position in this array links a tab to its timespan in both directions: indexOf selects the
 * tab, and a pressed index looks up the key. The labels are mapped from the same array, so they
 * stay in step.
 */
const comparisonKeys = Object.keys(defaultTimespans) as ComparisonTimespan[];

/** Selects the days for which visitors are counted. */
export const LocationAnalyticsDateScreen = ({ onConfirm, ...initial }: LocationAnalyticsDateParams) => {
  const navigation = useScreenNavigation();
  // The function runs on the first render only, so later changes to the parameters don't reset the
  // draft. Both ranges fall back to yesterday, while `initial` keeps the gap; that is why an
  // untouched default counts as a change that can be applied.
  const [ranges, setRanges] = useState<ChosenRanges>(() => ({
    dateRange: initial.initialDateRange ?? getYesterday(),
    comparedDateRange: initial.initialComparedDateRange ?? getYesterday(),
    comparisonTimespan: initial.initialComparisonTimespan,
  }));
  const { dateRange, comparedDateRange, comparisonTimespan } = ranges;
  // Merges into the latest state, so several calls before a render don't undo each other. A key
  // given as undefined is merged as well: this is how the switch turns the comparison off and
  // leaves the dates alone.
  const change = (changes: Partial<ChosenRanges>) => setRanges((current) => ({ ...current, ...changes }));

  // Sets the interval and fits both ranges to it in a single update, so that no render sees the
  // new interval with the old dates. An empty compared range becomes yesterday first.
  const makeDatesValid = (key: ComparisonTimespan) =>
    change({
      dateRange: makeDateRangeValid(dateRange, key),
      comparedDateRange: makeDateRangeValid(
        isDateRangeEmpty(comparedDateRange) ? getYesterday() : comparedDateRange,
        key,
      ),
      comparisonTimespan: key,
    });
  const apply = () => {
    // Without a comparison the last two arguments are left out, so the receiver gets undefined for
    // them even if the draft still holds a compared range.
    if (comparisonTimespan) onConfirm(dateRange, comparedDateRange, comparisonTimespan);
    else onConfirm(dateRange);
    navigation.goBack();
  };

  return (
    <FullScreenContainerView withScroll>
      {FEATURE_FLAGS.showLocationAnalyticsComparison && (
        <SwitchRow
          testID="LocationAnalyticsDateScreen"
          value={comparisonTimespan !== undefined}
          onValueChange={(isOn) => (isOn ? makeDatesValid('DAY') : change({ comparisonTimespan: undefined }))}
        >
          {t('COMPARE_DATES')}
        </SwitchRow>
      )}
      {comparisonTimespan && (
        <>
          <View testID="ComparisonIntervalSegmentedControl" style={styles.indented}>
            <KvoSegmentedControl
              values={comparisonKeys.map((key) => capitalizeFirstLetter(I18n.t(defaultTimespans[key].label)))}
              selectedIndex={comparisonKeys.indexOf(comparisonTimespan)}
              onTabPress={(index) => makeDatesValid(comparisonKeys[index])}
            />
          </View>
          <KvoText screenStyles={styles.caption}>{t('COMPARE')}</KvoText>
        </>
      )}
      <KvoDateRangePicker
        testID="StartEndDatePickers"
        dateRange={dateRange}
        onDateRangeChange={(range) => change({ dateRange: range })}
        comparisonTimespan={comparisonTimespan}
      />
      {comparisonTimespan && (
        <>
          <KvoText screenStyles={styles.caption}>{t('TO')}</KvoText>
          <KvoDateRangePicker
            testID="ComparedStartEndDatePickers"
            dateRange={comparedDateRange}
            onDateRangeChange={(range) => change({ comparedDateRange: range })}
            comparisonTimespan={comparisonTimespan}
          />
        </>
      )}
      <View style={styles.buttons}>
        <RoundedButton
          buttonType={ButtonType.secondary}
          onPress={() => navigation.goBack()}
          containerStyles={styles.button}
          testID="CancelButton"
        >
          {I18n.t('CANCEL')}
        </RoundedButton>
        <RoundedButton
          disabled={!timeRangeIsValidAndUpdated(ranges, initial)}
          onPress={apply}
          containerStyles={styles.button}
          testID="ApplyButton"
        >
          {t('APPLY_BUTTON')}
        </RoundedButton>
      </View>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  indented: { marginHorizontal: SPACING.default },
  caption: { marginHorizontal: SPACING.default, marginTop: SPACING.default },
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.default,
    margin: SPACING.default,
  },
  button: { flex: 1 },
});

export default LocationAnalyticsDateScreen;
