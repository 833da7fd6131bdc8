/*
 * Pins down the edge cases of `NetworkUtils` and `normalizeNetworkStatus`: which ids count as
 * equal, which texts yield a website name, which clusters are offered and how device counts become
 * one status. The tables list inputs beside the expected result, so a changed rule shows up as a
 * single failing row.
 */
import './publicSuffixList';
import { loadBuild } from '@test/loadBuild';
import { describe, expect, it } from 'vitest';
import { NetworkUtils, normalizeNetworkStatus } from './networks';

describe('network ids', () => {
  // Digits are compared as text, so "12" and "012" differ. Null, an empty text and the number 0
  // all count as missing, whereas the text "0" is a real id.
  it.each([
    [[], false],
    [['L_12'], true],
    [['L_12', 'N_12', '12', 12], true],
    [['L_12', 'L_012'], false],
    [[null, ''], true],
    [[0, '0'], false],
    [['abc', 'x_1'], true],
    [['abc', null], false],
  ])('compares %j by their numbers: %s', (ids, equal) => {
    expect(NetworkUtils.idsEqual(...ids)).toBe(equal);
  });

  it('keeps digits as text and knows no other form', () => {
    expect(NetworkUtils.parseId('L_00900719925474099312')).toEqual({ type: 'L', id: '00900719925474099312' });
    // Without the `m` flag, `$` matches only at the very end, so even a trailing line break is
    // refused.
    for (const text of ['L_', 'l_5', ' 5', '5a', '5\n']) expect(NetworkUtils.parseId(text)).toEqual({});
    // `toBe` compares identity: the second call has to return the cached object.
    expect(NetworkUtils.parseId('N_7')).toBe(NetworkUtils.parseId('N_7'));
  });
});

describe('website names', () => {
  it.each([
    ['https://www.Example.co.uk', 'example', 'example.co.uk'],
    ['example.com.', 'example', 'example.com'],
    ['localhost', 'Website', undefined],
    ['printer.local', 'Website', undefined],
    ['http://example.com/path', 'Website', undefined],
    ['example.com:8080', 'Website', undefined],
    ['HTTP://example.com', 'Website', 'example.com'],
    ['//news.example.com', 'Website', 'example.com'],
    ['co.uk', 'Website', undefined],
  ])('reads %s', (url, host, domain) => {
    expect(NetworkUtils.getHostFromUrl(url)).toBe(host);
    expect(NetworkUtils.getDomainFromUrl(url)).toBe(domain);
  });
});

it('offers the development cluster in nightly builds alone', async () => {
  expect(NetworkUtils.getClusterOptions().map(({ key }) => key)).toEqual([
    'default',
    'china',
    'ephemeral',
    'sandbox',
  ]);
  const nightly = await loadBuild({ channel: 'nightly' }, () => import('./networks'));
  expect(nightly.NetworkUtils.getClusterOptions().at(-1)?.key).toBe('devel');
});

// An empty summary is dormant because both counts are undefined and therefore equal. One offline
// device outweighs two alerting ones.
it.each([
  [undefined, 'offline'],
  [{ total: 3, dormant: 3 }, 'dormant'],
  [{ total: 0, dormant: 0 }, 'dormant'],
  [{}, 'dormant'],
  [{ total: 4, offline: 1, alerting: 2 }, 'offline'],
  [{ total: 4, alerting: 2 }, 'alerting'],
  [{ total: 4, online: 4 }, 'online'],
])('sums the devices %j up as %s', (summary, status) => {
  expect(normalizeNetworkStatus(summary)).toBe(status);
});
