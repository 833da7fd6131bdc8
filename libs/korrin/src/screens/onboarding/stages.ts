/*
 * Decides the order of the onboarding wizard and translates the progress of new devices for
 * display. `getNextOnboardingStageConfig` applies the rule of the current stage to the screen's
 * flags and to an end stage, which depends on the platform and the store, and `getNextButton`
 * turns the result into a button. The device functions tally polled statuses or map them to
 * footer, header and row values. Stages are looked up as plain strings, and an unknown one leads
 * to the exit button or the `GetStarted` route.
 */
import { deviceName } from '@korrin/domain/deviceModels';
import type { DeviceStatus } from '@korrin/domain/enums';
import { getProductType } from '@korrin/domain/modelLists';
import {
  defaultOnboardingStatusCounts,
  determineStatusLeadingFromCounts,
  determineStatusTrailingFromCounts,
  OnboardingFlows,
  OnboardingFooterStatus,
  OnboardingNodeStatus,
  type OnboardingNodes,
  OnboardingStage,
  type OnboardingStatusCounts,
  onboardingStatusForNode,
  type PolledNode,
} from '@korrin/domain/onboarding';
import {
  type FooterStatusAttributes,
  getDescriptionByOnboardingStatus,
  getOnboardingFooterStatuses,
  getStatusByOnboardingStatus,
} from '@korrin/domain/onboardingRows';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { onboardingFlow } from '@korrin/store/selectors/onboarding';
import { store } from '@korrin/store/store';
import type { OnboardingRoutes } from './routes';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.NEXT_BUTTON' });

export interface StageConfig {
  nextStage: OnboardingStage;
  /** The text of the button that leads to `nextStage`. */
  nextButtonText: string;
}

/** What a screen knows about the set-up, which decides the next stage. */
export interface StageFlags {
  /**
   * Any flag may be left out, which the rules treat like false.
   */
  noScannedHardware?: boolean;
  hasScannedWifi?: boolean;
  showSkeldra?: boolean;
  onboardingComplete?: boolean;
  skipTwoFactor?: boolean;
  hasQZWithVPN?: boolean;
  hasEnabledClientVPN?: boolean;
}

type TwoFactorRoute = 'IntroTwoFactor' | 'SetupTwoFactor' | 'VerifyTwoFactor' | 'SuccessTwoFactor';

/** The route of each stage, and the text of the button that leads to it. */
const stages: Partial<Record<string, { route: keyof OnboardingRoutes | TwoFactorRoute; button: string }>> = {
  addHardware: { route: 'AddHardware', button: 'SCAN_YOUR_HARDWARE' },
  scannedHardware: { route: 'ScannedHardware', button: 'REVIEW_SCANNED_HARDWARE' },
  plugIn: { route: 'PlugIn', button: 'PLUG_IN_HARDWARE' },
  connectUpgrade: { route: 'ConnectAndUpgrade', button: 'CONNECT_AND_UPGRADE' },
  skeldraExplainer: { route: 'SkeldraExplainer', button: 'SECURE_NETWORK' },
  clientVPNSetup: { route: 'ClientVPNSetup', button: 'CLIENT_VPN_SETUP' },
  clientVPNInstruction: { route: 'ClientVPNInstruction', button: 'CLIENT_VPN_INSTRUCTION' },
  notificationsRequest: { route: 'OnboardingNotificationsRequest', button: 'GET_NOTIFIED' },
  wifiSetup: { route: 'WiFiSetupCreate', button: 'SET_UP_WIFI' },
  wifiSuccess: { route: 'WiFiSetupCreateSuccess', button: 'CREATE_NETWORK' },
  introTwoFactor: { route: 'IntroTwoFactor', button: 'INTRO_TWO_FACTOR' },
  setupTwoFactor: { route: 'SetupTwoFactor', button: 'SETUP_TWO_FACTOR' },
  verifyTwoFactor: { route: 'VerifyTwoFactor', button: 'VERIFY_TWO_FACTOR' },
  successTwoFactor: { route: 'SuccessTwoFactor', button: 'VERIFY_TWO_FACTOR' },
  alertsSettings: { route: 'OnboardingAlerts', button: 'ALERTS' },
  setupComplete: { route: 'SetupComplete', button: 'FINISH' },
};

/**
 * Both rules that lead to `notificationsRequest` ask this, so they offer that stage on iOS only.
 */
const isIOS = (): boolean => platformSelect({ ios: true, android: false, web: false });

type Rule = (flags: StageFlags, end: OnboardingStage) => OnboardingStage;

