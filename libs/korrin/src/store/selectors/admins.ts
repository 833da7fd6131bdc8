/*
 * Derives facts about administrators, client authorizations and two-factor login from the store.
 * The selectors are memoized, so they return the same object until their inputs change. Missing
 * data gives an empty or undefined result instead of an error.
 */
import { createSelector } from 'reselect';
import type { RootState } from '../state';
import {
  adminsState,
  authorizationsState,
  currentUserState,
  getCurrentOrganization,
  getLoginSecurity,
  getTwoFactorSecret,
  getTwoFactorUsername,
  requiresTwoFactorState,
} from './root';

export const getCurrentUserAdmin = createSelector([adminsState, currentUserState], (admins, currentUser) => {
  if (!currentUser) return undefined;
  const email = currentUser.toLowerCase();
  return Object.values(admins ?? {}).find((admin) => admin.email?.toLowerCase() === email);
});

export const isTwoFactorEnabled = createSelector(
  [getCurrentUserAdmin],
  (admin) => admin?.twoFactorAuthEnabled ?? false,
);

export const getAuthsOnNetworkByEmail = createSelector([authorizationsState], (authorizations) =>
  Object.fromEntries(
    Object.entries(authorizations ?? {}).map(([email, held]) => [
      email,
      { clientVPNEnabled: held.some(({ type }) => type === 'Client VPN') },
    ]),
  ),
);

interface AuthProps {
  email: string;
  authType: string;
}

/**
 * Email and type are picked out separately, so a new props object with the same texts doesn't
 * cause a new search. The email must equal the key exactly, including letter case.
 */
export const getAuthIdByEmail = createSelector(
  [
    authorizationsState,
    (_: RootState, { email }: AuthProps) => email,
    (_: RootState, { authType }: AuthProps) => authType,
  ],
  (authorizations, email, authType) =>
    authorizations?.[email]?.find(({ type }) => type === authType)?.id ?? '',
);

/**
 * One shared object, so that incomplete data doesn't give a new reference on each change.
 */
const noTwoFactorInfo = { twoFactorSecret: '', twoFactorUsername: '' };

export const getTwoFactorAuthInfo = createSelector(
  [getTwoFactorSecret, getTwoFactorUsername],
  (twoFactorSecret, twoFactorUsername) =>
    twoFactorUsername ? { twoFactorSecret, twoFactorUsername } : noTwoFactorInfo,
);

export const userNeedsTFA = requiresTwoFactorState;

/**
 * Undefined means that the organization or its login security isn't known, which is different from
 * false.
 */
export const isTwoFactorAuthEnforced = createSelector(
  [getLoginSecurity, getCurrentOrganization],
  (loginSecurity, organization) =>
    organization ? loginSecurity?.[organization]?.enforceTwoFactorAuth : undefined,
);
