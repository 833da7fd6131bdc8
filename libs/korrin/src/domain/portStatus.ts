/*
 * Builds the port classifier of the older screens by giving makePortStatus their three rules, and
 * exports the resulting functions one by one.
 */
import { makePortStatus, type PortStatusRecord } from './portClassifier';

export interface SwitchPortStatus extends PortStatusRecord {
  isAdmin?: boolean | null;
  isStackport?: boolean | null;
}

/** Port health as the older screens, the list filters and the front panels see it. */
export const {
  checkPortStatus,
  switchportActiveCount,
  switchportAlertingCount,
  switchportIsAlerting,
  switchportIsBlockingTraffic,
  switchportIsConnected,
  switchportIsStatusError,
  switchportIsStatusOptimal,
  switchportIsStatusSubOptimal,
  switchportIsStatusWarning,
  switchPortIsUplink,
  switchPortUsingPoe,
} = makePortStatus<SwitchPortStatus>({
  countsJabbers: ({ isAdmin }) => Boolean(isAdmin),
  // A missing isStackport counts as an ordinary port, so an admin sees these frames.
  countsMissized: ({ isAdmin, isStackport }) => Boolean(isAdmin) && !isStackport,
  deliversPower: ({ using_poe }) => Boolean(using_poe),
});
