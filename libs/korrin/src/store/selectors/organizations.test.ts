/*
 * Checks the organisation and network selectors against small states in which stateWith replaces
 * only the slices that a case needs. The helpers org and network fill in a complete record, and
 * withNetwork makes such a record the current network of organisation 1. The cases cover sorting
 * and fallbacks, the node groups of single and combined networks, product checks and time-zone
 * offsets.
 */
import { stateWith } from '@test/rootState';
import { describe, expect, it, vi } from 'vitest';
import type { Organization, OrgNetwork } from '../records';
import * as read from './organizations';

const org = (id: string, name = id): Organization => ({ id, eid: `e${id}`, name });
const network = (fields: Partial<OrgNetwork>): OrgNetwork => ({
  id: 'N_123',
  eid: 'E',
  name: 'Café',
  organizationId: '1',
  productTypes: ['wireless', 'switch'],
  timeZone: 'Europe/Paris',
  ...fields,
});
const kvoconf = { ...stateWith().kvoconf, currentOrganization: '1', currentNetwork: 'N_123' };
const withNetwork = (fields: Partial<OrgNetwork> = {}) =>
  stateWith({ kvoconf, api: { ...stateWith().api, orgNetworks: [network(fields)] } });

describe('organisations', () => {
  const api = { ...stateWith().api, orgs: [org('2', 'beta'), org('1', ''), org('3', 'Alpha')] };

  it('sorts them as people do', () => {
    expect(read.getOrgs(stateWith({ api }))?.map(({ name }) => name)).toEqual(['', 'Alpha', 'beta']);
  });

  it('puts the organisation of a single-sign-on administrator first', () => {
    const opened = stateWith({ api, kvoconf, userData: { ssoAccessOrg: org('9') } });
    // The list holds three organisations and the opened one is counted on top of them, hence 4.
    expect([read.currentOrganization(opened).id, read.getOrgCount(opened)]).toEqual(['9', 4]);
    // Organisation 1 has an empty name, so the translated fallback is returned in its place.
    expect(read.currentOrganizationName(stateWith({ api, kvoconf }))).toBe('this company');
    // toBe demands the same object, not merely an equal one: without a current organisation,
    // different states must share one fallback.
    expect(read.currentOrganization(stateWith())).toBe(read.currentOrganization(stateWith({ api })));
  });
});

describe('node groups', () => {
  it('takes a network of one product for its own group', () => {
    const state = withNetwork();
    // Only the first of the two product types makes a group, and the group's id is N_123 without
    // its prefix.
    expect(read.getNetworkNodeGroupData(state)).toEqual({ wireless: { ngId: '123', ngEid: 'E' } });
    expect(read.getSwitchNodeGroupEid(state)).toBeUndefined();
    expect(read.networkTypesSelector(state)).toEqual({ hasWireless: 'N_123' });
  });

  it('reads the groups of a combined network', () => {
    const ids = (ngId: string) => ({ ngId, ngEid: `e${ngId}` });
    const ngIds = { orvanta: ids('1'), appliance: ids('2'), environmental: ids('3') };
    const combined = (fields: Partial<OrgNetwork>) =>
      stateWith({
        kvoconf: { ...kvoconf, currentNetwork: 'L_5' },
        api: { ...stateWith().api, orgNetworks: [network({ id: 'L_5', ...fields })] },
        devices: { S: { serial: 'S', networkEid: 'e2' } },
        nodeGroups: { 2: { has_firmware_eco: true, firmware: { version: '1' } } },
      });
    const state = combined({ ngIds });
    expect(read.getNetworkNodeGroupEids(state)).toEqual(['e1', 'e2', 'e3']);
    expect(read.getNetworkNodeGroupEids(state, true)).toEqual(['e2', 'e3']);
    expect(read.getSensorNodeGroupEid(state)).toBe('e3');
    // The environmental group has no flag of its own, so it is missing here although
    // getSensorNodeGroupEid finds it.
    expect(read.networkTypesSelector(state)).toEqual({ hasPcc: 'N_1', hasWired: 'N_2' });
    // Device S has the networkEid e2, which leads to the appliance group 2 and from there to the
    // firmware stored under that key.
    expect(read.getDeviceWithFirmwareFromSerial(state, { serialNumber: 'S' })).toMatchObject({
      hasEco: true,
      firmwareDetails: { version: '1' },
    });
    expect(read.getNetworkNodeGroupIds(combined({ ngIds: undefined }))).toBeUndefined();
    expect(read.networkTypesSelector(combined({ ngIds: null }))).toEqual({});
  });

  it.each([
    [['orvanta'], false, false],
    [['orvanta', 'wireless'], true, true],
    [[], false, false],
  ])('knows what a network of %j holds', (productTypes, hasDevices, hasClients) => {
    const state = withNetwork({ productTypes });
    expect([read.getNetworkHasDevices(state), read.getNetworkHasClients(state)]).toEqual([
      hasDevices,
      hasClients,
    ]);
  });
});

it.each([
  ['America/New_York', 5, true],
  ['Asia/Kolkata', -5.5, false],
  ['No/Where', 0, false],
])('knows how far %s is', (timeZone, hours, isAmerican) => {
  // A fixed day in January keeps daylight saving out of the expected hours.
  vi.useFakeTimers({ now: Date.UTC(2024, 0, 15, 12) });
  const state = withNetwork({ timeZone });
  // The result is the device's offset minus the network's, so these hours need a test process that
  // runs in UTC: for New York 0 - (-5) = 5. A zone that cannot be resolved gives 0.
  expect(read.getTimezoneOffsetMS(state)).toBe(hours * 3600 * 1000);
  expect(read.getIsAmericanTimezone(state)).toBe(isAmerican);
  vi.useRealTimers();
});
