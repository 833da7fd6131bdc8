/** Identity PSKs: passwords of a Wi-Fi network for single users. */

import { readNow } from '@korrin/api/changes';
import { type SsidVariables, useIdentityPsks, useSsid } from '@korrin/api/resources/ssids';
import { ask } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.ACCESS_CONTROL.PASSWORD.CONFIG.IPSK' });

/** The `authMode` of a network that accepts only identity PSKs. */
export const IDENTITY_PSK = 'ipsk-without-radius';

const MOST_KEYS = 25;

/** Opens the form for a new identity PSK, unless the network already has the maximum. */
export const addIdentityPsk = (ipsks: readonly unknown[] = [], openForm: () => void): void => {
  if (ipsks.length < MOST_KEYS) openForm();
  else void ask(t('ERROR.LABEL'), t('ERROR.SUBLABEL'));
};

/** Throws if the network has no identity PSK, because nobody could join it. */
export const assertIdentityPsk = async (ssid: SsidVariables): Promise<void> => {
  const ipsks = await readNow(useIdentityPsks, ssid);
  if (ipsks.length === 0) throw new Error(t('NO_IPSKS'));
};

/** Returns false if the identity PSK is already deleted. Throws if it's the last one of a network that accepts nothing else. */
export const canDeleteIdentityPsk = async (ssid: SsidVariables, identityPskId: string): Promise<boolean> => {
  const [{ authMode }, ipsks] = await Promise.all([readNow(useSsid, ssid), readNow(useIdentityPsks, ssid)]);
  if (!ipsks.some(({ id }) => id === identityPskId)) return false;
  if (authMode === IDENTITY_PSK && ipsks.length === 1) throw new Error(t('NO_IPSKS'));
  return true;
};
