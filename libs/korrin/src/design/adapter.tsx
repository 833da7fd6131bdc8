/*
 * Decides which design is on and which theme object the design components receive.
 * `QuellonProvider` works out the first from the build, a flag and the user's choice, and passes
 * it down by context to the hook and to the replaced screens. The theme takes a path of its own:
 * the name of the app theme is mapped to a theme object, which goes to `ThemeProvider`. Neither
 * path reads the result of the other.
 */
import { __TAVRIN_LUMO__, appSelect } from '@korrin/platform/build';
import { useBoolFlag } from '@korrin/store/featureFlagHooks';
import { useAppSelector } from '@korrin/store/hooks';
import { getAlphaQuellonThemeFeature } from '@korrin/store/selectors/root';
import type { QuellonTheme } from '@korrin/tokens/themes';
import {
  enterpriseAmoledTheme,
  enterpriseDarkTheme,
  enterpriseLegacyDarkTheme,
  enterpriseLegacyLightTheme,
  enterpriseLightTheme,
  lumoAmoledTheme,
  lumoDarkTheme,
  lumoLegacyDarkTheme,
  lumoLegacyLightTheme,
  lumoLightTheme,
} from '@korrin/tokens/themes';
import { type ComponentType, createContext, type ReactNode, useContext } from 'react';
import { useColorScheme } from 'react-native';
import { useTheme } from './legacyThemeHooks';
import { ThemeProvider } from './theme';

/** True while the newer design is on. */
export const AdapterContext = createContext(false);

interface AdapterProviderProps {
  quellonEnabled: boolean;
  children: ReactNode;
}

/**
 * Takes the decision as given, without the store or the flag. A nested provider overrides the
 * outer one for its children.
 */
export const AdapterProvider = ({ quellonEnabled, children }: AdapterProviderProps) => (
  <AdapterContext value={quellonEnabled}>{children}</AdapterContext>
);

export const useQuellonDesignSystem = (): boolean => useContext(AdapterContext);

/** Returns a component that renders the older or the newer version of a screen, depending on the design that is on. */
export const withQuellonReplacementAdapter = <Props extends object>(
  Older: ComponentType<Props>,
  Newer: ComponentType<Props>,
): ComponentType<Props> =>
  function QuellonReplacement(props: Props) {
    // The two versions are different component types, so a switch of the design unmounts one and
    // mounts the other, and local state is lost.
    return useQuellonDesignSystem() ? <Newer {...props} /> : <Older {...props} />;
  };

interface QuellonProviderProps {
  children: ReactNode;
  fullRollout?: boolean;
}

export const QuellonProvider = ({ children, fullRollout = false }: QuellonProviderProps) => {
  // Both hooks run in every build, although their results count only in Lumo, because hooks can't
  // be called conditionally.
  const { value: isHalted } = useBoolFlag('ld', 'quellon-halt-full-rollout');
  const isChosenByUser = useAppSelector(getAlphaQuellonThemeFeature);
  // The halt acts on the roll-out alone. With `fullRollout` and a halt, the design is off even for
  // users who chose it; without `fullRollout`, their choice decides.
  const isOnInLumo = fullRollout ? !isHalted : isChosenByUser;
  return <AdapterProvider quellonEnabled={!__TAVRIN_LUMO__ || isOnInLumo}>{children}</AdapterProvider>;
};

/**
 * Chosen once, when the module loads. Both flavours have the same keys, so the code below needs no
 * check of the flavour.
 */
const themes = appSelect({
  lumo: {
    legacyLight: lumoLegacyLightTheme,
    light: lumoLightTheme,
    legacyDark: lumoLegacyDarkTheme,
    dark: lumoDarkTheme,
    amoled: lumoAmoledTheme,
  },
  enterprise: {
    legacyLight: enterpriseLegacyLightTheme,
    light: enterpriseLightTheme,
    legacyDark: enterpriseLegacyDarkTheme,
    dark: enterpriseDarkTheme,
    amoled: enterpriseAmoledTheme,
  },
});

/**
 * The keys are app theme names and don't match the keys of `themes`: the name `light` stands for
 * `legacyLight`, and `lightDtmaly` for `light`.
 */
const themesByName: Readonly<Record<string, QuellonTheme>> = {
  light: themes.legacyLight,
  lightDtmaly: themes.light,
  dark: themes.legacyDark,
  darkDtmaly: themes.dark,
  amoled: themes.amoled,
};

/** Returns the theme object for the name of an app theme. Any other name follows the system's light or dark mode. */
export const useQuellonTheme = (appTheme: string | undefined): QuellonTheme => {
  // Computed even if the name is known, since the hook has to run at each render. Any answer other
  // than `light`, including null, counts as dark.
  const deviceTheme = useColorScheme() === 'light' ? themes.legacyLight : themes.legacyDark;
  return themesByName[appTheme ?? ''] ?? deviceTheme;
};

/**
 * `useTheme` comes from the legacy hooks here and returns the name of the app theme, not a theme
 * object.
 */
export const QuellonThemeProvider = ({ children }: { children: ReactNode }) => (
  <ThemeProvider theme={useQuellonTheme(useTheme())}>{children}</ThemeProvider>
);

const CloakContext = createContext({});

export const CloakProvider = ({ children }: { children: ReactNode }) => (
  <CloakContext value={{}}>{children}</CloakContext>
);
