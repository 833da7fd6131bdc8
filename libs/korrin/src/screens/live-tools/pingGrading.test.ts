/*
 * Runs the grading of pings and cables through tables of cases, each row holding the input and the
 * expected result.
 */
import { expect, it } from 'vitest';
import { isCableGood } from './cableVerdict';
import { getAverageLatency, getLossRate, getResultGroup, gradeCloudPings } from './pingGrading';

// 150 ms and 10 % still pass, while 151 ms or 11 % don't. Losing everything outranks a latency of
// 0 ms.
it.each([
  [150, 10, 'ok'],
  [151, 0, 'loss'],
  [10, 11, 'loss'],
  [0, 100, 'unacceptable'],
  [undefined, undefined, 'loss'],
])('grades %s ms and %s %% lost as %s', (latency, lossRate, group) => {
  expect(getResultGroup(latency, lossRate)).toBe(group);
});

// In the first row, one lost ping of four gives 25 %, and (10 + 20 + 0 + 30) / 4 gives 15 ms, so
// the loss alone makes it poor.
it.each([
  [[10, 20, -1, 30], 25, 15, 'poor'],
  [[150, 150], 0, 150, 'reachable'],
  [[-1, -1], 100, 0, 'unreachable'],
  [[], undefined, undefined, 'silent'],
])('measures %j on the way to the cloud', (pings, lossRate, latency, result) => {
  expect([getLossRate(pings), getAverageLatency(pings), gradeCloudPings(pings)]).toEqual([
    lossRate,
    latency,
    result,
  ]);
});

it.each([
  [[true, true, false, false], '100Mfdx', true],
  [[true, true, false, false], '1Gfdx', false],
  [[true, true, true, true], '1Gfdx', true],
  [[false, true, true, true], '100Mfdx', false],
])('judges the pairs %j of a %s link', ([pair1, pair2, pair3, pair4], linkType, isGood) => {
  expect(isCableGood({ pair1, pair2, pair3, pair4, linkType })).toBe(isGood);
});
