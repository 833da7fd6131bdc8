/*
 * Draws a row made of an icon, a label with subtitles, a help button, an arrow and a delete icon,
 * most of them optional. The row is built once and then either returned as it is or, with
 * `onPress`, wrapped in a `Touchable`. Whether the label is a text decides how it is styled: a
 * text is drawn here and takes its colour from `style` or the theme, while other content is placed
 * unchanged.
 */
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isString, isText } from '@korrin/domain/guards';
import { platformSelect } from '@korrin/platform/build';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { DisclosureIcon } from './DisclosureIcon';
import { KvoText } from './KvoText';
import { type ArrowDirection, ROW_SPACINGS } from './rowConstants';
import { Touchable } from './Touchable';

export interface SimpleDisclosureRowProps {
  children?: ReactNode;
  /** One line for each text. */
  subtitle?: string | readonly string[];
  /** Makes the row touchable and shows the arrow. */
  onPress?: () => void;
  /**
   * Handed to the `Touchable`, so it has no effect on a row without `onPress`.
   */
  disabled?: boolean;
  /** The label can be pressed separately from the row. */
  hasControls?: boolean;
  /** iOS: fades while pressed, in place of a highlight. */
  useTouchableOpacity?: boolean;
  /**
   * Hides the arrow only; the row can still be pressed.
   */
  hideDisclosureIcon?: boolean;
  disclosureIcon?: ReactNode;
  iconDirection?: ArrowDirection;
  iconColor?: string;
  iconStyles?: StyleProp<TextStyle>;
  icon?: ReactNode;
  iconContainerStyle?: StyleProp<ViewStyle>;
  deleteIcon?: ReactNode;
  deleteStyle?: StyleProp<ViewStyle>;
  context?: Features;
  /** The style of the content. The colour of a single style object also applies to the texts. */
  style?: StyleProp<TextStyle>;
  /**
   * Leaves just the bottom padding and also keeps `style` off the content box. Its colour still
   * reaches the texts.
   */
  skipTopPadding?: boolean;
  /** The current theme when absent. */
  theme?: string | null;
  /**
   * Goes to the touchable if the row can be pressed, else to the label if that is a text.
   */
  testID?: string;
}

/**
 * Looks only at a single style object. For an array such as `[{ color: 'red' }]` it gives
 * undefined, and the texts keep their default colours.
 */
const colorOf = (style: StyleProp<TextStyle>): ColorValue | undefined =>
  style && typeof style === 'object' && 'color' in style ? style.color : undefined;

/**
 * Makes a list of every form of subtitle: "a" becomes ["a"], while an empty string or a missing
 * subtitle gives no lines. An array is passed on as it is.
 */
const linesOf = (subtitle: SimpleDisclosureRowProps['subtitle']): readonly string[] => {
  if (isString(subtitle)) return subtitle ? [subtitle] : [];
  return subtitle ?? [];
};

/** A label with an arrow that leads to another screen. */
export const SimpleDisclosureRow = ({
  children,
  subtitle,
  onPress,
  disabled,
  hasControls = false,
  useTouchableOpacity,
  hideDisclosureIcon = false,
  disclosureIcon,
  iconDirection,
  iconColor,
  iconStyles,
  icon,
  iconContainerStyle,
  deleteIcon,
  deleteStyle,
  context,
  style,
  skipTopPadding = false,
  theme,
  testID,
}: SimpleDisclosureRowProps) => {
  // Called even if `theme` is given, and before the early return below, because hooks must run in
  // the same order at each render.
  const currentTheme = useTheme();
  const { navigation, text } = themeColors(theme ?? currentTheme);
  // Without a label there is no row at all, even if a subtitle or an icon is given. An empty
  // string and 0 count as no label.
  if (!children) return null;

  const ownColor = colorOf(style);
  // Used under a text label only. Under other content, each subtitle takes the whole `style` over
  // its default colour.
  const subtitleStyle = { color: ownColor ?? LEGACY_COLORS.secondaryTextColor };
  const isLabelText = isText(children);
  const row = (
    <View style={[styles.row, { backgroundColor: navigation.backgroundPrimary }]}>
      {icon && <View style={[styles.icon, iconContainerStyle]}>{icon}</View>}
      <View
        style={[
          styles.content,
          skipTopPadding ? styles.bottomPadding : [styles.padding, style],
          !isLabelText && onPress && styles.withoutEnd,
        ]}
      >
        {isLabelText ? (
          <KvoText
            screenStyles={{ color: ownColor ?? text.default.color }}
            testID={onPress ? undefined : testID}
          >
            {children}
          </KvoText>
        ) : (
          children
        )}
        {linesOf(subtitle).map((line, index) => (
          <KvoText
            key={index}
            textStyle="small"
            screenStyles={isLabelText ? subtitleStyle : [styles.subtitle, style]}
          >
            {line}
          </KvoText>
        ))}
      </View>
      <View style={styles.end}>
        {context && (
          <View style={styles.help}>
            <ContextHelp context={context} />
          </View>
        )}
        <DisclosureIcon
          icon={disclosureIcon}
          hide={!onPress || hideDisclosureIcon}
          iconDirection={iconDirection}
          iconColor={iconColor}
          style={iconStyles}
        />
      </View>
      {deleteIcon && <View style={deleteStyle}>{deleteIcon}</View>}
    </View>
  );
  // A row that leads nowhere stays a plain view, so it doesn't react to touch. In the wrapped one,
  // a help button or a delete icon counts as a control of its own, even if the caller didn't set
  // `hasControls`.
  if (!onPress) return row;
  return (
    <Touchable
      testID={testID}
      onPress={onPress}
      disabled={disabled}
      transparentBackground={useTouchableOpacity}
      hasControls={hasControls || Boolean(context || deleteIcon)}
    >
      {row}
    </Touchable>
  );
};

/**
 * Shared by both kinds of padding, so the space below the label is the same with and without the
 * top padding.
 */
const { bottomPadding } = ROW_SPACINGS.listRow;

/**
 * `end` takes half of the row at most, which leaves room for the label beside a wide custom icon.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: { paddingStart: SPACING.default },
  content: { flex: 1 },
  padding: { paddingVertical: bottomPadding, paddingHorizontal: SPACING.default },
  bottomPadding: { paddingBottom: bottomPadding },
  withoutEnd: { paddingEnd: 0 },
  subtitle: { color: LEGACY_COLORS.secondaryTextColor },
  end: { flexDirection: 'row', alignItems: 'center', maxWidth: '50%' },
  help: platformSelect<ViewStyle>({ ios: { marginEnd: -SPACING.medium }, android: {}, web: {} }),
});

export default SimpleDisclosureRow;
