import { GeneralStatus } from '@korrin/domain/enums';
import { isRecord, isString } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'VPN_HEALTH_OVERVIEW.SITE_INFO' });

/** The live state of the security gateway's connection to the VPN registry, through which the sites find each other. */
export interface RegistryState {
  connectionFailed: boolean;
  status?: unknown;
}

const DEFAULT_PORT = '9350';
/** Kinds of address translation (NAT) that may prevent a tunnel. */
const troublesome: readonly unknown[] = ['unfriendly', 'try_again', 'insuf_regs'];

const statusOf = ({ connectionFailed, status }: RegistryState) =>
  !connectionFailed && isRecord(status) ? status : undefined;

export const getRegistryStatusColor = (live: RegistryState): GeneralStatus => {
  const status = statusOf(live);
  if (!status) return GeneralStatus.bad;
  const isSound = status['all_reg_connected'] === true && !troublesome.includes(status['nat_type']);
  return isSound ? GeneralStatus.good : GeneralStatus.alerting;
};

const portOf = (contact: unknown): string => (isString(contact) ? (contact.split(':')[1] ?? '') : '');

/** The ports through which the gateway reaches its registries. */
export const getRegistryDetails = (live: RegistryState): string => {
  const status = statusOf(live);
  if (!status) return t('NO_DATA');
  const first = portOf(status['contact_registry1']);
  const second = portOf(status['contact_registry2']);
  if (!first) return DEFAULT_PORT;
  return second && second !== first ? `${first} & ${second}` : first;
};

/** One of the gateway's own addresses. */
export const contactOf = ({ status }: RegistryState, kind: 'private_contact' | 'public_contact'): string => {
  const contact = isRecord(status) ? status[kind] : undefined;
  return isString(contact) && contact ? contact : t('NO_DATA');
};
