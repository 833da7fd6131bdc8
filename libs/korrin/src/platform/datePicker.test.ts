/*
 * Tests the conversion of dates to field text and back, the rounding to a picker's steps, and the
 * order of Android's dialogs. The fake picker shows nothing: it queues the options of each opened
 * dialog in `dialogs`, and the last test takes them out and calls their callbacks as a user's
 * choice would.
 */
import { loadBuild } from '@test/loadBuild';
import { expect, it, vi } from 'vitest';
import { onStep, openingDate, readFieldText, toFieldText } from './dateFields';

interface Dialog {
  mode: string;
  value: Date;
  onValueChange: (event: object, date: Date) => void;
  onDismiss: () => void;
}
const dialogs = vi.hoisted((): Dialog[] => []);
vi.mock('@react-native-community/datetimepicker', () => ({
  default: () => null,
  DateTimePickerAndroid: { open: (dialog: Dialog) => dialogs.push(dialog) },
}));

/**
 * Months count from 0, so 4 is May.
 */
const at = (hours: number, minutes: number) => new Date(2026, 4, 18, hours, minutes);

// The date row keeps 09:05 and the time row keeps 18 May, both taken from the earlier value.
it.each([
  ['date', '2026-05-18', '2027-01-31', new Date(2027, 0, 31, 9, 5)],
  ['time', '09:05', '23:30', at(23, 30)],
  ['datetime', '2026-05-18T09:05', '2027-01-31T00:00', new Date(2027, 0, 31)],
] as const)('a browser field for a %s keeps what it does not show', (mode, text, typed, expected) => {
  expect(toFieldText(at(9, 5), mode)).toBe(text);
  expect(readFieldText(typed, at(9, 5))).toEqual(expected);
});

it('a picker opens at something that it can show', () => {
  expect(onStep(at(13, 7), 15, 'after')).toEqual(at(13, 15));
  expect(onStep(at(13, 15), 15, 'after')).toEqual(at(13, 15));
  expect(openingDate(at(13, 7), 30)).toEqual(at(13, 0));
  // 13:07 rounds down to 13:00, which is before the minimum, so the minimum is rounded up to
  // 13:30.
  expect(openingDate(at(13, 7), 30, at(13, 7))).toEqual(at(13, 30));
});

it('Android asks for the day, then for the time', async () => {
  // `askForDate` is chosen when its module loads, so the import has to follow the choice of
  // system.
  const { askForDate } = await loadBuild({ os: 'android' }, () => import('./datePicker.tsx'));
  // The time dialog opens only after the day's promise resolves, hence the wait.
  const next = () => vi.waitUntil(() => dialogs.shift());
  const picked = askForDate?.({ mode: 'datetime', value: at(9, 0) });
  (await next()).onValueChange({}, new Date(2026, 4, 20, 9, 0));
  const clock = await next();
  expect([clock.mode, clock.value]).toEqual(['time', new Date(2026, 4, 20, 9, 0)]);
  clock.onValueChange({}, new Date(2026, 4, 20, 18, 30));
  expect(await picked).toEqual(new Date(2026, 4, 20, 18, 30));

  const left = askForDate?.({ mode: 'datetime', value: at(9, 0) });
  (await next()).onDismiss();
  expect(await left).toBeUndefined();
  // Cancelling the day ends the whole question, so no time dialog was queued.
  expect(dialogs).toEqual([]);
});
