import { MAX_SSIDS } from '@korrin/domain/constants';
import { isAllSSIDs } from '@korrin/domain/homeSsid';
import { nextSSID } from '@korrin/domain/ssidHelpers';
import { sendSetHomeNetworkEvent } from '@korrin/store/actions/analytics';
import { useAppSelector } from '@korrin/store/hooks';
import { homeSSIDState } from '@korrin/store/selectors/preferences';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';

interface Slot {
  number: number;
  configured?: boolean;
  enabled?: boolean;
}

const isOffered = ({ configured, enabled }: Slot): boolean => Boolean(configured && enabled);

export const hasOfferedSlot = (slots: readonly Slot[]): boolean => slots.some(isOffered);

/** The next network that can be looked at alone, or all of them together when none lies before that. */
export const stepHomeSSID = (current: number, direction: -1 | 1, slots: readonly Slot[]): number => {
  let next = nextSSID(current, direction);
  while (next !== MAX_SSIDS && !slots.some((slot) => slot.number === next && isOffered(slot))) {
    next = nextSSID(next, direction);
  }
  return next;
};

/** The networks whose figures the home screen shows: one SSID, or all together. */
export const useHomeNetwork = () => {
  const stored = useAppSelector(homeSSIDState);
  const slots = useAppSelector(slimSsidsSelector);
  const showingAllNetworks = isAllSSIDs(stored);
  const homeSSID = showingAllNetworks ? MAX_SSIDS : stored;
  return {
    homeSSID,
    showingAllNetworks,
    slots,
    slot: slots.find(({ number }) => number === homeSSID),
    /** Called when the home screen leads elsewhere: counts how many look at one network alone. */
    tellNetwork: () => sendSetHomeNetworkEvent(homeSSID),
  };
};
