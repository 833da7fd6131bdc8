import { type Network, useNetwork } from '@korrin/api/resources/organizations';
import { useCurrentNetworkId } from '@korrin/store/session';

/**
 * Whether the current site has hardware of a kind. Without it, the cloud has no settings for that hardware, and a query for them
 * would fail only after its last retry.
 */
export const useHasProduct = () => {
  const network = useNetwork({ networkId: useCurrentNetworkId() });
  const hasProduct = (productType: Network['productTypes'][number]): boolean =>
    network.data?.productTypes.includes(productType) ?? network.isError;
  return { network, hasProduct };
};
