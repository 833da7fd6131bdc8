import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { L7FirewallRule } from '@korrin/store/records';
import { securityWebBlockingRules } from '@korrin/store/selectors/networkSettings';
import { firewallLayerRulesOnSSIDsSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';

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
  // The user may be at another site before the list was read, and that one has its own.
  const networkId = useCurrentNetworkId() ?? '';
  const actions = useActions();
  return async (ssidNumber: number | undefined, change: Change): Promise<void> => {
    const isGateway = ssidNumber === undefined;
    const { response } = await (isGateway
      ? actions.getQZLayer7FirewallRules(networkId)
      : actions.getSSIDLayer7FirewallRules(ssidNumber, networkId));
    // A good answer that says nothing of rules doesn't say that there are none.
    if (!Array.isArray(response?.rules)) throw new Error();
    const rules = change(response.rules);
    await (isGateway
      ? actions.updateQZLayer7FirewallRules(rules, networkId)
      : actions.updateSSIDLayer7FirewallRules(ssidNumber, rules, networkId));
  };
};
