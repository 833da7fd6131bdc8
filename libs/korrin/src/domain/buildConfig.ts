/*
 * Settles the build's settings and feature flags once, when the module loads, by spreading
 * overrides over defaults. Two flags default to on if the bundle id contains "nightly".
 */
import { getBundleId } from '@korrin/platform/deviceInfo';

export interface BuildConfig {
  useEphemeral: boolean;
  ephemeralPrefix: string;
  kvoUser?: string;
  /** Features of organisations (NFOs) that this build forces on or off. */
  nfoOverrides: Readonly<Record<string, boolean>>;
  useDev: boolean;
  notifyRenderDebugger: boolean;
  debuggerMaxAge: number;
  isDevFirebaseEnabled: boolean;
}

const isNightlyApp = getBundleId().includes('nightly');

const featureDefaults = {
  showClusters: isNightlyApp,
  showLocationAnalyticsComparison: isNightlyApp,
  stubWirelessOnboaring: false,
  showSupport: false,
  showClientsListPageRedesign: false,
  showSurvey: false,
};

/**
 * Keys set here win because they are spread last. The merge is shallow: an `nfoOverrides` given
 * here replaces the whole default object.
 */
const configOverrides: Partial<BuildConfig> = {};
const featureOverrides: Partial<typeof featureDefaults> = {};

export const config: Readonly<BuildConfig> = {
  useEphemeral: false,
  ephemeralPrefix: '',
  nfoOverrides: {},
  useDev: false,
  notifyRenderDebugger: false,
  debuggerMaxAge: 30,
  isDevFirebaseEnabled: false,
  ...configOverrides,
};

export const FEATURE_FLAGS: Readonly<typeof featureDefaults> = { ...featureDefaults, ...featureOverrides };
