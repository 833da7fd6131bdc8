import type { PressableProps } from 'react-native';

type Press = PressableProps['onPress'];

/** Makes screen readers announce a pressable view as a button. */
export const buttonRole = { accessibilityRole: 'button' } as const;

/** Adds nothing: phones let a keyboard press the focused control by themselves. */
export const pressedBySpace = (_onPress: Press): object => ({});
export const pressedByEnter = pressedBySpace;

/** Adds nothing: on phones, a press leaves the focus where it is. */
export const leavesFocus: object = {};
export const staysInField = leavesFocus;

/** Adds nothing: phones let a keyboard's arrow keys move the focus by themselves. */
export const movedByArrows: object = {};
