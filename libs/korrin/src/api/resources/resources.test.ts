// @vitest-environment jsdom
import { keepFile } from '@korrin/platform/pageFiles';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import * as api from './index';

/**
 * Replaced before each test, so no cached answer passes from one test to the next. The wrapper
 * below reads this variable when it renders, not when it is defined.
 */
let client: QueryClient;
/**
 * Bodies for the coming requests, in the order in which the code under test sends them. Each
 * request takes one from the front. A request beyond the last one gets undefined, which
 * Response.json can't serialize, so that fetch rejects.
 */
let answers: unknown[] = [];
/**
 * Token requests are answered without touching the queue, so a test lists only the answers of its
 * real requests. They are still recorded as calls, which is why "not called" also rules out
 * fetching a token.
 */
const fetchMock = vi.fn(async (url: string, _init: RequestInit) =>
  Response.json(url.includes('/mobile/token') ? { csrf_token: 'fresh' } : answers.shift()),
);

// The infinite staleTime makes seeded data count as fresh, so mounting a hook on a filled cache
// starts no request. Without it the tests that expect no fetch would fail on a background refetch.
// mockClear forgets the recorded calls but keeps the answering function.
beforeEach(() => {
  client = new QueryClient({ defaultOptions: { queries: { staleTime: Number.POSITIVE_INFINITY } } });
  answers = [];
  fetchMock.mockClear();
  vi.stubGlobal('fetch', fetchMock);
});
afterEach(() => vi.unstubAllGlobals());

const wrapper = ({ children }: PropsWithChildren) => createElement(QueryClientProvider, { client }, children);
/**
 * A bare context for calling a queryFn directly, outside any hook. It has a QueryClient of its
 * own, apart from the one the rendered hooks use.
 */
const context = {
  client: new QueryClient(),
  queryKey: [],
  signal: new AbortController().signal,
  meta: undefined,
};

const organizationId = '5';
const networkId = 'N_1';
const serial = 'P6AB-CDEF-GHIJ';

