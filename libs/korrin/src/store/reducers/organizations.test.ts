/*
 * Checks that the organisation reducers touch just the entry an action is about. Several cases
 * pair an id that is held with one that is not, and others send an empty response body.
 */
import { expect, it } from 'vitest';
import { liveBroker, nfos, orgNetworks, orgs } from './organizations';

const org = (id: string, name = id) => ({ id, name, eid: `e${id}` });

it('adds organisations and never takes one for another', () => {
  const held = [org('B', 'held'), org('C')];
  const listed = orgs(held, { type: 'ORG_GET_SUCCESS', response: [org('A'), org('B')] });
  // B keeps its held name and place, since a list answer adds only unknown ids.
  expect(listed).toEqual([org('B', 'held'), org('C'), org('A')]);
  // A read of one organisation wins over the held copy: it replaces B and moves it to the end.
  expect(orgs(held, { type: 'ORG_BY_ID_GET_SUCCESS', response: org('B') })).toEqual([org('C'), org('B')]);

  const named = (id: string) =>
    orgs(held, { type: 'SET_ORGANIZATION_NAME_SUCCESS', response: org(id, 'new') });
  expect(named('C')).toEqual([org('B', 'held'), org('C', 'new')]);
  // An unknown id is appended rather than lost.
  expect(named('X')).toEqual([...held, org('X', 'new')]);

  // The body of a successful response can be empty.
  expect(orgs(held, { type: 'ORG_GET_SUCCESS', response: {} })).toEqual(held);
  expect(orgNetworks(undefined, { type: 'ORG_NETWORKS_GET_SUCCESS', response: {} })).toEqual([]);
});

it('changes only the network that was meant', () => {
  const network = { id: 'N_1', name: 'Café', organizationId: '1', productTypes: [], timeZone: 'UTC' };
  const change = (networkId: string) =>
    orgNetworks([network], {
      type: 'UPDATE_TIME_ZONE_SUCCESS',
      response: { timeZone: 'Europe/Paris', name: 'other' },
      meta: { networkId },
    });
  // The answer also has another name, but a time zone update takes `timeZone` alone.
  expect(change('N_1')).toEqual([{ ...network, timeZone: 'Europe/Paris' }]);
  expect(change('N_2')).toEqual([network]);
});

it('keeps the switches of other organisations', () => {
  const held = { '1': [] };
  const response = { features: [{ feature: 'f', enabled: true }] };
  expect(nfos(held, { type: 'GET_NFOS_SUCCESS', response, meta: { organizationId: '2' } })).toEqual({
    '1': [],
    '2': response.features,
  });
});

it('remembers what was asked for each subscription', () => {
  const add = { type: 'LB_ADD_PUBLISH_DATA', id: '5', request: { node_id: 1 } };
  const state = liveBroker(undefined, add);
  // The request is a new object with equal content, yet the state keeps its reference.
  expect(liveBroker(state, { ...add, request: { node_id: 1 } })).toBe(state);
  expect(liveBroker(state, { type: 'LB_REMOVE_PUBLISH_DATA', id: '5' }).publishData).toEqual({});
});
