/*
 * Passes the app's activity on to components, as a prop through a wrapper or as a callback through
 * a hook. Both subscribe in an effect and return what `onAppStateChange` gives them as its
 * cleanup.
 */
import { type AppActivity, currentAppState, onAppStateChange } from '@korrin/platform/appState';
import { isWeb } from '@korrin/platform/build';
import { type ComponentType, type DependencyList, useEffect, useRef, useState } from 'react';

export interface AppStateProps {
  /** Absent until the state changes for the first time. */
  appState?: AppActivity;
}

export const withStateChange = <Props extends object>(
  Component: ComponentType<Props & AppStateProps>,
): ComponentType<Props> =>
  function WithStateChange(props: Props) {
    const [appState, setAppState] = useState<AppActivity>();
    useEffect(() => onAppStateChange(setAppState), []);
    return <Component {...props} appState={appState} />;
  };

/** Calls `callback` when the app returns from the background. Never called in the browser. */
export const useAppForeground = (callback: () => void, dependencies: DependencyList = []): void => {
  // A ref outlives a new subscription, so a background state already seen isn't lost when
  // `callback` or a dependency changes. An inline `callback` subscribes anew after each render.
  const lastState = useRef<AppActivity>(undefined);
  lastState.current ??= currentAppState();
  useEffect(() => {
    if (isWeb()) return;
    return onAppStateChange((state) => {
      const isReturn = lastState.current === 'background' && state === 'active';
      lastState.current = state;
      if (isReturn) callback();
    });
  }, [callback, ...dependencies]);
};
