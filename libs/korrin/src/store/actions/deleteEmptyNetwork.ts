import { workFor } from '@korrin/api/belonging';
import { refreshAfter } from '@korrin/api/queries';
import { useDeleteNetwork } from '@korrin/api/resources/organizations';
import { I18n } from '@korrin/i18n/translator';
import type { AppThunk } from '../hooks';
import { getCurrentOrganization } from '../selectors/root';
import { countDevices } from './devices';
import { deleteNetwork } from './networks';
import { fetchOrgNetworks } from './organizations';

/** Whether the site no longer exists. The cloud may have deleted it, and only the response was lost. */
const isGone =
  (networkId: string, organizationId: string | undefined): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    if (!organizationId) return false;
    const { response } = await dispatch(fetchOrgNetworks(organizationId));
    return Array.isArray(response) && !response.some(({ id }) => id === networkId);
  };

/**
 * Deletes a site that has no hardware, then refreshes the lists of sites. Rejects if the site has hardware. Also rejects if the
 * cloud can't be asked, since the store's list of hardware may be outdated or missing.
 */
export const deleteEmptyNetwork =
  (networkId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const organizationId = getCurrentOrganization(getState());
    const { isWanted } = workFor('organization');
    try {
      if ((await dispatch(countDevices(networkId))) > 0) throw new Error(I18n.t('HOME.DELETE.HAS_HARDWARE'));
      await dispatch(deleteNetwork(networkId));
    } catch (failure) {
      const hasGone = isWanted() && (await dispatch(isGone(networkId, organizationId)).catch(() => false));
      if (!hasGone) throw failure;
    }
    // The store can hold the sites of only one company. Refresh them only if the user is still in that company.
    const lists = [refreshAfter(useDeleteNetwork)];
    if (organizationId && isWanted()) lists.push(dispatch(fetchOrgNetworks(organizationId)).then(() => {}));
    await Promise.allSettled(lists);
  };
