/*
 * Supplies a Reanimated view and two styles for it: a still one at opacity 0.2 and one that swings
 * endlessly between 0.2 and 0.9.
 */
import Animated from 'react-native-reanimated';

const dimmed = { opacity: 0.2 };
const shimmering = {
  ...dimmed,
  animationName: { from: dimmed, to: { opacity: 0.9 } },
  animationDuration: 800,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

/** The view that these styles animate. */
export const ShimmerView = Animated.View;

export const shimmerStyles = { dimmed, shimmering };
