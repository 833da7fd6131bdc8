import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';
import type { SSIDShareParams } from './SSIDShareScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type OnboardingRoutes = {
  Topology: AnyParams;
  OnboardingStack: AnyParams;
  PlugIn: AnyParams;
  LEDColorLegend: AnyParams;
  AddHardware: AnyParams;
  QRLocation: AnyParams;
  ScannedHardware: AnyParams;
  GetStarted: AnyParams;
  OnboardingNotificationsRequest: AnyParams;
  ConnectAndUpgrade: AnyParams;
  ConnectAndUpgradeStatus: AnyParams;
  SkeldraExplainer: AnyParams;
  OnboardingAlerts: AnyParams;
  ClientVPNSetup: AnyParams;
  ClientVPNInstruction: AnyParams;
  WiFiSetupCreate: AnyParams;
  WiFiSetupCreateSuccess: AnyParams;
  SSIDShare: SSIDShareParams;
  SetupComplete: AnyParams;
};

export const onboardingTable = screenTable<OnboardingRoutes>()({
  OnboardingStack: onDemand(() => import('./OnboardingStack')),
  SSIDShare: onDemand(() => import('./SSIDShareScreen')),
});
