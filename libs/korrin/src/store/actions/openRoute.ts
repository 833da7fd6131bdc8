import { navRef } from '@korrin/domain/navRef';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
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
