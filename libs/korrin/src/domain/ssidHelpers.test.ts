/*
 * Fixes the rules for Wi-Fi networks: what names, passwords and VLAN ids are accepted, which slots
 * can be offered, and how weekly schedules are converted. A schedule has three forms here: rows
 * with one entry per weekday, ranges from one day and time to another, and outages in seconds
 * counted from the start of Sunday. Rows hold hours on or off, while the other two forms hold only
 * the time off. Most schedule cases check one direction, and the later ones go through both and
 * expect to get back what they put in.
 */
import './publicSuffixList';
import { loadBuild } from '@test/loadBuild';
import { describe, expect, test } from 'vitest';
import {
  generateSSIDName,
  getNumberAvailableSSIDs,
  getSSIDtoAdd,
  hasDuplicateDomain,
  hasNATRouter,
  isUnconfiguredSSID,
  nextSSID,
  supportsIpsk,
  validateName,
  validatePSK,
  validateVlanId,
} from './ssidHelpers';
import {
  convertSSIDSchedule,
  formatScheduleToOutagesInSeconds,
  formatSSIDSchedule,
  type ScheduleRow,
  WEEKDAYS,
} from './ssidSchedules';

// The limit lies between 32 characters, which pass, and 33, which don't. Names are compared with
// regard to case, so 'guests' may stand beside 'Guests'.
test.each([
  ['', 'The WiFi network name cannot be blank.'],
  ['n'.repeat(32), undefined],
  ['n'.repeat(33), 'The WiFi network name must be fewer than 32 characters.'],
  ['Guests', 'You cannot use the same network name for more than one network.'],
  ['guests', undefined],
  ['   ', undefined],
])('the name %j', (name, error) => {
  expect(validateName(name, [{ name: 'Guests' }])).toBe(error);
});

const pskLength = 'The password must be at least 8 characters long and less than 64 characters long';
// Lengths from 8 to 63 pass. A space at the end needs eight characters before it: '1234567 ' is 8
// long and still fails, '12345678 ' passes.
test.each([
  ['', 'You must enter a password'],
  ['1234567', pskLength],
  ['12345678', undefined],
  ['1234567 ', 'The password must be longer than 8 characters to end in a space'],
  ['12345678 ', undefined],
  ['p'.repeat(63), undefined],
  ['p'.repeat(64), pskLength],
])('the password %j', (psk, error) => {
  expect(validatePSK(psk)).toBe(error);
});

test('VLAN ids are read as far as they are numbers', () => {
  // The validator returns an error text, so undefined means that the id is accepted.
  const isValid = (id: string | number) => validateVlanId(id) === undefined;
  // Only the leading number counts: '42abc' is read as 42 and '1.9' as 1. The range is 1 to 4096,
  // both included.
  expect(['1', 4096, ' 42', '42abc', '1.9'].map(isValid)).toEqual(Array(5).fill(true));
  // The first three are out of range, the last two don't begin with a number.
  expect([0, 4097, '-3', '', 'x1'].map(isValid)).toEqual(Array(5).fill(false));
});

describe('slots', () => {
  // Slots count from 0 but their default names from 1: slot 2 is free as 'Unconfigured SSID 3'.
  const free = (number: number) => ({ number, name: `Unconfigured SSID ${number + 1}` });
  const taken = (number: number) => ({ number, name: `Café ${number}` });

  test('a slot is free while it bears the name of its own number', () => {
    expect(isUnconfiguredSSID(free(2))).toBe(true);
    expect(isUnconfiguredSSID({ number: 2, name: 'Unconfigured SSID 2' })).toBe(false);
  });

  test('free slots beyond those of the flavour are never offered', async () => {
    // Slot 4 bears its default name, yet the default flavour neither offers nor counts it: -1
    // means no slot, and 0 are available.
    const ssids = [taken(0), taken(1), taken(2), taken(3), free(4)];
    expect([getSSIDtoAdd(ssids), getNumberAvailableSSIDs(ssids)]).toEqual([-1, 0]);
    // The helpers are imported anew inside `loadBuild`, because those from the top of the file
    // belong to the default flavour. The same slots then give 4.
    const enterprise = await loadBuild({ flavour: 'enterprise' }, () => import('./ssidHelpers'));
    expect(enterprise.getSSIDtoAdd(ssids)).toBe(4);
  });

  test('cycling passes the position of all networks', () => {
    // There are five positions, 0 to 4, with a wrap at both ends and a step of 1 by default.
    // Position 4 is reached even where the flavour doesn't offer it as a free slot.
    expect([nextSSID(4), nextSSID(0, -1), nextSSID(3)]).toEqual([0, 4, 4]);
  });
});

