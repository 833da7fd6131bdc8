import { workFor } from '@korrin/api/belonging';
import { inTurn, readNow } from '@korrin/api/changes';
import { useL3FirewallRules } from '@korrin/api/resources/applianceFirewall';
import { useVlans } from '@korrin/api/resources/vlans';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { isSubnetValid } from '@korrin/domain/ipv4';
import { isSameContent } from '@korrin/domain/sameContent';
import { getSubnetRanges, withSubnetMoved } from '@korrin/domain/subnets';
import { I18n } from '@korrin/i18n/translator';
import { requestTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { L3FirewallRule, Vlan } from '../records';
import type { BatchAnswer } from '../reducers/networks';
import { getCountingRules, PRIVATE_RANGES, withoutDefaultRule } from '../selectors/networkSettings';
import { currentNetworkState } from '../selectors/root';
import type { CallDescriptor } from '../sendCall';
import { path, request, requestWithToken, type Success } from './cloudRequest';
import {
  type BatchOperation,
  batch,
  batchBody,
  callFor,
  callForCurrent,
  type NetworkId,
  networkPath,
} from './networks';

const VLANS = '/appliance/vlans';

export const getVlans = () => callForCurrent<Vlan[]>('VLANS_GET', 'GET', VLANS);
export const createVlan = (vlan: Partial<Vlan>) => callForCurrent<Vlan>('VLANS_CREATE', 'POST', VLANS, vlan);
export const updateVlan =
  (vlanId: number, fields: Partial<Vlan>, ownNetworkId?: NetworkId): AppThunk<Promise<Success<Vlan>>> =>
  (dispatch, getState) => {
    const networkId = ownNetworkId ?? currentNetworkState(getState());
    const resource = VLANS + path`/${vlanId}`;
    return dispatch(callFor<Vlan>(networkId, 'VLAN_UPDATE', 'PUT', resource, fields, { vlanId }));
  };
export const deleteVlan = (vlanId: number) =>
  callForCurrent('VLANS_DELETE', 'DELETE', VLANS + path`/${vlanId}`, undefined, { vlanId });

/** The cloud identifies a VLAN by its id, so a VLAN with another id has to be created anew. */
export const changeVlanId =
  (
    previousId: number,
    vlan: Partial<Vlan>,
    ownNetworkId?: NetworkId,
  ): AppThunk<Promise<Success<BatchAnswer<Vlan>>>> =>
  (dispatch, getState) => {
    const networkId = ownNetworkId ?? currentNetworkState(getState());
    const resource = path`/networks/${networkId}/appliance/vlans`;
    const operations: BatchOperation[] = [
      { resource: resource + path`/${previousId}`, operation: 'destroy' },
      { resource, operation: 'create', body: vlan },
    ];
    return dispatch(
      batch<Vlan>({
        types: requestTypes('CHANGE_VLAN_ID'),
        config: { method: 'POST', body: batchBody(operations, true) },
        meta: { previousId, networkId },
      }),
    );
  };

// Layer-3 firewall rules. The app's own "security rules" block a VLAN's traffic to private addresses, and so to other VLANs.

export enum Policy {
  allow = 'allow',
  deny = 'deny',
}
export enum Protocol {
  tcp = 'tcp',
  udp = 'udp',
  icmp = 'icmp',
  any = 'any',
}

interface FirewallRules {
  rules?: L3FirewallRule[];
}
const FIREWALL = '/appliance/firewall/l3FirewallRules';

const fetchFirewallRulesOf = (
  networkId: NetworkId,
  options?: Pick<CallDescriptor, 'callback' | 'belongsTo'>,
) =>
  request<FirewallRules>('GET_L3_FIREWALL_RULES', 'GET', networkPath(networkId) + FIREWALL, {
    meta: { networkId },
    ...options,
  });
const updateFirewallRulesOf = (
  networkId: NetworkId,
  rules: L3FirewallRule[],
  options?: Pick<CallDescriptor, 'parseError' | 'belongsTo'>,
) =>
  requestWithToken<FirewallRules>('UPDATE_L3_FIREWALL_RULES', 'PUT', networkPath(networkId) + FIREWALL, {
    body: { rules },
    meta: { networkId },
    ...options,
  });

export const fetchL3FirewallRules =
  (ownNetworkId?: NetworkId): AppThunk<Promise<Success<FirewallRules>>> =>
  (dispatch, getState) =>
    dispatch(fetchFirewallRulesOf(ownNetworkId ?? currentNetworkState(getState())));

export const updateL3FirewallRules =
  (rules: L3FirewallRule[]): AppThunk<Promise<Success<FirewallRules>>> =>
  (dispatch, getState) =>
    dispatch(updateFirewallRulesOf(currentNetworkState(getState()), rules));

const securityRules = (subnet: string): L3FirewallRule[] =>
  PRIVATE_RANGES.map((destCidr) => ({
    comment: 'Secure network',
    policy: Policy.deny,
    protocol: Protocol.any,
    destPort: 'any',
    destCidr,
    srcPort: 'any',
    srcCidr: subnet,
    syslogEnabled: false,
  }));

const DISTINCTIVE_FIELDS = ['comment', 'policy', 'protocol', 'srcCidr', 'destCidr'] as const;

const areAlike = (a: L3FirewallRule) => (b: L3FirewallRule) =>
  DISTINCTIVE_FIELDS.every((field) => a[field] === b[field]);

/** Returns a function that checks whether a rule is one of the subnet's security rules, not an administrator's. */
const isSecurityRule = (subnet: string) => {
  const own = securityRules(subnet);
  return (rule: L3FirewallRule): boolean => own.some(areAlike(rule));
};

/** Puts the security rules after the administrator's rules, which may be exceptions, but before one that allows all traffic. */
const withSecurity = (rules: L3FirewallRule[], subnet: string): L3FirewallRule[] => {
  const counting = getCountingRules(rules, subnet);
  const missing = securityRules(subnet).filter((own) => !counting.some(areAlike(own)));
  const isOwn = isSecurityRule(subnet);
  return [...counting, ...missing, ...rules.slice(counting.length).filter((rule) => !isOwn(rule))];
};

/**
 * Returns an administrator's rule with a VLAN's new subnet in place of its old one. Security rules stay as they are, since their
 * address ranges cover more than one VLAN.
 */
export const ruleAfterMove = (rule: L3FirewallRule, from: string, to: string): L3FirewallRule => {
  const { srcCidr = '', destCidr = '' } = rule;
  if (isSecurityRule(srcCidr)(rule)) return rule;
  const [source, destination] = [srcCidr, destCidr].map((networks) => withSubnetMoved(networks, from, to));
  const isMoved = source !== srcCidr || destination !== destCidr;
  return isMoved ? { ...rule, srcCidr: source, destCidr: destination } : rule;
};

/** A successful response without `rules` doesn't mean that there are no rules. */
const withRules = (answer: FirewallRules | null): FirewallRules => {
  if (!Array.isArray(answer?.rules)) throw new Error();
  return answer;
};

/**
 * Saving replaces the whole list, so each change starts from the cloud's current rules. The store's copy may be old, and lack
 * what another change or another administrator has saved since.
 */
const changeFirewallRules =
  (
    change: (rules: L3FirewallRule[]) => L3FirewallRule[],
    ownNetworkId?: NetworkId,
    parseError?: CallDescriptor['parseError'],
  ): AppThunk<Promise<Success<FirewallRules>>> =>
  (dispatch, getState) => {
    const networkId = ownNetworkId ?? currentNetworkState(getState());
    // The request may have to wait for others. By then, another user may have signed in.
    const belongsTo = workFor('session');
    return inTurn(useL3FirewallRules, networkId, async () => {
      const held = await dispatch(fetchFirewallRulesOf(networkId, { callback: withRules, belongsTo }));
      const before = withoutDefaultRule(held.response.rules ?? []);
      const rules = change(before);
      if (isSameContent(rules, before)) return held;
      return dispatch(updateFirewallRulesOf(networkId, rules, { parseError, belongsTo }));
    });
  };

/** Changes the current network's rules, unless another network is given. */
export const addVlanSecurity = (subnet: string, networkId?: NetworkId) =>
  changeFirewallRules((rules) => withSecurity(rules, subnet), networkId);

export const removeVlanSecurity = (subnet: string, networkId?: NetworkId) => {
  const isOwn = isSecurityRule(subnet);
  return changeFirewallRules((rules) => rules.filter((rule) => !isOwn(rule)), networkId);
};

/** Returns a function that moves any rule from a VLAN's old subnet to its new one. */
const follow = (from: string, to: string) => {
  const isOwn = isSecurityRule(from);
  return (rule: L3FirewallRule) => (isOwn(rule) ? { ...rule, srcCidr: to } : ruleAfterMove(rule, from, to));
};

const isAmong = (rules: L3FirewallRule[], rule: L3FirewallRule) =>
  rules.some((one) => isSameContent(one, rule));

/** Removes duplicates. The first matching rule decides, so the same rule further down has no effect. */
const eachOnce = (rules: L3FirewallRule[]): L3FirewallRule[] =>
  rules.filter((rule, place) => !isAmong(rules.slice(0, place), rule));

/**
 * Returns the old subnets of a VLAN that are unused now. If another VLAN uses a part of a subnet, the subnet's rules belong to
 * that VLAN.
 */
export const emptyAmong = (
  left: readonly string[],
  subnet: string,
  vlans: readonly Pick<Vlan, 'subnet'>[],
) => {
  const used = getSubnetRanges(vlans.filter((vlan) => vlan.subnet !== subnet));
  return left.filter((one) => one !== subnet && isSubnetValid(one, used));
};

/**
 * Moves all rules from the unused old subnets of a VLAN to its new one, each in its place. Rules that have already moved stay as
 * they are.
 */
export const moveFirewallRules =
  (left: readonly string[], subnet: string, networkId: NetworkId): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const empty = emptyAmong(left, subnet, await readNow(useVlans, { networkId }));
    if (empty.length === 0) return undefined;
    return dispatch(
      changeFirewallRules(
        (rules) => eachOnce(empty.reduce((moved, from) => moved.map(follow(from, subnet)), rules)),
        networkId,
      ),
    );
  };

