/*
 * Draws one component at a time, inside the providers that components expect, whenever a test asks
 * for it. Loading the module gathers the stories from a folder, and mounting `Page` puts a control
 * with their names and a `show` function on the global object. Calling `show` changes the state of
 * `Page`, whose next render looks the story up by its name. The line of text above the story tells
 * the test which one has arrived.
 */
import { QuellonThemeProvider } from '@korrin/design/adapter';
import { ErrorBoundary } from '@korrin/screens/ErrorBoundary';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import type { Story } from '../sheet/story';

interface Context {
  keys: () => string[];
  (key: string): { default: Story[] };
}
declare const require: { context: (folder: string, deep: boolean, files: RegExp) => Context };

const families = require.context('../sheet/stories', false, /\.tsx$/);
/**
 * The default export of a story file is a list, so `flatMap` joins the lists into one. Names
 * should differ across files, because `Page` draws the first story that matches.
 */
const stories = families.keys().flatMap((file) => families(file).default);

/** Lets a test show one component after the other on the phone's screen. */
export interface SheetControl {
  names: string[];
  show: (name: string) => void;
}

// Components read little more than the theme from the store, so every other slice is empty.
const slices: Record<string, object> = { preferences: { lastThemeSet: 'light' } };
/**
 * A slice that isn't listed reads as an empty object, so a selector that reaches two levels deep
 * gets undefined instead of throwing.
 */
const state = new Proxy(slices, { get: (known, name) => known[String(name)] ?? {} });
/**
 * The reducer returns the same state for every action, so a component may dispatch without
 * changing what the next one sees.
 */
const store = createStore(() => state);
const queryClient = new QueryClient();

/** Shows the component that the test has chosen. */
const Page = () => {
  const [shown, show] = useState('');
  useEffect(() => {
    const control: SheetControl = { names: stories.map(({ name }) => name), show };
    // This runs after the first render, so a test has to wait for the global before it uses it.
    Object.assign(globalThis, { sheet: control });
  }, []);
  // A name without a story leaves `Draw` undefined, and just the line of text is drawn. The
  // boundary below is keyed by the name, so a failed story doesn't leave its error message to the
  // next one.
  const Draw = stories.find(({ name }) => name === shown)?.draw;
  return (
    <View style={styles.page}>
      <Text>{`The sheet shows ${shown}`}</Text>
      {Draw && (
        <ErrorBoundary key={shown} fallback={() => <Text>It can't be drawn</Text>}>
          <Draw />
        </ErrorBoundary>
      )}
    </View>
  );
};

const Stack = createNativeStackNavigator();

export const Sheet = () => (
  <GestureHandlerRootView style={styles.page}>
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <Provider store={store}>
        <QueryClientProvider client={queryClient}>
          <QuellonThemeProvider>
            <NavigationContainer>
              <Stack.Navigator screenOptions={{ headerShown: false }}>
                <Stack.Screen name="Sheet" component={Page} />
              </Stack.Navigator>
            </NavigationContainer>
          </QuellonThemeProvider>
        </QueryClientProvider>
      </Provider>
    </SafeAreaProvider>
  </GestureHandlerRootView>
);

const styles = StyleSheet.create({ page: { flex: 1 } });
