/*
 * Keeps the onboarding record of the current user, follows new devices until they are ready, and
 * claims devices for a network. The setters go through `setForUser`, which adds the user to each
 * action so that the reducers can file it. The polling shares one module-wide timer:
 * `checkForOnboardingPolling` starts or stops it according to the record, and its ticks also stop
 * it once no device needs it. Finishing the wizard empties the record first and then checks the
 * polling, so the timer ends as well.
 */
import {
  CLAIM_SUCCESS_MESSAGE,
  type OnboardingFlows,
  type OnboardingNodeStatus,
  type OnboardingNodes,
  type OnboardingStage,
  type PolledNode,
} from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { ActionTypes } from '../actionTypes';
import type { CallFailure } from '../callAnswer';
import type { AppThunk } from '../hooks';
import type { BatchClaimAnswer, OnboardingRecord, ScannedHardware } from '../reducers/onboarding';
import { hasOnboardingNodesNeedingPolling, onboardingIsComplete } from '../selectors/onboarding';
import { encryptedNetworkIdSelector, getCurrentOrgEid } from '../selectors/organizations';
import { currentNetworkState, currentUserState } from '../selectors/root';
import { setBottomBarVisibility } from '../session';
import { onSessionEnd } from '../sessionEnd';
import { inBackground, path, request, requestWithToken, type Success } from './cloudRequest';

// The onboarding record of the current user

const setForUser =
  <Fields extends OnboardingRecord | { serial: string }>(
    type: string,
    fields: Fields,
  ): AppThunk<{ type: string; user: string | undefined } & Fields> =>
  (dispatch, getState) =>
    dispatch({ type, user: currentUserState(getState()) ?? undefined, ...fields });

export const setOnboardingStage = (stage: OnboardingStage) =>
  setForUser(ActionTypes.ONBOARDING_SET_STAGE, { stage });
export const setOnboardingFlow = (flow: OnboardingFlows) =>
  setForUser(ActionTypes.ONBOARDING_SET_FLOW, { flow });
export const setOnboardingStatus = (status: OnboardingNodeStatus) =>
  setForUser(ActionTypes.ONBOARDING_SET_STATUS, { status });
export const setOnboardingNodes = (nodes: OnboardingNodes) =>
  setForUser(ActionTypes.ONBOARDING_SET_NODES, { nodes });
/**
 * Stores with the scanned hardware the network that it was scanned for. Without `networkId` that
 * is the network that is current at the dispatch.
 */
export const setOnboardingScanned =
  (scanned: ScannedHardware, networkId?: string): AppThunk =>
  (dispatch, getState) => {
    const scannedFor = networkId ?? currentNetworkState(getState());
    dispatch(setForUser(ActionTypes.ONBOARDING_SET_SCANNED, { scanned, scannedFor }));
  };
/**
 * Carries a serial and not a field of the record, which is why `setForUser` accepts both shapes.
 */
export const addOnboardingNode = (serial: string) => setForUser(ActionTypes.ONBOARDING_ADD_NODE, { serial });
export const setOnboardingSkipped = (skipped: boolean) =>
  setForUser(ActionTypes.ONBOARDING_SET_SKIPPED, { skipped });
export const setOnboardingIsComplete = (isComplete: boolean) =>
  setForUser(ActionTypes.ONBOARDING_SET_IS_COMPLETE, { isComplete });
export const setOnboardingIsForced = (isForced: boolean) =>
  setForUser(ActionTypes.ONBOARDING_SET_IS_FORCED, { isForced });

// The progress of new devices

export const getHbyNodesStatus = (): AppThunk<Promise<Success<PolledNode[]>>> => (dispatch, getState) => {
  // One snapshot serves both the path and `meta`, so the answer is filed under the user who was
  // signed in when the request was made.
  const state = getState();
  const eid = encryptedNetworkIdSelector(state);
  return dispatch(
    request<PolledNode[]>(
      'HBY_NODES_STATUS',
      'GET',
      path`/n/${eid}/manage/node_group/hollenby_nodes_status`,
      {
        meta: { user: currentUserState(state) },
      },
    ),
  );
};

/**
 * In milliseconds. It is also the delay before the first request.
 */
const POLL_PERIOD = 10_000;

/**
 * The one timer of the module; undefined means that no polling runs. Set it back only through
 * `stopPolling`, or `startOnboardingPolling` would take a dead timer for a running one.
 */
let poll: ReturnType<typeof setInterval> | undefined;

/**
 * May be called when nothing runs, because `clearInterval` ignores undefined.
 */
const stopPolling = (): void => {
  clearInterval(poll);
  poll = undefined;
};

// The onboarding record stays in the store after sign-out. Without this, polling would go on in the next session.
onSessionEnd(stopPolling);

/** Stops polling immediately. The returned thunk does nothing: it's for callers that dispatch the result. */
export const cleanupPolling = (): AppThunk => {
  stopPolling();
  return () => {};
};

/**
 * Starting twice keeps the first timer, so requests don't double. This doesn't look at the
 * devices: if none needs polling, the first tick ends the timer.
 */
