import { ActivityIndicator, type ActivityIndicatorProps, type DimensionValue } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTheme } from './theme';

const heights = { small: 'HeightSkeletonSm', medium: 'HeightSkeletonMd', large: 'HeightSkeletonLg' } as const;

export interface SkeletonLoaderProps {
  height?: keyof typeof heights | number;
  width?: DimensionValue;
  color?: 'strong';
  animate?: boolean;
}

const dimmed = { opacity: 0.2 };
const shimmering = {
  ...dimmed,
  animationName: { from: dimmed, to: { opacity: 0.9 } },
  animationDuration: 800,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

export const useShimmerAnimation = ({ animate = true }: Pick<SkeletonLoaderProps, 'animate'>) =>
  animate ? shimmering : dimmed;

/** Stands in for content whose shape is known. */
export const SkeletonLoader = ({ height = 'small', width = '100%', color, animate }: SkeletonLoaderProps) => {
  const theme = useTheme();
  const opacity = useShimmerAnimation({ animate });
  const { bg, border } = theme.color.default;
  return (
    <Animated.View
      accessible
      aria-busy
      style={[
        {
          height: typeof height === 'number' ? height : theme[heights[height]],
          width,
          borderRadius: theme.SizeContainBorderRadius,
          backgroundColor: color === 'strong' ? border.medium.base : bg.base,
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
