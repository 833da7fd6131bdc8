import type { Admin } from '@korrin/api/resources/admins';
import type { AlertSettingsItem } from '@korrin/api/resources/alerts';
import { unsubscribeAdminFromAllAlerts } from '@korrin/domain/alertSettings';
import { useActions } from '@korrin/store/actions/index';
import { validatedTavrinRequest } from '@korrin/store/actions/support';
import { type AlertChange, useChangeAlertSettings } from '@korrin/store/alertSettings';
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
  const { mutateAsync: changeAlerts } = useChangeAlertSettings();
  const updateAccount = useUpdateLumoAccount();
  const { logoutUser } = useActions();

  return async (email: string): Promise<void> => {
    let former: readonly AlertSettingsItem[] = [];
    const unsubscribe: AlertChange = (alerts) => {
      if (alerts.length === 0) return alerts;
      // Whoever isn't known can't be taken off the alerts, which would go on to an address without an account.
      if (!admin) throw new Error();
      const left = unsubscribeAdminFromAllAlerts(admin, alerts);
      former = alerts.filter((alert) => !left.includes(alert));
      return left;
    };
    const restore: AlertChange = (alerts) =>
      alerts.map((alert) => former.find(({ type }) => type === alert.type) ?? alert);

    if (networkId) await changeAlerts({ networkId, change: unsubscribe });
    try {
      await updateAccount(email);
    } catch (failure) {
      // The first failure is the one to tell.
      if (former.length > 0) await changeAlerts({ networkId, change: restore }).catch(() => undefined);
      throw failure;
    }
    await logoutUser();
  };
};
