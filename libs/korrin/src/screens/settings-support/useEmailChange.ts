import type { Admin } from '@korrin/api/resources/admins';
import { useActions } from '@korrin/store/actions/index';
import { validatedTavrinRequest } from '@korrin/store/actions/support';
import { useUnsubscribed } from '@korrin/store/alertSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { z } from 'zod';

export const LumoAccountSchema = z.unknown().describe('LumoAccountSchema');

/** Has the cloud send a link to the new address, which counts once the link has been opened. */
export const useUpdateLumoAccount = () => (email: string) =>
  validatedTavrinRequest(LumoAccountSchema, 'POST', '/lumo/update_account', {
    body: JSON.stringify({ email }),
  });

/**
 * Changes the address that somebody signs in with: it gets no more alerts of the current network, and the session ends. When
 * the cloud refuses the new address, the alerts go to the old one again.
 */
export const useEmailChange = (admin: Admin | undefined) => {
  const networkId = useCurrentNetworkId();
  const whileUnsubscribed = useUnsubscribed();
  const updateAccount = useUpdateLumoAccount();
  const { logoutUser } = useActions();

  return async (email: string): Promise<void> => {
    await whileUnsubscribed(networkId, admin, () => updateAccount(email));
    await logoutUser();
  };
};
