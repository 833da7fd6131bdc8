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

/** The cloud knows a VLAN by its id, so a new id takes a new VLAN. */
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

// Layer-3 firewall rules, and those that keep a VLAN off the private addresses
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

/** Tells our own rules from those that an administrator wrote for the same subnet. */
const isSecurityRule = (subnet: string) => {
  const own = securityRules(subnet);
  return (rule: L3FirewallRule): boolean => own.some(areAlike(rule));
};

/** Behind the administrator's rules, which may be exceptions. */
const withSecurity = (rules: L3FirewallRule[], subnet: string): L3FirewallRule[] => {
  const counting = getCountingRules(rules, subnet);
  const missing = securityRules(subnet).filter((own) => !counting.some(areAlike(own)));
  const isOwn = isSecurityRule(subnet);
  return [...counting, ...missing, ...rules.slice(counting.length).filter((rule) => !isOwn(rule))];
};

/** An administrator's rule once a VLAN has left a subnet for another. The ranges of our own mean more than one VLAN. */
export const ruleAfterMove = (rule: L3FirewallRule, from: string, to: string): L3FirewallRule => {
  const { srcCidr = '', destCidr = '' } = rule;
  if (isSecurityRule(srcCidr)(rule)) return rule;
  const [source, destination] = [srcCidr, destCidr].map((networks) => withSubnetMoved(networks, from, to));
  const isMoved = source !== srcCidr || destination !== destCidr;
  return isMoved ? { ...rule, srcCidr: source, destCidr: destination } : rule;
};

/** A good answer that says nothing of rules doesn't say that there are none. */
const withRules = (answer: FirewallRules | null): FirewallRules => {
  if (!Array.isArray(answer?.rules)) throw new Error();
  return answer;
};

/**
 * The cloud takes the whole list, so each change starts from what the cloud holds by then: the store's copy can be of last
 * week, and without what another change or another administrator has written since.
 */
const changeFirewallRules =
  (
    change: (rules: L3FirewallRule[]) => L3FirewallRule[],
    ownNetworkId?: NetworkId,
    parseError?: CallDescriptor['parseError'],
  ): AppThunk<Promise<Success<FirewallRules>>> =>
  (dispatch, getState) => {
    const networkId = ownNetworkId ?? currentNetworkState(getState());
    // Its turn may come when somebody else has signed in.
    const belongsTo = workFor('session');
    return inTurn(useL3FirewallRules, networkId, async () => {
      const held = await dispatch(fetchFirewallRulesOf(networkId, { callback: withRules, belongsTo }));
      const before = withoutDefaultRule(held.response.rules ?? []);
      const rules = change(before);
      if (isSameContent(rules, before)) return held;
      return dispatch(updateFirewallRulesOf(networkId, rules, { parseError, belongsTo }));
    });
  };

/** Works in the current network unless another is given, as do the other changes to a VLAN. */
export const addVlanSecurity = (subnet: string, networkId?: NetworkId) =>
  changeFirewallRules((rules) => withSecurity(rules, subnet), networkId);

export const removeVlanSecurity = (subnet: string, networkId?: NetworkId) => {
  const isOwn = isSecurityRule(subnet);
  return changeFirewallRules((rules) => rules.filter((rule) => !isOwn(rule)), networkId);
};

/** Lets any rule follow a VLAN from one subnet to another. */
const follow = (from: string, to: string) => {
  const isOwn = isSecurityRule(from);
  return (rule: L3FirewallRule) => (isOwn(rule) ? { ...rule, srcCidr: to } : ruleAfterMove(rule, from, to));
};

const isAmong = (rules: L3FirewallRule[], rule: L3FirewallRule) =>
  rules.some((one) => isSameContent(one, rule));

/** The first rule that fits decides, so the same one further down does nothing. */
const eachOnce = (rules: L3FirewallRule[]): L3FirewallRule[] =>
  rules.filter((rule, place) => !isAmong(rules.slice(0, place), rule));

/** The subnets that a VLAN has left for good. Once another one has moved in, if only into a part, what names them is that one's. */
export const emptyAmong = (
  left: readonly string[],
  subnet: string,
  vlans: readonly Pick<Vlan, 'subnet'>[],
) => {
  const used = getSubnetRanges(vlans.filter((vlan) => vlan.subnet !== subnet));
  return left.filter((one) => one !== subnet && isSubnetValid(one, used));
};

/** Lets all rules follow a VLAN, each in its place. Those that have done so already stay as they are. */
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

/** Puts rules back that were changed for a work which has failed. When that fails, too, both failures are told. */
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

/** Takes a VLAN's own rules away before the VLAN is deleted, and puts them back when that fails. */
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
    // The first rule that fits decides, so they come back to their old places.
    const putBack = changeFirewallRules(
      (rules) => (isSameContent(rules, withoutOwn(before)) ? before : withSecurity(rules, subnet)),
      networkId,
    );
    try {
      await dispatch(takeAway);
      return await work();
    } catch (reason) {
      if (!before.some(isOwn) || isSessionEnd(reason)) throw reason;
      // The VLAN is open now, which nobody would guess from the first reason.
      return putBackAfter(reason, I18n.t('CONFIGURE_VLAN.SECURE.TITLE'), () => dispatch(putBack));
    }
  };

/**
 * Moves a VLAN to another subnet. First each rule that names the old one gets a twin for the new one: whatever is lost or closed
 * halfway, nobody gets past them. `moveFirewallRules` follows, and leaves one of the two.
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
    // A twin may have taken the place of a rule further down, which has to come back there.
    const removeTwins = changeFirewallRules(
      (rules) => (isSameContent(rules, withTwins) ? before : rules.filter((rule) => !isTwin(rule))),
      networkId,
    );
    const readVlans = () => readNow(useVlans, { networkId });
    const isHere = ({ subnet }: Pick<Vlan, 'subnet'>) => subnet === from;

    const vlans = await readVlans();
    // A colleague has moved it meanwhile, and its rules with it.
    if (!vlans.some(isHere)) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
    // The cloud won't let it have another VLAN's addresses, and that one's traffic is none of these rules' business.
    const canMove = from !== to && isSubnetValid(to, getSubnetRanges(vlans.filter((vlan) => !isHere(vlan))));
    try {
      if (canMove) {
        await dispatch(addTwins).catch((reason: unknown) => {
          // A cloud that has to know the subnet first gets the rules afterwards. While it takes no rules at all, the VLAN stays.
          if (!areRefused) throw reason;
        });
      }
      return await move();
    } catch (reason) {
      if (isSameContent(withTwins, before) || isSessionEnd(reason)) throw reason;
      return putBackAfter(reason, I18n.t('L3_FIREWALL_RULES_LIST.TITLE'), async () => {
        // When only the answer was lost, the rules have to name the new subnet.
        if ((await readVlans()).some(isHere)) await dispatch(removeTwins);
      });
    }
  };
