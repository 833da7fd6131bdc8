import { readNow } from '@korrin/api/changes';
import type { PortForwardingRule } from '@korrin/api/resources/applianceFirewall';
import { useVlan } from '@korrin/api/resources/vlans';
import { ask, showFailure } from '@korrin/domain/dialogs';
import { toList } from '@korrin/domain/formatters';
import { findInvalidAddressesForGivenRange, getNetworkIdFromSubnetIp } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef } from 'react';
import { useChangeRules, useReadRules } from './portForwardingRules';
import { moveReservations, type VlanSettings } from './vlanSettings';

const t = makeTranslator({ scope: 'CONFIGURE_VLAN' });

/** The rules that lead to an address of the one subnet which the other one doesn't have. */
export const findLostRules = <Rule extends Pick<PortForwardingRule, 'lanIp'>>(
  rules: readonly Rule[],
  before: string,
  after: string,
): Rule[] => {
  const start = getNetworkIdFromSubnetIp(before);
  const addresses = rules.map(({ lanIp }) => lanIp).filter((ip) => getNetworkIdFromSubnetIp(ip) === start);
  const lost = findInvalidAddressesForGivenRange(addresses, after);
  return rules.filter(({ lanIp }) => lost.includes(lanIp));
};

/**
 * Tells whether a VLAN can get another subnet. It asks when reserved addresses change with it. Where port forwarding rules
 * would lead nowhere then, it offers to delete them, and the user saves once more.
 */
export const useCheckMove = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const readRules = useReadRules();
  const changeRules = useChangeRules();
  /** The changed addresses to which the user has agreed. */
  const agreed = useRef('');

  const check = async (vlanId: number, settings: VlanSettings) => {
    const [vlan, rules] = await Promise.all([readNow(useVlan, { networkId, vlanId }), readRules()]);
    const lost = vlan.subnet === settings.subnet ? [] : findLostRules(rules, vlan.subnet, settings.subnet);
    const addresses = moveReservations(vlan, settings)
      .moves.map(({ name, from, to }) => `${name}: ${from} → ${to ?? I18n.t('NONE')}`)
      .join('\n');
    const portForwardRuleNames = toList(lost.map(({ name }) => name));
    const questions = [
      ...(lost.length > 0 ? [t('PORT_FORWARD_ERROR.MESSAGE', { portForwardRuleNames })] : []),
      ...(addresses && addresses !== agreed.current ? [t('RESERVED_ADDRESSES', { addresses })] : []),
    ];
    if (questions.length === 0) return true;
    const title = lost.length > 0 ? t('PORT_FORWARD_ERROR.TITLE') : I18n.t('RESERVED_ADDRESSES.TITLE');
    const answer = await ask(title, questions.join('\n\n'), {
      positiveText: t('CONFIRM'),
      negativeText: t('CANCEL'),
    });
    if (answer !== 'positive') return false;
    agreed.current = addresses;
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
