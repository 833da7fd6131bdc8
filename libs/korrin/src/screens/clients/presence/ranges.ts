/*
 * Holds the types and rules that the analytics screen and its date screen share. The analytics
 * screen passes its ranges as parameters together with onConfirm; the date screen drafts new ones
 * and asks timeRangeIsValidAndUpdated whether they may be applied.
 */
import { getEndOfYesterdayAsDate, getStartOfYesterdayAsDate } from '@korrin/domain/dates';
import { checkIfDateRangesDiffer, type DateRange, isDateRangeEmpty } from '@korrin/domain/presenceCards';
import type { defaultTimespans } from '@korrin/domain/timespans';

export type ComparisonTimespan = keyof typeof defaultTimespans;

export interface PresenceRanges {
  initialDateRange?: DateRange;
  initialComparedDateRange?: DateRange;
  initialComparisonTimespan?: ComparisonTimespan;
}

export interface LocationAnalyticsDateParams extends PresenceRanges {
  onConfirm: (
    dateRange: DateRange,
    comparedDateRange?: DateRange,
    comparisonTimespan?: ComparisonTimespan,
  ) => void;
}

export const getYesterday = (): DateRange => ({
  startDate: getStartOfYesterdayAsDate(),
  endDate: getEndOfYesterdayAsDate(),
});

export interface ChosenRanges {
  dateRange: DateRange;
  comparedDateRange: DateRange;
  comparisonTimespan?: ComparisonTimespan;
}

/**
 * A missing initial range counts as a change, so a proposed default can be applied untouched.
 */
const isChanged = (range: DateRange, initial?: DateRange) =>
  !initial || checkIfDateRangesDiffer(range, initial);

/** Whether the user can apply the ranges: they are complete, and at least one of them has changed. */
export const timeRangeIsValidAndUpdated = (
  { dateRange, comparedDateRange, comparisonTimespan }: ChosenRanges,
  { initialDateRange, initialComparedDateRange }: PresenceRanges,
): boolean => {
  if (isDateRangeEmpty(dateRange)) return false;
  // Without a comparison the compared range is ignored, however much it differs. With one, a new
  // interval alone is no change: if both ranges equal the initial ones, the answer is false.
  if (!comparisonTimespan) return isChanged(dateRange, initialDateRange);
  return (
    !isDateRangeEmpty(comparedDateRange) &&
    (isChanged(dateRange, initialDateRange) || isChanged(comparedDateRange, initialComparedDateRange))
  );
};
