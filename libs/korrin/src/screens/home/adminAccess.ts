import { showAlert, showFailure } from '@korrin/domain/dialogs';
import { OrgAccess } from '@korrin/domain/enums';
import { isRecord, isString } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'ADMINISTRATOR_SCREEN' });

const wordsOf = (text: string): string[] =>
  text
    .replace(/([a-z])([A-Z])/g, '$1 $2')
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean);

/** Converts an access right of the cloud for display: "read-only" becomes "Read Only". */
export const normalizeToDisplayAccess = (access: string): string =>
  wordsOf(access)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

/** Converts a displayed access right for the cloud: "Read Only" becomes "read-only". */
export const normalizeToRequestAccess = (access: string): string => wordsOf(access).join('-').toLowerCase();

export interface NetworkAccess {
  id?: string;
  access?: string;
}

/** The entries of the first list that the second lacks. */
export const filterNetworks = <Entry extends NetworkAccess>(
  networks: readonly Entry[],
  others: readonly NetworkAccess[],
): Entry[] =>
  networks.filter(({ id, access }) => !others.some((other) => other.id === id && other.access === access));

export const filterNetworksPerAccess = <Entry extends NetworkAccess>(
  networks: readonly Entry[],
  networkId: string,
  access: string,
): Entry[] => filterNetworks(networks, [{ id: networkId, access }]);

/** Returns the access right whose text the user has chosen. */
export const getOrgAccess = (text: string): OrgAccess => {
  if (text === t('ADD.NONE')) return OrgAccess.none;
  return text === t('ADD.FULL') ? OrgAccess.full : OrgAccess.read;
};

export const getDisplayOrgAccess = (access: OrgAccess, forChoice: boolean): string => {
  if (access === OrgAccess.full) return t('ORG_ACCESS.ORGANIZATION');
  if (access === OrgAccess.read) return t('ORG_ACCESS.READ_ONLY');
  return forChoice ? t('ADD.NONE') : t('ORG_ACCESS.NETWORK_ONLY');
};

/** Shows why an invitation failed. Without a `title`, the cloud's first error text is the title. */
export const onFailInvite = ({ error, title }: { error: unknown; title?: string }): void => {
  const { errors, error: text } = isRecord(error) ? error : {};
  const [first, second] = Array.isArray(errors) ? errors.filter(isString) : [];
  if (first) showAlert(title ?? first, title ? first : second);
  else if (isString(text)) showAlert(I18n.t('ERROR'), text);
  else void showFailure(error);
};
