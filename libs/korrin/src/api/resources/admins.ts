/*
 * Reads and changes two kinds of accounts: the administrators of an organisation, and the users
 * that belong to a single network. Hooks wrap plain functions that call `request` with a schema.
 * Lookups of one administrator pick from the list that `useAdmins` loads, while a single network
 * user has a request of its own. After a change, `refreshes` names the queries whose data may be
 * out of date, so a new query over the same data has to be added there.
 */
import { isSameEmail } from '@korrin/domain/strings';
import { z } from 'zod';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Administrators of an organisation

const adminsUrl = '/api/v1/organizations/{organizationId}/admins';
const adminUrl = '/api/v1/organizations/{organizationId}/admins/{adminId}';

const OrgAccessSchema = z.enum(['full', 'read-only', 'none']);

/**
 * Ids may arrive as numbers and are turned into strings, so 42 becomes `'42'`. `useAdmin` and
 * `useDeleteAdmin` compare ids with `===` and depend on this.
 */
export const AdminSchema = z
  .object({
    id: z.union([z.string(), z.number()]).transform(String),
    name: z.string(),
    email: z.string(),
    orgAccess: OrgAccessSchema,
    accountStatus: z.string(),
    twoFactorAuthEnabled: z.boolean(),
    hasApiKey: z.boolean(),
    lastActive: z.string().nullable(),
    tags: z.array(z.object({ tag: z.string(), access: z.string() })),
    networks: z.array(z.object({ id: z.string().optional(), access: z.string().optional() })),
    authenticationMethod: z.string(),
  })
  .describe('AdminSchema');
export type Admin = z.output<typeof AdminSchema>;

export const AdminsSchema = z.array(AdminSchema).describe('AdminsSchema');

/**
 * `createAdmin` and `updateAdmin` use only the type and don't parse their params, so a rule added
 * to this schema wouldn't be checked when they send.
 */
export const AdminPostParamsSchema = z.object({
  email: z.string(),
  name: z.string(),
  orgAccess: OrgAccessSchema,
  networks: z.array(z.object({ access: z.string(), id: z.string() })).optional(),
});
export type AdminPostParams = z.output<typeof AdminPostParamsSchema>;

const fetchAdmins = (variables: { organizationId: string }) =>
  request(AdminsSchema, 'GET', buildUrl(adminsUrl, variables));

const createAdmin = (variables: { organizationId: string; params: AdminPostParams }) =>
  request(AdminSchema, 'POST', buildUrl(adminsUrl, variables), { body: JSON.stringify(variables.params) });

/**
 * `JSON.stringify` leaves out undefined fields, so `{ name: 'A', orgAccess: undefined }` is sent
 * as `{"name":"A"}`, without any mention of the access.
 */
const updateAdmin = (variables: {
  organizationId: string;
  adminId: string;
  params: Partial<AdminPostParams>;
}) => request(AdminSchema, 'PUT', buildUrl(adminUrl, variables), { body: JSON.stringify(variables.params) });

/**
 * A JSON `null` fits the schema, but for status 204 `request` returns `{}` without checking it.
 * Callers should rely on the promise resolving, not on its value.
 */
const deleteAdmin = (variables: { organizationId: string; adminId: string }) =>
  request(z.null(), 'DELETE', buildUrl(adminUrl, variables));

export const useAdmins = createQuery({
  baseQueryKey: adminsUrl,
  queryFn: fetchAdmins,
  requiredVariables: ['organizationId'],
});

/**
 * Makes no request of its own for one administrator. The result is undefined while no entry in the
 * list has this id.
 */
export const useAdmin = ({ organizationId, adminId }: { organizationId: MaybeId; adminId: MaybeId }) =>
  useAdmins({ organizationId }, { select: (admins) => admins.find(({ id }) => id === adminId) });

/**
 * Finds the administrator by address, since the caller has no id. The first match wins, and no
 * match gives undefined.
 */
export const useCurrentAdminUser = (variables: { organizationId: MaybeId; email: MaybeId }) =>
  useAdmins(
    { organizationId: variables.organizationId },
    { select: (admins) => admins.find(({ email }) => isSameEmail(email, variables.email)) },
  );

export const useCreateAdmin = createMutation({
  baseMutationKey: adminsUrl,
  mutationFn: createAdmin,
  // `useAdmin` and `useCurrentAdminUser` read through `useAdmins`, so naming this one query covers
  // them too.
  refreshes: () => [useAdmins],
});

export const useUpdateAdmin = createMutation({
  baseMutationKey: adminsUrl,
  mutationFn: updateAdmin,
  refreshes: () => [useAdmins],
});

