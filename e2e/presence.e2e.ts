/*
 * Compares the visitor numbers of the analytics page over three periods: the one it opens with,
 * the past week and a custom week before that. The numbers are read from the card's text, and the
 * chart is read through its slider's `aria-valuetext`. The first number is kept as the yardstick
 * for both weeks, so it has to be read before another period is chosen.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { shown, signIn } from './steps';

const app = useApp();

const daysAgo = (days: number) => {
  const date = new Date();
  // `setDate` accepts zero and negative days and rolls back into the month before: on 3 March of a
  // common year, 8 days ago is day -5, which is 23 February.
  date.setDate(date.getDate() - days);
  return date;
};

/** Returns the local date as a date field expects it, without a time zone. */
const typed = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, '0'))
    .join('-');

const pickDate = async (page: Page, field: string, date: Date) => {
  await page.getByRole('button', { name: field }).filter({ visible: true }).click();
  await page.getByRole('dialog').getByLabel(field).fill(typed(date));
  await page.getByTestId('DATE_PICKER.CONFIRM').click();
};

it('tells how many people came by last week, and in the week before', async () => {
  const page = await app.visit({ path: '/app/LocationAnalytics', height: 1000 });
  await signIn(page, 'ada@fernhill.example');
  const period = page.getByTestId('LocationAnalyticsScreen TimePicker');
  const choose = async (name: string) => {
    await period.click();
    await page.getByText(name, { exact: true }).filter({ visible: true }).click();
  };
  const proximity = page.getByTestId('ProximityDataCard');
  // Takes the first text in the card that is nothing but three or four digits. A smaller number or
  // one with a separator would not match, and the read would time out.
  const visitors = async () =>
    Number(
      await proximity
        .getByText(/^\d{3,4}$/)
        .first()
        .textContent(),
    );
  await proximity.getByText('Number of visitors').waitFor();
  const yesterday = await visitors();
  await choose('Past week');
  // The old number can stay on the card until the new data arrives, so this polls before
  // `lastWeek` is read.
  await expect.poll(visitors).toBeGreaterThan(yesterday);
  const lastWeek = await visitors();

  // Every day of the chart can be read by keyboard, and the days add up to the number of visitors.
  const chart = proximity.getByRole('slider');
  await chart.focus();
  await chart.press('Home');
  let sum = 0;
  for (let day = 0; day < 7; day += 1) {
    const said = await chart.getAttribute('aria-valuetext');
    // If a day's text has no number, this adds NaN, and the comparison of the sum fails.
    sum += Number(/Visitors: (\d+)/.exec(said ?? '')?.[1]);
    await chart.press('ArrowRight');
  }
  expect(sum).toBe(lastWeek);

  await choose('Custom');
  await page.getByTestId('LocationAnalyticsScreen KvoDateRangeText').click();
  await pickDate(page, 'Start date', daysAgo(14));
  // From 14 to 8 days ago, both ends included, makes seven days.
  await pickDate(page, 'End date', daysAgo(8));
  await shown(page, 'Apply').click();
  await expect.poll(visitors).toBeGreaterThan(yesterday);
  await chart.focus();
  await chart.press('Home');
  const firstDay = daysAgo(14).toLocaleDateString('en-US', { month: 'short', day: 'numeric' });
  expect(await chart.getAttribute('aria-valuetext')).toContain(firstDay);
});
