/**
 * The cloud takes the traffic-shaping rules of a gateway, or of an SSID, as one list. Whoever changes one of them goes through
 * here and hands in the change: the list is read right before it is written, and nothing is written when it could not be read.
 * `placeOf` finds a rule in it that may have moved since it was shown.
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

/** For the newer screens: `await changeSsidRules(2, (set) => ({ ...set, rules: ... }))`. Both reject when they fail. */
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

/** For the older screens, whose rules are in the store. Without an SSID's number it changes the gateway's. */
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
        // A good answer that says nothing of rules doesn't say that there are none.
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
