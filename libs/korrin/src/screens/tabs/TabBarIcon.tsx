import { Icon } from '@korrin/design/Icon';
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';
import { newerTabs } from './tabs';

interface TabBarIconProps {
  /** Names the tab where the icon is drawn outside a tab bar. */
  routeName?: string;
  focused?: boolean;
}

export default function TabBarIcon({ routeName, focused = false }: TabBarIconProps) {
  const name = useContext(NavigationRouteContext)?.name ?? routeName;
  const icon = newerTabs.find(({ route }) => route === name)?.icon;
  return icon ? <Icon name={icon} {...(focused && { color: 'brandAccent.icon.active' })} /> : null;
}
