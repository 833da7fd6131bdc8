/*
 * Checks which base `makeFullURL` puts before an endpoint, on a phone and in a browser. A prepend
 * with a base of its own wins over the shard, a known shard wins over the endpoint, and otherwise
 * API paths go to the API host and the rest to the main host.
 */
import { URLPrepends } from '@korrin/domain/networks';
import { loadBuild } from '@test/loadBuild';
import { expect, test } from 'vitest';
import type { FullURLParts } from './baseUrls';

const load = (os: 'ios' | 'web') => loadBuild({ os }, () => import('./baseUrls'));

// A `shardId` of null counts as unknown. `constructor` is a property that every plain object
// inherits, so it must fall back to the primary cluster. Browser paths don't name the cluster.
test.each<[FullURLParts, string, string]>([
  [{ endpoint: '/login/login' }, 'https://console.tavrin.example', '/main'],
  [{ endpoint: '/api/v1/organizations' }, 'https://api.tavrin.example', '/lumo-api'],
  [{ endpoint: '/testbed/api/v0/x', shardId: null }, 'https://api.tavrin.example', '/lumo-api'],
  [{ endpoint: '/api/v1/organizations', shardId: 5 }, 'https://n5.tavrin.example', '/shard/5'],
  [{ endpoint: '/x', shardId: 5, cluster: 'china' }, 'https://n5.china.tavrin.example', '/shard/5'],
  [{ endpoint: '/login/login', cluster: 'sandbox' }, 'https://n2.sandbox.tavrin.example', '/main'],
  [{ endpoint: '/x', shardId: 5, cluster: 'ephemeral' }, 'https://ephemeral.tavrin.example', '/shard/5'],
  [{ endpoint: '/x', shardId: 5, cluster: 'constructor' }, 'https://n5.tavrin.example', '/shard/5'],
  [
    { endpoint: '/x', shardId: 5, prepend: URLPrepends.portal },
    'https://account.lumo.tavrin.example',
    '/account',
  ],
  [{ endpoint: '/x', shardId: 5, prepend: URLPrepends.shard }, 'https://n5.tavrin.example', '/shard/5'],
  [{ endpoint: '/x', prepend: URLPrepends.lspAny }, 'http://172.31.254.4', 'http://172.31.254.4'],
])('%j is served by %s, in the browser by %s', async (parts, phone, web) => {
  expect((await load('ios')).makeFullURL(parts)).toBe(`${phone}${parts.endpoint}`);
  expect((await load('web')).makeFullURL(parts)).toBe(`${web}${parts.endpoint}`);
});
