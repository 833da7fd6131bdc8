import { DebuggingTools } from '@korrin/components/debugging/DebuggingTools';
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { type AnyRoutes, navRef } from '@korrin/domain/navRef';
import { isWeb } from '@korrin/platform/build';
import { notify, traceNavigation } from '@korrin/platform/crashReports';
import { trackScreen } from '@korrin/store/actions/analytics';
import { removePendingAppLink } from '@korrin/store/actions/localState';
import { canOpen, openRoute } from '@korrin/store/actions/openRoute';
import { useAppSelector } from '@korrin/store/hooks';
import { getPendingAppLink } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import {
  DefaultTheme,
  type NavigationAction,
  NavigationContainer,
  type Theme,
} from '@react-navigation/native';
import { type ComponentProps, type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { followNavigation, useBrowserBack } from './browserBack';

interface AppNavigationContainerProps
  extends Omit<ComponentProps<typeof NavigationContainer>, 'children' | 'ref'> {
  children: ReactNode;
  handlePendingAppLink?: boolean;
}

/** Opens a screen that the current stack lacks. Only signed-in users need this code, so a browser fetches it at the first use. */
const openMissingRoute = async (action: NavigationAction): Promise<void> => {
  // Any other unhandled action is harmless. A press on the current tab, for example, may find no screen to close.
  if (action.type !== 'NAVIGATE' && action.type !== 'PUSH') return;
  const missingRoutes = await import('./missingRoutes').catch((error: unknown) => {
    notify(error);
    showNetworkErrorWithRetry(() => openMissingRoute(action));
  });
  missingRoutes?.openElsewhere(action);
};

/** Identifies the navigators on screen. The key alone isn't enough: it stays the same when the app replaces the set-up wizard. */
const frameOnShow = (): string | undefined => {
  const frame = navRef.getRootState();
  return frame && [frame.key, ...frame.routeNames].join(' ');
};

const isDebugging = (route: string | undefined) => route?.includes('DebuggingView') ?? false;

// Titles use the same font as the page's other texts. The navigators' default is another one.
const pageFont = '-apple-system, BlinkMacSystemFont, "Segoe UI", Roboto, Helvetica, Arial, sans-serif';
const { regular, medium, bold, heavy } = DefaultTheme.fonts;
const fonts: Theme['fonts'] = isWeb()
  ? {
      regular: { ...regular, fontFamily: pageFont },
      medium: { ...medium, fontFamily: pageFont },
      bold: { ...bold, fontFamily: pageFont },
      heavy: { ...heavy, fontFamily: pageFont },
    }
  : DefaultTheme.fonts;

const useNavigationTheme = (): Theme => {
  const { navigation, text } = useThemeColors();
  const { colors } = DefaultTheme;
  const background = navigation?.backgroundPrimary ?? colors.background;
  return {
    ...DefaultTheme,
    fonts,
    dark: useThemeMode() === 'dark',
    colors: {
      ...colors,
      primary: navigation?.primary ?? colors.primary,
      background,
      card: background,
      text: text?.heading?.color ?? colors.text,
      border: navigation?.tabBorder ?? colors.border,
    },
  };
};

export default function AppNavigationContainer({
  children,
  handlePendingAppLink = false,
  ...others
}: AppNavigationContainerProps) {
  const theme = useNavigationTheme();
  const previousRoute = useRef<string | undefined>(undefined);
  const previousFrame = useRef<string | undefined>(undefined);
  useBrowserBack();

  /** Opens the pending link, if there is one. It stays pending as long as the navigators on screen can't show it. */
  const openPendingAppLink = () => {
    const link = getPendingAppLink(store.getState());
    if (!handlePendingAppLink || !link || !canOpen(link.screen)) return;
    store.dispatch(removePendingAppLink());
    store.dispatch(openRoute(link.screen, link.params));
  };
  // Also try each link as soon as it's pending, since it may not need new navigators.
  const pendingAppLink = useAppSelector(getPendingAppLink);
  const openLatest = useEffectEvent(openPendingAppLink);
  useEffect(() => {
    if (pendingAppLink) openLatest();
  }, [pendingAppLink]);

  const onReady = () => {
    traceNavigation(navRef);
    previousRoute.current = navRef.getCurrentRoute()?.name;
    previousFrame.current = frameOnShow();
    openPendingAppLink();
  };

  const onStateChange = async () => {
    followNavigation();
    const current = navRef.getCurrentRoute()?.name;
    const previous = previousRoute.current;
    const frame = frameOnShow();
    const isNewFrame = frame !== undefined && frame !== previousFrame.current;
    // Set before the `await` below, because the user may navigate again during it.
    previousRoute.current = current;
    previousFrame.current = frame;
    if (current && current !== previous && !isDebugging(current) && !isDebugging(previous)) {
      await trackScreen(current).catch(() => undefined);
    }
    if (isNewFrame) openPendingAppLink();
  };

  return (
    <View style={{ flex: 1, backgroundColor: theme.colors.background }}>
      <NavigationContainer<AnyRoutes>
        {...others}
        ref={navRef}
        theme={theme}
        onReady={onReady}
        onStateChange={onStateChange}
        onUnhandledAction={(action) => void openMissingRoute(action)}
      >
        <DebuggingTools navigationRef={navRef}>{children}</DebuggingTools>
      </NavigationContainer>
    </View>
  );
}
