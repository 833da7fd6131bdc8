import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { useTheme } from '@korrin/design/theme';
import { platformSelect } from '@korrin/platform/build';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

const titleFont = platformSelect({ android: 'proximasoft_medium', ios: 'ProximaSoft-Medium' });

/** What the headers of the older stacks have in common. */
export const DefaultScreenOptions: NativeStackNavigationOptions = {
  headerShadowVisible: false,
  headerBackButtonDisplayMode: 'minimal',
  headerTitleStyle: titleFont ? { fontFamily: titleFont } : {},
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
      fontFamily: 'Sharp Sans',
      color: textColor,
      fontWeight: `${TypographyWeightBold}`,
      fontSize: SizeFontMd,
    },
  };
};
