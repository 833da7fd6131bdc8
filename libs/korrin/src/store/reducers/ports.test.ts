/*
 * These tests run the two port reducers on small states and compare the whole result, so a lost or
 * extra field shows up. The switch tests start from one held state with two switches, and the
 * second switch must come through untouched. The gateway test feeds three kinds of action through
 * one reducer in turn, each starting from the state before it.
 */
import { describe, expect, it } from 'vitest';
import { qzPorts, switchPorts } from './ports';

describe('switch ports', () => {
  const held = {
    S: { '9_11': { num: [11], tags: 'eleven' }, '9_1': { num: [1], tags: 'one', vid: 5 } },
    T: { '8_1': { num: [1] } },
  };
  // The ids stand in another order than the actions, so matching by position would fail. Port 7
  // has no id in `portIds`, and its update must be dropped.
  const batch = (status: object) => ({
    type: 'BATCH_UPDATE_SWITCH_PORT_SUCCESS',
    response: {
      status,
      actions: [
        { resource: '/devices/S/switch/ports/1', body: { name: 'first' } },
        { resource: '/devices/S/switch/ports/11', body: { name: 'eleventh', stpGuard: 'root guard' } },
        { resource: '/devices/S/switch/ports/7', body: { name: 'nobody' } },
      ],
    },
    meta: { serialNumber: 'S', portIds: ['9_11', '9_1'] },
  });

  it('a batch reaches each port by its whole number and changes only what it sent', () => {
    expect(switchPorts(held, batch({ failed: false }))).toEqual({
      S: {
        '9_11': { num: [11], tags: 'eleven', name: 'eleventh', stp_guard: 'root guard' },
        '9_1': { num: [1], tags: 'one', vid: 5, name: 'first' },
      },
      T: held.T,
    });
  });

  it('a refused batch changes nothing', () => {
    expect(switchPorts(held, batch({ failed: true }))).toBe(held);
  });

  it('a single answer speaks for the whole port', () => {
    // The answer doesn't mention `tags`, and the held value 'one' must not survive, while a batch
    // keeps it.
    const next = switchPorts(held, {
      type: 'UPDATE_SWITCH_PORT_SUCCESS',
      response: { name: 'first', vlan: 6 },
      meta: { serialNumber: 'S', portId: '9_1' },
    });
    expect(next.S?.['9_1']).toEqual({
      num: [1],
      name: 'first',
      vid: 6,
      native_vid: 6,
      stp_guard: 'disabled',
    });
  });

  it('a list replaces the ports of its switch and leaves the answer as it came', () => {
    const response = { a: { stp_guard: 'bpduguard' }, b: {} };
    const next = switchPorts(held, { type: 'SWITCH_PORTS_JSON_SUCCESS', response, meta: { id: 'S' } });
    expect(next).toEqual({ S: { a: { stp_guard: 'bpdu guard' }, b: { stp_guard: 'disabled' } }, T: held.T });
    expect(response).toEqual({ a: { stp_guard: 'bpduguard' }, b: {} });
  });
});

it('gateway ports stand one place before their number, whichever road brings them', () => {
  const settings = qzPorts(
    {},
    {
      type: 'GET_APPLIANCE_PORTS_SUCCESS',
      response: [
        { number: 2, vlan: 1 },
        { number: 3, vlan: 1 },
      ],
      meta: { serial: 'G' },
    },
  );
  // Two live records reach positions 0 and 1 by their order, not by their keys. Port 3 gets none,
  // so it ends up without `carrier`.
  const live = qzPorts(settings, {
    type: 'QZ_PORTS_UPDATE',
    serial: 'G',
    liveData: { a: { carrier: true }, b: { carrier: false } },
  });
  const updated = qzPorts(live, {
    type: 'UPDATE_APPLIANCE_PORT_SUCCESS',
    response: { number: 3, vlan: 9 },
    meta: { serial: 'G' },
  });
  expect(updated).toEqual({
    G: {
      0: { number: 1, carrier: true },
      1: { number: 2, vlan: 1, carrier: false },
      2: { number: 3, vlan: 9 },
    },
  });
});
