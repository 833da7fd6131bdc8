import {
  BuiltInPolicyNames,
  type PolicyByClient,
  type ProvisionClients,
} from '@korrin/api/resources/clients';
import { DevicePolicies } from '@korrin/domain/clientPolicies';
import { toList } from '@korrin/domain/units';
import { I18n } from '@korrin/i18n/translator';

/** A client's policies by SSID number. */
export type Access = NonNullable<ProvisionClients['policiesBySsid']>;
type Policy = Access[string];

/** The wired connection to the gateway, in place of an SSID number. */
export const CABLE = -1;

export const BLOCKED: Policy = { devicePolicy: 'Blocked' };
export const limitedBy = (groupPolicyId: string): Policy => ({
  devicePolicy: 'Group Policy',
  groupPolicyId,
});

const policyOf = ({ name, groupPolicyId }: PolicyByClient['assigned'][number]): Policy | undefined => {
  if (groupPolicyId) return limitedBy(groupPolicyId);
  // The console has another name for "Allowed".
  const wanted = name === DevicePolicies.whitelisted ? 'Allowed' : name;
  const devicePolicy = BuiltInPolicyNames.find((builtIn) => builtIn === wanted);
  return devicePolicy && { devicePolicy };
};

/**
 * Returns a client's policies. The cable is left out if the site has no gateway, or if the cable has a group policy, which this
 * app neither sets nor removes.
 */
export const accessOf = (client: PolicyByClient | undefined, hasGateway: boolean): Access => {
  const policies = (client?.assigned ?? []).flatMap((entry) => {
    const policy = policyOf(entry);
    if (!policy) return [];
    if (entry.type === 'ssid') return [[entry.ssid.number, policy] as const];
    return hasGateway && !entry.groupPolicyId ? [[CABLE, policy] as const] : [];
  });
  return Object.fromEntries(policies);
};

const numbersWhere = (access: Access, devicePolicy: Policy['devicePolicy']): number[] =>
  Object.keys(access)
    .filter((number) => access[number].devicePolicy === devicePolicy)
    .map(Number);

export const blockedOn = (access: Access) => numbersWhere(access, 'Blocked');
export const limitedOn = (access: Access) => numbersWhere(access, 'Group Policy');

export interface Change {
  policy: Policy;
  /** The SSIDs on which the policy should apply. */
  chosen: readonly number[];
  /** The SSIDs on which the policy applied before the change. */
  before: readonly number[];
}

/**
 * Returns the policies to save, so that a policy applies to the chosen SSIDs. Contains the client's other policies as well,
 * because the client loses all that aren't sent.
 */
export const withPolicy = (held: Access, { policy, chosen, before }: Change): Access => {
  const isLifted = (number: string) =>
    held[number].devicePolicy === policy.devicePolicy &&
    before.includes(Number(number)) &&
    !chosen.includes(Number(number));
  return {
    ...Object.fromEntries(Object.entries(held).filter(([number]) => !isLifted(number))),
    ...Object.fromEntries(chosen.map((number) => [number, policy])),
  };
};

/** Converts policies to the cloud's format. The cable is included only if it has a policy, or if its policy is being removed. */
export const writtenAccess = (
  { [CABLE]: cable, ...policiesBySsid }: Access,
  held: Access,
): Pick<ProvisionClients, 'policiesBySsid' | 'policiesBySecurityAppliance'> => {
  const devicePolicy = BuiltInPolicyNames.find((name) => name === cable?.devicePolicy) ?? 'Normal';
  return {
    policiesBySsid,
    ...((cable || held[CABLE]) && { policiesBySecurityAppliance: { devicePolicy } }),
  };
};

// Question before a client's access is changed

const questions = {
  Blocked: {
    nowhere: 'BLOCK_CLIENT.WARNING.UNBLOCK',
    replaces: 'BLOCK_CLIENT.WARNING.REMOVE_LIMIT_AND_BLOCK',
    moves: 'BLOCK_CLIENT.WARNING.BLOCK_AND_UNBLOCK',
    lifts: 'BLOCK_CLIENT.WARNING.UNBLOCK_SOME',
    holds: 'BLOCK_CLIENT.WARNING.BLOCK',
  },
  'Group Policy': {
    nowhere: 'THROTTLE_CLIENT.WARNING.REMOVE_ALL_LIMIT',
    replaces: 'THROTTLE_CLIENT.WARNING.UNBLOCK_AND_LIMIT',
    moves: 'THROTTLE_CLIENT.WARNING.REMOVE_LIMIT_AND_LIMIT',
    lifts: 'THROTTLE_CLIENT.WARNING.REMOVE_LIMIT',
    holds: 'THROTTLE_CLIENT.WARNING.LIMIT',
  },
} as const;

interface Choice {
  client_name: string;
  held: Access;
  chosen: readonly number[];
  /** Includes the gateway, with the number `CABLE`. */
  ssids: readonly { number: number; name: string }[];
}

/** Returns the question that says what a block or a limit on the chosen SSIDs will change. */
export const accessQuestion = (
  policy: keyof typeof questions,
  { client_name, held, chosen, ssids }: Choice,
): string => {
  const isBlock = policy === 'Blocked';
  const before = isBlock ? blockedOn(held) : limitedOn(held);
  const others = isBlock ? limitedOn(held) : blockedOn(held);
  const replaced = chosen.filter((number) => others.includes(number));
  const added = chosen.filter((number) => !before.includes(number));
  const lifted = before.filter((number) => !chosen.includes(number));
  const names = (numbers: readonly number[]) =>
    toList(ssids.filter(({ number }) => numbers.includes(number)).map(({ name }) => name));
  const ask = (kind: keyof (typeof questions)[typeof policy], concerned: readonly number[]) =>
    I18n.t(questions[policy][kind], {
      client_name,
      ssid_names: names(concerned),
      unblock_ssids: names(lifted),
      blocked_ssids: names(replaced),
      limited_ssids: names(isBlock ? replaced : lifted),
    });
  if (chosen.length === 0) return ask('nowhere', []);
  if (replaced.length > 0) return ask('replaces', added);
  if (lifted.length === 0) return ask('holds', chosen);
  return added.length > 0 ? ask('moves', added) : ask('lifts', lifted);
};
