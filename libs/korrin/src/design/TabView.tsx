import { platformSelect } from '@korrin/platform/build';
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type LayoutRectangle, Pressable, ScrollView, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Box } from './Box';
import { hiddenPage } from './hiddenPage';
import { pressedBySpace } from './pressKeys';
import { Text } from './Text';
import { useTheme } from './theme';
import { type AnalyticsConfig, useAnalytics } from './useAnalytics';

export interface Tab {
  title?: string;
  icon?: ReactNode;
  accessibilityLabel?: string;
  testID?: string;
  view?: ReactNode;
}

export interface TabViewMethods {
  goToTab: (key: string) => void;
}

export interface TabViewProps {
  ref?: Ref<TabViewMethods>;
  tabs: Readonly<Record<string, Tab>>;
  analytics?: AnalyticsConfig;
  onTabChange?: (index: number) => void;
}

interface Route extends Omit<Tab, 'view'> {
  key: string;
}

interface TabBarProps {
  navigationState: { index: number; routes: readonly Route[] };
  jumpTo: (key: string) => void;
}

/** In browsers, makes a quick swipe move by one page only, as on phones. */
const snapStop = platformSelect<object>({
  mobile: {},
  web: { scrollSnapAlign: 'start', scrollSnapStop: 'always' },
});

const INDICATOR_HEIGHT = 3;
const SETTLED_AFTER = 80;

export const TabBar = ({ navigationState: { index, routes }, jumpTo }: TabBarProps) => {
  const { color } = useTheme();
  const bar = useRef<ScrollView>(null);
  const [places, setPlaces] = useState<Readonly<Record<string, LayoutRectangle>>>({});
  const current = places[routes[index]?.key ?? ''];
  useEffect(() => {
    // Leaves a part of the previous tab visible, so that the user sees that there are more tabs.
    if (current) bar.current?.scrollTo({ x: Math.max(0, current.x - 60), animated: true });
  }, [current]);
  return (
    <ScrollView
      ref={bar}
      horizontal
      showsHorizontalScrollIndicator={false}
      role="tablist"
      style={{ flexGrow: 0, flexShrink: 0, backgroundColor: color.transparent }}
    >
      {routes.map(({ key, title, icon, accessibilityLabel, testID }, position) => {
        const isFocused = position === index;
        return (
          <Pressable
            key={key}
            {...pressedBySpace(() => jumpTo(key))}
            testID={testID}
            accessibilityRole="tab"
            aria-label={accessibilityLabel}
            aria-selected={isFocused}
            onPress={() => jumpTo(key)}
            onLayout={({ nativeEvent: { layout } }) => setPlaces((known) => ({ ...known, [key]: layout }))}
            style={({ pressed }) => ({
              minWidth: 100,
              alignItems: 'center',
              paddingHorizontal: 12,
              paddingTop: 10,
              paddingBottom: 10 + INDICATOR_HEIGHT,
              opacity: pressed ? 0.6 : 1,
            })}
          >
            <Box flexDirection="row" alignItems="center" gap="sm">
              <Text size="p1" color={isFocused ? 'regular' : 'light'} selectable={false}>
                {title}
              </Text>
              {icon}
            </Box>
          </Pressable>
        );
      })}
      {current && (
        <Animated.View
          style={{
            position: 'absolute',
            bottom: 0,
            left: current.x,
            width: current.width,
            height: INDICATOR_HEIGHT,
            borderRadius: 2,
            backgroundColor: color.brandAccent.border.active,
            transitionProperty: ['left', 'width'],
            transitionDuration: 200,
            transitionTimingFunction: 'ease-out',
          }}
        />
      )}
    </ScrollView>
  );
};

export const TabView = ({ ref, tabs, analytics, onTabChange }: TabViewProps) => {
  const log = useAnalytics(analytics);
  const window = useWindowDimensions();
  const [width, setWidth] = useState(window.width);
  const [kept, setIndex] = useState(0);
  const pages = useRef<ScrollView>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isCovered = useRef(false);
  useEffect(() => () => clearTimeout(settling.current), []);

  const routes = Object.entries(tabs).map(([key, { view: _, ...route }]): Route => ({ ...route, key }));
  const index = Math.max(0, Math.min(kept, routes.length - 1));

  const changeTo = (next: number) => {
    log('onChange', { tab: routes[next]?.key });
    setIndex(next);
    onTabChange?.(next);
  };
  const goToTab = (key: string) => {
    const next = routes.findIndex((route) => route.key === key);
    if (next < 0) return;
    pages.current?.scrollTo({ x: next * width, animated: true });
    changeTo(next);
  };
  useImperativeHandle(ref, () => ({ goToTab }));

  useEffect(() => {
    // The current page is in another place if the width or the number of tabs has changed.
    pages.current?.scrollTo({ x: index * width, animated: false });
  }, [width, routes.length]);

  /** Changes the tab after a swipe, when the pages have stopped moving. Pages that only passed by don't count. */
  const onScroll = (offset: number) => {
    clearTimeout(settling.current);
    settling.current = setTimeout(() => {
      const nearest = Math.round(offset / width);
      // If another screen opens meanwhile, the pages stop halfway. The tab that the user pressed then stays the current one.
      const isAtRest = Math.abs(offset - nearest * width) < 2;
      if (isAtRest && nearest !== index && nearest < routes.length) changeTo(nearest);
    }, SETTLED_AFTER);
  };

  if (!routes.length) return null;
  return (
    <View style={{ flex: 1 }}>
      <TabBar
        navigationState={{ index, routes }}
        jumpTo={(key) => {
          if (key !== routes[index]?.key) goToTab(key);
        }}
      />
      <ScrollView
        ref={pages}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
          // When another screen covers this one, browsers report a scroll back to the start, with a width of 0.
          if (layoutMeasurement.width > 0) onScroll(contentOffset.x);
        }}
        onLayout={({ nativeEvent: { layout } }) => {
          const wasCovered = isCovered.current;
          // While another screen covers this one, browsers report a width of 0. The pages keep theirs, and so their place.
          isCovered.current = layout.width === 0;
          if (isCovered.current) return;
          setWidth(layout.width);
          if (!wasCovered) return;
          // Pages that were still moving when they were covered have stopped halfway. That was no swipe.
          clearTimeout(settling.current);
          pages.current?.scrollTo({ x: index * layout.width, animated: false });
        }}
        style={{ flex: 1 }}
      >
        {routes.map(({ key }, position) => (
          <View
            key={key}
            role="tabpanel"
            aria-hidden={position !== index}
            {...hiddenPage(position !== index)}
            style={[{ width }, snapStop]}
          >
            {tabs[key]?.view}
          </View>
        ))}
      </ScrollView>
    </View>
  );
};
