/*
 * Defines the accounts of a world and the way each one's sign-in goes. The list signIns is the
 * single source: createUsers turns each entry into a full User through newUser, and signInTable
 * turns the same entries into a readable list, so a new entry shows up in both. An entry names
 * only what differs from an ordinary account; newUser supplies the rest. Each call of createUsers
 * makes new users with new authenticator secrets.
 */
import { randomBytes } from 'node:crypto';
import { FERNHILL, ROASTERY } from './business';

/** What the cloud answers to a right password. */
type SignInAnswer =
  | 'signedIn'
  | 'captcha'
  | 'captchaMode'
  | 'signupMode'
  | 'sms'
  | 'two_factor'
  | 'one_time_password'
  | 'org_choose'
  | 'two_factor_onboarding'
  | { status: number; error: string };

/**
 * The stored account. Unlike in SignIn, the flags are required here, so code that reads a user
 * needn't think about defaults.
 */
export interface User {
  id: string;
  name: string;
  email: string;
  password: string;
  organizationIds: string[];
  /**
   * Either the name of the next step, or an object with the HTTP status and message of a refusal.
   * Check for the object before comparing with names.
   */
  answer: SignInAnswer;
  /** After the code, the cloud also asks for the organisation. */
  choosesAfterCode: boolean;
  readOnly: boolean;
  /** Works for the maker, and may search and open every organisation. */
  helpsAll: boolean;
  verified: boolean;
  /** The organisation demands a second factor that this user hasn't set up yet. */
  mustSetUpTwoFactor: boolean;
  twoFactor: {
    /**
     * Filled for each new user, even while `enabled` is false, so its presence doesn't mean that
     * the second factor is on.
     */
    secret: string;
    enabled: boolean;
    /** The secret that is shown during the set-up. It replaces `secret` once the user has entered a correct code from it. */
    pendingSecret?: string;
    /** The user asked for a code by e-mail and sets up the authenticator anew. */
    resetting?: boolean;
    backupPhone?: string;
    pendingPhone?: string;
    /**
     * Empty for a new user, also for one whose second factor is already on.
     */
    recoveryCodes: string[];
  };
  temperatureUnit: 'celsius' | 'fahrenheit';
}

/**
 * The default of newUser, and the password that signInTable shows. An account made with another
 * password isn't covered by that table's heading.
 */
export const PASSWORD = 'flat-white-4';

/**
 * The alphabet has exactly 32 characters, and the remainder below relies on that.
 */
const BASE32 = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
/**
 * Takes one character for each random byte, 32 in all. As 256 is a multiple of 32, the remainder
 * favours no character; a byte of 200 gives 200 % 32 = 8, which is "I".
 */
export const newSecret = () => Array.from(randomBytes(32), (byte) => BASE32[byte % 32]).join('');

/**
 * The short form of an account. Each optional field that is left out gets its default in newUser,
 * while `what` is only text for signInTable and never reaches the User.
 */
interface SignIn {
  email: string;
  name: string;
  what: string;
  answer?: SignInAnswer;
  choosesAfterCode?: boolean;
  organizationIds?: string[];
  readOnly?: boolean;
  helpsAll?: boolean;
  verified?: boolean;
  mustSetUpTwoFactor?: boolean;
  backupPhone?: string;
  twoFactorOn?: boolean;
}