/** Restores rules after the work that they were changed for has failed. If that fails as well, the error names both reasons. */
const putBackAfter = async (
  reason: unknown,
  title: string,
  putBack: () => Promise<unknown>,
): Promise<never> => {
  await putBack().catch((second: unknown) => {
    throw new Error(`${failureText(reason)}\n\n${title}: ${failureText(second)}`);
  });
  throw reason;
};

/** Removes a VLAN's security rules before `work` deletes the VLAN, and restores them if that fails. */
export const withoutVlanSecurity =
  <Result>(
    subnet: string,
    work: () => Promise<Result>,
    ownNetworkId?: NetworkId,
  ): AppThunk<Promise<Result>> =>
  async (dispatch, getState) => {
    const networkId = ownNetworkId ?? currentNetworkState(getState());
    const isOwn = isSecurityRule(subnet);
    let before: L3FirewallRule[] = [];
    const withoutOwn = (rules: L3FirewallRule[]) => rules.filter((rule) => !isOwn(rule));
    const takeAway = changeFirewallRules((rules) => {
      before = rules;
      return withoutOwn(rules);
    }, networkId);
    // The first matching rule decides, so the rules have to return to their old places.
    const putBack = changeFirewallRules(
      (rules) => (isSameContent(rules, withoutOwn(before)) ? before : withSecurity(rules, subnet)),
      networkId,
    );
    try {
      await dispatch(takeAway);
      return await work();
    } catch (reason) {
      if (!before.some(isOwn) || isSessionEnd(reason)) throw reason;
      // If the rules can't be restored, the VLAN is unprotected, which the first error doesn't say.
      return putBackAfter(reason, I18n.t('CONFIGURE_VLAN.SECURE.TITLE'), () => dispatch(putBack));
    }
  };

