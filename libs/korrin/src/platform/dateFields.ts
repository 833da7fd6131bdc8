import type { DateMode } from './datePicker.tsx';

const MS_IN_A_MINUTE = 60_000;

/** The next date before or after this one that a picker with such steps can show. */
export const onStep = (date: Date, minutes: number, direction: 'before' | 'after'): Date => {
  const midnight = new Date(date).setHours(0, 0, 0, 0);
  const step = minutes * MS_IN_A_MINUTE;
  const steps = (date.getTime() - midnight) / step;
  return new Date(midnight + (direction === 'after' ? Math.ceil(steps) : Math.floor(steps)) * step);
};

/** Where a picker opens, so that what it shows is what the user gets without a change. */
export const openingDate = (date: Date, minutes = 1, minimumDate?: Date): Date => {
  const shown = onStep(date, minutes, 'before');
  return minimumDate && shown < minimumDate ? onStep(minimumDate, minutes, 'after') : shown;
};

const padded = (value: number, length = 2): string => String(value).padStart(length, '0');

/** A date as the browser's fields hold it: by the clock of the device, without a zone. */
export const toFieldText = (date: Date, mode: DateMode): string => {
  const day = [padded(date.getFullYear(), 4), padded(date.getMonth() + 1), padded(date.getDate())].join('-');
  const time = `${padded(date.getHours())}:${padded(date.getMinutes())}`;
  return { date: day, time, datetime: `${day}T${time}` }[mode];
};

/** What a field leaves open, the day or the time of day, stays as it was. */
export const readFieldText = (text: string, before: Date): Date => {
  const date = new Date(before);
  const day = /(\d+)-(\d+)-(\d+)/.exec(text);
  const time = /(\d+):(\d+)/.exec(text);
  if (day) date.setFullYear(Number(day[1]), Number(day[2]) - 1, Number(day[3]));
  if (time) date.setHours(Number(time[1]), Number(time[2]), 0, 0);
  return date;
};
