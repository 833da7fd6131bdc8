/*
 * Checks the requests and state changes of the device and port actions, using a store with
 * prepared cloud answers and a fixed clock. A table covers the plain creators by comparing the
 * last request sent with an expected method, address and body. The tests after it cover what a
 * single request can't show: which fields are asked for, how answers are merged into stored
 * devices, the order of calls, and when nothing may be sent.
 */
import { openActionStore } from '@test/actionStore';
import type { Build } from '@test/loadBuild';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

// Just `Date` is faked, so timers and promises still run and awaited requests can finish. The
// fixed time is 1800000000 in seconds. The default window of 604800 seconds therefore starts at
// 1799395200, the `t0` expected for the switch ports.
beforeEach(() => vi.useFakeTimers({ now: 1_800_000_000_000, toFake: ['Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * A network made of three parts, each with its own encrypted id. The expected addresses show which
 * one a request must use: `air` for wireless nodes, `wire` for switch ports and `net` for adding
 * nodes to the network as a whole.
 */
const network = {
  id: 'L_1',
  eid: 'net',
  organizationId: '11',
  name: 'Bar',
  timeZone: 'UTC',
  productTypes: ['wireless', 'switch', 'orvanta'],
  ngIds: {
    wireless: { ngId: '5', ngEid: 'air' },
    switch: { ngId: '6', ngEid: 'wire' },
    orvanta: { ngId: '7', ngEid: 'managed' },
  },
};

/**
 * Merges the creators of three modules into the opened store, so a test can take everything from
 * one object. It then stores the organization and its network and selects both, because many
 * creators read their ids from the state.
 */
const open = async (answers: object = {}, build: Build = {}) => {
  const store = await openActionStore(build, { ...answers }, async () => ({
    ...(await import('./devices')),
    ...(await import('./ports')),
    ...(await import('@korrin/platform/crashReports')),
  }));
  store.dispatch({ type: 'ORG_GET_SUCCESS', response: [{ id: '11', eid: 'cafe', name: 'Café' }], meta: {} });
  store.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: [network], meta: { organizationId: '11' } });
  store.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: '11' });
  store.dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'L_1' });
  return store;
};
type Store = Awaited<ReturnType<typeof open>>;

const TOKEN = 'POST /mobile/token';
/**
 * Gives the decoded path and query of the last request. Taking the last one skips a token request
 * sent before it. `call` holds the method and path, and the position of that path in the URL is
 * where the host ends.
 */
const path = ({ sent }: Store) => {
  const url = sent.at(-1)?.url ?? '';
  return decodeURIComponent(url.slice(url.indexOf(sent.at(-1)?.call.split(' ')[1] ?? '')));
};

