/*
 * Reads which websites and services are blocked at the current site and changes those rules. The
 * reading hook merges several queries into one set of lists, the gateway's first, and passes on
 * their combined loading state. The changing hook then picks a list by the same number that the
 * reading hook gave it, where `ALL_SSIDS` stands for the gateway.
 */
import {
  type ApplianceL7FirewallRule,
  useApplianceL7FirewallRules,
  useChangeApplianceL7FirewallRules,
} from '@korrin/api/resources/applianceFirewall';
import { useChangeSsidL7FirewallRules, useSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { ALL_SSIDS, useCurrentNetworkId } from '@korrin/store/session';
import { useQueries } from '@tanstack/react-query';
import type { RuleList } from './blockedWebsites';
import { useHasProduct } from './useHasProduct';

/** Loads what is blocked at the current site: the gateway's list, then one for each Wi-Fi network. */
export const useRuleLists = () => {
  const networkId = useCurrentNetworkId();
  const { network, hasProduct } = useHasProduct();
  const gateway = useApplianceL7FirewallRules({ networkId }, { enabled: hasProduct('appliance') });
  const ssids = useConfiguredLumoSsids({ networkId });
  // Empty until the Wi-Fi networks have loaded, so no query for their rules starts before their
  // numbers are known.
  const numbers = (ssids.data ?? []).map(({ number }) => number);
  const queries = useQueries({
    queries: numbers.map((ssidNumber) => ({
      queryKey: useSsidL7FirewallRules.queryKey({ networkId, ssidNumber }),
      queryFn: useSsidL7FirewallRules.queryFn({ networkId, ssidNumber }),
    })),
  });
  const reading = [network, gateway, ssids, ...queries];
  // `useQueries` returns its results in the order of its input, so `index` pairs each number with
  // its own rules. Networks 1 and 2 give the lists `ALL_SSIDS`, 1, 2. A list that hasn't been read
  // has `rules` undefined, which differs from an empty list.
  const lists: RuleList[] = [
    { ssidNumber: ALL_SSIDS, rules: gateway.data?.rules },
    ...numbers.map((ssidNumber, index) => ({ ssidNumber, rules: queries[index]?.data?.rules })),
  ];
  return {
    lists,
    ssids: ssids.data ?? [],
    reading,
    isLoading: reading.some(({ isLoading }) => isLoading),
    isFetching: reading.some(({ isFetching }) => isFetching),
    isRefetching: reading.some(({ isRefetching }) => isRefetching),
  };
};

type Rules = readonly ApplianceL7FirewallRule[];

/** Changes one of the lists above. `change` gets the cloud's latest rules. After the last change, reload with `refreshAfter`. */
export const useChangeRuleList = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: changeGateway } = useChangeApplianceL7FirewallRules({ refreshesLater: true });
  const { mutateAsync: changeSsid } = useChangeSsidL7FirewallRules({ refreshesLater: true });
  return async (ssidNumber: number, change: (rules: Rules) => Rules): Promise<void> => {
    // Adapts `change`, which works on bare rules, to the object with `rules` that both mutations
    // exchange. The spread makes a writable array of the readonly result.
    const changed = ({ rules }: { rules: Rules }) => ({ rules: [...change(rules)] });
    await (ssidNumber === ALL_SSIDS
      ? changeGateway({ networkId, change: changed })
      : changeSsid({ networkId, ssidNumber, change: changed }));
  };
};
