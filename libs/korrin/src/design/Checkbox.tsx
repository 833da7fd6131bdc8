/*
 * Draws a checkbox with its label as one pressable row. The parent owns the value: a press or the
 * space key reports the wanted value through onValueChange, and the drawing changes when new props
 * arrive.
 */
import type { ReactNode } from 'react';
import { Pressable, type PressableProps } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { Box } from './Box';
import { pressedBySpace } from './pressKeys';
import { useControlName } from './rowTitle';
import { Text } from './Text';
import { useTheme } from './theme';

/**
 * The null for unchecked is used as a flag as well: it leaves out the mark and selects the border
 * and fill of an empty box.
 */
const marks = { checked: 'm6 11.3 3.4 3.4L16 7.8', indeterminate: 'M6.5 11h9', unchecked: null };
type CheckboxState = keyof typeof marks;

const CheckboxDrawing = ({ state, disabled }: { state: CheckboxState; disabled: boolean }) => {
  const { control } = useTheme().color;
  const mark = marks[state];
  const active = disabled ? control.bg.strong.disabled : control.bg.strong.base;
  const rest = disabled ? control.bg.weak.disabled : control.bg.weak.base;
  const border = disabled ? control.border.disabled : control.border.base;
  // The stroke is centred on the edge of the rectangle, so it reaches from 1 to 21 and fits inside
  // the 22 wide view box.
  return (
    <Svg width={22} height={22} viewBox="0 0 22 22">
      <Rect
        x={2}
        y={2}
        width={18}
        height={18}
        rx={4}
        strokeWidth={2}
        stroke={mark ? active : border}
        fill={mark ? active : rest}
      />
      {mark && (
        <Path
          d={mark}
          fill="none"
          stroke={control.iconIn.base}
          strokeWidth={2.2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </Svg>
  );
};

export interface CheckboxProps extends Omit<PressableProps, 'style' | 'children' | 'disabled' | 'onPress'> {
  checked?: boolean;
  indeterminate?: boolean;
  disabled?: boolean;
  children?: ReactNode;
  onValueChange?: (checked: boolean) => void;
}

/**
 * Indeterminate wins over checked, in the drawing as well as in aria-checked.
 */
const stateOf = (checked: boolean, indeterminate: boolean): CheckboxState => {
  if (indeterminate) return 'indeterminate';
  return checked ? 'checked' : 'unchecked';
};

export const Checkbox = ({
  checked = false,
  indeterminate = false,
  disabled = false,
  children,
  onValueChange,
  ...others
}: CheckboxProps) => {
  // Negates checked and ignores indeterminate: an indeterminate box with checked false reports
  // true.
  const toggle = () => onValueChange?.(!checked);
  // The caller's props are spread after aria-label, so they can replace the name, but before the
  // role, the checked state and onPress, which they cannot replace. While disabled, the space key
  // gets no handler, just as Pressable ignores presses.
  return (
    <Pressable
      aria-label={useControlName(children)}
      {...others}
      {...pressedBySpace(disabled ? undefined : toggle)}
      accessibilityRole="checkbox"
      aria-checked={indeterminate ? 'mixed' : checked}
      disabled={disabled}
      onPress={toggle}
    >
      <Box flexDirection="row" alignItems="center" gap="2xs">
        <CheckboxDrawing state={stateOf(checked, indeterminate)} disabled={disabled} />
        <Text size="p3" color={disabled ? 'default.text.disabled' : 'default.text.base'}>
          {children}
        </Text>
      </Box>
    </Pressable>
  );
};
