import { navRef } from '@korrin/domain/navRef';
import { newerTabs } from '@korrin/screens/tabs/tabs';
import { isNewerLayout } from '@korrin/store/actions/openRoute';
import { store } from '@korrin/store/store';
import { type NavigationAction, StackActions } from '@react-navigation/native';
import { tabs } from './navigators/tabs';

/** Screens of a flow that has its own navigator, each with the route that opens the flow. */
const flows: Readonly<Record<string, string>> = { ContactSupport: 'SearchSubject' };

/** The tab in which to open a screen that several tabs have, if it isn't `ConfigureTab`. */
const favourites: Readonly<Record<string, string>> = { ClientList: 'MonitorTab' };

const tabOf = (screen: string): string | undefined => {
  if (!isNewerLayout(store.getState()))
    return tabs.find(({ component }) => component.names.includes(screen))?.route;
  const having = newerTabs.filter(({ component }) => component.names.includes(screen));
  const wanted = favourites[screen] ?? 'ConfigureTab';
  return (having.find(({ route }) => route === wanted) ?? having[0])?.route;
};

/** Closes the screens over the tabs. Returns false if there are none. */
const uncoverTabs = (): boolean => {
  const frame = navRef.getRootState();
  if (!frame?.index) return false;
  navRef.dispatch({ ...StackActions.popToTop(), target: frame.key });
  return true;
};

/**
 * Opens a screen that the current stack doesn't have, in the tab that has it and over that tab's first screen. A link can also
 * name a tab itself. If other screens cover the tabs, they are closed first.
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
