import type { KeyboardEvent } from 'react';
import type { GestureResponderEvent } from 'react-native';

const markAsButton = (element: unknown) => {
  if (element instanceof HTMLElement) element.setAttribute('role', 'button');
};

/** A block gets the role alone: a real button element must not hold other buttons, and a card may. */
export const buttonRole = { ref: markAsButton };

type Press = ((event: GestureResponderEvent) => void) | null | undefined;

/** The browser's runtime presses everything with Enter, but only buttons with the space bar. */
export const pressedBySpace = (onPress: Press): object => ({
  onKeyDown: (event: KeyboardEvent & GestureResponderEvent) => {
    if (event.key !== ' ' || event.target !== event.currentTarget) return;
    event.preventDefault();
    onPress?.(event);
  },
});

/** For a button that is there only while its field has the focus: pressing it must not take that away. */
export const leavesFocus: object = {
  tabIndex: -1,
  onMouseDown: (event: Event) => event.preventDefault(),
};
