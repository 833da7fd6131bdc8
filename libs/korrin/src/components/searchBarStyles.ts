/*
 * Supplies the colours and sizes of search bars. `searchBarColors` prefers the theme's own entry
 * and falls back to a fixed set built from `SEARCH_BARS`.
 */
import { SPACING } from '@korrin/domain/constants';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { BORDER_COLORS, ColorTheme, SEARCH_BARS } from '@korrin/tokens/palettes';

export const SearchBarTheme = ColorTheme;
export type SearchBarTheme = (typeof ColorTheme)[keyof typeof ColorTheme];

type ThemeEntry = ReturnType<typeof themeColors>['searchBar'];

/**
 * `Required` makes the compiler insist on each part. Any kind other than dark gets the light
 * colours.
 */
const fixedEntry = (kind: SearchBarTheme): Required<ThemeEntry> => {
  const colors = SEARCH_BARS[kind === SearchBarTheme.dark ? 'dark' : 'light'];
  return {
    placeholderText: { color: colors.placeholder },
    searchBarContainer: { backgroundColor: colors.background },
    withBottomBorder: { backgroundColor: colors.background },
    searchBarInput: { color: colors.text },
    searchBarInputContainer: { backgroundColor: colors.inputBackground },
    searchBarClearIcon: { backgroundColor: colors.clearIconBackground, color: colors.clearIcon },
    searchIcon: { color: colors.iconColor },
  };
};

/** Returns the theme's colours for search bars. If it has none, those of `kind`. */
export const searchBarColors = (theme: string | null | undefined, kind: SearchBarTheme): ThemeEntry => {
  const { searchBar } = themeColors(theme);
  // A theme with even one part is used as it stands; its gaps are not filled from the fixed set.
  return Object.keys(searchBar).length > 0 ? searchBar : fixedEntry(kind);
};

export const SEARCH_BAR_ICON_SIZE = 20;
export const CLEAR_ICON_PADDING = SPACING.tiny * 2;
/**
 * The padding is taken off on both sides, so the clear icon and its padding together are 20 wide,
 * like the search icon.
 */
export const CLEAR_ICON_SIZE = SEARCH_BAR_ICON_SIZE - 2 * CLEAR_ICON_PADDING;
export const BOTTOM_BORDER = { borderBottomWidth: 1, borderBottomColor: BORDER_COLORS.light };
