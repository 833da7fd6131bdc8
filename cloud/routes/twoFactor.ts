/*
 * Runs a user's two-factor set-up: an authenticator secret, a backup phone proved by a sent code,
 * recovery codes, and switching it off again. The state sits on the session user's twoFactor
 * record, with phone codes kept in the world by user id. For the authenticator the order matters:
 * the secret is shown, a time code confirms it, and then enabling is accepted. For the phone,
 * sending a code stores the pending number, and verifying moves it to backupPhone.
 */
import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import { isTimeCode, randomCode } from '../timeCodes';
import { newSecret } from '../world/people';
import { send } from './signIn';

const Verification = z.strictObject({
  code: z.string(),
  phone: z.string(),
  which: z.enum(['app', 'primary']),
});

/** Returns the same secret each time during a set-up, because two screens request it. */
const secretToShow = (call: Call): string => {
  const { twoFactor } = call.session.user;
  // While two-factor is on and no reset is running, the active secret is returned, so verifying
  // then tests the authenticator already in use.
  if (twoFactor.enabled && !twoFactor.resetting) return twoFactor.secret;
  twoFactor.pendingSecret ??= newSecret();
  return twoFactor.pendingSecret;
};

const verify = (call: Call) => {
  const { code, phone, which } = call.body(Verification);
  const { user } = call.session;
  const { twoFactor } = user;
  if (which === 'primary') {
    // Number and code must both match what was stored at sending, so a code sent to one phone
    // can't confirm another.
    if (twoFactor.pendingPhone !== phone || call.world.codes.get(user.id) !== code) {
      throw refuse(400, 'The code is wrong or has expired');
    }
    // Deleting the code means it confirms a phone once.
    call.world.codes.delete(user.id);
    twoFactor.backupPhone = phone;
    return { success: true };
  }
  const secret = secretToShow(call);
  if (!isTimeCode(secret, code)) throw refuse(400, 'The code is wrong or has expired');
  twoFactor.secret = secret;
  // Outside a reset the pending secret has to stay, because enable compares it with the saved one.
  if (twoFactor.resetting) {
    twoFactor.resetting = false;
    twoFactor.pendingSecret = undefined;
  }
  return { success: true };
};

const enable = (call: Call) => {
  call.body(z.strictObject({ verify_continue: z.literal(true), disable_sms: z.literal('true') }));
  const { user } = call.session;
  const { twoFactor } = user;
  // Verifying copies the pending secret into secret, so a difference means the shown secret isn't
  // confirmed yet. The test is skipped when two-factor is already on, and the call then issues new
  // recovery codes.
  if (!twoFactor.enabled && twoFactor.secret !== twoFactor.pendingSecret) {
    throw refuse(400, 'Verify a code from the authenticator first');
  }
  twoFactor.enabled = true;
  twoFactor.pendingSecret = undefined;
  // Four random bytes give eight hex characters for each of the ten codes.
  twoFactor.recoveryCodes = Array.from({ length: 10 }, () => randomBytes(4).toString('hex'));
  user.mustSetUpTwoFactor = false;
  // A user who could sign in without a code now needs one from the authenticator.
  if (user.answer === 'two_factor_onboarding' || user.answer === 'signedIn') user.answer = 'two_factor';
  return {
    success: true,
    one_time_codes: Object.fromEntries(twoFactor.recoveryCodes.map((code) => [code, true])),
  };
};

export const twoFactorRoutes: Routes = {
  'GET /manage/users/sms_auth_app': (call) => ({
    secret: secretToShow(call),
    auth_username: call.session.user.email,
    last_two_digits_primary: call.session.user.twoFactor.backupPhone?.slice(-2) ?? '',
  }),
  'POST /manage/users/sms_auth_app': enable,
  'POST /manage/users/sms_auth_verify': verify,
  'POST /manage/users/send_code_xhr': (call) => {
    const { phone } = call.body(z.strictObject({ which: z.literal('primary'), phone: z.string().min(5) }));
    const code = randomCode();
    call.world.codes.set(call.session.user.id, code);
    call.session.user.twoFactor.pendingPhone = phone;
    send(call, phone, `Your code is ${code}`, { code });
    return { success: true };
  },
  'POST /manage/users/sms_auth_enable': (call) =>
    call.session.user.twoFactor.backupPhone
      ? { success: true }
      : { success: false, error: 'Verify the phone number first' },
  'POST /manage/users/sms_auth_config': (call) => {
    call.body(z.strictObject({ sms_auth_state: z.literal('remove_primary') }));
    call.session.user.twoFactor.backupPhone = undefined;
    return { success: true };
  },
  'POST /manage/users/sms_auth_disable': (call) => {
    const { user } = call.session;
    // The spread keeps the secret and the backup phone. The record is a new object, so a reference
    // taken earlier no longer sees changes.
    user.twoFactor = { ...user.twoFactor, enabled: false, pendingSecret: undefined, recoveryCodes: [] };
    if (user.answer === 'two_factor') user.answer = 'signedIn';
    return { success: true };
  },
  'POST /manage/zadudozaz/reauthenticate': (call) => {
    const { password } = call.body(z.strictObject({ password: z.string(), format: z.literal('json') }));
    return password === call.session.user.password
      ? { success: true }
      : { success: false, message: 'The password is wrong' };
  },
};
