/*
 * Picks and draws a tab's picture for the platform and the focus state. `TabBarIcon` resolves the
 * route to a pair of pictures, and `TabIcon` shows one of them, hidden from screen readers.
 */
import { isWeb } from '@korrin/platform/build';
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';
import { Image, type ImageSourcePropType } from 'react-native';
import { tabPictures } from './tabPictures';

interface TabIconProps {
  icon: ImageSourcePropType;
  focusedIcon?: ImageSourcePropType;
  focused?: boolean;
  tintColor?: string;
}

export const TabIcon = ({ icon, focusedIcon, focused, tintColor }: TabIconProps) => (
  <Image
    source={focused && focusedIcon ? focusedIcon : icon}
    style={{ width: 30, height: 30 }}
    tintColor={tintColor}
    accessibilityElementsHidden
    importantForAccessibility="no"
  />
);

interface TabBarIconProps {
  /** The tab's route. Needed only outside a tab bar. */
  routeName?: string;
  color?: string;
  focused?: boolean;
  /** Replaces the settings tab's picture on the web. */
  overrideIcon?: ImageSourcePropType;
}

export default function TabBarIcon({ routeName, color, focused, overrideIcon }: TabBarIconProps) {
  // The context is undefined outside a navigator's screen, as in the web's rail, which therefore
  // passes `routeName`.
  const barRoute = useContext(NavigationRouteContext)?.name;
  const name = routeName ?? barRoute;
  // The name can be any string, so an unknown one yields no pictures and nothing is drawn.
  const pictures = Object.entries(tabPictures).find(([route]) => route === name)?.[1];
  if (!pictures) return null;
  const { unselected, selected } = isWeb() ? pictures.web : pictures.phone;
  // An override also drops the selected picture, or focus would bring the settings picture back.
  const isOverridden = isWeb() && name === 'SettingsStack' && overrideIcon !== undefined;
  return (
    <TabIcon
      icon={isOverridden ? overrideIcon : unselected}
      focusedIcon={isOverridden ? undefined : selected}
      focused={focused}
      tintColor={color}
    />
  );
}
