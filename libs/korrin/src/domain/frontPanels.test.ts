/*
 * Checks which blocks of ports a model's name leads to, and which state each port is drawn in.
 * Layouts are compared as short texts, port states as maps keyed by port number. Failures come in
 * two kinds: an unrecognised name is reported and throws an Error, while a port count that can't
 * be divided into blocks throws a RangeError.
 */
import { recordedReports } from '@korrin/platform/crashReports';
import { describe, expect, it } from 'vitest';
import {
  DeviceChassis,
  deriveAppliancePortStatuses,
  deriveSwitchPortStatuses,
  getApplianceLayout,
  getSwitchLayout,
  PortStatus,
} from './frontPanels';

/**
 * Writes a layout as its chassis and then type:ports/rows for each block. Indexing the enum with
 * its value gives the name, which works because its members are numeric.
 */
const drawn = (model: string) => {
  const { chassis, blocks } = getSwitchLayout(model);
  return `${DeviceChassis[chassis]} ${blocks.map(({ type, num, rows }) => `${type}:${num}/${rows}`).join(' ')}`;
};

describe('a front panel', () => {
  // The rows cover single models that differ from their series, such as YH360-24X2 beside
  // YH360-24X, names without a port count, such as YH27P, and models without a rule, such as
  // YH135-10, which get plain copper blocks.
  it.each([
    ['YH125-8LP', 'desktop rj45:8/1 SFP:2/1'],
    ['YH125-24P', 'rack rj45:12/2 rj45:12/2 SFP:4/2'],
    ['QH115-48P', 'desktop rj45:12/2 rj45:12/2 rj45:12/2 rj45:12/2 SFP:2/2'],
    ['YH355-24X', 'rack rj45:16/2 rj45:8/2 rj45:4/1 stacking:2/2'],
    ['YH360-24X2', 'rack rj45:8/2 rj45:16/2 SFP:4/2 QSFP:2/2 stacking:2/2'],
    ['YH360-24X', 'rack rj45:16/2 rj45:8/2 SFP:4/2 QSFP:2/2 stacking:2/2'],
    ['YH27P', 'rack rj45:12/2 rj45:12/2 SFP:4/1'],
    ['YH225-8', 'desktop rj45:8/1 SFP:2/2'],
    ['YH225-24', 'rack rj45:12/2 rj45:12/2 SFP:4/1'],
    ['YH415-32', 'rack SFP:16/2 SFP:16/2 SFP:4/1 stacking:2/2'],
    ['U9805-L-C-E7', 'rack rj45:6/2'],
    ['U9305-48P', 'rack rj45:12/2 rj45:12/2 rj45:12/2 rj45:12/2 stacking:2/2'],
    ['YH135-24', 'rack rj45:12/2 rj45:12/2'],
    ['YH135-10', 'rack rj45:10/2'],
    ['yh125-24', 'rack rj45:12/2 rj45:12/2'],
  ])('of a %s is %s', (model, panel) => expect(drawn(model)).toBe(panel));

  it('is not drawn for other models', () => {
    expect(() => getSwitchLayout('YW41H')).toThrow('Unsupported switch model: YW41H');
    expect(recordedReports().at(-1)?.error).toBe('Unsupported switch model: YW41H');
    // This name fits the pattern but has no count after the series, so the count is NaN and the
    // division into blocks refuses it.
    expect(() => getSwitchLayout('YH395')).toThrow(RangeError);
    expect(() => getSwitchLayout('YH999')).toThrow(RangeError);
  });
});

it('colours ports by their settings and their live state', () => {
  const ports = ['1', '2', '3', '4', '5', '6'].map((portId) => ({ portId, enabled: portId !== '1' }));
  const live = {
    '1': { curr_status: 3 },
    '3': { curr_status: 3, is_uplink: true, usageStatus: 2 },
    '4': { is_uplink: true },
    '5': { curr_status: 3, using_poe: true },
    '6': { curr_status: 0 },
  };
  // Port 3 is also an uplink, but alerting comes first. Port 6 has live data yet is neither
  // connected nor special, so it gets no entry.
  expect(deriveSwitchPortStatuses(ports, live)).toEqual({
    '1': PortStatus.disabled,
    '2': PortStatus.disconnected,
    '3': PortStatus.alerting,
    '4': PortStatus.uplink,
    '5': PortStatus.poe,
  });
  expect(deriveSwitchPortStatuses(ports.slice(1, 2))).toEqual({ '2': PortStatus.disconnected });
});

describe('a security gateway', () => {
  it('has rows of five ports', () => {
    const rowsOf = (model: string) => getApplianceLayout(model).blocks.map(({ num }) => num);
    expect(rowsOf('QZ55')).toEqual([5]);
    expect(rowsOf('QZ25W')).toEqual([5]);
    expect(rowsOf('YZ100-10')).toEqual([5, 5]);
    for (const model of ['YZ100-8', 'YZ68', 'qz55']) expect(() => rowsOf(model)).toThrow(RangeError);
    expect(() => rowsOf('qh115-8P')).toThrow('Unsupported appliance model: QH115-8P');
  });

  it('colours its ports by number, though the cloud leaves one out', () => {
    const live = [
      { carrier: true },
      {},
      { carrier: true },
      { using_poe: true },
      { speed: 'down', carrier: true },
    ];
    const ports = [3, 4, 5, 6].map((number) => ({ number, enabled: true }));
    // Live data is found by number, not by place in the list: port 3 reads the third entry
    // although port 2 is absent. Port 6 has no live entry, and port 5 is down despite its carrier.
    expect(deriveAppliancePortStatuses([...ports, { number: 7, enabled: false }], live)).toEqual({
      1: PortStatus.uplink,
      3: PortStatus.active,
      4: PortStatus.poe,
      5: PortStatus.disconnected,
      6: PortStatus.disconnected,
      7: PortStatus.disabled,
    });
    expect(deriveAppliancePortStatuses()).toEqual({ 1: PortStatus.disconnected });
  });
});
