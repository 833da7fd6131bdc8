/*
 * Pins down the action constants and the helpers that the reducers build on. Many cases look at
 * object identity as well as content: `toBe` shows that a helper has handed back the old object,
 * which is how unchanged data stays unnoticed by its readers. The merge cases also show where
 * `deepMerge`, `reducerHelper` and `reducerHelper2` differ in depth and in their treatment of
 * lists.
 */
import { describe, expect, it } from 'vitest';
import { ActionTypes, requestTypes } from './actionTypes';
import {
  containsEntity,
  deepMerge,
  isNormalized,
  reducerHelper,
  reducerHelper2,
  resolvedState,
} from './reducerHelpers';

describe('action types', () => {
  it('holds every constant with its value', () => {
    // There are 799 names but 797 distinct values, so some names share a value, and a handler for
    // one also receives the other's actions. Adding or removing a constant means adjusting these
    // counts.
    expect(Object.keys(ActionTypes)).toHaveLength(799);
    expect(new Set(Object.values(ActionTypes))).toHaveLength(797);
    expect(ActionTypes.VLANS_GET_FAIL).toBe('VLANS_GET_FAIL');
    expect('VLANS_GET_FAILURE' in ActionTypes).toBe(false);
    // The value ends with a space that the name lacks. An action typed by hand without the space
    // would miss a handler that is registered with the constant.
    expect(ActionTypes.DELETE_CONNECTIVITY_EVENTS).toBe('DELETE_CONNECTIVITY_EVENTS ');
  });

  // These families show why the types can't be built from the family name alone: the ending can be
  // FAIL, the prefix can be missing, and POLICES is spelt differently from the family.
  it.each([
    ['SSIDS', ['SSIDS_REQUEST', 'SSIDS_SUCCESS', 'SSIDS_FAILURE']],
    ['VLANS_GET', ['VLANS_GET_REQUEST', 'VLANS_GET_SUCCESS', 'VLANS_GET_FAIL']],
    ['LT_CYCLE_PORT', ['CYCLE_PORT_REQUEST', 'CYCLE_PORT_SUCCESS', 'CYCLE_PORT_FAILURE']],
    [
      'SET_MANY_POLICIES',
      ['SET_MANY_POLICES_REQUEST', 'SET_MANY_POLICES_SUCCESS', 'SET_MANY_POLICES_FAILURE'],
    ],
  ] as const)('gives the types of %s', (family, types) => {
    expect(requestTypes(family)).toEqual(types);
  });
});

describe('deepMerge', () => {
  // Lists merge by position: [9] over [1, 2, 3] replaces the first item and keeps the tail.
  // `undefined` leaves the old value, whereas null is stored. In the last case the first items
  // merge as records, and 5 is added because the target has no second item.
  it.each([
    [{ a: [1, 2, 3] }, { a: [9] }, { a: [9, 2, 3] }],
    [{ a: { b: 1, c: 2 } }, { a: { b: 3 } }, { a: { b: 3, c: 2 } }],
    [{ a: 1 }, { a: undefined, b: null }, { a: 1, b: null }],
    [{ a: { b: 1 } }, { a: 'text' }, { a: 'text' }],
    [{ a: [{ b: 1 }] }, { a: [{ c: 2 }, 5] }, { a: [{ b: 1, c: 2 }, 5] }],
  ])('%j with %j', (target, source, merged) => {
    // The copy is taken before the merge, so a change made in place would show up in the last
    // expectation.
    const before = structuredClone(target);
    expect(deepMerge(target, source)).toEqual(merged);
    expect(target).toEqual(before);
  });

  it('keeps what stays equal, and a name from outside is only a name', () => {
    const target = { a: { b: [1, { c: 2 }] }, d: { e: 1 } };
    // The clone shares no object with the target, so getting the target itself back proves that
    // the merge compares content down to the leaves. With a change under `d` alone, the branch `a`
    // is still shared.
    expect(deepMerge(target, structuredClone(target))).toBe(target);
    expect(deepMerge(target, { d: { e: 2 } }).a).toBe(target.a);
    // `JSON.parse` makes `__proto__` an ordinary own key, which an object literal would not. The
    // merge must copy it as such and leave the prototype of other objects alone.
    deepMerge({}, JSON.parse('{"__proto__": {"polluted": true}}'));
    expect('polluted' in {}).toBe(false);
  });
});

describe('helpers of the slices', () => {
  it('keeps the previous object when nothing has changed', () => {
    const previous = { a: 1, b: [{ c: new Date(5) }] };
    // Neither the order of the keys nor a separate Date object with the same time counts as a
    // change. One millisecond more does.
    expect(resolvedState({ b: [{ c: new Date(5) }], a: 1 }, previous)).toBe(previous);
    const next = { a: 1, b: [{ c: new Date(6) }] };
    expect(resolvedState(next, previous)).toBe(next);
  });

  it('lays a value over an entry or replaces it', () => {
    const state: Record<string, object> = { x: { a: 1, b: 1 } };
    expect(reducerHelper(state, 'x', { b: 2 })).toEqual({ x: { a: 1, b: 2 } });
    expect(reducerHelper(state, 'x', { b: 2 }, true)).toEqual({ x: { b: 2 } });
    expect(reducerHelper(state, 'y', { b: 2 })).toEqual({ x: { a: 1, b: 1 }, y: { b: 2 } });
  });

  it('sets a value at a path', () => {
    const state = { a: { other: 1 }, z: { kept: 1 } };
    expect(reducerHelper2(state, ['a', 'b', 'c'], { d: 1 })).toEqual({
      a: { other: 1, b: { c: { d: 1 } } },
      z: { kept: 1 },
    });
    // A filled record is merged into what the path holds. A list or an empty record replaces it
    // instead, so [3] over [1, 2] gives [3], where `deepMerge` would give [3, 2].
    expect(reducerHelper2({ a: { b: { x: 1 } } }, ['a', 'b'], { y: 2 })).toEqual({
      a: { b: { x: 1, y: 2 } },
    });
    expect(reducerHelper2({ a: { b: [1, 2] } }, ['a', 'b'], [3])).toEqual({ a: { b: [3] } });
    expect(reducerHelper2({ a: { x: 1 } }, 'a', {})).toEqual({ a: {} });
    // One path has no key at all, and the other starts with an empty key that has more keys after
    // it.
    for (const location of [[], ['', 'b']]) {
      expect(() => reducerHelper2({}, location, 1)).toThrow('Location cannot be empty/null/undefined!');
    }
  });

  it('knows normalised answers', () => {
    const answer = { entities: { nodes: {} }, result: [] };
    // The second value has entities but no `result`, and both are needed.
    expect([answer, { entities: {} }, null].map(isNormalized)).toEqual([true, false, false]);
    expect(['nodes', 'clients', 7].map((name) => containsEntity(answer, name))).toEqual([true, false, false]);
  });
});
