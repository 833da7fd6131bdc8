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
 * Fetches a newer script bundle, if there is one, and restarts the app with it. Updates are off until the app's configuration has
 * their URL. Always configure a certificate with it, since otherwise the signature of a bundle isn't checked.
 */
export const checkForUpdate = async (): Promise<void> => {
  if (!isEnabled) return;
  try {
    const { isAvailable } = await checkForUpdateAsync();
    if (!isAvailable) return;
    const { isNew } = await fetchUpdateAsync();
    if (isNew) await reloadAsync();
  } catch {
    // The app continues with its current bundle.
  }
};

/** Returns the id of the running script bundle if it's newer than the installed app. */
export const getUpdateLabel = (): string | undefined =>
  isEnabled && !isEmbeddedLaunch && updateId ? updateId : undefined;

/** Checks for an update when the component mounts, and whenever the app returns to the foreground. */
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