describe('one record out of a list that is there', () => {
  const ann = { id: '7', email: 'ann@b.example' };
  const cafe = { id: networkId, name: 'Café' };
  const till = { id: 'k1', ip: '10.0.0.7' };
  const port = { portId: '3', status: 'Connected' };
  // Each entry stands for one case for an access point tagged "terrace": 0 is on everywhere, 1 is
  // off, 2 shares a tag, 3 has only a foreign tag, and 4 is limited to tags but names none. Only 0
  // and 2 should remain.
  const ssids = [
    { number: 0, enabled: true, availableOnAllAps: true },
    { number: 1, enabled: false, availableOnAllAps: true },
    { number: 2, enabled: true, availableOnAllAps: false, availabilityTags: ['bar', 'terrace'] },
    { number: 3, enabled: true, availableOnAllAps: false, availabilityTags: ['cellar'] },
    { number: 4, enabled: true, availableOnAllAps: false },
  ];
  const accessPoint = { productType: 'wireless' as const, tags: ['terrace'] };
  const ofSwitch = { serialNumber: serial };

  // The second column holds functions, since a hook may only run while renderHook renders. The
  // email row asks in upper case for an address stored in lower case, so the comparison has to
  // ignore case.
  test.each<[string, () => { data: unknown }, unknown]>([
    ['an administrator', () => api.useAdmin({ organizationId, adminId: '7' }), ann],
    ['an unknown administrator', () => api.useAdmin({ organizationId, adminId: '8' }), undefined],
    [
      'the current user',
      () => api.useCurrentAdminUser({ organizationId, email: ann.email.toUpperCase() }),
      ann,
    ],
    ['a network', () => api.useOrgNetwork({ organizationId, networkId }), cafe],
    ['a client by its address', () => api.useClientByIp(networkId, '10.0.0.7'), till],
    ['no client at an address', () => api.useClientByIp(networkId, '10.0.0.8'), undefined],
    ['a client of an empty network', () => api.useClientByIp('N_2', '10.0.0.7'), false],
    ['the status of a port', () => api.useSwitchPortStatus({ ...ofSwitch, portId: '3' }), port],
    [
      'the SSIDs of an access point',
      () => api.useSsidsForDevice({ networkId, device: accessPoint }),
      [ssids[0], ssids[2]],
    ],
  ])('%s', (_name, use, expected) => {
    // The lists are seeded under the keys of the list hooks. The single-record hooks find them
    // only if they build the very same key, so this also ties both kinds of hook together.
    client.setQueryData(api.useAdmins.queryKey({ organizationId }), [ann]);
    client.setQueryData(api.useOrgNetworks.queryKey({ organizationId }), [cafe]);
    client.setQueryData(api.useClients.queryKey({ networkId }), [till]);
    // An empty list gives false, while a filled list without a match gives undefined. Callers can
    // thus tell "no clients here" from "not this one", so the two must not be merged.
    client.setQueryData(api.useClients.queryKey({ networkId: 'N_2' }), []);
    client.setQueryData(api.useSwitchPortStatuses.queryKey(ofSwitch), [port]);
    client.setQueryData(api.useSsids.queryKey({ networkId }), ssids);
    // The result is read straight after the first render, without waiting, so the record has to
    // come from the cache synchronously.
    expect(renderHook(use, { wrapper }).result.current.data).toEqual(expected);
    expect(fetchMock).not.toHaveBeenCalled();
  });

  // In each row something needed for the request is missing or empty, or the device is of the
  // wrong kind. The hook then has to stay switched off, even where its list is already cached.
  test.each<[string, () => { data: unknown; fetchStatus: string }]>([
    ['a VLAN without its id', () => api.useVlan({ networkId, vlanId: undefined })],
    ['a network without its id', () => api.useOrgNetwork({ organizationId, networkId: '' })],
    ['a port without its number', () => api.useSwitchPortStatus({ ...ofSwitch, portId: undefined })],
    [
      'the SSIDs of a switch',
      () => api.useSsidsForDevice({ networkId, device: { ...accessPoint, productType: 'switch' } }),
    ],
    [
      'the channels of no access point',
      () => api.useChannelUtilizationByDevice({ organizationId, networkIds: [networkId], serials: [] }),
    ],
  ])('%s is never asked for, and shows nothing of the list', (_name, use) => {
    // The lists are filled on purpose: a hook that only skipped the request but still read the
    // cache would show data here. The unknown type argument lets a stub such as { id: 1 } stand in
    // for a full record.
    client.setQueryData<unknown>(api.useVlans.queryKey({ networkId }), [{ id: 1 }]);
    client.setQueryData<unknown>(api.useOrgNetworks.queryKey({ organizationId }), [cafe]);
    client.setQueryData<unknown>(api.useSwitchPortStatuses.queryKey(ofSwitch), [port]);
    client.setQueryData<unknown>(api.useSsids.queryKey({ networkId }), ssids);
    const { data, fetchStatus } = renderHook(use, { wrapper }).result.current;
    // A query without data is pending whether or not it runs, so the status alone would prove
    // nothing. Only fetchStatus "idle" shows that no request is under way.
    expect([data, fetchStatus]).toEqual([undefined, 'idle']);
  });
});

