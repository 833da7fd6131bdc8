import { I18n, MomentLocale } from '@korrin/i18n/translator';

/** The hour of the week at which the hardware of a site may restart. */
export interface MaintenanceWindow {
  /** "Sun" to "Sat"; empty until one is chosen. */
  dayOfWeek: string;
  /** "0:00" to "23:00"; empty until one is chosen. */
  hourOfDay: string;
}

export interface WindowOption {
  value: string;
  label: string;
}

const DAYS = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'];

const localeTags = new Map<string, string>(Object.entries(MomentLocale));

/** Shortens "01 AM" to "1 AM". On a 24-hour clock, the zero stays. */
const withoutZero = (label: string): string =>
  /am|pm/i.test(label) ? label.replace(/^0(?:0:0)?/, '') : label;

/** Returns the options with texts in the app's current language. */
export const createWindowOptions = (): { days: WindowOption[]; hours: WindowOption[] } => {
  const locale = I18n.currentLocale();
  const clock = new Intl.DateTimeFormat(localeTags.get(locale) ?? locale.replace('_', '-'), {
    hour: '2-digit',
  });
  return {
    days: DAYS.map((day) => ({
      value: `${day[0]}${day.slice(1, 3).toLowerCase()}`,
      label: I18n.t(`DAYS_OF_THE_WEEK.${day}`),
    })),
    hours: Array.from({ length: 24 }, (_, hour) => ({
      value: `${hour}:00`,
      label: withoutZero(clock.format(new Date(2024, 0, 1, hour))),
    })),
  };
};
