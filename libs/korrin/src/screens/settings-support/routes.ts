import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';
import type { ContactSupportParams } from './ContactSupportScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type SettingsSupportRoutes = {
  Settings: undefined;
  Account: undefined;
  PasswordReset: { url?: string } | undefined;
  ToggleLocationAnalytics: undefined;
  TrackedClients: undefined;
  SupportCasesList: AnyParams;
  SupportCaseDetails: AnyParams;
  About: undefined;
  OpenSourceLicenses: undefined;
  ThemeSelect: undefined;
  LSPPassword: undefined;
  SupportCenter: AnyParams;
  /** The flow, or its screen that is named. */
  SearchSubject: { screen?: 'ContactSupport'; params?: ContactSupportParams; initial?: boolean } | undefined;
  ContactSupport: ContactSupportParams | undefined;
  NestedTable: AnyParams;
};

export const settingsSupportTable = screenTable<SettingsSupportRoutes>()({
  Settings: onDemand(() => import('./SettingsScreen')),
  Account: onDemand(() => import('./AccountScreen')),
  PasswordReset: onDemand(() => import('./PasswordResetScreen')),
  ToggleLocationAnalytics: onDemand(() => import('./ToggleLocationAnalyticsScreen')),
  TrackedClients: onDemand(() => import('./TrackedClientsScreen')),
  About: onDemand(() => import('./AboutScreen')),
  OpenSourceLicenses: onDemand(() => import('./OpenSourceLicensesScreen')),
  ThemeSelect: onDemand(() => import('./ThemeSelectScreen')),
  LSPPassword: onDemand(() => import('./LSPPasswordScreen')),
  SearchSubject: onDemand(() => import('./ContactSupportStack')),
  ContactSupport: onDemand(() => import('./ContactSupportScreen')),
});

/** The newer layout's. */
export type NewerSettingsSupportRoutes = {
  SupportCasesList: AnyParams;
  PasswordReset: { url?: string } | undefined;
};

export const newerSettingsSupportTable = screenTable<NewerSettingsSupportRoutes>()({
  PasswordReset: onDemand(() => import('./PasswordResetScreen')),
});
