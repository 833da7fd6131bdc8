import type { ComponentType } from 'react';
import HardwareStack from './HardwareStack';
import HealthStack from './HealthStack';
import HomeStack from './HomeStack';
import NetworksStack from './NetworksStack';
import SettingsStack from './SettingsStack';

/** The tabs of the older layout. `title` is the key of a text in `ROOT_TITLES`, `hash` the fragment of the web app's URL. */
export const tabs = [
  { route: 'HomeStack', component: HomeStack, title: 'HOME', hash: 'home' },
  { route: 'NetworksStack', component: NetworksStack, title: 'NETWORKS', hash: 'networks' },
  { route: 'HealthStack', component: HealthStack, title: 'HEALTH', hash: 'health' },
  { route: 'HardwareStack', component: HardwareStack, title: 'HARDWARE', hash: 'hardware' },
  { route: 'SettingsStack', component: SettingsStack, title: 'SETTINGS', hash: 'settings' },
] as const satisfies readonly { route: string; component: ComponentType; title: string; hash: string }[];

export type TabRoute = (typeof tabs)[number]['route'];
