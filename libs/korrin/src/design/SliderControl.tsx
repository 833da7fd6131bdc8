import { type ReactNode, useState } from 'react';
import { type AccessibilityProps, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { placeOf, type SliderRange, valueAt } from './sliderSteps';

export interface SliderControlProps extends SliderRange, Pick<AccessibilityProps, 'aria-label'> {
  value: number;
  valueText: string;
  disabled: boolean;
  onValueChange?: (value: number) => void;
  /** Called when the user has finished moving the slider. */
  onRelease?: () => void;
  testID?: string;
  thumbSize: number;
  /**
   * Draws the slider. `isActive` is true while a finger drags it on a phone, or while it has the keyboard's focus in a browser.
   */
  children: (isActive: boolean) => ReactNode;
}

export const SliderControl = ({
  value,
  valueText,
  disabled,
  onValueChange,
  onRelease,
  testID,
  thumbSize,
  children,
  'aria-label': label,
  ...range
}: SliderControlProps) => {
  const [width, setWidth] = useState(0);
  const [isActive, setActive] = useState(false);
  const moveTo = (place: number) => {
    const next = valueAt(place, range);
    if (next !== value) onValueChange?.(next);
  };
  const follow = ({ x }: { x: number }) => moveTo((x - thumbSize / 2) / Math.max(1, width - thumbSize));
  // A horizontal drag moves the slider. A vertical one belongs to the page or the sheet around it.
  const drag = Gesture.Pan()
    .runOnJS(true)
    .enabled(!disabled)
    .activeOffsetX([-4, 4])
    .failOffsetY([-12, 12])
    .onStart(() => setActive(true))
    .onUpdate(follow)
    .onEnd(() => onRelease?.())
    .onFinalize(() => setActive(false));
  const tap = Gesture.Tap()
    .runOnJS(true)
    .enabled(!disabled)
    .onEnd((event) => {
      follow(event);
      onRelease?.();
    });
  const stepBy = (direction: number) => {
    const span = range.maximumValue - range.minimumValue;
    moveTo(placeOf(value + direction * (range.step || span / 10), range));
    onRelease?.();
  };
  return (
    <GestureDetector gesture={Gesture.Race(drag, tap)}>
      <View
        testID={testID}
        accessible
        accessibilityRole="adjustable"
        aria-label={label}
        aria-disabled={disabled}
        accessibilityValue={{ text: valueText }}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) => stepBy(nativeEvent.actionName === 'increment' ? 1 : -1)}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      >
        {children(isActive)}
      </View>
    </GestureDetector>
  );
};
