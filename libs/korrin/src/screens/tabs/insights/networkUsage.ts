/*
 * Turns the usage blocks of a site into chart rows, totals and an average. The site's record
 * supplies the `eid` for the usage request, and the picked SSID narrows that request when the
 * caller names no site.
 */
import { type NetworkUsageblocks, useNetworkUsageblocks } from '@korrin/api/resources/clients';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import {
  ALL_SSIDS,
  useCurrentNetworkId,
  useCurrentOrganizationId,
  useGlobalTimespan,
} from '@korrin/store/session';
import { useSsidChoice } from './useSsidChoice';

const summarizeUsage = ({ netuseblocks }: NetworkUsageblocks) => {
  const rows = netuseblocks.map(([time, received, sent]) => ({
    timestamp: time * MS_IN_A_SECOND,
    received,
    sent,
  }));
  const download = rows.reduce((sum, { received }) => sum + received, 0);
  const upload = rows.reduce((sum, { sent }) => sum + sent, 0);
  // The average is per block and counts both directions: blocks of 100 + 20 and 60 + 20 give 200 /
  // 2 = 100. Without blocks, `rows.length &&` yields 0 instead of 0 / 0.
  return { rows, download, upload, average: rows.length && (download + upload) / rows.length };
};

const nothing: ReturnType<typeof summarizeUsage> = { rows: [], download: 0, upload: 0, average: 0 };

/** Returns the traffic of a site. Without its id: of the current site, or of the SSID that the user has picked there. */
export const useNetworkUsage = (networkId?: string) => {
  const currentNetworkId = useCurrentNetworkId();
  const network = useOrgNetwork({
    organizationId: useCurrentOrganizationId(),
    networkId: networkId ?? currentNetworkId,
  });
  const { picked, isLoading } = useSsidChoice();
  // The pick belongs to the current site, so a named site doesn't wait for it. Otherwise, the
  // traffic of all SSIDs would be requested first, and then that of the picked one.
  const isAwaited = !networkId && isLoading;
  const usage = useNetworkUsageblocks(
    {
      encryptedNetworkId: network.data?.eid,
      timespan: useGlobalTimespan(),
      ssid: networkId ? ALL_SSIDS : (picked?.number ?? ALL_SSIDS),
    },
    { select: summarizeUsage, enabled: !isAwaited },
  );
  return {
    usage: usage.data ?? nothing,
    reading: [network, usage],
    isLoading: isAwaited || network.isLoading || usage.isLoading,
    isRefetching: usage.isRefetching,
    refetch: usage.refetch,
  };
};
