/*
 * Runs account actions against a stubbed network that gives the same body for whatever is
 * requested, and checks whether the promise of the action resolves or rejects. The outer table
 * lists the actions and the inner one the bodies, so each action meets a web page, cut-off JSON
 * and an empty body.
 */
import { openActionStore } from '@test/actionStore';
import { afterEach, describe, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

const open = (body: string) => {
  // Behind a hotel's Wi-Fi, every URL returns the same page with a successful status.
  const answer = new Response(body, { headers: { 'Content-Type': 'text/html' } });
  // The traps answer for whichever key is looked up, so the test needs no list of expected calls.
  return openActionStore({}, new Proxy({}, { get: () => answer, has: () => true }), async () => ({
    ...(await import('./registration')),
    ...(await import('./signIn')),
    ...(await import('./signOut')),
  }));
};
type Opened = Awaited<ReturnType<typeof open>>;

const link = 'https://account.example/?token=t';
const form = { email: 'ann@cafe.example', country: 'US', password: 'p', password_confirmation: 'p' };

// A row without a third value takes the default `hasToken = true`. The rows that end in false
// expect an empty body to be rejected too.
describe.each<[name: string, change: (app: Opened) => Promise<unknown>, hasToken?: boolean]>([
  ['a changed password', (app) => app.dispatch(app.updateLumoPassword('old', 'new', 'new'))],
  ['a new password', (app) => app.dispatch(app.resetPassword(link, 'new', 'new'))],
  ['a new account', (app) => app.dispatch(app.register(form)), false],
  ['a confirmed address', (app) => app.dispatch(app.verifyEmail(link)), false],
  ['a confirmed change of address', (app) => app.dispatch(app.confirmEmail(link)), false],
  ['a code that works', (app) => app.dispatch(app.verifyTwoFactorWorks('123456'))],
  ['another e-mail', (app) => app.dispatch(app.resendOTPCode())],
  ['a sign-out', (app) => app.dispatch(app.logoutUser())],
])('%s', (_name, change, hasToken = true) => {
  test.each([
    ['a page', '<html><title>Welcome to our Wi-Fi</title>', false],
    ['half a record', '{"success": tr', false],
    // After a token has arrived, an empty response counts as success.
    ['nothing', '', hasToken],
  ])('answered by %s', async (_answer, body, isDone) => {
    const app = await open(body);
    const outcome = await change(app).then(
      () => true,
      () => false,
    );
    expect(outcome).toBe(isDone);
  });
});
