/*
 * Words the confirmation for a change of a client's access, by the strongest effect it has:
 * blocking comes before limiting, and an access with neither gets the question for unblocking.
 */
import { type ClientAccess, isBlockedBy, isLimitedBy, scopesWhere } from '@korrin/domain/clientAccess';
import { CLIENT } from '@korrin/domain/constants';
import { andCommaSeparatedString } from '@korrin/domain/formatters';
import { getPolicyAffectedNetworkNames } from '@korrin/domain/ssidHelpers';
import { I18n } from '@korrin/i18n/translator';

interface Site {
  ssids: Parameters<typeof getPolicyAffectedNetworkNames>[0];
  gateway: Parameters<typeof getPolicyAffectedNetworkNames>[1];
}

/** Returns the question to ask before a client's access is saved, and the text of the button that saves it. */
export const accessQuestion = (access: ClientAccess, client_name: string, { ssids, gateway }: Site) => {
  const devices_word = I18n.t(CLIENT);
  // `blocked` holds a flag per SSID, so an object full of false values still means that nothing is
  // blocked. Hence the checks for a true value below.
  const { wired, ssids: blocked } = scopesWhere(access, isBlockedBy);
  const { ssids: limited } = scopesWhere(access, isLimitedBy);
  const namesOf = (scopes: typeof blocked, isWired: boolean) =>
    andCommaSeparatedString(getPolicyAffectedNetworkNames(ssids, gateway, { wired: isWired, ssids: scopes }));
  // An access that blocks SSID 1 and limits SSID 0 ends here: the question names the blocked
  // network and doesn't mention the limit.
  if (wired || Object.values(blocked).includes(true)) {
    return {
      answer: I18n.t('BLOCK_CLIENT.CONFIRM.BLOCK', { devices_word }),
      title: I18n.t('BLOCK_CLIENT.WARNING.BLOCK', { client_name, ssid_names: namesOf(blocked, wired) }),
    };
  }
  if (Object.values(limited).includes(true)) {
    // The wired network never counts as limited here, so false is passed for it.
    return {
      answer: I18n.t('THROTTLE_CLIENT.CONFIRM.LIMIT', { devices_word }),
      title: I18n.t('THROTTLE_CLIENT.WARNING.LIMIT', { client_name, ssid_names: namesOf(limited, false) }),
    };
  }
  return {
    answer: I18n.t('BLOCK_CLIENT.CONFIRM.UNBLOCK', { devices_word }),
    title: I18n.t('BLOCK_CLIENT.WARNING.UNBLOCK', { client_name }),
  };
};
