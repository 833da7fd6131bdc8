import { fewAtATime, queryInTurn } from '@korrin/api/fewAtATime';
import { queryClient } from '@korrin/api/queries';
import { useSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import { useQueries } from '@tanstack/react-query';

interface Site {
  id: string;
  productTypes: readonly string[];
}

/** The others share nothing and refuse to answer, for which a "Save" would wait until the last try has failed. */
const withGateway = (sites: readonly Site[]) =>
  sites.filter(({ productTypes }) => productTypes.includes('appliance'));

const readFew = fewAtATime();

/** What the sites share with each other, for a new VLAN. One that doesn't answer keeps none from being made. */
export const useSharedSubnets = (sites: readonly Site[]) => {
  const queries = useQueries({
    queries: withGateway(sites).map(({ id }) =>
      queryInTurn(readFew, useSiteToSiteVPNSettings, { networkId: id }),
    ),
  });
  return {
    settings: queries.flatMap(({ data }) => data ?? []),
    readings: queries.map(({ isLoading, refetch }) => ({
      isSuccess: !isLoading,
      isFetching: isLoading,
      error: null,
      refetch,
    })),
  };
};

/** The same without a screen. Nobody waits for it, and a site that is missed may have the same addresses. */
export const readSharedSubnets = async (sites: readonly Site[]) => {
  const { queryKey, queryFn } = useSiteToSiteVPNSettings;
  const readings = await Promise.allSettled(
    withGateway(sites).map(({ id }) => {
      const site = { networkId: id };
      return queryClient.fetchQuery({
        queryKey: queryKey(site),
        queryFn: queryFn(site),
        retry: 3,
        // Without a connection it fails, too: later on nobody expects the VLAN to move.
        networkMode: 'always',
      });
    }),
  );
  return readings.flatMap((reading) => (reading.status === 'fulfilled' ? [reading.value] : []));
};
