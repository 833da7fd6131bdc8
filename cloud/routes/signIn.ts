import { z } from 'zod';
import { type Call, html, json, on, open, type Routes, redirect, refuse } from '../router';
import { endedCookie, type Session, type Sessions, sessionCookie } from '../sessions';
import { isTimeCode, randomCode, timeCode } from '../timeCodes';
import type { Organization } from '../world/business';
import { newUser, type User } from '../world/people';

const FAILURES_BEFORE_CAPTCHA = 3;

const Credentials = z.strictObject({
  email: z.string(),
  password: z.string(),
  remember_user: z.literal(0),
  captcha_shown: z.boolean().optional(),
  kvo_captcha_provider_response: z.string().optional(),
  kvo_captcha_provider_id: z.literal('hcaptcha').optional(),
});

const Code = z.object({ code: z.string() });
const SecondFactor = z.strictObject({
  code: z.string(),
  remember_user: z.literal('1'),
  remember: z.literal('1').optional(),
});

const sameEmail = (a: string, b: string) => a.trim().toLowerCase() === b.trim().toLowerCase();

export const userBy = (call: Call, email: string): User | undefined =>
  call.world.users.find((user) => sameEmail(user.email, email));

/** "Sends" a message: adds it to the outbox and prints it in the cloud's terminal. */
export const send = (call: Call, to: string, text: string, more: { code?: string; link?: string } = {}) => {
  call.world.outbox.push({ to, text, ...more });
  call.parts.say(`To ${to}: ${text}`);
};

const sendCode = (call: Call, to: string, user: User) => {
  const code = randomCode();
  call.world.codes.set(user.id, code);
  send(call, to, `Your code is ${code}`, { code });
};

const organizationsOf = (call: Call, user: User): Organization[] =>
  call.world.organizations.filter(({ id }) => user.organizationIds.includes(id));

const loginOrganizations = (call: Call, user: User) =>
  organizationsOf(call, user).map(({ id, eid, name, shardId }) => ({
    id,
    eid,
    name,
    shard_id: shardId,
    two_factor_auth_enabled: user.mustSetUpTwoFactor,
  }));

const sessionAnswer = (user: User, organization: Organization) => ({
  success: true,
  org_eid: organization.eid,
  user: { id: user.id, path: `n${organization.shardId}.lumo.example/o/${organization.eid}` },
});

