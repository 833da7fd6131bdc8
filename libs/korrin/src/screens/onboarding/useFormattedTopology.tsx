import { type QueryCallOptions, queryClient } from '@korrin/api/queries';
import { useTopology } from '@korrin/api/resources/topology';
import { useCurrentNetworkId } from '@korrin/store/session';
import type { ComponentType } from 'react';
import { type FormattedTopology, formatTopologyData } from './topology';

export const useFormattedTopology = (
  { networkId }: { networkId?: string | null },
  options: Pick<QueryCallOptions<unknown>, 'onError'> = {},
) => useTopology({ networkId }, { ...options, select: formatTopologyData });

export interface TopologyNodesProps {
  /** Requests the topology again, since new devices in the last response may have been added to a site meanwhile. */
  fetchTopologyNodes: () => Promise<FormattedTopology['nodes']>;
}

/** Gives a screen a function that loads the nodes of the current site's topology. */
export const withTopologyNodes = <Props extends object>(
  Screen: ComponentType<Props & TopologyNodesProps>,
): ComponentType<Props> =>
  function WithTopologyNodes(props: Props) {
    const networkId = useCurrentNetworkId();
    const fetchTopologyNodes = async () => {
      if (!networkId) return {};
      const topology = await queryClient.fetchQuery({
        queryKey: useTopology.queryKey({ networkId }),
        queryFn: useTopology.queryFn({ networkId }),
      });
      return formatTopologyData(topology).nodes;
    };
    return <Screen {...props} fetchTopologyNodes={fetchTopologyNodes} />;
  };

export default useFormattedTopology;
