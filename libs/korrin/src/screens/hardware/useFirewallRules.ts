import {
  type L3FirewallRule,
  useChangeL3FirewallRules,
  useL3FirewallRules,
} from '@korrin/api/resources/applianceFirewall';
import { useCurrentNetworkId } from '@korrin/store/session';
import { filterDefaultRules } from './firewallRules';

/** The firewall rules of the current site, without the cloud's default rule. */
export const useFirewallRules = () =>
  useL3FirewallRules(
    { networkId: useCurrentNetworkId() },
    { select: ({ rules }) => filterDefaultRules(rules) },
  );

/** Changes the rules of the current site. The default rule isn't sent, because the cloud adds it itself. */
export const useChangeFirewallRules = () => {
  const networkId = useCurrentNetworkId();
  const { mutateAsync } = useChangeL3FirewallRules();
  return async (change: (rules: L3FirewallRule[]) => L3FirewallRule[]) => {
    if (!networkId) throw new Error('No current network is set');
    await mutateAsync({ networkId, change: ({ rules }) => ({ rules: change(filterDefaultRules(rules)) }) });
  };
};
