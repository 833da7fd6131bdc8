import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { useTheme } from '@korrin/design/theme';
import { SPACING } from '@korrin/domain/constants';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { TEXT_FONTS } from '@korrin/tokens/fonts';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

/** In the browser the other tabs lie behind the one on show, where the Tab key would still reach them. */
export const sceneStyle = (tabs: NavigationProp<ParamListBase>, tab: { key: string }): object | undefined => {
  const { routes, index } = tabs.getState();
  return isWeb() && routes[index].key !== tab.key ? { visibility: 'hidden' } : undefined;
};

const titleFont = platformSelect({ android: 'proximasoft_medium', ios: 'ProximaSoft-Medium' });

/**
 * For the header that the library draws in the browser: a long title gives way to the buttons beside it, where it would
 * run under them. Phones draw their own.
 */
export const titleBetweenButtons: object = {
  headerLeftContainerStyle: { minWidth: 'auto' },
  headerTitleContainerStyle: { flexShrink: 1, marginHorizontal: SPACING.small },
  headerRightContainerStyle: { minWidth: 'auto' },
};

/** Where they leave it too little room, it takes a second line there. */
export const titleInTwoLines: object = isWeb()
  ? {
      display: '-webkit-box',
      WebkitBoxOrient: 'vertical',
      WebkitLineClamp: 2,
      whiteSpace: 'normal',
      hyphens: 'auto',
      textAlign: 'center',
      lineHeight: '1.15',
    }
  : {};

/** What the headers of the older stacks have in common. */
export const DefaultScreenOptions: NativeStackNavigationOptions = {
  ...titleBetweenButtons,
  headerShadowVisible: false,
  headerBackButtonDisplayMode: 'minimal',
  headerTitleStyle: { ...titleInTwoLines, ...(titleFont && { fontFamily: titleFont }) },
  headerTitleAlign: 'center',
  title: '',
  headerTransparent: false,
};

export const useDefaultScreenOptions = (): NativeStackNavigationOptions => {
  const { color, TypographyWeightBold, SizeFontMd } = useTheme();
  if (!useQuellonDesignSystem()) return { ...DefaultScreenOptions };
  const textColor = color.default.text.medium.base;
  return {
    ...DefaultScreenOptions,
    headerShadowVisible: true,
    headerStyle: { backgroundColor: color.default.bg.base },
    headerTintColor: textColor,
    headerTitleStyle: {
      ...titleInTwoLines,
      fontFamily: TEXT_FONTS.heading,
      color: textColor,
      fontWeight: `${TypographyWeightBold}`,
      fontSize: SizeFontMd,
    },
  };
};
