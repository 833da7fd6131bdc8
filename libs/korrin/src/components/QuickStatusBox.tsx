/*
 * Shows one value in large type with its unit and a caption, coloured by a status from the theme.
 * `shownValue` splits the value into number and unit, and the status is looked up among four known
 * names. In the Lumo app the status colours the number itself; in the other app it colours a thin
 * bar at the top. A box with `onPress` gets a frame and a touchable, which is nested differently
 * on Android, while the box inside is the same in each case.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BORDER_RADIUS, SPACING } from '@korrin/domain/constants';
import { __TAVRIN_LUMO__, appSelect, platformSelect } from '@korrin/platform/build';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { type StatusValue, shownValue } from './quickStatusValue';
import { Touchable } from './Touchable';
import { LetterSpacing } from './typography';

export interface QuickStatusBoxProps {
  value?: StatusValue;
  /** The caption below the value. */
  subText?: string;
  /** The unit of the value. If it's given, the value is shown unchanged. */
  category?: string;
  /** The value is an amount of data in kibibytes. */
  isData?: boolean;
  /**
   * Any text is accepted, but only `online`, `offline`, `alerting` and `dormant` have a colour.
   * Other names count as no status.
   */
  status?: string | null;
  /**
   * Also decides the look: without it the box has no frame.
   */
  onPress?: () => void;
  testID?: string;
}

/**
 * Narrows a free text to a key of `statuses`, so that the lookup after it is type-checked.
 * `Object.hasOwn` accepts only the object's own keys; with `in`, an inherited name such as
 * "toString" would pass and the lookup would find a function instead of a status.
 */
const isStatus = <Statuses extends object>(
  status: string | null | undefined,
  statuses: Statuses,
): status is Extract<keyof Statuses, string> => Boolean(status) && Object.hasOwn(statuses, status ?? '');

/** On Android the touchable lies around the whole container. */
const isWrapped = platformSelect({ ios: false, android: true, web: false });

/** One big number with its unit and a caption. */
export const QuickStatusBox = memo(
  ({ value, subText, category, isData, status, onPress, testID }: QuickStatusBoxProps) => {
    const theme = useThemeColors();
    const { online, offline, alerting, dormant } = theme.status;
    // Picks the four by name, so that further entries in the theme's status colours don't become
    // valid statuses by themselves.
    const statuses = { online, offline, alerting, dormant };
    // "online" gives the theme's online colour, while `null` or an unknown name gives `undefined`.
    // The number then keeps its normal colour, and the bar has no background but still takes up
    // its height, so boxes with and without a status line up.
    const statusColor = isStatus(status, statuses) ? statuses[status].color : undefined;
    const { number, unit } = shownValue(value, { category, isData });

    // The number and its unit are nested in one outer text, so they flow and wrap as a single line
    // of text. The outer text sets the centring for both.
    const box = (
      <View
        testID={testID}
        style={[
          styles.box,
          { backgroundColor: theme.navigation.backgroundPrimary },
          onPress && [styles.frame, { borderColor: theme.tileBorderColor }],
        ]}
      >
        {!__TAVRIN_LUMO__ && (
          <View testID="STATUS_BAR" style={[styles.statusBar, { backgroundColor: statusColor }]} />
        )}
        <View style={styles.content}>
          <KvoText screenStyles={styles.line}>
            <KvoText
              textStyle="bigNumber"
              screenStyles={__TAVRIN_LUMO__ && statusColor !== undefined && { color: statusColor }}
            >
              {number}
            </KvoText>
            {/* A space without width, so that the unit can wrap below its number in a narrow box. */}
            {unit && '\u200B'}
            {unit && (
              <KvoText textStyle="small" screenStyles={styles.unit}>
                {unit}
              </KvoText>
            )}
          </KvoText>
          <KvoText
            textStyle={appSelect({ lumo: 'default', enterprise: 'label' } as const)}
            screenStyles={styles.caption}
          >
            {subText}
          </KvoText>
        </View>
      </View>
    );
    // The container's `flex: 1` gives boxes in a row equal widths. It has to be there in all three
    // cases, or a box that can be pressed would differ in width from one that can't.
    if (!onPress) return <View style={styles.container}>{box}</View>;
    // On Android the container is a view of its own inside the touchable; elsewhere the touchable
    // itself takes the container's style.
    return isWrapped ? (
      <Touchable transparentBackground onPress={onPress}>
        <View style={styles.container}>{box}</View>
      </Touchable>
    ) : (
      <Touchable transparentBackground onPress={onPress} style={styles.container}>
        {box}
      </Touchable>
    );
  },
);

/**
 * `userSelect` belongs to the text styles. Held in a typed constant, it can be passed where a
 * `ViewStyle` is expected; written directly in the call, it would be rejected as an unknown
 * property.
 */
const notSelectable: TextStyle = { userSelect: 'none' };

/**
 * The app and platform choices are made once, when the module loads. Only colours that depend on
 * the theme are added during the render.
 */
const styles = StyleSheet.create({
  container: { flex: 1, ...platformSelect<ViewStyle>({ web: notSelectable, mobile: {} }) },
  // Grows with enlarged text. All boxes in a row are as high as the highest.
  box: { flexGrow: 1, minHeight: 96, justifyContent: 'flex-start', alignItems: 'center' },
  frame: {
    borderWidth: 1,
    ...appSelect({
      lumo: { borderRadius: BORDER_RADIUS.default, marginHorizontal: SPACING.tiny + SPACING.meager },
      enterprise: { borderRadius: 2, marginHorizontal: 0 },
    }),
    ...platformSelect<ViewStyle>({
      ios: {
        shadowColor: LEGACY_COLORS.tileShadowColor,
        shadowOpacity: appSelect({ lumo: 0.02, enterprise: 0.08 }),
        shadowOffset: { width: 0, height: 0 },
        shadowRadius: 4,
      },
      android: { elevation: 1 },
      web: {},
    }),
  },
  statusBar: { width: '100%', height: 4, borderTopLeftRadius: 2, borderTopRightRadius: 2 },
  content: {
    width: '100%',
    justifyContent: 'flex-start',
    alignItems: 'center',
    marginTop: platformSelect({ ios: 10, android: 0, web: 0 }),
  },
  line: {
    marginTop: 6,
    textAlign: 'center',
    color: LEGACY_COLORS.textColor,
    fontSize: appSelect({ lumo: normalizedFontSize(15), enterprise: 15 }),
  },
  unit: appSelect<TextStyle, TextStyle>({ lumo: { fontWeight: '300' }, enterprise: {} }),
  caption: {
    width: appSelect({ lumo: '90%', enterprise: '70%' }),
    textAlign: 'center',
    letterSpacing: LetterSpacing.smallText,
    marginBottom: 10,
    ...appSelect<TextStyle, TextStyle>({
      lumo: { fontSize: normalizedFontSize(11), lineHeight: 15 },
      enterprise: { color: LEGACY_COLORS.secondaryTextColor, lineHeight: 16 },
    }),
  },
});

export default QuickStatusBox;
