import { type Network, useNetwork } from '@korrin/api/resources/organizations';
import { useCurrentNetworkId } from '@korrin/store/session';

/**
 * `hasProduct` is true if the current site has hardware of that kind, or couldn't be loaded. The cloud has no settings for
 * missing hardware, and a query for them would fail only after its last retry.
 */
export const useHasProduct = () => {
  const network = useNetwork({ networkId: useCurrentNetworkId() });
  const hasProduct = (productType: Network['productTypes'][number]): boolean =>
    network.data?.productTypes.includes(productType) ?? network.isError;
  return { network, hasProduct };
};
