import { StyleSheet, View, type ViewStyle } from 'react-native';

// The browser's own animation, so that the first page doesn't need an animation package.
const keyframes: object = {
  animationKeyframes: { from: { opacity: 0.2 }, to: { opacity: 0.9 } },
  animationDuration: '800ms',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
};

export const ShimmerView = View;

export const shimmerStyles = StyleSheet.create<Record<'dimmed' | 'shimmering', ViewStyle>>({
  dimmed: { opacity: 0.2 },
  shimmering: { opacity: 0.2, ...keyframes },
});
