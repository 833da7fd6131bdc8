/*
 * Checks what the camera, sensor, support and session actions send to the cloud. A test opens a
 * store with canned answers, dispatches actions and inspects the recorded calls, and in one case
 * the state. A call that has no canned answer is rejected with 'No such path', so the keys of the
 * answers also check the method and the path.
 */
import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

const open = async (answers: Answers = {}) => {
  const store = await openActionStore({}, answers, async () => ({
    ...(await import('./cameras')),
    ...(await import('./sensors')),
    ...(await import('./support')),
    ...(await import('../session')),
  }));
  // Actions that take the network from the state need it to be set before they are dispatched.
  store.dispatch(store.setCurrentNetwork('N_1'));
  return store;
};

const PROFILES = '/api/v1/networks/N_1/camera/wirelessProfiles';

// An empty `psk` still makes a shared-key profile, because its presence counts and not its value.
// Without the key, the same form becomes a RADIUS profile with an identity.
test.each([
  [{ psk: '' }, { ssid: { name: 'Café', authMode: 'psk', encryptionMode: 'wpa', psk: '' } }],
  [
    { username: 'ann', password: 'secret' },
    {
      ssid: { name: 'Café', authMode: '8021x-radius', encryptionMode: 'wpa-eap' },
      identity: { username: 'ann', password: 'secret' },
    },
  ],
])('a wireless profile with %j', async (auth, expected) => {
  const { dispatch, updateWirelessProfile, sent } = await open({ [`PUT ${PROFILES}/7`]: {} });
  await dispatch(updateWirelessProfile({ id: '7', name: 'Door', ssidName: 'Café', auth }));
  // A request for a token goes out before the write, so the write is the last one recorded.
  expect(sent.at(-1)?.body).toEqual({ id: '7', name: 'Door', ...expected });
});

// `toEqual` treats an undefined property as absent, so the second row accepts an undefined
// `primary`, but `secondary` has to be null.
test.each([
  [[{ id: '7' }], { primary: '7', secondary: null }],
  [[], { secondary: null }],
])('the profiles %j of a camera', async (profiles, ids) => {
  const { dispatch, assignCameraWirelessProfilesInZadudozaz, sent } = await open({
    'PUT /api/v1/devices/P6AA/camera/wirelessProfiles': {},
  });
  await dispatch(assignCameraWirelessProfilesInZadudozaz('P6AA', profiles));
  expect(sent.at(-1)?.body).toEqual({ ids });
});

test('export jobs are listed, or one is polled', async () => {
  const jobs = '/n/e1/manage/zadudozaz/job_data';
  const { dispatch, fetchAllExports, sent } = await open({ [`GET ${jobs}`]: [] });
  await dispatch(fetchAllExports('e1'));
  await dispatch(fetchAllExports('e1', 12));
  expect(sent.map(({ url }) => url.split(jobs)[1])).toEqual([
    '?&scope=ng&job_action=find&job_class=VideoExportJob&limit=100',
    '?&scope=ng&job_action=fetch&job_ids%5B%5D=12',
  ]);
});

// Null is replaced by the full region, while undefined keeps the parameter out of the address. The
// second pattern matches only text that contains no 'roiArr'.
test.each([
  [null, /roiArr/],
  [undefined, /^((?!roiArr).)*$/],
])('a motion search in the region %s', async (region, query) => {
  const { dispatch, fetchMotionEvents, sent } = await open({
    'GET /n/undefined/manage/cameras/motion_search': [],
  });
  await dispatch(fetchMotionEvents('42', 1, 2, region));
  expect(sent[0].url).toMatch(query);
});

test('sensor events of all kinds can be paged', async () => {
  const { dispatch, getAllEnvironmentalEvents, sent, getState } = await open({
    'GET /api/v1/networks/N_1/environmental/events': [{ type: 'yn_door' }],
  });
  // The last argument names the part of the pagination state that receives the answer.
  await dispatch(getAllEnvironmentalEvents('N_1', 'P6AA', 'events'));
  const query = new URLSearchParams(sent[0].url.split('?')[1]);
  expect(query.getAll('includedEventTypes[]')).toHaveLength(18);
  expect(getState().pagination.events).toMatchObject({ data: [{ type: 'yn_door' }] });
});

test('saving alerts keeps those of the sensors', async () => {
  const settings = '/api/v1/networks/N_1/alerts/settings';
  const sensorAlert = { type: 'sensorAlert', enabled: true };
  const { dispatch, updateAlertSettings, sent } = await open({
    [`GET ${settings}`]: { alerts: [sensorAlert, { type: 'usageAlert' }] },
    [`PUT ${settings}`]: {},
  });
  // The empty list drops the usage alert. The sensor alert is read from the cloud first and sent
  // back with the new list.
  await dispatch(updateAlertSettings([]));
  expect(sent.at(-1)?.body).toEqual({ alerts: [sensorAlert] });
});

test('alerts that can not be read are not overwritten', async () => {
  const { dispatch, updateAlertSettings, sent } = await open();
  await expect(dispatch(updateAlertSettings([]))).rejects.toBe('No such path');
  // The one request is the failed read, so no write followed it.
  expect(sent).toHaveLength(1);
});

// Both users share an email address, and only the one with the account type 'Client VPN' may be
// deleted.
test('client VPN is taken only from those who have it', async () => {
  const users = '/api/v1/networks/N_1/tavrinAuthUsers';
  const authorizations = [{ ssidNumber: 0 }];
  const { dispatch, getAuthUsers, disableClientVPNAuth, calls } = await open({
    [`GET ${users}`]: [
      { id: '8', email: 'ann@cafe.example', accountType: 'Guest', authorizations },
      { id: '7', email: 'ann@cafe.example', accountType: 'Client VPN', authorizations },
    ],
    [`DELETE ${users}/7`]: {},
  });
  await dispatch(getAuthUsers());
  await dispatch(disableClientVPNAuth('ann@cafe.example'));
  // The second attempt finds nobody left with client VPN, so it is rejected without another
  // DELETE.
  await expect(dispatch(disableClientVPNAuth('ann@cafe.example'))).rejects.toBeUndefined();
  expect(calls().filter((call) => call.startsWith('DELETE'))).toEqual([`DELETE ${users}/7`]);
});

// Such ids would act as steps in the path: with '.', the address would resolve to
// '/api/v1/devices/camera/generateSnapshot', for which an answer is waiting here.
test.each(['.', '..'])('an id %s leads to no other resource', async (serial) => {
  const { dispatch, generateSnapshot, calls } = await open({
    'POST /api/v1/devices/camera/generateSnapshot': {},
  });
  await expect(dispatch(generateSnapshot(serial))).rejects.toBe('Invalid address');
  // Only the token was fetched; the snapshot request never went out.
  expect(calls()).toEqual(['POST /mobile/token']);
});

test('a case number can not change the call', async () => {
  const { dispatch, closeSupportCase, sent } = await open({
    'POST /n/undefined/manage/support/update_case': { success: true },
  });
  await dispatch(closeSupportCase(true, '1&user_closed=false'));
  // The '&' and '=' of the case number arrive encoded, so they stay part of its value and
  // `user_closed` remains true.
  expect(sent.at(-1)?.url).toMatch(/\?case_number=1%26user_closed%3Dfalse&user_closed=true$/);
});
