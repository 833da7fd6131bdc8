import { navRef } from '@korrin/domain/navRef';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import type { NavigationState, PartialState } from '@react-navigation/core';
import type { AppThunk } from '../hooks';
import { getAlphaQuellonThemeFeature, isAuthenticatedState } from '../selectors/root';
import type { RootState } from '../state';
import { setPendingAppLink } from './localState';

export const isNewerLayout = (state: RootState): boolean =>
  !__TAVRIN_LUMO__ || getAlphaQuellonThemeFeature(state);

/** What is shown in place of the app until its user may enter: sign-in, second factor and first run, by first route. */
const anterooms = ['Login', 'ResetTwoFactor', 'IntroTwoFactor', 'GetStarted'];

const canOpen = (screen: string): boolean => {
  if (!navRef.isReady() || !navRef.getCurrentRoute()) return false;
  const routes = navRef.getRootState()?.routeNames ?? [];
  return !anterooms.includes(routes[0]) || routes.includes(screen);
};

/** Opens a route from outside of any screen: now, or as soon as the app is open and its navigators are there. */
export const openRoute =
  (screen: string, params?: object): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    if (!canOpen(screen)) dispatch(setPendingAppLink(screen, params));
    // The older layout has it on one tab only.
    else if (screen === 'PasswordReset' && isAuthenticatedState(state) && !isNewerLayout(state))
      navRef.navigate('SettingsStack', { screen, params, initial: false });
    else navRef.navigate(screen, params);
  };

/** Screens that stand on one tab only, by tab and route: in the older layout and in the newer one. */
const places = {
  Alerts: { older: ['SettingsStack', 'Alerts'], newer: ['AlertsTab', 'Alerts'] },
  Home: { older: ['HomeStack', 'Home'], newer: ['MonitorTab', 'Monitor'] },
  LocationAnalytics: {
    older: ['SettingsStack', 'LocationAnalytics'],
    newer: ['AlertsTab', 'PresenceReport'],
  },
  TrackedClients: { older: ['SettingsStack', 'TrackedClients'], newer: ['AlertsTab', 'TrackedClients'] },
} as const;

/** Opens such a screen on top of its tab's first one, so that there is a way back. */
export const openPlace =
  (place: keyof typeof places, params?: object): AppThunk =>
  (dispatch, getState) => {
    const [tab, screen] = places[place][isNewerLayout(getState()) ? 'newer' : 'older'];
    dispatch(openRoute(tab, { screen, params, initial: false, pop: true }));
  };

type AnyState = NavigationState | PartialState<NavigationState>;

/** Whether the shown stack, or a navigator around it, has the route. */
const knows = (state: AnyState | undefined, screen: string): boolean =>
  state !== undefined &&
  (state.routeNames?.includes(screen) === true || knows(state.routes[state.index ?? 0].state, screen));

/** Opens a device over the tab that is shown; the one newer tab without devices gives way to the first. */
export const openDevice =
  (params: object): AppThunk =>
  (dispatch, getState) => {
    const isMissing =
      isNewerLayout(getState()) && navRef.isReady() && !knows(navRef.getRootState(), 'DeviceDetails');
    dispatch(
      isMissing
        ? openRoute('MonitorTab', { screen: 'DeviceDetails', params, initial: false })
        : openRoute('DeviceDetails', params),
    );
  };
