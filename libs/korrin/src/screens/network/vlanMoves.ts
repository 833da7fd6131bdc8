import { readNow } from '@korrin/api/changes';
import { type PortForwardingRule, useL3FirewallRules } from '@korrin/api/resources/applianceFirewall';
import { useVlan } from '@korrin/api/resources/vlans';
import { ask, showFailure } from '@korrin/domain/dialogs';
import { toList } from '@korrin/domain/formatters';
import { findInvalidAddressesForGivenRange } from '@korrin/domain/ipv4';
import { isIpInSubnetRange } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { ruleAfterMove } from '@korrin/store/actions/vlans';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef } from 'react';
import { useChangeRules, useReadRules } from './portForwardingRules';
import { moveReservations, type VlanSettings } from './vlanSettings';
import { useFindVlanUsers } from './vlanUsers';

const t = makeTranslator({ scope: 'CONFIGURE_VLAN' });

/** Returns the port forwarding rules to addresses in the subnet `before` that don't exist in `after`. */
export const findLostRules = <Rule extends Pick<PortForwardingRule, 'lanIp'>>(
  rules: readonly Rule[],
  before: string,
  after: string,
): Rule[] => {
  const addresses = rules.map(({ lanIp }) => lanIp).filter((ip) => isIpInSubnetRange(ip, before));
  const lost = findInvalidAddressesForGivenRange(addresses, after);
  return rules.filter(({ lanIp }) => lost.includes(lanIp));
};

/**
 * Returns a function that checks whether a VLAN can get another subnet or id. It asks for the user's consent if reserved
 * addresses or firewall rules change as well, or if Wi-Fi networks or ports keep the old id. If port forwarding rules would no
 * longer work, it offers to delete them, and the user has to save again.
 */
export const useCheckMove = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const readRules = useReadRules();
  const changeRules = useChangeRules();
  const findUsers = useFindVlanUsers();
  /** The questions that the user has already confirmed. */
  const agreed = useRef<readonly string[]>([]);

  const check = async (vlanId: number, settings: VlanSettings) => {
    const vlan = await readNow(useVlan, { networkId, vlanId });
    const isMoving = vlan.subnet !== settings.subnet;
    const [rules, firewall, users] = await Promise.all([
      isMoving ? readRules() : [],
      isMoving ? readNow(useL3FirewallRules, { networkId }) : { rules: [] },
      vlanId === settings.id ? [] : findUsers(vlanId, settings.id),
    ]);
    const lost = findLostRules(rules, vlan.subnet, settings.subnet);
    const moved = firewall.rules.filter((rule) => ruleAfterMove(rule, vlan.subnet, settings.subnet) !== rule);
    const names = moved.map(({ comment }) => comment || I18n.t('L3_FIREWALL_RULE.COMMENT.PLACEHOLDER'));
    const addresses = moveReservations(vlan, settings).moves.map(
      ({ name, from, to }) => `${name}: ${from} → ${to ?? I18n.t('NONE')}`,
    );
    const portForwardRuleNames = toList(lost.map(({ name }) => name));
    const questions = [
      users.length > 0 && t('ID_IN_USE', { vlan_id: vlanId, users: users.join('\n') }),
      names.length > 0 && t('FIREWALL_RULES', { rules: names.join('\n') }),
      lost.length > 0 && t('PORT_FORWARD_ERROR.MESSAGE', { portForwardRuleNames }),
      addresses.length > 0 && t('RESERVED_ADDRESSES', { addresses: addresses.join('\n') }),
    ].filter((question) => question !== false);
    const open = lost.length > 0 ? questions : questions.filter((one) => !agreed.current.includes(one));
    if (open.length === 0) return true;
    const title = lost.length > 0 ? t('PORT_FORWARD_ERROR.TITLE') : I18n.t('WARNING');
    const answer = await ask(title, open.join('\n\n'), {
      positiveText: t('CONFIRM'),
      negativeText: t('CANCEL'),
    });
    if (answer !== 'positive') return false;
    agreed.current = questions;
    if (lost.length === 0) return true;
    const lostAddresses = lost.map(({ lanIp }) => lanIp);
    await changeRules((held) => held.filter(({ lanIp }) => !lostAddresses.includes(lanIp)));
    return false;
  };
  return (vlanId: number, settings: VlanSettings): Promise<boolean> =>
    check(vlanId, settings).catch(async (reason: unknown) => {
      await showFailure(reason);
      return false;
    });
};
