/*
 * Builds the weekly schedules offered as templates by giving the weekdays a shared row, with
 * exceptions for single days.
 */
import { type ScheduleRow, type ScheduleRows, WEEKDAYS, type Weekday } from '@korrin/domain/ssidSchedules';

/**
 * A day in `others` wins over `row`. Days without one share the same row object, so changing it in
 * place would change them all.
 */
const weekOf = (row: ScheduleRow, others: Partial<Record<Weekday, ScheduleRow>> = {}): ScheduleRows =>
  Object.fromEntries(WEEKDAYS.map((day) => [day, others[day] ?? row]));

/**
 * A full day runs from 12:00 am to 12:00 am.
 */
const allDay = { isActive: true, from: '12:00 am', to: '12:00 am' };
const offAllDay = { ...allDay, isActive: false };
const nineToFive = { isActive: true, from: '9:00 am', to: '5:00 pm' };

export const alwaysAvailable = weekOf(allDay);
export const available9To5 = weekOf(nineToFive);
/**
 * Monday to Friday get 9:00 am to 5:00 pm, and the weekend is inactive.
 */
export const available9To5Weekdays = weekOf(nineToFive, { sunday: offAllDay, saturday: offAllDay });

/** The templates that the user can start with, in the order of the menu. */
export const scheduleTemplates = {
  ALWAYS_AVAILABLE: alwaysAvailable,
  NINE_TO_FIVE_DAILY: available9To5,
  NINE_TO_FIVE_WEEKDAYS: available9To5Weekdays,
  CUSTOM: alwaysAvailable,
};
export type ScheduleTemplate = keyof typeof scheduleTemplates;
