/*
 * Checks the pure functions that prepare a device's firmware state and chart rows. They take plain
 * values, so the tests build small inputs by hand and need neither rendering nor a server.
 */
import type { FirmwareUpgrades } from '@korrin/api/resources/appliance';
import { describe, expect, it } from 'vitest';
import { formatUplinkData, getDataPointsForAP } from './chartRows';
import { getFirmwareState } from './firmwareState';

describe('the firmware of a device', () => {
  const version = (id: string, firmware: string) => ({ id, firmware });
  // The id has one digit on purpose. Compared as text, '10' would come before '9', so the upgrade
  // case below fails if the ids aren't compared as numbers.
  const current = version('9', 'wireless-29-5-1');
  const upgradesTo = (...availableVersions: (typeof current)[]): FirmwareUpgrades => ({
    products: { wireless: { currentVersion: current, availableVersions } },
  });
  const running = (firmware: string, productType: 'wireless' | 'camera' = 'wireless') => ({
    firmware,
    model: 'QW15',
    productType,
  });

  // The columns are the case name, the device, the upgrades, then the expected running version,
  // latest version and `canUpgrade`. In the upgrade case id 8 is skipped and id 10 wins, although
  // its version number is lower than the running one: the ids alone decide what is newer.
  it.each([
    ['up to date', running('wireless-29-5-1'), upgradesTo(current), 'QW 29.5.1', 'QW 29.5.1', false],
    [
      'an upgrade, whose id is greater as a number',
      running('wireless-29-5-1'),
      upgradesTo(version('8', 'wireless-14-1'), version('10', 'wireless-16-9')),
      'QW 29.5.1',
      'QW 16.9',
      true,
    ],
    ['a version of its own', running('custom'), upgradesTo(current), 'custom', undefined, false],
    ['no firmware data', running('wireless-29-5-1'), undefined, 'QW 29.5.1', undefined, false],
    [
      'a product that is not upgraded here',
      running('wireless-29-5-1', 'camera'),
      upgradesTo(current),
      'QW 29.5.1',
      undefined,
      false,
    ],
  ])('%s', (_, device, upgrades, shown, latest, canUpgrade) => {
    // `toEqual` ignores properties that are undefined, so an expected `latest` of undefined also
    // matches a result without that key.
    expect(getFirmwareState(device, upgrades)).toEqual({ running: shown, latest, canUpgrade });
  });
});

it('pairs both bands as far as the shorter one goes', () => {
  const series = (length: number, utilization: number) =>
    Array.from({ length }, (_, hour) => ({
      utilization,
      wifi: 0,
      non_wifi: 0,
      start_ts: new Date(hour * 3_600_000).toISOString(),
      end_ts: '',
    }));
  // With 10 and 8 samples only 8 rows have a value for both bands. Row 1 starts at hour 1, which
  // is 3,600,000 ms.
  const rows = getDataPointsForAP({ mac: '', serial: '', wifi0: series(10, 40), wifi1: series(8, 5) });
  expect(rows).toHaveLength(8);
  expect(rows[1]).toEqual({ timestamp: 3_600_000, wifi0: 40, wifi1: 5 });
  expect(getDataPointsForAP(undefined)).toEqual([]);
});

it('draws the last minute of an uplink', () => {
  // Of 100 samples the last 60 are kept, so the first row is sample 40, with 80 in and 40 out.
  const samples = Array.from({ length: 100 }, (_, second) => [second, { in: 2 * second, out: second }]);
  const rows = formatUplinkData(samples);
  expect(rows).toHaveLength(60);
  expect(rows[0]).toEqual({ timestamp: 40, download: 80, upload: 40 });
  expect(formatUplinkData(undefined)).toEqual([]);
});
