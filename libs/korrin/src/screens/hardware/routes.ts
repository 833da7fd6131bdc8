import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type HardwareRoutes = {
  HardwareList: AnyParams;
  HardwareDetails: AnyParams;
  HardwareSettings: AnyParams;
  RadioSettingsList: AnyParams;
  RadioSettings: AnyParams;
  L3FirewallRulesList: AnyParams;
  L3FirewallRule: AnyParams;
  SkeldraSettings: AnyParams;
  SkeldraExcludedURLs: AnyParams;
  SkeldraExcludeURL: AnyParams;
  SkeldraPolicies: AnyParams;
  StaticIPConfiguration: AnyParams;
  FirmwareUpgrades: AnyParams;
};

export const hardwareTable = screenTable<HardwareRoutes>()({
  HardwareList: onDemand(() => import('../live-tools/PlainHardwareList')),
});
