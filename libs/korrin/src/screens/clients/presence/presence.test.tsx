// @vitest-environment jsdom
import { getLocationAnalyticsState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { describe, expect, it, test } from 'vitest';
import './LocationAnalyticsScreen';
import { type ChosenRanges, timeRangeIsValidAndUpdated } from './ranges';

const DAY = 86_400;
const PRESENCE = '/nmr/*/presence';

describe('the guests of a period', () => {
  // Gives the length in days of each report in the store, so [1] means that a single report is
  // held and that it covers one day.
  const heldDays = () =>
    Object.values(getLocationAnalyticsState(store.getState())?.items ?? {}).map(
      (report) => (Number(report?.t1) - Number(report?.t0)) / DAY,
    );
  const choose = async (period: string) => {
    fireEvent.click(await screen.findByTestId('LocationAnalyticsScreen TimePicker'));
    fireEvent.click(await screen.findByText(period));
  };

  it('are those of the last choice, whichever answer takes longer; a failure leaves them', async () => {
    const app = await openScreen('LocationAnalytics', { initialTimespan: 7 * DAY });
    try {
      await screen.findByText('Number of visitors');
      // Slows one request, the refresh of the seven days. One day is chosen after that, so if the
      // answers were stored as they arrive, the slow one would come last and leave 7 instead of 1.
      app.cloud.faults.add({ kind: 'slow', path: PRESENCE, delay: 700, count: 1 });
      fireEvent.click(screen.getByRole('button', { name: 'Refresh' }));
      await choose('Past day');
      await screen.findByText('Updated!');
      await waitFor(() => expect(heldDays()).toEqual([1]));

      // The refused month must not replace the held day: the error appears, yet the report and its
      // card remain.
      app.cloud.faults.add({ kind: 'refuse', path: PRESENCE, errors: ['Too many guests'] });
      await choose('Past month');
      await screen.findByText('Too many guests');
      expect(heldDays()).toEqual([1]);
      screen.getByText('Number of visitors');
    } finally {
      // Runs after a failed expectation too, so the opened app doesn't outlive the test.
      await app.close();
    }
  });
});

/**
 * Months count from 0 in Date, so 4 is May: days(1, 3) runs from May 1 to May 3, at local
 * midnight.
 */
const days = (from: number, to: number) => ({
  startDate: new Date(2026, 4, from),
  endDate: new Date(2026, 4, to),
});
const opened = { initialDateRange: days(1, 2), initialComparedDateRange: days(1, 2) };

// A row holds a title, the expected answer, the changes to ranges of May 1 to 2, and what the
// screen was opened with.
test.each<[string, boolean, Partial<ChosenRanges>, typeof opened | object]>([
  ['the range that was there', false, {}, opened],
  ['another range', true, { dateRange: days(1, 3) }, opened],
  ['a range without an end', false, { dateRange: { startDate: new Date() } }, opened],
  ['any range, when there was none', true, {}, {}],
  ['another compared range that counts for nothing', false, { comparedDateRange: days(1, 3) }, opened],
  ['another compared range', true, { comparedDateRange: days(1, 3), comparisonTimespan: 'DAY' }, opened],
  ['a comparison of the same ranges', false, { comparisonTimespan: 'DAY' }, opened],
])('%s can be applied: %s', (_, canApply, changes, initial) => {
  // The spread replaces whole ranges, so the row without an end keeps no endDate from the default.
  const chosen = { dateRange: days(1, 2), comparedDateRange: days(1, 2), ...changes };
  expect(timeRangeIsValidAndUpdated(chosen, initial)).toBe(canApply);
});
