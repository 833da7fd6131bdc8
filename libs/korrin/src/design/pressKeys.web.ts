import type { KeyboardEvent } from 'react';
import type { GestureResponderEvent } from 'react-native';
// Records which control was pressed, so that it gets the focus back after a dialog. It has to know every press from the first on.
import './windowFocus';

const markAsButton = (element: unknown) => {
  if (element instanceof HTMLElement) element.setAttribute('role', 'button');
};

/** Sets only the role. React Native Web would render a `<button>` element, which must not contain the buttons of a card. */
export const buttonRole = { ref: markAsButton };

type Press = ((event: GestureResponderEvent) => void) | null | undefined;

const pressedBy =
  (key: string) =>
  (onPress: Press): object =>
    onPress
      ? {
          // React Native's touchables replace `onKeyDown` by their own handler, so listen in the capture phase.
          onKeyDownCapture: (event: KeyboardEvent & GestureResponderEvent) => {
            if (event.key !== key || event.target !== event.currentTarget) return;
            event.preventDefault();
            onPress(event);
          },
        }
      : {};

/** React Native Web lets Enter press every `Pressable`, but the space bar only buttons. */
export const pressedBySpace = pressedBy(' ');

/** In React Native Web, a `Text` with `onPress` reacts to no key. */
export const pressedByEnter = pressedBy('Enter');

/** For a button in a text field: the field keeps the focus, so the user can go on typing. */
export const staysInField: object = { onMouseDown: (event: Event) => event.preventDefault() };

/** For a button that clears its text field: the field keeps the focus, and the Tab key skips the button. */
export const leavesFocus: object = { ...staysInField, tabIndex: -1 };

const arrows: Record<string, number | undefined> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

/** For a group of radio buttons, which is a single stop for the Tab key: the arrow keys move the focus from button to button. */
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
