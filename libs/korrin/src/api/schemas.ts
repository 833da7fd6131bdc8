/*
 * Holds zod schemas that several API resources can share, along with two helpers that build
 * schemas. The types are derived from the schemas' output, so a changed field changes both the
 * check at run time and the type.
 */
import { z } from 'zod';

/** Accepts exactly the given texts. */
export const constructZodUnionFromArray = <const T extends string>(texts: readonly T[]) => {
  // With fewer than two texts, `second` is undefined and the function throws at once, so a list
  // that is too short shows when the schema is built.
  const [first, second, ...rest] = texts.map((text) => z.literal(text));
  if (!first || !second) {
    throw new Error(
      'Literals passed do not meet the criteria for constructing a union schema, the minimum length is 2',
    );
  }
  return z.union([first, second, ...rest]);
};

/** A time that the cloud sends as a text. */
export const preprocessedDate = () =>
  z.preprocess(
    (value) => (typeof value === 'string' || value instanceof Date ? new Date(value) : value),
    z.date(),
  );

export const APIResponseErrorSchema = z
  .object({ errors: z.array(z.string()) })
  .describe('APIResponseErrorSchema');

export const LoginSecuritySchema = z
  .object({
    accountLockoutAttempts: z.number().nullish(),
    idleTimeoutMinutes: z.number().nullish(),
    numDifferentPasswords: z.number(),
    passwordExpirationDays: z.number().nullish(),
    enforceAccountLockout: z.boolean(),
    enforceDifferentPasswords: z.boolean(),
    enforceIdleTimeout: z.boolean(),
    enforceLoginIpRanges: z.boolean(),
    enforcePasswordExpiration: z.boolean(),
    enforceStrongPasswords: z.boolean(),
    enforceTwoFactorAuth: z.boolean(),
    apiAuthentication: z.object({
      ipRestrictionsForKeys: z.object({ enabled: z.boolean(), ranges: z.array(z.string()) }),
    }),
    loginIpRanges: z.array(z.string()),
  })
  .describe('LoginSecuritySchema');
export type LoginSecurity = z.output<typeof LoginSecuritySchema>;

/**
 * `partial` reaches only the top level. `apiAuthentication` may be left out, but if it's present
 * it needs both `enabled` and `ranges`.
 */
export const NewLoginSecuritySchema = LoginSecuritySchema.partial();
export type NewLoginSecurity = z.output<typeof NewLoginSecuritySchema>;

export const PortVlanTypes = { access: 'access', trunk: 'trunk' } as const;
/**
 * The type shares its name with the object above: `PortVlanTypes.trunk` is a value, and as a type
 * the name means "access" or "trunk".
 */
export type PortVlanTypes = (typeof PortVlanTypes)[keyof typeof PortVlanTypes];

export const PortVlanTypesSchema = z.enum(PortVlanTypes);

/** What the ports of switches and security gateways share. */
export const PortVlanSchema = z
  .object({
    type: PortVlanTypesSchema,
    vlan: z.number().nullable().default(1),
    allowedVlans: z.string(),
    voiceVlan: z.number().nullable(),
  })
  .describe('PortVlanSchema');
/**
 * As this is the output type, `vlan` is a number or null and never undefined: the default has been
 * filled in.
 */
export type PortVlan = z.output<typeof PortVlanSchema>;