test('the channels of an access point become one series for each band', async () => {
  // Builds one time interval with the same percentages for each band passed in. Leaving a band out
  // imitates an interval in which it has no reading.
  const at = (startTs: string, endTs: string, ...bands: ('2.4' | '5')[]) => ({
    startTs,
    endTs,
    mac: 'aa',
    serial,
    byBand: bands.map((band) => ({
      band,
      wifi: { percentage: 20 },
      nonWifi: { percentage: 5 },
      total: { percentage: 25 },
    })),
  });
  const point = { utilization: 25, wifi: 20, non_wifi: 5 };
  // Band 2.4 goes to wifi0 and band 5 to wifi1, with total.percentage becoming utilization. The
  // second interval has no band 5, so wifi1 holds one point rather than a gap or a zero.
  expect(api.filterChannelUtilizationByDevice([at('1', '2', '2.4', '5'), at('2', '3', '2.4')])).toEqual({
    mac: 'aa',
    serial,
    wifi0: [
      { ...point, start_ts: '1', end_ts: '2' },
      { ...point, start_ts: '2', end_ts: '3' },
    ],
    wifi1: [{ ...point, start_ts: '1', end_ts: '2' }],
  });
  // Without an interval there is no mac or serial to take over, so the result is undefined instead
  // of an object with empty series.
  expect(api.filterChannelUtilizationByDevice([])).toBeUndefined();

  // Mounts the hook for one timespan and returns the interval that it put in the address. Each
  // call must reach the network: a span sharing a key with an earlier one would be served from the
  // fresh cache, and the wait below would time out.
  const sent = async (timespan?: number) => {
    answers = [[]];
    renderHook(
      () =>
        api.useChannelUtilizationByDevice({
          organizationId,
          networkIds: [networkId],
          serials: [serial],
          timespan,
        }),
      { wrapper },
    );
    // The queue is empty only once the request has taken its answer, so lastCall then belongs to
    // this render.
    await waitFor(() => expect(answers).toEqual([]));
    return new URLSearchParams(fetchMock.mock.lastCall?.[0].split('?')[1]).get('interval');
  };
  // The default and 604,800 both keep an interval of 600. At 2,592,000 it rises to 3600, which
  // makes 720 steps over the span where 600 would make 4320.
  expect([await sent(), await sent(604_800), await sent(2_592_000)]).toEqual(['600', '600', '3600']);
});

describe('the list of clients that the console gives', () => {
  // Rows carry no keys: the value at position n belongs to the field at position n. The order here
  // must match that of the rows below, and a row may be shorter than this list.
  const fields = ['id', 'mac', 'first_seen', 'last_seen', 'sent', 'recv', 'ip6_local', 'wired_group_num'];

  test('has the form of the public one, by id', () => {
    const clients = api.mapFromPrivateToPublicEndpoint({
      fields,
      ouis: { 'aa:bb:cc': 'Acme' },
      clients: [
        ['k1', 'aa:bb:cc:dd:ee:ff', 1, 2, 3, 4, 'old'],
        ['k2', '', null, null, 3, 4, 'fe80::2', 1],
        ['k1', 'aa:bb:cc:dd:ee:ff', 60, 120, 3, 4, 'fe80::1'],
      ],
    });
    // k1 comes twice and is kept once, in its first place but with the values of its last row, as
    // ip6Local shows below.
    expect(Object.keys(clients)).toEqual(['k1', 'k2']);
    // Times arrive in seconds, so 60 becomes one minute past the epoch, and a null time becomes
    // undefined rather than 1970. The total is 3 + 4 = 7. The manufacturer is looked up by the
    // first three bytes of the mac, so an empty mac gives null. The group number 1 turns into the
    // string "1".
    expect(clients).toMatchObject({
      k1: {
        manufacturer: 'Acme',
        firstSeen: new Date('1970-01-01T00:01:00Z'),
        lastSeen: new Date('1970-01-01T00:02:00Z'),
        usage: { sent: 3, recv: 4, total: 7 },
        ip6Local: 'fe80::1',
      },
      k2: { manufacturer: null, lastSeen: undefined, wiredGroupNum: '1' },
    });
  });

  test('is not empty when the answer was no list', () => {
    // An answer without the expected lists throws, so it can't be mistaken for a network that has
    // no clients.
    expect(() => api.mapFromPrivateToPublicEndpoint({})).toThrow('Invalid response');
  });
});

