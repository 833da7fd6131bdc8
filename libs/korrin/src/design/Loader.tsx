/*
 * Provides the two signs that something is loading: a placeholder bar in the size of the missing
 * content, and a spinner. Both take their colours from the theme and move unless `animate` is
 * false.
 */
import type { QuellonTheme } from '@korrin/tokens/themes';
import { ActivityIndicator, type ActivityIndicatorProps, type DimensionValue } from 'react-native';
import { ShimmerView, shimmerStyles } from './shimmer';
import { useTheme } from './theme';

const heights = { small: 'HeightSkeletonSm', medium: 'HeightSkeletonMd', large: 'HeightSkeletonLg' } as const;

export interface SkeletonLoaderProps {
  /**
   * A name picks a height from the theme, and a number is used as it is.
   */
  height?: keyof typeof heights | number;
  width?: DimensionValue;
  color?: 'strong';
  animate?: boolean;
}

export const useShimmerAnimation = ({ animate = true }: Pick<SkeletonLoaderProps, 'animate'>) =>
  animate ? shimmerStyles.shimmering : shimmerStyles.dimmed;

/** In a dark card, a placeholder in the page's colour would look like a hole. */
const fillColor = ({ color }: QuellonTheme): string => {
  const { bg } = color.default;
  // Judges the page's background by its red channel alone, which is enough for greyish colours. It
  // expects the form `#rrggbb`: `#1a1a1a` gives 26, which is below 128 and so dark, while
  // `#f5f5f5` gives 245 and is light.
  const isDark = Number.parseInt(bg.base.slice(1, 3), 16) < 0x80;
  return isDark ? bg.strong.disabled : bg.base;
};

/** A placeholder for content that is still loading. */
export const SkeletonLoader = ({ height = 'small', width = '100%', color, animate }: SkeletonLoaderProps) => {
  const theme = useTheme();
  // An `animate` that is undefined falls back to the default there, so the bar shimmers.
  const opacity = useShimmerAnimation({ animate });
  return (
    <ShimmerView
      accessible
      aria-busy
      style={[
        {
          height: typeof height === 'number' ? height : theme[heights[height]],
          width,
          borderRadius: theme.SizeContainBorderRadius,
          backgroundColor: color === 'strong' ? theme.color.default.border.medium.base : fillColor(theme),
        },
        opacity,
      ]}
    />
  );
};

export interface SpinnerLoaderProps extends Omit<ActivityIndicatorProps, 'animating' | 'color'> {
  animate?: boolean;
}

export const SpinnerLoader = ({ animate = true, ...others }: SpinnerLoaderProps) => (
  <ActivityIndicator {...others} animating={animate} color={useTheme().color.interact.icon.weak.base} />
);

export const Loader = { Skeleton: SkeletonLoader, Spinner: SpinnerLoader };
