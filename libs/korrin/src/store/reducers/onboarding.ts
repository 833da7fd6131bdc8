/*
 * Tracks how far the set-up of devices has come, in three separate reducers. `onboarding` holds a
 * record per user: claims and single additions enter devices as "unstarted", polls move them on,
 * and a deletion takes them out, with the overall status recomputed from the node map each time.
 * `deviceOnboarding` and `registration` each hold one plain object that is not split by user. Of
 * the three, `registration` alone handles `WIPE_REDUX`.
 */
import {
  type BatchClaimResult,
  filterSuccessfulBatchClaimSerials,
  getNodesStatusTrailing,
  type OnboardingFlows,
  type OnboardingNodeStatus,
  type OnboardingNodes,
  type OnboardingStage,
  type PolledNode,
  updateNodesOnboardingStatus,
} from '@korrin/domain/onboarding';
import { ActionTypes } from '../actionTypes';
import { type AnswerAction, createReducer, listIn, reducerHelper } from '../reducerHelpers';

/** Devices to claim together, by serial. */
export type ScannedHardware = Readonly<Record<string, { name?: string }>>;

/** Contains only the fields that an action has set. The selectors return defaults for the others. */
export interface OnboardingRecord {
  stage?: OnboardingStage;
  flow?: OnboardingFlows;
  /**
   * The add, claim, poll and removal handlers recompute `status` along with this map.
   * `set('nodes')` does not, and leaves `status` to its own action.
   */
  nodes?: OnboardingNodes;
  /** Devices that were scanned, but not claimed yet. */
  scanned?: ScannedHardware;
  /** The site for which the devices were scanned. */
  scannedFor?: string | null;
  /** The status of the device that is furthest behind. */
  status?: OnboardingNodeStatus;
  skipped?: boolean;
  isComplete?: boolean;
  isForced?: boolean;
  /**
   * The outcome by serial: 'success' or the text of the refusal.
   */
  batchClaimResult?: BatchClaimResult;
  /**
   * Set to `null` when the user leaves or skips the wizard.
   */
  onboardingStartTime?: number | null;
  /** The site whose set-up began at `onboardingStartTime`. */
  startedFor?: string | null;
}
/** One record for each user, by e-mail. */
export type OnboardingState = Record<string, OnboardingRecord>;

export interface DeviceOnboardingState {
  isDeviceOnboardingContinued: boolean;
  isWirelessConfigLaunchedFromAddFlow: boolean;
  deviceDetails?: Record<string, unknown>;
}
export interface RegistrationState {
  isRegisteringAccount: boolean;
  verifiedEmail: string;
}

/** What the cloud answers to the claim of several devices. */
export interface BatchClaimAnswer {
  result?: BatchClaimResult;
  new_nodes?: Record<string, { serial: string; [field: string]: unknown }>;
}

/**
 * These actions name the user at the top level, while answers carry it in `meta`, as `UserMeta`
 * has it.
 */
type UserAction<Fields> = Fields & { type: string; user: string };
interface UserMeta {
  user: string;
}

const change = (state: OnboardingState, user: string, changes: OnboardingRecord): OnboardingState =>
  reducerHelper(state, user, changes);

/** Copies these fields from an action to the user's record. */
const set =
  <Field extends keyof OnboardingRecord>(...fields: Field[]) =>
  (state: OnboardingState, action: UserAction<Pick<OnboardingRecord, Field>>): OnboardingState =>
    change(state, action.user, Object.fromEntries(fields.map((field) => [field, action[field]])));

/** Adds new devices as "unstarted". The app then waits for them, even if all earlier devices are online. */
const addNodes = (state: OnboardingState, user: string, serials: readonly string[]): OnboardingRecord => {
  // The new serials are spread last, so a device that is added again falls back to "unstarted"
  // whatever it had reached. With A finished and B added, the map is A finished, B unstarted, and
  // the status becomes "unstarted".
  const nodes: OnboardingNodes = {
    ...state[user]?.nodes,
    ...Object.fromEntries(serials.map((serial) => [serial, 'unstarted' as const])),
  };
  return { nodes, status: getNodesStatusTrailing(nodes) };
};

