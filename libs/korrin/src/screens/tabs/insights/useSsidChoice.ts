import { useSsids } from '@korrin/api/resources/ssids';
import { ALL_SSIDS, useCurrentNetworkId, useHomeSSID } from '@korrin/store/session';

/**
 * Returns the Wi-Fi network whose traffic the user wants to see. If the current site has no such network, or it's disabled,
 * `picked` is `undefined`, and the traffic of all is shown.
 */
export const useSsidChoice = () => {
  const homeSSID = useHomeSSID();
  const reading = useSsids(
    { networkId: useCurrentNetworkId() },
    { select: (ssids) => ssids.filter(({ enabled }) => enabled) },
  );
  return {
    reading,
    picked: reading.data?.find(({ number }) => number === homeSSID),
    isLoading: reading.isLoading && homeSSID !== ALL_SSIDS,
  };
};
