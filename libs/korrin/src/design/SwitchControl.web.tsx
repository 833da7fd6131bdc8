import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react';
import { type ColorValue, StyleSheet, View } from 'react-native';
import type { SwitchControlProps } from './SwitchControl.tsx';

const cssColor = (color: ColorValue | null | undefined) => (typeof color === 'string' ? color : undefined);

/** A toggle: a pill with a thumb inside. A thin line around the pill keeps it visible on a page of the same colour. */
export const SwitchControl = ({
  value = false,
  disabled = false,
  onValueChange,
  trackColor,
  thumbColor,
  'aria-label': label,
  accessibilityLabel = label,
  'aria-checked': _,
  ios_backgroundColor: __,
  style,
  ...others
}: SwitchControlProps) => {
  const [isFocused, setFocused] = useState(false);
  const input = useRef<HTMLInputElement>(null);
  const hadFocus = useRef(false);
  // The toggle is disabled while a change is being saved, and loses the focus in a browser. This returns the focus.
  useLayoutEffect(() => {
    if (disabled) hadFocus.current = document.activeElement === input.current;
    else if (hadFocus.current && document.activeElement === document.body)
      input.current?.focus({ preventScroll: true });
  }, [disabled]);
  return (
    <View
      {...others}
      style={[
        styles.track,
        { backgroundColor: (value ? trackColor?.true : trackColor?.false) ?? undefined },
        isFocused && styles.focused,
        disabled && styles.disabled,
        style,
      ]}
    >
      <span
        style={{
          ...thumb,
          backgroundColor: cssColor(thumbColor) ?? '#fff',
          transform: value ? 'translateX(18px)' : undefined,
        }}
      />
      <input
        ref={input}
        type="checkbox"
        role="switch"
        aria-label={accessibilityLabel}
        checked={value}
        disabled={disabled ?? false}
        onChange={(event) => onValueChange?.(event.target.checked)}
        // Without this handler, a pressable row around the toggle would react to the same click.
        onClick={(event) => event.stopPropagation()}
        onKeyDown={(event) => {
          if (event.key === 'Enter' && !event.repeat) event.currentTarget.click();
        }}
        onFocus={(event) => setFocused(event.target.matches(':focus-visible'))}
        onBlur={() => setFocused(false)}
        style={{ ...unseen, cursor: disabled ? 'auto' : 'pointer' }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  track: { width: 44, height: 26, borderRadius: 13, boxShadow: 'inset 0 0 0 1px #80808066' },
  focused: { outlineWidth: 2, outlineStyle: 'solid', outlineColor: '#4580e5', outlineOffset: 1 },
  disabled: { opacity: 0.6 },
});

const thumb: CSSProperties = {
  position: 'absolute',
  top: 3,
  left: 3,
  width: 20,
  height: 20,
  borderRadius: 10,
  boxShadow: '0 1px 3px #0006',
  transition: 'transform 0.15s',
};

/** The browser's own checkbox, invisibly above the drawing: it supports mouse, touch, keyboard and screen readers. */
const unseen: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  margin: 0,
  opacity: 0,
};
