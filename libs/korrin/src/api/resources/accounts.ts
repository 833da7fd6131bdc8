/*
 * Makes the calls around a user's account, from sign-up and e-mail verification to password reset,
 * single sign-on, profile settings, the idle timeout and support cases. A hook passes its
 * variables to a plain function, which puts them into the path, the query string or the body and
 * calls `request` with a schema that types the answer. The URL template is both the path and the
 * base of the hook's key, so changing it changes both. Sign-up goes to `accountsURL()`, password
 * reset and time zones go to `lumoPortalURL()`, and calls without a `baseUrl` go where the URI
 * builder in `request` sends them.
 */
import { z } from 'zod';
import { accountsURL, lumoPortalURL } from '../baseUrls';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { constructZodUnionFromArray } from '../schemas';
import { buildUrl, type MaybeId } from '../urls';

/** The fields of a query string. */
type Fields = Record<string, string | number | boolean | null | undefined>;

// Sign-up at the maker's own accounts service (only `useIsEmailTaken` asks the cloud)

const signupUrl = '/login/signup';
const resendCodeUrl = '/login/otp_auth_retry';
const submitCodeUrl = '/login/do_otp_auth';
const userExistsUrl = '/login/check_user_exists';

/** What the service asks for next during a sign-in or a sign-up. */
export const MODES = [
  'captcha',
  'signup',
  'org_choose',
  'two_factor',
  'two_factor_onboarding',
  'sms',
  'one_time_password',
] as const;

/**
 * `error` can come beside a mode. With `acceptsErrors` set in `form`, `{ mode: 'sms', error:
 * 'Wrong code' }` reaches the caller as data instead of being thrown, so the caller has to look at
 * `error`.
 */
const ModeResponseSchema = z.object({
  mode: constructZodUnionFromArray(MODES),
  error: z.string().optional(),
});
type ModeResponse = z.output<typeof ModeResponseSchema>;

const LoginResponseSchema = z.object({
  success: z.boolean(),
  org_eid: z.string(),
  user: z.object({ id: z.string(), path: z.string() }),
});
type LoginResponse = z.output<typeof LoginResponseSchema>;

/**
 * The union tries the mode first, and objects drop unknown keys, so an answer with the fields of
 * both would lose `success`. `{ error: 'Closed' }` fits neither and makes `request` throw.
 */
const SignupResponseSchema = z.union([ModeResponseSchema, LoginResponseSchema]);

/**
 * Both sign-up steps share one shape. The separate descriptions let a report tell which step got
 * an answer that didn't fit.
 */
export const CreateAccountSchema = SignupResponseSchema.describe('CreateAccountSchema');
export const SubmitOTPSignupSchema = SignupResponseSchema.describe('SubmitOTPSignupSchema');
export const ResendOTPSignupSchema = z.unknown().describe('ResendOTPSignupSchema');

/**
 * Tests only that the key is there. An answer such as `{ mode: 'other' }` doesn't fit the schema,
 * but `request` reports and still returns it, so a switch over the modes needs a default case.
 */
export const verifyIsModeResponse = <Response extends object>(
  response: Response,
): response is Response & ModeResponse => 'mode' in response;

/**
 * `{ success: false }` passes as well, because only the key counts. Check the value before
 * treating the user as signed in.
 */
export const verifyIsLoginResponse = <Response extends object>(
  response: Response,
): response is Response & LoginResponse => 'success' in response;

/** The service wants the content type of a form, and reads the fields from the query string. */
const form = (queryParams: object) => ({
  baseUrl: accountsURL(),
  headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  queryParams,
  acceptsErrors: true,
});

/**
 * `token` and `region` are taken out, and the remaining fields are nested under `user`. `{ name:
 * 'A', region: 'EU' }` becomes `{ region: 'EU', user: { name: 'A' } }`. The three captcha fields
 * are added only for a non-empty token. As a POST, the call first fetches a CSRF token from the
 * same base URL.
 */
const createAccount = ({ token, region, ...user }: Fields & { token?: string; region?: string }) =>
  request(
    CreateAccountSchema,
    'POST',
    signupUrl,
    form({
      region,
      user,
      ...(token && {
        captcha_shown: true,
        kvo_captcha_provider_response: token,
        kvo_captcha_provider_id: 'hcaptcha',
      }),
    }),
  );

const resendOTPSignup = () => request(ResendOTPSignupSchema, 'POST', resendCodeUrl, form({ retry: 'email' }));

/**
 * Unlike in `createAccount`, the fields stay at the top level of the query.
 */
const submitOTPSignup = (variables: Fields) =>
  request(SubmitOTPSignupSchema, 'POST', submitCodeUrl, form(variables));

