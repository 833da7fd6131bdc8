/*
 * Checks how the boxes for access points are filled from tags, how a touched box affects the
 * others, and which tag updates result. The functions are called directly with plain objects, so
 * no network or component is involved.
 */
import { expect, it } from 'vitest';
import { ALL, broadcastersOf, tagActions, tick } from './broadcasters';

/**
 * BAR carries `ssid-0`, the tag that broadcastTag gives for number 0, and YARD doesn't. The
 * expectations below rest on this difference.
 */
const bar = { serial: 'BAR', tags: ['indoor', 'ssid-0'] };
const yard = { serial: 'YARD', tags: ['outdoor'] };
const serials = ['BAR', 'YARD'];

it.each([
  ['all of them', { availableOnAllAps: true }, { BAR: true, YARD: true }],
  ['those with the tag', { availableOnAllAps: false }, { BAR: true, YARD: false }],
  [
    'those with a tag of its own',
    { availableOnAllAps: false, availabilityTags: ['outdoor'] },
    { BAR: true, YARD: true },
  ],
])('ticks the access points that send a network: %s', (_, ssid, ticked) => {
  expect(broadcastersOf({ number: 0, ...ssid }, [bar, yard])).toEqual({
    [ALL]: ssid.availableOnAllAps,
    ...ticked,
  });
});

// The triples stand for ALL, BAR and YARD in this order. Unticking YARD clears ALL as well, and
// ticking the last open box sets it.
it.each([
  ['all', [false, true, false], ALL, true, [true, true, true]],
  ['none', [true, true, true], ALL, false, [false, false, false]],
  ['all but one', [true, true, true], 'YARD', false, [false, true, false]],
  ['the last one', [false, true, false], 'YARD', true, [true, true, true]],
])('ticks the boxes that follow from the touched one: %s', (_, before, touched, isTicked, after) => {
  const boxes = (values: boolean[]) => ({ [ALL]: values[0], BAR: values[1], YARD: values[2] });
  expect(tick(boxes(before), touched, isTicked, serials)).toEqual(boxes(after));
});

it('changes its own tag alone, and only where it has to', () => {
  // LATE has no entry in the boxes, so no action may be made for it.
  const late = { serial: 'LATE', tags: [] };
  expect(tagActions(0, { [ALL]: false, BAR: false, YARD: true }, [bar, yard, late])).toEqual([
    { resource: '/devices/BAR', operation: 'update', body: { tags: ['indoor'] } },
    { resource: '/devices/YARD', operation: 'update', body: { tags: ['outdoor', 'ssid-0'] } },
  ]);
  // The tags already match the boxes, so an empty batch is expected.
  expect(tagActions(0, { [ALL]: false, BAR: true, YARD: false }, [bar, yard])).toEqual([]);
});
