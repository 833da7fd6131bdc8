/*
 * Checks how VLAN settings are converted between the console's and the public field names, how a
 * batch edit completes the ports, and which ports count as enabled or get displayed. The tested
 * functions depend on their arguments alone, so the cases need no set-up.
 */
import { expect, it } from 'vitest';
import {
  convertToPrivateApi,
  convertToPublicApi,
  getBatchAppliancePortUpdateDiff,
  getPortsToDisplay,
  isPortEnabled,
  resolvedEditableAttributeValues,
} from './appliancePorts';

// The third column exists because the way back isn't exact: the text "12" returns as the number
// 12.
it.each([
  [
    { is_trunk: false, vid: '12' },
    { type: 'access', vlan: 12, accessPolicy: 'open' },
    { is_trunk: false, vid: 12 },
  ],
  [
    { is_trunk: true, native_vid: 5, allowed_vlans: 'all' },
    { type: 'trunk', vlan: 5, allowedVlans: 'all' },
    { is_trunk: true, native_vid: 5, allowed_vlans: 'all' },
  ],
  [null, null, null],
] as const)('turns the VLANs %j into %j and back', (console, api, back) => {
  expect(convertToPublicApi(console)).toEqual(api);
  expect(convertToPrivateApi(api)).toEqual(back);
});

it('changes several ports in one way, and leaves one that is off as it was', () => {
  const ports = [
    { number: 2, enabled: false, accessPolicy: 'open', allowedVlans: '7' },
    { number: 3, enabled: true, vlan: 20, dropUntaggedTraffic: true },
  ];
  // Port 2 lacks a VLAN and gets 1, while port 3 keeps 20. The empty `allowedVlans` becomes "all",
  // even though port 2 had "7".
  expect(getBatchAppliancePortUpdateDiff(ports, { enabled: true, type: 'trunk', allowedVlans: '' })).toEqual([
    { number: 2, enabled: true, type: 'trunk', vlan: 1, allowedVlans: 'all', dropUntaggedTraffic: false },
    { number: 3, enabled: true, type: 'trunk', vlan: 20, allowedVlans: 'all', dropUntaggedTraffic: false },
  ]);
  expect(getBatchAppliancePortUpdateDiff(ports, { type: 'access' })[1]).toMatchObject({
    accessPolicy: 'open',
  });
  expect(getBatchAppliancePortUpdateDiff(ports, { enabled: false })).toEqual([
    ports[0],
    { ...ports[1], enabled: false },
  ]);
});

it('takes the internet port for one that is always on', () => {
  const ports = [{ number: 1, enabled: false }, { number: 2 }, { number: 3, enabled: false }];
  // Port 2 has no flag at all, so it is neither enabled nor displayed.
  expect(ports.filter(isPortEnabled)).toEqual([ports[0]]);
  expect(getPortsToDisplay(ports)).toEqual([ports[0], ports[2]]);
});

// An empty list has no common value, just like a mixed one.
it.each([
  [[true, false], undefined],
  [[true, true], true],
  [[], undefined],
])('knows what ports that are %j have in common', (values, common) => {
  const ports = values.map((enabled, number) => ({ number, enabled }));
  expect(resolvedEditableAttributeValues(ports)).toEqual({ enabled: common });
});
