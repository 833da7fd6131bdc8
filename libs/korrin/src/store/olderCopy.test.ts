import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import { rootReducer } from './rootReducer';
import * as selectors from './selectors';
import { getHomeSSID } from './session';

const fresh = stateWith();
const readers = Object.entries({ ...selectors, getHomeSSID }).flatMap(([name, read]) =>
  typeof read === 'function' ? [[name, read] as const] : [],
);

/** Returns the selectors that throw. Some always do, because they need more than empty props. */
const failing = (state: object): string[] =>
  readers.flatMap(([name, read]) => {
    try {
      Reflect.apply(read, undefined, [state, {}]);
      return [];
    } catch {
      return [name];
    }
  });

// A stored slice is restored unchanged, so it lacks the fields that newer versions of the app have added.
it('reads slices that an older build has stored', () => {
  const known = new Set(failing(fresh));
  const broken = Object.entries(fresh).flatMap(([slice, value]) =>
    Object.keys(value).flatMap((added) => {
      const older = Object.fromEntries(Object.entries(value).filter(([name]) => name !== added));
      const names = failing({ ...fresh, [slice]: older }).filter((name) => !known.has(name));
      return names.length > 0 ? [`${slice}.${added}: ${names}`] : [];
    }),
  );
  expect(broken).toEqual([]);
});

it('changes such slices as if they were whole', () => {
  const older = { ...fresh, vpns: {}, clients: { status: 'Success' } };
  const after = [
    { type: 'ORG_VPN_STAT_SUCCESS', response: [{ networkId: 'N_1' }] },
    { type: 'SET_CLIENT_INFO', client: { id: 'k1', description: 'Till' } },
  ].reduce<object>((state, action) => Reflect.apply(rootReducer, undefined, [state, action]), older);
  expect(after).toMatchObject({
    vpns: { vpns: { N_1: {} } },
    clients: { status: 'Success', items: { k1: { description: 'Till' } } },
  });
});
