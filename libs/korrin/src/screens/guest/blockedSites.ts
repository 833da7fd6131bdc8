import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { L7FirewallRule } from '@korrin/store/records';
import { securityWebBlockingRules } from '@korrin/store/selectors/networkSettings';
import { firewallLayerRulesOnSSIDsSelector } from '@korrin/store/selectors/ssids';

const none: readonly L7FirewallRule[] = [];

/** What is blocked in one Wi-Fi network, or by the gateway for the whole site. */
export const useBlockedSites = (ssidNumber: number | undefined): readonly L7FirewallRule[] =>
  useAppSelector((state) =>
    ssidNumber === undefined
      ? securityWebBlockingRules(state)
      : firewallLayerRulesOnSSIDsSelector(state)?.[ssidNumber],
  ) ?? none;

type Change = (rules: readonly L7FirewallRule[]) => L7FirewallRule[];

/** Changes such a list as the cloud holds it now, since every write replaces the whole of it. */
export const useChangeBlockedSites = () => {
  const actions = useActions();
  return async (ssidNumber: number | undefined, change: Change): Promise<void> => {
    if (ssidNumber === undefined) {
      const { response } = await actions.getQZLayer7FirewallRules();
      await actions.updateQZLayer7FirewallRules(change(response.rules));
    } else {
      const { response } = await actions.getSSIDLayer7FirewallRules(ssidNumber);
      await actions.updateSSIDLayer7FirewallRules(ssidNumber, change(response.rules));
    }
  };
};
