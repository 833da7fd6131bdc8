/*
 * Draws a list that snaps to whole entries behind a fixed frame, which marks the chosen one. The
 * parent owns the choice: the wheel reports a new index through `onTurn`, and the highlight moves
 * only when that index comes back as `selectedIndex`. Offsets and indexes are converted by the
 * height of an entry, so every entry must have exactly that height.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { useEffect, useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';

export interface WheelEntry {
  label?: string;
  testID?: string;
}

interface WheelPickerProps {
  entries: readonly WheelEntry[];
  /** The place of the chosen entry, or -1. */
  selectedIndex: number;
  /**
   * Called only with an index that exists and differs from `selectedIndex`.
   */
  onTurn: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const ENTRY_HEIGHT = 36;
/**
 * Two entries on each side of the middle make five rows of 36, so the wheel is 180 high. The same
 * 72 above the middle is the padding of the list, which puts entry 0 in the frame at offset 0.
 */
const ENTRIES_BESIDE = 2;

/** A wheel that the user turns until the wanted entry is in its middle. */
export const WheelPicker = ({ entries, selectedIndex, onTurn, style, testID }: WheelPickerProps) => {
  const { text, border } = useThemeColors();
  const wheel = useRef<ScrollView>(null);
  // Keeps the index of the first render, with 0 in place of -1. The effect below runs once, so a
  // later change of `selectedIndex` alters the highlight but doesn't scroll the wheel.
  const startIndex = useRef(Math.max(selectedIndex, 0));
  useEffect(() => wheel.current?.scrollTo({ y: startIndex.current * ENTRY_HEIGHT, animated: false }), []);

  const turnTo = (offset: number) => {
    // An offset of 100 is 2.8 entries and gives index 3. Scrolling past either end is limited to
    // the first or last entry. An empty list gives -1, which the next line drops.
    const index = Math.min(Math.max(Math.round(offset / ENTRY_HEIGHT), 0), entries.length - 1);
    // The end of a drag and the end of its momentum can both arrive here with the same index. The
    // comparison drops the second one once the parent has stored the first.
    if (index >= 0 && index !== selectedIndex) onTurn(index);
  };
  return (
    <View style={[styles.frame, style]}>
      <View pointerEvents="none" style={[styles.middle, { borderColor: border.strongBorderColor }]} />
      <ScrollView
        ref={wheel}
        testID={testID}
        accessible
        showsVerticalScrollIndicator={false}
        snapToInterval={ENTRY_HEIGHT}
        decelerationRate="fast"
        contentContainerStyle={styles.entries}
        accessibilityRole="adjustable"
        accessibilityValue={{ text: entries[selectedIndex]?.label }}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) => {
          // With nothing chosen, an increment leads from -1 to entry 0.
          const index = selectedIndex + (nativeEvent.actionName === 'increment' ? 1 : -1);
          wheel.current?.scrollTo({ y: index * ENTRY_HEIGHT });
          // Reports the step at once instead of waiting for a scroll event. At the last entry, an
          // increment is limited to the same index and so reports nothing.
          turnTo(index * ENTRY_HEIGHT);
        }}
        onMomentumScrollEnd={({ nativeEvent }) => turnTo(nativeEvent.contentOffset.y)}
        onScrollEndDrag={({ nativeEvent }) => turnTo(nativeEvent.contentOffset.y)}
      >
        {entries.map(({ label = '', testID: entryTestID }, index) => (
          <View key={index} style={styles.entry} testID={entryTestID}>
            <KvoText numberOfLines={1} screenStyles={[text.heading, index !== selectedIndex && styles.aside]}>
              {label}
            </KvoText>
          </View>
        ))}
      </ScrollView>
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { height: ENTRY_HEIGHT * (2 * ENTRIES_BESIDE + 1) },
  middle: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: ENTRY_HEIGHT * ENTRIES_BESIDE,
    height: ENTRY_HEIGHT,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  entries: { paddingVertical: ENTRY_HEIGHT * ENTRIES_BESIDE },
  entry: { height: ENTRY_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  aside: { opacity: 0.5 },
});
