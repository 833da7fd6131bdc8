import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import { type AppStateProps, withStateChange } from './appState';
import {
  type AnimationPlayer,
  getScreenFormattedHeight,
  VectorAnimation,
  type VectorAnimationData,
} from './VectorAnimation';

/** The dots light up one after the other, like a signal on its way between two devices. */
export const connectingAnimation: VectorAnimationData = {
  w: 360,
  h: 90,
  duration: 1400,
  dots: [
    { x: 60, y: 45, radius: 14, at: 0.1 },
    { x: 108, y: 45, radius: 6, at: 0.25 },
    { x: 144, y: 45, radius: 6, at: 0.375 },
    { x: 180, y: 45, radius: 6, at: 0.5 },
    { x: 216, y: 45, radius: 6, at: 0.625 },
    { x: 252, y: 45, radius: 6, at: 0.75 },
    { x: 300, y: 45, radius: 14, at: 0.9 },
  ],
};

/** A phone stops the animation in the background. When the app returns, `appState` changes, and the new render restarts it. */
export const ConnectingAnimation = ({ appState: _, ...props }: ViewProps & AppStateProps) => {
  const player = useRef<AnimationPlayer>(null);
  const { navigation } = useThemeColors();
  useEffect(() => player.current?.play());
  return (
    <View {...props}>
      <VectorAnimation
        ref={player}
        source={connectingAnimation}
        color={navigation.primary}
        style={{ width: '100%', height: getScreenFormattedHeight(connectingAnimation) }}
      />
    </View>
  );
};

export default withStateChange(ConnectingAnimation);
