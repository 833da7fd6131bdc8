/**
 * The cloud takes the traffic-shaping rules of a gateway, or of an SSID, as one list. To change a rule, pass a change to the
 * functions below: they load the list right before they save it, and save nothing if it couldn't be loaded. In a change,
 * `placeOf` from `domain/sameContent` finds a rule that may have moved since it was shown.
 */

import { inTurn } from '@korrin/api/changes';
import {
  type ApplianceTrafficShapingRules,
  useApplianceTrafficShapingRules,
  useChangeApplianceTrafficShapingRules,
} from '@korrin/api/resources/applianceFirewall';
import {
  type SsidTrafficShapingRules,
  useChangeSsidTrafficShapingRules,
  useSsidTrafficShapingRules,
} from '@korrin/api/resources/ssidPolicies';
import { refuseDeletedSsid } from '@korrin/api/resources/ssids';
import { setIdentifierOnRules } from '@korrin/domain/shapingRules';
import { useActions } from '@korrin/store/actions/index';
import type { TrafficShapingRule } from '@korrin/store/records';
import { useCurrentNetworkId } from '@korrin/store/session';

type Change<Value> = (current: Value) => Value;

/** For the newer screens: `await changeSsidRules(2, (set) => ({ ...set, rules: ... }))`. The functions reject if they fail. */
export const useChangeRuleSets = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const gateway = useChangeApplianceTrafficShapingRules();
  const ssid = useChangeSsidTrafficShapingRules();
  return {
    changeGatewayRules: (change: Change<ApplianceTrafficShapingRules>) =>
      gateway.mutateAsync({ networkId, change }),
    changeSsidRules: (ssidNumber: number, change: Change<SsidTrafficShapingRules>) =>
      ssid.mutateAsync({ networkId, ssidNumber, change }),
  };
};

/** For the older screens, whose rules are in the store. Without an `ssidNumber`, changes the gateway's rules. */
export const useChangeHeldRules = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const actions = useActions();
  return (ssidNumber: number | undefined, change: Change<TrafficShapingRule[]>): Promise<void> => {
    const isGateway = ssidNumber === undefined;
    return inTurn(
      isGateway ? useApplianceTrafficShapingRules : useSsidTrafficShapingRules,
      networkId,
      async () => {
        const { response } = await (isGateway
          ? actions.getQZTrafficShapingRules(networkId)
          : actions.getSSIDTrafficShapingRules(ssidNumber, networkId));
        // A successful response without `rules` doesn't mean that there are no rules.
        if (!Array.isArray(response?.rules)) throw new Error();
        const rules = change(setIdentifierOnRules(response.rules.map((rule) => ({ ...rule }))));
        if (!isGateway) await refuseDeletedSsid({ networkId, ssidNumber });
        await (isGateway
          ? actions.updateQZTrafficShapingRules({ rules }, networkId)
          : actions.updateSSIDTrafficShapingRules(ssidNumber, rules, networkId));
      },
    );
  };
};
