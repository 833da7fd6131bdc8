/*
 * Runs the alert selectors on states with chosen hardware and alert entries for network N_1. The
 * tables show how the hardware decides which alert types matter, and how a timeout or period can
 * make an enabled entry count as off. The remaining tests cover the choice of recipients, a state
 * without settings and the sort order of alert types.
 */
import { sortLumoAlertsByType } from '@korrin/domain/healthHelpers';
import { stateWith } from '@test/rootState';
import { describe, expect, it, test } from 'vitest';
import type { AlertSetting } from '../records';
import * as read from './health';

const fresh = stateWith();
const MODELS = { accessPoint: 'QW17', gateway: 'QZ25', switch: 'QH10-8' };
type Hardware = keyof typeof MODELS;

/**
 * Adds one device per kind, with the kind as its serial, and keys the entries by type as the
 * selectors expect. Two entries of the same type would leave the last one.
 */
const withSettings = (hardware: Hardware[], ...entries: AlertSetting[]) =>
  stateWith({
    kvoconf: { ...fresh.kvoconf, currentNetwork: 'N_1' },
    devices: Object.fromEntries(
      hardware.map((kind) => [kind, { serial: kind, model: MODELS[kind], networkId: 'N_1' }]),
    ),
    alertSettings: {
      ...fresh.alertSettings,
      items: { N_1: Object.fromEntries(entries.map((entry) => [entry.type, entry])) },
    },
  });
/**
 * With emails left out, the destination holds undefined, which differs from an empty list in the
 * recipients test.
 */
const down = (type: string, timeout = 5, emails?: string[]): AlertSetting => ({
  type,
  enabled: true,
  filters: { timeout },
  alertDestinations: { emails },
});

// The third row is enabled but has a timeout of 10 rather than 5, and so reads as off. An access
// point needs both of its types on, and a switch adds switchDown, which the last row lacks.
test.each<[boolean, Hardware[], AlertSetting[]]>([
  [false, [], [down('applianceDown')]],
  [true, ['gateway'], [down('applianceDown')]],
  [false, ['gateway'], [down('applianceDown', 10)]],
  [false, ['accessPoint'], [down('gatewayDown')]],
  [true, ['accessPoint'], [down('gatewayDown'), down('repeaterDown')]],
  [false, ['accessPoint', 'switch'], [down('gatewayDown'), down('repeaterDown')]],
])('alerts for offline hardware are on: %s with %j', (isEnabled, hardware, entries) => {
  expect(read.isDownEnabled(withSettings(hardware, ...entries))).toBe(isEnabled);
});

// repeaterDown is looked at before gatewayDown, so its empty list wins, while a missing list
// passes the choice on.
test('the first list of recipients counts, also an empty one', () => {
  const others = down('gatewayDown', 5, ['ann@cafe.example']);
  const emptied = withSettings(['accessPoint'], down('repeaterDown', 5, []), others);
  expect(read.getDownEmailRecipients(emptied)).toEqual([]);
  const absent = withSettings(['accessPoint'], down('repeaterDown'), others);
  expect(read.getDownEmailRecipients(absent)).toEqual(['ann@cafe.example']);
});

describe('the usage alert', () => {
  const usage = (period: number, threshold: number): AlertSetting => ({
    type: 'usageAlert',
    enabled: true,
    filters: { period, threshold },
  });
  // The second row is enabled, yet its period makes it count as off. The slider index follows the
  // threshold alone.
  test.each([
    [1200, 10_485_760, true, 1],
    [3600, 5_242_880, false, 0],
  ])('over %d seconds from %d kibibytes', (period, threshold, isEnabled, index) => {
    const state = withSettings([], usage(period, threshold));
    expect(read.isUsageEnabled(state)).toBe(isEnabled);
    expect(read.getSliderIndexForUsageThreshold(state)).toBe(index);
  });
});

it('has nothing to say of a network without settings', () => {
  expect(read.alertSettingsState(fresh)).toEqual({});
  expect(read.isDownEnabled(fresh)).toBe(false);
  expect(read.getTrackedClientsList(fresh)).toEqual([]);
  expect(read.getUsageThreshold(fresh)).toBeUndefined();
  expect(read.getSliderIndexForUsageThreshold(fresh)).toBe(0);
  // Identity matters here: different alerts without recipients share one empty array.
  expect(read.getTrackingPushRecipients(fresh)).toBe(read.getUsageEmailRecipients(fresh));
});

it('puts alerts that it does not know first', () => {
  const types = ['weeklySkeldra', 'gatewayDown', 'vrrp', 'usageAlert'];
  expect(types.sort(sortLumoAlertsByType)).toEqual(['vrrp', 'gatewayDown', 'usageAlert', 'weeklySkeldra']);
});