/** The next stage after each stage. `end` is the stage after the set-up of the hardware and the site. */
const rules: Partial<Record<string, Rule>> = {
  getStarted: () => 'addHardware',
  addHardware: () => 'scannedHardware',
  scannedHardware: ({ noScannedHardware }, end) => {
    // Comes before the flag is read: in browsers the wizard finishes here, whether or not anything
    // was scanned.
    if (isWeb()) return 'setupComplete';
    if (!noScannedHardware) return 'plugIn';
    // Without hardware, the plug-in and upgrade stages are left out. On iOS the notification stage
    // still comes first, and its own rule then goes on to `end`.
    return isIOS() ? 'notificationsRequest' : end;
  },
  plugIn: ({ onboardingComplete, showSkeldra }, end) => {
    // Once `onboardingComplete` is set, the upgrade, notification, alert and Wi-Fi stages are all
    // passed over.
    if (!onboardingComplete) return 'connectUpgrade';
    return showSkeldra ? 'skeldraExplainer' : end;
  },
  connectUpgrade: () => (isIOS() ? 'notificationsRequest' : 'alertsSettings'),
  // Reads the same flag as `scannedHardware`, so both screens have to pass the same value for the
  // short way to hold.
  notificationsRequest: ({ noScannedHardware }, end) => (noScannedHardware ? end : 'alertsSettings'),
  alertsSettings: ({ hasScannedWifi }, end) => (hasScannedWifi ? 'wifiSetup' : end),
  wifiSetup: () => 'wifiSuccess',
  wifiSuccess: ({ showSkeldra }, end) => (showSkeldra ? 'skeldraExplainer' : end),
  // The way through the VPN stages can stop at each step. With `showSkeldra` and `hasQZWithVPN`
  // but without `hasEnabledClientVPN`, `wifiSuccess` leads to `skeldraExplainer`, then
  // `clientVPNSetup`, then `end`.
  skeldraExplainer: ({ hasQZWithVPN }, end) => (hasQZWithVPN ? 'clientVPNSetup' : end),
  clientVPNSetup: ({ hasEnabledClientVPN }, end) => (hasEnabledClientVPN ? 'clientVPNInstruction' : end),
  clientVPNInstruction: (_, end) => end,
  // Names `setupComplete` and not `end`, because in the main flow `end` is `introTwoFactor` itself
  // and skipping would lead back to the same stage.
  introTwoFactor: ({ skipTwoFactor }) => (skipTwoFactor ? 'setupComplete' : 'setupTwoFactor'),
  setupTwoFactor: () => 'verifyTwoFactor',
  verifyTwoFactor: () => 'successTwoFactor',
  successTwoFactor: () => 'setupComplete',
};

/** Returns the button that leads to a stage. If the stage has no button text, the button leaves the wizard. */
export const getNextButton = (stage?: string): StageConfig => {
  // An undefined or empty stage, or one without an entry such as `getStarted`, gives no button
  // text here.
  const button = stage && stages[stage]?.button;
  return button
    ? { nextStage: stage as OnboardingStage, nextButtonText: t(button) }
    : { nextStage: OnboardingStage.exit, nextButtonText: t('EXIT_SETUP') };
};

/**
 * Reads the store at the moment of the call and doesn't subscribe to it, so a component has to
 * render again to pick up a changed flow.
 */
export const getNextOnboardingStageConfig = (stage?: string, flags: StageFlags = {}): StageConfig => {
  // In browsers, the wizard always leaves out the steps for a second factor.
  const isMainFlow = !isWeb() && onboardingFlow(store.getState()) === OnboardingFlows.mainOnboarding;
  const end = isMainFlow ? OnboardingStage.introTwoFactor : OnboardingStage.setupComplete;
  // A stage without a rule, such as `setupComplete`, gives undefined and so gets the exit button.
  return getNextButton(stage && rules[stage]?.(flags, end));
};

export const getOnboardingScreen = (stage?: string) => (stage && stages[stage]?.route) || 'GetStarted';

/** Returns the stage that a route shows; `undefined` for other routes. */
export const getStageOfScreen = (route: string): OnboardingStage | undefined =>
  Object.values(OnboardingStage).find((stage) => stages[stage]?.route === route);

// The progress of new devices

export const getNodesOnboardingStatusCounts = (
  polled?: readonly PolledNode[] | null,
): OnboardingStatusCounts => {
  // A copy, because the loop adds to it; counting in the shared defaults would carry the numbers
  // over into the next call.
  const counts = { ...defaultOnboardingStatusCounts };
  for (const node of polled ?? []) counts[onboardingStatusForNode(node)] += 1;
  return counts;
};