/**
 * A plain `false` is a valid answer: `request` asks whether an answer is empty only after it has
 * failed its schema.
 */
const fetchIsEmailTaken = (variables: Fields) =>
  request(z.boolean(), 'GET', userExistsUrl, { queryParams: variables });

export const useCreateAccount = createMutation({
  baseMutationKey: signupUrl,
  mutationFn: createAccount,
});

export const useResendOTPSignup = createMutation({
  baseMutationKey: resendCodeUrl,
  mutationFn: resendOTPSignup,
});

export const useSubmitOTPSignup = createMutation({
  baseMutationKey: submitCodeUrl,
  mutationFn: submitOTPSignup,
});

export const useIsEmailTaken = createQuery({
  baseQueryKey: userExistsUrl,
  queryFn: fetchIsEmailTaken,
});

// Verifying an e-mail address

const resendEmailUrl = '/o/{orgEid}/manage/users/verify_email';
const unverifiedEmailUrl = '/o/{orgEid}/manage/users/unverified_email';
const confirmEmailUrl = '/login/confirm_email';

/**
 * `{ success: false }` without an error text fits the schema and is returned, not thrown, so a
 * resolved mutation alone doesn't prove that the e-mail was sent.
 */
export const ResendEmailSchema = z.object({ success: z.boolean() }).describe('ResendEmailSchema');

export const IsEmailVerifiedSchema = z.object({ verified: z.boolean() }).describe('IsEmailVerifiedSchema');

export const VerifyEmailResponseSchema = z
  .object({ success: z.boolean(), message: z.string() })
  .describe('VerifyEmailResponseSchema');

const resendEmail = (variables: { orgEid: string }) =>
  request(ResendEmailSchema, 'POST', buildUrl(resendEmailUrl, variables));

const fetchIsEmailVerified = (variables: { orgEid: MaybeId }) =>
  request(IsEmailVerifiedSchema, 'GET', buildUrl(unverifiedEmailUrl, variables));

/**
 * As a GET, this fetches no CSRF token, and an error text beside fitting fields doesn't make
 * `request` throw. A refusal such as `{ success: false, message: 'Expired' }` therefore arrives as
 * data.
 */
const verifyEmail = (variables: Fields) =>
  request(VerifyEmailResponseSchema, 'GET', confirmEmailUrl, { queryParams: variables });

export const useResendEmail = createMutation({
  baseMutationKey: resendEmailUrl,
  mutationFn: resendEmail,
});

export const useCheckIfEmailVerified = createQuery({
  baseQueryKey: unverifiedEmailUrl,
  queryFn: fetchIsEmailVerified,
});

/** The link in the e-mail works only once, so a second request would fail. */
export const useVerifyEmail = createQuery({
  baseQueryKey: confirmEmailUrl,
  queryFn: verifyEmail,
  retry: false,
  staleTime: Number.POSITIVE_INFINITY,
});

// Lumo's account portal: password reset and time zones

const passwordResetUrl = '/lumo/password_reset_request';
const timezonesUrl = '/lumo/tz_data';

export const PasswordResetRequestResponseSchema = z
  .object({ success: z.boolean() })
  .describe('PasswordResetRequestResponseSchema');

export const TimezoneEntrySchema = z.object({ label: z.string(), value: z.string() });
export type TimezoneEntry = z.output<typeof TimezoneEntrySchema>;

export const TimezonesSchema = z
  .object({ options: z.array(TimezoneEntrySchema) })
  .describe('TimezonesSchema');

/**
 * The address goes into both the header and the body. Because the body is a string and the headers
 * name no content type, `request` adds the JSON one. `acceptsErrors` lets `{ success: false,
 * error: 'Unknown' }` through, but a failure status such as 500 still throws.
 */
const requestPasswordReset = (variables: { email: string }) =>
  request(PasswordResetRequestResponseSchema, 'POST', passwordResetUrl, {
    baseUrl: lumoPortalURL(),
    headers: { 'Tavrin-Lumo-Proxy-Email': variables.email },
    body: JSON.stringify(variables),
    skipCSRF: true,
    // Ignore an error about an unknown e-mail address: the app must not reveal which addresses have an account.
    acceptsErrors: true,
  });

const fetchTimezones = () => request(TimezonesSchema, 'GET', timezonesUrl, { baseUrl: lumoPortalURL() });

export const usePasswordResetRequest = createMutation({
  baseMutationKey: passwordResetUrl,
  mutationFn: requestPasswordReset,
});

export const useTimezones = createQuery({
  baseQueryKey: timezonesUrl,
  queryFn: fetchTimezones,
});

// Single sign-on

const ssoUrl = '/login/sso/{subdomain}';

