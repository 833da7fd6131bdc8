/*
 * Runs actions through the device reducer, and through two of the smaller ones, and compares the
 * results. The first cases cover the two ways in which lists of devices arrive: one removes what
 * it doesn't list, the other only adds fields. A table then covers the actions that change a few
 * fields, each starting from `both`. `toEqual` ignores keys whose value is `undefined`, so cleared
 * fields don't appear in the expected objects, and `toBe` marks the cases where the state must
 * remain the same object.
 */
import { describe, expect, it } from 'vitest';
import type { StoreAction } from '../reducerHelpers';
import { type DevicesState, devices, floorPlans, uplink } from './devices';

/**
 * `result` can stay empty because the reducer reads nothing but `entities.nodes`.
 */
const list = (nodes: object) => ({ type: 'NODES_SUCCESS', response: { entities: { nodes }, result: [] } });
/**
 * Each action gets the state that the one before it left.
 */
const run = (state: DevicesState, ...actions: StoreAction[]) => actions.reduce(devices, state);

describe('a device list', () => {
  it('leaves only its own devices, without what was cleared at the cloud', () => {
    const held = {
      A: { serial: 'A' },
      B: { serial: 'B', id: '7', name: 'Till', notes: 'x', tags: ['old'], images: { id: 1 }, model: 'QW15' },
    };
    // A isn't listed and has to go. B lacks `name`, `notes` and `images`, which are cleared, while
    // `id` and `model` are kept from before.
    const next = run(held, list({ B: { serial: 'B', lanIp: '10.0.0.4', tags: ' front  door ' } }));
    expect(next).toEqual({
      B: {
        serial: 'B',
        id: '7',
        model: 'QW15',
        lanIp: '10.0.0.4',
        tags: ['front', 'door'],
        hasNATRouter: true,
      },
    });
    // `toEqual` can't tell a missing key from one that is `undefined`, so the presence of `images`
    // needs its own check.
    expect(Object.hasOwn(next.B, 'images')).toBe(true);
  });

  // An empty string means no tags, an array is taken as it is, so 'a b' isn't split, and a missing
  // value clears the held 'old'.
  it.each([
    ['', []],
    [['a b'], ['a b']],
    [undefined, undefined],
  ])('with the tags %j stores %j', (tags, stored) => {
    expect(run({ A: { serial: 'A', tags: ['old'] } }, list({ A: { serial: 'A', tags } })).A.tags).toEqual(
      stored,
    );
  });

  it('that says nothing new changes nothing', () => {
    const answer = list({ B: { serial: 'B', name: 'Till', tags: ['a'] } });
    const first = run({}, answer);
    expect(run(first, answer)).toBe(first);
  });
});

// The keys of the answer are node ids. Node 5 goes to A because the question named A, 6 has its
// own serial, and 7 has neither and is dropped.
it('files node fields under the serial of the question, else under their own', () => {
  const fields = (nodes: object, serial?: string) => ({
    type: 'NODES_JSON_SUCCESS',
    response: { nodes },
    meta: { serial },
  });
  // `lanIp` is known before the answer brings `ip`; `hasNATRouter` becomes true for A from the two
  // together.
  const held = { A: { serial: 'A', lanIp: '192.168.1.2' } };
  const next = run(held, fields({ 5: { ip: '8.8.8.8' } }, 'A'), fields({ 6: { serial: 'B' }, 7: {} }));
  expect(next).toEqual({
    A: { serial: 'A', lanIp: '192.168.1.2', ip: '8.8.8.8', id: '5', hasNATRouter: true },
    B: { serial: 'B', id: '6', hasNATRouter: false },
  });
  // Neither a repeated answer nor an empty one may produce a new object.
  expect(run(next, fields({ 6: { serial: 'B' } }), fields({}))).toBe(next);
});

/**
 * The start of each case below. Both devices have a `mac`, by which a probe finds its device.
 */
const both: DevicesState = { A: { serial: 'A', mac: 'aa', name: 'Old' }, B: { serial: 'B', mac: 'bb' } };

