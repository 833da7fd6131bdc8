import { useSsids } from '@korrin/api/resources/ssids';
import { ALL_SSIDS, useCurrentNetworkId, useHomeSSID } from '@korrin/store/session';

/**
 * The Wi-Fi network whose traffic the user has picked, among those that are on. Where the site lacks it, as after a move to
 * another site, the traffic of all is shown.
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
