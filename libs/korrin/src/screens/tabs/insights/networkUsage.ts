import { type NetworkUsageblocks, useNetworkUsageblocks } from '@korrin/api/resources/clients';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import {
  useCurrentNetworkId,
  useCurrentOrganizationId,
  useGlobalTimespan,
  useHomeSSID,
} from '@korrin/store/session';

const summarizeUsage = ({ netuseblocks }: NetworkUsageblocks) => {
  const rows = netuseblocks.map(([time, received, sent]) => ({
    timestamp: time * MS_IN_A_SECOND,
    received,
    sent,
  }));
  const download = rows.reduce((sum, { received }) => sum + received, 0);
  const upload = rows.reduce((sum, { sent }) => sum + sent, 0);
  return { rows, download, upload, average: rows.length && (download + upload) / rows.length };
};

const nothing: ReturnType<typeof summarizeUsage> = { rows: [], download: 0, upload: 0, average: 0 };

/** The traffic of a network, by default of the current one, in the Wi-Fi network that the user has picked. */
export const useNetworkUsage = (networkId?: string) => {
  const currentNetworkId = useCurrentNetworkId();
  const network = useOrgNetwork({
    organizationId: useCurrentOrganizationId(),
    networkId: networkId ?? currentNetworkId,
  });
  const { data, isLoading, isRefetching, refetch } = useNetworkUsageblocks(
    { encryptedNetworkId: network.data?.eid, timespan: useGlobalTimespan(), ssid: useHomeSSID() },
    { select: summarizeUsage },
  );
  return { usage: data ?? nothing, isLoading: network.isLoading || isLoading, isRefetching, refetch };
};
