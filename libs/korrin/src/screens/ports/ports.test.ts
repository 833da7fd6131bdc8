import { getSwitchLayout } from '@korrin/domain/frontPanels';
import { expect, it } from 'vitest';
import { layOutPanel, neighbourOf } from './panelLayout';
import { getAlertPortMessage, switchPortErrorMessages, switchPortWarningMessages } from './portAlerts';
import { startTyping, typeTag } from './typedTags';

it('numbers the ports of a panel down its columns and on through its blocks, without those at the back', () => {
  const { ports, rows } = layOutPanel(getSwitchLayout('YH230-24P').blocks, 300);
  expect([ports.length, rows]).toEqual([28, 2]);
  const upper = ports.filter(({ isUpper }) => isUpper).map(({ id }) => Number(id));
  expect(upper).toEqual([1, 3, 5, 7, 9, 11, 13, 15, 17, 19, 21, 23]);
  expect(ports[0].x).toBe(ports[1].x);
  expect(ports[25].x).toBeGreaterThan(ports[24].x);
});

it.each([
  ['1', [1, 0], '3'],
  ['2', [0, -1], '1'],
  ['23', [1, 0], undefined],
  ['24', [1, 0], '25'],
  ['28', [0, -1], '23'],
  ['1', [-1, 0], undefined],
] as const)('leads from port %s by %j to %s', (from, direction, to) => {
  const { ports } = layOutPanel(getSwitchLayout('YH230-24P').blocks, 300);
  expect(neighbourOf(ports, from, direction)?.id).toBe(to);
});

it('reads the code of a faulty fibre as a whole, and names it among errors only when the port is blocked', () => {
  const unidirectional = 3 << 26;
  const text = 'UDLD has detected a unidirectional link';
  expect(switchPortErrorMessages({ curr_status: unidirectional })).toEqual([]);
  expect(switchPortWarningMessages({ curr_status: unidirectional })).toEqual([text]);
  const blocked = { curr_status: unidirectional | (1 << 25) };
  expect(getAlertPortMessage(blocked)).toBe(
    [1, 2].map(() => `${text} and has blocked the port`).join('\n\n'),
  );
});

it.each([
  [{}, []],
  [{ isAdmin: true }, ['jabber errors', 'oversized or undersized packets']],
  [{ isAdmin: true, isStackport: true }, ['jabber errors']],
])('tells %j of bad frames: %j', (viewer, told) => {
  const texts = switchPortErrorMessages({ usageStatus: 8 | 128, ...viewer });
  expect(texts).toEqual(told.map((what) => `Very high proportion of ${what}`));
});

it('counts a tag from its first letter, ends it with a blank and takes none twice', () => {
  let state = { tags: ['till'], typed: startTyping };
  const tags = ['b', 'ba', 'bar', 'bar ', ' ', 't', 'till', 'till '].map((text) => {
    state = typeTag(state.tags, state.typed, text);
    return state.tags.join();
  });
  expect(tags).toEqual([
    'till,b',
    'till,ba',
    'till,bar',
    'till,bar',
    'till,bar',
    'till,bar,t',
    'till,bar',
    'till,bar',
  ]);
});
