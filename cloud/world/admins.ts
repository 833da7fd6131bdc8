/*
 * Builds the administrators that both organisations start with, from the users in `signIns` and
 * one invitation each. `newAdmin` fills in whatever a caller leaves out.
 */
import { FERNHILL, ROASTERY } from './business';
import { signIns } from './people';

export interface Admin {
  id: string;
  organizationId: string;
  name: string;
  email: string;
  orgAccess: 'full' | 'read-only' | 'none';
  accountStatus: string;
  hasApiKey: boolean;
  lastActive: string | null;
  tags: { tag: string; access: string }[];
  networks: { id?: string; access?: string }[];
  authenticationMethod: string;
}

type Given = Pick<Admin, 'id' | 'organizationId' | 'name' | 'email' | 'orgAccess'> & Partial<Admin>;

/**
 * `fields` is spread last, so a given value wins over the default, even if it is `undefined`.
 */
export const newAdmin = (fields: Given): Admin => ({
  accountStatus: 'ok',
  hasApiKey: false,
  lastActive: null,
  tags: [],
  networks: [],
  authenticationMethod: 'Email',
  ...fields,
});

/** Every user who can sign in is an administrator. One more has been invited and hasn't accepted yet. */
export const createAdmins = (): Admin[] => {
  const able = signIns.filter(({ answer }) => typeof answer !== 'object');
  // A user without `organizationIds` belongs to both organisations. Ids leave 100 numbers for
  // each: the third user of the second one gets 81000 + 100 + 2 = 81102, and the invited person
  // 81190.
  return [FERNHILL, ROASTERY].flatMap((organizationId, org) => [
    ...able
      .filter(({ organizationIds }) => organizationIds?.includes(organizationId) ?? true)
      .map(({ name, email, readOnly }, i) =>
        newAdmin({
          id: String(81_000 + org * 100 + i),
          organizationId,
          name,
          email,
          orgAccess: readOnly ? 'read-only' : 'full',
          lastActive: '2026-12-20T16:40:00Z',
        }),
      ),
    newAdmin({
      id: String(81_090 + org * 100),
      organizationId,
      name: 'Jonas Feld',
      email: 'jonas@feldaccounts.example',
      orgAccess: 'read-only',
      accountStatus: 'unverified',
    }),
  ]);
};
