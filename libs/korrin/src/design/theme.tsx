import { lumoLegacyLightTheme, type QuellonTheme } from '@korrin/tokens/themes';
import { createContext, type ReactNode, useContext } from 'react';

export { DesignTokens } from '@korrin/tokens/designTokens';

const ThemeContext = createContext<QuellonTheme>(lumoLegacyLightTheme);

export const ThemeProvider = ({ theme, children }: { theme: QuellonTheme; children?: ReactNode }) => (
  <ThemeContext.Provider value={theme}>{children}</ThemeContext.Provider>
);

/** Returns the theme object. The older screens have a hook of the same name, which returns the theme's name. */
export const useTheme = (): QuellonTheme => useContext(ThemeContext);

type ColorTree = { [name: string]: string | ColorTree };

/** Returns the colour for a name such as "default.text.base"; `undefined` if there is no colour of that name. */
export const getColorFromTokenName = (
  name: string | null | undefined,
  theme: QuellonTheme,
): string | undefined => {
  if (!name) return undefined;
  let found: string | ColorTree | undefined = theme.color;
  for (const segment of name.split('.')) {
    found = typeof found === 'object' && Object.hasOwn(found, segment) ? found[segment] : undefined;
  }
  return typeof found === 'string' ? found : undefined;
};

export const mapColorToken = getColorFromTokenName;
