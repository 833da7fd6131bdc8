import {
  type ApplianceL7FirewallRule,
  useApplianceL7FirewallRules,
  useChangeApplianceL7FirewallRules,
} from '@korrin/api/resources/applianceFirewall';
import { useChangeSsidL7FirewallRules, useSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import { useCurrentNetworkId } from '@korrin/store/session';

/** What was blocked in the console may be an application, a port or a range of addresses. */
export type BlockedSite = ApplianceL7FirewallRule;

/** What is blocked in one Wi-Fi network, or by the gateway for the whole site. */
export const useBlockedSites = (ssidNumber: number | undefined) => {
  const networkId = useCurrentNetworkId();
  const isGateway = ssidNumber === undefined;
  const byGateway = useApplianceL7FirewallRules({ networkId }, { enabled: isGateway });
  const inSsid = useSsidL7FirewallRules({ networkId, ssidNumber }, { enabled: !isGateway });
  return isGateway ? byGateway : inSsid;
};

type Change = (rules: readonly BlockedSite[]) => BlockedSite[];

export const useChangeBlockedSites = () => {
  // The user may be at another site before the list was read, and that one has its own.
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: changeByGateway } = useChangeApplianceL7FirewallRules();
  const { mutateAsync: changeInSsid } = useChangeSsidL7FirewallRules();
  return async (ssidNumber: number | undefined, changeRules: Change): Promise<void> => {
    const change = ({ rules }: { rules: BlockedSite[] }) => {
      // A good answer that says nothing of rules doesn't say that there are none.
      if (!Array.isArray(rules)) throw new Error();
      return { rules: changeRules(rules) };
    };
    if (ssidNumber === undefined) await changeByGateway({ networkId, change });
    else await changeInSsid({ networkId, ssidNumber, change });
  };
};
