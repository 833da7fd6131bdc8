/*
 * Checks which parts of a return URL `normalizeAuthData` takes for the cookie, the shard and the
 * organisation.
 */
import { expect, it } from 'vitest';
import { normalizeAuthData } from './normalizeAuthData';

/**
 * Exactly the shortest length that counts as a cookie.
 */
const cookie = 'c'.repeat(250);
const nothing = { auth: null, shardId: null, orgId: null };

// The limits are tested from just outside: 249 characters are no cookie, 41 digits no
// organisation, and five digits no shard even in first place. In `1/22/333` the 22 is taken first,
// then replaced by 333, as the last match wins.
it.each([
  [`tavrin://sso/success/7/123456/${cookie}`, { auth: cookie, shardId: '7', orgId: '123456' }],
  [`tavrin://SSO/Success/7/${cookie}/123456`, { auth: cookie, shardId: '7', orgId: '123456' }],
  ['https://lumo.example/sso/success/7/123456', { auth: null, shardId: '7', orgId: '123456' }],
  // A number counts as the shard's id only if it's the first part after `success`.
  [`tavrin://sso/success/${cookie}/7/123456`, { auth: cookie, shardId: null, orgId: '123456' }],
  [`tavrin://sso/success/3456/${cookie}`, { auth: cookie, shardId: '3456', orgId: null }],
  ['tavrin://sso/success/12345', { ...nothing, orgId: '12345' }],
  ['tavrin://sso/success/1/22/333', { ...nothing, shardId: '1', orgId: '333' }],
  [`tavrin://sso/success/x/${'c'.repeat(249)}/${'1'.repeat(41)}`, nothing],
  ['tavrin://somewhere/else', nothing],
])('%s', (url, data) => expect(normalizeAuthData(url)).toEqual(data));
