import { fewAtATime, queryInTurn } from '@korrin/api/fewAtATime';
import { queryClient } from '@korrin/api/queries';
import { useSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import { useQueries } from '@tanstack/react-query';

interface Site {
  id: string;
  productTypes: readonly string[];
}

/** Sites without a gateway share nothing. The cloud refuses the request for them, and "Save" would wait for all its retries. */
const withGateway = (sites: readonly Site[]) =>
  sites.filter(({ productTypes }) => productTypes.includes('appliance'));

const readFew = fewAtATime();

/** Reads the subnets that the sites share, since a new VLAN must not use them. Failed requests don't prevent the new VLAN. */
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

/** `useSharedSubnets` outside of a component. Retries, since the VLAN could get the subnet of a site that wasn't read. */
export const readSharedSubnets = async (sites: readonly Site[]) => {
  const { queryKey, queryFn } = useSiteToSiteVPNSettings;
  const readings = await Promise.allSettled(
    withGateway(sites).map(({ id }) => {
      const site = { networkId: id };
      return queryClient.fetchQuery({
        queryKey: queryKey(site),
        queryFn: queryFn(site),
        retry: 3,
        // Without a connection, fail instead of waiting: the user wouldn't expect the site's addresses to change at a later time.
        networkMode: 'always',
      });
    }),
  );
  return readings.flatMap((reading) => (reading.status === 'fulfilled' ? [reading.value] : []));
};
