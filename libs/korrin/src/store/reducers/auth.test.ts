/*
 * Runs sequences of actions through the `auth` reducer and checks the state that they leave
 * behind. The cases follow a sign-in from request to answer, then the rules that span several
 * sign-ins: how long a user is remembered, whose two-factor flags survive, and what is left after
 * a wipe. Time and build flavour are replaced where the reducer depends on them.
 */
import { loadBuild } from '@test/loadBuild';
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { StoreAction } from '../reducerHelpers';
import { type AuthState, auth, initialState } from './auth';

const DAY = 24 * 60 * 60 * 1000;
/**
 * Plays the actions in order, each on the state that the one before has left. Passing `from`
 * continues an earlier sequence.
 */
const reduce = (actions: StoreAction[], from: AuthState = initialState) => actions.reduce(auth, from);
/**
 * One organisation with two-factor sign-in is enough to make the reducer ask for the set-up.
 */
const chosen = { mode: 'org_choose', orgs: [{ eid: 'a' }, { eid: 'b', two_factor_auth_enabled: true }] };

// Fake time must not leak into the next test, even when an expectation has failed halfway.
afterEach(() => void vi.useRealTimers());

describe('sign-in', () => {
  it('keeps what each answer says', () => {
    const session = reduce([{ type: 'LOGIN_REQUEST' }, { type: 'LOGIN_SUCCESS', response: { uid: 1 } }]);
    // The answer has no `orgs`, so the initial empty list gives way to undefined.
    expect(session).toEqual({ ...initialState, loginOrgs: undefined });

    const sms = reduce([
      { type: 'LOGIN_SUCCESS', response: { mode: 'sms', primary: '12', secondary: '34' } },
    ]);
    expect(sms).toMatchObject({ smsPrimary: '12', smsSecondary: '34', smsBackup: null });
    expect(reduce([{ type: 'LOGIN_REQUEST' }], sms)).toMatchObject({ smsPrimary: null, smsSecondary: null });

    // The call itself has succeeded here, and the refusal is only in the body of the response.
    const refused = reduce([{ type: 'OTP_AUTH_SUCCESS', response: { error: 'Wrong code' } }]);
    expect(refused).toMatchObject({ errorMessage: 'Wrong code', isFetching: false });
    // This handler reads the message from a response. The failure action has none, so its own
    // `error` is not shown and the old message goes away.
    expect(reduce([{ type: 'TWO_FACTOR_FAILURE', error: 'x' }], refused).errorMessage).toBe('');
  });

  it.each([
    ['lumo', '56'],
    ['enterprise', null],
  ] as const)('shows the backup number in the %s flavour alone', async (flavour, smsBackup) => {
    // The reducer checks a build constant, so it is loaded once for each flavour instead of using
    // the import at the top.
    const { auth: ofBuild } = await loadBuild({ flavour }, () => import('./auth'));
    const response = { mode: 'two_factor', data: { primary: '56' } };
    expect(ofBuild(undefined, { type: 'LOGIN_SUCCESS', response })).toMatchObject({ smsBackup });
  });

  it('asks a remembered user for no set-up during 30 days', () => {
    vi.useFakeTimers({ now: 1e12 });
    // The wipe in between shows that the choice and its time outlast a session.
    const remembered = reduce([{ type: 'STORE_TFA_REMEMBER_ME', response: true }, { type: 'WIPE_REDUX' }]);
    // The choice is made at 1e12 and holds until 1e12 plus 30 days. After 29 days that moment is
    // still ahead, after 31 it has passed.
    for (const [days, isAsked] of [
      [29, false],
      [31, true],
    ] as const) {
      vi.setSystemTime(1e12 + days * DAY);
      const state = reduce([{ type: 'LOGIN_SUCCESS', response: chosen }], remembered);
      expect(state.requiresTwoFactor).toBe(isAsked);
    }
    expect(reduce([{ type: 'STORE_TFA_REMEMBER_ME', response: false }], remembered).rememberMeTimestamp).toBe(
      0,
    );
  });

  it.each([
    ['the same user', 'ada@a.example', true],
    ['another user', 'bo@a.example', false],
  ])('lets %s go on with the second factor that was asked for', (_, user, isAsked) => {
    // Sets both flags, one by the action and one by the destination in the token answer, while the
    // reducer remembers the address from the request.
    const asked = reduce([
      { type: 'LOGIN_REQUEST', meta: { user: 'ada@a.example' } },
      { type: 'SET_RESET_TFA' },
      { type: 'CSRF_TOKEN_SUCCESS', response: { state: { destination: 'sms_auth_config' } } },
    ]);
    // Only the address differs between the cases: an equal one keeps both flags, another one
    // clears them.
    expect(auth(asked, { type: 'LOGIN_REQUEST', meta: { user } })).toMatchObject({
      resetTwoFactor: isAsked,
      requiresTwoFactor: isAsked,
    });
  });

  it('stays in need of set-up once a token answer says so', () => {
    const wanted = reduce([
      { type: 'CSRF_TOKEN_SUCCESS', response: { state: { destination: 'sms_auth_config' } } },
    ]);
    expect(wanted.requiresTwoFactor).toBe(true);
    const later = reduce(
      [{ type: 'CSRF_TOKEN_SUCCESS', response: { state: { destination: 'home' } } }],
      wanted,
    );
    // A later answer with another destination doesn't withdraw the demand.
    expect(later.requiresTwoFactor).toBe(true);
  });
});

it('keeps after a session only why it ended and who is remembered', () => {
  const state = reduce([
    { type: 'STORE_TFA_REMEMBER_ME', response: true },
    { type: 'ORG_CHOSEN' },
    { type: 'GET_LOGIN_SECURITY_SUCCESS', response: {}, meta: { organizationId: '1' } },
    { type: 'STORE_VERIFY_EMAIL_CONTEXT', context: 'c' },
    { type: 'SET_UPDATE_REQUIRED' },
  ]);
  // The open session, the security settings and the e-mail context are gone. The time is read from
  // the state because this test runs on the real clock.
  expect(auth(state, { type: 'WIPE_REDUX' })).toEqual({
    ...initialState,
    updateRequired: true,
    rememberMe: true,
    rememberMeTimestamp: state.rememberMeTimestamp,
  });
});
