import { workFor } from '@korrin/api/belonging';
import { refreshAfter } from '@korrin/api/queries';
import { useDeleteNetwork } from '@korrin/api/resources/organizations';
import { I18n } from '@korrin/i18n/translator';
import type { AppThunk } from '../hooks';
import { getCurrentOrganization } from '../selectors/root';
import { countDevices } from './devices';
import { deleteNetwork } from './networks';
import { fetchOrgNetworks } from './organizations';

/** A site that is gone counts as deleted: the answer of an earlier try may have been lost. */
const isGone =
  (networkId: string, organizationId: string | undefined): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    if (!organizationId) return false;
    const { response } = await dispatch(fetchOrgNetworks(organizationId));
    return Array.isArray(response) && !response.some(({ id }) => id === networkId);
  };

/**
 * Deletes a site that has no hardware, and reads the lists of sites again. Fails with the reason when there is some, and when
 * nobody can say: what the store holds may be old, or was never read.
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
    // The store has room for the sites of one company.
    const lists = [refreshAfter(useDeleteNetwork)];
    if (organizationId && isWanted()) lists.push(dispatch(fetchOrgNetworks(organizationId)).then(() => {}));
    await Promise.allSettled(lists);
  };
