import { navRef } from '@korrin/domain/navRef';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import type { NavigationState, PartialState } from '@react-navigation/core';
import type { AppThunk } from '../hooks';
import { getAlphaQuellonThemeFeature, isAuthenticatedState } from '../selectors/root';
import type { RootState } from '../state';
import { setPendingAppLink } from './localState';

/** Opens a route from outside of any screen: now, or as soon as somebody is signed in and navigators are there. */
export const openRoute =
  (screen: string, params?: object): AppThunk =>
  (dispatch, getState) => {
    // The sign-in pages know one route that is opened from outside.
    const isAllowed = isAuthenticatedState(getState()) || screen === 'PasswordReset';
    if (isAllowed && navRef.isReady() && navRef.getCurrentRoute()) navRef.navigate(screen, params);
    else dispatch(setPendingAppLink(screen, params));
  };

export const isNewerLayout = (state: RootState): boolean =>
  !__TAVRIN_LUMO__ || getAlphaQuellonThemeFeature(state);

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
