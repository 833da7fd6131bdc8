/*
 * Handles sign-up, new companies, email confirmation, passwords and profile data, plus a few calls
 * that are only checked and acknowledged. Steps that must be confirmed by email share
 * `call.world.links`: `sendLink` stores a token there with its user and purpose, `linkOf` finds it
 * again, and the handler that completes the step deletes it. Handlers that change a user's
 * password or email do their checks before the first write, so a refused call leaves the user
 * unchanged.
 */
import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { type Call, on, open, Refusal, type Routes, refuse } from '../router';
import { newUser, type User } from '../world/people';
import { organizationByEid, partByEid } from './lookups';
import { addOrganization, TimeZone } from './organizations';
import { send, userBy } from './signIn';

const zones = Intl.supportedValuesOf('timeZone');
/**
 * "GMT+01:00" becomes "UTC+01:00", and a plain "GMT" becomes "UTC". The offset is the one in force
 * at the time of the call, so summer time counts.
 */
const offsetOf = (zone: string) =>
  new Intl.DateTimeFormat('en', { timeZone: zone, timeZoneName: 'longOffset' })
    .formatToParts()
    .find(({ type }) => type === 'timeZoneName')
    ?.value.replace('GMT', 'UTC') ?? 'UTC';

let zoneOptions: { label: string; value: string }[] | undefined;
const timeZones = () => {
  // Built on the first call and then kept, with the offsets of that moment. "America/New_York" is
  // shown as "America/New York (UTC-05:00)" in winter, while its value keeps the underscore.
  zoneOptions ??= zones.map((zone) => ({
    label: `${zone.replace(/_/g, ' ')} (${offsetOf(zone)})`,
    value: zone,
  }));
  return { options: zoneOptions };
};

const REGIONS = ['NA', 'SA', 'EMEA', 'APAC', 'CN'];

/** The portal, the server for sign-up and new companies, forwards a request to the region that this header names. */
const checkRegion = (call: Call) => {
  if (!REGIONS.includes(call.parts.headers['tavrin-lumo-proxy-region'] ?? '')) {
    throw refuse(400, 'Tavrin-Lumo-Proxy-Region is missing or unknown');
  }
};

/**
 * "abcdefg1" passes. "12345678" fails for lack of a letter, and only a to z in either case count
 * as letters.
 */
const isStrong = (password: string) => password.length >= 8 && /[a-z]/i.test(password) && /\d/.test(password);

/**
 * For a change of address, `email` is the new one: the link goes there, and the user keeps the old
 * address until it is opened. Earlier tokens are not withdrawn, so several links for one purpose
 * can work side by side.
 */
export const sendLink = (
  call: Call,
  user: User,
  purpose: 'verify' | 'reset' | 'email',
  email = user.email,
) => {
  const token = randomBytes(16).toString('hex');
  const page = { verify: 'verify_email', reset: 'password_reset', email: 'confirm_email_change' }[purpose];
  const link = `${call.parts.origin}/${page}?token=${token}`;
  call.world.links.set(token, { user, purpose, email });
  send(call, email, `Open ${link}`, { link });
  return token;
};

const linkOf = (call: Call, purpose: 'verify' | 'reset' | 'email') => {
  const token = call.text('token') ?? '';
  const link = call.world.links.get(token);
  // An unknown token has no purpose and fails here as well. Comparing the purpose keeps a link for
  // confirming an address from being used to set a password. The token is not deleted, which is
  // left to the callers.
  if (link?.purpose !== purpose) {
    throw refuse(400, purpose === 'reset' ? 'This link is not valid any more' : 'invalid_token');
  }
  return { ...link, token };
};

/**
 * Values such as `tips` and `terms` are the strings "true" and "false", not booleans. Fields that
 * aren't listed are refused.
 */
const SignUp = z.strictObject({
  first_name: z.string().min(1),
  last_name: z.string().min(1),
  email: z.email(),
  password: z.string(),
  password_confirmation: z.string(),
  company: z.string().min(1),
  country: z.string().length(2),
  time_zone: TimeZone,
  industry: z.string(),
  company_size: z.string(),
  tips: z.enum(['true', 'false']),
  terms: z.literal('true'),
});