describe('each request', () => {
  // A serial may be typed by the user, so it must stay one path segment: `../x?y` has to be sent
  // as `..%2Fx%3Fy` and can't climb to another resource or start a query.
  const devices = '/api/v1/devices/S';
  // Batches go to the organization. A port id such as `123_4` stands for port 4, and `odd` has no
  // port number and is dropped. One port is changed with a direct PUT, while `123_4` and `123_11`
  // become one batch with actions for ports 4 and 11.
  const organization = '/api/v1/organizations/11';
  // The ports of a gateway are addressed through the network, so the serial passed to these
  // creators doesn't appear in the address.
  const gateway = '/api/v1/networks/L_1/appliance/ports';
  // Each row has a name, the dispatch, the expected method and address, and the expected body. A
  // row without a body requires that none is sent.
  it.each<[string, (store: Store) => unknown, string, unknown?]>([
    ['getDeviceClients', (s) => s.dispatch(s.getDeviceClients('S')), `GET ${devices}/clients?timespan=120`],
    ['getDeviceLLDPData', (s) => s.dispatch(s.getDeviceLLDPData('S')), `GET ${devices}/lldpCdp`],
    ['getDHCPSubnets', (s) => s.dispatch(s.getDHCPSubnets('S')), `GET ${devices}/appliance/dhcp/subnets`],
    [
      'getDeviceUsage',
      (s) => s.dispatch(s.getDeviceUsage({ serial: 'S', id: '7', networkEid: 'air' })),
      'GET /n/air/manage/nodes/show3_graph_data?for_new_node_details=true&id=7&timespan=604800',
    ],
    [
      'setRadioSettings',
      (s) => s.dispatch(s.setRadioSettings('S', { a: 1 })),
      `PUT ${devices}/wireless/radio/settings`,
      { a: 1 },
    ],
    [
      'updateManagementInterface',
      (s) => s.dispatch(s.updateManagementInterface('S', { usingStaticIp: false })),
      `PUT ${devices}/managementInterface`,
      { wan1: { usingStaticIp: false, vlan: null } },
    ],
    [
      'removeDevice',
      (s) => s.dispatch(s.removeDevice('S')),
      'POST /api/v1/networks/L_1/devices/remove',
      { serial: 'S' },
    ],
    [
      'unclaimDevice',
      (s) => s.dispatch(s.unclaimDevice('7')),
      'POST /o/cafe/manage/organization/unclaim_devices',
      { items: ['7'] },
    ],
    [
      'addNodes',
      (s) => s.dispatch(s.addNodes([{ serial: 'S' }])),
      'POST /n/net/manage/node_group/add_nodes',
      { nodes: [{ serial: 'S' }] },
    ],
    ['deleteDevicePhoto', (s) => s.dispatch(s.deleteDevicePhoto('S', '3')), 'DELETE /node_images/3'],
    [
      'a typed serial',
      (s) => s.dispatch(s.fetchSingleDeviceDetails('../x?y')),
      'GET /api/v1/devices/..%2Fx%3Fy',
    ],
    [
      'getSwitchPortsJson',
      (s) => s.dispatch(s.getSwitchPortsJson('7', 'S')),
      'GET /n/wire/manage/nodes/ports_json?node_id=7&t0=1799395200&t1=1800000000&aggregates=false',
    ],
    [
      'updateSwitchPorts of one port',
      (s) => s.dispatch(s.updateSwitchPorts('S', ['123_4'], { vid: 5, is_trunk: false })),
      `PUT ${devices}/switch/ports/4`,
      { vlan: 5, type: 'access' },
    ],
    [
      'updateSwitchPorts of several',
      (s) => s.dispatch(s.updateSwitchPorts('S', ['123_4', '123_11', 'odd'], { name: 'x' })),
      `POST ${organization}/actionBatches`,
      {
        confirmed: true,
        synchronous: false,
        actions: [4, 11].map((port) => ({
          resource: `/devices/S/switch/ports/${port}`,
          operation: 'update',
          body: { name: 'x' },
        })),
      },
    ],
    [
      'updateMultipleDevices',
      (s) => s.dispatch(s.updateMultipleDevices({ S: { name: 'x' } })),
      `POST ${organization}/actionBatches`,
      {
        confirmed: true,
        synchronous: true,
        actions: [{ resource: '/devices/S', operation: 'update', body: { name: 'x' } }],
      },
    ],
    ['getAppliancePorts', (s) => s.dispatch(s.getAppliancePorts('S')), `GET ${gateway}`],
    [
      'updateAppliancePort',
      (s) => s.dispatch(s.updateAppliancePort('S', 3, { vlan: 1 })),
      `PUT ${gateway}/3`,
      { vlan: 1 },
    ],
    [
      'blinkLED',
      (s) => s.dispatch(s.blinkLED('7', 'air')),
      'POST /n/air/manage/nodes/blink_leds_data/7?duration=5',
    ],
    [
      'blinkLED without a network',
      (s) => s.dispatch(s.blinkLED('7')),
      'POST /manage/nodes/blink_leds_data/7?duration=5',
    ],
    [
      'cycleSwitchPort',
      (s) => s.dispatch(s.cycleSwitchPort('S', 4)),
      `POST ${devices}/switch/ports/cycle`,
      { ports: [4] },
    ],
    ['restart', (s) => s.dispatch(s.restart('S')), `POST ${devices}/reboot`],
    [
      'getNodeGroup',
      (s) => s.dispatch(s.getNodeGroup('5')),
      'GET /node_groups/5?id=5&with[with_firmware]=true',
    ],
    [
      'getUnusedInventory',
      (s) => s.dispatch(s.getUnusedInventory('list')),
      `GET ${organization}/inventoryDevices?usedState=unused&perPage=25`,
    ],
    [
      'searchUnusedInventory',
      (s) => s.dispatch(s.searchUnusedInventory('list', 'QW', 5)),
      `GET ${organization}/inventoryDevices?usedState=unused&search=QW&perPage=5`,
    ],
    ['getFloorPlans', (s) => s.dispatch(s.getFloorPlans('L_1')), 'GET /api/v1/networks/L_1/floorPlans'],
  ])('%s', async (_, send, expected, body) => {
    const [method, address] = expected.split(' ');
    // The answer is registered without the query, which is compared below. The key keeps its
    // encoding, so an id that must be encoded finds its answer only in that form.
    const store = await open({ [`${method} ${address.split('?')[0]}`]: {} });
    await send(store);
    // Both sides are decoded, so the rows can be written with readable brackets and slashes.
    expect(`${method} ${decodeURIComponent(address)}`).toBe(`${method} ${path(store)}`);
    expect(store.sent.at(-1)?.body).toEqual(body);
  });
});

