import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type AuthRoutes = {
  IntroTwoFactor: AnyParams;
  SetupTwoFactor: AnyParams;
  VerifyTwoFactor: AnyParams;
  SuccessTwoFactor: AnyParams;
};

export const authTable = screenTable<AuthRoutes>()({
  IntroTwoFactor: onDemand(() => import('./IntroTwoFactorScreen')),
  SetupTwoFactor: onDemand(() => import('./SetupTwoFactorScreen')),
  VerifyTwoFactor: onDemand(() => import('./VerifyTwoFactorScreen')),
  SuccessTwoFactor: onDemand(() => import('./SuccessTwoFactorScreen')),
});
