/*
 * Draws the web's vertical rail of tab buttons beside the page content and turns presses into
 * navigation. The layout in use decides the source of the buttons and of the highlighted tab: the
 * newer one derives the tab from the navigation state, the older one remembers the last press.
 * Both kinds of button go through the same `draw` and `press`. Because the rail is outside the
 * navigators, it reads and changes their state through `navRef`, which may not be ready at the
 * first render.
 */
import PressableOpacity from '@korrin/components/PressableOpacity';
import { useStartTab } from '@korrin/components/useStartTab';
import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { Icon, type IconName } from '@korrin/design/Icon';
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { useTheme } from '@korrin/design/theme';
import { navRef } from '@korrin/domain/navRef';
import { makeTranslator } from '@korrin/i18n/scoped';
import { appSelect } from '@korrin/platform/build';
import { newerTabs } from '@korrin/screens/tabs/tabs';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type NavigationState, type PartialState, StackActions } from '@react-navigation/native';
import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { Image, type ImageSourcePropType, ScrollView, StyleSheet, Text, View } from 'react-native';
import TabBarIcon from './TabBarIcon';
import { accountPicture } from './tabPictures';
import { tabs } from './tabs';

const t = makeTranslator({ scope: 'ROOT_TITLES' });

const logos = {
  light: appSelect({
    lumo: require('../assets/logo-beta-large.png'),
    enterprise: require('../assets/enterprise-logo-beta-large.png'),
  }),
  dark: require('../assets/logo-beta-large-white.png'),
};

/**
 * `title` is the visible text and `label` the accessible name, so a button without a title is
 * still announced. With `screen`, a press opens that screen and not just the tab.
 */
interface RailButton {
  tab: string;
  title?: string;
  label: string;
  picture?: ImageSourcePropType;
  icon?: IconName;
  screen?: string;
}

/**
 * A function and not a constant, so the titles are translated at each render and not once when the
 * module loads.
 */
const olderButtons = (): RailButton[] =>
  tabs.map(({ route, title }) => ({ tab: route, title: t(title), label: t(title) }));

/** The tabs of the newer layout. On the web, this rail replaces its tab bar. */
const useNewerButtons = (): RailButton[] => {
  const hasNetwork = Boolean(useCurrentNetworkId());
  return newerTabs
    .filter(({ needsNetwork }) => hasNetwork || !needsNetwork)
    .map(({ route, title, icon }) => ({ tab: route, title: t(title), label: t(title), icon }));
};

type AnyState = NavigationState | PartialState<NavigationState>;

/**
 * Follows only the focused route of each nested state. With index 1 over routes A and B, where B
 * holds a state with the single route C, `C` and `B` give true and `A` gives false. A partial
 * state may lack an index, in which case its first route is taken. An undefined state gives false.
 */
const shows = (state: AnyState | undefined, tab: string): boolean => {
  const route = state?.routes[state.index ?? 0];
  return route !== undefined && (route.name === tab || shows(route.state, tab));
};

const currentState = () => (navRef.isReady() ? navRef.getRootState() : undefined);
/**
 * `addListener` returns the function that unsubscribes, which is what `useSyncExternalStore`
 * expects back.
 */
const watchState = (changed: () => void) => navRef.addListener('state', changed);
/**
 * Returns a string, so snapshots compare by value and a navigation within the same tab causes no
 * new render. The fallback also covers a container that isn't ready.
 */
const shownNewerTab = () =>
  newerTabs.find(({ route }) => shows(currentState(), route))?.route ?? 'MonitorTab';

/** The web's rail of tabs. It is outside the tab navigator, so it navigates through the app's container. */
export default function SideNavBar({ children }: { children: ReactNode }) {
  const isNewer = useQuellonDesignSystem();
  const newerButtons = useNewerButtons();
  const [pressedTab, setPressedTab] = useState<string>(useStartTab(tabs) ?? 'HomeStack');
  const newerTab = useSyncExternalStore(watchState, shownNewerTab);
  const focusedTab = isNewer ? newerTab : pressedTab;
  const { navigation, border, text } = useThemeColors();
  const accent = useTheme().color.brandAccent.icon.active;

  // Pressing Account from the home tab opens `Account` in `SettingsStack`; `initial: false` keeps
  // `Settings` beneath it, so Back has somewhere to go. Pressing the settings tab next finds that
  // tab focused and has no `screen`, so it pops to `Settings`. `pop: true` returns to a screen
  // already in the stack and adds no second copy.
  const press = ({ tab, screen }: RailButton) => {
    // The newer layout has no tab for the account: it opens over all of them.
    if (isNewer && screen) return navRef.navigate(screen);
    // In the older layout, links and screens can change the tab without a press here, so check the navigation state too.
    if (tab !== focusedTab || !shows(currentState(), tab)) {
      setPressedTab(tab);
      navRef.navigate(tab, { screen, initial: false, pop: true });
    } else if (screen) navRef.navigate(screen, undefined, { pop: true });
    else if (navRef.canGoBack()) navRef.dispatch(StackActions.popToTop());
  };

  // The label is also the React key, so it must be unique among the tabs. A title of 11 characters
  // keeps the normal size, and one of 12 gets the smaller font.
  const draw = (button: RailButton) => {
    const isFocused = button.tab === focusedTab;
    const focusedColor = isNewer ? accent : navigation?.primary;
    const color = isFocused ? focusedColor : text?.subheader?.color;
    return (
      <PressableOpacity
        key={button.label}
        accessibilityRole="button"
        accessibilityLabel={button.label}
        accessibilityState={{ selected: isFocused }}
        {...{ 'aria-current': isFocused ? 'page' : undefined }}
        onPress={() => press(button)}
        style={styles.button}
      >
        {button.icon ? (
          <Icon
            name={button.icon}
            size={28}
            color={isFocused ? 'brandAccent.icon.active' : 'interact.icon.weak.base'}
          />
        ) : (
          <TabBarIcon routeName={button.tab} focused={isFocused} overrideIcon={button.picture} />
        )}
        {button.title ? (
          <Text style={[styles.title, button.title.length > 11 && styles.longTitle, { color }]}>
            {button.title}
          </Text>
        ) : null}
      </PressableOpacity>
    );
  };

  return (
    <View style={styles.frame}>
      <ScrollView
        style={[styles.rail, { backgroundColor: navigation?.backgroundPrimary }]}
        contentContainerStyle={styles.railContent}
        showsVerticalScrollIndicator={false}
      >
        <View>
          <View style={styles.button}>
            <Image source={useThemeMode() === 'light' ? logos.light : logos.dark} style={styles.logo} />
          </View>
          {(isNewer ? newerButtons : olderButtons()).map(draw)}
        </View>
        {draw({ tab: 'SettingsStack', label: t('ACCOUNT'), picture: accountPicture, screen: 'Account' })}
      </ScrollView>
      <View style={[styles.divider, { backgroundColor: border?.borderColor }]} />
      <View style={styles.content}>{children}</View>
    </View>
  );
}

/**
 * `flexGrow` with `space-between` pushes the account button to the bottom of a tall window, while
 * a low one scrolls.
 */
const styles = StyleSheet.create({
  frame: { flex: 1, flexDirection: 'row' },
  rail: { flexGrow: 0, width: 80 },
  railContent: { flexGrow: 1, justifyContent: 'space-between' },
  button: { width: 80, height: 80, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 12, marginTop: 4 },
  // The Russian word for "hardware" is wider than the rail.
  longTitle: { fontSize: 10.5 },
  logo: { width: 60, height: 60 },
  divider: { width: StyleSheet.hairlineWidth },
  content: { flex: 1 },
});
