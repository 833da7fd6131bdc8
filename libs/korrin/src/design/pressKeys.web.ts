import type { KeyboardEvent } from 'react';
import type { GestureResponderEvent } from 'react-native';

const markAsButton = (element: unknown) => {
  if (element instanceof HTMLElement) element.setAttribute('role', 'button');
};

/** A block gets the role alone: a real button element must not hold other buttons, and a card may. */
export const buttonRole = { ref: markAsButton };

type Press = ((event: GestureResponderEvent) => void) | null | undefined;

const pressedBy =
  (key: string) =>
  (onPress: Press): object =>
    onPress
      ? {
          onKeyDown: (event: KeyboardEvent & GestureResponderEvent) => {
            if (event.key !== key || event.target !== event.currentTarget) return;
            event.preventDefault();
            onPress(event);
          },
        }
      : {};

/** The browser's runtime presses every block with Enter, but only buttons with the space bar. */
export const pressedBySpace = pressedBy(' ');

/** Texts that can be pressed get no key from it at all. */
export const pressedByEnter = pressedBy('Enter');

/** For a native switch: its presses stay out of the block around it, and Enter presses it as the space bar does. */
export const keepsPresses: object = {
  onClick: (event: Event) => event.stopPropagation(),
  onKeyDown: (event: KeyboardEvent) => {
    if (event.key === 'Enter' && !event.repeat && event.target instanceof HTMLElement) event.target.click();
  },
};

/** For a button that is there only while its field has the focus: pressing it must not take that away. */
export const leavesFocus: object = {
  tabIndex: -1,
  onMouseDown: (event: Event) => event.preventDefault(),
};
