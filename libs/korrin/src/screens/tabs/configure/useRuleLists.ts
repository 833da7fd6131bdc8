import { readNow } from '@korrin/api/changes';
import {
  type ApplianceL7FirewallRule,
  useApplianceL7FirewallRules,
  useSetApplianceL7FirewallRules,
} from '@korrin/api/resources/applianceFirewall';
import { useSetSsidL7FirewallRules, useSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { isSameContent } from '@korrin/domain/sameContent';
import { ALL_SSIDS, useCurrentNetworkId } from '@korrin/store/session';
import { useQueries } from '@tanstack/react-query';
import type { RuleList } from './blockedWebsites';
import { useHasProduct } from './useHasProduct';

/** What nobody in the current network may reach: the gateway's list, then one for each Wi-Fi network. */
export const useRuleLists = () => {
  const networkId = useCurrentNetworkId();
  const { network, hasProduct } = useHasProduct();
  const gateway = useApplianceL7FirewallRules({ networkId }, { enabled: hasProduct('appliance') });
  const ssids = useConfiguredLumoSsids({ networkId });
  const numbers = (ssids.data ?? []).map(({ number }) => number);
  const queries = useQueries({
    queries: numbers.map((ssidNumber) => ({
      queryKey: useSsidL7FirewallRules.queryKey({ networkId, ssidNumber }),
      queryFn: useSsidL7FirewallRules.queryFn({ networkId, ssidNumber }),
    })),
  });
  const all = [network, gateway, ssids, ...queries];
  const lists: RuleList[] = [
    { ssidNumber: ALL_SSIDS, rules: gateway.data?.rules },
    ...numbers.map((ssidNumber, index) => ({ ssidNumber, rules: queries[index]?.data?.rules })),
  ];
  return {
    lists,
    ssids: ssids.data ?? [],
    isLoading: all.some(({ isLoading }) => isLoading),
    isFetching: all.some(({ isFetching }) => isFetching),
    isRefetching: all.some(({ isRefetching }) => isRefetching),
    error: all.find(({ error }) => error)?.error,
  };
};

type Rules = readonly ApplianceL7FirewallRule[];

/**
 * Changes such a list as the cloud holds it now, since every write replaces the whole of it. Without a change nothing is
 * written, and neither when the list can't be read. Follow the last write with `refreshAfter`.
 */
export const useChangeRuleList = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: writeGateway } = useSetApplianceL7FirewallRules({ refreshesLater: true });
  const { mutateAsync: writeSsid } = useSetSsidL7FirewallRules({ refreshesLater: true });
  return async (ssidNumber: number, change: (rules: Rules) => Rules): Promise<void> => {
    const isGateway = ssidNumber === ALL_SSIDS;
    const { rules: current } = await (isGateway
      ? readNow(useApplianceL7FirewallRules, { networkId })
      : readNow(useSsidL7FirewallRules, { networkId, ssidNumber }));
    const rules = [...change(current)];
    if (isSameContent(rules, current)) return;
    await (isGateway ? writeGateway({ networkId, rules }) : writeSsid({ networkId, ssidNumber, rules }));
  };
};
