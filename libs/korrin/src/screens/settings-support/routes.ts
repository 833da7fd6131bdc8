import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type SettingsSupportRoutes = {
  Settings: AnyParams;
  Account: AnyParams;
  PasswordReset: AnyParams;
  ToggleLocationAnalytics: AnyParams;
  TrackedClients: AnyParams;
  SupportCasesList: AnyParams;
  SupportCaseDetails: AnyParams;
  About: AnyParams;
  OpenSourceLicenses: AnyParams;
  ThemeSelect: AnyParams;
  LSPPassword: AnyParams;
  SupportCenter: AnyParams;
  SearchSubject: AnyParams;
};

export const settingsSupportTable = screenTable<SettingsSupportRoutes>()({
  Settings: onDemand(() => import('./PlainSettings')),
  Account: onDemand(() => import('./AccountScreen')),
  PasswordReset: onDemand(() => import('./PasswordResetScreen')),
});

/** The newer layout's. */
export type NewerSettingsSupportRoutes = {
  SupportCasesList: AnyParams;
  PasswordReset: AnyParams;
};

export const newerSettingsSupportTable = screenTable<NewerSettingsSupportRoutes>()({
  PasswordReset: onDemand(() => import('./PasswordResetScreen')),
});
