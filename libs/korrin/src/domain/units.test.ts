/*
 * Pins the exact texts and numbers that the helpers for traffic, usage, firmware, websites and
 * timespans return. Cases pass literal values straight to the functions, and the usage cases share
 * one small set of rules. The expected words are the English translations, so a changed
 * translation can fail a case here too.
 */
import './publicSuffixList';
import { describe, expect, it } from 'vitest';
import { formatUseNetblocksRusageWithCounterSet, processClientRusage, processRusage } from './rusage';
import {
  formatAndParseKibibytes,
  formatBits,
  formatBytes,
  formatChartBits,
  formatKibibytes,
  formatTransferBits,
  kilobitsToMebibitsInt,
  parseValueUnit,
} from './traffic';
import {
  getFirmwareMessage,
  getHostFromUrl,
  getMinimalFirmwareMessage,
  getTimespanName,
  isValidUrl,
  useCachedTimestampFormatter,
} from './units';

it('writes amounts and rates', () => {
  expect([1536, 512, 0, 2 ** 40 * 2.5].map((value) => formatBytes(value))).toEqual([
    '1.5KB',
    '512B',
    '0B',
    '2.5TB',
  ]);
  // The input already counts kibibytes, so 1536 is multiplied by 1024 before it is formatted.
  expect(formatKibibytes(1536)).toBe('1.5MB');
  expect(formatAndParseKibibytes(1536)).toEqual({ value: 1.5, unit: 'MB' });
  // Below 1024 the unit stays "bit", and `formatChartBits` relies on this to recognise an axis
  // without a prefix.
  expect([2048, 500].map((value) => formatBits(value))).toEqual(['2Kb', '500bit']);
  expect([500_000, 2_500_000, 500].map((value) => formatTransferBits(value))).toEqual([
    '500 Kb',
    '2.5 Mb',
    '500 b',
  ]);
});

it.each([
  ['Kb', 0, 'b'],
  ['1.5 Kb', 1.5, 'Kb'],
  ['7 b', 7, 'b'],
  ['-2.5 KB', -2.5, 'KB'],
  ['1,5', 1, ''],
])('takes %j apart', (text, value, unit) => expect(parseValueUnit(text)).toEqual({ value, unit }));

// The axis's maximum picks the unit, and the value is then divided by a power of 1000. A maximum
// of 1,000,000 is still below 1024 * 1024, so that axis is in Kb and 500,000 becomes 500.
it.each([
  [500_000, 1_000_000, 500, 'Kb'],
  [300, 800, 300, 'b'],
  [1_234_567, 5_000_000, 1.23, 'Mb'],
])('labels the tick %i of an axis up to %i', (value, maximum, shown, unit) => {
  expect(formatChartBits(value, maximum)).toEqual({ value: shown, unit });
});

// Results are rounded down: 500,000 gives 488.28 and is stored as 488. 4,103,168 is exactly 4007 *
// 1024, but the floating-point product lands just below 4007, so this row fails if the arithmetic
// is rearranged.
it.each([
  [500_000, 488],
  [2_500_000, 2441],
  [300_000_000, 292_968],
  [4_103_168, 4006],
  [undefined, undefined],
])('stores the limit %s as %s', (limit, stored) => expect(kilobitsToMebibitsInt(limit)).toBe(stored));

