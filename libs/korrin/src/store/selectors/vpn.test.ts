/*
 * Checks the selectors for the site-to-site VPN against one hand-built state. In it `N_1` is the
 * current network, with three peers, and the organisation holds `N_1` and `L_2`. The peer records
 * feed the counts and the search, while the status and outage records, keyed by eid, test how
 * peers are matched to networks. Each test reads the shared state without changing it.
 */
import { stateWith } from '@test/rootState';
import { expect, test } from 'vitest';
import {
  getAllSiteToSiteSettings,
  getNetworkOfflinePeers,
  getNetworkOnlinePeers,
  getNetworkPeersStatus,
  getOutageData,
  getPeerLatency,
  HasNetworkSiteToSiteVPNEnabled,
} from './vpn';

const fresh = stateWith();
const kvoconf = { ...fresh.kvoconf, currentNetwork: 'N_1', currentOrganization: '11' };
const peer = (networkName: string, reachability: string) => ({ networkId: 'N_2', networkName, reachability });
/**
 * The eid is derived from the id, so `N_1` gets `eN_1`. `L_2` also has a gateway node group with
 * the eid `gateway`, which gives it a second way to be matched.
 */
const network = (id: string, fields: object = {}) => ({
  id,
  eid: `e${id}`,
  name: id,
  organizationId: '11',
  productTypes: [],
  timeZone: 'UTC',
  ...fields,
});

const series = [{ ts: 1, status: 'up' }];
const state = stateWith({
  kvoconf,
  api: {
    ...fresh.api,
    orgNetworks: [network('N_1'), network('L_2', { ngIds: { appliance: { ngId: '5', ngEid: 'gateway' } } })],
  },
  vpns: {
    ...fresh.vpns,
    vpns: {
      N_1: {
        tavrinVpnPeersReachability: [
          peer('Lab', 'reachable'),
          peer('Shop', 'reachable'),
          peer('Collaboration', 'unreachable'),
        ],
      },
    },
    peerStatus: { gateway: { peer_status: 'up', avg_lat: 12 }, stranger: { peer_status: 'up', avg_lat: 9 } },
    outageData: { eN_1: series, gateway: [] },
    siteToSiteSettings: { N_1: { mode: 'spoke' } },
  },
});

test('peers are counted by whether they can be reached', () => {
  expect([getNetworkOnlinePeers(state), getNetworkOfflinePeers(state)]).toEqual([2, 1]);
  // Without any VPN record for the current network the count is 0, not undefined.
  expect(getNetworkOnlinePeers(stateWith({ kvoconf }))).toBe(0);
});

test('a search looks into the names of the networks', () => {
  // The search ignores case and matches inside a word: `LAB` is found in "Lab" and in
  // "Collaboration", but not in "Shop".
  const found = getNetworkPeersStatus({ ...state, search: { VPNS: 'LAB' } });
  expect(found.map(({ networkName }) => networkName)).toEqual(['Lab', 'Collaboration']);
});

test('peers are matched with networks by the eid of either', () => {
  expect(getOutageData(state)).toEqual({ N_1: series, L_2: [] });
  // `stranger` belongs to neither network, so its latency of 9 is dropped.
  expect(getPeerLatency(state)).toEqual({ L_2: 12 });
});

test('a spoke does not count as enabled, and missing settings are empty', () => {
  expect(HasNetworkSiteToSiteVPNEnabled(state)).toBe(false);
  expect(getAllSiteToSiteSettings(state)).toEqual([{ mode: 'spoke' }, {}]);
});
