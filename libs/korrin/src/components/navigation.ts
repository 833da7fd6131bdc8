import { navRef } from '@korrin/domain/navRef';
import type { NewerRoutes } from '@korrin/screens/newerScreens';
import type { OlderRoutes } from '@korrin/screens/olderScreens';
import {
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
  useNavigation,
  useRoute,
} from '@react-navigation/native';

/** Screens open each other by route name, whatever stack they are mounted in. */
export type ScreenNavigation = NavigationProp<OlderRoutes>;
export type NewerNavigation = NavigationProp<NewerRoutes>;

/** For screens of the older layout: `navigate('HardwareDetails', { serialNumber })`. */
export const useScreenNavigation = (): ScreenNavigation => useNavigation<ScreenNavigation>();

/** For screens of the newer layout. */
export const useNewerNavigation = (): NewerNavigation => useNavigation<NewerNavigation>();

/** What a screen of the newer layout was opened with. Older screens get it as props. */
export const useScreenParams = <Name extends keyof NewerRoutes>(): NewerRoutes[Name] =>
  useRoute<RouteProp<NewerRoutes, Name>>().params as NewerRoutes[Name];

/**
 * Opens a screen of the older layout from the newer one, which has no such screen: `openOlder('L3FirewallRulesList')`. When the
 * screen is closed, the user is back in the newer layout.
 */
export const openOlder = <Name extends keyof OlderRoutes & string>(
  screen: Name,
  ...[params]: undefined extends OlderRoutes[Name]
    ? [params?: OlderRoutes[Name]]
    : [params: OlderRoutes[Name]]
): void => navRef.navigate('OlderScreens', { screen, params });

/** For routes whose names and params aren't checked, such as `ActionSheet`. */
export type AnyNavigation = NavigationProp<ParamListBase>;
