import type { Admin } from '@korrin/api/resources/admins';
import { useActions } from '@korrin/store/actions/index';
import { validatedTavrinRequest } from '@korrin/store/actions/support';
import { useUnsubscribed } from '@korrin/store/alertSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { z } from 'zod';

export const LumoAccountSchema = z.unknown().describe('LumoAccountSchema');

/** Lets the cloud send a link to the new address. The address changes when the user opens the link. */
export const useUpdateLumoAccount = () => (email: string) =>
  validatedTavrinRequest(LumoAccountSchema, 'POST', '/lumo/update_account', {
    body: JSON.stringify({ email }),
  });

/**
 * Asks the cloud to change the email address that the user signs in with. The old address gets no more alerts of the current
 * site, and the session ends. If the cloud refuses the new address, the old one gets its alerts again.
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
