/*
 * Checks that the crash-report filters cut URLs at the first `?` or `#` and leave other values
 * alone.
 */
import { expect, it } from 'vitest';
import { withoutPageQuery, withoutQueries } from './crashReportLog';

it('keeps what a query may hold to itself', () => {
  const url = 'https://account.example/login/signup?user%5Bpassword%5D=secret#top';
  // `http.query` starts with `?`, so nothing of it remains, while the number passes through.
  const call = { category: 'fetch', data: { url, status_code: 200, 'http.query': '?code=123' } };
  expect(withoutQueries(call)).toEqual({
    category: 'fetch',
    data: { url: 'https://account.example/login/signup', status_code: 200, 'http.query': '' },
  });
  const step = { op: 'browser.request', description: 'https://lumo.example/password_reset?token=once' };
  expect(withoutQueries(step).description).toBe('https://lumo.example/password_reset');
  const page = {
    url: 'https://lumo.example/password_reset?token=once',
    headers: { Referer: url, Accept: '*' },
  };
  // `Referer` is dropped whole, not just shortened, and `Accept` stays.
  expect(withoutPageQuery({ request: page }).request).toEqual({
    url: 'https://lumo.example/password_reset',
    headers: { Accept: '*' },
  });
});
