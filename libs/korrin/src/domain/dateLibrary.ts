import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';
import 'dayjs/locale/cs';
import 'dayjs/locale/de';
import 'dayjs/locale/es';
import 'dayjs/locale/fr';
import 'dayjs/locale/fr-ca';
import 'dayjs/locale/hu';
import 'dayjs/locale/it';
import 'dayjs/locale/ja';
import 'dayjs/locale/ko';
import 'dayjs/locale/nl';
import 'dayjs/locale/pl';
import 'dayjs/locale/pt';
import 'dayjs/locale/ru';
import 'dayjs/locale/sk';
import 'dayjs/locale/zh-cn';

dayjs.extend(utc);
dayjs.extend(localizedFormat);
dayjs.extend(customParseFormat);
dayjs.extend(relativeTime);
dayjs.extend(advancedFormat);

/** The date library with the plugins and the languages that the app uses. */
export { dayjs };

const clocks = new Map<string, Intl.DateTimeFormat>();

/** Cached, because creating a formatter is slow. Throws if the JavaScript engine doesn't know the time zone. */
const clockOf = (timeZone: string): Intl.DateTimeFormat => {
  const known = clocks.get(timeZone);
  if (known) return known;
  const clock = new Intl.DateTimeFormat('en-US', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
  clocks.set(timeZone, clock);
  return clock;
};

/** How far a zone's clocks are ahead of UTC at an instant. The result and `instant` are in milliseconds. */
export const zoneOffset = (timeZone: string, instant: number): number => {
  const seconds = Math.floor(instant / 1000) * 1000;
  const parts = clockOf(timeZone).formatToParts(seconds);
  const read = (type: string) => Number(parts.find((part) => part.type === type)?.value);
  const day = [read('year'), read('month') - 1, read('day')] as const;
  // Some JavaScript engines call midnight 24.
  return Date.UTC(...day, read('hour') % 24, read('minute'), read('second')) - seconds;
};

/** Reads the time of a support case, such as "2023/01/05 12:34:56 +0000", which is always in UTC. */
export const readCaseTime = (text: string): Date => {
  const [date, time = '00:00:00'] = text.replace(/\//g, '-').split(' +')[0].trim().split(/\s+/);
  return new Date(`${date}T${time}Z`);
};
