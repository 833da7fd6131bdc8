/*
 * Provides the page containers: `Screen` scrolls and makes room for the keyboard,
 * `Screen.SafeAreaView` keeps its content clear of notches and bars, and `Screen.View` is a plain
 * page. Each passes its props through `getScreenStyles`, which separates the spacing, turned into
 * a style for the content, from the remaining props for the platform's component. The page gets
 * the theme's background, and its content is centred unless `fullWidth` is set.
 */
import type { QuellonTheme } from '@korrin/tokens/themes';
import type { ReactNode } from 'react';
import {
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { SafeAreaView, type SafeAreaViewProps } from 'react-native-safe-area-context';
import { mapSpacingPropsToStyles, type SpacingStyle } from './Box';
import { centredContent } from './centred';
import { centredPage } from './centredPage';
import { PaddedKeyboardAvoidingView, typingScroll } from './KeyboardRoom';
import { useTheme } from './theme';

interface ContainerProps extends SpacingStyle {
  /** Pads the content on every axis for which the caller names no padding. */
  addDefaultPadding?: boolean;
  /** For tables, maps and charts: the content goes over the whole of a wide window. */
  fullWidth?: boolean;
}

/**
 * Looks at each axis as a whole: with `addDefaultPadding` and only `paddingLeft: 'md'`, the right
 * side gets no default, while top and bottom get `md`. The default gap doesn't depend on
 * `addDefaultPadding`.
 */
export const getScreenStyles = <Props extends SpacingStyle>(
  props: Props,
  addDefaultPadding: boolean | undefined,
  theme: QuellonTheme,
) => {
  const { padding, paddingHorizontal, paddingLeft, paddingRight } = props;
  const { paddingVertical, paddingTop, paddingBottom, gap } = props;
  const hasHorizontal = padding || paddingHorizontal || paddingLeft || paddingRight;
  const hasVertical = padding || paddingVertical || paddingTop || paddingBottom;
  const defaults: SpacingStyle = {
    ...(addDefaultPadding && !hasHorizontal && { paddingHorizontal: 'md' }),
    ...(addDefaultPadding && !hasVertical && { paddingVertical: 'md' }),
    ...(!gap && { gap: 'sm' }),
  };
  // The defaults can come last because they hold only what the checks above found unset.
  return mapSpacingPropsToStyles({ ...props, ...defaults }, theme);
};

const pageStyle = (theme: QuellonTheme) => ({ flex: 1, backgroundColor: theme.color.default.bg.base });

/**
 * Returns props rather than a style, so the result has to be spread onto a `View`.
 */
const pageProps = (style: StyleProp<ViewStyle>, fullWidth: boolean): ViewProps =>
  fullWidth ? { style } : centredPage(style);

/**
 * `typingScroll` comes before the caller's props, which can override it. The spacing goes on the
 * content container, so that the padding scrolls with the content instead of shrinking the visible
 * area.
 */
const ScrollingScreen = ({
  addDefaultPadding,
  fullWidth = false,
  children,
  ...props
}: ContainerProps & Omit<ScrollViewProps, 'style' | 'contentContainerStyle'>) => {
  const theme = useTheme();
  const { style, rest } = getScreenStyles(props, addDefaultPadding, theme);
  return (
    <PaddedKeyboardAvoidingView style={pageStyle(theme)}>
      <ScrollView
        {...typingScroll}
        {...rest}
        style={{ flex: 1 }}
        contentContainerStyle={fullWidth ? style : [centredContent, style]}
      >
        {children}
      </ScrollView>
    </PaddedKeyboardAvoidingView>
  );
};

/**
 * Needs two views: the outer one applies the insets and paints the whole page, while the inner one
 * holds the spacing and the centring. With a single view, centring would narrow the background,
 * too.
 */
const ScreenSafeAreaView = ({
  addDefaultPadding,
  fullWidth = false,
  children,
  ...props
}: ContainerProps & Omit<SafeAreaViewProps, 'style'>) => {
  const theme = useTheme();
  const { style, rest } = getScreenStyles(props, addDefaultPadding, theme);
  return (
    <SafeAreaView {...rest} style={pageStyle(theme)}>
      <View {...pageProps([{ flex: 1 }, style], fullWidth)}>{children}</View>
    </SafeAreaView>
  );
};

const ScreenView = ({
  addDefaultPadding,
  fullWidth = false,
  children,
  ...props
}: ContainerProps & Omit<ViewProps, 'style'>) => {
  const theme = useTheme();
  const { style, rest } = getScreenStyles(props, addDefaultPadding, theme);
  return (
    <View {...rest} {...pageProps([pageStyle(theme), style], fullWidth)}>
      {children}
    </View>
  );
};

/**
 * `Object.assign` adds the two variants to the `ScrollingScreen` function itself and returns it,
 * so `Screen` is that same component.
 */
export const Screen = Object.assign(ScrollingScreen, { SafeAreaView: ScreenSafeAreaView, View: ScreenView });

/** Moves its content by a few points, but nothing around it. */
export const ShiftBy = ({ x = 0, y = 0, children }: { x?: number; y?: number; children?: ReactNode }) => (
  <View style={{ transform: [{ translateX: x }, { translateY: y }] }}>{children}</View>
);
