/*
 * Draws a heading over a thin line, with an optional help button beside it and an optional action
 * at the end. The action is built as a text or as an icon, but it is only placed in the row when
 * `onPress` is given.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { KvoText } from './KvoText';
import { TavrinIcon } from './TavrinIcon';
import { Touchable } from './Touchable';

export interface SectionListHeaderProps {
  heading?: string;
  /** Without it, no action is shown. */
  onPress?: () => void;
  /** Shows the action as a text, in place of an icon. */
  actionText?: string;
  /**
   * Only used without an `actionText`.
   */
  icon?: string;
  context?: Features;
  /**
   * For a parent that has no side margins of its own.
   */
  withHorizontalMargin?: boolean;
  testID?: string;
}

/**
 * The icon's test ID, extended by `testID` if there is one: "ports" gives
 * "SECTION_LIST_HEADER_BUTTON.ports". The text action gets no ID.
 */
const BUTTON_ID = 'SECTION_LIST_HEADER_BUTTON';

/** The heading of a section of a list, with a button for one action. */
export const SectionListHeader = ({
  heading,
  onPress,
  actionText,
  icon = 'add',
  context,
  withHorizontalMargin = false,
  testID,
}: SectionListHeaderProps) => {
  const { border, navigation } = useThemeColors();
  const title = (
    <KvoText textStyle="label" accessibilityRole="header" screenStyles={styles.heading}>
      {heading}
    </KvoText>
  );
  // An empty `actionText` counts as missing, so the icon is shown.
  const action = actionText ? (
    <Touchable transparentBackground onPress={onPress}>
      <KvoText textStyle="label" screenStyles={{ color: navigation.primary }}>
        {actionText}
      </KvoText>
    </Touchable>
  ) : (
    <TavrinIcon
      name={icon}
      size="s"
      color={navigation.primary}
      onPress={onPress}
      testID={testID ? `${BUTTON_ID}.${testID}` : BUTTON_ID}
    />
  );
  // The fallback also applies when the theme's border colour is an empty string.
  return (
    <View
      style={[
        styles.header,
        { borderBottomColor: border.strongBorderColor || LEGACY_COLORS.borderColor },
        withHorizontalMargin && styles.withMargin,
      ]}
    >
      {context ? (
        <View style={styles.withHelp}>
          {title}
          <ContextHelp context={context} />
        </View>
      ) : (
        title
      )}
      {onPress && action}
    </View>
  );
};

/**
 * The heading grows to fill the space before the action. Beside a help button it sits in a group
 * of its own, which in the browser must grow as well to give it that space. On iOS the negative
 * margins take the group's extra height out of the row.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: SPACING.small,
    marginTop: SPACING.large,
    marginBottom: SPACING.small,
    paddingBottom: SPACING.small,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  withMargin: { marginHorizontal: SPACING.default },
  heading: { flex: 1 },
  withHelp: {
    flexDirection: 'row',
    alignItems: 'center',
    ...platformSelect<ViewStyle>({ ios: { marginVertical: -SPACING.small }, android: {}, web: { flex: 1 } }),
  },
});

export default SectionListHeader;
