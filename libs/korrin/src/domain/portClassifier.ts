/*
 * Turns the flag bits that a switch reports for a port into one health status and several
 * yes-or-no answers. makePortStatus takes the three rules on which the screens differ and returns
 * functions that keep hold of them. checkPortStatus looks for errors, then warnings, then the link
 * speed, and the status predicates and the alert count rest on it. Questions about uplinks, power
 * and blocked traffic ask for a link first.
 */
import {
  SWITCHPORT_STATUS_FLAGS as LINK,
  SWITCHPORT_STP_FLAGS as STP,
  SWITCHPORT_STATUS_TYPE,
  type SwitchportStatusType,
  SWITCHPORT_USAGE_FLAGS as USAGE,
} from './portFlags';

export interface PortStatusRecord {
  /**
   * Carries the speed code and the link's problem flags in one number; null or missing reads as 0.
   */
  curr_status?: number | null;
  stp_flags?: number | null;
  usageStatus?: number | null;
  is_uplink?: boolean | null;
  using_poe?: boolean | null;
}

interface Differences<P> {
  countsJabbers: (port: P) => boolean;
  countsMissized: (port: P) => boolean;
  deliversPower: (port: P) => boolean;
}

const { STATUS_DISCONNECTED, STATUS_ERROR, STATUS_OPTIMAL, STATUS_SUBOPTIMAL, STATUS_WARNING } =
  SWITCHPORT_STATUS_TYPE;

/**
 * The masks join flags with OR, so a single AND tells whether at least one of them is set.
 */
const LINK_ERRORS = LINK.POE_OVERLOAD | LINK.UDLD_PORT_BLOCKED;
const USAGE_ERRORS = USAGE.CRC_ERROR | USAGE.FRAGS_ERROR | USAGE.STP_TCS_ERROR;
const LINK_WARNINGS = LINK.POE_DENIED | LINK.AP_NOAUTH | LINK.SPEED_DOWNSHIFT;
const STP_WARNINGS = STP.STP_BPDUGUARD_ACTIVE | STP.STP_ROOTGUARD_ACTIVE | STP.STP_BPDU_CONFLICT;
const USAGE_WARNINGS =
  USAGE.CRC_WARNING | USAGE.FRAGS_WARNING | USAGE.COLLISIONS_ERROR | USAGE.STP_TCS_WARNING;

/**
 * Returns the functions that classify ports. The older and the newer screens differ in when two kinds of bad frames count, and in
 * which field says that a port delivers power.
 */
export const makePortStatus = <P extends PortStatusRecord>(differences: Differences<P>) => {
  const { countsJabbers, countsMissized, deliversPower } = differences;

  // Masks out the speed bits; 0 means that there is no link.
  const speedCode = (port: P): number => (port.curr_status ?? 0) & LINK.CONNECTED;

  const checkPortStatus = (port: P): SwitchportStatusType => {
    const link = port.curr_status ?? 0;
    const stp = port.stp_flags ?? 0;
    const usage = port.usageStatus ?? 0;
    // A bad-frame flag counts only if the screen's own rule accepts the port as well.
    const hasBadFrames = (jabbers: number, missized: number) =>
      (usage & jabbers && countsJabbers(port)) || (usage & missized && countsMissized(port));

    // Problems are tested before the link, so a port without a link can still be in error and not
    // just disconnected.
    if (
      link & LINK_ERRORS ||
      stp & STP.STP_LOOPGUARD_ACTIVE ||
      usage & USAGE_ERRORS ||
      hasBadFrames(USAGE.JABBERS_ERROR, USAGE.MISSIZED_ERROR)
    ) {
      return STATUS_ERROR;
    }
    if (
      link & LINK_WARNINGS ||
      stp & STP_WARNINGS ||
      usage & USAGE_WARNINGS ||
      hasBadFrames(USAGE.JABBERS_WARNING, USAGE.MISSIZED_WARNING)
    ) {
      return STATUS_WARNING;
    }
    const speed = speedCode(port);
    if (speed === 0) return STATUS_DISCONNECTED;
    // Codes are compared as numbers: a code up to SPEED_100 is suboptimal, a greater one optimal.
    return speed <= LINK.SPEED_100 ? STATUS_SUBOPTIMAL : STATUS_OPTIMAL;
  };

  const hasStatus = (status: SwitchportStatusType) => (port: P) => checkPortStatus(port) === status;
  const switchportIsConnected = (port: P): boolean => speedCode(port) !== 0;
  // Relies on the warning and error statuses having greater numbers than the other three.
  const switchportIsAlerting = (port: P): boolean => checkPortStatus(port) >= STATUS_WARNING;

  return {
    checkPortStatus,
    switchportIsConnected,
    switchportIsAlerting,
    switchportIsStatusError: hasStatus(STATUS_ERROR),
    switchportIsStatusWarning: hasStatus(STATUS_WARNING),
    switchportIsStatusOptimal: hasStatus(STATUS_OPTIMAL),
    switchportIsStatusSubOptimal: hasStatus(STATUS_SUBOPTIMAL),
    switchPortIsUplink: (port: P): boolean => switchportIsConnected(port) && Boolean(port.is_uplink),
    switchPortUsingPoe: (port: P): boolean => switchportIsConnected(port) && deliversPower(port),
    switchportIsBlockingTraffic: (port: P): boolean =>
      switchportIsConnected(port) &&
      Boolean(
        (port.curr_status ?? 0) & LINK.LACP_DISABLED || (port.stp_flags ?? 0) & STP.STP_STATE_DISCARDING,
      ),
    switchportActiveCount: (ports?: readonly P[] | null): number =>
      (ports ?? []).filter(switchportIsConnected).length,
    switchportAlertingCount: (ports?: readonly P[] | null): number =>
      (ports ?? []).filter(switchportIsAlerting).length,
  };
};
