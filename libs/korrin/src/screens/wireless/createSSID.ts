import { inTurn } from '@korrin/api/changes';
import { useSsids } from '@korrin/api/resources/ssids';
import { IP_ASSIGNMENT, newNetworkFault, slotForNew } from '@korrin/domain/ssidHelpers';
import { getSsids, setSsid } from '@korrin/store/actions/ssids';
import type { AppThunk } from '@korrin/store/hooks';
import { hasNATRouterSelector } from '@korrin/store/selectors/devices';
import { currentNetworkState, ssidsState } from '@korrin/store/selectors/root';

/**
 * Creates a Wi-Fi network, without a password if `psk` is empty. Returns the number of its slot; rejects with a text for the
 * user. Load the site's devices first: they decide whether the site's router gives the clients their IP addresses.
 */
export const createSSID =
  (name: string, psk: string, isGuestNetwork: boolean): AppThunk<Promise<number>> =>
  async (dispatch, getState) => {
    const networkId = currentNetworkState(getState()) ?? '';
    // Read before the first request, since the user may switch to another site while it is in flight.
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
