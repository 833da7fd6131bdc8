/*
 * Checks the order, times and texts of trackedRows with a fixed set of clients and events, and
 * isStrongPassword with a table of passwords. Events and rows both use UTC.
 */
import { describe, expect, it } from 'vitest';
import { isStrongPassword } from './localPassword';
import { trackedRows } from './trackedClients';

const at = (hour: number) => `2026-12-20T${String(hour).padStart(2, '0')}:00:00Z`;
const event = (mac: string, hour: number) => ({
  type: 'client_connectivity',
  occurredAt: at(hour),
  eventData: { mac },
});

describe('trackedRows', () => {
  it('tells when each client came or went, those last seen first', () => {
    const client = (mac: string, hour?: number) => ({
      mac,
      description: mac === 'aa' ? 'Till' : null,
      lastSeen: hour === undefined ? null : new Date(at(hour)),
    });
    // For aa the latest connection counts, 10 out of 3, 10 and 7, and its disconnection at 11 is
    // ignored because it is online. cc takes the later of 8 and 9, dd of 6 and 5. ee and bb have
    // no time, so they stay in input order.
    const rows = trackedRows(
      // ee: never seen. dd: gone since its event. cc: seen after its event. bb: online, no event. aa: online since its event.
      [client('ee'), client('dd', 5), client('cc', 9), client('bb', 12), client('aa', 12)],
      ({ mac }) => mac === 'aa' || mac === 'bb',
      {
        connected: [event('AA', 3), event('AA', 10), event('AA', 7)],
        disconnected: [event('CC', 8), event('DD', 6), event('AA', 11)],
      },
      'UTC',
    );
    expect(rows.map(({ name, subtitle }) => [name, subtitle])).toEqual([
      ['Till', 'Connected since: Dec 20, 2026 10:00 AM'],
      ['cc', 'Lost connection on: Dec 20, 2026 9:00 AM'],
      ['dd', 'Lost connection on: Dec 20, 2026 6:00 AM'],
      ['ee', 'No tracking data...'],
      ['bb', 'No tracking data...'],
    ]);
  });
});

// Length alone doesn't decide: 'abcd1234' is as long as 'abcdefg!' but is refused.
it.each([
  ['abcdefg!', true],
  ['café-99', false],
  ['caffè999', true],
  ['abcd1234', false],
  ['letters and blanks', false],
])('the local status page takes %j: %s', (password, isTaken) => {
  expect(isStrongPassword(password)).toBe(isTaken);
});
