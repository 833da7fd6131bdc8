/*
 * Checks the order in which ports get their numbers, and which of them are drawn upside down.
 */
import { expect, it } from 'vitest';
import { layOutPorts } from './portLayout';

it('numbers ports down the columns and on through the blocks', () => {
  const [ethernet, sfp] = layOutPorts([
    { kind: 'ethernet', ports: 8, rows: 2 },
    { kind: 'sfp', ports: 2 },
  ]);
  expect(ethernet.columns.map(([upper]) => upper)).toEqual(
    ['1', '3', '5', '7'].map((number) => ({ number, flipped: false })),
  );
  expect(ethernet.columns.map(([, lower]) => lower)).toEqual(
    ['2', '4', '6', '8'].map((number) => ({ number, flipped: true })),
  );
  expect(sfp.columns).toEqual([[{ number: '9', flipped: true }], [{ number: '10', flipped: true }]]);
});

it('fills the last column of two rows', () => {
  const [odd, next] = layOutPorts([
    { kind: 'ethernet', ports: 5, rows: 2 },
    { kind: 'usb', ports: 1 },
  ]);
  // Five ports in two rows need Math.ceil(5 / 2) = 3 columns, and each column takes two numbers.
  // So 6 is used up, and the next block starts at 7.
  expect(odd.columns.flat()).toHaveLength(6);
  expect(next.columns[0][0].number).toBe('7');
});
