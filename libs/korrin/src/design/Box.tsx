/*
 * Turns style props with theme names into a React Native style. Box sends its props through four
 * mappers in a chain: each takes out the props it knows, returns them as a style, and hands on the
 * rest. What is left at the end, such as children, ref and event handlers, goes to the View
 * unchanged. The mappers are exported and hold no state, so other components can use them singly
 * with a theme of their own.
 */
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import type { QuellonTheme } from '@korrin/tokens/themes';
import type { ComponentPropsWithRef } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';
import { getColorFromTokenName, useTheme } from './theme';

/**
 * Maps the short names to keys of the theme, not to sizes; the number is looked up at each render
 * and so follows the theme.
 */
const spacingSizes = {
  none: 'SizeNone',
  '2xs': 'Size2xs',
  xs: 'SizeXs',
  sm: 'SizeSm',
  md: 'SizeMd',
  lg: 'SizeLg',
  xl: 'SizeXl',
  '2xl': 'Size2xl',
} as const;

const strokes = { light: 'SizeStrokeLight', medium: 'SizeStrokeMedium', strong: 'SizeStrokeStrong' } as const;

const radii = {
  none: 'SizeRadiusBorderNone',
  xs: 'SizeRadiusBorderXs',
  sm: 'SizeRadiusBorderSm',
  md: 'SizeRadiusBorderMd',
  lg: 'SizeRadiusBorderLg',
} as const;

export type SpacingToken = keyof typeof spacingSizes;
/**
 * With false and null allowed, a caller can write a condition such as isActive && a token name.
 */
type ColorProp = ColorTokenName | false | null;

/**
 * A name added here must also be taken out in mapSpacingPropsToStyles. Otherwise it stays in the
 * rest and reaches the View as a plain prop, without effect on the style.
 */
type SpacingProperty =
  | 'padding'
  | 'paddingHorizontal'
  | 'paddingVertical'
  | 'paddingTop'
  | 'paddingBottom'
  | 'paddingLeft'
  | 'paddingRight'
  | 'marginHorizontal'
  | 'marginVertical'
  | 'marginTop'
  | 'marginBottom'
  | 'marginLeft'
  | 'marginRight'
  | 'gap';

export type SpacingStyle = { [Property in SpacingProperty]?: SpacingToken };

export type FlexStyle = Pick<
  ViewStyle,
  'flex' | 'flexDirection' | 'flexWrap' | 'alignItems' | 'alignContent' | 'alignSelf' | 'justifyContent'
>;

interface BorderStyle {
  borderWidth?: keyof typeof strokes;
  borderRadius?: keyof typeof radii;
  borderColor?: ColorProp;
  borderStyle?: ViewStyle['borderStyle'];
  /**
   * Draws a line along the bottom edge only, with a fixed stroke and colour from the theme.
   */
  bottomDividerBorder?: boolean;
}

interface BasicStyle
  extends Pick<
    ViewStyle,
    | 'width'
    | 'height'
    | 'minHeight'
    | 'maxWidth'
    | 'position'
    | 'top'
    | 'right'
    | 'bottom'
    | 'left'
    | 'opacity'
  > {
  backgroundColor?: ColorProp;
}

/**
 * There is no style prop: a Box is styled through its named props alone.
 */
export type BoxProps = BasicStyle &
  FlexStyle &
  BorderStyle &
  SpacingStyle &
  Omit<ViewProps, 'style'> &
  Pick<ComponentPropsWithRef<typeof View>, 'ref'>;

/**
 * Drops undefined and null but keeps 0, so an opacity of 0 survives. A key that is present but
 * undefined would erase an earlier value when styles are spread over each other.
 */
const onlyGiven = (style: ViewStyle): ViewStyle =>
  Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined && value !== null));

