/*
 * Watches the actions that pass through the store, times the cloud's answers and reports
 * milestones to the analytics service. The middleware hands each plain action first to
 * `TimerTracker`, which starts or stops a trace in the background, and then to the sender
 * registered for its type, if there is one. Senders build their payload from the action, the state
 * or both, and some send nothing when a value they need is missing. The action itself goes on
 * unchanged.
 */
import { getProductType } from '@korrin/domain/modelLists';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { isPlainRecord } from '@korrin/domain/sameContent';
import { perf, type Trace } from '@korrin/platform/analytics';
import type { Middleware } from 'redux';
import { FIREBASE_EVENTS, sendMilestoneEvent, sendOnboardingEvent } from './actions/analytics';
import { ActionTypes } from './actionTypes';
import { CUSTOM_DIMENSIONS, CUSTOM_METRICS, PROD_METRICS } from './analyticsNumbers';
import type { Device } from './records';
import type { StoreAction } from './reducerHelpers';
import { deviceState } from './selectors/devices';
import {
  getOnboardingNodes,
  onboardingIsComplete,
  onboardingStage,
  onboardingStartTimeSelector,
} from './selectors/onboarding';
import type { RootState } from './state';

const REQUEST = '_REQUEST';
/**
 * `getBaseType` repeats these endings in its pattern, so a new one has to be added in both places.
 * `VLANS_GET_FAIL` has neither ending and stops no trace.
 */
const COMPLETIONS = ['_SUCCESS', '_FAILURE'];

/** Measures how long the cloud takes to answer, by family: the action type without "_REQUEST", "_SUCCESS" or "_FAILURE". */
export const TimerTracker = {
  /** Running traces by family, the latest last. */
  traces: new Map<string, Trace[]>(),

  isRequestAction: ({ type }: { type: string }): boolean => type.endsWith(REQUEST),
  isCompleteAction: ({ type }: { type: string }): boolean =>
    COMPLETIONS.some((ending) => type.endsWith(ending)),
  getBaseType: (type: string): string => type.replace(/_(REQUEST|SUCCESS|FAILURE)$/, ''),

  async addTimer({ type }: { type: string }): Promise<void> {
    const family = TimerTracker.getBaseType(type);
    const trace = await perf.startTrace(family);
    // Has to be read after the wait: another request of the same family may have stored its list
    // meanwhile, and `set` would then overwrite that list together with its trace.
    const running = TimerTracker.traces.get(family);
    if (running) running.push(trace);
    else TimerTracker.traces.set(family, [trace]);
  },

  async stopTimer({ type }: { type: string }): Promise<void> {
    // `pop` takes the trace out before it's stopped, so none is stopped twice. An answer without a
    // running trace does nothing.
    await TimerTracker.traces.get(TimerTracker.getBaseType(type))?.pop()?.stop();
  },

  trackTimer(action: { type: string }): void {
    // False for an action that is neither a request nor an answer, so there is no promise to
    // catch.
    const work = TimerTracker.isRequestAction(action)
      ? TimerTracker.addTimer(action)
      : TimerTracker.isCompleteAction(action) && TimerTracker.stopTimer(action);
    // Errors of the tracing service must not affect the user.
    if (work) work.catch(() => undefined);
  },
};

export function onboardingAddNodeActionEvent(state: RootState, serial: string): string | null {
  // The model comes from the store, so the device has to be there already. If no product type is
  // found for it, the result is null and no event is sent.
  const productType = getProductType(deviceState(state, { serialNumber: serial }).model);
  return productType ? `ADDED_${productType.toUpperCase()}_DEVICE` : null;
}

/**
 * Returns null without a numeric start time, which callers take as a sign to send nothing. A start
 * 90,500 ms ago gives 90.5 seconds.
 */
export function onboardingTimeTakenPayload(state: RootState) {
  const start = onboardingStartTimeSelector(state);
  if (typeof start !== 'number') return null;
  return { customMetrics: { [PROD_METRICS.onboardingTime]: (Date.now() - start) / 1000 } };
}