export const SSOSchema = z
  .object({
    organization_name: z.string(),
    organization_id: z.string(),
    /** The request to the organisation's identity provider, where the user signs in. */
    sp_saml_idp_auth_request: z.object({ id: z.string(), saml_request_url: z.string() }),
  })
  .describe('SSOSchema');

/**
 * Being `async`, it turns an exception thrown while the URL is built into a rejected promise, so
 * callers handle failures in one way.
 */
export const fetchSSO = async (variables: { subdomain: MaybeId }) =>
  request(SSOSchema, 'GET', buildUrl(ssoUrl, variables));

/** Fetches only when `refetch` is called, because the user types the subdomain first. Fails at once instead of retrying. */
export const useSSO = createQuery({
  baseQueryKey: ssoUrl,
  queryFn: fetchSSO,
  enabled: false,
  retry: false,
  networkMode: 'always',
});

// Settings of the user's profile

const profileSettingsUrl = '/n/{networkEid}/manage/users/user_profile_settings';

/**
 * Another unit, such as `'kelvin'`, would be reported but still returned, although the type allows
 * only these two.
 */
export const UserProfileSettingsSchema = z
  .object({ temperature_unit: z.enum(['fahrenheit', 'celsius']) })
  .describe('UserProfileSettingsSchema');

export const fetchUserProfileSettings = (variables: { networkEid: MaybeId }) =>
  request(UserProfileSettingsSchema, 'GET', buildUrl(profileSettingsUrl, variables));

export const useUserProfileSettings = createQuery({
  baseQueryKey: profileSettingsUrl,
  queryFn: fetchUserProfileSettings,
});

// Keeping an idle session alive

const keepAliveUrl = '/n/{encryptedNetworkId}/manage/zadudozaz/keep_idle_timeout_alive';

/**
 * The literal is compared only if the answer is JSON. `request` returns a `text/plain` answer as
 * it is, before it gets to the schema.
 */
export const KeepIdleTimeoutAliveSchema = z.literal('alive').describe('KeepIdleTimeoutAliveSchema');

/**
 * Exported for use without the hook, so it checks the id itself instead of relying on
 * `requiredVariables`. The check stops null and undefined, and the caller gets a rejected promise
 * before anything is sent.
 */
export const postKeepIdleTimeoutAlive = async (variables: { encryptedNetworkId: MaybeId }) => {
  if (variables.encryptedNetworkId == null) throw new Error('encryptedNetworkId is undefined');
  return request(KeepIdleTimeoutAliveSchema, 'POST', buildUrl(keepAliveUrl, variables));
};

/** Although this is a query, each fetch changes something in the cloud: the session ends later. */
export const useKeepIdleTimeoutAliveQuery = createQuery({
  baseQueryKey: keepAliveUrl,
  queryFn: postKeepIdleTimeoutAlive,
  requiredVariables: ['encryptedNetworkId'],
});

// Support cases

const supportCasesUrl = '/n/{encryptedNetworkId}/manage/support/case_list';

/**
 * Nullable fields may be null but not absent: `description: null` fits, while a case without
 * `description` doesn't. The dates stay strings as they were sent.
 */
export const SupportCaseSchema = z
  .object({
    caseNumber: z.string(),
    caseThreadId: z.string(),
    contactEmail: z.string(),
    contactName: z.string(),
    createdDate: z.string(),
    customerAssignedPriority: z.string().nullable(),
    description: z.string().nullable(),
    id: z.string(),
    lastModifiedDate: z.string(),
    organization: z.object({ id: z.string(), name: z.string(), shard_id: z.string(), url: z.string() }),
    organizationNumber: z.string(),
    ownerName: z.string(),
    status: z.string(),
    statusDetails: z.string().nullable(),
    subject: z.string(),
    suppliedEmail: z.string().nullable(),
    suppliedName: z.string().nullable(),
  })
  .describe('SupportCaseSchema');
export type SupportCase = z.output<typeof SupportCaseSchema>;

/**
 * A single case that doesn't fit makes the whole list fail the check. The list is then reported as
 * `SupportCaseListSchema` and returned unchanged.
 */
export const SupportCasesSchema = z.array(SupportCaseSchema).describe('SupportCaseListSchema');

/** `userEmail` isn't sent. As a part of the query key, it keeps the cached lists of different users apart. */
const fetchSupportCases = (variables: { encryptedNetworkId: string; userEmail: string }) =>
  request(SupportCasesSchema, 'GET', buildUrl(supportCasesUrl, variables));

/**
 * The path needs only the network. `userEmail` is required too because the key depends on it.
 */
export const useSupportCases = createQuery({
  baseQueryKey: supportCasesUrl,
  queryFn: fetchSupportCases,
  requiredVariables: ['encryptedNetworkId', 'userEmail'],
});
