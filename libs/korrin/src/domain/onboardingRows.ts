/*
 * Turns the state of the onboarding into what its lists and footer display. Device statuses and
 * claim results, both keyed by serial, are joined with the device records to make rows of one
 * shape, and each footer status gets its colours and text. Nothing is stored here; the results
 * depend on the arguments, the translations and the colour tokens.
 */
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { deviceName, getDescriptionByDeviceModel } from './deviceModels';
import { DeviceStatus, GeneralStatus } from './enums';
import {
  type BatchClaimResult,
  CLAIM_SUCCESS_MESSAGE,
  OnboardingFooterStatus,
  OnboardingNodeStatus,
  type OnboardingNodes,
} from './onboarding';

export const getStatusByOnboardingStatus = (status: string): DeviceStatus => {
  // Only the two ends of the progress are matched by name. Anything between them, and any unknown
  // text, becomes alerting.
  if (status === OnboardingNodeStatus.unstarted) return DeviceStatus.offline;
  return status === OnboardingNodeStatus.finished ? DeviceStatus.online : DeviceStatus.alerting;
};

/**
 * "unstarted" is left out on purpose of the lookup: it gets an empty text, as unknown statuses do,
 * and no translation key is built for it.
 */
const DESCRIBED: readonly string[] = ['connecting', 'upgrading', 'finished'];

export const getDescriptionByOnboardingStatus = (status: string): string =>
  DESCRIBED.includes(status) ? I18n.t(`ONBOARDING_FULLSTACK.STATUS.${status.toUpperCase()}`) : '';

/** One line of the wizard's hardware lists. */
export interface OnboardingRow {
  name: string;
  description: string;
  model?: string;
  status: DeviceStatus | GeneralStatus;
}

/** Returns an empty text for an unknown switch, so that the list can still show the other devices. */
const describeHardware = (model: string): string => {
  // The lookup can throw for a model it doesn't know, and one such device would otherwise abort
  // the whole list.
  try {
    return getDescriptionByDeviceModel(model);
  } catch {
    return '';
  }
};

type DevicesBySerial = Readonly<Record<string, { name?: string | null; model?: string } | undefined>>;

export const mapOnboardingNodesToRowDataWithModel = (
  devicesBySerial?: DevicesBySerial | null,
  nodes?: OnboardingNodes | null,
): OnboardingRow[] =>
  Object.entries(nodes ?? {}).flatMap(([serial, status]) => {
    const device = devicesBySerial?.[serial];
    // An empty array makes `flatMap` drop the row, so a serial whose device or model isn't known
    // yet doesn't appear.
    if (!device?.model) return [];
    return {
      name: deviceName({ name: device.name, serial }),
      description: describeHardware(device.model),
      model: device.model,
      status: getStatusByOnboardingStatus(status),
    };
  });

/**
 * Unlike the list above, a failed claim keeps its row even without a device record; only `model`
 * is then undefined.
 */
export const mapBatchClaimErrorsToRowData = (
  devicesBySerial?: DevicesBySerial | null,
  batchClaimResult?: BatchClaimResult | null,
): OnboardingRow[] =>
  Object.entries(batchClaimResult ?? {})
    .filter(([, message]) => message !== CLAIM_SUCCESS_MESSAGE)
    .map(([serial, message]) => ({
      name: serial,
      description: message,
      status: GeneralStatus.bad,
      model: devicesBySerial?.[serial]?.model,
    }));

export interface FooterStatusAttributes {
  gradientStartColor: string;
  gradientEndColor: string;
  text: string;
  textColor: string;
}

const footerText = (key: string): string => I18n.t(`ONBOARDING_FULLSTACK.FOOTER_STATUS.${key}`);

const inProgress = (key: string): FooterStatusAttributes => ({
  gradientStartColor: LEGACY_COLORS.onboardingStatusBarGradientStart,
  gradientEndColor: LEGACY_COLORS.onboardingStatusBarGradientEnd,
  text: footerText(key),
  textColor: LEGACY_COLORS.onboardingFooterStatusText,
});

/**
 * A function rather than a constant, so the texts are translated at each call. The failed state
 * uses one colour for both ends of the gradient, which gives a plain bar.
 */
export const getOnboardingFooterStatuses = (): Record<OnboardingFooterStatus, FooterStatusAttributes> => ({
  [OnboardingFooterStatus.hardwareConnectFailed]: {
    gradientStartColor: LEGACY_COLORS.onboardingStatusBarFailed,
    gradientEndColor: LEGACY_COLORS.onboardingStatusBarFailed,
    text: footerText('HARDWARE_CONNECT_FAILED'),
    textColor: LEGACY_COLORS.onboardingFooterStatusTextError,
  },
  [OnboardingFooterStatus.hardwareConnecting]: inProgress('HARDWARE_CONNECTING'),
  [OnboardingFooterStatus.hardwareUpgrading]: inProgress('HARDWARE_UPGRADING'),
  [OnboardingFooterStatus.hardwareUnstarted]: inProgress('HARDWARE_UNSTARTED'),
  [OnboardingFooterStatus.hardwareFinished]: inProgress('HARDWARE_FINISHED'),
});
