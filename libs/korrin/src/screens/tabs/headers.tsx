/*
 * Supplies the header options for the native stacks inside the tabs. Two hooks start from the same
 * defaults and lay theme colours over them: a plain bar for deeper screens, and a gradient with
 * the organisation's name and a menu button for a tab's first screen. They are hooks because the
 * colours come from the current theme. The parts of the first screen's header are components of
 * their own, so they read their data and navigation where they are rendered.
 */
import { useOrganization } from '@korrin/api/resources/organizations';
import { growingHeader, titleBetweenButtons, titleInLines } from '@korrin/components/screenOptions';
import { Box } from '@korrin/design/Box';
import { Icon } from '@korrin/design/Icon';
import { Heading } from '@korrin/design/Text';
import { useTheme } from '@korrin/design/theme';
import { platformSelect } from '@korrin/platform/build';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { TEXT_FONTS } from '@korrin/tokens/fonts';
import type { QuellonTheme } from '@korrin/tokens/themes';
import { DrawerActions, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useId } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

/**
 * Holds no colours, since a constant can't read the theme. The hooks spread it first so that their
 * own values win. The spread is shallow: their `headerTitleStyle` replaces this one completely,
 * including its font.
 */
export const DefaultScreenOptions: NativeStackNavigationOptions = {
  ...titleBetweenButtons,
  headerShown: true,
  headerTransparent: false,
  headerShadowVisible: true,
  headerTitleAlign: 'center',
  title: '',
  headerBackButtonDisplayMode: 'minimal',
  headerTitleStyle: {
    fontFamily: platformSelect({
      ios: 'ProximaSoft-Medium',
      android: 'proximasoft_medium',
      web: 'proximasoft_medium',
    }),
  },
};

/**
 * The theme's weight token goes through a template because the style takes the weight as text: a
 * token of 700 would become '700'. `as const` keeps the narrow type, where a plain `string` would
 * be refused.
 */
const titleStyle = ({ TypographyWeightBold, SizeFontMd }: QuellonTheme, color: string) => ({
  ...titleInLines,
  fontFamily: TEXT_FONTS.heading,
  color,
  fontWeight: `${TypographyWeightBold}` as const,
  fontSize: SizeFontMd,
});

/** The header of every screen in a tab except the first. */
export const useDefaultScreenOptions = (): NativeStackNavigationOptions => {
  const theme = useTheme();
  // Used for both the title and the tint, so the back button matches the title.
  const color = theme.color.default.text.medium.base;
  return {
    ...DefaultScreenOptions,
    headerStyle: { ...growingHeader, backgroundColor: theme.color.default.bg.base },
    headerTintColor: color,
    headerTitleStyle: titleStyle(theme, color),
  };
};

/**
 * Fills the header's background. The gradient's coordinates are fractions of the rectangle, so it
 * runs from the top left corner to the middle of the bottom edge at any header size.
 */
const HeaderGradient = () => {
  const { brandAccent } = useTheme().color;
  // Several headers can be mounted at once, and on the web their ids share one document. A fixed
  // id could make one header paint with another's gradient.
  const id = `header${useId()}`;
  return (
    <View style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0.5" y2="1">
            <Stop offset="0" stopColor={brandAccent.icon.active} />
            <Stop offset="1" stopColor={brandAccent.icon.weak.active} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
};

/**
 * Shows no name until the organisation has loaded. A long name is cut to one line.
 */
const OrganizationHeading = () => {
  const { data } = useOrganization({ organizationId: useCurrentOrganizationId() });
  return (
    <Box flexDirection="row" alignItems="center" justifyContent="center" flex={1}>
      <Heading color="default.textIn.base" numberOfLines={1}>
        {data?.name ?? ''}
      </Heading>
    </Box>
  );
};

/**
 * The stack doesn't handle the drawer action itself, so React Navigation passes it up to the
 * drawer that contains the tabs.
 */
const DrawerButton = () => {
  const navigation = useNavigation();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Menu"
      testID="DRAWER_BUTTON"
      hitSlop={8}
      onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
      style={({ pressed }) => ({ opacity: pressed ? 0.5 : 1, marginHorizontal: 16 })}
    >
      <Icon name="List" color="default.textIn.base" />
    </Pressable>
  );
};

/** The header of a tab's first screen: the organisation's name on the brand's colours, and the button that opens the drawer. */
export const useTabScreenOptions = (): NativeStackNavigationOptions => {
  const theme = useTheme();
  const color = theme.color.default.textIn.base;
  return {
    ...DefaultScreenOptions,
    headerStyle: { backgroundColor: 'transparent' },
    // Visible only because `headerStyle` above is transparent.
    headerBackground: () => <HeaderGradient />,
    headerTintColor: color,
    headerTitleStyle: titleStyle(theme, color),
    headerTitle: () => <OrganizationHeading />,
    headerLeft: () => <DrawerButton />,
  };
};