export const mapBasicPropsToStyles = <Props extends BasicStyle>(props: Props, theme: QuellonTheme) => {
  const {
    backgroundColor,
    width,
    height,
    minHeight,
    maxWidth,
    position,
    top,
    right,
    bottom,
    left,
    opacity,
    ...rest
  } = props;
  // The "|| undefined" turns false and null into undefined, so the colour lookup gets either a
  // token name or undefined.
  const style = onlyGiven({
    backgroundColor: getColorFromTokenName(backgroundColor || undefined, theme),
    width,
    height,
    minHeight,
    maxWidth,
    position,
    top,
    right,
    bottom,
    left,
    opacity,
  });
  return { style, rest };
};

/**
 * Needs no theme, since these values are already what React Native expects.
 */
export const mapFlexPropsToStyle = <Props extends FlexStyle>(props: Props) => {
  const { flex, flexDirection, flexWrap, alignItems, alignContent, alignSelf, justifyContent, ...rest } =
    props;
  const style = onlyGiven({
    flex,
    flexDirection,
    flexWrap,
    alignItems,
    alignContent,
    alignSelf,
    justifyContent,
  });
  return { style, rest };
};

export const mapBorderPropsToStyles = <Props extends BorderStyle>(props: Props, theme: QuellonTheme) => {
  const { borderWidth, borderRadius, borderColor, borderStyle, bottomDividerBorder, ...rest } = props;
  // A borderRadius of "md" leads to SizeRadiusBorderMd and then to the theme's value. A missing
  // name stays undefined and is dropped. The divider's bottom width and colour are more specific
  // than borderWidth and borderColor, so they win on that edge.
  const style = onlyGiven({
    borderWidth: borderWidth && theme[strokes[borderWidth]],
    borderRadius: borderRadius && theme[radii[borderRadius]],
    borderColor: getColorFromTokenName(borderColor || undefined, theme),
    borderStyle,
    ...(bottomDividerBorder && {
      borderBottomWidth: theme.SizeStrokeMedium,
      borderBottomColor: theme.color.control.border.weak.base,
    }),
  });
  return { style, rest };
};

export const mapSpacingPropsToStyles = <Props extends SpacingStyle>(props: Props, theme: QuellonTheme) => {
  const {
    padding,
    paddingHorizontal,
    paddingVertical,
    paddingTop,
    paddingBottom,
    paddingLeft,
    paddingRight,
    marginHorizontal,
    marginVertical,
    marginTop,
    marginBottom,
    marginLeft,
    marginRight,
    gap,
    ...rest
  } = props;
  // "md" becomes SizeMd and then the theme's value. "none" is looked up as well, as SizeNone, so
  // it sets a value, whereas a missing token sets nothing.
  const points = (token: SpacingToken | undefined) => token && theme[spacingSizes[token]];
  // General and specific props may be combined: with padding and paddingTop both given, React
  // Native uses paddingTop for the top.
  const style = onlyGiven({
    padding: points(padding),
    paddingHorizontal: points(paddingHorizontal),
    paddingVertical: points(paddingVertical),
    paddingTop: points(paddingTop),
    paddingBottom: points(paddingBottom),
    paddingLeft: points(paddingLeft),
    paddingRight: points(paddingRight),
    marginHorizontal: points(marginHorizontal),
    marginVertical: points(marginVertical),
    marginTop: points(marginTop),
    marginBottom: points(marginBottom),
    marginLeft: points(marginLeft),
    marginRight: points(marginRight),
    gap: points(gap),
  });
  return { style, rest };
};

/** A view with style props that take names from the theme, such as `padding="md"`. */
export const Box = (props: BoxProps) => {
  const theme = useTheme();
  // Each mapper must get the rest of the one before. Given the original props again, it would pass
  // props that are already mapped on to the View. The four styles have no key in common, so the
  // order of the merge doesn't matter.
  const basic = mapBasicPropsToStyles(props, theme);
  const flex = mapFlexPropsToStyle(basic.rest);
  const border = mapBorderPropsToStyles(flex.rest, theme);
  const spacing = mapSpacingPropsToStyles(border.rest, theme);
  return (
    <View {...spacing.rest} style={{ ...basic.style, ...flex.style, ...border.style, ...spacing.style }} />
  );
};
