import { useTheme } from '@korrin/design/legacyThemeHooks';
import { pressedByEnter } from '@korrin/design/pressKeys';
import { isString } from '@korrin/domain/guards';
import { appSelect } from '@korrin/platform/build';
import type { LegacyTheme } from '@korrin/tokens/legacy/themeTable';
import { themeColors, themeMode } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS, TEXT_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { TEXT_STYLES, type TextStyleName } from './typography';

export interface KvoTextProps extends Omit<TextProps, 'style'> {
  textStyle?: TextStyleName;
  /** Overrides the named style and the theme. */
  screenStyles?: StyleProp<TextStyle>;
  uppercase?: boolean;
  /** Cuts a longer text to this many characters. */
  truncation?: number;
}

const styles: Record<string, TextStyle | undefined> = StyleSheet.create(TEXT_STYLES);

const upperCaseStyle = appSelect<TextStyleName | undefined>({ lumo: 'label', enterprise: undefined });

/** If the theme has an entry for the style, but without a colour, the style's fixed colour is removed. */
const staticStyle = (name: TextStyleName, themed: { color?: string } | undefined) => {
  const style = styles[name];
  return themed && !themed.color ? { ...style, color: undefined } : style;
};

const isThemed = (name: string, text: LegacyTheme['text']): name is keyof LegacyTheme['text'] => name in text;

/** Fixed colours that are too dark to be read on a dark page. */
const darkInks: (TextStyle['color'] | undefined)[] = [
  LEGACY_COLORS.textColor,
  TEXT_COLORS.primary,
  TEXT_COLORS.heading,
];

/** Returns the theme's colour for a style. A dark theme replaces dark fixed colours with its default text colour. */
const themedStyle = (name: TextStyleName, theme?: string | null): { color?: string } | undefined => {
  const { text } = themeColors(theme);
  if (isThemed(name, text)) return text[name];
  if (styles[name]?.color === TEXT_COLORS.link) return text.pressable;
  return darkInks.includes(styles[name]?.color) && themeMode(theme) === 'dark' ? text.default : undefined;
};

const format = (children: ReactNode, isUpperCase: boolean, truncation?: number): ReactNode => {
  if (!isString(children)) return children;
  const text = isUpperCase ? children.toUpperCase() : children;
  return truncation && text.length > truncation ? `${text.slice(0, truncation)}...` : text;
};

export const KvoText = ({
  textStyle = 'default',
  screenStyles,
  uppercase = false,
  truncation,
  children,
  ...textProps
}: KvoTextProps) => {
  const themed = themedStyle(textStyle, useTheme());
  return (
    <Text
      {...pressedByEnter(textProps.onPress)}
      {...textProps}
      style={[staticStyle(textStyle, themed), themed, screenStyles]}
    >
      {format(children, uppercase || textStyle === upperCaseStyle, truncation)}
    </Text>
  );
};

export default KvoText;
