/**
 * The cloud takes the traffic-shaping rules of a gateway, or of an SSID, as one list. Whoever changes one of them goes through
 * here: the list is read right before it is written, and nothing is written when it could not be read. `placeOf` finds a rule
 * in it that may have moved since it was shown.
 */

import { readNow } from '@korrin/api/changes';
import {
  type ApplianceTrafficShapingRules,
  useApplianceTrafficShapingRules,
  useUpdateApplianceTrafficShapingRules,
} from '@korrin/api/resources/applianceFirewall';
import {
  type SsidTrafficShapingRules,
  useSsidTrafficShapingRules,
  useUpdateSsidTrafficShapingRules,
} from '@korrin/api/resources/ssidPolicies';
import { setIdentifierOnRules } from '@korrin/domain/shapingRules';
import { useActions } from '@korrin/store/actions/index';
import type { TrafficShapingRule } from '@korrin/store/records';
import { useCurrentNetworkId } from '@korrin/store/session';

type Change<Value> = (current: Value) => Value;

/** For the newer screens: `await changeSsidRules(2, (set) => ({ ...set, rules: ... }))`. Both reject when they fail. */
export const useChangeRuleSets = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: writeGatewayRules } = useUpdateApplianceTrafficShapingRules();
  const { mutateAsync: writeSsidRules } = useUpdateSsidTrafficShapingRules();
  return {
    changeGatewayRules: async (change: Change<ApplianceTrafficShapingRules>) => {
      const current = await readNow(useApplianceTrafficShapingRules, { networkId });
      return writeGatewayRules({ networkId, rules: change(current) });
    },
    changeSsidRules: async (ssidNumber: number, change: Change<SsidTrafficShapingRules>) => {
      const current = await readNow(useSsidTrafficShapingRules, { networkId, ssidNumber });
      return writeSsidRules({ networkId, ssidNumber, rules: change(current) });
    },
  };
};

/** For the older screens, whose rules are in the store. Without an SSID's number it changes the gateway's. */
export const useChangeHeldRules = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const actions = useActions();
  return async (ssidNumber: number | undefined, change: Change<TrafficShapingRule[]>) => {
    const isGateway = ssidNumber === undefined;
    const { response } = await (isGateway
      ? actions.getQZTrafficShapingRules(networkId)
      : actions.getSSIDTrafficShapingRules(ssidNumber, networkId));
    // A good answer that says nothing of rules doesn't say that there are none.
    if (!Array.isArray(response?.rules)) throw new Error();
    const rules = change(setIdentifierOnRules(response.rules.map((rule) => ({ ...rule }))));
    await (isGateway
      ? actions.updateQZTrafficShapingRules({ rules }, networkId)
      : actions.updateSSIDTrafficShapingRules(ssidNumber, rules, networkId));
  };
};
