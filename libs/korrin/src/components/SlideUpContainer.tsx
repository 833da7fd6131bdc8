/*
 * Slides its content up once when mounted and, if asked to, down again after a pause. One animated
 * offset drives both moves, and an effect chains them: the end of the first starts a timer, which
 * starts the second.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

interface SlideUpContainerProps {
  children?: ReactNode;
  screenStyles?: StyleProp<ViewStyle>;
  testID?: string;
  /** Goes down again after a second. */
  shouldSlideDown?: boolean;
  afterComplete?: Animated.EndCallback;
}

/**
 * How far below its place the content starts and ends.
 */
const HIDDEN_BY = 100;
/**
 * 0.4 of a second, so up, pause and down take about 1.8 seconds together.
 */
const DURATION = 0.4 * MS_IN_A_SECOND;

/** Slides into view at the bottom of its parent. */
export const SlideUpContainer = ({
  children,
  screenStyles,
  testID,
  shouldSlideDown = false,
  afterComplete,
}: SlideUpContainerProps) => {
  const { backgroundPrimary } = useThemeColors().navigation;
  const offset = useRef(new Animated.Value(HIDDEN_BY)).current;
  // Fixed at the first render, so a later change of the prop has no effect. The callback below is
  // renewed at each render instead, so the latest one is called.
  const atStart = useRef({ shouldSlideDown });
  const complete = useRef(afterComplete);
  complete.current = afterComplete;

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const slide = (toValue: number, easing: (value: number) => number, ended: Animated.EndCallback) =>
      Animated.timing(offset, { toValue, duration: DURATION, easing, useNativeDriver: !isWeb() }).start(
        ended,
      );

    // An interrupted slide ends with `finished` false and must not start the timer.
    // `afterComplete` is called only after the way down.
    slide(0, Easing.out(Easing.exp), ({ finished }) => {
      if (!finished || !atStart.current.shouldSlideDown) return;
      timer = setTimeout(
        () => slide(HIDDEN_BY, Easing.in(Easing.exp), (result) => complete.current?.(result)),
        MS_IN_A_SECOND,
      );
    });
    // The callback is dropped before the animation is stopped, because stopping ends a running
    // slide and would otherwise call `afterComplete` during unmounting.
    return () => {
      clearTimeout(timer);
      complete.current = undefined;
      offset.stopAnimation();
    };
  }, [offset]);

  return (
    <Animated.View
      testID={testID}
      style={[
        styles.container,
        { backgroundColor: backgroundPrimary },
        screenStyles,
        { transform: [{ translateY: offset }] },
      ]}
    >
      {children}
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  container: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
  },
});

export default SlideUpContainer;
