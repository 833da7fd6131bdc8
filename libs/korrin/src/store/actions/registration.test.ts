/*
 * Checks what the registration actions send to the cloud and what they leave in the store. Each
 * test opens its own store with prepared answers, dispatches an action and then inspects `sent`,
 * the list of requests in the order they were made.
 */
import { openActionStore } from '@test/actionStore';
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

/**
 * An answer is found by method and path, without the query and without the account or shard
 * prefix: "GET /lumo/verify_email" also answers /account/lumo/verify_email?token=a%2Fb.
 */
const open = () =>
  openActionStore(
    {},
    {
      'GET /lumo/verify_email': { email: 'ann@cafe.example' },
      'POST /lumo/app_signup': { marketo_api_token: 'lead-token' },
      'POST /marketo/rest/v1/leads.json': {},
      'GET /lumo/password_reset': { shard_id: 7 },
      'POST /lumo/password_reset': {},
    },
    () => import('./registration'),
  );

test('the token of a mailed link goes along, and a link without one sends none', async () => {
  const { dispatch, verifyEmail, sent, getState } = await open();
  // The token is decoded to "a/b" and encoded again just once. Neither `lang` nor the fragment may
  // go along.
  await dispatch(verifyEmail('https://account.example/verify?lang=en&token=a%2Fb#top'));
  await dispatch(verifyEmail('https://account.example/verify'));
  expect(sent.map(({ url }) => url)).toEqual([
    '/account/lumo/verify_email?token=a%2Fb',
    '/account/lumo/verify_email',
  ]);
  expect(getState().registration.verifiedEmail).toBe('ann@cafe.example');
});

test('a new password goes to the shard that the link led to', async () => {
  const { dispatch, fetchResetPasswordShard, resetPassword, sent } = await open();
  const link = 'https://account.example/reset?token=t';
  // The answer names shard 7, and the next request has to use it, so the order of these two calls
  // matters.
  await dispatch(fetchResetPasswordShard(link));
  await dispatch(resetPassword(link, 'new', 'new'));
  expect(sent.at(-1)).toMatchObject({
    url: '/shard/7/lumo/password_reset?token=t',
    body: { password: 'new', password_confirmation: 'new' },
  });
});

test('a sign-up is a form for the region of its country', async () => {
  const { dispatch, register, sent } = await open();
  const form = { email: 'ann@cafe.example', country: 'DZ', password: 'p', password_confirmation: 'p' };
  const { response } = await dispatch(register({ ...form, tips: false }));
  expect(response.marketo_api_token).toBe('lead-token');
  // An unticked box must still be sent as false, not left out of the form.
  expect(sent[0].body).toContain('tips=false');
  expect(sent[0].headers.get('Tavrin-Lumo-Proxy-Region')).toBe('EMEA');
  expect(sent[0].headers.get('Content-Type')).toBe('application/x-www-form-urlencoded');
});

// Leaving out the argument makes its default of false apply.
test.each([
  [undefined, 'createOrUpdate'],
  [true, 'createOnly'],
])('a lead with createOnly %s asks to %s', async (createOnly, action) => {
  const { dispatch, sendToMarketo, sent } = await open();
  await dispatch(sendToMarketo({ email: 'ann@cafe.example', tips: true }, 'lead-token', createOnly));
  expect(sent[0].headers.get('Authorization')).toBe('bearer lead-token');
  // toEqual ignores properties that are undefined, so the lead's unset fields needn't be listed.
  expect(sent[0].body).toEqual({
    action,
    lookupField: 'email',
    input: [{ Email: 'ann@cafe.example', MarketingOptinRequest: true, lumoStatusTemp: 'User' }],
  });
});
