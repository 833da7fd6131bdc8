/*
 * Turns the status bits of a switch port into messages and into a status for headers. Two tables,
 * one for errors and one for warnings, pair a test with a text; `textsOf` keeps the texts whose
 * test matches, in the order of the table. The tests are put together from small helpers that each
 * read one bit field or narrow another test. The header status takes a different path, through
 * `checkPortStatus`, and doesn't use the tables.
 */
import { GeneralStatus } from '@korrin/domain/enums';
import {
  SWITCHPORT_STATUS_FLAGS as LINK,
  SWITCHPORT_STP_FLAGS as STP,
  SWITCHPORT_STATUS_TYPE,
  SWITCHPORT_USAGE_FLAGS as USAGE,
} from '@korrin/domain/portFlags';
import { type PrivateSwitchPort, STPGuard } from '@korrin/domain/portHelpers';
import { checkPortStatus } from '@korrin/domain/portStatus';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'PORT_STATUS' });

type Port = PrivateSwitchPort;

export const STPGuardDisplayString = {
  bpduGuard: 'BPDU guard',
  disabled: 'Disabled',
  loopGuard: 'Loop guard',
  rootGuard: 'Root guard',
} as const;

/**
 * The value type includes `undefined`, so that callers must deal with a guard that isn't listed.
 */
const guardTexts: Record<string, string | undefined> = {
  [STPGuard.bpduGuard]: STPGuardDisplayString.bpduGuard,
  [STPGuard.disabled]: STPGuardDisplayString.disabled,
  [STPGuard.loopGuard]: STPGuardDisplayString.loopGuard,
  [STPGuard.rootGuard]: STPGuardDisplayString.rootGuard,
};

export const displayStringForStpGuard = (guard: string): string | undefined => guardTexts[guard];

/** The state of a port as headers show it. */
export const detailsHeaderStatusForSwitchPort = (port?: Port | null): GeneralStatus | undefined => {
  // Without a port there is no status, which keeps a port that isn't loaded from looking like a
  // good one.
  if (!port) return undefined;
  switch (checkPortStatus(port)) {
    // Errors and warnings look the same in a header. Any type not named in this switch, including
    // one added later, counts as good.
    case SWITCHPORT_STATUS_TYPE.STATUS_ERROR:
    case SWITCHPORT_STATUS_TYPE.STATUS_WARNING:
      return GeneralStatus.alerting;
    case SWITCHPORT_STATUS_TYPE.STATUS_DISCONNECTED:
      return GeneralStatus.bad;
    default:
      return GeneralStatus.good;
  }
};

/** The two bits of `UDLD_ERR_MASK` are one code, not two separate flags. */
export const UDLD_ERROR_STRINGS: Readonly<Record<number, string | undefined>> = {
  [LINK.UDLD_ERR_TX_RX_LOOP]: 'UDLD_ERRORS.TX_RX_LOOP',
  [LINK.UDLD_ERR_N_MISMATCH]: 'UDLD_ERRORS.N_MISMATCH',
  [LINK.UDLD_ERR_UNIDIR]: 'UDLD_ERRORS.UNIDIR',
};

/**
 * These three helpers differ only in the field they read. A missing field counts as 0, so no test
 * matches it. One common bit is enough: with the mask `0b11`, a status of `0b01` matches as well
 * as `0b11`.
 */
const hasLink = (mask: number) => (port: Port) => Boolean((port.curr_status ?? 0) & mask);
const hasStp = (mask: number) => (port: Port) => Boolean((port.stp_flags ?? 0) & mask);
const hasUsage = (mask: number) => (port: Port) => Boolean((port.usageStatus ?? 0) & mask);

/** Limits a rule to administrators, because other users aren't shown these counters. */
const forAdmins = (test: (port: Port) => boolean) => (port: Port) => Boolean(port.isAdmin) && test(port);
const exceptStack = (test: (port: Port) => boolean) => (port: Port) => !port.isStackport && test(port);

const isBlocked = hasLink(LINK.UDLD_PORT_BLOCKED);
const hasUdldError = hasLink(LINK.UDLD_ERR_MASK);

/**
 * Masks out the UDLD code and looks it up as a whole, because testing its bits one by one would
 * confuse the codes. The translated name is then put into a sentence that depends on whether the
 * port is blocked. A code without an entry leaves the name `undefined`.
 */
