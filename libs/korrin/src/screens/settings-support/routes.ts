/*
 * Pairs the names of this folder's screens with the modules that hold them, in one table for the
 * older layout and one for the newer. The route types say what each screen is opened with, and
 * each table is built against its type, so a new screen belongs in both places. The imports sit
 * inside functions, so a screen's module is not loaded just because its table is.
 */
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { ContactSupportParams } from './ContactSupportScreen';
import type { NestedTableParams } from './nestedTable';
import type { SupportCaseDetailsParams } from './SupportCaseDetailsScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type SettingsSupportRoutes = {
  Settings: undefined;
  Account: undefined;
  /**
   * The `undefined` lets callers leave out the params altogether, and `url` may be missing even
   * when they are given.
   */
  PasswordReset: { url?: string } | undefined;
  ToggleLocationAnalytics: undefined;
  TrackedClients: undefined;
  SupportCasesList: undefined;
  SupportCaseDetails: SupportCaseDetailsParams;
  About: undefined;
  OpenSourceLicenses: undefined;
  ThemeSelect: undefined;
  LSPPassword: undefined;
  SupportCenter: undefined;
  /** Opens the search that comes before a support case, or the form of the case itself (`ContactSupport`). */
  SearchSubject: { screen?: 'ContactSupport'; params?: ContactSupportParams; initial?: boolean } | undefined;
  ContactSupport: ContactSupportParams | undefined;
  NestedTable: NestedTableParams;
};

/**
 * The first call takes the route type and the second the table. `SupportCenter` and
 * `SearchSubject` share one module, while `ContactSupport` leads straight to the form's own.
 */
export const settingsSupportTable = screenTable<SettingsSupportRoutes>()({
  Settings: onDemand(() => import('./SettingsScreen')),
  Account: onDemand(() => import('./AccountScreen')),
  PasswordReset: onDemand(() => import('./PasswordResetScreen')),
  ToggleLocationAnalytics: onDemand(() => import('./ToggleLocationAnalyticsScreen')),
  TrackedClients: onDemand(() => import('./TrackedClientsScreen')),
  SupportCasesList: onDemand(() => import('./SupportCasesListScreen')),
  SupportCaseDetails: onDemand(() => import('./SupportCaseDetailsScreen')),
  About: onDemand(() => import('./AboutScreen')),
  OpenSourceLicenses: onDemand(() => import('./OpenSourceLicensesScreen')),
  ThemeSelect: onDemand(() => import('./ThemeSelectScreen')),
  LSPPassword: onDemand(() => import('./LSPPasswordScreen')),
  SupportCenter: onDemand(() => import('./ContactSupportStack')),
  SearchSubject: onDemand(() => import('./ContactSupportStack')),
  ContactSupport: onDemand(() => import('./ContactSupportScreen')),
  NestedTable: onDemand(() => import('./NestedTableModal')),
});

/** The newer layout's screens of this folder, and what each is opened with. */
export type NewerSettingsSupportRoutes = {
  SupportCasesList: undefined;
  PasswordReset: { url?: string } | undefined;
};

/**
 * `SupportCasesList` has a module of its own here, but `PasswordReset` is the same one as in the
 * older table, so a change to it shows in both layouts.
 */
export const newerSettingsSupportTable = screenTable<NewerSettingsSupportRoutes>()({
  SupportCasesList: onDemand(() => import('./newer/SupportCasesListScreen')),
  PasswordReset: onDemand(() => import('./PasswordResetScreen')),
});
