import type { PortForwardingRule } from '@korrin/api/resources/applianceFirewall';
import { ask, showFailure } from '@korrin/domain/dialogs';
import { findInvalidAddressesForGivenRange, getNetworkIdFromSubnetIp } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useChangeRules, useReadRules } from './portForwardingRules';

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
 * Tells whether a VLAN can move to another subnet. Where port forwarding rules would lead nowhere then, it offers to delete
 * them, and the user saves once more.
 */
export const useCheckMove = () => {
  const readRules = useReadRules();
  const changeRules = useChangeRules();
  const check = async (before: string, after: string) => {
    const lost = findLostRules(await readRules(), before, after);
    if (lost.length === 0) return true;
    const portForwardRuleNames = lost.map(({ name }) => name).join(', ');
    const answer = await ask(
      t('PORT_FORWARD_ERROR.TITLE'),
      t('PORT_FORWARD_ERROR.MESSAGE', { portForwardRuleNames }),
      { positiveText: t('CONFIRM'), negativeText: t('CANCEL') },
    );
    if (answer === 'positive') {
      const addresses = lost.map(({ lanIp }) => lanIp);
      await changeRules((rules) => rules.filter(({ lanIp }) => !addresses.includes(lanIp)));
    }
    return false;
  };
  return (before: string, after: string): Promise<boolean> =>
    check(before, after).catch(async (reason: unknown) => {
      await showFailure(reason);
      return false;
    });
};
