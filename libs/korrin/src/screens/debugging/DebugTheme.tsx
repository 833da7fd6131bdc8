/*
 * Lists the themes by title and dispatches `setTheme` with the one that is pressed.
 */
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { setTheme } from '@korrin/store/actions/preferences';
import { useAppDispatch } from '@korrin/store/hooks';
import { THEMES } from '@korrin/tokens/themeNames';

/**
 * `as const` keeps each entry a pair, so that title and theme have their own types below. The
 * theme is also the row's React key and must be unique.
 */
const themes = [
  ['Light', THEMES.light],
  ['Dark', THEMES.dark],
  ['Deuteranomaly Light', THEMES.lightDtmaly],
  ['Deuteranomaly Dark', THEMES.darkDtmaly],
  ['Amoled', THEMES.amoled],
  ['System', THEMES.system],
] as const;

export const DebugTheme = () => {
  const dispatch = useAppDispatch();
  return (
    <Screen.View padding="sm">
      <List>
        {themes.map(([title, theme]) => (
          <List.Item key={theme} title={title} hidePressable onPress={() => dispatch(setTheme(theme))} />
        ))}
      </List>
    </Screen.View>
  );
};