export const createSignInRoutes = (sessions: Sessions): Routes[] => {
  const failures = new Map<string, number>();

  const opened = (call: Call, user: User, organization = organizationsOf(call, user)[0]) => {
    if (!organization) return json({ mode: 'signup' });
    sessions.end(call.parts.session);
    const session = sessions.begin(user, { organizationId: organization.id });
    return json(sessionAnswer(user, organization), { 'Set-Cookie': sessionCookie(session) });
  };

  const halfOpened = (user: User, waitsFor: Session['waitsFor'], answer: object) =>
    json(answer, { 'Set-Cookie': sessionCookie(sessions.begin(user, { waitsFor })) });

  const choosing = (call: Call, user: User, mode: string) =>
    halfOpened(user, 'organization', { mode, error: '', orgs: loginOrganizations(call, user) });

  const afterCode = (call: Call, user: User) => {
    if (!user.choosesAfterCode) return opened(call, user);
    sessions.end(call.parts.session);
    return choosing(call, user, 'org_choose');
  };

  const waiting = (call: Call): Session => {
    const { session } = call.parts;
    if (!session) throw refuse(401, 'Login error, please try again!');
    return session;
  };

  const signIn = (call: Call) => {
    const { email, password, ...captcha } = call.body(Credentials);
    const key = email.trim().toLowerCase();
    const user = userBy(call, email);
    const failed = failures.get(key) ?? 0;
    if (user?.answer === 'captcha' || failed >= FAILURES_BEFORE_CAPTCHA) {
      const token = captcha.captcha_shown && captcha.kvo_captcha_provider_response;
      if (!token) throw refuse(429, 'Too many login attempts. Enter CAPTCHA.');
      if (token === 'wrong') throw refuse(429, 'Incorrect CAPTCHA. Please try again.');
    }
    if (!user || user.password !== password) {
      failures.set(key, failed + 1);
      throw refuse(401, 'Invalid email or password');
    }
    failures.delete(key);
    const { answer } = user;
    if (typeof answer === 'object') throw refuse(answer.status, answer.error);
    const ending = (phone = '') => phone.slice(-2);
    switch (answer) {
      case 'captchaMode':
        return json({ mode: 'captcha', error: 'Please solve the captcha.' });
      case 'signupMode':
        return json({ mode: 'signup' });
      case 'sms':
        sendCode(call, user.twoFactor.backupPhone ?? user.email, user);
        return halfOpened(user, 'code', {
          mode: 'sms',
          error: '',
          primary: ending(user.twoFactor.backupPhone),
          secondary: '',
        });
      case 'one_time_password':
        sendCode(call, user.email, user);
        return halfOpened(user, 'code', { mode: 'one_time_password', error: '' });
      case 'org_choose':
      case 'two_factor_onboarding':
        return choosing(call, user, answer);
      default:
        if (!user.twoFactor.enabled) return opened(call, user);
        call.parts.say(`Authenticator of ${user.email}: ${timeCode(user.twoFactor.secret)}`);
        return halfOpened(user, 'code', {
          mode: 'two_factor',
          error: '',
          data: { primary: ending(user.twoFactor.backupPhone) },
        });
    }
  };

  const takeSentCode = (call: Call, user: User, code: string) => {
    const right = call.world.codes.get(user.id) === code;
    if (right) call.world.codes.delete(user.id);
    return right;
  };

  const takeRecoveryCode = ({ twoFactor }: User, code: string) => {
    const right = twoFactor.recoveryCodes.includes(code);
    if (right) twoFactor.recoveryCodes = twoFactor.recoveryCodes.filter((other) => other !== code);
    return right;
  };

  const chooseOrganization = (call: Call) => {
    const { user, waitsFor } = waiting(call);
    if (waitsFor === 'code') throw refuse(401, 'Enter your code first');
    const organization = organizationsOf(call, user).find(({ eid }) => eid === call.text('eid'));
    if (!organization) throw refuse(404, 'Organization not found');
    return opened(call, user, organization);
  };

  /** The sign-up of the maker's accounts service, whose fields are in the URL. */
  const signUpRoutes: Routes = {
    'POST /login/signup': open((call) => {
      const field = (name: string) => call.text(`user[${name}]`) ?? '';
      const email = field('email');
      if (userBy(call, email)) return { mode: 'signup', error: 'This address has an account already' };
      const user = newUser(
        Number(call.world.nextId()),
        { email, name: field('name'), what: 'signed up', organizationIds: [] },
        field('password'),
      );
      call.world.users.push(user);
      sendCode(call, email, user);
      return halfOpened(user, 'code', { mode: 'one_time_password' });
    }),
    'POST /login/otp_auth_retry': open((call) => {
      const { user } = waiting(call);
      sendCode(call, user.email, user);
      return { success: true };
    }),
    'POST /login/do_otp_auth': open((call) => {
      const { user } = waiting(call);
      return takeSentCode(call, user, call.text('code') ?? '')
        ? opened(call, user)
        : { mode: 'one_time_password', error: 'The code is wrong or has expired' };
    }),
  };

  const tokenAnswer = (call: Call) => {
    const { session } = call.parts;
    const csrf_token = sessions.issueToken();
    return session && !session.waitsFor && session.user.mustSetUpTwoFactor
      ? { csrf_token, state: { destination: 'sms_auth_config', options: { xhr_text: 'need sms auth' } } }
      : { csrf_token };
  };

  const signInRoutes: Routes = {
    'POST /mobile/token': {
      handle: tokenAnswer,
      open: true,
      token: 'none',
      hosts: ['console', 'api', 'portal', 'identity'],
    },
    // Phones sign in without a token, the web build with one.
    'POST /login/login': open(signIn, 'optional'),
    'POST /login/do_otp_auth': open((call) => {
      const { user } = waiting(call);
      if (takeSentCode(call, user, call.body(Code).code)) return afterCode(call, user);
      throw refuse(401, 'The code is wrong or has expired');
    }),
    'POST /login/do_sms_auth': open((call) => {
      const { user } = waiting(call);
      const { code } = call.body(SecondFactor);
      const right =
        isTimeCode(user.twoFactor.secret, code) ||
        takeSentCode(call, user, code) ||
        takeRecoveryCode(user, code);
      return right
        ? afterCode(call, user)
        : json({ mode: 'two_factor', error: 'The code is wrong or has expired' });
    }),
    'POST /login/otp_auth_retry': open((call) => {
      const { user } = waiting(call);
      call.body(z.strictObject({ retry: z.literal('email') }));
      sendCode(call, user.email, user);
      return { success: true };
    }),
    'POST /login/sms_auth_retry': open((call) => {
      const { user } = waiting(call);
      call.body(z.strictObject({ retry: z.enum(['primary', 'secondary']) }));
      if (!user.twoFactor.backupPhone) throw refuse(400, 'There is no phone number for this account');
      sendCode(call, user.twoFactor.backupPhone, user);
      return { success: true };
    }),
    'POST /lumo/email_otp_code': open((call) => {
      const session = waiting(call);
      sendCode(call, session.user.email, session.user);
      session.user.twoFactor.pendingSecret = undefined;
      session.user.twoFactor.resetting = true;
      return { success: true };
    }),
    'GET /login/org_choose': open(chooseOrganization),
    'POST /login/logout': open((call) => {
      sessions.end(call.parts.session);
      return json({ success: true }, { 'Set-Cookie': endedCookie });
    }),
    'GET /login/zadudozaz_login': open(() => html('<title>Log in</title><h1>Please log in</h1>')),
    'POST /login/reset_password_submit': open((call) => {
      const { email } = call.body(z.strictObject({ email: z.string() }));
      if (userBy(call, email)) send(call, email, 'Somebody asked to reset your password');
      return { success: true };
    }, 'none'),
    'GET /login/check_user_exists': open((call) => json(Boolean(userBy(call, call.text('email') ?? '')))),
    'GET /login/confirm_email': open((call) => {
      const user = call.world.links.get(call.text('token') ?? '')?.user;
      if (user) user.verified = true;
      return user
        ? { success: true, message: 'Your address is confirmed' }
        : { success: false, message: 'The link is not valid any more' };
    }),
    'GET /login/sso/{subdomain}': open((call) => {
      const organization = call.world.organizations.find(
        ({ name }) => name.toLowerCase().split(' ').pop() === call.params.subdomain.toLowerCase(),
      );
      if (!organization) throw refuse(404, 'No organization signs in under this name');
      // Only browsers send this header. They return from the sign-on to a web page, phones to the app's own scheme.
      const back = call.parts.headers['sec-fetch-mode'] ? 'web' : 'phone';
      return {
        organization_name: organization.name,
        organization_id: organization.id,
        sp_saml_idp_auth_request: {
          id: call.world.nextId(),
          saml_request_url: `${call.parts.origin}/identity/saml?organization=${organization.id}&back=${back}`,
        },
      };
    }),
    'GET /saml': {
      open: true,
      hosts: ['identity'],
      handle: (call) => identityPage(call, ''),
    },
    'POST /saml': {
      open: true,
      token: 'none',
      hosts: ['identity'],
      handle: (call) => {
        const { email, password } = call.body(z.object({ email: z.string(), password: z.string() }));
        const organization = call.world.organizations.find(({ id }) => id === call.text('organization'));
        const user = userBy(call, email);
        if (!organization || user?.password !== password || !user.organizationIds.includes(organization.id)) {
          return identityPage(call, 'Wrong address or password');
        }
        const session = sessions.begin(user, { organizationId: organization.id });
        const path = `sso/success/${organization.shardId}/${organization.id}`;
        return call.text('back') === 'phone'
          ? redirect(`tavrin://${path}/${session.id}`)
          : redirect(`/${path}`, { 'Set-Cookie': sessionCookie(session) });
      },
    },
  };

  return [signInRoutes, on(['portal'], signUpRoutes)];
};

const identityPage = (call: Call, message: string) => {
  const query = new URLSearchParams({
    organization: call.text('organization') ?? '',
    back: call.text('back') ?? 'web',
  });
  return html(`<title>Company sign-in</title>
    <body style="font:16px system-ui;max-width:20rem;margin:4rem auto">
    <h1>Company sign-in</h1><p role="alert">${message}</p>
    <form method="post" action="/identity/saml?${query.toString().replace(/&/g, '&amp;')}">
    <p><label>Email<br><input name="email" type="email" autocomplete="username"></label>
    <p><label>Password<br><input name="password" type="password" autocomplete="current-password"></label>
    <p><button>Sign in</button></form>`);
};