const signUp = (call: Call) => {
  checkRegion(call);
  const form = call.body(SignUp);
  // A user without a company no longer has an account, so the email address is free again.
  const former = userBy(call, form.email);
  // Collects all problems instead of stopping at the first, so the form can show them together.
  const items = [
    ...(former && former.organizationIds.length > 0 ? ['Email has already been taken'] : []),
    ...(form.password === form.password_confirmation ? [] : ["Password confirmation doesn't match"]),
    ...(isStrong(form.password) ? [] : ['Password is too weak']),
  ];
  // The portal reports errors as a heading with a list of details.
  if (items.length > 0) throw new Refusal(422, { error: { title: 'The account was not created', items } });
  // The account starts out unverified, with a 412 as its `answer`. Opening the link that is sent
  // below changes both.
  const user = newUser(
    Number(call.world.nextId()),
    {
      email: form.email,
      name: `${form.first_name} ${form.last_name}`,
      what: 'signed up',
      organizationIds: [],
      answer: { status: 412, error: 'Please verify your email address' },
      verified: false,
    },
    form.password,
  );
  // The former user has to go, or two users would share the address that `userBy` searches for.
  // The new one joins the list before `addOrganization` runs, which is given only the email
  // address and not the user.
  call.world.users = [...call.world.users.filter((one) => one !== former), user];
  addOrganization(call, form.company, user.email, form.time_zone);
  sendLink(call, user, 'verify');
  return { success: true, marketo_api_token: call.world.leadToken };
};

const Passwords = z.strictObject({ password: z.string(), password_confirmation: z.string() });

const profile = ({ session: { user } }: Call) => ({ temperature_unit: user.temperatureUnit });

const portal: Routes = {
  'GET /lumo/tz_data': open(timeZones),
  'POST /lumo/app_signup': open(signUp, 'none'),
  'GET /lumo/verify_email': open((call) => {
    const { user, token } = linkOf(call, 'verify');
    call.world.links.delete(token);
    user.verified = true;
    user.answer = 'signedIn';
    return { success: true, email: user.email };
  }),
  'POST /lumo/resend_verify_email': open((call) => {
    // The token in the request stays valid next to the new one, so either link can complete the
    // step.
    sendLink(call, linkOf(call, 'verify').user, 'verify');
    return { success: true };
  }),
  'GET /lumo/confirm_email_change': open((call) => {
    const { user, email, token } = linkOf(call, 'email');
    call.world.links.delete(token);
    // Administrators are matched by the old address, so this must run before the user's address
    // changes in the next statement.
    for (const admin of call.world.admins) if (admin.email === user.email) admin.email = email ?? user.email;
    user.email = email ?? user.email;
    return { success: true, email: user.email };
  }),
  'POST /lumo/resend_confirm_email_change': open((call) => {
    const { user, email } = linkOf(call, 'email');
    // The address is passed on explicitly, as `sendLink` would otherwise fall back to the user's
    // current one.
    sendLink(call, user, 'email', email);
    return { success: true };
  }),
  'GET /lumo/password_reset': open((call) => {
    // Only checks the link and tells the app which shard to use. The token is kept, because the
    // POST that sets the password needs it again. A user without an organization gets shard 1.
    const { user } = linkOf(call, 'reset');
    const home = call.world.organizations.find(({ id }) => user.organizationIds.includes(id));
    return { success: true, shard_id: home?.shardId ?? 1 };
  }),
  'POST /lumo/password_reset_request': open((call) => {
    const { email } = call.body(z.looseObject({ email: z.string() }));
    if (call.parts.headers['tavrin-lumo-proxy-email'] !== email) {
      throw refuse(400, 'Tavrin-Lumo-Proxy-Email is missing or wrong');
    }
    const user = userBy(call, email);
    // The answer is the same for an unknown address, so it doesn't reveal who has an account.
    if (user) sendLink(call, user, 'reset');
    return { success: true };
  }, 'none'),
  'POST /lumo/create_organization': {
    token: 'none',
    // Not marked as open, and reading `call.session` below refuses callers who aren't signed in.
    // The name is trimmed before its length is checked, so one of spaces alone is refused.
    handle: (call) => {
      checkRegion(call);
      const { name, time_zone } = call.body(
        z.strictObject({ name: z.string().trim().min(1), time_zone: TimeZone }),
      );
      const { eid, id } = addOrganization(call, name, call.session.user.email, time_zone);
      return { success: true, id, eid, marketo_api_token: call.world.leadToken };
    },
  },
};

