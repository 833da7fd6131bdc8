import type { Work } from '@korrin/api/belonging';
import { getNextValidIPv4Subnet } from '@korrin/domain/subnets';
import { inBackground } from '@korrin/store/actions/cloudRequest';
import { updateVlan } from '@korrin/store/actions/networks';
import type { AppThunk } from '@korrin/store/hooks';
import { getAllSiteToSiteSettings } from '@korrin/store/selectors/vpn';

const DEFAULT_VLAN = 1;

type SiteToSiteSettings = Parameters<typeof getNextValidIPv4Subnet>[0];

/** The first VLAN of a new gateway, clear of what the company's sites share. */
export const getUpdatedDefaultVLANPayload = (orgSiteToSiteSettings: SiteToSiteSettings) => {
  const { subnet, applianceIp } = getNextValidIPv4Subnet(orgSiteToSiteSettings);
  return { name: 'Default', applianceIp, subnet };
};

/**
 * Waits for the other sites' settings: chosen before them, the subnet could be one of theirs. The claim, which the work began
 * with, may have been answered after the user went to another network.
 */
export const updateDefaultVlan =
  (networkId: string, work: Work, siteToSiteSettings?: Promise<unknown>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    await siteToSiteSettings?.catch(() => {});
    if (!work.isWanted()) return;
    const payload = getUpdatedDefaultVLANPayload(getAllSiteToSiteSettings(getState()));
    inBackground(dispatch(updateVlan(DEFAULT_VLAN, payload, networkId)));
  };
