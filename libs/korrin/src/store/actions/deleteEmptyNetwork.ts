import { workFor } from '@korrin/api/belonging';
import { refreshAfter } from '@korrin/api/queries';
import { useDeleteNetwork } from '@korrin/api/resources/organizations';
import { I18n } from '@korrin/i18n/translator';
import type { AppThunk } from '../hooks';
import { getCurrentOrganization } from '../selectors/root';
import { countDevices } from './devices';
import { deleteNetwork } from './networks';
import { fetchOrgNetworks } from './organizations';

/**
 * Deletes a site that has no hardware, and reads the lists of sites again. Fails with the reason when there is some, and when
 * nobody can say: what the store holds may be old, or was never read.
 */
export const deleteEmptyNetwork =
  (networkId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const organizationId = getCurrentOrganization(getState());
    const { isWanted } = workFor('organization');
    if ((await dispatch(countDevices(networkId))) > 0) throw new Error(I18n.t('HOME.DELETE.HAS_HARDWARE'));
    await dispatch(deleteNetwork(networkId));
    // The store has room for the sites of one company.
    const lists = [refreshAfter(useDeleteNetwork)];
    if (organizationId && isWanted()) lists.push(dispatch(fetchOrgNetworks(organizationId)).then(() => {}));
    await Promise.allSettled(lists);
  };
