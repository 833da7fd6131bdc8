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

/** What is shown in place of the app until its user may enter: sign-in, second factor and first run, by first route. */
const anterooms = ['Login', 'ResetTwoFactor', 'IntroTwoFactor', 'GetStarted'];

/** Whether the app is open, with navigators that can show a screen. */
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
    // The older layout has it on one tab only.
    else if (screen === 'PasswordReset' && isAuthenticatedState(state) && !isNewerLayout(state))
      navRef.navigate('SettingsStack', { screen, params, initial: false });
    else navRef.navigate(screen, params);
  };

/** Opens a screen that is always about the current site, at the given one. */
export const openAtNetwork =
  (networkId: string, screen: string, params?: object): AppThunk =>
  (dispatch, getState) => {
    const current = currentNetworkState(getState());
    if (networkId === current) return dispatch(openRoute(screen, params));
    const move = () => {
      dispatch(setCurrentNetwork(networkId));
      // The navigators may be mounted anew for it: the link waits for them.
      dispatch(setPendingAppLink(screen, params));
    };
    // Only who leaves a site leaves what was typed for it.
    if (current) afterExitQuestions(move);
    else move();
  };

/** The same from a device, which may be of another site. No screen names the chosen one: nobody is taken to another unasked. */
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

interface DeviceLink {
  serial: string;
  timestamp?: unknown;
}

/** The route that shows a device in the layout on show. */
export const deviceRoute = (state: RootState, link: DeviceLink): [screen: string, params: object] =>
  isNewerLayout(state) ? ['DeviceDetails', link] : ['HardwareDetails', { serialNumber: link.serial }];

/** Opens a device over the tab that is shown. A tab without devices gives way to the first one. */
export const openDevice =
  (link: DeviceLink): AppThunk =>
  (dispatch, getState) => {
    const [screen, params] = deviceRoute(getState(), link);
    const isMissing = navRef.isReady() && !knows(navRef.getRootState(), screen);
    const [firstTab] = places.Home[isNewerLayout(getState()) ? 'newer' : 'older'];
    dispatch(isMissing ? openRoute(firstTab, { screen, params, initial: false }) : openRoute(screen, params));
  };