/** An account for each way that a sign-in can go. All of them have the same password. */
export const signIns: SignIn[] = [
  { email: 'ada@fernhill.example', name: 'Ada Quill', what: 'signed in; both organisations' },
  {
    email: 'viewer@fernhill.example',
    name: 'Noor Haddad',
    what: 'signed in, may only look',
    readOnly: true,
    organizationIds: [FERNHILL],
  },
  {
    email: 'roaster@fernhill.example',
    name: 'Milo Brandt',
    what: 'signed in; the roastery alone, on the second shard',
    organizationIds: [ROASTERY],
  },
  {
    email: 'helper@lumo.example',
    name: 'Hedda Voss',
    what: 'works for the maker: finds every company after a single sign-on ("roastery")',
    helpsAll: true,
    organizationIds: [ROASTERY],
  },
  {
    email: 'captcha@fernhill.example',
    name: 'Cass Ito',
    what: 'asked for a captcha first',
    answer: 'captcha',
  },
  {
    email: 'sms@fernhill.example',
    name: 'Sam Osei',
    what: 'code by SMS',
    answer: 'sms',
    backupPhone: '+441632960961',
    twoFactorOn: true,
  },
  {
    email: 'app@fernhill.example',
    name: 'Uma Lindqvist',
    what: 'code from an authenticator app',
    answer: 'two_factor',
    backupPhone: '+441632960118',
    twoFactorOn: true,
  },
  {
    email: 'code@fernhill.example',
    name: 'Otto Pereira',
    what: 'code by e-mail',
    answer: 'one_time_password',
  },
  {
    email: 'choose@fernhill.example',
    name: 'Orla Byrne',
    what: 'chooses an organisation',
    answer: 'org_choose',
  },
  {
    email: 'both@fernhill.example',
    name: 'Bo Castell',
    what: 'code by SMS, then chooses an organisation',
    answer: 'sms',
    choosesAfterCode: true,
    backupPhone: '+441632960275',
    twoFactorOn: true,
  },
  {
    email: 'setup@fernhill.example',
    name: 'Theo Marsh',
    what: 'must set up a second factor before anything else',
    answer: 'two_factor_onboarding',
    mustSetUpTwoFactor: true,
  },
  {
    email: 'enforced@fernhill.example',
    name: 'Enid Falk',
    what: 'signed in, but must set up a second factor',
    mustSetUpTwoFactor: true,
    organizationIds: [FERNHILL],
  },
  {
    email: 'unverified@fernhill.example',
    name: 'Vera Unwin',
    what: 'refused: address not verified (412)',
    answer: { status: 412, error: 'Please verify your email address' },
    verified: false,
  },
  {
    email: 'enterprise@fernhill.example',
    name: 'Ewan Price',
    what: 'refused: not a small-business account (422)',
    answer: { status: 422, error: 'No access with these credentials' },
  },
  {
    email: 'new@fernhill.example',
    name: 'Nina Early',
    what: 'refused: account still being set up (503)',
    answer: { status: 503, error: 'The account is being set up' },
  },
  {
    email: 'broken@fernhill.example',
    name: 'Bram Keller',
    what: 'refused: server error (500)',
    answer: { status: 500, error: 'Internal error' },
  },
  {
    email: 'mode-captcha@fernhill.example',
    name: 'Mo Castle',
    what: 'answer of mode "captcha"',
    answer: 'captchaMode',
  },
  {
    email: 'mode-signup@fernhill.example',
    name: 'Sia Noble',
    what: 'answer of mode "signup"',
    answer: 'signupMode',
  },
];

/**
 * Uses ?? for the defaults, so an explicit false is kept: `verified: false` stays false, while a
 * missing `verified` becomes true. Without organizationIds the user belongs to both organisations.
 */
export const newUser = (id: number, fields: SignIn, password = PASSWORD): User => ({
  id: String(id),
  name: fields.name,
  email: fields.email,
  password,
  organizationIds: fields.organizationIds ?? [FERNHILL, ROASTERY],
  answer: fields.answer ?? 'signedIn',
  choosesAfterCode: fields.choosesAfterCode ?? false,
  readOnly: fields.readOnly ?? false,
  helpsAll: fields.helpsAll ?? false,
  verified: fields.verified ?? true,
  mustSetUpTwoFactor: fields.mustSetUpTwoFactor ?? false,
  twoFactor: {
    secret: newSecret(),
    enabled: fields.twoFactorOn ?? false,
    backupPhone: fields.backupPhone,
    recoveryCodes: [],
  },
  temperatureUnit: 'celsius',
});

/**
 * The id follows from the place in the list: the first entry gets 640100, the second 640101. Add
 * entries at the end, or the ids of those behind them shift. They stay below the ids of the
 * world's nextId, which start at 700001.
 */
export const createUsers = (): User[] => signIns.map((fields, i) => newUser(640_100 + i, fields));

/**
 * Returns the text and leaves the printing to the caller.
 */
export const signInTable = (): string => {
  // The longest address sets the column, so that the descriptions line up below each other.
  const width = Math.max(...signIns.map(({ email }) => email.length));
  return [
    `Sign-ins (password ${PASSWORD}, any other is refused):`,
    ...signIns.map(({ email, what }) => `  ${email.padEnd(width)}  ${what}`),
  ].join('\n');
};
