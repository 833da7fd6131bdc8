import { getWindowSize } from '@korrin/platform/window';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/** Dots that light up in turn, again and again. `w` and `h` are the size of the drawing. */
export interface VectorAnimationData {
  w: number;
  h: number;
  /** Milliseconds of one round. */
  duration: number;
  /** `at` is the part of the round at which the dot is brightest. */
  dots: readonly { x: number; y: number; radius: number; at: number }[];
}

export interface AnimationPlayer {
  play: () => void;
}

interface VectorAnimationProps {
  source: VectorAnimationData;
  color: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<AnimationPlayer>;
}

const windowWidth = getWindowSize().width;

/** The height at which an animation as wide as the window keeps its proportions. */
export const getScreenFormattedHeight = (animation?: Pick<VectorAnimationData, 'w' | 'h'> | null): number =>
  animation ? (windowWidth * animation.h) / animation.w : 0;

const DIM = 0.15;
const SPREAD = 0.3;

/** Returns a dot's brightness over one round. It ends as it begins, so that the animation repeats without a jump. */
const brightness = (at: number) => {
  const inputRange = Array.from({ length: 21 }, (_, step) => step / 20);
  const outputRange = inputRange.map((now) => {
    const distance = Math.min(Math.abs(now - at), 1 - Math.abs(now - at));
    return Math.max(DIM, 1 - distance / SPREAD);
  });
  return { inputRange, outputRange };
};

export const VectorAnimation = ({ source, color, style, ref }: VectorAnimationProps) => {
  const progress = useRef(new Animated.Value(0)).current;
  const loop = useRef<Animated.CompositeAnimation>(undefined);

  useImperativeHandle(ref, () => ({
    play: () => {
      loop.current?.stop();
      progress.setValue(0);
      loop.current = Animated.loop(
        Animated.timing(progress, {
          toValue: 1,
          duration: source.duration,
          easing: Easing.linear,
          useNativeDriver: true,
        }),
      );
      loop.current.start();
    },
  }));
  useEffect(() => () => loop.current?.stop(), []);

  return (
    <View style={[styles.frame, style]} aria-hidden>
      <View style={{ aspectRatio: source.w / source.h, width: '100%' }}>
        {source.dots.map(({ x, y, radius, at }) => (
          <Animated.View
            key={`${x}:${y}`}
            style={{
              position: 'absolute',
              left: `${((x - radius) / source.w) * 100}%`,
              top: `${((y - radius) / source.h) * 100}%`,
              width: `${((2 * radius) / source.w) * 100}%`,
              aspectRatio: 1,
              borderRadius: 9999,
              backgroundColor: color,
              opacity: progress.interpolate(brightness(at)),
            }}
          />
        ))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({ frame: { justifyContent: 'center' } });
