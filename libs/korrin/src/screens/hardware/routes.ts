/*
 * Pairs the name of each hardware screen with the parameters it takes and with a function that
 * imports its module. The parameter types of the more complex screens come from the screens
 * themselves through `import type`, which is erased at build time. The screens are therefore
 * reached at runtime only through the dynamic imports in the table.
 */
import { onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { L3FirewallRuleParams } from './L3FirewallRuleScreen';
import type { RadioSettingsParams } from './RadioSettingsScreen';
import type { SkeldraExcludedURLsParams } from './SkeldraExcludedURLsScreen';
import type { SkeldraExcludeURLParams } from './SkeldraExcludeURLScreen';
import type { SkeldraPoliciesParams } from './SkeldraPoliciesScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type HardwareRoutes = {
  /**
   * `undefined` marks a screen that is opened without parameters.
   */
  HardwareList: undefined;
  /** `loadHardwareListData` loads the caller's own list again after the device was deleted. */
  HardwareDetails: { serialNumber: string; loadHardwareListData?: () => unknown };
  /**
   * A screen about one device gets just its serial number, and has to look up the rest itself.
   */
  HardwareSettings: { serialNumber: string };
  RadioSettingsList: { serialNumber: string };
  RadioSettings: RadioSettingsParams;
  L3FirewallRulesList: undefined;
  L3FirewallRule: L3FirewallRuleParams;
  SkeldraSettings: undefined;
  SkeldraExcludedURLs: SkeldraExcludedURLsParams;
  SkeldraExcludeURL: SkeldraExcludeURLParams;
  SkeldraPolicies: SkeldraPoliciesParams;
  StaticIPConfiguration: { serialNumber: string };
  FirmwareUpgrades: undefined;
};

/**
 * The first, empty call only fixes the route type, so that TypeScript can still infer the type of
 * the table from the second call. Each `import()` sits inside a function, so building the table
 * loads none of the screens.
 */
export const hardwareTable = screenTable<HardwareRoutes>()({
  HardwareList: onDemand(() => import('./HardwareListScreen')),
  HardwareDetails: onDemand(() => import('./HardwareDetailsScreen')),
  HardwareSettings: onDemand(() => import('./HardwareSettingsScreen')),
  RadioSettingsList: onDemand(() => import('./RadioSettingsListScreen')),
  RadioSettings: onDemand(() => import('./RadioSettingsScreen')),
  L3FirewallRulesList: onDemand(() => import('./L3FirewallRulesListScreen')),
  L3FirewallRule: onDemand(() => import('./L3FirewallRuleScreen')),
  SkeldraSettings: onDemand(() => import('./SkeldraSettingsScreen')),
  SkeldraExcludedURLs: onDemand(() => import('./SkeldraExcludedURLsScreen')),
  SkeldraExcludeURL: onDemand(() => import('./SkeldraExcludeURLScreen')),
  SkeldraPolicies: onDemand(() => import('./SkeldraPoliciesScreen')),
  StaticIPConfiguration: onDemand(() => import('./StaticIPConfigurationScreen')),
  FirmwareUpgrades: onDemand(() => import('./FirmwareUpgradesScreen')),
});
