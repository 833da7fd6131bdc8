/** A time in which an SSID is off, in seconds of the week. The cloud returns it as weekdays and times as well. */
export interface Outage {
  start: number;
  end: number;
}

export interface OutageRange {
  startDay: string;
  startTime: string;
  endDay: string;
  endTime: string;
}

/**
 * The position is the day's number in the week, so the order matters to both directions.
 */
const DAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
const DAY = 86_400;
/**
 * 604799. A week has no second 604800: it would point past Saturday in DAYS.
 */
const LAST_SECOND = 7 * DAY - 1;

/**
 * Seconds within a minute are dropped. 120600 is day 1 and minute 570, so Monday 09:30.
 */
const placeOf = (seconds: number): [day: string, time: string] => {
  if (seconds === LAST_SECOND) return ['Saturday', '24:00'];
  const minutes = Math.floor((seconds % DAY) / 60);
  const time = [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0'));
  return [DAYS[Math.floor(seconds / DAY)], time.join(':')];
};

export const toRange = ({ start, end }: Outage): OutageRange => {
  const [startDay, startTime] = placeOf(start);
  const [endDay, endTime] = placeOf(end);
  return { startDay, startTime, endDay, endTime };
};

/**
 * The reverse of placeOf. Saturday 24:00 comes to 604800 and is cut to 604799, which placeOf turns
 * back into Saturday 24:00.
 */
const secondsAt = (day: string, time: string): number => {
  const [hours, minutes] = time.split(':').map(Number);
  return Math.min(DAYS.indexOf(day) * DAY + hours * 3600 + minutes * 60, LAST_SECOND);
};

export const toOutage = ({ startDay, startTime, endDay, endTime }: OutageRange): Outage => ({
  start: secondsAt(startDay, startTime),
  end: secondsAt(endDay, endTime),
});