// The private block that begins with 172 ends at 31 in the second number, so 32 is public. One
// private address of the two is enough, and a device without addresses counts as not behind a
// router.
test.each([
  [{ lanIp: '172.31.0.9' }, true],
  [{ lanIp: '172.32.0.1' }, false],
  [{ ip: '192.168.1.2' }, true],
  [{ lanIp: '10.1.1.1', ip: '8.8.8.8' }, true],
  [{}, false],
])('%j behind a NAT router: %s', (device, expected) => {
  expect(hasNATRouter(device)).toBe(expected);
});

test('identity passwords need every access point to know them', () => {
  const models = (...names: string[]) => names.map((model) => ({ model }));
  expect(supportsIpsk(models('QW17', 'QW67'))).toBe(true);
  expect(supportsIpsk(models('QW17', 'QW15'))).toBe(false);
  // An empty list needs its own answer, since a plain `every` would be true for it.
  expect(supportsIpsk([])).toBe(false);
});

// 'co.uk' is a public suffix, so the registrable domain takes one more label: the news host
// belongs to example.co.uk, while other.co.uk shares only the suffix. The second argument picks
// the list of rules, and list 2 doesn't exist.
test('a site is a duplicate by its registrable domain', () => {
  const rules = { 1: [{ value: 'example.co.uk' }] };
  expect(hasDuplicateDomain('https://news.example.co.uk/today', 1, rules)).toBe(true);
  expect(hasDuplicateDomain('https://other.co.uk', 1, rules)).toBe(false);
  expect(hasDuplicateDomain('example.co.uk', 2, rules)).toBe(false);
  // Equal ports don't make two sites the same. Without a scheme in front, a plain URL parser would
  // take 'one.com:' for the scheme.
  expect(hasDuplicateDomain('one.com:8443', 1, { 1: [{ value: 'https://two.com:8443/' }] })).toBe(false);
});

// The longest ending that keeps the name within 32 characters wins. The endings take 17, 10 or 5
// with their space: 13 + 17 = 30 fits, 22 + 10 = 32 just fits, and 25 + 10 is too long, so 25 + 5
// is used. A name of 32 stands alone, and a longer one is dropped for the default.
test.each([
  ['Corner Bakery', 'Corner Bakery Tavrin Lumo WiFi'],
  ['n'.repeat(22), `${'n'.repeat(22)} Lumo WiFi`],
  ['The Grand Riverside Hotel', 'The Grand Riverside Hotel WiFi'],
  ['n'.repeat(32), 'n'.repeat(32)],
  ['n'.repeat(42), 'Tavrin Lumo WiFi'],
])('the default name for %s', (organization, name) => {
  expect(generateSSIDName(organization)).toBe(name);
});

