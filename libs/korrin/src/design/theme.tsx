import { lumoLegacyLightTheme, type QuellonTheme } from '@korrin/tokens/themes';
import { createContext, type ReactNode, useContext } from 'react';

export { DesignTokens } from '@korrin/tokens/designTokens';

const ThemeContext = createContext<QuellonTheme>(lumoLegacyLightTheme);

export const ThemeProvider = ({ theme, children }: { theme: QuellonTheme; children?: ReactNode }) => (
  <ThemeContext.Provider value={theme}>{children}</ThemeContext.Provider>
);

/** The theme object. The theme's name is read with the older screens' hook of the same name. */
export const useTheme = (): QuellonTheme => useContext(ThemeContext);

type ColorTree = { [name: string]: string | ColorTree };

/** The colour of a name such as "default.text.base"; none for a branch or a name that no theme has. */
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
