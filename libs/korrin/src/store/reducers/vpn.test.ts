/*
 * Checks the VPN reducer by running short sequences of actions from the initial state and
 * comparing what is left at the end. The cases cover how answers about the same network merge,
 * which answers replace earlier ones, and what a WIPE_REDUX leaves behind.
 */
import { expect, test } from 'vitest';
import { ActionTypes } from '../actionTypes';
import type { StoreAction } from '../reducerHelpers';
import vpns, { initialState } from './vpn';

const run = (...actions: StoreAction[]) => actions.reduce(vpns, initialState);
const peers = (reachability: string) => [{ networkId: 'N_2', networkName: 'Lab', reachability }];
/**
 * Only the reporting network and the reachability vary; the peer is N_2 in each answer.
 */
const statuses = (networkId: string, reachability: string) => ({
  type: ActionTypes.ORG_VPN_STATUS_SUCCESS,
  response: [{ networkId, vpnMode: 'hub', tavrinVpnPeers: peers(reachability) }],
});

test('statuses and statistics share the record of the network that was asked for', () => {
  const statistics = {
    type: ActionTypes.ORG_VPN_STAT_SUCCESS,
    response: [{ networkId: 'N_1', tavrinVpnPeers: [{ networkId: 'N_2', usage: 7 }] }],
  };
  // N_9 must be gone at the end, because the next answer doesn't list it.
  const state = run(statuses('N_9', 'reachable'), statuses('N_1', 'reachable'), statistics);
  expect(state.vpns).toEqual({
    N_1: {
      vpnMode: 'hub',
      tavrinVpnPeersReachability: peers('reachable'),
      tavrinVpnPeers: [{ networkId: 'N_2', usage: 7 }],
    },
  });
  // A second status answer replaces the reachability.
  const later = vpns(state, statuses('N_1', 'unreachable'));
  expect(later.vpns.N_1?.tavrinVpnPeersReachability).toEqual(peers('unreachable'));
});

test('outages are stored in the order of time', () => {
  const outages = {
    e1: [
      [20, 'up'],
      [10, 'down'],
    ],
  };
  const state = run({ type: ActionTypes.VPN_PEER_OUTAGE_SUCCESS, response: outages });
  expect(state.outageData.e1?.map(({ ts }) => ts)).toEqual([10, 20]);
});

test('a usage answer replaces the series of its timespan', () => {
  const usage = (amount: number) => ({
    type: ActionTypes.VPN_USAGE_DATA_SUCCESS,
    response: { e1: [[1, amount, 2, 3]] },
    meta: { eid: 'e1', timespan: 'the last day' },
  });
  // The tuple [1, 6, 2, 3] becomes ts, usage, latency50 and latency90, in this order. Nothing of
  // the first answer with usage 5 remains.
  expect(run(usage(5), usage(6)).usageData).toEqual({
    'the last day': [{ ts: 1, usage: 6, latency50: 2, latency90: 3 }],
  });
});

test('fetching ends with a failure or an empty answer, and the data outlives the session, but no secret does', () => {
  const fetching = run(statuses('N_1', 'reachable'), { type: ActionTypes.ORG_VPN_STATUS_REQUEST });
  expect(fetching.isFetching).toBe(true);
  expect(vpns(fetching, { type: ActionTypes.ORG_VPN_STATUS_FAILURE }).isFetching).toBe(false);
  // The response here is an object without entries instead of a list, and it must still end the
  // fetching.
  expect(vpns(fetching, { type: ActionTypes.ORG_VPN_STATUS_SUCCESS, response: {} }).isFetching).toBe(false);
  const ipsec = {
    type: ActionTypes.GET_IPSEC_VPN_SETTINGS_SUCCESS,
    response: { sharedSecret: 'open sesame' },
    meta: { networkId: 'N_1' },
  };
  // Equality with `fetching` means that the IPsec settings are gone while the records and even
  // `isFetching` stay.
  expect(vpns(vpns(fetching, ipsec), { type: ActionTypes.WIPE_REDUX })).toEqual(fetching);
});
