import '@korrin/domain/publicSuffixList';
import initApiMigration from '@app/apiMigration';
import { queryClient } from '@korrin/api/queries';
import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { registerWebDialogs } from '@korrin/components/webDialogs';
import { AdapterProvider, QuellonThemeProvider } from '@korrin/design/adapter';
import { BottomSheetProvider } from '@korrin/design/BottomSheet/BottomSheetProvider';
import { navRef } from '@korrin/domain/navRef';
import { removeWebAlertComponent } from '@korrin/domain/webAlerts';
import type { NewerRoutes } from '@korrin/screens/newerScreens';
import type { OlderRoutes } from '@korrin/screens/olderScreens';
import { makeNewerRegistry, makeRegistry, type Registry } from '@korrin/screens/registry';
import { fetchNetworkAccessRoles, fetchOrgNFOs } from '@korrin/store/actions/organizations';
import { loginUser } from '@korrin/store/actions/signIn';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { expect, vi } from 'vitest';
import { startCloudSession } from './cloudSession';

interface Options {
  email?: string;
  /** The screen stays open when the user goes to another company or site. Set this if its entry in the route tables has it. */
  staysOnMove?: true;
  /** Changes the cloud, or makes it fail, before the screen opens. */
  prepare?: (cloud: Awaited<ReturnType<typeof startCloudSession>>) => void | Promise<void>;
}

// Ignores the movements of bottom sheets, because jsdom computes no sizes or positions.
Object.assign(HTMLElement.prototype, { setNativeProps: () => {} });

const Start = () => <Text>Where the screen was opened</Text>;

const open = async (
  isNewer: boolean,
  name: string,
  registry: Registry,
  params: object | undefined,
  { email = 'ada@fernhill.example', prepare }: Options,
) => {
  const cloud = await startCloudSession(email);
  initApiMigration();
  registerWebDialogs();
  await store.dispatch(loginUser({ email, password: 'flat-white-4' }));
  await vi.waitFor(() => expect(isAuthenticatedState(store.getState())).toBe(true));
  await Promise.all([store.dispatch(fetchOrgNFOs()), store.dispatch(fetchNetworkAccessRoles())]);
  await prepare?.(cloud);

  /** The routes that the screen has opened. They aren't mounted here. */
  const opened: { name: string; params?: object }[] = [];
  const Stack = createNativeStackNavigator();
  const Routes = () => (
    <Stack.Navigator initialRouteName="Start" screenOptions={useDefaultScreenOptions()}>
      <Stack.Screen name="Start" component={Start} />
      {registry(Stack)}
    </Stack.Navigator>
  );
  render(
    <Provider store={store}>
      <QuellonThemeProvider>
        <AdapterProvider quellonEnabled={isNewer}>
          <QueryClientProvider client={queryClient}>
            <BottomSheetProvider>
              <NavigationContainer
                ref={navRef}
                onUnhandledAction={({ payload }) => opened.push(payload as (typeof opened)[number])}
              >
                <Routes />
              </NavigationContainer>
            </BottomSheetProvider>
          </QueryClientProvider>
        </AdapterProvider>
      </QuellonThemeProvider>
      <div id="web-alert" />
    </Provider>,
  );
  await screen.findByText('Where the screen was opened');
  await act(async () => navRef.navigate(name, params));
  return {
    cloud,
    opened,
    isOpen: () => navRef.getCurrentRoute()?.name === name,
    /** Call it in `afterEach`. */
    close: async () => {
      cleanup();
      // An alert is outside the screen. If it stayed, the next test would find it.
      removeWebAlertComponent();
      queryClient.clear();
      store.dispatch({ type: 'WIPE_REDUX' });
      await cloud.stop();
    },
  };
};

/**
 * Opens a screen of the older layout over a plain page, as the app would: real store, requests, queries and stack, signed in to a
 * local cloud of its own. Works only in test files that run in jsdom.
 */
export const openScreen = <Name extends keyof OlderRoutes & string>(
  name: Name,
  params?: OlderRoutes[Name],
  options: Options = {},
) => open(false, name, makeRegistry([{ name, staysOnMove: options.staysOnMove }]), params, options);

/** Like `openScreen`, for a screen of the newer layout. */
export const openNewerScreen = <Name extends keyof NewerRoutes & string>(
  name: Name,
  params?: NewerRoutes[Name],
  options: Options = {},
) => open(true, name, makeNewerRegistry([{ name }]), params, options);

/** Like `openNewerScreen`, but opens the given component, under any route name. */
export const openOwnScreen = (name: string, screen: ComponentType, params?: object, options: Options = {}) =>
  open(true, name, makeRegistry([{ name, screen, isNavigator: true }]), params, options);
