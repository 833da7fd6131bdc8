/** The passwords of a Wi-Fi network that belong to one person each. */

import { readNow } from '@korrin/api/changes';
import { type SsidVariables, useIdentityPsks, useSsid } from '@korrin/api/resources/ssids';
import { ask } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.ACCESS_CONTROL.PASSWORD.CONFIG.IPSK' });

/** The `authMode` of a network where only they let people in. */
export const IDENTITY_PSK = 'ipsk-without-radius';

const MOST_KEYS = 25;

/** Opens the form for another one, unless the network has as many as it may. */
export const addIdentityPsk = (ipsks: readonly unknown[] = [], openForm: () => void): void => {
  if (ipsks.length < MOST_KEYS) openForm();
  else void ask(t('ERROR.LABEL'), t('ERROR.SUBLABEL'));
};

/** Without any, nobody would get into the network. */
export const assertIdentityPsk = async (ssid: SsidVariables): Promise<void> => {
  const ipsks = await readNow(useIdentityPsks, ssid);
  if (ipsks.length === 0) throw new Error(t('NO_IPSKS'));
};

/** Whether there still is such a one to be deleted. The last one has to stay where only they let people in. */
export const canDeleteIdentityPsk = async (ssid: SsidVariables, identityPskId: string): Promise<boolean> => {
  const [{ authMode }, ipsks] = await Promise.all([readNow(useSsid, ssid), readNow(useIdentityPsks, ssid)]);
  if (!ipsks.some(({ id }) => id === identityPskId)) return false;
  if (authMode === IDENTITY_PSK && ipsks.length === 1) throw new Error(t('NO_IPSKS'));
  return true;
};
