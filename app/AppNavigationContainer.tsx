import { DebuggingTools } from '@korrin/components/debugging/DebuggingTools';
import { BottomSheetProvider } from '@korrin/design/BottomSheet';
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { type AnyRoutes, navRef } from '@korrin/domain/navRef';
import { isWeb } from '@korrin/platform/build';
import { traceNavigation } from '@korrin/platform/crashReports';
import { trackScreen } from '@korrin/store/actions/analytics';
import { removePendingAppLink } from '@korrin/store/actions/localState';
import { openRoute } from '@korrin/store/actions/openRoute';
import { getPendingAppLink } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { DefaultTheme, NavigationContainer, type Theme } from '@react-navigation/native';
import { type ComponentProps, type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import { followNavigation, useBrowserBack } from './browserBack';
import { openElsewhere } from './missingRoutes';

interface AppNavigationContainerProps
  extends Omit<ComponentProps<typeof NavigationContainer>, 'children' | 'ref'> {
  children: ReactNode;
  handlePendingAppLink?: boolean;
}

const isDebugging = (route: string | undefined) => route?.includes('DebuggingView') ?? false;

// Titles have the typeface of a page's other texts; the navigators would take the browser's own.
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

  /** A link that waited for the navigators opens over their first screen; where it can't yet, it goes on waiting. */
  const openPendingAppLink = () => {
    const link = getPendingAppLink(store.getState());
    if (!handlePendingAppLink || !link) return;
    store.dispatch(removePendingAppLink());
    store.dispatch(openRoute(link.screen, link.params));
  };

  const onReady = () => {
    traceNavigation(navRef);
    previousRoute.current = navRef.getCurrentRoute()?.name;
    previousFrame.current = navRef.getRootState()?.key;
    openPendingAppLink();
  };

  const onStateChange = async () => {
    followNavigation();
    const current = navRef.getCurrentRoute()?.name;
    const previous = previousRoute.current;
    const frame = navRef.getRootState()?.key;
    const isNewFrame = frame !== undefined && frame !== previousFrame.current;
    // Before the wait: the navigators may be gone by the end of it.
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
        onUnhandledAction={openElsewhere}
      >
        <DebuggingTools navigationRef={navRef}>
          <BottomSheetProvider>{children}</BottomSheetProvider>
        </DebuggingTools>
      </NavigationContainer>
    </View>
  );
}
