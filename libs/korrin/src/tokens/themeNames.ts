/** The themes that a user can choose; the "Dtmaly" pair are for red-green colour-blind people. */
export const THEMES = {
  light: 'light',
  lightDtmaly: 'lightDtmaly',
  dark: 'dark',
  darkDtmaly: 'darkDtmaly',
  amoled: 'amoled',
  system: 'system',
} as const;

export type ThemeName = (typeof THEMES)[keyof typeof THEMES];