describe('a batch of ports', () => {
  const port = { number: 3, enabled: false, dropUntaggedTraffic: false };
  // Returns the pending promise of the mutation, so a test can look at either its result or its
  // rejection.
  const send = (appliancePorts: api.AppliancePort[]) =>
    renderHook(() => api.useUpdateAppliancePorts(), { wrapper }).result.current.mutateAsync({
      organizationId,
      networkId,
      appliancePorts,
    });

  // An undefined message means that the batch succeeds. That takes completed without failed: the
  // second row is completed and still rejects. The errors are joined by a comma, so an empty or
  // missing list leaves a message that starts with a space.
  test.each([
    [{ completed: true, failed: false, errors: [] }, undefined],
    [{ completed: true, failed: true, errors: ['x'] }, 'x when updating appliance ports'],
    [{ completed: false, failed: true, errors: ['x', 'y'] }, 'x,y when updating appliance ports'],
    [{ completed: false, failed: false, errors: [] }, ' when updating appliance ports'],
    [undefined, ' when updating appliance ports'],
  ])('that ends as %j', async (status, message) => {
    const answer = { id: '1', organizationId, confirmed: true, synchronous: true, status, actions: [] };
    answers = [answer];
    // A rejection is turned into its message, so success and failure can go through the same
    // comparison.
    const outcome = await send([port]).catch((error: Error) => error.message);
    expect(outcome).toEqual(message ?? answer);
  });

  test('with a port that lacks something is never sent', async () => {
    // The casts get incomplete ports past the type checker, so that the check at run time is what
    // gets tested.
    const broken: Partial<api.AppliancePort> = { number: 4, enabled: true };
    // One incomplete port rejects the whole batch, although the first port is complete. The error
    // names the missing field.
    await expect(send([port, broken as api.AppliancePort])).rejects.toThrow('dropUntaggedTraffic');
    const { result } = renderHook(() => api.useUpdateSwitchPorts(), { wrapper });
    const switchPorts = [{ portId: '4', enabled: true } as api.SwitchPort];
    const sending = result.current.mutateAsync({ organizationId, serial: 'P6HW', switchPorts });
    await expect(sending).rejects.toThrow('rstpEnabled');
    expect(fetchMock).not.toHaveBeenCalled();
  });
});

test('a change without its id would go to the list, so it is never sent', async () => {
  const hooks = renderHook(
    () => ({ update: api.useUpdateGroupPolicy(), remove: api.useDeleteGroupPolicy() }),
    { wrapper },
  ).result.current;
  // One object serves both hooks: the deletion needs only the two ids.
  const variables = { networkId, groupPolicyId: '', groupPolicy: { name: 'x' } };
  await expect(hooks.update.mutateAsync(variables)).rejects.toThrow('Undefined group policy id');
  await expect(hooks.remove.mutateAsync(variables)).rejects.toThrow('Undefined group policy id');
  expect(fetchMock).not.toHaveBeenCalled();
});

test('motion is read backwards in time until a page is empty', async () => {
  const event = (ts: number) => ({
    duration_ms: 1,
    has_object_maps: false,
    has_people: true,
    has_vehicles: false,
    img_refresh_url: [],
    img_url: [],
    intensity_frame: 1,
    intensity_roi: null,
    motion: {},
    ts,
    unconsolidated_motion: {},
  });
  // The second page doesn't fit the schema and keeps its time in seconds.
  answers = [[event(1_772_712_009), event(1_772_712_000.5)], [{ ts: 1_772_711_000 }], []];
  // The queue above holds three pages: two with events and the empty one that ends the reading.
  const { result } = renderHook(
    () => api.useInfiniteMotionEvents({ id: '12', cameraNodeGroupEncryptedId: 'ng' }),
    { wrapper },
  );
  await waitFor(() => expect(result.current.hasNextPage).toBe(true));
  // The pages are fetched one after the other, because the cursor of each comes from the page
  // before it.
  await act(() => result.current.fetchNextPage());
  await act(() => result.current.fetchNextPage());
  await waitFor(() => expect(result.current.hasNextPage).toBe(false));
  const cursors = fetchMock.mock.calls.map(([url]) =>
    new URLSearchParams(url.split('?')[1]).get('ending_before'),
  );
  // The cursor is the time of the last, oldest event on the page, written with three decimals:
  // 1772712000.5 becomes "1772712000.500". The first request has none. A stray extra request would
  // show up here as another entry.
  expect(cursors).toEqual([null, '1772712000.500', '1772711000.000']);
});

