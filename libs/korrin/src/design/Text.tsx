/*
 * Turns the design system's text props into platform text styles, with colours, weights and sizes
 * from the current theme. An outermost text fills in defaults, while a nested one sets little more
 * than what it was given and inherits the rest. `Text` marks its direct children as nested by
 * itself, so callers can put one text inside another without passing the flag. `Heading` shares
 * the theme lookups, but has its own sizes and doesn't mark its children.
 */
import { TEXT_FONTS } from '@korrin/tokens/fonts';
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import type { QuellonTheme } from '@korrin/tokens/themes';
import { Children, cloneElement, Fragment, isValidElement, type ReactNode } from 'react';
import { Text as PlatformText, type TextProps as PlatformTextProps, type TextStyle } from 'react-native';
import { getColorFromTokenName, useTheme } from './theme';

/**
 * The values are endings of theme keys: `p2` gives `Xs`, which reads `SizeFontXs` and
 * `SizeFontHeightLineXs`.
 */
const sizes = { p1: 'Sm', p2: 'Xs', p3: '2xs', p4: '3xs' } as const;
const weights = {
  regular: 'SizeFontWeight',
  semiBold: 'SizeFontWeightMedium',
  bold: 'SizeFontWeightStrong',
} as const;
/**
 * Typed with plain string keys, so that any colour can be looked up. `light` becomes
 * `default.text.medium.base`, and a token name finds nothing here and is used as it is.
 */
const colorAliases: Readonly<Record<string, ColorTokenName>> = {
  regular: 'default.text.base',
  light: 'default.text.medium.base',
};

export type TextColor = ColorTokenName | 'regular' | 'light';

interface TextLook {
  size?: keyof typeof sizes;
  weight?: keyof typeof weights;
  color?: TextColor;
  monospace?: boolean;
  textAlign?: TextStyle['textAlign'];
}

export interface TextProps extends TextLook, Omit<PlatformTextProps, 'style' | 'role'> {
  /** For a text inside another text: it inherits the props that it doesn't set itself. */
  noDefaultProps?: boolean;
}

const defaults: TextLook = { size: 'p3', weight: 'regular', color: 'regular', monospace: false };

/**
 * Drops the props that are not set. Otherwise, spreading `{ size: undefined }` over the defaults
 * would erase `p3`. A `false` is kept, since it is a real value for `monospace`.
 */
const given = (look: TextLook): TextLook =>
  Object.fromEntries(Object.entries(look).filter(([, value]) => value !== undefined && value !== null));

const fontWeight = (weight: 400 | 600 | 700): TextStyle['fontWeight'] => `${weight}`;

/**
 * Adds a style key only for a prop that has a value. A key that is left out is what makes a nested
 * text inherit from its parent.
 */
const textStyle = (
  { size, weight, color, monospace, textAlign }: TextLook,
  theme: QuellonTheme,
): TextStyle => {
  const suffix = size && sizes[size];
  const resolved = color && getColorFromTokenName(colorAliases[color] ?? color, theme);
  // `monospace` is tested by type because `false` has a meaning: it sets the normal text font,
  // even inside a monospace parent. Undefined leaves the font alone.
  return {
    ...(typeof monospace === 'boolean' && { fontFamily: monospace ? TEXT_FONTS.code : TEXT_FONTS.text }),
    ...(resolved && { color: resolved }),
    ...(weight && weights[weight] && { fontWeight: fontWeight(theme[weights[weight]]) }),
    ...(suffix && { fontSize: theme[`SizeFont${suffix}`], lineHeight: theme[`SizeFontHeightLine${suffix}`] }),
    ...(textAlign && { textAlign }),
  };
};

/**
 * Strings and numbers pass through unchanged. A fragment can't take the flag, so its children move
 * into a nested `Text`, which marks them in turn. Any other element is cloned with the flag,
 * whatever its component is.
 */
const asRun = (child: ReactNode): ReactNode => {
  if (!isValidElement<{ children?: ReactNode; noDefaultProps?: boolean }>(child)) return child;
  if (child.type === Fragment) {
    return (
      <Text key={child.key} noDefaultProps>
        {child.props.children}
      </Text>
    );
  }
  return cloneElement(child, { noDefaultProps: true });
};

export const Text = ({
  size,
  weight,
  color,
  monospace,
  textAlign,
  noDefaultProps = false,
  children,
  ...others
}: TextProps) => {
  const theme = useTheme();
  // A nested text leaves out `textAlign`, so the outer text decides the alignment of the whole
  // paragraph.
  const look = noDefaultProps
    ? { size, weight, color, monospace }
    : { ...defaults, ...given({ size, weight, color, monospace, textAlign }) };
  // `Children.toArray` gives the children keys, so the mapped list needs none from the caller. It
  // also drops null and booleans.
  return (
    <PlatformText {...others} style={textStyle(look, theme)}>
      {Children.toArray(children).map(asRun)}
    </PlatformText>
  );
};

/**
 * Endings of theme keys again. `h3` shares `Sm` with the `p1` of `Text`, so the two have the same
 * font size and differ in font and weight.
 */
const headingSizes = { h1: 'Lg', h2: 'Md', h3: 'Sm', h4: '2xs' } as const;

export interface HeadingProps extends Omit<PlatformTextProps, 'style' | 'role'> {
  size?: keyof typeof headingSizes;
  color?: ColorTokenName;
  textAlign?: TextStyle['textAlign'];
}

export const Heading = ({ size = 'h2', color, textAlign, ...others }: HeadingProps) => {
  const theme = useTheme();
  const suffix = headingSizes[size];
  const style: TextStyle = {
    fontFamily: TEXT_FONTS.heading,
    color: getColorFromTokenName(color ?? 'default.text.strong.base', theme),
    fontWeight: fontWeight(theme.TypographyWeightBold),
    ...(suffix && { fontSize: theme[`SizeFont${suffix}`], lineHeight: theme[`SizeFontHeightLine${suffix}`] }),
    ...(size === 'h4' && { letterSpacing: 1, textTransform: 'uppercase' }),
    ...(textAlign && { textAlign }),
  };
  // The role stands before the spread, so a caller can replace it. The style stands after it and
  // can't be replaced.
  return <PlatformText accessibilityRole="header" {...others} style={style} />;
};
