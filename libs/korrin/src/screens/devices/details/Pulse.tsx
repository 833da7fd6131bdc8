import type { ReactNode } from 'react';
import Animated from 'react-native-reanimated';

interface PulseProps {
  /** How often the content fades or comes back; none, and it stands still. */
  passes: number;
  /** How long each takes, in milliseconds. */
  pass?: number;
  /** How faint the content gets. */
  to?: number;
  children: ReactNode;
}

/** Shows by fading that something goes on. */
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