test('a log is read page by page, and asks for a client as its network knows it', async () => {
  // The start of one page is the end of the next request, so "noon" has to come back as
  // endingBefore.
  const page = (pageStartAt: string) => ({ events: [], message: null, pageStartAt, pageEndAt: 'now' });
  answers = [page('noon'), page('dawn')];
  // Hides the outer QueryClient within this test only. The wrapper still refers to the outer one.
  const client = { clientMac: 'aa', clientIp: '10.0.0.2' };
  const log = { networkId, productType: 'appliance', perPage: 100 };
  const { result } = renderHook(
    () => api.useDeviceEvents({ ...log, ...client, trackingMethod: 'IP address' }),
    { wrapper },
  );
  await waitFor(() => expect(result.current.hasNextPage).toBe(true));
  await act(() => result.current.fetchNextPage());
  const queries = fetchMock.mock.calls.map(([url]) => new URLSearchParams(url.split('?')[1]));
  expect(queries.map((query) => query.get('endingBefore'))).toEqual([null, 'noon']);
  // With tracking by IP address the mac is left out of the query, even though the caller passed
  // both.
  expect([queries[0].get('clientMac'), queries[0].get('clientIp')]).toEqual([null, client.clientIp]);

  const asked = { ...log, ...client };
  // Tracking by MAC address drops the IP instead. Without a known method both are passed on
  // unchanged.
  expect(api.getResolvedEventsParams(asked, 'MAC address')).toEqual({ ...log, clientMac: 'aa' });
  expect(api.getResolvedEventsParams(asked, undefined)).toEqual(asked);
  await expect(api.fetchDeviceEvents({ ...log, networkId: '' })).rejects.toThrow('Missing network id');
});

test('a sign-up with a next step and a reset for an unknown address succeed, whatever error they name', async () => {
  const challenge = { mode: 'captcha', error: 'Enter CAPTCHA.' };
  const unknown = { success: false, error: 'No such user' };
  // The order matters: sign-up is awaited first and takes the challenge, then the reset takes the
  // other answer.
  answers = [challenge, unknown];
  const { result } = renderHook(
    () => ({ signUp: api.useCreateAccount(), reset: api.usePasswordResetRequest() }),
    { wrapper },
  );
  await act(async () => {
    expect(await result.current.signUp.mutateAsync({ email: 'a@b.example' })).toEqual(challenge);
    // The reset resolves although success is false, and the error text is dropped from its result.
    // The sign-up above keeps its answer whole, since the caller needs the mode for the next step.
    expect(await result.current.reset.mutateAsync({ email: 'a@b.example' })).toEqual({ success: false });
  });
});

