import { type Network, useNetwork } from '@korrin/api/resources/organizations';
import { useCurrentNetworkId } from '@korrin/store/session';

/**
 * Whether the current network has hardware of a kind. Without it the cloud has none of its settings, and whoever asked for
 * them would wait until the last try has failed.
 */
export const useHasProduct = () => {
  const network = useNetwork({ networkId: useCurrentNetworkId() });
  const hasProduct = (productType: Network['productTypes'][number]): boolean =>
    network.data?.productTypes.includes(productType) ?? network.isError;
  return { network, hasProduct };
};
