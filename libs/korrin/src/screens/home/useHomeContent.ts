import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useAppSelector } from '@korrin/store/hooks';
import { areDevicesRead, devicesSelector } from '@korrin/store/selectors/devices';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';

/** What the home screen shows. "unread" means that the sites or the hardware of the current site couldn't be loaded. */
export type HomeContent = 'cards' | 'noHardware' | 'noSite' | 'unread';

export const useHomeContent = (isLoading: boolean): HomeContent => {
  const organizationId = useCurrentOrganizationId();
  const hasSite = Boolean(useCurrentNetworkId());
  const hasDevices = useAppSelector((state) => devicesSelector(state).length > 0);
  const isRead = useAppSelector(areDevicesRead);
  const sites = useOrgNetworks({ organizationId }, { enabled: !hasSite && Boolean(organizationId) });
  if (isLoading || sites.isLoading || hasDevices) return 'cards';
  if (hasSite) return isRead ? 'noHardware' : 'unread';
  return sites.data?.length === 0 ? 'noSite' : 'unread';
};
