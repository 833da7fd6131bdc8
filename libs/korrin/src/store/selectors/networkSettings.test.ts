/*
 * Checks the network settings selectors, mostly on a single entry for network N_1. The first group
 * covers which network opens after an organisation is chosen. The tables then cover which firewall
 * rules isolate a subnet and how a bandwidth limit is converted, and the last test reads VLAN
 * data.
 */
import { stateWith } from '@test/rootState';
import { describe, expect, it } from 'vitest';
import type { NetworkEntry } from '../reducers/networks';
import * as read from './networkSettings';

const kvoconf = { ...stateWith().kvoconf, currentOrganization: '1', currentNetwork: 'N_1' };
const withEntry = (entry: NetworkEntry) => stateWith({ kvoconf, networks: { N_1: entry } });

describe('the network to open', () => {
  // Names are dealt out as c, b, a, so the order by name is the reverse of the order of the ids. A
  // result that merely took the first network in the list would fail.
  const open = (defaultNetwork: string | undefined, ...ids: string[]) => {
    const orgNetworks = ids.map((id, i) => ({
      id,
      name: 'cba'.charAt(i),
      organizationId: '1',
      productTypes: [],
      timeZone: '',
    }));
    const preferences = { ...stateWith().preferences, currentUser: 'a@b', 'a@b': { defaultNetwork } };
    return read.currentNetworkSelector(
      stateWith({ kvoconf, preferences, api: { ...stateWith().api, orgNetworks } }),
    );
  };
  // N_1 and L_1 count as the same network. One match is therefore opened even under the other
  // prefix, but when both are listed the default is ambiguous and the first name wins.
  it.each([
    ['the first by name', undefined, ['N_1', 'N_2'], 'N_2'],
    ['the default', 'N_1', ['N_1', 'N_2'], 'N_1'],
    ['the default by the id that is listed now', 'N_1', ['L_1', 'N_2'], 'L_1'],
    ['the first when the default is gone', 'N_9', ['N_1', 'N_2'], 'N_2'],
    ['the first when the default could be two', 'N_1', ['L_1', 'N_1', 'N_3'], 'N_3'],
    ['none of none', 'N_1', [], undefined],
  ])('is %s', (_, defaultNetwork, ids, expected) => {
    expect(open(defaultNetwork, ...ids)).toBe(expected);
  });
});

// A rule without a policy counts as blocking. A range smaller than a whole private one, or a rule
// for a single port, does not isolate.
it.each([
  [{ destCidr: '10.0.0.0/8', policy: 'deny' }, true],
  [{ destCidr: '10.0.0.0/8' }, true],
  [{ destCidr: '10.0.0.0/8', policy: 'allow' }, false],
  [{ destCidr: '10.1.0.0/16', policy: 'deny' }, false],
  [{ destCidr: '10.0.0.0/8', policy: 'deny', protocol: 'tcp', destPort: '445' }, false],
])('%j isolates a subnet: %s', (rule, isSecured) => {
  const state = withEntry({ l3FirewallRules: [{ srcCidr: '192.168.1.0/24', ...rule }] });
  expect(read.getIsNetworkSecured(state, '192.168.1.0/24')).toBe(isSecured);
  expect(read.getIsNetworkSecured(state, '192.168.2.0/24')).toBe(false);
});

it.each(['any', '192.168.1.0/24'])(
  'nothing isolates a subnet behind a rule that allows all from %s',
  (srcCidr) => {
    const isolating = { srcCidr: '192.168.1.0/24', destCidr: '10.0.0.0/8', policy: 'deny' };
    const open = { srcCidr, destCidr: 'any', policy: 'allow' };
    const isSecured = (...l3FirewallRules: object[]) =>
      read.getIsNetworkSecured(withEntry({ l3FirewallRules }), '192.168.1.0/24');
    // The same two rules give opposite results, because rules after the one that allows everything
    // no longer count.
    expect([isSecured(isolating, open), isSecured(open, isolating)]).toEqual([true, false]);
  },
);

// 3000 * 1024 is 3,072,000 as expected, but 976 * 1024 is 999,424 and must come out as 1,000,000,
// so a plain multiplication would fail the first row.
it.each([
  [976, { identifier: 'global-bandwidth', limit: 1000000 }],
  [3000, { identifier: 'global-bandwidth', limit: 3072000 }],
  [0, null],
  [-1, null],
])('reads the limit %s', (limitUp, limit) => {
  const state = withEntry({ trafficShapingSettings: { globalBandwidthLimits: { limitUp } } });
  expect(read.securityBandwidthLimits(state)).toEqual(limit);
});

// The state sets no selection, so VLAN 1 is read. Its DHCP entry is listed second, which shows
// that the match is by vlanId and not by position.
it('reads addresses of the VLAN that is selected', () => {
  const state = withEntry({
    vlans: [{ id: 1, subnet: '10.0.0.0/24', dhcpHandling: 'Run a DHCP server' }, { id: 2 }],
    dhcpSubnets: [
      { vlanId: 2, usedCount: 9, freeCount: 9 },
      { vlanId: 1, usedCount: 3, freeCount: 250 },
    ],
  });
  expect([read.getNumberOfUsedIPs(state), read.getNumberOfFreeIps(state)]).toEqual([3, 250]);
  expect(read.dhcpServerEnabledLumoSelector(state)).toBe(true);
  // VLAN 2 has no subnet and adds no range.
  expect(read.getAllVlanSubnetRanges(state)).toHaveLength(1);
  expect(read.getAllVlans(stateWith())).toBe(read.getAllVlans(withEntry({})));
});
