/*
 * Lays out a title line with a description below it. The title is either a plain heading or a
 * `KvoHelplinkedText`, which puts a pressable icon right after the text. A `context` adds a
 * `ContextHelp` at the end of the same line, independently of the help link, so both icons can
 * appear together.
 */
import { BUTTON_SIZING, SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { FONT_SIZES } from '@korrin/tokens/fonts';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { KvoText } from './KvoText';
import { TavrinIcon } from './TavrinIcon';
import type { TextStyleName } from './typography';

export interface KvoHelplinkedTextProps {
  children?: ReactNode;
  /**
   * A name for `TavrinIcon`. An empty text counts as missing, so it gives "info" too.
   */
  icon?: string;
  /** Called when the icon after the text is pressed. */
  onPress?: () => void;
  textStyle?: TextStyleName;
  /**
   * Applied after the text's own style, so a `paddingRight` here replaces the gap before the icon.
   */
  screenStyles?: StyleProp<TextStyle>;
  uppercase?: boolean;
  testID?: string;
}

/**
 * Sets the icon's size, the box around it and, halved, the extra touch area on each side. A size
 * of 16 would give a touch area of 16 + 8 + 8 = 32 in both directions.
 */
const ICON_SIZE = BUTTON_SIZING.helplink.default;

/** A text, followed by a small icon that can be pressed. */
export const KvoHelplinkedText = memo(
  ({ children, icon, onPress, textStyle, screenStyles, uppercase, testID }: KvoHelplinkedTextProps) => (
    <View style={styles.linked}>
      <KvoText
        textStyle={textStyle}
        uppercase={uppercase}
        testID={testID}
        screenStyles={[styles.linkedText, screenStyles]}
      >
        {children}
      </KvoText>
      <TouchableOpacity
        onPress={onPress}
        hitSlop={ICON_SIZE / 2}
        style={styles.link}
        accessibilityRole="button"
        accessibilityLabel={I18n.t('CONTEXT_HELP.LEARN_MORE_LINK')}
      >
        <TavrinIcon name={icon || 'info'} size={ICON_SIZE} color={LEGACY_COLORS.secondaryButton} />
      </TouchableOpacity>
    </View>
  ),
);

/**
 * Kept outside the component so that the default `onPress` is the same function in each render. A
 * new function each time would make the `memo` of `KvoHelplinkedText` useless.
 */
const doNothing = () => {};

export interface DefaultHeaderProps {
  title?: string;
  description?: ReactNode;
  /** Shows an info icon after the title. Pressing it calls `onPress`. */
  hasHelplink?: boolean;
  /**
   * Used only with `hasHelplink`; otherwise the title is plain text and takes no presses.
   */
  onPress?: () => void;
  context?: Features;
  style?: StyleProp<ViewStyle>;
}

/** The title and the description at the top of a settings screen. */
export const DefaultHeader = ({
  title,
  description,
  hasHelplink = false,
  onPress = doNothing,
  context,
  style,
}: DefaultHeaderProps) => (
  <View style={[styles.header, style]}>
    <View style={styles.titleLine}>
      {hasHelplink ? (
        <KvoHelplinkedText textStyle="heading" screenStyles={styles.title} onPress={onPress}>
          {title}
        </KvoHelplinkedText>
      ) : (
        <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.title}>
          {title}
        </KvoText>
      )}
      {context && <ContextHelp context={context} />}
    </View>
    <KvoText screenStyles={styles.description}>{description}</KvoText>
  </View>
);

/**
 * `flexShrink` on both the row and its text lets a long title wrap instead of pushing the icons
 * out of the line. `space-between` moves the context help to the far end.
 */
const styles = StyleSheet.create({
  linked: { flexDirection: 'row', flexShrink: 1 },
  linkedText: { paddingRight: SPACING.small, flexShrink: 1 },
  link: { alignSelf: 'center', width: ICON_SIZE, height: ICON_SIZE },
  header: { marginTop: SPACING.default, marginHorizontal: SPACING.default },
  titleLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: normalizedFontSize(19), flexShrink: 1 },
  description: {
    marginTop: SPACING.tiny,
    fontSize: FONT_SIZES.SUBHEADER.default,
    color: LEGACY_COLORS.secondaryTextColor,
  },
});

export default DefaultHeader;
