/*
 * Starts the app in two stages. Loading the module runs the one-time set-up and begins restoring
 * the stored state; rendering Root then opens one gate after another. StoredStateGate waits for
 * the shared promise `restored`, SecurityComponent may ask for a fingerprint or face, and a
 * loading screen runs the start-up actions before the navigation mounts. Links from the browser's
 * listener wait for the same promise.
 */
import { queryClient } from '@korrin/api/queries';
import LoadingScreen from '@korrin/components/LoadingScreen';
import { CloakProvider, QuellonProvider, QuellonThemeProvider } from '@korrin/design/adapter';
import { config } from '@korrin/domain/buildConfig';
import { isNightly, isWeb } from '@korrin/platform/build';
import { startCrashReports } from '@korrin/platform/crashReports';
import { ignoreStrayDoubleClicks, removePageElement } from '@korrin/platform/page';
import { settings } from '@korrin/platform/settings';
import { loadTextFonts } from '@korrin/platform/textFonts';
import { sendMilestoneEvent } from '@korrin/store/actions/analytics';
import { initAppLinkListener } from '@korrin/store/actions/appLinking';
import { registerCometListeners } from '@korrin/store/actions/liveUpdates';
import { readInWhatsNew, setCurrentLocale } from '@korrin/store/actions/preferences';
import { fetchRemoteConfig } from '@korrin/store/actions/remoteConfig';
import { featureFlagClient } from '@korrin/store/featureFlags';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { setupStorePersistor, store } from '@korrin/store/store';
import { QueryClientProvider } from '@tanstack/react-query';
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { Provider } from 'react-redux';
import AppNavigationContainer from './AppNavigationContainer';
import AppRegistryWrapper from './AppRegistryWrapper';
import AppStatusBar from './AppStatusBar';
import initApiMigration from './apiMigration';
import { handleAppLink } from './appLinks';
import { documentTitle } from './documentTitle';
import { shareSession } from './otherTabs';
import { RootBoundary } from './RootBoundary';
import RootStack from './RootStack';
import SecurityComponent from './SecurityComponent';
import { fetchSignedInApp } from './signedInApp';
import { registerWebDialogs } from './webDialogs';

initApiMigration();
shareSession();
ignoreStrayDoubleClicks();
registerWebDialogs();
void loadTextFonts();
featureFlagClient.init({ key: settings.flagKey });
if (!config.useEphemeral) {
  startCrashReports({ dsn: settings.crashReportDsn, tracesSampleRate: isNightly() ? 1 : 0.5 });
}
/**
 * A function, not a constant, because the answer can change once the stored state arrives. Ask
 * only after `stored` has resolved.
 */
const isSignedIn = () => isAuthenticatedState(store.getState());
const stored = setupStorePersistor();
// A signed-in user waits for the screens, so fetch them at once, while the chosen language loads.
void stored.then(() => {
  if (isSignedIn()) void fetchSignedInApp();
});
/**
 * For a signed-out user this resolves as soon as the state is restored. For a signed-in one the
 * dispatched action is returned, so its promise is awaited too.
 */
const restored = stored.then(() => (isSignedIn() ? store.dispatch(setCurrentLocale()) : undefined));
sendMilestoneEvent('app_launch');

/** A link may change the session, so it waits until the stored one is restored. */
const handleLinkOnceRestored = async (url: string) => {
  await restored;
  handleAppLink(url);
};

/** Shows a loading screen until the stored state and, for a signed-in user, the texts of the chosen language are loaded. */
const StoredStateGate = ({ children }: { children: ReactNode }) => {
  // SecurityComponent settles in its first render whether to ask for a check. It must not mount
  // before the stored session is in the store, or it would take a signed-in user for a signed-out
  // one and open at once.
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    // `restored` is made once for the module, so a gate that mounts again after a retry in
    // RootBoundary opens promptly.
    void restored.then(() => setIsOpen(true));
  }, []);
  return isOpen ? children : <LoadingScreen devMessage="Waiting on the stored state to be restored" />;
};

// The loading screen starts its work again when it is given a new list, so this list is a constant.
const startUpActions = [fetchRemoteConfig, registerCometListeners, readInWhatsNew];

const Root = () => {
  // Lives above RootBoundary, so a retry there keeps it and doesn't run the start-up actions
  // again.
  const [isStarted, setIsStarted] = useState(false);

  // Runs at the first mount and again once `isStarted` turns true. The page's own loader is
  // removed before the browser paints. Phones leave early, since RootStack starts their link
  // listener.
  useLayoutEffect(() => {
    if (!isWeb()) return;
    if (!isStarted) removePageElement('loader-container');
    void initAppLinkListener(handleLinkOnceRestored);
  }, [isStarted]);

  return (
    <RootBoundary>
      <Provider store={store}>
        <StoredStateGate>
          <CloakProvider>
            <QuellonThemeProvider>
              <QuellonProvider>
                <AppStatusBar />
                <SecurityComponent>
                  {isStarted ? (
                    <QueryClientProvider client={queryClient}>
                      <AppNavigationContainer handlePendingAppLink documentTitle={documentTitle}>
                        <RootStack />
                      </AppNavigationContainer>
                    </QueryClientProvider>
                  ) : (
                    <LoadingScreen
                      devMessage="Waiting on startup init actions"
                      actions={startUpActions}
                      execParallelActions
                      onFinishLoad={() => setIsStarted(true)}
                    />
                  )}
                </SecurityComponent>
              </QuellonProvider>
            </QuellonThemeProvider>
          </CloakProvider>
        </StoredStateGate>
      </Provider>
    </RootBoundary>
  );
};

/**
 * Only registers Root: the set-up above has already begun when this module was imported.
 */
export const startApp = (): void => AppRegistryWrapper(Root);
