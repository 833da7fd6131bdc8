/*
 * Draws a floating button that reacts to a drag, a tap and a long press. Its position lives in
 * shared values, so dragging moves it without rendering React again. The measured size of the box
 * feeds back into the drag, which keeps the box centred under the finger.
 */
import { Icon } from '@korrin/design/Icon';
import { useTheme } from '@korrin/design/theme';
import { tapLightly } from '@korrin/platform/haptics';
import { useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDebuggingTools } from './context';
import { DebuggingToolsComplexView } from './DebuggingToolsComplexView';

/** Can be dragged out of the way. A tap opens the developers' pages, and a long press shows the current route in the button. */
export default function DebuggingToolsButton() {
  const { navigationRef } = useDebuggingTools();
  const { color } = useTheme();
  const { width, height } = useWindowDimensions();
  // True shows the route details, false the bug icon.
  const [isCompact, setIsCompact] = useState(false);
  // Near the bottom right corner: a window of 400 by 800 gives x 330 and y 670. The ref keeps the
  // first result, so a later resize doesn't move the button.
  const start = useRef({ x: width - 70, y: height - 130 }).current;
  const x = useSharedValue(start.x);
  const y = useSharedValue(start.y);
  const boxWidth = useSharedValue(0);
  const boxHeight = useSharedValue(0);

  const open = () => {
    // The container can't navigate before it's ready, so an early tap does nothing.
    if (navigationRef?.isReady()) navigationRef.navigate('DebuggingView', {});
  };
  const switchMode = () => {
    tapLightly();
    setIsCompact((current) => !current);
  };

  const drag = Gesture.Pan().onUpdate(({ absoluteX, absoluteY }) => {
    // The finger at 200 on a box 48 wide gives 200 - 24 = 176 for the left edge.
    x.value = absoluteX - boxWidth.value / 2;
    y.value = absoluteY - boxHeight.value / 2;
  });
  // Gesture callbacks run as worklets on the UI thread, while navigation and React state belong to
  // the JS thread, hence `scheduleOnRN`.
  const tap = Gesture.Tap().onEnd(() => scheduleOnRN(open));
  const longPress = Gesture.LongPress().onStart(() => scheduleOnRN(switchMode));
  const position = useAnimatedStyle(() => ({
    transform: [{ translateX: x.value }, { translateY: y.value }],
  }));

  // Runs again when a long press changes the content and with it the size of the box.
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    boxWidth.value = layout.width;
    boxHeight.value = layout.height;
  };

  return (
    <GestureDetector gesture={Gesture.Simultaneous(drag, tap, longPress)}>
      <Animated.View
        testID="debugging-tools-button"
        accessibilityRole="button"
        accessibilityLabel="Debugging tools"
        onLayout={measure}
        style={[
          styles.box,
          {
            maxWidth: width / 2,
            backgroundColor: color.default.bg.base,
            borderColor: color.default.border.base,
          },
          position,
        ]}
      >
        {isCompact ? <DebuggingToolsComplexView /> : <Icon name="Bug" />}
      </Animated.View>
    </GestureDetector>
  );
}

/**
 * The box starts at the top left corner, so the translation alone is its position.
 */
const styles = StyleSheet.create({
  box: { position: 'absolute', top: 0, left: 0, padding: 12, borderWidth: 1, borderRadius: 8 },
});
