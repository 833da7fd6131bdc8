import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import type { SliderControlProps } from './SliderControl.tsx';
import { placeOf, valueAt } from './sliderSteps';

/** Puts the browser's own slider invisibly above the drawing, since it supports mouse, touch, keyboard and screen readers. */
export const SliderControl = ({
  value,
  valueText,
  disabled,
  onValueChange,
  onRelease,
  testID,
  children,
  'aria-label': label,
  ...range
}: SliderControlProps) => {
  const { minimumValue, maximumValue, step } = range;
  // The browser's slider can't show a value between two steps, so it gets the nearest step.
  const shown = step ? valueAt(placeOf(value, range), range) : value;
  const input = useRef<HTMLInputElement>(null);
  const [isFocused, setFocused] = useState(false);
  const current = useEffectEvent(() => value);
  const goBackTo = useEffectEvent((before: number) => {
    if (before !== value) onValueChange?.(before);
  });
  const release = useEffectEvent(() => onRelease?.());
  useEffect(() => {
    const element = input.current;
    let before = 0;
    const start = (event: Event) => {
      // Without this call, the sheet around the slider would be dragged, too.
      event.stopPropagation();
      before = current();
    };
    // The slider moves as soon as a finger touches it. If the finger then scrolls the page, the slider has to move back.
    const cancel = () => goBackTo(before);
    // During a drag, React's `onChange` is called for each move, but this event only at the end.
    const change = () => release();
    element?.addEventListener('change', change);
    element?.addEventListener('pointerdown', start);
    element?.addEventListener('pointercancel', cancel);
    return () => {
      element?.removeEventListener('change', change);
      element?.removeEventListener('pointerdown', start);
      element?.removeEventListener('pointercancel', cancel);
    };
  }, []);
  return (
    <View>
      {children(isFocused)}
      <input
        ref={input}
        type="range"
        data-testid={testID}
        aria-label={label}
        aria-valuetext={valueText}
        min={minimumValue}
        max={maximumValue}
        step={step || 'any'}
        value={shown}
        disabled={disabled}
        onChange={(event) => onValueChange?.(event.target.valueAsNumber)}
        onFocus={(event) => setFocused(event.target.matches(':focus-visible'))}
        onBlur={() => setFocused(false)}
        style={{
          position: 'absolute',
          inset: 0,
          width: '100%',
          height: '100%',
          margin: 0,
          opacity: 0,
          cursor: disabled ? 'auto' : 'pointer',
        }}
      />
    </View>
  );
};
