import type { DateMode } from './datePicker.tsx';

const MS_IN_A_MINUTE = 60_000;

/** Rounds a date down ('before') or up ('after') to the picker's steps, which are `minutes` apart. */
export const onStep = (date: Date, minutes: number, direction: 'before' | 'after'): Date => {
  const midnight = new Date(date).setHours(0, 0, 0, 0);
  const step = minutes * MS_IN_A_MINUTE;
  const steps = (date.getTime() - midnight) / step;
  return new Date(midnight + (direction === 'after' ? Math.ceil(steps) : Math.floor(steps)) * step);
};

/** Returns the date that a picker opens with. It's on a step, so the user who changes nothing gets the date that was shown. */
export const openingDate = (date: Date, minutes = 1, minimumDate?: Date): Date => {
  const shown = onStep(date, minutes, 'before');
  return minimumDate && shown < minimumDate ? onStep(minimumDate, minutes, 'after') : shown;
};

const padded = (value: number, length = 2): string => String(value).padStart(length, '0');

/** Formats a date for the browser's date and time fields: in the browser's time zone, which the text doesn't name. */
export const toFieldText = (date: Date, mode: DateMode): string => {
  const day = [padded(date.getFullYear(), 4), padded(date.getMonth() + 1), padded(date.getDate())].join('-');
  const time = `${padded(date.getHours())}:${padded(date.getMinutes())}`;
  return { date: day, time, datetime: `${day}T${time}` }[mode];
};

/** Reads the text of a date or time field. A day or a time that the text doesn't contain is taken from `before`. */
export const readFieldText = (text: string, before: Date): Date => {
  const date = new Date(before);
  const day = /(\d+)-(\d+)-(\d+)/.exec(text);
  const time = /(\d+):(\d+)/.exec(text);
  if (day) date.setFullYear(Number(day[1]), Number(day[2]) - 1, Number(day[3]));
  if (time) date.setHours(Number(time[1]), Number(time[2]), 0, 0);
  return date;
};
