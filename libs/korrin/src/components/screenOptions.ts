import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { useTheme } from '@korrin/design/theme';
import { SPACING } from '@korrin/domain/constants';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { TEXT_FONTS } from '@korrin/tokens/fonts';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

/** In the browser, the app's other tabs stay behind the current one. Hide them, or the Tab key would still reach them. */
export const sceneStyle = (tabs: NavigationProp<ParamListBase>, tab: { key: string }): object | undefined => {
  const { routes, index } = tabs.getState();
  return isWeb() && routes[index].key !== tab.key ? { visibility: 'hidden' } : undefined;
};

const titleFont = platformSelect({ android: 'proximasoft_medium', ios: 'ProximaSoft-Medium' });

/** By default, the navigation library's header in the browser is always 64 pixels high, too low for a title of several lines. */
export const growingHeader: object = { height: 'auto' };

/**
 * In the browser, keeps a long title from running under the buttons beside it. The buttons' texts never wrap: Japanese ones would
 * wrap at each character. Phones have their own header.
 */
export const titleBetweenButtons: object = {
  headerStyle: growingHeader,
  headerLeftContainerStyle: { minWidth: 'max-content' },
  headerTitleContainerStyle: {
    flexShrink: 1,
    minHeight: 64,
    marginHorizontal: SPACING.small,
    paddingVertical: SPACING.small,
  },
  headerRightContainerStyle: { minWidth: 'max-content' },
};

/** In the browser, a title takes up to three lines if the buttons beside it leave too little room. */
export const titleInLines: object = isWeb()
  ? {
      display: '-webkit-box',
      WebkitBoxOrient: 'vertical',
      WebkitLineClamp: 3,
      whiteSpace: 'normal',
      textWrap: 'balance',
      hyphens: 'auto',
      textAlign: 'center',
      lineHeight: '1.15',
    }
  : {};

/** The headers of the older layout. `useDefaultScreenOptions` adapts them to the newer one. */
export const DefaultScreenOptions: NativeStackNavigationOptions = {
  ...titleBetweenButtons,
  headerShadowVisible: false,
  headerBackButtonDisplayMode: 'minimal',
  headerTitleStyle: { ...titleInLines, ...(titleFont && { fontFamily: titleFont }) },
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
    headerStyle: { ...growingHeader, backgroundColor: color.default.bg.base },
    headerTintColor: textColor,
    headerTitleStyle: {
      ...titleInLines,
      fontFamily: TEXT_FONTS.heading,
      color: textColor,
      fontWeight: `${TypographyWeightBold}`,
      fontSize: SizeFontMd,
    },
  };
};
