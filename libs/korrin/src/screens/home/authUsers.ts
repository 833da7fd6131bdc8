import { AccountType, type AuthUser, useAuthUsers } from '@korrin/api/resources/admins';
import type { MaybeId } from '@korrin/api/urls';

const { 'Client VPN': CLIENT_VPN } = AccountType.enum;

type VpnAccess = Record<string, { clientVPNEnabled: boolean } | undefined>;

/** Returns, by e-mail address, whether a user may use the client VPN. One of the user's accounts has to be for the VPN. */
export function filterAuthUsersByEmail(users: readonly AuthUser[]): VpnAccess;
export function filterAuthUsersByEmail(users?: readonly AuthUser[]): VpnAccess | undefined;
export function filterAuthUsersByEmail(users?: readonly AuthUser[]) {
  if (!users) return undefined;
  const access: VpnAccess = {};
  for (const { email, accountType } of users) {
    const clientVPNEnabled = accountType === CLIENT_VPN || access[email]?.clientVPNEnabled === true;
    access[email] = { clientVPNEnabled };
  }
  return access;
}

export const useAuthUsersByEmail = (networkId: MaybeId) =>
  useAuthUsers(networkId, { select: (users) => filterAuthUsersByEmail(users) });

/** The account's id, or an empty text when there is none. */
export const useAuthIdByEmail = (email: string, accountType: AccountType, networkId: MaybeId) =>
  useAuthUsers(networkId, {
    select: (users) =>
      users.find((user) => user.email === email && user.accountType === accountType)?.id ?? '',
  });