describe('usage by application', () => {
  // Rules 1 and 3 share a group, while rule 2 has none and goes by its own name.
  const rules = {
    1: { name: 'Films', group: 'Video' },
    2: { name: 'Mail' },
    3: { name: 'Clips', group: 'Video' },
  };

  it('gathers groups and keeps sub-items apart', () => {
    const labels = (usage: Record<string, number[]>, options = {}) =>
      processRusage(usage, rules, options).map(({ label, totalUsage }) => `${label} ${totalUsage}`);
    // Video adds up both of its rules, 1 + 2 + 5 = 8, and the larger total comes first.
    expect(labels({ 1: [1, 2], 2: [9, 0], 3: [5, 0] })).toEqual(['Mail 9', 'Video 8']);
    // The part of a key after the comma keeps its own row, even within one group.
    expect(labels({ '1,abc': [1], '1,def': [2] })).toEqual(['Video - def 2', 'Video - abc 1']);
    expect(labels({ '1,abc': [1] }, { noGroup: true })).toEqual(['Films - abc 1']);
  });

  it('gathers the rest under one label', () => {
    // Seven sub-items of one rule, with totals from 7 down to 1.
    const usage = Object.fromEntries([7, 6, 5, 4, 3, 2, 1].map((amount) => [`2,${amount}`, [amount, 0]]));
    const entries = processRusage(usage, rules, { numSections: 5 });
    expect(entries).toHaveLength(5);
    // The four largest keep their rows, and the fifth holds the rest: 3 + 2 + 1 = 6.
    expect(entries[4]).toEqual({ label: 'Other', totalUsage: 6, hiUse: {} });
  });

  it('adds up rules of one name', () => {
    // Rules 8 and 9 are not in the counter set, so both are added to Unknown: 3 + 5 down and 4 + 6
    // up.
    const blocks = { rusage: { 19: { 1: [1, 2], 8: [3, 4], 9: [5, 6] } } };
    expect(formatUseNetblocksRusageWithCounterSet(blocks, { 19: { rules } })).toEqual({
      Films: { name: 'Films', group: 'Video', download: 1, upload: 2 },
      Unknown: { name: 'Unknown', guid: '0', download: 8, upload: 10 },
    });
    expect(formatUseNetblocksRusageWithCounterSet(blocks)).toEqual({});
  });

  it('gives a client its shares', () => {
    const rows = processClientRusage([
      { application: 'Mail', sent: 512 },
      { sent: 512, received: 512 },
    ]);
    // The total is 1536, of which 1024 are 67 % and 512 are 33 %.
    expect(rows.map(({ applicationName, percentUsage }) => [applicationName, percentUsage])).toEqual([
      ['Other', 67],
      ['Mail', 33],
    ]);
    // Without any usage the share is 0, not the NaN of a division by zero.
    expect(processClientRusage([{ sent: 0 }])[0].percentUsage).toBe(0);
  });
});

// The values are upgrade available, pending version, current version and locked. A pending version
// equal to the current one does not count as scheduled.
it.each([
  [[false, '2', '2', false], 'Up to date\nCurrent version: 2'],
  [[true, null, '2', false], 'Update available\nCurrent version: 2'],
  [[true, '3', '2', false], 'Update scheduled\nCurrent version: 2\nUpgrading to: 3'],
  [[true, '3', '', true], 'Firmware version locked, please contact support'],
  [[true, '3', '', false], 'Unknown'],
] as const)('says of the firmware %j', ([upgrade, pending, current, locked], message) => {
  expect(getFirmwareMessage(upgrade, pending, current, locked)).toBe(message);
});

it('shortens firmware versions', () => {
  expect(getMinimalFirmwareMessage('switch-14-32', 'QH115-8')).toBe('QH 14.32');
  expect(getMinimalFirmwareMessage('switch-14-32', 'J6')).toBe(' 14.32');
  expect(getMinimalFirmwareMessage('beta', 'QH115-8')).toBe('beta');
});

it('knows names of websites', () => {
  expect(getHostFromUrl('https://www.example.com')).toBe('example');
  expect(getHostFromUrl('localhost')).toBeUndefined();
  expect(['example.com', 'https://example.com', 'example.com/x', 'a.notasuffix'].map(isValidUrl)).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

it('names timespans and formats their times', () => {
  expect(getTimespanName(7200)).toBe('2 hours');
  // One hour has a constant but is not among the default timespans, so it has no name.
  expect(getTimespanName(3600)).toBeUndefined();
  // Months count from 0 here, so this is 5 March. The expected time holds only if it is written in
  // UTC.
  const time = Date.UTC(2024, 2, 5, 13, 7);
  expect(useCachedTimestampFormatter(86_400)(time)).toBe('1:07 PM');
  expect(useCachedTimestampFormatter(604_800)(time)).toBe('03/05');
});
