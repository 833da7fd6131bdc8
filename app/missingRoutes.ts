import { navRef } from '@korrin/domain/navRef';
import { newerTabs } from '@korrin/screens/tabs/tabs';
import { isNewerLayout } from '@korrin/store/actions/openRoute';
import { store } from '@korrin/store/store';
import { type NavigationAction, StackActions } from '@react-navigation/native';
import { tabs } from './navigators/tabs';

/** Screens that stand in a flow with a navigator of its own, by the route that opens the flow. */
const flows: Readonly<Record<string, string>> = { ContactSupport: 'SearchSubject' };

/** Where a screen opens that several tabs have; any other opens in the first tab that has it. */
const favourites: Readonly<Record<string, string>> = { ClientList: 'MonitorTab' };

const tabOf = (screen: string): string | undefined => {
  if (!isNewerLayout(store.getState()))
    return tabs.find(({ component }) => component.names.includes(screen))?.route;
  const having = newerTabs.filter(({ component }) => component.names.includes(screen));
  const wanted = favourites[screen] ?? 'ConfigureTab';
  return (having.find(({ route }) => route === wanted) ?? having[0])?.route;
};

/** Closes what lies over the tabs; false where nothing does. */
const uncoverTabs = (): boolean => {
  const frame = navRef.getRootState();
  if (!frame?.index) return false;
  navRef.dispatch({ ...StackActions.popToTop(), target: frame.key });
  return true;
};

/**
 * Cards and rows name screens that the open stack may lack. Such a screen opens in the tab that has it, over that
 * tab's first screen. Links name a tab itself, also while something lies over the tabs.
 */
export const openElsewhere = ({ payload }: NavigationAction): void => {
  const { name, params } = (payload ?? {}) as { name?: string; params?: object };
  if (!name) return;
  const flow = flows[name];
  const tab = flow ? undefined : tabOf(name);
  const isTab = [...tabs, ...newerTabs].some(({ route }) => route === name);
  if (flow) navRef.navigate(flow, { screen: name, params, initial: false });
  else if (tab) navRef.navigate(tab, { screen: name, params, initial: false });
  else if (isTab && uncoverTabs()) navRef.navigate(name, params);
  else if (__DEV__) console.warn(`No navigator has the screen "${name}".`);
};