export const switchportUDLDMessageText = (port: Port): string => {
  const name = UDLD_ERROR_STRINGS[(port.curr_status ?? 0) & LINK.UDLD_ERR_MASK];
  const udld_error = name && t(name);
  return isBlocked(port)
    ? t('PORT_ERRORS.UDLD_PORT_ERROR_WITH_BLOCKED_PORT', { udld_error })
    : t('PORT_ERRORS.UDLD_PORT_ERROR', { udld_error });
};

/**
 * A string is a translation key. A function builds the finished text itself, for messages that
 * depend on the port's bits.
 */
type Rule = readonly [applies: (port: Port) => boolean, text: string | ((port: Port) => string)];

/**
 * The order of the rows is the order in which the user reads the messages. A UDLD code counts as
 * an error only if the port is blocked too.
 */
const ERRORS: readonly Rule[] = [
  [hasLink(LINK.POE_OVERLOAD), 'PORT_ERRORS.POE_OVERLOAD'],
  [(port) => isBlocked(port) && hasUdldError(port), switchportUDLDMessageText],
  [hasStp(STP.STP_LOOPGUARD_ACTIVE), 'PORT_ERRORS.STP_LOOPGUARD_ACTIVE'],
  [hasUsage(USAGE.CRC_ERROR), 'PORT_ERRORS.CRC_ERROR'],
  [forAdmins(hasUsage(USAGE.JABBERS_ERROR)), 'PORT_ERRORS.JABBERS_ERROR'],
  [hasUsage(USAGE.FRAGS_ERROR), 'PORT_ERRORS.FRAGS_ERROR'],
  [forAdmins(exceptStack(hasUsage(USAGE.MISSIZED_ERROR))), 'PORT_ERRORS.MISSIZED_ERROR'],
  [hasUsage(USAGE.STP_TCS_ERROR), 'PORT_ERRORS.STP_TCS_ERROR'],
];

/**
 * Each row is tested on its own, so one port can match several. The UDLD row asks only for a code,
 * not for a blocked port.
 */
const WARNINGS: readonly Rule[] = [
  [hasStp(STP.STP_BPDU_CONFLICT), 'PORT_WARNINGS.STP_BPDU_CONFLICT'],
  [hasStp(STP.STP_BPDUGUARD_ACTIVE), 'PORT_WARNINGS.STP_BPDUGUARD_ACTIVE'],
  [hasStp(STP.STP_ROOTGUARD_ACTIVE), 'PORT_WARNINGS.STP_ROOTGUARD_ACTIVE'],
  [hasLink(LINK.SPEED_DOWNSHIFT), 'PORT_WARNINGS.SPEED_DOWNSHIFT'],
  [hasLink(LINK.POE_DENIED), 'PORT_WARNINGS.POE_DENIED'],
  [hasLink(LINK.AP_NOAUTH), 'PORT_WARNINGS.AP_NOAUTH'],
  [hasUdldError, switchportUDLDMessageText],
  [hasUsage(USAGE.CRC_WARNING), 'PORT_WARNINGS.CRC_WARNING'],
  [forAdmins(hasUsage(USAGE.JABBERS_WARNING)), 'PORT_WARNINGS.JABBERS_WARNING'],
  [hasUsage(USAGE.FRAGS_WARNING), 'PORT_WARNINGS.FRAGS_WARNING'],
  [forAdmins(exceptStack(hasUsage(USAGE.MISSIZED_WARNING))), 'PORT_WARNINGS.MISSIZED_WARNING'],
  // Collisions count only as a warning, even if their error bit is set.
  [hasUsage(USAGE.COLLISIONS_ERROR), 'PORT_WARNINGS.COLLISIONS_ERROR'],
  [hasUsage(USAGE.STP_TCS_WARNING), 'PORT_WARNINGS.STP_TCS_WARNING'],
];

const textsOf = (rules: readonly Rule[], port: Port): string[] =>
  rules
    .filter(([applies]) => applies(port))
    .map(([, text]) => (typeof text === 'string' ? t(text) : text(port)));

/**
 * A port that matches no rule gives an empty list. With one error and one warning, the joined
 * message is the error, a blank line and the warning; with neither, it is an empty string.
 */
export const switchPortErrorMessages = (port: Port): string[] => textsOf(ERRORS, port);
export const switchPortWarningMessages = (port: Port): string[] => textsOf(WARNINGS, port);

/** Everything that is wrong with a port, the worst first. */
export const getAlertPortMessage = (port: Port): string =>
  [...switchPortErrorMessages(port), ...switchPortWarningMessages(port)].join('\n\n');
