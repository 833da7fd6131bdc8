const namesOf = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [Key in Name]: Key };

export const OnboardingStage = namesOf(
  'getStarted',
  'addHardware',
  'scannedHardware',
  'plugIn',
  'connectUpgrade',
  'skeldraExplainer',
  'clientVPNSetup',
  'clientVPNInstruction',
  'notificationsRequest',
  'wifiSetup',
  'wifiSuccess',
  'introTwoFactor',
  'setupTwoFactor',
  'verifyTwoFactor',
  'successTwoFactor',
  'setupComplete',
  'alertsSettings',
  'exit',
);
export type OnboardingStage = keyof typeof OnboardingStage;

/** The second value is misspelt, but has to stay like that, because stored records contain it. */
export const OnboardingFlows = { mainOnboarding: 'mainOnboarding', addHardware: 'addHarddware' } as const;
export type OnboardingFlows = (typeof OnboardingFlows)[keyof typeof OnboardingFlows];

export const OnboardingNodeStatus = namesOf('unstarted', 'upgrading', 'connecting', 'finished');
export type OnboardingNodeStatus = keyof typeof OnboardingNodeStatus;

export enum OnboardingFooterStatus {
  hardwareConnectFailed,
  hardwareConnecting,
  hardwareUpgrading,
  hardwareUnstarted,
  hardwareFinished,
}

/** The steps of an earlier version of the onboarding, which a user's stored preferences may still contain. */
export const ONBOARDING_STEPS = namesOf(
  'unbox',
  'scanHardware',
  'scannedReview',
  'primaryPlugin',
  'ledLegend',
  'primaryConnect',
  'primaryUpgrade',
  'primarySuccess',
  'ssidCreate',
  'ssidSuccess',
  'connectToWifi',
  'connected',
  'planAhead',
  'remainingMenu',
  'hardwireSetup',
  'hardwireConnect',
  'hardwireUpgrade',
  'hardwireSuccess',
  'meshSetup',
  'meshConnect',
  'meshUpgrade',
  'meshOptimizing',
  'meshComplete',
  'confirmation',
  'finished',
);

export const CLAIM_SUCCESS_MESSAGE = 'success';

/** The devices being brought online, by serial. */
export type OnboardingNodes = Readonly<Record<string, OnboardingNodeStatus>>;
/** By serial: "success", or the cloud's message why the device couldn't be claimed. */
export type BatchClaimResult = Readonly<Record<string, string>>;

/** The progress of a device, as the cloud reports it. */
export interface PolledNode {
  serial: string;
  config_up_to_date: boolean;
  firmware_up_to_date: boolean;
  active: boolean;
}

export const onboardingStatusForNode = (node: PolledNode): OnboardingNodeStatus => {
  if (!node.config_up_to_date) return 'unstarted';
  if (!node.firmware_up_to_date) return 'upgrading';
  return node.active ? 'finished' : 'connecting';
};

/** Returns the updated statuses, or the same record if the response contains none of its devices. */
export const updateNodesOnboardingStatus = (
  polled: readonly PolledNode[],
  nodes: OnboardingNodes,
): OnboardingNodes => {
  const known = polled.filter(({ serial }) => Object.hasOwn(nodes, serial));
  if (known.length === 0) return nodes;
  return {
    ...nodes,
    ...Object.fromEntries(known.map((node) => [node.serial, onboardingStatusForNode(node)])),
  };
};

export type OnboardingStatusCounts = Readonly<Record<OnboardingNodeStatus, number>>;

export const defaultOnboardingStatusCounts: OnboardingStatusCounts = {
  finished: 0,
  connecting: 0,
  upgrading: 0,
  unstarted: 0,
};

export const getScannedNodesStatusCounts = (nodes?: OnboardingNodes | null): OnboardingStatusCounts => {
  const statuses = Object.values(nodes ?? {});
  if (statuses.length === 0) return defaultOnboardingStatusCounts;
  const counts = { ...defaultOnboardingStatusCounts };
  for (const status of statuses) {
    if (Object.hasOwn(counts, status)) counts[status] += 1;
  }
  return counts;
};

const PROGRESS: readonly OnboardingNodeStatus[] = ['unstarted', 'upgrading', 'connecting', 'finished'];

/** Returns the status of the device with the most progress. */
export const determineStatusLeadingFromCounts = (
  counts: Partial<OnboardingStatusCounts>,
): OnboardingNodeStatus => PROGRESS.findLast((status) => (counts[status] ?? 0) > 0) ?? 'unstarted';

/** Returns the status of the device with the least progress. */
export const determineStatusTrailingFromCounts = (
  counts: Partial<OnboardingStatusCounts>,
): OnboardingNodeStatus => PROGRESS.find((status) => (counts[status] ?? 0) > 0) ?? 'unstarted';

export const getNodesStatusTrailing = (nodes?: OnboardingNodes | null): OnboardingNodeStatus =>
  determineStatusTrailingFromCounts(getScannedNodesStatusCounts(nodes));

/** Whether the app has to go on asking the cloud about the devices' progress. */
export const hasUnfinishedNodes = (nodes: OnboardingNodes | null | undefined, status: string): boolean =>
  Object.keys(nodes ?? {}).length > 0 && status !== OnboardingNodeStatus.finished;

export const filterSuccessfulBatchClaimSerials = (result?: BatchClaimResult | null): string[] =>
  Object.entries(result ?? {})
    .filter(([, message]) => message === CLAIM_SUCCESS_MESSAGE)
    .map(([serial]) => serial);
