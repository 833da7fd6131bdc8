/** Claims hardware, which adds it to a site. Callers pass in the functions that ask the user, so nothing here needs a screen. */

import { readNow } from '@korrin/api/changes';
import { type Device, useDevices } from '@korrin/api/resources/devices';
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

const currentSite = (state: RootState, ownNetworkId = currentNetworkState(state)): Site => {
  const networkId = notifyNonOptional("param 'networkId' undefined for AddHardwareScreen", ownNetworkId);
  if (!networkId) throw new Error(I18n.t('SITE_EMPTY_STATE.MESSAGE'));
  return { organizationId: getCurrentOrganization(state) ?? '', networkId };
};

/** Reads the site's devices from the cloud. The store's list may be old or empty, and the site must not get a second gateway. */
const readDevices = (site: Site) => readNow(useDevices, site);
const isGateway = ({ productType }: Pick<Device, 'productType'>) => productType === 'appliance';

/** Claims that seem to have failed. If only the response was lost, the cloud has carried them out. */
const unanswered = new Set<string>();
const claimId = ({ networkId }: Site, serial: string) => `${networkId} ${serial}`;

const reload =
  ({ networkId }: Site): AppThunk<Promise<unknown>> =>
  (dispatch) =>
    // The device is claimed even if the list can't be loaded now. The hardware screens load it again.
    dispatch(loadNodesAndStatuses(networkId)).catch(() => {});

/** Claims a device that the site doesn't have yet, and loads the site's hardware again. */
const claimAndReload =
  (site: Site, serial: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(claimDeviceToNetwork(site.networkId, serial));
    } catch (failure) {
      if (isSessionEnd(failure)) throw failure;
      unanswered.add(claimId(site, serial));
      const devices = await readDevices(site).catch(() => []);
      if (!devices.some((device) => device.serial === serial)) throw failure;
    }
    unanswered.delete(claimId(site, serial));
    await dispatch(reload(site));
  };

/** Replaces the site's only gateway: removes the old one first, and restores it if the cloud refuses the new one. */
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

/** Claims a device. Returns false if it would replace the site's gateway, and the user didn't confirm that. */
export const claimDevice =
  (serial: string, confirmSwap: (replaced: Gateway) => Promise<boolean>): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const site = currentSite(getState());
    inBackground(dispatch(sendHardwareModelsToMarketo()));
    const devices = await readDevices(site);
    const isHere = devices.some((device) => device.serial === serial);
    if (isHere && !unanswered.delete(claimId(site, serial))) {
      throw new Error(I18n.t('ENDPOINT_ERRORS.CLAIM_DEVICE_TO_NETWORK.DEVICE_ALREADY_CLAIMED_WITHIN_ORG'));
    }
    const replaced = !isHere && isApplianceBySerial(serial) ? devices.find(isGateway) : undefined;
    if (replaced) {
      if (!(await confirmSwap(replaced))) return false;
      await dispatch(swapGateway(site, replaced, serial));
      sendQZFirebaseSwapEvent(replaced.serial, serial);
      return true;
    }
    await dispatch(isHere ? reload(site) : claimAndReload(site, serial));
    if (isApplianceBySerial(serial)) inBackground(dispatch(updateDefaultVlan(site)));
    return true;
  };

/** Claims several devices together. The cloud reports the result for each device, and refuses a second gateway. */
export const claimBatch =
  (batch: ScannedHardware, networkId?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const site = currentSite(getState(), networkId);
    inBackground(dispatch(sendHardwareModelsToMarketo()));
    const devices = await readDevices(site);
    const here = devices.map(({ serial }) => serial);
    const serials = Object.keys(batch);
    const claimedBefore = serials.filter(
      (serial) => here.includes(serial) && unanswered.has(claimId(site, serial)),
    );
    for (const serial of serials) if (!here.includes(serial)) unanswered.add(claimId(site, serial));
    const { response } = await dispatch(batchClaimDevices(batch, site.networkId, claimedBefore));
    for (const serial of serials) unanswered.delete(claimId(site, serial));
    const hadGateway = devices.some((device) => isGateway(device) && !claimedBefore.includes(device.serial));
    const hasGateway = filterSuccessfulBatchClaimSerials(response.result).some(isApplianceBySerial);
    if (hasGateway && !hadGateway) inBackground(dispatch(updateDefaultVlan(site)));
  };