// No sign-out deletes these records, so that the wizard and the add-device flow continue where the user left them.
export const onboarding = createReducer<OnboardingState>(
  {},
  {
    [ActionTypes.ONBOARDING_SET_FLOW]: set('flow'),
    [ActionTypes.ONBOARDING_SET_NODES]: set('nodes'),
    [ActionTypes.ONBOARDING_SET_SCANNED]: set('scanned', 'scannedFor'),
    [ActionTypes.ONBOARDING_SET_STATUS]: set('status'),
    [ActionTypes.ONBOARDING_SET_IS_FORCED]: set('isForced'),
    [ActionTypes.ONBOARDING_TIMING_START]: set('onboardingStartTime', 'startedFor'),
    // A false condition spreads to nothing, so stages other than 'exit' leave the start time
    // alone.
    [ActionTypes.ONBOARDING_SET_STAGE]: (state, { stage, user }: UserAction<{ stage: OnboardingStage }>) =>
      change(state, user, { stage, ...(stage === 'exit' && { onboardingStartTime: null }) }),
    // Skipping also ends the timing and forgets the claim result; `skipped: false` changes just
    // the flag.
    [ActionTypes.ONBOARDING_SET_SKIPPED]: (state, { skipped, user }: UserAction<{ skipped: boolean }>) =>
      change(state, user, {
        skipped,
        ...(skipped && { onboardingStartTime: null, batchClaimResult: {} }),
      }),
    // The claim result is emptied for both values, but the scanned devices only on completion, so
    // an unfinished set-up still has them.
    [ActionTypes.ONBOARDING_SET_IS_COMPLETE]: (
      state,
      { isComplete, user }: UserAction<{ isComplete: boolean }>,
    ) => change(state, user, { isComplete, batchClaimResult: {}, ...(isComplete && { scanned: {} }) }),
    [ActionTypes.ONBOARDING_ADD_NODE]: (state, { serial, user }: UserAction<{ serial: string }>) =>
      change(state, user, addNodes(state, user, [serial])),
    // Serials that were claimed join the nodes, while the whole result is stored, refusals
    // included, in place of the previous one.
    [ActionTypes.ONBAORDING_BATCH_CLAIM_SUCCESS]: (
      state,
      { response: { result }, meta: { user } }: AnswerAction<BatchClaimAnswer, UserMeta>,
    ) =>
      change(state, user, {
        ...addNodes(state, user, filterSuccessfulBatchClaimSerials(result)),
        batchClaimResult: result,
      }),
    [ActionTypes.HBY_NODES_STATUS_SUCCESS]: (
      state,
      { response, meta: { user } }: AnswerAction<PolledNode[], UserMeta>,
    ) => {
      // `listIn` turns a body that is not a list into an empty one. Polled devices that the user's
      // map does not hold are ignored.
      const nodes = updateNodesOnboardingStatus(listIn(response), state[user]?.nodes ?? {});
      return change(state, user, { nodes, status: getNodesStatusTrailing(nodes) });
    },
    // The app must not wait for a device that was deleted.
    [ActionTypes.REMOVE_NODE_SUCCESS]: (state, { meta }: AnswerAction<unknown, { serial: string }>) =>
      Object.fromEntries(
        Object.entries(state).map(([user, record]) => {
          // The action names no user, so each record is searched. Taking the serial out by
          // destructuring builds a new map and leaves the held one unchanged.
          const { [meta.serial]: removed, ...nodes } = record.nodes ?? {};
          // `removed` is `undefined` for a user without this device, whose record then keeps its
          // reference.
          return [user, removed ? { ...record, nodes, status: getNodesStatusTrailing(nodes) } : record];
        }),
      ),
  },
);

const setFlag =
  (flag: Partial<DeviceOnboardingState>) =>
  (state: DeviceOnboardingState): DeviceOnboardingState => ({ ...state, ...flag });

export const deviceOnboarding = createReducer<DeviceOnboardingState>(
  { isDeviceOnboardingContinued: false, isWirelessConfigLaunchedFromAddFlow: false },
  {
    // Edits arrive in parts: a name followed by an address gives both, and a repeated field takes
    // the later value. Before the first edit `deviceDetails` is absent, which spreads to nothing.
    [ActionTypes.SET_ONBOARDING_DEVICE_EDITS]: (
      state,
      { deviceDetails }: { deviceDetails: Record<string, unknown> },
    ) => ({ ...state, deviceDetails: { ...state.deviceDetails, ...deviceDetails } }),
    [ActionTypes.CLEAR_ONBOARDING_DEVICE_EDITS]: (state) => ({ ...state, deviceDetails: {} }),
    [ActionTypes.SET_DEVICE_ONBOARDING_CONTINUED]: setFlag({ isDeviceOnboardingContinued: true }),
    [ActionTypes.SET_DEVICE_ONBOARDING_COMPLETE]: setFlag({ isDeviceOnboardingContinued: false }),
    [ActionTypes.WIRELESS_CONFIG_LAUNCH_FROM_ADD_FLOW]: setFlag({
      isWirelessConfigLaunchedFromAddFlow: true,
    }),
    [ActionTypes.WIRELESS_CONFIG_LAUNCHED_FROM_DETAILS]: setFlag({
      isWirelessConfigLaunchedFromAddFlow: false,
    }),
  },
);

const noRegistration: RegistrationState = { isRegisteringAccount: false, verifiedEmail: '' };
const setRegistering = (isRegisteringAccount: boolean) => (state: RegistrationState) => ({
  ...state,
  isRegisteringAccount,
});

/**
 * The flag is true from the request until either outcome, so a failure also has to clear it.
 */
export const registration = createReducer<RegistrationState>(noRegistration, {
  [ActionTypes.REGISTER_REQUEST]: setRegistering(true),
  [ActionTypes.REGISTER_SUCCESS]: setRegistering(false),
  [ActionTypes.REGISTER_FAILURE]: setRegistering(false),
  [ActionTypes.VERIFY_EMAIL_SUCCESS]: (state, { response }: AnswerAction<{ email: string }>) => ({
    ...state,
    verifiedEmail: response.email,
  }),
  // Clears the address alone; a running registration keeps its flag, unlike in the wipe below.
  [ActionTypes.CLEAR_VERIFIED_EMAIL]: (state) => ({ ...state, verifiedEmail: '' }),
  [ActionTypes.WIPE_REDUX]: () => noRegistration,
});