export const scannedHardwareCountPayload = (state: RootState) => ({
  customMetrics: { [PROD_METRICS.scannedHardwareCount]: Object.keys(getOnboardingNodes(state) ?? {}).length },
});

/**
 * The shape of the response isn't guaranteed, so any level that isn't a plain record counts as
 * empty.
 */
function countModels(response: unknown): Record<string, number> {
  const entities = isPlainRecord(response) && isPlainRecord(response.entities) ? response.entities : {};
  const models = Object.values(isPlainRecord(entities.nodes) ? entities.nodes : {}).map((node) =>
    isPlainRecord(node) ? node.model : undefined,
  );
  // Goes through the known metrics, not the models, so models without a metric are left out:
  // `QW15`, `QH`, `QW15` give `{ 4: 2 }`.
  return Object.fromEntries(
    Object.entries(CUSTOM_METRICS)
      .map(([model, metric]) => [metric, models.filter((held) => held === model).length] as const)
      .filter(([, count]) => count > 0),
  );
}

const hardwareAdded = () => sendMilestoneEvent(FIREBASE_EVENTS.hardwareAdded);

function stageReached(state: RootState, { stage }: { stage: string }): void {
  if (onboardingIsComplete(state)) return;
  if (stage === OnboardingStage.scannedHardware) {
    sendOnboardingEvent(FIREBASE_EVENTS.finishedAddHardware, scannedHardwareCountPayload(state));
  }
  const timeTaken = stage === OnboardingStage.exit && onboardingTimeTakenPayload(state);
  if (timeTaken) sendOnboardingEvent(FIREBASE_EVENTS.successful, timeTaken);
}

/**
 * `never` lets each sender declare the shape of its own action. In return, the middleware has to
 * cast the action when it calls one.
 */
type Sender = (state: RootState, action: never) => void;

/** The analytics events that each action sends. These functions get the state from before the action. */
const senders = new Map<string, Sender>(
  Object.entries<Sender>({
    [ActionTypes.ADD_NODES_SUCCESS]: hardwareAdded,
    [ActionTypes.ONBAORDING_BATCH_CLAIM_SUCCESS]: hardwareAdded,
    [ActionTypes.NODES_SUCCESS]: (
      _,
      { response }: { response?: { entities?: { nodes?: Record<string, Device> } } },
    ) =>
      sendMilestoneEvent(FIREBASE_EVENTS.hardwareFetched, {
        customDimensions: { [CUSTOM_DIMENSIONS.model]: 'model' },
        customMetrics: countModels(response),
      }),
    [ActionTypes.SET_REDUX_SSIDS]: () => sendMilestoneEvent(FIREBASE_EVENTS.ssidUpdated),
    [ActionTypes.LOGIN_SUCCESS]: () => sendMilestoneEvent(FIREBASE_EVENTS.loginSuccess),
    [ActionTypes.ONBOARDING_ADD_NODE]: (state, { serial }: { serial: string }) => {
      const event = onboardingAddNodeActionEvent(state, serial);
      if (event) sendOnboardingEvent(event);
    },
    [ActionTypes.ONBOARDING_SET_SKIPPED]: (state, { skipped }: { skipped: boolean }) => {
      // Setting the flag back to false isn't a skip and sends nothing.
      const timeTaken = skipped === true && onboardingTimeTakenPayload(state);
      if (timeTaken) sendOnboardingEvent(FIREBASE_EVENTS.skipped(onboardingStage(state)), timeTaken);
    },
    [ActionTypes.ONBOARDING_SET_STAGE]: stageReached,
  }),
);

const isPlainAction = (action: unknown): action is StoreAction =>
  isPlainRecord(action) && typeof action.type === 'string';

export const analyticsMiddleware: Middleware<object, RootState> = (store) => (next) => (action) => {
  if (isPlainAction(action)) {
    TimerTracker.trackTimer(action);
    // Runs before `next`, so a sender that throws would keep the action from the reducers.
    senders.get(action.type)?.(store.getState(), action as never);
  }
  return next(action);
};
