import { Icon } from '@korrin/design/Icon';
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';
import { newerTabs } from './tabs';

interface TabBarIconProps {
  /** The tab's route name, for an icon outside of the tab bar. */
  routeName?: string;
  focused?: boolean;
}

export default function TabBarIcon({ routeName, focused = false }: TabBarIconProps) {
  const name = useContext(NavigationRouteContext)?.name ?? routeName;
  const icon = newerTabs.find(({ route }) => route === name)?.icon;
  return icon ? <Icon name={icon} {...(focused && { color: 'brandAccent.icon.active' })} /> : null;
}