// Each row has a name, an action and the fields that it should add or change on A and on B.
it.each<[string, StoreAction, object]>([
  [
    'a probe of any device',
    { type: 'LSP_CONNECTION_SUCCESS', response: { config: { mac: 'bb' } }, meta: {} },
    { A: { lspConnected: false }, B: { lspConnected: true } },
  ],
  [
    'a probe that names nobody',
    { type: 'LSP_CONNECTION_SUCCESS', response: {}, meta: {} },
    { A: { lspConnected: false }, B: { lspConnected: false } },
  ],
  [
    'a failed probe of one device',
    { type: 'LSP_CONNECTION_FAILURE', meta: { serial: 'B' } },
    { A: {}, B: { lspConnected: false } },
  ],
  [
    'a batch',
    { type: 'BATCH_UPDATE_DEVICE_SUCCESS', response: {}, meta: { deviceChanges: { A: { name: 'New' } } } },
    { A: { name: 'New' }, B: {} },
  ],
  [
    'a refused batch',
    {
      type: 'BATCH_UPDATE_DEVICE_SUCCESS',
      response: { status: { failed: true } },
      meta: { deviceChanges: { A: { name: 'New' } } },
    },
    { A: {}, B: {} },
  ],
  [
    'a photo',
    {
      type: 'NODE_IMAGE_UPLOAD_SUCCESS',
      response: { id: 3, image_urls: { thumbnail: 'x' } },
      meta: { nodeSerial: 'A' },
    },
    { A: { images: { id: 3, thumbnail: 'x' } }, B: {} },
  ],
  [
    'statuses',
    { type: 'ORG_DEVICE_STATUSES_SUCCESS', response: [{ serial: 'A', status: 'online' }] },
    { A: { status: 'online' }, B: {} },
  ],
  [
    'the removal of an unknown device',
    { type: 'REMOVE_NODE_SUCCESS', meta: { serial: 'X' } },
    { A: {}, B: {} },
  ],
])('%s', (_, action, changes) => {
  const { A, B } = changes as Record<'A' | 'B', object>;
  // The changes are laid over `both`, so each row also checks that the other fields survive and
  // that no further device appears.
  expect(run(both, action)).toEqual({ A: { ...both.A, ...A }, B: { ...both.B, ...B } });
});

// A loses its `mac` and `name`, as a claim replaces the record where other actions merge into it.
it('a claimed device replaces what was known of it', () => {
  const action = { type: 'ONBAORDING_BATCH_CLAIM_SUCCESS', response: { new_nodes: { A: { serial: 'A' } } } };
  expect(run(both, action)).toEqual({ A: { serial: 'A' }, B: both.B });
});

it('a sensor keeps every alert profile that ever named it', () => {
  const profiles = (...response: object[]) => ({ type: 'SENSOR_ALERT_PROFILES_SUCCESS', response });
  // The first answer gives A the profiles p and q, and skips X, which isn't a known device. The
  // second adds r to B and names q again without doubling it; p stays on A although that answer no
  // longer mentions it.
  const next = run(
    both,
    profiles({ id: 'p', serials: ['A', 'X'] }, { id: 'q', serials: ['A'] }),
    profiles({ id: 'r', serials: ['B'] }, { id: 'q', serials: ['A'] }),
  );
  expect([next.A.alertProfileIds, next.B.alertProfileIds, next.X]).toEqual([['p', 'q'], ['r'], undefined]);
});

it('the smaller slices file answers under what was asked for', () => {
  const answer = (response: unknown, meta: object) => ({ response, meta });
  expect(
    uplink(
      {},
      { type: 'DEVICE_UPLINK_SUCCESS', ...answer([{ uplinks: [{ ip: 'x' }] }], { serialNumber: 'A' }) },
    ),
  ).toEqual({ A: [{ ip: 'x' }] });
  // An answer without entries clears the uplinks that were held instead of leaving them.
  expect(uplink({ A: [] }, { type: 'DEVICE_UPLINK_SUCCESS', ...answer([], { serialNumber: 'A' }) })).toEqual({
    A: undefined,
  });
  const plans = { type: 'FLOORPLANS_SUCCESS', response: [{ floorPlanId: 'f' }] };
  expect(floorPlans({}, { ...plans, meta: { networkId: 'N' } })).toEqual({ N: { f: { floorPlanId: 'f' } } });
  // Without a network id there is no key to file the plans under, so nothing is stored.
  expect(floorPlans({}, { ...plans, meta: {} })).toEqual({});
});
