import type { KeyboardEvent } from 'react';
import type { GestureResponderEvent } from 'react-native';
// It has to know of every press from the first one on.
import './windowFocus';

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
          // Some blocks keep the event itself for their own use.
          onKeyDownCapture: (event: KeyboardEvent & GestureResponderEvent) => {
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

/** For a button in a field: whoever presses it goes on typing. */
export const staysInField: object = { onMouseDown: (event: Event) => event.preventDefault() };

/** For a button that empties its field: pressing it leaves the focus there, and the Tab key leads on to the next field. */
export const leavesFocus: object = { ...staysInField, tabIndex: -1 };

const arrows: Record<string, number | undefined> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

/** For a group of radio buttons: it is one stop for the Tab key, and the arrows lead from one button to the next. */
export const movedByArrows: object = {
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    const step = arrows[event.key];
    const radios = [
      ...event.currentTarget.querySelectorAll<HTMLElement>('[role=radio]:not([aria-disabled])'),
    ];
    const place = event.target instanceof HTMLElement ? radios.indexOf(event.target) : -1;
    if (!step || place < 0) return;
    event.preventDefault();
    radios.at((place + step) % radios.length)?.focus();
  },
};
