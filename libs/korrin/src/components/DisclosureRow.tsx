import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { platformSelect } from '@korrin/platform/build';
import { PROXIMA_SOFT_FONT } from '@korrin/tokens/fonts';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS, TEXT_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { ListRow, type ListRowProps } from './ListRow';
import { ROW_SPACINGS } from './rowConstants';
import { TavrinIcon } from './TavrinIcon';
import { Touchable } from './Touchable';
import { LetterSpacing } from './typography';

export interface DisclosureRowProps
  extends Pick<
    ListRowProps,
    'value' | 'icon' | 'subtitle2' | 'leftStyle' | 'rightStyle' | 'numberOfLines' | 'ellipsizeMode' | 'testID'
  > {
  children?: ReactNode;
  onPress?: () => void;
  onLongPress?: () => void;
  subtitle?: string | null;
  /** In place of the chevron. */
  accessory?: ReactNode;
  renderAccessory?: boolean;
  /** Shows the label as the text of a button. */
  isFullButton?: boolean;
  /** For a row that works as a checkbox: whether it's checked. */
  isChecked?: boolean;
  bottomSeparator?: boolean;
  /** The style of the row and of its label. */
  rowStyle?: StyleProp<TextStyle>;
  screenStyles?: StyleProp<ViewStyle>;
  /** Drawn below the row. */
  inlineView?: ReactNode;
  /** Has no effect. */
  labelStyle?: StyleProp<TextStyle>;
}

const chevron = <TavrinIcon name="chevron-right" size="s" color={LEGACY_COLORS.chevronColor} />;

/** A row with a label, a value and a chevron. */
export const DisclosureRow = memo(
  ({
    children,
    onPress,
    onLongPress,
    subtitle,
    accessory = chevron,
    renderAccessory = true,
    isFullButton = false,
    isChecked,
    bottomSeparator = false,
    rowStyle,
    screenStyles,
    leftStyle = styles.left,
    rightStyle = styles.right,
    inlineView,
    labelStyle: _,
    ...rowProps
  }: DisclosureRowProps) => {
    const { navigation, border } = useThemeColors();
    const background = { backgroundColor: navigation.backgroundPrimary };
    const block = (
      <View style={styles.block}>
        <View style={[styles.container, background, screenStyles]}>
          <ListRow
            {...rowProps}
            subtitle1={subtitle}
            accessory={renderAccessory ? accessory : undefined}
            rowStyles={[
              rowStyle,
              bottomSeparator && [styles.bottomSeparator, { borderBottomColor: border.borderColor }],
            ]}
            leftStyle={leftStyle}
            rightStyle={rightStyle}
            // If the whole block can be pressed, a row with a handler of its own would take all presses from the block.
            onLongPress={onPress ? undefined : onLongPress}
          >
            <KvoText
              screenStyles={[
                styles.label,
                isFullButton && [styles.fullButton, { color: navigation.primary }],
                rowStyle,
              ]}
            >
              {children}
            </KvoText>
          </ListRow>
        </View>
        {inlineView && <View style={[styles.inlineView, background]}>{inlineView}</View>}
      </View>
    );
    if (!onPress) return block;
    return (
      <Touchable
        onPress={onPress}
        onLongPress={onLongPress}
        hasControls={Boolean(inlineView)}
        isChecked={isChecked}
      >
        {block}
      </Touchable>
    );
  },
);

const phoneArrow = platformSelect({ ios: 'chevron-forward', android: 'md-arrow-forward' });

export interface PlatformDisclosureRowProps {
  children?: ReactNode;
  onPress?: () => void;
  value?: ReactNode;
  icon?: ReactNode;
  subtitle?: string | null;
  /** Shows the label in the colour of links. */
  isFullButton?: boolean;
  renderAccessory?: boolean;
  iconSize?: number;
  /** The style of the label. */
  rowStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A simpler `DisclosureRow` with the phone's own kind of arrow. In the browser, it has no arrow. */
export const PlatformDisclosureRow = memo(
  ({
    children,
    onPress,
    value,
    icon,
    subtitle,
    isFullButton = false,
    renderAccessory = true,
    iconSize = 20,
    rowStyle,
    style,
    testID,
  }: PlatformDisclosureRowProps) => {
    const linkColor = useThemeColors().text.pressable?.color ?? TEXT_COLORS.link;
    const row = (
      <View style={[styles.platformRow, style]}>
        <ListRow
          value={value}
          icon={icon}
          subtitle1={subtitle}
          testID={testID}
          leftStyle={styles.platformLeft}
          rightStyle={styles.platformRight}
          accessory={
            renderAccessory && phoneArrow ? (
              <TavrinIcon name={phoneArrow} size={iconSize} color={linkColor} containerStyle={styles.arrow} />
            ) : undefined
          }
        >
          <KvoText screenStyles={[isFullButton && { color: linkColor }, rowStyle]}>{children}</KvoText>
        </ListRow>
      </View>
    );
    return onPress ? <Touchable onPress={onPress}>{row}</Touchable> : row;
  },
);

const styles = StyleSheet.create({
  block: platformSelect<ViewStyle>({ web: { flex: 1 }, mobile: {} }),
  container: { paddingHorizontal: SPACING.default },
  // The value gets a tenth of the width, and more only if it needs more.
  left: { flex: 1, width: 'auto' },
  right: { width: 'auto', minWidth: '10%', maxWidth: '60%', flexGrow: 0, flexShrink: 0 },
  label: { flexShrink: 1, minWidth: 0 },
  bottomSeparator: { borderBottomWidth: StyleSheet.hairlineWidth },
  fullButton: {
    ...PROXIMA_SOFT_FONT,
    textTransform: 'uppercase',
    letterSpacing: LetterSpacing.allCaps,
    fontSize: normalizedFontSize(13),
  },
  inlineView: {
    width: '100%',
    paddingBottom: ROW_SPACINGS.listRow.bottomPadding,
    paddingLeft: SPACING.default,
  },
  platformRow: { paddingLeft: SPACING.default, paddingRight: 0 },
  platformLeft: { width: '70%' },
  platformRight: { width: '30%' },
  arrow: { marginRight: 20 },
});

export default DisclosureRow;
