/*
 * Declares the routes of the onboarding screens twice: as a type that says what each is opened
 * with, and as a table that says how to load its component. The parameter types come in through
 * type imports, which vanish when compiled, so they don't load the screens. Each table entry wraps
 * a dynamic import in a function, and the screen's module is loaded only once that function is
 * called.
 */
import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';
import type { AddHardwareParams } from './AddHardwareScreen';
import type { LEDColorLegendParams } from './LEDColorLegend';
import type { PlugInParams } from './PlugInScreen';
import type { SkeldraExplainerParams } from './SkeldraExplainerScreen';
import type { SSIDShareParams } from './SSIDShareScreen';

/** `isOnboarding` is false when the screen is opened after the first set-up. */
type WizardParams = { isOnboarding?: boolean } | undefined;

/** The older layout's screens of this folder, and what each is opened with. */
export type OnboardingRoutes = {
  Topology: undefined;
  /**
   * `leaveWizard` recognizes the wizard's screens by route name and spells out this one, so a new
   * name has to be changed there as well.
   */
  OnboardingStack: AnyParams;
  PlugIn: PlugInParams | undefined;
  LEDColorLegend: LEDColorLegendParams | undefined;
  AddHardware: AddHardwareParams | undefined;
  QRLocation: undefined;
  ScannedHardware: WizardParams;
  GetStarted: WizardParams;
  OnboardingNotificationsRequest: WizardParams;
  ConnectAndUpgrade: WizardParams;
  ConnectAndUpgradeStatus: undefined;
  SkeldraExplainer: SkeldraExplainerParams | undefined;
  OnboardingAlerts: WizardParams;
  ClientVPNSetup: WizardParams;
  /**
   * The secret is optional, because the page can also be opened without one. The set-up page
   * passes on the secret that the user has just entered.
   */
  ClientVPNInstruction: { isOnboarding?: boolean; sharedSecret?: string } | undefined;
  WiFiSetupCreate: WizardParams;
  WiFiSetupCreateSuccess: { isOnboarding?: boolean; ssidNumber?: number } | undefined;
  /**
   * Takes no `undefined`, unlike the screens around it, so whoever opens it must pass parameters.
   */
  SSIDShare: SSIDShareParams;
  SetupComplete: WizardParams;
};

/**
 * The first call fixes the route type and the second takes the table, because TypeScript can't
 * infer some type arguments of a call while others are given. A new screen needs an entry both
 * here and in `OnboardingRoutes`, under the same key.
 */
export const onboardingTable = screenTable<OnboardingRoutes>()({
  OnboardingStack: onDemand(() => import('./OnboardingStack')),
  GetStarted: onDemand(() => import('./GetStartedScreen')),
  AddHardware: onDemand(() => import('./AddHardwareScreen')),
  LEDColorLegend: onDemand(() => import('./LEDColorLegend')),
  PlugIn: onDemand(() => import('./PlugInScreen')),
  QRLocation: onDemand(() => import('./QRLocationScreen')),
  ScannedHardware: onDemand(() => import('./ScannedHardwareScreen')),
  SSIDShare: onDemand(() => import('./SSIDShareScreen')),
  OnboardingNotificationsRequest: onDemand(() => import('./OnboardingNotificationsRequestScreen')),
  ConnectAndUpgrade: onDemand(() => import('./ConnectAndUpgradeScreen')),
  ConnectAndUpgradeStatus: onDemand(() => import('./ConnectAndUpgradeStatusScreen')),
  SkeldraExplainer: onDemand(() => import('./SkeldraExplainerScreen')),
  OnboardingAlerts: onDemand(() => import('./OnboardingAlertsScreen')),
  ClientVPNSetup: onDemand(() => import('./ClientVPNSetupScreen')),
  ClientVPNInstruction: onDemand(() => import('./ClientVPNInstructionScreen')),
  WiFiSetupCreate: onDemand(() => import('./WiFiSetupCreateScreen')),
  WiFiSetupCreateSuccess: onDemand(() => import('./WiFiSetupCreateSuccessScreen')),
  SetupComplete: onDemand(() => import('./SetupCompleteScreen')),
  Topology: onDemand(() => import('./TopologyScreen')),
});