/**
 * Moves a VLAN to another subnet. First, each rule for the old subnet gets a twin for the new one. So the rules apply even if a
 * response is lost or the app is closed halfway. Call `moveFirewallRules` afterwards, which keeps one rule of each pair.
 */
export const moveVlan =
  <Result>(
    { networkId, from, to }: { networkId: NetworkId; from: string; to: string },
    move: () => Promise<Result>,
  ): AppThunk<Promise<Result>> =>
  async (dispatch) => {
    let before: L3FirewallRule[] = [];
    let withTwins = before;
    let areRefused = false;
    const addTwins = changeFirewallRules(
      (rules) => {
        before = rules;
        withTwins = eachOnce(rules.flatMap((rule) => [rule, follow(from, to)(rule)]));
        return withTwins;
      },
      networkId,
      ({ message, answer }) => {
        areRefused = answer?.status === 400 || answer?.status === 422;
        return message;
      },
    );
    const isTwin = (rule: L3FirewallRule) => isAmong(withTwins, rule) && !isAmong(before, rule);
    // A rule that equals a twin was removed as a duplicate. So restore the whole old list, unless it has been changed since.
    const removeTwins = changeFirewallRules(
      (rules) => (isSameContent(rules, withTwins) ? before : rules.filter((rule) => !isTwin(rule))),
      networkId,
    );
    const readVlans = () => readNow(useVlans, { networkId });
    const isHere = ({ subnet }: Pick<Vlan, 'subnet'>) => subnet === from;

    const vlans = await readVlans();
    // Another administrator has moved or deleted the VLAN meanwhile.
    if (!vlans.some(isHere)) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
    // If another VLAN has addresses in the new subnet, the cloud refuses the move. Twins would affect that VLAN's traffic.
    const canMove = from !== to && isSubnetValid(to, getSubnetRanges(vlans.filter((vlan) => !isHere(vlan))));
    try {
      if (canMove) {
        await dispatch(addTwins).catch((reason: unknown) => {
          // The cloud may refuse rules for a subnet that it doesn't know yet. `moveFirewallRules` then moves the old rules later.
          if (!areRefused) throw reason;
        });
      }
      return await move();
    } catch (reason) {
      if (isSameContent(withTwins, before) || isSessionEnd(reason)) throw reason;
      return putBackAfter(reason, I18n.t('L3_FIREWALL_RULES_LIST.TITLE'), async () => {
        // If the VLAN has moved and only the response was lost, the twins are needed.
        if ((await readVlans()).some(isHere)) await dispatch(removeTwins);
      });
    }
  };