export const useDeleteAdmin = createMutation({
  baseMutationKey: adminsUrl,
  // A failed deletion is checked against a newly fetched list before it counts as a failure.
  mutationFn: (admin: Parameters<typeof deleteAdmin>[0]) =>
    deleteAdmin(admin).catch(async (reason: unknown) => {
      // If the list can't be fetched either, `left` is undefined and the original error is thrown.
      // With `adminId` `'9'`, a list containing `'9'` also rethrows, while a list with only `'7'`,
      // or an empty one, counts as deleted.
      const left = await fetchAdmins(admin).catch(() => undefined);
      // If the administrator is no longer in the list, a colleague or an earlier attempt has deleted them, which is fine.
      if (!left || left.some(({ id }) => id === admin.adminId)) throw reason;
      return null;
    }),
  // The arrow function delays the lookup of `useAuthUsers`, a constant declared further down. A
  // plain array here would throw while the module loads.
  refreshes: () => [useAuthUsers, useAdmins],
});

// Administrators as the console lists them

const adminJsonUrl = '/o/{orgEid}/manage/organization/admins.json';

export const StandardSchema = z.object({
  name: z.string(),
  uid: z.string().optional(),
  support_password: z.string().optional(),
});

/**
 * The optional entries make callers check each one for undefined before reading its name.
 */
export const AdminsJsonSchema = z
  .object({ standard: z.array(StandardSchema.optional()) })
  .describe('AdminsJSONchema');

const fetchAdminJson = (variables: { orgEid: MaybeId }) =>
  request(AdminsJsonSchema, 'GET', buildUrl(adminJsonUrl, variables));

export const useAdminJson = createQuery({
  baseQueryKey: adminJsonUrl,
  queryFn: fetchAdminJson,
});

// Accounts that belong to the network itself: guests, 802.1X and client VPN

const authUsersUrl = '/api/v1/networks/{networkId}/tavrinAuthUsers';
const authUserUrl = '/api/v1/networks/{networkId}/tavrinAuthUsers/{id}';

/**
 * The constant and the type share a name, so one import serves both for checking values and for
 * annotations.
 */
export const AccountType = z.enum(['Guest', '802.1X', 'Client VPN']);
export type AccountType = z.output<typeof AccountType>;

export const AuthUserSchema = z
  .object({
    id: z.string(),
    accountType: AccountType,
    ssidNumber: z.number().optional(),
    authorizations: z.array(
      z.object({
        authorizedByEmail: z.string(),
        authorizedByName: z.string(),
        authorizedZone: z.string(),
        expiresAt: z.string(),
      }),
    ),
    createdAt: z.string(),
    email: z.string(),
    isAdmin: z.boolean(),
    name: z.string(),
  })
  .describe('AuthUserSchema');
export type AuthUser = z.output<typeof AuthUserSchema>;

export const AuthUsersSchema = z.array(AuthUserSchema).describe('AuthUsersSchema');

/**
 * Takes the bare id, not an object, so `useAuthUsers` is given the id itself. An empty string is
 * refused like null or undefined.
 */
export const fetchAuthUsers = async (networkId: MaybeId) => {
  if (!networkId) throw new Error('Undefined network id when fetching auth users');
  return request(AuthUsersSchema, 'GET', buildUrl(authUsersUrl, { networkId }));
};

export const fetchAuthUser = async (variables: { networkId: MaybeId; id: MaybeId }) => {
  if (!variables.networkId) throw new Error('Undefined network id when fetching auth users');
  if (!variables.id) throw new Error('Undefined id when fetching auth users');
  return request(AuthUserSchema, 'GET', buildUrl(authUserUrl, variables));
};

/** An administrator already has an account, so only other users need a name and a password. */
export const mutateEnableClientVPN = (variables: {
  networkId: string;
  email: string;
  name?: string;
  password?: string;
  isAdmin: boolean;
  emailPasswordToUser?: boolean;
}) => {
  // The network belongs in the path, so it's kept out of the body.
  const { networkId, ...user } = variables;
  // The fixed fields come after the spread and would win over fields of the same name. `{
  // networkId: 'N1', isAdmin: true, … }` is posted to the path of `N1`, with `isAdmin` in the body
  // and without the undefined `name` and `password`.
  return request(AuthUserSchema, 'POST', buildUrl(authUsersUrl, { networkId }), {
    body: JSON.stringify({ ...user, accountType: 'Client VPN', authorizations: [{ ssidNumber: 0 }] }),
  });
};

/**
 * Addresses the account by its own id, not by e-mail. Unlike `deleteAdmin`, it expects the account
 * in the answer.
 */
export const mutateDisableClientVPN = (variables: { networkId: string; id: string }) =>
  request(AuthUserSchema, 'DELETE', buildUrl(authUserUrl, variables));

export const useAuthUsers = createQuery({
  baseQueryKey: authUsersUrl,
  queryFn: fetchAuthUsers,
});

export const useAuthUser = createQuery({
  baseQueryKey: authUserUrl,
  queryFn: fetchAuthUser,
});

export const useEnableClientVPN = createMutation({
  baseMutationKey: authUsersUrl,
  mutationFn: mutateEnableClientVPN,
  // The list and the single user are loaded from different URLs, so refreshing one wouldn't update
  // the other.
  refreshes: () => [useAuthUsers, useAuthUser],
});

export const useDisableClientVPN = createMutation({
  baseMutationKey: authUserUrl,
  mutationFn: mutateDisableClientVPN,
  refreshes: () => [useAuthUsers, useAuthUser],
});
