import type { DHCPOption } from '@korrin/api/resources/vlans';
import { isIPv4 } from '@korrin/domain/ipv4';
import { isSameContent } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'DHCP_OPTION' });

export const DHCPOptions = {
  timeOffset: '2',
  interface: '26',
  ntp: '42',
  tftp: '66',
  custom: 'custom',
} as const;

export const DHCPOptionTypes = { text: 'text', ip: 'ip', hex: 'hex', integer: 'integer' } as const;

interface KnownOption {
  value: string;
  label: string;
  /** The type of the data that the option contains. */
  type: DHCPOption['type'];
}

/** The options that the user can choose. Only for the last one, the user has to type a code. */
export const KNOWN_OPTIONS: readonly KnownOption[] = [
  { value: DHCPOptions.timeOffset, label: t('OPTIONS.TIME_OFFSET'), type: DHCPOptionTypes.integer },
  { value: DHCPOptions.interface, label: t('OPTIONS.INTERFACE'), type: DHCPOptionTypes.integer },
  { value: DHCPOptions.ntp, label: t('OPTIONS.NTP'), type: DHCPOptionTypes.ip },
  { value: DHCPOptions.tftp, label: t('OPTIONS.TFTP'), type: DHCPOptionTypes.text },
  { value: DHCPOptions.custom, label: t('OPTIONS.CUSTOM'), type: DHCPOptionTypes.text },
];

const CUSTOM_OPTION = KNOWN_OPTIONS[KNOWN_OPTIONS.length - 1];

/** Returns the custom option for a code that isn't in the list. */
export const knownOptionFor = (code: string): KnownOption =>
  KNOWN_OPTIONS.find(({ value }) => value === code) ?? CUSTOM_OPTION;

export const TYPE_LABELS: Readonly<Record<DHCPOption['type'], string>> = {
  text: t('TYPES.TEXT'),
  ip: t('TYPES.IP'),
  hex: t('TYPES.HEX'),
  integer: t('TYPES.INTEGER'),
};

/** Returns an error text if an `ip` option contains anything but IPv4 addresses. A value that is already stored is accepted. */
export const findOptionFault = (
  { type, value }: DHCPOption,
  stored?: Pick<DHCPOption, 'type' | 'value'>,
): string | undefined => {
  const isKept = type === stored?.type && value === stored.value;
  if (type !== DHCPOptionTypes.ip || isKept) return undefined;
  const areAddresses = value
    .trim()
    .split(/[\s,]+/)
    .every(isIPv4);
  return areAddresses ? undefined : I18n.t('PORT_FORWARDING_RULE.INVALID_IP');
};

/** Applies the user's changes since `opened` to the current options, and keeps those of other administrators. */
export const withOwnChanges = (
  held: DHCPOption[],
  opened: readonly DHCPOption[],
  wanted: DHCPOption[],
): DHCPOption[] => {
  if (isSameContent(held, opened)) return wanted;
  const isIn = (options: readonly DHCPOption[], option: DHCPOption) =>
    options.some((other) => isSameContent(other, option));
  return [
    ...held.filter((option) => isIn(wanted, option) || !isIn(opened, option)),
    ...wanted.filter((option) => !isIn(opened, option) && !isIn(held, option)),
  ];
};
