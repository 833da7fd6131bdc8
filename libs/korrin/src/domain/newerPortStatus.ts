/*
 * Builds the port checks by handing `makePortStatus` three rules for this kind of record, then
 * exports the resulting functions by name.
 */
import { makePortStatus, type PortStatusRecord } from './portClassifier';

export interface NewerSwitchPortStatus extends PortStatusRecord {
  use_poe?: boolean | null;
  is_stackport?: boolean | null;
}

/** Port health as the newer device and port screens see it. */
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
} = makePortStatus<NewerSwitchPortStatus>({
  countsJabbers: () => true,
  countsMissized: ({ is_stackport }) => !is_stackport,
  // The mere presence of `using_poe` decides: with `using_poe: false` and `use_poe: true`, the
  // answer is false.
  deliversPower: (port) => Boolean('using_poe' in port ? port.using_poe : port.use_poe),
});
