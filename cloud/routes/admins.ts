/*
 * Serves the administrators of an organization and the `authUsers` of a network, from lists in
 * `call.world`. A handler first finds the organization or network, then the record in that owner's
 * list; the two finders answer 404 when nothing matches and otherwise return the stored object,
 * which handlers edit or remove by identity. An administrator and a sign-in account are separate
 * records joined by email: adding an administrator also finds or creates the account and gives it
 * the organization, while removing one takes the organization away and keeps the account.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import { type Admin, newAdmin } from '../world/admins';
import { newUser, type User } from '../world/people';
import { sendLink } from './account';
import { networkOf, organizationByEid, organizationOf, partByEid } from './lookups';
import { userBy } from './signIn';

const AdminFields = z.looseObject({
  name: z.string().trim().min(1),
  email: z.email(),
  orgAccess: z.enum(['full', 'read-only', 'none']),
  networks: z.array(z.strictObject({ id: z.string(), access: z.string() })).optional(),
});

/**
 * Two-factor state belongs to the account, so it is looked up by email on each answer, and is
 * false while no account exists. The internal `organizationId` is taken out.
 */
const show = (call: Call, { organizationId: _, ...admin }: Admin) => ({
  ...admin,
  twoFactorAuthEnabled: userBy(call, admin.email)?.twoFactor.enabled ?? false,
});

const adminsOf = (call: Call, organizationId: string) =>
  call.world.admins.filter((admin) => admin.organizationId === organizationId);

/**
 * Searches within the organization of the path, so an id that belongs to another organization also
 * gives 404.
 */
const adminOf = (call: Call): Admin => {
  const admin = adminsOf(call, organizationOf(call).id).find(({ id }) => id === call.params.adminId);
  if (!admin) throw refuse(404, 'Administrator not found');
  return admin;
};

const AuthUser = z.strictObject({
  email: z.email(),
  name: z.string().optional(),
  accountType: z.enum(['Guest', '802.1X', 'Client VPN']),
  isAdmin: z.boolean().optional(),
  password: z.string().optional(),
  authorizations: z.array(z.looseObject({ ssidNumber: z.number() })).min(1),
  emailPasswordToUser: z.boolean().optional(),
});

const authUserOf = (call: Call) => {
  const found = call.world.authUsers.get(networkOf(call).id)?.find(({ id }) => id === call.params.id);
  if (!found) throw refuse(404, 'User not found');
  return found;
};

const addAuthUser = (call: Call) => {
  const network = networkOf(call);
  const body = call.body(AuthUser);
  const list = call.world.authUsers.get(network.id) ?? [];
  // Email and account type together must be unique in a network: the same address may be both
  // "Guest" and "Client VPN".
  if (list.some(({ email, accountType }) => email === body.email && accountType === body.accountType)) {
    throw refuse(400, 'Email has already been taken');
  }
  // Index 0 exists because the schema demands at least one authorization. Without a name in the
  // request, the account with this email supplies it, and failing that the email itself.
  const user = {
    id: call.world.nextId(),
    accountType: body.accountType,
    ssidNumber: body.authorizations[0].ssidNumber,
    authorizations: body.authorizations.map(() => ({
      authorizedByEmail: call.session.user.email,
      authorizedByName: call.session.user.name,
      authorizedZone: network.name,
      expiresAt: 'Never',
    })),
    createdAt: new Date().toISOString(),
    email: body.email,
    isAdmin: body.isAdmin ?? false,
    name: body.name ?? userBy(call, body.email)?.name ?? body.email,
  };
  call.world.authUsers.set(network.id, [...list, user]);
  return user;
};

/** Creates an account for a new administrator, and sends a link to choose its password. */
const invite = (call: Call, { name, email, orgAccess }: Admin): User => {
  const id = Number(call.world.nextId());
  const readOnly = orgAccess === 'read-only';
  // The account starts without organizations; the POST handler that calls `invite` adds the new
  // one.
  const user = newUser(id, { name, email, readOnly, what: 'invited', organizationIds: [] }, randomUUID());
  call.world.users.push(user);
  sendLink(call, user, 'reset');
  return user;
};

export const adminRoutes: Routes = {
  'GET /api/v1/organizations/{organizationId}/admins': (call) =>
    adminsOf(call, organizationOf(call).id).map((admin) => show(call, admin)),
  'POST /api/v1/organizations/{organizationId}/admins': (call) => {
    const organizationId = organizationOf(call).id;
    const { name, email, orgAccess, networks } = call.body(AdminFields);
    // Letter case is ignored, and the check covers this organization alone, so one person can
    // administer several.
    if (adminsOf(call, organizationId).some((admin) => admin.email.toLowerCase() === email.toLowerCase())) {
      throw refuse(400, 'Email has already been taken');
    }
    // `accountStatus` must be settled before `invite` runs. Afterwards `userBy` would find the new
    // account and a newcomer would be "ok" instead of "unverified".
    const admin = newAdmin({
      id: call.world.nextId(),
      organizationId,
      name,
      email,
      orgAccess,
      networks: networks ?? [],
      accountStatus: userBy(call, email) ? 'ok' : 'unverified',
    });
    call.world.admins.push(admin);
    // An existing account is reused and gets no invitation link. It may already list the
    // organization, hence the test before the push.
    const user = userBy(call, email) ?? invite(call, admin);
    if (!user.organizationIds.includes(organizationId)) user.organizationIds.push(organizationId);
    return show(call, admin);
  },
  'PUT /api/v1/organizations/{organizationId}/admins/{adminId}': (call) => {
    const admin = adminOf(call);
    // An email in the body is checked but not applied. An empty `networks` list is not nullish, so
    // it replaces the old list, while an absent one keeps it.
    const { name, orgAccess, networks } = call.body(AdminFields.partial());
    return show(
      call,
      Object.assign(admin, {
        name: name ?? admin.name,
        orgAccess: orgAccess ?? admin.orgAccess,
        networks: networks ?? admin.networks,
      }),
    );
  },
  'DELETE /api/v1/organizations/{organizationId}/admins/{adminId}': (call) => {
    const admin = adminOf(call);
    if (admin.email === call.session.user.email) throw refuse(400, 'You cannot delete yourself');
    call.world.admins = call.world.admins.filter((other) => other !== admin);
    const user = userBy(call, admin.email);
    if (user) user.organizationIds = user.organizationIds.filter((id) => id !== admin.organizationId);
  },
  'GET /o/{orgEid}/manage/organization/admins.json': (call) => ({
    standard: adminsOf(call, organizationByEid(call).id).map(({ id, name }) => ({
      uid: id,
      name,
      support_password: '4417',
    })),
  }),
  'GET /n/{networkEid}/manage/users/access_role': (call) => {
    partByEid(call);
    return {
      can_write: !call.session.user.readOnly,
      is_camera_only_admin: false,
      is_scoped_admin: false,
      is_sensor_only_admin: false,
      monitor_only: false,
    };
  },
  'GET /api/v1/networks/{networkId}/tavrinAuthUsers': (call) =>
    call.world.authUsers.get(networkOf(call).id) ?? [],
  'GET /api/v1/networks/{networkId}/tavrinAuthUsers/{id}': authUserOf,
  'POST /api/v1/networks/{networkId}/tavrinAuthUsers': addAuthUser,
  'DELETE /api/v1/networks/{networkId}/tavrinAuthUsers/{id}': (call) => {
    const user = authUserOf(call);
    const { id } = networkOf(call);
    call.world.authUsers.set(
      id,
      (call.world.authUsers.get(id) ?? []).filter((other) => other !== user),
    );
  },
};
