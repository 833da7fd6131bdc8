import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { navRef } from '@korrin/domain/navRef';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import type { NavigationState, PartialState } from '@react-navigation/core';
import type { AppThunk } from '../hooks';
import { getOrgNetworkById } from '../selectors/organizations';
import { currentNetworkState, getAlphaQuellonThemeFeature, isAuthenticatedState } from '../selectors/root';
import type { RootState } from '../state';
import { setCurrentNetwork, setPendingAppLink } from './localState';

export const isNewerLayout = (state: RootState): boolean =>
  !__TAVRIN_LUMO__ || getAlphaQuellonThemeFeature(state);

/** The first routes of the navigators that are shown before the user may enter the app: sign-in, second factor and first run. */
const anterooms = ['Login', 'ResetTwoFactor', 'IntroTwoFactor', 'GetStarted'];

/** Whether the screen can be opened now. Before the user has entered the app, only a few screens can. */
export const canOpen = (screen: string): boolean => {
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
    // In the older layout, only the settings tab has this screen.
    else if (screen === 'PasswordReset' && isAuthenticatedState(state) && !isNewerLayout(state))
      navRef.navigate('SettingsStack', { screen, params, initial: false });
    else navRef.navigate(screen, params);
  };

/** Opens a screen that always shows the current site, and makes the given site the current one. */
export const openAtNetwork =
  (networkId: string, screen: string, params?: object): AppThunk =>
  (dispatch, getState) => {
    const current = currentNetworkState(getState());
    if (networkId === current) return dispatch(openRoute(screen, params));
    const move = () => {
      dispatch(setCurrentNetwork(networkId));
      // The change of site may remount the navigators. The pending link opens the screen once they are ready.
      dispatch(setPendingAppLink(screen, params));
    };
    // Leaving a site closes its screens, so the user is first asked about unsaved changes.
    if (current) afterExitQuestions(move);
    else move();
  };

/** Like `openAtNetwork`, but first asks the user whether to change the site, because the opened screen may not name it. */
export const openAtDeviceNetwork =
  (networkId: string, screen: string, params?: object): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (networkId !== currentNetworkState(getState())) {
      const name = getOrgNetworkById(getState(), networkId)?.name;
      const options = { negativeText: ALERT_BUTTONS.cancel };
      if ((await ask(I18n.t('NETWORK_CHOOSE.HEADER.TITLE'), name, options)) !== 'positive') return;
    }
    dispatch(openAtNetwork(networkId, screen, params));
  };

/** Screens that open on a fixed tab: their tab and route in each layout. */
const places = {
  Alerts: { older: ['SettingsStack', 'Alerts'], newer: ['AlertsTab', 'Alerts'] },
  Home: { older: ['HomeStack', 'Home'], newer: ['MonitorTab', 'Monitor'] },
  LocationAnalytics: {
    older: ['SettingsStack', 'LocationAnalytics'],
    newer: ['AlertsTab', 'PresenceReport'],
  },
  TrackedClients: { older: ['SettingsStack', 'TrackedClients'], newer: ['AlertsTab', 'TrackedClients'] },
} as const;

/** Opens one of these screens on top of its tab's first screen, so that the user can go back. */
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

interface DeviceLink {
  serial: string;
  timestamp?: unknown;
}

/** Returns the route that shows a device in the current layout. */
export const deviceRoute = (state: RootState, link: DeviceLink): [screen: string, params: object] =>
  isNewerLayout(state) ? ['DeviceDetails', link] : ['HardwareDetails', { serialNumber: link.serial }];

/** Opens a device on the current tab, or on the first tab if the current one has no screen for devices. */
export const openDevice =
  (link: DeviceLink): AppThunk =>
  (dispatch, getState) => {
    const [screen, params] = deviceRoute(getState(), link);
    const isMissing = navRef.isReady() && !knows(navRef.getRootState(), screen);
    const [firstTab] = places.Home[isNewerLayout(getState()) ? 'newer' : 'older'];
    dispatch(isMissing ? openRoute(firstTab, { screen, params, initial: false }) : openRoute(screen, params));
  };