describe('node fields', () => {
  // There is deliberately no answer for `managed`, the third part of the network, since it must
  // not be asked.
  const nodes = {
    'GET /n/air/manage/nodes/json': { nodes: {} },
    'GET /n/wire/manage/nodes/json': { nodes: {} },
  };
  // Counts the repeated `f[]` parameters of each request, one for each field.
  const fieldsAsked = ({ sent }: Store) =>
    sent.map(({ url }) => new URL(url, 'https://cloud.example').searchParams.getAll('f[]').length);

  it('are asked of every part of the network but the managed devices', async () => {
    const store = await open(nodes);
    await store.dispatch(store.getDeviceStatuses());
    expect(store.calls()).toEqual(Object.keys(nodes));
    expect(fieldsAsked(store)).toEqual([22, 22]);
  });

  // A single device is asked for fewer than the 22 fields of a whole network part, and how many
  // depends on its model.
  it.each([
    ['QH115-8', 7],
    ['QW15', 9],
    ['YN1', 19],
  ])('of one %s are %d', async (model, count) => {
    const store = await open({ 'GET /n/air/manage/nodes/json': { nodes: { 42: { ip: '8.8.8.8' } } } });
    // The creator below receives just the network and the node id, so the model has to be in the
    // store first.
    store.dispatch({ type: 'SET_DEVICE', device: { serial: 'S', id: '42', model } });
    await store.dispatch(store.fetchSingleDeviceStatus('air', '42'));
    expect(fieldsAsked(store)).toEqual([count]);
    // The status is merged into the stored device: the address is added and the model stays.
    expect(store.getState().devices.S).toMatchObject({ model, ip: '8.8.8.8' });
  });
});

it('the usage of one device is kept for each timespan', async () => {
  const store = await open({ 'GET /n/air/manage/nodes/show3_graph_data': { t0: 1 } });
  const device = { serial: 'S', id: '7', networkEid: 'air' };
  await store.dispatch(store.getDeviceUsage(device));
  // The first call uses the default of seven days. The second must add its own entry beside it and
  // not replace it.
  await store.dispatch(store.getDeviceUsage(device, 7200));
  expect(store.getState().entities.deviceUsage.S).toMatchObject({ 604800: { t0: 1 }, 7200: { t0: 1 } });
});

it('a changed device is stored as the cloud answers it', async () => {
  const store = await open({ 'PUT /api/v1/devices/S': { serial: 'S', name: 'Bar' } });
  await store.dispatch(store.updateDevice('S', { name: ' Bar', address: 'Here' }));
  // The cloud's answer wins over what was sent, so the name loses its leading space. The address
  // isn't in the answer and is kept from the request.
  expect(store.getState().devices.S).toEqual({ serial: 'S', name: 'Bar', address: 'Here' });
});

