/*
 * Describes the tabs as data, joining each stack to its route, title key, test id, hash and icon.
 * Importing the list also runs the stacks module, which builds all the navigators.
 */
import type { IconName } from '@korrin/design/Icon';
import type { ComponentType } from 'react';
import { AlertsStack, ConfigureStack, HelpStack, InsightsStack, MonitorStack } from './stacks';

interface NewerTab {
  /**
   * Differs from the name of the stack's root screen, as 'MonitorTab' does from 'Monitor', so that
   * nested navigators don't share a name.
   */
  route: string;
  /**
   * A plain component isn't enough: names is what makeTabStack attaches.
   */
  component: ComponentType & { names: readonly string[] };
  /** A translation key in `ROOT_TITLES`. */
  title: 'MONITOR' | 'INSIGHTS' | 'HELP' | 'CONFIGURE' | 'ALERTS';
  testID: string;
  hash: string;
  icon: IconName;
  /** The tab is only shown while a site is chosen. */
  needsNetwork?: true;
}

export const newerTabs: readonly NewerTab[] = [
  {
    route: 'MonitorTab',
    component: MonitorStack,
    title: 'MONITOR',
    testID: 'BOTTOM_TABS.MONITOR',
    hash: 'monitor',
    icon: 'HouseSimple',
  },
  {
    route: 'InsightsTab',
    component: InsightsStack,
    title: 'INSIGHTS',
    testID: 'BOTTOM_TABS.INSIGHTS',
    hash: 'insights',
    icon: 'ChartBar',
    needsNetwork: true,
  },
  {
    route: 'HelpTab',
    component: HelpStack,
    title: 'HELP',
    testID: 'BOTTOM_TABS.HELP',
    hash: 'help',
    icon: 'MagnifyingGlass',
  },
  {
    route: 'ConfigureTab',
    component: ConfigureStack,
    title: 'CONFIGURE',
    testID: 'BOTTOM_TABS.CONFIGURE',
    hash: 'configure',
    icon: 'TreeStructure',
  },
  {
    route: 'AlertsTab',
    component: AlertsStack,
    title: 'ALERTS',
    testID: 'BOTTOM_TABS.ALERTS',
    hash: 'alerts',
    icon: 'BellSimple',
  },
];
