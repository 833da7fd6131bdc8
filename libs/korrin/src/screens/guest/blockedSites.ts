import {
  type ApplianceL7FirewallRule,
  useApplianceL7FirewallRules,
  useChangeApplianceL7FirewallRules,
} from '@korrin/api/resources/applianceFirewall';
import { useChangeSsidL7FirewallRules, useSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import { useCurrentNetworkId } from '@korrin/store/session';

/** A rule that blocks a website or, if it was made in the console, an application, a port or a range of addresses. */
export type BlockedSite = ApplianceL7FirewallRule;

/** Reads what is blocked in one Wi-Fi network. Without a number, reads what the gateway blocks in the whole site. */
export const useBlockedSites = (ssidNumber: number | undefined) => {
  const networkId = useCurrentNetworkId();
  const isGateway = ssidNumber === undefined;
  const byGateway = useApplianceL7FirewallRules({ networkId }, { enabled: isGateway });
  const inSsid = useSsidL7FirewallRules({ networkId, ssidNumber }, { enabled: !isGateway });
  return isGateway ? byGateway : inSsid;
};

type Change = (rules: readonly BlockedSite[]) => BlockedSite[];

export const useChangeBlockedSites = () => {
  // Changes apply to this site, even if the user switches to another site while the list is loading.
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: changeByGateway } = useChangeApplianceL7FirewallRules();
  const { mutateAsync: changeInSsid } = useChangeSsidL7FirewallRules();
  return async (ssidNumber: number | undefined, changeRules: Change): Promise<void> => {
    const change = ({ rules }: { rules: BlockedSite[] }) => {
      // A successful response without `rules` doesn't mean that there are no rules, so don't write the list.
      if (!Array.isArray(rules)) throw new Error();
      return { rules: changeRules(rules) };
    };
    if (ssidNumber === undefined) await changeByGateway({ networkId, change });
    else await changeInSsid({ networkId, ssidNumber, change });
  };
};
