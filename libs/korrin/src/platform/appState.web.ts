/*
 * Derives the app's state from the visibility of the page: hidden means background, and everything
 * else means active, so `inactive` is never reported.
 */
import type { AppActivity } from './appState.ts';

export type { AppActivity } from './appState.ts';

export const currentAppState = (): AppActivity =>
  typeof document !== 'undefined' && document.visibilityState === 'hidden' ? 'background' : 'active';

export const onAppStateChange = (listener: (state: AppActivity) => void): (() => void) => {
  // Without a document there is nothing to listen to, but callers still get a function to call.
  if (typeof document === 'undefined') return () => {};
  const changed = () => listener(currentAppState());
  document.addEventListener('visibilitychange', changed);
  return () => document.removeEventListener('visibilitychange', changed);
};
