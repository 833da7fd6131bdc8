/*
 * Reports whether the app is in use, from React Native's `AppState`, both on request and on each
 * change.
 */
import { AppState } from 'react-native';

export type AppActivity = 'active' | 'background' | 'inactive';

/**
 * Null and any other state that isn't listed count as active.
 */
const known = (state: string | null): AppActivity =>
  state === 'background' || state === 'inactive' ? state : 'active';

export const currentAppState = (): AppActivity => known(AppState.currentState);

export const onAppStateChange = (listener: (state: AppActivity) => void): (() => void) => {
  const subscription = AppState.addEventListener('change', (state) => listener(known(state)));
  return () => subscription.remove();
};
