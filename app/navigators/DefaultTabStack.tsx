/*
 * Shows one of two tab navigators, depending on the design system in use: `NewerTabStack`, or the
 * older bottom tabs built here. For the older one, the `tabs` list supplies routes, components,
 * titles and web hashes, while the stored bottom tab config decides on the bar and its badges. On
 * the web the bar is hidden, and tab events write the hash of the page.
 */
import { sceneStyle } from '@korrin/components/screenOptions';
import { useStartTab } from '@korrin/components/useStartTab';
import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { replaceHash } from '@korrin/platform/page';
import NewerTabStack from '@korrin/screens/tabs/DefaultTabStack';
import { useAppSelector } from '@korrin/store/hooks';
import { getBottomTabConfig } from '@korrin/store/session';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import TabBarIcon from './TabBarIcon';
import { tabs } from './tabs';

const Tab = createBottomTabNavigator();
const t = makeTranslator({ scope: 'ROOT_TITLES' });

const OlderTabStack = () => {
  const { visibility, tabs: badges } = useAppSelector(getBottomTabConfig);
  // On phones only the exact value 'hidden' removes the bar, so a missing `visibility` still shows
  // it. On the web the config has no say.
  const isBarShown = !isWeb() && visibility !== 'hidden';
  return (
    <Tab.Navigator
      initialRouteName={useStartTab(tabs)}
      screenOptions={({ route, navigation }) => ({
        headerShown: false,
        sceneStyle: sceneStyle(navigation, route),
        tabBarStyle: { display: isBarShown ? 'flex' : 'none' },
        tabBarIcon: ({ focused, color }) => <TabBarIcon focused={focused} color={color} />,
        tabBarBadge: badges?.[route.name]?.badgeText,
        tabBarBadgeStyle: badges?.[route.name]?.badgeStyle,
      })}
      screenListeners={({ route }) => {
        // The hash is kept in `tabs` and not in the navigator's route object, so it is looked up
        // by route name.
        const shown = () => replaceHash(tabs.find((tab) => tab.route === route.name)?.hash ?? '');
        return isWeb() ? { focus: shown, blur: shown, state: shown } : {};
      }}
    >
      {tabs.map(({ route, component, title }) => (
        <Tab.Screen
          key={route}
          name={route}
          component={component}
          // Home loads the data of the other tabs, so it mounts even when the app starts with another tab.
          options={{ title: t(title), lazy: route !== 'HomeStack' }}
        />
      ))}
    </Tab.Navigator>
  );
};

/** The tabs that a signed-in user sees. */
export default function DefaultTabStack() {
  return useQuellonDesignSystem() ? <NewerTabStack /> : <OlderTabStack />;
}
