/*
 * Checks the small functions that turn ids, typed texts and VLAN records into values for the port
 * screens, without rendering anything.
 */
import { recordedReports } from '@korrin/platform/crashReports';
import { expect, it } from 'vitest';
import { textOfVlan, vlanOf } from './portVlans';
import { parseSwitchPortIds } from './switchPortIds';
import { getDNSSettings, getGatewaySubnetAndMask } from './vlanRecords';

it('finds the port that an id means, and never asks for one that it can’t read', () => {
  expect(parseSwitchPortIds([5, '5', '12_5', '149624921787002_10'])).toEqual(['5', '5', '5', '10']);
  // "A_5" has no digit before the underscore, and "05" isn't how the number 5 is written, so both
  // are dropped along with the empty id.
  expect(parseSwitchPortIds(['A_5', '05', '', 7])).toEqual(['7']);
  expect(recordedReports().map(({ error }) => error)).toContain(
    'A_5 failed to parse in SwitchPortEditWrapper',
  );
});

it.each([
  ['12abc', 12],
  [' 7', 7],
  ['0', undefined],
  ['', undefined],
  ['x9', undefined],
])('reads the VLAN "%s"', (typed, vlan) => {
  // The number is also turned back into text, where no VLAN gives an empty field.
  expect(vlanOf(typed)).toBe(vlan);
  expect(textOfVlan(vlan)).toBe(vlan ? String(vlan) : '');
});

it('reads whom a VLAN asks for names, and its addresses', () => {
  expect(getDNSSettings({ dnsNameservers: 'google_dns' })).toEqual({
    dnsServer: 'google_dns',
    primaryDNSServer: '',
    secondaryDNSServer: '',
  });
  // Only the first two addresses are kept, and the third is ignored.
  expect(getDNSSettings({ dnsNameservers: '10.0.0.1\n10.0.0.2\n10.0.0.3' })).toEqual({
    dnsServer: 'custom',
    primaryDNSServer: '10.0.0.1',
    secondaryDNSServer: '10.0.0.2',
  });
  expect(getDNSSettings(undefined).dnsServer).toBe('custom');
  expect(getGatewaySubnetAndMask({ applianceIp: '10.1.2.1', subnet: '10.1.2.0/24' })).toEqual({
    gatewayIp: '10.1.2.1',
    subnetBase: '10.1.2.0',
    subnetMask: '255.255.255.0',
  });
});
