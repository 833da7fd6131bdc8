import { inTurn } from '@korrin/api/changes';
import { useSsids } from '@korrin/api/resources/ssids';
import { IP_ASSIGNMENT, newNetworkFault, slotForNew } from '@korrin/domain/ssidHelpers';
import { getSsids, setSsid } from '@korrin/store/actions/ssids';
import type { AppThunk } from '@korrin/store/hooks';
import { hasNATRouterSelector } from '@korrin/store/selectors/devices';
import { currentNetworkState, ssidsState } from '@korrin/store/selectors/root';

/**
 * Makes a Wi-Fi network of the first free slot, open when there is no password. Gives the slot's number; rejects with a text
 * for the user. Whether its clients get addresses from the site's router hangs on the devices that the store knows.
 */
export const createSSID =
  (name: string, psk: string, isGuestNetwork: boolean): AppThunk<Promise<number>> =>
  async (dispatch, getState) => {
    const networkId = currentNetworkState(getState()) ?? '';
    // Another site may be the current one by the time that the slots are known.
    const mustHaveNAT = !hasNATRouterSelector(getState());
    return inTurn(useSsids, networkId, async () => {
      // A slot that was free a while ago may hold a colleague's network by now.
      await dispatch(getSsids(networkId));
      const wanted = {
        name,
        authMode: psk ? 'psk' : 'open',
        enabled: true,
        isGuestNetwork,
        ipAssignmentMode: isGuestNetwork || mustHaveNAT ? IP_ASSIGNMENT.NAT : IP_ASSIGNMENT.BRIDGE,
        ...(mustHaveNAT && !isGuestNetwork && { c2cEnabled: true }),
        ...(psk && { psk, encryptionMode: 'wpa' as const }),
      } as const;
      const ssids = ssidsState(getState())[networkId]?.wireless ?? [];
      const number = slotForNew(ssids, wanted);
      const fault = newNetworkFault(ssids, number, wanted);
      if (fault) throw new Error(fault);
      await dispatch(setSsid(networkId, { number, ...wanted }));
      return number;
    });
  };
