/*
 * Draws pulsing placeholders while content loads. `SkeletonList` repeats `SkeletonLine`, which
 * sets the size, and the `SkeletonBlock` inside fills that line and carries the animation.
 */
import { useShimmerAnimation } from '@korrin/design/Loader';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { ShimmerView } from '@korrin/design/shimmer';
import { SPACING } from '@korrin/domain/constants';
import { ScrollView, StyleSheet, View } from 'react-native';

/** A pulsing block in the place of something that still loads. */
export const SkeletonBlock = () => {
  // The border colour is only a fallback: `skeletonBlock` comes later in the style list, so a
  // background of its own wins.
  const { skeletonBlock, border } = useThemeColors();
  const shimmer = useShimmerAnimation({ animate: true });
  return (
    <ShimmerView
      accessible
      aria-busy
      style={[styles.block, { backgroundColor: border.borderColor }, skeletonBlock, shimmer]}
    />
  );
};

interface SkeletonLineProps {
  /** Percent of the parent's width. */
  width?: number;
  /**
   * Zero is treated like no height at all, whereas a width of 0 is kept as `0%`.
   */
  height?: number;
  withMarginBottom?: boolean;
}

/**
 * The block has no size of its own, only `flex: 1`, so without a height here the space must come
 * from the parent.
 */
export const SkeletonLine = ({ width, height, withMarginBottom = false }: SkeletonLineProps) => (
  <View
    style={[
      styles.line,
      width !== undefined && { width: `${width}%` },
      Boolean(height) && { height },
      withMarginBottom && styles.spaced,
    ]}
  >
    <SkeletonBlock />
  </View>
);

interface SkeletonListProps {
  numElements?: number;
  placeholderHeight?: number;
}

/**
 * The index is good enough as a key, since the lines are alike and hold no state of the caller.
 */
export const SkeletonList = ({ numElements = 5, placeholderHeight = 100 }: SkeletonListProps) => (
  <ScrollView testID="SKELETON_LIST" contentContainerStyle={styles.list}>
    {Array.from({ length: numElements }, (_, index) => (
      <SkeletonLine key={index} height={placeholderHeight} withMarginBottom />
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  list: { margin: SPACING.default },
  line: { flexGrow: 1 },
  spaced: { marginBottom: SPACING.default },
  block: { flex: 1, borderRadius: 4 },
});

export default SkeletonList;
