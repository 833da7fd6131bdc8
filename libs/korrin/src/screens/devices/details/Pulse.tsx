import type { ReactNode } from 'react';
import Animated from 'react-native-reanimated';

interface PulseProps {
  /** How many times the content fades out or in. 0 turns the animation off. */
  passes: number;
  /** The duration of one pass, in milliseconds. */
  pass?: number;
  /** The lowest opacity. */
  to?: number;
  children: ReactNode;
}

/** Shows that something is in progress, by fading the content out and in. */
export const Pulse = ({ passes, pass = 1000, to = 0, children }: PulseProps) => (
  <Animated.View
    style={
      passes > 0 && {
        animationName: { from: { opacity: 1 }, to: { opacity: to } },
        animationDuration: pass,
        animationDirection: 'alternate',
        animationIterationCount: passes,
        animationTimingFunction: 'ease-in-out',
      }
    }
  >
    {children}
  </Animated.View>
);
