import { useReading } from '@korrin/components/useReading';
import { placeOf } from '@korrin/domain/sameContent';
import { removeRules, UNLIMITED } from '@korrin/domain/shapingRules';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { PER_SSID_BANDWIDTH } from '@korrin/store/selectors/networkSettings';
import { getNetworkHasAppliance } from '@korrin/store/selectors/organizations';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useChangeHeldRules } from '../shapingRules';
import { isRule, type LimitEntry } from './limitEntries';

/** Loads the usage limits of the site, or of one Wi-Fi network. */
export const useReadLimits = (ssidNumber: number | undefined) => {
  const networkId = useCurrentNetworkId() ?? '';
  const actions = useActions();
  const hasGateway = useAppSelector(getNetworkHasAppliance) !== false;
  const configured = Object.keys(useAppSelector(slimSsidsByIdSelector)).map(Number);
  const numbers = ssidNumber === undefined ? configured : [ssidNumber];
  const site = useReading(
    () =>
      Promise.all<unknown>([
        actions.getSsids(networkId),
        // Also needed for a single Wi-Fi network, since the gateway's default rules apply to it, too.
        hasGateway && actions.getQZTrafficShapingRules(),
        hasGateway && ssidNumber === undefined && actions.getQZTrafficShapingSettings(),
      ]),
    networkId,
  );
  // The requests above may add Wi-Fi networks to the store. Their rules are then loaded, too.
  const ssids = useReading(
    () => Promise.all(numbers.map((number) => actions.getSSIDTrafficShapingRules(number))),
    numbers.join(),
    numbers.length === 0,
  );
  return { hasGateway, reading: [site, ssids] };
};

export interface Deletion {
  entry: LimitEntry;
  /** The limit's index in its section of the list. */
  place: number;
  /** `undefined` for a limit of the gateway. */
  ssidNumber?: number;
}

/** Deletes one limit, and leaves the others as they are in the cloud. */
export const useDeleteLimit = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { setQZTrafficShapingSettings, setSsid } = useActions();
  const change = useChangeHeldRules();
  return ({ entry, place, ssidNumber }: Deletion): Promise<unknown> => {
    if (isRule(entry)) {
      return change(ssidNumber, (rules) => removeRules(rules, placeOf(rules, entry, place)));
    }
    if (ssidNumber === undefined) {
      return setQZTrafficShapingSettings({
        globalBandwidthLimits: { limitUp: UNLIMITED, limitDown: UNLIMITED },
      });
    }
    return setSsid(networkId, {
      number: ssidNumber,
      ...(entry.identifier === PER_SSID_BANDWIDTH
        ? { perSsidBandwidthLimitUp: UNLIMITED, perSsidBandwidthLimitDown: UNLIMITED }
        : { perClientBandwidthLimitUp: UNLIMITED, perClientBandwidthLimitDown: UNLIMITED }),
    });
  };
};
