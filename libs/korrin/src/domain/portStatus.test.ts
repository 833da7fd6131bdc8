/*
 * Runs the same ports through the older and the newer classifier and compares the statuses, so
 * that their shared rules and their deliberate differences both stay fixed.
 */
import { expect, it } from 'vitest';
import * as newer from './newerPortStatus';
import * as older from './portStatus';

/**
 * Indexed by the status number, so the order must match the numeric statuses.
 */
const names = ['disconnected', 'optimal', 'suboptimal', 'warning', 'error'];

// Bit 8 in usageStatus counts on older screens only for an admin. With 128 the two sides read
// differently spelled stack port fields, so each row exempts the port on one side only.
it.each([
  [{ curr_status: 3 }, 'optimal', 'optimal'],
  [{ curr_status: 2 }, 'suboptimal', 'suboptimal'],
  [{}, 'disconnected', 'disconnected'],
  [{ curr_status: 1 << 25 }, 'error', 'error'],
  [{ curr_status: 3, usageStatus: 512 }, 'warning', 'warning'],
  [{ curr_status: 3, usageStatus: 256 }, 'optimal', 'optimal'],
  [{ curr_status: 2 | 256 }, 'warning', 'warning'],
  [{ curr_status: 3, usageStatus: 8 }, 'optimal', 'error'],
  [{ curr_status: 3, usageStatus: 8, isAdmin: true }, 'error', 'error'],
  [{ curr_status: 3, usageStatus: 128, isAdmin: true, isStackport: true }, 'optimal', 'error'],
  [{ curr_status: 3, usageStatus: 128, isAdmin: true, is_stackport: true }, 'error', 'optimal'],
])('rates %j as %s on older screens and %s on newer ones', (port, onOlder, onNewer) => {
  expect(names[older.checkPortStatus(port)]).toBe(onOlder);
  expect(names[newer.checkPortStatus(port)]).toBe(onNewer);
});

it('asks for a link before it speaks of uplinks and power', () => {
  expect(older.switchPortIsUplink({ is_uplink: true })).toBe(false);
  expect(newer.switchPortUsingPoe({ curr_status: 3, use_poe: true })).toBe(true);
  // An explicit using_poe of false wins over use_poe.
  expect(newer.switchPortUsingPoe({ curr_status: 3, using_poe: false, use_poe: true })).toBe(false);
  expect(older.switchportIsBlockingTraffic({ curr_status: 3, stp_flags: 4 })).toBe(true);
  expect(older.switchportActiveCount(undefined)).toBe(0);
});
