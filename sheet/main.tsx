/*
 * Draws the bundled stories in the browser through React Native for the web, inside the providers
 * that the components expect. The address decides what is seen: `theme` fills the store, `ground`
 * picks the background and `story` asks for one story by name. Without a matching name, the page
 * lists the stories that aren't marked `alone`. Once mounted, it sets `data-ready` on the body,
 * which `shoot.mjs` waits for before it takes a picture.
 */
import { QuellonThemeProvider } from '@korrin/design/adapter';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { useTheme } from '@korrin/design/theme';
import { loadTextFonts } from '@korrin/platform/textFonts';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { Component, type ReactNode, useEffect } from 'react';
import { createRoot } from 'react-dom/client';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { families } from 'sheet-stories';
import type { Story } from './story';

const params = new URLSearchParams(location.search);
const theme = params.get('theme') ?? 'light';
const wanted = params.get('story');

// Components read little more than the theme from the store; every other slice is there and empty.
const slices: Record<string, object> = { preferences: { lastThemeSet: theme } };
/**
 * A slice that isn't known reads as `{}`, so a selector can go one level deep without throwing:
 * `state.preferences.lastThemeSet` gives the theme, and a field of another slice gives undefined.
 */
const state = new Proxy(slices, { get: (known, name) => known[String(name)] ?? {} });
/**
 * The reducer returns the same state for any action, so a dispatch changes nothing on the page.
 */
const store = createStore(() => state);

/**
 * Catches what a story throws while rendering and shows it as text in the story's place. As each
 * story has its own guard, the others on the page are still drawn. Errors in event handlers and
 * promises don't come here.
 */
class Guarded extends Component<{ children: ReactNode }, { fault?: string }> {
  state: { fault?: string } = {};
  static getDerivedStateFromError = (error: unknown) => ({ fault: String(error) });
  render() {
    return this.state.fault ? <Text style={styles.fault}>{this.state.fault}</Text> : this.props.children;
  }
}

/**
 * `draw` is rendered as a component and not called as a function. That gives each story its own
 * hooks, and its errors arise below `Guarded`, where they can be caught.
 */
const Drawn = ({ story }: { story: Story }) => {
  const Draw = story.draw;
  return (
    <Guarded>
      <Draw />
    </Guarded>
  );
};

const Sheet = () => {
  const { color } = useTheme();
  const { navigation } = useThemeColors();
  const isOlder = params.get('ground') === 'older';
  const backgroundColor = isOlder ? navigation.backgroundPrimary : color.default.bg.base;
  const shown = families.flatMap(({ stories }) => stories);
  // React runs the effects of children before those of their parent, so the effects of stories
  // mounted along with the sheet, such as opening a bottom sheet, have started by the time the
  // mark is set.
  useEffect(() => {
    document.body.dataset.ready = 'true';
  }, []);

  // A missing `story` is null and matches nothing. A name that isn't in the bundle also falls
  // through to the shared page.
  const single = shown.find(({ name }) => name === wanted);
  if (single) {
    return (
      <View style={[styles.single, { backgroundColor }]}>
        <Drawn story={single} />
      </View>
    );
  }
  // `PAGE` marks the content inside the scroll view. `shoot.mjs` measures it to learn the full
  // height, which the scrolling container wouldn't tell.
  return (
    <ScrollView style={{ backgroundColor }}>
      <View testID="PAGE" style={styles.page}>
        {shown
          .filter(({ alone }) => !alone)
          .map((story) => (
            <View key={story.name} style={styles.story}>
              <Text style={[styles.caption, { color: color.default.text.weak.base }]}>{story.name}</Text>
              <Drawn story={story} />
            </View>
          ))}
      </View>
    </ScrollView>
  );
};

const Stack = createNativeStackNavigator();

const App = () => (
  <GestureHandlerRootView style={styles.single}>
    <SafeAreaProvider>
      <Provider store={store}>
        <QueryClientProvider client={new QueryClient()}>
          <QuellonThemeProvider>
            <NavigationContainer>
              <Stack.Navigator screenOptions={{ headerShown: false }}>
                <Stack.Screen name="Sheet" component={Sheet} />
              </Stack.Navigator>
            </NavigationContainer>
          </QuellonThemeProvider>
        </QueryClientProvider>
      </Provider>
    </SafeAreaProvider>
  </GestureHandlerRootView>
);

const styles = StyleSheet.create({
  single: { flex: 1 },
  page: { padding: 16, gap: 24 },
  story: { gap: 8 },
  caption: { fontSize: 11, fontFamily: 'monospace' },
  fault: { color: '#C24632', fontFamily: 'monospace' },
});

const root = document.getElementById('root');
// `finally` draws the page whether the fonts load or fail. Waiting for them first keeps the
// stories from being laid out with a fallback font and then shifting.
loadTextFonts().finally(() => root && createRoot(root).render(<App />));
