import type { PressableProps } from 'react-native';

type Press = PressableProps['onPress'];

/** What makes a pressable block a button to the system. */
export const buttonRole = { accessibilityRole: 'button' } as const;

/** Phones press whatever has the focus by themselves. */
export const pressedBySpace = (_onPress: Press): object => ({});
export const pressedByEnter = pressedBySpace;

/** On phones a press leaves the focus where it is. */
export const leavesFocus: object = {};
export const staysInField = leavesFocus;

/** A phone has no arrow keys. */
export const movedByArrows: object = {};
