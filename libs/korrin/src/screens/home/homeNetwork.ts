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

/** Returns the next or previous Wi-Fi network that can be shown alone. Past both ends comes `MAX_SSIDS`, for all of them. */
export const stepHomeSSID = (current: number, direction: -1 | 1, slots: readonly Slot[]): number => {
  let next = nextSSID(current, direction);
  while (next !== MAX_SSIDS && !slots.some((slot) => slot.number === next && isOffered(slot))) {
    next = nextSSID(next, direction);
  }
  return next;
};

/** The Wi-Fi network whose figures the home screen shows, or all of them together. */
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
    /** Tells analytics whether the user looks at a single Wi-Fi network. Called on the way to most other screens. */
    tellNetwork: () => sendSetHomeNetworkEvent(homeSSID),
  };
};