/**
 * Setting the new password is kept out of the portal's table, so it is served on the default
 * hosts, where the app goes with the shard that the portal's GET returned.
 */
export const accountRoutes: Routes = {
  ...on(['portal'], portal),
  'POST /lumo/password_reset': open((call) => {
    const { user, token } = linkOf(call, 'reset');
    const { password, password_confirmation } = call.body(Passwords);
    if (password !== password_confirmation) throw refuse(422, "Password confirmation doesn't match");
    if (!isStrong(password)) throw refuse(422, 'Password is too weak');
    // Comes after both checks, so that a rejected password can be corrected with the same link.
    call.world.links.delete(token);
    user.password = password;
    // An invited administrator has an account as soon as the password is set.
    for (const admin of call.world.admins) if (admin.email === user.email) admin.accountStatus = 'ok';
    return { success: true };
  }),
  'POST /lumo/update_password': (call) => {
    const body = call.body(
      z.strictObject({
        old_password: z.string(),
        new_password: z.string(),
        new_password_confirmation: z.string(),
      }),
    );
    const { user } = call.session;
    if (body.old_password !== user.password) throw refuse(422, 'The old password is wrong');
    if (body.new_password !== body.new_password_confirmation) {
      throw refuse(422, "Password confirmation doesn't match");
    }
    if (!isStrong(body.new_password)) throw refuse(422, 'Password is too weak');
    user.password = body.new_password;
    return { success: true };
  },
  'POST /lumo/update_account': (call) => {
    const { email } = call.body(z.strictObject({ email: z.email() }));
    // This also refuses the user's own current address. For a free one, nothing changes until the
    // link sent to it is opened.
    if (userBy(call, email)) throw refuse(422, 'Email has already been taken');
    sendLink(call, call.session.user, 'email', email);
    return { success: true };
  },
  'GET /users': ({ session: { user } }) => ({
    id: user.id,
    email: user.email,
    name: user.name,
    is_tavrin_sso_admin: user.helpsAll,
  }),
  'GET /manage/users/user_profile_settings': profile,
  'GET /n/{networkEid}/manage/users/user_profile_settings': (call) => {
    partByEid(call);
    return profile(call);
  },
  'POST /n/{networkEid}/manage/zadudozaz/keep_idle_timeout_alive': {
    reads: true,
    handle: (call) => {
      partByEid(call);
      return 'alive';
    },
  },
  'GET /o/{orgEid}/manage/users/unverified_email': (call) => {
    organizationByEid(call);
    return { verified: call.session.user.verified };
  },
  'POST /o/{orgEid}/manage/users/verify_email': {
    // Read-only users have an email address to confirm, too.
    reads: true,
    handle: (call) => {
      organizationByEid(call);
      sendLink(call, call.session.user, 'verify');
      return { success: true };
    },
  },
  'POST /mobile/register_session': {
    reads: true,
    handle: (call) => {
      // The fields are checked, but nothing is stored.
      call.body(z.strictObject({ device_token: z.string(), device_type: z.string(), udid: z.string() }));
      return { success: true };
    },
  },
  'POST /mobile/send_last_login_to_marketo': { open: true, reads: true, handle: () => ({ success: true }) },
  'POST /mobile/send_hardware_models_to_marketo': { reads: true, handle: () => ({ success: true }) },
  ...on(['marketing'], {
    'POST /rest/v1/leads.json': open((call) => {
      // This token, handed out by sign-up and by creating a company, takes the place of a session
      // here. The comparison is exact, including the lower-case "bearer".
      if (call.parts.headers.authorization !== `bearer ${call.world.leadToken}`) {
        throw refuse(401, 'Access token invalid');
      }
      // Takes exactly one lead. Its `Email` is required and further fields of the lead are
      // allowed, but unknown fields beside `input` are refused. The lead isn't kept, and the
      // result is fixed.
      call.body(
        z.strictObject({
          action: z.enum(['createOnly', 'createOrUpdate']),
          lookupField: z.literal('email'),
          input: z.array(z.looseObject({ Email: z.email() })).length(1),
        }),
      );
      return { success: true, result: [{ id: 1, status: 'created' }] };
    }, 'none'),
  }),
};
