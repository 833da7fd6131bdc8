import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { pressedByEnter } from '@korrin/design/pressKeys';
import { isString } from '@korrin/domain/guards';
import { appSelect } from '@korrin/platform/build';
import type { LegacyTheme } from '@korrin/tokens/legacyTheme';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { TEXT_STYLES, type TextStyleName } from './typography';

export type { TextStyleName } from './typography';

export interface KvoTextProps extends Omit<TextProps, 'style'> {
  textStyle?: TextStyleName;
  /** Wins over the named style and the theme. */
  screenStyles?: StyleProp<TextStyle>;
  uppercase?: boolean;
  /** Cuts a longer text to this many characters. */
  truncation?: number;
}

const styles: Record<string, TextStyle | undefined> = StyleSheet.create(TEXT_STYLES);

const upperCaseStyle = appSelect<TextStyleName | undefined>({ lumo: 'label', enterprise: undefined });

/** A theme's entry without a colour takes the fixed colour away, too. */
const staticStyle = (name: TextStyleName, themed: { color?: string } | undefined) => {
  const style = styles[name];
  return themed && !themed.color ? { ...style, color: undefined } : style;
};

const isThemed = (name: string, text: LegacyTheme['text']): name is keyof LegacyTheme['text'] => name in text;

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
  const { text } = useThemeColors();
  const themed = isThemed(textStyle, text) ? text[textStyle] : undefined;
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
