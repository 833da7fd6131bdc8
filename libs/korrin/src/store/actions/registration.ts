/*
 * Builds the requests for signing up, confirming a mail address, resetting a password and passing
 * leads to marketing. Those that start from a mailed link share one path: the token is read from
 * the link and becomes a query parameter. Two flows depend on order: the shard must be looked up
 * before a new password is sent, and a lead needs a marketing token, which the answer to a sign-up
 * can contain.
 */
import { Accept, ContentType, makeFormBody } from '@korrin/api/headers';
import { COUNTRIES } from '@korrin/domain/countries';
import { URLPrepends } from '@korrin/domain/networks';
import { ActionTypes } from '../actionTypes';
import { request, requestWithToken } from './cloudRequest';

const { portal, marketo } = URLPrepends;

/** The part of the sign-up form that is also sent to marketing. The form for a new organisation has only some of these fields. */
export interface LeadForm {
  email?: string;
  first_name?: string;
  last_name?: string;
  company?: string;
  /** A country code, such as "US". */
  country?: string;
  industry?: string;
  company_size?: string;
  /** Whether the user wants marketing tips. */
  tips?: boolean;
}

/**
 * Makes the mail address and the country required. Signing up can't do without the country, as it
 * determines the region header.
 */
export interface SignUpForm extends LeadForm {
  email: string;
  country: string;
  password: string;
  password_confirmation: string;
  time_zone?: string;
  terms?: boolean;
}

interface MarketingToken {
  marketo_api_token?: string;
}

/** The one-time token of a link that came by mail. */
const readToken = (link: string): string | undefined => {
  // The fragment goes first, or "token=a%2Fb#top" would give the token "a/b#top".
  const [address] = link.split('#');
  const query = address.slice(address.indexOf('?') + 1);
  return new URLSearchParams(query).get('token') ?? undefined;
};

/**
 * Spreading `false` adds nothing, so a link without a token leads to a request without
 * queryParams. An empty token is still a token and is sent.
 */
const withLinkToken = (link: string) => {
  const token = readToken(link);
  return {
    headers: { Accept: Accept.json },
    mustBeReadable: true,
    ...(token !== undefined && { queryParams: { token } }),
  };
};

/**
 * The country has to be a key of COUNTRIES, because its region is read while the action is built.
 * The body is encoded as a form, and the content type has to match that.
 */
export const register = (form: SignUpForm) =>
  request<MarketingToken>('REGISTER', 'POST', '/lumo/app_signup', {
    prepend: portal,
    noHeaderFill: true,
    headers: {
      Accept: Accept.json,
      'Content-Type': ContentType.urlEncoded,
      'Tavrin-Lumo-Proxy-Region': COUNTRIES[form.country].region,
    },
    body: makeFormBody(form),
  });

/**
 * The address in the answer ends up in the store as `verifiedEmail`, until clearVerifiedEmail is
 * dispatched.
 */
export const verifyEmail = (link: string) =>
  request<{ email: string }>('VERIFY_EMAIL', 'GET', '/lumo/verify_email', {
    prepend: portal,
    ...withLinkToken(link),
  });

export const resendVerificationEmail = (link: string) =>
  requestWithToken('RESEND_VERIFY_EMAIL', 'POST', '/lumo/resend_verify_email', {
    prepend: portal,
    ...withLinkToken(link),
  });

export const confirmEmail = (link: string) =>
  request('CONFIRM_EMAIL', 'GET', '/lumo/confirm_email_change', { prepend: portal, ...withLinkToken(link) });

export const resendConfirmationEmail = (link: string) =>
  requestWithToken('RESEND_CONFIRM_EMAIL', 'POST', '/lumo/resend_confirm_email_change', {
    prepend: portal,
    ...withLinkToken(link),
  });

/** Finds out which shard holds the account, because the new password has to be sent there. */
export const fetchResetPasswordShard = (link: string) =>
  request('PASSWORD_RESET', 'GET', '/lumo/password_reset', { prepend: portal, ...withLinkToken(link) });

/**
 * Unlike the lookup, this has no `prepend`, so it goes to the shard that fetchResetPasswordShard
 * found. With shard 7 the address begins with /shard/7. Run that lookup first.
 */
export const resetPassword = (link: string, password: string, password_confirmation: string) =>
  requestWithToken('PASSWORD_RESET', 'POST', '/lumo/password_reset', {
    ...withLinkToken(link),
    body: { password, password_confirmation },
  });

export const sendHardwareModelsToMarketo = () =>
  requestWithToken('SEND_HARDWARE_MODELS_TO_MARKETO', 'POST', '/mobile/send_hardware_models_to_marketo');

/**
 * Translates the form's field names into those of the marketing service. Fields that the form
 * lacks become undefined, and JSON leaves them out.
 */
const leadOf = (form: LeadForm) => ({
  Email: form.email,
  FirstName: form.first_name,
  LastName: form.last_name,
  Industry: form.industry,
  Company: form.company,
  companySizeLumoTemp: form.company_size,
  MarketingOptinRequest: form.tips,
  consentCountry: form.country,
  lumoStatusTemp: 'User',
});

/**
 * Leads are matched by mail address. By default a known lead is updated, while `createOnly` leaves
 * an existing one as it is. The token is the `marketo_api_token` from the answer to `register`,
 * not the user's session.
 */
export const sendToMarketo = (form: LeadForm, token: string, createOnly = false) =>
  request('SEND_TO_MARKETO', 'POST', '/rest/v1/leads.json', {
    prepend: marketo,
    noHeaderFill: true,
    headers: {
      Authorization: `bearer ${token}`,
      'Content-Type': 'application/json; charset=UTF-8',
      Accept: '*/*',
    },
    body: {
      action: createOnly ? 'createOnly' : 'createOrUpdate',
      lookupField: 'email',
      input: [leadOf(form)],
    },
  });

export const clearVerifiedEmail = () => ({ type: ActionTypes.CLEAR_VERIFIED_EMAIL });
