/*
 * Measures screen loading with the platform's performance traces. A `ScreenTrace` starts its trace
 * in the constructor, and `stopTime` later adds the screen, organisation and network before it
 * stops the trace. `usePerfTrace` keeps one such object per screen name and trace type across
 * renders. In a browser, or while the remote flag is off, nothing is measured.
 */
import { perf as performance } from '@korrin/platform/analytics';
import { isWeb } from '@korrin/platform/build';
import { getRemoteConfigByParam } from '@korrin/store/selectors/features';
import { currentNetworkState, getCurrentOrganization } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { useState } from 'react';

export const PerfScreenNames = {
  applicationUsageDetailsScreen: 'ApplicationUsageDetails',
  applicationUsageListScreen: 'ApplicationUsageList',
  clientDetailsScreen: 'ClientDetails',
  clientsListScreen: 'ClientsList',
  deviceDetailsScreen: 'DeviceDetails',
  devicesListScreen: 'DevicesList',
  networkSummaryScreen: 'NetworkSummary',
  settingsScreen: 'Settings',
  orgChooseScreen: 'OrgChoose',
} as const;

export const TraceTypes = {
  totalLoad: 'screen_total_load',
  firstRender: 'screen_first_render',
} as const;
export type TraceType = (typeof TraceTypes)[keyof typeof TraceTypes];

/**
 * A promise of `undefined` stands for the browser, a bare `undefined` for a flag that was off.
 * `stopTime` can await each of them alike.
 */
type PendingTrace = ReturnType<typeof performance.startTrace> | Promise<undefined> | undefined;

const LONGEST_KEY = 40;
const LONGEST_VALUE = 100;

/** Measures how long a screen takes to load. The time starts with the constructor, and ends when the screen calls `stopTime`. */
export class ScreenTrace {
  readonly trace: PendingTrace;

  constructor(
    readonly screenName: string,
    traceType: TraceType,
  ) {
    this.trace = this.startTime(traceType);
  }

  static isPerfDisabled(): boolean {
    return !getRemoteConfigByParam(store.getState(), 'performance_tracking');
  }

  startTime(traceType: TraceType): PendingTrace {
    if (isWeb()) return Promise.resolve(undefined);
    return ScreenTrace.isPerfDisabled() ? undefined : performance.startTrace(traceType);
  }

  /**
   * An arrow function, so that it keeps its `this` when `usePerfTrace` hands it out without the
   * object.
   */
  stopTime = async (): Promise<void> => {
    if (isWeb() || ScreenTrace.isPerfDisabled()) return;
    const trace = await this.trace;
    // The flag may have been off in the constructor and on by now; then there is no trace to stop.
    if (!trace) return;
    // Read only after the wait, so the attributes describe the moment of stopping.
    const state = store.getState();
    const attributes = {
      screen_name: this.screenName,
      org_id: getCurrentOrganization(state),
      network_id: currentNetworkState(state),
    };
    for (const [key, value] of Object.entries(attributes)) {
      // Without this check, a missing organisation would be recorded as the text "undefined" or
      // "null".
      if (value === undefined || value === null) continue;
      trace.putAttribute(key.slice(0, LONGEST_KEY), `${value}`.slice(0, LONGEST_VALUE));
    }
    await trace.stop();
  };
}

const start = (screenName: string, traceType: TraceType) => {
  const trace = new ScreenTrace(screenName, traceType);
  return { screenName, traceType, pair: [trace, trace.stopTime] as const };
};

/** Returns the trace of the calling screen, and the function that stops it. Both stay the same while the arguments do. */
export const usePerfTrace = (screenName: string, traceType: TraceType = TraceTypes.totalLoad) => {
  // The function form starts a trace in the first render only, not in every one.
  const [running, setRunning] = useState(() => start(screenName, traceType));
  if (running.screenName === screenName && running.traceType === traceType) return running.pair;
  const next = start(screenName, traceType);
  // React allows setting the state while rendering, and renders again at once. The comparison
  // above then matches, which ends the loop.
  setRunning(next);
  return next.pair;
};
