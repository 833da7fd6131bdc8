import {
  checkForUpdateAsync,
  fetchUpdateAsync,
  isEmbeddedLaunch,
  isEnabled,
  reloadAsync,
  updateId,
} from 'expo-updates';
import { type ComponentType, useEffect } from 'react';
import { onAppStateChange } from './appState';

/**
 * Installs a newer script bundle at once, if there is one. The system part refuses a bundle whose signature doesn't
 * match the certificate in the app's configuration, so updates stay off until a build carries one.
 */
export const checkForUpdate = async (): Promise<void> => {
  if (!isEnabled) return;
  try {
    const { isAvailable } = await checkForUpdateAsync();
    if (!isAvailable) return;
    const { isNew } = await fetchUpdateAsync();
    if (isNew) await reloadAsync();
  } catch {
    // The bundle at hand goes on.
  }
};

/** Names the script bundle that runs, if it came after the app was installed. */
export const getUpdateLabel = (): string | undefined =>
  isEnabled && !isEmbeddedLaunch && updateId ? updateId : undefined;

/** Looks for an update when the component mounts and whenever the app comes back while it is shown. */
export const withCodePush = <P extends object>(Component: ComponentType<P>): ComponentType<P> =>
  function WithScriptUpdates(props: P) {
    useEffect(() => {
      checkForUpdate();
      return onAppStateChange((activity) => {
        if (activity === 'active') checkForUpdate();
      });
    }, []);
    return <Component {...props} />;
  };
