/*
 * Sets up the bottom tab navigator from the newerTabs table, which supplies each tab's route,
 * component, title and address hash. The session decides the rest: whether the bar is shown, which
 * badges it has, and whether tabs that need a site exist at all. On the web, the listeners keep
 * the page's hash in step with the open tab.
 */
import { sceneStyle } from '@korrin/components/screenOptions';
import { useStartTab } from '@korrin/components/useStartTab';
import { useTheme } from '@korrin/design/theme';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { replaceHash } from '@korrin/platform/page';
import { useBottomTabConfig, useCurrentNetworkId } from '@korrin/store/session';
import { TEXT_FONTS } from '@korrin/tokens/fonts';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import TabBarIcon from './TabBarIcon';
import { newerTabs } from './tabs';

const Tab = createBottomTabNavigator();
const t = makeTranslator({ scope: 'ROOT_TITLES' });

/** The tabs of the newer layout. */
export default function DefaultTabStack() {
  const theme = useTheme();
  // Badges are looked up by route name, so their keys must match the routes in newerTabs.
  const { visibility, tabs: badges } = useBottomTabConfig();
  const hasNetwork = Boolean(useCurrentNetworkId());
  // The web build has no bar. Elsewhere it is shown unless visibility is exactly 'hidden', so a
  // missing value shows it. Hiding affects just the bar: the tabs can still be opened by
  // navigation.
  const isBarShown = !isWeb() && visibility !== 'hidden';
  return (
    <Tab.Navigator
      initialRouteName={useStartTab(newerTabs)}
      screenOptions={({ route: { name, key }, navigation }) => ({
        headerShown: false,
        sceneStyle: sceneStyle(navigation, { key }),
        tabBarStyle: { display: isBarShown ? 'flex' : 'none' },
        tabBarLabelStyle: {
          fontFamily: TEXT_FONTS.text,
          fontSize: theme.SizeFont2xs,
          lineHeight: theme.SizeFontHeightLine2xs,
        },
        tabBarIconStyle: { top: 3 },
        tabBarIcon: ({ focused }) => <TabBarIcon focused={focused} />,
        tabBarActiveTintColor: theme.color.brandAccent.icon.medium.active,
        tabBarBadge: badges?.[name]?.badgeText,
        tabBarBadgeStyle: badges?.[name]?.badgeStyle,
      })}
      screenListeners={({ route: { name } }) => {
        // Looks the tab up by route name at the time of the event.
        const shown = () => replaceHash(newerTabs.find(({ route }) => route === name)?.hash ?? '');
        return isWeb() ? { focus: shown, tabPress: shown, state: shown } : {};
      }}
    >
      {newerTabs
        .filter(({ needsNetwork }) => hasNetwork || !needsNetwork)
        .map(({ route, component, title, testID }) => (
          <Tab.Screen
            key={route}
            name={route}
            component={component}
            options={{ title: t(title), tabBarButtonTestID: testID }}
          />
        ))}
    </Tab.Navigator>
  );
}
