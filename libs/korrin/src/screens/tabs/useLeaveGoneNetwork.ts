import { workFor } from '@korrin/api/belonging';
import { readNow } from '@korrin/api/changes';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useActions } from '@korrin/store/actions/index';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useEffect } from 'react';

/** Switches to all sites when another administrator has deleted the current one. */
export const useLeaveGoneNetwork = (): void => {
  const { setCurrentNetwork } = useActions();
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const { data: networks } = useOrgNetworks({ organizationId });
  const isMissing = Boolean(networkId && networks && !networks.some(({ id }) => id === networkId));

  useEffect(() => {
    if (!isMissing || !organizationId) return;
    const { isWanted } = workFor('network');
    // The cached list may be older than the site, so request the list again.
    readNow(useOrgNetworks, { organizationId }).then(
      (current) => {
        if (isWanted() && !current.some(({ id }) => id === networkId)) setCurrentNetwork(null);
      },
      // Without a response, the current site stays the same.
      () => {},
    );
  }, [isMissing, organizationId, networkId, setCurrentNetwork]);
};
