import { readNow } from '@korrin/api/changes';
import {
  type L3FirewallRule,
  useL3FirewallRules,
  useUpdateL3FirewallRules,
} from '@korrin/api/resources/applianceFirewall';
import { useCurrentNetworkId } from '@korrin/store/session';
import { filterDefaultRules } from './firewallRules';

/** The firewall rules of the current network, without the cloud's own. */
export const useFirewallRules = () =>
  useL3FirewallRules(
    { networkId: useCurrentNetworkId() },
    { select: ({ rules }) => filterDefaultRules(rules) },
  );

/** Changes the list as the cloud holds it now, since every write replaces the whole of it. */
export const useChangeFirewallRules = () => {
  const networkId = useCurrentNetworkId();
  const { mutateAsync } = useUpdateL3FirewallRules();
  return async (change: (rules: L3FirewallRule[]) => L3FirewallRule[]) => {
    if (!networkId) throw new Error('No current network is set');
    const { rules } = await readNow(useL3FirewallRules, { networkId });
    await mutateAsync({ networkId, params: { rules: change(filterDefaultRules(rules)) } });
  };
};