it.each<[string, boolean, string[]]>([
  ['with an organization', true, [TOKEN, 'POST /api/v1/organizations/11/claim']],
  ['without one', false, []],
])('claiming a device %s gives its inventory record', async (_, hasOrganization, claim) => {
  const inventory = `/api/v1/organizations/${hasOrganization ? 11 : undefined}/inventoryDevices/S`;
  const answers = { 'POST /api/v1/organizations/11/claim': {}, [`GET ${inventory}`]: { serial: 'S' } };
  const store = await open(answers);
  // `open` has already selected an organization, so this case has to clear it. The claim is then
  // left out.
  if (!hasOrganization) store.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: undefined });
  expect(await store.dispatch(store.claimAndFetchDevice('S'))).toEqual({ serial: 'S' });
  // The order matters: the token comes before the claim, and the claim before the inventory record
  // is read.
  expect(store.calls()).toEqual([...claim, `GET ${inventory}`]);
  expect(store.getState().inventory.selectedDevice).toEqual({ serial: 'S' });
});

it('the mounting photo goes up as a form that names the device', async () => {
  // The path takes the node id 7, and the stored photo belongs to the serial `S`. That is why the
  // creator needs both.
  const store = await open({ 'POST /nodes/7/node_images': { id: 3, image_urls: { thumbnail: 'x' } } });
  await store.dispatch(store.updateDevicePhoto('S', '7', 'data:image/jpeg;base64,AAAA'));
  const form = store.sent.at(-1)?.body;
  // A body may also be JSON, so the type is checked before a field is read from it.
  const image = form instanceof FormData ? form.get('image') : undefined;
  expect(image).toMatchObject({ name: '7-mounting-photo.jpg', type: 'image/jpeg' });
  // The platform sets this header itself, with the boundary of the form.
  expect(store.sent.at(-1)?.headers.get('Content-Type')).toBeNull();
  // The addresses in `image_urls` are lifted to the same level as the image's id.
  expect(store.getState().devices.S.images).toEqual({ id: 3, thumbnail: 'x' });
});

describe('the local status page', () => {
  // Each row gives a serial, a product type and the number of requests. With a serial, a camera or
  // an unknown type isn't asked, but a switch is. Without a serial the page is asked whatever the
  // type.
  it.each<[string | undefined, string | undefined, number]>([
    ['S', 'camera', 0],
    ['S', undefined, 0],
    ['S', 'switch', 1],
    [undefined, undefined, 1],
  ])('of device %s, a %s, is asked %d times and never fails', async (serial, productType, count) => {
    // No answer is prepared, so every request fails. The action must still resolve, because an
    // unreachable page is a result and not an error.
    const store = await open();
    store.dispatch({ type: 'SET_DEVICE', device: { serial: 'S' } });
    await expect(store.dispatch(store.checkLSPConnection(serial, productType))).resolves.toBeUndefined();
    expect(store.calls()).toEqual(Array(count).fill('GET /index.json'));
    // A failed request is stored as false. A device that wasn't asked keeps undefined, so "not
    // reachable" and "not checked" stay distinct.
    expect(store.getState().devices.S.lspConnected).toBe(count ? false : undefined);
  });
});

// Covers the empty inputs: no devices, no ports, port ids without a number, and no current
// network. Each action must also resolve, since a rejection would fail its `await`.
it('nothing to do sends nothing', async () => {
  const store = await open();
  store.dispatch({ type: 'SET_CURRENT_NETWORK', networkId: null });
  await store.dispatch(store.updateMultipleDevices({}));
  await store.dispatch(store.updateSwitchPorts('S', [], {}));
  await store.dispatch(store.updateSwitchPorts('S', ['a', 'b'], {}));
  await store.dispatch(store.getDeviceStatuses());
  expect(store.calls()).toEqual([]);
});
