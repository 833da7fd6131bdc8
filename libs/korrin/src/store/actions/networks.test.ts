/*
 * Checks the thunks for network settings, SSIDs and VPN against prepared answers. `open` puts the
 * creators of four modules on one store object and chooses an organization and a network, which
 * the thunks then read from the state. Answers are keyed by method and path. The tests look at the
 * resulting state, at the promise a screen would get, and at the requests in `sent` or `calls`.
 */
import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { ActionTypes } from '../actionTypes';

afterEach(() => vi.unstubAllGlobals());

const open = async (answers: Answers, networkId = 'N_1') => {
  const store = await openActionStore({}, answers, async () => ({
    ...(await import('./networks')),
    ...(await import('./ssids')),
    ...(await import('./vpn')),
    ...(await import('../session')),
  }));
  store.dispatch(store.setCurrentOrganization('11'));
  store.dispatch(store.setCurrentNetwork(networkId));
  return store;
};

test('without a network, reads of the settings are skipped and writes refused', async () => {
  const { dispatch, fetchNetworkSettings, setNetworkSettings, getQZLayer7FirewallRules, sent } = await open(
    {},
    '',
  );
  await expect(dispatch(getQZLayer7FirewallRules())).rejects.toBeUndefined();
  // With a null network, the read resolves with undefined while the write rejects, so a caller
  // that saves can't mistake a skipped write for a finished one.
  dispatch({ type: ActionTypes.SET_CURRENT_NETWORK, networkId: null });
  await expect(dispatch(fetchNetworkSettings())).resolves.toBeUndefined();
  await expect(dispatch(setNetworkSettings({}))).rejects.toBeUndefined();
  expect(sent).toEqual([]);
});

describe('SSIDs', () => {
  const LIST = '/api/v1/networks/N_1/wireless/ssids';
  const ssid = (number: number, name: string) => ({ number, name, enabled: true });
  const list = [ssid(0, 'Café'), ssid(1, 'Guests')];

  test('a change lands in the list of its own network, wherever the user is by then', async () => {
    const store = await open({ [`GET ${LIST}`]: list, [`PUT ${LIST}/1`]: { number: 1, name: 'Visitors' } });
    const { dispatch, getState } = store;
    await dispatch(store.getSsids('N_1'));
    // Deliberately not awaited, so the user moves to N_2 while the change is still on its way. The
    // answer must be filed by the id in the request, not by the current network.
    const saving = dispatch(store.setSsid('N_1', { number: 1, name: 'Visitors' }));
    dispatch(store.setCurrentNetwork('N_2'));
    await saving;
    // The answer to the PUT has no `enabled`, so the old value survives only if the answer is
    // merged into the SSID.
    expect(getState().ssids.N_1?.wireless).toEqual([list[0], { ...list[1], name: 'Visitors' }]);
    expect(getState().ssids.N_2).toBeUndefined();
  });

  test('a reset replaces the slot whole', async () => {
    // This has no `enabled` either, but here the old `enabled: true` must be gone, so the answer
    // to a reset can't be merged like that of a change.
    const free = { number: 0, name: 'Unconfigured SSID 1' };
    const { dispatch, getSsids, deleteSsid, getState } = await open({
      [`GET ${LIST}`]: list,
      [`POST ${LIST}/0/reset`]: free,
    });
    await dispatch(getSsids('N_1'));
    await dispatch(deleteSsid('N_1', 0));
    expect(getState().ssids.N_1?.wireless).toEqual([free, list[1]]);
  });

  test('the first SSID is a real one, and none is no request', async () => {
    const { dispatch, getScheduleForSSID, calls } = await open({ [`GET ${LIST}/0/schedules`]: {} });
    // SSID numbers begin at 0, so a plain truth test on the number would wrongly skip the first
    // one. Only undefined is refused.
    await dispatch(getScheduleForSSID(0));
    await expect(dispatch(getScheduleForSSID(undefined))).rejects.toBeUndefined();
    // The token is fetched ahead of the first request. The refused call adds nothing to the list.
    expect(calls()).toEqual(['POST /mobile/token', `GET ${LIST}/0/schedules`]);
  });

  test.each([
    ['stored: 0a1b2c.png', { md5: '0a1b2c', extension: 'png' }],
    ['error', undefined],
  ])('a logo upload answered with %j', async (text, expected) => {
    const { dispatch, updateSplashLogo } = await open({
      'POST /cafe/n/e1/manage/configure/update_splash_image': new Response(text),
    });
    const upload = dispatch(updateSplashLogo({ name: 'cafe' }, 'e1', 'data:image/jpeg;base64,AA=='));
    // The hash and the extension are both read from the text of the answer: `0a1b2c.png` gives
    // `0a1b2c` and `png`, although the uploaded data is marked as JPEG. A text without a file name
    // makes the upload fail.
    if (expected) await expect(upload).resolves.toEqual(expected);
    else await expect(upload).rejects.toThrow('We encountered an issue');
  });
});

describe('VPN', () => {
  test('peers are joined by a bare plus', async () => {
    // The path contains the word `undefined` because this store has no value for that part of the
    // address. The test is only about the query.
    const outages = 'GET /n/undefined/manage/vpn/peer_outages';
    const { dispatch, fetchPeerOutageDataWithTimespan, sent } = await open({ [outages]: {} });
    // No peers are known yet, so the list of ids is sent empty.
    await dispatch(fetchPeerOutageDataWithTimespan(7200));
    dispatch({
      type: ActionTypes.VPN_PEER_STATUS_SUCCESS,
      response: { details: { peers: [{ id: 'e1' }, { id: 'e2' }] } },
    });
    await dispatch(fetchPeerOutageDataWithTimespan(7200));
    // `ids` is the last parameter, so cutting at `&` isolates it. The plus must arrive as it is,
    // not encoded as `%2B`.
    expect(sent.map(({ url }) => url.split('&').at(-1))).toEqual(['ids=', 'ids=e1+e2']);
  });

  test('a network without the larger gateway has no client settings', async () => {
    const { dispatch, fetchIpsecVPNSettings, getState, sent } = await open({});
    await dispatch(fetchIpsecVPNSettings());
    // An empty object is stored for N_1 without any request, so the network has an entry even
    // though it has no such settings.
    expect(getState().vpns.ipsecSettings).toEqual({ N_1: {} });
    expect(sent).toEqual([]);
  });

  test('site-to-site settings are filed under the network that was asked for', async () => {
    const { dispatch, fetchSiteToSiteVPNSettings, getState } = await open({
      'GET /api/v1/networks/N_7/appliance/vpn/siteToSiteVpn': { mode: 'hub' },
    });
    // The current network is N_1, so the result shows that the argument decides both the path and
    // the key in the state.
    await dispatch(fetchSiteToSiteVPNSettings('N_7'));
    expect(getState().vpns.siteToSiteSettings).toEqual({ N_7: { mode: 'hub' } });
  });
});