describe('schedules', () => {
  // Midnight to midnight means the whole day, not an empty span; `off()` relies on the same for a
  // whole day off.
  const allDay = { isActive: true, from: '12:00 am', to: '12:00 am' };
  const nineToFive = { isActive: true, from: '9:00 am', to: '5:00 pm' };
  const off = (from = '12:00 am', to = '12:00 am') => ({ isActive: false, from, to });
  // Fills all seven days with `rest` first, so that the given rows replace it.
  const week = (
    rows: Partial<Record<(typeof WEEKDAYS)[number], ScheduleRow>>,
    rest: ScheduleRow = allDay,
  ) => ({
    ...Object.fromEntries(WEEKDAYS.map((day) => [day, rest])),
    ...rows,
  });

  // Outages that meet at midnight are joined: Monday from 5 pm and Tuesday until 9 am give one,
  // 147600 to 205200. They aren't joined over the end of the week, which is cut at 604799. A row
  // whose `to` is not after its `from` runs into the next day, even if that day is off. An empty
  // row is a full day off, and missing days add nothing.
  test.each([
    ['always on', week({}), []],
    [
      'office hours on working days',
      week({ sunday: off(), saturday: off() }, nineToFive),
      [
        [0, 118800],
        [147600, 205200],
        [234000, 291600],
        [320400, 378000],
        [406800, 464400],
        [493200, 604799],
      ],
    ],
    [
      'off overnight',
      week({ monday: off('5:00 pm'), tuesday: off('12:00 am', '9:00 am') }),
      [[147600, 205200]],
    ],
    [
      'off over the end of the week',
      week({ saturday: off('10:00 pm'), sunday: off('12:00 am', '6:00 am') }),
      [
        [0, 21600],
        [597600, 604799],
      ],
    ],
    ['on until midnight', week({ monday: { ...allDay, from: '9:30 am' } }), [[86400, 120600]]],
    [
      'on from midnight',
      week({ monday: { ...allDay, to: '5:45 pm' } }),
      [
        [86400, 86400],
        [150300, 172800],
      ],
    ],
    [
      'on from the evening to the next morning',
      week({ sunday: { isActive: true, from: '5:00 pm', to: '9:00 am' }, monday: off() }),
      [
        [0, 61200],
        [118800, 172800],
      ],
    ],
    [
      'off from the evening to the next morning',
      week({ sunday: off('5:00 pm', '9:00 am') }),
      [[61200, 118800]],
    ],
    ['an empty row', { sunday: {} }, [[0, 86400]]],
  ])('%s', (_name, rows, outages) => {
    expect(formatScheduleToOutagesInSeconds(rows).map(({ start, end }) => [start, end])).toEqual(outages);
  });

  test('a range of the cloud becomes rows', () => {
    // Without `enabled` the schedule is off. Times may come in 24 hours, and an empty start time
    // is read as midnight.
    const schedule = convertSSIDSchedule({
      ranges: [
        { startDay: 'Monday', startTime: '17:00', endDay: 'Tuesday', endTime: '09:00' },
        { startDay: 'Friday', startTime: '', endDay: 'Friday', endTime: '09:00' },
      ],
    });
    expect(schedule.enabled).toBe(false);
    expect(formatSSIDSchedule(schedule)).toEqual(
      week({
        monday: off('5:00 pm'),
        tuesday: off('12:00 am', '9:00 am'),
        friday: off('12:00 am', '9:00 am'),
      }),
    );
  });

  test('a range that goes on into the next week keeps all of its days', () => {
    // Each night ends on the following day; the modulo leads Saturday's to Sunday.
    const nights = WEEKDAYS.map((startDay, day) => ({
      startDay,
      startTime: '10:00 pm',
      endDay: WEEKDAYS[(day + 1) % 7],
      endTime: '6:00 am',
    }));
    // Hides the outer `allDay`. Each day is off until 6 am and again from 10 pm, which one row can
    // only express as the hours on between them.
    const allDay = { isActive: true, from: '6:00 am', to: '10:00 pm' };
    expect(formatSSIDSchedule({ ranges: nights })).toEqual(
      Object.fromEntries(WEEKDAYS.map((day) => [day, allDay])),
    );
    const weekend = { startDay: 'friday', startTime: '5:00 pm', endDay: 'monday', endTime: '9:00 am' };
    expect(formatSSIDSchedule({ ranges: [weekend] })).toEqual(
      week({ friday: off('5:00 pm'), saturday: off(), sunday: off(), monday: off('12:00 am', '9:00 am') }),
    );
    // An end at 12:00 am on Sunday belongs to Saturday's evening, so Sunday must stay on all day.
    const evening = { startDay: 'saturday', startTime: '8:00 pm', endDay: 'sunday', endTime: '12:00 am' };
    expect(formatSSIDSchedule({ ranges: [evening] })).toEqual(week({ saturday: off('8:00 pm') }));
  });

  // One outage on each day from `first` to `last`, between two hours: `days(1, 5, 12, 13)` begins
  // with Monday, 129600 to 133200.
  const days = (first: number, last: number, start: number, end: number) =>
    Array.from({ length: last - first + 1 }, (_, day) => [
      (first + day) * 86400 + start * 3600,
      (first + day) * 86400 + end * 3600,
    ]);
  const DAY = 86400;
  // The last second of the week, 7 * 86400 - 1. An outage that lasts to the end of Saturday stops
  // here, not at 604800.
  const END = 604799;

  // When the Wi-Fi of a café, a shop, an office … is off, in seconds of the week.
  test.each<[string, number[][]]>([
    ['a café that is always open', []],
    [
      'an office with its week-ends off',
      [[0, 118800], ...[1, 2, 3, 4].map((day) => [day * DAY + 61200, day * DAY + 118800]), [493200, END]],
    ],
    [
      'a shop that closes at night',
      [
        [0, 32400],
        ...[0, 1, 2, 3, 4, 5].map((day) => [day * DAY + 61200, day * DAY + 118800]),
        [579600, END],
      ],
    ],
    ['a bar, open until one', days(0, 6, 1, 17)],
    ['a school with a lunch break', days(1, 5, 12, 13)],
    [
      'a practice with two breaks a day',
      [...days(1, 5, 9, 10), ...days(1, 5, 14, 15)].sort((a, b) => a[0] - b[0]),
    ],
    [
      'three breaks, and closed at night',
      [
        [0, 28800],
        [36000, 39600],
        [50400, 54000],
        [72000, DAY + 28800],
      ],
    ],
    ['closed on Mondays', [[DAY, 2 * DAY]]],
    ['closed on Saturdays', [[6 * DAY, END]]],
    [
      'a fair, closed from Friday evening to Monday morning',
      [
        [0, DAY + 32400],
        [5 * DAY + 64800, END],
      ],
    ],
    ['always off', [[0, END]]],
    ['a break that ends with the second', [[DAY + 43200, DAY + 46799]]],
    ['a quarter past and a quarter to', [[DAY + 8100, DAY + 63900]]],
  ])('%s keeps its hours when they are read and saved', (_name, outages) => {
    const rangesInSeconds = outages.map(([start, end]) => ({ start, end }));
    const rows = formatSSIDSchedule(convertSSIDSchedule({ enabled: true, rangesInSeconds }));
    // Compared to the second: a break up to 12:59:59 pm mustn't come back as one up to 1 pm, and
    // two breaks on one day must both survive the rows.
    expect(formatScheduleToOutagesInSeconds(rows)).toEqual(rangesInSeconds);
  });

  // `to` is earlier than `from`, so the bar closes at 2 am on the next day.
  const night = { isActive: true, from: '6:00 pm', to: '2:00 am' };
  test.each([
    ['from Thursday to Saturday', week({ thursday: night, friday: night, saturday: night }, off())],
    ['on every day', week({}, night)],
    ['on Saturday, before an open Sunday', week({ saturday: night, sunday: nineToFive }, off())],
    [
      'from the late morning on',
      week({ friday: { isActive: true, from: '10:00 am', to: '1:30 am' } }, off()),
    ],
  ])('a bar that is open past midnight %s finds its hours as they were set', (_name, bar) => {
    const rangesInSeconds = formatScheduleToOutagesInSeconds(bar);
    // The hours until 2 am must return to the evening's row instead of showing up as opening hours
    // of the next day.
    expect(formatSSIDSchedule({ rangesInSeconds })).toEqual(bar);
  });

  test('the hours after midnight belong to the evening before, also at the end of the week', () => {
    const bar = week({ thursday: night, friday: night, saturday: night }, off());
    // Saturday's last two hours fall at the start of the week, so the first outage begins at hour
    // 2 of Sunday. It lasts until Thursday at 6 pm, hour 4 * 24 + 18 = 114.
    expect(formatScheduleToOutagesInSeconds(bar).map(({ start, end }) => [start / 3600, end / 3600])).toEqual(
      [
        [2, 4 * 24 + 18],
        [5 * 24 + 2, 5 * 24 + 18],
        [6 * 24 + 2, 6 * 24 + 18],
      ],
    );
  });

  test('a short break at night is no closing time', () => {
    // Off from 3 am to 5 am on every day. Read like the bar's nights, this would become a day open
    // from 5 am to 3 am; the rows must show the break itself.
    const rangesInSeconds = WEEKDAYS.map((_, day) => ({
      start: day * 86400 + 10800,
      end: day * 86400 + 18000,
    }));
    expect(formatSSIDSchedule({ rangesInSeconds })).toEqual(week({}, off('3:00 am', '5:00 am')));
  });

  test('a day that ends at 24:00 is off to its end, also where the cloud gives no seconds', () => {
    // 24:00 is the end of Saturday, not its start, so Saturday is off in full and Sunday stays on.
    const ranges = [{ startDay: 'Friday', startTime: '17:00', endDay: 'Saturday', endTime: '24:00' }];
    expect(formatSSIDSchedule({ ranges })).toEqual(week({ friday: off('5:00 pm'), saturday: off() }));
  });

  test('two outages of a day leave the time between them, and one that ends at midnight spares the next day', () => {
    const range = (startDay: string, startTime: string, endDay: string, endTime: string) => ({
      startDay,
      startTime,
      endDay,
      endTime,
    });
    const ranges = [
      range('monday', '12:00 am', 'monday', '9:00 am'),
      range('monday', '5:00 pm', 'tuesday', '12:00 am'),
    ];
    // Monday's two outages become the hours on between them, 9 am to 5 pm. The second ends as
    // Tuesday begins and leaves that day on.
    expect(formatSSIDSchedule({ ranges })).toEqual(week({ monday: nineToFive }));
    expect(formatSSIDSchedule({ ranges: [] })).toEqual(week({}));
    // No ranges at all give no rows, whereas an empty list of ranges gives a week that is on
    // throughout.
    expect(formatSSIDSchedule({})).toEqual({});
  });
});