export const startOnboardingPolling = (): AppThunk => (dispatch, getState) => {
  poll ??= setInterval(() => {
    // Has to be read at each tick, since devices, user and network may have changed in the past
    // ten seconds.
    const state = getState();
    // The timer ends itself here when no device needs it. If there are devices but no network, the
    // tick passes without a request and the timer goes on, so polling resumes once a network is
    // chosen.
    if (!hasOnboardingNodesNeedingPolling(state)) stopPolling();
    else if (encryptedNetworkIdSelector(state)) inBackground(dispatch(getHbyNodesStatus()));
  }, POLL_PERIOD);
};

/**
 * Brings the timer into line with the record. It can be dispatched repeatedly, as both outcomes do
 * nothing when the timer is already in the wanted state.
 */
export const checkForOnboardingPolling = (): AppThunk => (dispatch, getState) => {
  if (hasOnboardingNodesNeedingPolling(getState())) dispatch(startOnboardingPolling());
  else stopPolling();
};

// The end of the wizard

export const skipOnboarding = (): AppThunk => (dispatch, getState) => {
  // Once the onboarding is complete, the record isn't marked as skipped any more.
  if (!onboardingIsComplete(getState())) dispatch(setOnboardingSkipped(true));
};

export const cleanupOnboarding = (): AppThunk => (dispatch) => {
  dispatch(setOnboardingIsComplete(true));
  dispatch(setOnboardingIsForced(false));
  // Has to come before the check of the polling below. With the devices still in the record, that
  // check could keep the timer running.
  dispatch(setOnboardingNodes({}));
  dispatch(setOnboardingStatus('unstarted'));
  dispatch(checkForOnboardingPolling());
  dispatch(setBottomBarVisibility('visible'));
};

/**
 * Differs from `cleanupOnboarding` only by the stage, which moves to "exit" before the rest is
 * reset.
 */
export const completeOnboarding = (): AppThunk => (dispatch) => {
  dispatch(setOnboardingStage('exit'));
  dispatch(cleanupOnboarding());
};

// Claiming devices, which adds them to a network

const t = makeTranslator({ scope: 'ENDPOINT_ERRORS' });

/** The cloud's messages for a device that is already claimed. The longer one means that this organisation has claimed it. */
const CLAIM_REFUSALS = [
  [
    /^Device\swith\sserial.+is\salready\sclaimed\sand.*$/,
    'CLAIM_DEVICE_TO_NETWORK.DEVICE_ALREADY_CLAIMED_WITHIN_ORG',
  ],
  [/^Device\swith\sserial.+is\salready\sclaimed.*$/, 'CLAIM_DEVICE_TO_NETWORK.DEVICE_ALREADY_CLAIMED'],
] as const;

/**
 * Turns a failed claim into a text for the user. With status 400, "Device with serial P6AA is
 * already claimed and in a network" fits both patterns, and `find` takes the first, for a claim
 * within the organisation. Without the last part it fits only the second.
 */
const explainClaimFailure = ({ message, answer }: CallFailure): string => {
  const text = typeof message === 'string' ? message : '';
  // Only status 400 is translated. For another status, or with no answer, the cloud's own text is
  // kept, and an empty text falls through to the general message.
  const refusal = answer?.status === 400 && CLAIM_REFUSALS.find(([sentence]) => sentence.test(text));
  if (refusal) return t(refusal[1]);
  return text || t('GENERIC_ERROR_MESSAGE');
};

/**
 * The network is named by the caller and need not be the current one. A refusal rejects with the
 * text from `explainClaimFailure`.
 */
export const claimDeviceToNetwork = (networkId: string, serial: string) =>
  requestWithToken('NETWORK_CLAIM_DEVICE', 'POST', path`/api/v1/networks/${networkId}/devices/claim`, {
    body: { serials: [serial] },
    parseError: explainClaimFailure,
  });

/**
 * Claims devices by serial, with the names that the user gave them. `claimedBefore` lists the devices that an earlier request has
 * claimed although its response was lost. The cloud refuses them now, but they count as claimed.
 */
export const batchClaimDevices =
  (
    devices: Record<string, { name?: string }>,
    network_id: string,
    claimedBefore: readonly string[] = [],
  ): AppThunk<Promise<Success<BatchClaimAnswer>>> =>
  (dispatch, getState) => {
    const state = getState();
    return dispatch(
      requestWithToken(
        'ONBAORDING_BATCH_CLAIM',
        'POST',
        path`/o/${getCurrentOrgEid(state)}/manage/organization/add_nodes_with_initial_attributes`,
        {
          body: { network_id, devices },
          meta: { user: currentUserState(state) },
          // Rewrites the answer before it is passed on. The later spread wins: with { A:
          // 'success', B: 'Unknown' } and B in `claimedBefore`, B's refusal is replaced by the
          // success message. With an empty list the results stay as the cloud sent them. The rest
          // of the answer is unchanged, so it gains no description of such a device.
          callback: (answer: BatchClaimAnswer) => ({
            ...answer,
            result: {
              ...answer.result,
              ...Object.fromEntries(claimedBefore.map((serial) => [serial, CLAIM_SUCCESS_MESSAGE])),
            },
          }),
        },
      ),
    );
  };
