/*
 * Draws a row of equally wide segments within one rounded frame and marks the selected one. The
 * component stores no selection: a press reports the segment's index through `onTabPress`, and the
 * mark moves only when the parent passes a new `selectedIndex`.
 */
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { pressedBySpace } from '@korrin/design/pressKeys';
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';

export interface KvoSegmentedControlProps {
  /**
   * Must be unique, because each text is also the key of its segment.
   */
  values: readonly string[];
  /**
   * An index outside `values`, such as -1, leaves all segments unselected.
   */
  selectedIndex: number;
  /**
   * Also called when the selected segment is pressed again.
   */
  onTabPress: (index: number) => void;
  screenStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A few short choices side by side, of which one is selected. */
export const KvoSegmentedControl = memo(
  ({ values, selectedIndex, onTabPress, screenStyles, testID }: KvoSegmentedControlProps) => {
    const { primary } = useThemeColors().navigation;
    const isDark = useThemeMode() === 'dark';
    return (
      <View role="tablist" testID={testID} style={[styles.tabs, { borderColor: primary }, screenStyles]}>
        {values.map((value, index) => {
          const isSelected = index === selectedIndex;
          // Shared by the press and the space key, so that both report the same index.
          const choose = () => onTabPress(index);
          return (
            <Pressable
              key={value}
              role="tab"
              aria-selected={isSelected}
              onPress={choose}
              {...pressedBySpace(choose)}
              style={({ pressed }) => [
                styles.tab,
                index > 0 && { borderLeftWidth: 1, borderColor: primary },
                isSelected && (isDark ? styles.chosenInDark : styles.chosen),
                pressed && styles.pressed,
              ]}
            >
              <KvoText
                textStyle="small"
                numberOfLines={1}
                screenStyles={[{ color: primary }, isSelected && styles.chosenText]}
              >
                {value}
              </KvoText>
            </Pressable>
          );
        })}
      </View>
    );
  },
);

/**
 * `overflow: 'hidden'` cuts the square background of the first or last segment to the rounded
 * frame. The dividers are left borders from the second segment on, so three values have two
 * dividers and the frame's own edge isn't doubled.
 */
const styles = StyleSheet.create({
  tabs: {
    flexDirection: 'row',
    marginVertical: SPACING.default,
    borderWidth: 1,
    borderRadius: 6,
    overflow: 'hidden',
  },
  tab: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 36,
    paddingHorizontal: SPACING.tiny,
  },
  chosen: { backgroundColor: LEGACY_COLORS.primaryButtonLighter },
  // On the light background of `chosen`, the light text of a dark theme would be invisible.
  chosenInDark: { backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  chosenText: { fontWeight: '600' },
  pressed: { opacity: 0.6 },
});
