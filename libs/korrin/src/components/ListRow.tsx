import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isText } from '@korrin/domain/guards';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import {
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { KvoText } from './KvoText';
import { EllipsizeMode, ROW_SPACINGS } from './rowConstants';
import { Touchable } from './Touchable';

export interface ListRowProps {
  /** The label: a text, or an element that is drawn as it is. */
  children?: ReactNode;
  subtitle1?: string | null;
  subtitle2?: string | null;
  icon?: ReactNode;
  context?: Features;
  /** Shown on the right, unless it's 0 or an empty text. */
  value?: ReactNode;
  /** Drawn after the value. */
  accessory?: ReactNode;
  numberOfLines?: number;
  ellipsizeMode?: EllipsizeMode;
  labelStyle?: StyleProp<TextStyle>;
  leftStyle?: StyleProp<ViewStyle>;
  rightStyle?: StyleProp<ViewStyle>;
  rightTextStyle?: StyleProp<TextStyle>;
  rowStyles?: StyleProp<ViewStyle>;
  touchableStyles?: StyleProp<ViewStyle>;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  underlayColor?: string;
  /** The accessory can be pressed separately from the row. */
  hasControl?: boolean;
  /** For a row that works as a checkbox: whether it's checked. */
  isChecked?: boolean;
  /** For a row that shows or hides the content below it. */
  isExpanded?: boolean;
  testID?: string;
}

/** A label on the left, a value or an accessory on the right. */
export const ListRow = memo(
  ({
    children,
    subtitle1,
    subtitle2,
    icon,
    context,
    value,
    accessory,
    numberOfLines,
    ellipsizeMode = EllipsizeMode.middle,
    labelStyle,
    leftStyle,
    rightStyle,
    rightTextStyle,
    rowStyles,
    touchableStyles,
    onPress,
    onLongPress,
    underlayColor,
    hasControl = false,
    isChecked,
    isExpanded,
    testID,
  }: ListRowProps) => {
    const { navigation, text } = useThemeColors();
    const isTouchable = Boolean(onPress || onLongPress);
    const cut = { numberOfLines, ellipsizeMode };

    const label = isText(children) ? (
      <KvoText {...cut} screenStyles={[styles.label, labelStyle]}>
        {children}
      </KvoText>
    ) : (
      children
    );
    const row = (
      <View
        testID={isTouchable ? undefined : testID}
        style={[styles.row, { backgroundColor: navigation.backgroundPrimary }, rowStyles]}
      >
        <View style={[styles.left, context ? styles.growing : leftStyle]}>
          {icon}
          <View
            style={[
              styles.labelColumn,
              Boolean(icon) && styles.besideIcon,
              context ? [styles.labelColumnWithHelp, styles.shifted] : styles.start,
            ]}
          >
            <View style={[styles.labelLine, context && styles.wholeLine]}>
              {children !== '' && label}
              {context && <ContextHelp context={context} />}
            </View>
            {[subtitle1, subtitle2].map(
              (subtitle, index) =>
                subtitle && (
                  <KvoText key={index} textStyle="small" screenStyles={styles.subtitle}>
                    {subtitle}
                  </KvoText>
                ),
            )}
          </View>
        </View>
        {value || accessory ? (
          <View style={[styles.right, context ? styles.shifted : stretching, rightStyle]}>
            {value && isText(value) ? (
              <KvoText {...cut} screenStyles={[styles.value, { color: text.default.color }, rightTextStyle]}>
                {value}
              </KvoText>
            ) : (
              value || null
            )}
            {accessory}
          </View>
        ) : null}
      </View>
    );
    if (!isTouchable) return row;
    return (
      <Touchable
        testID={testID}
        style={touchableStyles}
        underlayColor={underlayColor}
        onPress={onPress}
        onLongPress={onLongPress}
        hasControls={hasControl || Boolean(context)}
        isChecked={isChecked}
        aria-expanded={isExpanded}
      >
        {row}
      </Touchable>
    );
  },
);

/** In the browser both sides stretch into the spare width. */
const stretching: ViewStyle = isWeb() ? { flexGrow: 1 } : {};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingVertical: ROW_SPACINGS.listRow.bottomPadding,
  },
  left: { flexDirection: 'row', alignItems: 'center', width: '60%' },
  growing: { flex: 1, width: 'auto' },
  labelColumn: { flexShrink: 1, ...stretching },
  besideIcon: { marginLeft: 4 },
  start: { alignItems: 'flex-start' },
  labelColumnWithHelp: {
    flexGrow: 1,
    justifyContent: 'space-between',
    marginEnd: SPACING.small,
  },
  /** Moves the label and the right side of a row with a help icon by the same distance, so that they stay on one line. */
  shifted: { top: platformSelect({ ios: -SPACING.meager, android: SPACING.tiny, web: -SPACING.meager }) },
  labelLine: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    ...platformSelect<ViewStyle>({ ios: {}, android: { marginEnd: SPACING.small }, web: {} }),
  },
  // A long word breaks rather than leave the row.
  label: { flexShrink: 1, minWidth: 0 },
  wholeLine: { alignSelf: 'stretch' },
  subtitle: { maxWidth: '100%', color: LEGACY_COLORS.secondaryTextColor },
  right: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    width: '40%',
    flexShrink: 1,
    marginLeft: SPACING.small,
  },
  value: { flexShrink: 1, textAlign: 'right', marginEnd: SPACING.small },
});

export default ListRow;
