/*
 * Shows a labelled radio option that stores no choice itself: it compares its `value` with the
 * caller's `checkedValue`, and a press reports `value` through `onValueChange`. The mark moves
 * only when the caller passes a new `checkedValue`, so options form a group by sharing one.
 */
import type { ReactNode } from 'react';
import { Pressable, type PressableProps } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { Box } from './Box';
import { pressedBySpace } from './pressKeys';
import { useControlName } from './rowTitle';
import { Text } from './Text';
import { useTheme } from './theme';

/**
 * The ring's outer edge lies at radius 10, which is 9 plus half its line of 2, so it fits in the
 * 22 wide view without being cut off.
 */
const RadioDrawing = ({ checked, disabled }: { checked: boolean; disabled: boolean }) => {
  const { control } = useTheme().color;
  const active = disabled ? control.bg.strong.disabled : control.bg.strong.base;
  const ring = disabled ? control.border.disabled : control.border.base;
  return (
    <Svg width={22} height={22} viewBox="0 0 22 22">
      <Circle
        cx={11}
        cy={11}
        r={9}
        strokeWidth={2}
        stroke={checked ? active : ring}
        fill={disabled ? control.bg.weak.disabled : control.bg.weak.base}
      />
      {checked && <Circle cx={11} cy={11} r={5} fill={active} />}
    </Svg>
  );
};

export interface RadioButtonProps<Value>
  extends Omit<PressableProps, 'style' | 'children' | 'disabled' | 'onPress'> {
  value: Value;
  checkedValue?: Value | null;
  disabled?: boolean;
  children?: ReactNode;
  onValueChange?: (value: Value) => void;
}

/**
 * The caller's props come after `aria-label`, which they can replace, but before the role, the
 * checked state and `onPress`, which they can't.
 */
export const RadioButton = <Value,>({
  value,
  checkedValue,
  disabled = false,
  children,
  onValueChange,
  ...others
}: RadioButtonProps<Value>) => {
  // This is strict equality, so objects match only by reference, not by content.
  const isChecked = value === checkedValue;
  // Also runs for a press on the option that is already checked. When disabled, the space key's
  // handler gets undefined instead of this function.
  const select = () => onValueChange?.(value);
  return (
    <Pressable
      aria-label={useControlName(children)}
      {...others}
      {...pressedBySpace(disabled ? undefined : select)}
      accessibilityRole="radio"
      aria-checked={isChecked}
      disabled={disabled}
      onPress={select}
    >
      <Box flexDirection="row" alignItems="center" gap="2xs">
        <RadioDrawing checked={isChecked} disabled={disabled} />
        <Text size="p3" color={disabled ? 'default.text.disabled' : 'default.text.base'}>
          {children}
        </Text>
      </Box>
    </Pressable>
  );
};
