/** How hardware gets into the current site. Whatever has to be asked is handed in: nothing here needs a screen. */

import { readNow } from '@korrin/api/changes';
import { useDevices } from '@korrin/api/resources/devices';
import { deviceName } from '@korrin/domain/deviceModels';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { filterSuccessfulBatchClaimSerials } from '@korrin/domain/onboarding';
import { isApplianceBySerial } from '@korrin/domain/serials';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { sendQZFirebaseSwapEvent } from '@korrin/store/actions/analytics';
import { inBackground } from '@korrin/store/actions/cloudRequest';
import { loadNodesAndStatuses, removeDevice } from '@korrin/store/actions/devices';
import { batchClaimDevices, claimDeviceToNetwork } from '@korrin/store/actions/onboarding';
import { sendHardwareModelsToMarketo } from '@korrin/store/actions/registration';
import type { AppThunk } from '@korrin/store/hooks';
import type { ScannedHardware } from '@korrin/store/reducers/onboarding';
import { currentNetworkState, getCurrentOrganization } from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { updateDefaultVlan } from './defaultVlan';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.ADD_HARDWARE' });

interface Site {
  organizationId: string;
  networkId: string;
}

interface Gateway {
  serial: string;
  name?: string | null;
}

const currentSite = (state: RootState): Site => {
  const networkId = notifyNonOptional(
    "param 'networkId' undefined for AddHardwareScreen",
    currentNetworkState(state),
  );
  if (!networkId) throw new Error(I18n.t('SITE_EMPTY_STATE.MESSAGE'));
  return { organizationId: getCurrentOrganization(state) ?? '', networkId };
};

/** The one that the site has by now. The store's list may be old, or was never read: then a second one would come in. */
const readGateway = async (site: Site): Promise<Gateway | undefined> =>
  (await readNow(useDevices, site)).find(({ productType }) => productType === 'appliance');

const claimAndReload =
  ({ networkId }: Site, serial: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(claimDeviceToNetwork(networkId, serial));
    // The device is claimed, whether or not the list can be read right now; the hardware screens read it again.
    await dispatch(loadNodesAndStatuses(networkId)).catch(() => {});
  };

/** The old gateway goes first, since a site has no more than one, and comes back when the new one is refused. */
const swapGateway =
  (site: Site, replaced: Gateway, serial: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(removeDevice(replaced.serial, site.networkId));
    try {
      await dispatch(claimAndReload(site, serial));
    } catch (failure) {
      if (isSessionEnd(failure)) throw failure;
      try {
        await dispatch(claimAndReload(site, replaced.serial));
      } catch {
        const lost = { device_name: deviceName(replaced), serial: replaced.serial };
        throw new Error(`${failureText(failure)}\n\n${t('NEW_QZ.NOT_RESTORED', lost)}`);
      }
      throw failure;
    }
  };

/** Claims a device at once, and says whether it did: a gateway takes the place of another only when that is confirmed. */
export const claimDevice =
  (serial: string, confirmSwap: (replaced: Gateway) => Promise<boolean>): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const site = currentSite(getState());
    const isGateway = isApplianceBySerial(serial);
    inBackground(dispatch(sendHardwareModelsToMarketo()));
    const replaced = isGateway ? await readGateway(site) : undefined;
    if (replaced) {
      if (replaced.serial === serial) {
        const claimed = 'ENDPOINT_ERRORS.CLAIM_DEVICE_TO_NETWORK.DEVICE_ALREADY_CLAIMED_WITHIN_ORG';
        throw new Error(I18n.t(claimed));
      }
      if (!(await confirmSwap(replaced))) return false;
      await dispatch(swapGateway(site, replaced, serial));
      sendQZFirebaseSwapEvent(replaced.serial, serial);
      return true;
    }
    await dispatch(claimAndReload(site, serial));
    if (isGateway) inBackground(dispatch(updateDefaultVlan(site)));
    return true;
  };

/** Claims several devices together. The cloud says of each whether it came, and refuses a second gateway. */
export const claimBatch =
  (batch: ScannedHardware): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const site = currentSite(getState());
    inBackground(dispatch(sendHardwareModelsToMarketo()));
    const held = Object.keys(batch).some(isApplianceBySerial) ? await readGateway(site) : undefined;
    const { response } = await dispatch(batchClaimDevices(batch, site.networkId));
    const isFirst = !held && filterSuccessfulBatchClaimSerials(response.result).some(isApplianceBySerial);
    if (isFirst) inBackground(dispatch(updateDefaultVlan(site)));
  };
