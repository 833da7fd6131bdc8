/*
 * Reads the current user's onboarding record and works out whether the wizard is due, whether
 * devices still need polling and which rows to list. Missing fields get defaults here, so the
 * selectors further down needn't check for them. Nodes are keyed by serial, which is how they are
 * joined with the devices in the store. Scans and the start time can also be tied to a network and
 * are hidden while another one is current. The domain modules are exported again, so importers can
 * take their names from here.
 */
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import {
  type BatchClaimResult,
  hasUnfinishedNodes,
  ONBOARDING_STEPS,
  OnboardingFlows,
  OnboardingNodeStatus,
  type OnboardingNodes,
  OnboardingStage,
} from '@korrin/domain/onboarding';
import {
  mapBatchClaimErrorsToRowData,
  mapOnboardingNodesToRowDataWithModel,
} from '@korrin/domain/onboardingRows';
import { isWeb } from '@korrin/platform/build';
import { createSelector } from 'reselect';
import type { OnboardingRecord, ScannedHardware } from '../reducers/onboarding';
import type { RootState } from '../state';
import { devicesSelector } from './devices';
import { currentUserPrefsState } from './preferences';
import {
  currentNetworkState,
  currentUserState,
  devicesState,
  getCurrentLocale,
  getOnboardingState,
} from './root';

export * from '@korrin/domain/onboarding';
export * from '@korrin/domain/onboardingRows';
export default ONBOARDING_STEPS;

/**
 * Shared empty objects keep the results stable for the memoized selectors that take them as input.
 */
const noRecord: OnboardingRecord = {};
const noNodes: OnboardingNodes = {};
const noClaims: BatchClaimResult = {};
const noScans: ScannedHardware = {};

/**
 * Records are kept per user, so after a change of user the selectors read another record.
 */
const onboardingRecord = (state: RootState): OnboardingRecord =>
  getOnboardingState(state)[currentUserState(state) ?? ''] ?? noRecord;

/** Whether a stored value is for the current site. Also true if no site was stored with it. */
const isHere = (state: RootState, networkId: string | null | undefined): boolean =>
  networkId === undefined || networkId === currentNetworkState(state);

export const getOnboardingNodes = (state: RootState) => onboardingRecord(state).nodes || noNodes;
/**
 * Scans stored for N_1 are hidden while N_2 is current but stay in the record, and they show again
 * when N_1 is selected.
 */
export const onboardingScanned = (state: RootState) => {
  const { scanned, scannedFor } = onboardingRecord(state);
  return (isHere(state, scannedFor) && scanned) || noScans;
};
export const onboardingIsComplete = (state: RootState) => onboardingRecord(state).isComplete || false;
export const onboardingIsForced = (state: RootState) => onboardingRecord(state).isForced || false;
export const onboardingSkipped = (state: RootState) => onboardingRecord(state).skipped || false;
export const onboardingStage = (state: RootState) =>
  onboardingRecord(state).stage || OnboardingStage.getStarted;
export const onboardingFlow = (state: RootState) =>
  onboardingRecord(state).flow || OnboardingFlows.mainOnboarding;
export const onboardingStatus = (state: RootState) =>
  onboardingRecord(state).status || OnboardingNodeStatus.unstarted;
/**
 * Gives null both when no time is stored and when the time belongs to another network.
 */
export const onboardingStartTimeSelector = (state: RootState) => {
  const { onboardingStartTime, startedFor } = onboardingRecord(state);
  return (isHere(state, startedFor) && onboardingStartTime) || null;
};
/**
 * Maps a serial to its claim outcome, either "success" or an error text.
 */
export const onboardingBatchClaimResult = (state: RootState) =>
  onboardingRecord(state).batchClaimResult || noClaims;

/** The user's step in an earlier version of the onboarding, if the user had started it. */
export const onboardingStep = (state: RootState) => currentUserPrefsState(state).onboardingStep;

/**
 * A scanned serial may not be in the store yet. The empty array makes flatMap drop it, so the
 * result can be shorter than the list of nodes.
 */
export const onboardingDevices = createSelector([getOnboardingNodes, devicesState], (nodes, devices) =>
  Object.keys(nodes).flatMap((serial) => devices[serial] ?? []),
);
export const isQZScanned = createSelector([onboardingDevices], (devices) =>
  devices.some(({ model }) => getProductType(model) === ProductType.appliance),
);
/** DNS security runs on the gateway, so its step is shown only if a gateway was scanned. */
export const showSkeldraOnboarding = (state: RootState) => isQZScanned(state);

/**
 * Passes the overall status along with the nodes, because polling can be needed even when each
 * node is finished.
 */
export const hasOnboardingNodesNeedingPolling = (state: RootState) =>
  hasUnfinishedNodes(getOnboardingNodes(state), onboardingStatus(state));

/**
 * The order of the checks is the rule: force comes first, then devices and platform, then the
 * earlier onboarding, and last the current record.
 */
export const shouldShowOnboardingSelector = (state: RootState): boolean => {
  // Must stay first, since a forced wizard is shown even in a browser, on a network with devices
  // or after completion.
  if (onboardingIsForced(state)) return true;
  if (devicesSelector(state).length > 0 || isWeb()) return false;
  const step = onboardingStep(state);
  // A step from the earlier onboarding decides alone. With the step "unbox" the wizard is due even
  // if the stage is "exit"; with "finished" it is not, whatever the stage.
  if (step) return step !== ONBOARDING_STEPS.finished;
  return (
    onboardingStage(state) !== OnboardingStage.exit &&
    !onboardingSkipped(state) &&
    !onboardingIsComplete(state)
  );
};

/** The current locale is an input because the rows contain texts. */
export const onboardingScannedNodeRowData = createSelector(
  [devicesState, getOnboardingNodes, getCurrentLocale],
  mapOnboardingNodesToRowDataWithModel,
);
/**
 * Successful claims give no row. The devices are an input so that a row can show the model where
 * the device is known.
 */
export const onbaordingErroredNodeRowData = createSelector(
  [devicesState, onboardingBatchClaimResult],
  mapBatchClaimErrorsToRowData,
);