test('new sensor settings show at once, and a fetch that began before brings no old ones back', async () => {
  const [before, after] = [{ ledIndicatorBrightness: 'high' }, { ledIndicatorBrightness: 'low' }] as const;
  answers = [before];
  const { result } = renderHook(
    () => ({ shown: api.useAvailableSensorSettings({ serial }), change: api.useUpdateSensorSettings() }),
    { wrapper },
  );
  await waitFor(() => expect(result.current.shown.data).toEqual(before));

  // A placeholder until the promise below hands over its resolve function. The executor of a
  // promise runs at once, so the real function is in place before the refetch starts.
  let answerLate = (_: Response) => {};
  // Holds back only the next request, which is the refetch. Later ones fall back to the queue, so
  // the update can finish while the refetch is still open.
  fetchMock.mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve;
    }),
  );
  // Deliberately not awaited: it stays open until answerLate is called, and waiting here would
  // block the test forever.
  const fetching = result.current.shown.refetch();
  answers = [after];
  await act(() => result.current.change.mutateAsync({ serial, sensorSettings: after }));
  // The old settings arrive only after the update is done. If the update hadn't cancelled this
  // fetch, they would overwrite the new ones.
  answerLate(Response.json(before));
  // Waiting for the refetch to settle gives a late write its chance to happen before the final
  // check.
  await act(() => fetching);
  expect(result.current.shown.data).toEqual(after);
});

test('the photo of a mounted device goes out as a form', async () => {
  // jsdom doesn't implement createObjectURL, so the test supplies one with a fixed address.
  URL.createObjectURL = () => 'blob:photo';
  answers = [{ errors: [], success: true }];
  const content = keepFile(new File(['picture'], 'IMG_1.png', { type: 'image/png' }));
  const { result } = renderHook(() => api.useUpdateNodeImages(), { wrapper });
  await act(() => result.current.mutateAsync({ nodeId: '12', image: { content, extension: 'png' } }));
  // The fallback keeps the destructuring from throwing if nothing was sent, so the checks below
  // report the failure instead.
  const [url, { method, body }] = fetchMock.mock.lastCall ?? ['', {}];
  expect(`${method} ${url}`).toBe('POST /nodes/12/node_images?');
  // A body of another kind makes the expression false, which fails the match. The file name is
  // built from the node id instead of IMG_1.png, while the type stays that of the chosen file.
  expect(body instanceof FormData && body.get('image')).toMatchObject({
    name: '12-mounting-photo.jpg',
    type: 'image/png',
  });
});

/**
 * Keeps the call wrapped in a function, so nothing starts while the table is being built. The
 * message is a named property so that $message can fill the test title.
 */
const fails = (work: () => Promise<unknown>, message: string) => ({ work, message });

// Fetch functions are called directly, and those reachable only through a hook by way of its
// queryFn. This skips the switch that keeps a hook idle, so the guard inside the function itself
// is tested. In the last row, ".." would climb one level in the path of an address.
test.each([
  fails(() => api.fetchAuthUsers(''), 'Undefined network id when fetching auth users'),
  fails(() => api.fetchAuthUser({ networkId, id: '' }), 'Undefined id when fetching auth users'),
  fails(
    () => api.useDeviceStatuses.queryFn({ organizationId: '' })(context),
    'Undefined organization id when fetching devices',
  ),
  fails(() => api.fetchSsids({ networkId: '' }), 'Undefined network id when fetching Ssids'),
  fails(() => api.fetchSsid({ networkId, ssidNumber: null }), 'Undefined network id when fetching Ssids'),
  fails(() => api.fetchFirmwareUpgrades(''), 'Undefined network id when fetching firmware upgrades'),
  fails(() => api.useVlans.queryFn({ networkId: '' })(context), 'Undefined network id when fetching Vlans'),
  fails(
    () => api.useSsidSplashSettings.queryFn({ networkId, ssidNumber: undefined })(context),
    'ssidNumber is not defined',
  ),
  fails(
    () => api.useVpnDetails.queryFn({ networkEid: '', timespan: 60 })(context),
    'Undefined networkEid when fetching VPN details',
  ),
  fails(() => api.fetchSSO({ subdomain: '..' }), '".." can\'t be part of an address'),
])('without a sound id nothing is sent: $message', async ({ work, message }) => {
  // The error has to arrive as a rejected promise. A synchronous throw would escape before expect
  // gets hold of it.
  await expect(work()).rejects.toThrow(message);
  expect(fetchMock).not.toHaveBeenCalled();
});