/** The status of the device that has progressed furthest. */
export const getNodesOnboardingStatus = (polled?: readonly PolledNode[] | null): OnboardingNodeStatus =>
  determineStatusLeadingFromCounts(getNodesOnboardingStatusCounts(polled));

/** The status of the slowest device. */
export const getNodesBreakdownStatusTrailing = (
  polled?: readonly PolledNode[] | null,
): OnboardingNodeStatus => determineStatusTrailingFromCounts(getNodesOnboardingStatusCounts(polled));

/**
 * Two statuses share one count: 'upgrading', 'connecting' and 'finished' together give
 * CONNECTING_UPGRADING 2, COMPLETE 1 and FAILED_TO_CONNECT 0.
 */
const countOf = {
  unstarted: 'FAILED_TO_CONNECT',
  upgrading: 'CONNECTING_UPGRADING',
  connecting: 'CONNECTING_UPGRADING',
  finished: 'COMPLETE',
} as const;

export const getOnboardingDeviceCounts = (statuses?: readonly OnboardingNodeStatus[] | null) => {
  const counts = { CONNECTING_UPGRADING: 0, FAILED_TO_CONNECT: 0, COMPLETE: 0 };
  for (const status of statuses ?? []) {
    // Skips statuses that the table lacks. Without the check, such a status would add a stray key
    // with the value NaN.
    if (Object.hasOwn(countOf, status)) counts[countOf[status]] += 1;
  }
  return counts;
};

/**
 * The keys also decide which statuses get a header of their own in `getOnboardingHeaderForStatus`,
 * so a new entry changes both.
 */
const footerStatuses: Partial<Record<string, OnboardingFooterStatus>> = {
  unstarted: OnboardingFooterStatus.hardwareUnstarted,
  upgrading: OnboardingFooterStatus.hardwareUpgrading,
  connecting: OnboardingFooterStatus.hardwareConnecting,
  finished: OnboardingFooterStatus.hardwareFinished,
};

/**
 * A missing or unlisted status counts as a failed connection here, while the header falls back to
 * CONNECTING.
 */
export const nodesStatusToFooterStatus = (status?: string): OnboardingFooterStatus =>
  (status ? footerStatuses[status] : undefined) ?? OnboardingFooterStatus.hardwareConnectFailed;

export const getOnboardingFooterStatusAttributes = (
  status?: OnboardingFooterStatus | null,
): FooterStatusAttributes | undefined =>
  status === undefined || status === null ? undefined : getOnboardingFooterStatuses()[status];

/**
 * For example, 'upgrading' gives 'HEADER.UPGRADING', and undefined gives 'HEADER.CONNECTING'.
 */
export const getOnboardingHeaderForStatus = (status?: string): string =>
  `HEADER.${status && status in footerStatuses ? status.toUpperCase() : 'CONNECTING'}`;

/** A row in the table of new devices. */
export interface OnboardingStatusRow {
  name: string;
  description: string;
  model: string;
  status: DeviceStatus;
}

type DevicesBySerial = Readonly<Record<string, { name?: string | null; model?: string } | undefined>>;

export const mapOnboardingNodesToRowData = (
  devices: DevicesBySerial,
  nodes: OnboardingNodes,
): OnboardingStatusRow[] =>
  Object.entries(nodes).flatMap(([serial, status]) => {
    const device = devices[serial];
    // A serial without a known device or model gets no row, so there can be fewer rows than nodes.
    if (!device?.model) return [];
    return {
      name: deviceName({ name: device.name, serial }),
      description: getDescriptionByOnboardingStatus(status),
      model: device.model,
      status: getStatusByOnboardingStatus(status),
    };
  });

/**
 * Product types that don't occur are absent, not false.
 */
export type HardwareMap = Readonly<Partial<Record<string, true>>>;

/** Returns the product types of some devices. */
export const getPluginHardwareMap = (devices?: readonly { model?: string }[] | null): HardwareMap =>
  Object.fromEntries(
    (devices ?? []).flatMap(({ model }) => {
      // Models without a product type are dropped, and several devices of one type end up as a
      // single key.
      const productType = getProductType(model);
      return productType ? [[productType, true as const]] : [];
    }),
  );

/**
 * One unfinished device is enough, whatever its status; without any nodes the result is false.
 */
export const shouldShowHomeScreenOnboarding = (nodes: OnboardingNodes): boolean =>
  Object.values(nodes).some((status) => status !== OnboardingNodeStatus.finished);
