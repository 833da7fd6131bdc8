import BASE_PALETTE from './basePalette';
import type { LegacyTheme } from './themeTable';

/** The theme with true-black navigation backgrounds, which cost no power on an OLED screen. */
export const withTrueBlack = (base: LegacyTheme): LegacyTheme => ({
  ...base,
  navigation: {
    ...base.navigation,
    backgroundPrimary: BASE_PALETTE.trueBlack,
    backgroundSecondary: BASE_PALETTE.trueBlack,
  },
});
