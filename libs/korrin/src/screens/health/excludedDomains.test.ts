/*
 * Checks that an exception covers its own domain and subdomains in any letter case, but not parent
 * domains or mere substrings.
 */
import { expect, it } from 'vitest';
import { isExcluded } from './excludedDomains';

it.each([
  ['pivot.com', ['t.co'], false],
  ['pivot.com', ['pivot.com'], true],
  ['cdn.Pivot.com', ['PIVOT.com'], true],
  ['pivot.com', ['cdn.pivot.com'], false],
  ['pivot.com', ['', ' '], false],
  ['pivot.com', undefined, false],
])('%s with the exceptions %j', (domain, exceptions, is) => {
  expect(isExcluded(domain, exceptions)).toBe(is);
});
